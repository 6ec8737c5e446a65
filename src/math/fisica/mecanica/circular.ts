/*
 * Describes motion on a circle with constant angular acceleration, which may be zero, by closed
 * formulas in time. It also lists as events each passage through a whole number of turns and the
 * instant when the rotation reverses. The reversal time is worked out first, because the search
 * for turns splits there into a way out and a way back. The distance covered is split at the same
 * instant, while the net angle is not.
 */
import { sinRuido } from '../../../core/numerico/ruido';
import { completa } from './modelo';
import { DOS_PI, exige, numeroDe, opcional, type Pedido } from './numerico';
import type { Estado, Evento, Modelo } from './tipos';

export interface DatosCircular {
  T: number | null;
  f: number | null;
  v0: number;
  ac0: number;
  at: number;
  wf: number;
  vf: number;
  acf: number;
  af: number;
  dth: number;
  vueltasNetas: number;
  recorridoAng: number;
  vueltasRecorridas: number;
  /** When it stops and turns back. */
  tw: number | null;
  thf: number;
}

const TOPE = 2000;

/**
 * When Δθ = ω₀t + ½αt² is a whole number of turns, in the order of time: on the way out and, after tw, on the way back.
 * One more than are kept tells that there are more.
 */
function vueltas(w0: number, alfa: number, tf: number, tw: number | null): { n: number; t: number }[] {
  const giro = (t: number) => w0 * t + (alfa * t * t) / 2;
  // The direction of the way out: that of ω₀, or that of α when it starts from rest.
  const sentido = Math.sign(w0 || alfa);
  // The small margin keeps a turn that rounding leaves just short of a whole number, such as
  // 2.9999999999999996.
  const enteras = (x: number) => Math.floor(x + 1e-12 * Math.max(1, x));
  // The size of ω after n turns, from ω² = ω₀² + 2α·2πn; the clamp stops rounding at the reversal
  // from giving the root of a negative number.
  const raizDe = (n: number) => Math.sqrt(Math.max(0, w0 * w0 + 2 * alfa * DOS_PI * n));
  const lista: { n: number; t: number }[] = [];
  // Adding 0 turns a −0, from a negative direction times zero, into a plain 0.
  const anota = (n: number, t: number) => lista.push({ n: n + 0, t: Math.min(t, tf) });
  const lejos = (sentido * giro(tw !== null && tw < tf ? tw : tf)) / DOS_PI;
  for (let k = 1; k <= enteras(lejos) && lista.length <= TOPE; k++) {
    const n = sentido * k;
    // This form of the earlier root has no α below the line, so it also serves uniform motion,
    // where it reduces to 2πn/ω₀.
    anota(n, (2 * DOS_PI * n) / (w0 + sentido * raizDe(n)));
  }
  if (tw === null || tw >= tf) return lista;
  const final = (sentido * giro(tf)) / DOS_PI;
  // A turn that is whole exactly where it stops is one passage.
  const primera = Math.ceil(lejos - 1e-12 * Math.max(1, lejos)) - 1;
  // Counts down from the last whole turn passed, through 0 and below if it goes back beyond the
  // start. A reversal at 2.5 turns begins with 2; one at exactly 2 begins with 1, as 2 is already
  // listed.
  for (let k = primera; k >= final - 1e-12 * Math.max(1, Math.abs(final)) && lista.length <= TOPE; k--) {
    const n = sentido * k;
    // The later root of the same equation, when the body passes that angle again in the opposite
    // direction.
    anota(n, (Math.abs(w0) + raizDe(n)) / Math.abs(alfa));
  }
  return lista;
}

/** Motion on a circle round the origin, uniform or with an angular acceleration. */
export function circular(p: Pedido<'R' | 'w0' | 'tf', 'alfa' | 'th0' | 'm'>): Modelo<DatosCircular> {
  const [R, w0, tf] = [numeroDe(p, 'R', 'radio'), numeroDe(p, 'w0', 'ω₀'), numeroDe(p, 'tf', 'duración')];
  const [alfa, th0] = [opcional(p.alfa), opcional(p.th0)];
  exige(R > 0, 'El radio tiene que ser mayor que cero.');
  exige(tf > 0, 'La duración tiene que ser mayor que cero.');
  exige(w0 !== 0 || alfa !== 0, 'Con ω = 0 y α = 0 el móvil no gira: está quieto.');
  const giro = (t: number) => w0 * t + (alfa * t * t) / 2;
  const at = alfa * R;
  const estado = (t: number): Estado => {
    const [th, w] = [th0 + giro(t), sinRuido(w0 + alfa * t, w0)];
    const [co, si, ac] = [Math.cos(th), Math.sin(th), w * w * R];
    return {
      t,
      x: R * co,
      y: R * si,
      vx: -w * R * si,
      vy: w * R * co,
      ax: -at * si - ac * co,
      ay: at * co - ac * si,
      th,
      w,
      at,
      ac,
    };
  };
  // There is a reversal only if α opposes ω₀; with either at zero the product of signs is 0 and
  // the result is null.
  const tw = Math.sign(alfa) * Math.sign(w0) < 0 ? -w0 / alfa : null;
  const pasos = vueltas(w0, alfa, tf, tw);
  const en = (t: number) => {
    const { x, y } = estado(t);
    return { t, x, y };
  };
  const eventos = pasos.slice(0, TOPE).map(({ n, t }): Evento => {
    return { id: 'vuelta', nombre: n === 0 ? 'vuelve al punto de partida' : `Δθ = ${n}·2π`, n, ...en(t) };
  });
  if (tw !== null && tw <= tf) {
    eventos.push({ id: 'detencion', nombre: 'se detiene y gira al revés', ...en(tw) });
    // The stop was added at the end, so the list is put back in order of time.
    eventos.sort((a, b) => a.t - b.t);
  }
  const fin = estado(tf);
  const dth = giro(tf);
  // With ω₀ = 4, α = −2 and tf = 3 it turns back at t = 2 after 4 rad and ends at 3 rad: the net
  // angle is 3, the path 4 + 1 = 5.
  const recorridoAng = tw !== null && tw < tf ? Math.abs(giro(tw)) + Math.abs(dth - giro(tw)) : Math.abs(dth);
  const uniforme = alfa === 0;
  return completa({
    tipo: uniforme ? 'mcu' : 'mcuv',
    dim: 2,
    tf,
    estado,
    eventos,
    avisos: pasos.length > TOPE ? [`Da más de ${TOPE} vueltas: solo se marcan las primeras.`] : [],
    p: { R, w0, alfa, th0, tf, m: p.m ?? Number.NaN, g: 0 },
    datos: {
      T: uniforme ? DOS_PI / Math.abs(w0) : null,
      f: uniforme ? Math.abs(w0) / DOS_PI : null,
      v0: Math.abs(w0) * R,
      ac0: w0 * w0 * R,
      at,
      wf: fin.w!,
      vf: Math.abs(fin.w!) * R,
      acf: fin.ac!,
      af: Math.hypot(at, fin.ac!),
      dth,
      vueltasNetas: dth / DOS_PI,
      recorridoAng,
      vueltasRecorridas: recorridoAng / DOS_PI,
      tw,
      thf: fin.th!,
    },
  });
}
