/*
 * Changes the shape of the visible sheet: rows, columns or blocks of cells go in or are taken
 * away, the first row becomes titles, and columns get names. For the first kind the selection is
 * read as runs along one axis, or as a band of cells, and checked against the sheet's limits. It
 * becomes a list of changes, and aplica takes workbook, links and charts through that list and
 * commits them as one step. Titles and names skip that path and put a new sheet straight in. No
 * state is kept here: it lives in the region.
 */
import type { OpcionMenu } from '../../core/documento/tipos';
import { el } from '../../kits/dom';
import { type Cambio, cambiaEstructura, type Eje } from '../../math/hojacalc/formulas/estructura';
import { recalcula } from '../../math/hojacalc/formulas/recalcula';
import { color } from '../../math/hojacalc/libro/formato';
import { LIM } from '../../math/hojacalc/libro/limites';
import { colLetras } from '../../math/hojacalc/libro/notacion';
import { ultimaFila } from '../../math/hojacalc/libro/rangos';
import type { Libro, NombreCol } from '../../math/hojacalc/libro/tipos';
import { validaNombreCol } from '../../math/hojacalc/libro/valida';
import { TORV } from '../../torv';
import { sigueCambio } from './graficos';
import { enlaceTras, listaTras } from './puro/enlaces';
import type { HojaCalcRegion } from './region';

interface Tramo {
  en: number;
  n: number;
}

/** The chosen rows, or columns, as runs in order. */
function tramos(r: HojaCalcRegion, eje: Eje): Tramo[] {
  // A set, because ranges may overlap and an index counted twice would make a run one row too
  // long.
  const indices = new Set<number>();
  for (const R of r.rangos()) {
    // The end of a row range comes from ultimaFila but never lies before r0, so a range past the
    // data still yields its first row.
    const [a, b] = eje === 'fila' ? [R.r0, Math.max(R.r0, ultimaFila(r.hoja(), R))] : [R.c0, R.c1];
    for (let i = a; i <= b; i++) indices.add(i);
  }
  const lista: Tramo[] = [];
  // Sorted by number, since the default order is that of text and puts 10 before 9. An index right
  // after the last run lengthens it: 2, 3, 5 become { en: 2, n: 2 } and { en: 5, n: 1 }.
  for (const i of [...indices].sort((a, b) => a - b)) {
    const ultimo = lista.at(-1);
    if (ultimo && ultimo.en + ultimo.n === i) ultimo.n++;
    else lista.push({ en: i, n: 1 });
  }
  return lista;
}

const total = (lista: readonly Tramo[]): number => lista.reduce((s, { n }) => s + n, 0);

/** Rows when whole rows are chosen, columns when whole columns are; null for cells. */
function ejeNatural({ sel, otros }: HojaCalcRegion): Eje | null {
  // Columns are asked first, so a selection that is whole both ways counts as columns. One whole
  // column among the other ranges is enough to rule rows out.
  if (sel.columnaEntera) return 'col';
  return sel.filaEntera && otros.every((R) => !R.columnaEntera) ? 'fila' : null;
}

const EJE = {
  fila: { una: 'fila', varias: 'filas', tope: LIM.filas },
  col: { una: 'columna', varias: 'columnas', tope: LIM.cols },
} as const;

/** Makes some changes of the visible sheet one step, which formulas, links and charts follow. Answers the links lost. */
function aplica(r: HojaCalcRegion, cambios: readonly Cambio[], etiqueta: string): string[] {
  const { activa, enlaces } = r.data;
  let libro: Libro = r.data.libro!;
  // A link's range is followed as if written on the first sheet, which is also where evalua reads
  // it, with activa at 0. objetivo is the sheet being changed.
  const [primera, objetivo] = [libro.hojas[0]!.nombre, r.hoja().nombre];
  // Takes one range through the changes in order, the result of one going into the next. Once it
  // is null the range is lost and stays null.
  const mueve = (rango: string, suya: string): string | null =>
    cambios.reduce<string | null>((texto, cambio) => texto && enlaceTras(texto, suya, objetivo, cambio), rango);
  // The same list in the same order as in mueve, or ranges and cells would drift apart. Formulas
  // are computed once, after the last change.
  for (const cambio of cambios) libro = cambiaEstructura(libro, activa, cambio);
  const quedan = enlaces.flatMap((e) => {
    const rango = mueve(e.rango, primera);
    return rango === null ? [] : [{ ...e, rango }];
  });
  // Charts and data share one batch, so a single undo brings both back.
  r.doc.history.batch(etiqueta, () => {
    sigueCambio(r, (hoja, rango) => {
      const nuevo = listaTras(rango, (uno) => mueve(uno, hoja));
      return nuevo === null ? null : { hoja, rango: nuevo };
    });
    r.commit({ libro: recalcula(libro), enlaces: quedan }, etiqueta);
  });
  return enlaces.filter((e) => !quedan.some((q) => q.nombre === e.nombre)).map((e) => e.nombre);
}

