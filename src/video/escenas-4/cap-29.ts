/*
 * Draws a scene that first shows four kinds of motion and then a 45° throw, without air and then
 * with it. Nothing here is kept between frames: positions and fades are worked out again from the
 * moment m. Before beat 1, movimientos runs four small panels beside the laboratory card. From
 * then on vuelo picks the model and the time of flight, tiro draws curve, ball, arrows and play
 * bar from them, and marcas adds the measurements. While the card is drawn, tiro fills the zones
 * object that draw returns afterwards.
 */
import { escena } from '../escena';
import { circulo, flecha, linea, trazo } from '../kit/formas';
import { formula } from '../kit/formula';
import { A, C, type Paleta } from '../kit/paletas';
import { con } from '../kit/pincel';
import { txt } from '../kit/texto';
import { clamp, lin } from '../kit/tiempo';
import { lab } from '../pintores/lab';
import { letreroLab } from '../pintores/letrero-lab';
import { barra, ejesRicos, fuerza, mini, rico, rotuloRico } from '../pintores/rico';
import type { Caja, Lienzo, Punto, Zonas } from '../tipos';
import { type Momento, toma } from '../toma';
import { CX, PARTE } from './parte';

const G = 9.8;
/**
 * Drag here is proportional to speed: each second takes off speed / TAU, so 14.14 m/s sideways is
 * slowed by about 1.41 m/s².
 */
const TAU = 10;
/**
 * Both components of 20 m/s at 45°, since sine and cosine are equal there: about 14.14 m/s.
 */
const V = 20 * Math.SQRT1_2;
const GRIS = '#8494a6';
const ORO = '#9a6b00';

/**
 * One model of the throw in metres and seconds, with y upwards and the launch at the origin. The
 * texts are the rounded figures shown on screen; alto is the highest point.
 */
interface Tiro {
  x(t: number): number;
  y(t: number): number;
  vx(t: number): number;
  vy(t: number): number;
  tf: number;
  alcance: string;
  altura: string;
  alto: Punto;
}

/**
 * tf, the texts and alto are results of these formulas written as constants, so changing G, V or
 * TAU means working them out again. Without air, tf = 2V/G ≈ 2.8862 s, the range is V · tf ≈ 40.82
 * m and the height V²/(2G) ≈ 10.20 m.
 */
const TIRO: Readonly<Record<'sin' | 'con', Tiro>> = {
  sin: {
    x: (t) => V * t,
    y: (t) => V * t - (G * t * t) / 2,
    vx: () => V,
    vy: (t) => V - G * t,
    tf: 2.8862,
    alcance: '40,82',
    altura: '10,20',
    alto: [20.4082, 10.2041],
  },
  con: {
    x: (t) => V * TAU * (1 - Math.exp(-t / TAU)),
    // The integral of vy below. At the top vy = 0, so exp(−t/TAU) = 98/112.14 and t ≈ 1.35 s,
    // which gives the 9.32 m of altura.
    y: (t) => (V + G * TAU) * TAU * (1 - Math.exp(-t / TAU)) - G * TAU * t,
    vx: (t) => V * Math.exp(-t / TAU),
    vy: (t) => (V + G * TAU) * Math.exp(-t / TAU) - G * TAU,
    tf: 2.7594,
    alcance: '34,10',
    altura: '9,32',
    alto: [17.8345, 9.3177],
  },
};

/**
 * The order must match the array dibuja in movimientos, which is read with the same index. The
 * second entry is the phrase of beat 0 that brings the panel in, and index 2 also titles the card
 * during the throws.
 */
const PANELES = [
  [letreroLab('fisica', 'rectilineo'), 'línea recta'],
  [letreroLab('fisica', 'vertical'), 'vertical'],
  [letreroLab('fisica', 'parabolico'), 'parábola'],
  [letreroLab('fisica', 'circular'), 'círculo'],
] as const;

