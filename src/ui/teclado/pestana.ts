import type { BarraLateral } from '../../core/paneles';
import type { DefinicionPestana, FilaTeclado, Tecla } from '../../datos/teclado';
import { el } from '../../kits/dom';
import { TORV } from '../../torv';
import { teclasDeLaHoja } from './hoja';
import { boton, escribe } from './tecla';

const COLUMNAS = 7;
const COLUMNAS_HOJA = 4;

interface Fila {
  g: number;
  k: readonly Tecla[];
}

/** Plain lists of keys in rows of seven. */
export function enFilas(rows: readonly FilaTeclado[]): (string | Fila)[] {
  return rows.flatMap((fila): (string | Fila)[] => {
    if (typeof fila === 'string') return [fila];
    const { g, k } = 'g' in fila ? fila : { g: COLUMNAS, k: fila };
    return Array.from({ length: Math.ceil(k.length / g) }, (_, n) => ({ g, k: k.slice(n * g, (n + 1) * g) }));
  });
}

/** No key opens an operation that this page lacks. */
const disponible = ({ o }: Tecla): boolean => !o.op4 || Boolean(TORV.Operaciones?.get(o.op4));

const disponibles = (rows: readonly FilaTeclado[]): FilaTeclado[] =>
  rows
    .map((fila): FilaTeclado => {
      if (typeof fila === 'string') return fila;
      return 'g' in fila ? { g: fila.g, k: fila.k.filter(disponible) } : fila.filter(disponible);
    })
    .filter((fila, n, todas) => {
      if (typeof fila !== 'string') return ('g' in fila ? fila.k : fila).length > 0;
      const siguiente = todas[n + 1];
      return (
        siguiente !== undefined &&
        typeof siguiente !== 'string' &&
        ('g' in siguiente ? siguiente.k : siguiente).length > 0
      );
    });

const nadaDefinido = (): HTMLElement =>
  el(
    'p',
    { class: 'torv-vacio' },
    'Todavía no hay nada definido en la hoja.',
    el('br'),
    'Escribe ',
    el('code', null, 'm := 5 kg'),
    ' en una región y aparecerá aquí como una tecla.',
  );

/** How to make each row of a tab, or what to say when there are none. */
export function pestana(barra: BarraLateral, def: DefinicionPestana): (() => HTMLElement)[] {
  const pulsa = (tecla: Tecla): void => escribe(barra.app, tecla);
  const vivas = def.vivo ? teclasDeLaHoja(barra.doc) : null;
  if (vivas?.length === 0) return [nadaDefinido];
  const rows = vivas
    ? ['Definidas en la hoja · pulsa para escribirlas', { g: COLUMNAS_HOJA, k: vivas }]
    : disponibles(def.rows);
  return enFilas(rows).map(
    (fila) => () =>
      typeof fila === 'string'
        ? el('h4', { class: 'torv-kbd-titulo', 'aria-level': 3 }, fila)
        : el(
            'div',
            { class: 'torv-kbd-fila', dataset: { g: fila.g }, style: { '--g': fila.g } },
            fila.k.map((tecla) => boton(tecla, pulsa)),
          ),
  );
}
