import type { Documento } from '../../core/documento/tipos';
import { descarga, escapaXml } from '../../kits/dom';
import { comoDatos } from '../../math/documentos/imagen/lienzo';
import { pdfDeFotos } from '../../math/documentos/pdf-fotos';
import { calca, type OpcionesCalco, toma } from './calco';
import { toHTML } from './html';
import { imprimePagina } from './imprime';
import { conLetras } from './letras';
import { medidasPagina, reglaDePagina } from './medidas';

export interface OpcionesArchivo extends OpcionesCalco {
  /** Of the file, without its extension. */
  nombre?: string;
  /** Told after each page. */
  avanza?(hechas: number, todas: number): void;
  /** Ends the work before the next page. */
  senal?: AbortSignal;
}

const nombreDe = (doc: Documento, { nombre }: OpcionesArchivo): string => nombre || doc.title || 'hoja';

const CALIDAD = 0.94;

/** On white paper: where nothing is painted, the picture would be see-through. */
function enBlanco(dibujo: HTMLCanvasElement): HTMLCanvasElement {
  const lienzo = document.createElement('canvas');
  lienzo.width = dibujo.width;
  lienzo.height = dibujo.height;
  const ctx = lienzo.getContext('2d')!;
  ctx.fillStyle = '#ffffff';
  ctx.fillRect(0, 0, lienzo.width, lienzo.height);
  ctx.drawImage(dibujo, 0, 0);
  return lienzo;
}

const comoBlob = (lienzo: HTMLCanvasElement, tipo: string): Promise<Blob | null> =>
  new Promise((hecho) => lienzo.toBlob(hecho, tipo, CALIDAD));

async function foto(lienzo: HTMLCanvasElement, tipo: string): Promise<Blob> {
  const blob = await comoBlob(lienzo, tipo);
  if (!blob) throw new Error('No se pudo componer la imagen.');
  return blob;
}

/** The sheet as one picture. */
export async function toPNG(doc: Documento, o: OpcionesArchivo = {}): Promise<{ archivo: string; avisos: string[] }> {
  const archivo = `${nombreDe(doc, o)}.png`;
  const dibujo = await calca(doc, o);
  o.senal?.throwIfAborted();
  descarga(archivo, await foto(enBlanco(dibujo), 'image/png'));
  return { archivo, avisos: dibujo.torvAvisos };
}

/** A rest of less than this is no page: it comes from rounding. */
const RESTO = 2;
/** So many pages are painted before a faster way is made ready. */
const POCAS = 3;

interface Hoja {
  jpeg: Blob;
  w: number;
  h: number;
  /** How much of a whole page's height it has. */
  parte: number;
}

/** The sheet as it is printed, page by page, and what is made of each. */
async function porHojas<T>(
  doc: Documento,
  o: OpcionesArchivo,
  hace: (hoja: Hoja) => Promise<T>,
): Promise<{ hojas: T[]; avisos: string[] }> {
  const { w, h } = medidasPagina(doc);
  const t = await toma(doc, o);
  const alto = t.pagina ?? (t.w * h) / w;
  const n = Math.max(1, Math.ceil((t.h - RESTO) / alto));
  const pinta = n > POCAS ? await t.deCorrido(alto) : t.pinta;
  const hojas: T[] = [];
  // one after another: a page at a time is all that has to be held
  for (let i = 0; i < n; i++) {
    o.senal?.throwIfAborted();
    const suyo = Math.min(alto, t.h - i * alto);
    const lienzo = enBlanco(await pinta(i * alto, suyo));
    const jpeg = await foto(lienzo, 'image/jpeg');
    hojas.push(await hace({ jpeg, w: lienzo.width, h: lienzo.height, parte: suyo / alto }));
    o.avanza?.(i + 1, n);
  }
  o.senal?.throwIfAborted();
  return { hojas, avisos: t.avisos };
}

async function enPdf(doc: Documento, o: OpcionesArchivo): Promise<{ blob: Blob; avisos: string[] }> {
  const { w: ancho, h: alto } = medidasPagina(doc);
  const { hojas, avisos } = await porHojas(doc, o, async ({ jpeg, ...resto }) => ({
    ...resto,
    jpeg: new Uint8Array(await jpeg.arrayBuffer()),
  }));
  return { blob: pdfDeFotos(hojas, { titulo: doc.title || 'Hoja de trabajo', ancho, alto }), avisos };
}

/** Whatever paper the printer has, each picture fills one. */
const UNA_POR_PAPEL =
  'body{margin:0}img{display:block;width:100vw;height:100vh;object-fit:contain;object-position:top}img+img{break-before:page}';

/** Prints pictures of the pages, where the sheet's own window cannot be printed. */
export async function imprimeHojas(doc: Documento, o: OpcionesArchivo = {}): Promise<{ avisos: string[] }> {
  const { w, h } = medidasPagina(doc);
  const { hojas, avisos } = await porHojas(doc, o, async ({ jpeg }) => `<img alt="" src="${await comoDatos(jpeg)}">`);
  const estilo = `@page{size:${w}mm ${h}mm;margin:0}${UNA_POR_PAPEL}`;
  const cabeza = `<meta charset="utf-8"><title>${escapaXml(doc.title)}</title><style>${estilo}</style>`;
  imprimePagina(`<!DOCTYPE html><html lang="es"><head>${cabeza}</head><body>${hojas.join('')}</body></html>`);
  return { avisos };
}

/** The sheet as it is printed, page by page, as a PDF. */
export const pdfFiel = async (doc: Documento, o: OpcionesArchivo = {}): Promise<Blob> => (await enPdf(doc, o)).blob;

export type ResultadoPdf =
  { modo: 'fiel'; archivo: string; avisos: string[] } | { modo: 'texto' | 'html'; avisos?: undefined };

/** `fiel`: a picture of every page. Otherwise a page of text that prints itself, from which the browser makes the PDF. */
export async function toPDF(
  doc: Documento,
  { modo, ...o }: OpcionesArchivo & { modo?: 'fiel' | 'texto' } = {},
): Promise<ResultadoPdf> {
  const nombre = nombreDe(doc, o);
  if (modo === 'fiel') {
    const archivo = `${nombre}.pdf`;
    const { blob, avisos } = await enPdf(doc, o);
    descarga(archivo, blob);
    return { modo, archivo, avisos };
  }
  const regla = reglaDePagina(medidasPagina(doc));
  const pagina = await conLetras(toHTML(doc, { autoprint: true }));
  const html = pagina.replace('</style>', () => `${regla}</style>`);
  if (imprimePagina(html)) return { modo: 'texto' };
  descarga(`${nombre}.html`, new Blob([html], { type: 'text/html' }));
  return { modo: 'html' };
}
