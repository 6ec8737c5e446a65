import { isQuantity, type Valor } from '../../../../core/evaluador/valores';
import { AST } from '../../../../core/lenguaje';
import { cifras } from '../../../../core/unidades/formato';
import { textoLlano } from '../../a-texto';
import { resultadoAqui, type Sitio, valorAqui } from '../../definiciones/sitio';
import type { EstadoFormula } from '../../vista';
import type { Duda, Lee, Otra } from '../lecturas';
import { rotuloDeEjercicio } from '../letras/nombres-de-libro';
import { comoEnClase, corta } from '../otra-lectura';

/** «80 − 15 % =» takes 0,15 away; a pocket calculator and a price take 15 % of what stands before. */

const PARTE = /^([+-])\s*(\d+(?:(?:\{,\}|\.)\d+)?\\%|[a-zA-Z]+(?:_(?:\w|\{\w+\}))?)\s*$/;
const DENTRO = /(\\left\()((?:(?!\\left|\\right)[\s\S])*)(?=\\right\))/g;

interface Parte {
  signo: string;
  parte: string;
  /** «21», also where a name has it: IVA. */
  tanto: string;
  /** What it is a part of. */
  de: string;
}

/** The sum with each percentage taken of all that stands before it. */
function encadena(suma: string, esBase: (latex: string, de?: Valor) => boolean, e: Sitio, partes: Parte[]): string {
  const [primero = '', ...resto] = corta(suma, /^[+-]$/);
  let [antes, terminos] = [primero, 1];
  for (const termino of resto) {
    const [, signo, parte] = PARTE.exec(termino) ?? [];
    const dado = parte && !parte.includes('%') ? valorAqui(textoLlano(parte), e) : undefined;
    const tanto = isQuantity(dado) && dado.unit?.texto === 'percent' ? cifras(dado.value(), 6) : parte?.split('\\%')[0];
    if (signo && parte && tanto !== parte && esBase(antes, dado)) {
      partes.push({ signo, parte, tanto: tanto!, de: antes.trim() });
      antes = `${terminos > 1 ? `\\left(${antes}\\right)` : antes}\\cdot\\left(1${signo}${parte}\\right)`;
      terminos = 1;
    } else {
      antes += termino;
      terminos++;
    }
  }
  return antes;
}

const VERBOS: Record<string, string> = { '+': 'sumar', '-': 'restar' };

/** «Restar el 25 % de 200», «Restar el 25 % y luego el 10 %». */
function rotulo(partes: readonly Parte[]): string {
  const [{ de }] = partes as [Parte];
  const trozos = partes.map(({ signo, tanto }, i) => {
    const n = tanto.replace(/\{,\}|\./, ',');
    return `${signo === partes[i - 1]?.signo ? '' : `${VERBOS[signo]} `}el ${n} %`;
  });
  const base = /^[\w{},.\\]+$/.test(de) ? textoLlano(comoEnClase(de) ?? de).replace('.', ',') : 'lo anterior';
  const texto = partes.length > 1 ? trozos.join(' y luego ') : `${trozos[0]} de ${base}`;
  return texto[0]!.toUpperCase() + texto.slice(1);
}

/** The same formula with its percentages taken of what stands before them. Null when none can be meant so. */
export function conPartes(e: EstadoFormula, lee: Lee): Otra | null {
  const { latex, lastResult } = e;
  const rotulada = rotuloDeEjercicio(latex);
  const esBase = (antes: string, dado?: Valor): boolean => {
    const leida = lee(`${antes}=`);
    const valor = leida && resultadoAqui(leida, e).value;
    // the price that x + 21 % = 145 looks for
    if (valor === undefined && lastResult?.needsSymbolic) return AST.statementReads(leida).vars.size > 0;
    // 1 − 19 % − 6 % are parts of one whole
    if (!isQuantity(valor) || valor.si === 0 || (valor.si < 2 && /^\s*1\s*[+-]/.test(antes))) return false;
    // 0,3 + p is a sum of chances
    return !valor.isDimensionless() || (!valor.unit && (dado ? valor.si > 1 : valor.si !== 1));
  };
  const partes: Parte[] = [];
  const lados = latex
    .slice(rotulada.length)
    .split(/(\\coloneq|=)/)
    .map((lado, i) => {
      if (i % 2 || !/\\%|[+-]\s*[a-zA-Z]/.test(lado)) return lado;
      const dentro = lado.replace(DENTRO, (_, abre: string, suma: string) => abre + encadena(suma, esBase, e, partes));
      return encadena(dentro, esBase, e, partes);
    });
  const ayuda = 'El tanto por ciento se contó como un número';
  return partes.length > 0 ? { boton: rotulo(partes), latex: rotulada + lados.join(''), ayuda } : null;
}

/** p + 20 % = 100 % are parts of one whole. */
const DE_UN_TODO = /(?:^|=)\s*(?:1|[\d{},.]+\s*\\%)\s*(?:=|$)/;

export function parteDeLoAnterior(e: EstadoFormula, lee: Lee): Duda | null {
  const { error, motivo, needsSymbolic, avisos } = e.lastResult ?? {};
  const despeja = !!needsSymbolic && !DE_UN_TODO.test(e.latex);
  const otra = despeja || (error ? !motivo : avisos?.length) ? conPartes(e, lee) : null;
  if (!otra) return null;
  const aviso = despeja ? { aviso: 'El tanto por ciento se contó como un número.' } : {};
  return { ...aviso, pide: 'un tanto por ciento es un número', aLaVista: true, otra };
}
