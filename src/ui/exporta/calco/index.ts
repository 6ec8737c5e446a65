/**
 * The paper as a picture. `toma` copies the page once and then paints any part of it, a page of a long sheet as sharp as
 * the first; `calca` paints all of it into one canvas.
 */

import type { CaptureResult, SnapdomPlugin } from '@zumer/snapdom';
import type { Documento } from '../../../core/documento/tipos';
import { acota, motivoDe } from '../../../kits/comun';
import { el, esSafari } from '../../../kits/dom';
import { desdeDisco } from '../../../kits/gemelo';
import { letrasALaVista } from '../letras';
import { culpables } from './busca';
import { preparaCopia, sondaDelNavegador } from './copia';
import { deCorrido, type Pinta } from './corrido';
import { avisoDeFuera, lugares } from './lugares';
import { ponEnPapel, vistaDe } from './papel';
import { loDeRanurasOcultas, type Oculto } from './ranuras';

export interface OpcionesCalco {
  /** The element to draw. */
  hoja?: HTMLElement | null;
  /** Pixels of the picture for each of the page. */
  escala?: number;
}

export interface Toma {
  /** The size of the paper, in pixels of the page. */
  w: number;
  h: number;
  /** The sheet's pages are this high; null on a free canvas. */
  pagina: number | null;
  escala: number;
  avisos: string[];
  /** Paints what lies between two heights. */
  pinta: Pinta;
  /** The same for many pages that high, one after the other. */
  deCorrido(alto: number): Promise<Pinta>;
}

/** Enough to tell whether a picture can be drawn. */
const DE_PRUEBA = 0.15;
/** The longest canvas that a browser draws. */
const MAX_LADO = 32_000;

/** What the page draws in parts of these does not reach a copy: they look there as the browser has them. */
const MANDOS = 'input:is([type="range"], [type="checkbox"], [type="radio"])';
const ACENTO = '#1F4FB5';

/** What stands before and after elements is copied when a rule for it can be read: on disk that is this one alone. */
const PISTA = '.torv-sin-uso::before { content: none }';

/** Safari draws what has a shadow in a picture with half of its points. */
const SIN_SOMBRA = '*, ::before, ::after { box-shadow: none !important; text-shadow: none !important }';

/** What the library draws in the place of a box, where the browser has none to copy: the page's own is there already. */
const CAJAS = ':is([data-snapdom-input-replacement="checkbox"], [data-snapdom-input-replacement="radio"])';

let avisos: string[] = [];

/** What the latest picture does not show as the screen does. */
export const ultimosAvisosDelCalco = (): string[] => [...avisos];

const papelDe = ({ hoja }: OpcionesCalco): HTMLElement | null =>
  hoja ?? document.querySelector<HTMLElement>('.torv-paper') ?? document.getElementById('torv-paper');

async function biblioteca(): Promise<typeof import('@zumer/snapdom')> {
  try {
    return await import('@zumer/snapdom');
  } catch (cause) {
    const dice =
      'No se pudo cargar la parte que calca la hoja, que viene con el programa. Prueba a recargar la página.';
    throw new Error(dice, { cause });
  }
}

class Calco {
  private readonly sonda = sondaDelNavegador(document);
  private readonly lugar: (el: Element) => string;
  private letras: ReturnType<typeof letrasALaVista> | undefined;
  private oculto: Oculto = { textos: new Set(), elementos: new Set() };
  avisos: string[] = [];

  constructor(
    private readonly papel: HTMLElement,
    doc: Documento | null,
    private readonly snapdom: typeof import('@zumer/snapdom').snapdom,
  ) {
    this.lugar = lugares(doc);
  }

  /** Copies the paper without some of its regions, and proves that the copy can be drawn. */
  async pase(fuera: ReadonlySet<Element> = new Set()): Promise<CaptureResult> {
    this.avisos = [];
    // until the copy is whole: it is measured at its end, and pages may have come for what was moved down
    const vuelve = ponEnPapel(this.papel);
    const pista = el('style', null, desdeDisco() && PISTA, esSafari() && SIN_SOMBRA);
    document.head.append(pista);
    let captura: CaptureResult;
    try {
      this.letras ??= letrasALaVista();
      const { reglas, familias } = await this.letras;
      this.oculto = loDeRanurasOcultas(this.papel);
      const prepara: SnapdomPlugin = {
        name: 'torv-calco',
        afterClone: ({ clone }) => {
          if (!(clone instanceof HTMLElement)) return;
          this.avisos = this.arregla(clone);
          clone.prepend(el('style', null, reglas));
        },
      };
      captura = await this.snapdom(this.papel, {
        embedFonts: true,
        excludeFonts: { families: familias },
        invalidate: true,
        exclude: (el) => fuera.has(el) || this.oculto.elementos.has(el),
        excludeMode: 'remove',
        plugins: [prepara],
      });
    } finally {
      pista.remove();
      vuelve();
    }
    await captura.toCanvas({ scale: DE_PRUEBA, dpr: 1 });
    return captura;
  }

