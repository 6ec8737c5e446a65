import { copiaTexto } from '../../kits/dom';
import { claveFmt } from '../../math/hojacalc/libro/formato';
import { LIM } from '../../math/hojacalc/libro/limites';
import { bloqueDe, type Elegido, ultimaFila } from '../../math/hojacalc/libro/rangos';
import { numeroEntero, textoCelda } from '../../math/hojacalc/libro/texto';
import type { CeldaCal, FormatoCelda } from '../../math/hojacalc/libro/tipos';
import { conCeldas, leePegado, recorte } from './puro/celdas';
import { conFormato } from './puro/formatos';
import { copiaMovida } from './puro/rellena';
import type { HojaCalcRegion } from './region';

interface Copiado {
  texto: string;
  celdas: (CeldaCal | null)[][];
  fmts: (FormatoCelda | undefined)[][];
  r0: number;
  c0: number;
}

/** What was copied last, in any spreadsheet of the page: with it formulas and formats are pasted too. */
let copiado: Copiado | null = null;

function textoPara(celda: CeldaCal | null): string {
  if (celda?.[0] === 'n') return numeroEntero(celda[1] as number);
  return textoCelda(celda).replace(/[\t\r\n]+/g, ' ');
}

/** The chosen cells ready to be copied; null, with a notice, when they do not go together. */
function loCopiado(r: HojaCalcRegion): Copiado | null {
  if (!r.data.libro) return null;
  const hoja = r.hoja();
  const bloque = bloqueDe(hoja, r.rangos());
  if (!bloque) {
    r.avisa(
      'Varios rangos se copian juntos solo si tienen las mismas filas o las mismas columnas (como en Excel). Elige rangos alineados o cópialos uno a uno.',
      'warn',
      6000,
    );
    return null;
  }
  const fmts = bloqueDe(hoja, r.rangos(), (fila, c) => hoja.fmt?.[claveFmt(fila, c)])!.celdas;
  const texto = bloque.celdas.map((fila) => fila.map(textoPara).join('\t')).join('\r\n');
  return { ...bloque, fmts, texto };
}

/** Empties some cells; with `todo` their formats go too. */
export function borraRangos(
  r: HojaCalcRegion,
  rangos: readonly Elegido[],
  etiqueta = 'Borrar celdas',
  todo = false,
): void {
  if (!r.editable()) return;
  const antes = r.hoja();
  let hoja = todo && antes.fmt ? conFormato(antes, rangos, () => null) : antes;
  for (const R of rangos) {
    const [r1, c1] = [Math.min(ultimaFila(antes, R), antes.nfil - 1), Math.min(R.c1, antes.ncol - 1)];
    if (r1 < R.r0 || c1 < R.c0) continue;
    const vacias = new Array<null>(c1 - R.c0 + 1).fill(null);
    hoja = conCeldas(hoja, R.r0, R.c0, new Array<null[]>(r1 - R.r0 + 1).fill(vacias));
  }
  if (hoja !== antes) r.ponHoja(hoja, etiqueta);
}

const borraCortado = (r: HojaCalcRegion, rangos: readonly Elegido[]): void => borraRangos(r, rangos, 'Cortar', true);

const DOS_MANERAS =
  'leer de dos maneras (¿«1.250» es mil doscientos cincuenta o uno coma veinticinco?) y nada de lo pegado dice cuál:';
const SIN_MILES = 'como TEXTO. Si son números, escríbelos en la celda sin separador de miles.';

function avisaAmbiguos(r: HojaCalcRegion, n: number): void {
  if (n === 0) return;
  const quien = n === 1 ? 'Un valor pegado se puede' : `${n} valores pegados se pueden`;
  r.avisa(`${quien} ${DOS_MANERAS} ${n === 1 ? 'quedó' : 'quedaron'} ${SIN_MILES}`, 'warn', 9000);
}

/** One form of the same lines: the last line end is lost on some ways, and others are written differently. */
const enLinea = (texto: string): string => texto.replace(/\r\n?/g, '\n').replace(/\n+$/, '');

