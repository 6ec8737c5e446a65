import { isUnit } from '../../core/unidades/registro';
import { RANGO } from './corrientes';

/** The letters being typed where a unit may stand. */
export interface Escrito {
  txt: string;
  /** How many characters they take before the caret. */
  n: number;
  /** Inside a roman group that is still open. */
  enRedonda: boolean;
  /** In a fraction of units, or behind the slash of one. */
  enFraccion?: true;
  /** The number written before, where there is one. */
  num: number | null;
}

const DECIMAL = String.raw`\d+(?:(?:[.,]|\{,\})\d+)?`;
/** A number, also as 3·10⁸, that is no index and no part of a name. */
const NUMERO = String.raw`(?:(?<=\\(?!frac|sqrt)[a-zA-Z]+)|(?<![\w.,_^}]))(${DECIMAL})(?:\\cdot\s?10\^(\{-?\d+\}|\d))?`;
const HUECO = String.raw`(?:\s|\\[,;: ])*`;
const LETRAS = '([A-Za-zΩμµ°]{1,10})';
const REDONDA = String.raw`\\mathrm\{`;
const UNIDAD = String.raw`(${REDONDA})?([A-Za-zΩμµ°]{1,12})\}?`;

const patron = (...trozos: string[]): RegExp => new RegExp(`${trozos.join('')}$`);

const EN_REDONDA = patron(NUMERO, HUECO, REDONDA, LETRAS);
const COLA = patron(NUMERO, HUECO, LETRAS);
const DENOMINADOR = patron(
  String.raw`\\frac\s*\{`,
  `(?:(${DECIMAL})${HUECO})?`,
  UNIDAD,
  String.raw`\s*\}\s*\{`,
  LETRAS,
);
const NUMERO_DELANTE = patron(String.raw`${DECIMAL}${HUECO}(?:\\cdot\s*)?`);
const NUMERADOR = patron(NUMERO, HUECO, String.raw`(?:\\cdot\s*)?\\frac\s*\{`, HUECO, `(?:${REDONDA})?`, LETRAS);
const DIVISOR = patron(`(?:(${DECIMAL})${HUECO})?`, UNIDAD, String.raw`\s*/\s*(?:${REDONDA})?`, LETRAS);

const numeroDe = (decimal: string, potencia?: string): number =>
  Number(`${decimal.replace(/\{?,\}?/, '.')}e${potencia?.replace(/[{}]/g, '') ?? 0}`);

/** Letters in an exponent or an index are no units. */
function enIndice(tex: string): boolean {
  let cerradas = 0;
  for (let i = tex.length - 1; i > 0; i--) {
    if (tex[i] === '}') cerradas++;
    else if (tex[i] === '{' && cerradas-- === 0) {
      if (/[_^]/.test(tex[i - 1]!)) return true;
      cerradas = 0;
    }
  }
  return false;
}

/** What is being typed at the caret, from the LaTeX before it; null where no unit is expected. */
export function loQueEscribe(prefijo: string): Escrito | null {
  const tex = prefijo.slice(-200);
  if (!/[A-Za-zΩμµ°]$/.test(tex) || enIndice(tex)) return null;
  const hecho = (txt: string, num: number | null, donde: Partial<Escrito> = {}): Escrito => ({
    txt,
    n: txt.length,
    enRedonda: false,
    num,
    ...donde,
  });
  const redonda = EN_REDONDA.exec(tex);
  if (redonda) return hecho(redonda[3]!, numeroDe(redonda[1]!, redonda[2]), { enRedonda: true });
  const cola = COLA.exec(tex);
  if (cola) return hecho(cola[3]!, numeroDe(cola[1]!, cola[2]));
  const denominador = DENOMINADOR.exec(tex);
  if (denominador) {
    const [todo, numero, enRedonda, unidad, letras] = denominador;
    const delante = NUMERO_DELANTE.test(tex.slice(0, -todo.length));
    if ((enRedonda || delante || (numero && RANGO.has(unidad!))) && isUnit(unidad!)) {
      return hecho(letras!, null, { enFraccion: true });
    }
  }
  const numerador = NUMERADOR.exec(tex);
  if (numerador) return hecho(numerador[3]!, numeroDe(numerador[1]!, numerador[2]), { enFraccion: true });
  const divisor = DIVISOR.exec(tex);
  if (divisor && (divisor[1] || divisor[2]) && isUnit(divisor[3]!)) {
    return hecho(divisor[4]!, null, { enFraccion: true });
  }
  return null;
}
