import { analiza } from './analiza';
import { menos, nodoTxt } from './arbol';
import { resuelveDoble } from './doble';
import { err } from './error';
import { resuelveNodo } from './nodo';
import { relTxt } from './notacion';
import { type Region, region } from './region';
import type { Opciones, Resultado } from './tipos';

/** Solves one typed inequality; in x and y, the region of the plane. */
export function resuelve(texto: string, opciones: Opciones = {}): Resultado | Region {
  const leida = analiza(texto, opciones);
  const letras = leida.variables.filter((n) => n !== 'e');
  if (letras.length > 1) {
    if (letras.length === 2 && letras.includes('x') && letras.includes('y')) return region([texto], opciones);
    throw err(
      `Hay más de una incógnita (${letras.join(', ')}). Con dos variables se dibuja la región del plano (usa x e y); con más, el motor no puede.`,
    );
  }
  const variable = opciones.variable || letras[0] || 'x';
  if (leida.cadena) return resuelveDoble(leida, { ...opciones, variable });
  const { izq, der, rel } = leida;
  const expr = menos(izq, der);
  const r = resuelveNodo(expr, rel, variable, opciones);
  const tex = `${nodoTxt(izq, true)} ${relTxt(rel, true)} ${nodoTxt(der, true)}`;
  return {
    ...r,
    entrada: { txt: leida.texto, tex },
    relacion: rel,
    expr,
    pasos: [{ tex, nota: 'Lo que se pide.', clase: 'enunciado' }, ...r.pasos],
  };
}
