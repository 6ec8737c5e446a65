import { nativo } from './nativo';

/** Characters of base64 in each call: no single one carries the whole file. */
const TROZO = 512 * 1024;

const MIME: Record<string, string> = {
  torv: 'application/json',
  json: 'application/json',
  pdf: 'application/pdf',
  html: 'text/html',
  tex: 'application/x-tex',
  md: 'text/markdown',
  txt: 'text/plain',
  csv: 'text/csv',
  png: 'image/png',
  jpg: 'image/jpeg',
  jpeg: 'image/jpeg',
  svg: 'image/svg+xml',
  xlsx: 'application/vnd.openxmlformats-officedocument.spreadsheetml.sheet',
};

export interface Guardado {
  ok: boolean;
  nombre?: string;
}

function enBase64(datos: Blob): Promise<string> {
  return new Promise((resuelve, rechaza) => {
    const lector = new FileReader();
    lector.onerror = () => rechaza(lector.error ?? new Error('no se pudo leer el archivo'));
    lector.onload = () => {
      const direccion = String(lector.result);
      resuelve(direccion.slice(direccion.indexOf(',') + 1));
    };
    lector.readAsDataURL(datos);
  });
}

const tipoDe = (nombre: string, datos: Blob): string => {
  const extension = /\.([a-z0-9]+)$/i.exec(nombre)?.[1]?.toLowerCase() ?? '';
  return Object.hasOwn(MIME, extension) ? MIME[extension]! : datos.type || 'application/octet-stream';
};

/** Saves data through the shell's own dialog. `ok` is false when the user closed it. */
export async function guarda(nombre: string, datos: Blob): Promise<Guardado> {
  const texto = datos.size === 0 ? '' : await enBase64(datos);
  const { id } = await nativo('empezar');
  for (let i = 0; i < texto.length; i += TROZO) await nativo('trozo', { id, datos: texto.slice(i, i + TROZO) });
  const r = await nativo('guardar', { id, nombre: nombre || 'archivo', mime: tipoDe(nombre, datos) });
  return { ok: r.ok === true, ...(typeof r.nombre === 'string' && { nombre: r.nombre }) };
}

export const guardaTexto = (nombre: string, texto: string, mime: string): Promise<Guardado> =>
  guarda(nombre, new Blob([texto], { type: mime }));
