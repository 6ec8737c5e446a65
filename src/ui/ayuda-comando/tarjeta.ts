/*
 * Builds the help card of a command as a detached element: name and kind in the header, then
 * description, way of writing, example and warning. tarjeta puts the pieces together; for the kind
 * panel, deOperacion takes the place of the syntax and reads its fields from the registered
 * operation. Parts without content come out as falsy children, and both buttons only call the
 * functions that the caller passes.
 */
import { el, type Hijo, sinFoco } from '../../kits/dom';
import type { FichaComando, TipoComando } from '../../math/formulas/catalogo-comandos';
import { TORV } from '../../torv';

/** What each kind of command is, in a sentence. */
export const EXPLICA: Readonly<Record<TipoComando, string>> = {
  funcion: 'Lo calcula la hoja al instante, exacto y sin conexión.',
  comando: 'Lo resuelve el motor simbólico, con los pasos. La primera vez tarda unos segundos.',
  grafica: 'No se escribe en una fórmula: va en el renglón de la cabecera de una región Gráfica.',
  panel: 'Se abre desde el panel derecho, con sus casillas y sus pasos.',
};

/**
 * The type asks for an entry per kind, so a new TipoComando does not compile until it has its chip
 * here and its sentence in EXPLICA.
 */
const CHIPS: Readonly<Record<TipoComando, readonly [texto: string, cls: string]>> = {
  funcion: ['al instante', 'es-ya'],
  comando: ['motor', 'es-motor'],
  grafica: ['gráfica', 'es-graf'],
  panel: ['panel', 'es-panel'],
};

/**
 * Gives false, not an empty section, when there are no lines, so that a heading never stands
 * alone.
 */
const seccion = (titulo: string, lineas: Hijo[]): Hijo =>
  lineas.length > 0 && el('section', null, el('h3', null, titulo), lineas);

/** What an operation of the side panel will ask for, read from the operation itself. */
function deOperacion(id: string): Hijo[] {
  // Looked up when the card is built: with no operation under this id both lists stay empty and
  // both sections drop out.
  const operacion = TORV.Operaciones?.get(id);
  const campos = operacion?.campos ?? [];
  const ejemplo = Object.entries(operacion?.ejemplo ?? {});
  return [
    seccion(
      'Qué te va a pedir',
      campos.map((c) => el('p', null, el('b', null, c.etiqueta ?? c.nombre), c.ayuda && ` — ${c.ayuda}`)),
    ),
    seccion(
      'Un ejemplo de lo que espera',
      ejemplo.map(([campo, valor]) => el('p', null, `${campo}: ${valor.replaceAll('\n', ' · ')}`)),
    ),
  ];
}

function ejemplo({ ej }: FichaComando, escribe: () => void): Hijo {
  const boton = el(
    'button',
    {
      type: 'button',
      class: 'torv-btn is-sm',
      title: 'Inserta el ejemplo completo, listo para pulsar Enter',
      onclick: escribe,
    },
    'Escribirlo en la hoja',
  );
  // An empty ej is returned as it is, so neither the heading nor the button appears.
  return ej && seccion('Ejemplo', [el('code', null, ej), boton]);
}

/** The card of a command. What its buttons do is the caller's. */
export function tarjeta(ficha: FichaComando, hace: { escribe(): void; cierra(): void }): HTMLElement {
  const { n, rot, desc, tipo, sintaxis, ojo } = ficha;
  const [texto, cls] = CHIPS[tipo];
  const formas = sintaxis.map((forma) => el('code', null, forma));
  return sinFoco(
    el(
      'div',
      {
        class: 'torv-ayudacmd',
        role: 'dialog',
        aria: { label: `Ayuda de ${n}` },
        // the sheet under it has keys of its own
        onkeydown: (ev) => ev.stopPropagation(),
      },
      el(
        'header',
        null,
        el('code', null, n),
        el('span', null, rot),
        el('em', { class: ['torv-comando-chip', cls] }, texto),
        el(
          'button',
          {
            type: 'button',
            class: 'torv-ibtn is-sm',
            title: 'Cerrar (Esc)',
            'aria-label': 'Cerrar',
            onclick: hace.cierra,
          },
          el('i', { class: 'fa-solid fa-xmark', 'aria-hidden': 'true' }),
        ),
      ),
      el('p', null, desc),
      el('p', { class: 'torv-ayudacmd-que' }, EXPLICA[tipo]),
      tipo === 'panel' ? deOperacion(n) : seccion('Cómo se escribe', formas),
      ejemplo(ficha, hace.escribe),
      ojo && el('p', { class: 'torv-nota is-warn' }, el('b', null, 'Ojo: '), ojo),
    ),
  );
}
