/*
 * Lists the sizes of the forces that the scale must make visible, each with the length in pixels
 * that a block hides of it. The forces are read from saved values, and the template decides
 * between the rope set-up, the single body and an empty list. Computed forces are divided by
 * `F.k`, so that they compare with the components of the drawn ones.
 */
import type { P2 } from '../../../kits/plano/tipos';
import { tipoDe } from '../../../math/fisica/fuerzas/plantillas';
import type { FuerzaEscala } from '../../../math/vectores/pulido/escala';
import { leidosGuardados } from '../plano/escala';
import type { VectoresRegion } from '../region';
import type { MapaPlano } from '../tipos';
import { cadenaDe, cuerpoDe, type Fuerzas, fuerzasDe, largoDe } from './fuerzas';
import { MEDIDAS } from './montaje';
import { hastaElBorde, MEDIO, rampaDe } from './rampa';

type Tapada = Required<FuerzaEscala>;

/**
 * A computed force that is null, undefined or 0 gives no entry, so it cannot influence the scale.
 */
const viva = (F: number | null | undefined, k: number, tapa: number): Tapada[] => (F ? [{ F: F / k, tapa }] : []);

function deCadena(F: Fuerzas, px: number): Tapada[] {
  const datos = cadenaDe(F);
  if (!datos || 'error' in datos) return [];
  const { res, pesos } = datos;
  const { u1, n1, u2, n2 } = res.ejes;
  // The block heights are in plane units and become pixels here; a hanging second block has its
  // own height.
  const h1 = MEDIDAS.h * px;
  const h2 = (res.cuelga ? MEDIDAS.hc : MEDIDAS.h) * px;
  const peso = (i: 0 | 1, h: number, u: P2, n: P2): Tapada => ({
    F: largoDe(pesos[i].comps),
    tapa: hastaElBorde(h, u, n, pesos[i].comps),
  });
  return [
    peso(0, h1, u1, n1),
    peso(1, h2, u2, n2),
    ...viva(res.N1, F.k, h1),
    ...viva(res.N2, F.k, h2),
    ...viva(res.tension, F.k, 0),
    ...viva(res.f1, F.k, 0),
    ...viva(res.f2, F.k, 0),
  ];
}

function deCuerpo(F: Fuerzas): Tapada[] {
  const { fisica, lista, primera } = F;
  // These axes have y downwards as on the screen, so the components below have their y turned
  // before they are compared.
  const { u, n } = rampaDe([0, 0], fisica);
  // In the scene view the forces other than the first and the weight count as hidden by nothing.
  const enCara = (x: Fuerzas['lista'][number]): boolean =>
    fisica.vista === 'escena' && x.v.id !== primera?.id && x.papel !== 'w';
  const cuerpo = cuerpoDe(F);
  return [
    ...lista.map((x) => ({
      F: largoDe(x.comps),
      tapa: enCara(x) ? 0 : hastaElBorde(MEDIO, u, n, [x.comps[0], -x.comps[1]]),
    })),
    ...viva(cuerpo?.N, F.k, MEDIO),
    ...viva(cuerpo?.f, F.k, 0),
  ];
}

/** The forces that have to be seen, with what a block hides of each. From what is saved: the drawing needs the scale first. */
export function fuerzasEscala(r: VectoresRegion, M: MapaPlano): Tapada[] {
  const { fisica } = r.modelo;
  if (!fisica) return [];
  const F = fuerzasDe(fisica, leidosGuardados(r));
  const tipo = tipoDe(fisica);
  // A scale of 0 would make every height 0, so 1 takes its place.
  if (tipo === 'cadena') return deCadena(F, Math.abs(M.sx) || 1);
  return tipo === 'rozamiento' ? deCuerpo(F) : [];
}
