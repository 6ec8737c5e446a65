/*
 * Draws two laboratory experiments: up to beat 3 a block on a plane that is tilted until it
 * slides, then a mass on a spring. Both are computed directly from the current moment, not stepped
 * from frame to frame: estadoPlano gives angle and position to inclinado and to the angle field,
 * and masa gives muelle a position for any time, past ones included. The chosen painter also
 * writes where the block or mass is into the zones that draw returns, and the mouse cues name the
 * mass.
 */
import { escena } from '../escena';
import { angulo } from '../kit/ejes';
import { box, circulo, flecha, linea, trazo } from '../kit/formas';
import { C, type Paleta } from '../kit/paletas';
import { con } from '../kit/pincel';
import { bloque, resorte } from '../kit/simbolos';
import { txt } from '../kit/texto';
import { clamp, lerp, lin } from '../kit/tiempo';
import { lab } from '../pintores/lab';
import { letreroLab } from '../pintores/letrero-lab';
import { poli } from '../pintores/poli';
import { barra, cif, fuerza, rico, rotuloRico } from '../pintores/rico';
import type { Caja, Lienzo, Punto, Zonas } from '../tipos';
import { type Momento, toma } from '../toma';
import { PARTE } from './parte';

const G = 9.8;
const GRIS = '#8494a6';
/**
 * Lengths in metres, mass in kg. The block starts to slide where tan θ equals the static
 * coefficient, so crit = atan(0.5) ≈ 26.57°; it must change along with mus.
 */
const PL = { L: 4.4, m: 2, mus: 0.5, muk: 0.3, crit: Math.atan(0.5) };
/**
 * w is √(k/m) = √(20/0.5) = √40 ≈ 6.32 rad/s, written out, so it has to follow any change of k or
 * m. A is the first amplitude in metres.
 */
const MR = { k: 20, m: 0.5, A: 0.16, w: Math.sqrt(40) };

/** Hatching under a floor. */
function suelo(c: Lienzo, x0: number, x1: number, y: number, color: string): void {
  linea(c, x0, y, x1, y, { color, w: 1.4 });
  // Each stroke runs 5 pixels left and 6 down; starting at x0 + 6 keeps the first one from
  // sticking out past x0.
  for (let x = x0 + 6; x < x1; x += 7) linea(c, x, y, x - 5, y + 6, { color, w: 0.8 });
}

/**
 * th is the tilt in radians and s the distance in metres from the foot up the slope. t counts
 * seconds of sliding and stops at tPie, when the block reaches its lowest place.
 */
interface Plano {
  th: number;
  s: number;
  quieto: boolean;
  t: number;
  tPie: number;
}

/** The plane is raised; past the critical angle friction no longer holds the block, which slides down. */
function estadoPlano(m: Momento): Plano {
  const fin = (27 * Math.PI) / 180;
  const desliza = m.en([2, 'el bloque desliza']);
  const t0 = (m.u - desliza) * m.k.dur;
  // Two lerps in a row: from 20° to the critical angle before the cue, then on to 27° in the 0.3 s
  // after it.
  const th = lerp(lerp((20 * Math.PI) / 180, PL.crit, m.entra([2, 0.05, 'el bloque desliza'])), fin, lin(t0, 0, 0.3));
  // Acceleration for the final 27°, used for the whole slide: 9.8 · (0.454 − 0.3 · 0.891) ≈ 1.83
  // m/s². It must stay positive, or the square root for tPie fails.
  const a = G * (Math.sin(fin) - PL.muk * Math.cos(fin));
  const s0 = 3;
  // The block stops 0.35 m from the foot, so it travels 2.65 m: √(2 · 2.65 / 1.83) ≈ 1.70 s.
  const tPie = Math.sqrt((2 * (s0 - 0.35)) / a);
  const t = clamp(t0, 0, tPie);
  // Before the cue the clamp returns exactly 0, so comparing t with 0 is a reliable test for rest.
  return { th, s: s0 - (a * t * t) / 2, quieto: t === 0, t, tPie };
}

