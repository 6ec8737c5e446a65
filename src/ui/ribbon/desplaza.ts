import { el, sinFoco } from '../../kits/dom';
import { Iconos } from '../../kits/iconos';
import type { CintaPropia } from './tipos';

const PASO = 240;
const REPITE = 260;
/** After this long a smooth scroll has begun, or the platform ignores it. */
const GRACIA = 90;
/** What remains to be seen on a side and is not worth an arrow. */
const RESTO = 4;

const limite = (s: HTMLElement): number => s.scrollWidth - s.clientWidth;

/** The arrows must always move the groups, also where smooth scrolling is ignored. */
function paso(cinta: CintaPropia, sentido: 1 | -1): void {
  const s = cinta.panelsEl;
  const antes = s.scrollLeft;
  const destino = Math.max(0, Math.min(limite(s), antes + sentido * PASO));
  if (Math.abs(destino - antes) < 1) return;
  s.scrollTo({ left: destino, behavior: 'smooth' });
  setTimeout(() => {
    if (Math.abs(s.scrollLeft - antes) < 1) s.scrollLeft = destino;
    pintaFlechas(cinta);
  }, GRACIA);
}

export function flechaLateral(cinta: CintaPropia, sentido: 1 | -1): HTMLButtonElement {
  const lado = sentido < 0 ? 'izquierda' : 'derecha';
  const boton = sinFoco(
    el(
      'button',
      {
        type: 'button',
        class: `torv-rlado es-${lado}`,
        tabindex: -1,
        'aria-label': `Ver los grupos de la ${lado}`,
        onclick: () => paso(cinta, sentido),
      },
      Iconos.svg('flecha', { tam: 14 }),
    ),
  );
  let reloj: ReturnType<typeof setInterval> | undefined;
  const para = (): void => clearInterval(reloj);
  boton.addEventListener('pointerdown', () => {
    para();
    reloj = setInterval(() => paso(cinta, sentido), REPITE);
  });
  for (const ev of ['pointerup', 'pointerleave', 'pointercancel']) boton.addEventListener(ev, para);
  return boton;
}

export function pintaFlechas(cinta: CintaPropia): void {
  const s = cinta.panelsEl;
  const max = limite(s);
  const area = s.parentElement!;
  area.classList.toggle('has-izq', s.scrollLeft > RESTO);
  area.classList.toggle('has-der', max > RESTO && s.scrollLeft < max - RESTO);
}

function conRueda(cinta: CintaPropia, ev: WheelEvent): void {
  if (ev.ctrlKey || ev.altKey) return;
  const dx = Math.abs(ev.deltaX) > Math.abs(ev.deltaY) ? ev.deltaX : ev.deltaY;
  const s = cinta.panelsEl;
  const antes = s.scrollLeft;
  // Without animation: one that starts again at every notch feels sticky.
  s.scrollTo({ left: antes + dx, behavior: 'instant' });
  if (s.scrollLeft !== antes) ev.preventDefault();
}

/** Groups wider than the window are reached with the arrows at the edges, the wheel or a finger. */
export function conDesplazamiento(cinta: CintaPropia): void {
  const s = cinta.panelsEl;
  s.addEventListener('wheel', (ev) => conRueda(cinta, ev), { passive: false });
  s.addEventListener('scroll', () => pintaFlechas(cinta), { passive: true });
  new ResizeObserver(() => pintaFlechas(cinta)).observe(s);
}
