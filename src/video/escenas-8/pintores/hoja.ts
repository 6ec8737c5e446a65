import { ESCENARIO, F } from '../../kit/escenario';
import { box } from '../../kit/formas';
import { anchoFormula, formula } from '../../kit/formula';
import { icono } from '../../kit/iconos';
import { A } from '../../kit/paletas';
import { con } from '../../kit/pincel';
import { ancho, lineas, txt } from '../../kit/texto';
import type { Pieza } from '../../kit/tipos';
import { type Entrada, matriz } from '../../pintores/matriz';
import type { Caja, Lienzo, Zonas } from '../../tipos';

/** What stands in a row: formulas, matrices and gaps. */
export type Item = readonly Pieza[] | { m: readonly (readonly Entrada[])[]; rh?: number } | { gap: number };

const esFormula = (item: Item): item is readonly Pieza[] => Array.isArray(item);

/** Draws them one after the other; answers their width and height. */
function renglon(
  c: Lienzo,
  x: number,
  y: number,
  items: readonly Item[],
  o: { tam?: number; a?: number; color?: string } = {},
): { w: number; h: number } {
  const { tam = 15, color = A.ink, a = 1 } = o;
  let w = 0;
  let h = 1.2 * tam;
  for (const item of items) {
    if (esFormula(item)) {
      formula(c, item, x + w, y, { tam, color, a });
      w += anchoFormula(c, item, tam);
    } else if ('gap' in item) w += item.gap;
    else {
      const medidas = { tam, altF: item.rh ?? 1.45 * tam, sep: 1.1 * tam, align: 'left', color, a } as const;
      const [, , mw, mh] = matriz(c, x + w + 2, y - 0.32 * tam, item.m, medidas);
      w += mw + 4;
      h = Math.max(h, mh + 6);
    }
  }
  return { w, h };
}

export interface OpcionesFila {
  tam?: number;
  a?: number;
  pRes?: number;
  /** What a definition has defined. */
  chk?: string;
  nota?: string;
}

export interface CajasFilaHoja {
  caja: Caja;
  res?: Caja;
  chk?: Caja;
  nota?: Caja;
}

/** A row of the sheet: what is written, its answer and what is remarked. */
export function filaHoja(
  c: Lienzo,
  x: number,
  y: number,
  izq: readonly Item[],
  res?: readonly Item[],
  o: OpcionesFila = {},
): CajasFilaHoja {
  const { tam = 15, a = 1 } = o;
  const escrito = renglon(c, x, y, izq, { tam, a });
  const eje = y - 0.32 * tam;
  const z: CajasFilaHoja = { caja: [x, y, 0, 0] };
  let fin = x + escrito.w;
  let alto = escrito.h;
  if (res) {
    const igual: readonly Pieza[] = [{ op: '=' }];
    formula(c, igual, fin, y, { tam, color: A.ink, a });
    fin += anchoFormula(c, igual, tam);
    const r = renglon(c, 0, 0, res, { tam, a: 0 });
    const h = Math.max(1.32 * tam, r.h + 6);
    const caja: Caja = [fin + 2, eje - h / 2, r.w + 14, h];
    z.res = caja;
    con(c, a * (o.pRes ?? 1), () => {
      box(c, ...caja, { r: 4, fill: A.resultBg, stroke: A.resultLine, lw: 1 });
      renglon(c, caja[0] + 7, y, res, { tam, color: A.result });
    });
    fin = caja[0] + caja[2];
    alto = Math.max(alto, h);
  }
  if (o.chk) {
    const size = 0.72 * tam;
    const caja: Caja = [fin + 14, eje - 0.65 * tam, ancho(c, o.chk, size, 500) + 30, 1.3 * tam];
    z.chk = caja;
    con(c, a, () => {
      box(c, ...caja, { r: 5, fill: A.okSoft });
      icono(c, 'fa-solid fa-check', caja[0] + 12, eje, 0.6 * tam, A.ok);
      txt(c, o.chk!, caja[0] + 22, eje + 0.5, { size, w: 500, color: A.ok });
    });
    fin = caja[0] + caja[2];
  }
  if (o.nota) {
    const letra = { size: 0.72 * tam, w: 500 };
    const escritas = lineas(c, o.nota, 680, letra);
    const ny = y + alto / 2 + 6;
    z.nota = [x, ny - 9, 700, 15 * escritas.length + 4];
    con(c, a * (o.pRes ?? 1), () => {
      icono(c, 'fa-solid fa-circle-info', x + 7, ny, letra.size, A.copper);
      for (const [i, s] of escritas.entries()) txt(c, s, x + 17, ny + 15 * i, { ...letra, color: A.copper });
    });
  }
  return { ...z, caja: [x - 5, eje - alto / 2 - 3, fin - x + 10, alto + 6] };
}

