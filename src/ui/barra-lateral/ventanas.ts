/*
 * Creates the floating windows of panels and lets them be moved, stretched, maximised and docked
 * again. A floating panel has a record in `barra.estado.flot`, with its box and maximised state,
 * and a live element in `barra.ventanas`. Gestures and keys change the record first, and `coloca`
 * then derives the style from it; a drag is saved when it ends. `desacopla` writes the record
 * before synchronising, because painting a floating panel is what asks `ventana` for its element.
 */
import type { Direccion } from '../../core/documento/tipos';
import type { Punto } from '../../core/servicios';
import type { Tamano } from '../../kits/dom';
import { el, icono, sinFoco } from '../../kits/dom';
import { arrastra } from '../../kits/gestos';
import { conGlobos } from '../globo';
import type { Barra } from './barra';
import { cajaBusca } from './busca';
import * as geometria from './geometria';
import { menuPanel } from './menus';
import { botonIcono } from './piezas';
import { definicion } from './registro';

/** The window of a floating panel. */
export interface Ventana {
  el: HTMLElement;
  cuerpo: HTMLElement;
  agrandar: HTMLButtonElement;
}

const LADOS: Direccion[] = ['n', 's', 'e', 'w', 'ne', 'nw', 'se', 'sw'];
const AGRANDAR = 'Agrandar a toda la pantalla (o volver al tamaño de antes)';
const PASO = 12;
const PASO_LARGO = 40;

const pantalla = (): Tamano => ({ w: innerWidth, h: innerHeight });

/** Shows a window where its record says. What does not fit the screen is not written back. */
export function coloca(barra: Barra, id: string): void {
  const viva = barra.ventanas.get(id);
  const registro = barra.estado.flot[id];
  if (!viva || !registro) return;
  // The box is fitted to the present screen for display only, so the recorded one can come back on
  // a larger screen.
  const { x, y, w, h } = geometria.visible(registro, pantalla());
  const max = registro.max === true;
  Object.assign(viva.el.style, { left: `${x}px`, top: `${y}px`, width: `${w}px`, height: `${h}px` });
  viva.el.classList.toggle('is-max', max);
  viva.agrandar.dataset.tip = max ? 'Volver al tamaño de antes' : AGRANDAR;
  viva.agrandar.firstElementChild!.className = max ? 'fa-solid fa-window-restore' : 'fa-solid fa-window-maximize';
}

export function alFrente(barra: Barra, id: string): void {
  const viva = barra.ventanas.get(id);
  // Runs on every press and focus inside a window, so the one already in front leaves early.
  if (!viva || viva.el.classList.contains('is-frente')) return;
  for (const otra of barra.ventanas.values()) otra.el.classList.toggle('is-frente', otra === viva);
}

export function maximiza(barra: Barra, id: string, on?: boolean): void {
  const registro = barra.estado.flot[id];
  if (!registro) return;
  const max = registro.max === true;
  // Without `on` the state flips. With it, asking for the state that already holds returns here,
  // before anything is placed or saved.
  if ((on ?? !max) === max) return;
  // Replaces the record in `flot`, so a reference taken before this call may be out of date.
  barra.estado.flot[id] = geometria.maximiza(registro, !max);
  coloca(barra, id);
  alFrente(barra, id);
  barra.guarda();
}

/** Back to its dock, and on show there. */
function vuelve(barra: Barra, id: string): void {
  barra.acopla(id, barra.dockDe(id));
  barra.mostrar(id);
}

const soltada = (barra: Barra, id: string): void => {
  barra.guarda();
  barra.ventanas.get(id)?.el.classList.remove('is-moviendo');
};

