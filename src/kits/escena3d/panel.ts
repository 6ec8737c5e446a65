/*
 * Builds the toolbar over a scene from a table of buttons and sets it beside the palette. A click
 * runs the button's haz on the scene, never touching the button itself. The look of the toggles is
 * written by s.sincroniza, which hacePanel installs and which reads everything back from the
 * scene.
 */
import { el, sinFoco } from '../dom';
import { acercaAlMedio, encuadra, ponPreset, restablece } from './acciones';
import type { Vivo3D } from './vivo';

interface Boton {
  /**
   * Ends up in data-a; for the fixed views it is also the preset's name.
   */
  accion: string;
  /** The name of an icon, or a short word between quotes. */
  icono: string;
  /**
   * Serves as both tooltip and accessible name, which an icon alone would not give.
   */
  titulo: string;
  haz(s: Vivo3D): void;
  /** Missing on a button that shows no state. */
  activo?(s: Vivo3D): boolean;
}

/**
 * One step in and one step out cancel: 1.25 × 0.8 = 1.
 */
const ZOOM = 1.25;

/**
 * The action must be a name that ponPreset knows, as it is passed on unchanged.
 */
const vista = (accion: string, icono: string, titulo: string): Boton => ({
  ...{ accion, icono, titulo },
  haz: (s) => ponPreset(s, accion),
});

/** Something of the view that a button turns on and off. */
const conVista = (haz: (s: Vivo3D) => void) => (s: Vivo3D) => {
  // The change comes first, because sincroniza reads the new state from the scene, and so must
  // whoever is notified.
  haz(s);
  s.sincroniza();
  s.pide();
  s.notifica();
};
const paralela = (s: Vivo3D): boolean => s.cam.vista().tipo === 'ortografica';

const BOTONES: readonly Boton[] = [
  { accion: 'mas', icono: 'magnifying-glass-plus', titulo: 'Acercar (+)', haz: (s) => acercaAlMedio(s, ZOOM) },
  { accion: 'menos', icono: 'magnifying-glass-minus', titulo: 'Alejar (−)', haz: (s) => acercaAlMedio(s, 1 / ZOOM) },
  { accion: 'fit', icono: 'expand', titulo: 'Encuadrar toda la escena', haz: encuadra },
  { accion: 'reset', icono: 'house', titulo: 'Vista inicial (0)', haz: restablece },
  vista('iso', 'cube', 'Vista oblicua (4)'),
  vista('xy', '«xy»', 'Desde arriba: plano xy (1)'),
  vista('xz', '«xz»', 'De frente: plano xz (2)'),
  vista('yz', '«yz»', 'De perfil: plano yz (3)'),
  {
    ...{ accion: 'proy', icono: 'grip-lines', titulo: 'Proyección paralela, sin perspectiva' },
    haz: conVista((s) => s.cam.setVista({ tipo: paralela(s) ? 'perspectiva' : 'ortografica' })),
    activo: paralela,
  },
  {
    ...{ accion: 'grid', icono: 'border-all', titulo: 'Cuadrícula del suelo' },
    haz: conVista((s) => {
      // The block body makes this return nothing, as haz is declared.
      s.op.rejilla = !s.op.rejilla;
    }),
    activo: (s) => s.op.rejilla,
  },
  {
    ...{ accion: 'pal', icono: 'palette', titulo: 'Colores y trazos' },
    // Goes without conVista: opening the palette changes nothing in the view.
    haz: (s) => s.muestraPaleta(!s.paletaAbierta()),
    activo: (s) => s.paletaAbierta(),
  },
];

/** The buttons over the scene. Their state follows from the scene alone: commands without a button change it too. */
export function hacePanel(s: Vivo3D, paleta: HTMLElement): HTMLElement {
  // Kept in the order of BOTONES, since sincroniza pairs button and entry by index.
  const botones = BOTONES.map(({ accion, icono, titulo, haz }) =>
    el(
      'button',
      { type: 'button', dataset: { a: accion }, title: titulo, 'aria-label': titulo, onclick: () => haz(s) },
      icono.startsWith('«')
        ? el('b', null, icono.slice(1, -1))
        : el('i', { class: `fa-solid fa-${icono}`, 'aria-hidden': 'true' }),
    ),
  );
  // Only installed here, not run: the toggles carry no pressed state until the first call.
  s.sincroniza = () => {
    BOTONES.forEach(({ accion, activo }, i) => {
      // A plain command must not get aria-pressed, or it would be announced as a toggle.
      if (!activo) return;
      const on = activo(s);
      botones[i]!.classList.toggle('on', on);
      botones[i]!.setAttribute('aria-pressed', String(on));
      // This button also opens a region, so it tells whether that is expanded.
      if (accion === 'pal') botones[i]!.setAttribute('aria-expanded', String(on));
    });
  };
  const columna = el('div', { class: 'gg3-pb', role: 'toolbar', aria: { label: 'Vista de la escena' } }, botones);
  return sinFoco(el('div', { class: 'gg3-panel' }, columna, paleta));
}
