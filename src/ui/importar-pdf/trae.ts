/*
 * Brings pages of an open PDF to the sheet, as pictures, as one clipping or as text. The work runs
 * inside enSuHoja, which lets the user stop it and refuses the result if another sheet was loaded
 * meanwhile; only what comes back from there is inserted. Pages are therefore all ready before the
 * sheet changes, and a failure halfway leaves it as it was. Text takes another way: it goes out as
 * HTML through the paste of the app.
 */
import type { ImagenImportada } from '../../core/ajenos';
import { escapaXml } from '../../core/comun/texto';
import type { ServiciosApp } from '../../core/servicios';
import { PdfPaginas, type Trozo } from '../../math/documentos/pdf-paginas';
import { HASTA_ACABAR } from '../app/avisos/toast';
import { apartaResto, comienzo, cuantos } from '../importar';
import type { PdfAbierto } from './lector';
import { comoImagen, enBlanco, type Marco, pintaGrande } from './pinta';

/** One document whose pages are being brought. */
export interface Traida {
  app: ServiciosApp;
  nombre: string;
  /**
   * Closed by whoever opened it, not here; copies from reabre are closed by dibuja.
   */
  abierto: PdfAbierto;
  /** Opens it once more, with room for pictures of so many pixels. */
  reabre(maxImageSize: number): Promise<PdfAbierto>;
}

const ANCHO = 360;
const HUECO = 24;
/** Of a scan at 600 dpi, which the reader leaves out at first. */
const MAX_PIXELES = 100e6;

/** A wait that is felt is explained, and can be ended. */
const SE_NOTA = 800;

/** What takes its time says so, stops when it is told to, and is not put into a sheet that was opened meanwhile. */
async function enSuHoja<T>(
  { app, nombre }: Traida,
  trabajo: (sigue: () => void, senal: AbortSignal) => Promise<T>,
): Promise<T> {
  const para = new AbortController();
  const { signal } = para;
  let aviso: HTMLElement | undefined;
  // Work that ends sooner never shows the notice, as the finally clears the timer.
  const reloj = setTimeout(() => {
    const accion = { rotulo: 'Detener', run: () => para.abort() };
    aviso = app.toast(`Trayendo «${nombre}»…`, { tipo: 'info', ms: HASTA_ACABAR, accion });
  }, SE_NOTA);
  let otra = false;
  const deja = app.doc.on('load', () => {
    otra = true;
  });
  // For the work to call between pages. The message starts in lower case because motivo puts its
  // own words before it.
  const sigue = (): void => {
    signal.throwIfAborted();
    if (otra) throw new Error('se abrió otra hoja mientras se traía, y se detuvo.');
  };
  try {
    const hecho = await trabajo(sigue, signal);
    // Checked once more at the end, for a stop or a load after the last page and for work that
    // never calls sigue itself.
    sigue();
    return hecho;
  } catch (error) {
    // a drawing that was stopped fails with a reason of its own
    signal.throwIfAborted();
    throw error;
  } finally {
    clearTimeout(reloj);
    aviso?.remove();
    deja();
  }
}

function inserta({ app, nombre }: Traida, imagenes: readonly ImagenImportada[]): void {
  const { doc, sheet } = app;
  const punto = comienzo(app);
  let { y } = punto;
  // One batch, so the pages and the room made for them form a single step of the history.
  doc.history.batch(`Traer «${nombre}»`, () => {
    const nuevas = imagenes.map(({ src, w: nw, h: nh }) => {
      const region = doc.add({ type: 'image', x: punto.x, y, src, nw, nh }, { select: false });
      // Reckons with pictures ANCHO wide: one of 1200 by 1600 takes 480, and with HUECO the next
      // begins 504 lower.
      y += Math.round((ANCHO * nh) / Math.max(1, nw)) + HUECO;
      return region;
    });
    apartaResto(doc, nuevas, punto.y, y);
    if (nuevas[0]) sheet.scrollToRegion(nuevas[0]);
  });
  sheet.clearCrosshair();
}

