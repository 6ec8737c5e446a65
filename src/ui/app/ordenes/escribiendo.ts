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
  document.addEventListener(
    'keydown',
    (ev) => {
      if (ev.ctrlKey || ev.metaKey || ev.key === 'Escape') return;
      const campo = campoDeTexto(ev.target);
      if (!campo?.closest('.torv-region')) return;
      classList.add('torv-escribiendo');
      desde = null;
    },
    { capture: true },
  );
  document.addEventListener('pointermove', (ev) => {
    if (!classList.contains('torv-escribiendo')) return;
    desde ??= { x: ev.clientX, y: ev.clientY };
    if (Math.hypot(ev.clientX - desde.x, ev.clientY - desde.y) > TEMBLOR) classList.remove('torv-escribiendo');
  });
  document.addEventListener('pointerdown', () => classList.remove('torv-escribiendo'), { capture: true });
}
