/*
 * Draws the panel that aligns, spreads and places the selected regions. Each painting reads the
 * selection afresh and rebuilds the whole panel; the buttons then call the sheet, which does the
 * moving. The chosen references and the gap live in `estado`, shared with later paintings and
 * saved on each change. Lengths are centimetres in the panel and pixels on the sheet, so they are
 * converted with `PX_CM` on the way in and out.
 */
import { coma } from '../../core/comun/texto';
import type { Region } from '../../core/documento/tipos';
import { PX_CM } from '../../core/medidas';
import type { ApiPanel } from '../../core/paneles';
import type { Alineacion, Referencia, Reparto, VistaHoja } from '../../core/servicios';
import { el } from '../../kits/dom';
import { leeNumero } from '../../math/formulas/lectura-llana';
import { estado, pon } from './estado';
import { iconoAlinear, iconoRepartir } from './iconos';
import { boton, opciones, rehaz, seccion } from './piezas';

const REFERENCIAS: [Referencia, string, string][] = [
  ['seleccion', 'La selección', 'fa-solid fa-object-group'],
  ['pagina', 'La página', 'fa-regular fa-file'],
  ['margenes', 'Los márgenes', 'fa-solid fa-border-none'],
];

/**
 * The order matters: the panel puts the first three in one row and the rest in another.
 */
const ALINEAR: [Alineacion, string][] = [
  ['left', 'Bordes izquierdos'],
  ['centerx', 'Centros, en columna'],
  ['right', 'Bordes derechos'],
  ['top', 'Bordes superiores'],
  ['centery', 'Centros, en fila'],
  ['bottom', 'Bordes inferiores'],
];

/**
 * Each mode has two wordings: the first for spreading in a row, the second for a column.
 */
const REPARTIR: [Reparto, string, string][] = [
  ['inicio', 'bordes izquierdos', 'bordes superiores'],
  ['centro', 'centros', 'centros'],
  ['espacio', 'huecos iguales', 'huecos iguales'],
  ['fin', 'bordes derechos', 'bordes inferiores'],
];

/**
 * At most two decimals: 3.14159 becomes 314, then 3.14, before `coma` gets it.
 */
const texto = (cm: number): string => coma(String(Math.round(cm * 100) / 100));

/** A length in centimetres; what is no number leaves everything as it was. */
function longitud(rotulo: string, valor: number | null, elige: (cm: number) => void): HTMLElement {
  // With no value the field is empty and disabled, which is how the position looks when nothing
  // can be moved.
  const inicial = valor === null ? '' : texto(valor);
  const campo = el('input', {
    type: 'text',
    inputmode: 'decimal',
    value: inicial,
    disabled: valor === null,
    'aria-label': `${rotulo}, en centímetros`,
    // Runs when the edit is committed and not at each key, so a half-typed number moves nothing.
    onchange: () => {
      const cm = leeNumero(campo.value, { unidad: 'cm' });
      if (cm.ok) elige(cm.n);
      else campo.value = inicial;
    },
    // Enter gives up the focus, and that commits the text through `onchange`.
    onkeydown: (ev) => {
      if (ev.key === 'Enter') campo.blur();
    },
  });
  return el('label', { class: 'torv-alinear-medida' }, el('span', null, rotulo), campo, el('small', null, 'cm'));
}

/** What is missing before anything can be aligned. */
function falta(elegidas: Region[]): string | null {
  // Locked regions do not count: with three selected and two locked, one is free, and it needs the
  // page or the margins to align with.
  const libres = elegidas.filter((r) => !r.locked).length;
  if (elegidas.length > 0 && libres === 0) return 'Todo lo seleccionado está bloqueado.';
  if (libres === 0) return 'Selecciona en la hoja lo que quieras colocar.';
  return libres === 1 && estado.ref === 'seleccion'
    ? 'Con una sola región, alinea con la página o con los márgenes.'
    : null;
}

