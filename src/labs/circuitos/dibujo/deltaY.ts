/*
 * Draws three resistors as a triangle or as a star on the same three corners, so that two drawings
 * with different cx can be compared corner by corner. Both take positions from nodos and colour
 * and width from estiloDe, and both list the background first and the nodes after the resistors.
 * Ids begin with D or Y, which keeps the parts of the two apart on one plane.
 */
import type { P2 } from '../../../kits/plano/tipos';
import type { Delta, Estrella } from '../../../math/circuito/resistencias';
import { SimbolosCircuito as S } from '../../../math/circuito/simbolos';
import type { ObjetoPlano } from '../../../regions/lab';
import { area, type ColoresCircuito, letrero, pieza, rgba, si } from '../../comun';
import { nudoEn, rotuloFuera } from './fuera';

const CUERPO = { largo: 1.9 };

/**
 * The centre n is the centroid of the corners: (-2.3 - 2.3 + 3.1) / 3 = -0.5. The star joins its
 * branches there, and the triangle turns its labels away from it.
 */
const nodos = (cx: number): Record<'a' | 'b' | 'c' | 'n', P2> => ({
  a: [cx - 3.3, -2.3],
  b: [cx + 3.3, -2.3],
  c: [cx, 3.1],
  n: [cx, -0.5],
});

interface Dibujo {
  cx: number;
  T: ColoresCircuito;
  esResultado: boolean;
}

function fondo(prefijo: string, { cx, T, esResultado }: Dibujo): ObjetoPlano[] {
  if (!esResultado) return [];
  // The tint reaches 2 beyond a and b at the sides and 1.2 above c, which leaves room for what is
  // written outside the corners.
  const [x0, x1, y0, y1] = [cx - 5.3, cx + 5.3, -6, 4.3];
  const esquinas: P2[] = [
    [x0, y0],
    [x1, y0],
    [x1, y1],
    [x0, y1],
  ];
  const fill = rgba(T.I, 0.07, '#a1201f', 2);
  return [area(`${prefijo}fondo`, esquinas, T.I, { fill, seleccionable: false, leyenda: false, encuadrar: true })];
}

const estiloDe = ({ T, esResultado }: Dibujo): [color: string, grosor: number] => (esResultado ? [T.I, 3] : [T.R, 2.6]);

function nudos(prefijo: string, { cx, T }: Dibujo): ObjetoPlano[] {
  const { a, b, c } = nodos(cx);
  return [
    ...nudoEn(`${prefijo}na`, a, 'a', T, [-0.45, -0.1]),
    ...nudoEn(`${prefijo}nb`, b, 'b', T, [0.45, -0.1]),
    ...nudoEn(`${prefijo}nc`, c, 'c', T, [0, 0.55]),
  ];
}

/** Three resistors in a triangle. */
export function triangulo(R: Delta, d: Dibujo): ObjetoPlano[] {
  const [color, grosor] = estiloDe(d);
  const { a, b, c, n } = nodos(d.cx);
  // Each key does three jobs: it names the side in the ids, forms the label R_ab and picks the
  // value out of R, so it has to match a key of Delta.
  const lados = { ab: [a, b], bc: [b, c], ca: [c, a] } as const;
  return [
    ...fondo('D', d),
    ...Object.entries(lados).flatMap(([k, [de, hasta]]) => [
      ...pieza(`D${k}`, S.resistencia(de, hasta, CUERPO), d.T, color, `R_${k}`, grosor),
      ...rotuloFuera(
        `D${k}`,
        de,
        hasta,
        n,
        [
          [`R_{${k}}`, color],
          [si(R[k as keyof Delta], 'Ω'), d.T.tinta],
        ],
        0.95,
      ),
    ]),
    ...nudos('D', d),
  ];
}

/** Three resistors from a common centre. */
export function estrella(R: Estrella, d: Dibujo): ObjetoPlano[] {
  const [color, grosor] = estiloDe(d);
  const { a, b, c, n } = nodos(d.cx);
  const ramas = { a, b, c };
  return [
    ...fondo('Y', d),
    ...Object.entries(ramas).flatMap(([k, hasta]) => {
      const { c: medio, n: normal } = S.marco(n, hasta);
      const signo = k === 'b' ? 1 : -1;
      const [nx, ny] = [signo * normal[0], signo * normal[1]];
      // Text grows away from its branch: an offset to the right starts the text there, one to the
      // left ends it there, and within 0.2 of vertical it is centred.
      const align = nx > 0.2 ? 'left' : nx < -0.2 ? 'right' : 'center';
      const [x, y] = [medio[0] + nx, medio[1] + ny];
      return [
        ...pieza(`Y${k}`, S.resistencia(n, hasta, CUERPO), d.T, color, `R_${k}`, grosor),
        letrero(`Y${k}t0`, [x, y + 0.32], `R_${k}`, color, { align }),
        letrero(`Y${k}t1`, [x, y - 0.3], si(R[k as keyof Estrella], 'Ω'), d.T.tinta, { size: 11, align }),
      ];
    }),
    ...nudos('Y', d),
    ...nudoEn('Ynn', n, 'n', d.T, [-0.55, 0.42]),
  ];
}
