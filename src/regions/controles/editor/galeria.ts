/*
 * Shows the gallery and carries out what its tiles offer: a new control for this panel, or a
 * ready-made panel with its formulas. New and duplicated controls pass through `cabe` and then
 * `pon`, which inserts them in `r.items` and opens their card. A template adds several regions to
 * the document instead, within one history batch. Whether the gallery is on view depends on
 * `r.fichas` and `r.editando`, which are set before the editor is redrawn.
 */
import { Document } from '../../../core/documento';
import type { Region, RegionRecord } from '../../../core/documento/tipos';
import { el } from '../../../kits/dom';
import { CLASES, esDoble, MAX } from '../../../math/controles/clases';
import { PLANTILLAS, type Plantilla, regionesDePlantilla } from '../../../math/controles/plantillas';
import { saneaItem } from '../../../math/controles/registro';
import type { ClaseControl } from '../../../math/controles/tipos';
import { EJEMPLOS, nacimiento, nombresPropuestos } from '../../../math/controles/valores';
import { TORV } from '../../../torv';
import { icono } from '../../base/piezas';
import type { ControlesRegion } from '../region';
import { libreEn } from './cambios';

const LLENO = 'Veinticuatro controles son bastantes para un panel: usa otro panel.';
/**
 * Slack when deciding whether another region starts at the panel's height or below it.
 */
const ROCE = 4;
/**
 * Gap left under a panel that came out taller, and between a template and the right edge of the
 * paper.
 */
const AIRE = 12;

/**
 * Warns by itself when the panel is full, so the callers only have to stop.
 */
function cabe(r: ControlesRegion): boolean {
  if (r.items.length < MAX) return true;
  r.avisa(LLENO);
  return false;
}

/** Puts a control into the panel, with its card open. */
function pon(r: ControlesRegion, i: number, nuevo: object, etiqueta: string): void {
  // An index equal to the length appends; a duplicate passes `i + 1` to land right after its
  // original.
  r.items = r.items.toSpliced(i, 0, saneaItem(nuevo));
  // The state is set before the redraws that depend on it, and `entraEnCard` comes last because it
  // needs the new card to be in place.
  Object.assign(r, { fichas: false, abierto: i, editando: true });
  r.pinta();
  r.aplicaEdicion();
  r.confirmar(etiqueta);
  r.entraEnCard();
}

const nombresPara = (r: ControlesRegion, clase: ClaseControl): object => {
  // The proposals take into account the names already in use; if there is only one, `name2` stays
  // undefined.
  const [name, name2] = nombresPropuestos(clase, r.usados(), () => libreEn(r));
  return { name, name2 };
};

function anade(r: ControlesRegion, clase: ClaseControl): void {
  if (!cabe(r)) return;
  // A button gets a label and an action here instead of names.
  const suyo = clase === 'boton' ? { etiqueta: 'Reiniciar', accion: 'reiniciar' } : nombresPara(r, clase);
  // The spread of `suyo` comes last so that it wins: a button's empty `etiqueta` becomes
  // «Reiniciar», while the other kinds keep it empty.
  pon(r, r.items.length, { clase, etiqueta: '', ...nacimiento(clase), ...suyo }, 'Añadir un control');
}

export function duplica(r: ControlesRegion, i: number): void {
  const it = r.items[i];
  if (!it || !cabe(r)) return;
  const { clase, etiqueta, name } = it;
  // A copy cannot share its name with the original: double controls get a new pair, the others one
  // free name, and buttons need none.
  const nombres = clase === 'boton' ? {} : esDoble(clase) ? nombresPara(r, clase) : { name: libreEn(r) };
  // A label that merely repeated the name is dropped, since the copy is called something else:
  // with name and label both `m`, the copy starts without a label. Any other label is kept.
  pon(r, i + 1, { ...it, ...nombres, etiqueta: etiqueta === name ? '' : etiqueta }, 'Duplicar un control');
}

export function abreGaleria(r: ControlesRegion): void {
  // A second call hides the gallery and leaves the open card as it was; the first one folds the
  // cards and turns editing on if it was off.
  const mostrada = r.editando && r.fichas;
  Object.assign(r, { fichas: !mostrada, editando: true, abierto: mostrada ? r.abierto : -1 });
  r.aplicaEdicion();
  if (mostrada) return;
  const caja = r.ui?.editor.querySelector<HTMLElement>('.torv-ct-galeria');
  // Focusing must not scroll, because the scroll below picks its own alignment.
  caja?.querySelector('button')?.focus({ preventScroll: true });
  // taller than the window, it shows how it begins
  const alta = caja && caja.offsetHeight > innerHeight / 2;
  caja?.scrollIntoView({ block: alta ? 'start' : 'nearest' });
}

// --- ready-made panels -------------------------------------------------------------------------------------------

/** Adds a region; a type that this version lacks is left out, and so is one that fails. */
function anadeRegion(r: ControlesRegion, registro: RegionRecord): Region | null {
  if (!Document.hay(registro.type)) return null;
  try {
    return r.doc.add(registro, { select: false });
  } catch (error) {
    console.error('panel hecho', registro.type, error);
    return null;
  }
}

