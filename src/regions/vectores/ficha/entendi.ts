import { el, type Hijo } from '../../../kits/dom';
import { TarjetaVector as T } from '../../../math/tarjeta-vector';
import { componentes, conUnidad } from '../../../math/tarjeta-vector/polar';
import type { Lectura } from '../../../math/vectores/modelo';
import { icono } from '../../base/piezas';

/** How the region reads what is being typed, in the three ways in which vectors are given. */
export function pintaEntendi(linea: HTMLElement, r: Lectura | null, texto: string): void {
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
  const { modulo, angulo, cuadrante, alfa } = T.polar(comps, r.deHoja);
  const rumbo = T.rumboDe(angulo);
  const largo = conUnidad(T.coma(modulo, 4), unidad);
  const lineas: (Node | string)[] = ['Así lo entendí: ', b(componentes(comps, unidad))];
  if (rumbo) {
    lineas.push(' = ', b(`${largo}∠${T.coma(angulo!, 2)}°`));
    lineas.push(' = ', b(`${rumbo.a} ${T.coma(rumbo.grados, 2)}° ${rumbo.b} ${largo}`));
    lineas.push(nota(`${cuadrante}${alfa === null ? '' : ` (α = tan⁻¹|y/x| = ${T.coma(alfa, 2)}°)`}.`));
  } else lineas.push(' · ', b('el vector nulo'), ': no tiene dirección (el ángulo es «—», no 0°).');
  if (r.deHoja && texto.trim()) lineas.push(nota(`Lo leyó la hoja: «${texto}».`));
  for (const aviso of avisos) lineas.push(nota(aviso));
  if (nombreMalo) lineas.push(el('small', { class: 'is-err' }, nombreMalo));
  return lineas;
}
