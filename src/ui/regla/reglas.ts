import type { VistaHoja } from '../../core/servicios';
import { campoDeTexto, el, focoHondo, repinta, vigilaAspecto } from '../../kits/dom';
import { TORV } from '../../torv';
import { ASAS, creaAsa, type Rotulo } from './asas';
import { anuncia, anunciaSiCambio, cambia, regla } from './estado';
import { geo } from './geo';
import { grueso, pintaBandas } from './pinta';
import { botonTipo, cajaTabs, ponTab } from './tabuladores';

function rotulo(): Rotulo & { el: HTMLElement } {
  const nodo = el('div', { class: 'torv-regla-rotulo', 'aria-hidden': 'true' });
  return {
    el: nodo,
    pinta(texto, junto) {
      const marco = nodo.parentElement!.getBoundingClientRect();
      const asa = junto.getBoundingClientRect();
      const vertical = junto.closest('.is-v') !== null;
      nodo.textContent = texto;
      nodo.style.left = `${vertical ? grueso() + 6 : asa.left + asa.width / 2 - marco.left}px`;
      nodo.style.top = `${vertical ? asa.top + asa.height / 2 - marco.top : grueso() + 6}px`;
      nodo.classList.toggle('es-v', vertical);
      nodo.classList.add('is-on');
    },
    quita: () => nodo.classList.remove('is-on'),
  };
}

/** Builds bands, handles and corner in the sheet's rulers; the answer paints them. */
function construye(hoja: VistaHoja): () => void {
  const { rulers, rulerH, rulerV, canvas } = hoja.els;
  const tip = rotulo();
  const asas = ASAS.map((a) => creaAsa(a, tip));
  const tabs = cajaTabs(tip);
  const tipo = botonTipo();
  const de = (eje: 'x' | 'y'): HTMLElement[] => asas.filter((a) => a.eje === eje).map((a) => a.el);
  const h = el('div', { class: 'torv-regla is-h' }, tabs.el, de('x'));
  const v = el('div', { class: 'torv-regla is-v' }, de('y'));
  // a finger that only passes over the band puts nothing: the browser tells its taps apart
  for (const tipo of ['pointerdown', 'click'] as const) {
    h.addEventListener(tipo, (ev) => {
      const tocado = (ev as PointerEvent).pointerType === 'touch';
      if (tocado === (tipo === 'click') && (ev.target === h || ev.target === tabs.el)) ponTab(ev as PointerEvent);
    });
  }
  // who is writing goes on there; else a handle has the keys once it was pressed
  rulers.addEventListener('mousedown', (ev) => {
    if (campoDeTexto(focoHondo())) ev.preventDefault();
  });
  rulers.addEventListener('contextmenu', (ev) => {
    ev.preventDefault();
    const icon = 'fa-solid fa-rotate-left';
    hoja.app.menu([{ label: 'Restablecer la regla', icon, run: reset }], ev.clientX, ev.clientY);
  });
  rulers.append(h, v, tipo.el, tip.el);
  return () => {
    const g = hoja.rulers ? geo() : null;
    if (!g) return;
    const [ancho, alto] = [canvas.clientWidth, canvas.clientHeight];
    rulers.style.setProperty('--grueso', `${grueso()}px`);
    h.style.width = `${ancho}px`;
    v.style.height = `${alto}px`;
    pintaBandas({ h: rulerH, v: rulerV }, g, ancho, alto);
    for (const a of asas) a.pinta(g, a.eje === 'x' ? ancho : alto);
    tabs.pinta(g, ancho);
    tipo.pinta();
  };
}

const pide = repinta(() => {
  anunciaSiCambio();
  try {
    regla.repinta?.();
  } catch (error) {
    console.error('Regla', error);
  }
});

export function dibujar(): void {
  if (regla.hoja) pide();
}

/** Binds the rulers to the sheet view, once. */
export function init(hoja: VistaHoja): void {
  if (regla.hoja) return;
  regla.hoja = hoja;
  regla.repinta = construye(hoja);
  hoja.doc.on('load', () => {
    anuncia();
    dibujar();
  });
  vigilaAspecto(dibujar);
  dibujar();
}

/** Margins, indents and stops as they were at first, as one undo step. */
export function reset(): void {
  const { hoja } = regla;
  if (!hoja) return;
  hoja.doc.history.batch('Restablecer la regla', () => {
    cambia({ tabs: [], primera: 0, sangria: 0 }, 'Restablecer la regla');
    TORV.Pagina?.set({ margenes: { arriba: 25.4, abajo: 25.4, izq: 25.4, der: 25.4 } }, { label: 'Márgenes normales' });
  });
  hoja.app.toast('Márgenes, sangrías y tabuladores restablecidos.', { tipo: 'ok' });
}