/** What stands below the panel makes room for one that came out taller: sized for a finger, its rows are. */
function conSitio(panel: Region, p: Plantilla, resto: RegionRecord[]): RegionRecord[] {
  // How much taller the panel really is than the template reckoned; at zero or less nothing has to
  // move.
  const sobra = panel.bounds().h - p.altoPanel;
  if (sobra <= 0) return resto;
  const baja = Math.ceil(sobra + AIRE);
  // With a planned height of 200 and a real one of 230.5, the excess is 30.5 and the shift is 43
  // (42.5 rounded up). Only regions that start at or below the planned bottom move down; those
  // beside the panel stay.
  return resto.map((o) => (o.y! >= panel.y + p.altoPanel ? { ...o, y: o.y! + baja } : o));
}

/** Where a template begins so that it ends on the paper. */
function enPapel(id: string, x: number): number {
  // The template is laid out at the origin just to measure it: its width is the right edge that
  // reaches furthest.
  const ancho = Math.max(...regionesDePlantilla(id, 0, 0).map((o) => o.x! + (o.w ?? 0)));
  const papel = TORV.Sheet?.instancia?.pageSize().w ?? Number.POSITIVE_INFINITY;
  // On paper 800 wide, a template of 600 asked for at 300 begins at 188. One wider than the paper
  // begins at 0, and without a sheet the width is infinite, so `x` stays as asked unless it is
  // negative.
  return Math.max(0, Math.min(x, papel - ancho - AIRE));
}

function insertaPlantilla(r: ControlesRegion, p: Plantilla): void {
  const { doc } = r;
  // True when no other region starts level with this panel or below it, so nothing there would be
  // overlapped.
  const sola = ![...doc.regions.values()].some((o) => o !== r && o.y >= r.y - ROCE);
  const enSuSitio = r.esVirgen() && sola;
  // The position is read before the batch, which may remove this very panel. If it is not to be
  // replaced, the sheet gives a free spot, or a fixed one serves when there is no sheet.
  const { x, y } = enSuSitio ? r : (TORV.Sheet?.instancia?.nextFreeSpot() ?? { x: 48, y: 40 });
  // Removing the empty panel and adding the new regions form one batch, so a single undo takes
  // back the lot.
  const nuevo = doc.history.batch(`Panel hecho «${p.nombre}»`, () => {
    if (enSuSitio) doc.remove(r.id);
    const [primero, ...resto] = regionesDePlantilla(p.id, enPapel(p.id, x), y);
    const panel = anadeRegion(r, primero!);
    // The rest waits until the panel has been added, because only then can its real height be
    // measured.
    for (const registro of panel ? conSitio(panel, p, resto) : resto) anadeRegion(r, registro);
    return panel;
  });
  if (!nuevo) return;
  doc.select([nuevo.id]);
  TORV.Sheet?.instancia?.scrollToRegion(nuevo);
  const donde = enSuSitio ? '(en el sitio del panel vacío)' : 'debajo de todo';
  TORV.App?.toast(`Panel hecho «${p.nombre}» insertado con sus fórmulas ${donde}. Ctrl+Z lo quita.`, {
    tipo: 'info',
    ms: 4200,
  });
}

// --- screen ------------------------------------------------------------------------------------------------------

const titulo = (clase: string, texto: string, explica: string): HTMLElement =>
  el('div', { class: 'torv-ct-galeria-t' }, icono(clase), el('b', null, ` ${texto}`), el('small', null, explica));

export function galeria(r: ControlesRegion): HTMLElement {
  // The tiles follow the order of `CLASES`, and the sample formula appears only for the classes
  // that have one.
  const fichas = CLASES.map(([clase, nombre, dibujo, explica]) =>
    el(
      'button',
      {
        type: 'button',
        class: 'torv-tarjeta',
        title: `Añadir ${nombre.toLowerCase()}`,
        onclick: () => anade(r, clase),
      },
      icono(dibujo),
      el('b', null, nombre),
      el('small', null, explica),
      EJEMPLOS[clase] && el('code', { title: 'Ejemplo de uso en una fórmula de la hoja' }, EJEMPLOS[clase]),
    ),
  );
  const hechos = PLANTILLAS.map((p) =>
    el(
      'button',
      {
        type: 'button',
        class: 'torv-tarjeta',
        title: `Insertar el panel hecho «${p.nombre}»`,
        onclick: () => insertaPlantilla(r, p),
      },
      icono(p.icono),
      el('b', null, p.nombre),
      el('small', null, p.resumen),
    ),
  );
  return el(
    'div',
    { class: 'torv-ct-galeria' },
    titulo(
      'fa-solid fa-wand-magic-sparkles',
      '¿Qué control quieres añadir?',
      'Nace con un nombre libre y valores que ya funcionan: úsalo en una fórmula de debajo y luego cámbialo en su tarjeta.',
    ),
    el('div', { class: 'torv-ct-fichas' }, fichas),
    titulo(
      'fa-solid fa-shapes',
      'O empieza con un panel hecho',
      'Pone un panel nuevo con sus fórmulas y su gráfica debajo de lo que haya en la hoja, listo para clase. Ctrl+Z lo quita.',
    ),
    el('div', { class: 'torv-ct-fichas' }, hechos),
  );
}
