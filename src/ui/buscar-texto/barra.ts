import { el, sinFoco } from '../../kits/dom';

const OPCIONES = [
  ['mayus', 'Aa', 'Distinguir mayúsculas y minúsculas'],
  ['palabra', 'ab|', 'Solo palabras completas'],
  ['sinTildes', 'á=a', 'Sin distinguir tildes: «fisica» encuentra «Física»'],
] as const;

export type Opcion = (typeof OPCIONES)[number][0];

export interface Acciones {
  busca(): void;
  mueve(paso: 1 | -1): void;
  opcion(clave: Opcion): void;
  reemplaza(): void;
  reemplazaTodo(): void;
  cierra(): void;
  /** The bar has another height. */
  crece(): void;
}

export interface Barra {
  el: HTMLElement;
  q: HTMLInputElement;
  por: HTMLInputElement;
  conReemplazo(on?: boolean): void;
  /** The match that the user is at, from 1, and how many there are; null while nothing is searched. */
  cuenta(lugar: [number, number] | null): void;
  opciones(valores: Partial<Record<Opcion, boolean>>): void;
}

const icono = (nombre: string, clase?: string): HTMLElement =>
  el('i', { class: ['fa-solid', nombre, clase], 'aria-hidden': 'true' });

const boton = (titulo: string, cara: HTMLElement | string, onclick: () => void, clase?: string): HTMLButtonElement =>
  el(
    'button',
    { type: 'button', class: ['torv-busca-btn', clase], title: titulo, aria: { label: titulo }, onclick },
    cara,
  );

const campo = (placeholder: string, label: string, oninput?: () => void): HTMLInputElement =>
  el('input', {
    type: 'text',
    class: 'torv-busca-q',
    placeholder,
    spellcheck: 'false',
    autocomplete: 'off',
    enterkeyhint: 'search',
    aria: { label },
    oninput,
  });

const accion = (texto: string, titulo: string, onclick: () => void): HTMLElement =>
  el('button', { type: 'button', class: 'torv-busca-accion', title: titulo, onclick }, texto);

/** The elements of the bar. */
export function creaBarra(hace: Acciones): Barra {
  const q = campo('Buscar en los textos…', 'Buscar', () => hace.busca());
  const por = campo('Reemplazar por…', 'Reemplazar por');
  const cuenta = el('span', { class: 'torv-busca-cuenta', role: 'status', aria: { live: 'polite' } });
  const interruptores = OPCIONES.map(([clave, cara, titulo]) => {
    return [clave, boton(titulo, cara, () => hace.opcion(clave), 'torv-busca-op')] as const;
  });
  const rep = el(
    'div',
    { class: 'torv-busca-fila torv-busca-rep', hidden: true },
    icono('fa-pen', 'torv-busca-lupa'),
    por,
    accion('Reemplazar', 'Reemplazar lo marcado y pasar al siguiente', () => hace.reemplaza()),
    accion('Todo', 'Reemplazar todas las apariciones (se deshace con un solo Ctrl+Z)', () => hace.reemplazaTodo()),
  );
  const conReemplazo = (on = rep.hidden): void => {
    rep.hidden = !on;
    flechas.ariaExpanded = String(on);
  };
  const flechas = boton('Mostrar u ocultar «Reemplazar» (Ctrl+H)', icono('fa-right-left'), () => {
    conReemplazo();
    hace.crece();
    (rep.hidden ? q : por).focus();
  });
  const barra = el(
    'div',
    { class: 'torv-busca', role: 'dialog', hidden: true, aria: { label: 'Buscar y reemplazar en los textos' } },
    el(
      'div',
      { class: 'torv-busca-fila' },
      icono('fa-magnifying-glass', 'torv-busca-lupa'),
      q,
      cuenta,
      boton('Anterior (Mayús+Intro)', icono('fa-chevron-up'), () => hace.mueve(-1)),
      boton('Siguiente (Intro)', icono('fa-chevron-down'), () => hace.mueve(1)),
      el(
        'span',
        { class: 'torv-busca-ops' },
        interruptores.map(([, b]) => b),
      ),
      flechas,
      boton('Cerrar (Esc)', icono('fa-xmark'), () => hace.cierra()),
    ),
    rep,
  );
  return {
    el: sinFoco(barra),
    q,
    por,
    conReemplazo,
    cuenta(lugar) {
      const nada = lugar?.[1] === 0;
      cuenta.textContent = nada ? 'sin resultados' : (lugar?.join(' de ') ?? '');
      cuenta.classList.toggle('is-nada', nada);
    },
    opciones(valores) {
      for (const [clave, b] of interruptores) {
        b.classList.toggle('is-on', valores[clave] === true);
        b.ariaPressed = String(valores[clave] === true);
      }
    },
  };
}
