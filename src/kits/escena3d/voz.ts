/*
 * Puts a scene into Spanish words: the host's own text or the names of its objects, followed by
 * the view.
 */
import { candidatosPaleta } from './entradas';
import type { Vivo3D } from './vivo';

const MAX_NOMBRES = 8;

/** Where the scene is seen from, in words. */
function desde(s: Vivo3D): string {
  // Rounding may reach 360, which the remainder turns into 0: 359.7 is told as 0.
  const { azimut, elevacion, tipo } = s.cam.vista();
  const angulos = `vista a ${Math.round(azimut) % 360} grados, ${Math.round(elevacion)} de altura`;
  return `${angulos}, ${tipo === 'ortografica' ? 'proyección paralela' : 'en perspectiva'}`;
}

/** What a scene shows, for who cannot see it. */
export function escenaEnPalabras(s: Vivo3D, soloVista = false): string {
  if (soloVista) return desde(s);
  if (s.cfg.dice) return `${s.cfg.dice()}; ${desde(s)}`;
  const nombres = candidatosPaleta(s.objs.map((o) => ({ ...o, seleccionable: true }))).map((e) => e.nombre);
  const dichos = nombres.slice(0, MAX_NOMBRES);
  // Eleven names become eight and "y 3 más".
  if (nombres.length > dichos.length) dichos.push(`y ${nombres.length - dichos.length} más`);
  return `Escena en el espacio. ${dichos.join(', ') || 'Vacía'}; ${desde(s)}`;
}
