/*
 * Turns a typed list of elements and a kind of group into a total, a formula and a drawing of the
 * groups. Each kind is an entry of `TIPOS`, and `grupos` hands the same `Lista` to its total, its
 * listing and its formula, so the three speak of the same n, r and multiplicities. The fields are
 * checked before anything is counted, and the total comes before the listing because a total of
 * zero skips it. The category helpers write the list field and recompute their own text to notice
 * a change by hand.
 */
import { mcd } from '../../../core/numerico/racional';
import {
  big,
  bigTex,
  collares,
  combinaciones,
  combRep,
  cuentaCollares,
  cuentaRondas,
  elementosDe,
  fact,
  nCR,
  nCr,
  nPr,
  permDistintas,
  phi,
  rondasMulti,
  TOPE,
  variaciones,
  varRep,
} from '../../../math/estadistica/combinatoria';
import type { ResultadoLab } from '../../../regions/lab';
import { type Colores, PAPEL } from '../../comun';
import type { LabCombinatoria } from '..';
import { CATEGORIAS, elementosPara } from '../objetos/categorias';
import { dibujaGrupos, type Forma } from '../objetos/grupos';
import { pielAuto } from '../objetos/pinta';

const MAXIMO = 30;

interface Lista {
  els: string[];
  n: number;
  r: number;
  /** How often each of the different elements comes. */
  veces: number[];
}

interface Tipo {
  forma: Forma;
  /** Some of the elements are taken, not all. */
  tomaR?: true;
  total(l: Lista): bigint;
  grupos(l: Lista): string[][];
  tex(l: Lista): string;
  porque: string;
}

/**
 * Builds the denominator: counts 2, 1, 3 give 2! · 3!, since 1! changes nothing, and with no
 * repeats it is a plain 1.
 */
const sobre = (veces: readonly number[]): string => {
  const repetidas = veces.filter((k) => k > 1);
  return repetidas.length ? repetidas.map((k) => `${k}!`).join(' \\cdot ') : '1';
};
/** What stays the same under the turns of each kind, added up and shared among all of them. */
function entreGiros(total: number, g: number, fijas: (d: number) => string): string {
  // Only divisors of `g` matter: for each d there are phi(d) turns of order d, and they all fix
  // the same number of arrangements.
  const divisores = Array.from({ length: g }, (_, i) => i + 1).filter((d) => g % d === 0);
  // The factor phi(d) is written only when it is more than 1. A necklace of 4 beads in 2 colours
  // gives (2⁴ + 2² + 2 · 2¹) / 4 = 24 / 4 = 6.
  const suma = divisores.map((d) => (phi(d) > 1 ? `${phi(d)} \\cdot ` : '') + fijas(d)).join(' + ');
  return `\\frac{1}{${total}}\\left(${suma}\\right)`;
}

/**
 * Divides n! by one factorial after another. Each step is exact in bigint, because the
 * multiplicities add up to n; a a b gives 6 / 2 / 1 = 3.
 */
const multinomial = ({ n, veces }: Lista): bigint => veces.reduce((p, k) => p / fact(k), fact(n));

