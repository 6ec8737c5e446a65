/*
 * Builds the parts of the oscilloscope drawing that stay still while the point runs: screen,
 * complete figure, amplitude rectangle, measures, touching points and phase knob. Each helper
 * takes the same bundle of parameters, relation, geometry and colours, and returns an empty list
 * when its part makes no sense for the present figure. The last function puts the lists together,
 * and the moving objects are made elsewhere from the same bundle.
 */
import { coma } from '../../../core/comun/texto';
import type { P2 } from '../../../kits/plano/tipos';
import { Lissajous } from '../../../math/fisica/lissajous';
import type { ObjetoPlano } from '../../../regions/lab';
import { linea, ptsCirculo, puntos, rgba, texto } from '../../comun';
import type { Figura } from './mueve';

const GRIS = '#787878';
const QUIETO = { seleccionable: false, leyenda: false, encuadrar: false } as const;
const SUELTO = { leyenda: false, encuadrar: false } as const;
/** A figure of more oscillations would be a blot. */
const OSCILACIONES = 40;

/**
 * Goes round the four corners and repeats the first, which closes the outline.
 */
const marco = (x: number, y: number): P2[] => [
  [-x, -y],
  [x, -y],
  [x, y],
  [-x, y],
  [-x, -y],
];

/** The screen with its axes, and the names of what runs beside it. */
function pantalla({ G, T, conSenales }: Figura): ObjetoPlano[] {
  const { S, xl0, xl1, yb0, yb1 } = G;
  const eje = (id: string, de: P2, a: P2): ObjetoPlano =>
    linea(id, [de, a], T.s, { ...QUIETO, grosor: 0.8, alpha: 0.6 });
  return [
    linea('pantalla', marco(S, S), T.s, { ...QUIETO, grosor: 1.2 }),
    eje('ejeX', [-S, 0], [S, 0]),
    eje('ejeY', [0, -S], [0, S]),
    ...(conSenales
      ? [
          eje('ceroX', [0, yb0], [0, yb1]),
          eje('ceroY', [xl0, 0], [xl1, 0]),
          texto('txT', [S, (yb0 + yb1) / 2], 'x(t)', T.b, { ...QUIETO, dx: 6, dy: 0 }),
          texto('tyT', [(xl0 + xl1) / 2, S], 'y(t)', T.c, { ...QUIETO, dx: 0, dy: 8, align: 'center' }),
        ]
      : []),
  ];
}

/** Without amplitudes both handles would lie on each other: one stands so far away, in parts of the screen. */
const APARTE = 0.08;

function rectangulo({ par: { Ax, Ay }, G, T }: Figura): ObjetoPlano[] {
  // With both amplitudes at zero the handle of Ax moves aside, to x = 0.4 on a screen of half size
  // 5, so that each can still be grabbed. If just one is zero, its handle sits at the centre and
  // the other is already apart.
  const x = Ax || (Ay ? 0 : APARTE * G.S);
  const asa = { ...SUELTO, simbolo: 'square', radio: 6, drag: true } as const;
  return [
    linea('rectangulo', marco(Ax, Ay), T.s, { ...SUELTO, grosor: 1.2, estilo: 'dash', nombre: 'amplitudes' }),
    puntos('hAx', [[x, 0]], T.b, { ...asa, nombre: 'amplitud Aₓ (arrástrala)' }),
    texto('hAxT', [x, 0], 'Aₓ', T.b, { ...QUIETO, dx: 11, dy: 9 }),
    puntos('hAy', [[0, Ay]], T.c, { ...asa, nombre: 'amplitud Aᵧ (arrástrala)' }),
    texto('hAyT', [0, Ay], 'Aᵧ', T.c, { ...QUIETO, dx: 11, dy: 11 }),
  ];
}