/** Puts empty rows or columns in where the selection stands, or takes the chosen ones away. */
function insertaQuita(r: HojaCalcRegion, eje: Eje, insertar: boolean): boolean {
  if (!r.editable()) return false;
  const lista = tramos(r, eje);
  const n = total(lista);
  const { una, varias, tope } = EJE[eje];
  const no = (motivo: string): false => {
    r.avisa(motivo, 'warn', 6000);
    return false;
  };
  // In a whole column the number of rows comes from ultimaFila and not from the selection, so
  // there is no chosen count to insert.
  if (insertar && eje === 'fila' && r.rangos().some((R) => R.columnaEntera)) {
    return no('Con columnas enteras elegidas no se pueden insertar filas: elige una celda o una fila.');
  }
  const { nfil, ncol } = r.hoja();
  // The size in use grows by n wherever the new ones go. With a tope of 100 and 98 rows in use, 2
  // more pass and 3 are refused.
  if (insertar && (eje === 'fila' ? nfil : ncol) + n > tope) {
    return no(
      `No caben: una hoja tiene como máximo ${tope} ${varias} y los datos del final se saldrían (como en Excel, no se pierde nada: no se inserta).`,
    );
  }
  // From the last to the first: those before keep their places.
  const cambios = lista.toReversed().map((t): Cambio => ({ eje, en: t.en, n: insertar ? t.n : -t.n }));
  // The sign of n tells insertion from removal. Taking away rows 3, 4 and 6 gives { en: 5, n: -1 }
  // and then { en: 2, n: -2 }; inserting puts as many new rows at the start of a run as the run
  // has.
  const perdidos = aplica(r, cambios, `${insertar ? 'Insertar' : 'Eliminar'} ${n === 1 ? una : `${n} ${varias}`}`);
  if (perdidos.length > 0) {
    const nombres = perdidos.map((nombre) => `«${nombre}»`).join(', ');
    r.avisa(
      `Se quit${perdidos.length === 1 ? 'ó el enlace' : 'aron los enlaces'} ${nombres}: todas sus celdas se eliminaron. Ctrl+Z lo devuelve todo.`,
      'warn',
      6000,
    );
  }
  return true;
}

/** Whether what stands in a band would leave the sheet. */
function noCaben(r: HojaCalcRegion, eje: Eje, a: number, b: number, n: number): boolean {
  const { celdas } = r.hoja();
  if (eje === 'fila') {
    // An empty band gives -1. Indices start at 0, so the last filled cell may land on LIM.filas -
    // 1 at most; from index 9 with n of 3 it lands on 12.
    const ultima = celdas.findLastIndex((fila) => fila.slice(a, b + 1).some(Boolean));
    return ultima + n >= LIM.filas;
  }
  const ultima = celdas.slice(a, b + 1).reduce((m, fila) => Math.max(m, fila.findLastIndex(Boolean)), -1);
  return ultima + n >= LIM.cols;
}

const HACIA = {
  fila: { true: 'hacia abajo', false: 'hacia arriba' },
  col: { true: 'hacia la derecha', false: 'hacia la izquierda' },
} as const;

