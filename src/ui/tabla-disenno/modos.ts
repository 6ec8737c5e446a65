import { el, type Oyentes, oyentes } from '../../kits/dom';
import { esDoble } from '../../kits/gestos';
import { type Lado, TablaRejilla } from '../../math/textos/tabla-rejilla';
import { di, escala, ocultaTablaTools, sePuede, tablaDe } from '../../regions/text/tabla';
import { TORV } from '../../torv';
import type { Texto } from '../tabla-word';
import { pintaRaya } from './bordes';
import { diagonalBajo, estiloDeDiagonal, muestraDiagonal, ponDiagonal } from './diagonales';
import { describe, describeDe, estado, type Modo } from './estado';
import { estiloDeRaya } from './lee-raya';
import { donde } from './lugar';
import {
  claveDe,
  elegidas,
  eligeRayas,
  estaElegida,
  formatoDe,
  lineaEntera,
  pintaElegidas,
  quitaRayas,
  type Raya,
} from './rayas';

/** A side of a cell under the pointer. */
interface Apuntada {
  td: HTMLTableCellElement;
  lado: Lado;
  tabla: HTMLTableElement;
}

const TOL = 7;

/** The text whose tables the mode works on, and what ends it. */
let activo: { region: Texto; vida: Oyentes } | null = null;
export const regionDelModo = (): Texto | null => (activo?.region.el?.isConnected ? activo.region : null);

let repinta = (): void => undefined;
/** Whoever shows the state of the modes hears of each change. */
export const alCambiarModo = (fn: () => void): void => {
  repinta = fn;
};

const CLASES: Record<Modo, string | null> = {
  pintar: null,
  borrar: null,
  copiar: 'is-gotero',
  elegir: 'is-elige-raya',
  dibujar: 'is-lapiz',
};

const AYUDA: Record<Modo, () => string> = {
  borrar: () =>
    'Borrador: haz clic en una raya o en una diagonal para quitarla (o arrastra por varias). Esc para terminar.',
  pintar: () => `Pincel: ${describe()}. Haz clic en una raya o arrastra por varias. Esc para terminar.`,
  copiar: () =>
    'Cuentagotas: haz clic en una raya para copiar su grosor, su tipo y su color al pincel. Esc para terminar.',
  elegir: () =>
    'Elegir rayas: haz clic en una raya o en una diagonal (Mayús+clic o arrastrar: varias; doble clic: la línea entera). La barra enseña cómo es; cambia el grosor, el tipo o el color y cambian las elegidas. Supr las quita; Esc termina.',
  dibujar: () =>
    `Lápiz (${describe()}): SOBRE un borde lo pinta · DENTRO de una celda, de lado a lado, la parte en dos · EN DIAGONAL la cruza. Mientras trazas ves cómo quedará. Alt quita; Esc termina.`,
};

// --- the line under the pointer --------------------------------------------------------------------------------

const PUNTOS = [0, -4, 4].flatMap((dx) => [0, -4, 4].map((dy) => [dx, dy] as const)).filter(([dx, dy]) => !dx === !dy);

/** The side of a cell at the pointer; on the outer border of a table, that of the cell beside it. */
function bajo(r: Texto, { clientX: x, clientY: y }: { clientX: number; clientY: number }): Apuntada | null {
  for (const [dx, dy] of PUNTOS) {
    const td = document.elementFromPoint(x + dx, y + dy)?.closest<HTMLTableCellElement>('td, th');
    const tabla = td && r.cuerpo.contains(td) ? tablaDe(td) : null;
    if (!td || !tabla) continue;
    const lado = TablaRejilla.ladoCercano(td.getBoundingClientRect(), x, y, TOL);
    return lado ? { td, lado, tabla } : null;
  }
  return null;
}

let vista: HTMLElement | null = null;

/** Shows the line that a press would paint, take away or choose. */
function muestraRaya(r: Texto, b: Apuntada | null): void {
  if (!b) {
    if (vista) vista.hidden = true;
    return;
  }
  if (!vista?.isConnected) {
    vista = el('div', { class: 'torv-tt-raya', 'aria-hidden': 'true' });
    document.body.append(vista);
  }
  const { grosor, tipo, color } = estado.estilo;
  const barra = estado.pincel === 'borrar' || estado.pincel === 'elegir' || estado.pincel === 'copiar';
  const ancho = Math.max(1, tipo === 'double' ? Math.max(3, grosor) : grosor) * escala(r);
  const g = barra ? Math.max(3, ancho + 2) : Math.max(1, ancho);
  const c = b.td.getBoundingClientRect();
  const plana = b.lado === 'top' || b.lado === 'bottom';
  vista.classList.toggle('is-borra', estado.pincel === 'borrar');
  vista.classList.toggle('is-elige', barra && estado.pincel !== 'borrar');
  const borde = barra ? '' : `${ancho}px ${tipo} ${color}`;
  Object.assign(vista.style, {
    left: `${plana ? c.left : c[b.lado] - g / 2}px`,
    top: `${plana ? c[b.lado] - g / 2 : c.top}px`,
    width: plana ? `${c.width}px` : barra ? `${g}px` : '0',
    height: plana ? (barra ? `${g}px` : '0') : `${c.height}px`,
    borderTop: plana ? borde : '',
    borderLeft: plana ? '' : borde,
  });
  vista.hidden = false;
}

