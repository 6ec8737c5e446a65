/*
 * Decides whether two triangles, given by their sides, have the same shape. `semejanza` gets the
 * angles of each from `resuelve`, sorts each one's sides by length and compares the ratios of
 * sides of equal rank, so the letters they bear do not matter. An error thrown by `resuelve` for
 * either triangle reaches the caller. The written steps go on to perimeters, areas and angles only
 * when the ratios agree.
 */
import { LabRegion, type PasoLab } from '../../../regions/lab';
import { fracTex } from './fichas';
import { resuelve } from './resuelve';
import { grados, type Lado, type Triangulo, type Vertice } from './tipos';

type Lados = Record<Lado, number>;
type Terna = [number, number, number];

export interface Semejanza {
  semejantes: boolean;
  /**
   * Second triangle over first, taken from the middle sides; it is a true scale only when
   * `semejantes` holds.
   */
  k: number;
  /** Of the sides that go together, the shortest pair first. */
  razones: Terna;
  ang1: Triangulo;
  ang2: Triangulo;
  /** The vertex of the second triangle that goes with each of the first. */
  pareja: Record<Vertice, Vertice>;
  pasos: PasoLab[];
  orden1: Terna;
  orden2: Terna;
}

const { cifTex } = LabRegion;

/**
 * Relative: it is multiplied by k, so the test works alike for tiny and huge triangles.
 */
const TOL = 1e-6;

/**
 * Three sides fix at most one triangle, so the first solution is the only one.
 */
const solo = ({ a, b, c }: Lados): Triangulo => resuelve({ a, b, c, A: null, B: null, C: null }).soluciones[0]!;

/**
 * The sort is stable, so equal sides stay in the order a, b, c and an isosceles triangle gets one
 * definite pairing.
 */
const porTalla = (t: Lados): Lado[] => (['a', 'b', 'c'] as const).toSorted((x, y) => t[x] - t[y]);

/** Whether two triangles have the same shape, by their sides. */
export function semejanza(t1: Lados, t2: Lados): Semejanza {
  const [ang1, ang2] = [solo(t1), solo(t2)];
  const [l1, l2] = [porTalla(t1), porTalla(t2)];
  const [orden1, orden2] = [l1.map((l) => t1[l]) as Terna, l2.map((l) => t2[l]) as Terna];
  const razones = orden2.map((x, i) => x / orden1[i]!) as Terna;
  const k = razones[1];
  // Sides 3, 4, 5 against 10, 6, 8 sort to 6, 8, 10 and give 2, 2, 2, so they are similar with k =
  // 2. Against 6, 8, 11 the last ratio is 2.2 and the test fails.
  const semejantes = razones.every((r) => Math.abs(r - k) < TOL * k);
  const letra = (l: Lado): Vertice => l.toUpperCase() as Vertice;
  // In that same example a, b, c go with b, c, a, so A pairs with B, B with C and C with A. It is
  // filled in even when the triangles are not similar.
  const pareja = Object.fromEntries(l1.map((l, i) => [letra(l), letra(l2[i]!)])) as Record<Vertice, Vertice>;
  const lista = (t: Terna): string => t.map((x) => cifTex(x)).join(',\\ ');
  const pasos: PasoLab[] = [
    {
      tex: `${lista(orden1)}\\qquad ${lista(orden2)}`,
      nota: 'Criterio LLL: dos triángulos son semejantes si sus tres lados son proporcionales. Se emparejan de menor a mayor.',
    },
    {
      tex: razones
        .map((r, i) => {
          const [f, valor] = [fracTex(orden2[i]!, orden1[i]!), cifTex(r, 5)];
          const cociente = `\\frac{${cifTex(orden2[i]!)}}{${cifTex(orden1[i]!)}}`;
          // The fraction from `fracTex` is left out when it would repeat the plain quotient or the
          // decimal.
          return [cociente, ...(f === cociente || f === valor ? [] : [f]), valor].join(' = ');
        })
        .join(',\\quad '),
      nota: semejantes
        ? 'Las tres razones coinciden: ese valor común es la razón de semejanza k.'
        : 'Las razones NO coinciden: los lados no son proporcionales y los triángulos no son semejantes.',
    },
  ];
  if (semejantes) {
    // The value printed is the first triangle's; the prime marks the paired vertex of the second.
    const angulos = (['A', 'B', 'C'] as const).map((V) => `${V} = ${grados(ang1[V])} = ${pareja[V]}'`);
    pasos.push(
      {
        tex: `k = ${cifTex(k, 5)},\\quad \\frac{P_2}{P_1} = k = ${cifTex(k, 5)},\\quad \\frac{A_2}{A_1} = k^2 = ${cifTex(k * k, 5)}`,
        nota: 'Los perímetros están en razón k; las áreas, en razón k² (dos dimensiones).',
      },
      {
        tex: `\\text{Ángulos:}\\quad ${angulos.join(',\\quad ')}`,
        nota: 'Los ángulos que se corresponden son iguales (criterio AA: bastan dos). También se cumple el criterio LAL: dos lados proporcionales y el mismo ángulo entre ellos.',
      },
    );
  }
  return { semejantes, k, razones, ang1, ang2, pareja, pasos, orden1, orden2 };
}
