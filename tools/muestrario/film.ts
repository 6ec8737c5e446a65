import { cuandoSeVea, el, oyentes } from '../../src/kits/dom';
import { GUION } from '../../src/video/guion';
import { construye } from '../../src/video/linea';
import { letras } from '../../src/video/reproductor';
import { dibuja } from '../../src/video/reproductor/pinta';
import { borrador, pendiente } from '../../src/video/reproductor/provisional';
import type { EscenaVideo } from '../../src/video/tipos';

const PARTES = import.meta.glob<{ escenas: readonly EscenaVideo[] }>('../../src/video/escenas-*/index.ts', {
  eager: true,
});

/** A row for each chapter of the film, a frame for each sentence near its end: does the picture say it? */
export async function film(): Promise<HTMLElement> {
  await letras();
  const vida = oyentes();
  const partes = Object.fromEntries(Object.entries(PARTES).map(([ruta, { escenas }], i) => [`${i}${ruta}`, escenas]));
  const linea = construye({ partes, guion: GUION, pendiente, borrador });
  return el(
    'section',
    { class: 'muestra-film' },
    linea.escenas.map((escena, i) => [
      el('h3', null, `${i + 1}. ${escena.ch}`),
      escena.beats.map(({ t, s, d }) => {
        const lienzo = el('canvas', { width: 800, height: 450 });
        const pinta = (): unknown =>
          dibuja(lienzo.getContext('2d')!, linea, escena.inicio + s + 0.85 * d, lienzo.width, lienzo.height);
        cuandoSeVea(lienzo, vida, pinta);
        return el('figure', null, lienzo, el('figcaption', null, t));
      }),
    ]),
  );
}
