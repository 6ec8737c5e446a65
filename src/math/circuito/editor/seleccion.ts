import type { Elegida, ListaCircuito, ModeloCircuito, P2 } from '../comun/tipos';

export type Clase = Elegida['k'];

/** Where the things of each kind stand in a circuit. */
export const LISTA_DE: Readonly<Record<Clase, ListaCircuito>> = {
  pieza: 'piezas',
  cable: 'cables',
  tierra: 'tierras',
  rotulo: 'rotulos',
  corriente: 'corrientes',
  lazo: 'lazos',
  texto: 'textos',
  tension: 'tensiones',
};

export type Seleccion = Readonly<Record<Clase, ReadonlySet<string>>>;

export function seleccion(sel: readonly Elegida[]): Seleccion {
  const de = (k: Clase): Set<string> => new Set(sel.flatMap((s) => (s.k === k ? [s.id] : [])));
  return {
    pieza: de('pieza'),
    cable: de('cable'),
    tierra: de('tierra'),
    rotulo: de('rotulo'),
    corriente: de('corriente'),
    lazo: de('lazo'),
    texto: de('texto'),
    tension: de('tension'),
  };
}

/** The points on which each thing of a circuit stands, kind by kind; voltage marks stand on their part. */
export function* lugares(m: ModeloCircuito): Generator<{ k: Clase; id: string; puntos: P2[] }> {
  for (const { id, a, b } of m.piezas) yield { k: 'pieza', id, puntos: [a, b] };
  for (const { id, pts } of m.cables) yield { k: 'cable', id, puntos: pts };
  for (const { id, p } of m.tierras) yield { k: 'tierra', id, puntos: [p] };
  for (const { id, p } of m.rotulos) yield { k: 'rotulo', id, puntos: [p] };
  for (const { id, a, b } of m.corrientes) yield { k: 'corriente', id, puntos: [a, b] };
  for (const { id, c } of m.lazos) yield { k: 'lazo', id, puntos: [c] };
  for (const { id, p } of m.textos) yield { k: 'texto', id, puntos: [p] };
}

/** x0, y0, x1, y1 in grid units. */
export type Caja = [number, number, number, number];

export function cajaDePuntos(puntos: readonly P2[]): Caja | null {
  if (puntos.length === 0) return null;
  const caja: Caja = [...puntos[0]!, ...puntos[0]!];
  for (const [x, y] of puntos) {
    caja[0] = Math.min(caja[0], x);
    caja[1] = Math.min(caja[1], y);
    caja[2] = Math.max(caja[2], x);
    caja[3] = Math.max(caja[3], y);
  }
  return caja;
}

const ENTEROS: ReadonlySet<Clase> = new Set<Clase>(['pieza', 'cable', 'tierra', 'rotulo']);

/**
 * The box of what is selected. Notes may stand between two points: beside things of the circuit they don't count, which
 * keeps those on the grid when they are turned or mirrored round its middle.
 */
export function cajaDe(m: ModeloCircuito, sel: Seleccion): Caja | null {
  const suyos = [...lugares(m)].filter(({ k, id }) => sel[k].has(id));
  const enRejilla = suyos.filter(({ k }) => ENTEROS.has(k));
  return cajaDePuntos((enRejilla.length > 0 ? enRejilla : suyos).flatMap((s) => s.puntos));
}
