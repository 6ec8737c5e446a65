import { argumento } from '../../../../math/formulas/latex/lectores';
import { comaEnTexto } from '../../../../math/formulas/texfmt/coma';
import { textoLlano } from '../../a-texto';
import type { Duda } from '../lecturas';
import { corta } from '../otra-lectura';
import { CIFRAS, sinLlaves } from './cociente';
import { sinSobrantes } from './parentesis';

const DE_NUMEROS = new RegExp(String.raw`^(?:${CIFRAS}|\\frac(?:\d|\{${CIFRAS}\})(?:\d|\{${CIFRAS}\}))$`);
/** «b²x», but not «2ax»: the power ended, and what follows may stand behind the root. */
const TRAS_POTENCIA = /^([+-][a-zA-Z\d]\^(?:\d|\{\d+\}))((?:\\[,;]|\s)*(?:\\?[a-zA-Z]).*)$/s;
const ENTRE_NUMERO = /^([+-])\\frac(\w|\{(?:[^{}]|\{[^{}]*\})*\})(\d|\{\d+\})$/;

/** «√3²+4²+1»: behind the squares the arrow leaves only the exponent. */
const TRAS_CUADRADOS = new RegExp(String.raw`^(${CIFRAS}\^2(?:[+-]${CIFRAS}\^2)+)([+-]${CIFRAS})$`);

/** «√x/(x+1)»: of a letter over a bracket that holds it, books take the root alone. */
const SOBRE_SUMA = /^\\frac\{?([a-z])\}?(\{\\left\((?:.*[^a-z\\])?\1(?![a-z_]).*\})$/s;

/** «√a/b» and «√a/|b|», one letter over another. */
const LETRA = String.raw`(?:[a-zA-Z]|\\[a-z]+)(?:_(?:\w|\{\w+\}))?`;
const SOLA = new RegExp(`^${LETRA}$`);
const BAJO_LETRA = new RegExp(String.raw`^(?:${LETRA}|\\left\|${LETRA}\\right\|)$`);

const RAICES: Record<string, string> = { '[3]': '∛', '[4]': '∜' };
const aLaVista = (latex: string): string =>
  comaEnTexto(sinSobrantes(textoLlano(latex)))
    .replaceAll('sqrt(', '√(')
    .replace(/raizn\(([^()]*),([34])\)/g, (_, dentro: string, n: string) => `${RAICES[`[${n}]`]}(${dentro})`)
    .replace(/Abs\((\w+)\)/g, '|$1|');

/** «3·400·10», as in the power of three phases. */
const PRODUCTO = new RegExp(String.raw`^(${CIFRAS})((?:\\(?:cdot|times)\s*${CIFRAS})+)$`);

/** «2·9,8·5», the square of the speed of what falls. */
const DE_CAIDA = /^2\\cdot\s*(?:10\\cdot|(?:.*\\cdot\s*)?9\{,\}81?(?:\\cdot|$))/;

/** What stands above and below the stroke, when there is nothing else. */
function fraccion(latex: string): [arriba: string, abajo: string] | null {
  if (!latex.startsWith('\\frac')) return null;
  const arriba = argumento(latex, 5);
  const abajo = argumento(latex, arriba.fin);
  return abajo.fin === latex.length ? [arriba.txt.trim(), abajo.txt.trim()] : null;
}

const esCuadrado = (n: number): boolean => Number.isInteger(Math.sqrt(n));
const esCubo = (n: number): boolean => Number.isInteger(Math.cbrt(n));

/** «√9+16», «√25−9»: two squares whose sum is one too leave no doubt. */
const sonCatetos = (terminos: readonly string[]): boolean =>
  terminos.length === 2 &&
  terminos.every((t) => esCuadrado(Math.abs(Number(t)))) &&
  esCuadrado(terminos.reduce((suma, t) => suma + Number(t), 0));

/** What else somebody may have meant who typed «√» and these terms without a parenthesis. */
function masCorta(dentro: string): string | null {
  const terminos = corta(dentro, /^[+-]$/).filter(Boolean);
  const [primero = '', ...mas] = terminos;
  const ultimo = mas.at(-1);
  const [, numero, factores] = PRODUCTO.exec(dentro) ?? [];
  if (numero) return DE_CAIDA.test(dentro) ? null : `\\sqrt{${numero}}${factores}`;
  const [, letra, suma] = SOBRE_SUMA.exec(dentro) ?? [];
  if (letra) return `\\frac{\\sqrt{${letra}}}${suma}`;
  const [una, otra] = fraccion(dentro) ?? [];
  if (una && SOLA.test(una) && BAJO_LETRA.test(otra!)) return `\\frac{\\sqrt{${una}}}{${otra}}`;
  if (!ultimo) return null;
  const [, cuadrados, fuera] = TRAS_CUADRADOS.exec(dentro) ?? [];
  if (cuadrados) return `\\sqrt{${cuadrados}}${fuera}`;
  if (sonCatetos(terminos)) return null;
  if (terminos.every((t) => DE_NUMEROS.test(t.replace(/^[+-]/, '')))) return `\\sqrt{${primero}}${mas.join('')}`;
  const antes = [primero, ...mas.slice(0, -1)].join('');
  const [, potencia, factor] = TRAS_POTENCIA.exec(ultimo) ?? [];
  if (potencia) return `\\sqrt{${antes}${potencia}}${factor}`;
  const [, signo, arriba, abajo] = ENTRE_NUMERO.exec(ultimo) ?? [];
  return signo ? `\\frac{\\sqrt{${antes}${signo}${sinLlaves(arriba!)}}}{${sinLlaves(abajo!)}}` : null;
}

const enSuSitio = (latex: string, desde: number, hasta: number, otro: string): string =>
  latex.slice(0, desde) + otro + latex.slice(hasta);

const INDICE = String.raw`((?:\[\d\])?)`;
/**
 * «√9/4» may be the root of the whole fraction, as may be what has decimals, «√90/9,8», or is the law of something that swings,
 * «2π√2/10»; and nobody writes the root of 1.
 */
const PARTIDA = new RegExp(
  String.raw`\\frac\{((?:\d|\{,\}|\\pi|\\cdot|\s)*)\\sqrt${INDICE}\{?(${CIFRAS})\}?\}(\d|\{${CIFRAS}\})`,
  'g',
);
const decimal = (escrito: string): number => Number(sinLlaves(escrito).replace('{,}', '.'));
const DE_VAIVEN = /2(?:\\cdot\s*)?\\pi(?:\}|\\cdot|\s)*$|^\\omega(?:_\w)?\s*(?:=|\\coloneq)\s*$/;
/** «√S/6» may be the edge of a cube. */
const DE_LETRA = new RegExp(String.raw`\\frac\{()\\sqrt${INDICE}\{?(${LETRA})\}?\}(\d|\{(?:\d|\{,\}|\.)+\})`, 'g');

