import { claveDeVoz } from '../linea';
import type { Beat, Clip } from '../tipos';

/** Milliseconds after which a voice that has not begun is none. */
const SIN_EMPEZAR = 6000;
const LENGUAS = ['es-CO', 'es-419', 'es-MX', 'es-US', 'es-ES'];

type Voz = Pick<SpeechSynthesisVoice, 'name' | 'lang'>;

/** The voice that people here like best to hear; the natural ones first. */
export function elegirVoz<V extends Voz>(voces: readonly V[]): V | undefined {
  // some systems write es_CO
  const de = ({ lang }: V): string => lang.toLowerCase().replace('_', '-');
  const espanolas = voces.filter((voz) => /^es\b/.test(de(voz)));
  for (const lengua of LENGUAS) {
    const suyas = espanolas.filter((voz) => de(voz) === lengua.toLowerCase());
    if (suyas.length) return suyas.find(({ name }) => /natural|online/i.test(name)) ?? suyas[0];
  }
  return espanolas[0];
}

export interface Narrador {
  /** Says a sentence; what was being said ends. */
  narra(beat: Beat, vel: number): void;
  calla(): void;
  suena(): boolean;
}

/** Speaks: recordings where there are any, else the browser's own voice. `muda` is called once when there is none. */
export function narrador(clipDe: (beat: Beat) => Clip | undefined, muda: () => void): Narrador {
  const sintesis = globalThis.speechSynthesis as SpeechSynthesis | undefined;
  let clip: HTMLAudioElement | undefined;
  // kept, since a browser that forgets it never tells its end
  let frase: SpeechSynthesisUtterance | undefined;
  let turno = 0;
  let avisada = false;
  // a voice that was heard once is waited for
  let oida = false;
  let pedida: number | undefined;

  const calla = (): void => {
    turno++;
    clip?.pause();
    clip = undefined;
    frase = undefined;
    sintesis?.cancel();
  };
  const sinVoz = (): void => {
    if (!avisada) muda();
    avisada = true;
  };
  const habla = (texto: string, vel: number): void => {
    if (!sintesis || typeof SpeechSynthesisUtterance !== 'function') {
      sinVoz();
      return;
    }
    const dicha = new SpeechSynthesisUtterance(texto);
    const voz = elegirVoz(sintesis.getVoices());
    if (voz) dicha.voice = voz;
    dicha.lang = voz?.lang ?? 'es-ES';
    dicha.rate = Math.min(1.6, vel);
    dicha.pitch = 1;
    dicha.onstart = () => {
      oida = true;
    };
    dicha.onend = () => {
      if (frase === dicha) frase = undefined;
    };
    dicha.onerror = ({ error }) => {
      if (frase !== dicha) return;
      frase = undefined;
      if (error !== 'canceled' && error !== 'interrupted') sinVoz();
    };
    frase = dicha;
    pedida ??= performance.now();
    sintesis.speak(dicha);
  };
  /** Some browsers take every sentence and say none; others never tell that one has ended. */
  const sigue = (): boolean => {
    if (!frase) return false;
    if (oida) return sintesis!.speaking || sintesis!.pending;
    if (performance.now() - pedida! < SIN_EMPEZAR) return true;
    sinVoz();
    return false;
  };

  return {
    calla,
    suena: () => (clip ? !clip.paused && !clip.ended : sigue()),
    narra(beat, vel) {
      calla();
      const mio = turno;
      const grabado = clipDe(beat);
      if (!grabado) {
        habla(claveDeVoz(beat), vel);
        return;
      }
      // only the sentence that is wanted now may still be spoken when its recording does not play
      const falla = (): void => {
        if (mio !== turno) return;
        clip = undefined;
        habla(claveDeVoz(beat), vel);
      };
      try {
        clip = new Audio(new URL(`assets/video_voz/${grabado[0]}`, document.baseURI).href);
        clip.playbackRate = vel;
        clip.play().catch(falla);
      } catch {
        falla();
      }
    },
  };
}