function inclinado(c: Lienzo, r: Caja, P: Paleta, m: Momento, z: Zonas): void {
  const { th, s, quieto, t, tPie } = estadoPlano(m);
  const [fx, fy] = [r[0] + 150, r[1] + r[3] - 100];
  // Turns d metres up the slope, at 56 pixels per metre, and fuera pixels straight out from it
  // into a canvas point. Going through it keeps the block on the surface while the angle changes.
  const en = (d: number, fuera = 0): Punto => [
    fx + 56 * d * Math.cos(th) - fuera * Math.sin(th),
    fy - 56 * d * Math.sin(th) - fuera * Math.cos(th),
  ];
  const cima = en(PL.L);
  suelo(c, r[0] + 20, r[0] + r[2] - 20, fy, P.ink);
  poli(c, [[fx, fy], cima, [cima[0], fy]], { fill: 'rgba(2,117,176,.12)' });
  linea(c, fx, fy, ...cima, { color: P.optSuperficie, w: 3 });
  linea(c, ...cima, cima[0], fy, { color: P.optSuperficie, w: 1.4 });
  const d2 = m.k.b(2, 1) - m.k.b(2);
  const critico = m.en([2, 'el ángulo crítico']);
  con(c, lin(m.u, critico, critico + 0.03 * d2), () => {
    // Drawn a little longer than the plane, so the line still shows when the plane lies along it.
    const largo = 1.06 * PL.L * 56;
    const [x, y] = [fx + largo * Math.cos(PL.crit), fy - largo * Math.sin(PL.crit)];
    linea(c, fx, fy, x, y, { color: P.copper, w: 1.6, dash: [6, 4] });
    rotuloRico(c, '*θ*c = 26,57°', x + 2, fy - 86, P.copper, P);
  });
  // Falls from 1 to 0 as the block comes down from 1.2 m to 0.7 m, clearing the angle's label out
  // of its way; the arc itself stays at 0.35.
  const cerca = clamp((s - 0.7) / 0.5, 0, 1);
  angulo(c, fx, fy, 0, th, 40, null, { color: P.ink, w: 1.4, a: 0.35 + 0.65 * cerca });
  rico(c, `*θ* = ${cif((th * 180) / Math.PI, 4)}°`, fx + 46, fy - 10, { color: P.ink, a: cerca });

  bloque(c, ...en(s), 36, 28, { ang: th, fill: 'rgba(122,74,18,.28)', stroke: P.optObjeto });
  const centro = en(s, 14);
  // Weight, its part along the slope and its part into it, in newtons: at 20° they are 19.6, 6.70
  // and 18.42.
  const [peso, par, nor] = [PL.m * G, PL.m * G * Math.sin(th), PL.m * G * Math.cos(th)];
  // At rest, friction is just what balances the pull down the slope; in motion it is the kinetic
  // coefficient times the normal force. At the critical angle it drops from 8.77 N to 5.26 N, and
  // that difference sets the block moving.
  const roza = quieto ? par : PL.muk * nor;
  // Unit vectors on the canvas, where y grows downwards: down the slope, and below it into the
  // plane.
  const abajo: Punto = [-Math.cos(th), Math.sin(th)];
  const dentro: Punto = [Math.sin(th), Math.cos(th)];
  // End point of an arrow of n newtons at 3.6 pixels each; the scale bar of 18 pixels for 5 N
  // depends on the same factor.
  const hasta = ([x, y]: Punto, [ux, uy]: Punto, n: number): Punto => [x + 3.6 * n * ux, y + 3.6 * n * uy];
  // Opacity that rises from 0 to 1 from a spoken phrase on, over the fraction f of its beat, so
  // each force appears when it is named.
  const ve = (beat: number, palabra: string, f: number): number => {
    const cuando = m.en([beat, palabra]);
    return lin(m.u, cuando, cuando + f * (m.k.b(beat, 1) - m.k.b(beat)));
  };
  const velo = { fondo: P.paper };
  con(c, ve(0, 'el peso', 0.04), () => {
    const fin = hasta(centro, [0, 1], peso);
    fuerza(c, ...centro, ...fin, P.ink, '');
    rotuloRico(c, '*P* = 19,6 N', centro[0] - 6, lerp(centro[1], fin[1], 0.62), P.ink, P, { align: 'right' });
  });
  const alto = hasta(centro, [-dentro[0], -dentro[1]], nor);
  fuerza(c, ...centro, ...alto, P.optSuperficie, `*N* = ${cif(nor, 4)} N`, {
    ...velo,
    dy: -10,
    a: ve(0, 'la normal', 0.04),
  });
  // Friction acts at the surface, so its arrow starts 2 pixels off the plane and not at the
  // block's centre.
  const contacto = en(s, 2);
  const f = m.u > m.en([2]) && quieto ? '*f*ₛ' : '*f*ₖ';
  const nombre = quieto && m.u < m.en([2]) ? '*f*ₛ' : f;
  fuerza(
    c,
    ...contacto,
    ...hasta(contacto, [-abajo[0], -abajo[1]], roza),
    P.optRayo2,
    `${nombre} = ${cif(roza, 3)} N`,
    {
      ...velo,
      dx: 34,
      dy: -10,
      a: ve(0, 'el rozamiento', 0.04),
    },
  );
  const partes = { ...velo, dash: [5, 4], lw: 1.8, a: ve(1, 'se descompone', 0.06) };
  fuerza(c, ...centro, ...hasta(centro, abajo, par), GRIS, `*P*∥ = ${cif(par, 4)} N`, {
    ...partes,
    align: 'right',
    dx: -6,
  });
  fuerza(c, ...centro, ...hasta(centro, dentro, nor), GRIS, `*P*⊥ = ${cif(nor, 4)} N`, {
    ...partes,
    align: 'left',
    dx: 8,
  });
  // At 27° the net force is 8.90 − 5.24 ≈ 3.66 N, which is m · a with the 1.83 m/s² of
  // estadoPlano.
  const neta = quieto ? 0 : par - roza;
  if (neta > 0.01) {
    const o = { ...velo, lw: 2.8, align: 'right', dx: -4, dy: -16, a: ve(2, 'el bloque desliza', 0.03) } as const;
    fuerza(c, ...centro, ...hasta(centro, abajo, neta), P.optRayo1, `Σ*F* = *m*·*a* = ${cif(neta, 3)} N`, o);
  } else if (m.u >= m.en([2]))
    rico(c, 'Σ*F* = 0', centro[0] - 54, centro[1] - 18, { color: P.optRayo1, align: 'right' });
  linea(c, r[0] + r[2] - 130, r[1] + r[3] - 54, r[0] + r[2] - 112, r[1] + r[3] - 54, { color: P.ink2, w: 2 });
  rico(c, 'escala: 5 N', r[0] + r[2] - 106, r[1] + r[3] - 54, { size: 10.5, color: P.ink2 });
  barra(c, r[0] + 6, r[1] + r[3] - 36, r[2] - 12, P, { play: t > 0 && t < tPie, f: t / tPie });
  z.bloque = [centro[0] - 20, centro[1] - 20, 40, 40];
}