/** The knob shows δ; of a figure that turns, its needle is drawn as it moves. */
function perilla({ par: { delta }, G: { C, Rk }, R, T }: Figura): ObjetoPlano[] {
  // A point of the knob in polar form: r counts in radii of the knob, so 1 is its rim.
  const en = (r: number, a: number): P2 => [C[0] + r * Rk * Math.cos(a), C[1] + r * Rk * Math.sin(a)];
  const marcas = Array.from({ length: 8 }, (_, i) => (i * Math.PI) / 4).flatMap((a) => [en(0.86, a), en(1, a), null]);
  // The remainder in JavaScript keeps the sign, so a negative δ gets a full turn added: −90° is
  // shown as 270°, and 450° as 90°.
  const grados = (((delta * 180) / Math.PI) % 360) + (delta < 0 ? 360 : 0);
  // When the figure turns, the label is left to the moving objects along with the needle, as both
  // reuse the id kv. The handle stays at the δ that was set.
  return [
    linea('perilla', ptsCirculo(C, Rk, 60), T.tinta, { ...QUIETO, grosor: 1.6 }),
    linea('marcas', marcas, T.s, { ...QUIETO, grosor: 1.2 }),
    ...(R.cerca
      ? []
      : [
          linea('aguja', [C, en(0.92, delta)], T.d, { ...QUIETO, grosor: 2.4 }),
          texto('kv', [C[0], C[1] - Rk], coma(`δ = ${Number(grados.toFixed(1))}°`), T.tinta, {
            ...QUIETO,
            align: 'center',
            dx: 0,
            dy: -14,
          }),
        ]),
    puntos('hdel', [en(1, delta)], T.d, { ...SUELTO, radio: 7, drag: true, nombre: 'desfase δ (gíralo)' }),
  ];
}

function figura({ par, R, T }: Figura): ObjetoPlano[] {
  const { T: vuelta, caso } = R;
  const entera = caso === 'quieta' ? null : vuelta;
  // No outline is drawn when nothing oscillates or the figure has no period. With fx = 2 and fy =
  // 3 the period is 1 s and holds 3 oscillations of the faster signal, so it is drawn; 50 and 51
  // Hz also repeat after 1 s, but 51 is over the limit.
  if (!entera || entera * Math.max(par.fx, par.fy) > OSCILACIONES) return [];
  const pts = Lissajous.muestras(par, 0, entera, Lissajous.nMuestras(par, entera));
  return [linea('figura', pts, rgba(T.a, 0.3, GRIS, 3), { ...SUELTO, grosor: 1.6, nombre: 'figura completa' })];
}

function toques({ par, T }: Figura): ObjetoPlano[] {
  const t = Lissajous.tangencias(par);
  if (!t) return [];
  const donde = (lista: typeof t.derecha): P2[] => lista.map(({ x, y }) => [x, y]);
  const marca = { ...SUELTO, radio: 4.5, simbolo: 'diamond' } as const;
  return [
    puntos('toquesV', donde([...t.derecha, ...t.izquierda]), T.b, { ...marca, nombre: 'toca un lado vertical' }),
    puntos('toquesH', donde([...t.arriba, ...t.abajo]), T.c, { ...marca, nombre: 'toca un lado horizontal' }),
  ];
}

/** Of two equal frequencies: the axes of the ellipse, and where it meets the vertical one. */
function medidas({ par: { Ax, Ay, fx, fy, delta }, T }: Figura): ObjetoPlano[] {
  const e = fx === fy ? Lissajous.elipse(Ax, Ay, delta) : null;
  if (!e) return [];
  const { a, b, angulo, cortes } = e;
  const eje = (id: string, largo: number, giro: number, nombre: string): ObjetoPlano =>
    linea(
      id,
      [
        [-largo * Math.cos(giro), -largo * Math.sin(giro)],
        [largo * Math.cos(giro), largo * Math.sin(giro)],
      ],
      T.tinta,
      { ...SUELTO, grosor: 1.2, estilo: 'dot', nombre },
    );
  // Axes need a definite direction and some width, so they are dropped when the angle is null or b
  // is 0. The cut y₀ is marked only strictly between 0 and Ay: for Ay = 4 and δ = 30° it lies at
  // 2, while at 90° it would fall on the handle of Ay.
  return [
    ...(angulo === null || b === 0
      ? []
      : [eje('ejeA', a, angulo, 'eje mayor'), eje('ejeB', b, angulo + Math.PI / 2, 'eje menor')]),
    ...(cortes.y0 > 0 && cortes.y0 < Ay
      ? [
          puntos('y0', [[0, cortes.y0]], T.d, { ...SUELTO, radio: 5, nombre: 'corte y₀' }),
          texto('y0T', [0, cortes.y0], 'y₀', T.d, { ...QUIETO, dx: -10, dy: 9, align: 'right' }),
        ]
      : []),
  ];
}

/**
 * The screen, the rectangle and the knob are always there, since the last two carry the handles;
 * the switches govern the rest.
 */
export const quietosLis = (f: Figura, ver: Record<'figura' | 'toques' | 'medidas', boolean>): ObjetoPlano[] => [
  ...pantalla(f),
  ...(ver.figura ? figura(f) : []),
  ...rectangulo(f),
  ...(ver.medidas ? medidas(f) : []),
  ...(ver.toques ? toques(f) : []),
  ...perilla(f),
];
