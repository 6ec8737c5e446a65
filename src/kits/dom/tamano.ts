import { esPapel, vigilaAspecto } from './aspecto';
import { el } from './elementos';
import type { Oyentes } from './oyentes';

const RATIO_MAXIMO = 3;
/**
 * Points of a printed drawing for each pixel of the page, whatever the zoom of the moment: 307 an inch. Chromium prints each
 * as so many whole 64ths of a pixel, here 20. A third of a pixel would become 21, and the drawing smaller than its place.
 */
const RATIO_PAPEL = 3.2;

/**
 * Tells a drawing the size of its element, in the pixels of its own layout, and how many points of the screen each of
 * them has: now, and when the element, the zoom of the sheet around it or the screen changes.
 */
export function sigueTamano(host: HTMLElement, vida: Oyentes, fn: (W: number, H: number, ratio: number) => void): void {
  // Its width is the zoom of the sheet: of that no other notice comes.
  const testigo = el('i', {
    'aria-hidden': 'true',
    style: { position: 'absolute', visibility: 'hidden', height: 0, width: 'calc(10px * var(--torv-z, 1))' },
  });
  host.append(testigo);
  let antes = '';
  const mide = (): void => {
    const hoja = Number(getComputedStyle(host).getPropertyValue('--torv-z')) || 1;
    const deVentana = Math.min(RATIO_MAXIMO, (globalThis.devicePixelRatio || 1) * Math.max(1, hoja));
    const ratio = esPapel() ? RATIO_PAPEL : deVentana;
    const [W, H] = [Math.round(host.clientWidth), Math.round(host.clientHeight)];
    const ahora = `${W} ${H} ${ratio}`;
    if (ahora === antes) return;
    antes = ahora;
    fn(W, H, ratio);
  };
  const mira = new ResizeObserver(mide);
  mira.observe(host);
  mira.observe(testigo);
  vida.alAcabar(() => mira.disconnect());
  const sigueRatio = (): void => {
    if (vida.signal.aborted) return;
    const consulta = matchMedia(`(resolution: ${globalThis.devicePixelRatio || 1}dppx)`);
    const cambia = (): void => {
      sigueRatio();
      mide();
    };
    consulta.addEventListener('change', cambia, { once: true, signal: vida.signal });
  };
  sigueRatio();
  vida.alAcabar(vigilaAspecto(({ cambio }) => void (cambio === 'papel' && mide())));
  mide();
}

/** Whether what the graphics card paints by itself blurs the paper around it: css/safari.css says why. */
export const esSafari = (): boolean => navigator.vendor.startsWith('Apple');

/** What paints a canvas that lies on the sheet; in Safari without the graphics card. */
export const pincelDe = (canvas: HTMLCanvasElement): CanvasRenderingContext2D | null =>
  canvas.getContext('2d', { willReadFrequently: esSafari() });

/** Gives a canvas its size on the page and the points to paint it sharply. */
export function ponTamano(canvas: HTMLCanvasElement, W: number, H: number, ratio: number): void {
  const enPapel = ratio === RATIO_PAPEL;
  // with one more on paper than there is room for, all of them would lose a 64th
  const entero = enPapel ? Math.floor : Math.round;
  const [width, height] = [entero(W * ratio), entero(H * ratio)];
  // Half a point more or less on the screen, and all of it is stretched and blurred.
  const [ancho, alto] = enPapel ? [W, H] : [width / ratio, height / ratio];
  Object.assign(canvas.style, { width: `${ancho}px`, height: `${alto}px` });
  // Writing a size empties a canvas, also when it is the same.
  if (canvas.width !== width || canvas.height !== height) Object.assign(canvas, { width, height });
}

/** How far each canvas was moved, in pixels of its own layout. */
const corridos = new WeakMap<HTMLCanvasElement, { x: number; y: number }>();
const porAsentar = new Set<HTMLCanvasElement>();
const ASIENTA = 150;

/** Where on the screen a canvas begins, less than half a point away from where a point does. */
function falta(canvas: HTMLCanvasElement): { x: number; y: number } {
  const { left, top, width } = canvas.getBoundingClientRect();
  const zoom = width / Number.parseFloat(canvas.style.width) || 1;
  const punto = globalThis.devicePixelRatio || 1;
  const { x, y } = corridos.get(canvas) ?? { x: 0, y: 0 };
  const hasta = (v: number, ya: number): number => {
    const suyo = v - ya * zoom;
    return (Math.round(suyo * punto) / punto - suyo) / zoom;
  };
  return { x: hasta(left, x), y: hasta(top, y) };
}

/** Soon, and once for many: what the sheet's zoom puts between two points of the screen is drawn upon whole ones. */
export function asientaEnPuntos(canvas: HTMLCanvasElement): void {
  porAsentar.add(canvas);
  if (porAsentar.size > 1) return;
  setTimeout(() => {
    const sitios = [...porAsentar].filter((c) => c.isConnected).map((c) => ({ c, en: falta(c) }));
    porAsentar.clear();
    for (const { c, en } of sitios) {
      corridos.set(c, en);
      c.style.translate = `${en.x}px ${en.y}px`;
    }
  }, ASIENTA);
}
