/*
 * Evaluates one typed expression over a list of vectors and builds the chips, steps, table and
 * plane drawing that show it. The list is read once; the evaluation then yields chips, steps and,
 * for a vector result, an arrow that joins those of the list. Steps go component by component when
 * the expression is a sum of multiples of the listed vectors, and otherwise follow a single
 * product of two of them. A scalar result or an empty expression leaves no arrow, so the list is
 * drawn alone.
 */
import type { P2 } from '../../../kits/plano/tipos';
import type { P3 } from '../../../kits/proyeccion3d/tipos';
import { TexFmt } from '../../../math/formulas/texfmt';
import { Vectores } from '../../../math/vectores/base';
import { modulo, R3 } from '../../../math/vectores/base/aritmetica';
import { directores } from '../../../math/vectores/base/cuentas';
import { mismaDim } from '../../../math/vectores/base/dimension';
import { rotuloTex } from '../../../math/vectores/base/nombre';
import { type ChipLab, LabRegion, type ObjetoPlano, type PasoLab, type ResultadoLab } from '../../../regions/lab';
import type { VectoresLab } from '..';
import type { Paleta } from '../colores';
import { comp, ficha, fichaTxt, gradosTex, pasosDe, uT, uTxt, vtex } from '../escribe';
import { escalarDe, type ListaLeida, leeLista } from '../lee';
import { enPunta, flecha, vistaPara } from '../plano';

const { cif, cifTex } = LabRegion;
const { par } = TexFmt;

const CERO: P2 = [0, 0];
const ESPACIAL =
  'Hay componentes z: el dibujo es la vista desde arriba (el plano xy). En las pestañas 3D se ven en el espacio.';

type Escalar = Parameters<typeof Vectores.evalua>[2];
type Resultado = ReturnType<typeof Vectores.evalua>;
type Vector = Extract<Resultado, { v: number[] }>;

/** F1 is written with its number below. */
const nombreTex = (n: string): string => rotuloTex(n.replace(/^([A-Za-z]+)(\d+)$/, '$1_$2'));
const delPlano = (v: readonly number[], espacial: boolean): readonly number[] => (espacial ? v : v.slice(0, 2));

/** How much of each vector there is in a sum of multiples of them; null when the expression is something else. */
function coeficientes(op: string, L: ListaLeida, escalar: Escalar, { v: R, d }: Vector): [string, number][] | null {
  try {
    // Each vector in turn is set to [1, 0, 0] with the rest at zero, so the x of the result is its
    // factor: 2A − B gives 2 for A and −1 for B.
    const ks = L.orden.map((n): [string, number] => {
      const solos = Object.fromEntries(L.orden.map((m) => [m, m === n ? [1, 0, 0] : [0, 0, 0]]));
      const r = Vectores.evalua(op, solos, escalar);
      if (!('v' in r)) throw new Error('no es un vector');
      return [n, r.v[0]!];
    });
    // The factors mean something only if the expression is linear, so the sum is rebuilt with the
    // real vectors and compared with R. For (A·B)C each trial gives 0, the rebuilt sum is 0, and a
    // nonzero R rejects it.
    const suma = [0, 1, 2].map((i) => ks.reduce((s, [n, k]) => s + k * L.vecsSI[n]!.v[i]!, 0));
    // The tolerance grows with the terms and not just with R, so a difference of two nearly equal
    // long vectors is not rejected for its rounding error.
    const talla = modulo(R) + ks.reduce((s, [n, k]) => s + Math.abs(k) * modulo(L.vecsSI[n]!.v), 0);
    // A vector whose factor is 0 gets no term: A − A + B keeps just B.
    const usados = ks.filter(([, k]) => k !== 0);
    const vale = suma.every((x, i) => Math.abs(x - R[i]!) <= 1e-9 * talla);
    // a factor with a unit would change that of the numbers
    return vale && usados.every(([n]) => mismaDim(L.vecsSI[n]!.d, d)) ? usados : null;
  } catch {
    // An expression that fails with the trial vectors, or gives a scalar, is no sum of multiples;
    // calcula then tries it as a product.
    return null;
  }
}

/** Component by component, as on paper. */
function porComponentes(ks: [string, number][], L: ListaLeida, r: Resultado, valores: readonly number[]): PasoLab[] {
  const ejes = ['x', 'y', 'z'].slice(0, L.espacial ? 3 : 2);
  const suma = TexFmt.terminos(ks.map(([n, k]) => [k, nombreTex(n)] as const));
  // SI components are divided by r.factor to show them in the unit of the result, and 14 digits
  // remove noise such as 0.30000000000000004. The sign is written apart from the factor, and a
  // factor of 1 or −1 leaves no number.
  return ejes.map((eje, i) => ({
    ...(i === 0 && { txt: `Cada componente por separado${r.unidad ? `, en ${r.unidad}` : ''}.` }),
    tex: `\\left(${suma}\\right)_${eje} = ${ks
      .map(([n, k], j) => {
        const x = Number((L.vecsSI[n]!.v[i]! / r.factor).toPrecision(14));
        const factor = Math.abs(k) === 1 ? par(x) : `${cifTex(Math.abs(k))} \\cdot ${par(x)}`;
        return `${k < 0 ? '- ' : j ? '+ ' : ''}${factor}`;
      })
      .join(' ')} = ${cifTex(valores[i]!)}`,
  }));
}

