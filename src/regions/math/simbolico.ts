import type { EspecGrafica, RespuestaSimbolica } from '../../core/ajenos';
import { Document } from '../../core/documento';
import { motivoDe } from '../../kits/comun';
import { el, oyentes } from '../../kits/dom';
import { MAS_PACIENCIA, SIGUE_BUSCANDO } from '../../math/algebra/sympy/paciencia';
import { alcanzable, type Modulos, pide, TORV } from '../../torv';
import { CUELGA } from '../base/lejos';
import { faltaAqui } from './definiciones/ley';
import { graficaDeResultado } from './graficas/grafica';
import { tarjetaDePasos } from './pasos';
import { botonDeFormula, icono } from './piezas';
import type { MathRegion } from './region';

export type Exito = Extract<RespuestaSimbolica, { ok: true }>;

const conPuntos = new WeakMap<Exito, Exito>();

/**
 * The engine writes decimals with a comma, and so they are read in its steps. The answer itself gets its point back unless
 * its formula has commas: whoever shows it writes the comma, and parts a list with semicolons.
 */
export function comoLaFormula(latex: string, s: Exito): Exito {
  if (latex.includes('{,}')) return s;
  const punto = (texto: string): string => texto.replaceAll('{,}', '.');
  const hecha = conPuntos.get(s) ?? {
    ...s,
    latex: punto(s.latex),
    latex_corto: s.latex_corto && punto(s.latex_corto),
  };
  // the same answer given again is the same object again, so that its open steps stay open
  conPuntos.set(s, hecha);
  return hecha;
}

/** After the first press on a formula, in ms: who only looks at it has left by then. */
const ESCRIBE_YA = 1500;
let adelantado = false;

/** The engine takes seconds to start: it does so while the first formula is being written. */
export function adelantaMotor(): void {
  if (adelantado || !alcanzable('SymPy')) return;
  adelantado = true;
  const arranca = (): void =>
    void pide('SymPy').then(
      (motor) => motor.adelanta(),
      () => {},
    );
  setTimeout(() => globalThis.requestIdleCallback?.(arranca) ?? arranca(), ESCRIBE_YA);
}

/** Above the formulas below while its steps are open. */
const ENCIMA = '40';

/** Asks the algebra engine once for each formula text: a repaint never asks again. */
export function pideSimbolico(r: MathRegion): void {
  const { latex } = r;
  // while another text is being written, the statement is still the one before
  if (r.calculada !== latex || !alcanzable('SymPy')) return;
  if (!r._st || r._symbolicPedido === latex || faltaAqui(r)) return;
  r._symbolicPedido = latex;
  const falla = (error: unknown): void => {
    if (r._symbolicPedido === latex) r.onSymbolic?.({ ok: false, error: motivoDe(error) });
  };
  const pregunta = (motor: Modulos['SymPy']): void => {
    // another formula may have been written while the engine was on its way
    if (!r._st || r._symbolicPedido !== latex) return;
    try {
      motor.solveStatement(r._st, r, r.paciencia).catch(falla);
    } catch (error) {
      falla(error);
    }
  };
  if (TORV.SymPy) pregunta(TORV.SymPy);
  else pide('SymPy').then(pregunta, falla);
}

/** Asks again, for a search that takes longer and looks closer than the one before. */
function sigueBuscando(r: MathRegion): void {
  r.paciencia *= MAS_PACIENCIA;
  r._symbolicPedido = null;
  pideSimbolico(r);
}

/** Whose steps are open. */
const abiertas = new Set<Acciones>();

const seTapan = (a: DOMRect, b: DOMRect): boolean =>
  a.left < b.right && b.left < a.right && a.top < b.bottom && b.top < a.bottom;

const botonPequeno = (ic: string, texto: string, titulo: string, alPulsar: (boton: HTMLElement) => void): HTMLElement =>
  botonDeFormula('torv-sym-btn', titulo, [icono(ic), el('span', null, texto)], alPulsar);

/** The plot of an answer, where the program has plots. */
function graficaDe(r: MathRegion, s: Exito): EspecGrafica | null {
  if (!r._st || !Document.hay('plot')) return null;
  try {
    return graficaDeResultado(r._st, s);
  } catch {
    return null;
  }
}

/** What can be done with an algebra answer: read its steps, draw it. */
export class Acciones {
  private fila: HTMLElement | null = null;
  private tarjeta: HTMLElement | null = null;
  private vida: ReturnType<typeof oyentes> | null = null;
  private botonPasos: HTMLElement | null = null;
  private respuesta: Exito | null = null;
  private aMedias = false;
  /** The answer itself can be drawn. */
  conGrafica = false;