function semueve(barra: Barra, id: string, cabeza: HTMLElement): void {
  let asida: Punto = { x: 0, y: 0 };
  arrastra(cabeza, {
    umbral: 3,
    empieza: (ev) => {
      // A press on a button of the header belongs to that button and starts no move.
      if (ev.target instanceof Element && ev.target.closest('button')) return false;
      const caja = barra.ventanas.get(id)!.el.getBoundingClientRect();
      // Where the window was gripped, measured from its corner, so that it does not jump to the
      // pointer. Gripped at 130 with its left at 100, it keeps 30: a pointer at 200 asks for a
      // left of 170.
      asida = { x: ev.clientX - caja.left, y: ev.clientY - caja.top };
      return true;
    },
    mueve: ({ x, y }) => {
      const viva = barra.ventanas.get(id);
      if (!viva || !barra.estado.flot[id]) return;
      if (barra.estado.flot[id].max) {
        maximiza(barra, id, false);
        // The restored window has another size, so the old grip no longer fits. The pointer now
        // holds the middle of the header: a width of 400 gives 200.
        asida = { x: barra.estado.flot[id].w / 2, y: 14 };
      }
      viva.el.classList.add('is-moviendo');
      // Read again, because `maximiza` may just have put another object in `flot`.
      const registro = barra.estado.flot[id];
      const { w } = geometria.visible(registro, pantalla());
      Object.assign(registro, geometria.mueveA(x - asida.x, y - asida.y, w, pantalla()));
      coloca(barra, id);
    },
    acaba: () => soltada(barra, id),
  });
}

function seEstira(barra: Barra, id: string, asa: HTMLElement, lado: Direccion): void {
  let inicio = { x: 0, y: 0, w: 0, h: 0 };
  arrastra(asa, {
    empieza: () => {
      // Each move stretches this starting box and not the result of the move before, so offsets do
      // not pile up. It is the box as shown, which can differ from the recorded one.
      inicio = geometria.visible(barra.estado.flot[id]!, pantalla());
    },
    mueve: ({ dx, dy }) => {
      const registro = barra.estado.flot[id];
      if (!registro) return;
      barra.ventanas.get(id)?.el.classList.add('is-moviendo');
      Object.assign(registro, geometria.estira(inicio, lado, dx, dy));
      coloca(barra, id);
    },
    acaba: () => soltada(barra, id),
  });
}

const FLECHAS: Record<string, [number, number]> = {
  ArrowLeft: [-1, 0],
  ArrowRight: [1, 0],
  ArrowUp: [0, -1],
  ArrowDown: [0, 1],
};

/** On the window itself: the arrows move it, with Shift they resize it, Escape puts it back in the side bar. */
function teclas(barra: Barra, id: string, ev: KeyboardEvent): void {
  // Keys pressed in the content or on a button bubble up to here too; they keep their own meaning,
  // since only the focused window itself answers.
  if (ev.target !== ev.currentTarget) return;
  if (ev.key === 'Escape') vuelve(barra, id);
  else if (Object.hasOwn(FLECHAS, ev.key)) {
    const paso = ev.ctrlKey ? PASO_LARGO : PASO;
    // The right arrow gives [12, 0], and [40, 0] with Ctrl.
    const [dx, dy] = FLECHAS[ev.key]!.map((n) => n * paso) as [number, number];
    // Starts from the box on screen, so that the first press has a visible effect even when the
    // record lies outside it. The result is then written to the record.
    const vista = geometria.visible(barra.estado.flot[id]!, pantalla());
    const nueva = ev.shiftKey
      ? geometria.estira(vista, 'se', dx, dy)
      : { ...vista, ...geometria.mueveA(vista.x + dx, vista.y + dy, vista.w, pantalla()) };
    Object.assign(barra.estado.flot[id]!, nueva);
    coloca(barra, id);
    barra.guarda();
  } else return;
  // Other keys have returned by now and keep their usual effect, such as Tab moving the focus.
  ev.preventDefault();
  ev.stopPropagation();
}

