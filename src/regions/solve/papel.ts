import { el } from '../../kits/dom';
import { tex } from '../../kits/tipografia';
import { TORV } from '../../torv';
import { PRIMERA } from './datos';
import type { SolveRegion } from './region';

const HUECOS = /\\placeholder(?:\[[^\]]*\])?\{[^{}]*\}/g;

/** The equations as a class writes them: a system behind one brace. */
function ecuaciones(given: readonly string[]): HTMLElement | null {
  const dadas = given.map((g) => g.replace(HUECOS, '').trim()).filter(Boolean);
  if (dadas.length === 0) return null;
  const filas = dadas.join(' \\\\ ');
  const sitio = el('div');
  tex(sitio, dadas.length > 1 ? `\\left\\{\\begin{array}{l}${filas}\\end{array}\\right.` : filas, { display: true });
  return sitio;
}

/** What an operation was asked for, with what its fields hold. */
function operacion({ op = PRIMERA, datos }: SolveRegion['ahora']): HTMLElement | null {
  const suya = TORV.Operaciones?.get(op);
  if (!suya) return null;
  const valores: Record<string, string> = { ...TORV.Operaciones!.valoresPorDefecto(op), ...datos };
  const campos = (suya.campos ?? []).flatMap(({ nombre, etiqueta, opciones }) => {
    const valor = valores[nombre]?.trim();
    const dice = (valor && opciones?.[valor]) || valor;
    return dice ? [`${etiqueta}: ${dice}`] : [];
  });
  return el('div', null, el('b', null, suya.nombre), campos.length > 0 && el('div', null, campos.join(' · ')));
}

/** What was asked, in place of the form that asks it. */
export function planteo({ ahora }: SolveRegion): HTMLElement | null {
  const dicho = ahora.modo === 'operacion' ? operacion(ahora) : ecuaciones(ahora.given);
  return dicho && el('div', { class: 'torv-solve-papel' }, dicho);
}
