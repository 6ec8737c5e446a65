import { TORV } from '../../torv';
import { guardaRango, restaura, restauraGuardado } from './alcance';
import { LISTA_TAREAS, type Vineta } from './catalogo';
import { ponCaret } from './cursor';
import { elementoDe } from './kit/atomos';
import { quitaHeredados } from './kit/heredados';
import { listaAParrafos } from './kit/listas';
import { bloquesSel, conservaEleccion, rangoActual } from './kit/seleccion';
import { principio } from './limpia';
import type { TextRegion } from './region';
import { preparaTareas } from './tareas';

type Lista = HTMLUListElement | HTMLOListElement;

const listaDe = (nodo: Node | null | undefined, raiz: Element): Lista | null => {
  const lista = elementoDe(nodo ?? null)?.closest<Lista>('ul, ol') ?? null;
  return lista && raiz.contains(lista) ? lista : null;
};

/** Gives a list the tag, the marks and the boxes of a kind; its items stay. */
function viste(lista: Lista, { tipo, clase, lst }: Vineta): void {
  let nueva = lista;
  if (lista.localName !== tipo) {
    nueva = document.createElement(tipo) as Lista;
    nueva.style.cssText = lista.style.cssText;
    nueva.append(...lista.childNodes);
    lista.replaceWith(nueva);
  }
  nueva.className = clase ?? '';
  nueva.style.listStyleType = lst ?? '';
  for (const atributo of ['class', 'style']) if (!nueva.getAttribute(atributo)) nueva.removeAttribute(atributo);
  if (clase === LISTA_TAREAS) preparaTareas(nueva);
  else for (const casilla of nueva.querySelectorAll(':scope > li > span.torv-chk')) casilla.remove();
}

/** Paragraphs as the items of new lists. Formulas in them stay whole. The lists, with those that some were in already. */
function enLista(bloques: HTMLElement[], tipo: Vineta['tipo'], raiz: Element): Set<Lista> {
  const listas = new Set<Lista>();
  for (const bloque of bloques) {
    const suya = listaDe(bloque, raiz);
    if (suya) {
      listas.add(suya);
      continue;
    }
    const enCelda = /^t[dh]$/.test(bloque.localName);
    const anterior = Array.from(listas).at(-1);
    const item = document.createElement('li');
    item.append(...bloque.childNodes);
    if (bloque.style.textAlign) item.style.textAlign = bloque.style.textAlign;
    const contigua = anterior && !enCelda && anterior === bloque.previousElementSibling;
    const lista = contigua ? anterior : (document.createElement(tipo) as Lista);
    lista.append(item);
    listas.add(lista);
    if (enCelda) bloque.append(lista);
    else if (contigua) bloque.remove();
    else bloque.replaceWith(lista);
  }
  return listas;
}

async function vinetaPropia(r: TextRegion, v: Vineta): Promise<Vineta | null> {
  guardaRango(r);
  const respuesta = await TORV.App?.prompt({
    title: 'Viñeta personalizada',
    label: 'Escribe el símbolo o el emoji de la viñeta:',
    value: '★',
  });
  if (!respuesta) return null;
  restauraGuardado(r);
  const marca = principio(respuesta, 2).replace(/["<>\\;()]/g, '');
  return { ...v, lst: `"${marca} "`, personal: undefined };
}

export async function aplicaLista(r: TextRegion, pedida: Vineta): Promise<void> {
  const v = pedida.personal ? await vinetaPropia(r, pedida) : pedida;
  if (!v) return;
  restaura(r);
  const { cuerpo } = r;
  conservaEleccion(cuerpo, () => {
    for (const lista of enLista(bloquesSel(cuerpo), v.tipo, cuerpo)) viste(lista, v);
  });
  guardaRango(r);
  r.onInput();
}

export function quitaLista(r: TextRegion): void {
  restaura(r);
  const { cuerpo } = r;
  let lista = listaDe(rangoActual(cuerpo)?.startContainer, cuerpo);
  if (!lista) {
    TORV.App?.toast('Pon el cursor dentro de la lista que quieres quitar.', { tipo: 'info' });
    return;
  }
  for (let fuera = listaDe(lista.parentElement, cuerpo); fuera; fuera = listaDe(fuera.parentElement, cuerpo))
    lista = fuera;
  const primero = listaAParrafos(lista);
  if (primero) ponCaret(primero, 0);
  quitaHeredados(cuerpo);
  guardaRango(r);
  r.onInput();
}

/** One level deeper: into the list of the item before, which is made like the one around. */
function mete(item: Element): void {
  const anterior = item.previousElementSibling;
  if (anterior?.localName !== 'li') return;
  let dentro = anterior.lastElementChild;
  if (!dentro || !/^[uo]l$/.test(dentro.localName)) {
    dentro = item.parentElement!.cloneNode(false) as Element;
    dentro.removeAttribute('start');
    anterior.append(dentro);
  }
  dentro.append(item);
}

/** One level out: the items below it become its own. Out of the outermost list it is a paragraph. */
function saca(item: HTMLElement): void {
  const lista = item.parentElement!;
  const padre = lista.parentElement?.closest('li');
  const detras = Array.from(lista.children).slice(Array.from(lista.children).indexOf(item) + 1);
  if (detras.length > 0) {
    const resto = lista.cloneNode(false) as Element;
    resto.append(...detras);
    if (padre) item.append(resto);
    else lista.after(resto);
  }
  if (padre) padre.after(item);
  else {
    const suelto = lista.cloneNode(false) as Element;
    suelto.append(item);
    lista.after(suelto);
    listaAParrafos(suelto);
  }
  if (!lista.firstElementChild) lista.remove();
}

export function anidaLista(r: TextRegion, sentido: 1 | -1): void {
  const { cuerpo } = r;
  conservaEleccion(cuerpo, () => {
    const items = new Set(bloquesSel(cuerpo).map((b) => b.closest('li')));
    const lista = [...items].filter((li) => li !== null);
    if (sentido > 0) lista.forEach(mete);
    else lista.reverse().forEach(saca);
    preparaTareas(cuerpo);
  });
  guardaRango(r);
  r.onInput();
}
