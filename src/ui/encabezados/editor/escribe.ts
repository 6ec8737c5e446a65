import type { Formato } from '../../../core/ajenos';
import { mismosDatos } from '../../../kits/comun';
import { EncabezadoPie } from '../../../math/textos/encabezado-pie';
import { TORV } from '../../../torv';
import { offsets, pintaTrozos, ponOffsets, trozosCrudos } from '../letras';
import { abierta, type Cambio, type Edicion } from './estado';
import { formato } from './formato';
import { apunta } from './historia';
import { refleja } from './refleja';
import { historia } from './vuelve';

const { TOPE_TEXTO } = EncabezadoPie;

const ORDENES: Record<string, () => void> = {
  historyUndo: () => historia(-1),
  historyRedo: () => historia(1),
  formatBold: () => formato('b'),
  formatItalic: () => formato('i'),
  formatUnderline: () => formato('u'),
  formatStrikeThrough: () => formato('s'),
  formatSuperscript: () => formato('sup'),
  formatSubscript: () => formato('sub'),
  formatRemove: () => formato('quitar'),
};

const largo = (t: HTMLElement): number => t.textContent?.length ?? 0;

function avisaLargo(): void {
  TORV.App?.toast(`Cada parte admite ${TOPE_TEXTO} letras.`, { tipo: 'warn', ms: 3000 });
}

/** A text from outside as one line. */
const enLinea = (texto: string): string => texto.replace(/\s+/g, ' ').trim();

/** Writes in the place of what is chosen, as if typed. */
function escribe(t: HTMLElement, texto: string, fmt?: Formato): void {
  const sel = offsets(t) ?? { a: largo(t), b: largo(t) };
  const cabe = TOPE_TEXTO - (largo(t) - (sel.b - sel.a));
  if (texto.length > cabe) avisaLargo();
  const cabido = EncabezadoPie.corta(texto, Math.max(0, cabe));
  if (!cabido) return;
  const trozos = trozosCrudos(t);
  const propio = fmt ?? EncabezadoPie.formatoEn(trozos, sel.a, sel.b > sel.a ? sel.a + 1 : sel.a).fmt;
  pintaTrozos(t, EncabezadoPie.insertaTexto(EncabezadoPie.quitaTexto(trozos, sel.a, sel.b), sel.a, cabido, propio));
  const fin = sel.a + cabido.length;
  ponOffsets(t, fin, fin);
}

/** Typing where a format waits: the letters take it, and so do the next. */
function conPendiente(ed: Edicion, t: HTMLElement, a: number, texto: string): void {
  const { cambio } = ed.pend!;
  const antes = EncabezadoPie.formatoEn(trozosCrudos(t), a, a).fmt;
  escribe(t, texto, EncabezadoPie.conCambio(antes, cambio));
  ed.pend = { t, a: a + texto.length, cambio };
}

const completo = (f: Formato): Cambio => ({
  ...{ b: null, i: null, u: null, s: null, sup: null, sub: null, c: null, f: null, z: null, fondo: null },
  ...f,
});

/** The format of what is about to be deleted: the letter typed in its place takes it. */
let borrado: Formato | null = null;

function antesDeBorrar(t: HTMLElement, atras: boolean): void {
  const sel = offsets(t);
  const trozos = trozosCrudos(t);
  if (!sel) return;
  const a = sel.a === sel.b && atras ? sel.a - 1 : sel.a;
  borrado = a >= 0 ? EncabezadoPie.formatoEn(trozos, a, a + 1).fmt : null;
}

function trasBorrar(ed: Edicion, t: HTMLElement): void {
  const sel = offsets(t);
  if (!borrado || !sel) return;
  const queda = EncabezadoPie.formatoEn(trozosCrudos(t), sel.a, sel.a).fmt;
  if (!mismosDatos(queda, borrado)) ed.pend = { t, a: sel.a, cambio: completo(borrado) };
  borrado = null;
}

