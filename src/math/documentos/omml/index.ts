import { registra } from '../../../torv';
import { arbol, hijo, type NodoMat } from './arbol';
import { conv } from './conv';
import { BLANCO, type Conversion, HUECO } from './texto';

export interface EcuacionLeida {
  latex: string;
  /** On a line of its own. */
  display: boolean;
  /** What could not be converted, in words. */
  problemas: string[];
}

/** A blank parts two things: at an end, or beside a sign that makes its own room, it is none. */
const SOBRANTES = new RegExp(`(^|[{&=+<>(-]|\\\\\\\\)${HUECO}+|${HUECO}+(?=$|[}&=+<>),;.-]|\\\\\\\\)`, 'g');

/** Blanks stay where they part two words, or a word from a command. */
const sinHuecos = (latex: string): string =>
  latex
    .replace(/\s+/g, ' ')
    .replace(/ (?![a-z\\])/gi, '')
    .replace(/(?<![a-z]) /gi, '')
    .trim()
    .replace(SOBRANTES, '$1')
    .replaceAll(BLANCO, ' ')
    .replaceAll(HUECO, '\\ ');

/** An equation of a word processor in LaTeX. What it cannot convert shows as «?» and is told. */
function convierte(xml: string, { decimal }: { decimal?: string } = {}): EcuacionLeida {
  const c: Conversion = { decimal: decimal === '.' ? '.' : '{,}', problemas: [], enFilas: false };
  let raiz: NodoMat;
  try {
    raiz = arbol(String(xml ?? ''));
  } catch (error) {
    return { latex: '', display: false, problemas: [(error as Error).message] };
  }
  const cuerpo = hijo(raiz, 'oMathPara') ?? hijo(raiz, 'oMath');
  if (!cuerpo) return { latex: '', display: false, problemas: ['no hay ninguna ecuación (m:oMath)'] };
  return { latex: sinHuecos(conv(cuerpo, c)), display: cuerpo.n === 'oMathPara', problemas: c.problemas };
}

export const OmmlLatex = { convierte };

declare module '../../../torv' {
  interface Modulos {
    OmmlLatex: typeof OmmlLatex;
  }
}
registra('OmmlLatex', OmmlLatex);
