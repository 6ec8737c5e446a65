/*
 * Shows the formula catalogue as tabs, families and a grid of cards, and hands the LaTeX of a
 * pressed card to its owner. The open tab, the family chosen in each tab and the text of the
 * search are the whole state; handlers change one of them and call pinta, which derives the rest.
 * Keys come in through tecla, because the owner of the dialog listens for them.
 */
import { NombresSimbolos } from '../../datos/simbolos';
import { el, sinFoco } from '../../kits/dom';
import { pistaHuecos } from '../huecos';
import { cara } from '../paneles/cara';
import { camina, enTurno } from '../ribbon/vecino';
import { busca, type Familia, familiasDe, lasSuyasPrimero, type Pestana, type Tarjeta } from './busca';

const PESTANAS: readonly (readonly [Pestana, string])[] = [
  ['plantillas', 'Plantillas'],
  ['simbolos', 'Símbolos'],
  ['formulas', 'Fórmulas'],
];

/**
 * Only the selected tab of a row can be reached with Tab; the arrows lead to the others.
 */
const seleccionado = (boton: HTMLElement, si: boolean): void => {
  boton.ariaSelected = String(si);
  boton.classList.toggle('is-on', si);
  boton.tabIndex = si ? 0 : -1;
};

/** Arrows, Home and End walk through a row of tabs, and each press shows its tab. */
function flechas(ev: KeyboardEvent, destino: Element): boolean {
  const fila = destino.closest('[role=tablist]');
  const tabs = [...(fila?.querySelectorAll<HTMLElement>('[role=tab]') ?? [])];
  const i = tabs.indexOf(destino as HTMLElement);
  const pasos: Record<string, number> = { ArrowRight: i + 1, ArrowLeft: i - 1, Home: 0, End: tabs.length - 1 };
  const paso = pasos[ev.key];
  // A target outside a tab row gives -1, which also keeps an empty row from reaching the modulo
  // below.
  if (i < 0 || paso === undefined) return false;
  // Both ends wrap round. With three tabs, left from the first gives (-1 + 3) % 3 = 2, and right
  // from the last gives (3 + 3) % 3 = 0.
  const n = (paso + tabs.length) % tabs.length;
  tabs[n]!.click();
  // a press paints the families anew
  fila!.querySelectorAll<HTMLElement>('[role=tab]')[n]?.focus();
  return true;
}

/** In a field of buttons the arrows lead on, and Tab goes past it. */
export function enRejilla(ev: KeyboardEvent, rejilla: HTMLElement): boolean {
  const destino = ev.target;
  if (!(destino instanceof HTMLElement) || destino === rejilla || !rejilla.contains(destino)) return false;
  if (!camina(rejilla, destino, ev.key)) return false;
  // Has to follow camina, since it reads which button holds the focus after the step.
  enTurno(rejilla, document.activeElement as HTMLElement);
  return true;
}

/** Only the first of a field of buttons is reached with Tab. */
export function unaParada(botones: HTMLElement[]): HTMLElement[] {
  // Changes the buttons in place and returns the same array; an empty list passes through. Each
  // painting calls it on new cards, so the stop is back on the first.
  for (const [i, b] of botones.entries()) b.tabIndex = i === 0 ? 0 : -1;
  return botones;
}

export interface Paleta {
  el: HTMLElement;
  /** Inside a dialog nothing hears its own keys: the dialog's owner hands them over. True when the key was taken. */
  tecla(ev: KeyboardEvent): boolean;
}

