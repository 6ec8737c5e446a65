import type { Tabulador, TipoTabulador } from '../../core/ajenos';
import { PX_CM } from '../../core/medidas';
import { el } from '../../kits/dom';
import { arrastra } from '../../kits/gestos';
import { coloca, enCm, type Rotulo } from './asas';
import { ajustes, cambia, regla } from './estado';
import { type Geo, geo } from './geo';
import { aMedioMilimetro, leeTabs, MAX_TAB, siguienteTipo, TIPOS } from './registro';

/** Two stops closer than this are one. */
const JUNTOS = 0.15;
/** Pixels that turn a press on a stop into a drag. */
const UMBRAL = 3;

const avisa = (texto: string, tipo: 'ok' | 'info', ms: number): void => void regla.hoja?.app.toast(texto, { tipo, ms });

export function setTabs(lista: unknown[], label = 'Tabuladores'): void {
  cambia({ tabs: leeTabs(lista) }, label);
}

/** Puts a stop where the band was pressed. */
export function ponTab(ev: PointerEvent): void {
  const g = geo();
  const banda = regla.hoja?.els.canvas.getBoundingClientRect();
  if (!g || !banda || ev.button !== 0) return;
  const x = (ev.clientX - banda.left - g.c0) / g.z;
  if (x < 0 || x > g.anchoUtil) return;
  const cm = aMedioMilimetro(x / PX_CM);
  const { tabs, tipo } = ajustes();
  if (tabs.some((t) => Math.abs(t.cm - cm) < JUNTOS)) return;
  setTabs([...tabs, { cm, tipo }], 'Poner un tabulador');
  avisa(`Tabulador «${tipo}» a ${enCm(cm)}.`, 'ok', 1500);
}

const quita = (i: number): void => setTabs(ajustes().tabs.toSpliced(i, 1), 'Quitar un tabulador');

/** Moves a stop and answers its new place in the list. */
function mueve(i: number, cm: number): number {
  const movido: Tabulador = { ...ajustes().tabs[i]!, cm };
  const otros = ajustes().tabs.toSpliced(i, 1);
  setTabs([...otros, movido], 'Mover un tabulador');
  return otros.filter((t) => t.cm <= cm).length;
}

interface Parada {
  el: HTMLElement;
  i: number;
}

function conArrastre(p: Parada, rotulo: Rotulo): void {
  let inicio: { g: Geo; cm: number } | null = null;
  let cm = 0;
  arrastra(p.el, {
    umbral: UMBRAL,
    empieza(ev) {
      ev.stopPropagation();
      const g = geo();
      cm = ajustes().tabs[p.i]?.cm ?? 0;
      inicio = g && { g, cm };
      return inicio !== null;
    },
    mueve({ dx }) {
      if (!inicio) return;
      const { g } = inicio;
      cm = Math.min(g.anchoUtil / PX_CM, Math.max(0, inicio.cm + dx / g.z / PX_CM));
      p.el.style.left = `${g.c0 + cm * PX_CM * g.z}px`;
      rotulo.pinta(enCm(aMedioMilimetro(cm)), p.el);
    },
    acaba({ movido, cancelado }) {
      rotulo.quita();
      if (cancelado) regla.repinta?.();
      else if (movido) {
        mueve(p.i, aMedioMilimetro(cm));
        regla.repinta?.();
      } else {
        quita(p.i);
        avisa('Tabulador eliminado.', 'info', 1400);
      }
    },
  });
}

const QUITAN = new Set(['Delete', 'Backspace', 'Enter', ' ']);
const PASO = 0.05;

function alTeclear(p: Parada, ev: KeyboardEvent, enfoca: (i: number) => void): void {
  const sentido = { ArrowLeft: -1, ArrowRight: 1 }[ev.key];
  if (!sentido && !QUITAN.has(ev.key)) return;
  ev.preventDefault();
  ev.stopPropagation();
  if (!sentido) {
    quita(p.i);
    enfoca(Math.min(p.i, ajustes().tabs.length - 1));
    return;
  }
  const cm = ajustes().tabs[p.i]!.cm + PASO * sentido;
  enfoca(mueve(p.i, Math.min(MAX_TAB, Math.max(0, Number(cm.toFixed(2))))));
}

/** The stops on the band. Their elements are kept, so that the focus stays on the one that moves. */
export function cajaTabs(rotulo: Rotulo): { el: HTMLElement; pinta(g: Geo, largo: number): void } {
  const caja = el('div', { class: 'torv-regla-tabs' });
  const paradas: Parada[] = [];
  const enfoca = (i: number): void => {
    regla.repinta?.();
    paradas[i]?.el.focus();
  };
  const nueva = (): Parada => {
    const p: Parada = { el: el('button', { type: 'button', class: 'torv-regla-tab' }), i: paradas.length };
    conArrastre(p, rotulo);
    p.el.addEventListener('keydown', (ev) => alTeclear(p, ev, enfoca));
    caja.append(p.el);
    return p;
  };
  return {
    el: caja,
    pinta(g, largo) {
      const { tabs } = ajustes();
      while (paradas.length < tabs.length) paradas.push(nueva());
      for (const p of paradas.splice(tabs.length)) p.el.remove();
      tabs.forEach((t, i) => {
        const nodo = paradas[i]!.el;
        const titulo = `Tabulador ${TIPOS[t.tipo]} a ${enCm(t.cm)} · pulsa para quitarlo · arrastra para moverlo`;
        nodo.textContent = t.tipo;
        nodo.title = titulo;
        nodo.ariaLabel = titulo;
        coloca(nodo, 'x', g.c0 + t.cm * PX_CM * g.z, largo);
      });
    },
  };
}

/** The button of the corner: the kind of the next stops. */
export function botonTipo(): { el: HTMLElement; pinta(): void } {
  const nodo = el('button', {
    type: 'button',
    class: 'torv-regla-tipo',
    'aria-label': 'Tipo de tabulador',
    onclick: () => cambiarTipo(),
  });
  return {
    el: nodo,
    pinta() {
      const { tipo } = ajustes();
      if (nodo.textContent === tipo) return;
      const cambiado = nodo.textContent !== '';
      nodo.textContent = tipo;
      nodo.title = `Tipo de tabulador: ${TIPOS[tipo]} (pulsa para cambiarlo)`;
      if (cambiado) nodo.animate([{ scale: 1 }, { scale: 1.25 }, { scale: 1 }], 200);
    },
  };
}

/** A preference, not a change of the sheet: nothing to undo. */
export function cambiarTipo(tipo?: TipoTabulador): TipoTabulador {
  const { hoja } = regla;
  const actual = ajustes();
  const nuevo = tipo && Object.hasOwn(TIPOS, tipo) ? tipo : siguienteTipo(actual.tipo);
  if (!hoja) return nuevo;
  hoja.doc.meta.regla = { ...actual, tipo: nuevo };
  regla.repinta?.();
  avisa(`Tabulador ${TIPOS[nuevo]} seleccionado.`, 'info', 1400);
  return nuevo;
}
