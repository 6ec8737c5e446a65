import { el } from '../../../kits/dom';
import type { Columna, PlanDeColumnas } from '../../../math/vectores/tabla/columnas';
import { unidadDeNuevos } from '../plano/escala';
import { COL } from './columnas';
import type { CampoNuevo } from './escribe';
import type { TablaUI } from './tabla';

const CAMPOS: readonly Columna[] = ['nombre', 'x', 'y', 'z', 'unidad'];
const ETIQUETAS: Readonly<Record<CampoNuevo, string>> = {
  nombre: 'Nombre del vector nuevo',
  x: 'Componente x del vector nuevo',
  y: 'Componente y del vector nuevo',
  z: 'Componente z del vector nuevo',
  unidad: 'Unidad del vector nuevo',
};

export interface FilaNueva {
  el: HTMLElement;
  pinta(): void;
}

/** The last row: what is typed there becomes a vector. */
export function filaNueva(t: TablaUI, plan: PlanDeColumnas): FilaNueva {
  const cajas = new Map<CampoNuevo, HTMLInputElement>();
  const caja = (c: CampoNuevo): HTMLInputElement => {
    const nodo = el('input', {
      class: 'torv-lab-in',
      type: 'text',
      spellcheck: 'false',
      autocomplete: 'off',
      value: t.nuevo[c] ?? '',
      'aria-label': ETIQUETAS[c],
      dataset: { clave: `nuevo:${c}` },
      oninput: () => {
        t.nuevo[c] = nodo.value;
      },
    });
    cajas.set(c, nodo);
    return nodo;
  };
  const celda = (c: Columna): HTMLElement => {
    if (CAMPOS.includes(c)) return el('td', { class: `es-${c}` }, caja(c as CampoNuevo));
    if (c !== 'mod') return el('td');
    const crea = el(
      'button',
      {
        type: 'button',
        class: 'torv-btn is-sm is-tenue',
        title: 'Crear el vector con lo escrito en esta fila (o pulse Intro en una casilla)',
        onclick: () => void t.crea(),
      },
      '+ vector',
    );
    return el('td', { colspan: 2 }, crea);
  };
  const tr = el('tr', { class: 'torv-vt-nueva torv-util' }, plan.fila.filter((c) => c !== 'theta').map(celda));
  return {
    el: tr,
    pinta() {
      for (const [c, nodo] of cajas) {
        const error = t.error(`nuevo:${c}`);
        nodo.title = error || COL[c][1];
        if (error) nodo.setAttribute('aria-invalid', 'true');
        else nodo.removeAttribute('aria-invalid');
      }
      cajas.get('nombre')!.placeholder = t.r.nombreNuevo();
      cajas.get('unidad')!.placeholder = unidadDeNuevos(t.r);
    },
  };
}
