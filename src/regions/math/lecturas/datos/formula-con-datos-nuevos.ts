import { Evaluator } from '../../../../core/evaluador';
import type { Ambito } from '../../../../core/evaluador/contexto';
import { isQuantity, type Valor } from '../../../../core/evaluador/valores';
import type { Nodo } from '../../../../core/lenguaje/tipos';
import { dimEq } from '../../../../core/unidades/dimension';
import { comoDefinicion } from '../../definiciones/como-definicion';
import { paraLetra, sinPregunta } from '../../definiciones/forma';
import { nombresDe, sinMedidas } from '../../definiciones/incognitas';
import { comoSiContara, type LoDado, loDado } from '../../definiciones/lo-dado';
import { datoDe, esDeFisica } from '../../definiciones/pregunta';
import {
  ambitoAqui,
  antes,
  deDonde,
  ecuacion,
  formulaDe,
  type Igualdad,
  type NodoHoja,
  nodosAntes,
  type Sitio,
  tomados,
  valorAqui,
} from '../../definiciones/sitio';
import { mismaMedida } from '../a-la-vista';
import { lecturaEn } from '../lectura';
import { leyParaDespejar } from './ley-para-despejar';
import { CALCULADO, esElMismo, type Ley, leyConIgual, seContradice } from './otra-ley';

/** Whether a line gives a number and nothing else. P := 4L counts with the L of the sheet, where that has one. */
const daNumero = ({ id, statement }: NodoHoja, { doc }: Sitio): boolean =>
  datoDe(statement) !== null && tomados(doc.graph.nodes.get(id)!).length === 0;

/** What a line calculates for a name: F := m·a, «F = m·a =», and F = m·a where that F was looked for. */
function calculoDe(nombre: string, nodo: NodoHoja, aqui: Sitio): Nodo | null {
  const { statement: s } = nodo;
  if (s?.type === 'define') return s.name === nombre && !s.params && !daNumero(nodo, aqui) ? s.expr : null;
  if (s?.type === 'eval' && s.nombre === nombre) return s.expr;
  const { left, right } = ecuacion(s) ?? {};
  return left?.type === 'id' && left.name === nombre && right ? right : null;
}

/** A formula that gives a name its value, and what it is once it stands further down. */
interface Paso extends Pick<Ley, 'escrita' | 'despejada'> {
  nodo: NodoHoja;
  definida: string;
  valor: Valor | undefined;
  /** An equation has to be solved first. */
  porHallar: boolean;
  /** What it reads and was given since. */
  nuevos: readonly string[];
}

/** The equation that has found a letter; who asked for the letter, as in d = v·t → v, wrote it as well. */
function leyDe({ id }: NodoHoja, { doc }: Sitio): { escrita: string; lados: Igualdad } | null {
  const escrita = leyConIgual(formulaDe(id, { id, doc }) ?? '');
  const lados = ecuacion(lecturaEn({ id, doc })(escrita));
  return lados ? { escrita, lados } : null;
}

/** The letters of a formula that gives a name its value. None where that goes on from its older one, as in m := m + 1. */
function letrasDePaso(nombre: string, nodo: NodoHoja, { doc }: Sitio): string[] {
  const alli = { id: nodo.id, doc };
  const calculo = calculoDe(nombre, nodo, alli);
  const letrasDe = (lado: Nodo): string[] => nombresDe(sinMedidas(lado, alli), alli);
  if (calculo) return letrasDe(calculo).includes(nombre) ? [] : letrasDe(calculo);
  const { left, right } = (nodo.hallazgo && leyDe(nodo, alli)?.lados) ?? {};
  return left && right ? [left, right].flatMap(letrasDe).filter((n) => n !== nombre) : [];
}

function pasoDe(
  nombre: string,
  nodo: NodoHoja,
  aqui: Sitio,
  ambito: Ambito,
): Omit<Paso, 'nuevos' | 'porHallar'> | null {
  const { statement: s } = nodo;
  if (!calculoDe(nombre, nodo, aqui)) {
    const ley = leyDe(nodo, aqui);
    if (!ley || !seContradice(ley.lados, ambito)) return null;
    const { escrita } = ley;
    return { nodo, escrita, definida: paraLetra(escrita, nombre).latex, despejada: true, valor: undefined };
  }
  const formula = formulaDe(nodo.id, aqui);
  if (!formula) return null;
  // «P = V·I = W» asked for watts: who asks anew says his own unit
  const enUnidad = !!s && 'unit' in s && !!s.unit;
  const escrita = enUnidad ? formula.replace(/((?:\\coloneqq?|=).*)=[^=]*$/s, '$1') : sinPregunta(formula);
  const definida = s?.type === 'define' ? escrita : comoDefinicion(escrita, aqui, true);
  const leida = lecturaEn(aqui)(definida);
  return { nodo, escrita, definida, valor: leida ? Evaluator.runStatement(leida, ambito).value : undefined };
}

const sonIguales = (a: Valor | undefined, b: Valor | undefined): boolean =>
  isQuantity(a) && isQuantity(b) && mismaMedida(a, b);

/** On so many names an answer may hang: who asks for it waits. */
const MAX_NOMBRES = 50;

/** What has given a name its value last. */
const loUltimo = (nombre: string, aqui: Sitio): NodoHoja | undefined =>
  deDonde(nombre, aqui).reduce<NodoHoja | undefined>((a, b) => (a && antes(b.order, a.order) ? a : b), undefined);

/**
 * The formulas on which a name hangs and that have newer data now, in their order: its own is the last one. `dado`: what «=»
 * gives counts too.
 */
