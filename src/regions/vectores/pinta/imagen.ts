import type { Plano, Ventana } from '../../../kits/plano/tipos';
import { cajaDe, ensancha } from '../../../kits/plano/vista';
import { TarjetaVector as T } from '../../../math/vectores/tarjeta';
import { ajeno } from '../ajenos';
import { ventanaDe } from '../plano/vista';
import type { VectoresRegion } from '../region';
import type { Leido } from '../tipos';
import { escenaDe, pintaSobre, SIN_MARCAS } from './capa';
import { resultadosDe } from './operaciones';

/** Of its width: a lower picture shows a strip of the vectors. */
const ALTO_MINIMO = 0.5;

/** The size and window of a picture whose plane is low on the screen, below a long table; null for others. */
function masAlta(r: VectoresRegion, plano: Plano): { w: number; h: number; vista: Ventana } | null {
  const { clientWidth: w, clientHeight } = plano.el;
  const h = Math.round(ALTO_MINIMO * w);
  if (clientHeight >= h) return null;
  const { iguales, reglas } = plano.getOpts();
  const vista = ventanaDe(r.modelo.vista);
  return { w, h, vista: iguales ? ensancha(vista, cajaDe(w, h, reglas)) : vista };
}

/** The region as the address of a PNG picture, on white paper; empty when it cannot be painted. */
export function imagen(r: VectoresRegion): string {
  if (r._esp) return r._esp.imagen();
  const enPantalla = r._mapa();
  if (!r.plano || !enPantalla) return '';
  const alta = masAlta(r, r.plano);
  const M = alta ? T.mapa(alta.vista, !!r.plano.getOpts().reglas, alta.w, alta.h) : enPantalla;
  return r.plano.toPNG({
    escala: 2,
    claro: true,
    ...alta,
    encima: (ctx) => void pintaSobre(ctx, r, escenaDe(r, M), '#ffffff', SIN_MARCAS),
  });
}

/** The vectors in words, for who cannot see the picture and for plain text. */
export const enPalabras = (r: VectoresRegion): string =>
  [
    ...r.modelo.vectores.map((v) => {
      const leido = r._lect[v.id];
      return `${T.plano(v.nombre) || 'Un vector'}: ${leido?.ok ? leido.legible : v.valor}`;
    }),
    ajeno('VectoresFisicaUI')?.enPalabras(r),
  ]
    .filter(Boolean)
    .join('\n');

/** The vectors as long, and where, as physics draws them. */
function dibujados(r: VectoresRegion): Leido[] {
  if (!r.modelo.fisica || r.modelo.modo === '3d') return r.leidos();
  const k = r._kF();
  return r.leidos().map((l) => {
    const cola = r.colaDe(l.v);
    const v = l.v.desde ? { ...l.v, desde: cola } : { ...l.v, pos: cola };
    return { ...l, v, comps: l.comps?.map((c) => c * k) ?? null };
  });
}

/** The drawing in TikZ: a whole document, or the picture alone. Empty without the exporter. */
export function tex(r: VectoresRegion, standalone = true): string {
  const op = { leidos: dibujados(r), resultados: resultadosDe(r), solo: !standalone, camara: r.modelo.vista3d };
  return ajeno('VectoresTikz')?.tex(r.modelo, op) ?? '';
}
