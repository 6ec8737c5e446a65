/*
 * Writes lines and planes as formulas: a line, a plane, the point where they cross, and the
 * distance from a point to a plane. Points are written out as numbers under new names, while
 * directors and normals come in as vectors that already have one. The crossing and the distance
 * share one helper for the constant of the plane, whose rows must stand before the formula that
 * reads it.
 */
import type { Bloque, FilasDeBloques } from '../../../../core/ajenos';
import { unitLatex } from '../../../../core/unidades/formato';
import type { Datos } from '../../resultados/tipos';
import { dicho, type Escritor, resultado } from '../comunes';
import type { Contexto } from '../contexto';
import { escalar, type Nombre, tex, vector } from '../nombre';
import { elemento, formula, modulo, numTex, paso, vale, vectorTex } from '../piezas';

/** A point takes the unit of the vector that leaves it: metres are not added to bare numbers. */
const defPunto = (n: Nombre, p: readonly number[], unidad = ''): Bloque =>
  formula(`${tex(n)}\\coloneq ${vectorTex(p, unidad)}`);

const da = (n: Nombre, latex: string): Bloque => vale(`${tex(n)}\\coloneq ${latex}`);

/**
 * The point takes the director's unit because r(t) adds the two. For a line with a general
 * equation, k is that equation evaluated at the point: d = (3, 4) and P = (1, 2) give 4·1 - 3·2 =
 * -2.
 */
export const recta: Escritor<'recta'> = ({ res, cx, vs: [d] }) => {
  const { datos, pasos, vectores } = res;
  const P = cx.define(vector('P', '0'));
  const r = cx.define(escalar('r', 'L'));
  return [
    [paso(pasos[0]!)],
    [defPunto(P, datos.punto, vectores[0]!.unidad)],
    [formula(`${tex(r)}\\left(t\\right)\\coloneq ${tex(P)}+t\\cdot ${tex(d!)}`), vale(`${tex(r)}\\left(1\\right)`)],
    ...(datos.general
      ? [
          [
            paso(
              pasos[2]!,
              `$d_y x-d_x y=k$, con d = ${dicho(d!)} (la normal es el director girado 90°). Aquí k vale:`,
            ),
          ],
          [vale(`${elemento(d!, 2)}\\cdot ${elemento(P, 1)}-${elemento(d!, 1)}\\cdot ${elemento(P, 2)}`)],
        ]
      : []),
  ];
};

export const plano: Escritor<'plano'> = ({ res, cx, vs }) => {
  const { datos, pasos } = res;
  const ecuacion = paso(
    pasos[2]!,
    '$n_x x+n_y y+n_z z=k$: los coeficientes son las componentes de la normal, y k vale:',
  );
  // Without three points, the normal is the vector received and the given point fixes k. No normal
  // has to be calculated.
  if (!datos.puntos) {
    const P = cx.define(vector('P', '0'));
    const k = cx.define(escalar('k', '0'));
    return [[paso(pasos[0]!)], [defPunto(P, datos.punto)], [ecuacion], [da(k, `${tex(vs[0]!)}\\cdot ${tex(P)}`)]];
  }
  // The normal comes from two sides that leave P. With P = (1,0,0), Q = (0,1,0) and R = (0,0,1),
  // the sides are (-1,1,0) and (-1,0,1), n is (1,1,1) and k is 1; Q and R give 1 as well, which
  // the last row shows.
  const puntos = datos.puntos.map((_, i) => cx.define(vector('P', String(i + 1))));
  const [P, Q, R] = puntos.map(tex);
  const n = cx.define(vector('n'));
  const k = cx.define(escalar('k', '0'));
  return [
    [paso(pasos[0]!)],
    puntos.map((p, i) => defPunto(p, datos.puntos![i]!)),
    [paso(pasos[1]!, 'n = PQ × PR')],
    [da(n, `\\left(${Q}-${P}\\right)\\times \\left(${R}-${P}\\right)`)],
    [ecuacion],
    [da(k, `${tex(n)}\\cdot ${P}`)],
    [paso(pasos[3]!, 'Los otros dos puntos cumplen la ecuación: dan el mismo k.')],
    [vale(`${tex(n)}\\cdot ${Q}`), vale(`${tex(n)}\\cdot ${R}`)],
  ];
};

