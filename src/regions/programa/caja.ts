import { enfocaCampo, inserta } from '../../kits/campo';
import { el, sinFoco } from '../../kits/dom';
import { Programa } from '../../math/programa/bloques';
import { icono } from '../base/piezas';
import { asa } from './arrastra';
import { abreOCierraTexto } from './comillas';
import { anade, trasElFoco } from './edita';
import { MENU } from './palabras';
import { pega } from './pegado';
import type { ProgramaRegion } from './region';
import type { CampoBloque } from './tipos';

/** With its gap to the program, on the paper. */
const ANCHO = 166;
/** Room for the bar of the chosen region, on the screen. */
const BARRA = 52;

type Boton = (typeof Programa.BOTONES)[keyof typeof Programa.BOTONES][number];

/** The buttons of all that a field is for, each label once. */
function botonesDe({ papeles }: CampoBloque): Boton[] {
  const orden = ['cond', 'linea', 'valor', 'caso', 'rango', 'texto'] as const;
  const todos = orden.filter((p) => papeles.includes(p)).flatMap((p) => [...Programa.BOTONES[p]]);
  return todos.filter(([rotulo], i) => todos.findIndex((b) => b[0] === rotulo) === i);
}

function escribe(campo: CampoBloque, latex: string | null): void {
  const { mf } = campo.perezoso;
  enfocaCampo(mf);
  if (latex === null) abreOCierraTexto(mf, () => campo.toma());
  else if (inserta(mf, latex)) campo.toma();
  // a field that has just been made takes nothing until it stands
  else mf.addEventListener('mount', () => setTimeout(() => inserta(mf, latex) && campo.toma()), { once: true });
}

function signos(campo: CampoBloque): HTMLElement[] {
  let antes = '';
  return botonesDe(campo).flatMap(([rotulo, latex, title, grupo]) => {
    const boton = el(
      'button',
      { type: 'button', title, 'aria-label': title, tabindex: -1, onclick: () => escribe(campo, latex) },
      rotulo,
    );
    const raya = antes && antes !== grupo ? [el('span', { class: 'torv-vsep' })] : [];
    antes = grupo;
    return [...raya, boton];
  });
}

/** Stands beside the program while somebody works on it: the blocks to drag into it, and the signs of the field. */
export class Caja {
  readonly el: HTMLElement;
  private readonly caja: HTMLElement;
  private readonly signos = el('div', { class: 'torv-pr-signos', role: 'group', 'aria-label': 'Signos', hidden: true });
  private campo: CampoBloque | null = null;
  /** Of the program on the screen, when its side was chosen. */
  private ancho = 0;

  constructor(r: ProgramaRegion) {
    const bloques = MENU.map(({ tipo, nombre, dice }) =>
      asa(
        r,
        { tipo },
        el(
          'button',
          {
            type: 'button',
            class: `torv-pr-bloque torv-pb-color es-${Programa.TIPOS[tipo].color}`,
            title: `${dice}. Arrástralo a su sitio, o púlsalo para ponerlo donde escribes`,
            onclick: () => anade(r, tipo, trasElFoco(r)),
          },
          icono(Programa.TIPOS[tipo].icono),
          nombre ?? Programa.TIPOS[tipo].nombre,
        ),
      ),
    );
    this.caja = sinFoco(
      el(
        'div',
        { class: 'torv-pr-caja torv-interactive', role: 'toolbar', 'aria-label': 'Bloques' },
        el('div', { class: 'torv-pr-bloques' }, bloques),
        this.signos,
      ),
    );
    this.el = el('div', { class: 'torv-pr-orilla torv-no-imprime' }, this.caja);
  }

  /** Goes to the side of the program that has room for it. */
  coloca(region: HTMLElement): void {
    const vista = region.closest('.torv-canvas')?.getBoundingClientRect();
    if (!vista) return;
    const { left, right, width } = region.getBoundingClientRect();
    this.ancho = width;
    const hueco = (ANCHO * width) / region.offsetWidth;
    const derecha = right + hueco < vista.right;
    const izquierda = !derecha && left - hueco > vista.left;
    this.el.classList.toggle('es-izquierda', izquierda);
    const abajo = !derecha && !izquierda;
    this.el.classList.toggle('es-abajo', abajo);
    this.caja.classList.toggle('torv-tapa-pie', abajo);
    this.pega(region);
  }

  /** The sheet was scrolled, or came nearer. */
  sigueVista(region: HTMLElement): void {
    if (region.getBoundingClientRect().width === this.ancho) this.pega(region);
    else this.coloca(region);
  }

  private pega(region: HTMLElement): void {
    const abajo = this.el.classList.contains('es-abajo');
    // the sheet's own bar lies there until somebody writes
    const conBarra = abajo && !region.classList.contains('is-editing');
    pega(this.caja, { desde: 0, aire: conBarra ? BARRA : 8, abajo });
  }

  /** Shows the signs of the field in which somebody writes. */
  sigue(campo: CampoBloque | null): void {
    if (campo === this.campo) return;
    this.campo = campo;
    this.signos.hidden = !campo;
    this.signos.replaceChildren(...(campo ? signos(campo) : []));
  }
}
