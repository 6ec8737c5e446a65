import { pinta } from './pinta';
import { haceCuadro } from './pinta/cuadro';
import { pintorCanvas } from './pintor';
import { esOscuro, lectorDeColores, leeTema } from './tema';
import { iguala, puedeIr } from './vista';
import type { Vivo } from './vivo';
import { cajaVista } from './vivo';

/** Smaller than this there is nothing to see. */
const MINIMO = 40;
const RATIO_MAXIMO = 3;

/** The planes that wait for the next frame. One queue: a plane that follows another is painted in the same frame. */
const cola = new Set<Vivo>();
let fotograma = 0;

function corre(): void {
  const hechos = new Set<Vivo>();
  for (const p of cola) {
    // Two planes that follow each other must not keep the page.
    if (hechos.has(p)) continue;
    hechos.add(p);
    try {
      pintaYa(p);
    } catch (fallo) {
      cola.delete(p);
      reportError(fallo);
    }
  }
  fotograma = cola.size ? requestAnimationFrame(corre) : 0;
}

/** A paint with the next frame, however many ask for it. */
export function pide(p: Vivo): void {
  if (p.vida.signal.aborted) return;
  cola.add(p);
  if (!fotograma) fotograma = requestAnimationFrame(corre);
}

export const olvida = (p: Vivo): void => void cola.delete(p);

/** The colours of the moment, read again when the theme or the paper has changed. */
export function temaDe(p: Vivo): NonNullable<Vivo['tema']> {
  const oscuro = esOscuro(p.el, p.enPapel);
  const clave = `${oscuro ? 'd' : 'l'}${getComputedStyle(p.el).getPropertyValue('--paper')}`;
  if (p.tema?.clave !== clave) {
    const tema = leeTema(p.el, oscuro);
    p.tema = { clave, tema, tinta: lectorDeColores(p.el, tema) };
  }
  return p.tema;
}

/** Paints the screen now. */
export function pintaYa(p: Vivo): void {
  cola.delete(p);
  if (p.vida.signal.aborted || p.W < MINIMO || p.H < MINIMO) return;
  const { ctx, W, H, v } = p;
  const { tema, tinta } = temaDe(p);
  ctx.setTransform(p.canvas.width / W, 0, 0, p.canvas.height / H, 0, 0);
  pinta(haceCuadro(p, { p: pintorCanvas(ctx), W, H, v, tema, tinta, enPantalla: true }));
  p.el.classList.toggle('ggl-con-reglas', !!p.op.reglas);
  try {
    p.cfg.onDibuja?.({ ...v }, !!p.op.reglas);
  } catch {
    // the frame stands; what follows it is the host's
  }
}

/** Equal scales on the window as it is, where it can have them. */
export function ajustaIguales(p: Vivo): void {
  if (!p.op.iguales || p.W < MINIMO) return;
  const igual = iguala(p.v, cajaVista(p));
  if (puedeIr(p.v, igual)) p.v = igual;
}

/** Takes in the size of the plane's element and how many pixels a screen point has. */
export function mide(p: Vivo): void {
  // Layout pixels: on a sheet that is zoomed the rectangle would count those of the screen.
  const W = Math.round(p.el.clientWidth);
  const H = Math.round(p.el.clientHeight);
  if (W < MINIMO || H < MINIMO) return;
  const hoja = Number(getComputedStyle(p.el).getPropertyValue('--torv-z')) || 1;
  const ratio = Math.min(RATIO_MAXIMO, (globalThis.devicePixelRatio || 1) * Math.max(1, hoja));
  const [ancho, alto] = [Math.round(W * ratio), Math.round(H * ratio)];
  Object.assign(p, { W, H });
  if (p.canvas.width !== ancho || p.canvas.height !== alto) {
    p.canvas.width = ancho;
    p.canvas.height = alto;
    p.canvas.style.width = `${W}px`;
    p.canvas.style.height = `${H}px`;
  }
  ajustaIguales(p);
  pintaYa(p);
}

/** Follows the size of the element, the zoom of the sheet around it and the screen that shows it. */
export function sigueTamano(p: Vivo, testigo: HTMLElement, alMedir: () => void): void {
  const mira = new ResizeObserver(() => {
    mide(p);
    alMedir();
  });
  mira.observe(p.el);
  // Its width is the sheet's zoom: of that no other notice comes.
  mira.observe(testigo);
  p.vida.alAcabar(() => mira.disconnect());
  const sigueRatio = (): void => {
    if (p.vida.signal.aborted) return;
    const consulta = matchMedia(`(resolution: ${globalThis.devicePixelRatio || 1}dppx)`);
    const cambia = (): void => {
      sigueRatio();
      mide(p);
    };
    consulta.addEventListener('change', cambia, { once: true, signal: p.vida.signal });
  };
  sigueRatio();
}
