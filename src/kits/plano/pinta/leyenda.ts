import { claveDe } from '../../paleta/entradas';
import type { Estilo, ObjetoPlano } from '../tipos';
import type { Cuadro } from './cuadro';
import { abrevia } from './letras';
import { conAlfa, pintaMuestra } from './objetos';

const TAM = 11.5;
const FILA = 18;
const AIRE = 8;
const MUESTRA = 18;
const MARGEN = 8;

interface Fila {
  t: string;
  o: ObjetoPlano | null;
  e: Estilo | null;
}

/** One row for each group; what does not fit is counted in the last one. */
function filasDe(c: Cuadro, caben: number): Fila[] {
  const vistas = new Set<string>();
  const filas: Fila[] = [];
  for (const { o, e } of c.objs) {
    if (!o.nombre || o.leyenda === false || ('pts' in o && o.pts.length === 0)) continue;
    const clave = claveDe(o);
    if (clave !== null && vistas.has(clave)) continue;
    if (clave !== null) vistas.add(clave);
    filas.push({ t: o.nombre, o, e });
  }
  if (filas.length <= caben) return filas;
  const quedan = Math.max(0, caben - 1);
  return [...filas.slice(0, quedan), { t: `y ${filas.length - quedan} más`, o: null, e: null }];
}

export function pintaLeyenda(c: Cuadro): void {
  if (!c.op.leyenda) return;
  const { caja, op, tema, p } = c;
  const baja = op.leyendaBaja || 0;
  const en = op.leyendaEn || 'arriba-izquierda';
  const alto = caja.y1 - caja.y0 - 2 * MARGEN - baja;
  const filas = filasDe(c, Math.max(1, Math.floor((alto - AIRE) / FILA)));
  if (!filas.length) return;
  const maximo = Math.max(60, (caja.x1 - caja.x0) * 0.6 - MUESTRA - 3 * AIRE);
  const textos = filas.map(({ t }) => abrevia(t, maximo, (corto) => c.mide(corto, TAM, false, true)));
  const w = Math.max(...textos.map((t) => c.mide(t, TAM, false, true))) + MUESTRA + 3 * AIRE;
  const h = filas.length * FILA + AIRE;
  const x = en.endsWith('izquierda') ? caja.x0 + MARGEN : caja.x1 - MARGEN - w;
  const y = en.startsWith('abajo') ? caja.y1 - MARGEN - h : caja.y0 + MARGEN + baja;
  p.rect(x, y, w, h, { fill: conAlfa(tema.papel, 0.9), stroke: tema.mayor });
  filas.forEach(({ o, e }, i) => {
    const medio = y + AIRE / 2 + FILA * (i + 0.5);
    if (o && e) pintaMuestra(c, o, e, x + AIRE, medio, MUESTRA);
    p.text(x + 2 * AIRE + MUESTRA, medio, textos[i]!, { size: TAM, color: tema.texto, sub: true });
  });
  c.ocupado.push({ x0: x, y0: y, x1: x + w, y1: y + h });
}
