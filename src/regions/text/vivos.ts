import type { ValorVivo } from '../../core/ajenos';
import type { OpcionMenu } from '../../core/documento/tipos';
import { nombreTecleado } from '../../core/escritura';
import type { Ambito, Contexto } from '../../core/evaluador/contexto';
import { enFrase } from '../../core/evaluador/frase';
import { runStatement } from '../../core/evaluador/sentencia';
import { isQuantity } from '../../core/evaluador/valores';
import type { EspecGrafo, Respuesta } from '../../core/grafo/tipos';
import { format } from '../../core/unidades/formato';
import { motivoDe } from '../../kits/comun';
import { tex } from '../../kits/tipografia';
import { type Hoja, lecturasDe, leeMedidas } from '../../math/formulas/lectura-llana';
import { comaEnTex, comaEnTexto } from '../../math/formulas/texfmt/coma';
import { TORV } from '../../torv';
import { guardaRango, recuerdaTras, restauraGuardado } from './alcance';
import { insertaAtomo } from './inserta';
import { LETRA_SYMBOL } from './letra-symbol';
import { enInerte } from './limpia';
import type { TextRegion } from './region';
import { exactoDe } from './tabla/exacto';

const VIVO = 'span.torv-vivo';

/** Values by expression. An expression may be called «constructor». */
export type Vivos = Record<string, ValorVivo>;

const sinIgual = (expr: string): string => expr.replace(/=\s*$/, '').trim();

/** The expressions of a text in order, each once. */
export function exprsVivas(donde: Element | string): string[] {
  if (typeof donde === 'string' && !donde.includes('torv-vivo')) return [];
  const raiz = typeof donde === 'string' ? enInerte(donde) : donde;
  const todas = Array.from(raiz?.querySelectorAll<HTMLElement>(VIVO) ?? [], (v) => v.dataset.expr?.trim() ?? '');
  return [...new Set(todas.filter(Boolean))];
}

function valorDe(expr: string, ambito: Ambito, ctx: Contexto, hoja: Hoja): ValorVivo | undefined {
  try {
    // what a blank parts from its number is a measure: nothing here could say that it was taken for a letter
    const s = leeMedidas(sinIgual(expr), ambito, hoja);
    if (s.type === 'eval') delete s.bare;
    const calcula = () => runStatement(s, ambito, ctx);
    const { error, espera, display, value } = ambito.conHallados?.(s, calcula) ?? calcula();
    if (espera) return undefined;
    if (error) return { error };
    const { texto, latex } = display ?? { texto: value === undefined ? '' : String(value), latex: '' };
    const dibujado = comaEnTex(latex).replaceAll('\\mathrm{percent}', '\\%');
    return { texto: comaEnTexto(texto), latex: dibujado, exacto: exactoDe(value) };
  } catch (error) {
    return { error: motivoDe(error) };
  }
}

/** What a text with these expressions asks of the graph; null without any. */
export function nodoDeVivos(exprs: string[], hoja: Hoja): EspecGrafo | null {
  if (exprs.length === 0) return null;
  const textos = exprs.map((e) => [`${sinIgual(e)} =`, []] as const);
  return {
    ...lecturasDe(textos, hoja),
    evalFn(ambito, ctx): Respuesta {
      const vivos: Vivos = Object.create(null);
      for (const expr of exprs) {
        const valor = valorDe(expr, ambito, ctx, hoja);
        if (valor) vivos[expr] = valor;
      }
      return { extra: { vivos } };
    },
  };
}

/** The font that the words around a live value were given; that of Symbol would turn «3 m» into «3 μ». */
function conLetraPropia(vivo: HTMLElement, cuerpo: Element): boolean {
  for (let el = vivo.parentElement; el && el !== cuerpo; el = el.parentElement) {
    if (el.style.fontFamily) return el.style.fontFamily !== LETRA_SYMBOL;
  }
  return false;
}

/** Its text says all that its LaTeX does. */
const esLlano = (texto: string): boolean => /^[−-]?[\d.,]+(?:\s\p{L}{1,4})?$/u.test(texto);

/** What it shows, in plain text; nothing while it is calculated. */
const dicho = (valor: ValorVivo | undefined): string => (valor && 'error' in valor ? '?' : (valor?.texto ?? ''));

/** Clean HTML in which live values say what they show: other programs know no names of the sheet. */
export function conValores(html: string, vivos: Vivos | null): string {
  const raiz = html.includes('torv-vivo') ? enInerte(html) : null;
  if (!raiz) return html;
  for (const vivo of raiz.querySelectorAll<HTMLElement>(VIVO)) {
    const { expr = '' } = vivo.dataset;
    vivo.textContent = dicho(vivos?.[expr]) || `{${expr}}`;
  }
  return raiz.innerHTML;
}

