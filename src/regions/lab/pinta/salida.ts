import { el, esPapel, ponIndices } from '../../../kits/dom';
import { icono } from '../../base/piezas';
import { sinManos } from '../papel';
import type { CajasSalida, Remedio, ResultadoLab, TablaLab } from '../tipos';
import { pintaFichas } from './fichas';
import { pintaPasos } from './pasos';
import { pintaTabla } from './tabla';

function pintaLinea(caja: HTMLElement | undefined, glifo: string, texto: string | undefined): void {
  if (!caja) return;
  caja.hidden = !texto;
  if (!caja.firstChild) caja.append(icono(glifo), ' ', el('span'));
  ponIndices(caja.children[1] as HTMLElement, texto ?? '');
}

interface ConBoton {
  boton: HTMLButtonElement;
  remedio: Remedio | undefined;
}

/** The button stays the same one: leaving a field paints anew, between the press on it and the click. */
const remedios = new WeakMap<HTMLElement, ConBoton>();

function botonDe(caja: HTMLElement): ConBoton {
  const boton = el('button', { type: 'button', class: 'torv-btn is-sm torv-no-imprime' });
  const suyo: ConBoton = { boton, remedio: undefined };
  boton.addEventListener('click', () => suyo.remedio?.aplica());
  caja.append(' ', boton);
  remedios.set(caja, suyo);
  return suyo;
}

function pintaRemedio(caja: HTMLElement | undefined, remedio: Remedio | undefined): void {
  const suyo = caja && (remedios.get(caja) ?? (remedio && botonDe(caja)));
  if (!suyo) return;
  suyo.remedio = remedio;
  suyo.boton.hidden = !remedio;
  suyo.boton.textContent = remedio?.texto ?? '';
}

/** A table is made whole: while a hand moves something, one of so many cells at this pace (ms), and a longer one at the end. */
const [MAX_CELDAS, PASO] = [120, 150];

const cuando = new WeakMap<HTMLElement, number>();
/** The table that a box shows: steps that are written a few at a time bring the same one again. */
const puestas = new WeakMap<HTMLElement, TablaLab | undefined>();

/** False while the table that stands there is an old one that will be made anew soon. */
function pintaTablaACompas(caja: HTMLElement, tabla: TablaLab | undefined, conPrisa: boolean): boolean {
  const celdas = (tabla?.filas.length ?? 0) * (tabla?.filas[0]?.length ?? 0);
  if (puestas.has(caja) && puestas.get(caja) === tabla) return true;
  if (conPrisa && celdas > MAX_CELDAS) return true;
  const ahora = performance.now();
  if (conPrisa && ahora - (cuando.get(caja) ?? 0) < PASO) return false;
  cuando.set(caja, ahora);
  puestas.set(caja, tabla);
  pintaTabla(caja, tabla);
  return true;
}

/** Writes an error over a result that stays in its boxes. */
export const pintaError = (ui: CajasSalida, error: string): void =>
  pintaLinea(ui.err, 'fa-solid fa-circle-exclamation', error);

/** Writes a result into its boxes. With haste each frame takes what it has time for; false while something is left. */
export function pintaSalida(ui: CajasSalida, res: ResultadoLab, conPrisa: boolean): boolean {
  pintaLinea(ui.err, 'fa-solid fa-circle-exclamation', res.error);
  pintaLinea(ui.aviso, 'fa-solid fa-triangle-exclamation', res.aviso);
  pintaRemedio(ui.aviso, res.remedio);
  pintaLinea(ui.nota, 'fa-regular fa-lightbulb', esPapel() ? sinManos(res.nota) : res.nota);
  const hechos = [
    !ui.res || pintaFichas(ui.res, res.resultados ?? [], conPrisa),
    !ui.tabla || pintaTablaACompas(ui.tabla, res.tabla, conPrisa),
    !ui.pasos || pintaPasos(ui.pasos, res.pasos ?? [], conPrisa, res.primerPaso),
  ];
  return hechos.every(Boolean);
}
