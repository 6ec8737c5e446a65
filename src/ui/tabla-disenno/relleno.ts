import { type Opciones, TablaEstilos } from '../../math/textos/tabla-estilos';
import { TextKit } from '../../regions/text/kit';
import { aplicaPapeles, comoPaso, di } from '../../regions/text/tabla';
import type { Texto } from '../tabla-word';
import { alcance } from './alcance';
import { diagonales, sinDiagonal } from './diagonales';
import { recuerdaSombra } from './estado';
import { elegidasOTodas, enTabla, sinRestos } from './lugar';

function colorea(propiedad: string, color: string): boolean {
  return enTabla((lugar, m) => {
    for (const k of elegidasOTodas(m, lugar)) {
      const celda = m.els[k]!;
      if (color) celda.style.setProperty(propiedad, color);
      else celda.style.removeProperty(propiedad);
      sinRestos(celda);
    }
  });
}

/** Fills the cells at hand; without a colour the fill goes. */
export function sombrea(color: string): void {
  const donde = alcance();
  if (!colorea('background-color', color)) return;
  if (color) recuerdaSombra(color);
  di(
    color ? `Relleno puesto en ${donde}. Ctrl+Z lo deshace.` : `Relleno quitado de ${donde}. Ctrl+Z lo deshace.`,
    'ok',
  );
}

export const colorLetra = (color: string): void => void colorea('color', color);

const DIRECTAS = [
  'background-color',
  'color',
  ...['top', 'right', 'bottom', 'left'].flatMap((lado) =>
    ['width', 'style', 'color'].map((p) => `border-${lado}-${p}`),
  ),
];

const propias = (tabla: HTMLTableElement): HTMLTableCellElement[] =>
  Array.from(tabla.rows).flatMap((tr) => Array.from(tr.cells));

const esDirecta = (celda: HTMLElement): boolean =>
  diagonales(celda).length > 0 || DIRECTAS.some((p) => celda.style.getPropertyValue(p));

/** How many cells have lines, fills or colours put by hand, which weigh more than the table's style. */
export const conDirecto = (tabla: HTMLTableElement): number => propias(tabla).filter(esDirecta).length;

/** Takes away what was put by hand; how many cells had any. */
export function limpiaDirecto(tabla: HTMLTableElement, region: Texto): number {
  const celdas = propias(tabla).filter(esDirecta);
  if (celdas.length === 0) return 0;
  const hecho = comoPaso(region, () => {
    for (const celda of celdas) {
      for (const p of DIRECTAS) celda.style.removeProperty(p);
      sinDiagonal(celda);
    }
  });
  return hecho ? celdas.length : 0;
}

export type EstiloTabla = { diseno: string; tema: string; ops: Opciones } | { clasico: string };

export const clasicos = (): readonly { id: string; nombre: string }[] => TextKit.ESTILOS_TABLA;

const esDeEstilo = (clase: string): boolean =>
  TablaEstilos.esClaseDeEstilo(clase) || clasicos().some(({ id }) => id === clase);

export const clasesDe = (estilo: EstiloTabla): string[] =>
  'clasico' in estilo ? [estilo.clasico] : TablaEstilos.clases(estilo.diseno, estilo.tema, estilo.ops);

/** Gives a table another look; a colour design and a classic style never stand together. */
export function viste(tabla: HTMLTableElement, estilo: EstiloTabla): void {
  const otras = Array.from(tabla.classList).filter((clase) => !esDeEstilo(clase));
  tabla.className = [...otras, ...clasesDe(estilo)].join(' ');
  aplicaPapeles(tabla);
}
