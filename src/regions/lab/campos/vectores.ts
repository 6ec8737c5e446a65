import { el } from '../../../kits/dom';
import { COLORES_VEC } from '../colores';
import { leeVectores, type VectorCampo } from '../lee/lista';
import type { LabRegion } from '../region';
import type { CampoLab } from '../tipos';
import { type ApiFila, hazLista, nombreLibre } from './filas';
import { conIntro } from './intro';

const colorEn = (i: number): string => COLORES_VEC[i % COLORES_VEC.length]![0];

const caja = (value: string, nombre: string, extra: Record<string, string | number> = {}): HTMLInputElement =>
  conIntro(
    el('input', {
      type: 'text',
      class: 'torv-lab-in is-mono',
      value,
      'aria-label': nombre,
      spellcheck: 'false',
      autocomplete: 'off',
      ...extra,
    }),
  );

function fila(v: VectorCampo, i: number, api: ApiFila<VectorCampo>): HTMLElement {
  const nombre = caja(v.n, 'Nombre del vector', { maxlength: 8 });
  const x = caja(v.c[0], 'Componente x', { 'data-eje': 'x' });
  const y = caja(v.c[1], 'Componente y');
  const z = caja(v.c[2], 'Componente z', { placeholder: '0' });
  const elegido = COLORES_VEC.some(([token]) => token === v.k) ? v.k : colorEn(i);
  const color = el(
    'select',
    { class: 'torv-lab-sel', 'aria-label': 'Color del vector', value: elegido },
    COLORES_VEC.map(([value, texto]) => el('option', { value }, texto)),
  );
  const muestra = el('span', { class: 'torv-lab-muestra', 'aria-hidden': 'true' });
  const tine = (): void => muestra.style.setProperty('--pastilla', `var(--${color.value}, grey)`);
  tine();
  const cambia = (fin: boolean): void =>
    api.cambia({ n: nombre.value.trim(), c: [x.value.trim(), y.value.trim(), z.value.trim()], k: color.value }, fin);
  for (const campo of [nombre, x, y, z]) {
    campo.addEventListener('input', () => cambia(false));
    campo.addEventListener('change', () => cambia(true));
  }
  color.addEventListener('change', () => {
    tine();
    cambia(true);
  });
  const quitar = api.quitar('Quitar este vector', 'Quitar el vector');
  return el('div', { class: 'torv-lab-vector' }, nombre, x, y, z, el('span', null, muestra, color), quitar);
}

export const filaVectores = (lab: LabRegion, c: CampoLab): ReturnType<typeof hazLista> =>
  hazLista<VectorCampo>(lab, c, {
    lee: leeVectores,
    nueva: (lista) => ({ n: nombreLibre(lista.map((v) => v.n)), c: ['1', '1', ''], k: colorEn(lista.length) }),
    fila,
    cabeza: () =>
      el(
        'div',
        { class: 'torv-lab-vector es-cabeza', 'aria-hidden': 'true' },
        ['nombre', 'x', 'y', 'z', 'color', ''].map((t) => el('span', null, t)),
      ),
    anadir: { texto: 'Añadir vector', titulo: 'Añadir un vector a la lista' },
    primera: '[data-eje="x"]',
  });
