/*
 * Shows a window with a small drawing of each table style, tries a style on the real table while
 * the pointer or the keyboard focus rests on it, and applies it on a click. A trial is taken off
 * before a style is applied or cleaned, so that the recorded step starts from the look the table
 * really had. The ticked options live in one object made when the window opens, and each drawing
 * takes a copy of it. For that reason the list is drawn again whenever a style or an option
 * changes.
 */
import { conFlechas, el } from '../../kits/dom';
import { type Opciones, TablaEstilos } from '../../math/textos/tabla-estilos';
import { TablaRejilla } from '../../math/textos/tabla-rejilla';
import { aplicaPapeles, comoPaso, di, sePuede } from '../../regions/text/tabla';
import type { Texto } from '../tabla-word';
import { donde } from './lugar';
import { clasesDe, clasicos, conDirecto, type EstiloTabla, limpiaDirecto, viste } from './relleno';
import { abreVentana, ensaya, recuerdaTabla, type Ventana } from './ventana';

const { DISENNOS, TEMAS, OPCIONES, OPCIONES_DE_SALIDA, leeClases } = TablaEstilos;
const LADO = 4;

/** A table of a few empty cells in a style, drawn by the sheets that draw the real ones. */
function mini(estilo: EstiloTabla): HTMLElement {
  // Carries the same classes as a real table, inside the same wrappers, so that the page's own
  // style sheets draw it.
  const tabla = el('table', { class: ['torv-tt', ...clasesDe(estilo)] });
  for (let f = 0; f < LADO; f++) {
    // Row 0 makes the head; row 1 creates the body, and rows 2 and 3 find it there.
    const seccion = f === 0 ? tabla.createTHead() : (tabla.tBodies[0] ?? tabla.createTBody());
    const tr = seccion.insertRow();
    for (let c = 0; c < LADO; c++) tr.append(el(f === 0 ? 'th' : 'td'));
  }
  // A classic style is drawn by the classes of the table alone; a design also needs classes on its
  // cells, which depend on their place and on the options.
  if ('diseno' in estilo) {
    const m = TablaRejilla.mapa(Array.from(tabla.rows, (tr) => Array.from(tr.cells, () => ({}))));
    const celdas = tabla.querySelectorAll('td, th');
    // The lists of roles are matched to the cells by position, so both must run in the same order,
    // row by row: k 5 is the second cell of the second row.
    TablaEstilos.roles(m, estilo.ops, 1).forEach((papeles, k) => {
      celdas[k]!.classList.add(...papeles.map((papel) => `torv-cell-${papel}`));
    });
  }
  return el(
    'span',
    { class: 'torv-tx torv-ttgal-mini', 'aria-hidden': 'true' },
    el('span', { class: 'torv-tx-body' }, tabla),
  );
}

/**
 * The one gallery that is open, or null. It is cleared when the window closes, which lets the same
 * button open and close it.
 */
let abierta: Ventana | null = null;

interface Muestra {
  nombre: string;
  estilo: EstiloTabla;
}

/** Shows styles on the table itself, one at a time, and takes them off again. */
function ensayos(region: Texto, tabla: () => HTMLTableElement | null) {
  // Takes off the trial that is showing; null when there is none, so leaving twice does nothing.
  let suelta: (() => void) | null = null;
  const deja = (): void => {
    suelta?.();
    suelta = null;
  };
  const prueba = (estilo: EstiloTabla): void => {
    // The former trial goes first: otherwise the classes read below would be those of that trial,
    // and they would stay on the table.
    deja();
    // Asked for at each trial and not kept, because the table may be gone by then.
    const t = tabla();
    if (!t) return;
    const antes = t.className;
    suelta = ensaya(
      region,
      () => viste(t, estilo),
      () => {
        // The classes come back before the roles of the cells are worked out again, as these
        // follow from the style.
        t.className = antes;
        aplicaPapeles(t);
      },
    );
  };
  return { prueba, deja };
}

/** Says which style the table has now, and how many of its cells keep a look of their own. */
function diceEstilo(nombre: string, n: number): void {
  if (n === 0) {
    di(`Estilo «${nombre}». Ctrl+Z lo deshace.`, 'ok');
    return;
  }
  const quien = n === 1 ? '1 celda tiene' : `${n} celdas tienen`;
  di(
    `Estilo «${nombre}». ${quien} rayas o rellenos puestos a mano, que mandan sobre el estilo: el botón de abajo de esta ventana los quita.`,
    'warn',
  );
}

/** A row of the gallery: its name, and a button for each style. */
const fila = (rotulo: string, botones: HTMLElement[]): HTMLElement =>
  el(
    'div',
    { class: 'torv-ttgal-fila', role: 'group', aria: { label: rotulo } },
    el('span', { class: 'torv-ttgal-rot' }, rotulo),
    el('div', { class: 'torv-ttgal-rejilla' }, botones),
  );

