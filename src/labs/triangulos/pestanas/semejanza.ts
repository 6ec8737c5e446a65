/*
 * Compares two triangles given by their sides, or derives the second from a scale factor, and
 * draws both. All lengths are read in one unit, semejanza returns the ratios and the solved
 * triangles, and these become vertices. The second is moved clear of the first before both are
 * analysed and drawn. Triangles that are not similar still give a full result, with a warning and
 * another colour for the second.
 */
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

const mueve = (P: Vertices, dx: number, dy: number): Vertices => ({
  A: [P.A[0] + dx, P.A[1] + dy],
  B: [P.B[0] + dx, P.B[1] + dy],
  C: [P.C[0] + dx, P.C[1] + dy],
});

/** The second triangle to the right of the first on the same line, or below it: where both are seen larger. */
function coloca(P1: Vertices, P2: Vertices): Vertices {
  // Relies on A at the origin, B on the x axis to its right and C above it. With an obtuse angle
  // at A, C lies to the left of A and x0 becomes negative.
  const caja = ({ B, C }: Vertices) => {
    const x0 = Math.min(0, C[0]);
    return { x0, ancho: Math.max(B[0], C[0]) - x0, alto: C[1] };
  };
  const [uno, dos] = [caja(P1), caja(P2)];
  const mayor = Math.max(uno.ancho, dos.ancho);
  // between them stand the names of their corners and sides
  const [entre, debajo] = [Math.max(0.3 * mayor, 0.35 * Math.max(uno.alto, dos.alto)), 0.25 * mayor];
  const enFila = uno.ancho + entre + dos.ancho;
  // Compares the width of a row with the larger dimension of a column. Sides 3, 4, 5 and their
  // doubles give 5 + 3 + 10 = 18 against max(10, 2.4 + 2.5 + 4.8) = 10, so the second goes below,
  // moved by (−2.5, −7.3) and centred under the first.
  const enColumna = Math.max(mayor, uno.alto + debajo + dos.alto);
  return enFila <= enColumna
    ? mueve(P2, uno.x0 + uno.ancho + entre - dos.x0, 0)
    : mueve(P2, uno.x0 + uno.ancho / 2 - dos.x0 - dos.ancho / 2, -debajo - dos.alto);
}

function fichas(S: Semejanza, X1: Analisis, X2: Analisis): ChipLab[] {
  const angulos = (t: Triangulo): string => VERTICES.map((V) => grados(t[V])).join(',\\ ');
  // The ratio is second over first. For 3, 4, 5 and factor 2 the perimeters 12 and 24 give 2, and
  // the areas 6 and 24 give 4, which is k².
  const dos = (x: number, y: number): string => `${cifTex(x)},\\ ${cifTex(y)}\\ (\\times ${cifTex(y / x, 5)})`;
  return [
    grupo('Semejanza'),
    S.semejantes
      ? { rot: '¿semejantes?', txt: 'sí (criterio LLL, y por tanto AA y LAL)', clase: 'ok' }
      : { rot: '¿semejantes?', txt: 'no: los lados no son proporcionales', clase: 'bad' },
    ...(S.semejantes ? [{ rot: 'razón k', tex: cifTex(S.k, 5) }] : []),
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
  // The sides of the second triangle take part only in that mode; otherwise a unit left in one of
  // them could decide the unit of the first.
  const { largo, nota } = enUnaUnidad(lab, ['sa', 'sb', 'sc', ...(porLados ? segundos : [])]);
  const lado = (k: Parameters<typeof largo>[0]): number => largo(k, false)!;
  const t1 = { a: lado('sa'), b: lado('sb'), c: lado('sc') };
  // In the mode by sides k is not used, and 1 merely passes the check below. Written as !(k > 0),
  // that check stops NaN as well as zero and negatives.
  const k = porLados ? 1 : lab.numero('sk');
  if (!(k > 0)) throw new Error('El factor k debe ser positivo (k < 1 encoge, k > 1 agranda).');
  const t2 = porLados ? { a: lado('sa2'), b: lado('sb2'), c: lado('sc2') } : { a: t1.a * k, b: t1.b * k, c: t1.c * k };
  const S = semejanza(t1, t2);
  const P1 = vertices(S.ang1);
  const P2 = coloca(P1, vertices(S.ang2));
  const [X1, X2] = [analiza(P1), analiza(P2)];
  // three angles do not fit into a triangle that is much smaller than its neighbour; the results tell them
  const caben = (X: { perimetro: number }, otro: { perimetro: number }): boolean => X.perimetro > 0.7 * otro.perimetro;
  const primas = { A: 'A′', B: 'B′', C: 'C′' };
  // The suffixes '1' and '2' tell the two drawings apart. With perimeters 12 and 24 the first
  // loses its angle labels, as 12 is not above 0.7 · 24 = 16.8, and the second keeps them.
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
