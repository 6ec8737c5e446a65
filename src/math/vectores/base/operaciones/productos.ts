/*
 * Computes the products of vectors: by a number, dot, cross and mixed, and the areas that follow
 * from the cross product. The numbers are worked out in SI, productoUnidad gives the unit, and
 * resEscalar or resVector turns both into a displayable result to which the steps are added. For
 * the dot and cross products, dos reads the two vectors and supplies the figures of the pair. The
 * cross product then splits by dimension into plana or espacial, and area builds on whichever of
 * the two comes back.
 */
import { R3 } from '../aritmetica';
import { porK, mixto as volumen } from '../cuentas';
import { dimCero, mismaDim } from '../dimension';
import { conU, grados, gradosTex, num, parTex, tex } from '../escribe';
import { type Papel, productoUnidad } from '../expresion/unidad';
import { rotuloTex } from '../nombre';
import type { LecturaVector, PasoOperacion } from '../tipos';
import { type Argumento, comoEscalar, comoVector, dos, nombres, type OpcionesOperacion } from './argumentos';
import {
  barras,
  conUTex,
  enU,
  puntoTex,
  resEscalar,
  resVector,
  type Salida,
  suModulo,
  type ValorDeEscalar,
  type ValorDeVector,
  vectorTex,
} from './resultado';

type Args = readonly Argumento[];

/**
 * The papel travels with the units so that productoUnidad can tell a dot product, a cross product
 * and a moment of the same two units apart.
 */
const unidadDe2 = (a: LecturaVector, b: LecturaVector, papel?: Papel) =>
  productoUnidad(a.unit, a.dim, b.unit, b.dim, papel);

export function escalar(args: Args, op: OpcionesOperacion): ValorDeVector & Salida {
  if (args.length !== 2) throw new Error('El producto por un escalar es k·A: un número y un vector.');
  const k = comoEscalar(args[0], op);
  // Only the vector takes a name, so the list of names has one entry although there are two
  // arguments.
  const [A] = nombres(op, 1) as [string];
  const a = comoVector(args[1], op, A);
  const p = productoUnidad(k.unit, k.dim, a.unit, a.dim);
  // three times a vector in centimetres stays in centimetres
  const { unit, unidad } = dimCero(k.dim) ? a : p;
  // p.dim fits both cases, since a k without dimension leaves the vector's dimension unchanged and
  // only the display unit differs. With k = −2 and [3; 0] the product holds −0, which resVector
  // turns into 0.
  const r = resVector(porK(k.si, a.comps), p.dim, unit, unidad);
  const efecto =
    k.si < 0 ? '; con k negativo, además, le da la vuelta: el sentido cambia.' : ', sin cambiar su dirección.';
  const kA = `k\\,${rotuloTex(A)}`;
  return {
    ...r,
    pasos: [
      { titulo: 'Paso 0', txt: `Multiplicar por k estira (|k| > 1) o encoge (|k| < 1) la flecha${efecto}` },
      {
        titulo: 'Componente a componente',
        tex: `${kA} = ${parTex(k.si)} \\cdot ${vectorTex(a.valores, a.unidad)} = ${vectorTex(r.valores, unidad)}`,
      },
      {
        titulo: 'Comprobación, por otro camino',
        tex: `${barras(kA)} = |k|\\,${barras(rotuloTex(A))} = ${tex(Math.abs(k.si))} \\cdot ${conUTex(suModulo(a), a.unidad)} = ${conUTex(enU(r.modulo, unit), unidad)}`,
      },
    ],
  };
}

