import type { Ambito } from '../../../core/evaluador/contexto';
import { isQuantity } from '../../../core/evaluador/valores';
import { variableOFallo } from '../../../core/evaluador/variables';
import { valorDicho } from '../texfmt/coma';

/** Letters that mean something by themselves: where one seems to be meant, though the sheet has a value for it. */
const PROPIAS: readonly [letra: string, parece: RegExp, que: string, escribe: string][] = [
  // e^(-2x) and xe^x, but neither the eccentricity nor the charge of e^2, nor a word that ends so
  ['e', /(?<!\p{L}\p{L}|_\p{L}?)e\^(?!2(?![\d.,\p{L}])|\(2\))/u, 'el número e', 'exp(…) en lugar de e^(…)'],
  // 3i and 2 - i, but not the interest of 1 + i
  ['i', /(?<![\p{L}_\d])(?:\d+i|(?!1[^\d])\d+ ?[+-] ?i)(?![\p{L}\d_])/u, 'la unidad imaginaria', 'iu'],
];

/** «3E+1» below a value of E: a power of ten, as in 1,6E-19. */
const POTENCIA_DE_DIEZ = /(?<![\p{L}\d_.,])(\d+)([eE])([+\-−])(\d+)(?![\d.,])/u;

function avisoDePotencia(texto: string, ambito: Ambito | null | undefined): string | null {
  const [escrito, n, letra = '', signo, resto] = POTENCIA_DE_DIEZ.exec(texto) ?? [];
  if (!escrito || ambito?.isLocal?.(letra) || variableOFallo(letra, ambito ?? null, null) == null) return null;
  return `«${escrito}» se leyó como ${n}·10 elevado a ${signo === '+' ? '' : '−'}${resto}. Si querías tu «${letra}», escribe ${n}*${letra} ${signo} ${resto}.`;
}

/** «e^(-2x)» below e := 0,6, in a plain field. Nothing where it is clear, or a letter that the field binds itself. */
export function avisoDeLetra(texto: string, ambito: Ambito | null | undefined): string | null {
  const potencia = avisoDePotencia(texto, ambito);
  if (potencia) return potencia;
  for (const [letra, parece, que, escribe] of PROPIAS) {
    const valor = parece.test(texto) && !ambito?.isLocal?.(letra) ? variableOFallo(letra, ambito ?? null, null) : null;
    if (!valor || !isQuantity(valor) || !valor.isDimensionless()) continue;
    const escrito = valorDicho(valor, 4);
    return `«${letra}» es aquí la variable de la hoja, ${escrito}, y no ${que}. Si lo querías, escribe ${escribe}.`;
  }
  return null;
}
