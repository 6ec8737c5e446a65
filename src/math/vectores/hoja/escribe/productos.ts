/*
 * Writes the products of vectors: dot product with projection, angle, cross product and scalar
 * triple product. Formulas that calculate are mixed with boxes of explanation, and results are
 * checked by a second route where there is one. The cross product splits into a version for the
 * plane, where it is a single number, and one for space, where it is a vector. Angles are left out
 * of the dot and plane cross products when the result carries null for them.
 */
import type { FilasDeBloques } from '../../../../core/ajenos';
import { deDos, dicho, type Encargo, type Escritor, filaPunto, resultado } from '../comunes';
import { escalar, marca, type Nombre, tex } from '../nombre';
import { cuadro, define, elemento, enGrados, entreTex, modulo, paso, vale } from '../piezas';

const CON_ATAN2 =
  'θ = cos⁻¹(A·B/(|A||B|)). La hoja lo calcula con atan2(|A×B|, A·B), que da lo mismo y nunca falla por un cos θ que el redondeo deja en 1,0000000001.';

const SIN_ANGULO =
  'Al escribir esto, uno de los dos era el vector nulo: no hay ángulo. Si deja de serlo, escriba la operación otra vez.';

const POR_COMPONENTES = 'Se multiplican las componentes de cada eje, y se suman:';

/**
 * Serves both the dot product and the projection, with the same rows. For A = (3,4) and B = (2,0):
 * A·B = 6, the scalar projection is 6/2 = 3, the vector one 6/4·B = (3,0), and the perpendicular
 * rest (0,4), whose product with B is 0.
 */
export const punto: Escritor<'punto' | 'proyeccion'> = ({ res, cx, vs }) => {
  const [a, b] = vs as [Nombre, Nombre];
  const { datos, unidad, pasos } = res;
  const theta = cx.define(deDos('theta', vs));
  // The first name is a number and goes without the arrow; the other two are vectors and take it.
  const [c, P, N] = ['c', 'P', 'N'].map((base, i) =>
    cx.define({ ...deDos(base, vs), ...(i > 0 && { sobre: 'vec' as const }) }),
  ) as [Nombre, Nombre, Nombre];
  const ab = `${tex(a)}\\cdot ${tex(b)}`;
  const [A, B] = [dicho(a), dicho(b)];
  // A null angle puts an explanation in place of the formula, so theta is never defined in the
  // sheet. The check with cos θ further down must be dropped under the same condition, or it would
  // read an undefined name.
  const angulo: FilasDeBloques =
    datos.angulo === null
      ? [[paso(pasos[2]!, SIN_ANGULO)]]
      : [
          [cuadro('paso', 'Paso 2 · el ángulo', `El ángulo entre los dos, de 0° a 180°: ${CON_ATAN2}`)],
          [enGrados(`${tex(theta)}\\coloneq ${entreTex(a, b)}`)],
        ];
  return [
    [paso(pasos[0]!)],
    [paso(pasos[1]!, POR_COMPONENTES)],
    filaPunto(vs, datos.proy.length, unidad),
    ...angulo,
    [paso(pasos[3]!, `escalar: ${A}·${B}/|${B}| · vectorial: (${A}·${B}/|${B}|²)·${B} · u⊥ = ${A} − proy`)],
    [define(c, `\\frac{${ab}}{${modulo(b)}}`, datos.unidadA)],
    [
      define(P, `\\frac{${ab}}{${modulo(b)}^{2}}\\cdot ${tex(b)}`, datos.unidadA),
      define(N, `${tex(a)}-${tex(P)}`, datos.unidadA),
    ],
    [paso(pasos[4]!, `|${A}||${B}|cos θ da otra vez ${A}·${B}, y u⊥·${B} tiene que dar 0:`)],
    [
      ...(datos.angulo === null
        ? []
        : [vale(`${modulo(a)}\\cdot ${modulo(b)}\\cdot \\cos\\left(${tex(theta)}\\right)`, unidad)]),
      vale(`${tex(N)}\\cdot ${tex(b)}`, unidad),
    ],
    [paso(pasos[5]!, 'La proyección escalar es un número; la vectorial es una flecha.')],
  ];
};

/**
 * Calculates the angle twice, by the formula of entreTex and by arccosine, so that the two can be
 * compared. The moduli keep a unit each, because the two vectors need not share one.
 */
