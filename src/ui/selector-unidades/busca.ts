/*
 * Turns typed text into a ranked list of unit cards. Candidates come from three sources in turn:
 * the text itself when it is a unit, the catalogue, and the general `buscar`. A map keeps one
 * entry per symbol, and the lowest ranks survive the cut.
 */
import { pelado } from '../../core/comun/texto';
import { buscar } from '../../core/unidades/busca';
import { catalogo, type Ficha, ficha } from './catalogo';
import { valida } from './valida';

/** How well a card answers a query, the least first; null when it does not. */
function rango(f: Ficha, familia: string, i: number, q: string): number | null {
  // `q` has to come already through `pelado`, or the comparisons would not match.
  const sym = pelado(f.sym);
  const rotulo = pelado(f.bonito);
  const nombre = pelado(f.nombre);
  if (sym === q || rotulo === q) return 0;
  // Shorter symbols go first: two characters give 102, four give 104.
  if (sym.startsWith(q) || rotulo.startsWith(q)) return 100 + sym.length;
  if (nombre.startsWith(q)) return 200 + i;
  if (pelado(familia).startsWith(q)) return 300 + i;
  return nombre.includes(q) ? 400 + i : null;
}

/** Units by symbol, name or magnitude, and the query itself when it is a unit. */
export function busca(texto: string, max = 40): Ficha[] {
  const q = pelado(texto.trim());
  if (!q) return [];
  const halladas = new Map<string, { rango: number; ficha: () => Ficha }>();
  const entra = (sym: string, r: number, hazla: () => Ficha): void => {
    // The first entry stays, even if a later one ranks better, so the order of the sources
    // matters.
    if (!halladas.has(sym)) halladas.set(sym, { rango: r, ficha: hazla });
  };
  const escrita = valida(texto);
  if (escrita.ok && !escrita.vacia) entra(escrita.sym, -1, () => ficha(escrita.sym));
  for (const { familias } of catalogo()) {
    for (const familia of familias) {
      familia.unidades.forEach((f, i) => {
        const r = rango(f, familia.nombre, i, q);
        if (r !== null) entra(f.sym, r, () => f);
      });
    }
  }
  buscar(texto, max).forEach((h, k) => {
    entra(h.sym, 500 + k, () => ficha(h.sym, h.familia || null));
  });
  // Cut before the cards are made, so none is built for a result that is dropped.
  return [...halladas.values()]
    .sort((a, b) => a.rango - b.rango)
    .slice(0, max)
    .map((h) => h.ficha());
}