  constructor(private readonly r: MathRegion) {}

  pinta(s: Exito | null, aMedias: boolean): void {
    if (s === this.respuesta && aMedias === this.aMedias) return;
    this.cierraPasos();
    this.fila?.remove();
    this.fila = null;
    this.respuesta = s;
    this.aMedias = aMedias;
    const grafica = s && this.deGrafica(s);
    this.conGrafica = grafica !== null;
    const botones = [aMedias && this.deBuscar(), s && this.dePasos(s), grafica].filter((b) => !!b);
    if (botones.length === 0) return;
    this.fila = el('div', { class: 'torv-sym-acc' }, botones);
    this.r.body?.append(this.fila);
  }

  cierraPasos(): void {
    if (!this.tarjeta) return;
    this.vida?.termina();
    const enfocada = this.tarjeta.contains(document.activeElement);
    this.tarjeta.remove();
    this.r.el?.classList.remove(CUELGA);
    if (enfocada) this.r.el?.focus({ preventScroll: true });
    this.tarjeta = null;
    abiertas.delete(this);
    this.botonPasos?.classList.remove('is-on');
    this.botonPasos?.setAttribute('aria-expanded', 'false');
    // gives the region its own level back
    this.r.applyGeometry();
  }

  /** Open steps go with Escape, wherever one writes, and when they would lie over what is written next. */
  private dejaSitio(tarjeta: HTMLElement): void {
    this.vida = oyentes();
    const alTeclear = (ev: KeyboardEvent): void => {
      if (ev.key === 'Escape' && !tarjeta.contains(ev.target as Node) && !TORV.App?.modalOpen()) this.cierraPasos();
    };
    this.vida.en(document, 'keydown', alTeclear, { capture: true });
    this.vida.en(document, 'focusin', ({ target }) => {
      const otra = target instanceof Element && !this.r.el?.contains(target) && target.closest('.torv-region');
      if (otra && seTapan(tarjeta.getBoundingClientRect(), otra.getBoundingClientRect())) this.cierraPasos();
    });
  }

  /** Steps that were open there make way: two cards over each other cannot be read. */
  private destapa(tarjeta: HTMLElement): void {
    const sitio = tarjeta.getBoundingClientRect();
    for (const otra of abiertas) {
      // a region that was deleted takes its steps with it
      if (!otra.tarjeta?.isConnected) abiertas.delete(otra);
      else if (seTapan(sitio, otra.tarjeta.getBoundingClientRect())) otra.cierraPasos();
    }
    abiertas.add(this);
  }

  private dePasos(s: Exito): HTMLElement | null {
    const pasos = s.pasos.filter((p) => p.latex || p.nombre);
    if (pasos.length === 0) return null;
    const abre = (boton: HTMLElement): void => {
      if (this.tarjeta) {
        this.cierraPasos();
        return;
      }
      this.tarjeta = tarjetaDePasos(pasos, s.nota, () => this.cierraPasos());
      boton.classList.add('is-on');
      boton.setAttribute('aria-expanded', 'true');
      this.r.el!.style.zIndex = ENCIMA;
      this.r.el!.append(this.tarjeta);
      this.r.el!.classList.add(CUELGA);
      this.destapa(this.tarjeta);
      this.dejaSitio(this.tarjeta);
      // the last formula of a full window has its steps below the edge
      this.tarjeta.scrollIntoView({ block: 'nearest' });
      // whoever is writing goes on writing; who came with the keys reads on here
      if (document.activeElement === this.r.el) this.tarjeta.focus({ preventScroll: true });
    };
    const titulo = 'Ver cómo se resolvió, paso a paso';
    this.botonPasos = botonPequeno('fa-list-ol', `Pasos (${pasos.length})`, titulo, abre);
    this.botonPasos.setAttribute('aria-expanded', 'false');
    return this.botonPasos;
  }

  private deBuscar(): HTMLElement {
    const { icono: dibujo, texto, titulo } = SIGUE_BUSCANDO;
    return botonPequeno(dibujo, texto, titulo, () => sigueBuscando(this.r));
  }

  private deGrafica(s: Exito): HTMLElement | null {
    const espec = graficaDe(this.r, s);
    if (!espec) return null;
    const titulo = espec.pie || 'Dibujar el resultado en una gráfica debajo de la fórmula';
    return botonPequeno('fa-chart-line', 'Gráfica', titulo, async () => {
      const { creaGrafica } = await import('./graficas/crea-grafica');
      creaGrafica(this.r, espec);
    });
  }
}