/** Puts cells in, or takes them away, and only what stands in their columns or rows moves. */
function insertaQuitaCeldas(r: HojaCalcRegion, eje: Eje, insertar: boolean): boolean {
  if (!r.editable()) return false;
  if (r.otros.length > 0) {
    r.avisa('Para desplazar celdas, elige un solo rango (como en Excel).', 'warn', 6000);
    return false;
  }
  const natural = ejeNatural(r);
  if (natural) return insertaQuita(r, natural, insertar);
  const { r0, r1, c0, c1 } = r.sel;
  // B3:C5 along rows gives en 2, n 3 and the band { a: 1, b: 2 }, which is columns B and C. Along
  // columns it gives en 1, n 2 and the band { a: 2, b: 4 }.
  const [en, n, franja] = eje === 'fila' ? [r0, r1 - r0 + 1, { a: c0, b: c1 }] : [c0, c1 - c0 + 1, { a: r0, b: r1 }];
  if (insertar && noCaben(r, eje, franja.a, franja.b, n)) {
    r.avisa('No caben: los datos del final se saldrían de la hoja (no se inserta nada).', 'warn', 6000);
    return false;
  }
  const etiqueta = `${insertar ? 'Insertar' : 'Eliminar'} celdas (${HACIA[eje][`${insertar}`]})`;
  const perdidos = aplica(r, [{ eje, en, n: insertar ? n : -n, franja }], etiqueta);
  if (perdidos.length > 0) {
    const cuales = perdidos.length === 1 ? 'ó el enlace' : 'aron los enlaces';
    r.avisa(`Se quit${cuales} ${perdidos.join(', ')}: sus celdas se eliminaron. Ctrl+Z lo devuelve.`, 'warn', 6000);
  }
  return true;
}

function rotuloEje(eje: Eje, lista: readonly Tramo[], insertar: boolean): string {
  const n = total(lista);
  const { una, varias } = EJE[eje];
  if (insertar) {
    const donde = eje === 'fila' ? 'arriba' : 'a la izquierda';
    return n === 1 ? `Insertar una ${una} ${donde}` : `Insertar ${n} ${varias} ${donde}`;
  }
  const [primero, ...mas] = lista;
  if (!primero || mas.length > 0) return `Eliminar ${n} ${varias}`;
  const nombre = (i: number): string => (eje === 'fila' ? String(i + 1) : colLetras(i));
  if (n === 1) return `Eliminar la ${una} ${nombre(primero.en)}`;
  return `Eliminar las ${varias} ${nombre(primero.en)}–${nombre(primero.en + n - 1)}`;
}

/** The choices of what to put in, or to take away. */
export function opcionesEje(r: HojaCalcRegion, insertar: boolean): OpcionMenu[] {
  const natural = ejeNatural(r);
  const una = r.otros.length === 0 && !natural;
  const tecla = insertar ? 'Ctrl++' : 'Ctrl+-';
  // The label counts the runs when the menu is built, while run reads the selection anew. Whole
  // rows turn the column entry off and the other way round; with plain cells neither rules the
  // other out.
  const entero = (eje: Eje): OpcionMenu => ({
    label: rotuloEje(eje, tramos(r, eje), insertar),
    icon: insertar ? `fa-solid fa-arrow${eje === 'fila' ? '-up' : '-left'}` : 'fa-solid fa-trash',
    ...(natural === eje && { hint: tecla }),
    danger: !insertar,
    disabled: r.locked || (natural !== null && natural !== eje),
    run: () => insertaQuita(r, eje, insertar),
  });
  const flecha = { fila: insertar ? 'down' : 'up', col: insertar ? 'right' : 'left' };
  const parte = (eje: Eje): OpcionMenu => ({
    label: `${insertar ? 'Insertar' : 'Eliminar'} celdas y desplazar ${HACIA[eje][`${insertar}`]}`,
    icon: `fa-solid fa-arrow-${flecha[eje]}`,
    ...(!una && { hint: 'elige un solo rango' }),
    disabled: r.locked || !una,
    run: () => insertaQuitaCeldas(r, eje, insertar),
  });
  return [entero('fila'), entero('col'), { sep: true }, parte('fila'), parte('col')];
}

/** Ctrl++ and Ctrl+-: at once when whole rows or columns are chosen, else with a question. */
export function pideEje(r: HojaCalcRegion, insertar: boolean): void {
  if (!r.editable()) return;
  const natural = ejeNatural(r);
  if (natural) {
    insertaQuita(r, natural, insertar);
    return;
  }
  // The active cell may have been scrolled out of the painted rows and so not be on the page. The
  // menu then opens at the lower left of the grid.
  const activa = r.ui?.rejilla.querySelector('.activa')?.getBoundingClientRect();
  const rejilla = r.ui!.rejilla.getBoundingClientRect();
  TORV.App?.menu(opcionesEje(r, insertar), (activa?.left ?? rejilla.left) + 8, (activa ?? rejilla).bottom + 2);
}

