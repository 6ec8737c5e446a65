/*
 * Builds the strokes of the mechanics pieces, each as a flat list round the origin with y growing
 * downwards. Measures and labels come from the options through `medida` and `rotulo`, and every
 * stroke receives the same options so that it takes their colour. Some pieces have fixed measures
 * and read only colour or label. Within a list, later strokes lie over earlier ones, so fills come
 * before the letters on them.
 */
import type { TrazoNuevo } from '../../../core/ajenos';
import { acota } from '../../../kits/comun';
import type { P2 } from '../../../kits/plano/tipos';
import { arco, circ, medida, type OpcionesPieza, poli, rayado, rotulo, seg, texto } from './hijos';

const GRADO = Math.PI / 180;
const CUERPO = { relleno: 'suave', ra: 0.16 };

export function resorte(op?: OpcionesPieza): TrazoNuevo[] {
  // Whole turns from 2 to 30. A missing, unreadable or zero count becomes 8 before the clamp,
  // while -3 becomes 2.
  const n = acota(Math.trunc(Number(op?.espiras)) || 8, 2, 30);
  const [L, A] = [medida(op, 'largo', 150), medida(op, 'ancho', 24)];
  // 14 units at each end stay straight, as leads to fasten the spring by.
  const [xa, xb] = [-L / 2 + 14, L / 2 - 14];
  // Each turn has one peak up and one down, hence 2n steps. With the usual measures that is 122 /
  // 16 = 7.625.
  const paso = (xb - xa) / (2 * n);
  // Peaks sit in the middle of their step, the first one upwards: x = -61 + 3.81 = -57.19, y =
  // -12. The zigzag thus meets both leads on the axis.
  const picos = Array.from({ length: 2 * n }, (_, j): P2 => [xa + (j + 0.5) * paso, j % 2 ? A / 2 : -A / 2]);
  return [poli([[-L / 2, 0], [xa, 0], ...picos, [xb, 0], [L / 2, 0]], false, op)];
}

const cuadro = (x: number, y: number, w: number, h: number): P2[] => [
  [x - w / 2, y - h / 2],
  [x + w / 2, y - h / 2],
  [x + w / 2, y + h / 2],
  [x - w / 2, y + h / 2],
];

export const bloque = (op?: OpcionesPieza): TrazoNuevo[] => [
  poli(cuadro(0, 0, medida(op, 'ancho', 90), medida(op, 'alto', 64)), true, op, CUERPO),
  ...texto(rotulo(op, 'etiqueta', 'm'), 0, 0, 22, op),
];

export function planoInclinado(op?: OpcionesPieza): TrazoNuevo[] {
  // The clamp keeps the tangent finite and the wedge visible. An angle of 0 counts as missing and
  // gives 30°, but 2 gives 5°.
  const a = acota(medida(op, 'angulo', 30), 5, 75) * GRADO;
  const b = medida(op, 'base', 260);
  const h = b * Math.tan(a);
  // The angle mark shrinks with a short base: 260 gives 46, a base of 100 gives 20.
  const r = Math.min(46, 0.2 * b);
  // The label lies on the bisector of the angle, 14 beyond the arc, so it follows the slope.
  const [x, y] = [-b / 2 + (r + 14) * Math.cos(a / 2), h / 2 - (r + 14) * Math.sin(a / 2)];
  return [
    poli(
      [
        [-b / 2, h / 2],
        [b / 2, h / 2],
        [b / 2, -h / 2],
      ],
      true,
      op,
      { relleno: 'suave', ra: 0.14 },
    ),
    arco(-b / 2, h / 2, r, -a, 0, false, op, { g: 1.4 }),
    ...texto(rotulo(op, 'nombreAngulo', 'θ'), x, y, 18, op),
  ];
}

/**
 * The arrow is centred on its length, from -L/2 to L/2. Its head is filled with the stroke colour
 * at full strength, unlike the pale bodies of other pieces.
 */
