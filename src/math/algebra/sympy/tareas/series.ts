/*
 * Builds the engine task for a series call. The number of arguments picks one of the layouts in
 * FORMAS, which gives each argument its role; the function then settles the variable, and the
 * remaining boxes are turned into engine text with defaults. The result is null for a name that is
 * not in the table, an error with a hint for a call that cannot be read, or the finished task.
 */
import { nombresLibres } from '../../../../core/lenguaje/libres';
import type { Nodo, NodoCall } from '../../../../core/lenguaje/tipos';
import { CONSTANTES_LIBRES } from '../letras';
import { nombrePy } from '../texto/nombres';
import { type Lugar, miraHoja, preparaExpresion } from '../texto/prepara';
import type { Construida } from '../tipos';
import { conSusLetras } from './letra-propia';

type Casilla = 'f' | 'variable' | 'centro' | 'L' | 'terminos';

/** What the boxes of a call are, by how many it has, and how it is written. */
const FORMAS: Readonly<Record<string, { operacion: string; casillas: Casilla[][]; ayuda: string }>> = {
  series: {
    operacion: 'serie_taylor',
    casillas: [
      ['f', 'terminos'],
      ['f', 'centro', 'terminos'],
      ['f', 'variable', 'centro', 'terminos'],
    ],
    ayuda:
      'series(f, centro, términos) —por ejemplo series(sen(x), pi/2, 5)—. También vale series(f, términos) y series(f, x, centro, términos).',
  },
  maclaurin: {
    operacion: 'serie_taylor',
    casillas: [
      ['f', 'terminos'],
      ['f', 'variable', 'terminos'],
    ],
    ayuda: 'maclaurin(f, términos) —por ejemplo maclaurin(e^x, 6)—, o maclaurin(f, x, términos).',
  },
  seriefourier: {
    operacion: 'serie_fourier',
    casillas: [
      ['f', 'L', 'terminos'],
      ['f', 'variable', 'L', 'terminos'],
    ],
    ayuda: 'seriefourier(f, L, términos): la serie en (−L, L). También seriefourier(f, x, L, términos).',
  },
};

/** The variable of a function that names none. */
function variableDe(nodo: Nodo): string {
  const libres = [...nombresLibres(nodo).letras].filter((n) => !CONSTANTES_LIBRES.has(n));
  // In a·t² this picks t although a is also free; a constant function has no free letter and gets
  // x.
  return ['x', 't'].find((n) => libres.includes(n)) ?? libres[0] ?? 'x';
}

/** Taylor, Maclaurin and Fourier series. */
export function tareaSerie(llamada: NodoCall, region: Lugar, bound: readonly string[] = []): Construida {
  const forma = FORMAS[llamada.name];
  if (!forma) return null;
  // Only the count decides: series(sen(x), pi/2, 5) has three boxes, so pi/2 is the centre, and
  // only a fourth box makes room for a variable.
  const casillas = forma.casillas.find((c) => c.length === llamada.args.length);
  if (!casillas) return { error: forma.ayuda };
  const escrito = Object.fromEntries(casillas.map((c, k) => [c, llamada.args[k]!])) as Partial<Record<Casilla, Nodo>>;
  if (escrito.variable && escrito.variable.type !== 'id') {
    return { error: 'Con cuatro casillas, la segunda es la VARIABLE (una letra).' };
  }
  // This has to come before the variable is chosen: a bare f becomes f(x), and only then is there
  // a letter to find.
  const f = conSusLetras(escrito.f!, miraHoja(region));
  const nombre = escrito.variable?.name ?? variableDe(f);
  const variable = nombrePy(nombre);
  const { python, libres } = preparaExpresion(f, region, { excluir: [nombre], bound: [...bound, nombre] });
  // A box that is absent or cannot be prepared takes its default, whereas a failure in the
  // function itself, prepared outside this try, goes up to the caller.
  const lee = (n: Nodo | undefined, omision: string): string => {
    try {
      return n ? preparaExpresion(n, region, { excluir: [nombre], bound }).python : omision;
    } catch {
      return omision;
    }
  };
  const terminos = lee(escrito.terminos, '5');
  const tarea = { operacion: forma.operacion, expresion: python, variable, terminos };
  // The variable is added even when the function does not contain it, as in the series of a
  // constant.
  const nombres = [...new Set([...libres, variable])];
  if (llamada.name === 'seriefourier') return { tarea: { ...tarea, L: lee(escrito.L, 'pi'), nombres } };
  const centro = lee(escrito.centro, '0');
  // Both sides are engine text, so series(sen(x), x, 5) is caught here: with three boxes the
  // second x was read as the centre.
  if (centro === variable) {
    return {
      error:
        'En series(f, centro, términos) la segunda casilla es el PUNTO alrededor del cual se desarrolla, no la variable. ' +
        `Para el desarrollo en 0 escribe series(${python}, 0, ${terminos}) o maclaurin(${python}, ${terminos}); ` +
        `si quieres nombrar la variable, series(f, ${variable}, centro, términos).`,
    };
  }
  return { tarea: { ...tarea, centro, nombres } };
}
