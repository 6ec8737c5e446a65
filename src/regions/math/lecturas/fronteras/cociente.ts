import { llano } from '../../../../core/comun/llano';
import { GRIEGA_A_LATEX } from '../../../../core/lenguaje/griegas';
import { isUnit } from '../../../../core/unidades/registro';
import { argumento } from '../../../../math/formulas/latex/lectores';
import type { Duda } from '../lecturas';

const FUNCION = /\\(?:operatorname\{(?:\\mathrm\{)?([a-z]+)\}*|([a-z]+))(?:[_^](?:\{[^{}]*\}|[^\\{]))*\s*\\frac/g;
const SUELTA = /^(?:ln|log|a?(?:sin|cos|tan|cot)h?|sen|tg|ctg|senh|tgh|exp)$/;
const UN_NUMERO = /^(?:\d|\{,\}|\.)+$/;

/** ln 2 and log 5 are numbers that people know; ln 1 is none. */
const vaSolo = (nombre: string, numerador: string): boolean =>
  /^(?:ln|log)$/.test(nombre) && UN_NUMERO.test(numerador) && numerador !== '1';

/** ½ab·sen C is the area of a triangle. Half an angle stands behind one length alone, as in 2r·sen α/2. */
const DOS_LADOS = /(?<![a-zA-Z\\])(?:[a-z](?:_\w)?(?:\\cdot|\\,|\s)*){2}$/;
const esArea = (antes: string, nombre: string, abajo: string): boolean =>
  /^(?:sen|sin)$/.test(nombre) && abajo === '2' && DOS_LADOS.test(antes);

/** sen A/3 = sen B/5: in the law of sines each side of the triangle divides a sine. */
const ANGULO = /^(?:[A-Z]|\\(?:alpha|beta|gamma) ?|[\d.]+\\degree ?)$/;
const esTeorema = (latex: string, nombre: string, arriba: string): boolean =>
  /^(?:sen|sin)$/.test(nombre) &&
  ANGULO.test(arriba) &&
  (latex.match(/\\frac/g)?.length ?? 0) > 1 &&
  /(?:sen|sin)(?![a-z]).*=.*(?:sen|sin)(?![a-z])/.test(latex);

export const CIFRAS = String.raw`(?:\d|\{,\}|\.)+`;
const GRIEGAS = new Map([...GRIEGA_A_LATEX].map(([letra, orden]) => [orden, letra]));
export const aLaVista = (latex: string): string =>
  latex
    .replace(/\\(?:left|right)(?![a-z])/g, '')
    .replace(/\\frac(?:(\w)(\w)|\{([^{}]*)\}\{([^{}]*)\})/g, '$1$3/$2$4')
    .replace(/\\cdot(?![a-z])\s*/g, '·')
    .replace(/\\([a-z]+)\s?/g, (_, orden: string) => GRIEGAS.get(orden) ?? orden)
    .replace(/\\,|[{}]/g, '');

/**
 * «ln 2/T» is drawn and read as ln(2/T), and may have been meant as (ln 2)/T. Null where nobody doubts it: in cos(π/3) only
 * the drawn reading makes sense. `conUnidades`: it failed, since the argument has units.
 */
export function comoCociente(latex: string, conUnidades: boolean): Duda | null {
  for (const m of latex.matchAll(FUNCION)) {
    const nombre = m[1] ?? m[2]!;
    if (!SUELTA.test(nombre)) continue;
    const desde = m.index + m[0].length;
    const arriba = argumento(latex, desde);
    const abajo = argumento(latex, arriba.fin);
    const deArea = esArea(latex.slice(0, m.index), nombre, abajo.txt);
    const deTriangulo = deArea || esTeorema(latex, nombre, arriba.txt);
    if (!conUnidades && !vaSolo(nombre, arriba.txt) && !deTriangulo) continue;
    const funcion = m[0].slice(0, -'\\frac'.length);
    const [f, a, b] = [funcion.includes('^2') ? `${nombre}²` : nombre, arriba.txt, abajo.txt].map((t) =>
      llano(t.replaceAll('{,}', ',')),
    ) as [string, string, string];
    return {
      aviso: `«${f} ${a}/${b}» se leyó como ${f}(${a}/${b}), como está dibujado. Si querías dividir después, escribe (${f} ${a})/${b}.`,
      ...(deTriangulo && { aLaVista: true }),
      otra: {
        boton: `Es (${f} ${a})/${b}`,
        latex: `${latex.slice(0, m.index)}\\frac{${funcion}${arriba.txt}}{${abajo.txt}}${latex.slice(abajo.fin)}`,
        ayuda: 'La función tomó la fracción entera: pulsa si querías dividir su resultado',
      },
    };
  }
  return null;
}

export const sinLlaves = (t: string): string => t.replace(/^\{(.*)\}$/s, '$1').trim();

/** A part that has a name: «1/2 kg», «3/4 L». */
const esParte = (arriba: string, abajo: string): boolean =>
  Number(arriba) < Number(abajo) && /^(?:[2-9]|10|100|1000)$/.test(abajo);

const PARTE_DE_UNIDAD = new RegExp(
  String.raw`\\frac(?:(\d)(\d)|(\d)\{(${CIFRAS})\}|\{(${CIFRAS})\}(\d)|\{(${CIFRAS})\}\{(${CIFRAS})\})(?:\\,)*([a-zA-Z]+|\\mathrm\{[a-zA-Z]+\})((?:\^(?:\d|\{-?\d+\}))?)(?![a-zA-Z_(]|\\left|\s*\\,[a-zA-Z])`,
  'g',
);

/** «1/20 cm − 1/30 cm», «100/2,5 min»: parts of a unit, or numbers divided by quantities. Null where nobody doubts it. */
export function comoDivisor(latex: string): Duda | null {
  let primera: string[] | undefined;
  const otro = latex.replace(PARTE_DE_UNIDAD, (escrito, ...grupos: (string | undefined)[]) => {
    const [arriba, abajo] = grupos.slice(0, 8).filter((g) => g !== undefined) as [string, string];
    const [unidad, potencia] = grupos.slice(8, 10) as [string, string];
    const nombre = unidad.replace(/^\\mathrm\{(.*)\}$/, '$1');
    if (!isUnit(nombre) || esParte(arriba, abajo)) return escrito;
    primera ??= [arriba, abajo, nombre + potencia].map((t) => llano(t.replaceAll('{,}', ',')));
    return `\\frac{${arriba}}{${abajo}\\,${unidad}${potencia}}`;
  });
  if (!primera) return null;
  const [a, b, u] = primera;
  return {
    aviso: `«${a}/${b} ${u}» se leyó como (${a}/${b}) ${u}.`,
    otra: { boton: `Es ${a}/(${b} ${u})`, latex: otro, ayuda: 'Pone la unidad debajo de la raya, con su número' },
  };
}