/** When the mass is let go, and taken and let go once more. */
function masa(m: Momento): { x(t: number): number; ahora: number; suelta: number; toma: number; deja: number } {
  // Cues are fractions of the whole scene; times dur they become seconds, the unit of everything
  // masa returns.
  const s = (en: number): number => en * m.k.dur;
  const suelta = s(m.en([3, 'suelte']));
  const toma = s(m.en([5, 'Tómela']));
  const deja = s(m.en([5, 'lejos'])) + 0.6;
  const libre = (t: number, A: number): number => A * Math.cos(MR.w * t);
  // Four stretches that join without a jump: pulled out to A and held for the last 0.3 s, swinging
  // freely, taken from wherever it was caught to 0.2 m, and swinging again. Each swing is a cosine
  // starting at its full amplitude, so it begins exactly where the hand lets go. Both use the same
  // w, hence the same period.
  const x = (t: number): number => {
    if (t < suelta) return MR.A * lin(t, suelta - 1.4, suelta - 0.3);
    if (t < toma) return libre(t - suelta, MR.A);
    if (t < deja) return lerp(libre(toma - suelta, MR.A), 0.2, lin(t, toma, deja - 0.3));
    return libre(t - deja, 0.2);
  };
  return { x, ahora: s(m.u), suelta, toma, deja };
}

