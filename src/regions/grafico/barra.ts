import { el } from '../../kits/dom';
import { type Tendencia, TIPOS, type TipoGrafico } from '../../math/hojacalc/grafico/tipos';
import { boton, icono } from '../base/piezas';

export interface Mandos {
  tipo(tipo: TipoGrafico): void;
  tendencia(tendencia: Tendencia): void;
  reproduce(): void;
  titulo(): void;
  leyenda(): void;
  datos(): void;
}

export interface Pantalla {
  tipo: HTMLSelectElement;
  tendencia: HTMLSelectElement;
  rango: HTMLElement;
  play: HTMLButtonElement;
  lienzo: HTMLElement;
  pie: HTMLElement;
}

const TENDENCIAS: readonly (readonly [Tendencia, string])[] = [
  ['', 'sin tendencia'],
  ['lineal', 'tendencia lineal'],
  ['cuadratica', 'tendencia cuadrática'],
];

/** A list that keeps its presses and keys to itself. */
function lista(
  titulo: string,
  ayuda: string,
  opciones: readonly (readonly [string, string])[],
  elige: (v: string) => void,
) {
  const nodo = el(
    'select',
    {
      title: ayuda,
      'aria-label': titulo,
      onpointerdown: (ev) => ev.stopPropagation(),
      onkeydown: (ev) => ev.stopPropagation(),
      onchange: () => elige(nodo.value),
    },
    opciones.map(([value, texto]) => el('option', { value }, texto)),
  );
  return nodo;
}

export function construye(body: HTMLElement, m: Mandos): Pantalla {
  const tipo = lista(
    'Tipo de gráfico',
    'Tipo de gráfico',
    TIPOS.map(({ id, nombre }) => [id, nombre]),
    (v) => m.tipo(v as TipoGrafico),
  );
  const tendencia = lista('Línea de tendencia', 'Línea de tendencia (con su ecuación y R²)', TENDENCIAS, (v) =>
    m.tendencia(v as Tendencia),
  );
  const rango = el('span', { class: 'torv-gr-rango' });
  const play = boton(
    'fa-solid fa-play',
    'Reproducir: los datos aparecen uno a uno (como si se fueran midiendo)',
    m.reproduce,
  );
  const lienzo = el('div', { class: 'torv-gr-lienzo' });
  const pie = el('div', { class: 'torv-gr-pie torv-no-imprime' });
  body.append(
    el(
      'div',
      { class: 'torv-gr-barra torv-no-imprime' },
      icono('fa-solid fa-chart-column'),
      tipo,
      tendencia,
      rango,
      el('span', { class: 'torv-gr-hueco' }),
      play,
      boton('fa-solid fa-heading', 'Título del gráfico', m.titulo),
      boton('fa-solid fa-list-ul', 'Mostrar u ocultar la leyenda', m.leyenda),
      boton('fa-solid fa-table', 'Ir a los datos (la hoja de cálculo, con el rango elegido)', m.datos),
    ),
    lienzo,
    pie,
  );
  return { tipo, tendencia, rango, play, lienzo, pie };
}
