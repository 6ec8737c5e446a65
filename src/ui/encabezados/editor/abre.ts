/*
 * Opens one band of one page for writing in the sheet itself. editar settles the record and the
 * page, has the painter make the band, and gathers the state in one Edicion, published as
 * abierta.ed. The zones then become editable and the listeners are attached. What must be undone
 * at the end hangs on ed.vida, so that closing needs no list of its own. The half-made edit
 * reaches the painter through porAbrir.
 */
import type { Hf, Lugar, Zona } from '../../../core/ajenos';
import type { VistaHoja } from '../../../core/servicios';
import { acota } from '../../../kits/comun';
import { el, oyentes, porFotograma } from '../../../kits/dom';
import { EncabezadoPie } from '../../../math/textos/encabezado-pie';
import { TORV } from '../../../torv';
import { hfDe, NOMBRE_LUGAR, NOMBRE_ZONA } from '../franjas';
import { aHex, aplicaEstilo, pintaTrozos } from '../letras';
import { barra, colocaBarra } from './barra';
import { cierra } from './cierra';
import { enlazaEscritura } from './escribe';
import { abierta, type Edicion } from './estado';
import { ponCursor } from './foco';
import { apunta } from './historia';
import { ladoDe } from './lado';
import { enlazaLogos, guardaSitio } from './logos';
import { refleja } from './refleja';
import { tecla, teclaDeLogo } from './teclas';

const { ZONAS } = EncabezadoPie;

/** What opens from the toolbar, and what writes where the caret is: a press there does not leave the band. */
const SUYOS = '.torv-menu, .torv-popover, .torv-modal, .torv-toast, .torv-kbd, .torv-side';

/**
 * For a sheet without a record: the number stays on or off as the page had it.
 */
function nuevoHf(numeraba: boolean): Hf {
  const hf = EncabezadoPie.POR_DEFECTO();
  hf.num.activo = numeraba;
  return hf;
}

/** The number of the page beside the text: it is seen and not typed. */
function ponNumero({ hf, lugar, k, hoja, zonas }: Edicion): void {
  const { num } = hf;
  // Nothing to add when the number is off or belongs to the other band.
  if (!num.activo || num.donde !== lugar) return;
  const chapa = el(
    'span',
    {
      class: 'torv-hf-num',
      contenteditable: 'false',
      title: 'El número de página: se cambia con «Número de página» en la barrita',
    },
    EncabezadoPie.numero(num.empieza + k, num.formato, num.empieza + hoja.pages - 1),
  );
  aplicaEstilo(chapa, num.estilo);
  const zona = EncabezadoPie.zonaDelNumero(num, k);
  // Put beside the editable element and not inside it, so that it never becomes part of the typed
  // text. Pages count from 0: starting at 5, the page with k = 2 shows 7.
  const caja = zonas[zona].parentElement!;
  if (zona === 'der') caja.append(chapa);
  else caja.prepend(chapa);
}

function prepara(ed: Edicion, zona: Zona): void {
  const t = ed.zonas[zona];
  // The painted number goes, for ponNumero adds its own once all zones are prepared.
  t.parentElement!.querySelector('.es-numero')?.remove();
  // The side of the record whose text this zone shows. Labels go by the zone as it is seen.
  const guardada = ladoDe(ed, zona);
  const llano = ed.hf[ed.lugar][guardada];
  // Formatted pieces come first; plain text becomes a single piece without format, and an empty
  // zone gets none.
  pintaTrozos(t, ed.hf.rico[ed.lugar][guardada] ?? (llano ? [{ t: llano }] : []));
  const nombre = NOMBRE_ZONA[zona];
  Object.assign(t.dataset, { zona, vacio: nombre });
  t.contentEditable = 'true';
  t.spellcheck = true;
  t.setAttribute('role', 'textbox');
  t.ariaLabel = `${NOMBRE_LUGAR[ed.lugar]}, ${nombre.toLowerCase()}`;
  t.parentElement!.removeAttribute('title');
  ed.vida.en(t, 'keydown', (ev) => tecla(ed, t, ev));
  ed.vida.en(t, 'focus', () => {
    // Keeps the last zone written in, for when the focus has moved elsewhere.
    ed.ultima = t;
  });
  enlazaEscritura(ed, t);
}

function escucha(ed: Edicion): void {
  const { vida } = ed;
  for (const tipo of ['pointerdown', 'mousedown', 'dblclick', 'click', 'contextmenu'] as const) {
    // Keeps these events from the sheet's own handlers further up. The listener on the document
    // below still sees presses, as it runs in the capture phase.
    vida.en(ed.el, tipo, (ev) => ev.stopPropagation());
  }
  vida.en(ed.el, 'keydown', teclaDeLogo);
  enlazaLogos(ed);
  vida.en(
    document,
    'pointerdown',
    ({ target }) => {
      const nodo = target as Element;
      // A press outside the band, its toolbar and SUYOS ends the edit. The target can be the
      // document itself, which has no closest, hence the optional call.
      if (!ed.el.contains(nodo) && !ed.barra.contains(nodo) && !nodo.closest?.(SUYOS)) cierra();
    },
    { capture: true },
  );
  vida.en(document, 'selectionchange', refleja);
  const recoloca = (): void => ed.coloca();
  // Scrolling of an inner element does not bubble, so only capture hears it from the document.
  vida.en(document, 'scroll', recoloca, { capture: true });
  vida.en(window, 'resize', recoloca);
  if (visualViewport) visualViewport.addEventListener('resize', recoloca, { signal: vida.signal });
  // A placement still waiting for its frame would otherwise run after the edit has ended.
  vida.alAcabar(() => ed.coloca.cancela());
  // Loading replaces the content that the edit belongs to, so what was typed is discarded.
  vida.alAcabar(ed.doc.on('load', () => cierra({ descartar: true })));
}

