import { queToma } from '../../../../core/evaluador/funciones/toma';
import { conDecimales, tomaDatos } from '../../../../kits/coma-decimal';
import { juntaMiles } from '../../../../math/formulas/lectura-llana/miles';

/** A list, with whatever else may part its values. */
const LISTA = /((?<!\p{L})(\p{L}+)\\left\(|\\left(?:\\lbrack|\\lbrace))((?:(?!\\left|\\right)[\s\S])*)(?=\\right)/gu;
/** The blank that the field keeps between two values. */
const BLANCO = /(?<=[\w}])\\,(?=-?\d|-?\\frac)/g;
/** «percentil(5 7 8, 90)»: the last one is none of the data. */
const ULTIMO = /(?:;|,)(?:\\,)?\s*\d+$/;

const MILES = /(?<![\d,}])([1-9]\d?) (\d{3})(?!\d)/g;

/** Data with nothing among them that parts values: neither «;» nor a comma with a blank. */
function parte(datos: string, signo: string): string {
  const valores = /;|,\\,/.test(datos) ? datos : datos.replace(BLANCO, ' ');
  if (valores === datos) return datos;
  // beside «10 000», which the field has joined, «12 500» is one number too
  const conMiles = /\d{4}/.test(valores) ? valores.replace(MILES, '$1$2') : juntaMiles(valores);
  return conDecimales(conMiles, '{,}').replace(/ /g, signo);
}

/**
 * «media(5,5 7 8)», «[1 2 3]»: the same with its values parted, those of a function by the sign. Null when no blank stands
 * between them.
 */
export function separaValores(latex: string, signo = ';'): string | null {
  const otro = latex.replace(LISTA, (todo, abre: string, nombre: string | undefined, dentro: string) => {
    const toma = nombre ? queToma(nombre) : undefined;
    if (nombre && !tomaDatos(toma)) return todo;
    const [ultimo = ''] = (toma?.minimo === 2 && ULTIMO.exec(dentro)) || [];
    const juntos = dentro.slice(0, dentro.length - ultimo.length);
    const datos = parte(juntos, nombre ? signo : ';');
    if (datos === juntos) return todo;
    return abre + datos + ultimo.replace(/[;,]/, signo);
  });
  return otro === latex ? null : otro;
}

/** The same as the language writes it, where nobody can mean thousands: «media(12 500 13 200)» may have two values or four. */
export const separaSinDuda = (latex: string): string | null =>
  /(?<!\d|\d,|\{,\})[1-9]\d?\\,\d{3}(?!\d)/.test(latex) ? null : separaValores(latex, ',');
