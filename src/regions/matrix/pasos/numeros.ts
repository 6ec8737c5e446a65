import { coma, menos } from '../../../core/comun/texto';
import { aLatex, numTex } from '../../../math/algebra/matrices/latex';
import { corta, llano } from '../../../math/algebra/matrices/revisa';

/** From so many digits on, people write the fraction if there is a simple one. */
const LARGO = 9;
const DENOMINADOR = 999;
/** What rounding to twelve digits takes away. */
const RESTO = 6e-12;

const digitos = (x: number): number => String(Math.abs(x)).replace(/^0\.0*|\.|e.*/g, '').length;

/** The fraction that a long decimal stands for: 0.333333333333 is 1/3. */
function fraccionTex(x: number): string | null {
  if (digitos(x) < LARGO) return null;
  for (let d = 2; d <= DENOMINADOR; d++) {
    const n = Math.round(Math.abs(x) * d);
    if (n !== 0 && Math.abs(n / d - Math.abs(x)) <= RESTO * Math.abs(x)) return `${x < 0 ? '-' : ''}\\frac{${n}}{${d}}`;
  }
  return null;
}

/** A number as a blackboard has it: a fraction where its decimals would not end. */
export const cifraTex = (x: number): string => fraccionTex(corta(x)) ?? numTex(x);

/** A number inside a sentence. */
export const cifra = (x: number): string => menos(coma(llano(x)));

export const matrizTex = (A: readonly (readonly number[])[], raya = 0): string => aLatex(A, raya, cifraTex);

export const columnaTex = (v: readonly number[]): string => matrizTex(v.map((x) => [x]));
