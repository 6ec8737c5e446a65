import { cajaDe, ensancha } from '../../../kits/plano/vista';
import type { LabRegion } from '../region';
import type { Plano, ResultadoLab, Ventana } from '../tipos';
import { seEncuadra } from './ventana';

/** The window that a plane took last from a result, and the key and the scales that came with it. */
export interface Tomada {
  vista: Ventana;
  clave: string | null;
  iguales?: boolean | undefined;
}

/** How far a drawing may reach beyond its window: authors leave it some air. And how small it may get in it. */
const [SOBRA, POCO] = [0.05, 0.5];

const ancho = (v: Ventana): number => v.x1 - v.x0;
const alto = (v: Ventana): number => v.y1 - v.y0;

function cabe(v: Ventana, en: Ventana): boolean {
  const [dx, dy] = [SOBRA * ancho(en), SOBRA * alto(en)];
  return v.x0 >= en.x0 - dx && v.x1 <= en.x1 + dx && v.y0 >= en.y0 - dy && v.y1 <= en.y1 + dy;
}

/** A window as a plane shows it, with room to spare where its scales are equal. */
function enPlano(v: Ventana, plano: Plano): Ventana {
  const { clientWidth, clientHeight } = plano.el;
  const { iguales, reglas } = plano.getOpts();
  return iguales && clientWidth > 0 ? ensancha(v, cajaDe(clientWidth, clientHeight, reglas)) : v;
}

/** Whether what fills `nueva` is lost, or lost in the distance, where `vieja` is shown. */
function seSale(vieja: Ventana, nueva: Ventana, plano: Plano): boolean {
  const [en, v] = [enPlano(vieja, plano), enPlano(nueva, plano)];
  return !cabe(nueva, en) || ancho(v) < POCO * ancho(en) || alto(v) < POCO * alto(en);
}

/** Shows a window of a result, which is the plane's home from now on. */
function toma(plano: Plano, vista: Ventana, clave: string | null, iguales?: boolean): Tomada {
  plano.muestra(vista, { entera: true, casa: true, iguales: plano.getOpts().iguales });
  return { vista, clave, iguales };
}

/**
 * Gives a plane the window of a result when the one that it took before no longer serves; where the result has a key, when
 * that is another. Answers what the plane has taken now.
 */
function sigue(plano: Plano, { vista, claveVista, iguales }: ResultadoLab, antes: Tomada | null): Tomada | null {
  const clave = claveVista === undefined ? null : String(claveVista);
  if (!vista) return antes && { ...antes, clave: clave ?? antes.clave };
  // the window that the user chose stays; the next one that he gives back is measured by what is drawn now
  if (plano.quien() === 'mano') return { vista, clave, iguales };
  const sirve = (t: Tomada): boolean => (clave === null ? !seSale(t.vista, vista, plano) : clave === t.clave);
  if (antes && antes.iguales === iguales && sirve(antes)) return antes;
  return toma(plano, vista, clave, iguales);
}

/**
 * The window of the last result is the plane's home. The one taken before may still have served, with the drawing small
 * in it.
 */
export const tomaUltima = (plano: Plano, { vista, claveVista, iguales }: ResultadoLab, antes: Tomada | null) =>
  vista ? toma(plano, vista, claveVista === undefined ? null : String(claveVista), iguales) : antes;

/**
 * Shows all that is drawn; the result's own window where nothing asks to be framed, and where something moves: only that
 * holds the whole motion.
 */
export function encuadra(plano: Plano, res: ResultadoLab, antes: Tomada | null): Tomada | null {
  if (!(res.anim && res.vista) && plano.getObjects().some(seEncuadra)) {
    plano.fit();
    return antes;
  }
  const tomada = tomaUltima(plano, res, antes);
  plano.reset();
  return tomada;
}

/** Lets the planes of a laboratory follow its last result. Under a hand that drags something they stand still. */
export function siguenVistas(lab: LabRegion, res: ResultadoLab = lab._res ?? {}): void {
  const { plano, _grande: G } = lab;
  if (lab._arrastrando && lab.tomada) return;
  if (plano) lab.tomada = sigue(plano, res, lab.tomada);
  if (G?.plano) G.tomada = sigue(G.plano, res, G.tomada);
}
