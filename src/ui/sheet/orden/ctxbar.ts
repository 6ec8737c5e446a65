import type { Region } from '../../../core/documento/tipos';
import { el, porFotograma, sinFoco } from '../../../kits/dom';
import { sigue } from '../gestos/comun';
import { empiezaMover } from '../gestos/mueve';
import type { Sheet } from '../sheet';
import { alternaBloqueo, borraSeleccion } from './seleccion';

const SEPARACION = 10;

function boton(icono: string, titulo: string, run: (ev: MouseEvent) => void, clase?: string): HTMLElement {
  return sinFoco(
    el(
      'button',
      {
        type: 'button',
        class: ['torv-ibtn', clase],
        title: titulo,
        'aria-label': titulo,
        onclick: (ev) => {
          ev.preventDefault();
          run(ev);
        },
      },
      el('i', { class: icono, 'aria-hidden': 'true' }),
    ),
  );
}

const separador = (): HTMLElement => el('span', { class: 'torv-vsep', role: 'separator' });

/** Moves the selected region: a handle for those whose body takes the pointer. */
function agarre(hoja: Sheet): HTMLElement {
  const titulo = 'Arrastra para mover la región';
  const nodo = el(
    'span',
    { class: 'torv-grip', title: titulo, 'aria-hidden': 'true' },
    el('i', { class: 'fa-solid fa-up-down-left-right' }),
  );
  nodo.addEventListener('pointerdown', (ev) => {
    const r = hoja.doc.selected()[0];
    if (!r || ev.button !== 0) return;
    ev.preventDefault();
    empiezaMover(hoja, ev, r, true, r.el ?? nodo);
  });
  return nodo;
}

function mover(hoja: Sheet): HTMLElement {
  const nodo = el(
    'span',
    { class: 'torv-ctx-mover', title: 'Arrastra para apartar esta barra', 'aria-hidden': 'true' },
    el('i', { class: 'fa-solid fa-grip-vertical' }),
  );
  nodo.addEventListener('pointerdown', (ev) => arrastraCtxbar(hoja, ev));
  return nodo;
}

/** Drags the bar away from the selection; it stays there until it is anchored again. */
export function arrastraCtxbar(hoja: Sheet, ini: PointerEvent): void {
  if (ini.button !== 0) return;
  ini.preventDefault();
  const barra = hoja.els.ctxbar;
  const caja = barra.getBoundingClientRect();
  const [dx, dy] = [ini.clientX - caja.left, ini.clientY - caja.top];
  barra.classList.add('is-moviendo');
  sigue(ini, null, {
    mueve(ev) {
      hoja._ctxLibre = { x: Math.round(ev.clientX - dx), y: Math.round(ev.clientY - dy) };
      pon(barra, hoja._ctxLibre);
    },
    acaba() {
      barra.classList.remove('is-moviendo');
      marcaLibre(hoja);
    },
  });
}

function pon(barra: HTMLElement, { x, y }: { x: number; y: number }): void {
  barra.style.left = `${x}px`;
  barra.style.top = `${y}px`;
}

function marcaLibre(hoja: Sheet): void {
  const libre = hoja._ctxLibre !== null;
  hoja.els.ctxbar.classList.toggle('is-libre', libre);
  const ancla = hoja.els.ctxbar.querySelector<HTMLElement>('.torv-ctx-anclar');
  if (ancla) ancla.hidden = !libre;
}

/** What the bar offers depends only on this: it is built again when it changes. */
const firma = (r: Region, n: number): string => [r.id, r.locked, n].join('|');

function contenido(hoja: Sheet, r: Region): HTMLElement[] {
  const { app, doc } = hoja;
  const ids = (): string[] => [...doc.selection];
  const ancla = boton(
    'fa-solid fa-thumbtack',
    'Volver a seguir la selección',
    () => {
      hoja._ctxLibre = null;
      updateCtxbar(hoja);
    },
    'torv-ctx-anclar',
  );
  return [
    mover(hoja),
    agarre(hoja),
    separador(),
    boton('fa-solid fa-copy', 'Copiar (Ctrl+C)', () => app.clipboard('copy')),
    boton('fa-regular fa-clone', 'Duplicar (Ctrl+D)', () => hoja.duplicate(ids())),
    boton(
      r.locked ? 'fa-solid fa-lock-open' : 'fa-solid fa-lock',
      r.locked ? 'Desbloquear (Ctrl+L)' : 'Bloquear (Ctrl+L)',
      () => alternaBloqueo(hoja),
    ),
    separador(),
    boton('fa-solid fa-angles-up', 'Traer al frente', () => hoja.setZ(ids(), 'frente')),
    boton('fa-solid fa-angles-down', 'Enviar al fondo', () => hoja.setZ(ids(), 'fondo')),
    separador(),
    boton('fa-solid fa-trash-can', 'Eliminar (Supr)', () => borraSeleccion(hoja), 'is-danger'),
    boton('fa-solid fa-ellipsis', 'Más acciones', (ev) => {
      const caja = (ev.currentTarget as HTMLElement | null)?.getBoundingClientRect();
      app.menu(hoja._menuItems(doc.selected()[0] ?? r), caja?.left ?? ev.clientX, (caja?.bottom ?? ev.clientY) + 4);
    }),
    ancla,
  ];
}

function coloca(hoja: Sheet): void {
  const { ctxbar, canvas, paper } = hoja.els;
  const r = hoja.doc.selected()[0];
  if (!r || document.body.classList.contains('torv-gesto')) {
    ctxbar.hidden = true;
    return;
  }
  const clave = firma(r, hoja.doc.selection.size);
  if (ctxbar.dataset.firma !== clave) {
    ctxbar.dataset.firma = clave;
    ctxbar.replaceChildren(...contenido(hoja, r));
  }
  ctxbar.hidden = false;
  marcaLibre(hoja);
  if (hoja._ctxLibre) {
    pon(ctxbar, hoja._ctxLibre);
    return;
  }
  const cajas = hoja.doc.selected().map((s) => s.bounds());
  const papel = paper.getBoundingClientRect();
  const vista = canvas.getBoundingClientRect();
  const barra = ctxbar.getBoundingClientRect();
  const arriba = papel.top + Math.min(...cajas.map((b) => b.y)) * hoja.zoom;
  const abajo = papel.top + Math.max(...cajas.map((b) => b.y + b.h)) * hoja.zoom;
  const izq = papel.left + Math.min(...cajas.map((b) => b.x)) * hoja.zoom;
  // Out of view with its selection; below it when there is no room above.
  if (abajo < vista.top || arriba > vista.bottom) {
    ctxbar.hidden = true;
    return;
  }
  const encima = arriba - barra.height - SEPARACION;
  const y = encima >= vista.top + 2 ? encima : Math.min(abajo + SEPARACION, vista.bottom - barra.height - 4);
  pon(ctxbar, {
    x: Math.round(Math.max(vista.left + 4, Math.min(izq, vista.right - barra.width - 4))),
    y: Math.round(y),
  });
}

const pendientes = new WeakMap<Sheet, () => void>();

export function construyeCtxbar(hoja: Sheet): void {
  pendientes.set(
    hoja,
    porFotograma(() => coloca(hoja)),
  );
}

/** Shows the bar where it belongs now, on the next frame. */
export function updateCtxbar(hoja: Sheet): void {
  pendientes.get(hoja)?.();
}