const ocultaRaya = (): void => {
  if (vista) vista.hidden = true;
};

// --- painting --------------------------------------------------------------------------------------------------

/** The sides that a drag has painted; null when none is under way. */
let pintadas: Set<string> | null = null;

function pinta({ td, lado, tabla }: Apuntada, alt: boolean): void {
  const clave = `${Array.from(tabla.querySelectorAll('td, th')).indexOf(td)}:${lado}`;
  if (!pintadas || pintadas.has(clave)) return;
  pintadas.add(clave);
  pintaRaya(tabla, td, lado, alt || estado.pincel === 'borrar');
}

function acabaDePintar(r: Texto): void {
  if (!pintadas) return;
  pintadas = null;
  r.onInput();
  r.commitNow();
}

/** Takes the format of a line for the brush. */
function copia(formato: ReturnType<typeof formatoDe>): void {
  if (!formato) {
    di('Esa raya no tiene borde: no hay formato que copiar. Haz clic en una raya que se vea.');
    return;
  }
  estado.estilo = formato;
  ponModo('pintar');
  di(
    `Formato copiado (${describe()}). Ahora el pincel pinta con él: haz clic en las rayas o arrastra por varias. Esc termina.`,
    'ok',
  );
}

function enDiagonal(r: Texto, ev: PointerEvent): boolean {
  const dg = diagonalBajo(r, ev);
  if (!dg) return false;
  muestraDiagonal(r, null);
  if (estado.pincel === 'copiar') copia(estiloDeDiagonal(dg.td));
  else {
    r.commitNow();
    ponDiagonal(dg.td, dg.dir, ev.altKey || estado.pincel === 'borrar');
    r.onInput();
    r.commitNow();
  }
  return true;
}

// --- choosing lines --------------------------------------------------------------------------------------------

let eligiendo = false;

function aElegir(r: Texto, ev: PointerEvent): Raya | null {
  const b = bajo(r, ev);
  if (b) return { td: b.td, lado: b.lado };
  const dg = diagonalBajo(r, ev);
  return dg && { td: dg.td, diag: dg.dir };
}

function bajaElegir(r: Texto, ev: PointerEvent): boolean {
  const mas = ev.shiftKey || ev.ctrlKey || ev.metaKey;
  const raya = aElegir(r, ev);
  if (!raya) {
    if (!mas) eligeRayas([]);
    repinta();
    return false;
  }
  const antes = mas ? elegidas() : [];
  if (esDoble(r, raya.diag ? null : claveDe(raya), ev) && raya.lado)
    eligeRayas([...antes, ...lineaEntera({ td: raya.td, lado: raya.lado })]);
  else {
    eligiendo = true;
    if (mas && estaElegida(raya)) eligeRayas(antes.filter((otra) => claveDe(otra) !== claveDe(raya)));
    else eligeRayas([...antes, raya]);
    if (!mas) estado.estilo = formatoDe(raya) ?? estado.estilo;
  }
  repinta();
  return true;
}

let medida: { clave: string; texto: string } | null = null;

function pasaElegir(b: Apuntada | null, ev: PointerEvent): void {
  const word = TORV.TablaWord;
  if (!word) return;
  const raya: Raya | null = b && { td: b.td, lado: b.lado };
  if (eligiendo && raya && !estaElegida(raya)) {
    eligeRayas([...elegidas(), raya]);
    repinta();
  }
  word._etiquetaFija = raya !== null;
  if (!raya) {
    word.ocultaEtiqueta();
    return;
  }
  const clave = claveDe(raya);
  if (medida?.clave !== clave) {
    const formato = formatoDe(raya);
    medida = { clave, texto: formato ? describeDe(formato) : 'sin raya' };
  }
  word.etiqueta(ev.clientX, ev.clientY, `${medida.texto} · ${estaElegida(raya) ? 'elegida' : 'clic: elegirla'}`);
}

// --- the mode --------------------------------------------------------------------------------------------------

function alMover(r: Texto, ev: PointerEvent): void {
  if (estado.pincel === 'dibujar') return;
  const b = bajo(r, ev);
  muestraRaya(r, b);
  muestraDiagonal(r, b ? null : diagonalBajo(r, ev));
  if (estado.pincel === 'elegir') pasaElegir(b, ev);
  else if (b && pintadas) pinta(b, ev.altKey);
}

