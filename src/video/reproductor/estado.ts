import { acota } from '../../kits/comun';
import { type Lugar, ubica } from '../linea';
import type { EscenaLinea } from '../tipos';

export type Modo = 'grande' | 'mini' | 'barra';

/** The film and where it is. */
export interface Estado {
  escenas: readonly EscenaLinea[];
  total: number;
  /** Seconds. */
  t: number;
  reproduciendo: boolean;
  vel: number;
  voz: boolean;
  cc: boolean;
  modo: Modo;
  /** The sentence that was last given to the voice, as «chapter:sentence». */
  hablada: string;
  /** Seconds for which the picture has waited for it, until another sentence is said. */
  espera: number;
}

/** A chapter begins in black: who enters it sees something at once. */
const ENTRADA = 0.4;
/** The picture stops so long before a sentence ends until its voice has ended. */
const ANTES = 0.05;
/** A page that stood still does not jump ahead. */
const PASO = 0.1;

export const claveDe = ({ i, beat }: Lugar): string => `${i}:${beat}`;

const alFinal = (total: number): number => Math.max(0, total - 0.001);

export const entradaDe = ({ escenas, total }: Pick<Estado, 'escenas' | 'total'>, capitulo: number): number => {
  const escena = escenas[acota(Math.round(capitulo), 0, escenas.length - 1)];
  return acota((escena?.inicio ?? 0) + ENTRADA, 0, alFinal(total));
};

/** What was kept of an earlier visit, as a time of the film at which there is something to see. */
export const posicion = (t: unknown, total: number): number =>
  acota(typeof t === 'number' && Number.isFinite(t) ? t : 0, Math.min(ENTRADA, alFinal(total)), alFinal(total));

/**
 * One frame further. The picture waits for a voice that has not ended its sentence, but no longer than the sentence was
 * to take: some browsers never tell that they are done.
 */
export function avanza(e: Estado, dt: number, suena: boolean): { t: number; espera: number; fin: boolean } {
  const paso = acota(dt, 0, PASO) * e.vel;
  const lugar = ubica(e, e.t);
  const beat = lugar.escena.beats[lugar.beat];
  let t = e.t + paso;
  let { espera } = e;
  if (beat && e.voz && suena && e.hablada === claveDe(lugar) && e.espera < beat.d) {
    const tope = Math.max(e.t, lugar.escena.inicio + beat.s + beat.d - ANTES);
    if (t > tope) {
      t = tope;
      espera = e.espera + paso;
    }
  }
  return t >= e.total ? { t: alFinal(e.total), espera: 0, fin: true } : { t, espera, fin: false };
}

/** Minutes and seconds. */
export const reloj = (t: number): string => `${Math.floor(t / 60)}:${String(Math.floor(t % 60)).padStart(2, '0')}`;
