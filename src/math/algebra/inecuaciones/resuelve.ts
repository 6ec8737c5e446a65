import { analiza } from './analiza';
import { menos, nodoTxt } from './arbol';
import { juntaAvisos, juntaMarcas, resuelveDoble } from './doble';
import { err } from './error';
import { union } from './intervalos';
import { resuelveNodo } from './nodo';
import { relTxt, texIntervalos } from './notacion';
import { type Region, region } from './region';
import { empaqueta } from './resultado';
import type { Opciones, Resultado } from './tipos';

/** How solutions are written, and so typed back: x < 0 o x > 1. */
const O = /\s+(?:o|ó|u|or)\s+|\s*∨\s*/i;

/** Inequalities of which one is enough. */
function resuelveUnion(textos: readonly string[], opciones: Opciones): Resultado {
  const partes: Resultado[] = [];
  for (const texto of textos) {
    const r = resuelve(texto, { ...opciones, variable: opciones.variable || partes[0]?.variable });
    if (r.tipo === 'region') throw err('Con «o» se juntan inecuaciones de una sola incógnita.');
    partes.push(r);
  }
  const solucion = union(...partes.map((p) => p.solucion));
  return empaqueta({
    tipo: 'union',
    variable: partes[0]!.variable,
    solucion,
    dominio: union(...partes.map((p) => p.dominio)),
    criticos: juntaMarcas(partes, solucion),
    tablaSignos: null,
    pasos: [
      ...partes.map(({ entrada, intervalos, solucion: s }) => ({
        tex: `${entrada!.tex} \\;\\Rightarrow\\; ${texIntervalos(s)}`,
        nota: `Su solución: ${intervalos}.`,
      })),
      { txt: 'Se juntan las soluciones', nota: 'Con «o» basta con cumplir UNA: la solución es la UNIÓN.' },
    ],
    partes,
    aprox: partes.some((p) => p.aprox),
    entrada: { txt: textos.join(' o '), tex: partes.map((p) => p.entrada!.tex).join('\\ \\text{o}\\ ') },
    aviso: juntaAvisos(partes),
  });
}

/** Solves one typed inequality; in x and y, the region of the plane. */
export function resuelve(texto: string, opciones: Opciones = {}): Resultado | Region {
  const varias = String(texto ?? '').split(O);
  if (varias.length > 1 && varias.every((t) => /[<>≤≥≠=]/.test(t))) return resuelveUnion(varias, opciones);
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
