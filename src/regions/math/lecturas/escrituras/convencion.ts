import { isMatrix } from '../../../../core/evaluador/valores';
import { recorre } from '../../../../core/lenguaje/arbol';
import { nodosDe } from '../../../../core/lenguaje/nombres';
import type { Nodo, NodoCall } from '../../../../core/lenguaje/tipos';
import { valorAqui } from '../../definiciones/sitio';
import type { EstadoFormula } from '../../vista';
import { trasElPar } from '../fronteras/parentesis';
import type { Duda } from '../lecturas';

/** Statistics that books count in more than one way say which one they follow here. */

/** The spread of a sample → that of a whole population. */
const POBLACION: Readonly<Record<string, string>> = {
  std: 'stdp',
  desv: 'desvp',
  desviacion: 'desvp',
  desviación: 'desvp',
  var: 'varp',
  varianza: 'varianzap',
};
const DISPERSION = new RegExp(`(?<!\\p{L})(${Object.keys(POBLACION).join('|')})\\\\left\\(`, 'u');
const COVARIANZA = /(?<!\p{L})(covar(?:ianza)?)\\left\(/u;
/** The function, and the place that is the median in every book. */
const POSICION: readonly (readonly [RegExp, string, number])[] = [
  [/(?<!\p{L})(cuartil)\\left\(/u, 'CUARTIL', 2],
  [/(?<!\p{L})(decil)\\left\(/u, 'PERCENTIL', 5],
  [/(?<!\p{L})(percentil)\\left\(/u, 'PERCENTIL', 50],
  [/(?<!\p{L})(iqr)\\left\(/u, 'CUARTIL', Number.NaN],
];

function llamada(e: EstadoFormula, nombre: string): NodoCall | undefined {
  let hallada: NodoCall | undefined;
  for (const lado of nodosDe(e._st))
    recorre(lado, (n) => {
      if (n.type === 'call' && (n.rawName ?? n.name) === nombre) hallada ??= n;
      return undefined;
    });
  return hallada;
}

/** How many data a list has, written in the formula or above it. */
function cuantos(n: Nodo | undefined, e: EstadoFormula): number | null {
  if (n?.type === 'matrix') return n.rows.flat().length;
  const valor = n?.type === 'id' ? valorAqui(n.name, e) : undefined;
  return valor && isMatrix(valor) ? valor.rows * valor.cols : null;
}

function deCovarianza(e: EstadoFormula): Duda | null {
  const m = COVARIANZA.exec(e.latex);
  if (!m) return null;
  const [, nombre = ''] = m;
  const n = cuantos(llamada(e, nombre)?.args[0], e);
  const fin = trasElPar(e.latex, m.index + nombre.length);
  const porPoblacion = `\\cdot\\frac{${n && n - 1}}{${n}}`;
  if (e.latex.startsWith(porPoblacion, fin)) return null;
  return {
    aviso: `«${nombre}» divide entre n − 1, como en una muestra. Para dividir entre n se multiplica por (n − 1)/n.`,
    ...(n && {
      otra: {
        boton: 'Dividir entre n',
        latex: `${e.latex.slice(0, fin)}${porPoblacion}${e.latex.slice(fin)}`,
        ayuda: `Multiplica por ${n - 1}/${n}: la población entera`,
      },
    }),
  };
}

function dePosicion(e: EstadoFormula): Duda | null {
  for (const [patron, hoja, mitad] of POSICION) {
    const nombre = patron.exec(e.latex)?.[1];
    const k = nombre && llamada(e, nombre)?.args.at(-1);
    if (!nombre || (k && k.type === 'num' && k.value === mitad)) continue;
    return {
      aviso: `«${nombre}» reparte entre los dos datos vecinos, como ${hoja} en una hoja de cálculo. Otros libros toman un dato, o la mediana de cada mitad.`,
    };
  }
  return null;
}

export function convencionDeDatos(e: EstadoFormula): Duda | null {
  if (e.lastResult?.error) return null;
  const nombre = DISPERSION.exec(e.latex)?.[1];
  if (!nombre) return deCovarianza(e) ?? dePosicion(e);
  // the slope covar(x, y)/var(x) is the same by both ways of dividing
  if (COVARIANZA.test(e.latex)) return null;
  const otra = POBLACION[nombre]!;
  return {
    aviso: `«${nombre}» divide entre n − 1, como en una muestra. Para dividir entre n escribe ${otra}(…).`,
    otra: {
      boton: 'Dividir entre n',
      latex: e.latex.replace(DISPERSION, `${otra}\\left(`),
      ayuda: 'Divide entre el número de datos: la población entera',
    },
  };
}

const RANGO = /(?<!\p{L})(rango)\\left\(/u;

/** «rango(datos)» is that of a matrix, and a list is one with a single column. */
export function rangoDeDatos(e: EstadoFormula): Duda | null {
  const { error, motivo } = e.lastResult ?? {};
  const [lista] = (RANGO.test(e.latex) && llamada(e, 'rango')?.args) || [];
  if (!lista || (error && motivo?.clase !== 'argumentos')) return null;
  const valor = lista.type === 'id' ? valorAqui(lista.name, e) : undefined;
  const filas = lista.type === 'matrix' ? lista.rows.map((f) => f.length) : [];
  const deDatos =
    valor && isMatrix(valor) ? Math.min(valor.rows, valor.cols) === 1 : Math.min(filas.length, filas[0] ?? 0) === 1;
  if (!deDatos && !error) return null;
  return {
    aviso: 'Es el rango de una matriz, cuántas de sus filas son independientes.',
    pide: '«rango» es aquí el de una matriz',
    aLaVista: true,
    otra: {
      boton: 'Es el de los datos',
      latex: e.latex.replace(RANGO, 'recorrido\\left('),
      ayuda: 'El mayor de los datos menos el menor, que aquí se llama recorrido',
    },
  };
}
