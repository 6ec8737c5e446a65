import { DependencyError } from '../comun/errores';
import type { Ambito } from '../evaluador/contexto';
import { enEspanol } from '../evaluador/funciones/llama';
import { isFn, type Valor } from '../evaluador/valores';
import { conHijos } from '../lenguaje/arbol';
import { toText } from '../lenguaje/imprime';
import type { Nodo } from '../lenguaje/tipos';
import { deFormula } from './hallados';
import type { NodoGrafo, Resuelto } from './nodo';
import { nombreUnico } from './nombres';
import { anotaDeParte, anotaEspera, deHallado, deQuienLlama, paraRegion } from './prueba';
import type { Resultado } from './tipos';

const LARGO_LUGAR = 40;
const HONDURA_LUGAR = 40;
/** Past this length an inherited error keeps only its first cause: a chain of a thousand names helps nobody. */
const LARGO_ERROR = 400;
const SIN_CALCULAR = 'no se pudo calcular: ';

/**
 * What a place of the sheet sees, given how names are resolved there. A function that no earlier definition hides
 * sees itself, so that a recursion without end is told as one.
 */
export function creaAmbito(
  resuelve: (nombre: string) => Resuelto,
  propio: NodoGrafo | null,
  version?: () => number,
): Ambito {
  return {
    version,
    ...(propio && {
      conHallados: (s, calcula) => {
        const r = deFormula(propio, s, calcula);
        anotaDeParte(r);
        return r;
      },
    }),
    esLibre(nombre) {
      const { nodo, despues, hallado } = resuelve(nombreUnico(nombre));
      return !nodo && !despues && !hallado && !propio?.funciones.includes(nombre);
    },
    get(leido) {
      const nombre = nombreUnico(leido);
      const resuelto = resuelve(nombre);
      const deRegla = propio?.funciones.length ? deQuienLlama(nombre, true) : undefined;
      const hallado = deRegla ?? (resuelto.hallado && deHallado(nombre, resuelto, propio));
      if (hallado) return hallado;
      const { nodo, despues } = resuelto;
      if (nodo) {
        const valor = valorDe(nodo, nombre, propio);
        return propio && isFn(valor) ? paraRegion(valor, propio) : valor;
      }
      if (propio?.funciones.includes(nombre)) return propio.result?.value;
      if (!despues) return propio?.funciones.length ? deQuienLlama(nombre) : undefined;
      // a function looks here from wherever it is called: a plot below both is not what has to move
      const [funcion] = propio?.funciones ?? [];
      const esta = funcion ? `la función «${funcion}»` : 'esta región';
      const mensaje = `«${nombre}» está definido más abajo, ${dondeEsta(despues)}: las definiciones valen de arriba hacia abajo. Mueve ${esta} debajo de esa definición, o la definición encima.`;
      throw new DependencyError(mensaje, despues.id, true, despues.funciones.includes(nombre));
    },
    hint(nombre) {
      const { despues } = resuelve(nombreUnico(nombre));
      if (!despues) return '';
      return `está definido más abajo, ${dondeEsta(despues)}: las definiciones valen de arriba hacia abajo`;
    },
  };
}

/** Some names come first, as local ones: in a plot, «20 t» with t local is not 20 tonnes. */
export function conLocales(ambito: Ambito, locales: Record<string, Valor>): Ambito {
  const esLocal = (n: string): boolean => Object.hasOwn(locales, n);
  return {
    get: (n) => (esLocal(n) ? locales[n] : ambito.get(n)),
    isLocal: esLocal,
    hint: (n) => ambito.hint?.(n),
  };
}

/** Why one of the names that a region defines has no value. */
export const errorDe = ({ errores }: Resultado, nombre: string): string | null =>
  errores && Object.hasOwn(errores, nombre) ? errores[nombre]! : null;

function valorDe(nodo: NodoGrafo, nombre: string, lector: NodoGrafo | null): Valor | undefined {
  const r = nodo.result;
  if (!r) return undefined;
  const error = r.error ?? errorDe(r, nombre);
  if (r.espera) anotaEspera();
  if (error) {
    const mensaje = heredado(nombre, error);
    const espera = r.sinValor === true;
    if (lector) {
      lector.fallo = mensaje;
      lector.falloSinValor = espera;
    }
    // until the mass m is known, nobody can tell whether 2m are metres
    throw new DependencyError(mensaje, nodo.id, false, espera && !r.espera);
  }
  if (r.valores && Object.hasOwn(r.valores, nombre)) return r.valores[nombre];
  if (r.value === undefined && r.needsSymbolic) {
    throw new DependencyError(
      `«${nombre}» es un resultado simbólico y aquí hace falta un valor numérico.`,
      undefined,
      false,
      true,
    );
  }
  return r.value;
}

function heredado(nombre: string, error: string): string {
  const desde = error.length > LARGO_ERROR ? error.lastIndexOf(SIN_CALCULAR) : -1;
  const causa = desde < 0 ? error : `… ${error.slice(desde + SIN_CALCULAR.length).replace(/^… /, '')}`;
  return `«${nombre}» ${SIN_CALCULAR}${causa}`;
}

/** An expression without the parentheses that only its typed form needed. Below some depth nobody reads it. */
const sinGrupos = (n: Nodo, hondura = 0): Nodo => {
  if (hondura > HONDURA_LUGAR) return n;
  return n.type === 'group' ? sinGrupos(n.arg, hondura + 1) : conHijos(n, (h) => sinGrupos(h, hondura + 1));
};

/** Where a definition stands, told by what it says. */
function dondeEsta(nodo: NodoGrafo): string {
  const s = nodo.statement;
  const expr = s?.type === 'define' && s.expr ? toText(sinGrupos(s.expr)) : '';
  if (s?.type !== 'define' || !expr) return 'en otra región';
  const parametros = s.params?.length ? `(${s.params.join(', ')})` : '';
  const leida = expr
    .replace(/(\d)\*(?=[A-Za-zµΩ°Å])/g, '$1 ')
    .replaceAll('*', '·')
    .replace(/(\d)\.(?=\d)/g, '$1,')
    .replace(/\b[a-z]+(?=\()/g, enEspanol);
  const texto = `${s.name}${parametros} := ${leida}`;
  return `en la región «${texto.length > LARGO_LUGAR ? `${texto.slice(0, LARGO_LUGAR - 1)}…` : texto}»`;
}