export function punto(
  args: Args,
  op: OpcionesOperacion,
  avisos: string[],
): ValorDeEscalar & Salida & { angulo?: number } {
  const { noms, a, b, par, tA, tB } = dos(args, op, avisos, 'El producto punto es de dos vectores: A·B.');
  const p = unidadDe2(a, b, 'punto');
  const r = resEscalar(par.punto, p.dim, p.unidad);
  const pasos: PasoOperacion[] = [
    {
      titulo: 'Paso 0',
      txt: `El producto punto es un NÚMERO, no un vector: mide cuánto de ${noms[0]} va en la dirección de ${noms[1]}.`,
    },
    {
      titulo: 'Componente a componente',
      tex: `${tA} \\cdot ${tB} = ${puntoTex(a.valores, b.valores)} = ${conUTex(r.valor, r.unidad)}`,
    },
  ];
  const { angulo } = par;
  // Compared with null because 0 is a real angle: parallel vectors still get the check by
  // |A||B|cos θ, and only a pair without an angle, such as one with a null vector, goes without
  // it.
  if (angulo === null) return { ...r, pasos };
  pasos.push({
    titulo: 'Comprobación, por otro camino',
    tex: `${barras(tA)}\\,${barras(tB)}\\cos\\theta = ${conUTex(suModulo(a), a.unidad)} \\cdot ${conUTex(suModulo(b), b.unidad)} \\cdot \\cos ${gradosTex(angulo)} = ${conUTex(r.valor, r.unidad)}`,
    nota: `θ = ${grados(angulo)} es el ángulo entre los dos, sacado con atan2(|A×B|, A·B), que es exacto también en 0° y 180°.`,
  });
  return { ...r, angulo, pasos };
}

/**
 * Null stands for a zero product, where there is no turn to speak of.
 */
export type Sentido = 'antihorario' | 'horario' | null;

export interface CruzPlana extends ValorDeEscalar, Salida {
  n: 1;
  /**
   * The product placed in space: x and y are 0 and z equals k.
   */
  comps3: number[];
  /**
   * Signed z component in SI. The presence of this field is also how area tells a plane result
   * from one in space.
   */
  k: number;
  sentido: Sentido;
}
export type CruzEspacial = ValorDeVector & Salida;

/**
 * Writes the determinant as TeX and computes nothing; the cells arrive already formatted.
 */
const determinante = (filas: readonly (readonly string[])[]): string =>
  `\\begin{vmatrix} ${filas.map((f) => f.join(' & ')).join(' \\\\ ')} \\end{vmatrix}`;
/**
 * Goes through R3 so that a plane vector also fills the three columns of the determinant.
 */
const filaTex = (v: readonly number[]): string[] => R3(v).map((x) => tex(x));
const EJES_TEX = ['\\hat{\\imath}', '\\hat{\\jmath}', '\\hat{k}'];

type DosVectores = ReturnType<typeof dos>;

/**
 * A null sentido returns first, so z is never zero where the sign is read.
 */
function queDiceElSigno(z: number, [A, B]: readonly string[], sentido: Sentido, papel: Papel): string {
  if (!sentido) return 'Da cero: los dos son paralelos y el paralelogramo se aplasta.';
  const [signo, papelito] = z > 0 ? ['Positivo', 'sale del papel'] : ['Negativo', 'entra en el papel'];
  const momento = papel === 'momento' ? ` El momento es ${sentido}.` : '';
  return `${signo}: de ${A} a ${B} se gira en sentido ${sentido} (${papelito}).${momento}`;
}

function plana({ noms, a, b, par, tA, tB }: DosVectores, papel: Papel): CruzPlana {
  const p = unidadDe2(a, b, papel);
  // The pair's cross product has three components even for plane vectors, and only the third can
  // differ from zero. For [3; 4] × [2; 1] it is 3·1 − 4·2 = −5, so the turn is clockwise.
  const z = par.cruz[2]!;
  const r = resEscalar(z, p.dim, p.unidad);
  const sentido = z > 0 ? 'antihorario' : z < 0 ? 'horario' : null;
  const [[ax, ay], [bx, by]] = [a.valores, b.valores] as [[number, number], [number, number]];
  // The legible below must come after the spread of r, because it replaces the plain number with
  // one that carries k̂ and, for a moment, the sense of turn.
  return {
    ...r,
    n: 1,
    comps3: [0, 0, z],
    k: z,
    sentido,
    legible: `${r.legible} k̂${papel === 'momento' && sentido ? ` (${sentido})` : ''}`,
    pasos: [
      {
        titulo: 'Paso 0',
        txt: `En el plano, ${noms[0]}×${noms[1]} apunta fuera del papel (eje z): solo tiene componente z, y es un número con signo.`,
      },
      {
        titulo: 'La componente z',
        tex: `\\left(${tA} \\times ${tB}\\right)_z = A_x B_y - A_y B_x = (${tex(ax)})(${tex(by)}) - (${tex(ay)})(${tex(bx)}) = ${conUTex(r.valor, r.unidad)}`,
      },
      { titulo: 'Qué dice el signo', txt: queDiceElSigno(z, noms, sentido, papel) },
      {
        titulo: 'Comprobación, por otro camino',
        tex: `${barras(tA)}\\,${barras(tB)}\\operatorname{sen}\\theta = ${tex(enU(par.porSeno, p.unit))}`,
        nota: `El área del paralelogramo; no conmuta: ${noms[1]}×${noms[0]} = −(${noms[0]}×${noms[1]}).`,
      },
    ],
  };
}

