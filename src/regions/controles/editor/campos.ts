/*
 * Builds the rows of a control's card: text and number inputs, names, selects and the unit button.
 * Each row is drawn from the live item. On a change, an input writes its key straight into that
 * item and then calls `refresca`, which the card supplies, to redraw and to record the step. The
 * `data-clave` attribute ties an input to its key, so that `muestraCampo` can later bring it up to
 * date without building it again.
 */
import { bonito } from '../../../core/unidades/formato';
import { el } from '../../../kits/dom';
import { nombreLimpio } from '../../../math/controles/nombres';
import { limpia } from '../../../math/controles/numeros';
import { limpiaTexto } from '../../../math/controles/registro';
import { numeroTecleado } from '../../../math/controles/tecleado';
import type { ItemControl } from '../../../math/controles/tipos';
import { unidadVale } from '../../../math/controles/unidad';
import { TORV } from '../../../torv';
import { icono, terminaConTecla } from '../../base/piezas';
import type { ItemVivo } from '../mandos/tipos';
import type { ControlesRegion } from '../region';
import { renombra } from './cambios';

/** The card of a control, as its fields see it. */
export interface Ficha {
  r: ControlesRegion;
  it: ItemVivo;
  /**
   * Position in `r.items` when the card was built; moving or removing a control rebuilds the
   * editor, and with it this number.
   */
  i: number;
  /** Takes in a change, as one step; `entera`: other fields come and go with it. */
  refresca(etiqueta: string, entera?: boolean): void;
}

type Clave = keyof ItemControl;

interface OpcionesCampo {
  ph?: string;
  clase?: string;
  ayuda?: string;
  numerico?: boolean;
  /**
   * Label of the step that a change records; without it, the general one is used.
   */
  etiqueta?: string;
  /** Written instead of simply stored. */
  toma?(texto: string): void;
}

/**
 * Numbers are written by `limpia`; a missing value becomes an empty field instead of the word
 * "undefined".
 */
const escrito = (v: unknown): string => (typeof v === 'number' ? limpia(v) : String(v ?? ''));

/** The text that a field of a card shows for its key. */
export function muestraCampo(campo: HTMLInputElement, it: ItemVivo): void {
  const texto = escrito(it[campo.dataset.clave as Clave]);
  // The field with the focus is skipped, or a repaint would wipe out what is being typed.
  if (campo !== document.activeElement && campo.value !== texto) campo.value = texto;
}

export function campo(f: Ficha, clave: Clave, rotulo: string, o: OpcionesCampo = {}): HTMLElement {
  const { it } = f;
  const entrada = el('input', {
    type: 'text',
    class: o.clase,
    inputmode: o.numerico ? 'text' : undefined,
    'aria-label': rotulo,
    placeholder: o.ph,
    title: o.ayuda,
    spellcheck: 'false',
    autocapitalize: clave === 'etiqueta' ? 'sentences' : 'off',
    autocomplete: 'off',
    value: escrito(it[clave]),
    dataset: { clave },
    onkeydown: terminaConTecla,
    // `change` comes when the entry is finished and not at every key, so one edit makes one step.
    onchange() {
      const texto = entrada.value.trim();
      if (o.toma) o.toma(texto);
      else if (!o.numerico) Object.assign(it, { [clave]: limpiaTexto(texto) });
      else {
        // The number is read with the control's unit and the names in scope for this panel. A
        // result of NaN leaves the stored value as it was, with a warning only if something had
        // been typed.
        const n = numeroTecleado(texto, it.unidad, f.r.doc.graph.scopeFor(f.r.id));
        if (!Number.isNaN(n)) Object.assign(it, { [clave]: n });
        else if (texto)
          TORV.App?.toast(`«${texto}» no es un número para «${rotulo}»: sigue en ${escrito(it[clave])}.`, {
            tipo: 'warn',
          });
      }
      f.refresca(o.etiqueta ?? 'Cambiar un control');
      // The field goes back to what is stored: after a refused entry, the earlier number returns.
      if (o.numerico) muestraCampo(entrada, it);
    },
  });
  return el('label', { class: 'torv-ct-campo' }, el('span', null, rotulo), entrada);
}

export const numero = (f: Ficha, clave: Clave, rotulo: string): HTMLElement =>
  campo(f, clave, rotulo, { numerico: true });

/** A name that cannot be taken stays written, with what is wrong, so that it can be mended. */
export function nombre(f: Ficha, clave: 'name' | 'name2', rotulo: string, ph: string): HTMLElement {
  return campo(f, clave, rotulo, {
    ph,
    clase: 'is-mono',
    ayuda: 'Es lo que escribes en las fórmulas. Letras, números y _, sin espacios y sin empezar por número.',
    etiqueta: 'Renombrar un control',
    toma(texto) {
      const limpio = nombreLimpio(texto);
      // A refused text is kept under its own mark, and the card's `pinta` skips the fields that
      // carry one. A good name clears the mark, so the field follows the item again.
      f.it[clave === 'name' ? '_nombreMalo' : '_nombreMalo2'] = limpio ? undefined : texto;
      renombra(f.r, f.it, clave, limpio);
    },
  });
}

export function selector<V extends string>(
  rotulo: string,
  opciones: readonly (readonly [V, string])[],
  valor: string | undefined,
  cambia: (v: V) => void,
): HTMLElement {
  const elige = el(
    'select',
    { 'aria-label': rotulo, onchange: () => cambia(elige.value as V), value: valor },
    opciones.map(([v, texto]) => el('option', { value: v }, texto)),
  );
  // Keys pressed in the select stop here, or the handlers of the elements around it would also get
  // the arrows and letters that choose an option.
  elige.addEventListener('keydown', (ev) => ev.stopPropagation());
  return el('label', { class: 'torv-ct-campo' }, el('span', null, rotulo), elige);
}

export function unidad(f: Ficha): HTMLElement {
  const { it, r } = f;
  const texto = el('span');
  const boton = el(
    'button',
    {
      type: 'button',
      class: 'torv-btn is-sm torv-ct-unidad',
      'aria-haspopup': 'dialog',
      title: 'Unidad del control: mínimo, máximo, paso y valor se entienden en esta unidad. Se puede dejar sin unidad.',
      onclick: () =>
        r.eligeUnidad(it, boton, () => {
          // The button repaints itself, because the card's `pinta` reaches only inputs with
          // `data-clave`, and this is not one.
          pinta();
          f.refresca(it.unidad ? 'Unidad de un control' : 'Quitar la unidad de un control');
        }),
    },
    texto,
    icono('fa-solid fa-caret-down'),
  );
  const pinta = (): void => {
    texto.textContent = bonito(it.unidad ?? '') || 'sin unidad';
    boton.classList.toggle('is-sin', !it.unidad);
    // A unit that `unidadVale` turns down is still shown, marked as bad.
    boton.classList.toggle('is-bad', !unidadVale(it.unidad));
  };
  pinta();
  return el('div', { class: 'torv-ct-campo' }, el('span', null, 'Unidad'), boton);
}
