/*
 * Builds lenses and mirrors as strokes round the origin, with light running along x. Lenses and
 * curved mirrors come in two kinds, so their functions take the kind first and return the builder
 * that takes the options.
 */
import type { TrazoNuevo } from '../../../core/ajenos';
import { arco, medida, type OpcionesPieza, poli, rayado, seg } from './hijos';

const GRADO = Math.PI / 180;

/** The signs of ray diagrams: a line whose heads look outwards, or inwards. */
export const lente =
  (convergente: boolean) =>
  (op?: OpcionesPieza): TrazoNuevo[] => {
    const m = medida(op, 'alto', 140) / 2;
    // With m = 70 a converging head has its tip at 70 and its ends at 58; a diverging one swaps
    // them.
    const [punta, base] = convergente ? [m, m - 12] : [m - 12, m];
    return [
      seg(0, -m, 0, m, op),
      poli(
        [
          [-9, -base],
          [0, -punta],
          [9, -base],
        ],
        false,
        op,
      ),
      poli(
        [
          [-9, base],
          [0, punta],
          [9, base],
        ],
        false,
        op,
      ),
    ];
  };

/** Light comes from the left. The back is hatched. */
export const espejoCurvo =
  (concavo: boolean) =>
  (op?: OpcionesPieza): TrazoNuevo[] => {
    const R = medida(op, 'radio', 160);
    // Keeps the sine at 0.9 or less, so the arc stays below a half circle and `asin` never gives
    // NaN.
    const H = Math.min(medida(op, 'alto', 140), 1.8 * R);
    const alfa = Math.asin(H / (2 * R));
    const flecha = R * (1 - Math.cos(alfa));
    // the convex one is the same, seen from its other side
    const lado = concavo ? 1 : -1;
    // Centres the arc's depth on the origin: radius 160 and height 140 give a depth of 16.1, so x
    // runs from -8.06 to 8.06.
    const cx = lado * (flecha / 2 - R);
    const medio = concavo ? 0 : Math.PI;
    const marcas = Array.from({ length: 11 }, (_, k) => {
      const a = medio - alfa + ((k + 0.5) * 2 * alfa) / 11;
      const [x, y] = [cx + R * Math.cos(a), R * Math.sin(a)];
      // Both kinds hatch to the right, away from the light: outwards from the centre when concave,
      // towards it when convex.
      const hacia = concavo ? a - 45 * GRADO : a - 135 * GRADO;
      return seg(x, y, x + 10 * Math.cos(hacia), y + 10 * Math.sin(hacia), op, { g: 1.2 });
    });
    return [arco(cx, 0, R, medio - alfa, medio + alfa, false, op, { g: 2.5 }), ...marcas];
  };

export const espejoPlano = (op?: OpcionesPieza): TrazoNuevo[] => [
  seg(0, -70, 0, 70, op, { g: 2.5 }),
  ...rayado(0, -70, 0, 70, 11, [8, -8], op),
];
