import type { AlgunTrazo, Trazo, TrazoDe } from '../../core/ajenos';
import type { Comando } from '../../core/documento/tipos';
import { el, icono, oyentes, sinFoco } from '../../kits/dom';
import type { P2 } from '../../kits/plano/tipos';
import { aplicaXF, colorCSS, conocido, limpiaTxt, MAX_TXT, reancla, rutaTexto, xfDe } from '../../math/dibujo/trazos';
import { TORV } from '../../torv';
import { conNuevos } from './ediciones';
import { guarda } from './guarda';
import type { DibujoRegion } from './region';

export interface OpcionesEditor {
  /** In window pixels: the left end of the text at half its height, or its middle. */
  x: number;
  y: number;
  centrado?: boolean;
  tam?: number;
  valor?: string;
  color?: string;
  alConfirmar(texto: string): void;
  alCancelar?(): void;
}

const SIMBOLOS = [...'αβγδεζηθλμνπρστφχψωΔΣΩΦ', ...'₀₁₂₃₄²³°′⊥∥∠△≈≠≤≥±×·÷√∞→←↑↓⇒', ...['F⃗', 'v⃗', 'a⃗', 'x̂', 'ŷ']];

let editor: { cierra(confirma: boolean): void; asienta(): void } | null = null;
export const editorTextoAbierto = (): boolean => editor !== null;
export const cierraEditorTexto = (confirma = true): void => editor?.cierra(confirma);
/** Puts what is being written on the paper, which is about to be saved. The field goes on, and makes its step at its end. */
export const asientaTexto = (): void => editor?.asienta();

function inserta(campo: HTMLInputElement, signo: string): void {
  campo.setRangeText(signo, campo.selectionStart ?? 0, campo.selectionEnd ?? 0, 'end');
  campo.dispatchEvent(new Event('input'));
  campo.focus();
}

/**
 * A small field on the paper, where the label goes. Enter, a press outside and keys that lead out of it put it there, Escape
 * puts its symbols away, and then gives it up.
 */
export function abreEditorTexto(o: OpcionesEditor): void {
  cierraEditorTexto();
  const vida = oyentes();
  let puesto = '';
  let paso: Comando | undefined;
  /** Puts the text on the paper, in the place of what a save has taken in of it. */
  const pon = (texto: string): void => {
    if (texto === puesto) return;
    const { history } = TORV.App!.doc;
    if (paso) history.olvida(paso);
    const antes = history.pila.at(-1);
    if (texto) o.alConfirmar(texto);
    const ultimo = history.pila.at(-1);
    paso = ultimo === antes ? undefined : ultimo;
    puesto = texto;
  };
  const cierra = (confirma: boolean): void => {
    if (vida.signal.aborted) return;
    editor = null;
    vida.termina();
    caja.remove();
    const texto = confirma ? limpiaTxt(campo.value) : '';
    pon(texto);
    if (!texto) o.alCancelar?.();
  };
  const mide = (): void => {
    campo.size = Math.max(8, Math.min(60, [...campo.value].length + 2));
  };
  const campo = el('input', {
    ...{ type: 'text', class: 'torv-dib-campo', value: o.valor ?? '', maxlength: MAX_TXT, spellcheck: 'false' },
    ...{ autocomplete: 'off', placeholder: 'F, m, θ = 30°…', 'aria-label': 'Texto de la etiqueta' },
    style: {
      fontSize: `${Math.max(16, Math.min(64, Math.round(o.tam ?? 20)))}px`,
      color: colorCSS(o.color ?? 'tinta'),
    },
    oninput: mide,
    onkeydown(ev) {
      ev.stopPropagation();
      if (ev.isComposing || (ev.key !== 'Enter' && ev.key !== 'Escape')) return;
      ev.preventDefault();
      if (ev.key === 'Escape' && !signos.hidden) alternaSignos();
      else cierra(ev.key === 'Enter');
    },
  });
  const signos = el(
    'div',
    { class: 'torv-dib-signos', role: 'group', aria: { label: 'Letras griegas y símbolos' }, hidden: true },
    SIMBOLOS.map((s) => el('button', { type: 'button', title: `Escribir ${s}`, onclick: () => inserta(campo, s) }, s)),
  );
  const alternaSignos = (): void => {
    signos.hidden = !signos.hidden;
    coloca();
  };
  const boton = (titulo: string, cara: string | HTMLElement, onclick: () => void): HTMLElement =>
    el('button', { type: 'button', class: 'torv-ibtn', title: titulo, 'aria-label': titulo, onclick }, cara);
  const caja = sinFoco(
    el(
      'div',
      { class: 'torv-popover torv-dib-escribe', role: 'dialog', aria: { label: 'Escribir la etiqueta' } },
      el(
        'div',
        { class: 'torv-dib-escribe-fila' },
        campo,
        boton('Letras griegas y símbolos', 'αΩ', alternaSignos),
        boton('Poner la etiqueta (Enter)', icono('fa-solid fa-check'), () => cierra(true)),
        boton('Cancelar (Esc)', icono('fa-solid fa-xmark'), () => cierra(false)),
      ),
      signos,
    ),
  );
  const coloca = (): void => {
    const { offsetWidth: w, offsetHeight: h } = caja;
    const fila = (caja.firstElementChild as HTMLElement).offsetHeight;
    const x = o.centrado ? o.x - w / 2 : o.x - 8;
    caja.style.left = `${Math.max(6, Math.min(innerWidth - w - 6, x))}px`;
    caja.style.top = `${Math.max(6, Math.min(innerHeight - h - 6, o.y - fila / 2 - 6))}px`;
  };
  mide();
  document.body.append(caja);
  coloca();
  editor = { cierra, asienta: () => pon(limpiaTxt(campo.value)) };
  caja.addEventListener('pointerdown', (ev) => ev.stopPropagation());
  // the press that opened it is not over yet
  setTimeout(() => {
    if (vida.signal.aborted) return;
    campo.focus();
    if (o.valor) campo.select();
    const fuera = (ev: Event): boolean => !caja.contains(ev.target as Node);
    vida.en(document, 'pointerdown', (ev) => fuera(ev) && cierra(true), { capture: true });
    // who only goes to another window comes back to the field
    vida.en(caja, 'focusout', () => setTimeout(() => caja.contains(document.activeElement) || cierra(true)));
  });
}

