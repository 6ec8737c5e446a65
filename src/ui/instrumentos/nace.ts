import type { ClaveInstrumento } from '../../core/ajenos';
import type { VistaHoja } from '../../core/servicios';
import { acota } from '../../kits/comun';
import { type CajaInst, cajaDeInstrumento, type Instrumento, radioTransp } from './medidas';

export const PISTAS: Record<ClaveInstrumento, string> = {
  regla: 'Regla: arrástrala para moverla y ↻ para girarla. Junto a su borde el lápiz traza una recta con su medida.',
  transportador:
    'Transportador: toca su borde para marcar un ángulo, o arrastra el brazo. Desde su centro trazas el lado del ángulo.',
  escuadra: 'Escuadra de 45°: arrástrala para moverla y ↻ para girarla. Junto a sus lados trazas rectas.',
  cartabon: 'Cartabón de 30° y 60°: arrástralo para moverlo y ↻ para girarlo. Junto a sus lados trazas rectas.',
  compas:
    'Compás: arrastra la mina para trazar el arco, ↔ para abrirlo y la bisagra para moverlo. ○ traza la circunferencia.',
};

function enPagina(clave: ClaveInstrumento, W: number, H: number): Instrumento {
  const comun = { ang: 0, cx: W / 2, cy: 0.55 * H };
  if (clave === 'regla') return { ...comun, cy: Math.max(150, 0.3 * H), unidad: 'cm', len: acota(W - 140, 280, 560) };
  if (clave === 'transportador') {
    const r = radioTransp(Math.min(190, 0.32 * W), W);
    return { ...comun, cy: 0.45 * H, modo: 180, r, brazoDeg: 45, brazoOn: false };
  }
  if (clave === 'compas')
    return { ...comun, fi: -Math.PI / 3.4, r: acota(0.16 * Math.min(W, H), 60, 160), barrido: null };
  return { ...comun, cx: (clave === 'escuadra' ? 0.36 : 0.64) * W, tipo: clave, tam: Math.min(300, 0.3 * H) };
}

/** A new instrument on the page that is seen; in the middle of the view, when it would stand out of sight. */
export function nace(
  clave: ClaveInstrumento,
  capa: { W: number; app: { sheet: VistaHoja }; vista(): CajaInst },
): Instrumento {
  const hoja = capa.app.sheet;
  const v = capa.vista();
  const alto = Math.min(hoja.pageSize().h, 1123);
  const o = enPagina(clave, capa.W, alto);
  const cima = (hoja.pageOf(v.y + v.h / 2) - 1) * hoja.pageSize().h;
  const caja = cajaDeInstrumento({ ...o, cy: o.cy + cima }, clave);
  const [x, y] = [caja.x + caja.w / 2, caja.y + caja.h / 2];
  // each way by itself: two set squares that come out one after the other stay side by side
  const aLoAncho = x > v.x && x < v.x + v.w;
  const aLoAlto = caja.y > v.y - 40 && caja.y + caja.h < v.y + v.h + 40;
  return {
    ...o,
    cx: aLoAncho ? o.cx : o.cx + v.x + v.w / 2 - x,
    cy: o.cy + cima + (aLoAlto ? 0 : v.y + v.h / 2 - y),
  };
}
