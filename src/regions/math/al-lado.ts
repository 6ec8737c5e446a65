import type { Caja, Documento, Region } from '../../core/documento/tipos';
import { porFotograma } from '../../kits/dom';
import { repintaColumnas } from './lecturas/datos/otra-columna';
import { preguntanCual } from './preguntan-cual';
import type { MathRegion } from './region';

/** Air left before the region at the right. */
const AIRE = 10;
/** What else may be said to who looks at the formula. */
const AL_MIRAR = 320;
/** While a slider moves hundreds of formulas, they are not measured at each of its steps. */
const PAUSA = 100;
/** Room for the mark that stands for the words. */
const MARCA = 26;
/** Where the words of a folded formula are asked for. */
const PALABRAS = '.torv-result, .torv-result-nota';

/** How wide a formula is with all that is said of it, and how much of that are the formula and its value. */
interface Ancho {
  todo: number;
  valor: number;
  /** Where the value ends that it defines: that is told in words, but shown whole or not at all. */
  dado: number;
  /** Its height with all of that. */
  alto: number;
}

const anchos = new WeakMap<Region, Ancho>();
const pintadas = new Set<MathRegion>();
const seguidos = new WeakSet<Documento>();
let doc: Documento | null = null;

const campoDe = (en: Element): HTMLElement | null => en.querySelector('.torv-mf-sitio > :not([hidden])');

const hasta = (parte: HTMLElement | null): number => (parte ? parte.offsetLeft + parte.offsetWidth : 0);

/** Where the formula and its value end; what else is said gives way to who stands at the right. */
function finDelValor({ body, pill, w }: MathRegion): number {
  const campo = hasta(campoDe(body!) as HTMLElement | null);
  const valor = pill.querySelector<HTMLElement>(':scope > [role="img"]');
  const inicio = (valor?.offsetLeft ?? 0) + (valor?.offsetParent === pill ? pill.offsetLeft : 0);
  // somebody gave it its width, or its value has a line or a drawing of its own
  if (w || pill.matches('.es-dibujo') || (valor && inicio < campo)) return Number.POSITIVE_INFINITY;
  return Math.max(campo, valor ? inicio + valor.offsetWidth : 0) + 1;
}

/** What it defines is its value unless it only repeats the formula. */
const finDelDado = ({ pill }: MathRegion): number =>
  pill.matches('.is-define:not(.torv-no-imprime)') ? hasta(pill) : 0;

/** The place that a formula takes from the others. */
export function ocupa(r: MathRegion): Caja {
  const caja = r.bounds();
  return { ...caja, w: Math.min(caja.w, Math.max(finDelDado(r), finDelValor(r))) };
}

const mide = (r: MathRegion): Ancho => ({
  todo: r.el!.offsetWidth,
  alto: r.el!.offsetHeight,
  valor: finDelValor(r),
  dado: finDelDado(r),
});

/** All is read before anything is written: the page is laid out once for those that were painted, and once for all. */
function mira(): void {
  const todas = [...(doc?.regions.values() ?? [])].filter((r) => r.el?.isConnected);
  const izquierda = Math.min(...todas.map((r) => r.x));
  const hayOtras = todas.some((r) => r.x > izquierda);
  // in one column, as most sheets are, nothing is measured
  if (!hayOtras && !todas.some((r) => anchos.has(r))) return;
  repintaColumnas(doc!);
  const nuevas = [...pintadas].filter((r) => r.doc === doc && r.el?.isConnected);
  pintadas.clear();
  for (const { el } of nuevas) el!.classList.remove('torv-plegada', 'es-corta', 'sin-hueco', 'sin-dado');
  for (const r of nuevas) anchos.set(r, mide(r));
  const cajas = todas.map((r) => ({ r, x: r.x, y: r.y, abajo: r.y + r.el!.offsetHeight }));
  const alLado = cajas.filter(({ x }) => x > izquierda);
  const sitios = cajas.flatMap(({ r, x, y }) => {
    const ancho = anchos.get(r);
    if (!ancho) return [];
    let libre = ancho.todo + AL_MIRAR;
    let otra: Region | undefined;
    for (const o of alLado)
      if (o.x > x && o.x - AIRE < x + libre && o.y < y + ancho.alto && o.abajo > y) {
        libre = o.x - AIRE - x;
        otra = o.r;
      }
    // of two solutions one alone would be read
    const tapada = libre + AIRE < ancho.valor && Number.isFinite(ancho.valor) && !!otra?.body?.matches('.torv-marco');
    return [{ el: r.el!, libre, tapada, ...ancho }];
  });
  for (const { el, libre, tapada, todo, valor, dado } of sitios) {
    const plegada = libre < todo + AL_MIRAR && Number.isFinite(valor);
    const corta = plegada && libre < todo;
    el.classList.toggle('torv-plegada', plegada);
    el.classList.toggle('es-tapada', tapada);
    el.classList.toggle('es-corta', corta);
    el.classList.toggle('sin-hueco', corta && libre < valor + MARCA);
    el.classList.toggle('sin-dado', corta && libre < dado + MARCA);
    if (plegada) el.style.setProperty('--torv-libre', `${Math.max(libre, valor)}px`);
  }
}

