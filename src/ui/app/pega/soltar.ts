import { lectorDe } from '../../../core/entradas';
import { motivoDe } from '../../../kits/comun';
import { campoDe } from '../../../kits/dom';
import type { Aplicacion } from '../app';
import { leeImagen } from '../inserta';
import { insertaUrl } from './texto';

const RE_IMAGEN = /\.(png|jpe?g|gif|webp|avif|bmp|svg)([?#]|$)/i;

const llevaArchivos = (ev: DragEvent): boolean => ev.dataTransfer?.types.includes('Files') ?? false;
const llevaEnlace = (ev: DragEvent): boolean =>
  (ev.dataTransfer?.types.includes('text/uri-list') ?? false) && !campoDe(ev.target);

async function imagen(app: Aplicacion, file: File, x: number, y: number): Promise<void> {
  app.insertRegion('image', { ...(await leeImagen(file)) }, { x, y });
}

/** Mail and phones give files endings of their own: a sheet is known by how it begins, in whatever letters. */
const traeHoja = async (file: File): Promise<boolean> =>
  /\.(torv|json)$/i.test(file.name) ||
  /^[^{]{0,4}\{\s*"formato"\s*:\s*"torv-/.test((await file.slice(0, 200).text()).replaceAll('\0', ''));

/** Opens one dropped or pasted file at a point of the paper. */
export async function abreArchivoSuelto(app: Aplicacion, file: File, px: number, py: number): Promise<void> {
  const [x, y] = [px, py].map((n) => Math.max(0, Math.round(n))) as [number, number];
  const lector = lectorDe(file);
  try {
    if (file.type.startsWith('image/')) await imagen(app, file, x, y);
    else if (await traeHoja(file)) await app._openFile(file);
    else if (lector) await lector.abre(file, app, { x, y });
    else await (await import('./desconocido')).avisaArchivo(app, file, { x, y });
  } catch (error) {
    app.toast(motivoDe(error), { tipo: 'bad', ms: lector && 6000 });
  }
}

function enlaceSoltado(app: Aplicacion, ev: DragEvent): void {
  const lista = ev.dataTransfer?.getData('text/uri-list') ?? '';
  const url = lista.split(/\r?\n/).find((l) => l.trim() !== '' && !l.startsWith('#')) ?? '';
  if (RE_IMAGEN.test(url)) {
    app.toast(
      'Para traer una imagen de una página: clic derecho sobre ella → «Copiar imagen», y pégala aquí con Ctrl+V.',
      { tipo: 'info', ms: 5000 },
    );
  } else if (/^https?:\/\//i.test(url) && !insertaUrl(app, url, app.sheet.paperPoint(ev))) {
    app.toast('Ese enlace no se puede incrustar.', { tipo: 'warn' });
  }
}

/** Files and links dropped on the sheet open there; dropped elsewhere they never take the page away. */
export function enlazaSoltar(app: Aplicacion): void {
  const { canvas } = app.sheet.els;
  const acepta = (ev: DragEvent): boolean => llevaArchivos(ev) || llevaEnlace(ev);
  document.addEventListener('dragover', (ev) => {
    if (acepta(ev)) ev.preventDefault();
  });
  document.addEventListener('drop', (ev) => {
    if (ev.defaultPrevented || !acepta(ev)) return;
    ev.preventDefault();
    app.toast('Suelta el archivo o el enlace sobre la hoja para insertarlo.', { tipo: 'info' });
  });
  canvas.addEventListener('dragover', (ev) => {
    if (!acepta(ev)) return;
    ev.preventDefault();
    if (ev.dataTransfer) ev.dataTransfer.dropEffect = 'copy';
  });
  canvas.addEventListener('drop', (ev) => {
    const files = [...(ev.dataTransfer?.files ?? [])];
    if (files.length === 0 && !llevaEnlace(ev)) return;
    ev.preventDefault();
    if (files.length === 0) {
      enlaceSoltado(app, ev);
      return;
    }
    const p = app.sheet.paperPoint(ev);
    files.forEach((f, i) => void abreArchivoSuelto(app, f, p.x + 24 * i, p.y + 24 * i));
  });
}