function muelle(c: Lienzo, r: Caja, P: Paleta, m: Momento, z: Zonas): void {
  const M = masa(m);
  // 700 pixels per metre about the rest position, so the amplitude of 0.16 m is 112 pixels.
  const X = (v: number): number => r[0] + 400 + 700 * v;
  const piso = r[1] + 96;
  const pie = r[1] + r[3] - 44;
  const x = M.x(M.ahora);
  suelo(c, r[0] + 30, r[0] + r[2] - 20, piso, P.ink);
  box(c, r[0] + 30, piso - 62, 12, 62, { r: 0, fill: P.line, stroke: P.ink3, lw: 1 });
  for (const [v, s, color] of [
    [-MR.A, '−*A*', P.accent],
    [0, '*x* = 0', P.ink3],
    [MR.A, '+*A*', P.accent],
  ] as const) {
    linea(c, X(v), piso - 70, X(v), pie, { color, w: 1.2, dash: [4, 4], a: 0.8 });
    rico(c, s, X(v), piso - 78, { size: 10.5, color, align: 'center' });
  }
  resorte(c, r[0] + 42, piso - 23, X(x) - 35, piso - 23, 13, { amp: 9, color: P.ink, w: 1.8 });
  box(c, X(x) - 35, piso - 46, 70, 46, { r: 3, fill: 'rgba(122,74,18,.28)', stroke: P.optObjeto, lw: 1.6 });
  // Hooke's law: at x = 0.16 m the force is −3.2 N, an arrow of 83 pixels towards the centre.
  // Below 0.6 N, that is within 3 cm of the centre, arrow and label are left out, as they would be
  // too short to read.
  const F = -MR.k * x;
  if (Math.abs(F) > 0.6) {
    const fin = X(x) + 26 * F;
    flecha(c, X(x), piso - 23, fin, piso - 23, { color: P.optRayo2, w: 2.2, punta: 10 });
    rotuloRico(c, `|*F*ₑ| = *k*|*x*| = ${cif(Math.abs(F), 3)} N`, fin, piso - 54, P.optRayo2, P, {
      align: 'center',
      size: 10,
    });
  }
  const top = piso + 22;
  // Seconds of trace that fit under the floor, at 62 pixels per second.
  const ventana = (pie - top) / 62;
  rico(c, '*t* ↓', r[0] + 52, top + 6, { size: 12, color: P.ink2 });
  if (M.ahora > M.suelta) {
    // The trace never reaches back before the release, so the initial pull is not drawn.
    const desde = Math.max(M.suelta, M.ahora - ventana);
    const pts = Array.from({ length: 221 }, (_, i): Punto => {
      // Runs from now, at the top, back to desde. Older points lie lower, as on paper moving down
      // under a pen.
      const t = M.ahora - ((M.ahora - desde) * i) / 220;
      return [X(M.x(t)), top + 62 * (M.ahora - t)];
    });
    trazo(c, pts, 1, { color: P.copper, w: 2.4 });
    linea(c, X(x), piso, X(x), top, { color: P.copper, w: 1.2, dash: [3, 3] });
    circulo(c, X(x), top, 4.5, { fill: P.copper });
  }
  const T = (2 * Math.PI) / MR.w;
  // Start of the current swing, when the mass was last at +A. At 2.5 s after the release,
  // floor(2.5 / 0.993) = 2 swings are complete, so t1 is 1.99 s and t0 0.99 s after it.
  const t1 = M.suelta + Math.floor((M.ahora - M.suelta) / T) * T;
  const t0 = t1 - T;
  const dice = m.en([4, 'y el periodo']);
  const a = lin(m.u, dice, dice + 0.04 * (m.k.b(4, 1) - m.k.b(4))) * (1 - lin(m.u, m.en([5]) - 0.02, m.en([5])));
  // The period is marked during the first swinging, once a whole turn has been completed and while
  // its older end is still inside the trace.
  if (M.ahora < M.toma && t0 >= M.suelta && M.ahora - t0 < ventana) {
    const [xx, y0, y1] = [X(0.2) + 14, top + 62 * (M.ahora - t0), top + 62 * (M.ahora - t1)];
    for (const y of [y0, y1]) flecha(c, xx, (y0 + y1) / 2, xx, y, { color: P.ink, w: 1.6, punta: 8, a });
    rico(c, '*T* = 0,993 s', xx + 8, (y0 + y1) / 2, { size: 12, w: 700, color: P.ink, a });
  }
  const corre = M.ahora > M.suelta && !(M.ahora > M.toma && M.ahora < M.deja);
  // The swing has no end, so the bar simply refills every 3 s; it is at zero while the mass is
  // held.
  barra(c, r[0] + 6, r[1] + r[3] - 36, r[2] - 12, P, { play: corre, f: corre ? ((M.ahora - M.suelta) % 3) / 3 : 0 });
  // Follows the mass, so a cursor aimed at this zone moves along with it.
  z.masa = [X(x) - 20, piso - 40, 40, 34];
}