/** «1/√25−16»: below the stroke the number had ended the root. */
const BAJO_RAYA = new RegExp(
  String.raw`(\\frac(?:\w|\{[^{}]*\})\{[^{}]*)\\sqrt\{?(\d+)\}?\}([+-]${CIFRAS})(?=\s*(?:$|[=+\-)}]|\\right))`,
  'g',
);

/** «−b+√b²−4ac/2a»: the formula that everybody knows, without its parentheses. */
const DE_SEGUNDO_GRADO =
  /-([a-z])(\+|-|\\pm\s*|\\mp\s*)\\sqrt\{\1\^2-\\frac\{4((?:\\cdot\s*)?([a-z])(?:\\cdot\s*)?[a-z])\}\{(2(?:\\cdot\s*)?\4)\}\}/;

/**
 * Roots that were typed without a parenthesis, where another end of the line gives another value. Nobody doubts the (√x)/2 of a
 * function, which has no value.
 */
export function raicesTecleadas(latex: string, conValor = true): Duda[] {
  const dudas: Duda[] = [];
  const duda = (aviso: string, otro: string, desde: number, hasta: number, nombre = otro): void => {
    const otra = {
      boton: `Es ${aLaVista(nombre)}`,
      latex: enSuSitio(latex, desde, hasta, otro),
      ayuda: 'Cambia dónde acaba la raíz',
    };
    dudas.push({ aviso, otra });
  };
  const [general, b, signo, ac, , abajo] = DE_SEGUNDO_GRADO.exec(latex) ?? [];
  if (general) {
    const otro = `\\frac{-${b}${signo}\\sqrt{${b}^2-4${ac}}}{${abajo}}`;
    const desde = latex.indexOf(general);
    duda('La raya divide solo lo último de la raíz, como está dibujada.', otro, desde, desde + general.length);
    return dudas;
  }
  for (const { index, 0: escrito, 1: antes = '', 2: n = '', 3: sigue = '' } of latex.matchAll(BAJO_RAYA)) {
    if (!esCuadrado(Number(n))) continue;
    const otro = `${antes}\\sqrt{${n}${sigue}}}`;
    duda(`La raíz es solo de «${n}», como está dibujada.`, otro, index, index + escrito.length);
  }
  for (const { index, 0: raiz } of latex.matchAll(/\\sqrt(?:\[\d\])?(?![a-zA-Z[])/g)) {
    const { txt, fin } = argumento(latex, index + raiz.length);
    const otro = masCorta(txt)?.replace('\\sqrt', raiz) ?? null;
    // nobody means (2π√L)/g
    const oscila = DE_VAIVEN.test(latex.slice(0, index));
    if (otro !== null && !oscila) duda(`La raíz es de todo «${aLaVista(txt)}», como está dibujada.`, otro, index, fin);
  }
  const partidas = [...latex.matchAll(PARTIDA)].filter(
    ({ index, 1: antes, 2: indice, 3: n, 4: m }) =>
      n === '1' ||
      (`${n}${m}`.includes('{,}') && (!esCuadrado(Number(n)) || esCuadrado(Number(n) / decimal(m!)))) ||
      DE_VAIVEN.test(latex.slice(0, index) + antes) ||
      [n!, sinLlaves(m!)].map(Number).every(indice === '[3]' ? esCubo : esCuadrado),
  );
  for (const { 0: escrito, 1: antes = '', 2: indice = '', 3: n = '', 4: m = '', index } of [
    ...partidas,
    ...(conValor ? latex.matchAll(DE_LETRA) : []),
  ]) {
    const [arriba, abajo] = [aLaVista(n), aLaVista(sinLlaves(m))];
    const otro = `\\sqrt${indice}{\\frac{${n}}{${sinLlaves(m)}}}`;
    const raiz = RAICES[indice] ?? '√';
    const aviso = `«${raiz}${arriba}/${abajo}» se leyó como (${raiz}${arriba})/${abajo}.`;
    duda(aviso, antes + otro, index, index + escrito.length, otro);
  }
  return dudas;
}
