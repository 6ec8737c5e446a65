import type { LabRegion } from '../region';
import type { PestanaLab, Plano, ResultadoLab, Ventana } from '../tipos';
import { aplicaDibujo, aplicaEstilos, opcionesDelResultado, reponOpciones } from './aplica';
import { creaPlano } from './crea';
import { conIguales, usuales } from './opciones';
import { siguenVistas } from './sigue';
import { plegaVista, vistaAlHueco } from './ventana';

const USUAL: Ventana = { x0: -6, x1: 6, y0: -4, y1: 4 };

/** The window that the laboratory itself asks for, as it was before the user chose one. */
function vistaPropia(lab: LabRegion, plano: Plano): void {
  const res = lab._res ?? {};
  const p = conIguales(lab.pestanaActual(), res);
  plano.setView(vistaAlHueco(res.vista ?? p.vista ?? USUAL, p, plano.el), true);
}

function estrena(lab: LabRegion, host: HTMLElement, res: ResultadoLab, p: PestanaLab): Plano | null {
  const vista = res.vista ?? p.vista;
  const plano = creaPlano(lab, host, {
    view: vista ?? USUAL,
    nombre: p.nombre,
    pista: false,
    paletaEn: lab.ui?.paleta,
    onDibuja: (v, reglas) => lab._alineaGrafica(v, reglas),
  });
  if (!plano) {
    host.textContent = 'El plano no está disponible.';
    return null;
  }
  plano.setOpts(usuales(p));
  // on a card its buttons would lie over the points that are dragged
  if (p.vistaPlegada !== false) plegaVista(plano);
  vistaPropia(lab, plano);
  aplicaDibujo(lab, plano);
  if (vista) plano.setHome(vista, p.iguales !== false);
  return plano;
}

/** Shows a result on the card's plane. */
export function pintaPlano(lab: LabRegion, res: ResultadoLab, pestana: PestanaLab): void {
  const host = lab.ui?.host;
  if (!host || !lab.enHoja) return;
  const p = conIguales(pestana, res);
  lab.plano ??= estrena(lab, host, res, p);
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
  lab._vistaTocada = false;
  if (plano) {
    vistaPropia(lab, plano);
    devuelve(lab, plano);
  }
  if (!G?.plano) return;
  if (plano)
    G.plano.setView(vistaAlHueco(plano.getView(), conIguales(lab.pestanaActual(), lab._res ?? {}), G.host), true);
  devuelve(lab, G.plano);
  G.tocada = lab._vistaTocada;
}
