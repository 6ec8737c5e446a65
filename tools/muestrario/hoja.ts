import katex from 'katex';
import { el } from '../../src/kits/dom';

function formula(latex: string, clase = ''): HTMLElement {
  const nodo = el('span', { class: clase });
  katex.render(latex, nodo, { throwOnError: false, output: 'html' });
  return nodo;
}

const region = (x: number, y: number, clase: string, ...hijos: (Node | string)[]) =>
  el(
    'div',
    { class: `torv-region ${clase}`, style: { left: `${x}px`, top: `${y}px` } },
    hijos,
    ['nw', 'n', 'ne', 'e', 'se', 's', 'sw', 'w'].map((d) => el('div', { class: `torv-handle is-${d}` })),
    el('span', { class: 'torv-lock-badge' }, el('i', { class: 'fa-solid fa-lock' })),
  );

const resultado = (latex: string) => {
  const nodo = formula(latex);
  nodo.style.color = 'var(--result)';
  return nodo;
};

/** The paper with a few regions, one of them selected. */
export const hoja = () =>
  el(
    'section',
    null,
    el('h2', null, 'Hoja'),
    el(
      'div',
      { class: 'muestra-mesa' },
      el(
        'div',
        { class: 'torv-paper', dataset: { grid: 'cuadricula' } },
        region(48, 36, '', el('b', { style: { fontSize: '22px' } }, 'Tiro parabólico')),
        region(48, 74, '', 'Un balón sale con un ángulo θ de 35° sobre el suelo.'),
        region(48, 122, '', formula('v_0 \\coloneqq 12\\,\\mathrm{\\tfrac{m}{s}}')),
        region(260, 122, 'torv-locked', formula('\\theta \\coloneqq 35^\\circ')),
        region(
          48,
          186,
          'torv-selected',
          formula('R = \\frac{v_0^2\\,\\sin(2\\theta)}{g} ='),
          ' ',
          resultado('13{,}8\\ \\mathrm{m}'),
        ),
        el('div', { class: 'torv-crosshair', style: { left: '48px', top: '286px' } }),
      ),
    ),
  );
