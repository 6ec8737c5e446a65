import { el, prefs, sinFoco } from '../../../kits/dom';
import { arrastra } from '../../../kits/gestos';

const CLAVES = {
  activo: 'torv-tx-dock',
  abierto: 'torv-tx-dock-abierto',
  visto: 'torv-tx-dock-alto',
  aMano: 'torv-tx-dock-h',
} as const;

/** Under the ribbon, the place for the panel of the chosen text. It begins closed: the ribbon's button opens it. */
export const muelle = {
  activo: prefs.lee(CLAVES.activo) !== '0',
  cerrado: prefs.lee(CLAVES.abierto) !== '1',
  /** Closes the dock; whoever owns the panel in it says how. */
  alCerrar: (): void => {},

  get el(): HTMLElement | null {
    return document.getElementById('torv-tx-dock');
  },
  get abierto(): boolean {
    return muelle.activo && !muelle.cerrado && muelle.el !== null;
  },
  get panel(): HTMLElement | null {
    return muelle.el?.querySelector<HTMLElement>('.torv-tx-panel') ?? null;
  },
  acopla(on: boolean): void {
    muelle.activo = on;
    muelle.cerrado = false;
    prefs.guarda(CLAVES.activo, on ? '1' : '0');
  },
  cierra(cerrado: boolean): void {
    muelle.cerrado = cerrado;
    prefs.guarda(CLAVES.abierto, cerrado ? '0' : '1');
  },
};

const CIERRA = 'Cerrar el panel de formato (se vuelve a abrir con Texto › Panel completo)';

const botonCerrar = (clase?: string): HTMLElement =>
  sinFoco(
    el(
      'button',
      {
        type: 'button',
        class: ['torv-btn is-sm is-tenue torv-tx-dockcierra', clase],
        title: CIERRA,
        aria: { label: 'Cerrar el panel de formato' },
        onclick: (ev) => {
          ev.stopPropagation();
          muelle.alCerrar();
        },
      },
      el('i', { class: 'fa-solid fa-xmark', 'aria-hidden': 'true' }),
      ' Cerrar',
    ),
  );

const MINIMO = 46;
/** Room for the sheet, whatever the height that was chosen on another screen. */
const PARA_HOJA = 342;

/** The height that the dock may have in a window: at most 60 % of it, and never so much that the sheet is covered. */
export const altoPosible = (alto: number, ventana: number): number =>
  Math.max(MINIMO, Math.min(alto, Math.round(0.6 * ventana), ventana - PARA_HOJA));

function ponAlto(dock: HTMLElement, alto: number | null): void {
  dock.style.height = alto === null ? '' : `${altoPosible(alto, innerHeight || 768)}px`;
  dock.style.maxHeight = alto === null ? '' : 'none';
}

function asa(dock: HTMLElement): HTMLElement {
  const nodo = el('div', {
    class: 'torv-tx-dockasa',
    role: 'separator',
    title: 'Arrastra para estirar o encoger el panel · doble clic: alto automático',
    aria: { orientation: 'horizontal' },
    ondblclick: () => {
      ponAlto(dock, null);
      prefs.borra(CLAVES.aMano);
    },
  });
  let antes = 0;
  arrastra(nodo, {
    empieza(ev) {
      ev.stopPropagation();
      antes = dock.offsetHeight;
      nodo.classList.add('is-on');
    },
    mueve: ({ dy }) => ponAlto(dock, antes + dy),
    acaba({ movido }) {
      nodo.classList.remove('is-on');
      if (movido && dock.offsetHeight !== antes) prefs.guarda(CLAVES.aMano, String(Math.round(dock.offsetHeight)));
    },
  });
  return nodo;
}

/** What the dock has besides a panel: the grip of its height, and the way to close it while the panel is asleep. */
export function montaMuelle(dock: HTMLElement): void {
  if (dock.querySelector('.torv-tx-dockasa')) return;
  dock.append(asa(dock), botonCerrar('is-sobre'));
  const aMano = Number(prefs.lee(CLAVES.aMano));
  if (aMano > 0) ponAlto(dock, aMano);
}

export function apuntaAlto(dock: HTMLElement): void {
  if (dock.offsetHeight > 0) prefs.guarda(CLAVES.visto, String(dock.offsetHeight));
}

/** Keeps the room of the dock with a line that tells what it is for: the sheet does not jump. */
export function reserva(siempre: boolean): void {
  const dock = muelle.el;
  if (!dock || muelle.panel) return;
  const visto = Number(prefs.lee(CLAVES.visto)) || 0;
  if (!muelle.abierto || (!visto && !siempre)) {
    if (!dock.childElementCount || !muelle.abierto) dock.hidden = true;
    return;
  }
  const alto = visto > 40 ? visto : dock.offsetHeight || 180;
  const vacio = el(
    'div',
    { class: 'torv-tx-dockvacio', style: { minHeight: `${Math.max(40, alto - 12)}px` } },
    'Panel de formato de texto · haz clic en un texto de la hoja para usar estos controles',
    botonCerrar(),
  );
  dock.replaceChildren(vacio);
  dock.hidden = false;
}
