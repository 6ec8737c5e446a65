import { ajustar } from './ajusta';
import { ORDEN } from './modelos';
import { variacion } from './momentos';
import { type Ajuste, type Fallo, fallo, type Lista, type Opciones } from './tipos';

export interface Comparado {
  id: string;
  /** 2 or 3 for the two polynomials, null for the other models. */
  grado: number | null;
  aj: Ajuste | Fallo;
  /** AIC less the smallest one, and the model's Akaike weight. */
  dAic?: number;
  w?: number;
}

/** Every model on the same data, the best by Akaike's criterion first, those that fail last. */
export function compara(x: Lista, y: Lista, opciones: Opciones = {}): Comparado[] {
  const { real = true } = opciones;
  const lista = ORDEN.flatMap((id): Comparado[] =>
    (id === 'polinomica' ? [2, 3] : [null]).map((grado) => ({
      id,
      grado,
      aj: ajustar(id, x, y, { grado: grado ?? 2, real }),
    })),
  );
  // Residuals that are only rounding count alike: a parabola is no better than the line it repeats.
  const piso = Math.max(variacion(y).piso, Number.MIN_VALUE);
  const aic = new Map<Comparado, number>();
  for (const c of lista) {
    if (fallo(c.aj)) continue;
    const { n, p, sse } = c.aj.est;
    const valor = n * Math.log(Math.max(sse, piso) / n) + 2 * p;
    if (Number.isFinite(valor)) aic.set(c, valor);
  }
  const menor = Math.min(...aic.values());
  const total = [...aic.values()].reduce((s, a) => s + Math.exp((menor - a) / 2), 0);
  for (const [c, a] of aic) Object.assign(c, { dAic: a - menor, w: Math.exp((menor - a) / 2) / total });
  const clave = (c: Comparado) => aic.get(c) ?? Number.MAX_VALUE;
  return lista.sort((a, b) => clave(a) - clave(b));
}
