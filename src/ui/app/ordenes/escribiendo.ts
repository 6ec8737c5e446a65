import { campoDeTexto } from '../../../kits/dom';

/** Pointer travel that tells a hand on the mouse from a table that shakes. */
const TEMBLOR = 6;

/**
 * While somebody types on the sheet, what floats over it steps aside: it would cover the line above. It comes back
 * with the pointer.
 */
export function apartaAlEscribir(): void {
  const { classList } = document.documentElement;
  let desde: { x: number; y: number } | null = null;
  const escribe = (ev: Event): void => {
    if (!campoDeTexto(ev.target)?.closest('.torv-region')) return;
    classList.add('torv-escribiendo');
    desde = null;
  };
  const enTeclado = (ev: Event): boolean => ev.target instanceof Element && ev.target.closest('.torv-kbd') !== null;
  document.addEventListener(
    'keydown',
    (ev) => {
      if (!ev.ctrlKey && !ev.metaKey && ev.key !== 'Escape') escribe(ev);
    },
    { capture: true },
  );
  // Buttons that write in a formula press no keys.
  document.addEventListener('input', escribe, { capture: true });
  // for the style sheet: `:has()` would look through the whole sheet at every key
  const enCampo = (ev: Event): void => {
    const campo = ev.type === 'focusin' && ev.target instanceof Element && ev.target.matches('input, .cm-content');
    document.body.classList.toggle('torv-en-campo', campo && (ev.target as Element).closest('.torv-region') !== null);
  };
  document.addEventListener('focusin', enCampo);
  document.addEventListener('focusout', enCampo);
  document.addEventListener('pointermove', (ev) => {
    if (!classList.contains('torv-escribiendo') || enTeclado(ev)) return;
    desde ??= { x: ev.clientX, y: ev.clientY };
    if (Math.hypot(ev.clientX - desde.x, ev.clientY - desde.y) > TEMBLOR) classList.remove('torv-escribiendo');
  });
  document.addEventListener(
    'pointerdown',
    (ev) => {
      classList.toggle('torv-escribiendo', enTeclado(ev));
    },
    { capture: true },
  );
}
