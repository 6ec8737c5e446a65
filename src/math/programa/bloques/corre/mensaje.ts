import { nombreSinValor } from '../../../../core/comun/errores';
import type { Nodo } from '../../../../core/lenguaje/tipos';
import { esPilaLlena } from '../../../../kits/comun';
import type { Codigo } from '../compila/codigo';
import { DEMASIADAS } from './cuenta';
import type { Proceso } from './proceso';

const SIMBOLICO =
  'Esto necesita el motor simbólico; dentro de un programa se calcula con números. Déjalo en una fórmula de la hoja.';

/** Formulas hold names in the place of texts; whoever reads the message wrote the text. */
const conTextos = (mensaje: string, { textos }: Codigo): string =>
  mensaje.replace(/_tx\d+/g, (nombre) => {
    const texto = textos.get(nombre);
    return texto?.c === 'texto' ? `"${texto.lit}"` : nombre;
  });

/** Words of other languages, and the block that does the same. */
const BLOQUES = new Map(
  'print mostrar, imprimir mostrar, imprime mostrar, escribir mostrar, escribe mostrar, return devolver, retornar devolver, retorna devolver, if si, else si no, while mientras, for para, break romper, continue continuar, def función, function función, switch según'
    .split(', ')
    .map((par) => [par.slice(0, par.indexOf(' ')), par.slice(par.indexOf(' ') + 1)] as const),
);

/** Words that other languages put behind a condition: here the blocks inside say it. */
const SOBRA = /(entonces|then)$/i;
const PEGADO = 'Un texto no va pegado a otra cosa. Escribe uno solo, con los valores entre llaves: "{x} y {y}".';
const PREGUNTA = /^(input|leer|pedir|preguntar)/i;

/** A block's word typed at the head of a line, glued to what follows it: the field keeps no spaces. */
const PROPIO = /^(mostrar|devolver|mientras|repetir|romper|continuar)/i;

const SIGNOS = new Map([
  ['and', '∧'],
  ['or', '∨'],
  ['not', '¬'],
]);

const UNE = new Map([
  ['y', '«y» se escribe ∧, o «and»'],
  ['o', '«o» se escribe ∨, o «or»'],
  ['no', '«no» se escribe ¬, o «not»'],
]);

const PRODUCTO = / Si es un producto, escribe el punto: [^.]*\./;
const ES_FUNCION = /^«(\p{L}{3,})» es una función: /u;

/** Whether a name stands by itself, as the whole formula or as an argument: there a text could stand. */
const vaSolo = (n: Nodo, nombre: string): boolean =>
  n.type === 'id' ? n.name === nombre : n.type === 'call' && n.args.some((a) => vaSolo(a, nombre));

export const SOLO_COMPARA = 'En un caso no se repite lo que se mira: escribe solo la comparación, por ejemplo «> 3».';

/** What the sheet says of a name, and what somebody who writes a program may have meant by it. */
function deNombre(nombre: string, mensaje: string, { cuenta, decide }: Proceso): string {
  const bloque = BLOQUES.get(nombre.toLowerCase());
  if (bloque) return `«${nombre}» no se escribe aquí: es el bloque «${bloque}».`;
  const propio = PROPIO.exec(nombre)?.[1];
  if (propio) {
    return `«${propio}» es un bloque: escribe solo esa palabra en un renglón vacío y pulsa Tab, o elígelo con el botón +.`;
  }
  if (/_tx\d/.test(nombre)) return PEGADO;
  const [, n] = /^(.*?)es(?:im)?par$/.exec(nombre) ?? [];
  if (decide && n !== undefined) return `Par es lo que deja resto 0 entre 2: ${n || 'n'} mod 2 = 0.`;
  if (nombre === 'div') return 'Para la división entera escribe floor(7/2).';
  const signo = SIGNOS.get(nombre);
  if (signo) return `«${nombre}» se escribe ${signo}.`;
  const sobra = decide && SOBRA.exec(nombre)?.[1];
  if (sobra) return `«${sobra}» sobra: lo que se hace si se cumple va en los bloques de dentro.`;
  if (PREGUNTA.test(nombre)) {
    return 'Un programa no pregunta mientras corre: escribe el dato antes, por ejemplo edad := 15, o hazlo un parámetro.';
  }
  // The field keeps no spaces: «x = 2 y z = 3» leaves a name that begins with the «y».
  if (decide === 'caso' && /^[yo]$/.test(nombre)) return 'En un caso, varios valores van separados por comas: 1, 5.';
  const une = decide && (UNE.get(nombre) ?? UNE.get(nombre[0]!));
  if (une) return `${mensaje.replace(PRODUCTO, '')} Si querías unir dos condiciones, ${une}.`;
  if (decide === 'caso' && cuenta?.c === 'formula' && cuenta.expr.type === 'cmp') return SOLO_COMPARA;
  const solo = cuenta?.c === 'formula' && vaSolo(cuenta.expr, nombre) && /^\p{L}{3,}$/u.test(nombre);
  return solo ? `${mensaje.replace(PRODUCTO, '')} Si es un texto, va entre comillas: "${nombre}".` : mensaje;
}

/** Why a run ended, as its user reads it. What the machine itself says is in English and means nothing to them. */
export function mensajeDe(error: unknown, codigo: Codigo, p: Proceso): string {
  if (esPilaLlena(error)) return DEMASIADAS;
  if (p.cadena.agotada) return p.cadena.largo;
  if (!(error instanceof Error)) return String(error);
  if (error.name === 'NecesitaSimbolico') return SIMBOLICO;
  if (error instanceof TypeError || error instanceof RangeError) return 'Esto no se pudo calcular.';
  const mensaje = conTextos(error.message, codigo);
  const nombre = nombreSinValor(error) ?? ES_FUNCION.exec(mensaje)?.[1];
  return nombre ? deNombre(nombre, mensaje, p) : mensaje;
}
