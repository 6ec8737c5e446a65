/*
 * Draws each membership test of a condition as an oval with the set's elements, the tested value
 * before it and the verdict behind.
 */
import { el } from '../../../kits/dom';
import { comaEnTexto } from '../../../math/formulas/texfmt/coma';
import type { Pertenencia } from '../../../math/programa/bloques';

const ficha = (texto: string, clase = ''): HTMLElement =>
  el('span', { class: ['torv-pr-elem', clase] }, comaEnTexto(texto));

function prueba({ op, x, elems, n, dentro, cumple, idx }: Pertenencia): HTMLElement {
  // `dentro` and `cumple` are separate: if the operator asks for absence, 4 against 1, 2, 3 is
  // outside and yet true. `n` is the full size, while `elems` may be only its start: with 50 and 8
  // the oval ends in «… y 42 más». `idx` marks the element that matched.
  const esta = dentro ? 'está' : 'no está';
  return el(
    'div',
    {
      class: ['torv-pr-pert', cumple ? 'is-si' : 'is-no'],
      title: `${x} ${esta} en el conjunto: «${op}» da ${cumple ? 'verdadero' : 'falso'}`,
    },
    ficha(x, dentro ? 'is-dentro' : 'is-fuera'),
    op,
    el(
      'span',
      { class: 'torv-pr-ovalo' },
      elems.map((t, i) => ficha(t, i === idx ? 'is-x' : '')),
      elems.length === 0 && '∅ (vacío)',
      n > elems.length && elems.length > 0 && `… y ${n - elems.length} más`,
    ),
    el(
      'span',
      { class: 'torv-pr-veredicto' },
      `${cumple ? '✓ verdadero' : '✗ falso'} · ${dentro ? 'está dentro' : 'queda fuera'}`,
    ),
  );
}

/** Draws each «x ∈ A» of a condition as a set with its elements. */
export function pintaConjuntos(sitio: HTMLElement, pruebas: readonly Pertenencia[]): void {
  // Replaces what was drawn before; an empty list of tests clears the place.
  sitio.replaceChildren(...pruebas.map(prueba));
}
