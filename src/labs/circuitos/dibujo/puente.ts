/*
 * Draws a Wheatstone bridge as a diamond, with R1 to R4 on its sides, R5 across the middle and the
 * source on the left, wired to A and B. The currents arrive already solved in Puente; here they
 * are only written beside their parts. RAMAS ties each arm to its ends and to its current.
 */
import type { P2 } from '../../../kits/plano/tipos';
import type { Puente, RamasPuente } from '../../../math/circuito/resistencias';
import { SimbolosCircuito as S } from '../../../math/circuito/simbolos';
import type { ObjetoPlano, Ventana } from '../../../regions/lab';
import { type ColoresCircuito, cable, letrero, pieza, si } from '../../comun';
import { nudoEn, rotuloFuera } from './fuera';
import { subR } from './red';
import { pilaEn } from './red/pila';

const [A, B, C, D]: [P2, P2, P2, P2] = [
  [0, 4.6],
  [0, -4.6],
  [-4.2, 0],
  [4.2, 0],
];
/**
 * Each arm is listed from the A side towards B, with the key of its resistance first and the key
 * of its current in Puente last.
 */
const RAMAS = [
  ['R1', A, C, 'I1'],
  ['R2', A, D, 'I2'],
  ['R3', C, B, 'I3'],
  ['R4', D, B, 'I4'],
] as const;
/**
 * The source stands 3.4 to the left of C, and its wires run at y = 6 and -6, clear of A and B at
 * 4.6 and -4.6.
 */
const [XF, CIMA] = [-7.6, 6];
const CUERPO = { largo: 1.9 };

function enMedio({ R5 }: RamasPuente, { equilibrado, I5 }: Puente, T: ColoresCircuito): ObjetoPlano[] {
  const color = equilibrado ? T.suave : T.R;
  // The sign of I5 becomes a direction and the figure is shown without it: -0.02 A reads as 0.02 A
  // in size, D → C. When equilibrado is set the text says zero whatever I5 holds.
  const pasa = equilibrado ? 'I₅ = 0 (equilibrado)' : `I₅ = ${si(Math.abs(I5), 'A', 3)}  ${I5 > 0 ? 'C → D' : 'D → C'}`;
  return [
    ...pieza('qR5', S.resistencia(C, D, CUERPO), T, color, 'R5'),
    letrero('qR5t0', [0, 0.85], `R₅ = ${si(R5, 'Ω')}`, color),
    letrero('qR5t1', [0, -0.85], pasa, equilibrado ? T.suave : T.I, { size: 11 }),
  ];
}

/** The Wheatstone bridge with the current of each arm. */
export function esquemaPuente(
  R: RamasPuente,
  p: Puente,
  V: number,
  T: ColoresCircuito,
): { objs: ObjetoPlano[]; vista: Ventana } {
  // Labels turn away from the centre of the diamond: the middle of R1 is at (-2.1, 2.3), so its
  // text goes up and to the left. Arm currents are given by size alone.
  const brazos = RAMAS.flatMap(([k, de, hasta, i]) => [
    ...pieza(`q${k}`, S.resistencia(de, hasta, CUERPO), T, T.R, k),
    ...rotuloFuera(
      `q${k}`,
      de,
      hasta,
      [0, 0],
      [
        [`${subR(k)} = ${si(R[k], 'Ω')}`, T.R],
        [`I = ${si(Math.abs(p[i]), 'A', 3)}`, T.I],
      ],
      1,
    ),
  ]);
  return {
    objs: [
      ...brazos,
      ...enMedio(R, p, T),
      cable('qa', [A, [0, CIMA]], T),
      cable(
        'qa2',
        [
          [0, CIMA],
          [XF, CIMA],
        ],
        T,
      ),
      cable('qb', [B, [0, -CIMA]], T),
      cable(
        'qb2',
        [
          [0, -CIMA],
          [XF, -CIMA],
        ],
        T,
      ),
      ...pilaEn([XF, -CIMA], [XF, CIMA], T),
      letrero('fut', [XF - 1.6, 0.4], `V = ${si(V, 'V')}`, T.V, { align: 'right' }),
      letrero('fui', [XF - 1.6, -0.4], `I = ${si(p.I, 'A', 3)}`, T.I, { size: 11, align: 'right' }),
      ...nudoEn('qnA', A, 'A', T, [0.45, 0.2]),
      ...nudoEn('qnB', B, 'B', T, [0.45, -0.25]),
      ...nudoEn('qnC', C, 'C', T, [-0.5, 0]),
      ...nudoEn('qnD', D, 'D', T, [0.5, 0]),
    ],
    vista: { x0: XF - 5.6, x1: 9.6, y0: -7, y1: 7 },
  };
}