const IGUAL = new WeakMap<HTMLElement, string>();

function pinta(vivo: HTMLElement, valor: ValorVivo | undefined, letra: boolean): void {
  const expr = vivo.dataset.expr ?? '';
  const clave = JSON.stringify([expr, valor, letra]);
  if (IGUAL.get(vivo) === clave && vivo.firstChild) return;
  IGUAL.set(vivo, clave);
  const error = valor && 'error' in valor ? valor.error : null;
  const { texto = '', latex = '' } = valor && !('error' in valor) ? valor : {};
  vivo.contentEditable = 'false';
  vivo.classList.toggle('is-error', error !== null);
  vivo.classList.toggle('is-letra', letra);
  vivo.title = !valor ? `${expr} · calculando` : error !== null ? `${expr}: ${error}` : `${expr} = ${texto}`;
  vivo.dataset.txt = dicho(valor);
  if (valor && 'exacto' in valor && valor.exacto) vivo.dataset.exacto = valor.exacto;
  else delete vivo.dataset.exacto;
  if (valor && latex && !(letra && esLlano(texto))) tex(vivo, latex, { muda: true });
  else vivo.textContent = !valor ? '…' : error === null ? texto : '?';
}

/** Shows the values that the sheet has given. */
export function pintaVivos(r: TextRegion): void {
  for (const vivo of r.cuerpo.querySelectorAll<HTMLElement>(VIVO)) {
    pinta(vivo, r._vivos?.[vivo.dataset.expr?.trim() ?? ''], conLetraPropia(vivo, r.cuerpo));
  }
}

function insertaVivo(r: TextRegion, expr: string): void {
  restauraGuardado(r);
  const vivo = document.createElement('span');
  vivo.className = 'torv-vivo';
  vivo.dataset.expr = expr;
  insertaAtomo(r.cuerpo, vivo);
  r.pintaVivos();
  guardaRango(r);
  r.onInput();
  r.commitNow();
}

const MAX_NOMBRES = 14;

function valorCorto(value: unknown): string {
  try {
    return isQuantity(value as never) ? enFrase(format(value as never, { sig: 5 }).texto) : '';
  } catch {
    return '';
  }
}

async function pideExpresion(r: TextRegion): Promise<void> {
  const expr = await TORV.App?.prompt({
    title: 'Valor vivo de la hoja',
    label: 'Nombre o expresión (se recalcula sola cuando cambie la hoja):',
    value: '',
    mono: true,
  });
  if (expr?.trim()) insertaVivo(r, expr.trim());
}

/** The names of the sheet, to put the value of one in the text. */
export function pideValorVivo(r: TextRegion, ancla: Element | null = r.el): void {
  guardaRango(r);
  // a text reads what stands above it, and of more than fit it is about the last
  const arriba = r.doc.graph.definitions().filter(({ order: [y, x] }) => y < r.y || (y === r.y && x < r.x));
  const nombres = [...new Map(arriba.map((d) => [d.name, d])).values()].slice(-MAX_NOMBRES);
  const opciones: OpcionMenu[] = nombres.map(({ name, value }) => ({
    label: nombreTecleado(name),
    icon: 'fa-solid fa-bolt',
    hint: valorCorto(value),
    run: () => insertaVivo(r, name),
  }));
  if (opciones.length > 0) opciones.push({ sep: true });
  else {
    opciones.push({
      label: 'Aún no hay variables definidas arriba',
      hint: 'escribe m := 5 kg en una región matemática',
      disabled: true,
    });
  }
  opciones.push({
    label: 'Otra expresión…',
    icon: 'fa-solid fa-pen',
    hint: 'p. ej. 2*m + 1 kg',
    run: () => void pideExpresion(r),
  });
  const { left = 0, bottom = 0 } = ancla?.getBoundingClientRect() ?? {};
  TORV.App?.menu(opciones, left, bottom + 4);
}

export async function editaVivo(r: TextRegion, vivo: HTMLElement): Promise<void> {
  recuerdaTras(r, vivo);
  const respuesta = await TORV.App?.prompt({
    title: 'Valor vivo de la hoja',
    label: 'Nombre o expresión (vacío para quitarlo):',
    value: vivo.dataset.expr ?? '',
    mono: true,
  });
  r.restauraGuardado();
  if (typeof respuesta !== 'string' || !r.cuerpo.contains(vivo)) return;
  const expr = sinIgual(respuesta);
  if (expr) vivo.dataset.expr = expr;
  else vivo.remove();
  r.pintaVivos();
  r.onInput();
  r.commitNow();
}
