import { EvalError, nombreSinValor } from '../../../core/comun/errores';
import type { Codigo } from '../compila/codigo';
import type { Cadena } from './cuenta';
import { DEMASIADAS } from './cuenta';

const SIMBOLICO =
  'Esto necesita el motor simbólico; dentro de un programa se calcula con números. Déjalo en una fórmula de la hoja.';

/** Formulas hold names in the place of texts; whoever reads the message wrote the text. */
const conTextos = (mensaje: string, { textos }: Codigo): string =>
  mensaje.replace(/_tx\d+/g, (nombre) => {
    const texto = textos.get(nombre);
    return texto?.c === 'texto' ? `"${texto.lit}"` : nombre;
  });

/** A word without a value may be a text that lacks its quotes. */
function pistaDeTexto(error: unknown): string {
  const nombre = nombreSinValor(error);
  return nombre && /^\p{L}{3,}$/u.test(nombre) ? ` Si es un texto, va entre comillas: "${nombre}".` : '';
}

const sinPila = (error: unknown): boolean =>
  error instanceof Error && /call stack|too much recursion/i.test(error.message);

/** Why a run ended, as its user reads it. What the machine itself says is in English and means nothing to them. */
export function mensajeDe(error: unknown, codigo: Codigo, cadena: Cadena): string {
  if (sinPila(error)) return DEMASIADAS;
  if (cadena.agotada) return cadena.largo;
  if (!(error instanceof Error)) return String(error);
  if (error.name === 'NecesitaSimbolico') return SIMBOLICO;
  if (error instanceof TypeError || error instanceof RangeError) return 'Esto no se pudo calcular.';
  return conTextos(error.message, codigo) + (error instanceof EvalError ? pistaDeTexto(error) : '');
}
