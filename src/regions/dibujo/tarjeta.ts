/*
 * Describes the drawing to the rest of the program: its icon, its ribbon entry and the words it is
 * searched by.
 */
import type { Tarjeta } from '../../core/documento';

/** The labels of a drawing, which people look for. */
function textos(trazos: unknown): string[] {
  // Guards the recursion too: a group whose children are no list adds just its own name.
  if (!Array.isArray(trazos)) return [];
  return trazos.flatMap((t): string[] =>
    t?.t === 'texto' ? [String(t.txt)] : t?.t === 'grupo' ? [String(t.nom ?? ''), ...textos(t.hijos)] : [],
  );
}

export const tarjeta: Tarjeta = {
  nombre: 'dibujo',
  icono: 'fa-solid fa-pen-nib',
  cinta: [
    {
      grupo: 'Dibujo y medios',
      orden: 10,
      svg: 'dibujo',
      label: 'Dibujo',
      title: 'Un papel para dibujar a mano, con figuras y piezas',
      alias: 'pintar trazos lápiz',
    },
  ],
  dice: ({ trazos }) => ['dibujo', `dibujo ${textos(trazos).join(' ')}`],
};
