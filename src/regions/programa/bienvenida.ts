import { el } from '../../kits/dom';
import { icono } from '../base/piezas';
import type { ProgramaRegion } from './region';

const negrita = (texto: string): HTMLElement => el('b', null, texto);

const PALABRAS = ['si', 'para', 'mientras', 'veces', 'según'];

/** What an empty program offers. */
export const bienvenida = (r: ProgramaRegion): HTMLElement =>
  el(
    'div',
    { class: 'torv-pr-bienvenida torv-no-imprime' },
    el('p', { class: 'torv-pr-pregunta' }, '¿Qué quieres que haga tu programa?'),
    el(
      'div',
      { class: 'torv-pr-empieza' },
      el(
        'button',
        {
          type: 'button',
          class: 'torv-btn is-primary',
          title: 'Elige qué quieres hacer y rellena lo mínimo',
          onclick: () => r.abreAsistente(),
        },
        icono('fa-solid fa-wand-magic-sparkles'),
        ' Asistente',
      ),
      el(
        'button',
        { type: 'button', class: 'torv-btn', title: 'Programas ya hechos, por áreas', onclick: () => r.abreEjemplos() },
        icono('fa-solid fa-book-open'),
        ' Ejemplos',
      ),
    ),
    el(
      'p',
      { class: 'torv-pr-pista' },
      'o escribe en el renglón de abajo: una fórmula (',
      negrita('S := 0'),
      '), o una palabra — ',
      PALABRAS.flatMap((p, i) => [i > 0 && ', ', negrita(p)]),
      '… — y pulsa ',
      el('kbd', { class: 'torv-tecla' }, 'Tab'),
      '.',
    ),
  );

/** Just placed: nothing written in it and no name. */
export const estaVacio = ({ nombre, cuerpo }: ProgramaRegion['prog']): boolean =>
  !nombre && cuerpo.length === 1 && cuerpo[0]!.t === 'linea' && !cuerpo[0]!.txt.trim();
