import type { Region } from '../../../../core/documento/tipos';
import { Evaluator } from '../../../../core/evaluador';
import type { Ambito } from '../../../../core/evaluador/contexto';
import { evaluate } from '../../../../core/evaluador/despacho';
import { queMiden, vale } from '../../../../core/evaluador/miden';
import { nombreTex } from '../../../../core/evaluador/muestra';
import { isQuantity, type Valor } from '../../../../core/evaluador/valores';
import { conHijos } from '../../../../core/lenguaje/arbol';
import { nombresLibres } from '../../../../core/lenguaje/libres';
import { parse } from '../../../../core/lenguaje/sentencia';
import type { Nodo, NodoCmp } from '../../../../core/lenguaje/tipos';
import { D, dimEq } from '../../../../core/unidades/dimension';
import { format } from '../../../../core/unidades/formato';
import { scalar } from '../../../../core/unidades/magnitud';
import { I_ANG, type OpcionesFormato, Quantity } from '../../../../core/unidades/tipos';
import { sympyAHoja } from '../texto/aHoja';
import { nombrePy } from '../texto/nombres';
import type { Exito, Solucion } from '../tipos';
import { comoEscrita } from './incognita';
import type { Medidas } from './medida';
import { conSuUnidad } from './su-unidad';

type Nombres = ReadonlyMap<string, string>;

/** An answer in engine text as a tree with the sheet's own names; null when it holds a letter that is not among them. */
function enHoja(texto: string, nombres: Nombres, libres: readonly string[]): Nodo | null {
  // an energy E is no e, whether it has a value or not
  const leida = parse(sympyAHoja(nombres.has('E_') || libres.includes('E_') ? texto.replace(/\bE\b/g, 'E_') : texto));
  if (leida.type !== 'eval' || leida.unit) return null;
  if ([...nombresLibres(leida.expr).letras].some((l) => !nombres.has(l) && l !== 'pi' && l !== 'e')) return null;
  const va = (n: Nodo): Nodo =>
    n.type === 'id' && nombres.has(n.name) ? { type: 'id', name: nombres.get(n.name)! } : conHijos(n, va);
  return va(leida.expr);
}

/** The engine's names for letters of the sheet. */
const nombresDe = (conUnidad: readonly string[]): Nombres =>
  new Map(conUnidad.flatMap((n) => [n, nombrePy(n), comoEscrita(nombrePy(n))].map((k) => [k, n])));

/**
 * What an answer in letters is worth in SI units, without them; null when a letter has no value. `libres`: the letters
 * that the engine was given.
 */
export function enSI(
  texto: string,
  conUnidad: readonly string[],
  ambito: Ambito,
  libres: readonly string[] = [],
): number | null {
  try {
    const expr = enHoja(texto, nombresDe(conUnidad), libres);
    const sinUnidad = (n: string): Valor | undefined => {
      const v = ambito.get(n);
      return v !== undefined && isQuantity(v) ? scalar(v.si) : v;
    };
    const v = expr && evaluate(expr, { get: sinUnidad }, {});
    return v && isQuantity(v) ? v.si : null;
  } catch {
    return null;
  }
}

/** A temperature that is read beside others in °C; null for all else. */
function enSuEscala(ley: NodoCmp, letra: string, expr: Nodo, ambito: Ambito): Quantity | null {
  const valor = vale(expr, ambito);
  const miden = valor && dimEq(valor.dim, D.temperatura) ? queMiden([ley], [letra], ambito) : null;
  const leida = valor && miden && conSuUnidad(new Map([[letra, valor.si]]), miden, [ley], ambito).get(letra);
  return leida?.unit?.offset ? leida : null;
}

/** (2π − arccos(x/A))/ω: a time has no radians. */
const sinRadianes = ({ si, dim }: Quantity): Quantity | null =>
  dim[I_ANG] && dimEq(dim.with(I_ANG, 0), D.tiempo) ? new Quantity(si, D.tiempo) : null;

const ARCO = /\ba(?:sin|cos|tan)\(/;

/** An angle found by its sine, cosine or tangent is read in degrees too: θ = 1.0472 rad = 60°. */
function tambienEnGrados(texto: string, latex: string, expr: Nodo, ambito: Ambito, formato: OpcionesFormato): string {
  const valor = ARCO.test(texto) && latex.endsWith('\\mathrm{rad}') ? vale(expr, ambito) : null;
  return valor ? ` = ${format(new Quantity(valor.si, D.angulo), { ...formato, unidad: 'deg' }).latex}` : '';
}

/**
 * What was solved in letters, with the values that the sheet has for them and their units: below F := 10 N and m := 2 kg,
 * a = F/m is 5 m/s². Null when a letter has no value there.
 */
export function conValores(
  r: Exito,
  conUnidad: readonly string[],
  region: Region | null,
  ambito: Ambito | null,
  libres: readonly string[] = [],
  ley?: NodoCmp,
): Medidas | null {
  if (!region || !ambito || !r.exactas?.length || conUnidad.length === 0) return null;
  const nombres = nombresDe(conUnidad);
  const valores: string[] = [];
  const hallados: Solucion[] = [];
  for (const solucion of r.exactas) {
    const [[incognita, texto] = [], ...otras] = Object.entries(solucion);
    const expr = incognita && texto && otras.length === 0 ? enHoja(String(texto), nombres, libres) : null;
    if (!expr) return null;
    const formato = (region as { formato?: OpcionesFormato | null }).formato ?? {};
    const grados = ley && enSuEscala(ley, comoEscrita(incognita!), expr, ambito);
    const nombre = comoEscrita(incognita!);
    const { value, display: suya } = Evaluator.runStatement(
      { type: 'eval', expr, unit: null, nombre },
      ambito,
      formato,
    );
    const leida = grados ?? (isQuantity(value) ? sinRadianes(value) : null);
    const display = leida ? format(leida, formato) : suya;
    if (!display) return null;
    const valor = display.latex + tambienEnGrados(String(texto), display.latex, expr, ambito, formato);
    const hallado = leida ?? value;
    if (hallado) hallados.push({ [nombre]: hallado });
    valores.push(r.exactas.length > 1 ? `${nombreTex(comoEscrita(incognita!))} = ${valor}` : valor);
  }
  const [valor, otro] = valores;
  const llano = (latex: string): string => latex.replace(/\s/g, '');
  // t = 2 is its value already
  const sabido = llano(r.latex).endsWith(`=${llano(valor!)}`);
  const latex = otro ? valores.join(',\\quad ') : sabido ? r.latex : `${r.latex} = ${valor}`;
  return { latex, valores: hallados };
}
