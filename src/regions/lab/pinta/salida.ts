import { icono } from '../../base/piezas';
import type { CajasSalida, ResultadoLab, TablaLab } from '../tipos';
import { pintaFichas } from './fichas';
import { pintaPasos } from './pasos';
import { pintaTabla } from './tabla';

function pintaLinea(caja: HTMLElement | undefined, glifo: string, texto: string | undefined): void {
  if (!caja) return;
  caja.hidden = !texto;
  if (caja.textContent?.trim() !== texto) caja.replaceChildren(...(texto ? [icono(glifo), ` ${texto}`] : []));
}

/** What stands above the drawing. Answers whether all of it is shown. */
export function pintaArriba(ui: CajasSalida, res: ResultadoLab, conPrisa: boolean): boolean {
  pintaLinea(ui.err, 'fa-solid fa-circle-exclamation', res.error);
  pintaLinea(ui.aviso, 'fa-solid fa-triangle-exclamation', res.aviso);
  return !ui.res || pintaFichas(ui.res, res.resultados ?? [], conPrisa);
}

/** Cells of a table that is also made anew while a hand moves something. */
const TABLA_CORTA = 120;

const esCorta = ({ filas }: TablaLab): boolean => filas.length * (filas[0]?.length ?? 0) <= TABLA_CORTA;

/** What stands below it. */
export function pintaAbajo(ui: CajasSalida, res: ResultadoLab, conPrisa: boolean): boolean {
  const conTabla = !conPrisa || !res.tabla || esCorta(res.tabla);
  if (ui.tabla && conTabla) pintaTabla(ui.tabla, res.tabla);
  const hechos = !ui.pasos || pintaPasos(ui.pasos, res.pasos ?? [], conPrisa);
  pintaLinea(ui.nota, 'fa-regular fa-lightbulb', res.nota);
  return hechos && conTabla;
}