function espacial({ noms, a, b, par, tA, tB }: DosVectores, papel: Papel): CruzEspacial {
  const p = unidadDe2(a, b, papel);
  // The unit is kept only if its dimension is that of the product. Otherwise it is null, and enU
  // then divides by 1 and leaves the SI numbers.
  const unit = p.unit && mismaDim(p.unit.dim, p.dim) ? p.unit : null;
  const r = resVector(par.cruz, p.dim, unit, p.unidad);
  // Each number is put in parentheses here so that the cofactors can set two side by side as a
  // product, even negative ones: (2)(-3).
  const [a1, a2, a3] = R3(a.valores).map((x) => `(${tex(x)})`);
  const [b1, b2, b3] = R3(b.valores).map((x) => `(${tex(x)})`);
  const AxB = `${tA} \\times ${tB}`;
  // The cross product dotted with A and with B, which perpendicularity makes zero: [1; 2; 3] × [4;
  // 5; 6] = [−3; 6; −3], and −3 + 12 − 9 = 0.
  const [conA, conB] = par.cruzPor;
  return {
    ...r,
    pasos: [
      {
        titulo: 'Paso 0',
        txt: `${noms[0]}×${noms[1]} es un VECTOR perpendicular a los dos (regla de la mano derecha), y su módulo es el área del paralelogramo que forman. No conmuta: ${noms[1]}×${noms[0]} = −(${noms[0]}×${noms[1]}).`,
      },
      {
        titulo: 'El determinante',
        tex: `${AxB} = ${determinante([EJES_TEX, filaTex(a.valores), filaTex(b.valores)])} = ${vectorTex(r.valores, r.unidad)}`,
      },
      {
        titulo: 'Por cofactores',
        tex: `${EJES_TEX[0]}\\left(${a2}${b3} - ${a3}${b2}\\right) - ${EJES_TEX[1]}\\left(${a1}${b3} - ${a3}${b1}\\right) + ${EJES_TEX[2]}\\left(${a1}${b2} - ${a2}${b1}\\right)`,
      },
      {
        titulo: 'Comprobación, por otro camino',
        tex: `\\left(${AxB}\\right) \\cdot ${tA} = ${tex(conA)},\\quad \\left(${AxB}\\right) \\cdot ${tB} = ${tex(conB)}`,
        nota: r.modulo ? 'Es perpendicular a los dos: los dos productos punto dan cero.' : 'Con el vector nulo, cero.',
      },
      {
        titulo: 'El módulo',
        tex: `${barras(AxB)} = ${conUTex(enU(r.modulo, unit), r.unidad)}`,
        nota: r.modulo
          ? `Es el área del paralelogramo de ${noms[0]} y ${noms[1]} (la del triángulo es la mitad).`
          : `${noms[0]} y ${noms[1]} van en la misma recta, o uno es nulo: no hay paralelogramo, y su producto cruz es el vector nulo.`,
      },
    ],
  };
}

/** Of plane vectors a signed number, in space a vector. */
export function productoCruz(
  args: Args,
  op: OpcionesOperacion,
  avisos: string[],
  papel: Papel,
): CruzPlana | CruzEspacial {
  const datos = dos(args, op, avisos, 'El producto cruz es de dos vectores: A×B.');
  // Only the first vector's n is examined, so the choice depends on dos returning two vectors of
  // equal size.
  return datos.a.n === 2 ? plana(datos, papel) : espacial(datos, papel);
}