/** Row 1 as the titles, which stay in sight; or no more. */
export function alternaTitulos(r: HojaCalcRegion): boolean {
  if (!r.editable()) return false;
  const { titulos, ...resto } = r.hoja();
  r.ponHoja(
    titulos ? resto : { ...resto, titulos: 1 },
    titulos ? 'Quitar la fila de títulos' : 'Fila de títulos',
    false,
  );
  return true;
}

/** Gives a column a name of its own; an empty one takes it away. */
function ponNombreColumna(r: HojaCalcRegion, c: number, nombre: Partial<NombreCol>): boolean {
  if (!r.editable()) return false;
  const { nombresCol, ...resto } = r.hoja();
  // The old name of c is dropped first and a new one put in if validaNombreCol gives one back.
  // When the last name goes, nombresCol leaves the sheet too, so no empty table stays behind.
  const { [c]: _, ...otros } = nombresCol ?? {};
  const nuevo = validaNombreCol(nombre);
  const todos: Record<string, NombreCol> = nuevo ? { ...otros, [c]: nuevo } : otros;
  const hoja = Object.keys(todos).length > 0 ? { ...resto, nombresCol: todos } : resto;
  r.ponHoja(hoja, `${nuevo ? 'Nombre' : 'Quitar el nombre'} de la columna ${colLetras(c)}`, false);
  return true;
}

const conColor = (rotulo: string, valor: string | undefined, porDefecto: string) => {
  // A colour input can't be blank, so the box tells whether a colour is wanted. Picking one ticks
  // it; unticked, the answer is undefined whatever the sample shows.
  const casilla = el('input', { type: 'checkbox', checked: !!valor });
  const muestra = el('input', {
    type: 'color',
    value: valor ?? porDefecto,
    'aria-label': rotulo,
    oninput: () => {
      casilla.checked = true;
    },
  });
  const fila = el('label', { class: 'torv-opcion' }, casilla, rotulo, muestra);
  return { fila, color: () => (casilla.checked ? color(muestra.value) : undefined) };
};

export async function nombraColumna(r: HojaCalcRegion, c: number): Promise<void> {
  if (!r.editable() || !TORV.App) return;
  const antes = r.hoja().nombresCol?.[c];
  const letras = colLetras(c);
  const titulo = `Nombre de la columna ${letras}`;
  const nombre = el('input', {
    type: 'text',
    class: 'torv-campo',
    maxlength: 40,
    value: antes?.n ?? '',
    spellcheck: 'true',
  });
  const negrita = el('input', { type: 'checkbox', checked: antes ? !!antes.b : true });
  const tinta = conColor('color de letra', antes?.c, '#1f3a8a');
  const fondo = conColor('fondo', antes?.f, '#eef2ff');
  const guarda = await TORV.App.modal({
    title: titulo,
    body: el(
      'div',
      { class: 'torv-hc-dialogo' },
      el(
        'label',
        { class: 'torv-campo-rotulo' },
        el('span', null, titulo),
        nombre,
        el(
          'small',
          null,
          `Sale arriba en lugar de la letra (la letra queda debajo: las fórmulas siguen usando ${letras}1, ${letras}2…). Lo usan los gráficos y los enlaces. Vacío: vuelve a la letra.`,
        ),
      ),
      el('label', { class: 'torv-opcion' }, negrita, 'negrita'),
      tinta.fila,
      fondo.fila,
    ),
    buttons: [
      { label: 'Cancelar', value: false },
      { label: 'Guardar', value: true, primary: true },
    ],
    focus: nombre,
  });
  if (!guarda) return;
  // The fields are read after the dialog has closed, and ponNombreColumna asks editable again, as
  // that may have changed during the wait.
  ponNombreColumna(r, c, {
    n: nombre.value,
    ...(negrita.checked && { b: 1 as const }),
    c: tinta.color(),
    f: fondo.color(),
  });
}
