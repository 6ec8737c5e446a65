import { queToma } from '../../../core/evaluador/funciones/toma';
import { esComaDecimal, type Lugar, lugarEn, multiplica, tomaDatos } from '../../../kits/coma-decimal';

// a name is looked at from its first letter only: else a long word would be read once for each of them
const SIGNO = /(?:(?=[\p{L}_])(?<![\p{L}_]\d*)([\p{L}_][\p{L}\d_]*)\s*)?\(|[[{]|[)\]}]|;|(?<=\d),(?=\d)/gu;
/** Names that multiply what stands in the parentheses. */
const FACTOR = /^(?:pi|π)$/;

/** Where the parentheses open that have a separator of their own: «max(1,5; 2,5)», «max(1,5, 2,5)». */
function conSeparador(texto: string, separador: RegExp): ReadonlySet<number> {
  const hallados = new Set<number>();
  if (!separador.test(texto)) return hallados;
  const abiertos: number[] = [];
  for (const { 0: signo, index } of texto.matchAll(new RegExp(`[()[\\]{}]|${separador.source}`, 'g'))) {
    if (/[;,]/.test(signo)) hallados.add(abiertos.at(-1) ?? -1);
    else if ('([{'.includes(signo)) abiertos.push(index);
    else abiertos.pop();
  }
  return hallados;
}

const lugarDe = (signo: string, nombre: string | undefined, esFactor: (nombre: string) => boolean): Lugar => {
  if (signo.endsWith('(') && (!nombre || FACTOR.test(nombre) || esFactor(nombre))) return 'suelto';
  return nombre ? lugarEn(queToma(nombre)) : 'lista';
};

/** What stands between the parentheses that open at a place. */
function dentroDe(texto: string, abre: number): string {
  let hondura = 0;
  for (let i = abre; i < texto.length; i++) {
    if (texto[i] === '(') hondura++;
    else if (texto[i] === ')' && --hondura === 0) return texto.slice(abre + 1, i);
  }
  return texto.slice(abre + 1);
}

const IGUAL = /(?<![:<>])=(?=.*\S)/;

const UNO = String.raw`[+\-−]?\d+(?:[.,]\d+)?`;
/** The last value of «percentil(5 7 8; 90)» is none of the data. */
const CON_BLANCOS = new RegExp(String.raw`(?<![\p{L}\d_])(\p{L}+)\(\s*${UNO}(?:\s+${UNO})+\s*(;\s*${UNO}\s*)?\)`, 'gu');
/** «media(12 500 13 200)» has two values or four. */
const MILES = /(?<![\d.,])[1-9]\d?\s\d{3}(?!\d)/;

/** «media(5,5 7 8)»: a blank parts data, as in formulas. Every sign stays in its place. */
const conDatos = (texto: string): string =>
  texto.replace(CON_BLANCOS, (todo, nombre: string, ultimo?: string) => {
    const toma = queToma(nombre);
    const caben = tomaDatos(toma) && !MILES.test(todo) && (!ultimo || toma?.minimo === 2);
    return caben ? todo.replace(/(?<=\d)\s(?=\s*[+\-−\d])/g, ';') : todo;
  });

/** «2,5 x 3»: between two numbers, with its blanks, it is the sign of the product. */
const ASPA = /(?<=\d\s+)x(?=\s+\d)/g;

/** What a reader knows of the names in a text. */
export interface Nombres {
  esFuncion?(nombre: string): boolean;
  /** A letter with a value, or the reader's own one: it multiplies parentheses. */
  esValor?(nombre: string): boolean;
}

/** The expression with decimal points: as in formulas, «0,5x» has a decimal comma wherever no list is possible. */
export function comaDecimal(escrito: string, { esFuncion, esValor }: Nombres = {}): string {
  const texto = conDatos(escrito.replace(ASPA, '×'));
  const abiertos: Lugar[] = ['suelto'];
  const partidos = conSeparador(texto, /;/);
  const holgados = conSeparador(texto, /,\s/);
  return texto.replace(SIGNO, (signo, nombre: string | undefined, donde: number) => {
    if (signo === ',') {
      return esComaDecimal(texto.slice(0, donde), texto.slice(donde), abiertos.at(-1)!) ? '.' : ',';
    }
    if (signo === ';') return abiertos.at(-1) === 'partido' ? ',' : signo;
    if (!/[)\]}]/.test(signo)) {
      const abre = donde + signo.length - 1;
      const suyo = lugarDe(signo, nombre, (n) => {
        if (queToma(n) || esFuncion?.(n)) return false;
        return esValor?.(n) || multiplica(n, dentroDe(texto, abre), IGUAL.test(texto));
      });
      if (nombre && partidos.has(abre)) abiertos.push('partido');
      else if (suyo === 'suelto' || partidos.has(abre) || !holgados.has(abre) || queToma(nombre ?? '')?.enteros) {
        abiertos.push(suyo);
      } else abiertos.push('holgado');
    } else if (abiertos.length > 1) abiertos.pop();
    return signo;
  });
}
