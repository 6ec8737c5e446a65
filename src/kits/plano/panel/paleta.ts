import { hexDe, rgbaDe } from '../../color';
import { el } from '../../dom';
import { eleccion, hayCambio } from '../../paleta';
import { pide, temaDe } from '../ciclo';
import type { Estilo, ObjetoPlano } from '../tipos';
import { estiloEn, objetoDe, type Vivo } from '../vivo';
import { controles } from './controles';
import { candidatosPaleta, type EntradaPaleta } from './entradas';

export interface Paleta {
  el: HTMLElement;
  abierta(): boolean;
  muestra(si: boolean): void;
  /** Builds it again for the objects and the selection as they are, when it is open. */
  pinta(): void;
}

const copia = (e: Partial<Estilo>): Partial<Estilo> => ({ ...e });

/** Everything that is seen of an object, as a choice of the user's. */
function enteroDe(p: Vivo, o: ObjetoPlano): Partial<Estilo> {
  const e = estiloEn(p, o);
  // The outline of an area has a width of its own, which one key keeps.
  return o.tipo === 'area' ? { ...e, grosor: e.grosorArea } : e;
}

/** Changes one thing for a whole group. */
function aplica<K extends keyof Estilo>(p: Vivo, entrada: EntradaPaleta, clave: K, valor: Estilo[K]): void {
  const elegido = objetoDe(p, p.sel);
  for (const id of entrada.ids) {
    const o = objetoDe(p, id) ?? elegido;
    if (o) p.estilos.set(id, { ...enteroDe(p, o), ...p.estilos.get(id), [clave]: valor });
  }
  pide(p);
  const id = p.sel ?? entrada.id;
  p.cfg.onStyle?.(id, copia(p.estilos.get(id) ?? {}), [...entrada.ids]);
}

function original(p: Vivo, entrada: EntradaPaleta): void {
  for (const id of entrada.ids) p.estilos.delete(id);
  pide(p);
  p.cfg.onStyle?.(p.sel ?? entrada.id, null, [...entrada.ids]);
}

export function hacePaleta(p: Vivo): Paleta {
  const caja = el('div', { class: 'ggl-pal', role: 'group', aria: { label: 'Colores y trazos' }, hidden: true });

  const elige = (entradas: EntradaPaleta[], actual: EntradaPaleta): HTMLElement => {
    const ficha = { rotulo: 'Objeto', titulo: 'Qué objeto del dibujo se está estilizando', clase: 'ggl-sel' };
    const opciones = entradas.map((e) => [e.id, e.nombre] as const);
    return eleccion({ ...ficha, opciones }, actual.id, (id) => {
      p.sel = id;
      pide(p);
      pinta();
      caja.querySelector<HTMLElement>('.ggl-sel')?.focus();
    });
  };

  // In a small plane the palette lies over the button that opened it.
  const cierra = (): HTMLElement =>
    el(
      'button',
      {
        type: 'button',
        class: 'ggl-b ggl-cierra',
        title: 'Cerrar',
        'aria-label': 'Cerrar',
        onclick: () => muestra(false),
      },
      el('i', { class: 'fa-solid fa-xmark', 'aria-hidden': 'true' }),
    );

  const cambia = hayCambio();
  const estado = (): unknown => {
    const o = objetoDe(p, p.sel);
    return [candidatosPaleta(p.objs), p.sel, o && estiloEn(p, o)];
  };

  const pinta = (): void => {
    if (caja.hidden) return;
    const entradas = candidatosPaleta(p.objs);
    const actual = entradas.find(({ ids }) => p.sel !== null && ids.includes(p.sel)) ?? entradas[0];
    if (!actual) {
      cambia(null);
      caja.replaceChildren(cierra(), el('p', { class: 'ggl-vacio' }, 'No hay objetos que estilizar'));
      return;
    }
    if (p.sel === null || !actual.ids.includes(p.sel)) {
      p.sel = actual.id;
      pide(p);
    }
    if (!cambia(estado())) return;
    const e = estiloEn(p, objetoDe(p, p.sel)!);
    const rgba = rgbaDe(temaDe(p).tinta(e.color)) ?? [0, 0, 0];
    const propio = actual.tipo === 'area' ? { ...e, grosor: e.grosorArea } : e;
    const devuelve = el(
      'button',
      {
        ...{ type: 'button', class: 'torv-btn is-sm ggl-deshacer-est' },
        title: 'Devolver este objeto al color y al trazo que le puso el laboratorio',
      },
      'Estilo original',
    );
    devuelve.addEventListener('click', () => {
      original(p, actual);
      pinta();
      caja.querySelector<HTMLElement>('.ggl-deshacer-est')?.focus();
    });
    caja.replaceChildren(
      cierra(),
      elige(entradas, actual),
      ...controles(actual, propio, hexDe(rgba.slice(0, 3)), (clave, valor) => {
        aplica(p, actual, clave, valor);
        // The control that was moved shows it already.
        cambia(estado());
      }),
      devuelve,
    );
  };

  const muestra = (si: boolean): void => {
    const dentro = caja.contains(document.activeElement);
    caja.hidden = !si;
    if (si) pinta();
    else {
      cambia(null);
      caja.replaceChildren();
    }
    if (!si && dentro) p.canvas.focus({ preventScroll: true });
    p.sincroniza();
  };
  p.vida.en(caja, 'keydown', (ev) => {
    if (ev.key !== 'Escape') return;
    ev.stopPropagation();
    muestra(false);
  });

  return { el: caja, pinta, abierta: () => !caja.hidden, muestra };
}