/** Opens the gallery of table styles, or closes it. Resting on one shows it on the table itself. */
export function abreGaleria(): void {
  if (abierta) {
    abierta.cierra();
    return;
  }
  const lugar = donde();
  if (!lugar) {
    di('Pon el cursor dentro de una tabla y vuelve a pulsar.');
    return;
  }
  const { region } = lugar;
  if (!sePuede(region)) return;
  region.commitNow();
  const tabla = recuerdaTabla(lugar);
  const leido = leeClases(lugar.tabla.classList);
  // A table without a design starts from the default options. The copy is needed because ticking a
  // box changes this object, and the defaults are shared.
  const ops: Opciones = { ...(leido.diseno ? leido.ops : OPCIONES_DE_SALIDA) };
  const { prueba, deja } = ensayos(region, tabla);
  const aplica = ({ nombre, estilo }: Muestra): void => {
    deja();
    const t = tabla();
    // When the table is gone or the step does not go through, there is neither a message nor a new
    // drawing.
    if (!t || !comoPaso(region, () => viste(t, estilo))) return;
    // Cells with a look of their own are counted only for designs; a classic style gets the plain
    // message.
    diceEstilo(nombre, 'diseno' in estilo ? conDirecto(t) : 0);
    pinta();
  };

  const lista = el('div', { class: 'torv-ttgal-lista', onkeydown: (ev) => conFlechas(ev, lista) });
  const filaDe = (rotulo: string, muestras: Muestra[]): HTMLElement => {
    const puestas = tabla()?.classList;
    const botones = muestras.map((muestra) => {
      // Only the first two classes are compared. Where there is no second one, the first decides
      // alone; otherwise both must be on the table.
      const [clase, tema] = clasesDe(muestra.estilo);
      const actual = !!puestas?.contains(clase!) && (!tema || puestas.contains(tema));
      return el(
        'button',
        {
          type: 'button',
          class: ['torv-ttgal-b', actual && 'is-actual'],
          title: muestra.nombre,
          aria: { label: muestra.nombre, pressed: actual },
          dataset: { clave: muestra.nombre },
          // A finger does not hover, so a touch goes straight to the click without a trial.
          onpointerenter: (ev) => ev.pointerType !== 'touch' && prueba(muestra.estilo),
          onpointerleave: deja,
          // Focus that comes from a mouse click is left out, since the pointer has its own trial.
          onfocus: (ev) => (ev.target as Element).matches(':focus-visible') && prueba(muestra.estilo),
          onblur: deja,
          onclick: () => aplica(muestra),
        },
        mini(muestra.estilo),
      );
    });
    return fila(rotulo, botones);
  };
  const pinta = (): void => {
    // Drawing again throws away the button with the focus, so its name is kept to find the new
    // one; without this, the arrow keys would lose their place after each choice.
    const foco = (document.activeElement as HTMLElement | null)?.dataset.clave;
    lista.replaceChildren(
      filaDe(
        'Clásicos',
        clasicos().map(({ id, nombre }) => ({ nombre, estilo: { clasico: id } })),
      ),
      ...DISENNOS.map((diseno) =>
        filaDe(
          diseno.nombre,
          TEMAS.map((tema) => ({
            nombre: `${diseno.nombre} · ${tema.nombre}`,
            estilo: { diseno: diseno.id, tema: tema.id, ops: { ...ops } },
          })),
        ),
      ),
    );
    // The names hold spaces and dots, hence the escape; the list must not scroll under the user
    // either.
    if (foco) lista.querySelector<HTMLElement>(`[data-clave="${CSS.escape(foco)}"]`)?.focus({ preventScroll: true });
  };

  const cambiaOpcion = (id: string, si: boolean): void => {
    // An option that is off is removed and not set to false, so the object holds only those that
    // are on.
    if (si) ops[id] = true;
    else delete ops[id];
    const t = tabla();
    const { diseno, tema } = leeClases(t?.classList);
    // Only a table with both a design and a theme changes at once. For others the option just
    // alters the drawings, and counts when a design is picked.
    if (t && diseno && tema) comoPaso(region, () => viste(t, { diseno, tema, ops: { ...ops } }));
    pinta();
  };
  const casillas = OPCIONES.map(({ id, nombre }) => {
    const caja = el('input', { type: 'checkbox', checked: !!ops[id], onchange: () => cambiaOpcion(id, caja.checked) });
    return el('label', { class: 'torv-opcion torv-ttgal-op' }, caja, nombre);
  });
  const limpia = (): void => {
    deja();
    const t = tabla();
    // A missing table counts as zero cells and gets the same message as a table with nothing to
    // remove.
    const n = t ? limpiaDirecto(t, region) : 0;
    if (n === 0) di('Ninguna celda tenía rayas, rellenos ni colores puestos a mano.');
    else {
      di(
        `Quitado lo puesto a mano en ${n} ${n === 1 ? 'celda' : 'celdas'}: ahora manda el estilo de la tabla. Ctrl+Z lo deshace.`,
        'ok',
      );
    }
  };
  // Fills the list before the window opens, so that the current style is there to be focused at
  // the end.
  pinta();
  abierta = abreVentana(region, {
    titulo: 'Estilos de tabla',
    clase: 'torv-ttgal',
    junto: tabla,
    contenido: [
      lista,
      el(
        'div',
        { class: 'torv-ttgal-ops' },
        el('span', { class: 'torv-ttgal-rot' }, 'Opciones de estilo (para los estilos de color)'),
        casillas,
      ),
      el(
        'button',
        { type: 'button', class: 'torv-btn is-sm torv-ttgal-limpia', onclick: limpia },
        'Quitar las rayas, rellenos y colores puestos a mano (manda el estilo)',
      ),
    ],
    alCerrar() {
      // Closing while a style is being tried must not leave it on the table.
      deja();
      abierta = null;
    },
  });
  lista.querySelector<HTMLElement>('.is-actual')?.focus({ preventScroll: true });
}
