import { hoja } from '../../core/evaluador/hoja.prueba';
import { Quantity } from '../../core/unidades/tipos';

/** What the sheet calculates for a text of the engine, or of a task: a road that the engine has no part in. */
export function vale(texto: string, letras: Record<string, number> = {}): number {
  const corre = hoja();
  for (const [letra, valor] of Object.entries(letras)) corre(`${letra} := ${valor}`);
  const { value, error } = corre(`${texto} =`);
  if (!(value instanceof Quantity)) throw new Error(`«${texto}» no da un número: ${error ?? String(value)}`);
  return value.si;
}

/** The slope of an expression in one letter, by central differences. */
export function pendiente(texto: string, letra: string, en: number, letras: Record<string, number> = {}): number {
  const h = 1e-4 * Math.max(1, Math.abs(en));
  return (vale(texto, { ...letras, [letra]: en + h }) - vale(texto, { ...letras, [letra]: en - h })) / (2 * h);
}
