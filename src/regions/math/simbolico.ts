import type { RespuestaSimbolica } from '../../core/ajenos';
import { el } from '../../kits/dom';
import { tex } from '../../kits/tipografia';
import { TORV } from '../../torv';
import { pintaAvisos } from './avisos';
import { pintaBotonGrafica } from './boton-grafica';
import { pintaError } from './error';
import { tarjetaDePasos } from './pasos';
import { botonDeFormula, icono } from './piezas';
import type { RegionFormula } from './tipos';

type Exito = Extract<RespuestaSimbolica, { ok: true }>;

/** Above the formulas below while its steps are open. */
const ENCIMA = '40';

/** The question is written already: only the answer follows the arrow. */
const latexDePastilla = (r: RegionFormula, s: Exito): string => {
  const preguntada = /=\s*$/.test(r.latex) || /(\\to|\\rightarrow)\s*$/.test(r.latex);
  return `\\rightarrow\\;${preguntada ? s.latex_corto || s.latex : s.latex}`;
};

const botonPequeno = (ic: string, texto: string, titulo: string, alPulsar: (boton: HTMLElement) => void): HTMLElement =>
  botonDeFormula('torv-sym-btn', titulo, [icono(ic), el('span', null, texto)], alPulsar);

/** Takes away the actions and the steps of an answer that is being painted again. */
export function quitaAcciones(r: RegionFormula): void {
  r.body?.querySelector('.torv-sym-acc')?.remove();
  if (!r.el?.querySelector('.torv-sym-pasos')) return;
  r.el.querySelector('.torv-sym-pasos')?.remove();
  r.applyGeometry();
}

function botonPasos(r: RegionFormula, s: Exito): HTMLElement | null {
  const pasos = s.pasos.filter((p) => p.latex || p.nombre);
  if (pasos.length === 0) return null;
  return botonPequeno(
    'fa-list-ol',
    `Pasos (${pasos.length})`,
    'Ver cómo se resolvió, paso a paso',
    (boton: HTMLElement) => {
      const cierra = (): void => {
        r.el?.querySelector('.torv-sym-pasos')?.remove();
        boton.classList.remove('is-on');
        r.applyGeometry();
      };
      if (r.el?.querySelector('.torv-sym-pasos')) {
        cierra();
        return;
      }
      boton.classList.add('is-on');
      r.el!.style.zIndex = ENCIMA;
      r.el!.append(tarjetaDePasos(pasos, s.nota, cierra));
    },
  );
}

function exito(r: RegionFormula, s: Exito): void {
  const { pill } = r;
  pill.classList.add('is-symbolic-ok');
  pill.title = s.texto;
  tex(pill, latexDePastilla(r, s));
  if (s.avisos?.length && r.lastResult) {
    pintaAvisos(r, { ...r.lastResult, avisos: [...(r.lastResult.avisos ?? []), ...s.avisos] });
  }
  const botones = [botonPasos(r, s), pintaBotonGrafica(r, s)].filter((b) => b !== null);
  if (botones.length > 0) r.body?.append(el('div', { class: 'torv-sym-acc' }, botones));
}

/** Asks once for each formula text: a repaint never asks again. */
function pide(r: RegionFormula): void {
  const motor = TORV.SymPy;
  if (!motor || !r._st || r._symbolicPedido === r.latex) return;
  r._symbolicPedido = r.latex;
  const falla = (error: unknown): void =>
    r.onSymbolic?.({ ok: false, error: error instanceof Error ? error.message : String(error) });
  try {
    motor.solveStatement(r._st, r).catch(falla);
  } catch (error) {
    falla(error);
  }
}

/** Paints a result that needs algebra, asking the engine for it when it was not asked yet. */
export function pintaSimbolico(r: RegionFormula): void {
  const { pill } = r;
  const s = r._symbolic;
  if (s && !s.pending && s.ok && s.latex) {
    exito(r, s);
    return;
  }
  if (s && !s.pending) {
    pintaError(r, ('error' in s && s.error) || 'El motor simbólico no pudo resolverlo.');
    return;
  }
  pill.classList.add('is-symbolic');
  if (s?.pending) {
    pill.classList.add('is-working');
    pill.append(icono('fa-spinner fa-spin'), el('span', null, s.msg || 'calculando…'));
  } else if (TORV.SymPy) {
    pill.append(icono('fa-wand-magic-sparkles'), el('span', null, '→ simbólico'));
    pide(r);
  } else {
    pill.title = 'Esta expresión necesita SymPy (despejar, integrar, resolver…). El módulo simbólico no está cargado.';
    pill.append(icono('fa-wand-magic-sparkles'), el('span', null, 'motor simbólico no disponible'));
  }
}
