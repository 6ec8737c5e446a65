/*
 * Builds the menus and palettes that open from the controls of the toolbar. Labels, counts and
 * ticks are worked out from the selection and the remembered format at the moment of opening,
 * while the work itself is left to functions of the neighbouring modules that run when an entry is
 * picked. Width, type and colour of the lines share one path, which updates the remembered format
 * and then restyles what is chosen. The menu for choosing cells differs in that its entries act on
 * the cell found at opening.
 */
import type { OpcionMenu } from '../../core/documento/tipos';
import { junto, ventanaLibre } from '../../kits/dom';
import { celdaDeSeleccion, di, eligeCeldas, marcaCeldas, tablaDe } from '../../regions/text/tabla';
import { TORV } from '../../torv';
import { alcance } from './alcance';
import { bordes, PREAJUSTES, restilaCeldas } from './bordes';
import { coloca } from './coloca';
import { diagonalElegidas } from './diagonales';
import { abreDividir } from './divide';
import { type Decoracion, decoraEncabezado, encabezadoPrimeraFila, paraDecorar, repiteEncabezado } from './encabezado';
import { abreEsquina } from './esquina';
import { describe, enEspanol, estado, GROSORES, RELLENOS, TINTAS, TIPOS } from './estado';
import { type Estructura, estructura } from './estructura';
import { icono, iconoDiagonal } from './iconos';
import { donde, elegidas, mapaDe, marcadasDe } from './lugar';
import { regionDelModo } from './modos';
import {
  alinea,
  distribuyeColumnas,
  type Horizontal,
  igualaFilas,
  numerosDerecha,
  ordena,
  type Vertical,
} from './orden';
import { restilaRayas } from './rayas';
import { colorLetra, sombrea } from './relleno';
import { abreTitulo, renumeraYDi } from './titulo';

const SIN_LUGAR = 'Haz clic dentro de una tabla y vuelve a pulsar.';

/** Opens a menu under a control, or above it where there is no room: never over it. */
function abre(ancla: HTMLElement, opciones: OpcionMenu[], clase?: string): void {
  const caja = ancla.getBoundingClientRect();
  // The first position is provisional: the size of the menu is known only once it is in the page,
  // and the place is then worked out from it.
  const nodo = TORV.App?.menu(opciones, caja.left, caja.bottom + 4);
  if (!nodo) return;
  // Added before measuring, since the class can change the size of the menu.
  if (clase) nodo.classList.add(clase);
  const { left, top } = junto(caja, { w: nodo.offsetWidth, h: nodo.offsetHeight }, ventanaLibre(), { hueco: 4 });
  nodo.style.left = `${left}px`;
  nodo.style.top = `${top}px`;
}

const fa = (nombre: string): string => `fa-solid fa-${nombre}`;
const titulo = (label: string): OpcionMenu => ({ label, cabecera: true });

export function menuEstructura(ancla: HTMLElement): void {
  const de = (icon: string, label: string, que: Estructura, danger = false): OpcionMenu => ({
    icon: fa(icon),
    label,
    danger,
    // Looks up the place again when it runs, so it acts on the selection of that moment.
    run: () => estructura(que),
  });
  const lugar = donde();
  const m = lugar && mapaDe(lugar.tabla);
  const cuales = m ? elegidas(m, lugar).map((k) => m.celdas[k]!) : [];
  // Rows and columns are counted by where the chosen cells start, as the removal does. Two cells
  // in row 1, at columns 0 and 2, give 1 row and 2 columns, so only the column entry is written in
  // the plural.
  const [filas, cols] = [new Set(cuales.map((c) => c.f)).size, new Set(cuales.map((c) => c.c)).size];
  abre(ancla, [
    de('arrow-up', 'Insertar una fila encima', 'filaArriba'),
    de('arrow-down', 'Insertar una fila debajo', 'filaAbajo'),
    de('arrow-left', 'Insertar una columna a la izquierda', 'colIzq'),
    de('arrow-right', 'Insertar una columna a la derecha', 'colDer'),
    { sep: true },
    de('table-columns', 'Combinar las celdas elegidas (Mayús+clic o arrastrar)', 'combina'),
    {
      icon: fa('table-cells'),
      label: 'Dividir celdas… (en filas y columnas, como una tabla dentro de la celda)',
      run: () => abreDividir(),
    },
    {
      icon: fa('heading'),
      label: 'Título y nota de la tabla… («Tabla 1. …», «Fuente: …»)',
      run: () => abreTitulo(),
    },
    { sep: true },
    de('arrows-left-right-to-line', 'Ajustar la columna a su contenido', 'ajusta'),
    { icon: fa('grip-lines-vertical'), label: 'Todas las columnas del mismo ancho', run: distribuyeColumnas },
    { icon: fa('grip-lines'), label: 'Todas las filas del mismo alto', run: igualaFilas },
    { sep: true },
    de('minus', filas > 1 ? `Eliminar las ${filas} filas elegidas` : 'Eliminar esta fila', 'quitaFila'),
    de('minus', cols > 1 ? `Eliminar las ${cols} columnas elegidas` : 'Eliminar esta columna', 'quitaCol'),
    de('trash-can', 'Eliminar la tabla', 'quitaTabla', true),
  ]);
}

