import { nombresDeArchivo } from '../libro/escribe';
import type { CeldaCal, Libro } from '../libro/tipos';
import { lee } from './compila';
import { reescribe } from './escribe';
import { cadaFormula, trasHoja } from './estructura';
import { NUEVAS, nombreInterno } from './nombres';
import { tokens } from './tokens';
import { codigoError } from './valores';

/** The formula as files write it: errors in English, and their mark before the newer functions. */
function paraArchivo(formula: string): string {
  const lista = tokens(formula, 'en').map((token) =>
    token.t === 'err' ? { ...token, v: codigoError(token.v) } : token,
  );
  const { txt } = reescribe(lista, 'en');
  // Only in front of a parenthesis is a name a function's; texts stay as they are.
  return txt.replace(/"(?:[^"]|"")*"|'(?:[^']|'')*'!|([A-Z][A-Z\d.]*)(?=\()/g, (todo, nombre?: string) =>
    nombre && NUEVAS.has(nombreInterno(nombre)) ? `_xlfn.${nombre}` : todo,
  );
}

/** One formula that cannot be read makes the whole file damaged for others: what it shows is written in its place. */
function celdaParaArchivo(celda: CeldaCal): CeldaCal {
  const [t, v, texto = null, formula] = celda;
  if (formula === undefined) return celda;
  if (!lee(formula).fallo) return [t, v, texto, paraArchivo(formula)];
  return t === 'f' || t === 'e' ? ['s', `=${formula}`] : [t, v, texto];
}

/** The workbook with its formulas and the names of its sheets as an .xlsx file takes them. */
export function preparaXlsx(libro: Libro): Libro {
  const viejos = libro.hojas.map((h) => h.nombre);
  const nuevos = nombresDeArchivo(viejos);
  const cambian = viejos.flatMap((viejo, i) => (viejo === nuevos[i] ? [] : [[viejo, nuevos[i]!] as const]));
  // Through names that nobody has, or one that takes the old name of another would be changed twice.
  const paso = (i: number): string => `\u0001${i}`;
  const conNombres =
    cambian.length === 0
      ? libro
      : cadaFormula(libro, (formula) => {
          const apartada = cambian.reduce((f, [viejo], i) => trasHoja(f, viejo, paso(i)), formula);
          return cambian.reduce((f, [, nuevo], i) => trasHoja(f, paso(i), nuevo), apartada);
        });
  const hojas = conNombres.hojas.map((hoja, i) => ({
    ...hoja,
    nombre: nuevos[i]!,
    celdas: hoja.celdas.map((fila) =>
      fila.some((celda) => celda?.length === 4) ? fila.map((celda) => celda && celdaParaArchivo(celda)) : fila,
    ),
  }));
  return { hojas };
}
