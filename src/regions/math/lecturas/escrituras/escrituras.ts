import { enCorto } from '../../definiciones/forma';
import type { EstadoFormula } from '../../vista';
import { conMatrizRedonda } from '../datos/matriz-redonda';
import { conCorchetes, datosSueltos, variosPuntos } from '../datos/punto';
import { separaValores } from '../datos/separa-valores';
import { sinCadena, sinUltimoLado } from '../ecuaciones/cadena';
import { lecturaEn } from '../lectura';
import { datoConPrima } from '../letras/prima';
import { conSusNombres } from '../letras/sustancia';
import { porBarrow } from './barrow';
import { comoDistancia } from './de-otro-libro';
import { conNombreDeAqui } from './de-otro-programa';
import { sinComasDeMiles } from './millones';
import { sinMoneda } from './moneda';
import { porPiezas } from './por-piezas';
import { conPartes } from './porcentajes';
import { porRecurrencia } from './recurrencia';

/** |1, 2; 3, 4| and |1 2; 3 4| */
const DETERMINANTE = /\\left\|([^|[\]()]*;[^|[\]()]*)\\right\|/;

function conFilas(latex: string): string | null {
  const [todo, dentro = ''] = DETERMINANTE.exec(latex) ?? [];
  const enFilas = (t: string): string[][] =>
    t.split(';').map((fila) => fila.trim().split(/(?<!\{),(?!\})(?:\\,|\s)*|(?:\\,|\s)+/));
  const sonCuadradas = (f: string[][]): boolean =>
    f.length > 1 && f.every((fila) => fila.length === f.length && fila.every(Boolean));
  // |1,2; 3,4| has no determinant with decimals
  const filas = [dentro, dentro.replaceAll('{,}', ',')].map(enFilas).find(sonCuadradas);
  if (!todo || !filas) return null;
  const matriz = filas.map((f) => f.join(',')).join(';');
  return latex.replace(todo, `\\left|\\left\\lbrack ${matriz}\\right\\rbrack \\right|`);
}

/** «p := 12 €» as the sheet counts with it; «35,90 € − 20 %» takes a part of the price. */
export function sinSignoDeMoneda(latex: string, e: EstadoFormula): string | null {
  const sin = sinMoneda(latex);
  return sin && (conPartes({ ...e, id: e.id, latex: sin }, lecturaEn(e))?.latex ?? sin);
}

export interface Escritura {
  texto: string;
  boton: string | ((otro: string) => string);
  ayuda?: string;
  /** The formula, or several that take its place one below the other. */
  escribe(latex: string, e: EstadoFormula): string | string[] | null;
  /** What else it may have meant, with a button of its own. */
  tambien?: { boton: string; ayuda: string; escribe(latex: string): string | null };
}

/** What cannot be read, and the writing that a press puts in its place. */
export const ESCRITURAS: readonly Escritura[] = [
  {
    texto: 'el dinero se escribe sin su signo',
    boton: 'Quitarlo',
    escribe: sinSignoDeMoneda,
  },
  {
    // «1,500,000·0.05»
    texto: 'los miles se escriben sin coma',
    boton: 'Quitarla',
    escribe: sinComasDeMiles,
  },
  {
    texto: 'los valores de una lista van entre corchetes',
    boton: 'Ponerlos',
    ayuda: 'Escribe los corchetes y «:=»',
    escribe: datosSueltos,
  },
  {
    texto: 'cada punto se define en una fórmula suya',
    boton: 'Separarlos',
    ayuda: 'Escribe una definición para cada punto',
    escribe: variosPuntos,
  },
  {
    texto: 'la distancia de A a B se escribe |B − A|',
    boton: 'Escribirla así',
    escribe: comoDistancia,
  },
  {
    // «f(x) := 3 − x, si x < 1»
    texto: 'una función a trozos se escribe con una llave',
    boton: 'Ponerla',
    ayuda: 'Escribe cada trozo con su condición',
    escribe: porPiezas,
  },
  {
    // «a_n = a_(n−1) + 3»
    texto: 'una sucesión por recurrencia es una función de n',
    boton: 'Definirla',
    ayuda: 'La escribe con una llave: sus primeros términos y el general. Cada término se pide con a(20) =',
    escribe: porRecurrencia,
  },
  {
    texto: 'la matriz de un determinante va entre corchetes',
    boton: 'Ponerlos',
    ayuda: 'Escribe los corchetes',
    escribe: conFilas,
  },
  {
    texto: 'la regla de Barrow resta dos valores',
    boton: 'Restarlos',
    ayuda: 'Da nombre a la primitiva y resta sus valores en los dos extremos',
    escribe: porBarrow,
  },
  {
    texto: 'una matriz va entre corchetes',
    boton: 'Ponerlos',
    ayuda: 'Escribe los corchetes',
    escribe(latex) {
      const matriz = conMatrizRedonda(latex);
      return matriz?.segura ? matriz.latex : null;
    },
  },
  {
    texto: 'un vector o un punto va entre corchetes',
    boton: 'Ponerlos',
    ayuda: 'Escribe los corchetes y «:=»',
    escribe: conCorchetes,
    // (1,2; 3,4)
    tambien: {
      boton: 'Es una matriz',
      ayuda: 'Escribe los corchetes y separa todos los números',
      escribe: (latex) => conMatrizRedonda(latex)?.latex ?? null,
    },
  },
  {
    texto: 'los valores se separan con «;»',
    boton: (otro) => {
      // «media(12 500 13 200)» could be four
      const [, dos, ultimo] = /\\left\((\d{4,}(?:;\d{4,})*);(\d{4,})\\right\)/.exec(otro) ?? [];
      return dos && otro.length < 60 ? `Son ${dos.replaceAll(';', ', ')} y ${ultimo}` : 'Separarlos';
    },
    ayuda: 'Pone un punto y coma entre los valores',
    escribe: (latex) => separaValores(latex),
  },
  {
    texto: 'para dar valor a una letra se escribe «:=»',
    boton: (otro) => enCorto(otro).replace(/(?<=\S)=(?=\S)/g, ' = '),
    ayuda: 'Deja lo que le da su valor',
    escribe: (latex, e) => (latex.includes('\\to') ? null : sinCadena(latex, e)),
  },
  {
    texto: 'una letra con ′ es aquí una derivada',
    boton: 'Poner otra letra',
    ayuda: 'Le da el valor a una letra con número, como s_2 en lugar de s′',
    escribe: datoConPrima,
  },
  {
    texto: 'una ecuación tiene un solo «=»',
    boton: enCorto,
    ayuda: 'Quita lo que se escribió detrás',
    escribe: sinUltimoLado,
  },
  {
    // «cov(x; y)»
    texto: 'esa función se llama aquí de otro modo',
    boton: 'Escribir su nombre',
    escribe: (latex, { parseMotivo: de }) =>
      conNombreDeAqui(latex, de?.clase === 'sin-funcion' ? de.nombre : undefined)?.latex ?? null,
  },
  {
    texto: 'el nombre de la sustancia va de subíndice',
    boton: 'Ponerlo',
    ayuda: 'Escribe m_H2O donde dice m(H2O)',
    escribe: (latex, e) => conSusNombres(latex, e)?.latex ?? null,
  },
];

/** Whether what cannot be read may mean two things, which only its writer can tell: (1,2; 3,4) is a point or a matrix. */
export const tieneDosLecturas = (latex: string, e: EstadoFormula): boolean =>
  ESCRITURAS.find((f) => f.escribe(latex, e) !== null)?.tambien?.escribe(latex) != null;