export function menuBordes(ancla: HTMLElement): void {
  const lugar = donde();
  // Zero stands for the whole table, and the heading of the menu says so.
  const n = lugar ? marcadasDe(lugar).length : 0;
  const quien =
    n > 0 ? `A las ${n} ${n === 1 ? 'celda elegida' : 'celdas elegidas'}` : 'A toda la tabla (Mayús+clic elige celdas)';
  const presets = PREAJUSTES.map(
    ([clave, label, dibujo]): OpcionMenu => ({ label, dibujo: icono(dibujo), run: () => bordes(clave) }),
  );
  const diagonales = (['db', 'ds'] as const).map(
    (dir): OpcionMenu => ({
      label: `Diagonal ${dir === 'db' ? '↘' : '↗'} en la celda`,
      dibujo: iconoDiagonal(dir),
      run: () => diagonalElegidas(dir),
    }),
  );
  // The last preset is held back to come after the two diagonals, so the order of the list of
  // presets matters here.
  abre(ancla, [titulo(`${quien} · ${describe()}`), ...presets.slice(0, -1), ...diagonales, presets.at(-1)!]);
}

/** The lines that are chosen, or those of the chosen cells, take the new format. */
function cambiaFormato(parte: Partial<typeof estado.estilo>): void {
  // The parts that are not given stay as they were: a new width keeps the type and the colour. The
  // object is replaced and not altered, so a format that was read earlier does not change.
  estado.estilo = { ...estado.estilo, ...parte };
  // While lines are being chosen one by one the new format goes to them; in other cases it goes to
  // the cells.
  if (estado.pincel === 'elegir') restilaRayas(regionDelModo());
  else restilaCeldas();
  // The bar is brought up to date last, when the new format is already in the state.
  coloca();
}

export function menuGrosor(ancla: HTMLElement): void {
  abre(
    ancla,
    GROSORES.map((grosor) => ({
      icon: fa('minus'),
      label: `${enEspanol(grosor)} px`,
      hint: grosor === estado.estilo.grosor ? '✓' : undefined,
      run: () => cambiaFormato({ grosor }),
    })),
  );
}

export function menuTipo(ancla: HTMLElement): void {
  abre(
    ancla,
    TIPOS.map(({ id, nombre }) => ({
      icon: fa('grip-lines'),
      label: nombre[0]!.toUpperCase() + nombre.slice(1),
      hint: id === estado.estilo.tipo ? '✓' : undefined,
      run: () => cambiaFormato({ tipo: id }),
    })),
  );
}

export function paletaRaya(ancla: HTMLElement): void {
  // A mode can be on while no table is at hand, so its text serves as the second choice. With
  // neither of them no palette opens.
  (donde()?.region ?? regionDelModo())?._paleta({
    titulo: 'Color de las rayas',
    ninguno: 'Color del texto',
    tema: TINTAS,
    ancla,
    // Choosing no colour falls back to the ink of the theme, so that the remembered format still
    // names one.
    pon: (color) => cambiaFormato({ color: color || 'var(--ink)' }),
  });
}

