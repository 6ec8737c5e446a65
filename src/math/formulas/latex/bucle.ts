import { TRIG } from '../../../core/lenguaje/funciones';
import { exponente, llave, subindice } from './indices';
import { argumento, casa, grupo, LETRAS, orden, saltaAire } from './lectores';
import { entorno, variasLineas } from './matrices';
import { OPERADORES } from './operadores';
import { ESTILOS, estilo, leeFuncion } from './redonda';
import { HUECO_FINO, Salida } from './salida';
import {
  abre,
  admiracion,
  angulos,
  barra,
  cierra,
  derecha,
  fasor,
  izquierda,
  por,
  porcentaje,
  renglon,
} from './signos';
import {
  conjugado,
  conjuntoNumerico,
  contenido,
  delta,
  FLECHAS,
  grado,
  kiloohmios,
  letraConMarca,
  MARCAS,
  mu,
  punto,
  signoVestido,
} from './simbolos';
import { esFuncionConocida, NOMBRES, nombreFuncion, SIGNOS, SOLO_ESCRITURA } from './tablas';
import type { Lectura, Llamada, Manejador } from './tipos';

const todos = (nombres: Iterable<string>, maneja: Manejador): [string, Manejador][] =>
  [...nombres].map((n) => [n, maneja]);

const aire: Manejador = (c) => c.sal.aire();
const hueco: Manejador = (c) => c.sal.aire(HUECO_FINO);

/** The sign between the cells of a matrix, where there is none. Typed in a formula it comes with its backslash. */
const columna: Manejador = (c) => {
  c.ll.duda(
    'columna',
    '«&» separa las columnas de una matriz y solo vale dentro de una. Para una FILA usa el botón Matriz de la pestaña Matemáticas.',
  );
  c.sal.signo('&');
};

/** Commands by name, and those of one sign by their sign. */
const COMANDOS: ReadonlyMap<string, Manejador> = new Map<string, Manejador>([
  ...Object.entries(OPERADORES),
  ...todos(ESTILOS, estilo),
  ...todos([...FLECHAS, 'boxed', 'underline', 'mathop', 'mathord'], contenido),
  ...todos(['mathrel', 'mathbin'], signoVestido),
  ...todos(['overline', 'bar'], conjugado),
  ...todos(Object.keys(MARCAS), letraConMarca),
  ...todos(';:!> ', aire),
  [',', hueco],
  ['mu', mu],
  ['Delta', delta],
  ['angle', fasor],
  ['times', por],
  ...todos(['bmod', 'mod'], (c) => c.sal.signo(' % ')),
  ['left', izquierda],
  ['right', derecha],
  ['langle', angulos],
  ['lfloor', abre('\\lfloor')],
  ['lceil', abre('\\lceil')],
  ['rfloor', cierra('\\rfloor')],
  ['rceil', cierra('\\rceil')],
  ['begin', entorno],
  ['displaylines', variasLineas],
  ['dot', punto('′')],
  ['ddot', punto('′′')],
  ['dddot', punto('′′′')],
  ['mathbb', conjuntoNumerico],
  ['\\', renglon],
  ['%', porcentaje],
  ['&', columna],
  ['{', abre('\\{')],
  ['}', cierra('\\}')],
  ['|', (c) => c.sal.barra('norm(')],
  [
    'textcolor',
    (c, nombre) => {
      c.i = argumento(c.s, c.i).fin;
      contenido(c, nombre);
    },
  ],
  [
    'placeholder',
    (c, nombre) => {
      if (c.s[c.i] === '[') c.i = grupo(c.s, c.i).fin;
      contenido(c, nombre);
    },
  ],
]);