/** True when the press belonged to the mode; the text gets all others. */
function toma(r: Texto, ev: PointerEvent): boolean {
  if (estado.pincel === 'dibujar') return TORV.TablaWord?.lapizBaja(r, ev) ?? false;
  if (estado.pincel === 'elegir') return bajaElegir(r, ev);
  const b = bajo(r, ev);
  if (!b) return enDiagonal(r, ev);
  if (estado.pincel === 'copiar') {
    ocultaRaya();
    copia(estiloDeRaya(b.tabla, b.td, b.lado));
    return true;
  }
  r.commitNow();
  pintadas = new Set();
  pinta(b, ev.altKey);
  return true;
}

function alSoltar(r: Texto, ev: PointerEvent): void {
  if (estado.pincel === 'dibujar') TORV.TablaWord?.lapizSube(ev);
  eligiendo = false;
  acabaDePintar(r);
  medida = null;
}

const CAMPOS = 'input, textarea, select, math-field, [contenteditable]:not([contenteditable="false"])';

function alTeclear(r: Texto, ev: KeyboardEvent): void {
  const foco = document.activeElement;
  // in another field the keys are that field's
  if (foco && foco !== r.cuerpo && foco.matches(CAMPOS)) return;
  if (TORV.App?.modalOpen() || document.querySelector('.torv-menu[role="menu"]')) return;
  const rayas = estado.pincel === 'elegir' && elegidas().length > 0;
  if (rayas && /^(?:Delete|Backspace)$/.test(ev.key)) quitaRayas(r);
  else if (ev.key !== 'Escape') return;
  else if (rayas) eligeRayas([]);
  else ponModo(null);
  ev.preventDefault();
  ev.stopPropagation();
  repinta();
}

function enlaza(r: Texto, vida: Oyentes): void {
  vida.en(r.cuerpo, 'pointermove', (ev) => alMover(r, ev));
  vida.en(r.cuerpo, 'pointerleave', () => {
    ocultaRaya();
    muestraDiagonal(r, null);
  });
  vida.en(
    r.cuerpo,
    'pointerdown',
    (ev) => {
      if (ev.button !== 0 || !toma(r, ev)) return;
      ev.preventDefault();
      ev.stopPropagation();
    },
    { capture: true },
  );
  vida.en(window, 'pointermove', (ev) => estado.pincel === 'dibujar' && TORV.TablaWord?.lapizMueve(ev));
  for (const fin of ['pointerup', 'pointercancel'] as const) vida.en(window, fin, (ev) => alSoltar(r, ev));
  vida.en(document, 'keydown', (ev) => alTeclear(r, ev), { capture: true });
  vida.en(window, 'scroll', pintaElegidas, { capture: true, passive: true });
  vida.en(window, 'resize', pintaElegidas);
  const deja = TORV.App?.sheet?.on('zoom', pintaElegidas);
  if (deja) vida.alAcabar(deja);
}

function termina(): void {
  if (!activo) return;
  const { region, vida } = activo;
  activo = null;
  vida.termina();
  region.cuerpo.classList.remove('is-pincel', 'is-gotero', 'is-lapiz', 'is-elige-raya');
  acabaDePintar(region);
  eligeRayas([]);
  ocultaRaya();
  muestraDiagonal(region, null);
  if (TORV.TablaWord) {
    TORV.TablaWord._etiquetaFija = false;
    TORV.TablaWord.sueltaLapiz();
    TORV.TablaWord.ocultaEtiqueta();
  }
}

function ponModo(modo: Modo | null): void {
  const region = donde()?.region ?? regionDelModo();
  termina();
  estado.pincel = region ? modo : null;
  if (region && modo) {
    const vida = oyentes();
    activo = { region, vida };
    region.cuerpo.classList.add('is-pincel', ...(CLASES[modo] ? [CLASES[modo]] : []));
    TORV.TablaWord?.ocultaLineas();
    ocultaTablaTools(region);
    // with the focus in the text, its keys are not taken for the sheet's
    region.restauraGuardado();
    enlaza(region, vida);
  }
  repinta();
}

/** A mode goes with its text. */
export function cuidaModo(): void {
  if (activo && !activo.region.el?.isConnected) ponModo(null);
}

/** Turns a mode of the pointer on, or off when it is on. */
export function modoPincel(modo: Modo): void {
  if (modo === estado.pincel) {
    ponModo(null);
    return;
  }
  const region = donde()?.region ?? regionDelModo();
  if (!region) {
    di('Haz clic dentro de una tabla y vuelve a pulsar.');
    return;
  }
  if (!sePuede(region)) return;
  ponModo(modo);
  di(AYUDA[modo]());
}
