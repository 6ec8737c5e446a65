import { compara, finito, igual, MINF, menor, PINF } from './punto';
import type { Intervalo, Punto } from './tipos';

export const iv = (a: Punto, ai: boolean, b: Punto, bi: boolean): Intervalo => ({ a, ai, b, bi });
export const unPunto = (p: Punto): Intervalo => iv(p, true, p, true);
export const VACIO: Intervalo[] = [];
export const TODO: Intervalo[] = [iv(MINF, false, PINF, false)];

const esPunto = ({ a, ai, b, bi }: Intervalo): boolean => ai && bi && finito(a) && igual(a, b);

/** Sorted, without empty pieces, and with those joined that overlap or share a point. */
export function norm(lista: readonly (Intervalo | null)[]): Intervalo[] {
  const piezas = lista.filter((i): i is Intervalo => !!i && (menor(i.a, i.b) || esPunto(i)));
  piezas.sort((p, q) => compara(p.a, q.a) || Number(q.ai) - Number(p.ai));
  const r: Intervalo[] = [];
  for (const i of piezas) {
    const ultima = r[r.length - 1];
    const junta = ultima ? compara(ultima.b, i.a) : -1;
    if (!ultima || junta < 0 || (junta === 0 && !ultima.bi && !i.ai)) {
      r.push({ ...i });
      continue;
    }
    const fin = compara(i.b, ultima.b);
    if (fin > 0) [ultima.b, ultima.bi] = [i.b, i.bi];
    else if (fin === 0) ultima.bi ||= i.bi;
  }
  return r;
}

/** Of two ends the one that cuts more (`lado` 1 for left ends, −1 for right ones); an exact one keeps its name. */
function extremo(p: Punto, pi: boolean, q: Punto, qi: boolean, lado: 1 | -1): [Punto, boolean] {
  const orden = compara(p, q) * lado;
  if (orden !== 0) return orden > 0 ? [p, pi] : [q, qi];
  return [!p.exacta && q.exacta ? q : p, pi && qi];
}

function cortaIv(p: Intervalo, q: Intervalo): Intervalo | null {
  const [a, ai] = extremo(p.a, p.ai, q.a, q.ai, 1);
  const [b, bi] = extremo(p.b, p.bi, q.b, q.bi, -1);
  const orden = compara(a, b);
  return orden < 0 || (orden === 0 && ai && bi) ? iv(a, ai, b, bi) : null;
}

export function corta(p: readonly Intervalo[], q: readonly Intervalo[]): Intervalo[] {
  const r: Intervalo[] = [];
  // Both lists ascend: what ends first meets nothing that comes later.
  for (let i = 0, j = 0; i < p.length && j < q.length; ) {
    const comun = cortaIv(p[i]!, q[j]!);
    if (comun) r.push(comun);
    if (compara(p[i]!.b, q[j]!.b) <= 0) i++;
    else j++;
  }
  return norm(r);
}

export const union = (...listas: readonly Intervalo[][]): Intervalo[] => norm(listas.flat());

function complemento(lista: readonly Intervalo[]): Intervalo[] {
  const r: Intervalo[] = [];
  let [a, ai] = [MINF, false];
  for (const i of norm(lista)) {
    r.push(iv(a, ai, i.a, !i.ai && finito(i.a)));
    [a, ai] = [i.b, !i.bi && finito(i.b)];
  }
  return norm([...r, iv(a, ai, PINF, false)]);
}

/** The points of the first list that are not in the second. */
export const resta = (p: readonly Intervalo[], q: readonly Intervalo[]): Intervalo[] => corta(p, complemento(q));

const enPunto = (lista: readonly Intervalo[], p: Punto): boolean =>
  lista.some((i) => {
    const [de, hasta] = [compara(i.a, p), compara(p, i.b)];
    return (de < 0 || (de === 0 && i.ai)) && (hasta < 0 || (hasta === 0 && i.bi));
  });

/** Whether a number, or a point, belongs to the set. */
export const dentro = (lista: readonly Intervalo[], x: number | Punto): boolean =>
  enPunto(lista, typeof x === 'number' ? { x, exacta: null, txt: '', tex: '' } : x);

export const esTodo = (lista: readonly Intervalo[]): boolean =>
  lista.length === 1 && lista[0]!.a.x === Number.NEGATIVE_INFINITY && lista[0]!.b.x === Number.POSITIVE_INFINITY;
