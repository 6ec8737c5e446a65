import { isUnit } from '../../../../core/unidades/lee';
import { formulaEscrita } from '../../../../math/formulas/texto-llano/escrita';
import type { Duda } from '../lecturas';

const LADO =
  /^(\s*)\\frac\s*(?:([a-zA-Z])|\{([a-zA-Z])\})\s*(?:(\d)|\{((?:\d|\{,\})+)\})(?:\\,|\s)*([a-zA-Z]{1,3})(\s*(?:\\(?:to|rightarrow)\s*)?)$/;

/** «x/3 h = 80 km/h», «b/4 cm = 6 cm/3 cm»: the other side tells that the unit stands below with its number. */
export function unidadFuera(latex: string): Duda | null {
  const lados = latex.split('=');
  if (lados.length !== 2) return null;
  for (const [i, lado] of lados.entries()) {
    const [, antes, x1, x2, n1, n2, unidad = '', detras] = LADO.exec(lado) ?? [];
    if (!isUnit(unidad)) continue;
    const debajo = new RegExp(
      String.raw`\\frac\{(?:[^{}]|\{,\})*\d(?:[^{}]|\{,\})*\}\{?(?:(?:[^{}]|\{,\})*[^a-zA-Z{}])?${unidad}\}?(?![a-zA-Z])`,
    );
    if (!debajo.test(lados[1 - i]!)) continue;
    const [x, n] = [x1 ?? x2!, n1 ?? n2!];
    const medida = `${n.replace('{,}', ',')} ${unidad}`;
    return {
      aviso: `En «${x}/${medida}» la unidad quedó fuera de la fracción, como está dibujado.`,
      aLaVista: true,
      otra: {
        boton: `Es ${x}/(${medida})`,
        latex: lados.with(i, `${antes}\\frac{${x}}{${n}\\,\\mathrm{${unidad}}}${detras}`).join('='),
        ayuda: 'Pone la unidad debajo, con su número',
      },
    };
  }
  return null;
}

/** A part that has a name: «1/2 kg», «3/4 L». */
const esParte = (arriba: string, abajo: string): boolean =>
  Number(arriba) < Number(abajo) && /^(?:[2-9]|10|100|1000)$/.test(abajo);

const N = String.raw`(\d|\{(?:\d|\{,\}|\.)+\})`;
const PARTE_DE_UNIDAD = new RegExp(
  String.raw`\\frac${N}${N}(?:\\,)*([a-zA-Z]+|\\mathrm\{[a-zA-Z]+\})((?:\^(?:\d|\{-?\d+\}))?)(?![a-zA-Z_(]|\\left|\s*\\,[a-zA-Z])`,
  'g',
);

/**
 * «1/20 cm − 1/30 cm», «100/2,5 min»: parts of a unit, or numbers divided by quantities. Null where nobody doubts it.
 * `letras`: names that are no units, as the C of F(C) := 9/5 C + 32.
 */
export function comoDivisor(latex: string, letras: readonly string[] = []): Duda | null {
  let primera: string[] | undefined;
  const otro = latex.replace(PARTE_DE_UNIDAD, (escrito, ...partes: string[]) => {
    const [arriba, abajo, nombre, potencia] = partes.slice(0, 4).map((t) => t.replace(/^(?:\\mathrm)?\{(.*)\}$/, '$1'));
    if (!isUnit(nombre!) || letras.includes(nombre!) || esParte(arriba!, abajo!)) return escrito;
    primera ??= [arriba!, abajo!, nombre! + potencia].map((t) => formulaEscrita(t));
    return `\\frac{${arriba}}{${abajo}\\,${partes[2]}${partes[3]}}`;
  });
  if (!primera) return null;
  const [a, b, u] = primera;
  return {
    aviso: `«${a}/${b} ${u}» se leyó como (${a}/${b}) ${u}.`,
    otra: { boton: `Es ${a}/(${b} ${u})`, latex: otro, ayuda: 'Pone la unidad debajo de la raya, con su número' },
  };
}
