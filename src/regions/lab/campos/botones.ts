/*
 * Builds a row of buttons that act on other fields, and lights the one that matches what those
 * hold. A press commits pending edits, lets the field's own hook or else the laboratory's do the
 * writing, then brings the forms up to date and confirms the step. `enciende` runs when the row is
 * built and again whenever it is synchronised.
 */
import { el, enIndices } from '../../../kits/dom';
import type { LabRegion } from '../region';
import type { CampoLab, CeldaCampo } from '../tipos';
import { encendido, opciones, rotulo } from './segun';

/** Marks the button that stands for what the other fields hold. */
export function enciende(lab: LabRegion, { c, botones, f }: CeldaCampo): void {
  // With no answer from the field this is the text 'null', so no button lights unless one has that
  // very value.
  const activo = String(encendido(lab, c));
  for (const [valor, boton] of botones ?? []) {
    boton.ariaPressed = String(valor === activo);
    boton.classList.toggle('torv-no-imprime', valor !== activo);
  }
  // on paper only a choice says something
  f.classList.toggle('torv-no-imprime', !botones?.has(activo));
}

function pulsa(lab: LabRegion, c: CampoLab, valor: string, texto: string): void {
  if (lab._muerto) return;
  // Comes before the hook writes, so that edits still pending do not go under this button's label.
  lab._commitNow();
  let etiqueta: string | null | undefined;
  try {
    etiqueta = c.alPulsar ? c.alPulsar(lab, valor) : lab.alPulsarBoton?.(c.k, valor);
  } catch (error) {
    console.error('Un botón del laboratorio falló', lab.type, c.k, error);
  }
  lab.sincronizaCampos();
  // Reached after a failed hook too: whatever it wrote before failing is still confirmed. Without
  // a label the step is named after the row and the button.
  lab.confirmar(etiqueta || `${rotulo(lab, c)}: ${texto}`);
}

/** A row of buttons that write into other fields and hold nothing themselves. */
export function filaBotones(lab: LabRegion, c: CampoLab): CeldaCampo {
  const nombre = rotulo(lab, c);
  const botones = new Map(
    opciones(lab, c).map(([valor, texto, title]) => [
      String(valor),
      el('button', { type: 'button', class: 'torv-lab-bt', title, onclick: () => pulsa(lab, c, valor, texto) }, texto),
    ]),
  );
  const rot = el('span', { class: ['torv-lab-rot', c.sinRotulo && 'torv-oculto'] }, enIndices(nombre));
  const grupo = el('div', { class: 'torv-lab-botones', role: 'group', 'aria-label': nombre }, [...botones.values()]);
  const celda = {
    c,
    rot,
    inp: null,
    botones,
    f: el('div', { class: ['torv-lab-fila', c.enDibujo && 'es-en-dibujo'] }, rot, grupo),
  };
  enciende(lab, celda);
  return celda;
}
