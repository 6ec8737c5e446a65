import type { AlgunTrazo, Trazo } from '../../core/ajenos';
import { conocido } from '../../math/dibujo/trazos';

const NOMBRES: Readonly<Record<Trazo['t'], string>> = {
  trazo: 'trazo a mano',
  seg: 'segmento',
  poli: 'figura',
  solido: 'sólido',
  elipse: 'elipse',
  circ: 'círculo',
  arco: 'arco',
  emoji: 'dibujo',
  texto: 'texto',
  grupo: 'grupo',
};

/** The texts on a drawing, those of its groups too. */
const textos = (trazos: readonly AlgunTrazo[]): string[] =>
  trazos.filter(conocido).flatMap((t) => {
    if (t.t === 'grupo') return textos(t.hijos);
    if (t.t === 'emoji') return [t.ch];
    return t.t === 'texto' ? [t.txt] : [];
  });

function nombreDe(t: Trazo): string {
  if (t.t === 'grupo' && t.nom) return t.nom;
  return t.t === 'poli' && t.fig ? t.fig.k : NOMBRES[t.t];
}

/** A drawing for who cannot see it: what its strokes are, and what is written on it. */
export function enPalabras(trazos: readonly AlgunTrazo[]): string {
  const cuantos = new Map<string, number>();
  for (const t of trazos.filter(conocido)) {
    if (t.t === 'texto' || t.t === 'emoji') continue;
    const nombre = nombreDe(t);
    cuantos.set(nombre, (cuantos.get(nombre) ?? 0) + 1);
  }
  const figuras = [...cuantos].map(([nombre, n]) => (n > 1 ? `${nombre}: ${n}` : nombre));
  const escrito = textos(trazos);
  return ['Dibujo', figuras.join(', '), escrito.length > 0 && `Dice: ${escrito.join(', ')}`].filter(Boolean).join('. ');
}