function cabecera(elegidas: Region[]): HTMLElement {
  const n = elegidas.length;
  const cuantas = n === 1 ? '1 región seleccionada' : `${n} regiones seleccionadas`;
  const aviso = falta(elegidas);
  return el(
    'header',
    { class: 'torv-alinear-cabeza' },
    el('b', null, n === 0 ? 'Nada seleccionado' : cuantas),
    aviso && el('p', null, aviso),
  );
}

function repartir(hoja: VistaHoja): HTMLElement {
  // The options are read inside the inner function, at the click. A gap or reference changed after
  // the panel was drawn therefore counts without a repaint.
  const reparte = (eje: 'x' | 'y', modo: Reparto) => () =>
    hoja.distribute(eje, modo, { a: estado.a, hueco: estado.hueco * PX_CM });
  const fila = (eje: 'x' | 'y', nombre: string): HTMLElement =>
    el(
      'div',
      { class: 'torv-alinear-fila' },
      REPARTIR.map(([modo, enX, enY]) =>
        boton(iconoRepartir(eje, modo), `${nombre}: ${eje === 'x' ? enX : enY}`, reparte(eje, modo)),
      ),
    );
  // This reference, `a`, is separate from the `ref` used for aligning, so the two groups can
  // differ.
  return seccion(
    'Distribuir en',
    opciones('Distribuir en', REFERENCIAS, estado.a, (v) => pon('a', v)),
    el('div', { class: 'torv-alinear-ejes' }, fila('x', 'En fila'), fila('y', 'En columna')),
    el(
      'div',
      { class: 'torv-alinear-fila' },
      longitud('Separación', estado.hueco, (cm) => pon('hueco', Math.max(0, cm))),
      boton(iconoRepartir('x', 'fijo'), 'En fila, con esta separación', reparte('x', 'fijo')),
      boton(iconoRepartir('y', 'fijo'), 'En columna, con esta separación', reparte('y', 'fijo')),
    ),
  );
}

function posicion(hoja: VistaHoja, libres: Region[]): HTMLElement {
  const cajas = libres.map((r) => r.bounds());
  // The corner of the box around all the free regions: with left edges at 40 and 200 px, X shows
  // 40 px in centimetres. The empty case is handled apart because `Math.min()` of nothing is
  // Infinity.
  const esquina = (eje: 'x' | 'y'): number | null =>
    cajas.length > 0 ? Math.min(...cajas.map((b) => b[eje])) / PX_CM : null;
  // Each field sends null for the other axis, so typing X leaves Y alone.
  return seccion(
    'Posición en la hoja',
    el(
      'div',
      { class: 'torv-alinear-fila' },
      longitud('X', esquina('x'), (cm) => hoja.ponerEn(cm * PX_CM, null)),
      longitud('Y', esquina('y'), (cm) => hoja.ponerEn(null, cm * PX_CM)),
    ),
  );
}

/** The panel «Alinear». */
export function pintaAlinear(host: HTMLElement, api: ApiPanel): void {
  const hoja = api.app.sheet;
  const elegidas = api.doc.selected();
  const alinea = ([clase, titulo]: [Alineacion, string]): HTMLElement =>
    boton(iconoAlinear(clase), titulo, () => hoja.align(clase, { ref: estado.ref }));
  rehaz(host, [
    cabecera(elegidas),
    seccion(
      'Alinear con',
      opciones('Alinear con', REFERENCIAS, estado.ref, (v) => {
        // The option is stored first because the repaint reads it: the notice about a single
        // region depends on it.
        pon('ref', v);
        pintaAlinear(host, api);
      }),
      el('div', { class: 'torv-alinear-ejes' }, [
        el('div', { class: 'torv-alinear-fila' }, ALINEAR.slice(0, 3).map(alinea)),
        el('div', { class: 'torv-alinear-fila' }, ALINEAR.slice(3).map(alinea)),
      ]),
    ),
    repartir(hoja),
    posicion(
      hoja,
      elegidas.filter((r) => !r.locked),
    ),
  ]);
}
