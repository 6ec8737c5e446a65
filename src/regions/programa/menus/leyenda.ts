import { el, type Hijo } from '../../../kits/dom';
import type { ProgramaRegion } from '../region';
import { flota } from './flota';

const ANCHO = 360;

const b = (texto: string): HTMLElement => el('b', null, texto);
const tecla = (texto: string): HTMLElement => el('kbd', { class: 'torv-tecla' }, texto);

const COLORES: readonly [color: string, palabras: string, dice: string][] = [
  ['violeta', 'si / si no', 'decidir por una condición'],
  ['cobre', 'según', 'elegir por un valor (match/switch)'],
  ['cobalto', 'para · para cada', 'repetir contando o recorriendo'],
  ['verde', 'mientras · repetir', 'repetir hasta que algo pase'],
  ['rojo', 'devolver · romper', 'terminar o salir'],
  ['gris', 'mostrar · nota', 'enseñar o comentar'],
  ['funcion', 'función', 'una función auxiliar'],
];

const parte = (titulo: string, ...hijos: Hijo[]): HTMLElement =>
  el('section', null, el('h3', { class: 'torv-popover-titulo' }, titulo), hijos);

/** What the colours mean, the keys, and how texts and functions are written. */
export function leyenda(r: ProgramaRegion, ancla: HTMLElement): void {
  const caja = el(
    'div',
    { class: 'torv-popover torv-pr-leyenda', role: 'dialog', 'aria-label': 'Cómo se usa', tabindex: -1 },
    parte(
      'Los colores',
      el(
        'dl',
        null,
        COLORES.map(([color, palabras, dice]) => [
          el('dt', { class: `torv-pb-color es-${color}` }, palabras),
          el('dd', null, dice),
        ]),
      ),
    ),
    parte(
      'Atajos',
      el(
        'p',
        null,
        tecla('Intro'),
        ' renglón nuevo · ',
        tecla('Retroceso'),
        ' en un renglón vacío lo quita · ',
        b('si'),
        ', ',
        b('para'),
        ', ',
        b('veces'),
        ', ',
        b('según'),
        '… + ',
        tecla('Tab'),
        ' crea el bloque · ',
        tecla('"'),
        ' abre y cierra un texto.',
      ),
    ),
    parte(
      'Textos',
      el(
        'p',
        null,
        b('nombre := "Ana"'),
        ' guarda un texto · ',
        b('mostrar "Hola, {nombre}"'),
        ' pone el valor entre llaves · al comparar no cuentan las mayúsculas ni las tildes ("Lunes" = "lunes"). Con un texto no se hacen cuentas.',
      ),
    ),
    parte(
      'Funciones',
      el(
        'p',
        null,
        'Parámetros como en Python: ',
        b('x, n = 2, *datos, **opciones'),
        '. En la hoja: ',
        b('f(3)'),
        ', ',
        b('f(3, n = 5)'),
        ', ',
        b('f()'),
        '.',
      ),
    ),
  );
  flota(r, ancla, caja, ANCHO);
  caja.focus({ preventScroll: true });
}
