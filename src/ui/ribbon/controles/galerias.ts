import { el, pela, sinFoco, vacio } from '../../../kits/dom';
import { Iconos } from '../../../kits/iconos';
import type { CintaPropia, Ficha, FichaGaleria, OpcionesChips, OpcionesDesplegable, OpcionesGaleria } from '../tipos';
import { conFlechas } from '../vecino';
import { cara } from './boton';

/** From this many cards on, a gallery has a search box. */
const CON_BUSCADOR = 13;

const esFicha = (item: FichaGaleria): item is Ficha => item.seccion === undefined;

function cara1(f: Ficha): Element {
  if (f.tex) return cara(f.tex, 'torv-rficha-cara');
  const dentro = f.svg ? Iconos.svg(f.svg, { tam: 22 }) : (f.txt ?? '');
  return el('span', { class: 'torv-rficha-cara', 'aria-hidden': 'true' }, dentro);
}

function tarjeta(cinta: CintaPropia, f: Ficha): HTMLButtonElement {
  return el(
    'button',
    {
      type: 'button',
      tabindex: -1,
      class: ['torv-rficha', f.cls],
      'data-tip': f.title ?? f.label ?? '',
      'aria-label': f.aria ?? f.title ?? f.label ?? '',
      onclick: (ev) => {
        ev.preventDefault();
        f.run?.(ev.currentTarget as HTMLButtonElement, ev);
        if (!f.mantiene) cinta._cierraPopover();
      },
    },
    cara1(f),
    f.label && el('span', { class: 'torv-rficha-rotulo' }, f.label),
    f.sub && el('small', null, f.sub),
  );
}

/** A grid of cards; headings take a row. */
export function fichas(
  cinta: CintaPropia,
  items: FichaGaleria[],
  { cols = 5, cls }: { cols?: number; cls?: string } = {},
): HTMLElement {
  const conRotulo = items.some((i) => esFicha(i) && i.label);
  const conDetalle = items.some((i) => esFicha(i) && i.sub);
  const rejilla = el(
    'div',
    { class: ['torv-rfichas', conRotulo && 'con-rotulo', conDetalle && 'con-detalle', cls], style: { '--cols': cols } },
    items.map((i) => (esFicha(i) ? tarjeta(cinta, i) : el('h4', null, i.seccion))),
  );
  rejilla.querySelector('button')?.setAttribute('tabindex', '0');
  return rejilla;
}

/** The cards that a search finds, without their headings. */
export function filtra(items: FichaGaleria[], consulta: string): FichaGaleria[] {
  const q = pela(consulta.trim());
  if (!q) return items;
  return items.filter((i) => esFicha(i) && pela(`${i.label ?? ''} ${i.title ?? ''} ${i.q ?? ''}`).includes(q));
}

/** Cards with a search box over them when there are many, and what to focus. */
export function galeriaCompleta(
  cinta: CintaPropia,
  items: FichaGaleria[],
  { cols = 6, buscar = true, placeholder = 'Buscar…' }: OpcionesGaleria = {},
): { el: HTMLElement; foco: HTMLElement | null } {
  const cuerpo = el('div', { class: 'torv-rgaleria-cuerpo' });
  const pinta = (consulta: string): void => {
    const lista = filtra(items, consulta);
    cuerpo.replaceChildren();
    if (lista.length > 0) cuerpo.append(fichas(cinta, lista, { cols }));
    else vacio(cuerpo, `Nada con «${consulta.trim()}».`);
  };
  pinta('');
  const conCampo = buscar && items.filter(esFicha).length >= CON_BUSCADOR;
  const campo = conCampo
    ? el('input', {
        type: 'search',
        placeholder,
        'aria-label': 'Buscar en la galería',
        autocomplete: 'off',
        spellcheck: 'false',
        oninput: () => pinta(campo?.value ?? ''),
        onkeydown: (ev) => {
          const primera = cuerpo.querySelector('button');
          if (ev.key !== 'Enter' || !primera) return;
          ev.preventDefault();
          setTimeout(() => primera.click());
        },
      })
    : null;
  const caja = el(
    'div',
    { class: 'torv-rgaleria' },
    campo && el('label', { class: 'torv-busca' }, Iconos.svg('lupa', { tam: 15 }), campo),
    cuerpo,
  );
  conFlechas(caja);
  return { el: caja, foco: campo };
}

