import { box } from '../kit/formas';
import { conComa, medidaLista } from '../kit/formula';
import { A, type Paleta } from '../kit/paletas';
import { con } from '../kit/pincel';
import { clamp, seg } from '../kit/tiempo';
import type { Pieza } from '../kit/tipos';
import type { Caja, Lienzo } from '../tipos';

/** A formula of the sheet as pieces, its sign and its result. */
export interface Fila {
  izq: readonly Pieza[];
  signo?: '=' | '→';
  res?: readonly Pieza[];
  tam?: number;
  /** How much of it is typed, and how much of its result is there. */
  p?: number;
  pRes?: number;
  a?: number;
  P?: Paleta;
  /** Room above and below for a tall result. */
  alto?: number;
}

export interface CajasFila {
  caja: Caja;
  escrito: Caja;
  res?: Caja;
  /** One for each piece that is typed. */
  cajas: Caja[];
  /** Where it ends. */
  fin: number;
}

/** Draws it on a baseline; its boxes are answered before anything is seen. */
export function fila(c: Lienzo, x: number, y: number, o: Fila): CajasFila {
  const { tam = 14, alto = 0, p = 1, P = A } = o;
  const lista = medidaLista(c, o.izq, tam);
  const signo = o.signo ? medidaLista(c, [{ op: o.signo }], tam) : undefined;
  const res = o.res && medidaLista(c, conComa(o.res), tam);
  const arriba = y - tam - 3 - alto;
  const h = 1.5 * tam + 2 * alto;
  const finSigno = x + lista.w + (signo?.w ?? 0);
  const caja: Caja | undefined = res && [
    finSigno + (signo ? 2 : 10),
    y - 0.86 * tam - alto,
    res.w + 12,
    1.22 * tam + 2 * alto,
  ];
  const fin = caja ? caja[0] + caja[2] : finSigno;
  con(c, o.a, () => {
    const escritas = Math.floor(p * o.izq.length + 1e-6);
    for (const [i, m] of lista.ms.entries()) {
      const pieza = o.izq[i]!;
      const define = 'op' in pieza && pieza.op === ':=';
      if (i < escritas) m.pinta(x + lista.xs[i]!, y, define ? P.define : P.ink);
    }
    if (p > 0 && p < 1) {
      c.fillStyle = P.accent;
      c.fillRect(x + (lista.xs[escritas] ?? lista.w) + 1, y - 0.85 * tam, 1.4, 1.1 * tam);
    }
    con(c, seg(p, 0.95, 1), () => signo?.pinta(x + lista.w, y, o.signo === '→' ? P.accent : P.ink));
    if (!res || !caja) return;
    con(c, clamp(o.pRes ?? 1, 0, 1), () => {
      box(c, ...caja, { r: 4, fill: P.resultBg, stroke: P.resultLine, lw: 1 });
      res.pinta(caja[0] + 6, y, P.result);
    });
  });
  return {
    caja: [x - 4, arriba, fin - x + 8, h],
    escrito: [x - 4, arriba, lista.w + 8, h],
    res: caja,
    cajas: lista.ms.map((m, i): Caja => [x + lista.xs[i]!, y - m.asc, m.w, m.asc + m.desc]),
    fin,
  };
}