/** The catalogue in tabs, with its search. */
export function creaPaleta(inserta: (latex: string) => void): Paleta {
  let pestana: Pestana = 'plantillas';
  // The family last pressed in each tab, so that coming back to a tab shows it again. A tab
  // without an entry shows its first family.
  const elegida = new Map<Pestana, string>();

  const carta = ({ nombre, latex }: Tarjeta): HTMLElement => {
    const rotulo = nombre ?? NombresSimbolos.de(latex)?.n;
    return el(
      'button',
      {
        type: 'button',
        class: ['torv-ef-item', nombre && 'has-nombre'],
        'aria-label': NombresSimbolos.aria(latex, nombre),
        dataset: { tip: `${rotulo ? `${rotulo} · ` : ''}${latex}${pistaHuecos(latex)}` },
        onclick: () => inserta(latex),
      },
      el('span', { class: 'torv-ef-itex' }, cara(latex, { ancha: true })),
      nombre && el('small', null, nombre),
    );
  };

  const botonFamilia = (f: Familia, actual: string): HTMLElement => {
    const boton = el(
      'button',
      {
        type: 'button',
        role: 'tab',
        class: 'torv-ef-fam',
        dataset: { tip: f.t },
        onclick: () => {
          elegida.set(pestana, f.id);
          pinta();
        },
      },
      f.ic && cara(f.ic),
      el(f.ic ? 'small' : 'span', null, f.t),
    );
    seleccionado(boton, f.id === actual);
    return boton;
  };

  const entrada = el('input', {
    type: 'search',
    placeholder: 'Buscar: raíz, integral, velocidad…',
    'aria-label': 'Buscar en el catálogo',
    'data-enter-propio': '',
    oninput: () => pinta(),
  });
  const tabs = PESTANAS.map(([id, titulo]) =>
    el(
      'button',
      {
        type: 'button',
        role: 'tab',
        dataset: { id },
        onclick: () => {
          // The search text stays, so the same words are looked for at once in the new tab.
          pestana = id;
          pinta();
        },
      },
      titulo,
    ),
  );
  const barra = el('div', { class: 'torv-tabs', role: 'tablist', 'aria-label': 'Catálogo' }, tabs);
  const familias = el('div', { class: 'torv-ef-fams', role: 'tablist', 'aria-label': 'Familias' });
  const rejilla = el('div', { class: 'torv-ef-rejilla' });

  function pinta(): void {
    const q = entrada.value.trim();
    for (const tab of tabs) seleccionado(tab, tab.dataset.id === pestana);
    const lista = familiasDe(pestana);
    // Relies on every tab having at least one family.
    const actual = lista.find((f) => f.id === elegida.get(pestana)) ?? lista[0]!;
    // A search runs through all the families of the tab, so no single one is current and their row
    // is hidden and emptied.
    familias.hidden = q !== '';
    familias.replaceChildren(...(q ? [] : lista.map((f) => botonFamilia(f, actual.id))));
    familias.querySelector<HTMLElement>('.is-on')?.scrollIntoView({ block: 'nearest', inline: 'nearest' });
    // Words that match a family let all its cards through, so those that match by themselves are
    // moved to the front, where Enter takes the first. The limit on results is applied in busca,
    // before this reordering.
    const tarjetas = q ? lasSuyasPrimero(busca(pestana, q), q) : actual.items;
    rejilla.classList.toggle('son-signos', pestana === 'simbolos');
    rejilla.replaceChildren(...unaParada(tarjetas.map(carta)));
    rejilla.scrollTop = 0;
    if (tarjetas.length === 0) {
      const nada = `Nada con «${q}» en esta pestaña. Prueba en otra o con otra palabra.`;
      rejilla.append(el('p', { class: 'torv-ef-vacio', role: 'status' }, nada));
    }
  }

  const raiz = el(
    'div',
    { class: 'torv-ef-paleta' },
    el(
      'div',
      { class: 'torv-ef-cabeza' },
      barra,
      el(
        'label',
        { class: 'torv-caja-busca' },
        el('i', { class: 'fa-solid fa-magnifying-glass', 'aria-hidden': 'true' }),
        entrada,
      ),
    ),
    familias,
    rejilla,
  );
  pinta();
  return {
    el: sinFoco(raiz),
    tecla(ev) {
      const destino = ev.target;
      if (!(destino instanceof Element) || !raiz.contains(destino)) return false;
      // The search box lies in no tab row and outside the grid, so both helpers decline its other
      // keys and arrows, Home and End go on moving its caret.
      if (destino !== entrada || ev.key !== 'Enter') return flechas(ev, destino) || enRejilla(ev, rejilla);
      rejilla.querySelector<HTMLElement>('.torv-ef-item')?.click();
      // Enter counts as taken even when nothing was found, so it does not go on to accept the
      // dialog.
      return true;
    },
  };
}
