import { solapa } from '../../../kits/plano/geometria';
import type { P2, PedidoRotulo } from '../../../kits/plano/tipos';
import { registra } from '../../../torv';
import { area, caja, distRecta, medio, tramoCaja, unit } from './cajas';
import { HUECO, sitios } from './candidatos';
import { mira } from './mira';
import { planea } from './planea';
import { saneaCorrimiento, saneaMapa } from './sanea';
import { tramosFlecha, tramosLinea } from './tramos';

export type { MemoriaRotulos, SitioRotulo } from './planea';
export type { Corrimiento } from './sanea';

/** The centres where a label may go, best first; those of an angle tell how many lie on its bisector. */
function candidatos(pedido: PedidoRotulo): P2[] & { nBisectriz?: number } {
  const { n, nBisectriz, en } = sitios(pedido);
  const lista = Array.from({ length: n }, (_, i) => en(i));
  return nBisectriz === undefined ? lista : Object.assign(lista, { nBisectriz });
}

/** The default place of a label; what the user moves by hand is measured from it. */
const base = (pedido: PedidoRotulo): P2 => sitios(pedido).en(0);

/** Decides where the labels of a drawing go, in pixels: beside what they name, and never over each other. */
export const VectoresRotulos = {
  HUECO,
  caja,
  solapa,
  area,
  tramoCaja,
  distRecta,
  unit,
  medio,
  candidatos,
  base,
  mira,
  planea,
  tramosFlecha,
  tramosLinea,
  saneaCorrimiento,
  saneaMapa,
};

declare module '../../../torv' {
  interface Modulos {
    VectoresRotulos: typeof VectoresRotulos;
  }
}
registra('VectoresRotulos', VectoresRotulos);
