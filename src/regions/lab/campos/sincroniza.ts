/*
 * Brings rows already built into line with what the fields now hold, and marks those an error is
 * about. `sincroniza` takes the changeable fields of the current tab and has `alDia` ask their
 * hooks again in each form. Attributes are mostly compared before they are written, so an
 * unchanged row is hardly touched.
 */
import { ponIndices } from '../../../kits/dom';
import type { LabRegion } from '../region';
import type { CeldaCampo, Celdas } from '../tipos';
import { enciende } from './botones';
import { ayuda, ejemplo, esDinamico, rotulo, visible } from './segun';
import { elige, llena } from './selector';

function alDia(lab: LabRegion, celda: CeldaCampo): void {
  const { c, f, rot, inp } = celda;
  const nombre = rotulo(lab, c);
  ponIndices(rot, nombre);
  // Where there is no single control, the name belongs to the group: an inner one for buttons, the
  // row itself for lists.
  const conNombre = inp ?? f.querySelector('[role="group"]') ?? f;
  if (conNombre.ariaLabel !== nombre) conNombre.ariaLabel = nombre;
  if (inp && 'placeholder' in inp) {
    const ph = ejemplo(lab, c);
    if (inp.placeholder !== ph) inp.placeholder = ph;
  }
  const titulo = ayuda(lab, c);
  if (f.title !== titulo) f.title = titulo;
  if (celda.botones) enciende(lab, celda);
  if (inp instanceof HTMLSelectElement) {
    // Options first, then the choice: `elige` may write another value into the field when the held
    // one is no longer offered.
    llena(lab, inp, c);
    elige(lab, inp, c);
  }
  const oculta = !visible(lab, c);
  if (f.hidden !== oculta) f.hidden = oculta;
}

/** Marks the fields with these keys, and no others. */
export function marca(culpables: readonly string[], formularios: readonly Celdas[]): void {
  for (const celdas of formularios) {
    for (const { c, inp, f } of Object.values(celdas)) {
      const suyo = culpables.includes(c.k);
      // Buttons and lists have no `inp`, so their whole row carries the mark.
      const editor = inp ?? f;
      if ((editor.ariaInvalid === 'true') !== suyo) editor.ariaInvalid = suyo ? 'true' : null;
    }
  }
}

/** Brings the fields that follow others up to date, in every form that shows them. */
export function sincroniza(lab: LabRegion, formularios: readonly Celdas[]): void {
  const dinamicos = lab.pestanaActual().campos.filter(esDinamico);
  for (const celdas of formularios) {
    for (const { k } of dinamicos) {
      const celda = celdas[k];
      // A form need not have a row for each key, and those without one are passed over.
      if (celda) alDia(lab, celda);
    }
  }
}