/** The four motions, each while it is named. */
function movimientos(c: Lienzo, m: Momento): void {
  const d = m.k.b(0, 1) - m.k.b(0);
  const bola = (x: number, y: number): void => circulo(c, x, y, 8, { fill: C.acentoHi });
  const dibuja: readonly ((x: number, y: number, w: number) => void)[] = [
    (x, y, w) => {
      linea(c, x + 20, y + 76, x + w - 20, y + 76, { color: C.eje, w: 1.5 });
      // The remainder sends the ball back to the left end once it has covered w − 48 pixels, which
      // keeps it 24 pixels inside both edges.
      bola(x + 24 + ((70 * m.lt) % (w - 48)), y + 68);
    },
    (x, y, w) => {
      linea(c, x + 30, y + 90, x + w - 30, y + 90, { color: C.eje, w: 1.5 });
      const p = (m.lt % 1.6) / 1.6;
      // p(1 − p) is a parabola with its peak of 1/4 at p = 0.5, so the ball rises 50 pixels and
      // lands where it started, ready for the next cycle.
      bola(x + w / 2, y + 82 - 200 * p * (1 - p));
    },
    (x, y, w) => {
      // Dashed path and ball share this function, so the ball cannot leave its line.
      const en = (p: number): Punto => [x + 24 + p * (w - 48), y + 88 - 208 * p * (1 - p)];
      trazo(
        c,
        Array.from({ length: 41 }, (_, i) => en(i / 40)),
        1,
        { color: C.tenue, w: 1.5, dash: [5, 5] },
      );
      bola(...en((m.lt % 1.8) / 1.8));
    },
    (x, y, w) => {
      circulo(c, x + w / 2, y + 60, 30, { stroke: C.tenue, lw: 1.5, dash: [5, 5] });
      // The minus sign turns the ball anticlockwise, because y grows downwards on the canvas.
      bola(x + w / 2 + 30 * Math.cos(2 * m.lt), y + 60 - 30 * Math.sin(2 * m.lt));
    },
  ];
  // All four panels fade together and are gone exactly when beat 1 starts.
  con(c, 1 - lin(m.u, m.en([1]) - 0.02, m.en([1])), () => {
    for (const [i, [{ activa }, palabra]] of PANELES.entries()) {
      const t = m.en([0, palabra]);
      // Each panel comes in between 0.06 and 0.02 of the beat before its phrase, so it is already
      // there when named. Tops are 112 apart and panels 102 high, which leaves a gap of 10.
      mini(c, CX, 142 + 112 * i, 312, 102, activa!, lin(m.u, t - 0.06 * d, t - 0.02 * d), (x, y, w) =>
        dibuja[i]!(x, y, w),
      );
    }
  });
}

interface Vuelo {
  aire: boolean;
  t: number;
  corre: boolean;
}

/** Which throw is shown, and how far it has come. */
function vuelo(m: Momento): Vuelo {
  const aire = m.u >= m.en([2]);
  const { tf } = TIRO[aire ? 'con' : 'sin'];
  // Beat 3 has to be tested first, because aire is also true by then and would restart the throw
  // from beat 2.
  const sale = m.u >= m.en([3]) ? m.en([3, 0.08]) : aire ? m.en([2, 0.04]) : m.en([1, 0.04]);
  // the third time slower, so that its arrows can be read
  const lento = m.u >= m.en([3]) ? 0.45 : 1;
  // Clamping holds the ball at the launch before its cue and at the landing afterwards. At 0.45
  // speed the flight with air fills 2.7594 / 0.45 ≈ 6.1 s of video.
  const t = clamp((m.u - sale) * m.k.dur * lento, 0, tf);
  return { aire, t, corre: t > 0 && t < tf };
}

