import { ejeK } from './eje';
import { exacta } from './exacta';
import { integraTramos } from './integra';
import { cambiaDeSigno, ceros } from './revisa';
import type { Arandelas, Capas, Discos, Eje, Funcion, Opciones } from './tipos';

const CERO: Funcion = () => 0;

/** factor·∫ f between the cuts, and exactly where that can be. */
function solido(f: Funcion, a: number, b: number, cortes: number[], factor: number, op: Opciones) {
  const integral = integraTramos(f, a, b, cortes, op);
  return {
    V: factor * integral.valor,
    error: factor * integral.error,
    integral,
    exacta: exacta(f, a, b, factor, op),
    cortes,
  };
}

/** The region between a curve and the axis turns round it: discs. */
export function discos(f: Funcion, a: number, b: number, eje: Eje, op: Opciones = {}): Discos {
  const k = ejeK(eje);
  const d: Funcion = (u) => f(u) - k;
  const cortes = ceros(d, a, b, op.nodos);
  return {
    ...solido((u) => d(u) ** 2, a, b, cortes, Math.PI, op),
    metodo: 'discos',
    cruza: cambiaDeSigno(d, a, b),
  };
}

/** The region between two curves turns round the axis: discs with a hole. */
export function arandelas(f: Funcion, g: Funcion, a: number, b: number, eje: Eje, op: Opciones = {}): Arandelas {
  const k = ejeK(eje);
  const [dF, dG]: Funcion[] = [(u) => f(u) - k, (u) => g(u) - k] as [Funcion, Funcion];
  const radios = (u: number): [R: number, r: number] => {
    const [p, q] = [dF!(u), dG!(u)];
    const [P, Q] = [Math.abs(p), Math.abs(q)];
    // A strip on both sides of the axis fills the disc.
    return [Math.max(P, Q), p * q < 0 ? 0 : Math.min(P, Q)];
  };
  const cortes = [(u: number) => f(u) - g(u), dF!, dG!].flatMap((h) => ceros(h, a, b, op.nodos));
  const corona: Funcion = (u) => {
    const [R, r] = radios(u);
    return (R - r) * (R + r);
  };
  const hueco = Array.from({ length: 61 }, (_, i) => radios(a + ((b - a) * i) / 60)).some(([R, r]) => r > 1e-9 * R);
  return { ...solido(corona, a, b, cortes, Math.PI, op), metodo: 'arandelas', hueco };
}

/** Strips along the axis sweep shells. Without a second curve the region ends at 0. */
export function capas(f: Funcion, g: Funcion | null, a: number, b: number, eje: Eje, op: Opciones = {}): Capas {
  const k = ejeK(eje);
  const alto: Funcion = (u) => f(u) - (g ?? CERO)(u);
  const cortes = ceros(alto, a, b, op.nodos);
  if (k > a && k < b) cortes.push(k);
  return {
    ...solido((u) => Math.abs(u - k) * Math.abs(alto(u)), a, b, cortes, 2 * Math.PI, op),
    metodo: 'capas',
  };
}
