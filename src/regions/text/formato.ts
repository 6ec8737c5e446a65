import { TORV } from '../../torv';
import { enAlcance, guardaRango, ordena, restaura } from './alcance';
import { ESTILOS } from './catalogo';
import { ATOMO } from './kit/atomos';
import { aislaEn, bloquesSel, conservaEleccion, elige, funde, rangoActual, trozosDeTexto } from './kit/seleccion';
import { BLOQUES, desenvuelve } from './limpia';
import type { TextRegion } from './region';
import { marcadas } from './tabla/lugar';

const dice = (texto: string, tipo: 'info' | 'warn' = 'info'): void => void TORV.App?.toast(texto, { tipo });

const ESTILO_NOMBRE = /^torv-st-[a-z0-9]{1,16}$/;

function sinVacios(el: Element): void {
  for (const nombre of ['style', 'class']) if (el.getAttribute(nombre) === '') el.removeAttribute(nombre);
}

/** Takes a property from a piece, whichever span around it gives it; what stands beside the piece keeps it. */
function quita(pieza: Node, propiedad: string, raiz: Element): void {
  let el = pieza.parentElement;
  while (el && el !== raiz && !BLOQUES.has(el.localName)) {
    let sube = el.parentElement;
    if (el.localName === 'span' && el.style.getPropertyValue(propiedad)) {
      const solo = aislaEn(pieza, el);
      solo.style.removeProperty(propiedad);
      sinVacios(solo);
      sube = solo.parentElement;
      if (solo.attributes.length === 0) desenvuelve(solo);
    }
    el = sube;
  }
}

const RESERVADO = `${ATOMO}, .torv-tab`;

function pon(pieza: Text | HTMLElement, propiedad: string, valor: string): void {
  let marco = pieza.parentElement!;
  if (marco.localName !== 'span' || marco.childNodes.length > 1 || marco.matches(RESERVADO)) {
    marco = document.createElement('span');
    pieza.before(marco);
    marco.append(pieza);
  }
  marco.style.setProperty(propiedad, valor);
}

function formatea(cuerpo: HTMLElement, piezas: (Text | HTMLElement)[], propiedad: string, valor: string): void {
  for (const pieza of piezas) {
    quita(pieza, propiedad, cuerpo);
    if (valor) pon(pieza, propiedad, valor);
  }
  eligeDe(piezas[0]!, piezas.at(-1)!);
  conservaEleccion(cuerpo, () => {
    for (const pieza of piezas) {
      const span = pieza.parentElement;
      if (span?.localName === 'span' && span.isConnected) funde(span);
    }
  });
  // what is chosen follows texts that are joined
  cuerpo.normalize();
}

export function eligeDe(primera: Text | HTMLElement, ultima: Text | HTMLElement): void {
  const rango = document.createRange();
  if (primera instanceof Text) rango.setStart(primera, 0);
  else rango.setStartBefore(primera);
  if (ultima instanceof Text) rango.setEnd(ultima, ultima.length);
  else rango.setEndAfter(ultima);
  elige(rango);
}

/** Gives letters a property; an empty value only takes theirs away. */
export function aplicaInline(r: TextRegion, propiedad: string, valor: string): void {
  enAlcance(r, () => {
    const rango = rangoActual(r.cuerpo);
    if (!rango || rango.collapsed) {
      dice('Pon el cursor dentro de una palabra o elige el texto que quieres cambiar (arrastrando o con doble clic).');
      return;
    }
    const piezas = trozosDeTexto(rango, r.cuerpo);
    if (piezas.length === 0) {
      dice('En lo elegido no hay letras a las que dar formato.');
      return;
    }
    try {
      formatea(r.cuerpo, piezas, propiedad, valor);
    } catch (error) {
      console.error('formato del texto', error);
      dice('No se pudo aplicar ese formato a esta selección.', 'warn');
    }
    if (propiedad === 'font-family') r.pintaVivos();
    r.onInput();
  });
  guardaRango(r);
  r.colocaBarra();
}

