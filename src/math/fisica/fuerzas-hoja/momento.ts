/*
 * Turns the drawn forces on a bar into sheet rows that work out their moments about a pivot. The
 * pivot and the points of application go in as copied numbers, while the forces are read by name,
 * so the formulas follow a later change of a force but not of a position. The names have to be
 * defined before the rows are built, because the rows quote them. The engine solves the same data
 * separately, and its answer is returned beside the rows.
 */
import type { FilasDeBloques } from '../../../core/ajenos';
import { unitLatex } from '../../../core/unidades/formato';
import { modulo as largo } from '../../vectores/base/aritmetica';
import { unidadDe } from '../../vectores/base/dimension';
import { escalar, marca, type Nombre, tex, vector } from '../../vectores/hoja/nombre';
import { define, elemento, formula, modulo, vale, vectorTex } from '../../vectores/hoja/piezas';
import { momentos } from '../fuerzas/momento';
import { coma } from '../fuerzas/numeros';
import {
  absoluto,
  type Encargo,
  type Escrito,
  enTexto,
  type FuerzaHoja,
  fraccion,
  igualA,
  mientrasMide,
  paso,
} from './comun';

/**
 * Joined into text because two dimension arrays would not compare equal with ===.
 */
const LONGITUD = unidadDe('m')!.dim.join();

/** Positions are lengths; whatever else a file may say, they are metres. */
const unidadPos = (u = 'm'): string => (unidadDe(u)?.dim.join() === LONGITUD ? u : 'm');

/**
 * One force with the names of its position vector, its signed moment and its arm.
 */
interface Brazo extends FuerzaHoja {
  r: Nombre;
  M: Nombre;
  d: Nombre;
}

/** F_2 gives 2; other letters say which they are. */
const subDe = ({ n }: FuerzaHoja): string => (n.base === 'F' && n.sub ? n.sub : marca(n));

/** The moments of the forces of a bar about its pivot. */
export function momento({ fisica, fuerzas: todas, unidad, k, cx }: Encargo): Escrito {
  // A null force turns nothing, and has no line of action.
  const fuerzas = todas.filter((f) => f.v.desde && largo(f.comps) > 0);
  // Reached when no force has a point of application, or when those that have one are all zero.
  if (!fuerzas.length) {
    return {
      ok: false,
      error: 'Para tomar momentos cada fuerza necesita su punto de aplicación (un vector fijo).',
    };
  }
  const uP = unidadPos(fisica.unidadPos);
  // Forces in N and positions in m give N·m; forces that are bare numbers leave the length unit
  // alone.
  const uM = unidad ? `${unidad}·${uP}` : uP;
  const [px, py] = fisica.pivote ?? [0, 0];
  const brazos = fuerzas.map((f): Brazo => {
    const s = subDe(f);
    return { ...f, r: cx.define(vector('r', s)), M: cx.define(escalar('M', s)), d: cx.define(escalar('d', s)) };
  });
  const MO = cx.define(escalar('M', 'O'));
  // The components come in SI, so dividing by k returns them to the unit of the sheet: -300 N
  // becomes -0.3 when that unit is kN.
  const res = momentos(
    fuerzas.map(({ v, comps }) => ({ nombre: v.nombre, en: v.desde!, comps: comps.map((c) => c / k) })),
    [px, py],
  );
  // With the pivot at the origin, [0; -200] N at (3; 0) gives M = 3·(-200) - 0·0 = -600 N·m and d
  // = 600/200 = 3 m. The arm divides by the size of the force, so it is written to give 0 while
  // the force measures nothing.
  const filas: FilasDeBloques = [
    [
      paso(
        'datos',
        `Las fuerzas las define el dibujo; el pivote O está en (${coma(px)}; ${coma(py)}) ${uP}. Los vectores de posición, desde O hasta el punto de aplicación de cada fuerza (con el pivote y los puntos de AHORA: si los mueve, vuelva a escribir):`,
      ),
    ],
    brazos.map(({ r, v }) => formula(`${tex(r)}\\coloneq ${vectorTex([v.desde![0]! - px, v.desde![1]! - py], uP)}`)),
    [paso('incognita', 'El momento de cada fuerza respecto a O, cuánto la hace girar y hacia dónde, y la suma.')],
    [
      paso(
        'formulas',
        '$M=r_xF_y-r_yF_x$ (la componente z de $\\vec{r}\\times\\vec{F}$). Positivo: ANTIHORARIO ↺; negativo: HORARIO ↻.',
        'El brazo $d$ es la distancia de O a la LÍNEA DE ACCIÓN (no a la fuerza): $|M|=|\\vec{F}|\\,d$.',
      ),
    ],
    [paso('procedimiento', 'Cada momento, su brazo y la suma:')],
    ...brazos.map(({ r, M, d, n }) => [
      define(M, `${elemento(r, 1)}\\cdot ${elemento(n, 2)}-${elemento(r, 2)}\\cdot ${elemento(n, 1)}`, uM),
      define(d, mientrasMide(n, unidad, fraccion(absoluto(tex(M)), modulo(n)), `0${unitLatex(uP)}`), uP),
    ]),
    [define(MO, brazos.map((b) => tex(b.M)).join('+'), uM)],
  ];
  // The sentences explain both signs and zero, since the values inside them are recalculated after
  // the text is written.
  filas.push(
    [
      paso(
        'resultado',
        ...brazos.map(({ n, M }) => `${enTexto(n)}: ${igualA(M)}.`),
        `En total, ${igualA(MO)}. Positivo, gira en sentido ANTIHORARIO ↺; negativo, HORARIO ↻; si es cero, NO GIRA (equilibrio de rotación).`,
      ),
    ],
    [paso('validacion', 'Por otro camino: el módulo de la fuerza por su brazo da el valor absoluto de cada momento.')],
    brazos.map(({ n, d }) => vale(`${modulo(n)}\\cdot ${tex(d)}`, uM)),
  );
  return { ok: true, filas, resultado: res };
}
