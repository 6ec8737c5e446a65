/*
 * Writes the line under the value rows that tells how the typed vector was understood. A failed
 * reading gives an icon and its error. A good one gives the components in bold, then the same
 * vector in other forms, and small notes below. The number of components picks those forms: more
 * than two go to enEspacio, the rest to enPlano. The children are replaced on each call, so
 * nothing of an earlier reading stays.
 */
import { el, type Hijo } from '../../../kits/dom';
import type { Lectura, LecturaBuena } from '../../../math/vectores/base/modelo';
import { TarjetaVector as T } from '../../../math/vectores/tarjeta';
import { componentes, conUnidad } from '../../../math/vectores/tarjeta/polar';
import { icono } from '../../base/piezas';

/** How the region reads what is being typed, in the three ways in which vectors are given. */
export function pintaEntendi(linea: HTMLElement, r: Lectura | null, texto: string): void {
  // Without a reading `r?.ok` is undefined, not false, so the error look goes away and the line is
  // left empty.
  linea.classList.toggle('is-err', r?.ok === false);
  linea.replaceChildren(...(r ? frases(r, texto) : []));
}

export function pintaFallo(linea: HTMLElement, error: string): void {
  linea.classList.add('is-err');
  linea.replaceChildren(icono('fa-solid fa-triangle-exclamation'), ` ${error}`);
}

const b = (t: string): HTMLElement => el('b', null, t);
const nota = (...t: Hijo[]): HTMLElement => el('small', null, t);

function frases(r: Lectura, texto: string): (Node | string)[] {
  if (!r.ok) return [icono('fa-solid fa-triangle-exclamation'), ` ${r.error}`];
  const { comps, unidad, avisos, nombreMalo } = r;
  const lineas: (Node | string)[] = ['Así lo entendí: ', b(componentes(comps, unidad))];
  lineas.push(...(comps.length > 2 ? enEspacio(r) : enPlano(r)));
  if (r.deHoja && texto.trim()) lineas.push(nota(`Lo leyó la hoja: «${texto}».`));
  for (const aviso of avisos) lineas.push(nota(aviso));
  if (nombreMalo) lineas.push(el('small', { class: 'is-err' }, nombreMalo));
  return lineas;
}

/** Its length, and the angles with the axes. */
const enEspacio = ({ legible }: LecturaBuena): (Node | string)[] => {
  // The first part is skipped because the components are shown already: 'a · b · c · d' gives b in
  // bold and 'c · d' as the note.
  const [, largo = '', ...angulos] = legible.split(' · ');
  return [' · ', b(largo), nota(angulos.join(' · '))];
};

function enPlano({ comps, unidad }: LecturaBuena): (Node | string)[] {
  const { modulo, angulo, cuadrante, alfa } = T.polar(comps);
  const rumbo = T.rumboDe(angulo);
  const largo = conUnidad(T.coma(modulo, 4), unidad);
  // No bearing means no direction, so this has to return before `angulo!` and `rumbo.a` are used
  // below.
  if (!rumbo) return [' · ', b('el vector nulo'), ': no tiene dirección (el ángulo es «—», no 0°).'];
  return [
    ...[' = ', b(`${largo}∠${T.coma(angulo!, 2)}°`)],
    ...[' = ', b(`${rumbo.a} ${T.coma(rumbo.grados, 2)}° ${rumbo.b} ${largo}`)],
    nota(`${cuadrante}${alfa === null ? '' : ` (α = tan⁻¹|y/x| = ${T.coma(alfa, 2)}°)`}.`),
  ];
}
