/*
 * Races three balls from rest at the origin to B, along a straight line, a circular arc and a
 * cycloid, without friction. Each curve is built by its own function, which returns its travel
 * time together with position and speed as functions of time. The line and the cycloid have closed
 * formulas in time; the arc needs a quadrature for its time and a numerical run for its motion.
 * The entry function checks the data first, since the builders divide by xB, h and g.
 */
import type { P2 } from '../../../kits/plano/tipos';
import { exige, gaussLegendre, menosSeno, numeroDe, type Pedido, raiz } from './numerico';
import { type CondicionRk4, integraRK4 } from './rk4';

export interface CurvaCarrera {
  id: 'recta' | 'circulo' | 'cicloide';
  nombre: string;
  /** From A to B. */
  T: number;
  pos(t: number): P2;
  rapidez(t: number): number;
  puntos: P2[];
  /** The same time, found by following the ball. */
  Tmedido?: number;
}

export interface Carrera {
  tipo: 'braquistocrona';
  curvas: [recta: CurvaCarrera, circulo: CurvaCarrera, cicloide: CurvaCarrera];
  /** The fastest first. */
  orden: CurvaCarrera[];
  tf: number;
  datos: {
    r: number;
    thB: number;
    bajaDeB: boolean;
    yMinCicloide: number;
    c: number;
    alfaB: number;
    L: number;
    vB: number;
  };
}

/**
 * Holds a time within the run, so a ball waits at A before the start and at B after its end; a NaN
 * counts as 0.
 */
const dentro = (t: number, T: number): number => Math.min(T, Math.max(0, t || 0));
const puntosDe = (pos: (a: number) => P2, fin: number): P2[] =>
  Array.from({ length: 201 }, (_, i) => pos((fin * i) / 200));

function recta(xB: number, h: number, g: number): CurvaCarrera & { L: number } {
  const L = Math.hypot(xB, h);
  const a = (g * h) / L;
  const T = Math.sqrt((2 * L) / a);
  return {
    id: 'recta',
    nombre: 'recta',
    T,
    pos(t) {
      // With constant acceleration the fraction covered is the square of the fraction of time: at
      // half the time the ball has done a quarter of the way.
      const parte = (dentro(t, T) / T) ** 2;
      return [xB * parte, -h * parte];
    },
    rapidez: (t) => a * dentro(t, T),
    puntos: [
      [0, 0],
      [xB, -h],
    ],
    L,
  };
}

function cicloide(xB: number, h: number, g: number): CurvaCarrera & { r: number; thB: number } {
  const fondo = (th: number) => 2 * Math.sin(th / 2) ** 2;
  // The ratio of x to depth on a cycloid depends on θ alone, so θ at B is found before the size r.
  // The ends of the interval stay just off 0 and 2π, where the depth is zero and the quotient
  // breaks down.
  const thB = raiz((th) => menosSeno(th) / fondo(th) - xB / h, 1e-9, 2 * Math.PI - 1e-9);
  exige(Number.isFinite(thB), 'No se encontró la cicloide que pasa por B: revisa los datos.');
  const r = h / fondo(thB);
  const w = Math.sqrt(g / r);
  const T = thB / w;
  const en = (th: number): P2 => [r * menosSeno(th), -r * fondo(th)];
  return {
    id: 'cicloide',
    nombre: 'cicloide',
    T,
    pos: (t) => en(w * dentro(t, T)),
    rapidez: (t) => 2 * Math.sqrt(g * r) * Math.abs(Math.sin((w * dentro(t, T)) / 2)),
    puntos: puntosDe(en, thB),
    r,
    thB,
  };
}

