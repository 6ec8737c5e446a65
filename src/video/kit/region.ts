import type { Caja, Lienzo } from '../tipos';
import { box, linea } from './formas';
import { conComa, medidaLista } from './formula';
import { icono } from './iconos';
import { A, type Paleta } from './paletas';
import { piezasDe } from './piezas-de';
import { con } from './pincel';
import { ancho, lineas, txt } from './texto';
import { clamp } from './tiempo';
import type { Pieza } from './tipos';

type Escrito = string | readonly Pieza[];
const piezas = (s: Escrito): readonly Pieza[] => (typeof s === 'string' ? piezasDe(s) : s);

/** A definition with its value, or an expression; the unit that is asked for behind its sign; and what comes out. */
export type ParteMat = ({ def: Escrito; val: Escrito } | { expr: Escrito }) & { en?: string; res?: Escrito };

export interface OpcionesRegionMat {
  a?: number;
  /** How much of it is typed, and how much of its result is there. */
  p?: number;
  pRes?: number;
  tam?: number;
  P?: Paleta;
  sel?: boolean;
  error?: string;
  pErr?: number;
}

export interface CajasRegion {
  caja: Caja;
  signo: Caja;
  res?: Caja;
  error?: Caja;
}

/**
 * A formula as the sheet shows it, while somebody types it. Its boxes are answered before anything is seen, so that a
 * label can aim at them.
 */
export function regionMat(
  c: Lienzo,
  x: number,
  y: number,
  partes: ParteMat | readonly ParteMat[],
  o: OpcionesRegionMat = {},
): CajasRegion {
  const parte = [partes].flat()[0] as ParteMat;
  const tam = o.tam ?? 17;
  const P = o.P ?? A;
  const define = 'def' in parte ? piezas(parte.def) : undefined;
  const todas: readonly Pieza[] = define
    ? [...define, { op: ':=' }, ...piezas((parte as { val: Escrito }).val)]
    : piezas((parte as { expr: Escrito }).expr);
  const lista = medidaLista(c, todas, tam);
  const { w } = lista;
  const pedida = medidaLista(c, parte.en ? [{ op: '=' }, { u: parte.en }] : [], tam);
  const signo: Caja = define
    ? [x + lista.xs[define.length]!, y - 0.8 * tam, lista.ms[define.length]!.w, tam]
    : [x, y - tam, 10, tam];

  const resultado = parte.res === undefined ? undefined : medidaLista(c, conComa(piezas(parte.res)), tam);
  const igual = medidaLista(c, [{ op: '=' }], tam);
  const res: Caja | undefined = resultado && [x + w + igual.w - 2, y - 0.86 * tam, resultado.w + 12, 1.22 * tam];
  const anchoError = o.error ? ancho(c, o.error, 10.5, 500) + 26 : 0;
  const error: Caja | undefined = o.error ? [x, y + 9, anchoError, 20] : undefined;
  const a = o.a ?? 1;
  if (!(a > 0)) return { caja: [x - 4, y - 0.9 * tam, w + 8, 1.35 * tam], signo, res, error };

  const pRes = resultado ? clamp(o.pRes ?? 1, 0, 1) : 0;
  con(c, a, () => {
    if (o.sel) {
      box(c, x - 6, y - tam - 2, w + 12 + (pRes > 0 ? 120 : 0), 1.55 * tam, {
        r: 3,
        stroke: P.accent,
        lw: 1.2,
        dash: [3, 2],
        a: 0.9,
      });
    }
    const p = o.p ?? 1;
    const ms = [...lista.ms, ...pedida.ms];
    const xs = [...lista.xs, ...pedida.xs.map((dx) => w + dx)];
    const escritas = Math.min(ms.length, Math.floor(p * ms.length + 1e-6));
    for (let i = 0; i < escritas; i++) {
      const pinta = (): void => ms[i]!.pinta(x + xs[i]!, y, i === define?.length ? P.define : P.ink);
      // the answer takes the place of the unit that it was asked in
      if (i < todas.length) pinta();
      else con(c, 1 - pRes, pinta);
    }
    if (p > 0 && p < 1) {
      const fin = escritas ? x + xs[escritas - 1]! + ms[escritas - 1]!.w : x;
      c.fillStyle = P.accent;
      c.fillRect(fin + 1, y - 0.8 * tam, 1.4, tam);
    }
    if (resultado && res) {
      con(c, pRes, () => {
        igual.pinta(x + w, y, P.ink);
        box(c, ...res, { r: 4, fill: P.resultBg, stroke: P.resultLine, lw: 1 });
        resultado.pinta(res[0] + 6, y, P.result);
      });
    }
    if (o.error) {
      con(c, clamp(o.pErr ?? 1, 0, 1), () => {
        linea(c, x, y + 4, x + w, y + 4, { color: P.bad, w: 1.6, dash: [2, 2], cap: 'butt' });
        box(c, x, y + 9, anchoError, 20, { r: 4, fill: P.paper });
        box(c, x, y + 9, anchoError, 20, { r: 4, fill: P.badSoft, stroke: P.bad, lw: 1 });
        icono(c, 'fa-solid fa-triangle-exclamation', x + 10, y + 19, 9, P.bad);
        txt(c, o.error!, x + 19, y + 19.5, { size: 10.5, w: 500, color: P.bad });
      });
    }
  });
  const fin = res && pRes > 0 ? res[0] + res[2] : x + w;
  return { caja: [x - 4, y - 0.95 * tam, fin - x + 8, 1.4 * tam], signo, res, error };
}

export interface OpcionesRegionTexto {
  a?: number;
  p?: number;
  P?: Paleta;
  /** Its heading, in larger letters. */
  titulo?: string;
  size?: number;
  w?: number;
  font?: string;
  color?: string;
  sel?: boolean;
}

/** A text on the sheet, in lines of a width; answers its box. */
export function regionTexto(
  c: Lienzo,
  s: string,
  x: number,
  y: number,
  maxW: number,
  o: OpcionesRegionTexto = {},
): Caja {
  const P = o.P ?? A;
  const size = o.size ?? 13;
  const letra = { size, w: o.w ?? 400, font: o.font, color: o.color ?? P.ink };
  const alto = 1.42 * size;
  const cabeza = o.titulo ? 1.5 * alto : 0;
  const escritas = lineas(c, s, maxW, letra);
  const caja: Caja = [x - 6, y - 6, maxW + 12, cabeza + escritas.length * alto + 12];
  con(c, o.a, () => {
    if (o.sel) box(c, ...caja, { r: 3, stroke: P.accent, lw: 1.2, dash: [3, 2] });
    if (o.titulo) {
      txt(c, o.titulo, x, y + alto / 2, { ...letra, size: 1.35 * size, w: 600, color: P.accent, max: maxW });
    }
    let quedan = s.length * clamp(o.p ?? 1, 0, 1);
    for (const [i, una] of escritas.entries()) {
      if (quedan <= 0) break;
      txt(c, una, x, y + cabeza + (i + 0.5) * alto, { ...letra, p: quedan / una.length });
      quedan -= una.length + 1;
    }
  });
  return caja;
}
