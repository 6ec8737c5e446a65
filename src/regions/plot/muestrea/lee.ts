import type { TrazoGrafica } from '../../../core/ajenos';
import { CONSTANTES } from '../../../core/evaluador/constantes';
import type { Ambito } from '../../../core/evaluador/contexto';
import { isQuantity } from '../../../core/evaluador/valores';
import { conLocales } from '../../../core/grafo/ambito';
import { cadenaNumerica } from '../../../core/lenguaje/nombres';
import type { Nodo, Sentencia } from '../../../core/lenguaje/tipos';
import { scalar } from '../../../core/unidades/magnitud';
import { isUnit } from '../../../core/unidades/registro';
import { motivoDe } from '../../../kits/comun';
import { separaNodo } from '../../../math/algebra/sympy/texto/pegadas';
import { partePorIgual } from '../../../math/curvas/plot-comando/parentesis';
import { conEuler } from '../../../math/formulas/euler';
import { type Hoja, hojaDe, leeMedidas, llamadaSuelta, nombresDeFormula } from '../../../math/formulas/lectura-llana';
import { FIJOS } from '../../../math/formulas/variable-sugerida';
import type { Lugar } from '../tipos';

const DOS = new Set(['implicita', 'campo']);
const UNA = new Set(['fx', 'gy', 'param', 'polar', 'trozos', 'area', 'riemann']);
/** Kinds whose variable is counted along the x axis. */
export const SOBRE_X: ReadonlySet<string> = new Set(['fx', 'trozos', 'area', 'riemann', 'implicita', 'campo']);
/** Kinds that are written with two formulas. */
export const CON_DOS: ReadonlySet<string> = new Set(['param', 'campo', 'area']);

/** The names that a curve binds, its independent variable first, as formulas write them. */
export function localesDe({ tipo, variable, variable2 }: TrazoGrafica): string[] {
  const nombres = DOS.has(tipo) ? [variable || 'x', variable2 || 'y'] : UNA.has(tipo) ? [variable || 'x'] : [];
  return nombres.map((n) => nombresDeFormula(n));
}

type Donde = Pick<Lugar, 'hoja' | 'ambito'>;
type Pregunta = 'isFunction' | 'esVariable' | 'mide';

/** Of a name only its dimension tells how a formula is read. */
function mideEn(ambito: Ambito, nombre: string): string {
  try {
    const valor = ambito.get(nombre);
    return isQuantity(valor) ? valor.dim.join() : typeof valor;
  } catch {
    return 'fallo';
  }
}

/** What was read last, with all that the sheet was asked meanwhile: a curve that follows a value is read once. */
const leidas = new Map<string, { nodo: Nodo | null; dicho: Map<string, readonly [Pregunta, string, unknown]> }>();
const MAX_LEIDAS = 300;

/** The expression of a curve; null when nothing is written. Throws a sentence when it cannot be drawn. */
export function nodoDe(escrito: string, locales: readonly string[], lugar: Donde): Nodo | null {
  const responde = (que: Pregunta, n: string): unknown =>
    que === 'mide' ? mideEn(lugar.ambito, n) : (lugar.hoja[que]?.(n) ?? false);
  const clave = `${locales.join()}|${escrito}`;
  const antes = leidas.get(clave);
  if (antes && [...antes.dicho.values()].every(([que, n, si]) => responde(que, n) === si)) return antes.nodo;
  const dicho = new Map<string, readonly [Pregunta, string, unknown]>();
  const pregunta = (que: Pregunta, n: string): boolean => {
    const si = responde(que, n);
    dicho.set(`${que} ${n}`, [que, n, si]);
    return si === true;
  };
  const hoja: Hoja = { isFunction: (n) => pregunta('isFunction', n), esVariable: (n) => pregunta('esVariable', n) };
  const ambito: Ambito = {
    ...lugar.ambito,
    get(n) {
      pregunta('mide', n);
      return lugar.ambito.get(n);
    },
  };
  const nodo = leeCurva(escrito, locales, { hoja, ambito });
  if (leidas.size >= MAX_LEIDAS) leidas.clear();
  leidas.set(clave, { nodo, dicho });
  return nodo;
}

