import { numEs } from '../../core/comun/texto';
import { type Datos, type DatosGrafico, TIPOS } from '../../math/hojacalc/grafico/tipos';

/** So many values are told one by one; of more, where they begin, end and reach. */
const POCOS = 12;

/** A chart for who cannot see it. */
export function enPalabras({ tipo, titulo }: DatosGrafico, { x, xNombre, series }: Datos): string {
  const clase = TIPOS.find((t) => t.id === tipo)?.nombre ?? '';
  const dice = (v: number | string | null | undefined): string =>
    typeof v === 'number' ? numEs(v) : (v ?? 'sin valor');
  const dichas = series.map(({ nombre, y }) => {
    const hay = y.flatMap((v, i) => (v === null ? [] : [{ v, i }]));
    if (y.length <= POCOS) return `${nombre}: ${y.map((v, i) => `${dice(x[i] ?? i + 1)}, ${dice(v)}`).join('; ')}`;
    if (hay.length === 0) return `${nombre}: sin valores`;
    const en = ({ v, i }: { v: number; i: number }): string => `${dice(v)} en ${dice(x[i] ?? i + 1)}`;
    const menor = hay.reduce((a, b) => (b.v < a.v ? b : a));
    const mayor = hay.reduce((a, b) => (b.v > a.v ? b : a));
    const extremos = `de ${en(hay[0]!)} a ${en(hay.at(-1)!)}; el menor, ${en(menor)}; el mayor, ${en(mayor)}`;
    return `${nombre}: ${hay.length} valores, ${extremos}`;
  });
  return [`Gráfico: ${clase}`, titulo, xNombre && `Eje horizontal: ${xNombre}`, ...dichas].filter(Boolean).join('. ');
}
