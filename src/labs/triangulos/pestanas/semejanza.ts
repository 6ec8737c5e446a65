import { type ChipLab, LabRegion, type ResultadoLab } from '../../../regions/lab';
import type { TriangulosLab } from '..';
import { type Analisis, analiza } from '../calculo/analiza';
import { grupo } from '../calculo/fichas';
import { vertices } from '../calculo/resuelve';
import { type Semejanza, semejanza } from '../calculo/semejanza';
import { grados, type Triangulo, VERTICES, type Vertices } from '../calculo/tipos';
import { dibuja, SIN_EJES, type Tinta, vistaDe } from '../dibuja';
import { enUnaUnidad } from './lee';

const { cifTex } = LabRegion;

const AVISO =
  'Los triángulos NO son semejantes: las razones entre lados correspondientes no coinciden. El segundo va en rojo.';
const NOTA =
  'Semejantes: misma forma, distinto tamaño. Los ángulos se conservan, las longitudes se multiplican por k y las áreas por k².';

/** The second triangle to the right of the first, on the same line. */
function alLado(P1: Vertices, P2: Vertices, [c1, c2]: [number, number], b: number): Vertices {
  const sep = 0.35 * Math.max(c1, c2) + 0.05 * b;
  const dx = c1 + sep - Math.min(0, P2.C[0]) + Math.max(0, P1.C[0] - c1);
  return { A: [P2.A[0] + dx, 0], B: [P2.B[0] + dx, 0], C: [P2.C[0] + dx, P2.C[1]] };
}

function fichas(S: Semejanza, X1: Analisis, X2: Analisis): ChipLab[] {
  const angulos = (t: Triangulo): string => VERTICES.map((V) => grados(t[V])).join(',\\ ');
  const dos = (x: number, y: number): string => `${cifTex(x)},\\ ${cifTex(y)}\\ (\\times ${cifTex(y / x, 5)})`;
  return [
    grupo('Semejanza'),
    S.semejantes
      ? { rot: '¿semejantes?', txt: 'sí (criterio LLL, y por tanto AA y LAL)', clase: 'ok' }
      : { rot: '¿semejantes?', txt: 'no: los lados no son proporcionales', clase: 'bad' },
    { rot: 'razón k', tex: cifTex(S.k, 5) },
    { rot: 'razones lado a lado', tex: S.razones.map((r) => cifTex(r, 5)).join(',\\ ') },
    { rot: 'perímetros P₁, P₂', tex: dos(X1.perimetro, X2.perimetro) },
    { rot: 'áreas A₁, A₂', tex: dos(X1.area, X2.area) },
    grupo('Ángulos'),
    { rot: 'A, B, C', tex: angulos(S.ang1) },
    { rot: "A', B', C'", tex: angulos(S.ang2) },
  ];
}

export function semejantes(lab: TriangulosLab, T: Tinta): ResultadoLab {
  const porLados = lab.val('smodo') === 'lados';
  const segundos = ['sa2', 'sb2', 'sc2'] as const;
  const { largo, nota } = enUnaUnidad(lab, ['sa', 'sb', 'sc', ...(porLados ? segundos : [])]);
  const lado = (k: Parameters<typeof largo>[0]): number => largo(k, false)!;
  const t1 = { a: lado('sa'), b: lado('sb'), c: lado('sc') };
  const k = porLados ? 1 : lab.numero('sk');
  if (!(k > 0)) throw new Error('El factor k debe ser positivo (k < 1 encoge, k > 1 agranda).');
  const t2 = porLados ? { a: lado('sa2'), b: lado('sb2'), c: lado('sc2') } : { a: t1.a * k, b: t1.b * k, c: t1.c * k };
  const S = semejanza(t1, t2);
  const P1 = vertices(S.ang1);
  const P2 = alLado(P1, vertices(S.ang2), [t1.c, t2.c], Math.max(t1.b, t2.b));
  const [X1, X2] = [analiza(P1), analiza(P2)];
  // three angles do not fit into a triangle that is much smaller than its neighbour; the results tell them
  const caben = (X: { perimetro: number }, otro: { perimetro: number }): boolean => X.perimetro > 0.7 * otro.perimetro;
  const primas = { A: 'A′', B: 'B′', C: 'C′' };
  const objetos = [
    ...dibuja(P1, X1, T, { alphaRelleno: 0.12, rotulos: caben(X1, X2) }, '1'),
    ...dibuja(
      P2,
      X2,
      T,
      {
        alphaRelleno: 0.12,
        rotulos: caben(X2, X1),
        colorLados: S.semejantes ? T.B : T.alt,
        vertices: primas,
        nombres: primas,
        lados: { a: "a'", b: "b'", c: "c'" },
      },
      '2',
    ),
  ];
  return {
    ...(!S.semejantes && { aviso: AVISO }),
    resultados: fichas(S, X1, X2),
    pasos: S.pasos,
    objetos,
    opcionesPlano: SIN_EJES,
    vista: vistaDe(objetos, 0.16),
    nota: nota + NOTA,
  };
}
