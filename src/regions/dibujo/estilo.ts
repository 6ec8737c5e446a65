import type { AlgunTrazo, Linea, Relleno, Trazo } from '../../core/ajenos';
import { conocido, limpiaLista } from '../../math/dibujo/trazos';
import { conNuevos } from './ediciones';
import { fija } from './guarda';
import type { DibujoRegion } from './region';

export type Parche = Partial<Linea & Relleno>;

/** A group hands it on to its children; a key that a kind does not have is lost when it is cleaned. */
function viste(t: AlgunTrazo, parche: Parche, enGrupo = false): AlgunTrazo {
  if (!conocido(t)) return t;
  if (t.t === 'grupo') return { ...t, hijos: t.hijos.map((h) => viste(h, parche, true)) };
  // an arrow's head is of one piece with its shaft
  const maciza = enGrupo && 'relleno' in t && t.relleno === t.c && t.ra === 1;
  const vestido = { ...t, ...(maciza && parche.c ? { relleno: parche.c } : {}), ...parche } as Trazo & Parche;
  // with a broken edge it would be ragged
  if (maciza) vestido.d = t.d;
  // a texture shows only where there is a colour
  if (parche.tex && parche.tex !== 'ninguna' && !vestido.relleno && 'relleno' in t) vestido.relleno = t.c;
  return vestido as Trazo;
}

/** Whom a change of style concerns: the chosen strokes, or all of them. */
const blancos = (r: DibujoRegion): number[] => {
  const elegidos = r.elegidos();
  return elegidos.length > 0 ? elegidos : r.trazos.map((_, i) => i);
};

/** Changes colours, lines and fills. `envivo`: only to be seen, while a slider moves. */
export function cambiaEstilo(r: DibujoRegion, parche: Parche, envivo = false, label = 'Estilo de la figura'): void {
  const indices = blancos(r);
  if (indices.length === 0) return;
  const nuevos = indices.map((i) => viste(r.trazos[i]!, parche));
  const trazos = limpiaLista(conNuevos(r.trazos, indices, nuevos));
  if (envivo) r.muestra(trazos);
  else fija(r, { trazos }, label);
}

/** Whose style the controls show: the first stroke that is no group. */
export function referencia(r: DibujoRegion): Exclude<Trazo, { t: 'grupo' }> | null {
  let t: AlgunTrazo | undefined = r.trazos[blancos(r)[0] ?? -1];
  while (conocido(t) && t.t === 'grupo') t = t.hijos[0];
  return conocido(t) && t.t !== 'grupo' ? t : null;
}
