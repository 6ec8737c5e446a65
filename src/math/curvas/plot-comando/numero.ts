import { comaDecimal, leeNumero } from '../../formulas/lectura-llana';

const INFINITO = /^([+\-−]?)\s*(?:inf|∞|infinito)$/i;
/** The letters that a number may have: 2pi, 3π/4, 1e-3. */
const SUS_LETRAS = /pi|π|(?<=\d)e(?=[+\-−]?\d)/gi;

/** A number as a teacher writes the end of an interval: 1,5, 3/4, -pi/2, 2π, ∞. Null when it is none. */
export function numero(escrito: string): number | null {
  const infinito = INFINITO.exec(escrito.trim());
  if (infinito) return infinito[1] ? Number.NEGATIVE_INFINITY : Number.POSITIVE_INFINITY;
  const leido = /[\p{L}°%]/u.test(escrito.replace(SUS_LETRAS, '')) ? null : leeNumero(escrito);
  return leido?.ok ? leido.n : null;
}

/**
 * The two ends of an interval, between which stands a semicolon or a comma: «0,5; 2,5», «0,5, 2,5», «0,2,5». `duda` says
 * how the last of these was taken, and how to write the other. Null when they are not two.
 */
export function dosExtremos(dentro: string): { a: string; b: string; duda?: string } | null {
  const enDos = (i: number): { a: string; b: string } => ({
    a: dentro.slice(0, i).trim(),
    b: dentro.slice(i + 1).trim(),
  });
  const signos = [...dentro.matchAll(/;/g)];
  if (signos.length > 0) return signos.length === 1 ? enDos(signos[0]!.index) : null;
  const comas = [...dentro.matchAll(/,/g)].map((m) => m.index);
  const sueltas = comas.filter((i) => !/^\d,\d$/.test(dentro.slice(i - 1, i + 2)));
  if (sueltas.length === 1) return enDos(sueltas[0]!);
  if (sueltas.length > 1 || comas.length === 0 || comas.length > 3) return null;
  const { a, b } = enDos(comas[comas.length === 3 ? 1 : 0]!);
  if (comas.length !== 2) return { a, b };
  const otra = enDos(comas[1]!);
  return {
    a,
    b,
    duda: `«[${dentro}]» va de ${a} a ${b}; para ir de ${otra.a} a ${otra.b} escribe «[${otra.a}; ${otra.b}]».`,
  };
}

/** «(2,3t)» has two formulas; wherever else they could be one, a comma between digits is decimal. */
export function conDecimales(formula: string): { texto: string; duda?: string } {
  const [, dentro = ''] = /^\s*\(([^()]*)\)\s*$/.exec(formula) ?? [];
  const [x, y, otra] = dentro.split(',');
  if (x === undefined || y === undefined || otra !== undefined || !/\d$/.test(x) || !/^\d/.test(y)) {
    return { texto: comaDecimal(formula) };
  }
  return {
    texto: `(${x}, ${y})`,
    duda: `«${formula.trim()}» son dos fórmulas, x = ${x.trim()} e y = ${y.trim()}; como número con decimales va sin paréntesis.`,
  };
}
