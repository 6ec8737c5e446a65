/*
 * Paints a network whose measures are already worked out, going down the layout tree from a
 * starting point at its left end. A series hands each child the point where the previous one
 * ended; a parallel adds buses and nodes and hands each branch its own height; a leaf becomes a
 * resistor with its labels. Colours and readings travel unchanged through the recursion.
 */
import type { P2 } from '../../../../kits/plano/tipos';
import { bonito } from '../../../../math/circuito/comun/palabras';
import type { FilaRed, HojaRed } from '../../../../math/circuito/resistencias';
import { SimbolosCircuito as S } from '../../../../math/circuito/simbolos';
import { rotuloDeLibro } from '../../../../math/circuito/tarjeta-pieza/rotulo';
import type { ObjetoPlano } from '../../../../regions/lab';
import { type ColoresCircuito, cable, letrero, nudo, pieza, si } from '../../../comun';
import { BUSES, type Disposicion } from './mide';

/** R1 as books write it: R₁. */
export const subR = (nombre: string): string => bonito(rotuloDeLibro(nombre).texto);

/** What is drawn with: the colours, and the voltage and current of each resistor by its `k`. */
export interface Tinta {
  T: ColoresCircuito;
  lecturas: ReadonlyMap<number, FilaRed>;
}

/**
 * Readings are found by `k` and not by position, so the order of the rows is free; of two rows
 * with the same `k` the later one stays.
 */
export const porHoja = (filas: readonly FilaRed[]): Tinta['lecturas'] => new Map(filas.map((f) => [f.k, f]));

/**
 * Gives no wire when both ends coincide, as with the buses of a parallel that has a single branch.
 */
const tramo = (id: string, a: P2, b: P2, T: ColoresCircuito): ObjetoPlano[] =>
  Math.abs(b[0] - a[0]) + Math.abs(b[1] - a[1]) > 1e-9 ? [cable(id, [a, b], T)] : [];

function rotulos(
  { k, nombre, valor }: HojaRed,
  [x, y]: P2,
  lab: number | undefined,
  { T, lecturas }: Tinta,
): ObjetoPlano[] {
  const vale = si(valor, 'Ω');
  // A defined `lab` marks the compact layout, which has room for one label: the name, or the value
  // when there is no name.
  if (lab !== undefined) {
    return [letrero(`rk${k}t`, [x, y + lab], nombre ? subR(nombre) : vale, nombre ? T.R : T.tinta, { size: 11 })];
  }
  const lee = lecturas.get(k);
  return [
    ...(nombre ? [letrero(`rk${k}t`, [x, y + 1.45], subR(nombre), T.R)] : []),
    letrero(`rk${k}v`, [x, y + (nombre ? 0.82 : 1.1)], vale, T.tinta, { size: 11 }),
    ...(lee
      ? [
          letrero(`rk${k}lv`, [x, y - 0.82], si(lee.V, 'V', 3), T.V, { size: 10.5 }),
          letrero(`rk${k}li`, [x, y - 1.42], si(lee.I, 'A', 3), T.I, { size: 10.5 }),
        ]
      : []),
  ];
}

function hoja(D: Extract<Disposicion, { tipo: 'R' }>, [x, y]: P2, tinta: Tinta): ObjetoPlano[] {
  const { T } = tinta;
  // The body leaves at least 0.4 of lead at each end: a width of 2.7 keeps the full 1.6, a width
  // of 2 gets 1.2.
  const sim = S.resistencia([x, y], [x + D.W, y], { largo: Math.min(1.6, D.W - 0.8) });
  return [
    ...pieza(`rk${D.hoja.k}`, sim, T, T.R, D.hoja.nombre ?? si(D.hoja.valor, 'Ω')),
    ...rotulos(D.hoja, [x + D.W / 2, y], D.lab, tinta),
  ];
}

/** Draws a network from its left end on. `s` counts what is drawn already, so that no two wires share an id. */
export function pintaRed(D: Disposicion, [x, y]: P2, tinta: Tinta, s = 0): ObjetoPlano[] {
  if (D.tipo === 'R') return hoja(D, [x, y], tinta);
  const { T } = tinta;
  const objs: ObjetoPlano[] = [];
  if (D.tipo === 'serie') {
    let en = x;
    for (const h of D.hijos) {
      // The offset grows with what is already drawn, so two parallels in the same series get
      // different wire ids.
      objs.push(...pintaRed(h, [en, y], tinta, s + objs.length));
      en += h.W;
    }
    return objs;
  }
  const [xl, xr] = [x + BUSES / 4, x + D.W - BUSES / 4];
  // `ofs` counts down from the top edge, y + up. Two full resistors have ofs 1.75 and 5.82 and up
  // 3.785, so their axes lie 2.035 above and below y.
  const ejes = D.ofs.map((o) => y + D.up - o);
  const [alto, bajo] = [ejes[0]!, ejes.at(-1)!];
  objs.push(...tramo(`pe${s}`, [x, y], [xl, y], T), ...tramo(`ps${s}`, [xr, y], [x + D.W, y], T));
  objs.push(...tramo(`pl${s}`, [xl, alto], [xl, bajo], T), ...tramo(`pr${s}`, [xr, alto], [xr, bajo], T));
  D.hijos.forEach((h, i) => {
    const eje = ejes[i]!;
    // Centres a narrower branch between the buses; the two wires around it fill the rest.
    const desde = x + BUSES / 2 + (D.Wi - h.W) / 2;
    objs.push(...tramo(`pa${s}_${i}`, [xl, eje], [desde, eje], T));
    objs.push(...pintaRed(h, [desde, eje], tinta, s + objs.length + 1));
    objs.push(...tramo(`pb${s}_${i}`, [desde + h.W, eje], [xr, eje], T));
    // Only inner branches make a junction with the bus; the first and the last meet it at a
    // corner.
    if (i > 0 && i < D.hijos.length - 1) {
      objs.push(nudo(`pn${s}_${i}`, [xl, eje], T.cable), nudo(`pm${s}_${i}`, [xr, eje], T.cable));
    }
  });
  return [...objs, nudo(`pne${s}`, [xl, y], T.cable), nudo(`pns${s}`, [xr, y], T.cable)];
}