export const cap30 = escena(30, {
  draw: toma(PARTE, {
    encima: (c, m) => {
      const zonas: Zonas = {};
      // Beats 0 to 2 belong to the plane, the rest to the spring; card title, fields and painter
      // all switch on this one test.
      const muelles = m.u >= m.en([3]);
      lab(c, 60, 132, 700, 456, {
        ...letreroLab('fisica', muelles ? 'masaresorte' : 'inclinado'),
        campos: muelles
          ? [
              ['masa m (kg)', '0.5'],
              ['constante k (N/m)', '20'],
              ['alargamiento inicial x₀ (m)', '0.16'],
            ]
          : [
              ['masa m (kg)', '2'],
              ['ángulo θ (°)', cif((estadoPlano(m).th * 180) / Math.PI, 3), m.u > m.en([2])],
              ['roz. estático μₛ', '0.5'],
              ['roz. cinético μₖ', '0.3'],
            ],
        deco: false,
        dibujo: (cc, r, P) => (muelles ? muelle : inclinado)(cc, r, P, m, zonas),
      });
      const tema = (beat: number, s: string, dice: string, cuando: number | string): void => {
        con(c, m.ve([beat, cuando], beat < 5 ? [beat + 1] : undefined), () => {
          txt(c, s, 996, 310, { size: 30, w: 600, align: 'center', color: C.acentoHi, max: 420 });
          txt(c, dice, 996, 360, { size: 21, w: 500, color: C.mut, align: 'center', max: 420 });
        });
      };
      tema(0, 'tres fuerzas', 'peso, normal y rozamiento', 0.3);
      tema(1, 'una parte empuja', 'la otra aprieta contra el plano', 'se descompone');
      tema(2, '26,57°', 'de ahí en adelante, baja', 'el ángulo crítico');
      tema(3, 'hala hacia el centro', 'más lejos, más fuerte', 0.3);
      tema(4, 'cada vuelta, 0,993 s', 'aunque vaya más lejos', 'y el periodo');
      tema(5, 'otra amplitud, el mismo tiempo', 'compruébelo con la mano', 0.4);
      return zonas;
    },
    raton: [
      [[3, 0.08], 'masa', true, [3, 'suelte']],
      [[5, 'Tómela'], 'masa', true, [5, 0.8]],
    ],
  }),
});
