/*
 * Builds the manual's tables of what may be typed as the value of a circuit part or as a vector.
 * The samples and their reasons are written here, but the readings, warnings and refusals come
 * from running the program's own parsers on each sample, so the tables follow any change in them.
 * A row goes through leePieza or leeVector, its cells through grupo and tabla, and the two
 * exported functions join the groups into one string. Rows with sheet variables first get a small
 * scope made from their own definitions.
 */
import { coma } from '../../../core/comun/texto';
import type { Ambito } from '../../../core/evaluador/contexto';
import type { Valor } from '../../../core/evaluador/valores';
import { fichaDe, type TipoPieza } from '../../../datos/piezas-circuito';
import { escapaXml } from '../../../kits/dom';
import { ValorCircuito } from '../../../math/circuito/valor';
import { Vectores } from '../../../math/vectores/base';
import type { FormaVector } from '../../../math/vectores/base/tipos';
import { lectorEn } from '../../../regions/circuito/lectura';
import { c, tabla } from './piezas';

/** Names of the sheet with what they are worth there. */
type Definidas = Readonly<Record<string, string>>;

/**
 * porque goes into its cell as raw HTML, unlike the parser's messages, which are escaped. Rows
 * that warn or fail leave it empty, because their last column shows the message instead.
 */
interface Fila {
  escrito: string;
  porque: string;
  hoja?: Definidas;
}
/**
 * The type of part is needed to read the text: the same 10 V is a matter of a source or of a
 * resistor depending on it.
 */
interface FilaCircuito extends Fila {
  tipo: TipoPieza;
}

/**
 * The conditional spread leaves the key hoja out altogether when there are no definitions, and
 * leePieza then passes null as the scope.
 */
const pieza = (escrito: string, tipo: TipoPieza, porque = '', hoja?: Definidas): FilaCircuito => ({
  escrito,
  tipo,
  porque,
  ...(hoja && { hoja }),
});

/** What is written as the value of a part. How it is read, what it warns of and why not, the program itself says. */
const VALORES_CIRCUITO = {
  acepta: [
    pieza('4,7 kΩ', 'R', 'con coma o con punto'),
    pieza('4k7', 'R', 'como viene impreso: la letra hace de coma'),
    pieza('0R5', 'R', 'la R hace de coma en los ohmios'),
    pieza('10 uF', 'C', 'la u vale por µ'),
    pieza('40 mH', 'L', 'mili, con minúscula'),
    pieza('12 V', 'V', 'el valor de la pila'),
    pieza('10∠30° V', 'sV', 'módulo y fase'),
    pieza('(4+3i) Ω', 'Z', 'también vale la j: (4 + j3) Ω'),
  ],
  hoja: [
    pieza('R_a', 'R', 'un deslizador mueve la resistencia', { R_a: '2.2 kΩ' }),
    pieza('2 R_a', 'R', 'dos piezas atadas a un mismo valor', { R_a: '2.2 kΩ' }),
    pieza('P_1/V_1', 'I', 'la corriente que pide un bombillo', { P_1: '60 W', V_1: '120 V' }),
  ],
  avisa: [pieza('1.000 Ω', 'R'), pieza('2 MF', 'C'), pieza('2 kΩ', 'C')],
  no: [
    pieza('100', 'R'),
    pieza('10 k', 'R'),
    pieza('1,500 Ω', 'R'),
    pieza('10 V', 'R'),
    pieza('8 + 6i Ω', 'Z'),
    pieza('10 V rms', 'sV'),
    pieza('20 Vpp', 'sV'),
  ],
} satisfies Record<string, readonly FilaCircuito[]>;

const vector = (escrito: string, porque = '', hoja?: Definidas): Fila => ({ escrito, porque, ...(hoja && { hoja }) });

/**
 * The group a row stands in only chooses its table and columns; the parser is what decides the
 * outcome. If a sample under avisa stops giving a notice, or one under no stops giving an error,
 * its cell comes out empty and the test fails. For (1; 2) → (4; 6) the reason quotes 4 - 1 = 3 and
 * 6 - 2 = 4, worked out by hand.
 */
