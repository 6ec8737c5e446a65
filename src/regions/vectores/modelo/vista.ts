import { uno } from '../../../core/hoja/copia';
import { esSana } from '../../../kits/plano/vista';
import type { Camara, Vista } from '../../../math/vectores/base/modelo';
import { conValor, esObjeto, medida, punto, TOPE } from './piezas';

const VISTA: Vista = {
  xmin: -8,
  xmax: 8,
  ymin: -5,
  ymax: 5,
  rejilla: true,
  ejes: true,
  iguales: true,
  ajuste: 1,
  ajusteModo: 'xy',
  ajusteAng: 5,
  unidadEje: '',
};

export function saneaVista(v: unknown): Vista {
  if (!esObjeto(v)) return { ...VISTA };
  const lado = (k: 'xmin' | 'xmax' | 'ymin' | 'ymax'): number => medida(v[k], -TOPE, TOPE) ?? VISTA[k];
  const [xmin, xmax, ymin, ymax] = [lado('xmin'), lado('xmax'), lado('ymin'), lado('ymax')];
  const ventana = esSana({ x0: xmin, x1: xmax, y0: ymin, y1: ymax }) ? { xmin, xmax, ymin, ymax } : {};
  return conValor<Vista>({
    ...VISTA,
    ...ventana,
    rejilla: v.rejilla !== false,
    menor: v.menor === false ? false : undefined,
    ejes: v.ejes !== false,
    iguales: v.iguales !== false,
    ajuste: medida(v.ajuste, 0, TOPE) ?? VISTA.ajuste,
    ajusteModo: uno(v.ajusteModo, ['xy', 'polar'], 'xy'),
    ajusteAng: medida(v.ajusteAng, 0, 180) ?? VISTA.ajusteAng,
    unidadEje: typeof v.unidadEje === 'string' ? v.unidadEje.trim().slice(0, 24) : '',
  });
}

/** Six decimals; of the sizes of a scene, which may be very small, nine digits. */
const corta = (v: unknown): number | undefined => {
  const n = medida(v, -1e15, 1e15);
  return n === undefined ? undefined : Number(n.toFixed(6));
};
const talla = (v: unknown): number | undefined => {
  const n = medida(v, 0, 1e15, true);
  return n === undefined ? undefined : Number(n.toPrecision(9));
};

export function saneaCamara(c: unknown): Camara | undefined {
  if (!esObjeto(c)) return undefined;
  const centro = punto(c.centro, [3])?.map((x) => Number(x.toPrecision(9)));
  return conValor<Camara>({
    azimut: corta(c.azimut),
    elevacion: corta(c.elevacion),
    zoom: corta(c.zoom),
    escala: talla(c.escala),
    distancia: talla(c.distancia),
    panX: corta(c.panX),
    panY: corta(c.panY),
    centro: centro as Camara['centro'],
    tipo: uno(c.tipo, ['perspectiva', 'ortografica'], 'ortografica'),
  });
}
