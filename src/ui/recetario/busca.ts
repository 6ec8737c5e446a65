import { type Receta, RecetarioDatos } from '../../datos/recetario';
import { pela } from '../../kits/dom';

const areas = new Map(RecetarioDatos.areas.map(({ id, t }) => [id, t]));
export const nombreArea = (id: string): string => areas.get(id) ?? '';

const buscado = RecetarioDatos.recetas.map((receta) => ({
  receta,
  titulo: pela(receta.t),
  texto: pela([receta.t, receta.d, receta.hoja, receta.py, nombreArea(receta.area)].join(' ')),
}));

/** The recipes that hold every word, those with more of them in their title first. */
export function buscar(q: string, area?: string | null): Receta[] {
  const palabras = pela(q).split(/\s+/).filter(Boolean);
  const enTitulo = (titulo: string): number => palabras.filter((p) => titulo.includes(p)).length;
  return buscado
    .filter(({ receta, texto }) => (!area || receta.area === area) && palabras.every((p) => texto.includes(p)))
    .sort((a, b) => enTitulo(b.titulo) - enTitulo(a.titulo))
    .map(({ receta }) => receta);
}

/** A cell's code with a recipe under what it already has. */
export function textoEnCelda(codigo: string, receta: string): string {
  const antes = codigo.trimEnd();
  return antes ? `${antes}\n\n${receta}` : receta;
}
