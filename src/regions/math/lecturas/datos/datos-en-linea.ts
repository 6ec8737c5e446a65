import { Evaluator } from '../../../../core/evaluador';
import { isQuantity } from '../../../../core/evaluador/valores';
import { dimEq } from '../../../../core/unidades/dimension';
import { nombreAsignado } from '../../definiciones/asigna';
import { comoDefinicion } from '../../definiciones/como-definicion';
import { FUNCION } from '../../definiciones/forma';
import type { Sitio } from '../../definiciones/sitio';
import { leeFormula } from '../lectura';
import { corta } from '../otra-lectura';
import { conCorchetes } from './punto';

const BLANCO = String.raw`(?:\\,|\s)*`;
/** «m = …», «f(x) := …» */
const DA = new RegExp(
  String.raw`^${BLANCO}(\\?[a-zA-Z]+(?:_(?:\w|\{\w+\}))?(?:\\left\([a-z]\\right\))?)\s*(?:=|\\coloneq(?![a-z]))(?!.*=)`,
);
/** A blank alone parts them too: x = 2 y = 3. */
const TRAS_BLANCO = /(?<=[\d}])\\,(?=[a-zA-Z](?:_\w)?\s*(?:=|\\coloneq(?![a-z])))/;

/** A(0, 0) */
const PUNTO = /^([A-Z](?:_\w)?)\s*=\s*(\\left\([^()]*[,;][^()]*\\right\))$/;
/** 1 + 2t is no datum: its t runs through the points of a line. */
const conLetras = (t: string): boolean =>
  /[-+]/.test(t.replace(/^[^=]*=\s*-?|\^\{?-\d+|\\left\\lbrack.*/g, '')) && /=.*(?<!\\[a-z]*)[a-z]/.test(t);

/** A number and the one letter of its unit. */
const MEDIDA = /=\s*-?(?:\d|\{,\})+\\,[a-zA-Z]$/;

/** «t = 0,5 h = 30 min» says one value in two units, and no value of h. */
function enDosUnidades(dato: string): boolean {
  const valores = dato.split(/\\coloneq|=/).slice(1);
  if (valores.length !== 2) return false;
  const [a, b] = valores.map((v) => Evaluator.runStatement(leeFormula(`${v}=`, () => false).sentencia, null).value);
  if (!isQuantity(a) || !isQuantity(b) || a.isDimensionless()) return false;
  return dimEq(a.dim, b.dim) && Math.abs(a.si - b.si) <= 0.01 * Math.abs(b.si);
}

/** «a = 3, b = 5» and «m = 2 kg, v = 3 m/s»: the data of an exercise, each as the definition that it is. */
export function datosEnLinea(latex: string, { id, doc }: Sitio): string[] | null {
  if (!/[,;]/.test(latex) || /\\(?:to|rightarrow)(?![a-z])/.test(latex)) return null;
  const escritos = corta(latex, /^[,;]$/).flatMap((t, i) => {
    const dato = i > 0 ? t.slice(1) : t;
    return enDosUnidades(dato) ? [dato.replace(/=[^=]*$/, '')] : dato.split(TRAS_BLANCO);
  });
  const [solo = '', otro] = escritos;
  if (otro === undefined && (solo === latex || !MEDIDA.test(solo))) return null;
  const nombres = escritos.map((t) => DA.exec(t)?.[1]);
  if (nombres.includes(undefined) || new Set(nombres).size < nombres.length) return null;
  const definidos = escritos.map((t) => {
    const escrito = t.replace(new RegExp(`^${BLANCO}|${BLANCO}$`, 'g'), '');
    if (escrito.includes('\\coloneq')) return escrito;
    const [, punto, lugar] = PUNTO.exec(escrito) ?? [];
    if (punto) return conCorchetes(punto + (lugar!.includes(';') ? lugar : lugar!.replaceAll('{,}', ',')));
    const suyo: Sitio = { id, doc, _st: leeFormula(escrito, () => false).sentencia, lastResult: null };
    // a line y = 2x + 1 belongs to a system
    const da = FUNCION.test(escrito) || (!conLetras(escrito) && nombreAsignado(escrito, suyo) !== null);
    return da ? comoDefinicion(escrito, suyo, true) : null;
  });
  return definidos.includes(null) ? null : (definidos as string[]);
}