const miraLuego = porFotograma(mira);
let pausa: ReturnType<typeof setTimeout> | undefined;

let abierta: HTMLElement | null = null;

/** From when on a hand has seen that the formula opened under it. */
const VISTO = 300;
let cuando = 0;
let reapunta = false;
let donde: readonly [x: number, y: number] = [0, 0];

/** A press that was meant for what stood there before it opened does nothing else: only who aims anew presses a button. */
function apunta({ timeStamp }: Event): void {
  if (abierta && timeStamp - cuando > VISTO) reapunta = true;
}

function alMover(ev: PointerEvent): void {
  const { clientX: x, clientY: y } = ev;
  // the browser tells of a move too when something opens under a hand that rests
  const descansa = x === donde[0] && y === donde[1];
  donde = [x, y];
  if (!descansa) apunta(ev);
}

function alSoltar(ev: MouseEvent): void {
  const en = ev.target as Element;
  // by keys one presses what has the focus
  if (reapunta || ev.detail === 0 || !abierta?.contains(en) || !en.closest('button')) return;
  ev.preventDefault();
  ev.stopPropagation();
}

function abre(el: HTMLElement | null): void {
  abierta?.classList.remove('es-abierta');
  abierta = el;
  if (!el) return;
  const campo = campoDe(el);
  const arriba = campo?.offsetTop ?? 0;
  // neither the formula nor what is below it moves
  el.style.setProperty('--torv-alto', `${el.offsetHeight}px`);
  el.style.setProperty('--torv-baja', '0px');
  el.classList.add('es-abierta');
  el.style.setProperty('--torv-baja', `${arriba - (campo?.offsetTop ?? 0)}px`);
}

/** Something of what is said is cut, or waits for somebody to look. */
const callaAlgo = (el: Element): boolean =>
  el.matches('.es-corta') ||
  !!el.querySelector('.al-mirar') ||
  [...el.querySelectorAll('.torv-result-nota, .torv-result-txt')].some((p) => p.scrollWidth > p.clientWidth);

/** Who points at the words of a folded formula reads them whole, below it, until the pointer goes elsewhere. */
function alApuntar({ target, timeStamp }: Event): void {
  const en = target as Element;
  if (abierta?.contains(en)) return;
  // a button that is in sight is pressed where it stands
  const el = en.closest('.torv-err-fix') ? null : en.closest(PALABRAS)?.closest<HTMLElement>('.torv-plegada');
  abre(el && callaAlgo(el) ? el : null);
  cuando = timeStamp;
  reapunta = false;
}

/**
 * What is said beside a formula covers no region at its right: where there is no room for it, the words are cut, and the
 * buttons wait until somebody points at them.
 */
export function alLado(r: MathRegion): void {
  // one of a sheet that is gone may still get its answer
  if (!r.el?.isConnected) return;
  doc = r.doc;
  pintadas.add(r);
  if (r.escribiendo && r.el === abierta) abre(null);
  clearTimeout(pausa);
  pausa = setTimeout(miraLuego, PAUSA);
  if (seguidos.has(doc)) return;
  seguidos.add(doc);
  for (const ev of ['add', 'remove', 'move', 'resize'] as const) doc.on(ev, () => miraLuego());
  preguntanCual(doc);
  // the paper between the regions lies outside their layer
  for (const ev of ['pointerover', 'focusin']) document.addEventListener(ev, alApuntar);
  document.addEventListener('pointermove', alMover, { passive: true });
  document.addEventListener('pointerdown', (ev) => ev.pointerType === 'touch' && apunta(ev), { capture: true });
  document.addEventListener('click', alSoltar, { capture: true });
}
