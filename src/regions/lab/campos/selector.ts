import { el } from '../../../kits/dom';
import type { LabRegion } from '../region';
import type { CampoLab, Opcion } from '../tipos';
import { grupos, opciones } from './segun';

const firmas = new WeakMap<HTMLSelectElement, string>();

const entradas = (lista: readonly Opcion[]): HTMLOptionElement[] =>
  lista.map(([value, texto, title]) => el('option', { value, title }, texto));

/** Fills a selector with what it offers now; one that offers the same is left alone. */
export function llena(lab: LabRegion, sel: HTMLSelectElement, c: CampoLab): void {
  const enGrupos = grupos(lab, c);
  const sueltas = enGrupos ? [] : opciones(lab, c);
  const firma = JSON.stringify(enGrupos ?? sueltas);
  if (firmas.get(sel) === firma) return;
  firmas.set(sel, firma);
  sel.replaceChildren(
    ...(enGrupos?.map((g) => el('optgroup', { label: g.rot ?? '' }, entradas(g.opciones))) ?? entradas(sueltas)),
  );
}

/** Shows the field's value. One that is no longer offered gives way to the first that is. */
export function elige(lab: LabRegion, sel: HTMLSelectElement, { k }: CampoLab): void {
  const valor = lab.val(k);
  const ofrecidos = [...sel.options].map((o) => o.value);
  if (ofrecidos.length === 0) return;
  const queda = ofrecidos.includes(valor) ? valor : ofrecidos[0]!;
  if (queda !== valor) lab.campos[k] = queda;
  if (sel.value !== queda) sel.value = queda;
}
