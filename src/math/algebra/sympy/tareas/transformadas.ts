/*
 * Builds the engine task for a direct or inverse transform. The arguments are checked first, then
 * the two variables are taken from the call or from the defaults in TRANSFORMADAS. The body is
 * rewritten, searched for unknown functions and turned into engine text in that order, since each
 * step works on what the one before it gives.
 */
import type { NodoCall } from '../../../../core/lenguaje/tipos';
import { TRANSFORMADAS } from '../letras';
import { funcionPy, nombrePy } from '../texto/nombres';
import { type Lugar, preparaExpresion } from '../texto/prepara';
import type { Construida } from '../tipos';
import { derivadasIncognitas, escalonYDerivadas } from './derivadas';

/** How messages name each transform and write its call. */
const ROTULOS: Readonly<Record<string, [que: string, firma: string]>> = {
  laplace: ['La transformada de Laplace', 'ℒ(f, t, s)'],
  ilaplace: ['La transformada inversa de Laplace', 'ℒ⁻¹(F, s, t)'],
  fourier: ['La transformada de Fourier', 'ℱ(f, x, k)'],
  ifourier: ['La transformada inversa de Fourier', 'ℱ⁻¹(F, k, x)'],
};

/**
 * Returns the message for the first thing wrong with the arguments, or null. Missing variables
 * pass, because the caller has defaults for them.
 */
function revisa({ args }: NodoCall, que: string, firma: string): string | null {
  const [f, variable, salida] = args;
  if (!f) return `${que} necesita la función: ${firma}.`;
  if (args.length > 3) return `${firma} lleva como mucho tres casillas: la función y las dos variables.`;
  if (variable && variable.type !== 'id') {
    return `En ${firma} la segunda casilla es la VARIABLE de la función —una letra—, no una expresión.`;
  }
  if (salida && salida.type !== 'id') {
    return `En ${firma} la tercera casilla es la variable del RESULTADO —una letra—, no una expresión.`;
  }
  return null;
}

/**
 * After revisa has rejected everything but letters, null can only mean that the box was left out,
 * which is what lets the default in.
 */
const nombreDe = (n: NodoCall['args'][number] | undefined): string | null => (n?.type === 'id' ? n.name : null);

/** ℒ, ℱ and their inverses. Their letters belong to them: a definition t := 3 elsewhere changes nothing. */
export function tareaTransformada(llamada: NodoCall, region: Lugar, bound: readonly string[] = []): Construida {
  const fila = TRANSFORMADAS[llamada.name];
  const rotulo = ROTULOS[llamada.name];
  if (!fila || !rotulo) return null;
  const [, firma] = rotulo;
  const falta = revisa(llamada, ...rotulo);
  if (falta) return { error: falta };
  const [f, ...letras] = llamada.args;
  const variable = nombreDe(letras[0]) ?? fila.de;
  const salida = nombreDe(letras[1]) ?? fila.a;
  // Compared after the defaults are filled in, so a single written variable that equals the
  // default output letter is caught too.
  if (variable === salida) {
    return {
      error: `Las dos variables de ${firma} tienen que ser distintas (llegó «${variable}» las dos veces).`,
    };
  }
  const cuerpo = escalonYDerivadas(f!, variable, region);
  const { nombres: funciones, hay } = derivadasIncognitas(cuerpo, region);
  // Both variables and the unknown functions are excluded and the variables are also bound. Each
  // unknown function is tied to the variable of the transform: with y found and variable t,
  // incognitas is { y: 't' }.
  const { python, libres } = preparaExpresion(cuerpo, region, {
    excluir: [variable, salida, ...funciones],
    bound: [...bound, variable, salida],
    varEDO: variable,
    incognitas: Object.fromEntries(funciones.map((y) => [y, variable])),
  });
  // The functions need their engine spelling here because they are compared with the engine names
  // in nombres, from which they are removed.
  const propias = funciones.map(funcionPy);
  const [v, s] = [nombrePy(variable), nombrePy(salida)];
  return {
    tarea: {
      operacion: fila.operacion,
      expresion: python,
      variable: v,
      salida: s,
      // As a symbol, y(t) would be read as the product t·y.
      nombres: [...new Set([...libres, v, s])].filter((n) => !propias.includes(n)),
      ...(hay && { funciones: propias }),
    },
  };
}
