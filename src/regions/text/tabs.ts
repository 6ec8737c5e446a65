import { insertaAtomo } from './inserta';
import { SITIO } from './kit/atomos';
import { margenes, tabs } from './kit/medidas';
import type { TextRegion } from './region';

const MINIMO = 8;
const SIN_PARADA = 48;
/** A stop nearer than this is the one where the text already stands. */
const CERCA = 2;

const anchoDe = (x: number, paradas: number[]): number => {
  const parada = paradas.find((p) => p > x + CERCA) ?? x + SIN_PARADA;
  return Math.max(MINIMO, Math.round(parada - x));
};

/** Makes each tab as wide as it takes to the next stop. */
export function ajustaTabs(r: TextRegion): void {
  const lista = r.cuerpo.querySelectorAll<HTMLElement>('span.torv-tab');
  if (lista.length === 0) return;
  const caja = r.cuerpo.getBoundingClientRect();
  if (caja.width === 0) return;
  const escala = caja.width / r.cuerpo.offsetWidth || 1;
  const paradas = tabs();
  // In a box of its own width the stops still count from the page's margin.
  const antes = r.data.caja === 'pagina' ? 0 : Math.max(0, r.x - margenes(r.doc).izq);
  for (const tab of lista) {
    tab.style.width = '0';
    const x = (tab.getBoundingClientRect().left - caja.left) / escala + antes;
    tab.style.width = `${anchoDe(x, paradas)}px`;
  }
}

export function insertaTab(r: TextRegion): void {
  const tab = document.createElement('span');
  tab.className = 'torv-tab';
  tab.contentEditable = 'false';
  tab.textContent = SITIO;
  insertaAtomo(r.cuerpo, tab);
  ajustaTabs(r);
  r.onInput();
}
