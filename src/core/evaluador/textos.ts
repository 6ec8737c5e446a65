import { EvalError } from '../comun/errores';
import type { Manejador } from './despacho';
import { Texto } from './valores';

export const SIN_TEXTOS =
  'En una fórmula no se escriben textos. Ponle nombre en un programa: dia, con el bloque «devolver "lunes"». Aquí escribe ese nombre.';

/** A text between quotes is something for a program, and nothing to calculate with. */
export const textoEscrito: Manejador<'texto'> = (nodo, _, { depth, textoEn }) => {
  if (depth !== textoEn) throw new EvalError(SIN_TEXTOS, nodo);
  return new Texto(nodo.texto);
};
