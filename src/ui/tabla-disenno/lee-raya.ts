import { type Lado, TablaRejilla } from '../../math/textos/tabla-rejilla';
import type { FormatoRaya } from '../tabla-word';
import { GROSORES, grosorGuardable, TIPOS } from './estado';
import { mapaDe } from './lugar';

/** Colours of the theme that a line may have, as they are recognised again. */
const TEMA = ['ink', 'ink-2', 'ink-3', 'ink-4', 'line', 'line-strong', 'accent', 'ok', 'copper', 'bad'];

function conSonda<T>(fn: (sonda: HTMLElement) => T): T {
  const sonda = document.createElement('div');
  sonda.style.cssText = 'position:absolute;visibility:hidden;border-left:1px solid';
  document.body.append(sonda);
  const hecho = fn(sonda);
  sonda.remove();
  return hecho;
}

/** The written width that comes out as a computed one: browsers bring borders to whole pixels of the screen. */
function grosorEscrito(calculado: number): number {
  if (!(calculado > 0)) return 0;
  return conSonda((sonda) => {
    const sale = (px: number): number => {
      sonda.style.borderLeftWidth = `${px}px`;
      return Number.parseFloat(getComputedStyle(sonda).borderLeftWidth);
    };
    // whole widths first: on an ordinary screen 1.5 comes out as 1
    const enteros = GROSORES.toSorted((a, b) => Number(a % 1 !== 0) - Number(b % 1 !== 0));
    return enteros.find((px) => Math.abs(sale(px) - calculado) < 0.01) ?? calculado;
  });
}

/** A computed colour as it can be saved: by its name in the theme, or in a notation that is kept. */
function colorDelTema(calculado: string): string {
  const nombre = conSonda((sonda) =>
    TEMA.find((token) => {
      sonda.style.color = `var(--${token})`;
      return getComputedStyle(sonda).color === calculado;
    }),
  );
  if (nombre) return `var(--${nombre})`;
  const [, r, g, b, a = '1'] = /^color\(srgb ([\d.]+) ([\d.]+) ([\d.]+)(?: \/ ([\d.]+))?\)$/.exec(calculado) ?? [];
  if (!r) return calculado;
  const canales = [r, g, b].map((v) => Math.round(Number(v) * 255));
  return `rgba(${[...canales, Math.round(Number(a) * 1000) / 1000].join(', ')})`;
}

interface Candidata {
  grosor: number;
  tipo: string;
  color: string;
}

const visible = (tipo: string): boolean => !!tipo && !/^(?:none|hidden)$/.test(tipo);

function escrita({ style }: HTMLElement, lado: Lado): Candidata | null {
  const de = (parte: string): string => style.getPropertyValue(`border-${lado}-${parte}`);
  if (!visible(de('style'))) return null;
  return { grosor: Number.parseFloat(de('width')) || 1, tipo: de('style'), color: de('color') || 'var(--ink)' };
}

function calculada(el: Element, lado: Lado): Candidata | null {
  const estilo = getComputedStyle(el);
  const de = (parte: string): string => estilo.getPropertyValue(`border-${lado}-${parte}`);
  const grosor = visible(de('style')) ? grosorEscrito(Number.parseFloat(de('width'))) : 0;
  return grosor > 0 ? { grosor, tipo: de('style'), color: de('color') } : null;
}

const masGruesa = (lista: (Candidata | null)[]): Candidata | null =>
  lista.reduce((a, b) => (b && (!a || b.grosor > a.grosor) ? b : a), null);

/** How the line on a side of a cell looks; null when none is seen. Of two facing sides the wider one shows. */
export function estiloDeRaya(tabla: HTMLTableElement, celda: HTMLElement, lado: Lado): FormatoRaya | null {
  const m = mapaDe(tabla);
  const k = m.de(celda);
  const sitio = m.celdas[k];
  if (!sitio) return null;
  const lados: [HTMLElement, Lado][] = [
    [celda, lado],
    ...TablaRejilla.vecinos(m, k, lado).map((otra): [HTMLElement, Lado] => [m.els[otra]!, TablaRejilla.OPUESTO[lado]]),
  ];
  const { f, c, cs, rs } = sitio;
  const enBorde = { top: f === 0, left: c === 0, bottom: f + rs >= m.filas, right: c + cs >= m.cols }[lado];
  const puesta = masGruesa(lados.map(([el, l]) => escrita(el, l)));
  const vista =
    puesta ?? masGruesa([...lados.map(([el, l]) => calculada(el, l)), enBorde ? calculada(tabla, lado) : null]);
  if (!vista) return null;
  return {
    grosor: grosorGuardable(vista.grosor),
    tipo: TIPOS.find(({ id }) => id === vista.tipo)?.id ?? 'solid',
    color: puesta ? vista.color : colorDelTema(vista.color),
  };
}
