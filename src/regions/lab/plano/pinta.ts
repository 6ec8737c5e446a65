import type { LabRegion } from '../region';
import type { PestanaLab, Plano, ResultadoLab, Ventana } from '../tipos';
import { aplicaDibujo, aplicaEstilos, opcionesDelResultado, reponOpciones } from './aplica';
import { creaPlano } from './crea';
import { conIguales, usuales } from './opciones';
import { siguenVistas } from './sigue';

const USUAL: Ventana = { x0: -6, x1: 6, y0: -4, y1: 4 };

/** What «Ampliar» and «Encuadrar» take of the line above the drawing. */
const ANCHO_BOTONES = 64;

/** The window that the laboratory itself asks for, as it was before the user chose one. */
function vistaPropia(lab: LabRegion, plano: Plano): void {
  const vista = lab.tomada?.vista ?? lab._res?.vista ?? lab.pestanaActual().vista;
  plano.muestra(vista ?? USUAL, { entera: true, ...(vista && { casa: true, iguales: plano.getOpts().iguales }) });
}

function estrena(lab: LabRegion, host: HTMLElement, p: PestanaLab): Plano | null {
  const plano = creaPlano(lab, host, {
    nombre: p.nombre,
    pista: false,
    botonera: ANCHO_BOTONES,
    // on a card its buttons would lie over the points that are dragged
    plegado: p.vistaPlegada !== false,
    paletaEn: lab.ui?.paleta,
    trasToque: () => lab.selected,
    onDibuja: (v, reglas) => lab._alineaGrafica(v, reglas),
  });
  if (!plano) {
    host.textContent = 'El plano no está disponible.';
    return null;
  }
  plano.setOpts(usuales(p));
  vistaPropia(lab, plano);
  aplicaDibujo(lab, plano);
  return plano;
}

/** The card's plane, before there is anything to show: for who has to know how large it is. */
export function preparaPlano(lab: LabRegion): void {
  const host = lab.ui?.host;
  const p = lab.pestanaActual();
  if (host && lab.enHoja && p.dibujo === 'plano') lab.plano ??= estrena(lab, host, p);
}

/** Shows a result on the card's plane. */
export function pintaPlano(lab: LabRegion, res: ResultadoLab, pestana: PestanaLab): void {
  const host = lab.ui?.host;
  if (!host || !lab.enHoja) return;
  const p = conIguales(pestana, res);
  lab.plano ??= estrena(lab, host, p);
  const { plano } = lab;
  if (!plano) return;
  opcionesDelResultado(lab, plano, res);
  siguenVistas(lab, res);
  plano.setObjects(res.objetos ?? []);
  aplicaEstilos(lab, plano);
}

function devuelve(lab: LabRegion, plano: Plano): void {
  aplicaDibujo(lab, plano);
  aplicaEstilos(lab, plano);
  reponOpciones(lab, plano);
}

/** Shows what the record holds of the drawing now, after an undo or a redo. */
export function muestraDibujo(lab: LabRegion): void {
  lab.dibujo.olvida();
  const { plano, _grande: G } = lab;
  if (plano) {
    vistaPropia(lab, plano);
    devuelve(lab, plano);
  }
  if (!G?.plano) return;
  if (plano) G.plano.muestra(plano.getView(), { entera: true, quien: plano.quien() });
  devuelve(lab, G.plano);
}
