import { el } from '../../kits/dom';
import { reenvia } from './reenvia';

/** After this the scroll has come to rest. */
const REPOSO = 140;
/** From one key to the next, and to the result of what was typed. */
const ENTRE_TECLAS = 350;

/**
 * While the sheet scrolls, zooms or is written on, a clear veil lies over it. After every step the browser looks for
 * what has come below the pointer, and among thousands of formula parts that takes half a frame; the veil is found at
 * once.
 */
function creaVelo(canvas: HTMLElement, alQuitar: () => void): { pon(): void; quita(): void } {
  const velo = el('div', { class: 'torv-velo', hidden: true });
  canvas.prepend(el('div', { class: 'torv-velo-sitio', 'aria-hidden': 'true' }, velo));
  const quita = (): void => {
    if (velo.hidden) return;
    velo.hidden = true;
    alQuitar();
  };
  // Whoever moves the mouse wants what is there.
  velo.addEventListener('pointermove', quita);
  // A press right after the last step is meant for what lies below.
  reenvia(velo, canvas, quita);
  return {
    pon() {
      if (!velo.hidden) return;
      velo.style.width = `${canvas.clientWidth}px`;
      velo.style.height = `${canvas.clientHeight}px`;
      velo.hidden = false;
    },
    quita,
  };
}

/** What lies at a place of the sheet cannot be asked now. */
export const hayVelo = (canvas: HTMLElement): boolean => canvas.querySelector('.torv-velo:not([hidden])') !== null;

/** A finger has nothing below it: only a mouse needs the veil. */
export function ponVelo(canvas: HTMLElement, alQuitar: () => void): void {
  const conRaton = matchMedia('(hover: hover)');
  const velo = creaVelo(canvas, alQuitar);
  let reposo: ReturnType<typeof setTimeout> | undefined;
  // Between a press and its release the veil would take the click from the button. Nobody tells when a scroll bar is let go.
  let pulsado = false;
  addEventListener('pointerdown', ({ target }) => (pulsado = target !== canvas), { capture: true });
  for (const fin of ['pointerup', 'pointercancel']) addEventListener(fin, () => (pulsado = false), { capture: true });
  const tapa = (ms: number): void => {
    if (!conRaton.matches || pulsado) return;
    velo.pon();
    clearTimeout(reposo);
    reposo = setTimeout(velo.quita, ms);
  };
  canvas.addEventListener('scroll', () => tapa(REPOSO));
  canvas.addEventListener('wheel', (ev) => (ev.ctrlKey || ev.metaKey) && tapa(REPOSO), { passive: true });
  // every key changes the layout, and the browser looks below the pointer again
  const escribe = (ev: KeyboardEvent): void => {
    // In a drawing nothing moves, and the wheel that follows a key is the drawing's.
    if (!(ev.target instanceof HTMLCanvasElement)) tapa(ENTRE_TECLAS);
  };
  canvas.addEventListener('keydown', escribe, { capture: true });
}
