import type { AnimLab } from '../../regions/lab';
import { si } from '../comun';
import type { Camino, Esquema, Lectura } from './dibujo/tipos';

/** In seconds on the screen: how long a transient takes, and how long its end is held before it begins again. */
export const [DURACION, PAUSA_FIN] = [6, 1.5];
/** Of an alternating circuit on the screen, in rad/s, whatever its own frequency. */
export const OMEGA_VIS = 2;

/** How the time of a circuit goes by on the screen, where `a` counts the seconds. */
export interface Compas {
  /** What the graph shows, in seconds of the circuit. */
  ventana: number;
  /** The instant of the circuit, and how many times it was played to its end before. */
  en(a: number): { t: number; vueltas: number };
  /** The same instant in the window of the graph. */
  enVentana(a: number): number;
  /** When an instant is on the screen. */
  cuando(t: number): number;
  /** Seconds on the screen for each one of the circuit. */
  escala: number;
}

/** Played from its beginning to `tFin`, over and over. */
export function transitorio(tFin: number): Compas {
  const vuelta = DURACION + PAUSA_FIN;
  const en = (a: number) => {
    const vueltas = Math.floor(a / vuelta);
    return { t: Math.min(1, (a - vueltas * vuelta) / DURACION) * tFin, vueltas };
  };
  return {
    ventana: tFin,
    en,
    enVentana: (a) => en(a).t,
    cuando: (t) => (t / tFin) * DURACION,
    escala: DURACION / tFin,
  };
}

/** Turns for ever. */
export function ciclico(w: number, ventana: number): Compas {
  const escala = w / OMEGA_VIS;
  return {
    ventana,
    en: (a) => ({ t: a / escala, vueltas: 0 }),
    enVentana: (a) => (a / escala) % ventana,
    cuando: (t) => t * escala,
    escala,
  };
}

/** How much of its way a dot runs in a second on the screen at the reference current. */
const PASO = 0.12;

interface Movimiento<K extends string> {
  esquema: Esquema<K>;
  compas: Compas;
  /** The current at which dots run at their usual pace, in A. */
  iRef: number;
  /** The charge that has passed since t = 0, in C: it says how far the dots have come. */
  carga(t: number, rama?: Camino['rama']): number;
  lecturas(t: number): Partial<Record<K, string>>;
}

/** A schematic with its readings and the dots of its currents, as a function of the seconds on the screen. */
export function anima<K extends string>({ esquema, compas, iRef, carga, lecturas }: Movimiento<K>): AnimLab {
  const { objs, lect, caminos } = esquema;
  const vivos = [...caminos.map((c) => c.puntos), ...Object.values<Lectura | undefined>(lect).filter((o) => !!o)];
  const paso = (PASO * compas.escala) / iRef;
  return {
    tf: Number.POSITIVE_INFINITY,
    estaticos: objs.filter((o) => !vivos.some((v) => v === o)),
    moviles(a) {
      const { t, vueltas } = compas.en(a);
      for (const { camino, puntos, rama } of caminos) {
        // a new start goes on from where the last one ended
        const q = carga(t, rama) + (vueltas && vueltas * carga(compas.ventana, rama));
        const s = Number.isFinite(q) ? q * paso : 0;
        puntos.pts = puntos.pts.map((_, k, { length }) => camino.en(s + k / length));
      }
      for (const [k, txt] of Object.entries(lecturas(t))) {
        const o = lect[k as K];
        if (o) o.txt = txt as string;
      }
      return vivos;
    },
    lectura: (a) => `t = ${si(compas.enVentana(a), 's', 3)}`,
  };
}