/** The strokes along a way of child indices, from the outermost. */
function camino(t: AlgunTrazo | undefined, ruta: readonly number[]): Trazo[] {
  const pasos: Trazo[] = [];
  let aqui = t;
  for (const i of [...ruta, -1]) {
    if (!conocido(aqui)) return [];
    pasos.push(aqui);
    aqui = aqui.t === 'grupo' ? aqui.hijos[i] : undefined;
  }
  return pasos;
}

/** The stroke with another text at the end of the way. What stands around the label in a turned group stays in place. */
function conTexto(t: AlgunTrazo, ruta: readonly number[], txt: string): AlgunTrazo {
  if (!conocido(t)) return t;
  if (t.t === 'texto') return { ...t, txt };
  if (t.t !== 'grupo') return t;
  const [i, ...resto] = ruta;
  const hijos = t.hijos.map((h, k) => (k === i ? conTexto(h, resto, txt) : h));
  return reancla(t, { ...t, hijos });
}

/** Writes a label anew, as one step; the same text is none. */
function cambiaTexto(r: DibujoRegion, i: number, ruta: readonly number[], texto: string): boolean {
  const txt = limpiaTxt(texto);
  const rotulo = camino(r.trazos[i], ruta).at(-1);
  if (!txt || rotulo?.t !== 'texto' || rotulo.txt === txt) return false;
  return guarda(r, conNuevos(r.trazos, [i], [conTexto(r.trazos[i]!, ruta, txt)]), 'Escribir la etiqueta');
}

/** Opens the field over the one label of a stroke; false when it has none, or several. */
export function editaTexto(r: DibujoRegion, i: number): boolean {
  const ruta = rutaTexto(r.trazos[i]);
  if (!ruta || r.locked) return false;
  const pasos = camino(r.trazos[i], ruta);
  const rotulo = pasos.at(-1) as TrazoDe<'texto'>;
  const centro = pasos.slice(0, -1).reduceRight((p: P2, g) => aplicaXF(g, p), rotulo.o);
  const escala = pasos.reduce((s, t) => s * Math.sqrt(Math.abs(xfDe(t).sx * xfDe(t).sy)), 1);
  const papel = r.svg.getBoundingClientRect();
  const k = papel.width / (r.w || 1) || 1;
  if (!r.selected) r.doc.select([r.id]);
  abreEditorTexto({
    ...{ x: papel.left + centro[0] * k, y: papel.top + centro[1] * k, centrado: true },
    ...{ tam: rotulo.tam * escala * k, valor: rotulo.txt, color: rotulo.c },
    alConfirmar: (texto) => void cambiaTexto(r, i, ruta, texto),
  });
  return true;
}
