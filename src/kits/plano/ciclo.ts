import { temaAlDia } from '../dibujo/tema';
import { asientaEnPuntos, ponTamano } from '../dom';
import { pinta } from './pinta';
import { haceCuadro } from './pinta/cuadro';
import { lineasDeLeyenda } from './pinta/leyenda';
import { pintorCanvas } from './pintor';
import { leeColores } from './tema';
import { ensancha, iguala, puedeIr } from './vista';
import { cajaVista, SEGUIDOS, type Vivo } from './vivo';

/** Smaller than this there is nothing to see. */
const MINIMO = 40;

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

/** The colours of the moment. */
export const temaDe = (p: Vivo): NonNullable<Vivo['tema']> => (p.tema = temaAlDia(p.el, p.enPapel, p.tema, leeColores));

/** Gives the legend the lines that it needs above the drawing. While something moves it gives none back. */
export function asientaRenglones(p: Vivo, enMarcha = performance.now() - p.pintado < SEGUIDOS): void {
  const pide =
    p.W < MINIMO
      ? 0
      : Math.max(
          p.cfg.botonera ? 1 : 0,
          lineasDeLeyenda(p, { W: p.W, H: p.H, op: p.op, botonera: p.cfg.botonera, enPantalla: true }),
        );
  const renglones = enMarcha ? Math.max(pide, p.renglones) : pide;
  if (renglones === p.renglones) return;
  p.renglones = renglones;
  ajustaIguales(p);
}

/** Paints the screen now. */
export function pintaYa(p: Vivo): void {
  cola.delete(p);
  if (p.vida.signal.aborted || p.W < MINIMO || p.H < MINIMO) return;
  const ahora = performance.now();
  const enMarcha = !p.enPapel && ahora - p.pintado < SEGUIDOS;
  asientaRenglones(p, enMarcha);
  const { ctx, W, H, v } = p;
  p.pintado = ahora;
  if (enMarcha) p.alReposar();
  // Whoever asks for colours makes the browser style the page at once: while something moves, those of its first picture.
  const { tema, tinta } = (enMarcha && p.tema) || temaDe(p);
  ctx.setTransform(p.canvas.width / W, 0, 0, p.canvas.height / H, 0, 0);
  const { renglones } = p;
  pinta(haceCuadro(p, { p: pintorCanvas(ctx), W, H, v, tema, tinta, renglones, enPantalla: true, enMarcha }));
  p.el.classList.toggle('ggl-con-reglas', !!p.op.reglas);
  asientaEnPuntos(p.canvas);
  p.alPintar();
  try {
    p.cfg.onDibuja?.({ ...v }, !!p.op.reglas);
  } catch {
    // the frame stands; what follows it is the host's
  }
}

/** Equal scales on the window as it is, where it can have them. */
export function ajustaIguales(p: Vivo): void {
  if (!p.op.iguales || p.W < MINIMO) return;
  const igual = p.entera ? ensancha(p.entera, cajaVista(p)) : iguala(p.v, cajaVista(p));
  if (puedeIr(p.v, igual)) p.v = igual;
}

/** Takes in a new size of the plane's element. */
export function mide(p: Vivo, W: number, H: number, ratio: number): void {
  if (W < MINIMO || H < MINIMO) return;
  Object.assign(p, { W, H });
  ponTamano(p.canvas, W, H, ratio);
  asientaRenglones(p, false);
  ajustaIguales(p);
  pintaYa(p);
}
