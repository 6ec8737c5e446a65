import type { Hf, Logo, Lugar, Margenes, PorZona, Trozo, Zona } from '../../core/ajenos';
import { luminancia, tokenDe } from '../../kits/color';
import { el } from '../../kits/dom';
import { EncabezadoPie } from '../../math/textos/encabezado-pie';
import { ALTO_FILA, altos } from './franjas';
import { pintaTrozos } from './letras';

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
}

export interface Contenido {
  llano: PorZona<string>;
  rico?: PorZona<Trozo[]> | null;
}

/** How tall a logo is drawn in a band. */
export const altoLogo = ({ alto }: Logo, banda: number): number => Math.max(MIN_LOGO, Math.min(alto, banda - 4));

export const imgLogo = ({ src }: Logo, alto: number, indice: number): HTMLImageElement =>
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
    const texto = caja.querySelector('.torv-hf-t')!;
    texto.before(...logosDe(hf, lugar, zona, 'antes').map(imagen));
    texto.after(...logosDe(hf, lugar, zona, 'despues').map(imagen));
  }
  if (mayor > ALTO_FILA) fila.style.setProperty('--hf-alto', `${mayor}px`);
  else fila.style.removeProperty('--hf-alto');
}

/** A centred text has the whole row when nothing stands beside it. */
function reparto(fila: HTMLElement, llano: PorZona<string>): void {
  const hay = (k: number): boolean => fila.children[k]!.querySelector('.torv-hf-logo') !== null;
  const centro = Boolean(llano.centro) || hay(1);
  fila.classList.toggle('sin-centro', !centro);
  fila.classList.toggle('solo-centro', centro && !llano.izq && !llano.der);
}

function adorno(svg: string): HTMLElement | null {
  if (!svg) return null;
  const raiz = new DOMParser().parseFromString(svg, 'image/svg+xml').documentElement;
  // Malformed, it would be an error text in the middle of the page.
  return raiz.localName === 'svg' ? el('div', { class: 'torv-hf-adorno' }, document.adoptNode(raiz)) : null;
}

/** One band of a page: its ornament, and a row of three zones. `hf` is a clean record. */
export function banda(
  lugar: Lugar,
  { llano, rico }: Contenido,
  hf: Hf,
  { W, izq, der, luz }: Medidas,
  top: number,
  alto: number,
): HTMLElement {
  const diseno = EncabezadoPie.disenoQueSePinta(hf.diseno);
  const est = EncabezadoPie.estiloFranja(hf, lugar, luz);
  const zona = (z: Zona): HTMLElement => {
    const texto = el('span', { class: 'torv-hf-t' });
    pintaTrozos(texto, rico?.[z] ?? (llano[z] ? [{ t: llano[z] }] : []));
    return el('span', { class: `torv-hf-z is-${z}`, title: llano[z] || null }, texto);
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
  reparto(fila, llano);
  const color = hf.color ?? luz.tema;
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
    adorno(EncabezadoPie.decoracion(diseno, lugar, W, alto, color, { izq, der })),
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

/** The bands of every page. Answers how many there are. */
export function pintaEn(capa: HTMLElement, crudo: unknown, o: Paginas, ed: EnEdicion | null = null): number {
  const hf = EncabezadoPie.sanea(crudo);
  const { enc, pie } = altos(o.mg);
  const medidas: Medidas = { W: o.W, izq: o.mg.izq, der: o.mg.der, luz: o.luz };
  const pagina = { total: o.pages, titulo: o.titulo, fecha: fechaHoy() };
  const nuevas: HTMLElement[] = [];
  let puestas = 0;
  for (let k = 0; k < o.pages; k++) {
    const plan = EncabezadoPie.planLimpio(hf, { ...pagina, k });
    for (const lugar of ['enc', 'pie'] as const) {
      const suya = ed?.lugar === lugar && ed.k === k ? ed : null;
      const llano = plan[lugar] ?? (suya && VACIA);
      if (!llano) continue;
      puestas++;
      const [top, alto] = lugar === 'enc' ? [k * o.ph, enc] : [(k + 1) * o.ph - pie, pie];
      if (suya?.el) {
        Object.assign(suya.el.style, { top: `${top}px`, width: `${o.W}px` });
        if (!suya.el.isConnected) capa.append(suya.el);
        continue;
      }
      const nueva = banda(lugar, { llano, rico: plan.rico[lugar] }, hf, medidas, top, alto);
      Object.assign(nueva.dataset, { k: String(k), lugar });
      nuevas.push(nueva);
    }
  }
  capa.append(...nuevas);
  return puestas;
}
