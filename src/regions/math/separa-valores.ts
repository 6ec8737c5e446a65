import { conDecimales, DE_DATOS } from '../../kits/coma-decimal';
import { juntaMiles } from '../../math/formulas/lectura-llana';

/** A list with nothing in it that parts values: neither «;» nor a comma with a blank. */
const LISTA = new RegExp(
  String.raw`((?:(?<![a-zA-Z])(?:${DE_DATOS})\\left\()|\\left(?:\\lbrack|\\lbrace))((?:(?!\\left|\\right|;|,\\,)[\s\S])*)(?=\\right)`,
  'g',
);
/** The blank that the field keeps between two values. */
const BLANCO = /(?<=[\w}])\\,(?=-?\d|-?\\frac)/g;

const MILES = /(?<![\d,}])([1-9]\d?) (\d{3})(?!\d)/g;

/** «media(5,5 7 8)», «[1 2 3]»: the same with its values parted. Null when no blank stands between them. */
export function separaValores(latex: string): string | null {
  const otro = latex.replace(LISTA, (todo, abre: string, dentro: string) => {
    const valores = dentro.replace(BLANCO, ' ');
    if (valores === dentro) return todo;
    // beside «10 000», which the field has joined, «12 500» is one number too
    const conMiles = /\d{4}/.test(valores) ? valores.replace(MILES, '$1$2') : juntaMiles(valores);
    return abre + conDecimales(conMiles, '{,}').replace(/ /g, ';');
  });
  return otro === latex ? null : otro;
}