export function paletaRelleno(ancla: HTMLElement): void {
  const { ultimaSombra } = estado;
  // The last fill gets an entry of its own only when it is not among the fixed ones; otherwise it
  // would be listed twice.
  const nueva = ultimaSombra && !RELLENOS.some(([valor]) => valor === ultimaSombra);
  donde()?.region._paleta({
    titulo: `Relleno de ${alcance()}`,
    ninguno: 'Sin relleno',
    tema: nueva ? [[ultimaSombra, 'El último que usaste'], ...RELLENOS] : RELLENOS,
    ancla,
    pon: (color) => {
      sombrea(color);
      coloca();
    },
  });
}

export function paletaLetra(ancla: HTMLElement): void {
  donde()?.region._paleta({
    titulo: `Letra de ${alcance()}`,
    ninguno: 'Color del estilo',
    tema: [...TINTAS, ['var(--paper)', 'Papel']],
    ancla,
    pon: colorLetra,
  });
}

export function menuOrden(ancla: HTMLElement): void {
  abre(ancla, [
    { icon: fa('arrow-down-1-9'), label: 'De menor a mayor (A → Z)', run: () => ordena(true) },
    { icon: fa('arrow-down-9-1'), label: 'De mayor a menor (Z → A)', run: () => ordena(false) },
    { sep: true },
    { icon: fa('align-right'), label: 'Números de la columna a la derecha', run: numerosDerecha },
  ]);
}

/**
 * The order of this list and the next one is the order of the buttons in the grid, row by row.
 */
const VERTICALES: [Vertical, string][] = [
  ['top', 'arriba'],
  ['middle', 'en medio'],
  ['bottom', 'abajo'],
];
const HORIZONTALES: [Horizontal, string][] = [
  ['left', 'izquierda'],
  ['center', 'centro'],
  ['right', 'derecha'],
];

function glifo(v: Vertical, h: Horizontal): HTMLElement {
  const nodo = document.createElement('span');
  nodo.className = 'torv-ttbar-al';
  // The position goes into data attributes only; nothing here moves the mark inside.
  Object.assign(nodo.dataset, { v, h });
  nodo.append(document.createElement('i'));
  return nodo;
}

export function rejillaAlinea(ancla: HTMLElement): void {
  // Heights outside and sides inside give nine entries, from top left to bottom right. The
  // horizontal value goes first when aligning, but second when drawing the glyph.
  const opciones = VERTICALES.flatMap(([v, alto]) =>
    HORIZONTALES.map(
      ([h, lado]): OpcionMenu => ({ label: `${alto}, ${lado}`, dibujo: glifo(v, h), run: () => alinea(h, v) }),
    ),
  );
  abre(ancla, opciones, 'is-rejilla');
}

export function menuEncabezado(ancla: HTMLElement): void {
  const lugar = donde();
  // The labels below depend on the table itself, so without one there is no menu to build, just
  // the message.
  if (!lugar) {
    di(SIN_LUGAR);
    return;
  }
  const { tabla } = lugar;
  const decora = (icon: string, label: string, tipo: Decoracion): OpcionMenu => ({
    icon: fa(icon),
    label,
    run: () => decoraEncabezado(tipo),
  });
  abre(ancla, [
    titulo('Título'),
    {
      icon: fa('heading'),
      label: tabla.caption ? 'Título y nota… (cambiar)' : 'Poner título y nota…',
      run: () => abreTitulo(),
    },
    { icon: fa('list-ol'), label: 'Renumerar los títulos de todas las tablas', run: renumeraYDi },
    titulo('Encabezado'),
    {
      icon: fa('table-list'),
      label: tabla.tHead
        ? 'Quitar el encabezado (la primera fila vuelve a ser normal)'
        : 'Primera fila como encabezado',
      hint: tabla.tHead ? '✓' : undefined,
      run: encabezadoPrimeraFila,
    },
    {
      icon: fa('repeat'),
      label: 'Repetir el encabezado en cada página',
      hint: tabla.dataset.repite === '1' ? '✓' : undefined,
      run: repiteEncabezado,
    },
    titulo(`Decorar ${paraDecorar(lugar).que}`),
    decora('fill-drip', 'Relleno de color y letra blanca', 'relleno'),
    decora('bold', 'Negrita con raya doble debajo', 'doble'),
    decora('font', 'Versalitas (Mayúsculas Pequeñas)', 'versalitas'),
    decora('text-height', 'Texto vertical (de abajo arriba)', 'vertical'),
    decora('eraser', 'Quitar la decoración', 'quita'),
    titulo('Tablas de doble entrada'),
    { dibujo: iconoDiagonal('db'), label: 'Celda de esquina partida…', run: () => abreEsquina() },
  ]);
}

