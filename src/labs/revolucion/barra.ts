/*
 * Builds the control bar with two sliders, a play button and a chip for each part of the drawing.
 * Input flows out through the callbacks in `Mandos`, and the owner pushes state back through the
 * `Barra` methods, which write to the elements without calling those callbacks. The bar keeps no
 * model of its own. The chips read the `ver` object shared with the owner, so that object must be
 * changed in place and not replaced.
 */
import { el } from '../../kits/dom';
import { icono } from '../../regions/base/piezas';
import { LabRegion } from '../../regions/lab';
import type { Ver } from './malla';
import type { ModeloRevolucion } from './tipos';

/**
 * The slice slider moves in whole steps from 0 to this number, and the callback gets the step
 * divided by it: 250 becomes 0.25 of the interval.
 */
const PASOS = 1000;
/** Keys that are the slider's own: neither the sheet's nor the region's. */
const DEL_DESLIZADOR = /^(?:Arrow|Page|Home$|End$)/;

/**
 * The first entry of each row is a key of `Ver`, checked by the compiler, and serves both to read
 * the state and to toggle it.
 */
const PARTES = [
  ['sup', 'sólido', 'Enseñar u ocultar la superficie del sólido'],
  ['reg', 'región', 'Enseñar u ocultar la región que gira'],
  ['cor', 'corte', 'Enseñar u ocultar la rebanada representativa'],
  ['ala', 'alambre', 'Enseñar u ocultar la malla de la superficie'],
] as const satisfies readonly (readonly [keyof Ver, string, string])[];

export interface Mandos {
  /** A slider is held, or was let go. */
  coge(): void;
  /**
   * May arrive more than once for a single drag, from `change` and from `pointerup`, and without a
   * `coge` before it when the keyboard moved the slider. An implementation must bear both.
   */
  suelta(): void;
  /** The angle in degrees, and the slice's place as a share of the interval. */
  gira(grados: number): void;
  /**
   * The share runs from 0 at the start of the interval to 1 at its end.
   */
  corta(parte: number): void;
  /** Shows or hides a part; answers whether it shows now. */
  alterna(parte: keyof Ver): void;
  anima(): void;
}

export interface Barra {
  raiz: HTMLElement;
  ponAngulo(grados: number): void;
  ponCorte(m: ModeloRevolucion | null, tc?: number): void;
  ponCorre(corre: boolean): void;
}

const grados = (th: number): string => `${Math.round(th)}°`;

/**
 * `input` reports every movement while `change` only reports the end, so the owner can redraw live
 * and commit later. The options in `o` are spread last and override the defaults, such as the
 * step.
 */
function deslizador(m: Mandos, o: Record<string, string | number>, mueve: (v: number) => void): HTMLInputElement {
  const desl = el('input', { type: 'range', class: 'torv-rev-desl', step: 1, ...o });
  desl.addEventListener('pointerdown', m.coge);
  desl.addEventListener('pointercancel', m.suelta);
  desl.addEventListener('input', () => mueve(Number(desl.value)));
  desl.addEventListener('change', m.suelta);
  // let go where it was taken, it tells of no change
  desl.addEventListener('pointerup', () => setTimeout(m.suelta));
  // Arrow, page, Home and End keys still move the slider, but handlers further up do not see them.
  // With Ctrl, Meta or Alt held they pass on, so shortcuts keep working.
  desl.addEventListener('keydown', (ev) => {
    if (!(ev.ctrlKey || ev.metaKey || ev.altKey) && DEL_DESLIZADOR.test(ev.key)) ev.stopPropagation();
  });
  return desl;
}

/** The bar under the drawing: how far the solid is open, where the slice is, and what is shown. */
export function hazBarra(m: Mandos, ver: Readonly<Ver>): Barra {
  const angulo = deslizador(m, { min: 2, max: 360, value: 360, 'aria-label': 'Ángulo de giro en grados' }, m.gira);
  const corte = deslizador(
    m,
    { min: 0, max: PASOS, value: PASOS / 2, 'aria-label': 'Posición de la rebanada representativa' },
    (v) => m.corta(v / PASOS),
  );
  const valAngulo = el('span', { class: 'torv-rev-val' }, '360°');
  const valCorte = el('span', { class: 'torv-rev-val' }, '—');
  const rotCorte = el('span', { class: 'torv-rev-rot torv-rev-corte' }, 'corte');
  const play = el(
    'button',
    {
      type: 'button',
      class: 'torv-ibtn torv-rev-btn',
      title: 'Abrir el sólido de 0° a 360°',
      'aria-label': 'Animar el giro',
      onclick: m.anima,
    },
    icono('fa-solid fa-play'),
  );
  const partes = PARTES.map(([k, nombre, title]) => {
    const boton = el(
      'button',
      { type: 'button', class: ['torv-chip torv-rev-chip', ver[k] && 'is-on'], title, 'aria-pressed': String(ver[k]) },
      nombre,
    );
    boton.addEventListener('click', () => {
      m.alterna(k);
      // The state is read after the toggle, from the shared object, because `alterna` has just
      // flipped it there.
      boton.classList.toggle('is-on', ver[k]);
      boton.ariaPressed = String(ver[k]);
    });
    return boton;
  });
  const raiz = el(
    'div',
    { class: 'torv-rev-barra torv-interactive torv-no-imprime' },
    el('div', { class: 'torv-rev-fila' }, el('span', { class: 'torv-rev-rot' }, 'θ'), angulo, valAngulo, play),
    el('div', { class: 'torv-rev-fila' }, rotCorte, corte, valCorte),
    el('div', { class: 'torv-rev-fila torv-rev-chips' }, partes),
  );
  // Stopping at the root of the bar lets the sliders and buttons handle their events first and
  // hides the gesture from the ancestors. Nothing here prevents the default action, so the
  // listeners can be passive.
  for (const tipo of ['mousedown', 'pointerdown', 'touchstart', 'dblclick']) {
    raiz.addEventListener(tipo, (ev) => ev.stopPropagation(), { passive: true });
  }
  return {
    raiz,
    ponAngulo(th) {
      angulo.value = String(Math.round(th));
      valAngulo.textContent = grados(th);
    },
    // Without `tc` the place stored in the model is shown; during a drag the owner passes the live
    // one. With no model, or a model without a slice, the slider is disabled and shows a dash.
    ponCorte(modelo, tc = modelo?.tc ?? 0) {
      const hay = modelo !== null && modelo.corte !== 'ninguno';
      corte.disabled = !hay;
      rotCorte.style.opacity = hay ? '' : '0.45';
      valCorte.textContent = hay ? LabRegion.cif(tc, 5) : '—';
      // An interval of zero length would divide by zero, so the slider stays where it was.
      // Otherwise this is the inverse of the share sent by `corta`: on [0, 4] a `tc` of 1 gives
      // step 250.
      if (hay && modelo.b !== modelo.a) {
        corte.value = String(Math.round(((tc - modelo.a) / (modelo.b - modelo.a)) * PASOS));
      }
    },
    ponCorre(corre) {
      // Relies on the icon being the first element inside the button.
      play.firstElementChild!.className = `fa-solid fa-${corre ? 'pause' : 'play'}`;
      play.ariaPressed = String(corre);
    },
  };
}
