import { conModulo } from '../../../core/modulos';
import { el, sinFoco } from '../../../kits/dom';
import { Iconos } from '../../../kits/iconos';
import type { CintaPropia, FichaGaleria, OpcionesChips, OpcionesDesplegable, OpcionesGaleria } from '../tipos';
import { esFicha, galeriaCompleta } from './fichas';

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
    cinta._pop.deja();
    return;
  }
  const galeria = galeriaCompleta(cinta, typeof items === 'function' ? items() : items, o);
  // A finger would get the system's keyboard over the cards; who pressed a key goes on with the keys.
  const conTeclas = ev.detail === 0;
  const primera = galeria.el.querySelector('button');
  const foco = conTeclas ? (galeria.foco ?? primera) : conRaton() ? galeria.foco : null;
  cinta._popover(ancla, galeria.el, { titulo: o.titulo, foco });
}

const alTener = (espera: OpcionesGaleria['espera'], abre: () => void): void =>
  espera ? conModulo(espera, abre) : abre();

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
  const { principal, items, cols, buscar, placeholder, titulo, espera, ...deBoton } = o;
  const nombre = o.label || o.aria || '';
  const caja = el('div', {
    class: ['torv-rdesp', principal && 'es-doble', /\bis-row\b/.test(o.cls ?? '') && 'is-row'],
  });
  const muestra = (ev: MouseEvent): void =>
    alterna(cinta, caja, items, { cols, buscar, placeholder, titulo: titulo ?? o.label }, ev);
  const abre = (ev: MouseEvent): void => alTener(espera, () => muestra(ev));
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
  const { items, todos = items, visibles = 9, label, cols = 8, espera } = o;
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
        alias: f.alias ?? f.q,
        cls: `is-sm is-chip ${f.cls ?? ''}`.trim(),
        run: f.run,
      }),
    ),
  );
  const fuera = el('div', { class: 'torv-rchips-caja' }, caja);
  if (typeof todos === 'function' || todos.length > primeros.length || o.siempreMas) {
    const cuantas = typeof todos === 'function' ? '' : ` (${todos.filter(esFicha).length})`;
    const mas = flecha(`Ver todo: ${label}`, `Todo: ${label}${cuantas}`, (ev) =>
      alTener(espera, () => alterna(cinta, mas, todos, { ...o, cols, titulo: o.titulo ?? label }, ev)),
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