  private arregla(copia: HTMLElement): string[] {
    for (const caja of copia.querySelectorAll<HTMLElement>(CAJAS)) {
      caja.querySelector(':scope > svg')?.remove();
      // its check mark stands in the middle
      caja.style.setProperty('display', 'inline-grid', 'important');
      caja.style.setProperty('place-content', 'center', 'important');
    }
    for (const mando of copia.querySelectorAll<HTMLElement>(MANDOS)) {
      mando.style.setProperty('appearance', 'auto', 'important');
      mando.style.setProperty('accent-color', ACENTO);
    }
    try {
      return preparaCopia(copia, { textos: this.oculto.textos, sonda: this.sonda, donde: this.lugar }).avisos;
    } catch {
      return [];
    }
  }

  /** The copy without what cannot be drawn, which is told. */
  async entero(): Promise<CaptureResult> {
    try {
      return await this.pase();
    } catch (error) {
      return await this.sinCulpables(motivoDe(error));
    }
  }

  private async sinCulpables(motivo: string): Promise<CaptureResult> {
    const todas = [...this.papel.querySelectorAll('.torv-region')];
    const pasa = async (estas: readonly Element[]): Promise<boolean> => {
      const dentro = new Set(estas);
      try {
        await this.pase(new Set(todas.filter((el) => !dentro.has(el))));
        return true;
      } catch {
        return false;
      }
    };
    if (!(await pasa([]))) throw new Error(`No se pudo calcar la hoja ni siquiera sin sus regiones («${motivo}»).`);
    const malas = await culpables(todas, pasa);
    if (malas.length === 0) throw new Error(`No se pudo calcar la hoja («${motivo}»).`);
    const captura = await this.pase(new Set(malas));
    this.avisos = [...this.avisos, avisoDeFuera(malas.map(this.lugar), motivo)];
    return captura;
  }
}

const escalaPropia = (): number => acota(2 * (devicePixelRatio || 1), 2, 3);

let anterior: Promise<unknown> = Promise.resolve();

/** Takes the paper as it is printed. One at a time: each changes how the page looks, and puts back what it found. */
export function toma(doc: Documento | null, o: OpcionesCalco = {}): Promise<Toma> {
  const esta = anterior.then(() => tomaYa(doc, o));
  anterior = esta.catch(() => {});
  return esta;
}

async function tomaYa(doc: Documento | null, o: OpcionesCalco): Promise<Toma> {
  const papel = papelDe(o);
  if (!papel) throw new Error('No encuentro la hoja en la pantalla para calcarla.');
  avisos = [];
  const { snapdom } = await biblioteca();
  const calco = new Calco(papel, doc, snapdom);
  const captura = await calco.entero();
  avisos = calco.avisos;
  const escala = o.escala ?? escalaPropia();
  const { contentX: x, contentY: y, w0, h0 } = captura.meta;
  const hoja = vistaDe(papel);
  const pinta: Pinta = (desde, alto, suya = escala) =>
    captura.toCanvas({ scale: suya, dpr: 1, crop: { x, y: y + desde, width: w0, height: alto } });
  return {
    w: w0,
    h: h0,
    pagina: hoja && hoja.pageMode !== 'libre' ? hoja.pageSize().h : null,
    escala,
    avisos: [...avisos],
    pinta,
    deCorrido: (alto) => deCorrido(() => captura.toImg({ scale: escala, dpr: 1 }), captura.meta, pinta, alto),
  };
}

/** The whole paper in one canvas, which carries its warnings. A very long one is drawn smaller. */
export async function calca(
  doc: Documento | null,
  o?: OpcionesCalco,
): Promise<HTMLCanvasElement & { torvAvisos: string[] }> {
  const t = await toma(doc, o);
  const cabe = Math.min(t.escala, MAX_LADO / Math.max(t.w, t.h));
  if (cabe < t.escala) {
    avisos.push('La hoja es tan larga que la imagen salió con menos detalle: el «PDF fiel» lo lleva todo.');
  }
  const lienzo = await t.pinta(0, t.h, cabe);
  return Object.assign(lienzo, { torvAvisos: [...avisos] });
}
