import type { Pieza } from '../comun/tipos';
import { LETRA } from './medidas';
import { posRotulo } from './pieza';
import { anchoTexto } from './texto';

/** Half of a symbol, and some air. */
const CUERPO = 0.8;

const deColumna = ({ a, b }: Pieza): boolean => a[0] === b[0];
const seVen = (p: Pieza, q: Pieza): boolean =>
  Math.min(p.a[1], p.b[1]) < Math.max(q.a[1], q.b[1]) && Math.min(q.a[1], q.b[1]) < Math.max(p.a[1], p.b[1]);

/** The upright parts whose label in one line would reach into the part beside them, or into its label. */
export function apilados(piezas: readonly Pieza[], rotulo: (p: Pieza) => string): ReadonlySet<string> {
  const columna = piezas.filter(deColumna);
  const sitios = new Map(columna.map((p) => [p.id, posRotulo(p)]));
  const largo = (p: Pieza): number => anchoTexto(rotulo(p)) * LETRA;
  const hacia = (p: Pieza): number => Math.sign((sitios.get(p.id)?.x ?? p.a[0]) - p.a[0]);
  const aprieta = (p: Pieza): boolean => {
    const lado = hacia(p);
    const [x, desde] = [p.a[0], Math.abs((sitios.get(p.id)?.x ?? p.a[0]) - p.a[0])];
    return columna.some((q) => {
      const d = lado * (q.a[0] - x);
      if (!(d > 0 && d < 12) || !seVen(p, q)) return false;
      const suyo = hacia(q) === -lado ? largo(q) + desde : CUERPO;
      return desde + largo(p) + suyo > d;
    });
  };
  return new Set(columna.filter((p) => hacia(p) !== 0 && aprieta(p)).map((p) => p.id));
}