/** The k of n·r = k: as given, in the units of n and of r, or from a point of the plane. */
function constante(
  cx: Contexto,
  n: Nombre,
  { constante: valor, puntoPlano }: Datos['interseccion' | 'distancia'],
  [deN, deR]: readonly [string, string],
): { k: Nombre; filas: FilasDeBloques } {
  if (!puntoPlano) {
    const k = cx.define(escalar('k', '0'));
    // k is a product of n and r, so its unit is the product of theirs. Empty units drop out, and a
    // compound one is bracketed to stay whole: N/m and m give (N/m)·m.
    const unidades = [deN, deR].filter(Boolean).map((u) => (/[·/]/.test(u) ? `(${u})` : u));
    return { k, filas: [[formula(`${tex(k)}\\coloneq ${numTex(valor)}${unitLatex(unidades.join('·'))}`)]] };
  }
  // The point of the plane stands for r, hence its unit; k then gets its own from the product and
  // needs none written.
  const Q = cx.define(vector('Q', '0'));
  const k = cx.define(escalar('k', '0'));
  return { k, filas: [[defPunto(Q, puntoPlano, deR), da(k, `${tex(n)}\\cdot ${tex(Q)}`)]] };
}

export const interseccion: Escritor<'interseccion'> = ({ res, cx, vs }) => {
  const [d, n] = vs as [Nombre, Nombre];
  const { datos, pasos, vectores } = res;
  // The vectors arrive as director, normal, but the helper wants the normal's unit first. The
  // director's serves for r, since the points of the line carry it.
  const [deD, deN] = vectores.map((v) => v.unidad) as [string, string];
  const P = cx.define(vector('P', '0'));
  const { k, filas } = constante(cx, n, datos, [deN, deD]);
  // With n = (0,0,1), k = 5, P = (0,0,1) and d = (0,0,2), t is (5 - 1)/2 = 2 and the crossing is
  // (0,0,5), whose product with n gives back 5.
  const t = cx.define(escalar('t', '0'));
  const X = cx.define(resultado(res, 'X'));
  const [N, D] = [tex(n), tex(d)];
  const [dn, dd] = [dicho(n), dicho(d)];
  return [
    [
      paso(
        pasos[0]!,
        `El punto de corte es de la recta (r = P₀ + t·${dd}) y del plano (${dn}·r = k): se reemplaza la recta en el plano y se despeja t.`,
      ),
    ],
    [defPunto(P, datos.punto, deD)],
    ...filas,
    [paso(pasos[1]!, `t = (k − ${dn}·P₀) / (${dn}·${dd})`)],
    [da(t, `\\frac{${tex(k)}-${N}\\cdot ${tex(P)}}{${N}\\cdot ${D}}`)],
    [paso(pasos[2]!, `${dicho(X)} = P₀ + t·${dd}`)],
    [da(X, `${tex(P)}+${tex(t)}\\cdot ${D}`)],
    [paso(pasos[3]!, `${dn}·${dicho(X)} tiene que dar k:`)],
    [vale(`${N}\\cdot ${tex(X)}`)],
  ];
};

/**
 * The point has no unit here, so k carries the normal's alone and the subtraction matches. For n =
 * (0,3,4), P = (0,1,3) and k = 5, the result is |15 - 5|/5 = 2.
 */
export const distancia: Escritor<'distancia'> = ({ res, cx, vs: [n] }) => {
  const { datos, pasos, vectores } = res;
  const P = cx.define(vector('P', 'D'));
  const { k, filas } = constante(cx, n!, datos, [vectores[0]!.unidad, '']);
  const D = cx.define(escalar('D', 'P'));
  return [
    [paso(pasos[0]!)],
    [defPunto(P, datos.punto)],
    ...filas,
    [paso(pasos[1]!, `d = |${dicho(n!)}·P − k| / |${dicho(n!)}|`)],
    [da(D, `\\frac{\\left|${tex(n!)}\\cdot ${tex(P)}-${tex(k)}\\right|}{${modulo(n!)}}`)],
  ];
};
