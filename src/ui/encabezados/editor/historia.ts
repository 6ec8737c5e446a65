import type { PorZona, Trozo, Zona } from '../../../core/ajenos';
import { mismosDatos } from '../../../kits/comun';
import { EncabezadoPie } from '../../../math/textos/encabezado-pie';
import { offsets, trozosCrudos } from '../letras';
import { reparte } from '../reparto';
import { abierta, type Edicion, type Foto } from './estado';

const { ZONAS } = EncabezadoPie;

/** Letters typed with shorter pauses are one step. */
const RAFAGA = 900;
const TOPE = 200;

export const zonaDe = (ed: Edicion, t: EventTarget | null): Zona | null => ZONAS.find((z) => ed.zonas[z] === t) ?? null;

export const leeZonas = (ed: Edicion): PorZona<Trozo[]> =>
  Object.fromEntries(ZONAS.map((z) => [z, trozosCrudos(ed.zonas[z])])) as PorZona<Trozo[]>;

function foto(ed: Edicion, letras: boolean): Foto {
  const zona = zonaDe(ed, document.activeElement);
  const sel = zona && offsets(ed.zonas[zona]);
  return { z: leeZonas(ed), logos: ed.hf.logos, sel: sel && { zona, ...sel }, letras };
}

export const igualTexto = (a: Foto, b: Foto): boolean => mismosDatos(a.z, b.z);

/** Keeps the present moment, when something changed since the last. */
export function apunta(letras: boolean): void {
  const { ed } = abierta;
  if (!ed) return;
  const nueva = foto(ed, letras);
  const actual = ed.pila[ed.pos];
  if (actual && igualTexto(actual, nueva) && actual.logos === nueva.logos) return;
  ed.pila.length = ed.pos + 1;
  const sigue = letras && ed.pos > 0 && actual?.letras && performance.now() - ed.ultimaLetra < RAFAGA;
  if (sigue) ed.pila[ed.pos] = nueva;
  else ed.pila.push(nueva);
  if (ed.pila.length > TOPE) ed.pila.shift();
  ed.pos = ed.pila.length - 1;
  reparte(ed.el.querySelector('.torv-hf-fila')!);
  ed.ultimaLetra = letras ? performance.now() : 0;
}
