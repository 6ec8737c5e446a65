import { conHijos, esNumero, recorre } from '../lenguaje/arbol';
import type { Nodo, NodoBin, NodoId, Sentencia, SentenciaDefine } from '../lenguaje/tipos';
import { mideComo } from '../unidades/de-ley';
import { D, dimEq, dimPow, dimVec } from '../unidades/dimension';
import type { Dim } from '../unidades/tipos';
import type { Ambito } from './contexto';
import { tieneNombre } from './unidad-de-libro';
import { isQuantity, type Valor } from './valores';
import { variableOFallo } from './variables';

/**
 * «C := 0,1 M», «5 mM»: chemistry writes mol/L so behind a number. Elsewhere M is a letter like any other, a mass or a molar
 * mass.
 */

const MOLAR = /^([mnuμµ]?)M$/;
const MASA_MOLAR = dimVec([0, 1, 0, 0, 0, -1]);
const MOLES = D.cantidad.indexOf(1);
/** What is called a concentration: c, C_1, c_HCl. */
const NOMBRE = /^[cC](?:_.*|\d)?$/;

const LETRA = /^\p{L}(?:_.*|\d)?$/u;

const esMolar = (n: Nodo): n is NodoId => n.type === 'id' && !n.unitHint && MOLAR.test(n.name);

/** The unit that stands for such a letter; null for any other node. */
export const enMolesPorLitro = (n: Nodo): Nodo | null => (esMolar(n) ? unidad(n) : null);

const unidad = ({ name }: NodoId): Nodo => {
  const moles: Nodo = { type: 'id', name: `${MOLAR.exec(name)![1]!.replace(/[μµ]/, 'u')}mol`, unitHint: true };
  return {
    type: 'group',
    arg: { type: 'bin', op: '/', left: moles, right: { type: 'id', name: 'L', unitHint: true } },
  };
};

const esMedida = (n: Nodo): n is NodoBin =>
  n.type === 'bin' && n.op === '*' && n.implicit === true && esNumero(n.left) && esMolar(n.right);

const esEntero = (n: Nodo): boolean => n.type === 'num' && Number.isInteger(n.value);

/** Whether so many mol/L may be those of a substance: «HCl := 0,1 M», «A := 2 M», and the molarity «M_b := 0,1 M» of a base. */
const esDeSustancia = (nombre: string, cuanto: Nodo): boolean =>
  !nombre.startsWith('m') && ((LETRA.test(nombre) && !nombre.startsWith('M')) || !esEntero(cuanto));

/** A solubility s, the x that has reacted or the h of [H⁺]: elsewhere they are lengths. */
const DISUELTO = /^[ahsxy](?:_.*|\d)?$/;
const esDisuelto = ({ name, expr }: SentenciaDefine): boolean =>
  DISUELTO.test(name) && expr?.type === 'bin' && esNumero(expr.left) && !esEntero(expr.left);

interface Escritas {
  letras: ReadonlySet<string>;
  /** One of them stands alone too: the last M of 0,5 M·V·M is the molar mass. */
  tambienSola: boolean;
  /** A prefix, a decimal number, a unit that is asked for, or other things that are measured: 3M + 2M is algebra. */
  segura: boolean;
  leida: Sentencia;
}

const escritas = new WeakMap<Sentencia, Escritas | null>();

function enUnidades(n: Nodo): Nodo {
  return esMedida(n) ? { ...n, right: unidad(n.right as NodoId) } : conHijos(n, enUnidades);
}

/** Where a statement has such a measure. */
function busca(s: Sentencia): Escritas | null {
  const expr = s.type === 'define' || s.type === 'eval' ? s.expr : null;
  if (!expr) return null;
  const letras = new Set<string>();
  const sueltas = new Set<string>();
  let segura = s.type === 'eval' && s.unit !== null;
  recorre(expr, (n) => {
    if (esMedida(n)) {
      letras.add((n.right as NodoId).name);
      segura ||= n.left.type !== 'num' || !Number.isInteger(n.left.value) || (n.right as NodoId).name.length > 1;
      return [];
    }
    if (n.type === 'id') {
      sueltas.add(n.name);
      segura = true;
    }
    return undefined;
  });
  if (letras.size === 0) return null;
  const tambienSola = [...letras].some((l) => sueltas.has(l));
  const leido = enUnidades(expr);
  const alt = s.type === 'eval' && s.alt && { ...s.alt, left: leido };
  return { letras, tambienSola, segura, leida: { ...s, expr: leido, ...(alt && { alt }) } as Sentencia };
}

/** The letters of its concentrations: the M of «c := 0,5 M». */
export const letrasMolares = (s: Sentencia): Iterable<string> => busca(s)?.letras ?? [];

/** What the sheet calls M, where concentrations are read only if the other reading measures nothing. */
type SiFalla = 'masa molar' | 'otra medida' | null;

/** The statement with its molar concentrations as such, as 0,5 M·2 L has them also below a mass M; null where it has none. */
export function conMolares(s: Sentencia, ambito: Ambito | null): { leida: Sentencia; siFalla: SiFalla } | null {
  let hay = escritas.get(s);
  if (hay === undefined) escritas.set(s, (hay = busca(s)));
  if (!hay || (!hay.segura && s.type !== 'define')) return null;
  const { leida, letras, tambienSola } = hay;
  const valores = [...letras]
    .flatMap((l) => [l, ...l])
    .map((n) => variableOFallo(n, ambito, null))
    .filter((v) => v !== undefined);
  if (valores.length === 0) return tambienSola ? null : { leida, siFalla: null };
  const dims = valores.map((v) => (isQuantity(v) ? v.dim : null));
  if (dims.includes(null)) return null;
  if (!dims.every((d) => dimEq(d!, MASA_MOLAR))) return { leida, siFalla: 'otra medida' };
  // a substance A := 0,2 M is no fifth of a molar mass; that of a dimer is M₂ := 2M, or dímero := 2M
  const esDato = s.type === 'define' && !!s.expr && esMedida(s.expr) && esDeSustancia(s.name, s.expr.left);
  const esConcentracion = esDato || (s.type === 'define' && NOMBRE.test(s.name) && !tambienSola);
  return { leida, siFalla: esConcentracion ? null : 'masa molar' };
}

/** 0,5 M·0,1 M, as the quotient of a reaction has them: a power of mol/L. */
const sonConcentraciones = (dim: Dim): boolean => dimEq(dim, dimPow(D.concentracion, dim[MOLES]!));

/** Whether a value that was found so makes sense: in «0,5M·v²» a mass lacks its value, and «F := 2M» is no force. */
export function esDeMolares(s: Sentencia, valor: Valor | undefined, siFalla: SiFalla): boolean {
  if (!isQuantity(valor)) return false;
  // below a mass M := 3 kg the product 0,5M·2M is one of masses
  if (!tieneNombre(valor.dim) && (siFalla === 'otra medida' || !sonConcentraciones(valor.dim))) return false;
  if (s.type !== 'define' || !dimEq(valor.dim, D.concentracion)) return true;
  return mideComo(s.name, valor.dim) !== false || esDisuelto(s);
}
