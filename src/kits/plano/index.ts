import { nombraDibujo } from '../dibujo/nombre';
import { asientaEnPuntos, el, oyentes, pincelDe, sigueTamano, vigilaAspecto } from '../dom';
import { revisaEstilos } from '../paleta/entradas';
import {
  completa,
  encuadra,
  muestra,
  ponCasa,
  ponIguales,
  ponModo,
  ponVista,
  restablece,
  selecciona,
} from './acciones';
import { ajustaIguales, asientaRenglones, mide, olvida, pide, pintaYa, temaDe } from './ciclo';
import { aPNG, aSVG, type Pedido } from './exporta';
import { conPuntero } from './gestos/puntero';
import { conRueda } from './gestos/rueda';
import { conTeclas } from './gestos/teclas';
import { conPaleta } from './panel/paleta';
import { hacePanel } from './panel/panel';
import { conPista } from './panel/pista';
import { firmaDe } from './pinta/estilo';
import type { ConfPlano, ExtraVista, ObjetoPlano, OpcionesExporta, Plano, Ventana } from './tipos';
import { esSana } from './vista';
import { copiaEstilos, estiloEn, objetoDe, SEGUIDOS, type Vivo } from './vivo';
import { planoEnPalabras } from './voz';

const INICIAL: Ventana = { x0: -10, x1: 10, y0: -6, y1: 6 };
/** A burst of view changes is told once, this long after the last. */
const CALMA = 90;

/** What has the points of its kind; the rest could neither be drawn nor pointed at. */
function seDibuja(o: ObjetoPlano | null | undefined): boolean {
  if (!o) return false;
  if (o.tipo === 'vector') return Array.isArray(o.de) && Array.isArray(o.a);
  return o.tipo === 'texto' || o.tipo === 'imagen' || Array.isArray(o.pts);
}

function ponObjetos(p: Vivo, lista: ObjetoPlano[]): void {
  p.lista = lista;
  p.objs = lista.filter(seDibuja);
  revisaEstilos(p, p.objs, firmaDe);
  asientaRenglones(p);
  pide(p);
  p.repintaPaleta();
}

function hazVivo(cfg: ConfPlano): Vivo {
  const canvas = el('canvas', { tabindex: 0, role: 'img' });
  const pedida = completa(INICIAL, cfg.view ?? {});
  const v = esSana(pedida) ? pedida : { ...INICIAL };
  const nada = (): void => {};
  return {
    cfg,
    canvas,
    el: el('div', { class: 'ggl' }, canvas),
    ctx: pincelDe(canvas)!,
    vida: oyentes(),
    v,
    quien: 'medida',
    entera: null,
    casa: { v: { ...v }, iguales: false, entera: false },
    op: { rejilla: true, menor: true, ejes: true, iguales: false, xlab: cfg.xlab ?? '', ylab: cfg.ylab ?? '' },
    modo: 'pan',
    lista: [],
    objs: [],
    estilos: new Map(),
    firmas: new Map(),
    sel: null,
    W: 0,
    H: 0,
    renglones: 0,
    enPapel: false,
    tema: null,
    gesto: null,
    pulsado: false,
    encima: null,
    memoria: {},
    rotulos: [],
    pintado: Number.NEGATIVE_INFINITY,
    alReposar: nada,
    sincroniza: nada,
    repintaPaleta: nada,
    muestraPaleta: nada,
    paletaAbierta: () => false,
    avisa: nada,
    alPintar: nada,
    notifica: nada,
    asienta: nada,
  };
}

/** Tells the host of a view change when its burst is over, and who listens what the plane shows. */
function conAvisos(p: Vivo): void {
  let reloj: ReturnType<typeof setTimeout> | undefined;
  let porContar: (() => void) | null = null;
  p.asienta = () => {
    clearTimeout(reloj);
    const cuenta = porContar;
    porContar = null;
    cuenta?.();
  };
  p.notifica = (extra: ExtraVista = {}) => {
    clearTimeout(reloj);
    if (p.vida.signal.aborted) return;
    const quien = extra.fit || extra.reset ? 'medida' : 'mano';
    p.quien = quien;
    porContar = () => p.cfg.onView?.({ ...(p.entera ?? p.v) }, quien, extra);
    reloj = setTimeout(p.asienta, CALMA);
  };
  let reposo: ReturnType<typeof setTimeout> | undefined;
  p.alReposar = () => {
    clearTimeout(reposo);
    reposo = setTimeout(() => pide(p), SEGUIDOS + 20);
  };
  p.vida.alAcabar(() => {
    clearTimeout(reloj);
    clearTimeout(reposo);
  });
  p.alPintar = nombraDibujo(p.canvas, p.vida, () => planoEnPalabras(p));
}

