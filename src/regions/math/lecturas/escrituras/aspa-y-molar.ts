import { isQuantity } from '../../../../core/evaluador/valores';
import type { EstadoFormula } from '../../vista';
import type { Duda } from '../lecturas';

const ASPA = /(?<=[\d})]|\\rbrac[ek] ?)x(?=(?:\\,)?\d|\\left)/g;

/** «2x3 =» and «2 x (3+1) =» as the products that they are in class, when the names x3 and x have no value. */
export function conAspa(latex: string, sinValor: string | null): string | null {
  if (!/^x\d*$/.test(sinValor ?? '') || !/=\s*$/.test(latex)) return null;
  const producto = latex.replace(ASPA, '\\times ');
  return producto === latex || /(?<![a-zA-Z])x/.test(producto) ? null : producto;
}

/** «3 x a», as a product of two. */
export function aspaAnteLetra({ latex, lastResult, conAspa }: EstadoFormula): Duda | null {
  const [escrito, n, a] =
    conAspa && isQuantity(lastResult?.value)
      ? (/((?:\d|\{,\})+|(?<![a-zA-Z\\])[a-zA-Z])x([a-wyz])(?![a-zA-Z])/.exec(latex) ?? [])
      : [];
  if (!escrito) return null;
  const otra = {
    boton: `Es ${n!.replace('{,}', ',')}·${a}`,
    latex: latex.replace(escrito, `${n}\\cdot ${a}`),
    ayuda: 'Cambia la «x» por el signo de multiplicar',
  };
  return { aviso: 'La «x» se leyó como la letra, con su valor.', aLaVista: true, otra };
}

/** «0,5 M» as 0,5 mol/L, where a term ends behind the letter. */
export function enMolesPorLitro(latex: string): string | null {
  const otro = latex.replace(
    /(?<=\d|\\,)(?:\\,|\s)*M(?=\s*(?:=\s*)?$|[+\-)}]|\\right|\\cdot\s*\d)/g,
    (m, en: number) => (/[\d.}](?:\\,)*$/.test(latex.slice(0, en)) ? '\\,\\mathrm{mol/L}' : m),
  );
  // in 0,1 M·20 mL = 0,25 M·V one letter means one thing
  return otro === latex ? null : otro.replace(/(?<=\d)(?:\\,|\s)*M(?=\s*(?:=|\\cdot))/g, '\\,\\mathrm{mol/L}');
}