const conRaton = (): boolean => matchMedia('(pointer: fine)').matches;

/** Opens a gallery under its control, or closes it when it is the one open. */
function alterna(
  cinta: CintaPropia,
  ancla: HTMLElement,
  items: FichaGaleria[] | (() => FichaGaleria[]),
  o: OpcionesGaleria,
  ev: MouseEvent,
): void {
  if (cinta._pop?.ancla === ancla) {
    cinta._cierraPopover();
    return;
  }
  const galeria = galeriaCompleta(cinta, typeof items === 'function' ? items() : items, o);
  // A finger would get the system's keyboard over the cards; who pressed a key goes on with the keys.
  const conTeclas = ev.detail === 0;
  const primera = galeria.el.querySelector('button');
  const foco = conTeclas ? (galeria.foco ?? primera) : conRaton() ? galeria.foco : null;
  cinta._popover(ancla, galeria.el, { titulo: o.titulo, foco });
}

function flecha(nombre: string, tip: string, abre: (ev: MouseEvent) => void): HTMLButtonElement {
  return sinFoco(
    el(
      'button',
      {
        type: 'button',
        class: 'torv-rflecha',
        'aria-label': nombre,
        'aria-haspopup': 'dialog',
        'aria-expanded': 'false',
        'data-tip': tip,
        onclick: abre,
      },
      Iconos.svg('flecha', { tam: 12 }),
    ),
  );
}

export function desplegable(cinta: CintaPropia, grupo: HTMLElement, o: OpcionesDesplegable): HTMLElement {
  const { principal, items, cols, buscar, placeholder, titulo, ...deBoton } = o;
  const nombre = o.label || o.aria || '';
  const caja = el('div', {
    class: ['torv-rdesp', principal && 'es-doble', /\bis-row\b/.test(o.cls ?? '') && 'is-row'],
  });
  const abre = (ev: MouseEvent): void =>
    alterna(cinta, caja, items, { cols, buscar, placeholder, titulo: titulo ?? o.label }, ev);
  const cuerpo = cinta._btn({
    ...deBoton,
    cls: `is-desp ${o.cls ?? 'is-big'}`,
    run: (boton, ev) => (principal ? principal(boton) : abre(ev)),
  });
  caja.append(cuerpo);
  if (principal) caja.append(flecha(`Ver todos: ${nombre}`, `Todas: ${titulo ?? nombre}`, abre));
  else {
    cuerpo.setAttribute('aria-haspopup', 'dialog');
    cuerpo.append(Iconos.svg('flecha', { tam: 12, clase: 'torv-rpunta' }));
  }
  grupo.append(caja);
  return caja;
}

export function galeria(cinta: CintaPropia, grupo: HTMLElement, o: OpcionesChips): HTMLElement {
  const { items, todos = items, visibles = 9, label, cols = 8 } = o;
  const primeros = items.slice(0, visibles);
  const caja = el(
    'div',
    { class: 'torv-rchips' },
    primeros.filter(esFicha).map((f) =>
      cinta._btn({
        tex: f.tex,
        svg: f.svg,
        label: f.tex || f.svg ? undefined : (f.txt ?? f.label),
        title: f.title ?? f.label,
        aria: f.aria,
        alias: f.q,
        cls: `is-sm is-chip ${f.cls ?? ''}`.trim(),
        run: f.run,
      }),
    ),
  );
  const fuera = el('div', { class: 'torv-rchips-caja' }, caja);
  if (todos.length > primeros.length || o.siempreMas) {
    const cuantas = todos.filter(esFicha).length;
    const mas = flecha(`Ver todo: ${label}`, `Todo: ${label} (${cuantas})`, (ev) =>
      alterna(cinta, mas, todos, { ...o, cols, titulo: o.titulo ?? label }, ev),
    );
    fuera.append(mas);
  }
  grupo.append(fuera);
  return fuera;
}

/** Two small buttons, one above the other. */
export function pila(grupo: HTMLElement, botones: HTMLElement[]): HTMLElement {
  const caja = el('div', { class: 'torv-rpila' }, botones);
  grupo.append(caja);
  return caja;
}
