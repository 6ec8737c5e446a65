import { el, enIndices } from '../../kits/dom';
import { datos } from './contenido';
import type { LabRegion } from './region';

/** Sentences that tell a hand what to do. */
const PARA_LA_MANO = /(?<=^|[.:] )(?:Haz clic|Toca|Pulsa|Arrastra)\b[^.]*\.\s*/g;
const AQUI = /^◀ AQUÍ VAS · /;

/** A note without what only the screen can do. */
export const sinManos = (nota: string | undefined): string | undefined =>
  nota?.replace(AQUI, '').replace(PARA_LA_MANO, '').trim();

/** On paper nobody types: in the place of the fields stands what they hold. */
export function datosEnPapel(lab: LabRegion): (() => void) | undefined {
  const campos = lab.ui?.cuerpo.querySelector<HTMLElement>('.torv-lab-campos');
  if (!campos) return undefined;
  const dichos = datos(lab).map(([rot, valor, { tipo }]) =>
    el('span', null, enIndices(rot), tipo !== 'chk' && [rot.endsWith(':') ? ' ' : ' = ', el('b', null, valor)]),
  );
  const texto = el('p', { class: 'torv-lab-datos' }, dichos);
  campos.before(texto);
  campos.classList.add('torv-no-imprime');
  return () => {
    texto.remove();
    campos.classList.remove('torv-no-imprime');
  };
}
