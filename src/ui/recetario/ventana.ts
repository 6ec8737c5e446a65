/*
 * Shows the recipe book in a modal and carries out what was chosen in it once the modal has
 * closed. abre builds the cards once, keyed by recipe, and libro only picks which of them stand in
 * the list as the search text or the area changes. A choice on a card is stored as a pending
 * function and the dialog is closed; abre, which is waiting for the modal, then runs it. The
 * chosen area is kept in the preferences, the search text is not.
 */
import type { Region } from '../../core/documento/tipos';
import type { ServiciosApp } from '../../core/servicios';
import { RecetarioDatos } from '../../datos/recetario';
import { conDedo, el, prefs } from '../../kits/dom';
import { cierraModal } from '../app/avisos';
import { escribeFormula } from '../escribe-formula';
import { type CeldaPython, enCelda, enPython, hayCeldas } from './acciones';
import { buscar } from './busca';
import { tarjeta } from './tarjeta';

const CLAVE = 'torv-recetario-area';
const { areas, recetas, verdad } = RecetarioDatos;

const introduccion = (deCelda: boolean): string =>
  deCelda
    ? `${recetas.length} ejemplos de Python por áreas, con su resultado calculado con ${verdad}. «Poner en esta celda» lo escribe en tu celda, debajo de lo que ya tenga, y la ejecuta.`
    : `${recetas.length} ejemplos cortos por áreas. Cada uno dice qué enseña, cómo se escribe en la hoja (si la hoja lo hace) y en Python, y su resultado, calculado con ${verdad}.`;

const areaGuardada = (): string => {
  // A stored id that is not among the areas falls back to «Todas»; otherwise no chip would be lit
  // and the list would come out empty.
  const id = prefs.lee(CLAVE) ?? '';
  return areas.some((a) => a.id === id) ? id : '';
};

/** Search box, chips of the areas, and the cards that match. */
function libro(hechas: ReadonlyMap<unknown, HTMLElement>): { cuerpo: HTMLElement[]; caja: HTMLInputElement } {
  let area = areaGuardada();
  const cuenta = el('small', { class: 'torv-rec-cuenta', role: 'status' });
  const lista = el('div', { class: 'torv-rec-lista' });
  const caja = el('input', {
    type: 'search',
    placeholder: 'derivada, primos, interés, matriz inversa, tiro parabólico…',
    'aria-label': 'Buscar un ejemplo',
    autocomplete: 'off',
    'data-enter-propio': '',
    // Wrapped in a function because pinta is a const declared further down: naming it directly
    // here would read it before it has a value.
    oninput: () => pinta(),
  });
  const chips = [{ id: '', t: 'Todas' }, ...areas].map(({ id, t }) =>
    el(
      'button',
      {
        type: 'button',
        class: 'torv-chip',
        dataset: { id },
        onclick: () => {
          area = id;
          prefs.guarda(CLAVE, id);
          pinta();
        },
      },
      t,
    ),
  );
  // Reads the two inputs of the search, area and caja.value, afresh on each call, so handlers only
  // have to change one of them and call it.
  const pinta = (): void => {
    for (const chip of chips) {
      chip.classList.toggle('is-on', chip.dataset.id === area);
      chip.ariaPressed = String(chip.dataset.id === area);
    }
    const halladas = buscar(caja.value, area);
    cuenta.textContent = halladas.length === 1 ? '1 ejemplo' : `${halladas.length} ejemplos`;
    // Puts the ready cards back in the order found instead of building new ones. The lookup holds
    // because buscar returns the very objects of RecetarioDatos.recetas, which are the keys of the
    // map; a copied recipe would find nothing.
    lista.replaceChildren(...halladas.map((r) => hechas.get(r)!));
    if (halladas.length === 0) {
      const nada = `Ningún ejemplo coincide con «${caja.value}». Prueba con otra palabra o elige «Todas».`;
      lista.append(el('p', { class: 'torv-vacio' }, nada));
    }
    // A new result is read from its top, not from where the former list was scrolled to.
    lista.scrollTop = 0;
  };
  pinta();
  const lupa = el('i', { class: 'fa-solid fa-magnifying-glass', 'aria-hidden': 'true' });
  const barra = el('div', { class: 'torv-rec-barra' }, el('label', { class: 'torv-caja-busca' }, lupa, caja), cuenta);
  return { cuerpo: [barra, el('div', { class: 'torv-chips' }, chips), lista], caja };
}

/** Opens the book of recipes; from a Python cell, its recipes go into that cell. */
export async function abre(app: ServiciosApp, { celda }: { celda?: Region } = {}): Promise<void> {
  // Stays null when the dialog is closed without a choice, and then nothing runs after it.
  let despues: (() => void) | null = null;
  // the new formula or cell takes the focus once the dialog has given it back
  const elige = (hace: () => void) => (): void => {
    // Stored before closing, so that it is in place by the time the wait for the modal ends.
    despues = hace;
    cierraModal();
  };
  const acciones = {
    hoja: (texto: string) => elige(() => void escribeFormula(app, texto))(),
    python:
      celda || hayCeldas()
        ? (codigo: string) =>
            elige(() => (celda ? enCelda(app, celda as CeldaPython, codigo) : enPython(app, codigo)))()
        : null,
    deCelda: celda !== undefined,
    copiado: (si: boolean) =>
      void (si
        ? app.toast('Copiado. Pégalo con Ctrl+V donde quieras.', { tipo: 'ok', ms: 2000 })
        : app.toast('El navegador no dejó copiar: selecciona el texto y usa Ctrl+C.', { tipo: 'warn' })),
  };
  const { cuerpo, caja } = libro(new Map(recetas.map((r) => [r, tarjeta(r, acciones)])));
  await app.modal({
    title: celda ? 'Ejemplos de Python' : 'Recetario de ejemplos',
    body: [el('p', { class: 'torv-pista' }, introduccion(celda !== undefined)), ...cuerpo],
    wide: true,
    cls: 'torv-rec-modal',
    focus: conDedo() ? undefined : caja,
    buttons: [{ label: 'Cerrar', value: null, primary: true }],
  });
  // The cast is needed because the assignment happens inside a closure: TypeScript still takes the
  // variable for null here and would reject the call.
  (despues as (() => void) | null)?.();
}
