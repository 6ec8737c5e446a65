/*
 * Builds the body of a help dialog for one of three topics and hands it to the app to show. The
 * texts live in lists of pairs, a key or formula and what it does, which one helper turns into
 * tables. Each topic keeps its body as a function, so the check for fingers, the version and the
 * DOM nodes are made anew at every opening and not when the module loads.
 */
import { conDedo, el, hazTabla } from '../../../kits/dom';
import type { Aplicacion } from '../app';
import { versionPrograma } from '../ciclo';

type Tema = 'sintaxis' | 'atajos' | 'acerca';
type Fila = [clave: string, que: string];

/**
 * The examples lean on one another: the first sets v to 3 m/s, so 2 s · v in the second gives 6 m.
 * Change a value and the results quoted in the later rows must follow. 72 km/h is 72000 m in 3600
 * s, hence 20 m/s.
 */
const SINTAXIS: Fila[] = [
  ['v := 3 m/s', 'define v; lo que va después en la hoja ya puede usarla'],
  ['2 s · v =', 'pide el resultado: 6 m'],
  ['72 km/h = m/s', 'pide el resultado en esa unidad: 20 m/s'],
  ['f(x) := x^2', 'define una función; f(3) = da 9'],
  ['a/b', 'hace una fracción; la tecla → sale de ella'],
  ['sqrt', 'hace una raíz'],
  ['x_0', 'pone un subíndice'],
  ['alpha, omega…', 'escriben letras griegas'],
  ['[1, 2; 3, 4]', 'escribe una matriz: «,» separa columnas y «;» filas'],
];
const ATAJOS: Fila[] = [
  ['Clic y escribir', 'empieza una fórmula en ese punto'],
  ['Intro', 'sigue en la línea de abajo'],
  ['Ctrl+K', 'busca cualquier orden, símbolo o fórmula'],
  ['Ctrl+Z · Ctrl+Y', 'deshace y rehace'],
  ['Ctrl+S · Ctrl+O · Ctrl+N', 'guarda, abre, hoja nueva'],
  ['Ctrl+C · Ctrl+X · Ctrl+V', 'copia, corta y pega regiones'],
  ['Ctrl+D', 'duplica la selección'],
  ['Ctrl+L', 'bloquea o desbloquea'],
  ['Flechas', 'mueven la selección; con Mayús, a saltos'],
  ['Ctrl+Mayús+flechas', 'cambian el tamaño de la selección'],
  ['Tabulador', 'pasa a la región siguiente'],
  ['Mayús+Espacio', 'añade la siguiente a la selección'],
  ['Ctrl+F6', 'pasa de la hoja a las barras y los paneles; Esc vuelve'],
  ['Ctrl+rueda · Ctrl+0', 'cambia el zoom; vuelve al 100 %'],
];

const DEDOS: Fila[] = [
  ['Tocar el papel', 'empieza una fórmula en ese punto'],
  ['Tocar una fórmula', 'escribe en ella'],
  ['Mantener una región', 'la lleva con el dedo; soltada en su sitio, abre su menú'],
  ['Mantener el papel', 'elige varias regiones con un recuadro'],
  ['Dos dedos', 'acercan, alejan y mueven la hoja'],
  ['Mantener un botón', 'dice para qué sirve'],
];

/**
 * The first of each pair becomes a row header, so that a screen reader can announce it with the
 * description beside it.
 */
const tabla = (filas: Fila[]): HTMLElement =>
  hazTabla(
    { class: 'torv-tabla' },
    null,
    filas.map(([clave, que]) => [
      el('th', { scope: 'row' }, el('kbd', { class: 'torv-tecla' }, clave)),
      el('td', null, que),
    ]),
  );

/** The ways of the fingers first, where fingers are what one has. */
const gestos = (): Node[] => (conDedo() ? [el('h3', null, 'Con los dedos'), tabla(DEDOS)] : []);

const TEMAS: Record<Tema, { title: string; body: () => (string | Node)[] }> = {
  sintaxis: {
    title: 'Cómo se escribe',
    // Without fingers the spread adds nothing, so the heading and its table disappear together.
    body: () => [tabla(SINTAXIS), ...gestos(), el('h3', null, 'Atajos'), tabla(ATAJOS)],
  },
  atajos: { title: 'Atajos de teclado', body: () => [...gestos(), tabla(ATAJOS)] },
  acerca: {
    title: 'Torvaly',
    body: () => [
      el('p', null, `Hoja de trabajo científica y reactiva. Versión ${versionPrograma()}.`),
      el('p', null, 'Funciona sin conexión y sin cuenta: tus hojas se quedan en este equipo.'),
      el(
        'p',
        null,
        'Lleva dentro programas de otros autores: ',
        el('a', { href: './licencias.txt', target: '_blank', rel: 'noopener' }, 'sus licencias'),
        '.',
      ),
    ],
  },
};

/** A short help, for a program without its manual. */
export function showHelp(app: Aplicacion, tema: Tema): void {
  // A topic that arrives unchecked at run time and is not in the table falls back to the one on
  // syntax.
  const { title, body } = TEMAS[tema] ?? TEMAS.sintaxis;
  void app.modal({ title, body: body(), wide: true });
}
