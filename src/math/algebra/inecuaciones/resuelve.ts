/*
 * Takes a typed text and sends it to the method that can answer it. Texts joined by «o» or «y» are
 * split first and each piece is solved by a new call to resuelve, after which the solutions are
 * united or intersected. A single text is parsed and goes to region if its unknowns are x and y,
 * to resuelveDoble if it is a chain, and otherwise to resuelveNodo as left side minus right side
 * compared with 0.
 */
import { analiza } from './analiza';
import { menos, nodoTxt } from './arbol';
import { juntaAvisos, juntaMarcas, resuelveDoble } from './doble';
import { err } from './error';
import { corta, union } from './intervalos';
import { resuelveNodo } from './nodo';
import { relTxt, texIntervalos } from './notacion';
import { type Region, region } from './region';
import { empaqueta } from './resultado';
import type { Intervalo, Opciones, Resultado } from './tipos';

/** How solutions are written, and so typed back: x < 0 o x > 1. */
const O = /\s+(?:o|ó|u|or)\s+|\s*∨\s*/i;
/**
 * The words need spaces around them, the symbol ∧ does not.
 */
const Y = /\s+(?:y|e|and)\s+|\s*∧\s*/i;
/** Two sides and what stands between them: the y of −3 < 2x y < 5 is a letter. */
const COMPLETA = /[^\s<>≤≥≠=!][<>≤≥≠=!\s]*[<>≤≥≠=]\s*[^\s<>≤≥≠=]/;

const JUNTAS = {
  o: {
    tipo: 'union',
    junta: union,
    txt: 'Se juntan las soluciones',
    nota: 'Con «o» basta con cumplir UNA: la solución es la UNIÓN.',
  },
  y: {
    tipo: 'interseccion',
    // reduce has no starting value and would throw on an empty list; the split guarantees at least
    // two.
    junta: (...listas: Intervalo[][]) => listas.reduce(corta),
    txt: 'Se cortan las soluciones',
    nota: 'Con «y» hay que cumplirlas TODAS: la solución es la INTERSECCIÓN.',
  },
} as const;

/** Inequalities of which one is enough, or all are to hold. */
function resuelveVarias(textos: readonly string[], con: 'o' | 'y', opciones: Opciones): Resultado {
  const { tipo, junta, txt, nota } = JUNTAS[con];
  const partes: Resultado[] = [];
  for (const texto of textos) {
    // Without a chosen variable, the first part fixes the one used for the rest, so the solutions
    // lie on the same line.
    const r = resuelve(texto, { ...opciones, variable: opciones.variable || partes[0]?.variable });
    // A region has no intervals to join, and this check also narrows the type for the push.
    if (r.tipo === 'region') throw err(`Con «${con}» se juntan inecuaciones de una sola incógnita.`);
    partes.push(r);
  }
  const solucion = junta(...partes.map((p) => p.solucion));
  return empaqueta({
    tipo,
    variable: partes[0]!.variable,
    solucion,
    dominio: junta(...partes.map((p) => p.dominio)),
    criticos: juntaMarcas(partes, solucion),
    tablaSignos: null,
    pasos: [
      ...partes.map(({ entrada, intervalos, solucion: s }) => ({
        tex: `${entrada!.tex} \\;\\Rightarrow\\; ${texIntervalos(s)}`,
        nota: `Su solución: ${intervalos}.`,
      })),
      { txt, nota },
    ],
    partes,
    aprox: partes.some((p) => p.aprox),
    entrada: { txt: textos.join(` ${con} `), tex: partes.map((p) => p.entrada!.tex).join(`\\ \\text{${con}}\\ `) },
    aviso: juntaAvisos(partes),
  });
}

/** Solves one typed inequality; in x and y, the region of the plane. */
export function resuelve(texto: string, opciones: Opciones = {}): Resultado | Region {
  // «o» is tried before «y», so «y» binds tighter: x < 0 o x > 1 y x < 5 is cut at «o», and the
  // second piece is cut at «y» in its own call.
  for (const [con, signo] of [
    ['o', O],
    ['y', Y],
  ] as const) {
    const varias = String(texto ?? '').split(signo);
    // If one piece is incomplete the text stays whole: −3 < 2x y < 5 would leave < 5 without a
    // left side.
    if (varias.length > 1 && varias.every((t) => COMPLETA.test(t))) return resuelveVarias(varias, con, opciones);
  }
  const leida = analiza(texto, opciones);
  // The letter e is the number, not an unknown, so e^x > 2 has just x.
  const letras = leida.variables.filter((n) => n !== 'e');
  if (letras.length > 1) {
    if (letras.length === 2 && letras.includes('x') && letras.includes('y')) return region([texto], opciones);
    throw err(
      `Hay más de una incógnita (${letras.join(', ')}). Con dos variables se dibuja la región del plano (usa x e y); con más, el motor no puede.`,
    );
  }
  // A text without letters, such as 2 > 1, still needs a variable for its answer and takes x.
  const variable = opciones.variable || letras[0] || 'x';
  if (leida.cadena) return resuelveDoble(leida, { ...opciones, variable });
  const { izq, der, rel } = leida;
  const expr = menos(izq, der);
  const r = resuelveNodo(expr, rel, variable, opciones);
  const tex = `${nodoTxt(izq, true)} ${relTxt(rel, true)} ${nodoTxt(der, true)}`;
  // The fields written after the spread replace those of r, and the typed inequality goes in front
  // of the steps it already had.
  return {
    ...r,
    entrada: { txt: leida.texto, tex },
    relacion: rel,
    expr,
    pasos: [{ tex, nota: 'Lo que se pide.', clase: 'enunciado' }, ...r.pasos],
  };
}