function conPiezas(p: Vivo): void {
  const pista = conPista(p);
  const paleta = conPaleta(p);
  const panel = hacePanel(p);
  Object.assign(p, {
    sincroniza: panel.sincroniza,
    repintaPaleta: paleta.pinta,
    muestraPaleta: (si: boolean) => {
      const estaba = paleta.abierta();
      paleta.muestra(si);
      // outside the plane it may open below the edge of the window
      if (si && !estaba && p.cfg.paletaEn) paleta.el.scrollIntoView({ block: 'nearest' });
    },
    paletaAbierta: paleta.abierta,
    avisa: pista.avisa,
  });
  p.el.append(panel.el, pista.el);
  (p.cfg.paletaEn ?? p.el).append(paleta.el);
  p.vida.alAcabar(() => paleta.el.remove());
  panel.sincroniza();
  conPuntero(p, pista.lee);
  conRueda(p, pista.aconseja);
  conTeclas(p);
  p.vida.en(p.el, 'dblclick', (ev) => {
    // Two quick presses of a button, or of what the host has drawn, are not a double click on the plane.
    if (p.pulsado) return;
    if (![panel.el, pista.el, paleta.el].some((pieza) => pieza.contains(ev.target as Node))) restablece(p);
  });
  // The region may have been moved since the last paint.
  p.vida.en(p.el, 'pointerenter', () => asientaEnPuntos(p.canvas));
  sigueTamano(p.el, p.vida, (W, H, ratio) => {
    mide(p, W, H, ratio);
    panel.encaja();
  });
  p.vida.alAcabar(
    vigilaAspecto(({ cambio, enPapel }) => {
      p.enPapel = enPapel;
      p.tema = null;
      // Only what is painted right now reaches the paper.
      if (cambio === 'papel') pintaYa(p);
      else pide(p);
    }),
  );
}

/** A plane inside an element: it pans, zooms, is restyled and exported; the host gives objects and options. */
export function plano(host: HTMLElement, cfg: ConfPlano = {}): Plano {
  const p = hazVivo(cfg);
  conAvisos(p);
  host.append(p.el);
  conPiezas(p);
  return {
    el: p.el,
    canvas: p.canvas,
    setObjects: (lista) => ponObjetos(p, lista ?? []),
    getObjects: () => p.lista,
    setOpts: (o) => {
      Object.assign(p.op, o);
      if (o.iguales !== undefined) p.casa.iguales = !!o.iguales;
      asientaRenglones(p);
      ajustaIguales(p);
      pide(p);
      p.sincroniza();
    },
    getOpts: () => ({ ...p.op }),
    setMode: (m) => ponModo(p, m),
    getMode: () => p.modo,
    setView: (v, quiet) => {
      if (!ponVista(p, completa(p.v, v ?? {}), quiet ? 'medida' : 'mano')) return;
      const { entera } = p;
      p.entera = null;
      ajustaIguales(p);
      // what is seen now is what stays whole in another size
      if (entera) p.entera = p.v;
      if (!quiet) p.notifica();
    },
    getView: () => ({ ...p.v }),
    muestra: (v, o) => muestra(p, v, o),
    quien: () => p.quien,
    settle: () => p.asienta(),
    setHome: (v, iguales) => ponCasa(p, v, iguales),
    setEqual: (on) => ponIguales(p, on),
    fit: () => encuadra(p),
    reset: () => restablece(p),
    redraw: () => {
      p.tema = null;
      pintaYa(p);
    },
    select: (id) => selecciona(p, id ?? null),
    getSelection: () => p.sel,
    paletaAbierta: () => p.paletaAbierta(),
    getStyle: (id) => {
      const o = objetoDe(p, id);
      // The default colour is that of the theme.
      temaDe(p);
      return o ? estiloEn(p, o) : null;
    },
    setStyle: (id, s) => {
      if (s) p.estilos.set(id, { ...p.estilos.get(id), ...s });
      else p.estilos.delete(id);
      pide(p);
      p.repintaPaleta();
    },
    getStyles: () => copiaEstilos(p),
    setStyles: (mapa) => {
      p.estilos = new Map(Object.entries(structuredClone(mapa ?? {})));
      pide(p);
      p.repintaPaleta();
    },
    toPNG: (a?: number | Pedido, w?: number, h?: number, o?: OpcionesExporta) =>
      aPNG(p, typeof a === 'object' ? a : { ...o, escala: a, w, h }),
    toSVG: (a?: number | Pedido, h?: number, o?: OpcionesExporta) =>
      aSVG(p, typeof a === 'object' ? a : { ...o, w: a, h }),
    getLabels: () => p.rotulos,
    destroy: () => {
      olvida(p);
      p.vida.termina();
      p.el.remove();
    },
  };
}

globalThis.VOZEV = plano;