export const angulo: Escritor<'angulo'> = ({ res, cx, vs }) => {
  const [a, b] = vs as [Nombre, Nombre];
  const { pasos, vectores } = res;
  const theta = cx.define(deDos('theta', vs));
  return [
    [paso(pasos[0]!)],
    [paso(pasos[1]!, POR_COMPONENTES)],
    filaPunto(vs, vectores[0]!.comps.length, ''),
    [paso(pasos[2]!, 'Cuánto mide cada uno:')],
    [vale(modulo(a), vectores[0]!.unidad), vale(modulo(b), vectores[1]!.unidad)],
    [cuadro('paso', 'Paso 3 · el ángulo', `El ángulo, de 0° a 180°: ${CON_ATAN2}`)],
    [enGrados(`${tex(theta)}\\coloneq ${entreTex(a, b)}`)],
    [paso(pasos[4]!, 'Con el arcocoseno sale el mismo ángulo:')],
    [enGrados(`\\arccos\\left(\\frac{${tex(a)}\\cdot ${tex(b)}}{${modulo(a)}\\cdot ${modulo(b)}}\\right)`)],
  ];
};

/** «a₁b₂ − a₂b₁» of two elements. */
const menor = ([a, b]: readonly Nombre[], i: number, j: number): string =>
  `${elemento(a!, i)}\\cdot ${elemento(b!, j)}-${elemento(a!, j)}\\cdot ${elemento(b!, i)}`;

/**
 * Symbolic text for reading: components are written with the letters x, y, z as subscripts, not
 * with the element indices that the live formulas use.
 */
function determinante([a, b]: readonly Nombre[], enPlano: boolean): FilasDeBloques {
  const comp = (v: Nombre, eje: string): string => `${marca(v)}_{${eje}}`;
  const fila = (v: Nombre): string => ['x', 'y', 'z'].map((eje) => comp(v, eje)).join('&');
  // For x and y this gives a_x b_y - a_y b_x. The minus of the middle cofactor is not included
  // here; the expansion below adds it.
  const cofactor = (i: string, j: string): string => `${comp(a!, i)}${comp(b!, j)}-${comp(a!, j)}${comp(b!, i)}`;
  const [u, v] = [tex(a!), tex(b!)];
  const desarrollo = `\\left(${cofactor('y', 'z')}\\right)\\hat{\\imath}-\\left(${cofactor('x', 'z')}\\right)\\hat{\\jmath}+\\left(${cofactor('x', 'y')}\\right)\\hat{k}`;
  const parrafos = [
    'El determinante, con î ĵ k̂ en la primera fila, desarrollado por cofactores por esa fila (el del medio lleva el signo −):',
    `$${u}\\times ${v}=\\begin{vmatrix}\\hat{\\imath}&\\hat{\\jmath}&\\hat{k}\\\\ ${fila(a!)}\\\\ ${fila(b!)}\\end{vmatrix}$`,
    // a formula of a text that begins with «=» is a live value
    `$${u}\\times ${v}=${desarrollo}$`,
    ...(enPlano
      ? [
          `En el plano, $${comp(a!, 'z')} = ${comp(b!, 'z')} = 0$: solo queda la componente k̂, $${cofactor('x', 'y')}$ (la hoja la da como un número).`,
        ]
      : []),
  ];
  return [[cuadro('paso', 'Paso 1 · el determinante', ...parrafos)]];
}

const AREA = 'El módulo es el área del paralelogramo que forman; la mitad, la del triángulo.';

/**
 * Both vectors lie in the plane, so one minor is the whole result: (3,0) and (1,2) give 3·2 - 0·1
 * = 6, an area of 6, a triangle of 3, and -6 in the reverse order.
 */
