import { el } from '../../kits/dom';
import { claveFmt } from '../../math/hojacalc/libro/formato';
import { colLetras } from '../../math/hojacalc/libro/notacion';
import { textoQueCabe } from './cabe';
import { viste } from './filas';
import { geometria, RW } from './puro/geometria';
import type { HojaCalcRegion } from './region';

/** Pages of a book are not made here: what is longer says so. */
const FILAS = 2000;

function filaDe(r: HojaCalcRegion, i: number, nc: number): HTMLElement {
  const hoja = r.hoja();
  const geo = geometria(hoja);
  const fila = hoja.celdas[i] ?? [];
  const celdas = Array.from({ length: nc }, (_, c) => {
    const [celda, fmt] = [fila[c], hoja.fmt?.[claveFmt(i, c)]];
    const td = el(
      'td',
      { class: celda ? `torv-hc-${celda[0]}` : '' },
      celda ? textoQueCabe(celda, fmt, geo.ancho(c)) : '',
    );
    // a long text goes on over empty cells, and ends before the next one that is not
    if (celda && fila[c + 1]) td.style.overflow = 'hidden';
    if (fmt) viste(td, fmt);
    return td;
  });
  return el('tr', { style: { height: `${geo.alto(i)}px` } }, el('th', { scope: 'row' }, i + 1), ...celdas);
}

/** All that the sheet holds, as a table: on paper nobody scrolls. `libre`: the width that it may take. */
export function tablaDePapel(r: HojaCalcRegion, libre: number): HTMLElement {
  const hoja = r.hoja();
  const geo = geometria(hoja);
  const [nf, nc] = [Math.min(FILAS, Math.max(1, hoja.nfil)), Math.max(1, hoja.ncol)];
  const anchos = [RW, ...Array.from({ length: nc }, (_, c) => geo.ancho(c))];
  const total = anchos.reduce((a, b) => a + b);
  const titulos = hoja.titulos ? 1 : 0;
  const letras = Array.from({ length: nc }, (_, c) => {
    const propio = hoja.nombresCol?.[c];
    const th = el('th', { scope: 'col' }, propio?.n ?? colLetras(c));
    if (propio) viste(th, { ...(propio.f && { f: propio.f }), ...(propio.c && { c: propio.c }) });
    return th;
  });
  const filas = Array.from({ length: nf - titulos }, (_, i) => filaDe(r, i + titulos, nc));
  return el(
    'div',
    { class: 'torv-hc-papel', style: { zoom: Math.min(1, libre / total) } },
    el(
      'table',
      { style: { width: `${total}px` } },
      el(
        'colgroup',
        null,
        anchos.map((w) => el('col', { style: { width: `${w}px` } })),
      ),
      el('thead', null, el('tr', null, el('th'), letras), titulos > 0 && filaDe(r, 0, nc)),
      el('tbody', null, filas),
    ),
    hoja.nfil > nf && el('p', null, `Se imprimen las primeras ${nf} filas de ${hoja.nfil}.`),
  );
}
