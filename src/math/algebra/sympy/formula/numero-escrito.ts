import { comoLetra, conSusMedidas, letraBuscada } from '../../../../core/evaluador/buscada';
import type { Ambito } from '../../../../core/evaluador/contexto';
import { queMiden } from '../../../../core/evaluador/miden';
import { isQuantity } from '../../../../core/evaluador/valores';
import { desdeArriba, loQueVale, variableOFallo } from '../../../../core/evaluador/variables';
import { conHijos, recorre } from '../../../../core/lenguaje/arbol';
import { nombresLibres } from '../../../../core/lenguaje/libres';
import type { Nodo, NodoCmp, Sentencia, SentenciaEval } from '../../../../core/lenguaje/tipos';
import { letraDeLey } from '../../../../core/unidades/de-ley';
import { D, dimEq, dimIsZero } from '../../../../core/unidades/dimension';
import { magnitudDe } from '../../../../core/unidades/familias';
import { isUnit, parseUnit } from '../../../../core/unidades/lee';
import type { Dim, Quantity } from '../../../../core/unidades/tipos';
import { conNumeroE } from '../texto/numero-e';
import { conNodos } from '../texto/pegadas';
import { conUnidadesEscritas } from './medida';

type Lados = Pick<NodoCmp, 'left' | 'right'>;

/** A quantity of the sheet that enters an equation with its number alone. */
export interface Contada {
  nombre: string;
  valor: Quantity;
}

const comoCmp = (s: Sentencia): NodoCmp | null => {
  const igual = s.type === 'equation' ? s : s.type === 'eval' ? s.alt : undefined;
  if (igual) return { type: 'cmp', op: '=', left: igual.left, right: igual.right };
  return s.type === 'eval' && s.expr.type === 'cmp' ? s.expr : null;
};

/** Whether no law calls by that letter what measures so: 2 km are no t. Sides are called a and c too, and an x may be anything. */
const noSeLlama = (letra: string, dim: Dim): boolean =>
  letraDeLey(letra)?.mide.every((u) => !dimEq(parseUnit(u).dim, dim)) === true &&
  letra !== 'x' &&
  !(/^[ac]$/.test(letra) && dimEq(dim, D.longitud));

const comoCondicion = (s: Sentencia): Nodo => comoCmp(s) ?? (s as SentenciaEval).expr;

/**
 * h = 5t² below h := 20 m: the law was written for numbers, and its t would come in roots of metres. The only quantity
 * in it, if it does not fit there with its unit.
 */
function contada(s: Sentencia, letra: string, hoja: Ambito): Contada | null {
  const escrita = comoCmp(s);
  if (!escrita) return null;
  // an N that comes further down has no value here
  const ambito = desdeArriba(hoja);
  // the m of c² = (3 m)² + (4 m)² is no mass
  const ecuacion = conUnidadesEscritas(escrita, { get: loQueVale(ambito) }) as NodoCmp;
  const nombres = new Set<string>();
  recorre(ecuacion, (n) => void (n.type === 'id' && !n.unitHint && n.name !== letra && nombres.add(n.name)));
  const datos = [...nombres].map((n) => [n, variableOFallo(n, ambito, undefined)] as const);
  // x²/(c − x) = K below a plain number K and a concentration c
  const [[nombre, valor] = [], ...mas] = datos.filter(([, v]) => !isQuantity(v) || !dimIsZero(v.dim, true));
  if (!isQuantity(valor) || mas.length > 0) return null;
  const mide = queMiden([ecuacion], [letra], ambito)?.get(letra);
  const seDice = mide && (dimIsZero(mide.dim, true) || magnitudDe(mide.dim) !== '') && !noSeLlama(letra, mide.dim);
  return seDice ? null : { nombre: nombre!, valor };
}

const numero = (value: number): Nodo =>
  value < 0 ? { type: 'group', arg: { type: 'neg', arg: numero(-value) } } : { type: 'num', value, text: `${value}` };

/** The statement whose powers of e are those of the number. */
export function conSuNumeroE(s: Sentencia, ambito: Ambito): Sentencia {
  const e = variableOFallo('e', ambito, undefined);
  return s.type === 'empty' || !isQuantity(e) ? s : conNodos(s, (n) => conNumeroE(n, e));
}

/** An equation with the number of a quantity in its place. */
function conSuNumero<S extends Lados>(s: S, { nombre, valor }: Contada): S {
  const escrito = numero(Number(valor.value().toPrecision(15)));
  const va = (n: Nodo): Nodo => (n.type === 'id' && n.name === nombre ? escrito : conHijos(n, va));
  return { ...s, left: va(s.left), right: va(s.right) };
}

/** What an equation asks for, and the quantity that counts in it as a number. Null when it asks for no letter. */
export function preguntaDe(
  escrita: Sentencia | null | undefined,
  ambito: Ambito,
): { s: Sentencia; contada: Contada | null } | null {
  const s = escrita && conSuNumeroE(escrita, ambito);
  const pedida = s?.type === 'equation' && s.tail?.trim();
  const letra = pedida || letraBuscada(s, ambito);
  const medida = s && letra && conSusMedidas(s, letra, ambito);
  if (medida) return { s: { type: 'symbolic', expr: comoCondicion(medida), tail: letra }, contada: null };
  if (pedida) {
    if (!nombresLibres(comoCondicion(s)).letras.has(pedida)) return null;
    const suya = contada(s, pedida, ambito);
    return suya && { s: conSuNumero(s, suya), contada: suya };
  }
  if (!s || letra === null) return null;
  const leida = isUnit(letra) || letra === 'E' ? comoLetra(s, letra) : s;
  // below an older value only who names the letter is given another
  if (letra === 'i' || variableOFallo(letra, ambito, null) !== undefined)
    return { s: { type: 'symbolic', expr: comoCondicion(leida), tail: letra }, contada: null };
  const cual = contada(leida, letra, ambito);
  if (!cual) return { s: leida, contada: null };
  const { left, right, op } = conSuNumero(comoCmp(leida)!, cual);
  const lados = { left, right };
  return {
    s: op === '=' ? { type: 'equation', ...lados } : { type: 'eval', expr: { type: 'cmp', op, ...lados }, unit: null },
    contada: cual,
  };
}