function comando(c: Lectura) {
  const nombre = orden(c.s, c.i) || (c.s[c.i + 1] ?? '');
  c.i += 1 + nombre.length;
  // the blank behind a command only ends its name
  if (c.s[c.i] === ' ' && nombre !== ' ') c.i++;
  const maneja = COMANDOS.get(nombre);
  const signo = SIGNOS.get(nombre);
  if (maneja) maneja(c, nombre);
  else if (NOMBRES.has(nombre)) c.sal.operando(NOMBRES.get(nombre)!, 'nombre');
  else if (signo) c.sal.signo(signo);
  else if (!esFuncionConocida(nombre)) desconocido(c, nombre);
  else if (!leeFuncion(c, nombre)) c.sal.operando(nombreFuncion(nombre), 'nombre');
}

/** What is not known stays in the text with its backslash, so that it is refused and never computed. */
function desconocido(c: Lectura, nombre: string) {
  const signo = SOLO_ESCRITURA.get(nombre);
  c.ll.duda(
    'simbolo',
    signo
      ? `El signo ${signo} solo se escribe: una fórmula no calcula con él. Ponlo en una región de texto.`
      : `No sé leer «\\${nombre}» en una fórmula: bórralo y escríbelo de otra forma.`,
    signo !== undefined,
  );
  c.sal.operando(`\\${nombre}`, 'nombre');
}

/** A character by itself: `i` is still on it. */
const CARACTERES: Readonly<Record<string, (c: Lectura) => void>> = {
  '\\': comando,
  '^': exponente,
  _: subindice,
  '{': llave,
  '|': barra,
  '!': admiracion,
  '°': grado,
};

/** A character that says the same as a command of one sign. */
const SIMPLES: Readonly<Record<string, Manejador>> = {
  '}': () => {},
  '(': abre('('),
  '[': abre('['),
  ')': cierra(')'),
  ']': cierra(']'),
  ' ': aire,
  '~': aire,
  "'": prima,
  '′': prima,
  '&': columna,
};

/** Behind a number the mark is a minute of arc. */
function prima(c: Lectura) {
  c.sal.postfijo('′', c.sal.clase === 'numero' ? 'nada' : 'prima');
}

const NUMERO = /\d+\.?\d*|\.\d+/y;
const SIGNO_DOBLE = /:=|->|[<>]=|\*\*/y;

const CON_E = /^[A-Za-z]{1,2}\d*e$/;

/** xe^x, N0e^{-λt} and Ae^{-kt}: the last letter is the base. Re^2 is the square of one name. */
const acabaEnE = (c: Lectura, texto: string): boolean => {
  if (!CON_E.test(texto)) return false;
  const k = saltaAire(c.s, c.i + texto.length);
  return c.s[k] === '^' && /[A-Za-z]/.test(argumento(c.s, k + 1).txt);
};

/** A run of letters is one name; before a raised number a function among them is read as such. */
function letras(c: Lectura, corrido: string) {
  if (kiloohmios(c)) return;
  const texto = acabaEnE(c, corrido) ? corrido.slice(0, -1) : corrido;
  c.i += texto.length;
  if (TRIG.has(nombreFuncion(texto)) && c.s[saltaAire(c.s, c.i)] === '^' && leeFuncion(c, texto)) return;
  c.sal.operando(texto, 'nombre', c.sal.clase === 'numero');
}

function paso(c: Lectura) {
  const ch = c.s[c.i];
  if (Object.hasOwn(CARACTERES, ch!)) return CARACTERES[ch!]!(c);
  const nombre = casa(LETRAS, c.s, c.i);
  if (nombre) return letras(c, nombre[0]);
  const numero = casa(NUMERO, c.s, c.i);
  const escrito = (numero ?? casa(SIGNO_DOBLE, c.s, c.i))?.[0] ?? ch;
  c.i += escrito!.length;
  if (numero) c.sal.operando(escrito!, 'numero');
  else if (Object.hasOwn(SIMPLES, escrito!)) SIMPLES[escrito!]!(c, escrito!);
  else c.sal.signo(escrito!);
}

/** Translates one piece of prepared LaTeX. */
export function traduce(s: string, ll: Llamada): string {
  const c: Lectura = { s, i: 0, sal: new Salida(), ll };
  while (c.i < s.length) paso(c);
  return c.sal.texto;
}
