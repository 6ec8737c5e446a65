/*
 * Draws the picture on a gallery card by running a style through Cuadros.sanea and Cuadros.css and
 * building a small box from the result, with grey lines' places taken by two empty divs.
 */
import { el } from '../../kits/dom';
import { Cuadros, type EstiloCuadro } from '../../math/textos/cuadros';
import { adorno } from '../../regions/text/cuadro/elementos';

/** A box in miniature, drawn by the rules of those on the sheet. */
export function mini({ id }: EstiloCuadro): HTMLElement {
  // The theme is read once per drawing; a picture already made does not follow a later change.
  const pintura = Cuadros.css(Cuadros.sanea({ estilo: id }), document.documentElement.dataset.theme === 'dark');
  // A numbered type shows its rotulo followed by 1; a style without rotulo shows the sample title
  // instead.
  const { clases, vars, tinta, rotulo, icono, fin, r } = pintura;
  return el(
    'div',
    { class: ['torv-cqg-mini', ...clases], style: vars, 'aria-hidden': 'true' },
    el(
      'div',
      { class: 'torv-cq-caja' },
      el(
        'div',
        { class: 'torv-cq-tit' },
        el('i', { class: ['torv-cq-ico', icono || 'is-vacio'] }),
        el('span', { class: 'torv-cq-rot' }, rotulo && r.tipo.numera ? `${rotulo} 1` : rotulo),
        el('span', { class: 'torv-cq-txt' }, rotulo ? null : 'Título'),
      ),
      el(
        'div',
        { class: 'torv-tx-env', style: { ...tinta, color: r.tinta } },
        el('div', { class: 'torv-cqg-raya' }),
        el('div', { class: 'torv-cqg-raya is-corta' }),
      ),
      el('span', { class: 'torv-cq-fin', hidden: !fin }, fin),
      el('div', { class: 'torv-cq-deco' }, adorno(pintura)),
    ),
  );
}
