import type { Bloque } from '../../core/documento/contenido';

type Formula = Extract<Bloque, { es: 'formula' }>;

const COLA = /\s*(?:=|\\(?:to|rightarrow)(?![a-zA-Z]))\s*$/;
const FLECHA = /\\(?:to|rightarrow)\s*$/;
const junta = (a: string, signo: string, b: string): string => (a.trim() ? `${a}${signo}${b}` : b);

/** What was asked, followed by its result and by what the algebra engine answered, each made by `limpia`. */
export function conRespuesta({ tex, da, responde }: Formula, limpia: (latex: string) => string): string {
  let todo = limpia(tex);
  // 20 °C → 293,15 K
  const signo = FLECHA.test(todo) ? ' ' : ' = ';
  if (da) todo = junta(todo.replace(/=\s*$/, '').trimEnd(), signo, limpia(da));
  if (responde) todo = junta(todo.replace(COLA, ''), ' \\to ', limpia(responde));
  return todo;
}
