import { TORV } from '../../../torv';
import type { Aplicacion } from '../app';
import { leeImagen } from '../inserta';
import { soloEcuacion } from './ecuacion';
import { pegarRenglones, pegarTexto, pon } from './texto';

/** What a clipboard brings. */
export interface Contenido {
  img: Blob | null;
  html: string;
  txt: string;
  especial: boolean;
}

type Origen = 'word' | 'docs' | 'excel' | 'sheets' | 'libreoffice' | 'web' | null;

const ORIGENES: Record<string, string> = {
  word: 'un documento de Word',
  docs: 'un documento de Google Docs',
  excel: 'celdas de Excel',
  sheets: 'celdas de Google Sheets',
  libreoffice: 'algo de LibreOffice',
  web: 'algo de una página web',
};

const tabular = (t: string): boolean => t.includes('\t') || /\S[^\n]*[\r\n]+[\s\S]*\S/.test(t.trim());

export async function pegaImagen(app: Aplicacion, img: Blob): Promise<void> {
  try {
    const imagen = TORV.ImageRegion ? await TORV.ImageRegion.fromFile(img) : await leeImagen(img);
    app.insertRegion('image', { ...imagen });
  } catch (error) {
    app.toast(error instanceof Error ? error.message : String(error), { tipo: 'bad' });
  }
}

function avisoHoja(origen: Origen, celdas: unknown[][] & { ambiguos?: number }, pista: string): string {
  const [f, c] = [celdas.length, Math.max(0, ...celdas.map((fila) => fila.length))];
  const tamano = `${f} fila${f === 1 ? '' : 's'} × ${c} columna${c === 1 ? '' : 's'}`;
  const partes = [`Se pegó como hoja de cálculo (${tamano}): elige un rango y pulsa «enlazar» para usarlo en la hoja.`];
  if (origen === 'excel' || origen === 'sheets') {
    const suelta = origen === 'excel' ? ', o suelta aquí el archivo .xlsx' : '';
    partes.push(
      `${origen === 'excel' ? 'Excel' : 'Google Sheets'} copia los números TAL COMO SE VEN, con el redondeo de su formato: si necesitas todas las cifras, aumenta los decimales antes de copiar${suelta}.`,
    );
  }
  const n = celdas.ambiguos ?? 0;
  if (n > 0) {
    const quien = n === 1 ? 'Un valor se puede' : `${n} valores se pueden`;
    partes.push(
      `${quien} leer de dos maneras («1.250»: ¿mil doscientos cincuenta o uno coma veinticinco?) y quedó como TEXTO.`,
    );
  }
  return [...partes, pista].filter(Boolean).join(' ');
}

/** Tabular text as a spreadsheet; false when it cannot be one here. */
function pegaComoHoja(app: Aplicacion, txt: string, origen: Origen, pista: string): boolean {
  const calc = TORV.HojaCalcRegion;
  const celdas = calc?.leePegado(txt);
  if (!calc || !celdas || celdas.length === 0) return false;
  const vacio = calc.libroVacio();
  const nombre = origen === 'sheets' ? 'De Google Sheets' : origen === 'excel' ? 'De Excel' : 'Pegado';
  const hoja = { ...calc.conCeldas(vacio.hojas[0] ?? {}, 0, 0, celdas), nombre };
  const libro = calc.conHoja(vacio, 0, hoja);
  app.doc.add({
    type: 'hojacalc',
    ...app.sheet.insertPoint(),
    w: 760,
    h: 420,
    archivo: '',
    libro: calc.recalcula?.(libro) ?? libro,
    activa: 0,
  });
  app.toast(avisoHoja(origen, celdas, pista), { tipo: celdas.ambiguos ? 'warn' : 'info', ms: 10_000 });
  return true;
}

/** Rich text through a new text region, which converts and cleans it. */
export function pegaComoTexto(app: Aplicacion, html: string, txt: string, pista: string): boolean {
  if (!TORV.Document?.hay('text')) return false;
  const region = app.insertRegion('text') as
    | (ReturnType<Aplicacion['insertRegion']> & {
        cuerpo?: HTMLElement;
        pegaDatos?(html: string, txt: string, pista: string): void;
      })
    | null;
  if (!region?.pegaDatos || !region.cuerpo) return false;
  region.cuerpo.focus();
  getSelection()?.selectAllChildren(region.cuerpo);
  getSelection()?.collapseToEnd();
  region.pegaDatos(html, txt, pista);
  return true;
}

