import { hijos } from '../../../core/lenguaje/arbol';
import type { Nodo } from '../../../core/lenguaje/tipos';
import { deriva, type Poli, evalua as valorPoli } from '../../../core/numerico/polinomio';
import type { Entorno } from './evalua';
import { polinomio, usaVariable } from './polinomio';

type EnDistancia = (distancia: number) => number;

/** The polynomial in the distance to a point: (A − x) beside A is the distance itself, with all its digits. */
function desplaza(p: Poli, punto: number, signo: 1 | -1): number[] {
  const coeficientes: number[] = [];
  let q: Poli = p;
  for (let k = 0, factor = 1; q.length > 0; k++, factor *= signo / k) {
    const valor = valorPoli(q, punto);
    const talla = valorPoli(q.map(Math.abs), Math.abs(punto));
    coeficientes.push(Math.abs(valor) <= 8 * Number.EPSILON * talla ? 0 : valor * factor);
    q = deriva(q);
  }
  return coeficientes;
}

const sinRuido = (x: number, talla: number): number => (Math.abs(x) <= 8 * Number.EPSILON * Math.max(1, talla) ? 0 : x);

/** sin, cos and ln of a polynomial keep their digits where they vanish at the end. */
function deFuncion(nombre: string, q: readonly number[]): EnDistancia | null {
  const [q0 = 0, ...resto] = q;
  const resta = (d: number): number => d * valorPoli(resto, d);
  const [s, c] = [sinRuido(Math.sin(q0), q0), sinRuido(Math.cos(q0), q0)];
  if (nombre === 'sin') return (d) => s * Math.cos(resta(d)) + c * Math.sin(resta(d));
  if (nombre === 'cos') return (d) => c * Math.cos(resta(d)) - s * Math.sin(resta(d));
  if (nombre !== 'ln' && nombre !== 'log') return null;
  const escala = nombre === 'ln' ? 1 : Math.LN10;
  return q0 > 0 ? (d) => (Math.log(q0) + Math.log1p(resta(d) / q0)) / escala : (d) => Math.log(q0 + resta(d)) / escala;
}

/**
 * What the pieces of an integrand are worth near one of its ends, as functions of the distance to it. `signo` is 1 when
 * the variable grows away from the end.
 */
export function cercaDe(raiz: Nodo, ent: Entorno, punto: number, signo: 1 | -1): Map<Nodo, EnDistancia> {
  const mapa = new Map<Nodo, EnDistancia>();
  const visita = (n: Nodo): void => {
    if (!usaVariable(n, ent.v)) return;
    const p = polinomio(n, ent);
    if (p) {
      const q = desplaza(p, punto, signo);
      mapa.set(n, (d) => valorPoli(q, d));
      return;
    }
    const arg = n.type === 'call' && n.args.length === 1 ? polinomio(n.args[0]!, ent) : null;
    const f = arg && n.type === 'call' ? deFuncion(n.name, desplaza(arg, punto, signo)) : null;
    if (f) mapa.set(n, f);
    else hijos(n).forEach(visita);
  };
  visita(raiz);
  return mapa;
}