function antes(ed: Edicion, t: HTMLElement, ev: InputEvent): void {
  const { inputType: tipo } = ev;
  const propia = Object.hasOwn(ORDENES, tipo) ? ORDENES[tipo] : null;
  if (propia || /^(?:format|insertParagraph|insertLineBreak|insertFrom)/.test(tipo)) {
    ev.preventDefault();
    propia?.();
    if (tipo === 'insertFromDrop' || tipo === 'insertFromPaste') suelta(t, ev);
    return;
  }
  if (ev.isComposing) return;
  if (tipo.startsWith('delete')) {
    antesDeBorrar(t, tipo.endsWith('Backward'));
    return;
  }
  const sel = offsets(t);
  if (tipo !== 'insertText' || !ev.data || !sel) return;
  const pendiente = ed.pend?.t === t && ed.pend.a === sel.a && sel.a === sel.b;
  if (!pendiente && sel.a === sel.b && largo(t) < TOPE_TEXTO) return;
  ev.preventDefault();
  if (pendiente) conPendiente(ed, t, sel.a, ev.data);
  else escribe(t, ev.data);
  apunta(true);
  refleja();
}

/** A drop, or a paste that no key asked for: only its letters come in. */
function suelta(t: HTMLElement, ev: InputEvent): void {
  const [rango] = ev.getTargetRanges();
  const texto = enLinea(ev.dataTransfer?.getData('text/plain') ?? ev.data ?? '');
  if (!texto) return;
  if (rango)
    getSelection()?.setBaseAndExtent(rango.startContainer, rango.startOffset, rango.endContainer, rango.endOffset);
  escribe(t, texto);
  apunta(false);
}

/** Keyboards that compose words tell what was written at the end. */
function componiendo(ed: Edicion, t: HTMLElement): void {
  let desde: { a: number; cambio: Cambio } | null = null;
  ed.vida.en(t, 'compositionstart', () => {
    desde = ed.pend?.t === t ? { a: ed.pend.a, cambio: ed.pend.cambio } : null;
  });
  ed.vida.en(t, 'compositionend', ({ data }) => {
    const sel = offsets(t);
    let trozos = trozosCrudos(t);
    if (desde && data) trozos = EncabezadoPie.aplicaFormato(trozos, desde.a, desde.a + data.length, desde.cambio);
    const sobra = largo(t) > TOPE_TEXTO;
    if (sobra) avisaLargo();
    if (!sobra && !desde) return;
    pintaTrozos(t, EncabezadoPie.saneaTrozos(trozos));
    const fin = Math.min(sel?.b ?? 0, largo(t));
    ponOffsets(t, fin, fin);
    desde = null;
    apunta(true);
  });
}

/** Makes a zone take what is typed, pasted and dropped. */
export function enlazaEscritura(ed: Edicion, t: HTMLElement): void {
  const { vida } = ed;
  vida.en(t, 'beforeinput', (ev) => antes(ed, t, ev as InputEvent));
  vida.en(t, 'input', (ev) => {
    if ((ev as InputEvent).inputType?.startsWith('delete')) trasBorrar(ed, t);
    apunta(true);
  });
  vida.en(t, 'paste', (ev) => {
    ev.preventDefault();
    ev.stopPropagation();
    const texto = enLinea(ev.clipboardData?.getData('text/plain') ?? '');
    if (!texto) return;
    escribe(t, texto);
    apunta(false);
    refleja();
  });
  componiendo(ed, t);
}

/** A field, or any text, where the user was writing last. */
export function inserta(texto: string): void {
  const { ed } = abierta;
  if (!ed) return;
  const t = ed.ultima ?? ed.zonas.izq;
  if (!offsets(t)) {
    const { a, b } = ed.sel?.t === t ? ed.sel : { a: largo(t), b: largo(t) };
    t.focus({ preventScroll: true });
    ponOffsets(t, a, b);
  }
  escribe(t, texto);
  apunta(false);
  refleja();
}