/** The reader leaves out pictures beyond a size, and such a page comes out blank: it gets a second chance. */
async function dibuja(
  t: Traida,
  k: number,
  senal: AbortSignal,
  marco?: Marco,
): Promise<{ canvas: HTMLCanvasElement; vacia: boolean }> {
  const pagina = await t.abierto.pdf.getPage(k);
  const canvas = await pintaGrande(pagina, marco, senal);
  pagina.cleanup();
  // A page that is truly empty also goes through the second opening, and comes back with vacia
  // set.
  if (!enBlanco(canvas)) return { canvas, vacia: false };
  const otro = await t.reabre(MAX_PIXELES);
  try {
    const segunda = await pintaGrande(await otro.pdf.getPage(k), marco, senal);
    return { canvas: segunda, vacia: enBlanco(segunda) };
  } finally {
    await otro.cierra();
  }
}

/**
 * The number is the place among the chosen pages, not in the PDF: «tema.pdf» with 2 gives
 * «tema-2.png».
 */
const archivo = (nombre: string, i: number): string => `${nombre.replace(/\.pdf$/i, '')}-${i}.png`;

export async function traeImagenes(t: Traida, paginas: readonly number[]): Promise<void> {
  const { app, nombre } = t;
  const vacias: number[] = [];
  const imagenes = await enSuHoja(t, async (sigue, senal) => {
    const hechas: ImagenImportada[] = [];
    for (const [i, k] of paginas.entries()) {
      sigue();
      if (paginas.length > 2) app.toast(`Página ${i + 1} de ${paginas.length}…`, { tipo: 'info', ms: 1200 });
      const { canvas, vacia } = await dibuja(t, k, senal);
      // Blank pages are still brought; the list only feeds the warning at the end.
      if (vacia) vacias.push(k);
      hechas.push(await comoImagen(canvas, archivo(nombre, i + 1)));
    }
    return hechas;
  });
  inserta(t, imagenes);
  const cuantas = cuantos(imagenes.length, 'página', 'páginas');
  app.toast(
    `Se trajeron ${cuantas} de «${nombre}» como imágenes. Escribe o dibuja encima con el lápiz y los instrumentos.`,
    { tipo: 'ok', ms: 6000 },
  );
  if (vacias.length > 0) {
    const cuales = vacias.length === 1 ? `La página ${vacias[0]} sale` : `Las páginas ${vacias.join(', ')} salen`;
    app.toast(`${cuales} en blanco: o lo están en el PDF, o traen una imagen que no se puede leer.`, {
      tipo: 'warn',
      ms: 9000,
    });
  }
}

export async function traeRecorte(t: Traida, k: number, marco: Marco): Promise<void> {
  const imagen = await enSuHoja(t, async (_, senal) =>
    comoImagen((await dibuja(t, k, senal, marco)).canvas, archivo(t.nombre, 1)),
  );
  inserta(t, [imagen]);
  t.app.toast(`Se trajo el recorte de la página ${k} de «${t.nombre}».`, { tipo: 'ok', ms: 4000 });
}

export async function traeTexto(t: Traida, paginas: readonly number[]): Promise<number> {
  const { app, abierto } = t;
  let cuenta = 0;
  const html = await enSuHoja(t, async (sigue) => {
    const partes: string[] = [];
    for (const k of paginas) {
      sigue();
      const pagina = await abierto.pdf.getPage(k);
      const lineas = PdfPaginas.renglones((await pagina.getTextContent()).items as Trozo[]);
      pagina.cleanup();
      // Headings are not counted, so zero means that no page gave a line, and nothing is pasted.
      cuenta += lineas.length;
      // Escaped because the lines of a PDF become part of HTML here.
      partes.push(`<p><b>Página ${k}</b></p>`, ...lineas.map((linea) => `<p>${escapaXml(linea)}</p>`));
    }
    return partes.join('');
  });
  if (cuenta === 0) {
    app.toast('Esas páginas no tienen texto (seguramente son un escaneo): tráelas como imágenes.', {
      tipo: 'warn',
      ms: 8000,
    });
  } else {
    app._pegaComoTexto?.(
      html,
      '',
      'El texto de un PDF llega SIN sus fórmulas ni su forma: revísalo con el PDF delante.',
    );
  }
  return cuenta;
}
