import type { Formato, Trozo } from '../../core/ajenos';
import { hexDe, rgbaDe } from '../../kits/color';
import { el } from '../../kits/dom';
import { EncabezadoPie } from '../../math/textos/encabezado-pie';

/** Raised and lowered letters, as a share of their size. */
const MENOR = 0.72;

/** What is not text of the zone: the number of the page, and pictures. */
const AJENO = 'img, br, .torv-hf-num, .torv-hf-logo';

/** Dresses an element, property by property; what a format lacks is the band's. */
export function aplicaEstilo(nodo: HTMLElement, f: Formato): void {
  const { style } = nodo;
  const alzada = f.sup || f.sub;
  if (f.b !== undefined) style.fontWeight = f.b ? '700' : '400';
  if (f.i !== undefined) style.fontStyle = f.i ? 'italic' : 'normal';
  if (f.u || f.s) style.textDecorationLine = [f.u && 'underline', f.s && 'line-through'].filter(Boolean).join(' ');
  if (alzada) {
    style.verticalAlign = f.sup ? 'super' : 'sub';
    style.fontSize = f.z ? `${Math.round(f.z * MENOR * 10) / 10}px` : `${MENOR}em`;
    if (f.z) nodo.dataset.z = String(f.z);
  } else if (f.z) style.fontSize = `${f.z}px`;
  if (f.c) style.color = f.c;
  if (f.f) style.fontFamily = f.f;
  if (f.fondo) {
    style.backgroundColor = f.fondo;
    style.borderRadius = '2px';
  }
}

/** Shows runs in the place of what an element held. */
export function pintaTrozos(nodo: HTMLElement, trozos: readonly Trozo[]): void {
  const hijos = trozos.map((trozo) => {
    if (!trozo.num && !EncabezadoPie.conFormato(trozo)) return trozo.t;
    const suelto = el('span', { class: trozo.num && 'torv-hf-numt' }, trozo.t);
    aplicaEstilo(suelto, trozo);
    return suelto;
  });
  nodo.replaceChildren(...hijos);
}

/** "#rrggbb"; null for what is no colour, or hardly seen. */
export function aHex(color: string): string | null {
  const rgba = rgbaDe(color.toLowerCase());
  return rgba && rgba[3] >= 0.05 ? hexDe(rgba.slice(0, 3)) : null;
}

const DE_ETIQUETA: Record<string, Formato> = {
  B: { b: 1 },
  STRONG: { b: 1 },
  I: { i: 1 },
  EM: { i: 1 },
  U: { u: 1 },
  INS: { u: 1 },
  S: { s: 1 },
  STRIKE: { s: 1 },
  DEL: { s: 1 },
  SUP: { sup: 1 },
  SUB: { sub: 1 },
};

type Cambio = Parameters<typeof EncabezadoPie.conCambio>[1];

function dePeso(peso: string): Cambio {
  if (/^bold/.test(peso) || Number(peso) >= 600) return { b: 1 };
  return peso === 'normal' || peso === 'lighter' || Number(peso) > 0 ? { b: 0 } : {};
}

function deInclinacion(estilo: string): Cambio {
  if (/italic|oblique/.test(estilo)) return { i: 1 };
  return estilo === 'normal' ? { i: 0 } : {};
}

function deRaya(raya: string): Cambio {
  if (raya.includes('none')) return { u: null, s: null };
  return { ...(raya.includes('underline') && { u: 1 }), ...(raya.includes('line-through') && { s: 1 }) };
}

const DE_ALTURA: Record<string, Cambio> = { super: { sup: 1 }, sub: { sub: 1 }, baseline: { sup: null, sub: null } };

function deTamano({ dataset, style }: HTMLElement): Cambio {
  const z = dataset.z ? Number(dataset.z) : Number(/^([\d.]+)px$/.exec(style.fontSize)?.[1] ?? Number.NaN);
  return Number.isFinite(z) ? { z } : {};
}

/**
 * A format with what an element adds by itself: its tag and its own style. What it looks like does not count: the band's
 * design may be half bold, which nobody asked for here.
 */
export function formatoPropio(nodo: HTMLElement, f: Formato): Formato {
  const { style } = nodo;
  const tinta = aHex(style.color) ?? (nodo.tagName === 'FONT' ? aHex(nodo.getAttribute('color') ?? '') : null);
  const fondo = aHex(style.backgroundColor);
  const letra = style.fontFamily.trim();
  const cambios: Cambio[] = [
    DE_ETIQUETA[nodo.tagName] ?? {},
    dePeso(style.fontWeight),
    deInclinacion(style.fontStyle),
    deRaya(style.textDecorationLine || style.textDecoration),
    DE_ALTURA[style.verticalAlign] ?? {},
    tinta ? { c: tinta } : {},
    fondo ? { fondo } : {},
    EncabezadoPie.RE_LETRA.test(letra) ? { f: letra } : {},
    deTamano(nodo),
  ];
  return cambios.reduce<Formato>(EncabezadoPie.conCambio, f);
}

/** The runs of a zone as it stands on the page. None of its letters is lost. */
export function trozosCrudos(raiz: HTMLElement): Trozo[] {
  const trozos: Trozo[] = [];
  const recorre = (nodo: Node, f: Formato): void => {
    for (const hijo of nodo.childNodes) {
      if (hijo instanceof Text) trozos.push({ t: hijo.data, ...f });
      else if (hijo instanceof HTMLElement && !hijo.matches(AJENO)) recorre(hijo, formatoPropio(hijo, f));
    }
  };
  recorre(raiz, {});
  return EncabezadoPie.trozosEscritos(trozos);
}

/** What is chosen in an element, counted in letters from its start; null when the selection is not all inside. */
export function offsets(nodo: HTMLElement): { a: number; b: number } | null {
  const eleccion = getSelection();
  if (!eleccion?.rangeCount) return null;
  const rango = eleccion.getRangeAt(0);
  if (!nodo.contains(rango.startContainer) || !nodo.contains(rango.endContainer)) return null;
  const hasta = (donde: Node, n: number): number => {
    const medido = document.createRange();
    medido.selectNodeContents(nodo);
    medido.setEnd(donde, n);
    return medido.toString().length;
  };
  return { a: hasta(rango.startContainer, rango.startOffset), b: hasta(rango.endContainer, rango.endOffset) };
}

export function ponOffsets(nodo: HTMLElement, a: number, b: number): void {
  const textos = document.createTreeWalker(nodo, NodeFilter.SHOW_TEXT);
  const sitios: [Node, number][] = [];
  let ultimo: [Node, number] = [nodo, nodo.childNodes.length];
  let antes = 0;
  while (textos.nextNode() && sitios.length < 2) {
    const texto = textos.currentNode as Text;
    const fin = antes + texto.length;
    for (const n of [a, b].slice(sitios.length)) if (n <= fin) sitios.push([texto, Math.max(0, n - antes)]);
    ultimo = [texto, texto.length];
    antes = fin;
  }
  const [inicio = ultimo, fin = ultimo] = sitios;
  getSelection()?.setBaseAndExtent(...inicio, ...fin);
}
