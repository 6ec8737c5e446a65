import type { Hf, Logo, Lugar, Margenes, PorZona, Trozo, Zona } from '../../core/ajenos';
import { luminancia, tokenDe } from '../../kits/color';
import { el } from '../../kits/dom';
import { EncabezadoPie } from '../../math/textos/encabezado-pie';
import { ALTO_FILA, altos } from './franjas';
import { pintaTrozos } from './letras';
import { reparteTodas } from './reparto';

const { ZONAS } = EncabezadoPie;
const MIN_LOGO = EncabezadoPie.TOPES.alto.min;

/** The colours of the paper at this moment: those of its theme, or of the printer. */
export interface Luz {
  /** Of what follows the theme. */
  tema: string;
  oscuro: boolean;
}

export const luzDe = (papel: Element): Luz => ({
  tema: tokenDe(papel, '--accent'),
  oscuro: (luminancia(tokenDe(papel, '--paper')) ?? 1) < 0.4,
});

export interface Medidas {
  W: number;
  izq: number;
  der: number;
  luz: Luz;
  dibujos?: Dibujos;
}

export interface Contenido {
  llano: PorZona<string>;
  rico?: PorZona<Trozo[]> | null;
}

/** How tall a logo is drawn in a band. */
export const altoLogo = ({ alto }: Logo, banda: number): number => Math.max(MIN_LOGO, Math.min(alto, banda - 4));

const imgLogo = ({ src }: Logo, alto: number, indice: number): HTMLImageElement =>
  el('img', {
    class: 'torv-hf-logo',
    src,
    alt: 'Logo',
    draggable: 'false',
    dataset: { logo: indice },
    style: { height: `${alto}px` },
  });

/** The logos of a zone on one side of its text, with their place in the record's list. */
const logosDe = (hf: Hf, lugar: Lugar, zona: Zona, lado: Logo['lado']): [Logo, number][] =>
  hf.logos.flatMap((logo, k): [Logo, number][] =>
    logo.lugar === lugar && logo.zona === zona && logo.lado === lado ? [[logo, k]] : [],
  );

/** Puts the logos of a band round the texts of its zones. */
export function ponLogos(fila: HTMLElement, hf: Hf, lugar: Lugar, alto: number): void {
  let mayor = ALTO_FILA;
  for (const viejo of fila.querySelectorAll('.torv-hf-logo')) viejo.remove();
  for (const [k, zona] of ZONAS.entries()) {
    const caja = fila.children[k]!;
    const imagen = ([logo, indice]: [Logo, number]): HTMLImageElement => {
      const suyo = altoLogo(logo, alto);
      mayor = Math.max(mayor, suyo + 4);
      return imgLogo(logo, suyo, indice);
    };
    const textos = [...caja.querySelectorAll('.torv-hf-t')];
    textos[0]!.before(...logosDe(hf, lugar, zona, 'antes').map(imagen));
    textos.at(-1)!.after(...logosDe(hf, lugar, zona, 'despues').map(imagen));
  }
  if (mayor > ALTO_FILA) fila.style.setProperty('--hf-alto', `${mayor}px`);
  else fila.style.removeProperty('--hf-alto');
}

/** A centred text has the whole row when nothing stands beside it. */
function anchura(fila: HTMLElement, llano: PorZona<string>): void {
  const hay = (k: number): boolean => fila.children[k]!.querySelector('.torv-hf-logo') !== null;
  const centro = Boolean(llano.centro) || hay(1);
  fila.classList.toggle('sin-centro', !centro);
  fila.classList.toggle('solo-centro', centro && !llano.izq && !llano.der);
}

function leeSvg(svg: string): Element | null {
  if (!svg) return null;
  const raiz = new DOMParser().parseFromString(svg, 'image/svg+xml').documentElement;
  // Malformed, it would be an error text in the middle of the page.
  return raiz.localName === 'svg' ? document.adoptNode(raiz) : null;
}

/** The drawings of one layout: the pages of a book have all the same. */
export type Dibujos = Map<string, Element | null>;

function adorno(hf: Hf, lugar: Lugar, alto: number, { W, izq, der, luz, dibujos }: Medidas): HTMLElement | null {
  const clave = `${lugar} ${hf.diseno}`;
  const dibujo = dibujos?.has(clave)
    ? dibujos.get(clave)!
    : leeSvg(
        EncabezadoPie.decoracion(EncabezadoPie.disenoQueSePinta(hf.diseno), lugar, W, alto, hf.color ?? luz.tema, {
          izq,
          der,
        }),
      );
  dibujos?.set(clave, dibujo);
  return dibujo && el('div', { class: 'torv-hf-adorno' }, dibujos ? dibujo.cloneNode(true) : dibujo);
}

/** Behind a text the number of the page stands apart: a text that is too long is cut before it. */
function textosDe(trozos: readonly Trozo[]): HTMLElement[] {
  const fin = trozos.length > 1 && trozos.at(-1)!.num ? -2 : trozos.length;
  return [trozos.slice(0, fin), trozos.slice(fin)].flatMap((suyos, k) => {
    if (k > 0 && suyos.length === 0) return [];
    const texto = el('span', { class: ['torv-hf-t', k > 0 && 'es-numero'] });
    pintaTrozos(texto, suyos);
    return [texto];
  });
}

