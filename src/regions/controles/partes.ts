import { el } from '../../kits/dom';
import { boton, icono, terminaConTecla } from '../base/piezas';
import type { PartesPanel } from './tipos';

export interface AccionesPanel {
  galeria(): void;
  reinicia(): void;
  edita(): void;
}

const EXPLICA_ANADIR =
  'Añadir un control: deslizador, perilla, reproductor, pad XY, botones de opción, texto… (o un panel hecho)';

/** The frame of a panel: its heading, the list of rows, what is wrong, and the place of the editor. */
export function construyePanel(cuerpo: HTMLElement, a: AccionesPanel): PartesPanel {
  const conTexto = (clase: string, texto: string, title: string, run: () => void): HTMLButtonElement =>
    el(
      'button',
      { type: 'button', class: 'torv-btn is-tenue is-sm torv-no-imprime', title, onclick: run },
      icono(clase),
      el('span', null, texto),
    );
  const ui: PartesPanel = {
    titulo: el('input', {
      type: 'text',
      class: 'torv-ct-titulo',
      'aria-label': 'Título del panel',
      title: 'Título del panel (haz clic para cambiarlo)',
      spellcheck: 'false',
      autocapitalize: 'sentences',
      autocomplete: 'off',
      onkeydown: terminaConTecla,
    }),
    cuenta: el('span', {
      class: 'torv-ct-cuenta torv-no-imprime torv-util',
      title: 'Nombres que este panel define para las fórmulas que estén debajo',
    }),
    anadir: conTexto('fa-solid fa-plus', 'Añadir', EXPLICA_ANADIR, a.galeria),
    editar: conTexto('fa-solid fa-pen', 'Editar', 'Cambiar o quitar controles', a.edita),
    lista: el('div', { class: 'torv-ct-filas' }),
    fallo: el('div', { class: 'torv-ct-fallo torv-dice-fallo', role: 'status', hidden: true }),
    tomados: el('div', { class: 'torv-ct-tomados torv-no-imprime', role: 'status', hidden: true }),
    editor: el('div', { class: 'torv-ct-editor torv-no-imprime', hidden: true }),
  };
  ui.anadir.setAttribute('aria-haspopup', 'true');
  const reinicia = boton('fa-solid fa-rotate-left', 'Reiniciar todos los controles a su valor inicial', a.reinicia);
  reinicia.classList.add('torv-no-imprime');
  // what changes the panel is for who is at it
  for (const b of [ui.anadir, reinicia, ui.editar]) b.classList.add('torv-util');
  cuerpo.append(
    el(
      'div',
      { class: 'torv-ct-cabeza' },
      icono('fa-solid fa-sliders'),
      ui.titulo,
      ui.cuenta,
      ui.anadir,
      reinicia,
      ui.editar,
    ),
    ui.lista,
    ui.fallo,
    ui.tomados,
    ui.editor,
  );
  return ui;
}
