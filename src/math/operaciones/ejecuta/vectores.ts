/*
 * Operates on one or two typed vectors and writes the answer with its steps. `operar` reads the
 * text through `lee`, checks that the sizes agree and picks the function from `OPERA`. Components
 * stay quantities with units throughout the arithmetic, and `unNumero` or `unVector` turn most
 * results into the answer; the angle builds its own, from plain SI numbers.
 */
import type { ContextoOperacion, Paso } from '../../../core/ajenos';
import { isMatrix, isQuantity, type Valor } from '../../../core/evaluador/valores';
import * as U from '../../../core/unidades/aritmetica';
import { dimEq } from '../../../core/unidades/dimension';
import { format } from '../../../core/unidades/formato';
import type { Quantity } from '../../../core/unidades/tipos';
import { partirLista, valor } from '../../lectura-llana';
import { num, tex } from './escribe';
import { llano, vacio } from './lee';
import { columnaTex } from './matriz';
import { type Ejecuta, paso, type Respuesta } from './respuesta';

type Vector = Quantity[];

/** Components by commas, «(3, 4) N», or a vector of the sheet. Plain numbers take the unit of the others. */
function lee(escrito: string | undefined, cual: string, { scope }: ContextoOperacion): Vector {
  if (vacio(escrito)) throw new Error(`Vector ${cual}: escribe sus componentes separadas por comas, como 3, 4.`);
  const texto = llano(escrito);
  // Parts the bracketed components from a unit behind them: "(3, 4) N" gives "3, 4" and "N", and
  // each component is then evaluated as "3 N" and "4 N". Text without brackets is taken whole,
  // with no common unit.
  const [, dentro, unidad = ''] = /^[([{⟨<]\s*(.+?)\s*[)\]}⟩>]\s*(.*)$/s.exec(texto) ?? [null, texto];
  const partes = partirLista(dentro!);
  // A single piece may be the name of a vector in the scope, so the whole text is evaluated and
  // its entries are taken out by `deUno`.
  const valores: Valor[] =
    partes.length === 1
      ? deUno(valor(texto, { ambito: scope }))
      : partes.map((p) => valor(`${p} ${unidad}`, { ambito: scope }));
  const v = valores.map((x) => {
    if (!isQuantity(x)) throw new Error(`Vector ${cual}: todas las componentes tienen que ser números.`);
    return x;
  });
  if (v.length < 2) throw new Error(`Vector ${cual}: escribe sus componentes separadas por comas, como 3, 4.`);
  // A zero fits any unit, so only nonzero components are compared, each with the first nonzero
  // one. If all are zero the left side of `&&` is false and the `!` after `find` is never put to
  // use.
  if (v.some((x) => x.si !== 0 && !dimEq(x.dim, v.find((y) => y.si !== 0)!.dim))) {
    throw new Error(`Vector ${cual}: las componentes tienen unidades de clases distintas.`);
  }
  return v;
}

/**
 * A row or column matrix gives its entries; any other value stays as one item, so a 2×2 matrix
 * then fails the number check in `lee`.
 */
const deUno = (v: Valor): Valor[] => (isMatrix(v) && Math.min(v.rows, v.cols) === 1 ? v.data.flat() : [v]);

/**
 * There is no initial value, so an empty list would throw; `lee` guarantees at least two
 * components.
 */
const suma = (qs: readonly Quantity[]): Quantity => qs.reduce((a, b) => U.add(a, b));
/**
 * Indexes `v` by the positions of `u`, so both must have the same length, which `operar` checks
 * beforehand.
 */
const escalar = (u: Vector, v: Vector): Quantity => suma(u.map((x, i) => U.mul(x, v[i]!)));
/**
 * The power 0.5 acts on the unit too: (3, 4) N gives 25 N², then 5 N.
 */
const norma = (u: Vector): Quantity => U.pow(escalar(u, u), 0.5);

const sinUnidad = (v: Vector): boolean => v.every((x) => x.isDimensionless());
const escrita = (q: Quantity): string => format(q, { sig: 8 }).latex;
/** Plain vectors as columns, those with units component by component. */
const vectorTex = (v: Vector): string =>
  sinUnidad(v)
    ? columnaTex(
        v.map((x) => x.si),
        8,
      )
    : `\\left(${v.map(escrita).join(',\\ ')}\\right)`;
const vectorTexto = (v: Vector): string => `(${v.map((x) => format(x, { sig: 6 }).texto).join(', ')})`;

/**
 * Each factor goes in parentheses so that a negative component reads properly after another factor
 * or a plus sign.
 */
const producto = (u: Vector, v: Vector): Paso =>
  paso(
    'Componente a componente',
    `${u.map((x, i) => `(${escrita(x)})(${escrita(v[i]!)})`).join(' + ')} = ${escrita(escalar(u, v))}`,
  );

const modulo = (nombre: string, u: Vector): Paso =>
  paso(
    `Módulo de ${nombre}`,
    `|\\vec{${nombre}}| = \\sqrt{${u.map((x) => `(${escrita(x)})^{2}`).join(' + ')}} = ${escrita(norma(u))}`,
  );

const unNumero = (cabeza: string, q: Quantity, pasos: Paso[]): Respuesta => ({
  latex: `${cabeza} = ${escrita(q)}`,
  texto: format(q, { sig: 8 }).texto,
  numero: format(q, {}).valor,
  pasos,
});

/**
 * A vector has no single number, so `numero` carries its length, and the step that works it out is
 * added last under the name r.
 */
const unVector = (cabeza: string, w: Vector, pasos: Paso[]): Respuesta => ({
  latex: `${cabeza} = ${vectorTex(w)}`,
  texto: vectorTexto(w),
  numero: format(norma(w), {}).valor,
  pasos: [...pasos, modulo('r', w)],
});

