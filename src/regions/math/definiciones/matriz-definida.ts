import { cifrasDeMatriz, valueText } from '../../../core/evaluador/muestra';
import { hayComplejos, isMatrix, type Valor } from '../../../core/evaluador/valores';
import type { Formato } from '../../../core/unidades/tipos';

const MAX_TEXTO = 48;

export interface TextoMatriz {
  texto: string;
  /** What is shown instead of a long text. */
  corto?: string;
  nota: string;
}

/**
 * A matrix that the user wrote, with as many digits as it takes to look what it is: rounded to six, an invertible one
 * can seem singular. Null for any other value.
 */
export function textoMatriz(v: Valor, formato: Formato | null): TextoMatriz | null {
  if (!isMatrix(v)) return null;
  const base = formato?.sig ?? 6;
  const { sig, aproximada, rango, rangoVisto } = cifrasDeMatriz(v, base);
  const con = (s: number): string => valueText(v, { ...formato, sig: s });
  let texto = con(sig > base || aproximada ? sig : base);
  let nota = '';
  if (aproximada) {
    texto = `≈ ${texto}`;
    nota = ` Ojo: redondeada, la matriz parece de rango ${rangoVisto} y es de rango ${rango}; los números que se enseñan son aproximados (≈).`;
  } else if (sig > base) {
    const singular = v.rows === v.cols && rangoVisto < v.rows;
    const parece = singular ? `singular (de rango ${rangoVisto})` : `de rango ${rangoVisto}`;
    nota = ` Se enseñan ${sig} cifras y no ${base}: con ${base} la matriz parecería ${parece}, y no lo es: su rango es ${rango}.`;
  }
  if (texto.length <= MAX_TEXTO) return { texto, nota };
  const clase = `${aproximada ? '≈ ' : ''}matriz ${v.rows}×${v.cols}${hayComplejos(v) ? ' compleja' : ''}`;
  return { texto, corto: clase, nota };
}
