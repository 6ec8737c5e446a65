import { el } from '../../kits/dom';
import { TablaPeriodica } from '../../math/tabla-periodica';
import { BANDAS } from './tabla';

const familias = (): HTMLElement =>
  el(
    'div',
    { class: 'torv-periodica-clave', 'aria-hidden': 'true' },
    Object.entries(TablaPeriodica.FAMILIAS).map(([clave, { nombre, color }]) =>
      el('span', { class: `is-fam-${clave}`, style: { '--fam': color } }, el('i'), nombre),
    ),
  );

const escala = (): HTMLElement =>
  el(
    'div',
    { class: 'torv-periodica-clave es-escala', 'aria-hidden': 'true' },
    el('span', null, 'menos'),
    Array.from({ length: BANDAS }, (_, i) => el('i', { class: `is-banda-${i}` })),
    el('span', null, 'más'),
    el('i', { class: 'is-sindato' }),
    el('span', null, 'sin dato'),
  );

/** What each colour says, in the gap of the first three rows. The note tells it to who cannot see it. */
export function ponClave(cont: HTMLElement, color: string): void {
  const hueco = cont.querySelector('table')?.tBodies[0]?.rows[0]?.cells[3];
  hueco?.classList.add('con-clave');
  hueco?.append(color === 'familia' ? familias() : escala());
}
