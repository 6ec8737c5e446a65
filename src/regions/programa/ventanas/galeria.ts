/*
 * Shows the sample programs in a window, grouped by area and narrowed by a chip and a search text.
 * `elegida` and the search box are the whole state; each change calls `pinta`, which works out the
 * list afresh from both. A press on a sample closes the window and commits a copy of it to the
 * region.
 */
import { el, pela, vacio } from '../../../kits/dom';
import { Programa } from '../../../math/programa/bloques';
import type { EjemploPrograma } from '../../../math/programa/ejemplos';
import { pide, TORV } from '../../../torv';
import { icono } from '../../base/piezas';
import type { ProgramaRegion } from '../region';

const NIVELES = ['básico', 'medio', 'avanzado'];
const TODAS = '';

/**
 * Levels run from 1 to 3: level 2 gives «●●○». Above 3 the second count would be negative, and
 * `repeat` throws on that.
 */
const puntos = (nivel: number): string => '●'.repeat(nivel) + '○'.repeat(NIVELES.length - nivel);

/**
 * The text goes through `pela` just as the search does, so that both are compared in the same
 * form.
 */
const buscable = ({ titulo, d, area, codigo = '' }: EjemploPrograma): string =>
  pela([titulo, d, area, codigo].join(' '));

function usa(r: ProgramaRegion, { titulo, prog, prueba = {} }: EjemploPrograma): void {
  TORV.App?._cierraModal?.();
  // The samples stay loaded and can be used again, while the cards edit their records in place;
  // without the clone, an edit would change the sample itself. The trial values are copied for the
  // same reason.
  const copia = Programa.renueva(Programa.normaliza(structuredClone(prog)));
  r.commit({ prog: copia, prueba: { ...prueba }, verTraza: true }, `Ejemplo: ${titulo}`);
  r.el?.focus({ preventScroll: true });
}

const ficha = (r: ProgramaRegion, ejemplo: EjemploPrograma): HTMLElement =>
  el(
    'button',
    { type: 'button', class: 'torv-tarjeta', onclick: () => usa(r, ejemplo) },
    el(
      'b',
      null,
      ejemplo.titulo,
      ' ',
      el('span', { class: 'torv-pr-nivel', title: NIVELES[ejemplo.nivel - 1] }, puntos(ejemplo.nivel)),
    ),
    el('small', null, ejemplo.d),
  );

/** Programs ready to use, by areas. */
export async function abreEjemplos(r: ProgramaRegion): Promise<void> {
  const { App } = TORV;
  if (!App) return;
  const ejemplos = await pide('ProgramaEjemplos');
  // Keeps the order of `AREAS` and leaves out those without a sample, which would give a chip with
  // nothing behind it.
  const areas = ejemplos.AREAS.filter((a) => ejemplos.some((e) => e.area === a));
  let elegida = TODAS;
  const lista = el('div', { class: 'torv-pr-galeria' });
  const busca = el('input', {
    type: 'search',
    placeholder: 'buscar: primos, texto, física, *args…',
    'aria-label': 'Buscar un ejemplo',
    spellcheck: 'false',
    'data-enter-propio': true,
    // The arrow puts off reading `pinta`, a constant that is set further down; naming it directly
    // here would throw.
    oninput: () => pinta(),
  });
  const fichas = [TODAS, ...areas].map((area) =>
    el(
      'button',
      {
        type: 'button',
        class: 'torv-chip',
        onclick: () => {
          elegida = area;
          pinta();
        },
      },
      area || `Todas (${ejemplos.length})`,
    ),
  );
  const pinta = (): void => {
    // Chips and areas are matched by position, so this array must have the order from which the
    // chips were made.
    for (const [i, f] of fichas.entries()) f.ariaPressed = String([TODAS, ...areas][i] === elegida);
    const q = pela(busca.value.trim());
    // An empty search is contained in every text, so it keeps all samples.
    const hallados = ejemplos.filter((e) => buscable(e).includes(q));
    // The search applies within the chosen area too. The number in a heading counts the hits, not
    // all samples of the area, and an area without hits gets no heading.
    lista.replaceChildren(
      ...(elegida ? [elegida] : areas).flatMap((area) => {
        const suyos = hallados.filter((e) => e.area === area);
        if (suyos.length === 0) return [];
        return [
          el('h3', null, `${area} (${suyos.length})`),
          el(
            'div',
            { class: 'torv-pr-fichas' },
            suyos.map((e) => ficha(r, e)),
          ),
        ];
      }),
    );
    if (!lista.hasChildNodes()) vacio(lista, 'Ningún ejemplo coincide.');
  };
  // Fills the list and marks the pressed chip before the window opens.
  pinta();
  await App.modal({
    title: 'Ejemplos de programas',
    body: [
      el(
        'div',
        { class: 'torv-pr-busca' },
        el('label', { class: 'torv-caja-busca' }, icono('fa-solid fa-magnifying-glass'), busca),
        el('div', { class: 'torv-chips' }, fichas),
      ),
      lista,
    ],
    wide: true,
    focus: busca,
    buttons: [{ label: 'Cerrar', value: null, primary: true }],
  });
}
