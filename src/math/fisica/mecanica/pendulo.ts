/*
 * Works out the motion of a bob on a rod at any amplitude, using closed formulas where they exist
 * and a numerical run for the rest. The energy s, counted in m·g·L from the lowest point, sorts
 * the motion into swinging, turning or the limit between them, and that choice fixes the period,
 * the crossings to look for and which figures are null. integraRK4 runs angle and angular speed
 * once up to tf; estado then reads that run at any instant and derives position, velocity,
 * acceleration and tension.
 */
import { agm } from '../../../core/numerico/elipticas';
import { sinRuido } from '../../../core/numerico/ruido';
import { avisosDe, mide } from './medida';
import { completa } from './modelo';
import { DOS_PI, exige, numeroDe, opcional, type Pedido } from './numerico';
import { type CondicionRk4, integraRK4 } from './rk4';
import type { Energia, Estado, Modelo } from './tipos';

export interface DatosPendulo {
  /** Of small oscillations: the angular frequency and the period. */
  W: number;
  T0: number;
  /** The exact period, of an oscillation or a whole turn. */
  T: number;
  tipo: 'oscila' | 'gira' | 'separatriz';
  thMax: number | null;
  cociente: number;
  /**
   * The small-angle series up to thMax⁴, null unless it swings. At 90° it gives 1.176·T0, against
   * 1.180·T0 for the exact period.
   */
  Tserie: number | null;
  /**
   * Mean gap between crossings, from the first to the last; null with fewer than two.
   */
  Tmedido: number | null;
  cruces: number[];
  /** The energy over m·g·L, from the lowest point: 2 is that of standing upright. */
  s: number;
  deriva: number;
  hmax: number;
  vAbajo: number;
  tensionMax: number;
  /**
   * Swinging, it is reached at the turning point: m·g·(1 − s). Otherwise at the top: m·g·(2s − 5).
   * Below 0 the rod pushes: at s = 2.2 the bob still goes round, with −0.6·m·g.
   */
  tensionMin: number;
  E0: number;
}

const SEPARATRIZ =
  'Con esta energía el péndulo llega JUSTO arriba con velocidad cero: tardaría un tiempo infinito, y cualquier error de redondeo lo hace caer hacia un lado u otro. Cambia un poco el ángulo o la velocidad.';

/** 1 − cos θ, with all its digits for small angles. */
export const subida = (th: number): number => 2 * Math.sin(th / 2) ** 2;

const tipoDe = (s: number): DatosPendulo['tipo'] => {
  // The period grows without bound near s = 2, so a narrow band counts as the limit. Rest at 180°
  // falls in it.
  if (Math.abs(s - 2) <= 2e-12) return 'separatriz';
  return s < 2 ? 'oscila' : 'gira';
};

function periodo(tipo: DatosPendulo['tipo'], W: number, s: number): number {
  if (tipo === 'separatriz') return Number.POSITIVE_INFINITY;
  // The root is cos(thMax/2). Released at rest from 90°, s = 1 and agm(1, 0.7071) = 0.847, hence T
  // = 1.180·T0.
  if (tipo === 'oscila') return DOS_PI / (W * agm(1, Math.sqrt(1 - s / 2)));
  return DOS_PI / (W * Math.sqrt(2 * s) * agm(1, Math.sqrt(1 - 2 / s)));
}

/**
 * One crossing per period or turn. Successive zeros of sin(θ/2) change sign in opposite ways, so
 * turning sets no `dir`. A start exactly on a zero is not counted.
 */
const CRUCE: Record<DatosPendulo['tipo'], CondicionRk4[]> = {
  oscila: [{ g: (_, u) => u[0]!, dir: 1, id: 'paso', nombre: 'pasa por la vertical hacia la derecha' }],
  gira: [{ g: (_, u) => Math.sin(u[0]! / 2), id: 'vuelta', nombre: 'pasa por abajo' }],
  separatriz: [],
};

