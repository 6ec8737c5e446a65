import type { Documento } from '../../core/documento/tipos';
import { isFn } from '../../core/evaluador/valores';
import { anuncia, el, type Hijo } from '../../kits/dom';
import { CatalogoComandos, leeForma } from '../../math/formulas/catalogo-comandos';
import type { Casilla } from './casilla';
import { coloca } from './coloca';

const ALTO = 160;

interface Firma {
  formas: readonly string[];
  ojo: string;
}

/** How a call is written: of the sheet's own functions first, then of the catalogue's. */
export function firmaDe(nombre: string, doc: Documento | null): Firma | null {
  const propia = doc?.graph.definitions().find((d) => d.name === nombre)?.value;
  if (isFn(propia))
    return { formas: [propia.firma || `${nombre}(${propia.params.join(', ')})`], ojo: propia.doc ?? '' };
  const ficha = propia === undefined ? CatalogoComandos.porNombre(nombre) : null;
  return ficha?.tipo === 'funcion' || ficha?.tipo === 'comando' ? { formas: ficha.sintaxis, ojo: ficha.ojo } : null;
}

/** The shortest form that has the slot, else the longest; after "…" every slot is like the last one written. */
export function formaPara(formas: readonly string[], casilla: number): { forma: string; casilla: number } {
  const cuantas = (forma: string): number => leeForma(forma).casillas.length;
  const forma = formas.find((f) => cuantas(f) > casilla) ?? formas.at(-1)!;
  const { casillas } = leeForma(forma);
  return { forma, casilla: casillas.at(-1) === '…' ? Math.min(casilla, casillas.length - 1) : casilla };
}

function pinta({ formas, ojo }: Firma, donde: Casilla): Hijo[] {
  const { forma, casilla } = formaPara(formas, donde.casilla);
  const { nombre, casillas, resto } = leeForma(forma);
  const partes = casillas.flatMap((c, k): Hijo[] => [
    k > 0 && ', ',
    k === casilla ? el('mark', { class: 'torv-firma-hoy' }, c) : c,
  ]);
  return [el('code', null, el('b', null, nombre), '(', partes, ')', resto), ojo && el('small', null, ojo)];
}

/** The line under a formula that says how the call at the caret is written. */
export class PistaFirma {
  readonly el = el('div', { class: 'torv-firma', hidden: true });
  private dicho = '';

  get abierta(): boolean {
    return !this.el.hidden;
  }

  muestra(campo: HTMLElement, firma: Firma, donde: Casilla): void {
    this.el.replaceChildren(...(pinta(firma, donde).filter(Boolean) as Node[]));
    this.el.hidden = false;
    const texto = [...this.el.childNodes].map((n) => n.textContent).join('. ');
    // it is painted at every key, and told when it says something else
    if (texto !== this.dicho) anuncia('firma', texto);
    this.dicho = texto;
    this.coloca(campo);
  }

  coloca(campo: HTMLElement): void {
    coloca(this.el, campo, ALTO);
  }

  cierra(): void {
    this.dicho = '';
    this.el.hidden = true;
  }
}
