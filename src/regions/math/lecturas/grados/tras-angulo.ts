import type { Otra } from '../lecturas';

const GRADO = String.raw`(?:\\degree\s*|\^(?:\{\\circ\}|\\circ\s*))`;
/** A function's parentheses with an angle in degrees and a plain number behind it; the sum may only go on. */
const SUMA = new RegExp(
  String.raw`(\\(?:sin|cos|tan|cot|sec|csc)|\\operatorname\{(?:\\mathrm\{)?(?:sen|tg|ctg|cotg|cosec)\}{1,2})` +
    String.raw`\\left\(((?:(?!\\left|\\right)[\s\S])*${GRADO})([+-])(\d+(?:\{,\}\d+)?)\\right\)(?=\s*(?:$|[=+-]|\\rightarrow))`,
);

/** «sen(30° + 1)» as sen(30°) + 1: the keys of the screen write the parentheses, and the sum went on inside them. */
export function trasElAngulo(latex: string): Otra | null {
  const m = SUMA.exec(latex);
  if (!m) return null;
  const [todo, funcion, angulo, signo, numero] = m as unknown as [string, string, string, string, string];
  const fuera = `${funcion}\\left(${angulo}\\right)${signo}${numero}`;
  const nombre =
    /sen|tg|ctg|cotg|cosec/.exec(funcion)?.[0] ?? { sin: 'sen', tan: 'tg' }[funcion.slice(1)] ?? funcion.slice(1);
  const dicho = /^\d+(?:\{,\}\d+)?\\?\D*$/.test(angulo)
    ? `${nombre} ${/^[\d{},]+/.exec(angulo)![0].replace('{,}', ',')}°`
    : `${nombre}(…)`;
  return {
    boton: `${dicho} ${signo === '-' ? '−' : '+'} ${numero.replace('{,}', ',')}`,
    latex: `${latex.slice(0, m.index)}${fuera}${latex.slice(m.index + todo.length)}`,
    ayuda: 'Deja el número fuera del paréntesis',
  };
}