/** In the order of the choice. */
const TIPOS = {
  V: {
    forma: 'fila',
    tomaR: true,
    total: ({ n, r }) => nPr(n, r),
    grupos: ({ els, r }) => variaciones(els, r, TOPE),
    tex: ({ n, r }) => `V_{${n},${r}} = \\frac{n!}{(n-r)!}`,
    porque: 'Importa el orden y no se repite ninguno.',
  },
  VR: {
    forma: 'fila',
    tomaR: true,
    total: ({ n, r }) => BigInt(n) ** BigInt(r),
    grupos: ({ els, r }) => varRep(els, r, TOPE),
    tex: ({ n, r }) => `VR_{${n},${r}} = ${n}^{${r}}`,
    porque: 'Importa el orden, y cada uno se puede volver a tomar.',
  },
  C: {
    forma: 'bolsa',
    tomaR: true,
    total: ({ n, r }) => nCr(n, r),
    grupos: ({ els, r }) => combinaciones(els, r, TOPE),
    tex: ({ n, r }) => `C_{${n},${r}} = \\binom{${n}}{${r}}`,
    porque: 'En una bolsa no hay orden: solo importa quiénes están.',
  },
  CR: {
    forma: 'bolsa',
    tomaR: true,
    total: ({ n, r }) => nCR(n, r),
    grupos: ({ els, r }) => combRep(els, r, TOPE),
    tex: ({ n, r }) => `CR_{${n},${r}} = \\binom{${n + r - 1}}{${r}}`,
    porque: 'Sin orden, y cada uno se puede volver a tomar.',
  },
  P: {
    forma: 'fila',
    total: ({ n }) => fact(n),
    grupos: ({ els }) => variaciones(els, els.length, TOPE),
    tex: ({ n }) => `P_{${n}} = ${n}!`,
    porque: 'Se ponen todos en fila.',
  },
  PR: {
    forma: 'fila',
    total: multinomial,
    // Takes the list with its repeats, unlike the kinds above, which get each element once.
    grupos: ({ els }) => permDistintas(els),
    tex: ({ n, veces }) => `PR_{${n}} = \\frac{${n}!}{${sobre(veces)}}`,
    porque: 'Todos en fila, y los iguales no se distinguen: se divide por el factorial de cuántas veces sale cada uno.',
  },
  PC: {
    forma: 'ronda',
    // `grupos` rejects an empty list, so n is at least 1 and the factorial never gets a negative
    // number.
    total: ({ n }) => fact(n - 1),
    // Holding the first element in its seat picks one row out of each set of turns: a b c gives a
    // b c and a c b, which matches (3 - 1)! = 2.
    grupos: ({ els: [primero = '', ...otros] }) => variaciones(otros, otros.length, TOPE).map((g) => [primero, ...g]),
    tex: ({ n }) => `PC_{${n}} = ${n - 1}!`,
    porque: 'A una mesa redonda girar no cambia nada: se sienta al primero y se ordenan los demás.',
  },
  PCR: {
    forma: 'ronda',
    total: ({ veces }) => cuentaRondas(veces),
    grupos: ({ els }) => rondasMulti(els),
    // A turn of order d can leave the round as it was only if d divides each multiplicity, hence
    // the greatest common divisor, started from 0 as its neutral value. For a a b b it is 2, and
    // (6 + 2) / 4 = 2 rounds.
    tex: ({ n, veces }) =>
      entreGiros(n, veces.reduce(mcd, 0), (d) => `\\frac{${n / d}!}{${sobre(veces.map((k) => k / d))}}`),
    porque:
      'A una mesa redonda, con algunos iguales: se cuentan las filas y se reparten entre los giros de la mesa. Cuando un giro puede dejarla igual, hace falta la fórmula de Burnside, que suma lo que cada giro no cambia.',
  },
  collar: {
    forma: 'ronda',
    tomaR: true,
    total: ({ n, r }) => cuentaCollares(n, r),
    // The necklaces come as indices, and each index is turned back into its element here.
    grupos: ({ els, n, r }) => (n ? collares(n, r).map((c) => c.map((i) => els[i]!)) : []),
    tex: ({ n, r }) => entreGiros(r, r, (d) => `${n}^{${r / d}}`),
    porque: 'Un collar de r cuentas que se puede girar, con cuentas que se repiten (fórmula de Burnside).',
  },
} satisfies Record<string, Tipo>;

type IdTipo = keyof typeof TIPOS;

/** Those whose elements may be alike. */
const CON_REPETIDOS: readonly string[] = ['PR', 'PCR'];

/**
 * An unknown id falls back to variations. The entry itself is returned, not a copy, and the
 * comparison with `TIPOS.collar` further down relies on that.
 */
const tipoDe = (lab: LabCombinatoria): Tipo => TIPOS[lab.val('etipo') as IdTipo] ?? TIPOS.V;

const categoriaDe = (lab: LabCombinatoria) => CATEGORIAS.find(({ id }) => id === lab.val('ecat'));

