import { esDoble } from '../../kits/gestos';
import { registra } from '../../torv';
import { autoajusta } from './ajusta';
import { arrastraColumna, arrastraFila } from './arrastra';
import { asas, eligeTabla, enlazaInsercion } from './asas';
import { eligeBanda } from './banda';
import { etiqueta, ocultaEtiqueta, ocultaTrazo, trazo } from './capas';
import { divideEn } from './divide';
import { estado, ocultaLineas } from './estado';
import { fronteraBajo, olvidaGeometria, type Texto } from './geometria';
import { pintaGuias, tras } from './guias';
import { lapizBaja, lapizMueve, lapizSube, sueltaLapiz } from './lapiz';
import { alPasar, zonaElegir } from './pasa';

export type { FormatoRaya, Segmento } from './capas';
export type { Texto } from './geometria';

/** A press on the text: on the edge of a table it chooses, on a line it drags. True when it was taken. */
function alBajar(r: Texto, ev: PointerEvent): boolean {
  // a finger scrolls; it has grips of its own
  if (ev.button !== 0 || ev.pointerType === 'touch' || !r.selected) return false;
  if (r.cuerpo.classList.contains('is-pincel')) return false;
  olvidaGeometria();
  const zona = r.locked ? null : zonaElegir(r, ev.clientX, ev.clientY);
  const bajo = zona || r.locked ? null : fronteraBajo(r, ev.clientX, ev.clientY);
  if (!zona && !bajo) return false;
  ev.preventDefault();
  ev.stopPropagation();
  if (zona) eligeBanda(r, zona, ev);
  else if (bajo?.fr.tipo === 'fila') arrastraFila(r, bajo, ev);
  else if (bajo?.fr.tipo === 'col') {
    const { tabla, fr } = bajo;
    if (esDoble(tabla, String(fr.j), ev)) autoajusta(r, tabla, fr.j - 1);
    else arrastraColumna(r, bajo, ev);
  }
  return true;
}

/** Tables under the pointer, as in a word processor. There is one pointer, and one of these. */
export const TablaWord = {
  get cuadricula(): boolean {
    return estado.cuadricula;
  },
  set cuadricula(si: boolean) {
    estado.cuadricula = si;
  },
  get _etiquetaFija(): boolean {
    return estado.etiquetaFija;
  },
  set _etiquetaFija(si: boolean) {
    estado.etiquetaFija = si;
  },
  tras,
  pintaGuias,
  alPasar,
  alBajar,
  ocultaLineas,
  etiqueta,
  ocultaEtiqueta,
  trazo,
  ocultaTrazo,
  enlazaInsercion,
  asas,
  eligeTabla,
  autoajusta,
  lapizBaja,
  lapizMueve,
  lapizSube,
  sueltaLapiz,
  divideEn,
};

declare module '../../torv' {
  interface Modulos {
    TablaWord: typeof TablaWord;
  }
}
registra('TablaWord', TablaWord);
