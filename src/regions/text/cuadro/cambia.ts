import type { Cuadro, FormaCuadro } from '../../../core/ajenos';
import { mismosDatos } from '../../../kits/comun';
import { Cuadros } from '../../../math/textos/cuadros';
import type { TextRegion } from '../region';

/** Entries without a value take the one that was there away. */
export interface CambioCuadro {
  [clave: string]: unknown;
  colores?: Partial<Record<keyof NonNullable<Cuadro['colores']>, string | null>> | null;
  forma?: Partial<Record<keyof FormaCuadro, string | number | null>> | null;
}

/** Puts a box round the text, or another in its place. */
export function ponCuadro(r: TextRegion, nuevo: object, etiqueta?: string): void {
  const cuadro = Cuadros.sanea(nuevo);
  if (!cuadro) return;
  // what was typed before is a step of its own
  r.commitNow();
  const style = Cuadros.sinCompat(r.style);
  const parche = mismosDatos(style, r.style) ? { cuadro } : { cuadro, style };
  r.commit(parche, etiqueta ?? (r.cuadro ? 'Cambiar el cuadro' : 'Convertir en cuadro'));
}

/** One record over another; what is null or empty goes. */
function mezcla(antes: object | undefined, cambio: object): object {
  const pares = Object.entries({ ...antes, ...cambio });
  return Object.fromEntries(pares.filter(([, v]) => v !== null && v !== undefined && v !== ''));
}

/** Changes some entries of the box. */
export function cambiaCuadro(r: TextRegion, cambio: CambioCuadro, etiqueta = 'Cambiar el cuadro'): void {
  const { cuadro } = r;
  if (!cuadro) return;
  const deDentro = (['colores', 'forma'] as const).flatMap((clave) =>
    cambio[clave] ? [[clave, mezcla(cuadro[clave], cambio[clave])]] : [],
  );
  const nuevo = Cuadros.sanea(mezcla(cuadro, { ...cambio, ...Object.fromEntries(deDentro) }));
  if (!nuevo || mismosDatos(nuevo, cuadro)) return;
  r.commitNow();
  r.commit({ cuadro: nuevo }, etiqueta);
}

/** Takes the box away; the text stays. An empty one is left again, since nothing would show it. */
export function quitaCuadro(r: TextRegion): void {
  if (!r.cuadro) return;
  r.commitNow();
  r.commit({ cuadro: undefined }, 'Quitar el cuadro');
  if (!r.cuerpo.textContent) r.focus();
}
