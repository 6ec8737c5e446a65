import type { MapaDom } from '../../core/ajenos';
import { type Lado, TablaRejilla, type Zona } from '../../math/textos/tabla-rejilla';
import { di } from '../../regions/text/tabla';
import { diagonales, ponDiagonal, sinDiagonal } from './diagonales';
import { describe, estado, raya } from './estado';
import { donde, elegidasOTodas, enTabla, mapaDe, marcadasDe, sinRestos } from './lugar';

const { LADOS, OPUESTO } = TablaRejilla;

/** The presets of the menu, with the strokes that their drawings show. */
export const PREAJUSTES = [
  ['todos', 'Todos los bordes', 'TRBLHV'],
  ['exteriores', 'Bordes exteriores', 'TRBL'],
  ['interiores', 'Bordes interiores', 'HV'],
  ['horizontales', 'Líneas horizontales interiores', 'H'],
  ['verticales', 'Líneas verticales interiores', 'V'],
  ['arriba', 'Borde superior', 'T'],
  ['abajo', 'Borde inferior', 'B'],
  ['izquierda', 'Borde izquierdo', 'L'],
  ['derecha', 'Borde derecho', 'R'],
  ['libro', 'Tabla de libro (tres rayas)', 'LIBRO'],
  ['ninguno', 'Sin bordes', ''],
] as const;

/**
 * Writes one side of a cell as three properties: a shorthand with a theme colour is not split before it is painted, and
 * would be lost when the text is saved. A line that is taken away is hidden: with none at all, that of the table's own
 * style would still show there.
 */
export function ponLado(celda: HTMLElement, lado: Lado, valor: string): void {
  const propia = (parte: string): string => `border-${lado}-${parte}`;
  const [, grosor, tipo, color] = /^(\S+) (\S+) (.+)$/.exec(valor) ?? [];
  if (valor !== 'none' && !color) return;
  const partes =
    valor === 'none' ? { style: 'hidden', width: '', color: '' } : { style: tipo!, width: grosor!, color: color! };
  for (const [parte, v] of Object.entries(partes)) celda.style.setProperty(propia(parte), v);
  sinRestos(celda);
}

/** Paints a line on both cells that share it, or takes it away. */
export function pintaRaya(tabla: HTMLTableElement, celda: Element, lado: Lado, borra = false): void {
  pintaEn(mapaDe(tabla), celda, lado, borra ? 'none' : raya());
}

function pintaEn(m: MapaDom, celda: Element, lado: Lado, valor: string): void {
  const k = m.de(celda);
  if (k < 0) return;
  ponLado(m.els[k]!, lado, valor);
  for (const otra of TablaRejilla.vecinos(m, k, lado)) ponLado(m.els[otra]!, OPUESTO[lado], valor);
}

/** Chosen cells that do not fill a rectangle get the preset each by itself. */
function zonasDe(m: MapaDom, ks: number[], marcadas: boolean): Zona[] {
  if (!marcadas) return [{ f0: 0, c0: 0, f1: m.filas - 1, c1: m.cols - 1 }];
  const junta = TablaRejilla.zona(m, ks);
  return TablaRejilla.celdasEn(m, junta).length === ks.length ? [junta] : ks.map((k) => TablaRejilla.zona(m, [k]));
}

/** Applies a preset to the chosen cells, or to the whole table. */
export function bordes(preset: string): void {
  enTabla((lugar, m) => {
    const { tabla } = lugar;
    const libro = preset === 'libro';
    const marcadas = !libro && marcadasDe(lugar).length > 0;
    const ks = marcadas ? elegidasOTodas(m, lugar) : m.els.map((_, k) => k);
    if (ks.length === 0) {
      di('La tabla no tiene celdas.');
      return;
    }
    const { grosor, color } = estado.estilo;
    const deLibro = {
      cabecera: tabla.tHead?.rows.length || 1,
      grueso: TablaRejilla.estiloRaya(Math.max(1.5, grosor), 'solid', color),
      fino: TablaRejilla.estiloRaya(Math.min(1, Math.max(0.5, grosor)), 'solid', color),
    };
    for (const zona of zonasDe(m, ks, marcadas)) {
      for (const { k, lado, valor } of TablaRejilla.bordesPreset(m, zona, preset, raya(), deLibro)) {
        ponLado(m.els[k]!, lado, valor);
      }
    }
    if (libro) tabla.classList.remove('torv-tt-cebra');
    if (preset === 'ninguno') for (const k of ks) sinDiagonal(m.els[k]!);
  }, 'Pon el cursor dentro de una tabla (o elige celdas) y vuelve a pulsar.');
}

const seVe = (celda: HTMLElement, lado: Lado): boolean => {
  const tipo =
    celda.style.getPropertyValue(`border-${lado}-style`) ||
    getComputedStyle(celda).getPropertyValue(`border-${lado}-style`);
  return !!tipo && !/^(?:none|hidden)$/.test(tipo);
};

/** Gives the lines that the chosen cells have the format of the toolbar; how many there were. */
export function restilaCeldas(): number {
  const lugar = donde();
  const celdas = lugar ? marcadasDe(lugar) : [];
  if (!lugar) return 0;
  if (celdas.length === 0) {
    di(
      `El pincel y los bordes pintarán así: ${describe()}. Para cambiar rayas que ya hay, elige celdas (Mayús+clic o arrastra) y vuelve a elegir.`,
    );
    return 0;
  }
  let n = 0;
  const hecho = enTabla((_, m) => {
    for (const celda of celdas) {
      for (const dir of diagonales(celda)) ponDiagonal(celda, dir);
      const lados = LADOS.filter((lado) => seVe(celda, lado));
      for (const lado of lados) pintaEn(m, celda, lado, raya());
      n += diagonales(celda).length + lados.length;
    }
  });
  if (!hecho) return 0;
  const cuantas = `${celdas.length} celda${celdas.length === 1 ? '' : 's'}`;
  if (n > 0) di(`Rayas de ${cuantas} cambiadas a ${describe()}. Ctrl+Z lo deshace.`, 'ok');
  else di('Las celdas elegidas no tienen rayas: usa «Bordes» o el pincel.');
  return n;
}