/** One bob on a rod, whatever its amplitude. */
export function pendulo(p: Pedido<'L' | 'th0' | 'g' | 'm' | 'tf', 'w0'>): Modelo<DatosPendulo> {
  const [L, th0, g] = [numeroDe(p, 'L', 'longitud'), numeroDe(p, 'th0', 'θ₀'), numeroDe(p, 'g', 'g')];
  const [m, tf, w0] = [numeroDe(p, 'm', 'masa'), numeroDe(p, 'tf', 'duración'), opcional(p.w0)];
  exige(L > 0, 'La longitud del péndulo tiene que ser mayor que cero.');
  exige(g > 0, 'La gravedad g tiene que ser positiva.');
  exige(m > 0, 'La masa tiene que ser positiva.');
  exige(tf > 0, 'La duración tiene que ser mayor que cero.');
  exige(Math.abs(th0) <= Math.PI + 1e-12, 'El ángulo inicial va entre −180° y 180° (0° es colgando hacia abajo).');
  exige(
    th0 !== 0 || w0 !== 0,
    'Colgando quieto en θ = 0 el péndulo no se mueve: dale un ángulo o una velocidad inicial.',
  );
  const W2 = g / L;
  const W = Math.sqrt(W2);
  const s = subida(th0) + (w0 * w0) / (2 * W2);
  const tipo = tipoDe(s);
  const corrida = integraRK4({
    F: (_, u, d) => {
      d[0] = u[1]!;
      d[1] = -W2 * Math.sin(u[0]!);
    },
    u0: [th0, w0],
    tf,
    ...mide(tf, { Om: Math.max(W, W * Math.sqrt(2 * s)), paso: 0.01, pasosMax: 2e6, muestra: 0.02 }),
    // Per unit of mass, as m has no part in the motion.
    energia: (u) => (L * L * u[1]! * u[1]!) / 2 + g * L * subida(u[0]!),
    escalaEnergia: g * L,
    eventos: CRUCE[tipo],
  });
  const avisos = [...(tipo === 'separatriz' ? [SEPARATRIZ] : []), ...avisosDe(corrida)];
  const estado = (t: number): Estado => {
    const [th, w] = corrida.estado(t) as unknown as [number, number];
    const [co, si] = [Math.cos(th), Math.sin(th)];
    const alfa = -W2 * si;
    return {
      t,
      x: L * si,
      y: -L * co,
      vx: L * w * co,
      vy: L * w * si,
      ax: L * (alfa * co - w * w * si),
      ay: L * (alfa * si + w * w * co),
      th,
      w: sinRuido(w, W),
      alfa,
      tension: sinRuido(m * (L * w * w + g * co), m * g),
      xlin: th0 * Math.cos(W * t) + (w0 / W) * Math.sin(W * t),
    };
  };
  // Heights start at the lowest point while y starts at the pivot, so Ep is not m·g·y here.
  const energiaDe = ({ th, w }: Estado): Energia => {
    const [Ec, Ep] = [(m * L * L * w! * w!) / 2, m * g * L * subida(th!)];
    return { Ec, Ep, Em: Ec + Ep };
  };
  const T = periodo(tipo, W, s);
  const thMax = tipo === 'oscila' ? 2 * Math.asin(Math.sqrt(s / 2)) : null;
  const cruces = corrida.eventos.map((e) => e.t);
  return completa({
    tipo: 'pendulo',
    dim: 2,
    tf,
    estado,
    eventos: [],
    avisos,
    energiaDe,
    p: { L, th0, w0, g, m, tf },
    datos: {
      W,
      T0: DOS_PI / W,
      T,
      tipo,
      thMax,
      cociente: (T * W) / DOS_PI,
      Tserie: thMax === null ? null : (DOS_PI / W) * (1 + thMax ** 2 / 16 + (11 * thMax ** 4) / 3072),
      Tmedido: cruces.length > 1 ? (cruces.at(-1)! - cruces[0]!) / (cruces.length - 1) : null,
      cruces,
      s,
      deriva: corrida.deriva,
      hmax: corrida.hmax,
      vAbajo: Math.sqrt(2 * g * L * s),
      tensionMax: m * g * (1 + 2 * s),
      tensionMin: sinRuido(m * g * (tipo === 'oscila' ? 1 - s : 2 * s - 5), m * g),
      E0: m * ((L * L * w0 * w0) / 2 + g * L * subida(th0)),
    },
  });
}
