import { comoPropuesta, el } from '../../../kits/dom';
import { SimbolosCtikz } from '../../../math/circuito/simbolos-ctikz';
import { enlaza } from '../../base';
import { comoAngular } from '../omega';
import { copiaTex } from '../ordenes/tex';
import type { CircuitoRegion } from '../region';
import type { Herramienta } from '../tipos';
import { menuEcuaciones, menuPlantillas, menuResolver } from './menus';
import { boton, dibujo } from './piezas';

const HERRAMIENTAS: readonly { t: Herramienta; clase?: string; titulo: string }[] = [
  {
    t: 'sel',
    clase: 'fa-solid fa-arrow-pointer',
    titulo: 'Elegir y mover (V). Pulsa en un borne para sacar un cable; doble clic: editar',
  },
  {
    t: 'cable',
    titulo: 'Cable (C): de borne a borne, arrastrando o de clic en clic; la ruta sale sola (con Mayús, el codo a mano)',
  },
  { t: 'tierra', titulo: 'Tierra (referencia de 0 V): un clic en un punto' },
  { t: 'borrar', clase: 'fa-solid fa-eraser', titulo: 'Borrar (X): un clic sobre lo que se quiera quitar' },
];

const miniatura = (t: string): HTMLElement => dibujo(SimbolosCtikz.miniatura(t, { ancho: 22, alto: 18 }));

export interface Barra {
  el: HTMLElement;
  campoW: HTMLInputElement;
  /** Shows how the model and the tool stand. */
  alDia(): void;
}

export function construyeBarra(r: CircuitoRegion & { paletaAbierta: boolean; abrePaleta(on: boolean): void }): Barra {
  const herramientas = HERRAMIENTAS.map(({ t, clase, titulo }) => ({
    t,
    nodo: boton({ clase, titulo, imagen: clase ? undefined : miniatura(t), haz: () => r.eligeHerramienta(t) }),
  }));
  const piezas = boton({
    clase: 'fa-solid fa-shapes',
    titulo: 'Enseñar u ocultar la paleta de piezas',
    texto: 'Piezas',
    menor: true,
    haz: () => r.abrePaleta(!r.paletaAbierta),
  });
  const modo = el(
    'select',
    {
      title: 'Continua (CC) o alterna con fasores (CA)',
      'aria-label': 'Tipo de análisis',
      onchange: () => r.cambiaAnalisis({ modo: modo.value === 'ca' ? 'ca' : 'cc' }),
    },
    el('option', { value: 'cc' }, 'CC'),
    el('option', { value: 'ca' }, 'CA'),
  );
  const campoW = enlaza(
    r,
    el('input', {
      type: 'text',
      class: 'torv-cir-w',
      placeholder: 'ω',
      spellcheck: 'false',
      autocomplete: 'off',
      title:
        'Frecuencia angular en rad/s: un número («1000 rad/s»), una variable de la hoja («ω») o una cuenta («2·π·60 Hz»)',
      'aria-label': 'Frecuencia angular',
      onkeydown: (ev) => {
        if (ev.key === 'Enter' && !ev.isComposing) campoW.blur();
      },
    }),
    {
      texto: () => r.ahora.analisis.w,
      toma: (w) => ({ analisis: { ...r.modelo.analisis, w: comoAngular(w) } }),
    },
  );
  comoPropuesta(campoW);
  const omega = el('label', { class: 'torv-cir-omega' }, 'ω =', campoW);
  const ojo = boton({
    clase: 'fa-solid fa-eye',
    titulo: 'Ver u ocultar las tensiones y corrientes sobre el dibujo',
    haz: () => r.cambiaVista({ resultados: !r.modelo.vista.resultados }),
  });
  const barra = el(
    'div',
    { class: 'torv-cir-barra torv-no-imprime', role: 'toolbar', 'aria-label': 'Circuito' },
    el('span', { class: 'torv-grip', title: 'Esquema de circuito: por aquí se mueve' }),
    herramientas.map((h) => h.nodo),
    el('span', { class: 'torv-vsep' }),
    piezas,
    el('span', { class: 'torv-cir-hueco' }),
    boton({
      clase: 'fa-solid fa-book-open',
      titulo: 'Plantillas: los circuitos de las guías de nodos y mallas, para abrir y cambiar',
      haz: (b) => menuPlantillas(r, b),
    }),
    boton({
      clase: 'fa-solid fa-superscript',
      texto: 'Ecuaciones',
      titulo:
        'Ecuaciones: escribir en la hoja, debajo del circuito, las ecuaciones de nodos o de mallas con sus matrices (y el balance de potencia), como en las guías 9 y 10',
      haz: (b) => menuEcuaciones(r, b),
    }),
    boton({
      clase: 'fa-solid fa-square-root-variable',
      texto: 'Resolver',
      titulo:
        'Resolver en la hoja: las impedancias, la Z equivalente, las tensiones, corrientes y potencias de cada pieza, el diagrama fasorial, las gráficas v(t) e i(t) y la comprobación de Kirchhoff, todo junto o cada cosa sola',
      haz: (b) => menuResolver(r, b),
    }),
    modo,
    omega,
    ojo,
    boton({
      clase: 'fa-solid fa-copy',
      texto: 'TikZ',
      menor: true,
      titulo: 'Copiar el esquema en CircuiTikZ (LaTeX)',
      haz: () => void copiaTex(r, false),
    }),
  );
  return {
    el: barra,
    campoW,
    alDia() {
      const { analisis, vista } = r.modelo;
      for (const { t, nodo } of herramientas) nodo.setAttribute('aria-pressed', String(r.herramienta === t));
      piezas.setAttribute('aria-pressed', String(r.paletaAbierta));
      ojo.setAttribute('aria-pressed', String(vista.resultados));
      modo.value = analisis.modo;
      omega.hidden = analisis.modo === 'cc';
    },
  };
}