export function vector(op?: OpcionesPieza): TrazoNuevo[] {
  const L = medida(op, 'largo', 130);
  return [
    // it ends inside the head: its round end must not show before the tip
    seg(-L / 2, 0, L / 2 - 13, 0, op),
    poli(
      [
        [L / 2, 0],
        [L / 2 - 14, -6],
        [L / 2 - 14, 6],
      ],
      true,
      op,
      { relleno: op?.c ?? 'tinta', ra: 1 },
    ),
    ...texto(rotulo(op, 'nombre', 'F'), L / 2 - 14, -18, 20, op),
  ];
}

export const polea = (op?: OpcionesPieza): TrazoNuevo[] => [
  seg(-34, -64, 34, -64, op),
  ...rayado(-34, -64, 34, -64, 7, [7, -8], op),
  seg(0, -64, 0, 0, op, { g: 1.6 }),
  circ(0, 0, 30, op, CUERPO),
  circ(0, 0, 4, op, { relleno: op?.c ?? 'tinta', ra: 1 }),
  seg(-30, 0, -30, 80, op, { g: 1.6 }),
  seg(30, 0, 30, 80, op, { g: 1.6 }),
];

export const suelo = (op?: OpcionesPieza): TrazoNuevo[] => [
  seg(-130, 0, 130, 0, op),
  ...rayado(-130, 0, 130, 0, 20, [-8, 9], op),
];

export const pared = (op?: OpcionesPieza): TrazoNuevo[] => [
  seg(0, -80, 0, 80, op),
  ...rayado(0, -80, 0, 80, 13, [-9, 8], op),
];

export function pendulo(op?: OpcionesPieza): TrazoNuevo[] {
  const L = medida(op, 'largo', 150);
  const a = medida(op, 'angulo', 25) * GRADO;
  // The pivot is at -L/2, so the hanging rest position ends at L/2. For 150 and 25° the bob is at
  // about (63.4, 60.9). The angle arc below ends at 90°, which points straight down on the page.
  const [x, y] = [L * Math.sin(a), L * Math.cos(a) - L / 2];
  return [
    seg(-40, -L / 2, 40, -L / 2, op),
    ...rayado(-40, -L / 2, 40, -L / 2, 8, [7, -8], op),
    seg(0, -L / 2, 0, L / 2, op, { g: 1.2, d: 'trazos' }),
    seg(0, -L / 2, x, y, op, { g: 1.6 }),
    circ(x, y, 13, op, { relleno: 'suave', ra: 0.3 }),
    arco(0, -L / 2, 46, 90 * GRADO - a, 90 * GRADO, false, op, { g: 1.4 }),
    ...texto(rotulo(op, 'nombreAngulo', 'θ'), 62 * Math.sin(a / 2), 62 * Math.cos(a / 2) - L / 2, 18, op),
  ];
}

export const carrito = (op?: OpcionesPieza): TrazoNuevo[] => [
  poli(cuadro(0, -8, 110, 40), true, op, CUERPO),
  circ(-32, 20, 11, op, { relleno: 'suave', ra: 0.3 }),
  circ(32, 20, 11, op, { relleno: 'suave', ra: 0.3 }),
  ...texto(rotulo(op, 'etiqueta', 'm'), 0, -8, 20, op),
];

export const ejes = (op?: OpcionesPieza): TrazoNuevo[] => {
  const punta = { relleno: op?.c ?? 'tinta', ra: 1 };
  return [
    seg(-60, 60, 67, 60, op, { g: 1.6 }),
    poli(
      [
        [80, 60],
        [67, 54.5],
        [67, 65.5],
      ],
      true,
      op,
      punta,
    ),
    seg(-60, 60, -60, -67, op, { g: 1.6 }),
    poli(
      [
        [-60, -80],
        [-65.5, -67],
        [-54.5, -67],
      ],
      true,
      op,
      punta,
    ),
    ...texto('x', 84, 76, 18, op),
    ...texto('y', -76, -78, 18, op),
  ];
};
