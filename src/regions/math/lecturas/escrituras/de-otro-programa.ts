import { queToma } from '../../../../core/evaluador/funciones/toma';

/** Statistics as other programs call them, without their capitals → what they are called here. */
const AQUI: Readonly<Record<string, string>> = {
  desvest: 'desv',
  desvestp: 'desvp',
  desvtipica: 'desv',
  stdev: 'std',
  cov: 'covar',
  corr: 'correl',
  pearson: 'correl',
  coefvar: 'cv',
  combinat: 'comb',
  contar: 'cuenta',
  residuo: 'mod',
};

const LLAMADA = /(?<![\p{L}\\_])(\p{L}{2,})\\left\(/gu;

/** «DESVEST(x)», «cov(x; y)», «PROMEDIO(x)»: the same formula with the name that the function has here. */
export function conNombreDeAqui(
  latex: string,
  desconocida: string | null | undefined,
): { latex: string; escrita: string; suya: string } | null {
  for (const { 0: todo, 1: escrita = '', index } of latex.matchAll(LLAMADA)) {
    const llana = escrita.toLowerCase();
    const suya = Object.hasOwn(AQUI, llana) ? AQUI[llana]! : llana;
    if (escrita !== desconocida || suya === escrita || !queToma(suya)) continue;
    return { escrita, suya, latex: `${latex.slice(0, index)}${suya}\\left(${latex.slice(index + todo.length)}` };
  }
  return null;
}
