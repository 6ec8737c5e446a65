/*
 * Turns points and vectors into the plain objects that describe a drawing. The small builders set
 * default widths, colours and roles, and the arc, copy and chain helpers are put together from
 * them. Coordinates are copied into new arrays, so a primitive shares none with the operands it
 * came from.
 */
import { angDe, suma } from '../base/cuentas';
import { grados } from '../base/escribe';
import { partesRotulo } from '../base/nombre';
import { pareja } from '../base/pareja';
import { COLORES, GROSOR } from './colores';
import type { Operando, PrimitivaOperacion, RotuloOperacion } from './tipos';

type Comps = readonly number[];
type De<T extends PrimitivaOperacion['t']> = Extract<PrimitivaOperacion, { t: T }>;
/**
 * Lets a caller replace or add a field of a primitive, except the tag t that tells the kinds
 * apart.
 */
type Resto<T extends PrimitivaOperacion['t']> = Partial<Omit<De<T>, 't'>>;

/** The label of a name, with its arrow. */
export function rotulo(nombre: string, cambios: RotuloOperacion = {}): RotuloOperacion {
  const { base, sub } = partesRotulo(nombre);
  // cambios is spread last, so a caller can replace the subscript or switch off the arrow, as
  // rotuloEje does.
  return { base, ...(sub && { sub }), vec: true, ...cambios };
}

/** The label of a component: F with the subscript 1x. */
export const rotuloEje = (nombre: string, eje: string): RotuloOperacion => {
  const { sub = '' } = rotulo(nombre);
  return rotulo(nombre, { sub: sub + eje, vec: false });
};

/**
 * As in the other builders that take resto, the defaults come before it and the caller's values
 * win.
 */
export const flecha = (de: Comps, a: Comps, resto: Resto<'flecha'> = {}): PrimitivaOperacion => ({
  t: 'flecha',
  de: [...de],
  a: [...a],
  grosor: GROSOR.vector,
  ...resto,
});

/**
 * Dashed unless resto gives another trazo.
 */
export const segmento = (de: Comps, a: Comps, resto: Resto<'segmento'> = {}): PrimitivaOperacion => ({
  t: 'segmento',
  de: [...de],
  a: [...a],
  grosor: GROSOR.auxiliar,
  trazo: 'trazos',
  ...resto,
});

export const punto = (p: Comps, resto: Resto<'punto'> = {}): PrimitivaOperacion => ({
  t: 'punto',
  p: [...p],
  rpx: 4,
  color: COLORES.resultante,
  ...resto,
});

export const recta = (p: Comps, d: Comps, resto: Resto<'recta'> = {}): PrimitivaOperacion => ({
  t: 'recta',
  p: [...p],
  d: [...d],
  grosor: GROSOR.auxiliar,
  ...resto,
});

export const poligono = (pts: Comps[], relleno: number, resto: Resto<'poligono'> = {}): PrimitivaOperacion => ({
  t: 'poligono',
  pts: pts.map((p) => [...p]),
  relleno,
  color: COLORES.area,
  ...resto,
});

export const angRecto = (vertice: Comps, u: Comps, w: Comps): PrimitivaOperacion => ({
  t: 'angRecto',
  vertice: [...vertice],
  u: [...u],
  w: [...w],
  lpx: 9,
  papel: 'recto',
  color: COLORES.auxiliar,
  grosor: 1.4,
});

export const referencia = (p: Comps): PrimitivaOperacion => ({
  t: 'referencia',
  p: [...p],
  lpx: 46,
  papel: 'referencia',
  color: COLORES.auxiliar,
  grosor: 1.3,
});

export const arco = (centro: Comps, desde: number, fin: number, resto: Resto<'arco'> = {}): PrimitivaOperacion => ({
  t: 'arco',
  centro: [...centro],
  desde,
  hasta: fin,
  rpx: 26,
  papel: 'angulo',
  color: COLORES.angulo,
  grosor: 1.6,
  ...resto,
});

/** Degrees from +x between which the angle of two plane vectors is swept counterclockwise; it may begin at the second. */
function arcoCorto(a: Comps, b: Comps): [desde: number, fin: number] {
  const { angulo, cruz } = pareja(a, b);
  // With a = (0, 1) and b = (1, 0) the cross product is negative, so the sweep starts at b: from
  // 0° to 90°, not the long way round from a.
  const desde = angDe(cruz[2]! >= 0 ? a : b);
  // Without an angle the arc has no length, as both ends are the same.
  return [desde, desde + (angulo ?? 0)];
}

/** The angle between two plane vectors that leave one point. */
export const arcoEntre = (O: Comps, a: Comps, b: Comps, resto: Resto<'arco'> = {}): PrimitivaOperacion => {
  const [desde, fin] = arcoCorto(a, b);
  // The label shows the sweep itself; a rotulo in resto replaces it whole.
  return arco(O, desde, fin, { rotulo: { base: 'θ', texto: grados(fin - desde) }, ...resto });
};

/** A copy of a vector at another point. */
export const copia = (O: Comps, d: Comps, v: Operando, papel = 'trasladado'): PrimitivaOperacion =>
  flecha(O, suma(O, d), { color: v.color, trazo: 'trazos', alfa: 0.85, papel, rotulo: rotulo(v.nombre) });

/** One step of a chain. */
export interface Eslabon {
  d: Comps;
  color: string;
  rotulo: RotuloOperacion;
}

/** Each vector from the tip of the one before. The first one is on the drawing already. */
export function cadena(O: Comps, partes: readonly Eslabon[], sinReferencia = false): PrimitivaOperacion[] {
  let cola = [...O];
  return partes.flatMap(({ d, color, rotulo: r }, i): PrimitivaOperacion[] => {
    // Steps (2, 0) and (0, 3) from the origin end at (2, 0) and then (2, 3).
    const fin = suma(cola, d);
    // Index 0 adds no arrow but can still get its reference line and arc below.
    const items: PrimitivaOperacion[] = i
      ? [flecha(cola, fin, { color, trazo: 'trazos', alfa: 0.9, papel: 'trasladado', rotulo: r })]
      : [];
    // A direction measured from +x makes sense only in the plane, and a null step has none.
    if (d.length === 2 && d.some(Boolean) && !sinReferencia) {
      const t = angDe(d);
      // Min and max keep the start below the end: for t = −30 the arc runs from −30 to 0 and is
      // labelled with 30°.
      items.push(
        referencia(cola),
        arco(cola, Math.min(0, t), Math.max(0, t), { rotulo: { texto: grados(Math.abs(t)) } }),
      );
    }
    // Must come after the reference and arc, which belong at the tail of this step and not at its
    // tip.
    cola = fin;
    return items;
  });
}