function tiro(c: Lienzo, r: Caja, P: Paleta, m: Momento, z: Zonas): void {
  const { aire, t, corre } = vuelo(m);
  const T = TIRO[aire ? 'con' : 'sin'];
  // One scale for both axes, the smaller of the two that fit, so that 45° looks like 45°. The 45
  // and 12.4 are the lengths of the x and y ranges given to the axes below.
  const s = Math.min((r[2] - 70) / 45, (r[3] - 82) / 12.4);
  const E = ejesRicos(
    c,
    [r[0] + 40, r[1] + 10, 45 * s, 12.4 * s],
    { x: [-1, 44], y: [-0.6, 11.8] },
    {
      claro: true,
      pasoX: 5,
      pasoY: 5,
      rotX: '*x* (m)',
      rotY: '*y* (m)',
    },
  );
  // 121 points from launch to the time hasta. The floor at 0 is needed because tf is rounded:
  // without air y(2.8862) comes out about −0.0007 m, just under the ground.
  const camino = (modelo: Tiro, hasta: number): Punto[] =>
    Array.from({ length: 121 }, (_, i) => [
      E.X(modelo.x((hasta * i) / 120)),
      E.Y(Math.max(0, modelo.y((hasta * i) / 120))),
    ]);
  // The throw without air stays behind as a dashed grey curve, for comparison.
  if (aire) {
    trazo(c, camino(TIRO.sin, TIRO.sin.tf), 1, { color: GRIS, w: 2, dash: [6, 5] });
    rico(c, 'sin aire', E.X(36), E.Y(6.5), { size: 10.5, color: GRIS });
  }
  if (t > 0) trazo(c, camino(T, t), 1, { color: P.accent, w: 2.6 });
  marcas(c, E, T, aire, m, P);
  const [bx, by] = [E.X(T.x(t)), E.Y(Math.max(0, T.y(t)))];
  if (t > 0 && t < T.tf) {
    // The arrows also fade with height: at 0.75 m they have half their strength, and they are full
    // from 1.5 m up, so they don't crowd the ground.
    con(c, m.entra([3, 0, 0.05]) * clamp(T.y(t) / 1.5, 0, 1), () => {
      // 3.1 pixels per m/s, with vy negated for the canvas.
      const [vx, vy] = [3.1 * T.vx(t), -3.1 * T.vy(t)];
      const fina = { color: P.copper, w: 1.4, dash: [5, 4], a: 0.9, punta: 7 };
      flecha(c, bx, by, bx + vx, by, fina);
      flecha(c, bx, by, bx, by + vy, fina);
      const largo = Math.hypot(vx, vy);
      const letra = { size: 12, lw: 2.6 };
      // The label is pushed 11 pixels further along the velocity. The division is sound because vx
      // stays above zero in both models, so largo is never 0.
      fuerza(c, bx, by, bx + vx, by + vy, P.copper, '*v*', { ...letra, dx: (11 * vx) / largo, dy: (11 * vy) / largo });
      // With air the acceleration is (−vx/TAU, −G − vy/TAU), negated in y for the canvas. At
      // launch that is about (−1.41, −11.21) m/s²; at the top the vertical part is plain G.
      const [ax, ay] = aire ? [(-3.6 * T.vx(t)) / TAU, 3.6 * (G + T.vy(t) / TAU)] : [0, 3.6 * G];
      fuerza(c, bx, by, bx + ax, by + ay, P.ok, '*a*', { ...letra, dx: 8, dy: 11 });
    });
  }
  circulo(c, bx, by, 6.5, { fill: P.accent, stroke: A.surface, lw: 1.5 });
  const b = barra(c, r[0] + 6, r[1] + r[3] - 36, r[2] - 12, P, {
    play: corre,
    f: t / T.tf,
    vel: m.u >= m.en([3]) ? '0,5×' : '1×',
  });
  z.juega = b.play;
}