const bandaEn = ({ els }: VistaHoja, lugar: Lugar, k: number): HTMLElement | null =>
  els.cuts.querySelector(`.torv-hf[data-lugar="${lugar}"][data-k="${k}"]`);

/** Until its band has been painted, the edit has no element: the painter makes it even where the page has none. */
type Naciente = Pick<Edicion, 'lugar' | 'k' | 'hf'> & { el: null };

/** The edit whose band the painter is asked for. */
export const porAbrir: { ed: Naciente | null } = { ed: null };

function pinta(hoja: VistaHoja, nueva: Naciente): HTMLElement | null {
  // Set only while fitPages runs, so other repaints do not find a half-made edit. The band must
  // therefore be painted before that call returns.
  porAbrir.ed = nueva;
  hoja.fitPages();
  porAbrir.ed = null;
  return bandaEn(hoja, nueva.lugar, nueva.k);
}

/** Smaller than this nobody reads what is typed. */
const ZOOM_MIN = 0.7;

/** Brings a sheet that is seen from afar near, as on a phone. The answer puts it back, with the band in sight. */
function acerca(hoja: VistaHoja, banda: HTMLElement): () => void {
  const { zoom, zoomModo } = hoja;
  if (zoom >= ZOOM_MIN) return () => {};
  const { canvas } = hoja.els;
  const { scrollLeft, scrollTop } = canvas;
  hoja.zoomA(1);
  return () => {
    // A fixed zoom goes back to its number, any other mode to the mode itself.
    hoja.zoomA(zoomModo === 'fijo' ? zoom : zoomModo);
    canvas.scrollTop = scrollTop;
    banda.scrollIntoView({ block: 'nearest' });
    // Last, since scrollIntoView may also have moved the canvas sideways.
    canvas.scrollLeft = scrollLeft;
  };
}

/** Opens a band of a page for writing. False when there is none. */
export function editar(hoja: VistaHoja, lugar: Lugar, pagina: number, zona: Zona): boolean {
  if (!TORV.Pagina || hoja.pageMode === 'libre') return false;
  // Any earlier edit ends before the record is read.
  cierra();
  const { doc } = hoja;
  const guardado = hfDe(doc);
  const previo = guardado && EncabezadoPie.sanea(guardado);
  const numeraba = TORV.Pagina.get().numeracion !== false;
  // With a record, hf and previo are the same object: a change made in place in one would show in
  // the other.
  const hf = previo ?? nuevoHf(numeraba);
  const ultima = hoja.pages - 1;
  // NaN becomes 0, 2.7 becomes 2, and 99 in a sheet of three pages becomes 2.
  const pedida = acota(Math.trunc(pagina) || 0, 0, ultima);
  // When the first page goes without bands, a request for it opens the second. A sheet of one page
  // keeps page 0.
  const k = hf.primera && pedida === 0 && ultima > 0 ? 1 : pedida;
  doc.select([]);
  // no keyboard for formulas comes for what is written here
  hoja.clearCrosshair();
  const nodo = pinta(hoja, { lugar, k, hf, el: null });
  if (!nodo) {
    // Paints once more without the half-made edit, so that nothing of it stays behind.
    hoja.fitPages();
    return false;
  }
  const est = EncabezadoPie.estiloFranja(hf, lugar);
  // Fills in what the design leaves open: a colour given as a CSS variable is read from the
  // painted band, and so is a missing size, where "13.5px" gives 13.5.
  const visto = getComputedStyle(nodo);
  const texto = (z: Zona): HTMLElement => nodo.querySelector(`.is-${z} > .torv-hf-t`)!;
  const ed: Edicion = {
    ...{ doc, hoja, lugar, k, hf, previo, numeraba, asentada: false, el: nodo },
    zonas: { izq: texto('izq'), centro: texto('centro'), der: texto('der') },
    ...{ pila: [], pos: -1, ultimaLetra: 0, pend: null, ultima: null, sel: null, logoSel: null },
    base: {
      ...{ b: est.b, i: est.i, f: est.f },
      c: est.c && !est.c.startsWith('var') ? est.c : aHex(visto.color),
      z: est.z ?? (Number.parseFloat(visto.fontSize) || null),
    },
    coloca: porFotograma(colocaBarra),
    vida: oyentes(),
    ...barra(lugar),
  };
  // Before the steps below, because apunta, colocaBarra and refleja are given no edit as argument.
  abierta.ed = ed;
  // acerca zooms at once; what it returns restores the view when the edit ends.
  ed.vida.alAcabar(acerca(hoja, nodo));
  nodo.classList.add('is-editando');
  nodo.querySelector('.torv-hf-fila')!.classList.remove('sin-centro', 'solo-centro');
  hoja.els.paper.classList.add('hf-editando');
  for (const z of ZONAS) prepara(ed, z);
  ponNumero(ed);
  guardaSitio(ed);
  // a new logo has its width once it is there
  ed.vida.en(nodo, 'load', () => guardaSitio(ed), { capture: true });
  document.body.append(ed.barra);
  escucha(ed);
  nodo.scrollIntoView({ block: 'nearest', inline: 'nearest' });
  // Anything other than centre or right puts the caret in the left zone.
  ponCursor(ed.zonas[zona === 'centro' || zona === 'der' ? zona : 'izq']);
  // Called before anything is typed, while the history is still empty.
  apunta(false);
  colocaBarra();
  refleja();
  return true;
}
