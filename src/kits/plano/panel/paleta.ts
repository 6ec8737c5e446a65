import { hexDe, rgbaDe } from '../../color';
import { el } from '../../dom';
import { hacePaleta, type Paleta } from '../../paleta/caja';
import { pide, temaDe } from '../ciclo';
import type { Estilo, ObjetoPlano } from '../tipos';
import { estiloEn, objetoDe, type Vivo } from '../vivo';
import { controles } from './controles';
import { candidatosPaleta, type EntradaPaleta } from './entradas';

/** Everything that is seen of an object, as a choice of the user's. */
function enteroDe(p: Vivo, o: ObjetoPlano): Estilo {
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
}

function avisa(p: Vivo, { id, ids }: EntradaPaleta): void {
  pide(p);
  const suyo = p.sel ?? id;
  const estilo = p.estilos.get(suyo);
  p.cfg.onStyle?.(suyo, estilo ? { ...estilo } : null, [...ids]);
}

function original(p: Vivo, entrada: EntradaPaleta): void {
  for (const id of entrada.ids) p.estilos.delete(id);
  avisa(p, entrada);
}

function losControles(p: Vivo, entrada: EntradaPaleta, hecho: () => void): HTMLElement[] {
  const o = objetoDe(p, p.sel)!;
  const { color } = estiloEn(p, o);
  const rgba = rgbaDe(temaDe(p).tinta(color)) ?? [0, 0, 0];
  return controles(entrada, enteroDe(p, o), hexDe(rgba.slice(0, 3)), (clave, valor) => {
    aplica(p, entrada, clave, valor);
    hecho();
    avisa(p, entrada);
  });
}

export function conPaleta(p: Vivo): Paleta {
  // In a small plane the palette lies over the button that opened it.
  const cierra = el(
    'button',
    {
      ...{ type: 'button', class: 'ggl-b ggl-cierra', title: 'Cerrar', 'aria-label': 'Cerrar' },
      onclick: () => p.muestraPaleta(false),
    },
    el('i', { class: 'fa-solid fa-xmark', 'aria-hidden': 'true' }),
  );
  return hacePaleta(p, {
    clase: 'ggl-pal',
    titulo: 'Qué objeto del dibujo se está estilizando',
    clases: { cual: 'ggl-sel', original: 'ggl-deshacer-est' },
    cabeza: [cierra],
    entradas: () => candidatosPaleta(p.objs),
    estilo: () => {
      const o = objetoDe(p, p.sel);
      // Its width stands in `grosor` already.
      return o && { ...enteroDe(p, o), grosorArea: null };
    },
    controles: (entrada, hecho) => losControles(p, entrada, hecho),
    original: (entrada) => original(p, entrada),
    pide: () => pide(p),
  });
}