export function mixto(
  args: Args,
  op: OpcionesOperacion,
  avisos: string[],
): ValorDeEscalar & Salida & { coplanares: boolean; volumen: number } {
  if (args.length !== 3) throw new Error('El producto mixto es de tres vectores: A·(B×C).');
  const noms = nombres(op, 3);
  const vs = noms.map((n, i) => comoVector(args[i], op, n)) as [LecturaVector, LecturaVector, LecturaVector];
  // These vectors are read one by one, without dos or igualaN, so the notice about a missing z has
  // to be written here.
  for (const [i, v] of vs.entries()) {
    if (v.n === 2) avisos.push(`${noms[i]} es un vector del plano: en el espacio se tomó con z = 0.`);
  }
  const [a, b, c] = vs;
  // Swapping two vectors changes the sign and not the volume: [1; 0; 0], [0; 2; 0], [0; 0; 3] give
  // 6, and with the last two exchanged −6.
  const m = volumen(a.comps, b.comps, c.comps);
  // The units follow the order of the operation: first those of B×C, then A's with that result.
  const bc = unidadDe2(b, c, 'cruz');
  const p = productoUnidad(a.unit, a.dim, bc.unit, bc.dim);
  const r = resEscalar(m, p.dim, p.unidad);
  // The comparison is exact, so it rests on what volumen returns as zero; no tolerance is added
  // here.
  const coplanares = m === 0;
  // For m = 0 this holds the text for the negative sign, but the step uses it only when the
  // vectors aren't coplanar.
  const triedro =
    m > 0
      ? 'El signo positivo: A, B y C forman un triedro a derechas.'
      : 'El signo negativo: A, B y C forman un triedro a izquierdas.';
  const [tA, tB, tC] = noms.map(rotuloTex);
  return {
    ...r,
    coplanares,
    volumen: Math.abs(m),
    pasos: [
      {
        titulo: 'Paso 0',
        txt: 'A·(B×C) es un número: el volumen, con signo, del paralelepípedo que forman los tres puestos con el mismo origen.',
      },
      {
        titulo: 'El determinante',
        tex: `${tA} \\cdot \\left(${tB} \\times ${tC}\\right) = ${determinante(vs.map((v) => filaTex(v.valores)))} = ${conUTex(r.valor, r.unidad)}`,
      },
      {
        titulo: 'Qué dice',
        txt: coplanares
          ? 'Da cero: los tres vectores están en un mismo plano (son coplanares) y el paralelepípedo se aplasta.'
          : `Volumen = |${num(r.valor)}| = ${conU(Math.abs(r.valor), r.unidad)}. ${triedro}`,
      },
    ],
  };
}

export function area(
  args: Args,
  op: OpcionesOperacion,
  avisos: string[],
): ValorDeEscalar & Salida & { paralelogramo: number; triangulo: number; cruz: CruzPlana | CruzEspacial } {
  // Only the first two arguments count, and the papel is always 'cruz', so an area is never worded
  // as a moment.
  const cruz = productoCruz(args.slice(0, 2), op, avisos, 'cruz');
  // An area has no sign: for [3; 4] and [2; 1], k = −5 gives a parallelogram of 5 and a triangle
  // of 2.5. In space the modulus is already non-negative.
  const paralelogramo = 'k' in cruz ? Math.abs(cruz.k) : cruz.modulo;
  const triangulo = paralelogramo / 2;
  // op.triangulo chooses which area becomes the main result; paralelogramo and triangulo are both
  // returned in SI whatever it says.
  const r = resEscalar(op.triangulo ? triangulo : paralelogramo, cruz.dim, cruz.unidad);
  const AxB = barras('\\vec{A} \\times \\vec{B}');
  const paso: PasoOperacion = op.triangulo
    ? {
        titulo: 'El área del triángulo',
        tex: `\\frac{1}{2}\\,${AxB} = ${conUTex(r.valor, r.unidad)}`,
        nota: 'El triángulo es medio paralelogramo.',
      }
    : { titulo: 'El área del paralelogramo', tex: `${AxB} = ${conUTex(r.valor, r.unidad)}` };
  return { ...r, paralelogramo, triangulo, cruz, pasos: [...cruz.pasos, paso] };
}
