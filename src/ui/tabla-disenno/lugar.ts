import type { MapaDom } from '../../core/ajenos';
import { TextKit } from '../../regions/text/kit';
import {
  celdaDeSeleccion,
  comoPaso,
  di,
  marcadas,
  tablaDe,
  tablaDeSeleccion,
  tablasDe,
} from '../../regions/text/tabla';
import { TORV } from '../../torv';
import type { Texto } from '../tabla-word';

/** Where the commands act. */
export interface LugarTabla {
  region: Texto;
  tabla: HTMLTableElement;
}

const viva = (r: Texto | null | undefined): r is Texto => !!r?.cuerpo && r.doc.regions.get(r.id) === r;

/** The table that was shown last of a text that is only chosen. */
let vista: HTMLTableElement | null = null;

/** A table of the one text that is chosen as a block. */
function dondeElegida(): LugarTabla | null {
  const [unica, ...mas] = TORV.App?.doc?.selected() ?? [];
  const region = unica?.type === 'text' && mas.length === 0 ? (unica as Texto) : null;
  const tablas = viva(region) ? tablasDe(region) : [];
  const tabla = vista && tablas.includes(vista) ? vista : tablas[0];
  return region && tabla ? { region, tabla } : null;
}

/** The table of the chosen cells, of the caret, or of the chosen text. */
export function donde(): LugarTabla | null {
  const region = TORV.TextRegion?._enfocada;
  if (viva(region) && region.selected) {
    const tabla = tablaDe(marcadas(region)[0] ?? null) ?? tablaDeSeleccion(region);
    vista = tabla ?? vista;
    if (tabla) return { region, tabla };
  }
  return dondeElegida();
}

export const mapaDe = (tabla: HTMLTableElement): MapaDom => TextKit.rejillaDe(tabla);

export const marcadasDe = ({ region, tabla }: LugarTabla): HTMLTableCellElement[] =>
  marcadas(region).filter((celda) => tablaDe(celda) === tabla);

/** The chosen cells, else the one with the caret, else none: by their index. */
export function elegidas(m: MapaDom, lugar: LugarTabla): number[] {
  const celdas = marcadasDe(lugar);
  const aqui = celdas.length > 0 ? celdas : [celdaDeSeleccion(lugar.region)];
  return aqui.flatMap((celda) => {
    const k = celda ? m.de(celda) : -1;
    return k >= 0 ? [k] : [];
  });
}

/** The same, and the whole table when there are none. */
export function elegidasOTodas(m: MapaDom, lugar: LugarTabla): number[] {
  const ks = elegidas(m, lugar);
  return ks.length > 0 ? ks : m.els.map((_, k) => k);
}

/** Without its last property or class, an element has none of either. */
export function sinRestos(nodo: Element): void {
  for (const nombre of ['style', 'class']) if (nodo.getAttribute(nombre) === '') nodo.removeAttribute(nombre);
}

/** After a command given with the keys of the toolbar, one goes on writing. */
export function vuelveAlTexto(region: Texto): void {
  if (document.activeElement?.closest('.torv-ttbar')) region.restauraGuardado();
}

/** Runs a command on the table at hand as one step; false when there is no table or its text is locked. */
export function enTabla(fn: (lugar: LugarTabla, m: MapaDom) => void, sinLugar?: string): boolean {
  const lugar = donde();
  if (!lugar && sinLugar) di(sinLugar);
  const hecho = !!lugar && comoPaso(lugar.region, () => fn(lugar, mapaDe(lugar.tabla)));
  if (lugar) vuelveAlTexto(lugar.region);
  return hecho;
}
