import type { CampoOperacion } from '../../core/ajenos';
import type { Trozo } from '../../core/documento/contenido';
import { el } from '../../kits/dom';
import { tex } from '../../kits/tipografia';
import { TexFmt } from '../../math/formulas/texfmt';
import { TORV } from '../../torv';
import { camposDe, PRIMERA } from './datos';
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

const CON_FORMULAS = new Set(['expresion', 'condiciones', 'ecuaciones', 'restricciones']);
const LOGICA = /->|<=>|[∧∨¬→↔]/;

/** What a field holds, as it is written by hand where it is a formula. */
function valorDe({ nombre, tipo, opciones }: CampoOperacion, valor: string): Trozo[] {
  const esFormula = tipo === 'expresion' || (CON_FORMULAS.has(nombre) && /[=^*]/.test(valor));
  if (!esFormula || LOGICA.test(valor)) return [opciones?.[valor] || valor];
  const renglones = valor.split('\n').filter((r) => r.trim());
  return renglones.flatMap((renglon, i) => {
    const formula = { tex: TexFmt.texto(renglon.replaceAll('<=', '≤').replaceAll('>=', '≥')) };
    return i > 0 ? [', ', formula] : [formula];
  });
}

/** What an operation was asked for, with what its fields hold. */
export function operacion(ahora: SolveRegion['ahora']): { nombre: string; dicho: Trozo[] } | null {
  const suya = TORV.Operaciones?.get(ahora.op ?? PRIMERA);
  if (!suya) return null;
  const valores = camposDe(ahora);
  const campos = (suya.campos ?? []).flatMap((campo) => {
    const valor = valores[campo.nombre]?.trim();
    return valor ? [[`${campo.etiqueta.replace(/ \(opcional\)/, '')}: `, ...valorDe(campo, valor)]] : [];
  });
  return { nombre: suya.nombre, dicho: campos.flatMap((campo, i) => (i > 0 ? [' · ', ...campo] : campo)) };
}

function enNodo(t: Trozo): string | HTMLElement {
  if (typeof t === 'string') return t;
  const sitio = el('span');
  tex(sitio, t.tex);
  return sitio;
}

function pintaOperacion(ahora: SolveRegion['ahora']): HTMLElement | null {
  const suya = operacion(ahora);
  if (!suya) return null;
  const { nombre, dicho } = suya;
  return el('div', null, el('b', null, nombre), dicho.length > 0 && el('div', null, dicho.map(enNodo)));
}

/** What was asked, in place of the form that asks it. */
export function planteo({ ahora, ecuacion }: SolveRegion): HTMLElement | null {
  const dicho = ahora.modo === 'operacion' ? pintaOperacion(ahora) : ecuaciones(ecuacion.dadas());
  return dicho && el('div', { class: 'torv-solve-papel' }, dicho);
}
