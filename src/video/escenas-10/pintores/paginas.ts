import { EncabezadoPie } from '../../../math/textos/encabezado-pie';
import { F } from '../../kit/escenario';
import { cuadricula } from '../../kit/fondo';
import { box, linea, recorte, resalta } from '../../kit/formas';
import { A, C } from '../../kit/paletas';
import { piezasDe } from '../../kit/piezas-de';
import { con } from '../../kit/pincel';
import { sombra } from '../../kit/sombra';
import { ancho, parrafo, txt } from '../../kit/texto';
import { fila } from '../../pintores/fila';
import type { Caja, Lienzo } from '../../tipos';
import { adorno } from './adorno';
import { type CajasCuadro, cuadro, TINTA } from './cuadro';
import { MICHROMA } from './letra';

/** A page of the drawn sheet, and the height of its two margins, where header and footer stand. */
export const PAGINA = { w: 640, h: 828, margen: 75 } as const;
const IZQ = PAGINA.margen;
const ANCHO = PAGINA.w - 2 * PAGINA.margen;

/** A piece of a header's text with its look. */
export interface Trozo {
  t: string;
  b?: boolean;
  color?: string;
  ancha?: boolean;
}

/** Draws them from left to right; answers where they end. */
function trozos(c: Lienzo, partes: readonly Trozo[], x: number, y: number, size: number): number {
  let fin = x;
  for (const { t, b, color = A.ink, ancha } of partes) {
    if (!t) continue;
    const letra = { size, w: b ? 700 : 400, font: ancha ? MICHROMA : F.sans };
    txt(c, t, fin, y, { ...letra, color });
    fin += ancho(c, t, size, letra.w, letra.font);
  }
  return fin;
}

export interface NumeroPagina {
  donde: 'enc' | 'pie';
  alinea: 'izq' | 'centro' | 'der';
  /** One of the program's formats. */
  fmt: string;
  a?: number;
  /** How much of the frame around it is seen. */
  marca?: number;
}

export interface EstadoPaginas {
  /** How much is seen of the frames that show both margins. */
  zonaEnc?: number;
  zonaPie?: number;
  /** The header is being written: what stands on the page steps back. */
  editando?: number;
  /** A drawn header, or pieces of text. */
  osc?: boolean;
  partes?: readonly Trozo[];
  tam?: number;
  /** A caret stands after the text. */
  cursor?: boolean;
  logo?: number;
  num?: NumeroPagina;
  /** What stands on the pages, in their own units. */
  contenido?(c: Lienzo): void;
}

const TITULO = 'GUÍA 7 · ENERGÍA Y ONDAS';

export const numeroDe = (k: number, { fmt }: NumeroPagina): string => EncabezadoPie.numero(k + 1, fmt, 2);

/** A margin's frame with its name. */
function zona(c: Lienzo, y: number, nombre: string, a: number | undefined): void {
  con(c, a ?? 0, () => {
    box(c, 1, y, PAGINA.w - 2, PAGINA.margen - 2, { r: 2, stroke: A.accent, lw: 1.2, dash: [4, 3] });
    txt(c, nombre, 8, y + 9, { size: 8, w: 600, color: A.accent });
  });
}

function numero(c: Lienzo, py: number, k: number, num: NumeroPagina): void {
  con(c, num.a, () => {
    const x = { izq: IZQ, centro: PAGINA.w / 2, der: PAGINA.w - IZQ }[num.alinea];
    const align = ({ izq: 'left', centro: 'center', der: 'right' } as const)[num.alinea];
    const y = py + (num.donde === 'enc' ? 22 : 792);
    const dicho = numeroDe(k, num);
    txt(c, dicho, x, y, { size: 11, w: 600, color: A.ink2, align });
    const w = Math.max(14, ancho(c, dicho, 11, 600));
    const x0 = { izq: x - 3, centro: x - w / 2 - 3, der: x - w - 3 }[num.alinea];
    resalta(c, x0, y - 10, w + 6, 20, num.marca ?? 0, C.cobre);
  });
}

