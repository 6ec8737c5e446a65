import type { LabRegion } from '../region';
import type { PestanaLab, Plano, ResultadoLab, Ventana } from '../tipos';
import { conIguales } from './opciones';
import { vistaAlHueco } from './ventana';

/** The window that a plane took last from a result, and the key that came with it. */
export interface Tomada {
  vista: Ventana;
  clave: string | null;
}

/** How far a drawing may reach beyond its window: authors leave it some air. And how small it may get in it. */
const [SOBRA, POCO] = [0.05, 0.5];

const ancho = (v: Ventana): number => v.x1 - v.x0;
const alto = (v: Ventana): number => v.y1 - v.y0;

function cabe(v: Ventana, en: Ventana): boolean {
  const [dx, dy] = [SOBRA * ancho(en), SOBRA * alto(en)];
  return v.x0 >= en.x0 - dx && v.x1 <= en.x1 + dx && v.y0 >= en.y0 - dy && v.y1 <= en.y1 + dy;
}

/** Whether what fills `nueva` is lost, or lost in the distance, where `vieja` is shown. */
function seSale(vieja: Ventana, nueva: Ventana, p: PestanaLab, host: HTMLElement): boolean {
  const [en, v] = [vistaAlHueco(vieja, p, host), vistaAlHueco(nueva, p, host)];
  return !cabe(nueva, en) || ancho(v) < POCO * ancho(en) || alto(v) < POCO * alto(en);
}

/**
 * Gives a plane the window of a result when the one that it took before no longer serves; where the result has a key, when
 * that is another. Answers what the plane has taken now. `quieta`: the user chose the window.
 */
export function sigueVista(
  plano: Plano,
  host: HTMLElement,
  res: ResultadoLab,
  p: PestanaLab,
  antes: Tomada | null,
  quieta: boolean,
): Tomada | null {
  const { vista, claveVista } = res;
  const clave = claveVista === undefined ? null : String(claveVista);
  if (!vista) return antes && { ...antes, clave: clave ?? antes.clave };
  const nueva = { vista, clave };
  // from here on the user's window is the measure
  if (quieta) return nueva;
  if (antes && (clave === null ? !seSale(antes.vista, vista, p, host) : clave === antes.clave)) return antes;
  plano.setView(vistaAlHueco(vista, p, host), true);
  plano.setHome(vista, p.iguales !== false);
  return nueva;
}

/** Lets the planes of a laboratory follow its last result. Under a hand that drags something they stand still. */
export function siguenVistas(lab: LabRegion, res: ResultadoLab = lab._res ?? {}): void {
  const { plano, _grande: G } = lab;
  const p = conIguales(lab.pestanaActual(), res);
  const host = lab.ui?.host;
  if (plano && host && !(lab._arrastrando && lab.tomada)) {
    lab.tomada = sigueVista(plano, host, res, p, lab.tomada, lab._vistaTocada);
  }
  if (G?.plano && !lab._arrastrando) G.tomada = sigueVista(G.plano, G.host, res, p, G.tomada, G.tocada);
}
