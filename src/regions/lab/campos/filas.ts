import { el, enIndices } from '../../../kits/dom';
import { boton, icono } from '../../base/piezas';
import type { LabRegion } from '../region';
import type { CampoLab, CeldaCampo, Editor } from '../tipos';
import { rotulo } from './segun';

/** What the editor of one entry may do with its list. */
export interface ApiFila<T> {
  /** Puts another entry in its place; `fin` makes it an undo step. */
  cambia(dato: T, fin?: boolean): void;
  quitar(titulo: string, nombre: string): HTMLButtonElement;
}

export interface ConfLista<T> {
  lee(texto: string): T[];
  nueva(lista: readonly T[]): T;
  fila(dato: T, i: number, api: ApiFila<T>): HTMLElement;
  /** Stands above the entries. */
  cabeza?(): HTMLElement;
  anadir: { texto: string; titulo: string };
  /** The box of a new entry in which the user goes on. */
  primera: string;
}

const LETRAS = [...'ABCDEFGHIJKLMNOPQRSTUVWXYZ'];

/** The first of A, B, …, Z, A1, B1, … that is free. */
export function nombreLibre(usados: readonly string[]): string {
  for (let vuelta = 0; ; vuelta++) {
    const libre = LETRAS.map((l) => l + (vuelta || '')).find((n) => !usados.includes(n));
    if (libre) return libre;
  }
}

/** The editor of a list that a field holds as text. */
export function hazLista<T>(lab: LabRegion, c: CampoLab, conf: ConfLista<T>): { celda: CeldaCampo; editor: Editor } {
  const filas = el('div', { class: 'torv-lab-filas' });
  let texto = '';
  const guarda = (lista: readonly T[], fin: boolean): void => {
    texto = JSON.stringify(lista);
    lab.cambia(c.k, texto, fin);
  };
  const pinta = (): void => {
    const api = (i: number): ApiFila<T> => ({
      cambia: (dato, fin = false) => guarda(conf.lee(lab.val(c.k)).with(i, dato), fin),
      quitar: (titulo, nombre) => {
        const quita = boton('fa-solid fa-xmark', titulo, () => {
          guarda(conf.lee(lab.val(c.k)).toSpliced(i, 1), true);
          pinta();
        });
        quita.ariaLabel = nombre;
        quita.classList.add('torv-util', 'torv-no-imprime');
        return quita;
      },
    });
    texto = lab.val(c.k);
    const lista = conf.lee(texto);
    filas.replaceChildren(...lista.map((dato, i) => conf.fila(dato, i, api(i))));
    cabeza?.toggleAttribute('hidden', lista.length === 0);
  };
  const anade = (): void => {
    const lista = conf.lee(lab.val(c.k));
    guarda([...lista, conf.nueva(lista)], true);
    pinta();
    const caja = filas.lastElementChild?.querySelector<HTMLInputElement | HTMLTextAreaElement>(conf.primera);
    caja?.focus();
    caja?.select();
  };
  const cabeza = conf.cabeza?.();
  const { anadir } = conf;
  const mas = el(
    'button',
    {
      type: 'button',
      class: 'torv-btn is-sm is-tenue torv-util torv-no-imprime',
      title: anadir.titulo,
      onclick: anade,
    },
    icono('fa-solid fa-plus'),
    anadir.texto,
  );
  const rot = el('span', { class: 'torv-lab-rot' }, enIndices(rotulo(lab, c)));
  const f = el('div', { class: 'torv-lab-fila', role: 'group', 'aria-label': rotulo(lab, c) }, rot, cabeza, filas, mas);
  pinta();
  const editor = {
    get value() {
      return texto;
    },
    set value(_: string) {
      pinta();
    },
  };
  return { celda: { c, rot, inp: null, f }, editor };
}
