import { acota } from '../kits/comun';
import type { Beat, BeatLinea, CapituloGuion, Clip, Dibuja, EscenaLinea, EscenaVideo, Reloj } from './tipos';

/** Seconds before a chapter's first sentence and after its last. */
export const ENTRADA = 0.6;
const SALIDA = 0.9;
/** Seconds of silence after a recorded sentence. */
export const PAUSA_VOZ = 0.35;
const MINIMO = 3.4;
const LETRAS_POR_SEGUNDO = 14.5;

/** What is said of a sentence, which also names its recording. */
export const claveDeVoz = (beat: Beat): string => beat.v ?? beat.t;

/** The beat clock of a chapter. One past the last sentence means the last. */
function reloj(beats: readonly BeatLinea[], dur: number): Reloj {
  return {
    dur,
    b(i, f = 0) {
      const beat = beats[acota(i, 0, beats.length - 1)];
      const s = beat ? beat.s + f * beat.d : ENTRADA;
      return acota(s / dur, 0, 1);
    },
  };
}

/** The parts' keys in the order of their numbers: "10" after "9". */
export const ordenPartes = (partes: Readonly<Record<string, unknown>>): string[] =>
  Object.keys(partes).sort((a, b) => Number(a) - Number(b));

export interface Fuentes {
  partes: Readonly<Record<string, readonly EscenaVideo[]>>;
  guion?: readonly CapituloGuion[];
  clipDe?: (beat: Beat) => Clip | undefined;
  /** Fixed seconds by chapter and sentence, both from 0. */
  duraciones?: readonly (readonly number[] | undefined)[];
  /** What is drawn for a chapter that nobody drew, and for one that is not ready. */
  pendiente: Dibuja;
  borrador: Dibuja;
  /** A list of one's own, played as it is. */
  escenas?: readonly EscenaVideo[];
}

/** The script decides order and numbers: a chapter without a drawing keeps its place. */
function enOrden({ partes, guion, escenas, pendiente, borrador }: Fuentes): readonly EscenaVideo[] {
  if (escenas) return escenas;
  const todas = ordenPartes(partes).flatMap((clave) => partes[clave]!);
  if (!guion?.length) return todas;
  const porNumero = new Map(todas.map((escena) => [escena.n, escena]));
  return guion.map((capitulo, i) => {
    const escena = porNumero.get(i + 1);
    if (!escena) return { ...capitulo, n: i + 1, pendiente: true, draw: pendiente };
    return escena.borrador ? { ...escena, draw: borrador } : escena;
  });
}

/** The whole film: every chapter with its start, its length and those of its sentences, and the seconds of them all. */
export function construye(fuentes: Fuentes): { escenas: EscenaLinea[]; total: number } {
  let total = 0;
  const escenas = enOrden(fuentes).map((escena, n) => {
    let s = ENTRADA;
    const beats = escena.beats.map((beat, j): BeatLinea => {
      const voz = claveDeVoz(beat);
      const clip = fuentes.clipDe?.(beat);
      const d =
        fuentes.duraciones?.[n]?.[j] ||
        (clip && clip[1] + PAUSA_VOZ) ||
        beat.d ||
        Math.max(MINIMO, voz.length / LETRAS_POR_SEGUNDO);
      const en = { ...beat, s, d };
      s += d;
      return en;
    });
    const dur = s + SALIDA;
    const inicio = total;
    total += dur;
    return { ...escena, beats, dur, inicio, k: reloj(beats, dur) };
  });
  return { escenas, total };
}

export interface Lugar {
  /** The chapter's index. */
  i: number;
  escena: EscenaLinea;
  /** Seconds since the chapter began. */
  lt: number;
  /** The sentence that is being said; the last one until the chapter ends, none in a chapter without words. */
  beat: number;
}

/** What a time of the film shows. */
export function ubica({ escenas }: { escenas: readonly EscenaLinea[] }, t: number): Lugar {
  const despues = escenas.findIndex(({ inicio }) => inicio > t);
  const i = Math.max(0, (despues < 0 ? escenas.length : despues) - 1);
  const escena = escenas[i]!;
  const lt = t - escena.inicio;
  const beat = escena.beats.findLastIndex(({ s }) => s <= lt);
  return { i, escena, lt, beat: Math.max(beat, Math.min(0, escena.beats.length - 1)) };
}
