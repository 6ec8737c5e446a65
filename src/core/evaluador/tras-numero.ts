import { conHijos, esNumero, recorre } from '../lenguaje/arbol';
import type { Nodo, NodoBin, NodoId, Sentencia } from '../lenguaje/tipos';
import { D, dimEq } from '../unidades/dimension';
import { resolveSym } from '../unidades/lee';
import type { Ambito } from './contexto';
import { variableOFallo } from './variables';

/** What only counts so behind a number: «2 docenas», and, where a mass is meant, «5 Tm = kg» and «m := 3 q». */

const unidad = (name: string): Nodo => ({ type: 'id', name, unitHint: true });
const DOCENA: Nodo = { type: 'num', value: 12, text: '12' };

const CUENTAS: ReadonlyMap<string, Nodo> = new Map([
  ['docena', DOCENA],
  ['docenas', DOCENA],
]);
/** Elsewhere Tm is T·m or a length, and q a charge. */
const MASAS: ReadonlyMap<string, Nodo> = new Map([
  ...CUENTAS,
  ['Tm', unidad('t')],
  ['TM', unidad('t')],
  ['q', unidad('quintal')],
  ['qq', unidad('quintal')],
]);
const DE_MASA = /^(?:[mM](?:_.*|\d)?|masa\w*)$/;

const esDeMasa = (s: Sentencia): boolean =>
  s.type === 'define'
    ? DE_MASA.test(s.name)
    : s.type === 'eval' && s.unit?.type === 'id' && dimEq(resolveSym(s.unit.name)?.dim ?? D.numero, D.masa);

interface Leida {
  letras: ReadonlySet<string>;
  leida: Sentencia;
}

function lee(s: Sentencia): Leida | null {
  if ((s.type !== 'define' && s.type !== 'eval') || !s.expr) return null;
  const palabras = esDeMasa(s) ? MASAS : CUENTAS;
  const letras = new Set<string>();
  const esSuya = (n: Nodo): n is NodoBin & { right: NodoId } =>
    n.type === 'bin' &&
    n.op === '*' &&
    !!n.implicit &&
    esNumero(n.left) &&
    n.right.type === 'id' &&
    palabras.has(n.right.name);
  recorre(s.expr, (n) => void (esSuya(n) && letras.add(n.right.name)));
  if (letras.size === 0) return null;
  const cambia = (n: Nodo): Nodo => (esSuya(n) ? { ...n, right: palabras.get(n.right.name)! } : conHijos(n, cambia));
  const expr = cambia(s.expr);
  const alt = s.type === 'eval' && s.alt && { ...s.alt, left: expr };
  return { letras, leida: { ...s, expr, ...(alt && { alt }) } as Sentencia };
}

const leidas = new WeakMap<Sentencia, Leida | null>();

/** The statement with them as what they count; null where it has none, or where the sheet gives the name a value. */
export function conTrasNumero(s: Sentencia, ambito: Ambito | null): Sentencia | null {
  let hay = leidas.get(s);
  if (hay === undefined) leidas.set(s, (hay = lee(s)));
  return hay && [...hay.letras].every((l) => variableOFallo(l, ambito, undefined) === undefined) ? hay.leida : null;
}
