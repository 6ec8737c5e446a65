/*
 * Builds the cards of the two blocks that choose a way: one by conditions, one by comparing a
 * value with cases. Both keep their ways in an array and the last resort in a field of its own, so
 * they share the helpers that add and remove either. Each press changes the record first and then
 * saves with `true` as second argument, because the card gains or loses a section.
 */
import type { Hijo } from '../../../kits/dom';
import { type NodoPrograma, Programa, type RamaPrograma } from '../../../math/programa/bloques';
import type { ProgramaRegion } from '../region';
import { type Cara, cuentaRama, frase, mas, palabra, quitaParte, seccion, sitioConjuntos } from './piezas';

/**
 * The new way starts with one line block, so that there is a place to write in. It goes behind the
 * other ways but stays ahead of the last resort, which is not part of the array.
 */
function anadeRama(r: ProgramaRegion, ramas: RamaPrograma[]): void {
  const rama = { ...Programa.nuevaRama(), cuerpo: [Programa.plantilla('linea')] };
  ramas.push(rama);
  r._guarda(undefined, true, rama.id);
}

/** The first way stays: a decision without any would decide nothing. */
const quitaRama = (r: ProgramaRegion, ramas: RamaPrograma[], i: number, titulo: string): Hijo =>
  ramas.length > 1 &&
  quitaParte(titulo, () => {
    // The index is the one from when the button was made, so it holds only while the card is
    // painted anew after each change: once way 1 of three is gone, the former 2 is 1.
    ramas.splice(i, 1);
    r._guarda(undefined, true);
  });

/** The way that is taken when no other is. */
const resto = (
  r: ProgramaRegion,
  id: string,
  clave: 'sino' | 'otro',
  texto: string,
  cuerpo: NodoPrograma[],
  quita: () => void,
): Hijo =>
  seccion(
    r,
    `${id}:${clave}`,
    cuerpo,
    palabra(texto),
    cuentaRama(id, clave),
    quitaParte(`Quitar «${texto}»`, () => {
      quita();
      r._guarda(undefined, true);
    }),
  );

const anadeResto = (r: ProgramaRegion, texto: string, titulo: string, pon: (cuerpo: NodoPrograma[]) => void): Hijo =>
  mas(texto, titulo, () => {
    // The block is made outside `pon` because its id is needed afterwards for the save.
    const linea = Programa.plantilla('linea');
    pon([linea]);
    r._guarda(undefined, true, linea.id);
  });

export const SI: Cara<'si'> = {
  // The first condition shares the line with the block's name, so the array must hold at least one
  // way; `quitaRama` gives no button when just one is left.
  linea: (r, n) => [
    r._campo(n.ramas[0]!, 'condición', { papeles: ['cond'], id: n.ramas[0]!.id }),
    frase('se cumple, haz esto:'),
    cuentaRama(n.id, n.ramas[0]!.id),
    quitaRama(r, n.ramas, 0, 'Quitar esta condición y lo que hace'),
  ],
  // Way 0 has its condition in the first line, hence a section with a body alone; the later ones
  // bring their own condition, count and remove button.
  cuerpo: (r, n) => [
    n.ramas.map((rama, i) => [
      i === 0 && sitioConjuntos(rama.id),
      i === 0
        ? seccion(r, rama.id, rama.cuerpo)
        : seccion(
            r,
            rama.id,
            rama.cuerpo,
            palabra('si no, si'),
            r._campo(rama, 'condición', { papeles: ['cond'], id: rama.id }),
            cuentaRama(n.id, rama.id),
            quitaRama(r, n.ramas, i, 'Quitar esta condición y lo que hace'),
            sitioConjuntos(rama.id),
          ),
    ]),
    n.sino &&
      resto(r, n.id, 'sino', 'si no', n.sino, () => {
        n.sino = null;
      }),
  ],
  // What counts is whether there is a list, not whether it holds blocks: an empty array is truthy,
  // so an emptied «si no» stays on the card and isn't offered again.
  pie: (r, n) => [
    !n.sino &&
      anadeResto(r, '+ si no', 'Qué hacer cuando no se cumple', (cuerpo) => {
        n.sino = cuerpo;
      }),
    mas('+ si no, si', 'Otra condición: se mira cuando no se cumple ninguna de las de arriba', () =>
      anadeRama(r, n.ramas),
    ),
  ],
};

export const SEGUN: Cara<'segun'> = {
  linea: (r, n) => [
    r._campo(n, 'lo que se mira', { papeles: ['valor'], id: n.id }),
    frase('lo que valga, elige un caso:'),
  ],
  cuerpo: (r, n) => [
    n.casos.map((caso, i) =>
      seccion(
        r,
        caso.id,
        caso.cuerpo,
        palabra('caso'),
        r._campo(caso, '1, 2 · 3..5 · > 90', { papeles: ['caso'], id: caso.id }),
        cuentaRama(n.id, caso.id),
        quitaRama(r, n.casos, i, 'Quitar este caso y lo que hace'),
      ),
    ),
    n.otro &&
      resto(r, n.id, 'otro', 'en otro caso', n.otro, () => {
        n.otro = null;
      }),
  ],
  pie: (r, n) => [
    mas('+ caso', 'Otro valor posible', () => anadeRama(r, n.casos)),
    !n.otro &&
      anadeResto(r, '+ en otro caso', 'Qué hacer con cualquier otro valor', (cuerpo) => {
        n.otro = cuerpo;
      }),
  ],
};
