import { SIN_PARENTESIS } from '../../../core/lenguaje/funciones';

/** What is glued to a number behind «e^», with its own power: the 2x of e^2x. */
const EXPONENTE = /(?<=(?<![A-Za-z_θ])[xytθ]?e\^)([+\-−]?(?:\d+(?:[.,]\d+)?|[.,]\d+))([A-Za-zα-ωπ]+)((?:\^\d+|[²³])?)/g;

const ACABA_EN_FUNCION = new RegExp(`(?:${[...SIN_PARENTESIS].join('|')})$`, 'i');

/** e^2x as people mean it, and as a formula field takes it: e^(2x). */
export const juntaExponentes = (formula: string): string =>
  formula.replace(EXPONENTE, (todo, numero: string, letras: string, potencia: string) => {
    const funcion = letras.search(ACABA_EN_FUNCION);
    if (funcion === 0) return todo;
    if (funcion < 0) return `(${numero}${letras}${potencia})`;
    return `(${numero}${letras.slice(0, funcion)})${letras.slice(funcion)}${potencia}`;
  });
