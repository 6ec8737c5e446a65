import { TORV } from '../../../../torv';

export const MAX_INTENTOS = 3;

const TIPO = /^([A-Z][A-Za-z]*(?:Error|Exception))\s*:?\s*/;
const LARGO_DETALLE = 160;

const OTRO =
  'El motor simbólico no pudo con esta fórmula tal como está escrita. Revisa paréntesis, comas y la variable, o escríbela por partes en varias regiones.';

/** The first row whose pattern fits "type: detail" gives the text. */
const EXPLICACIONES: readonly [RegExp, string][] = [
  [
    /: .*'(?:list|tuple|dict)' object/,
    'El cálculo dio una LISTA de resultados (por ejemplo, las soluciones de solve) y lo que se pidió después no trabaja con listas. Escribe cada operación en su propia región: primero solve(…) →, y la otra en la línea de abajo.',
  ],
  [
    /: .*'NoneType' object/,
    'Una parte del cálculo no devolvió nada y el resto no pudo seguir. Revisa la fórmula (paréntesis, comas, la variable) o escríbela por partes en varias regiones.',
  ],
  [
    /: .*Matrix' and |: .* and '\w*Matrix'/,
    'La fórmula mezcla una matriz con un número o una letra, y eso no se puede sumar ni restar. Mira qué nombres son matrices más arriba en la hoja.',
  ],
  [/^ZeroDivisionError/, 'Hay una división por cero en la fórmula: revisa los valores o el denominador.'],
  [
    /^RecursionError/,
    'La expresión es demasiado profunda para el motor simbólico: escríbela por partes en varias regiones.',
  ],
];

/** A Python error told to teachers and students. What does not begin like one is left as it is. */
export function errorEnEspanol(msg: string | null | undefined): string {
  const texto = String(msg ?? '').trim();
  const cabeza = TIPO.exec(texto);
  if (!cabeza) return texto;
  const linea = texto.slice(cabeza[0].length).split(/\r?\n/, 1)[0] ?? '';
  const detalle = linea.replace(/\s*Traceback.*$/, '').slice(0, LARGO_DETALLE);
  const error = detalle ? `${cabeza[1]}: ${detalle}` : cabeza[1]!;
  const explicacion = EXPLICACIONES.find(([patron]) => patron.test(error))?.[1] ?? OTRO;
  return `${explicacion} (Python: ${error})`;
}

const DE_RED =
  /no hay conexión|importScripts|NetworkError|Failed to fetch|network|load failed|ERR_(?:INTERNET|NAME|CONNECTION|PROXY)|no se pudo cargar|tardó más de dos minutos/i;

const esFalloDeRed = (msg?: string | null): boolean => globalThis.navigator?.onLine === false || DE_RED.test(msg ?? '');

/** What a calculation says when the engine did not start. The Resolver knows the case by «motor simbólico». */
export function mensajeSinMotor(anuncio: string, intentos: number): string {
  const agotado = intentos >= MAX_INTENTOS;
  if (esFalloDeRed(anuncio)) {
    const luego = agotado ? '' : ' Con red, se reintentará en el próximo cálculo.';
    return `Sin conexión a internet no se pudo traer Python (el motor simbólico). Para usarlo sin señal, con wifi pulse una vez Ayuda › «Preparar para clase sin conexión».${luego}`;
  }
  if (agotado) {
    return `El motor simbólico no arrancó tras ${MAX_INTENTOS} intentos (${anuncio}). Revisa la conexión y pulsa «reintentar».`;
  }
  return `El motor simbólico no está disponible${anuncio ? ` (${anuncio})` : ''}. Se reintentará en el próximo cálculo.`;
}

/** Offers to prepare the program for a class without network, when that is what failed. */
export function ofreceSinRed(msg: string): void {
  if (!esFalloDeRed(msg)) return;
  try {
    TORV.SinRedUI?.ofrece(msg);
  } catch {
    // an offer that fails costs nothing
  }
}