const CUADROS = {
  nota: { fill: A.copperSoft, barra: A.copper, tinta: A.warnInk, icono: 'note-sticky' },
  ejemplo: { fill: A.okSoft, barra: A.ok, tinta: '#ffffff', icono: 'flask' },
  resumen: { fill: A.surface, barra: A.ink2, tinta: A.ink2, icono: 'list' },
  lab: { fill: A.okSoft, barra: undefined, tinta: A.ok, icono: 'flask-vial' },
  importante: { fill: A.badSoft, barra: A.bad, tinta: '#ffffff', icono: 'circle-exclamation' },
} as const;

/** A coloured box of the sheet with its lines; answers its box also before it is seen. */
export function cuadroHoja(
  c: Lienzo,
  x: number,
  y: number,
  w: number,
  tipo: keyof typeof CUADROS,
  titulo: readonly [string, string],
  filas: readonly (string | readonly Item[])[] = [],
  { a = 1, tam = 13, lh = 1.5 * tam }: { a?: number; tam?: number; lh?: number } = {},
): Caja {
  const h = 30 + (filas.length ? filas.length * lh + 8 : 0);
  const { fill, barra, tinta, icono: ic } = CUADROS[tipo];
  const dice = titulo.join('  ');
  con(c, a, () => {
    const banda = tipo === 'ejemplo' || tipo === 'importante';
    const sombra = tipo === 'resumen' ? { sombra: 8, sombraColor: 'rgba(20,30,45,.18)' } : {};
    box(c, x, y, w, h, { r: 6, fill, stroke: banda ? barra : undefined, lw: 1, ...sombra });
    if (tipo === 'nota') box(c, x, y, 4, h, { r: 2, fill: barra });
    if (tipo === 'resumen') box(c, x, y, w, 3, { r: 1.5, fill: barra });
    if (banda) {
      const ancha = tipo === 'importante' ? w : Math.min(w, ancho(c, dice, tam, 700) + 46);
      box(c, x, y, ancha, 26, { r: 6, fill: barra });
    }
    icono(c, `fa-solid fa-${ic}`, x + 16, y + 14, 0.9 * tam, tinta);
    txt(c, dice, x + 30, y + 14.5, { size: tam, w: 700, color: tinta, max: w - 40 });
    for (const [i, una] of filas.entries()) {
      const medio = y + 30 + lh * (i + 0.5);
      if (typeof una !== 'string') renglon(c, x + 18, medio + 0.35 * tam, una, { tam });
      else txt(c, una, x + 18, medio, { size: tam, w: 400, font: F.serif, color: A.ink, max: w - 30 });
    }
  });
  return [x, y, w, h];
}

/** A caption before a formula. */
export const leyenda = (c: Lienzo, s: string, x: number, y: number, a: number): void =>
  txt(c, s, x, y, { size: 15, w: 400, font: F.serif, color: A.ink, a });

/** Where the rolling sheet stands, and how much larger than on paper. */
const ROLLO: Caja = [...ESCENARIO.ventana];

/**
 * The sheet that rolls by, large enough to be read: `pinta` draws it at its own size, and skips what is not `visto`.
 * Answers where things stand on the frame.
 */
export function rollo(
  c: Lienzo,
  s: number,
  sube: number,
  a: number,
  pinta: (visto: (y: number, h?: number) => boolean) => Zonas,
): Zonas {
  const [x, y, w, h] = ROLLO;
  let dentro: Zonas = {};
  con(c, a, () => {
    box(c, x, y, w, h, { r: 10, fill: A.paper, sombra: 26, sombraColor: 'rgba(0,0,0,.5)' });
    c.beginPath();
    c.rect(x, y, w, h);
    c.clip();
    c.translate(x, y);
    c.scale(s, s);
    c.translate(0, -sube);
    dentro = pinta((top, alto = 80) => top + alto > sube && top - alto < sube + h / s);
  });
  return Object.fromEntries(
    Object.entries(dentro).map(([id, [zx, zy, zw, zh]]) => [id, [x + zx * s, y + (zy - sube) * s, zw * s, zh * s]]),
  );
}