/** One band of a page: its ornament, and a row of three zones. `hf` is a clean record. */
export function banda(
  lugar: Lugar,
  { llano, rico }: Contenido,
  hf: Hf,
  medidas: Medidas,
  top: number,
  alto: number,
): HTMLElement {
  const { W, izq, der, luz } = medidas;
  const diseno = EncabezadoPie.disenoQueSePinta(hf.diseno);
  const est = EncabezadoPie.estiloFranja(hf, lugar, luz);
  const zona = (z: Zona): HTMLElement => {
    const textos = textosDe(rico?.[z] ?? (llano[z] ? [{ t: llano[z] }] : []));
    return el('span', { class: `torv-hf-z is-${z}`, title: llano[z] || null }, textos);
  };
  const fila = el(
    'div',
    {
      class: 'torv-hf-fila',
      style: {
        '--hf-fila': est.fila === null ? null : `${est.fila * 100}%`,
        left: est.izq ? `${izq + est.izq}px` : null,
        right: est.der ? `${der + est.der}px` : null,
      },
    },
    ZONAS.map(zona),
  );
  ponLogos(fila, hf, lugar, alto);
  anchura(fila, llano);
  return el(
    'div',
    {
      class: `torv-hf is-${lugar}`,
      dataset: {
        diseno,
        guardado: diseno === hf.diseno ? null : hf.diseno,
        letra: hf.letra === 'serif' ? 'serif' : 'sans',
        adorno: est.adorno ? 1 : null,
      },
      style: {
        top: `${top}px`,
        height: `${alto}px`,
        width: `${W}px`,
        '--hf-col': hf.color ?? 'var(--accent)',
        '--hf-izq': `${izq}px`,
        '--hf-der': `${der}px`,
        fontFamily: est.f,
        fontSize: est.z && `${est.z}px`,
        color: est.c,
        fontWeight: est.peso,
        fontStyle: est.i === null ? null : est.i ? 'italic' : 'normal',
        fontVariantCaps: est.versalitas ? 'small-caps' : null,
        letterSpacing: est.espaciado ? `${est.espaciado}em` : null,
      },
    },
    adorno(hf, lugar, alto, medidas),
    fila,
  );
}

export interface Paginas {
  pages: number;
  ph: number;
  W: number;
  mg: Margenes;
  titulo: string;
  luz: Luz;
}

/** The band that is being written in; its element is only moved. */
export interface EnEdicion {
  lugar: Lugar;
  k: number;
  el: HTMLElement | null;
}

export const fechaHoy = (): string =>
  new Date().toLocaleDateString('es', { day: 'numeric', month: 'long', year: 'numeric' });

const VACIA: PorZona<string> = { izq: '', centro: '', der: '' };

/** What a layer shows already. */
interface Puestas {
  /** What holds for every band: the record and all that it is painted with. */
  comun: readonly unknown[];
  /** By page and place, with what it says. */
  bandas: Map<string, { nodo: HTMLElement; dice: string }>;
}

const puestas = new WeakMap<HTMLElement, Puestas>();

/** Records are never changed in place: each is cleaned once. */
const limpios = new WeakMap<object, Hf>();

function limpio(crudo: object): Hf {
  const hf = limpios.get(crudo) ?? EncabezadoPie.sanea(crudo);
  limpios.set(crudo, hf);
  return hf;
}

/**
 * The bands of every page. Those that would come out the same stay as they are: with each new region the pages are laid out
 * again. Answers how many there are.
 */
export function pintaEn(capa: HTMLElement, crudo: object, o: Paginas, ed: EnEdicion | null = null): number {
  const hf = limpio(crudo);
  const { enc, pie } = altos(o.mg);
  const medidas: Medidas = { W: o.W, izq: o.mg.izq, der: o.mg.der, luz: o.luz, dibujos: new Map() };
  const comun = [hf, o.W, enc, pie, o.mg.izq, o.mg.der, o.luz.tema, o.luz.oscuro];
  const antes = puestas.get(capa);
  const valen = antes?.comun.every((v, k) => v === comun[k]) ? antes.bandas : null;
  const bandas: Puestas['bandas'] = new Map();
  const pagina = { total: o.pages, titulo: o.titulo, fecha: fechaHoy() };
  for (let k = 0; k < o.pages; k++) {
    const plan = EncabezadoPie.planLimpio(hf, { ...pagina, k });
    for (const lugar of ['enc', 'pie'] as const) {
      const suya = ed?.lugar === lugar && ed.k === k ? ed : null;
      const llano = plan[lugar] ?? (suya && VACIA);
      if (!llano) continue;
      const [top, alto] = lugar === 'enc' ? [k * o.ph, enc] : [(k + 1) * o.ph - pie, pie];
      // what is written in is nobody's to use again
      const dice = suya ? '' : JSON.stringify([llano, plan.rico[lugar]]);
      const igual = valen?.get(`${lugar} ${k}`);
      const queda = suya?.el ?? (igual?.dice === dice ? igual.nodo : null);
      const nodo = queda ?? banda(lugar, { llano, rico: plan.rico[lugar] }, hf, medidas, top, alto);
      if (queda) Object.assign(nodo.style, { top: `${top}px`, width: `${o.W}px` });
      else Object.assign(nodo.dataset, { k: String(k), lugar });
      bandas.set(`${lugar} ${k}`, { nodo, dice });
    }
  }
  const todas = new Set(Array.from(bandas.values(), ({ nodo }) => nodo));
  for (const vieja of capa.querySelectorAll<HTMLElement>(':scope > .torv-hf')) if (!todas.has(vieja)) vieja.remove();
  const nuevas = [...todas].filter((nodo) => nodo.parentElement !== capa);
  capa.append(...nuevas);
  reparteTodas(nuevas.filter((nodo) => nodo !== ed?.el));
  puestas.set(capa, { comun, bandas });
  return todas.size;
}
