/*
 * Edits the options of a control as rows of value and text. `it.opciones` is read once into an
 * array that all the rows share; an edit changes its entry there, and the whole array is written
 * back and passed on through `f.refresca`. Editing a row leaves the others standing, while adding,
 * removing or choosing the initial option rebuilds the editor.
 */
import { el } from '../../../kits/dom';
import { escribeOpciones, leeOpciones } from '../../../math/controles/opciones';
import type { Opcion } from '../../../math/controles/tipos';
import { boton, icono, terminaConTecla } from '../../base/piezas';
import type { Ficha } from './campos';

/**
 * From this many options on, a group of option buttons takes no more.
 */
const A_LA_VISTA = 6;
const SIN_SITIO = 'Caben seis opciones a la vista; para más, usa una «Lista de opciones»';

/** The next number that no option has. */
function siguienteValor(opciones: readonly Opcion[]): string {
  // Starts just past the count and goes up while the number is taken: with values 1, 2 and 4 it
  // tries 4, finds it used and gives 5. Gaps lower down are not filled.
  let n = opciones.length + 1;
  while (opciones.some((o) => o.v === String(n))) n++;
  return String(n);
}

/** The options of a list or of option buttons, row by row. */
export function editorOpciones(f: Ficha): HTMLElement {
  const { it } = f;
  const enGrupo = it.clase === 'opciones';
  const opciones = leeOpciones(it.opciones);
  // The only way back into the item, so that the stored form always comes from `escribeOpciones`.
  // `entera` is needed when the number of rows changes.
  const escribe = (nuevas: Opcion[], etiqueta = 'Opciones de una lista', entera = false): void => {
    it.opciones = escribeOpciones(nuevas);
    f.refresca(etiqueta, entera);
  };
  const campo = (o: Opcion, k: number, parte: 'v' | 't', aria: string, ph: string): HTMLInputElement => {
    const entrada = el('input', {
      type: 'text',
      class: parte === 'v' ? 'is-mono' : undefined,
      'aria-label': `${aria} ${k + 1}`,
      placeholder: ph,
      value: o[parte],
      spellcheck: 'false',
      autocapitalize: parte === 't' ? 'sentences' : 'off',
      autocomplete: 'off',
      onkeydown: terminaConTecla,
      onchange() {
        // The old value is kept for comparison: if 9.8 was the current or the initial one and
        // becomes 9.81, those fields follow it instead of pointing to an option that is gone.
        // Changing the text touches neither.
        const antes = o[parte];
        o[parte] = entrada.value.trim();
        if (parte === 'v') {
          if (it.valor === antes) it.valor = o.v;
          if (it.inicial === antes) it.inicial = o.v;
        }
        // `o` is an entry of this same array, so the edit is already in it.
        escribe(opciones);
      },
    });
    return entrada;
  };
  const fila = (o: Opcion, k: number): HTMLElement => {
    const esInicial = o.v === it.inicial;
    const inicial = boton(
      esInicial ? 'fa-solid fa-circle-dot' : 'fa-regular fa-circle',
      esInicial ? 'Es la opción inicial' : 'Hacer que sea la opción inicial',
      () => {
        it.inicial = o.v;
        // The control also jumps to the new initial option, and the rebuild moves the filled
        // circle from one row to the other.
        it.valor = o.v;
        f.refresca('Opción inicial de una lista', true);
      },
    );
    inicial.setAttribute('aria-pressed', String(esInicial));
    return el(
      'div',
      { class: 'torv-ct-opcion' },
      inicial,
      campo(o, k, 'v', 'Valor de la opción', '9.81'),
      campo(o, k, 't', 'Texto de la opción', 'Tierra'),
      boton('fa-solid fa-xmark', 'Quitar esta opción', () =>
        escribe(opciones.toSpliced(k, 1), 'Quitar una opción', true),
      ),
    );
  };
  // Only option buttons have this limit; a list can go on growing.
  const llena = enGrupo && opciones.length >= A_LA_VISTA;
  const anade = (): void => {
    const { ui } = f.r;
    const v = siguienteValor(opciones);
    escribe([...opciones, { v, t: `Opción ${v}` }], 'Añadir una opción', true);
    // The rebuild has replaced these rows, so the new one is looked up in the editor. Only the
    // open card has rows and the new option goes last, so the last value input is the right one.
    const valores = ui?.editor.querySelectorAll<HTMLInputElement>('.torv-ct-opcion input.is-mono');
    const nuevo = valores?.[valores.length - 1];
    nuevo?.focus();
    nuevo?.select();
  };
  return el(
    'div',
    { class: 'torv-ct-ops' },
    el(
      'div',
      { class: 'torv-ct-opcion es-cabeza' },
      el('b', null, enGrupo ? 'Opciones (de 2 a 6)' : 'Opciones de la lista'),
      el('small', null, 'valor'),
      el('small', null, 'texto que se ve'),
    ),
    opciones.map(fila),
    el(
      'button',
      {
        type: 'button',
        class: 'torv-btn is-tenue is-sm',
        disabled: llena,
        title: llena ? SIN_SITIO : undefined,
        onclick: anade,
      },
      icono('fa-solid fa-plus'),
      ' Añadir opción',
    ),
  );
}
