import { anuncia, el, oyentes, sinFoco } from '../../kits/dom';
import { type Puntero, sigue } from '../../kits/gestos';
import { type NodoPrograma, Programa, type TipoBloque } from '../../math/programa/bloques';
import { icono } from '../base/piezas';
import { anade, type Hueco, lleva } from './edita';
import type { ProgramaRegion } from './region';

/** A block of the program, or a new one. */
export type Llevado = { id: string; tipo: TipoBloque } | { id?: undefined; tipo: TipoBloque };

/** A press that wanders less is no drag. */
const UMBRAL = 4;
/** Farther outside the program, what is let go falls nowhere. */
const FUERA = 40;
/** How much a place that begins farther to the right or to the left is shunned: it tells inside from outside. */
const HACIA_DENTRO = 0.4;
const HACIA_FUERA = 0.15;

const listas = new WeakMap<Element, NodoPrograma[]>();

/** Remembers which list of the program an element shows. */
export const recuerdaLista = (caja: HTMLElement, lista: NodoPrograma[]): void => void listas.set(caja, lista);

interface Sitio extends Hueco {
  caja: Element;
  /** The card before which it lies; null at the end. */
  antes: Element | null;
  x: number;
  y: number;
}

function sitiosDe(caja: Element): Sitio[] {
  const lista = listas.get(caja);
  if (!lista) return [];
  const { left, top } = caja.getBoundingClientRect();
  const tarjetas = [...caja.children].filter((t) => t.matches('.torv-pb'));
  const fin = tarjetas.at(-1)?.getBoundingClientRect().bottom ?? top;
  return [...tarjetas, null].map((antes, i) => ({
    caja,
    lista,
    i,
    antes,
    x: left,
    y: antes?.getBoundingClientRect().top ?? fin,
  }));
}

const lejos = ({ x, y }: Sitio, p: Puntero): number =>
  Math.abs(p.clientY - y) + Math.max(HACIA_DENTRO * (x - p.clientX), HACIA_FUERA * (p.clientX - x));

/** The place of the program that the pointer means. A block does not go into itself. */
function sitioEn(raiz: HTMLElement, p: Puntero, llevada: Element | null): Sitio | null {
  const { left, right, top } = raiz.getBoundingClientRect();
  // below the last block there are the run's output and the palette: who lets go there means the end
  const { bottom } = (raiz.closest('.torv-region') ?? raiz).getBoundingClientRect();
  const cerca = (v: number, desde: number, hasta: number): boolean => v > desde - FUERA && v < hasta + FUERA;
  if (!cerca(p.clientX, left, right) || !cerca(p.clientY, top, bottom)) return null;
  const sitios = [...raiz.querySelectorAll('.torv-pb-lista')].filter((l) => !llevada?.contains(l)).flatMap(sitiosDe);
  return sitios.reduce<Sitio | null>((mejor, s) => (!mejor || lejos(s, p) < lejos(mejor, p) ? s : mejor), null);
}

function empieza(r: ProgramaRegion, que: Llevado, ini: PointerEvent): void {
  const { nombre, icono: clase, color } = Programa.TIPOS[que.tipo];
  const fantasma = el('div', { class: `torv-pr-fantasma torv-pb-color es-${color}` }, icono(clase), nombre);
  const marca = el('div', { class: 'torv-pb-marca' });
  const llevada = (que.id && r.bloques.get(que.id)) || null;
  let sitio: Sitio | null = null;
  let movido = false;
  sigue(ini, null, {
    rueda: r.el?.closest<HTMLElement>('.torv-canvas') ?? undefined,
    destino: r.cuerpo,
    arrastra: () => movido,
    mueve(p) {
      movido ||= Math.hypot(p.clientX - ini.clientX, p.clientY - ini.clientY) > UMBRAL;
      if (!movido) return;
      if (!fantasma.isConnected) document.body.append(fantasma);
      llevada?.classList.add('is-llevada');
      fantasma.style.translate = `${p.clientX + 10}px ${p.clientY + 6}px`;
      marca.remove();
      sitio = sitioEn(r.cuerpo, p, llevada);
      sitio?.caja.insertBefore(marca, sitio.antes ?? sitio.caja.lastElementChild);
    },
    acaba(_, anula) {
      fantasma.remove();
      marca.remove();
      llevada?.classList.remove('is-llevada');
      if (!sitio || anula) return;
      if (que.id) lleva(r, que.id, sitio);
      else anade(r, que.tipo, sitio);
      anuncia('bloque', `${nombre}: colocado`);
    },
  });
}

/** A finger on a row that scrolls takes a block out of it by moving across; along it, the browser scrolls. */
function alSalir(ini: PointerEvent, blanco: Element, fn: () => void): void {
  const vida = oyentes();
  const tumbada = getComputedStyle(blanco).touchAction === 'pan-x';
  vida.en(window, 'pointermove', (ev) => {
    const [dx, dy] = [Math.abs(ev.clientX - ini.clientX), Math.abs(ev.clientY - ini.clientY)];
    if (ev.pointerId !== ini.pointerId || Math.hypot(dx, dy) <= UMBRAL) return;
    vida.termina();
    if (tumbada ? dy > dx : dx > dy) fn();
  });
  for (const fin of ['pointerup', 'pointercancel'] as const) vida.en(window, fin, vida.termina);
}

/** Makes an element the handle by which a block is taken along, with the mouse or a finger. */
export function asa<E extends HTMLElement>(r: ProgramaRegion, que: Llevado, blanco: E): E {
  blanco.classList.add('torv-interactive', 'torv-pr-agarre');
  blanco.addEventListener('pointerdown', (ev) => {
    if (ev.button !== 0 || !ev.isPrimary || r.locked) return;
    // the sheet would take the whole region along
    ev.stopPropagation();
    if (!r.selected) r.doc.select([r.id]);
    if (ev.pointerType === 'touch' && !que.id) alSalir(ev, blanco, () => empieza(r, que, ev));
    else empieza(r, que, ev);
  });
  return sinFoco(blanco);
}