function circulo(xB: number, h: number, g: number): CurvaCarrera & { c: number; alfaB: number } {
  // The centre lies level with A at (c, 0), and equal distances to A and B fix c. For xB = 3 and h
  // = 4, c = 25/6 ≈ 4.17 and alfaB ≈ 1.287 rad, short of the lowest point.
  const c = (xB * xB + h * h) / (2 * xB);
  const alfaB = Math.atan2(h, c - xB);
  // With α = u² nothing is infinite at the start; the part beyond the lowest point is its mirror image.
  const g0 = (u: number) => {
    const s = Math.sin(u * u);
    // As u goes to 0 the quotient tends to 2, which is returned where the sine gives no positive
    // number to divide by.
    return s > 0 ? (2 * u) / Math.sqrt(s) : 2;
  };
  const medio = Math.sqrt(Math.PI / 2);
  const parte = (a: number, b: number) => gaussLegendre(g0, a, b, 64);
  const I =
    alfaB > Math.PI / 2 ? parte(0, medio) + parte(Math.sqrt(Math.PI - alfaB), medio) : parte(0, Math.sqrt(alfaB));
  const T = Math.sqrt(c / (2 * g)) * I;
  // The ball is followed to the lowest point at most: from there on its way is the first half backwards, and near the end
  // it would crawl.
  const sube = alfaB > Math.PI / 2;
  // An event for the moment when the angle grows past alfa; with terminal set the run ends there.
  const hasta = (alfa: number, id: string, terminal?: true): CondicionRk4 => {
    return { g: (_, u) => u[0]! - alfa, dir: 1, id, nombre: id, ...(terminal && { terminal }) };
  };
  const corrida = integraRK4({
    F: (_, u, d) => {
      d[0] = u[1]!;
      d[1] = (g / c) * Math.cos(u[0]!);
    },
    u0: [0, 0],
    tf: 1.01 * T,
    n: 1200,
    hmax: Math.sqrt(c / g) / 400,
    eventos: sube
      ? [hasta(Math.PI - alfaB, 'altura de B'), hasta(Math.PI / 2, 'fondo', true)]
      : [hasta(alfaB, 'llega a B', true)],
  });
  // When the ball has to climb, the first event is B's height on the way down and the second the
  // bottom; otherwise the only one is the arrival at B.
  const [primero, fondo] = corrida.eventos;
  exige(
    !!primero && sube === !!fondo && !corrida.explota,
    'No se encontró cuándo llega la bola del arco: revisa los datos.',
  );
  // Climbing from the bottom to B takes as long as falling from B's height to the bottom. If those
  // events come at 0.5 s and 0.8 s, the arrival is at 1.1 s.
  const Tmedido = fondo ? 2 * fondo.t - primero.t : primero.t;
  const alfa = (t: number): number => {
    if (t >= Tmedido) return alfaB;
    const tau = dentro(t, Tmedido);
    // Past the bottom the state is read at the mirrored time and its angle reflected about π/2, as
    // the run holds nothing later.
    return fondo && tau > fondo.t ? Math.PI - corrida.estado(2 * fondo.t - tau)[0]! : corrida.estado(tau)[0]!;
  };
  const en = (a: number): P2 => [2 * c * Math.sin(a / 2) ** 2, -c * Math.sin(a)];
  return {
    id: 'circulo',
    nombre: 'arco de circunferencia',
    T,
    pos: (t) => en(alfa(t)),
    rapidez: (t) => Math.sqrt(2 * g * c * Math.max(0, Math.sin(alfa(t)))),
    puntos: puntosDe(en, alfaB),
    Tmedido,
    c,
    alfaB,
  };
}

/** Three balls from A, the origin, to B = (xB, −h): down a line, an arc and the cycloid. */
export function braquistocrona(p: Pedido<'xB' | 'h' | 'g'>): Carrera {
  const [xB, h, g] = [numeroDe(p, 'xB', 'distancia horizontal'), numeroDe(p, 'h', 'desnivel'), numeroDe(p, 'g', 'g')];
  exige(xB > 0, 'B tiene que estar a la derecha de A: la distancia horizontal tiene que ser mayor que cero.');
  exige(h > 0, 'B tiene que estar más abajo que A: si no, una bola que sale del reposo no llega.');
  exige(g > 0, 'La gravedad g tiene que ser positiva.');
  // The extra fields are split off here, so the curves hold only what the three have in common.
  const { L, ...porRecta } = recta(xB, h, g);
  const { r, thB, ...porCicloide } = cicloide(xB, h, g);
  const { c, alfaB, ...porArco } = circulo(xB, h, g);
  const curvas: Carrera['curvas'] = [porRecta, porArco, porCicloide];
  const bajaDeB = thB > Math.PI;
  return {
    tipo: 'braquistocrona',
    curvas,
    orden: [...curvas].sort((a, b) => a.T - b.T),
    tf: Math.max(...curvas.map((x) => x.T)),
    datos: { r, thB, bajaDeB, yMinCicloide: bajaDeB ? -2 * r : -h, c, alfaB, L, vB: Math.sqrt(2 * g * h) },
  };
}
