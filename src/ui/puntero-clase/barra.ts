import type { ModoPuntero } from '../../core/ajenos';
import { el, icono, sinFoco } from '../../kits/dom';
import { COLORES, type Grosor } from './trazos';

/** What the bar shows, and what its buttons do. */
export interface Mandos {
  readonly modo: ModoPuntero | null;
  readonly color: string;
  readonly grosor: Grosor;
  activa(modo: ModoPuntero): void;
  ponColor(id: string): void;
  ponGrosor(grosor: Grosor): void;
  apaga(): void;
}

const OTRO: Record<Grosor, Grosor> = { fino: 'grueso', grueso: 'fino' };
export const otroGrosor = (g: Grosor): Grosor => OTRO[g];

const ROTULO: Record<Grosor, string> = {
  fino: 'Trazo fino: pasar a grueso (G)',
  grueso: 'Trazo grueso: pasar a fino (G)',
};

const nombra = (boton: HTMLElement, nombre: string): void => {
  boton.title = nombre;
  boton.setAttribute('aria-label', nombre);
};

const alterna = (boton: HTMLElement, si: boolean): void => boton.setAttribute('aria-pressed', String(si));

export interface Pastilla {
  el: HTMLElement;
  pinta(): void;
  /** Draws the eye to the way out. */
  avisa(): void;
}

/** The small bar at the top of the window. */
export function creaPastilla(mandos: Mandos): Pastilla {
  const boton = (clase: string, nombre: string, hace: () => void, ...dentro: (Node | string)[]): HTMLButtonElement => {
    const b = el('button', { type: 'button', class: clase, onclick: hace }, ...dentro);
    nombra(b, nombre);
    return b;
  };
  const conRotulo = (dibujo: string, rotulo: string, nombre: string, hace: () => void): HTMLButtonElement =>
    boton('torv-btn is-tenue', nombre, hace, icono(`fa-solid ${dibujo}`), el('span', null, rotulo));

  const modos: Record<ModoPuntero, HTMLButtonElement> = {
    laser: conRotulo('fa-wand-magic-sparkles', 'Láser', 'Puntero láser (L): una estela roja que se apaga sola', () =>
      mandos.activa('laser'),
    ),
    resaltador: conRotulo(
      'fa-highlighter',
      'Resaltador',
      'Resaltador (M): trazos de color que se borran solos en unos segundos',
      () => mandos.activa('resaltador'),
    ),
  };
  const colores = COLORES.map(({ id, nombre, hex }, i) => {
    const muestra = el('i', { class: 'torv-puntero-color', style: { background: hex } });
    return { id, b: boton('torv-ibtn', `${nombre} (${i + 1})`, () => mandos.ponColor(id), muestra) };
  });
  const ancho = boton(
    'torv-ibtn',
    '',
    () => mandos.ponGrosor(otroGrosor(mandos.grosor)),
    el('i', { class: 'torv-puntero-ancho' }),
  );
  const grupo = el(
    'div',
    { class: 'torv-puntero-colores', role: 'group', 'aria-label': 'Color del resaltador' },
    colores.map(({ b }) => b),
    ancho,
  );
  const fuera = conRotulo('fa-xmark', 'Apagar', 'Apagar el puntero de clase (Esc)', () => mandos.apaga());
  const barra = el(
    'div',
    { class: 'torv-barra torv-puntero', role: 'toolbar', 'aria-label': 'Puntero de clase' },
    modos.laser,
    modos.resaltador,
    grupo,
    el('span', { class: 'torv-vsep' }),
    fuera,
  );
  // Nothing of the page below hears of it: neither the sheet nor what closes with a press elsewhere.
  for (const tipo of ['pointerdown', 'click'] as const) barra.addEventListener(tipo, (ev) => ev.stopPropagation());

  return {
    el: sinFoco(barra),
    pinta() {
      for (const [modo, b] of Object.entries(modos)) alterna(b, modo === mandos.modo);
      grupo.hidden = mandos.modo !== 'resaltador';
      for (const { id, b } of colores) alterna(b, id === mandos.color);
      nombra(ancho, ROTULO[mandos.grosor]);
      ancho.classList.toggle('es-fino', mandos.grosor === 'fino');
    },
    avisa() {
      fuera.classList.remove('es-aviso');
      // restarts it while it is playing
      void fuera.offsetWidth;
      fuera.classList.add('es-aviso');
    },
  };
}