function pagina(c: Lienzo, k: number, st: EstadoPaginas): void {
  const py = k * PAGINA.h;
  const { w, h, margen } = PAGINA;
  c.fillStyle = A.paper;
  c.fillRect(0, py, w, h);
  cuadricula(c, [0, py, w, h], A, 13);
  for (const y of [py + margen, py + h - margen]) {
    linea(c, 0, y, w, y, { color: A.accent, w: 1, dash: [4, 3], cap: 'butt', a: 0.35 });
  }
  if (k) {
    linea(c, 0, py, w, py, { color: A.lineStrong, w: 2, cap: 'butt' });
    txt(c, `Página ${k + 1}`, w - 8, py + 10, { size: 8, w: 400, color: A.ink3, align: 'right' });
  }
  zona(c, py + 1, 'Encabezado', st.zonaEnc);
  zona(c, py + h - margen + 1, 'Pie de página', st.zonaPie);
  if (st.editando && !k) {
    box(c, 1, py + 1, w - 2, margen - 2, { r: 2, stroke: A.accent, lw: 1.8, dash: [5, 3], a: st.editando });
  }
  const enPie = st.num?.donde === 'pie';
  if (st.osc) {
    const izq = { izq: TITULO, der: 'V = I·R', logo: st.logo, letra: 'ancha' } as const;
    adorno(c, 'osciloscopio', IZQ, py + 22, ANCHO, 34, izq);
    const der = st.num && enPie && (st.num.a ?? 1) > 0.5 ? numeroDe(k, st.num) : undefined;
    adorno(c, 'osciloscopio', IZQ, py + 772, ANCHO, 34, { izq: 'Física · grado 10.°', der });
    const marca = enPie ? (st.num?.marca ?? 0) : 0;
    if (der) resalta(c, w - IZQ - ancho(c, der, 11, 600) - 6, py + 779, ancho(c, der, 11, 600) + 8, 20, marca, C.cobre);
  } else {
    const fin = trozos(c, st.partes ?? [], IZQ, py + 40, st.tam ?? 10.5);
    if (st.cursor && !k)
      box(c, fin + 1.5, py + 40 - 0.6 * (st.tam ?? 10.5), 1.2, 1.2 * (st.tam ?? 10.5), { r: 0, fill: A.accent });
    const der = { size: 9.5, w: 400, style: 'italic', color: A.ink3, align: 'right' } as const;
    if (st.partes?.length) txt(c, 'Guía de estudio', w - IZQ, py + 40, der);
  }
  if (st.num && !(st.osc && enPie)) numero(c, py, k, st.num);
}

/** The first two pages of a sheet on their desk, the first one's corner at a point and everything so many times as large. */
export function paginas(c: Lienzo, mesa: Caja, x0: number, y0: number, e: number, st: EstadoPaginas): void {
  recorte(c, mesa, () => {
    c.fillStyle = A.ground;
    c.fillRect(...mesa);
    c.translate(x0, y0);
    c.scale(e, e);
    const [arriba, abajo] = [(mesa[1] - y0) / e, (mesa[1] + mesa[3] - y0) / e];
    for (const k of [0, 1]) {
      const py = k * PAGINA.h;
      if (py > abajo || py + PAGINA.h < arriba) continue;
      if (!k) sombra(c, 0, 0, PAGINA.w, 2 * PAGINA.h, 0, 10 / e, 'rgba(20,30,45,.22)');
      con(c, 1, () => pagina(c, k, st));
    }
    con(c, 1 - 0.55 * (st.editando ?? 0), () => st.contenido?.(c));
  });
}

/** A box as wide as the page's text, with its paragraph. */
export function cuadroPagina(
  c: Lienzo,
  id: string,
  y: number,
  h: number,
  titulo: string,
  dice: string,
  o: { n?: number; a?: number } = {},
): CajasCuadro {
  return cuadro(c, IZQ, y, ANCHO, h, id, {
    ...o,
    titulo,
    cuerpo: (cc, [x, cy, w]) => {
      parrafo(cc, dice, x, cy + 7, w, { size: 11.5, w: 400, font: F.serif, lh: 16, color: TINTA });
    },
  });
}

const mat = (c: Lienzo, x: number, y: number, s: string, res?: string): void => {
  fila(c, x, y, { izq: piezasDe(s), tam: 13, ...(res && { signo: '=', res: piezasDe(res) }) });
};

/** The first page of a guide about work and energy. */
export function guia(c: Lienzo, o: { y1?: number; ejercicio?: boolean; n?: number } = {}): void {
  const y1 = o.y1 ?? 92;
  const y2 = y1 + 84;
  const trabajo =
    'Una fuerza F que actúa a lo largo de un desplazamiento d, formando un ángulo θ con él, hace un trabajo W = F d cos θ.';
  cuadroPagina(c, 'definicion', y1, 66, 'Trabajo', trabajo);
  const caja = 'Se tira de una caja con 100 N, a 60° sobre la horizontal, a lo largo de 5 m.';
  cuadroPagina(c, 'ejemplo', y2, 58, 'Arrastrar una caja', caja);
  mat(c, 85, y2 + 84, 'F_1 := 100 N');
  mat(c, 215, y2 + 84, 'd_1 := 5 m');
  mat(c, 85, y2 + 114, 'W_1 := F_1·d_1·cos(60°)', '250 J');
  const energia = 'El trabajo neto sobre un cuerpo es el cambio de su energía cinética.';
  cuadroPagina(c, 'teorema', y2 + 144, 62, 'Trabajo y energía', energia, { n: o.n });
  const texto =
    'Sin rozamiento, la energía cinética más la potencial se conserva: una piedra soltada desde una altura h llega al suelo con la misma rapidez, sea cual sea su masa. La potencia mide qué tan rápido se hace el trabajo: P = W / t, en vatios.';
  parrafo(c, texto, 85, y2 + 236, 470, { size: 11.5, w: 400, font: F.serif, lh: 17, color: A.ink });
  if (o.ejercicio === false) return;
  const bloque = 'Un bloque de 2 kg sube 3 m. ¿Qué trabajo hace su peso? ¿Y con qué potencia, si tarda 4 s?';
  cuadroPagina(c, 'ejercicio', 650, 64, 'Subir una escalera', bloque);
}
