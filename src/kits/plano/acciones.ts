import { ajustaIguales, pide } from './ciclo';
import type { ExtraVista, ModoPlano, Muestra, OpcionesPlano, P2, QuienVista, Ventana } from './tipos';
import { encuadre, ensancha, escala, esSana, pasaDe, puedeIr } from './vista';
import { cajaVista, estiloEn, type Vivo } from './vivo';

/** What the user reads when a step is refused. */
const TOPES = {
  cerca: 'ya no se puede acercar más: los números perderían precisión',
  lejos: 'ya no se puede alejar más',
};

/** Shows another window; false when its numbers could not be told apart. */
export function ponVista(p: Vivo, v: Ventana, quien: QuienVista = 'mano'): boolean {
  if (!puedeIr(p.v, v)) return false;
  p.v = v;
  p.quien = quien;
  if (p.entera) p.entera = v;
  pide(p);
  return true;
}

/** One axis was stretched by itself. */
export function sueltaIguales(p: Vivo): void {
  p.op.iguales = false;
  p.sincroniza();
}

/** As shares of the home window, whose numbers may be those of atoms or of planets: beyond these the drawing is lost. */
const ZOOM = { cerca: 1e-10, lejos: 1e11 };

function pasaDelZoom(p: Vivo, v: Ventana, f: number): keyof typeof ZOOM | null {
  const [ancho, suyo] = [v.x1 - v.x0, p.casa.v.x1 - p.casa.v.x0];
  if (f < 1) return ancho < ZOOM.cerca * suyo ? 'cerca' : null;
  return ancho > ZOOM.lejos * suyo ? 'lejos' : null;
}

/** Zooms by `f` (below 1: in) about a world point, on both axes or on one. */
export function acerca(p: Vivo, f: number, en: P2, ejeX = true, ejeY = true): void {
  const nueva = escala(p.v, en, ejeX ? f : 1, ejeY ? f : 1);
  const tope = pasaDelZoom(p, nueva, f);
  if (tope || !ponVista(p, nueva)) {
    p.avisa(TOPES[tope ?? pasaDe(nueva)]);
    return;
  }
  const uno = ejeX !== ejeY;
  if (uno) sueltaIguales(p);
  else ajustaIguales(p);
  p.notifica(uno ? { iguales: false } : undefined);
}

/** What a key or a button zooms by. */
const PASO = 1.25;

const centroDe = ({ v }: Vivo): P2 => [(v.x0 + v.x1) / 2, (v.y0 + v.y1) / 2];

/** Zooms by a step about the middle. */
export const acercaUnPaso = (p: Vivo, haciaDentro: boolean): void =>
  acerca(p, haciaDentro ? 1 / PASO : PASO, centroDe(p));

export function ponIguales(p: Vivo, si: boolean): void {
  p.op.iguales = si;
  ajustaIguales(p);
  pide(p);
  p.sincroniza();
}

/** Shows everything that is drawn. */
export function encuadra(p: Vivo): void {
  const todo = encuadre(p.objs.filter((o) => o.encuadrar !== false && estiloEn(p, o).visible));
  if (!todo) {
    p.avisa('no hay nada dibujado que encuadrar');
    return;
  }
  const v = p.op.iguales ? ensancha(todo, cajaVista(p)) : todo;
  if (!ponVista(p, v, 'medida')) {
    p.avisa('lo dibujado no cabe: sus valores son demasiado grandes');
    return;
  }
  p.sincroniza();
  p.notifica({ iguales: !!p.op.iguales, fit: true });
}

/** Back to the home window. */
export function restablece(p: Vivo): void {
  p.cfg.onCasa?.();
  p.v = { ...p.casa.v };
  p.quien = 'medida';
  p.entera = p.casa.entera ? p.v : null;
  p.op.iguales = p.casa.iguales;
  ajustaIguales(p);
  pide(p);
  p.sincroniza();
  p.notifica({ iguales: p.casa.iguales, reset: true });
}

/** The window with the bounds that are given; null, which stored records make of what is no number, counts as missing. */
export function completa(v: Ventana, cambios: Partial<Ventana>): Ventana {
  const nueva = { ...v };
  for (const lado of ['x0', 'x1', 'y0', 'y1'] as const) nueva[lado] = cambios[lado] ?? v[lado];
  return nueva;
}

export function ponCasa(p: Vivo, v: Partial<Ventana>, iguales?: boolean, entera = false): void {
  const casa = completa(p.casa.v, v ?? {});
  if (esSana(casa)) Object.assign(p.casa, { v: casa, entera });
  if (iguales !== undefined) p.casa.iguales = iguales;
}

export function muestra(p: Vivo, v: Ventana, { entera, casa, iguales, avisa, quien = 'medida' }: Muestra = {}): void {
  if (casa) {
    ponCasa(p, v, iguales, entera);
    // in a drawing of another scale names look for their places anew
    p.memoria = {};
  }
  if (iguales !== undefined) p.op.iguales = iguales;
  if (ponVista(p, completa(p.v, v), quien)) p.entera = entera ? p.v : null;
  ajustaIguales(p);
  if (iguales !== undefined) p.sincroniza();
  if (avisa) p.notifica({ fit: true });
}

export function selecciona(p: Vivo, id: string | null): void {
  p.sel = id;
  pide(p);
  p.muestraPaleta(id !== null);
}

export function ponModo(p: Vivo, modo: ModoPlano): void {
  const deja = p.modo === 'select' && modo !== 'select' && p.sel !== null;
  p.modo = modo;
  if (deja) {
    p.sel = null;
    pide(p);
    p.repintaPaleta();
  }
  p.sincroniza();
  p.cfg.onMode?.(modo);
}

/** Options that the user changed with a button. */
export function tocaOpciones(p: Vivo, tocado: Partial<OpcionesPlano>): void {
  Object.assign(p.op, tocado);
  p.sincroniza();
  pide(p);
  p.cfg.onOpts?.(tocado);
}

export const extraIguales = (p: Vivo): ExtraVista => ({ iguales: !!p.op.iguales });