function pegaOffice(app: Aplicacion, { img, html, txt }: Contenido, origen: Origen): boolean {
  const pista = img ? 'Para pegarlo como imagen, tal como se ve: Ctrl+Mayús+V.' : '';
  const celdas = origen === 'excel' || origen === 'sheets' || (origen === 'libreoffice' && /<table/i.test(html));
  if (celdas && (origen !== 'libreoffice' || tabular(txt))) {
    return tabular(txt) ? pegaComoHoja(app, txt, origen, pista) : pegarTexto(app, txt);
  }
  return origen !== 'web' && pegaComoTexto(app, html, txt, pista);
}

/** The ways of pasting, in the order in which they are explained. */
const MANERAS = {
  texto: ['Texto con formato', 'se edita, con sus ecuaciones y tablas'],
  llano: ['Solo el texto', 'cada renglón con «=» es una fórmula'],
  hoja: ['Hoja de cálculo', 'celdas que se enlazan como variables'],
  imagen: ['Imagen', 'tal como se ve, sin editar'],
} as const;
type Manera = keyof typeof MANERAS;

/** The ways that fit what came and that this program has; the first is the one that is proposed. */
function elecciones({ img, html, txt }: Contenido, origen: Origen): Manera[] {
  const hay = (tipo: string): boolean => TORV.Document?.hay(tipo) ?? false;
  const sirve: Record<Manera, boolean> = {
    texto: html !== '' && hay('text'),
    llano: txt.trim() !== '',
    hoja: tabular(txt) && TORV.HojaCalcRegion !== undefined,
    imagen: img !== null && hay('image'),
  };
  const orden: Manera[] =
    origen === 'excel' || origen === 'sheets'
      ? ['hoja', 'texto', 'llano', 'imagen']
      : ['texto', 'llano', 'hoja', 'imagen'];
  return orden.filter((m) => sirve[m]);
}

export async function pegadoEspecial(app: Aplicacion, contenido: Contenido, origen: Origen): Promise<void> {
  const opciones = elecciones(contenido, origen);
  if (opciones.length === 0) {
    app.toast('El portapapeles no trae nada que se pueda pegar aquí.', { tipo: 'info' });
    return;
  }
  const elegida = await app.modal({
    title: 'Pegado especial',
    body: [
      `El portapapeles trae ${ORIGENES[origen ?? ''] ?? 'algo copiado'}. ¿Cómo quieres pegarlo?`,
      (Object.keys(MANERAS) as Manera[])
        .filter((m) => opciones.includes(m))
        .map((m) => `${MANERAS[m].join(': ')}.`)
        .join(' '),
    ].map((t) => {
      const p = document.createElement('p');
      p.textContent = t;
      return p;
    }),
    buttons: [
      { label: 'Cancelar', value: null },
      ...opciones.map((value, i) => ({ label: MANERAS[value][0], value, primary: i === 0 })),
    ],
  });
  if (elegida === 'texto') pegaComoTexto(app, contenido.html, contenido.txt, '');
  else if (elegida === 'llano') pegarRenglones(app, contenido.txt);
  else if (elegida === 'hoja') pegaComoHoja(app, contenido.txt, origen, '');
  else if (elegida === 'imagen' && contenido.img) await pegaImagen(app, contenido.img);
}

/** Decides what foreign content becomes; false leaves it to the plain text. */
export function pegaEnHoja(app: Aplicacion, contenido: Contenido): boolean {
  const { img, html, txt, especial } = contenido;
  const origen = html ? (TORV.PegadoAjeno?.origen(html) ?? null) : null;
  if (especial) {
    void pegadoEspecial(app, contenido, origen);
    return true;
  }
  if (origen && origen !== 'web' && pegaOffice(app, contenido, origen)) return true;
  if (img) {
    void pegaImagen(app, img);
    return true;
  }
  const conFormulas = origen === 'web' && (TORV.PegadoAjeno?.prepara(html).web ?? 0) > 0;
  if (conFormulas && pegaComoTexto(app, html, txt, '')) return true;
  // Its plain text has lost the exponents.
  const latex = TORV.Document?.hay('text') ? null : soloEcuacion(html);
  if (latex) pon(app, 'math', { latex });
  return latex !== null;
}