/** How far and how high, until the arrows come. */
function marcas(c: Lienzo, E: ReturnType<typeof ejesRicos>, T: Tiro, aire: boolean, m: Momento, P: Paleta): void {
  // The measurements belong to beats 1 and 2; in beat 3 they make way for the arrows.
  if (m.u >= m.en([3]) || m.u < m.en([1])) return;
  const beat = aire ? 2 : 1;
  const d = m.k.b(beat, 1) - m.k.b(beat);
  // Without air, range and height wait for their own phrases; with air both appear at the same
  // one.
  const largo = aire ? m.en([2, 'el alcance baja']) : m.en([1, 'cae a']) - 0.02 * d;
  const alto = aire ? largo : m.en([1, 'y sube']);
  const suelo = E.Y(0);
  const fin = T.x(T.tf);
  con(c, lin(m.u, largo, largo + 0.02), () => {
    // Two arrows from the middle to the ends make one double-headed dimension line.
    for (const x of [0, fin]) flecha(c, E.X(fin / 2), suelo + 22, E.X(x), suelo + 22, { color: ORO, w: 1.6, punta: 8 });
    rotuloRico(c, `alcance ${T.alcance} m`, E.X(fin / 2), suelo + 34, ORO, P, { align: 'center' });
  });
  con(c, lin(m.u, alto, alto + (aire ? 0.02 : 0.04 * d)), () => {
    const [x, y] = [E.X(T.alto[0]), E.Y(T.alto[1])];
    const raya = { color: ORO, w: 1.4, dash: [5, 4] };
    linea(c, E.X(0), y, x, y, raya);
    linea(c, x, y, x, suelo, raya);
    rotuloRico(c, `altura máx. ${T.altura} m`, x + 6, y - 9, ORO, P);
  });
  if (!aire) return;
  const p = m.en([2, 'deja de ser']);
  con(c, lin(m.u, p, p + 0.04 * d), () => {
    // Each text is centred under its half of the path, at x ≈ 8.9 and 26.0 m. The two distances
    // add up to the range: 17.83 + 16.27 = 34.10.
    for (const [dice, x] of [
      ['subida: Δ*x* = 17,83 m', T.alto[0] / 2],
      ['bajada: Δ*x* = 16,27 m', (T.alto[0] + fin) / 2],
    ] as const) {
      rotuloRico(c, dice, E.X(x), suelo - 12, P.copper, P, { align: 'center', size: 9.5 });
    }
  });
}

export const cap29 = escena(29, {
  draw: toma(PARTE, {
    encima: (c, m) => {
      const zonas: Zonas = {};
      const intro = m.u < m.en([1]);
      // Index of the last phrase already spoken. Before the first one findLastIndex gives −1,
      // which is raised to 0.
      const dicho = Math.max(
        0,
        PANELES.findLastIndex(([, palabra]) => m.u >= m.en([0, palabra])),
      );
      const { aire } = vuelo(m);
      const z = lab(c, 60, 132, 634, 456, {
        ...PANELES[intro ? dicho : 2]![0],
        campos: [
          ['velocidad inicial v₀ (m/s)', '20'],
          ['ángulo θ (°)', '45'],
          ['gravedad g (m/s²)', '9.8'],
          ['aire', aire ? 'con aire' : 'sin aire', aire && m.u < m.en([2, 0.3])],
        ],
        deco: false,
        dibujo: (cc, r, P) => tiro(cc, r, P, m, zonas),
      });
      if (intro) movimientos(c, m);
      // A headline shows from its cue until the next beat begins.
      const tema = (beat: number, s: string, dice: string, cuando: number | string): void => {
        con(c, m.ve([beat, cuando], beat < 4 ? [beat + 1] : undefined), () => {
          txt(c, s, 963, 310, { size: 32, w: 600, align: 'center', color: C.acentoHi, max: 490 });
          txt(c, dice, 963, 362, { size: 22, w: 500, color: C.mut, align: 'center', max: 490 });
        });
      };
      tema(1, '40,82 m', 'sube y baja por igual', 'cae a');
      tema(2, '34,10 m', 'el aire frena el vuelo', 'el alcance baja');
      con(c, m.entra([3, 0.1]), () => {
        formula(c, [{ v: 'v' }], 800, 306, { tam: 44, color: C.cobre });
        txt(c, 'cambia siempre', 850, 294, { size: 24 });
        formula(c, [{ v: 'a' }], 800, 386, { tam: 44, color: C.ok });
        txt(c, 'casi igual, hacia abajo', 850, 374, { size: 24 });
      });
      const marcada = z.pestana[PANELES[dicho]![0].activa!]!;
      // The spread must come after lab, since juega is written while the card is drawn; the mouse
      // cue below refers to it by that name.
      return { ...zonas, pestana: marcada };
    },
    focos: [['pestana', [0, 'línea recta'], [0, 0.97]]],
    raton: [[[1, 0.02], 'juega', true, [1, 0.2]]],
  }),
});