function porRehacer(nombre: string, aqui: Sitio, dado: LoDado | null): Paso[] {
  const base = dado ? comoSiContara(dado, aqui).ambito : ambitoAqui(aqui);
  const pasos = new Map<string, Paso | null>();
  const ambito: Ambito = { ...base, get: (n) => pasos.get(n)?.valor ?? base.get(n) };
  const ultimo = (n: string): NodoHoja | undefined =>
    aqui.doc.graph.nodes.get(dado?.nombres.get(n)?.id ?? '') ?? loUltimo(n, aqui);
  const enCurso = new Set<string>();
  let noSeSigue = false;
  const cambia = (n: string): boolean => {
    // x := y, where y := x + 1 stands above, goes on from that y
    noSeSigue ||= enCurso.has(n) || pasos.size > MAX_NOMBRES;
    const nodo = ultimo(n);
    if (noSeSigue || !nodo || pasos.has(n)) return !!pasos.get(n);
    enCurso.add(n);
    const letras = letrasDePaso(n, nodo, aqui);
    const rehechas = letras.filter(cambia);
    const nuevos = letras.filter((l) => antes(nodo.order, ultimo(l)?.order ?? nodo.order));
    const rehecho = rehechas.length + nuevos.length > 0 ? pasoDe(n, nodo, aqui, ambito) : null;
    enCurso.delete(n);
    const porHallar = !!rehecho?.despejada || rehechas.some((l) => pasos.get(l)!.porHallar);
    // T := 2 s is no temperature, and no amount comes of it
    noSeSigue ||= !!rehecho && !porHallar && rehecho.valor === undefined;
    const esOtro = porHallar || !sonIguales(rehecho?.valor, valorAqui(n, aqui));
    pasos.set(n, rehecho && esOtro ? { ...rehecho, porHallar, nuevos } : null);
    return !!pasos.get(n);
  };
  return cambia(nombre) && !noSeSigue ? [...pasos.values()].filter((p) => p !== null) : [];
}

function conLosDatos(nombre: string, aqui: Sitio, dado: LoDado | null): Ley | null {
  const pasos = porRehacer(nombre, aqui, dado);
  const suyo = pasos.pop();
  if (!suyo) return null;
  const { nodo: suya, valor, escrita, definida, despejada } = suyo;
  const esDirecta = suyo.nuevos.length > 0;
  // what an equation with newer data has to say is asked for elsewhere
  if (esDirecta && despejada) return null;
  const previas = pasos.map((p) => p.definida);
  const ley = { escrita, definida, despejada, antes: previas, conDatosViejos: true, conDatos: dado !== null };
  if (suyo.porHallar) return ley;
  const vale = valorAqui(nombre, aqui);
  // below r := 5 % the volume of an older radius r is meant
  if (!isQuantity(valor) || !isQuantity(vale) || !dimEq(valor.dim, vale.dim) || esElMismo(vale, valor, CALCULADO))
    return null;
  // below I_2 := V/R, with the newer R, the I is the older one
  const conOtroNombre = nodosAntes(aqui, suya.order).some(
    ({ id, statement, result }) =>
      id !== suya.id &&
      (statement?.type === 'eval' ? statement.nombre : statement?.type === 'define' && datoDe(statement) === null) &&
      !!result?.value &&
      esElMismo(result.value, valor, CALCULADO),
  );
  return conOtroNombre ? null : ley;
}

/**
 * «F =» below F := m·a, whose m has been given anew since: another exercise by the same formula. So is «W =» below W := F·d and
 * that F.
 */
export function formulaConDatosNuevos(nombre: string, aqui: Sitio): Ley | null {
  const dado = loDado(aqui);
  return conLosDatos(nombre, aqui, null) ?? (dado && conLosDatos(nombre, aqui, dado));
}

/** What gives the data of a formula, and of those on which it hangs, where all of them are newer than it. */
function datosDeNuevo(nombre: string, suya: NodoHoja, aqui: Sitio): Map<string, NodoHoja> | null {
  const formulas = new Map([[nombre, suya]]);
  const datos = new Map<string, NodoHoja>();
  for (const [n, nodo] of formulas) {
    for (const letra of letrasDePaso(n, nodo, aqui)) {
      const de = loUltimo(letra, aqui);
      if (!de || esDeFisica(letra, aqui)) continue;
      if (antes(suya.order, de.order)) datos.set(letra, de);
      else if (letrasDePaso(letra, de, aqui).length > 0) formulas.set(letra, de);
      else return null;
    }
  }
  return datos;
}

/**
 * The same for the a of a second «F = m·a =», where that line stands already between a := v/t and the newer v and t: it is the
 * same exercise once more, without a line for its a. In any other line the older a may be meant: with it, how far in 3 s?
 */
export function formulaDeOtroEjercicio(nombre: string, aqui: Sitio): Ley | null {
  const suya = loUltimo(nombre, aqui);
  const datos = suya && datosDeNuevo(nombre, suya, aqui);
  if (!suya || !datos?.size) return null;
  const nuevos = [...datos.values()];
  const enLinea = (id: string): string => leyConIgual(formulaDe(id, aqui) ?? '').replace(/\s/g, '');
  const repetida = enLinea(aqui.id);
  const yaEstaba = ({ id, order }: NodoHoja): boolean =>
    nuevos.every((de) => antes(order, de.order)) && enLinea(id) === repetida;
  if (!nodosAntes(aqui, suya.order).some(yaEstaba)) return null;
  // b := v/t has used them all
  const yaSeUso = ([n, { order }]: [string, NodoHoja]): boolean =>
    nodosAntes(aqui, order).some(({ id }) => tomados(aqui.doc.graph.nodes.get(id)!).includes(n));
  if ([...datos].every(yaSeUso)) return null;
  return conLosDatos(nombre, aqui, null) ?? (suya.hallazgo ? leyParaDespejar(nombre, aqui, false) : null);
}
