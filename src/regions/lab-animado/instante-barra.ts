import { coma } from '../../core/comun/texto';
import { acota } from '../../kits/comun';
import { el } from '../../kits/dom';
import { alSoltar } from '../../kits/gestos';
import { icono } from '../base/piezas';

/** What the bars of the two kinds do differently. */
export const HABITOS = {
  /** A shape that is built: another window starts it anew. */
  con: { reempieza: true, conVelocidad: false },
  /** A motion in time: it goes on with other data, and the reading tells the speed. */
  fis: { reempieza: false, conVelocidad: true },
};

/** Texts of a bar, its kind, and with that the first letters of its classes. */
export interface TextosBarra {
  clase: keyof typeof HABITOS;
  /** The button that goes back, the slider, and the undo step of an instant that was chosen. */
  vuelve: string;
  instante: string;
  paso: string;
  /** Digits with which an instant is stored. */
  cifras: number;
}

export interface BarraInstante {
  raiz: HTMLElement;
  play: HTMLButtonElement;
  reset: HTMLButtonElement;
  desl: HTMLInputElement;
  vel: HTMLSelectElement;
  lect: HTMLElement;
}

export interface MandosInstante {
  anima(): void;
  vuelve(): void;
  /** The slider moves, to a share of the whole; it was let go. */
  lleva(parte: number): void;
  suelta(): void;
  ponVelocidad(v: number): void;
}

export interface EstadoInstante {
  /** Null while there is nothing to move. */
  parte: number | null;
  corre: boolean;
  vel: number;
  lectura: string;
}

const PASOS = 1000;
const DE_LA_BARRA = /^(?:Arrow|Page|Home$|End$)/;
const VELOZ = 'Velocidad de la animación';
/** The speed is told in words of its own by each kind of bar. */
const TITULO_VEL = { con: 'Velocidad', fis: `${VELOZ} (1× = tiempo real)` };
const NOMBRE_PLAY = { con: 'Animar / pausar', fis: 'Animar o pausar' };

export function hazBarraInstante(
  m: MandosInstante,
  { clase, vuelve, instante }: TextosBarra,
  velocidades: readonly number[],
  enGrande: boolean,
): BarraInstante {
  const de = (parte: string): string => `torv-anim-${parte} torv-${clase}-${parte}`;
  const boton = (glifo: string, title: string, nombre: string, onclick: () => void): HTMLButtonElement =>
    el(
      'button',
      { type: 'button', class: `torv-ibtn ${de('btn')}`, title, 'aria-label': nombre, onclick },
      icono(glifo),
    );
  const play = boton('fa-solid fa-play', 'Animar / pausar', NOMBRE_PLAY[clase], m.anima);
  play.classList.add(`torv-${clase}-play`);
  const reset = boton('fa-solid fa-rotate-left', vuelve, vuelve.replace(/ \(.*/, ''), m.vuelve);
  const desl = el('input', {
    type: 'range',
    class: de('desl'),
    min: 0,
    max: PASOS,
    step: 1,
    value: 0,
    'aria-label': instante,
  });
  desl.addEventListener('input', () => m.lleva(Number(desl.value) / PASOS));
  alSoltar(desl, m.suelta);
  // its keys are neither the sheet's nor the region's; undo and the like are
  desl.addEventListener('keydown', (ev) => {
    if (!(ev.ctrlKey || ev.metaKey || ev.altKey) && DE_LA_BARRA.test(ev.key)) ev.stopPropagation();
  });
  const vel = el(
    'select',
    {
      class: de('vel'),
      title: TITULO_VEL[clase],
      'aria-label': VELOZ,
      onchange: () => m.ponVelocidad(Number(vel.value)),
    },
    velocidades.map((v) => el('option', { value: v }, `${coma(String(v))}×`)),
  );
  const lect = el('span', { class: de('lect') }, '—');
  const raiz = el(
    'div',
    { class: [`${de('barra')} es-instante torv-interactive torv-no-imprime`, enGrande && 'is-grande'] },
    el('div', { class: de('fila') }, play, reset, desl, vel),
    lect,
  );
  for (const tipo of ['mousedown', 'pointerdown', 'touchstart', 'dblclick']) {
    raiz.addEventListener(tipo, (ev) => ev.stopPropagation(), { passive: true });
  }
  return { raiz, play, reset, desl, vel, lect };
}

/** Shows how things stand. It runs with every frame: only what changed is written. */
export function muestraInstante(b: BarraInstante, e: EstadoInstante, enMano: boolean): void {
  const estado = `${e.parte === null} ${e.corre} ${e.vel}`;
  if (b.raiz.dataset.estado !== estado) {
    b.raiz.dataset.estado = estado;
    for (const mando of [b.play, b.reset, b.desl]) mando.disabled = e.parte === null;
    b.play.ariaPressed = String(e.corre);
    b.play.firstElementChild!.className = `fa-solid fa-${e.corre ? 'pause' : 'play'}`;
    b.vel.value = String(e.vel);
  }
  const valor = String(Math.round(PASOS * acota(e.parte ?? 0, 0, 1)));
  // the thumb stays under the finger that moves it
  if (!(enMano && document.activeElement === b.desl) && b.desl.value !== valor) b.desl.value = valor;
  if (b.lect.textContent !== e.lectura) b.lect.textContent = e.lectura;
}
