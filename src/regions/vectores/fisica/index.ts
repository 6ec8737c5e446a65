import { anuncia } from '../../../kits/dom';
import type { P2 } from '../../../kits/plano/tipos';
import { registra } from '../../../torv';
import type { VectoresRegion } from '../region';
import type { MapaPlano } from '../tipos';
import { COLOR } from './colores';
import { cuadroDe, puntosDe } from './cuadro';
import { encima } from './encima';
import { fuerzasEscala } from './escala';
import { escena } from './escenas';
import { estorbos } from './estorbos';
import { bloqueaArrastre, colaMontaje, colaPara, colaPoligono, iman } from './ganchos';
import type { MontajePuesto } from './montaje';
import { asegura, encuadra } from './ordenes/enfoca';
import { escribe } from './ordenes/escribe';
import { abreMenu } from './ordenes/menu';
import { tirador } from './ordenes/tirador';
import { type Lienzo, lienzoNuevo } from './pinta/lienzo';
import { veredictoDe } from './veredictos';

type Ctx = CanvasRenderingContext2D;

/** Between the scene below the vectors and what lies over them. */
const lienzos = new WeakMap<Ctx, Lienzo>();

function dibujaFondo(ctx: Ctx, r: VectoresRegion, M: MapaPlano, papel: string): void {
  const l = lienzoNuevo(ctx, M, papel);
  lienzos.set(ctx, l);
  const q = cuadroDe(r);
  if (q) escena(l, q);
}

const dichos = new WeakMap<VectoresRegion, string>();

/** What the badge says now is told when a drag has ended, not at each of its moves. */
function dice(r: VectoresRegion, texto: string): void {
  if (r.gesto || dichos.get(r) === texto) return;
  if (dichos.has(r) && r.selected) anuncia('física', texto);
  dichos.set(r, texto);
}

const enPalabras = (r: VectoresRegion): string => {
  const q = cuadroDe(r);
  const { texto, sub = '' } = q ? veredictoDe(q) : { texto: '' };
  return sub ? `${texto}. ${sub}` : texto;
};

function dibujaEncima(ctx: Ctx, r: VectoresRegion, M: MapaPlano, papel: string): void {
  const q = cuadroDe(r);
  if (!q) return;
  encima(lienzos.get(ctx) ?? lienzoNuevo(ctx, M, papel), q);
  dice(r, enPalabras(r));
}

const geometriaMontaje = (r: VectoresRegion): MontajePuesto | null => cuadroDe(r)?.montaje ?? null;

const puntosMontaje = (r: VectoresRegion): P2[] => {
  const q = cuadroDe(r);
  return q ? puntosDe(q) : [];
};

/** The vectors of a region as the forces of a problem of mechanics. */
export const VectoresFisicaUI = {
  COLOR,
  colaPoligono,
  colaMontaje,
  colaPara,
  bloqueaArrastre,
  iman,
  tirador,
  asegura,
  encuadra,
  fuerzasEscala,
  geometriaMontaje,
  puntosMontaje,
  estorbos,
  dibujaFondo,
  dibujaEncima,
  enPalabras,
  abreMenu,
  escribe,
};

declare module '../../../torv' {
  interface Modulos {
    VectoresFisicaUI: typeof VectoresFisicaUI;
  }
}
registra('VectoresFisicaUI', VectoresFisicaUI);