/** Marks the cell, row, column or table at the caret, so that the next command acts there. */
export function menuElegir(ancla: HTMLElement): void {
  const lugar = donde();
  // In this mode single lines are being chosen, and choosing cells at the same time would give the
  // next format two possible targets.
  if (!lugar || estado.pincel === 'elegir') return;
  const { region, tabla } = lugar;
  const m = mapaDe(tabla);
  const ancla0 = region._anclaCelda;
  // A marked cell wins over the one with the caret, and the anchor comes last. The anchor belongs
  // to the text and may lie in another of its tables, where it would have no place in this map.
  const cerca =
    marcadasDe(lugar)[0] ?? celdaDeSeleccion(region) ?? (ancla0 && tablaDe(ancla0) === tabla ? ancla0 : null);
  // Stays undefined when no cell is near; the menu still opens, and the entries that need a cell
  // answer with a message.
  const sitio = cerca ? m.celdas[m.de(cerca)] : undefined;
  const marca = (que: string, ks: readonly number[]): void => {
    // A merged cell fills several places of the grid, so its index can come more than once: 4, 4,
    // 5 makes two cells. Without the set the count in the message would be too high.
    const celdas = [...new Set(ks)].flatMap((k) => m.els[k] ?? []);
    eligeCeldas(region, celdas);
    const cuantas = `${celdas.length} celda${celdas.length === 1 ? '' : 's'}`;
    di(`${que} (${cuantas}): el relleno, la letra, los bordes y alinear se aplican ahí.`, 'ok');
  };
  // Returns the function to run later, and asks for the indices only when a cell was found. Rows
  // and columns are cut from the grid by the full span of that cell: with f 1 and rs 2 the row
  // entry takes rows 1 and 2, including cells that reach into them from above.
  const conCelda = (que: string, ks: (s: NonNullable<typeof sitio>) => number[]) => (): void =>
    sitio ? marca(que, ks(sitio)) : di('Haz clic antes en una celda de la tabla.');
  abre(ancla, [
    titulo('Elegir: lo que pulses después se aplica ahí'),
    {
      icon: 'fa-regular fa-square',
      label: 'Solo la celda del cursor',
      run: conCelda('Celda elegida', () => [m.de(cerca!)]),
    },
    {
      icon: fa('grip-lines'),
      label: 'Toda la fila del cursor',
      run: conCelda('Fila elegida', ({ f, rs }) => m.ocupa.slice(f, f + rs).flat()),
    },
    {
      icon: fa('grip-lines-vertical'),
      label: 'Toda la columna del cursor',
      run: conCelda('Columna elegida', ({ c, cs }) => m.ocupa.flatMap((fila) => fila.slice(c, c + cs))),
    },
    {
      icon: fa('table-cells'),
      label: 'Toda la tabla',
      // Goes by the list of cells and not by the grid, so each index comes once.
      run: () =>
        marca(
          'Toda la tabla elegida',
          m.els.map((_, k) => k),
        ),
    },
    {
      icon: fa('xmark'),
      label: 'Soltar lo elegido',
      run: () => {
        // An empty list takes the marks off; the bar is placed after that, when nothing is chosen
        // any more.
        marcaCeldas(region, []);
        coloca();
      },
    },
    titulo('Con el ratón'),
    titulo('Arrastrar por las celdas: un rectángulo'),
    titulo('Ctrl+clic: celdas sueltas (otra vez: la quita)'),
    titulo('La flecha encima de una columna o a la izquierda de una fila: elegirla (arrastra para varias)'),
  ]);
}
