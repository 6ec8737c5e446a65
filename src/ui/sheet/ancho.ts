import type { Pagina } from '../../core/ajenos';
import { coma } from '../../core/comun/texto';
import { diceValor, el, porFotograma } from '../../kits/dom';
import { diseno } from './diseno';
import type { Sheet } from './sheet';

const TITULO = 'Ancho de la hoja: arrastra para estirar o encoger (doble clic: tamaño estándar)';
/** Screen pixels under which a press on a handle changes nothing. */
const QUIETO = 2;

/** What the canvas keeps free around the paper. */
const HOLGURA = 70;

type Lado = 'der' | 'izq';
const signo = (lado: Lado): number => (lado === 'der' ? 1 : -1);
const texto = (cm: number): string => `${coma(cm.toFixed(2))} cm`;

interface Agarraderas {
  tag: HTMLElement;
  asas: HTMLElement[];
}
const hechas = new WeakMap<Sheet, Agarraderas>();

/** The two handles at the paper's sides; only with page design, and never on a free canvas. */
export function pintaAgarraderas(hoja: Sheet, libre: boolean): void {
  if (!diseno()) return;
  let agarra = hechas.get(hoja);
  if (!agarra) {
    const tag = el('div', { class: 'torv-agarra-tag', hidden: true });
    agarra = { tag, asas: [asa(hoja, 'der', tag), asa(hoja, 'izq', tag)] };
    hoja.els.paper.append(tag, ...agarra.asas);
    hechas.set(hoja, agarra);
  }
  for (const a of agarra.asas) a.hidden = libre;
}

export const tieneAgarraderas = (hoja: Sheet): boolean => hechas.has(hoja);

function asa(hoja: Sheet, lado: Lado, tag: HTMLElement): HTMLElement {
  const nodo = el('div', {
    class: `torv-agarra is-${lado}`,
    role: 'separator',
    'aria-orientation': 'vertical',
    tabindex: 0,
    title: TITULO,
    'aria-label': TITULO.split(':')[0],
  });
  nodo.addEventListener('pointerdown', (ev) => {
    ev.stopPropagation();
    if (ev.button === 0) arrastraAncho(hoja, ev, lado, nodo, tag);
  });
  nodo.addEventListener('dblclick', (ev) => {
    ev.stopPropagation();
    diseno()?.anchoEstandar();
    hoja.app.toast('Hoja al tamaño estándar.', { tipo: 'ok', ms: 1500 });
  });
  nodo.addEventListener('keydown', (ev) => {
    const pagina = diseno();
    const sentido = { ArrowLeft: -1, ArrowRight: 1 }[ev.key];
    if (!sentido || !pagina) return;
    ev.preventDefault();
    ev.stopPropagation();
    const paso = (ev.shiftKey ? 1 : 0.1) * sentido * signo(lado);
    pagina.setAnchoCm(pagina.medidas().w + paso);
  });
  diceValor(nodo, () => diseno()?.medidas().w ?? 0);
  return nodo;
}

/** Puts the whole page record back, so that a mere click leaves a letter page a letter page. */
function restaura(pagina: Pagina, antes: ReturnType<Pagina['get']>): void {
  const { fondo: _, ...registro } = antes;
  pagina.set(registro, { silencioso: true });
}

function arrastraAncho(hoja: Sheet, ini: PointerEvent, lado: Lado, nodo: HTMLElement, tag: HTMLElement): void {
  const pagina = diseno();
  if (!pagina) return;
  const antes = structuredClone(pagina.get());
  const w0 = pagina.medidas().w;
  let ancho = w0;
  let movido = false;
  // A paper with room around it stays centred: its edge goes half as far as its width grows.
  const { canvas, paper } = hoja.els;
  const centrado = paper.getBoundingClientRect().width < canvas.clientWidth - HOLGURA ? 2 : 1;
  nodo.setPointerCapture(ini.pointerId);
  nodo.classList.add('is-moviendo');
  const mueve = porFotograma((x: number, y: number) => {
    const d = ((x - ini.clientX) / hoja.zoom / pagina.PX_CM) * signo(lado) * centrado;
    if (Math.abs(x - ini.clientX) > QUIETO) movido = true;
    if (!movido) return;
    ancho = Math.min(pagina.MAX_CM, Math.max(pagina.MIN_CM, Math.round((w0 + d) * 20) / 20));
    pagina.setAnchoCm(ancho, { silencioso: true });
    const papel = paper.getBoundingClientRect();
    tag.textContent = texto(ancho);
    tag.hidden = false;
    tag.style.top = `${Math.max(4, (y - papel.top) / hoja.zoom - 14)}px`;
    tag.style.left = `${lado === 'izq' ? 8 : Math.max(8, (hoja._W ?? 816) - 96)}px`;
  });
  const fin = new AbortController();
  const acaba = (): void => {
    mueve.termina();
    fin.abort();
    tag.hidden = true;
    nodo.classList.remove('is-moviendo');
    restaura(pagina, antes);
    if (!movido || ancho === w0) return;
    pagina.setAnchoCm(ancho);
    hoja.app.toast(`Ancho de la hoja: ${texto(ancho)}.`, { tipo: 'ok', ms: 1600 });
  };
  const { signal } = fin;
  nodo.addEventListener('pointermove', (ev) => mueve(ev.clientX, ev.clientY), { signal });
  nodo.addEventListener('pointerup', acaba, { signal });
  nodo.addEventListener('pointercancel', acaba, { signal });
}
