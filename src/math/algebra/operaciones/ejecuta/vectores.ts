/*
 * Answers the one operation on vectors u and v: reads their components, picks a calculation by
 * d.que and shapes its result as LaTeX, text, number and steps. The arithmetic belongs to the base
 * vector functions, which return failures as values; lee and opera turn those into thrown errors,
 * so the rest of the code deals with good results only.
 */
import type { ContextoOperacion, Paso } from '../../../../core/ajenos';
import { valor } from '../../../formulas/lectura-llana';
import { grados, tex, unidadTex } from '../../../vectores/base/escribe';
import { lee as leeVector } from '../../../vectores/base/lee';
import { opera as operaVectores, type ResultadoDe } from '../../../vectores/base/operaciones';
import type { LecturaVector, PasoOperacion } from '../../../vectores/base/tipos';
import { palabras } from './escribe';
import { llano, vacio } from './lee';
import { type Ejecuta, paso, type Respuesta } from './respuesta';

type Tipo = 'modulo' | 'punto' | 'suma' | 'resta' | 'angulo' | 'proyeccion' | 'cruz';

/**
 * Each component is evaluated with the sheet's scope, so it may be an expression that uses letters
 * defined there.
 */
function lee(escrito: string | undefined, cual: string, { scope }: ContextoOperacion): LecturaVector {
  if (vacio(escrito)) throw new Error(`Vector ${cual}: escribe sus componentes separadas por comas, como 3, 4.`);
  const r = leeVector(llano(escrito), { evalua: (t) => valor(t, { ambito: scope }) });
  if (!r.ok) throw new Error(`Vector ${cual}: ${r.error}`);
  return r;
}

/**
 * The type parameter ties the result to the operation asked for, so callers can read the fields of
 * that operation without narrowing a union.
 */
function opera<K extends Tipo>(tipo: K, ...vectores: LecturaVector[]): ResultadoDe<K> {
  const r = operaVectores(tipo, vectores, { nombres: ['u', 'v'] });
  if (!r.ok) throw new Error(r.error);
  return r as ResultadoDe<K>;
}

/**
 * A formula is preferred over plain text when a step has both, and a step with neither gets an
 * empty body.
 */
const pasosDe = (pasos: readonly PasoOperacion[]): Paso[] =>
  pasos.map(({ titulo, tex: formula, txt }) =>
    // the steps are numbered from 1 where they are shown
    paso(titulo === 'Paso 0' ? 'La idea' : titulo, formula ?? (txt ? palabras(txt) : '')),
  );

const conUnidad = (x: number, unidad: string): string => tex(x, 8) + unidadTex(unidad);
const componentes = (xs: readonly number[], unidad: string): string =>
  `\\left\\langle ${xs.map((x) => tex(x, 8)).join(';\\ ')} \\right\\rangle${unidadTex(unidad)}`;

function unNumero(cabeza: string, r: ResultadoDe<'modulo' | 'punto'>): Respuesta {
  const latex = `${cabeza} = ${conUnidad(r.valor, r.unidad)}`;
  return { latex, texto: r.legible, numero: r.valor, pasos: pasosDe(r.pasos) };
}

/** A vector, whose length is the number that the sheet gets. */
function unVector(
  cabeza: string,
  r: ResultadoDe<'suma' | 'resta'> | Extract<ResultadoDe<'cruz'>, { valores: number[] }>,
) {
  // The length is divided by the unit's factor to match the unit of the components: 5000 with a
  // factor of 1000 gives 5. Without a unit the factor is 1.
  return {
    latex: `${cabeza} = ${componentes(r.valores, r.unidad)}`,
    texto: r.legible,
    numero: r.modulo / (r.unit?.factor ?? 1),
    pasos: pasosDe(r.pasos),
    nota: r.avisos.join(' '),
  };
}

function vectorial(u: LecturaVector, v: LecturaVector): Respuesta {
  const r = opera('cruz', u, v);
  // For vectors in the plane the result has no list of components, only the z one: (1, 2) × (3, 4)
  // gives 1·4 − 2·3 = −2, sign included.
  if (!('valores' in r)) {
    const latex = `(\\vec{u} \\times \\vec{v})_z = ${conUnidad(r.valor, r.unidad)}`;
    return { latex, texto: r.legible, numero: r.valor, pasos: pasosDe(r.pasos) };
  }
  const w = unVector('\\vec{u} \\times \\vec{v}', r);
  return { ...w, pasos: [...w.pasos, paso('Módulo (área del paralelogramo)', conUnidad(w.numero, r.unidad))] };
}

const OPERA: Readonly<Record<string, (u: LecturaVector, v: LecturaVector) => Respuesta>> = {
  escalar: (u, v) => unNumero('\\vec{u} \\cdot \\vec{v}', opera('punto', u, v)),
  suma: (u, v) => unVector('\\vec{u} + \\vec{v}', opera('suma', u, v)),
  resta: (u, v) => unVector('\\vec{u} - \\vec{v}', opera('resta', u, v)),
  // The angle comes in degrees and the number stays in degrees; radians are only shown, as 60° =
  // 1.047 rad.
  angulo(u, v) {
    const r = opera('angulo', u, v);
    return {
      latex: `\\theta = ${tex(r.valor)}^{\\circ} = ${tex((r.valor * Math.PI) / 180)}\\ \\mathrm{rad}`,
      texto: grados(r.valor),
      numero: r.valor,
      pasos: pasosDe(r.pasos),
    };
  },
  // The LaTeX shows the projected vector, but the number handed on is the scalar projection.
  proyeccion(u, v) {
    const r = opera('proyeccion', u, v);
    return {
      latex: `\\operatorname{proy}_{\\vec{v}}\\vec{u} = ${componentes(r.valores, r.unidad)}`,
      texto: `proyección ${r.legible} (escalar ${r.legibleEscalar})`,
      numero: r.escalarValor,
      pasos: pasosDe(r.pasos),
    };
  },
  vectorial,
};

const operar: Ejecuta = (d, ctx) => {
  const u = lee(d.u, 'u', ctx);
  // Answered before v is read, so v may be left empty for the norm.
  if (d.que === 'norma_u') return unNumero('\\|\\vec{u}\\|', opera('modulo', u));
  const v = lee(d.v, 'v', ctx);
  if (u.n !== v.n) {
    throw new Error(
      `Los dos vectores deben tener el mismo número de componentes (${u.n} y ${v.n}). Si uno es del plano y el otro del espacio, escriba el del plano con z = 0.`,
    );
  }
  // An absent or unknown choice falls back to the cross product.
  return (OPERA[d.que ?? ''] ?? vectorial)(u, v);
};

export const vectores: Readonly<Record<string, Ejecuta>> = { vectores_operar: operar };