function vectorial(u: Vector, v: Vector): Respuesta {
  const menos = (a: Quantity, b: Quantity): Quantity => U.sub(a, b);
  // Plane vectors give a number instead of a vector: (1, 2) and (3, 4) give 1·4 − 2·3 = −2.
  if (u.length === 2) {
    const z = menos(U.mul(u[0]!, v[1]!), U.mul(u[1]!, v[0]!));
    return unNumero('(\\vec{u} \\times \\vec{v})_z', z, [
      paso('En el plano solo queda la componente z', `u_x v_y - u_y v_x = ${escrita(z)}`),
    ]);
  }
  if (u.length !== 3) throw new Error('El producto vectorial es para vectores del plano o del espacio.');
  const w = [0, 1, 2].map((i) => {
    // Cyclic indexes: i = 0, 1, 2 take (1, 2), (2, 0) and (0, 1). This order already gives the
    // middle component its sign, so no separate minus is needed.
    const [j, k] = [(i + 1) % 3, (i + 2) % 3];
    return menos(U.mul(u[j]!, v[k]!), U.mul(u[k]!, v[j]!));
  });
  const fila = (x: Vector): string => x.map(escrita).join(' & ');
  return unVector('\\vec{u} \\times \\vec{v}', w, [
    paso(
      'El determinante de las componentes',
      `\\begin{vmatrix} \\vec{\\imath} & \\vec{\\jmath} & \\vec{k} \\\\ ${fila(u)} \\\\ ${fila(v)} \\end{vmatrix}`,
    ),
  ]);
}

function angulo(u: Vector, v: Vector): Respuesta {
  const [m, n] = [norma(u), norma(v)];
  // Must come before the division below, which would otherwise be 0/0 and give NaN.
  if (m.si === 0 || n.si === 0) throw new Error('El vector cero no forma ángulo con ningún otro.');
  // Rounding can leave the quotient of parallel vectors just beyond 1 or −1, where `Math.acos`
  // returns NaN, hence the clamp. Taking SI values lets the two vectors have different units.
  const coseno = Math.min(1, Math.max(-1, escalar(u, v).si / (m.si * n.si)));
  const rad = Math.acos(coseno);
  // Fourteen digits cut off the rounding tail: a cosine of 0.5 comes out as 60.00000000000001 and
  // becomes 60.
  const grados = Number(((rad * 180) / Math.PI).toPrecision(14));
  return {
    latex: `\\theta = ${tex(grados)}^{\\circ} = ${tex(rad)}\\ \\mathrm{rad}`,
    texto: `${num(grados)}°`,
    numero: grados,
    pasos: [
      producto(u, v),
      modulo('u', u),
      modulo('v', v),
      paso(
        'Coseno del ángulo',
        `\\cos\\theta = \\frac{\\vec{u} \\cdot \\vec{v}}{|\\vec{u}|\\,|\\vec{v}|} = ${tex(coseno)}`,
      ),
    ],
  };
}

/**
 * Scales v by k = (u·v)/(v·v). The `numero` set after the spread replaces the length from
 * `unVector` with the signed (u·v)/|v|. For u = (3, 4) and v = (−2, 0), k is −1.5, the vector is
 * (3, 0) and `numero` is −3.
 */
function proyeccion(u: Vector, v: Vector): Respuesta {
  const vv = escalar(v, v);
  if (vv.si === 0) throw new Error('Sobre el vector cero no se puede proyectar.');
  const k = U.div(escalar(u, v), vv);
  return {
    ...unVector(
      '\\operatorname{proy}_{\\vec{v}}\\vec{u}',
      v.map((x) => U.mul(k, x)),
      [
        producto(u, v),
        paso(
          'Se reparte en la dirección de v',
          `\\frac{\\vec{u} \\cdot \\vec{v}}{\\vec{v} \\cdot \\vec{v}}\\,\\vec{v} = ${escrita(k)}\\,\\vec{v}`,
        ),
      ],
    ),
    numero: format(U.div(escalar(u, v), norma(v)), {}).valor,
  };
}

/**
 * Keyed by the `que` of the form. The entries rely on vectors of equal length; sum and difference
 * pass no steps, so only the one for the length appears.
 */
const OPERA: Readonly<Record<string, (u: Vector, v: Vector) => Respuesta>> = {
  escalar: (u, v) => unNumero('\\vec{u} \\cdot \\vec{v}', escalar(u, v), [producto(u, v)]),
  suma: (u, v) =>
    unVector(
      '\\vec{u} + \\vec{v}',
      u.map((x, i) => U.add(x, v[i]!)),
      [],
    ),
  resta: (u, v) =>
    unVector(
      '\\vec{u} - \\vec{v}',
      u.map((x, i) => U.sub(x, v[i]!)),
      [],
    ),
  angulo,
  proyeccion,
  vectorial,
};

const operar: Ejecuta = (d, ctx) => {
  const u = lee(d.u, 'u', ctx);
  // Returns before `v` is read, so the second vector may be left empty for this operation.
  if (d.que === 'norma_u') return unNumero('|\\vec{u}|', norma(u), [modulo('u', u)]);
  const v = lee(d.v, 'v', ctx);
  if (u.length !== v.length) {
    throw new Error(
      `Los dos vectores deben tener el mismo número de componentes (${u.length} y ${v.length}). Si uno es del plano y el otro del espacio, escribe el del plano con z = 0.`,
    );
  }
  // A missing or unlisted `que` falls back to the vector product.
  return (OPERA[d.que ?? ''] ?? vectorial)(u, v);
};

export const vectores: Readonly<Record<string, Ejecuta>> = { vectores_operar: operar };
