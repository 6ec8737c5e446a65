import { Evaluator } from '../../../../core/evaluador';
import { isQuantity } from '../../../../core/evaluador/valores';
import { NOMBRE_GRIEGO } from '../../../../core/lenguaje/griegas';
import { dimEq } from '../../../../core/unidades/dimension';
import { isUnit, parseUnit } from '../../../../core/unidades/lee';
import { textoLlano } from '../../a-texto';
import { nombreAsignado } from '../../definiciones/asigna';
import { comoDefinicion } from '../../definiciones/como-definicion';
import { FUNCION } from '../../definiciones/forma';
import type { Sitio } from '../../definiciones/sitio';
import { leeFormula } from '../lectura';
import { loMide } from '../letras/letras-de-libro';
import { corta } from '../otra-lectura';
import { listaRedonda } from './punto';

const BLANCO = String.raw`(?:\\,|\s)*`;
/** «m = …», «f(x) := …» */
const DA = new RegExp(
  String.raw`^${BLANCO}(\\?[a-zA-Z]+(?:_(?:\w|\{\w+\}))?(?:\\left\([a-z]\\right\))?)\s*(?:=|\\coloneq(?![a-z]))(?!.*=)`,
);
/** A blank alone parts them too: x = 2 y = 3. */
const TRAS_BLANCO = /(?<=[\d}])\\,(?=[a-zA-Z](?:_\w)?\s*(?:=|\\coloneq(?![a-z])))/;

/** A(0, 0) */
const PUNTO = /^[A-Z](?:_\w)?\s*=\s*\\left\([^()]*[,;][^()]*\\right\)$/;
/** 1 + 2t is no datum: its t runs through the points of a line. 3 + 4i is a number. */
const conLetras = (t: string, conI: boolean): boolean =>
  /[-+]/.test(t.replace(/^[^=]*=\s*-?|\^\{?-\d+|\\left\\lbrack.*/g, '')) &&
  (conI ? /=.*(?<!\\[a-z]*)[a-z]/ : /=.*(?<!\\[a-z]*)(?!i(?![a-z]))[a-z]/).test(t);

/** {2, 3, 3}, as many write their data. */
const EN_LLAVES = /=\s*\\left\\lbrace[^=]*\\right\\rbrace$/;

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

/** What ends in a name: what stands before, Δ, its letters (those of a unit may stand before them), and its number, index or variable. */
const CON_NOMBRE =
  /^(.*?)((?:\\Delta\s*)?)((?<!\\[a-zA-Z]*)[a-zA-Z]+|\\[a-zA-Z]+)(\d*)((?:_(?:\w|\{\w+\}))?(?:\\left\([a-zA-Z]\\right\))?)\s*$/;
/** v, Ec, AB, vo */
const NOMBRE_CORTO = /^(?:[a-zA-Z]|[A-Z][a-zA-Z]|[a-z]o)$/;
/** 12 m/s, 30°, [1, 2] */
const ACABADO = /(?<!\\[a-zA-Z]*)[a-zA-Z]|\\(?:%|degree|rbrack)/;

/** «2 kg» and «v» of «2 kgv». Null where the border may be another one: 5Fr is 5 F and r, or 5 and Fr. */
function valorYNombre(escrito: string, de: string): [valor: string, nombre: string] | null {
  const [, delante = '', delta = '', letras = '', cifras = '', detras = ''] = CON_NOMBRE.exec(escrito) ?? [];
  const parte = (i: number): [string, string] => [
    delante + letras.slice(0, i),
    delta + letras.slice(i) + cifras + detras,
  ];
  if (letras.startsWith('\\')) return letras !== '\\pi' && NOMBRE_GRIEGO.has(letras.slice(1)) ? parte(0) : null;
  // the C of 20 °C
  if (/\\degree\s*$/.test(delante) && /^[CF]./.test(letras))
    return loMide(textoLlano(de), parseUnit('K').dim) ? parte(1) : null;
  if (delta || ACABADO.test(delante)) return parte(0);
  const cortes = [...letras].flatMap((_, i) => {
    const nombre = letras.slice(i);
    const cabe = detras ? nombre.length === 1 : NOMBRE_CORTO.test(nombre);
    return cabe && (i === 0 || isUnit(letras.slice(0, i))) ? [i] : [];
  });
  // F := 5Nd: a force is measured in newtons
  const suyos = cortes.filter((i) => i > 0 && loMide(textoLlano(de), parseUnit(letras.slice(0, i)).dim));
  const [corte, otro] = cortes.length > 1 ? suyos : cortes;
  return corte === undefined || otro !== undefined ? null : parte(corte);
}

/** «m := 2 kgv := 5»: who clicks close behind a datum writes the next one into its line. */
function datosPegados(latex: string): string[] | null {
  const [primero = '', ...trozos] = latex.split(/\\coloneq(?![a-z])/);
  if (trozos.length < 2 || corta(latex, /^[,;=]$/).length > 1) return null;
  const ultimo = trozos.pop()!;
  const [nombres, valores] = [[primero], [] as string[]];
  for (const trozo of trozos) {
    const [valor, nombre] = valorYNombre(trozo, nombres.at(-1)!) ?? [];
    if (!valor || !nombre) return null;
    valores.push(valor);
    nombres.push(nombre);
  }
  if (new Set(nombres).size < nombres.length) return null;
  valores.push(ultimo);
  const datos = valores.map(
    (v, i) => `${nombres[i]}\\coloneq ${v.replace(new RegExp(`^${BLANCO}|${BLANCO}$`, 'g'), '')}`,
  );
  const seLee = (d: string): boolean => !/\s$/.test(d) && leeFormula(d, () => false).sentencia?.type === 'define';
  return datos.every(seLee) ? datos : null;
}

/** «a = 3, b = 5» and «m = 2 kg, v = 3 m/s»: the data of an exercise, each as the definition that it is. */
export function datosEnLinea(latex: string, { id, doc }: Sitio): string[] | null {
  const pegados = datosPegados(latex);
  if (pegados) return pegados;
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
    if (PUNTO.test(escrito)) return listaRedonda(escrito.includes(';') ? escrito : escrito.replaceAll('{,}', ','));
    const suyo: Sitio = { id, doc, _st: leeFormula(escrito, () => false).sentencia, lastResult: null };
    // a line y = 2x + 1 belongs to a system
    const da =
      FUNCION.test(escrito) ||
      EN_LLAVES.test(escrito) ||
      (!conLetras(escrito, nombres.includes('i')) && nombreAsignado(escrito, suyo) !== null);
    return da ? comoDefinicion(escrito, suyo, true) : null;
  });
  return definidos.includes(null) ? null : (definidos as string[]);
}
