/*
 * Shows a dialog of box styles as small pictures and turns the one picked into a change on the
 * sheet. Both exported functions go through abre, which builds the dialog, moves the focus into it
 * and hands the chosen style to the caller's alElegir. One of them boxes or restyles an existing
 * text through aplica; the other creates a new text region. The closer of the last gallery stays
 * in a module variable, so that opening another one calls it first.
 */
import type { RegionTexto } from '../../core/ajenos';
import type { ServiciosApp } from '../../core/servicios';
import { conFlechas, daLaVuelta, el, emerge } from '../../kits/dom';
import { Cuadros, type EstiloCuadro } from '../../math/textos/cuadros';
import { mini } from './mini';

interface Peticion {
  ancla?: HTMLElement;
  /** The style that the box has now. */
  actual?: string;
  titulo: string;
  alElegir(estilo: EstiloCuadro): void;
}

let cierraAbierta: (() => void) | undefined;

/**
 * The first item of each pair has to equal the grupo of the styles in Cuadros.ESTILOS; a style
 * whose grupo matches neither pair gets no card.
 */
const GRUPOS = [
  ['didactico', 'Didácticos: el tipo da el nombre, el icono y el número'],
  ['forma', 'De forma: el aspecto (a un cuadro con tipo le cambia solo la forma)'],
] as const;

const PIE =
  'Clic en el título del cuadro para escribirlo (con $…$ para fórmulas). Tipo, forma, colores, grosor, esquinas, sombra y numeración: en el panel de formato del texto, sección «Cuadro».';

/** Shows every style under a button, or in the middle of the window. */
function abre({ ancla, actual, titulo, alElegir }: Peticion): void {
  cierraAbierta?.();
  // Read after the earlier gallery's closer has run and before this one takes the focus, so that
  // alCerrar knows where to return it.
  const antes = document.activeElement;
  // Looks up cierraAbierta at the moment of the click, because the cards and the close button are
  // built before emerge returns the closer.
  const cierra = (): void => cierraAbierta?.();
  const ficha = (e: EstiloCuadro): HTMLElement =>
    el(
      'button',
      {
        type: 'button',
        class: ['torv-cqg-ficha', e.id === actual && 'is-actual'],
        title: e.nombre,
        dataset: { estilo: e.id },
        aria: { label: `Cuadro «${e.nombre}»` },
        onclick: () => {
          // Closing comes first, so that whatever alElegir does to the sheet or the focus happens
          // after the gallery's closer was called.
          cierra();
          alElegir(e);
        },
      },
      mini(e),
      el('span', { class: 'torv-cqg-nom' }, e.nombre),
    );
  const ventana = el(
    'div',
    {
      class: 'torv-cqg',
      role: 'dialog',
      aria: { label: 'Galería de cuadros de colores' },
      onkeydown: (ev) => {
        if (ev.key === 'Tab') daLaVuelta(ev, ventana);
        else conFlechas(ev, ventana);
      },
    },
    el(
      'div',
      { class: 'torv-cqg-cab' },
      el(
        'div',
        { class: 'torv-cqg-tit' },
        titulo,
        el('small', null, 'Como los tcolorbox de LaTeX: el texto se escribe dentro, con fórmulas, listas y tablas.'),
      ),
      el(
        'button',
        {
          type: 'button',
          class: 'torv-ibtn torv-cqg-cerrar',
          title: 'Cerrar (Esc)',
          aria: { label: 'Cerrar la galería' },
          onclick: cierra,
        },
        el('i', { class: 'fa-solid fa-xmark', 'aria-hidden': 'true' }),
      ),
    ),
    el(
      'div',
      { class: 'torv-cqg-cuerpo' },
      GRUPOS.map(([grupo, nombre]) => [
        el('div', { class: 'torv-cqg-grupo' }, nombre),
        el('div', { class: 'torv-cqg-rejilla' }, Cuadros.ESTILOS.filter((e) => e.grupo === grupo).map(ficha)),
      ]),
    ),
    el('div', { class: 'torv-cqg-pie' }, PIE),
  );
  cierraAbierta = emerge(ventana, {
    ancla: ancla?.isConnected ? ancla : null,
    alCerrar() {
      // The focus goes back only if it is still inside the gallery; a user who has already moved
      // to another control is not pulled away from it.
      const conFoco = ventana.contains(document.activeElement);
      if (conFoco && antes instanceof HTMLElement) antes.focus({ preventScroll: true });
    },
  });
  // Without a current style no card is marked, and the focus starts on the first one.
  const primera =
    ventana.querySelector<HTMLElement>('.is-actual') ?? ventana.querySelector<HTMLElement>('.torv-cqg-ficha');
  primera?.focus({ preventScroll: true });
  primera?.scrollIntoView({ block: 'nearest' });
}

const record = ({ id, tipo, aspecto, color }: EstiloCuadro): object => ({ estilo: id, tipo, aspecto, color });

/** Gives a text a style. One of shape alone leaves a box its type, title and colours. */
function aplica(r: RegionTexto, e: EstiloCuadro): void {
  const { cuadro } = r;
  if (!cuadro) r.ponCuadro(record(e), 'Convertir en cuadro');
  else if (e.grupo === 'forma') r.cambiaCuadro({ estilo: e.id, aspecto: e.aspecto, forma: null }, 'Forma del cuadro');
  else {
    // record() carries neither of these two, and ponCuadro gets a whole new record here, so the
    // title and its visibility are copied over by hand.
    const { titulo, verTitulo } = cuadro;
    r.ponCuadro({ ...record(e), titulo, verTitulo }, 'Estilo del cuadro');
  }
}

export function paraRegion(r: RegionTexto, ancla?: HTMLElement): void {
  abre({
    ancla,
    actual: r.cuadro?.estilo,
    titulo: r.cuadro ? 'Cambiar el estilo del cuadro' : 'Convertir el texto en un cuadro',
    // aplica reads r.cuadro again when a style is picked, not when the gallery opens.
    alElegir: (e) => aplica(r, e),
  });
}

/** A new text in a box, as wide as the page. */
export function inserta(app: ServiciosApp, ancla: HTMLElement): void {
  abre({
    ancla,
    titulo: 'Insertar un cuadro de colores',
    // The region is created only on a choice; closing the gallery without one adds nothing.
    alElegir: (e) => void app.nuevaRegion('text', { caja: 'pagina', cuadro: Cuadros.sanea(record(e)) }),
  });
}