/** What the chosen category puts into the list; null where the user types. */
function deCategoria(lab: LabCombinatoria, etipo: string): string | null {
  // An unknown category and one without elements both end in null, which leaves the list to the
  // user.
  const { els = [] } = categoriaDe(lab) ?? {};
  if (!els.length) return null;
  const pedidos = Math.floor(Number(lab.val('ecuantos')));
  // Text that is no number, or one below 1, gives 4 elements, because NaN fails the comparison
  // too; 50 is cut to 30.
  const cuantos = pedidos >= 1 ? Math.min(pedidos, MAXIMO) : 4;
  return elementosPara(els, cuantos, CON_REPETIDOS.includes(etipo)).join(' ');
}

/** Writes elements of the chosen category into the list. */
export function llenaCategoria(lab: LabCombinatoria): void {
  const lista = deCategoria(lab, lab.val('etipo'));
  if (lista !== null) lab.pon('els', lista);
}

/** The same when another kind of groups is wanted, unless the list was changed by hand. */
export function cambiaTipo(lab: LabCombinatoria, antes: string): void {
  // The text is compared with what the former kind would have produced. The `etipo` field must
  // already hold the new kind, because `llenaCategoria` reads it from there. Where the user types,
  // the other side is null and nothing is written.
  if (lab.val('els') === deCategoria(lab, antes)) llenaCategoria(lab);
}

export function grupos(lab: LabCombinatoria, T: Colores): ResultadoLab {
  const tipo = tipoDe(lab);
  const els = elementosDe(lab.val('els'));
  if (!els.length) throw new Error('Escribe los elementos: a b c, abc o 🍎🍌🍇.');
  if (els.length > MAXIMO) throw new Error(`Hasta ${MAXIMO} elementos.`);
  const distintos = [...new Set(els)];
  const conIguales = CON_REPETIDOS.includes(lab.val('etipo'));
  // Kinds that take everything do not read the `er` field, so whatever stands in it cannot stop
  // them.
  const r = tipo.tomaR ? lab.entero('er') : els.length;
  if (r < 0 || r > MAXIMO) throw new Error(`r va de 0 a ${MAXIMO}.`);
  // With r = 0 there would be no turns to share among, and the formula would divide by zero.
  if (tipo === TIPOS.collar && r < 1) throw new Error('Un collar tiene al menos una cuenta.');
  const usados = conIguales ? els : distintos;
  // Multiplicities come from the typed list and in the order of `distintos`: a b a gives 2, 1.
  const veces = distintos.map((e) => els.filter((x) => x === e).length);
  // For kinds that take everything once, r is set again from the distinct elements: a a b under P
  // has n = 2 and r = 2, not 3.
  const L: Lista = { els: usados, n: usados.length, r: conIguales || tipo.tomaR ? r : usados.length, veces };
  const total = tipo.total(L);
  const lista = total > 0n ? tipo.grupos(L) : [];
  const suya = categoriaDe(lab);
  // The look of the category applies only to its own elements; others typed into the list get an
  // automatic one.
  const piel = (e: string) => (suya?.piel && suya.els.includes(e) ? suya.piel : pielAuto(e));
  const D = dibujaGrupos(lista, tipo.forma, T, piel);
  const avisos = [
    ...(!conIguales && distintos.length < els.length
      ? [
          'Hay elementos repetidos: aquí cada uno cuenta una vez. Para los que tienen iguales, elige un tipo «con iguales».',
        ]
      : []),
    ...(D.recortado ? [`Se dibujan los primeros ${D.dibujados} de ${big(total)}.`] : []),
  ];
  // With no notices the spread is of 0 and adds nothing, so `aviso` is absent and not an empty
  // text.
  return {
    ...(avisos.length && { aviso: avisos.join(' ') }),
    resultados: [
      { rot: 'cuántos hay', txt: big(total), clase: 'ok' },
      {
        rot: 'elementos',
        txt: conIguales
          ? `${L.n} (${distintos.length} ${distintos.length === 1 ? 'distinto' : 'distintos'})`
          : String(L.n),
      },
      ...(tipo.tomaR ? [{ rot: 'se toman', txt: String(r) }] : []),
    ],
    pasos: [{ tex: `${tipo.tex(L)} = ${bigTex(total)}`, nota: tipo.porque }],
    objetos: D.objetos,
    vista: D.vista,
    claveVista: D.firma,
    opcionesPlano: PAPEL,
  };
}