const VALORES_VECTORES = {
  acepta: [
    vector('(3; 4)', 'también [3, 4]'),
    vector('3î + 4ĵ N', 'con los unitarios; también 3i + 4j'),
    vector('10∠30°', 'el ángulo, desde el eje x'),
    vector('40 N∠120°', 'con su unidad'),
    vector('25 km a 45° al S del E', 'como en los enunciados'),
    vector('N 30° E 12 km', 'como lo escribe un topógrafo'),
    vector('230 km, azimut 138°', 'desde el norte, como las agujas del reloj'),
    vector('(1; 2) → (4; 6)', 'del primer punto al segundo: desde (1; 2) avanza (3; 4)'),
    vector('[1, 2, -1] m', 'tres, en el espacio'),
  ],
  avisa: [vector('1,500; 2')],
  no: [
    vector('1,5, 2'),
    vector('3, 4 N'),
    vector('3 N, 4 m'),
    vector('N 30° E'),
    vector('∠30°'),
    vector('N 95° E 3 km'),
  ],
  hoja: [
    vector('F_2', 'el vector entero viene de una fórmula', { F_2: '[3, 4] N' }),
    vector('[v_x, 0]', 'una componente se mueve con un deslizador', { v_x: '12 m/s' }),
    vector('d N 30° E', 'el módulo viene de la hoja', { d: '12 km' }),
  ],
} satisfies Record<string, readonly Fila[]>;

/**
 * Typed as a Record over FormaVector, so a new form does not compile until it has its text here.
 */
const FORMAS: Readonly<Record<FormaVector, string>> = {
  componentes: 'componentes',
  polar: 'módulo y ángulo',
  rumbo: 'rumbo',
  azimut: 'azimut',
  puntos: 'dos puntos',
  hoja: 'de la hoja',
};

/**
 * Gives the definitions of one row the shape of a sheet's scope. A name that is not among them
 * comes back undefined.
 */
const ambitoDe = (hoja: Definidas): Ambito => {
  // Each definition is read on its own, with null as scope, so it cannot refer to another name of
  // the same row. They are evaluated here, once, and not again at each get.
  const valores = new Map(Object.entries(hoja).map(([n, v]) => [n, lectorEn(null, {})(v, {}) as Valor]));
  return { get: (n) => valores.get(n) };
};

/**
 * Nothing is cached: a row that warns is read twice, once for its reading and once for its
 * notices. With P_1 = 60 W and V_1 = 120 V, the sample P_1/V_1 stands for 60/120 = 0.5 A.
 */
const leePieza = ({ escrito, tipo, hoja }: FilaCircuito) =>
  ValorCircuito.interpreta(escrito, tipo, lectorEn(hoja ? ambitoDe(hoja) : null, {}));

/**
 * The vector counterpart of leePieza. Here the scope is not handed over as a reader but wrapped in
 * an object with evalua.
 */
const leeVector = ({ escrito, hoja }: Fila) => {
  // Stays undefined for a row without definitions, and Vectores.lee then gets undefined as its
  // second argument.
  const lector = hoja && lectorEn(ambitoDe(hoja), {});
  return Vectores.lee(escrito, lector && { evalua: (t) => lector(t, {}) as Valor });
};

/**
 * Writes the definitions as they would look on the sheet, each in its own code tag with commas
 * between: P_1 := 60 W, V_1 := 120 V. A row without any gives an empty string.
 */
const definidas = (hoja: Definidas = {}): string =>
  Object.entries(hoja)
    .map(([n, v]) => c(`${n} := ${coma(v)}`))
    .join(', ');

/**
 * The test finds each table by the beginning of these four headings, so a new wording here has to
 * be matched there.
 */
const ACEPTA = 'Se acepta (y la tarjeta dice cómo lo entendió)';
const AVISA = 'Se acepta, pero avisa';
const NO = 'No se acepta, y qué escribir';
const HOJA = 'Con variables de la hoja';

/**
 * celdas must return as many cells as there are headings, in the same order; neither the types nor
 * tabla check it.
 */