function construye(barra: Barra, id: string): Ventana {
  // The definition can be absent when the panel is not registered or not usable; the id then
  // serves as title.
  const panel = definicion(id);
  const titulo = panel?.titulo ?? id;
  const agrandar = botonIcono('fa-solid fa-window-maximize', AGRANDAR, 'Agrandar o restaurar', () =>
    maximiza(barra, id),
  );
  const cabeza = el(
    'header',
    {
      class: 'torv-ventana-cabeza',
      title: 'Arrastra para mover · doble clic: volver al lateral',
      oncontextmenu: (ev) => {
        ev.preventDefault();
        menuPanel(barra, id, ev.clientX, ev.clientY);
      },
      ondblclick: (ev) => {
        if (!(ev.target instanceof Element && ev.target.closest('button'))) vuelve(barra, id);
      },
    },
    icono(panel?.icono ?? 'fa-solid fa-window-maximize'),
    el('b', null, titulo),
    agrandar,
    botonIcono(
      'fa-solid fa-right-to-bracket',
      'Volver a acoplar en el lateral (o doble clic en la cabecera)',
      'Acoplar en el lateral',
      () => vuelve(barra, id),
    ),
    botonIcono('fa-solid fa-xmark', 'Cerrar el panel', 'Cerrar', () => void barra.cerrar(id)),
  );
  const { caja, campo } = cajaBusca((texto) => barra.busca(id, texto));
  caja.hidden = !panel?.buscar;
  // The search text lives in `barra.q` by panel id, so it follows the panel from the dock to its
  // window.
  campo.value = barra.q[id] ?? '';
  const cuerpo = el('div', { class: 'torv-ventana-cuerpo' });
  const asas = LADOS.map((lado) => {
    const title = lado === 'se' ? 'Arrastra para cambiar el tamaño' : null;
    const asa = el('span', { class: 'torv-ventana-asa', dataset: { lado }, 'aria-hidden': 'true', title });
    seEstira(barra, id, asa, lado);
    return asa;
  });
  const ventana = el(
    'section',
    {
      class: 'torv-ventana torv-no-imprime',
      role: 'dialog',
      tabindex: 0,
      'aria-label': titulo,
      dataset: { panel: id },
      onkeydown: (ev) => teclas(barra, id, ev),
      onfocusin: () => alFrente(barra, id),
    },
    cabeza,
    caja,
    cuerpo,
    asas,
  );
  // In the capture phase, so the window comes to the front even if something inside stops the
  // event.
  ventana.addEventListener('pointerdown', () => alFrente(barra, id), { capture: true });
  semueve(barra, id, cabeza);
  return { el: ventana, cuerpo, agrandar };
}

/** The window of a floating panel, built when it has none yet. */
export function ventana(barra: Barra, id: string): Ventana {
  const hecha = barra.ventanas.get(id);
  if (hecha) return hecha;
  const nueva = construye(barra, id);
  // Stored before `coloca`, which looks the window up in this map and would do nothing without it.
  barra.ventanas.set(id, nueva);
  sinFoco(nueva.el);
  conGlobos(nueva.el, 'izquierda');
  document.body.append(nueva.el);
  coloca(barra, id);
  return nueva;
}

/** Takes a panel's window away, with its record: the panel is no longer a floating one. */
export function quita(barra: Barra, id: string): void {
  barra.ventanas.get(id)?.el.remove();
  barra.ventanas.delete(id);
  delete barra.estado.flot[id];
}

/** Floats a panel; without a point, just left of the side bar or where it floats already. */
export function desacopla(barra: Barra, id: string, punto?: Punto): void {
  if (!definicion(id)) return;
  const { estado } = barra;
  // A panel that floats already keeps its record, and so its size and place.
  const registro = estado.flot[id] ?? geometria.nueva(pantalla(), barra.ancho());
  if (punto) {
    // A window dropped at a point is no longer maximised.
    delete registro.max;
    // Keeps a corner within reach: on a screen 1280 wide, a drop at 1250 becomes 1160, and a
    // negative one becomes 0. On a screen narrower than 120 the outer maximum wins, giving 0.
    registro.x = Math.max(0, Math.min(Math.round(punto.x), innerWidth - 120));
    registro.y = Math.max(0, Math.min(Math.round(punto.y), innerHeight - 60));
  }
  estado.flot[id] = registro;
  estado.cerrados = estado.cerrados.filter((otro) => otro !== id);
  // The element drawn in the former place is dropped first, so that synchronising draws the panel
  // again in its window.
  barra.olvida(id);
  barra.sincroniza();
  // Needed for a window that existed already, since `ventana` places only those it has just built.
  coloca(barra, id);
  alFrente(barra, id);
}