/** Pastes a text at the active cell: the cells themselves when it was copied from a spreadsheet of this page. */
function pegaTexto(r: HojaCalcRegion, texto: string): void {
  if (!texto || !r.editable()) return;
  const { ar, ac } = r.sel;
  const propio = copiado && enLinea(copiado.texto) === enLinea(texto) ? copiado : null;
  const leidas = propio ? null : leePegado(texto, ar, ac);
  const celdas =
    leidas ??
    propio!.celdas.map((fila) => fila.map((celda) => celda && copiaMovida(celda, ar - propio!.r0, ac - propio!.c0)));
  if (!r.ponCeldas(ar, ac, celdas, 'Pegar celdas', propio?.fmts)) return;
  avisaAmbiguos(r, leidas?.ambiguos ?? 0);
  const corte = leidas?.corte ?? recorte(celdas, ar, ac);
  if (corte) r.avisa(corte, 'warn', 9000);
  const ancho = celdas.reduce((n, fila) => Math.max(n, fila.length), 1);
  r.elige({
    ar,
    ac,
    r0: ar,
    c0: ac,
    r1: Math.min(LIM.filas, ar + Math.max(1, celdas.length)) - 1,
    c1: Math.min(LIM.cols, ac + ancho) - 1,
  });
}

/** A clipboard key, until the browser's own event has done its work. */
let pendiente: { cual: 'c' | 'x' | 'v'; hecho: boolean } | null = null;
/** Where no event comes by then, there will be none. */
const ESPERA_EVENTO = 60;

const atendido = (): void => {
  if (pendiente) pendiente.hecho = true;
};

export function alCopiar(r: HojaCalcRegion, ev: ClipboardEvent, corta = false): void {
  if (r.editor) return;
  atendido();
  if (!r.data.libro || !ev.clipboardData) return;
  ev.preventDefault();
  ev.stopPropagation();
  const nuevo = loCopiado(r);
  if (!nuevo) return;
  copiado = nuevo;
  ev.clipboardData.setData('text/plain', nuevo.texto);
  if (corta) borraCortado(r, r.rangos());
}

export function alPegar(r: HojaCalcRegion, ev: ClipboardEvent): void {
  if (r.editor) return;
  atendido();
  const texto = ev.clipboardData?.getData('text/plain');
  // A picture alone is for the worksheet.
  if (!texto) return;
  ev.preventDefault();
  ev.stopPropagation();
  pegaTexto(r, texto);
}

/** The keys leave the work to the browser's events, and do it themselves where there are none. */
export function teclaPortapapeles(r: HojaCalcRegion, cual: 'c' | 'x' | 'v'): void {
  const nuevo = cual === 'v' ? null : loCopiado(r);
  if (cual !== 'v' && !nuevo) return;
  if (nuevo) copiado = nuevo;
  const rangos = r.rangos();
  const esta = { cual, hecho: false };
  pendiente = esta;
  setTimeout(() => {
    if (esta.hecho || pendiente !== esta) return;
    if (cual === 'v') void pega(r);
    else void copiaTexto(nuevo!.texto);
    if (cual === 'x') borraCortado(r, rangos);
  }, ESPERA_EVENTO);
}

/** The menu's copy and cut. */
export function copia(r: HojaCalcRegion, corta: boolean): void {
  r.terminaEdicion(true);
  const nuevo = loCopiado(r);
  if (!nuevo) return;
  copiado = nuevo;
  void copiaTexto(nuevo.texto);
  if (corta) {
    borraCortado(r, r.rangos());
    return;
  }
  const [filas, cols] = [nuevo.celdas.length, nuevo.celdas[0]?.length ?? 0];
  r.avisa(`Copiado: ${filas} × ${cols}. Pégalo con Ctrl+V (aquí o en Excel).`, 'ok', 2500);
}

/** A clipboard that asks for leave and gets no answer. */
const PACIENCIA = 750;

const delSistema = async (): Promise<string | undefined> => {
  try {
    return await navigator.clipboard?.readText();
  } catch {
    return undefined;
  }
};

/** The menu's paste: what the system has, or what was copied here. */
export async function pega(r: HojaCalcRegion): Promise<void> {
  const propio = copiado?.texto;
  const espera = propio && new Promise<undefined>((sigue) => setTimeout(sigue, PACIENCIA));
  const texto = await (espera ? Promise.race([delSistema(), espera]) : delSistema());
  pegaTexto(r, texto || propio || '');
  r.ui?.rejilla.focus({ preventScroll: true });
}
