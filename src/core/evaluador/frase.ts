import { coma, menos, volado } from '../comun/texto';
import { cifras } from '../unidades/formato';

/** "…×10^-5" → "…×10⁻⁵" */
export const cientificaVolada = (texto: string): string =>
  texto.replace(/×10\^([-+−]?\d+)/g, (_todo, exponente: string) => `×10${volado(exponente)}`);

/** The text of a value inside a Spanish sentence: decimal comma, typographic minus, raised powers of ten. */
export const enFrase = (texto: string): string => menos(coma(cientificaVolada(texto)));

/** A number inside a Spanish sentence. */
export const cifra = (x: number, sig = 6): string => enFrase(cifras(x, sig));
