/*
 * Builds the small control bar of a laboratory that moves by itself, and keeps it in step with the
 * state. Presses go out through the callbacks of the owner, which then passes its state to
 * muestraBarra; the bar decides nothing itself. One owner may hold several bars, each shown the
 * same state.
 */
import { coma } from '../../core/comun/texto';
import { el } from '../../kits/dom';
import { icono } from '../base/piezas';
import { cif } from '../lab/numeros';

export interface BarraAnim {
  raiz: HTMLElement;
  play: HTMLButtonElement;
  reset: HTMLButtonElement;
  vel: HTMLSelectElement;
  lect: HTMLElement;
}

/**
 * What the owner does when a control is used.
 */
export interface Mandos {
  alterna(): void;
  reinicia(): void;
  ponVelocidad(v: number): void;
}

/**
 * With vivo false there is nothing to move, and both buttons are disabled.
 */
export interface EstadoAnim {
  vivo: boolean;
  corre: boolean;
  vel: number;
  lectura: string;
}

const VELOZ = 'Velocidad de la animación';

export function hazBarra(m: Mandos, velocidades: readonly number[], enGrande: boolean): BarraAnim {
  const boton = (clase: string, glifo: string, titulo: string, onclick: () => void): HTMLButtonElement =>
    el('button', { type: 'button', class: `torv-ibtn torv-anim-btn ${clase}`, title: titulo, onclick }, icono(glifo));
  // The callback is handed over detached from its object, so it cannot rely on `this`. The title
  // lasts until muestraBarra first writes its own.
  const play = boton('torv-anim-play', 'fa-solid fa-pause', 'Animar / pausar', m.alterna);
  play.ariaLabel = 'Animar o pausar';
  const reset = boton('', 'fa-solid fa-rotate-left', 'Volver a empezar', m.reinicia);
  reset.ariaLabel = 'Volver a empezar';
  const vel = el(
    'select',
    { class: 'torv-anim-vel', title: VELOZ, 'aria-label': VELOZ, onchange: () => m.ponVelocidad(Number(vel.value)) },
    velocidades.map((v) => el('option', { value: v }, `${coma(String(v))}×`)),
  );
  const lect = el('span', { class: 'torv-anim-lect' });
  const clase = ['torv-anim-barra torv-interactive torv-no-imprime', enGrande && 'is-grande'];
  const raiz = el('div', { class: clase }, play, reset, vel, lect);
  // two quick presses of a button are not a double click on the sheet
  for (const tipo of ['mousedown', 'pointerdown', 'touchstart', 'dblclick']) {
    // Stopped while bubbling, after the controls have had the event; being passive, it leaves
    // their default action alone.
    raiz.addEventListener(tipo, (ev) => ev.stopPropagation(), { passive: true });
  }
  return { raiz, play, reset, vel, lect };
}

/** Shows how things stand. It runs with every frame: only what changed is written. */
export function muestraBarra({ play, reset, vel, lect }: BarraAnim, e: EstadoAnim): void {
  // The reading stays out of this key because it changes while the motion runs. A new bar has no
  // key yet, so its first call writes everything.
  const estado = `${e.vivo} ${e.corre} ${e.vel}`;
  if (play.dataset.estado !== estado) {
    play.dataset.estado = estado;
    play.disabled = reset.disabled = !e.vivo;
    play.ariaPressed = String(e.corre);
    play.title = e.corre ? 'Pausar' : 'Animar';
    play.firstElementChild!.className = `fa-solid fa-${e.corre ? 'pause' : 'play'}`;
    vel.value = String(e.vel);
  }
  // A reading 't = 0 s' at speed 1 gives 't = 0 s · 1×'; an empty one leaves just '1×', without
  // the separator.
  const texto = `${e.lectura && `${e.lectura} · `}${cif(e.vel, 3)}×`;
  if (lect.textContent !== texto) lect.textContent = texto;
}