/**
 * Spaces are optional because the first name gives back letters until a sign fits: AxB is read as
 * A, x and B.
 */
const PRODUCTO = /^\s*([A-Za-z]\w*)\s*([·*×x])\s*([A-Za-z]\w*)\s*$/;

/** The steps of a product of two vectors of the list. */
function deProducto(op: string, L: ListaLeida): PasoLab[] {
  const [, a = '', signo = '', b = ''] = PRODUCTO.exec(op) ?? /^\s*([A-Z])(x)([A-Z])\s*$/.exec(op) ?? [];
  if (!L.vecsSI[a] || !L.vecsSI[b]) return [];
  // Vectores.opera takes its operands as text, so each vector is written out again with its own
  // unit.
  const textos = [a, b].map((n) => `(${L.vecs[n]!.map((x) => String(x)).join('; ')})${uTxt(L.unidades[n]!)}`);
  const r = Vectores.opera(signo === '×' || signo === 'x' ? 'cruz' : 'punto', textos, { nombres: [a, b] });
  return r.ok ? pasosDe(r.pasos) : [];
}

interface Hecho {
  fichas: ChipLab[];
  pasos: PasoLab[];
  /** The result as an arrow of the drawing. */
  R: P3 | null;
}

function calcula(op: string, L: ListaLeida, escalar: Escalar): Hecho {
  const r = Vectores.evalua(op, L.vecsSI, escalar);
  // A result without v is a scalar: it has a single chip and nothing to draw.
  if (!('v' in r)) {
    const valor = cifTex(r.s / r.factor) + uT(r.unidad);
    return { fichas: [ficha(op, valor, 'ok')], pasos: deProducto(op, L), R: null };
  }
  const valores = R3(r.v.map((x) => Number((x / r.factor).toPrecision(14))));
  // A product can leave the plane even when the list does not: (1, 0) × (0, 1) has z = 1. The z is
  // then shown and the θ chip is left out.
  const enElEspacio = L.espacial || valores[2] !== 0;
  const d = enElEspacio ? null : Vectores.direccion(valores);
  const ks = coeficientes(op, L, escalar, r);
  // An empty list of factors counts like null. It appears when A×B is zero because A and B are
  // parallel, and the steps then come from deProducto.
  return {
    fichas: [
      ficha(op, vtex(delPlano(valores, enElEspacio), r.unidad), 'ok'),
      ficha('módulo', cifTex(modulo(valores)) + uT(r.unidad)),
      ...(d?.ok ? [ficha('θ', gradosTex(d.angulo))] : []),
    ],
    pasos: ks?.length ? porComponentes(ks, L, r, valores) : deProducto(op, L),
    R: valores,
  };
}

function dibujo(L: ListaLeida, R: P3 | null, op: string, T: Paleta): ObjetoPlano[] {
  const objetos = L.orden.flatMap((n) => {
    const [x, y] = L.vecs[n]!;
    return [flecha(`v${n}`, CERO, [x, y], L.colores[n]!, n), enPunta(`t${n}`, CERO, [x, y], n, L.colores[n]!)];
  });
  // A result along z has no length seen from above, so it gets no arrow.
  if (!R || Math.hypot(R[0], R[1]) === 0) return objetos;
  return [
    ...objetos,
    flecha('resultado', CERO, [R[0], R[1]], T.r, op, { grosor: 3.4 }),
    enPunta('tresultado', CERO, [R[0], R[1]], op, T.r),
  ];
}

export function lista(lab: VectoresLab, T: Paleta): ResultadoLab {
  const L = leeLista(lab);
  const op = lab.val('op').trim();
  const { fichas, pasos, R } = op
    ? calcula(op, L, (n) => escalarDe(lab, n))
    : { fichas: [fichaTxt('operación', 'escribe una: A + B')], pasos: [], R: null };
  const objetos = dibujo(L, R, op, T);
  return {
    ...(L.espacial && { aviso: ESPACIAL }),
    resultados: fichas,
    tabla: {
      cab: ['vector', 'componentes', 'módulo', L.espacial ? 'α; β; γ' : 'θ', ...(L.espacial ? [] : ['rumbo'])],
      filas: L.orden.map((n) => {
        const [v, u] = [L.vecs[n]!, L.unidades[n]!];
        const d = Vectores.direccion(v);
        const m = modulo(v);
        // The cells must match the headings: one cell with three angles in space, or θ and the
        // heading in the plane. The hard spaces keep the heading from breaking across lines.
        const angulos = L.espacial
          ? [directores(v)?.angulos.map(Vectores.grados).join('; ') ?? '—']
          : [d.ok ? Vectores.grados(d.angulo) : '—', d.rumbo.replaceAll(' ', '\u00a0')];
        return [n, comp(delPlano(v, L.espacial), u), `${cif(m, 5)}${uTxt(u)}`, ...angulos];
      }),
    },
    pasos,
    objetos,
    vista: vistaPara(objetos.flatMap((o) => (o.tipo === 'vector' ? [o.a] : []))),
  };
}
