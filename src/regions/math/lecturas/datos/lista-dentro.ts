import { queToma } from '../../../../core/evaluador/funciones/toma';
import { componentes } from './punto';

const CON_NUMEROS = /(?<![a-zA-Z])([a-zA-Z]+)\\left\((-?(?:\d|\{,\}|\.)+(?:,(?:\\,|\s)*-?(?:\d|\{,\}|\.)+)+)\\right\)/;

/** «norma(3, 4)»: the components, which forgot their brackets, and how the vector is read. */
export function conListaDentro(latex: string): { latex: string; vector: string } | null {
  const [todo, nombre, dentro] = CON_NUMEROS.exec(latex) ?? [];
  if (!todo || !queToma(nombre!)?.enLista) return null;
  const valores = componentes(dentro!);
  const lista = `\\left\\lbrack${valores.join(',')}\\right\\rbrack`;
  return {
    latex: latex.replace(todo, `${nombre}\\left(${lista}\\right)`),
    vector: `[${valores.map((v) => v.replace('{,}', ',')).join('; ')}]`,
  };
}
