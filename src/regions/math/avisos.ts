import type { Resultado } from '../../core/grafo/tipos';
import { el, sinFoco } from '../../kits/dom';
import type { RegionFormula } from './tipos';

const primeraFrase = (texto: string): string => /^.*?[:.](?=\s|$)/s.exec(texto)?.[0].slice(0, -1) ?? texto;

/** The notices about how the formula was read: one quiet line that opens with a press. */
export function pintaAvisos(r: RegionFormula, res: Resultado | null): void {
  r.body?.querySelector('.torv-result-nota')?.remove();
  const avisos = res?.avisos ?? [];
  if (avisos.length === 0) return;
  const mas = avisos.length > 1 ? ` (+${avisos.length - 1})` : '';
  const plegado = `ⓘ ${primeraFrase(avisos[0]!)}${mas}`;
  const entero = avisos.map((a) => `ⓘ ${a}`).join('\n');
  const nota = sinFoco(
    el(
      'button',
      {
        type: 'button',
        class: 'torv-result-nota',
        title: `${entero}\n(pulsa para verlo entero)`,
        'aria-expanded': 'false',
      },
      plegado,
    ),
  );
  nota.addEventListener('click', (ev) => {
    ev.stopPropagation();
    const abierta = nota.classList.toggle('is-abierta');
    nota.textContent = abierta ? entero : plegado;
    nota.setAttribute('aria-expanded', String(abierta));
  });
  r.pill.after(nota);
}

const cuantosHuecos = (latex: string): number => latex.split('\\placeholder').length - 1;

/** Tells how many holes are left while the formula is being written; a press goes to the next. */
export function pintaHueco(r: RegionFormula, alSiguiente: () => void): void {
  const n = cuantosHuecos(r.latex);
  const dentro = r.editing || Boolean(r.el?.contains(document.activeElement));
  let pista = r.body?.querySelector<HTMLElement>('.torv-hueco') ?? null;
  if (!dentro || n === 0) {
    pista?.remove();
    return;
  }
  if (!pista) {
    pista = sinFoco(
      el('button', {
        type: 'button',
        class: 'torv-hueco',
        title: 'Ir al siguiente hueco por rellenar (tabulador)',
        onclick: alSiguiente,
      }),
    );
    r.body?.append(pista);
  }
  pista.textContent = n === 1 ? '▢ falta 1 hueco · Tab' : `▢ faltan ${n} huecos · Tab`;
}
