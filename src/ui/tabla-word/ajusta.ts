import { ANCHO_MIN, TablaRejilla } from '../../math/textos/tabla-rejilla';
import { type Celda, comoPaso, di, escala, ponAnchos } from '../../regions/text/tabla';
import { geometria, type Texto } from './geometria';
import { anchosDe } from './pasa';

const AIRE = 3;
const BORDES = 14;
/** A long paragraph on one line would ask for the whole table. */
const PARTE_MAX = 0.7;

function anchoDeTextos(celda: Celda, k: number): number {
  const textos = document.createTreeWalker(celda, NodeFilter.SHOW_TEXT);
  const rango = document.createRange();
  const rects: DOMRect[] = [];
  while (textos.nextNode()) {
    const t = textos.currentNode as Text;
    if (!t.data.replace(/[\s\u200B]/g, '')) continue;
    rango.selectNodeContents(t);
    rects.push(...Array.from(rango.getClientRects()).filter((c) => c.width > 0));
  }
  if (rects.length === 0) return 0;
  const { paddingLeft, paddingRight } = getComputedStyle(celda);
  const bordes = Number.parseFloat(paddingLeft) + Number.parseFloat(paddingRight);
  const ancho = Math.max(...rects.map((c) => c.right)) - Math.min(...rects.map((c) => c.left));
  return ancho / k + (Number.isFinite(bordes) ? bordes : BORDES) + AIRE;
}

/** What cells would measure on one line each. All are laid out so first, and then measured at once. */
function anchosNaturales(celdas: readonly Celda[], k: number): number[] {
  const estilos = celdas.map((celda) => celda.getAttribute('style'));
  for (const celda of celdas) celda.style.whiteSpace = 'nowrap';
  const anchos = celdas.map((celda) => anchoDeTextos(celda, k));
  celdas.forEach((celda, i) => {
    if (estilos[i] === null) celda.removeAttribute('style');
    else celda.setAttribute('style', estilos[i]!);
  });
  return anchos;
}

/** Fits a column to what it holds; the table keeps its width. */
export function autoajusta(r: Texto, tabla: HTMLTableElement, c: number): void {
  const g = geometria(tabla);
  if (!g) return;
  const k = escala(r);
  const suyas = g.m.els.filter((_, i) => g.m.celdas[i]!.c === c && g.m.celdas[i]!.cs === 1);
  if (suyas.length === 0) {
    di(
      `En la columna ${c + 1} todas las celdas están combinadas con otras: no hay un contenido suyo que medir.`,
      'info',
    );
    return;
  }
  const pide = Math.max(...anchosNaturales(suyas, k));
  if (pide === 0) di(`La columna ${c + 1} está vacía: se queda con el ancho mínimo que le deja la tabla.`, 'info');
  const ahora = anchosDe(g, k);
  const tope = PARTE_MAX * ahora.reduce((a, b) => a + b, 0);
  const quiere = pide || ANCHO_MIN;
  const { anchos, cabe } = TablaRejilla.autoajusta(ahora, c, Math.min(quiere, tope), ANCHO_MIN);
  if (!comoPaso(r, () => void ponAnchos(tabla, TablaRejilla.porcentajes(anchos)))) return;
  const cm = (px: number): string => `${TablaRejilla.cm(px)} cm`;
  if (cabe && quiere <= tope) {
    di(
      `Columna ${c + 1} ajustada a su contenido: ${cm(anchos[c]!)}. La tabla no cambió de ancho. Ctrl+Z lo deshace.`,
      'ok',
    );
  } else {
    di(
      `La columna ${c + 1} pide ${cm(quiere)} y sin sacar la tabla de su sitio caben ${cm(anchos[c]!)}: se quedó con eso (el texto se parte en renglones). Ctrl+Z lo deshace.`,
      'warn',
    );
  }
}