const INECUACION =
  'Las inecuaciones se sombrean en el laboratorio «Inecuaciones», pestaña «Región del plano»; aquí se dibuja su frontera si escribes «=».';

function leeCurva(escrito: string, locales: readonly string[], { hoja, ambito }: Donde): Nodo | null {
  const texto = escrito.trim();
  if (!texto) return null;
  let s: Sentencia;
  try {
    s = leeMedidas(texto, conLocales(ambito, Object.fromEntries(locales.map((n) => [n, scalar(1)]))), hoja);
  } catch (error) {
    const motivo = motivoDe(error).replace(/\.$/, '');
    throw new Error(`No entiendo la expresión «${texto}»: ${motivo}.`);
  }
  if (s.type !== 'eval') {
    throw new Error('Escribe solo la expresión que quieres dibujar (sin «:=»), por ejemplo «h(t)» o «sin(x)».');
  }
  if (s.expr.type === 'cmp') throw new Error(INECUACION);
  const variable = locales[0] ?? 'x';
  const suelta = llamadaSuelta(texto, locales, hoja);
  if (suelta !== null) {
    const pista = ambito.hint?.(suelta);
    throw new Error(
      `«${suelta}» no es una función de la hoja${pista ? ` (${pista})` : ''}. Defínela más arriba con «${suelta}(${variable}) := …» o escribe el producto con «·».`,
    );
  }
  const sueltos = locales.filter((l) => !hoja.esVariable?.(`${l}e`));
  const expr = separaNodo(conEuler(s.expr, sueltos), locales, (n) => hoja.esVariable?.(n)).nodo;
  const letra = sinValor(expr, locales, (n) => !!hoja.esVariable?.(n) || hojaDe(ambito).esVariable!(n));
  if (letra) {
    throw new Error(
      `«${letra}» todavía no tiene valor: dáselo más arriba, con ${letra} := 2 o con un deslizador que se llame ${letra}.`,
    );
  }
  // A function alone is meant at each point.
  if (expr.type !== 'id' || locales.includes(expr.name) || !hoja.isFunction?.(expr.name)) return expr;
  return { type: 'call', name: expr.name, args: [{ type: 'id', name: variable }] };
}

/** What a unit would stand behind: the 9.8 m of ρ·9.8 m/s². */
const ultimo = (n: Nodo): Nodo => (n.type === 'bin' && n.op === '*' && !n.implicit ? n.right : n);

/** The m of mx + 1: beside the variable nobody means metres, which stand behind a number. */
function sinValor(expr: Nodo, locales: readonly string[], tieneValor: (n: string) => boolean): string | null {
  let letra: string | null = null;
  const va = (n: Nodo, trasNumero: boolean): void => {
    if (n.type === 'id') {
      const libre = n.name.length === 1 && !n.unitHint && !trasNumero && !locales.includes(n.name);
      if (libre && isUnit(n.name) && !CONSTANTES[n.name] && !FIJOS.has(n.name) && !tieneValor(n.name)) letra ??= n.name;
    } else if (n.type === 'bin') {
      va(n.left, trasNumero);
      va(
        n.right,
        '*/'.includes(n.op) &&
          (trasNumero || cadenaNumerica(n.left) || (n.op === '/' && cadenaNumerica(ultimo(n.left)))),
      );
    } else if (n.type === 'pow') va(n.base, trasNumero);
    else if (n.type === 'group' || n.type === 'neg') va(n.arg, trasNumero);
  };
  va(expr, false);
  return letra;
}

/** An equation as the expression that is zero on its curve. */
export function nodoImplicito(
  texto: string,
  locales: readonly string[],
  lugar: Pick<Lugar, 'hoja' | 'ambito'>,
): Nodo | null {
  const lados = partePorIgual(texto);
  if (!lados) return nodoDe(texto, locales, lugar);
  const [left, right] = lados.map((l) => nodoDe(l, locales, lugar)) as [Nodo | null, Nodo | null];
  if (!left || !right) throw new Error('Escribe la ecuación completa, por ejemplo «x^2 + y^2 = 25».');
  return { type: 'bin', op: '-', left, right };
}