function cruzEnPlano({ res, cx, vs }: Encargo<'cruz'>): FilasDeBloques {
  const { datos, unidad, pasos } = res;
  const [a, b] = vs as [Nombre, Nombre];
  // Lends its base and subscript to the name of the z component and is not defined itself, so it
  // takes up no name.
  const U = resultado(res, 'U');
  const Uz = cx.define(escalar(U.base, `${U.sub}z`));
  const theta = datos.angulo === null ? null : cx.define(deDos('theta', vs));
  return [
    [define(Uz, `${tex(a)}\\times ${tex(b)}`, unidad), vale(menor(vs, 1, 2), unidad)],
    [paso(pasos[2]!, AREA)],
    [vale(`\\left|${tex(Uz)}\\right|`, unidad), vale(`\\frac{1}{2}\\left|${tex(Uz)}\\right|`, unidad)],
    [
      cuadro(
        'paso',
        'El sentido',
        'El signo dice el sentido: positivo, antihorario (sale del plano, +k̂); negativo, horario (entra, −k̂); cero, son paralelos. Y no conmuta: B×A = −(A×B).',
      ),
    ],
    [vale(`${tex(b)}\\times ${tex(a)}`, unidad)],
    ...(theta
      ? [
          [paso(pasos[3]!, `|${dicho(a)}||${dicho(b)}| sen θ da la misma área:`)],
          [
            enGrados(`${tex(theta)}\\coloneq ${entreTex(a, b)}`),
            vale(`${modulo(a)}\\cdot ${modulo(b)}\\cdot \\sin\\left(${tex(theta)}\\right)`, unidad),
          ],
        ]
      : []),
  ];
}

/**
 * The three minors are the components of the product, the middle one negated: (1,2,3) and (4,5,6)
 * give -3, -(6 - 12) = 6 and -3. The dot product with the first vector is then -3 + 12 - 9 = 0.
 */
function cruzEnEspacio({ res, cx, vs }: Encargo<'cruz'>): FilasDeBloques {
  const { unidad, pasos } = res;
  const [a, b] = vs as [Nombre, Nombre];
  const U = cx.define(resultado(res, 'U'));
  return [
    [vale(menor(vs, 2, 3), unidad), vale(`-\\left(${menor(vs, 1, 3)}\\right)`, unidad), vale(menor(vs, 1, 2), unidad)],
    [define(U, `${tex(a)}\\times ${tex(b)}`, unidad)],
    [paso(pasos[2]!, AREA)],
    [vale(modulo(U), unidad), vale(`\\frac{1}{2}${modulo(U)}`, unidad)],
    [paso(pasos[3]!, 'Es perpendicular a los dos (los productos punto dan 0), y al revés cambia de signo:')],
    [vale(`${tex(U)}\\cdot ${tex(a)}`), vale(`${tex(U)}\\cdot ${tex(b)}`), vale(`${tex(b)}\\times ${tex(a)}`, unidad)],
  ];
}

export const cruz: Escritor<'cruz'> = (e) => {
  // A sense other than null marks a product in the plane. The comparison is with null itself, so a
  // falsy sense would still count as one.
  const enPlano = e.res.datos.sentido !== null;
  return [[paso(e.res.pasos[0]!)], ...determinante(e.vs, enPlano), ...(enPlano ? cruzEnPlano(e) : cruzEnEspacio(e))];
};

export const mixto: Escritor<'mixto'> = ({ res, vs }) => {
  const { datos, unidad, pasos, avisos } = res;
  // In the plane there is nothing to calculate, and the box quotes the last notice of the result.
  // The list of notices must therefore not be empty in this case.
  if (datos.enPlano) {
    const explica = `${avisos.at(-1)} El producto mixto es de vectores del espacio.`;
    return [[paso(pasos[0]!)], [cuadro('aviso', 'En el plano', explica)]];
  }
  const [a, b, c] = vs.map(tex);
  const producto = `${a}\\cdot \\left(${b}\\times ${c}\\right)`;
  // The rows follow the order of the vectors, because swapping two of them flips the sign. For
  // (1,0,0), (0,2,0) and (0,0,3) both the product and the determinant are 6.
  const filas = vs.map((v) => [1, 2, 3].map((i) => elemento(v, i)).join(' & ')).join('\\\\ ');
  return [
    [paso(pasos[0]!)],
    [vale(producto, unidad)],
    [paso(pasos[1]!, 'Es el determinante con los tres como filas:')],
    [vale(`\\det\\left(\\begin{bmatrix}${filas}\\end{bmatrix}\\right)`, unidad)],
    [paso(pasos[2]!, 'Sin su signo es el volumen. Si da 0, son COPLANARES.')],
    [vale(`\\left|${producto}\\right|`, unidad)],
  ];
};
