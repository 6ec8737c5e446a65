import { numEs } from '../../../core/comun/texto';
import { freeNames } from '../../../core/lenguaje/nombres';
import type { Nodo } from '../../../core/lenguaje/tipos';
import { type Aplanado, aplana, nombresSueltos } from './aplana';
import type { Entorno } from './evalua';
import { formaCuadratica, formaLineal, formaTrig } from './formasBeta';
import { formaGamma, formaLog } from './formasGamma';
import { expresion, limite, variableDe } from './limite';
import { type Euleriana, type Forma, motivo, type NoEuleriana } from './tipos';
import type { Opciones } from './verifica';

/** What each kind of factor points to; the first that is present decides. */
const FORMAS: readonly [keyof Aplanado, Forma][] = [
  ['exps', formaGamma],
  ['logs', formaLog],
  ['trigs', formaTrig],
  ['cuadraticas', formaCuadratica],
  ['lineales', formaLineal],
];

const POTENCIA_DENTRO = /(?:sin|sen|cos|tan|tg)\s*\^/i;
const SIN_ANGULO = /^(?:sin|sen|cos|tan|tg)$/i;

/** A power between the function and its angle is read as it is meant; where it was not, the function is left a letter. */
const potenciaDentro = (texto: unknown, nodo: Nodo): boolean =>
  POTENCIA_DENTRO.test(String(texto)) && [...freeNames(nodo).vars].some((n) => SIN_ANGULO.test(n));

/** The integrand, or the sentence that says why there is none. */
function lee(texto: unknown): Nodo | string {
  try {
    return expresion(texto) ?? 'No hay integrando que leer.';
  } catch (e) {
    return `No pude leer el integrando: ${(e as Error).message}.`.replace(/\.\.$/, '.');
  }
}

function limites(abajo: unknown, arriba: unknown, consts: Entorno['consts']): [number, number] | string {
  const [a, b] = [limite(abajo, consts), limite(arriba, consts)];
  if (a.v === null || b.v === null) {
    return `No entiendo los límites de integración (${a.porque ?? b.porque}): escríbelos como números, «pi/2» o «oo» (infinito).`;
  }
  return b.v > a.v
    ? [a.v, b.v]
    : `El límite de arriba tiene que ser mayor que el de abajo (aquí van de ${numEs(a.v)} a ${numEs(b.v)}).`;
}

/**
 * Whether an integral is one of Euler's six forms, with its exact value and the worked steps; if not, why. Null for a
 * bare power of the variable, which needs no such thing. Never throws.
 */
export function reconoce(
  texto: unknown,
  variable: unknown,
  abajo: unknown,
  arriba: unknown,
  opciones: Opciones = {},
): Euleriana | NoEuleriana | null {
  const consts = opciones.constantes ?? {};
  const nodo = lee(texto);
  if (typeof nodo === 'string') return motivo(null, nodo);
  const v = variableDe(nodo, variable, consts);
  if (typeof v !== 'string') {
    const letras = v.length > 0 ? v.map((l) => `«${l}»`).join(', ') : 'ninguna letra libre';
    return motivo(null, `Dime en qué variable se integra: aquí veo ${letras}.`);
  }
  if (potenciaDentro(texto, nodo)) {
    return motivo(
      null,
      `Escribe la potencia FUERA del paréntesis: sen(${v})^6, no sen^6(${v}). Tal como está, «sen» se lee como una variable multiplicando.`,
    );
  }
  const ent: Entorno = { v, x: Number.NaN, consts };
  const sueltos = nombresSueltos(nodo, ent).map((n) => `«${n}»`);
  if (sueltos.length > 0) {
    return motivo(
      null,
      `No sé cuánto vale ${sueltos.join(', ')}: dale un valor o escribe la integral solo con «${v}».`,
    );
  }
  const extremos = limites(abajo, arriba, consts);
  return typeof extremos === 'string' ? motivo(null, extremos) : clasifica(nodo, ent, ...extremos);
}

function clasifica(nodo: Nodo, ent: Entorno, abajo: number, arriba: number): Euleriana | NoEuleriana | null {
  const plano = aplana(nodo, ent);
  if (plano.raro) return motivo(null, `No reconozco esta integral como euleriana: ${plano.raro}`);
  if (!Number.isFinite(plano.coef)) return motivo(null, 'El coeficiente del integrando no es un número finito.');
  const forma = FORMAS.find(([lista]) => (plano[lista] as readonly unknown[]).length > 0)?.[1];
  if (!forma) return null;
  if (abajo !== 0) {
    return motivo(
      null,
      `Reconozco las piezas del integrando, pero las integrales eulerianas se escriben desde 0 y esta empieza en ${numEs(abajo)}. Cambia el límite de abajo o parte la integral.`,
    );
  }
  return forma({ plano, ent, arriba, nodo });
}
