import {
  cambiaColoresCss,
  PROPS_CON_COLOR,
  rgbTexto,
  SIN_COLOR,
  type Sonda,
  tieneColorRaro,
} from '../../../math/dibujo/color-css';
import { CALCO } from '../../archivo/corta';

export interface OpcionesCopia {
  /** Texts that a field hides. */
  textos?: ReadonlySet<string>;
  sonda?: Sonda;
  /** Where an element of the copy stands, for who reads the warnings. */
  donde?(el: Element): string;
}

export interface InformeCopia {
  textosQuitados: number;
  colores: number;
  /** Formulas that may be drawn past the edge of their box. */
  cajasAbiertas?: number;
  avisos: string[];
}

const TESTIGO = '#010203';

/** Asks the browser what it shows for a colour; null when it knows none by that text. */
export function sondaDelNavegador(documento: Document): Sonda {
  let ctx: CanvasRenderingContext2D | null | undefined;
  return (texto) => {
    if (ctx === undefined) {
      const lienzo = documento.createElement('canvas');
      lienzo.width = lienzo.height = 1;
      ctx = lienzo.getContext('2d', { willReadFrequently: true });
    }
    if (!ctx) return null;
    ctx.fillStyle = TESTIGO;
    const testigo = ctx.fillStyle;
    ctx.fillStyle = texto;
    if (ctx.fillStyle === testigo && texto.trim().toLowerCase() !== TESTIGO) return null;
    ctx.clearRect(0, 0, 1, 1);
    ctx.fillRect(0, 0, 1, 1);
    const [r = 0, g = 0, b = 0, a = 0] = ctx.getImageData(0, 0, 1, 1).data;
    return rgbTexto({ r, g, b, a: a / 255 });
  };
}

function quitaTextos(raiz: ParentNode, textos: ReadonlySet<string>): number {
  let n = 0;
  for (const el of raiz.querySelectorAll('*')) {
    if (!el.localName.includes('-')) continue;
    for (const hijo of [...el.childNodes]) {
      if (!(hijo.nodeType === Node.TEXT_NODE && textos.has(hijo.textContent ?? ''))) continue;
      hijo.remove();
      n++;
    }
  }
  return n;
}

/** The grid, what is being drawn and what only takes presses: a picture has no use for them. */
const DE_PANTALLA = ['rejilla', 'gestos', 'hit'].map((c) => `.torv-circuito .torv-cir-${c}`).join(',');

/** A formula that fits the width of its box keeps the feet of its letters, which the box would cut. */
function abreCajas(raiz: HTMLElement): number {
  let n = 0;
  // apart from a page nothing has a width
  if (!raiz.isConnected) return n;
  for (const caja of raiz.querySelectorAll<HTMLElement>('.ML__content')) {
    if (caja.scrollWidth > caja.clientWidth + 1) continue;
    caja.style.setProperty('overflow', 'visible', 'important');
    n++;
  }
  return n;
}

/** How many colours failed at each place, and how many of them were of letters. */
type Fallos = Map<string, { todos: number; letra: number }>;

class Colores {
  cambios = 0;
  readonly fallos: Fallos = new Map();

  constructor(
    private readonly vista: Window,
    private readonly o: OpcionesCopia,
  ) {}

  visita(el: Element): void {
    const estilo = this.vista.getComputedStyle(el);
    for (const prop of PROPS_CON_COLOR) {
      const valor = estilo.getPropertyValue(prop);
      if (tieneColorRaro(valor)) this.cambia(el as HTMLElement, prop, valor, estilo.color);
    }
  }

  private cambia(el: HTMLElement, prop: string, valor: string, letra: string): void {
    const { sonda, donde } = this.o;
    const suya: Sonda | undefined =
      sonda && /currentcolor/i.test(valor)
        ? (t) => sonda(t.replace(/currentcolor/gi, cambiaColoresCss(letra, sonda).valor))
        : sonda;
    const hecho = cambiaColoresCss(valor, suya);
    this.cambios += hecho.cambios;
    const falla = hecho.fallos.length > 0;
    if (falla) {
      const lugar = donde?.(el) || 'la hoja';
      const antes = this.fallos.get(lugar) ?? { todos: 0, letra: 0 };
      this.fallos.set(lugar, { todos: antes.todos + 1, letra: antes.letra + (prop === 'color' ? 1 : 0) });
    }
    el.style.setProperty(prop, falla ? (SIN_COLOR[prop] ?? 'transparent') : hecho.valor, 'important');
  }

  avisos(): string[] {
    return Array.from(this.fallos, ([lugar, { todos, letra }]) => {
      const cuantos = todos === 1 ? 'un color que no se pudo calcar' : `${todos} colores que no se pudieron calcar`;
      const como =
        letra === 0 ? 'salió sin ese color' : `la letra salió en negro${letra < todos ? ' y lo demás sin color' : ''}`;
      return `En ${lugar} hay ${cuantos}: ${como}.`;
    });
  }
}

/** Makes a copy of the page ready to be drawn: without what the screen alone shows, and in colours that every reader knows. */
export function preparaCopia(copia: Document | HTMLElement, o: OpcionesCopia = {}): InformeCopia {
  const documento = 'defaultView' in copia ? copia : null;
  const raiz = documento?.body ?? (copia as HTMLElement);
  raiz.classList.add(CALCO);
  const textosQuitados = o.textos ? quitaTextos(raiz, o.textos) : 0;
  for (const nodo of raiz.querySelectorAll(DE_PANTALLA)) nodo.remove();
  const cajasAbiertas = abreCajas(raiz);
  const vista = documento?.defaultView;
  const colores = vista && new Colores(vista, o);
  for (const el of colores ? [documento!.documentElement, raiz, ...raiz.querySelectorAll('*')] : []) {
    try {
      colores?.visita(el);
    } catch {
      // this one stays as it was
    }
  }
  return {
    textosQuitados,
    colores: colores?.cambios ?? 0,
    ...(cajasAbiertas > 0 && { cajasAbiertas }),
    avisos: colores?.avisos() ?? [],
  };
}