const grupo = <F>(
  titulo: string,
  cabezas: readonly string[],
  filas: readonly F[],
  celdas: (fila: F) => readonly string[],
): string => `<h4>${titulo}</h4>${tabla(cabezas, ...filas.map(celdas))}`;

/**
 * Escaped because the text comes from the parser and may hold characters that mean something in
 * HTML.
 */
const fuerte = (texto: string): string => `<b>${escapaXml(texto)}</b>`;
/** A message of the program as a sentence of its own. */
const frase = (texto: string): string => escapaXml(texto.replace(/^\p{Ll}/u, (l) => l.toUpperCase()));

/**
 * The groups share their first two columns through inicio. Notices are an array, joined with
 * spaces into one cell, whereas a refusal is a single message. The parsers run again on each call,
 * as the result is not kept.
 */
export function htmlValoresCircuito(): string {
  const { acepta, hoja, avisa, no } = VALORES_CIRCUITO;
  const inicio = (f: FilaCircuito): string[] => [c(f.escrito), fichaDe(f.tipo).nombre.toLowerCase()];
  const leido = (f: FilaCircuito): string => fuerte(leePieza(f).legible);
  return [
    grupo(ACEPTA, ['Se escribe', 'En', 'Lo entiende como', 'Por qué'], acepta, (f) => [
      ...inicio(f),
      leido(f),
      f.porque,
    ]),
    grupo(HOJA, ['Se escribe', 'En', 'Con la hoja', 'Lo entiende como', 'Para qué'], hoja, (f) => [
      ...inicio(f),
      definidas(f.hoja),
      leido(f),
      f.porque,
    ]),
    grupo(AVISA, ['Se escribe', 'En', 'Lo entiende como', 'Qué avisa'], avisa, (f) => [
      ...inicio(f),
      leido(f),
      frase(leePieza(f).avisos.join(' ')),
    ]),
    grupo(NO, ['Se escribe', 'En', 'Por qué no y qué escribir'], no, (f) => [...inicio(f), frase(leePieza(f).error)]),
  ].join('');
}

/**
 * Differs from the circuit tables in its order, with the sheet variables last, and in the column
 * that names the form recognised.
 */
export function htmlValoresVectores(): string {
  const { acepta, hoja, avisa, no } = VALORES_VECTORES;
  const leido = (f: Fila): string => fuerte(leeVector(f).legible);
  // r.ok is tested first because the form belongs to a successful reading. Only a row whose form
  // is reported as hoja gets the suffix, so using a sheet name is not enough by itself.
  const esDeLaHoja = (f: Fila): boolean => {
    const r = leeVector(f);
    return r.ok && r.forma === 'hoja';
  };
  // A failed reading gives an empty cell, which the test rejects. With the form componentes and n
  // equal to 3, the cell says componentes (3D).
  const forma = (f: Fila): string => {
    const r = leeVector(f);
    return r.ok ? `${FORMAS[r.forma]}${r.n === 3 ? ' (3D)' : ''}` : '';
  };
  return [
    grupo(ACEPTA, ['Se escribe', 'Forma', 'Lo entiende como', 'Por qué / para qué'], acepta, (f) => [
      c(f.escrito),
      forma(f),
      leido(f),
      f.porque,
    ]),
    grupo(AVISA, ['Se escribe', 'Lo entiende como', 'Qué avisa'], avisa, (f) => [
      c(f.escrito),
      leido(f),
      frase(leeVector(f).avisos.join(' ')),
    ]),
    grupo(NO, ['Se escribe', 'Por qué no y qué escribir'], no, (f) => [c(f.escrito), frase(leeVector(f).error ?? '')]),
    grupo(HOJA, ['En el vector', 'Con la hoja (encima de la región)', 'Vale', 'Para qué'], hoja, (f) => [
      `${c(f.escrito)}${esDeLaHoja(f) ? ' (de la hoja)' : ''}`,
      definidas(f.hoja),
      leido(f),
      f.porque,
    ]),
  ].join('');
}
