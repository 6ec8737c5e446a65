import { argumento } from '../../../math/formulas/latex/lectores';
import { comaEnTexto } from '../../../math/formulas/texfmt/coma';
import { textoLlano } from '../a-texto';
import { CIFRAS } from './cociente';
import type { Duda } from './lecturas';
import { corta } from './otra-lectura';
import { sinSobrantes } from './parentesis';

const DE_NUMEROS = new RegExp(`^${CIFRAS}$`);
/** «b²x», but not «2ax»: the power ended, and what follows may stand behind the root. */
const TRAS_POTENCIA = /^([+-][a-zA-Z\d]\^(?:\d|\{\d+\}))((?:\\[,;]|\s)*(?:\\?[a-zA-Z]).*)$/s;
const ENTRE_NUMERO = /^([+-])\\frac(\w|\{(?:[^{}]|\{[^{}]*\})*\})(\d|\{\d+\})$/;

/** «√x/(x+1)»: of a letter over a bracket that holds it, books take the root alone. */
const SOBRE_SUMA = /^\\frac\{?([a-z])\}?(\{\\left\((?:.*[^a-z\\])?\1(?![a-z_]).*\})$/s;

const aLaVista = (latex: string): string => comaEnTexto(sinSobrantes(textoLlano(latex)));
const sinLlaves = (t: string): string => t.replace(/^\{(.*)\}$/s, '$1');

/** «3·400·10», as in the power of three phases. */
const PRODUCTO = new RegExp(String.raw`^(${CIFRAS})((?:\\(?:cdot|times)\s*${CIFRAS})+)$`);

/** What else somebody may have meant who typed «√» and these terms without a parenthesis. */
function masCorta(dentro: string): string | null {
  const terminos = corta(dentro, /^[+-]$/).filter(Boolean);
  const [primero = '', ...mas] = terminos;
  const ultimo = mas.at(-1);
  const [, numero, factores] = PRODUCTO.exec(dentro) ?? [];
  if (numero) return `\\sqrt{${numero}}${factores}`;
  const [, letra, suma] = SOBRE_SUMA.exec(dentro) ?? [];
  if (letra) return `\\frac{\\sqrt{${letra}}}${suma}`;
  if (!ultimo) return null;
  if (terminos.every((t) => DE_NUMEROS.test(t.replace(/^[+-]/, '')))) return `\\sqrt{${primero}}${mas.join('')}`;
  const antes = [primero, ...mas.slice(0, -1)].join('');
  const [, potencia, factor] = TRAS_POTENCIA.exec(ultimo) ?? [];
  if (potencia) return `\\sqrt{${antes}${potencia}}${factor}`;
  const [, signo, arriba, abajo] = ENTRE_NUMERO.exec(ultimo) ?? [];
  return signo ? `\\frac{\\sqrt{${antes}${signo}${sinLlaves(arriba!)}}}{${sinLlaves(abajo!)}}` : null;
}

const enSuSitio = (latex: string, desde: number, hasta: number, otro: string): string =>
  latex.slice(0, desde) + otro + latex.slice(hasta);

const esCuadrado = (n: number): boolean => Number.isInteger(Math.sqrt(n));
/** «√9/4» may be the root of the whole fraction. */
const PARTIDA = /\\frac\{\\sqrt\{?(\d+)\}?\}\{?(\d+)\}?/g;

/** Roots that were typed without a parenthesis, where another end of the line gives another value. */
export function raicesTecleadas(latex: string): Duda[] {
  const dudas: Duda[] = [];
  const duda = (aviso: string, otro: string, desde: number, hasta: number): void => {
    const otra = {
      boton: `Es ${aLaVista(otro)}`,
      latex: enSuSitio(latex, desde, hasta, otro),
      ayuda: 'Cambia dónde acaba la raíz',
    };
    dudas.push({ aviso, aLaVista: true, otra });
  };
  for (const { index } of latex.matchAll(/\\sqrt(?![a-zA-Z[])/g)) {
    const { txt, fin } = argumento(latex, index + 5);
    const otro = masCorta(txt);
    if (otro !== null) duda(`La raíz es de todo «${aLaVista(txt)}», como está dibujada.`, otro, index, fin);
  }
  for (const { 0: escrito, 1: n, 2: m, index } of latex.matchAll(PARTIDA)) {
    if (esCuadrado(Number(n)) && esCuadrado(Number(m)))
      duda(`«√${n}/${m}» se leyó como (√${n})/${m}.`, `\\sqrt{\\frac{${n}}{${m}}}`, index, index + escrito.length);
  }
  return dudas;
}
