import { compile, type EvalFunction, parse as leeMathjs } from 'mathjs';
import { Graph } from '../src/core/grafo';
import { AST } from '../src/core/lenguaje';
import { isUnit } from '../src/core/unidades/registro';
import type { Medida } from './medida';

const LARGO = 2000;

/**
 * A length that grows step by step: each formula reads the one before it. Its unit stays a length, since math.js piles up
 * units that are multiplied on the way, and would be timed at that.
 */
const cadena = Array.from(
  { length: LARGO },
  (_, i) => [`x_${i}`, i === 0 ? '100 m' : `x_${i - 1}*1.0001 + 2 mm`] as const,
);
const formulas = [
  'v_0*t + 1/2*a*t^2',
  '3*x^2 + 2*x - 5',
  'sqrt(b^2 - 4*a*c)/(2*a)',
  'sin(2*x)*exp(-x/3)',
  'm*g*h + m*v^2/2',
];

const enunciado = (texto: string) => AST.parse(texto, { isUnit, isFunction: () => false });

/** A sheet with `grupos` separate chains of ten formulas. */
function hoja(grupos: number): Graph {
  const g = new Graph();
  for (let k = 0; k < grupos; k++) {
    for (let i = 0; i < 10; i++) {
      const texto = i === 0 ? `a_${k}_0 := 2 m/s` : `a_${k}_${i} := a_${k}_${i - 1}*1.5 + 1 km/h`;
      g.set(`${k}/${i}`, { statement: enunciado(texto), order: [(k * 10 + i) * 40, 0] });
    }
  }
  g.recompute();
  return g;
}

/** Edits the head of a chain in the middle of the sheet, alternating between two texts. */
function edita(g: Graph, k: number, textos: readonly string[]): () => void {
  const enunciados = textos.map(enunciado);
  let vez = 0;
  return () => {
    g.set(`${k}/0`, { statement: enunciados[++vez % textos.length]! });
    if (g.recompute().size !== 10) throw new Error('La edición no tocó diez fórmulas.');
  };
}

const larga = new Graph();
for (const [i, [n, t]] of cadena.entries()) {
  larga.set(n, { statement: enunciado(`${n} := ${t}`), order: [i * 40, 0] });
}
larga.recompute();
const cabeza = enunciado(`x_0 := ${cadena[0]![1]}`);

const compiladas = cadena.map(([n, t]): [string, EvalFunction] => [n, compile(t)]);

const [grande, chica] = [hoja(200), hoja(1)];

export default [
  {
    nombre: 'cadena de 2000 fórmulas con unidades, tras editar la primera',
    corre: () => {
      larga.set('x_0', { statement: cabeza });
      return larga.recompute();
    },
    contra: {
      mathjs: () => {
        const valores = new Map<string, unknown>();
        for (const [n, f] of compiladas) valores.set(n, f.evaluate(valores));
        return valores;
      },
    },
  },
  {
    nombre: 'leer 1000 fórmulas corrientes',
    corre: () => {
      for (let i = 0; i < 1000; i++) enunciado(formulas[i % formulas.length]!);
    },
    contra: {
      mathjs: () => {
        for (let i = 0; i < 1000; i++) leeMathjs(formulas[i % formulas.length]!);
      },
    },
  },
  {
    nombre: 'editar 10 fórmulas de 2000',
    corre: edita(grande, 100, ['a_100_0 := 2 m/s', 'a_100_0 := 3 m/s']),
    contra: { 'de una hoja de 10': edita(chica, 0, ['a_0_0 := 2 m/s', 'a_0_0 := 3 m/s']) },
  },
  {
    nombre: 'editar 10 de 2000 y leer otros nombres',
    corre: edita(grande, 100, ['a_100_0 := a_99_9', 'a_100_0 := a_98_9']),
    contra: { 'de una hoja de 10': edita(chica, 0, ['a_0_0 := 2 m/s', 'a_0_0 := 3 km/h']) },
  },
  { nombre: 'abrir una hoja de 2000 fórmulas', corre: () => hoja(200) },
] satisfies Medida[];
