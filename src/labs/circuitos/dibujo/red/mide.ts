import type { HojaRed, Red } from '../../../../math/circuito/resistencias';
import { anchoTxt, si } from '../../../comun';

/** Every resistor with its name, value and readings, or with one label each. */
export type Modo = 'completo' | 'compacto';

interface Medidas {
  /** In units of the plane; heights above and below the wire that goes in and out. */
  W: number;
  up: number;
  dn: number;
}

/** Where everything of a network goes. */
export type Disposicion = Medidas &
  (
    | { tipo: 'R'; hoja: HojaRed /** Of its only label. */; lab?: number }
    | { tipo: 'serie'; hijos: Disposicion[] }
    /** `ofs`: from the top to the wire of each branch; `Wi`: the widest of them. */
    | { tipo: 'paralelo'; hijos: Disposicion[]; ofs: number[]; Wi: number }
  );

/** What stands between the buses and the branches of a parallel, on both sides together. */
export const BUSES = 1.4;

/** The room that a resistor takes with its labels, at so many pixels for each unit. */
export function medidasHoja(modo: Modo, p = 25, hoja?: HojaRed): Medidas & { lab?: number } {
  if (modo === 'completo') return { W: 2.7, up: 1.75, dn: 1.72 };
  const rotulo = hoja?.nombre ?? (hoja ? si(hoja.valor, 'Ω') : '');
  const lab = 0.3 + 8 / p;
  return { W: Math.max(2, anchoTxt(rotulo, 11) / p + 0.35), up: lab + 7 / p, dn: 0.35, lab };
}

const mayor = (de: readonly Disposicion[], k: keyof Medidas): number => Math.max(...de.map((d) => d[k]));

export function disposicion(a: Red, modo: Modo, p: number): Disposicion {
  if (a.tipo === 'R') return { tipo: 'R', hoja: a, ...medidasHoja(modo, p, a) };
  const hijos = a.hijos.map((h) => disposicion(h, modo, p));
  if (a.tipo === 'serie') {
    return {
      tipo: 'serie',
      hijos,
      W: hijos.reduce((s, h) => s + h.W, 0),
      up: mayor(hijos, 'up'),
      dn: mayor(hijos, 'dn'),
    };
  }
  const aire = modo === 'compacto' ? 0.35 : 0.6;
  let alto = 0;
  const ofs = hijos.map((h, i) => {
    const eje = alto + (i ? aire : 0) + h.up;
    alto = eje + h.dn;
    return eje;
  });
  const up = (ofs[0]! + ofs.at(-1)!) / 2;
  const Wi = mayor(hijos, 'W');
  return { tipo: 'paralelo', hijos, ofs, Wi, W: Wi + BUSES, up, dn: alto - up };
}
