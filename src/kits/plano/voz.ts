/*
 * Puts a plane into one line of Spanish text. The title comes first, then the host's own
 * description or a list gathered from the visible objects, then the ranges of both axes and, where
 * there are handles, how to move them by keyboard. It only reads the state, so the text is as
 * current as the moment of the call.
 */
import { claveDe } from '../paleta/entradas';
import { hayMangos } from './gestos/puntos';
import { numeroEje, pasoDeLectura } from './numeros';
import { nombreDeClase } from './pinta/estilo';
import type { ClaseObjeto, Ventana } from './tipos';
import { estiloEn, type Vivo } from './vivo';

const tramo = (a: number, b: number): string => {
  // Both ends share one step, ten times the reading step of the span.
  const paso = pasoDeLectura(b - a) * 10;
  return `de ${numeroEje(a, paso)} a ${numeroEje(b, paso)}`;
};

export const vistaEnPalabras = ({ x0, x1, y0, y1 }: Ventana): string => `x ${tramo(x0, x1)}, y ${tramo(y0, y1)}`;

const MAX_NOMBRES = 8;

/** What a plane shows, for who cannot see it: the named things by name, the others counted by their kind. */
export function planoEnPalabras(p: Vivo): string {
  const nombres = new Set<string>();
  const sinNombre = new Map<ClaseObjeto, Set<unknown>>();
  for (const o of p.objs) {
    const e = estiloEn(p, o);
    if (!e.visible || e.alpha === 0) continue;
    const nombre = o.nombre || (o.tipo === 'texto' ? o.txt : '');
    if (nombre) nombres.add(nombre);
    else if (o.tipo !== 'texto') {
      // Objects with the same key count once; one without a key counts as itself.
      const grupos = sinNombre.get(o.tipo) ?? new Set();
      sinNombre.set(o.tipo, grupos.add(claveDe(o) ?? o));
    }
  }
  const dichos = [...nombres].slice(0, MAX_NOMBRES);
  // Eleven names give eight and "y 3 más"; the counts by kind come after and are not limited.
  if (nombres.size > dichos.length) dichos.push(`y ${nombres.size - dichos.length} más`);
  for (const [tipo, grupos] of sinNombre) dichos.push(`${nombreDeClase(tipo).toLowerCase()}: ${grupos.size}`);
  const titulo = p.cfg.nombre || p.op.titulo || 'Plano';
  const mueve = hayMangos(p) ? ' Intro toma sus puntos y las flechas los mueven.' : '';
  return `${titulo}. ${p.cfg.dice?.() || dichos.join(', ') || 'Vacío'}. ${vistaEnPalabras(p.v)}.${mueve}`;
}