/** The paragraphs of a cell; most have none but themselves. */
function bloquesDeCelda(celda: HTMLElement): HTMLElement[] {
  const dentro = Array.from(celda.querySelectorAll<HTMLElement>('p, h1, h2, h3, li, blockquote'));
  return dentro.length > 0 ? dentro : [celda];
}

/** Gives paragraphs a property. */
export function aplicaBloque(r: TextRegion, propiedad: string, valor: string): void {
  restaura(r);
  const celdas = marcadas(r);
  const bloques = celdas.length > 0 ? celdas.flatMap(bloquesDeCelda) : bloquesSel(r.cuerpo);
  if (bloques.length === 0) dice('Pon el cursor en el párrafo que quieres cambiar.');
  for (const b of bloques) {
    if (valor) b.style.setProperty(propiedad, valor);
    else b.style.removeProperty(propiedad);
    sinVacios(b);
  }
  if (bloques.length > 0) r.onInput();
}

/** What belongs to an item and not to its words. */
const DEL_ITEM = 'ul, ol, .torv-chk';

/** A block under another name, with all that is in it. */
function conEtiqueta(bloque: HTMLElement, tag: string): HTMLElement {
  // an item or a cell stays one: its words become the paragraph inside
  const dentro = /^(?:li|td|th)$/.test(bloque.localName);
  if (bloque.localName === tag) return bloque;
  const nuevo = document.createElement(tag);
  if (!dentro) for (const { name, value } of bloque.attributes) nuevo.setAttribute(name, value);
  const interior = Array.from(bloque.childNodes).filter((n) => !(n instanceof Element && n.matches(DEL_ITEM)));
  nuevo.append(...interior);
  const casilla = bloque.querySelector(':scope > .torv-chk');
  if (dentro && casilla) casilla.after(nuevo);
  else if (dentro) bloque.prepend(nuevo);
  else bloque.replaceWith(nuevo);
  return nuevo;
}

/** Makes the chosen paragraphs headings, quotations or plain ones. Formulas stay whole, which the browser's command tears out. */
export function ponEtiqueta(r: TextRegion, tag: string, clase = ''): void {
  restaura(r);
  conservaEleccion(r.cuerpo, () => {
    for (const bloque of bloquesSel(r.cuerpo)) {
      const enCelda = /^(?:li|td|th)$/.test(bloque.localName) && tag === 'p';
      const nuevo = enCelda ? bloque : conEtiqueta(bloque, tag);
      nuevo.classList.remove(...Array.from(nuevo.classList).filter((c) => ESTILO_NOMBRE.test(c)));
      if (clase) nuevo.classList.add(clase);
      sinVacios(nuevo);
    }
  });
  guardaRango(r);
  r.onInput();
}

export function aplicaEstiloNombre(r: TextRegion, id: string): void {
  const estilo = ESTILOS.find((e) => e.id === id);
  if (estilo) ponEtiqueta(r, estilo.tag, estilo.id);
}

export function limpiaFormato(r: TextRegion): void {
  enAlcance(r, () => {
    ordena('removeFormat');
    for (const bloque of bloquesSel(r.cuerpo)) {
      bloque.removeAttribute('style');
      bloque.classList.remove(...Array.from(bloque.classList).filter((c) => ESTILO_NOMBRE.test(c)));
      sinVacios(bloque);
    }
  });
  guardaRango(r);
  r.onInput();
}

const ALINEACIONES = [
  ['Izquierda', 'left', 'L'],
  ['Centrada', 'center', 'E'],
  ['Derecha', 'right', 'R'],
  ['Justificada', 'justify', 'J'],
] as const;

export function menuAlineacion(r: TextRegion, ancla: Element): void {
  guardaRango(r);
  const { left, bottom } = ancla.getBoundingClientRect();
  const opciones = ALINEACIONES.map(([label, lado, tecla]) => ({
    label,
    icon: `fa-solid fa-align-${lado}`,
    hint: `Ctrl+Mayús+${tecla}`,
    run: () => aplicaBloque(r, 'text-align', lado),
  }));
  TORV.App?.menu(opciones, left, bottom + 4);
}
