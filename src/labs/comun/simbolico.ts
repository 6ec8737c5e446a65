import type { Nodo } from '../../core/lenguaje/tipos';
import { nodoDe } from '../../math/algebra/sympy/texto/aPython';
import { preparaExpresion } from '../../math/algebra/sympy/texto/prepara';
import { lee, nombresDeFormula, sinCabeza } from '../../math/formulas/lectura-llana';
import type { LabRegion, PasoLab } from '../../regions/lab';
import { type Modulos, pide } from '../../torv';

type Operar = Modulos['SymPy']['operar'];
type Respuesta = Extract<Awaited<ReturnType<Operar>>, { ok: true }>;

/** While a hand moves something, its last question waits so long, in ms. */
const CALMA = 150;

const colas = new WeakMap<LabRegion, Promise<void>>();

/**
 * Asks the algebra engine, for a result's `pendiente`. The engine answers one question after another and drops none: what
 * a newer calculation has made idle is not asked, and its promise never settles. A failure is an error with its sentence.
 */
export function simbolico(lab: LabRegion, ...pregunta: Parameters<Operar>): Promise<Respuesta> {
  const { corrida } = lab;
  const vale = (): boolean => lab.corrida === corrida && !lab._muerto;
  return new Promise((llega, falla) => {
    const hazla = async (): Promise<void> => {
      if (vale() && lab._arrastrando) await new Promise((sigue) => setTimeout(sigue, CALMA));
      if (!vale()) return;
      const motor = await pide('SymPy').catch(() => {
        throw new Error('El motor simbólico no está disponible.');
      });
      const r = await motor.operar(...pregunta);
      if (!r.ok) throw new Error(r.error);
      llega(r);
    };
    colas.set(lab, (colas.get(lab) ?? Promise.resolve()).then(hazla).catch(falla));
  });
}

/** The tree of a typed formula. `variables` stay letters. Throws the parser's sentence. */
export function arbolDe(lab: LabRegion, escrito: string, variables: readonly string[]): Nodo {
  const letras = variables.map(nombresDeFormula);
  const { graph } = lab.doc;
  const s = lee(sinCabeza(escrito), {
    isFunction: (n) => !letras.includes(n) && graph.isFunction(n),
    esVariable: (n) => letras.includes(n) || graph.esVariable(n),
  });
  // «y = x²» asks about x²
  const nodo = s.type === 'equation' ? s.right : nodoDe(s);
  if (!nodo) throw new Error('Falta la expresión.');
  return nodo;
}

/** A typed formula as the algebra engine takes it, with the sheet's values in the place of its names. */
export const paraMotor = (lab: LabRegion, escrito: string, ...variables: string[]): string =>
  preparaExpresion(arbolDe(lab, escrito, variables), lab, { excluir: variables.map(nombresDeFormula) }).python;

/** The derivative of a typed formula with respect to `variable`; `otras` stay letters too. */
export async function derivadaTex(
  lab: LabRegion,
  escrito: string,
  variable: string,
  { orden = 1, otras = [] }: { orden?: number; otras?: readonly string[] } = {},
): Promise<string> {
  const expresion = paraMotor(lab, escrito, variable, ...otras);
  const r = await simbolico(lab, 'derivada', { expresion, variable, orden, punto: '' });
  return r.latex_corto ?? r.latex;
}

/** The engine's own steps, to follow those of a laboratory. */
export const pasosDelMotor = ({ pasos }: Respuesta): PasoLab[] =>
  pasos.map(({ latex, nombre }) => ({ tex: latex, nota: nombre }));
