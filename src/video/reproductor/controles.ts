/*
 * Builds the elements of the video player and ties their clicks to a set of commands; it holds no
 * state of the film. The player hands in the scenes, the length and its commands, and gets back
 * the elements that it will change later. It uses rotula again whenever a button takes another
 * icon or name. Keys, dragging along the time line and the current values of that line are added
 * by the player.
 */
import { coma } from '../../core/comun/texto';
import { VIDEO_PARTES } from '../../datos/partes-video';
import { el, icono } from '../../kits/dom';
import type { EscenaLinea } from '../tipos';

/** What the buttons do. */
export interface Mandos {
  alterna(): void;
  /**
   * Chapters to move by, not seconds; the buttons here ask for -1 and 1.
   */
  salta(pasos: number): void;
  busca(t: number): void;
  capitulo(i: number): void;
  voz(): void;
  cc(): void;
  velocidad(vel: number): void;
  minimiza(): void;
  colapsa(): void;
  pantalla(): void;
  lista(): void;
  cierra(): void;
}

/**
 * Buttons that stay as they were built, such as those for the neighbouring chapters, are left out.
 */
export interface Piezas {
  raiz: HTMLElement;
  vt: HTMLElement;
  grande: HTMLElement;
  lienzo: HTMLCanvasElement;
  cc: HTMLElement;
  capitulo: HTMLElement;
  capitulos: HTMLElement;
  tiempo: HTMLElement;
  linea: HTMLElement;
  relleno: HTMLElement;
  juega: HTMLButtonElement;
  enorme: HTMLButtonElement;
  voz: HTMLButtonElement;
  subtitulos: HTMLButtonElement;
  min: HTMLButtonElement;
  colapsar: HTMLButtonElement;
  verCaps: HTMLButtonElement;
}

const VELOCIDADES = [0.75, 1, 1.25, 1.5, 2];

/** Gives a button another icon and name. */
export function rotula(b: HTMLElement, nombre: string, rotulo: string, titulo = rotulo): void {
  // The icon is replaced, not added, so a button can be given a new one again and again. titulo is
  // a longer hint for the mouse; the accessible name stays rotulo.
  b.replaceChildren(icono(`fa-solid fa-${nombre}`));
  b.title = titulo;
  b.setAttribute('aria-label', rotulo);
}

function boton(nombre: string, rotulo: string, clase: string, onclick: () => void): HTMLButtonElement {
  const b = el('button', { type: 'button', class: `vt-boton ${clase}`, onclick });
  rotula(b, nombre, rotulo);
  return b;
}

/** The chapters under the names of their parts. */
function listaDe(escenas: readonly EscenaLinea[], m: Mandos): HTMLElement {
  // First scene of the current part. Scenes are matched to parts by count and order, not by name:
  // after a first part with 3 chapters the next one starts at scene 3, shown as number 4.
  let n = 0;
  const grupos = VIDEO_PARTES.map(({ nombre, capitulos }) => {
    const suyos = escenas.slice(n, n + capitulos.length).map((escena, j) => {
      // Fixed here, because n has moved on by the time of a click.
      const i = n + j;
      return el(
        'button',
        { type: 'button', class: 'vt-cap', dataset: { cap: i }, onclick: () => m.capitulo(i) },
        el('span', { class: 'vt-cap-n' }, i + 1),
        escena.ch,
      );
    });
    n += capitulos.length;
    // A part whose scenes are missing gives false in place of a heading without buttons.
    return suyos.length > 0 && [el('h3', null, nombre), suyos];
  });
  return el('nav', { class: 'vt-capitulos', 'aria-label': 'Capítulos' }, grupos);
}

/** Builds the player, once. */
export function construyePiezas(escenas: readonly EscenaLinea[], total: number, m: Mandos): Piezas {
  // The commands are handed over without their object, so they must not depend on this.
  const lienzo = el('canvas', { class: 'vt-lienzo', onclick: m.alterna });
  const cc = el('p', { class: 'vt-cc' });
  const capitulo = el('strong', { class: 'vt-capitulo' });
  const capitulos = listaDe(escenas, m);
  const tiempo = el('span', { class: 'vt-tiempo' });
  const relleno = el('i', { class: 'vt-relleno' });
  const linea = el(
    'div',
    {
      class: 'vt-linea',
      role: 'slider',
      tabindex: 0,
      'aria-label': 'Momento del video',
      'aria-valuemin': 0,
      'aria-valuemax': Math.round(total),
    },
    relleno,
  );
  const juega = boton('play', 'Reproducir', 'vt-juega', m.alterna);
  const enorme = boton('play', 'Reproducir el video', 'vt-enorme', m.alterna);
  const voz = boton('volume-high', 'Voz', 'vt-voz', m.voz);
  const subtitulos = boton('closed-captioning', 'Subtítulos', 'vt-sub', m.cc);
  // The player names this button and the next one whenever it changes its form, which it also does
  // on opening.
  const min = boton('compress', '', 'vt-min', m.minimiza);
  const colapsar = boton('chevron-down', '', 'vt-colapsar', m.colapsa);
  const verCaps = boton('list-ul', 'Lista de capítulos', 'vt-ver-caps', m.lista);
  const velocidad = el(
    'select',
    {
      class: 'vt-vel',
      'aria-label': 'Velocidad',
      title: 'Velocidad',
      value: '1',
      onchange: (ev) => m.velocidad(Number((ev.currentTarget as HTMLSelectElement).value)),
    },
    VELOCIDADES.map((v) => el('option', { value: v }, `${coma(String(v))}×`)),
  );
  const barra = el(
    'div',
    { class: 'vt-barra' },
    juega,
    boton('backward-step', 'Capítulo anterior (Re Pág)', 'vt-extra', () => m.salta(-1)),
    boton('forward-step', 'Capítulo siguiente (Av Pág)', 'vt-extra', () => m.salta(1)),
    tiempo,
    el('span', { class: 'vt-hueco' }),
    voz,
    subtitulos,
    velocidad,
    verCaps,
    boton('expand', 'Pantalla completa', 'vt-extra vt-pantalla', m.pantalla),
  );
  const cabeza = el(
    'header',
    { class: 'vt-cabeza' },
    capitulo,
    colapsar,
    min,
    boton('xmark', 'Cerrar el video', 'vt-cierra', m.cierra),
  );
  const cuadro = el('div', { class: 'vt-cuadro' }, lienzo, enorme);
  // The negative tabindex lets the player put the focus here by code, without making it a stop for
  // the Tab key.
  const grande = el('div', { class: 'vt-grande', tabindex: -1 }, cabeza, cuadro, cc, linea, barra);
  const vt = el('div', { class: 'vt', role: 'dialog', 'aria-label': 'Video tutorial' }, grande, capitulos);
  const raiz = el('div', { class: 'vt-raiz', hidden: true }, el('div', { class: 'vt-velo' }), vt);
  return {
    raiz,
    vt,
    grande,
    lienzo,
    cc,
    capitulo,
    capitulos,
    tiempo,
    linea,
    relleno,
    juega,
    enorme,
    voz,
    subtitulos,
    min,
    colapsar,
    verCaps,
  };
}
