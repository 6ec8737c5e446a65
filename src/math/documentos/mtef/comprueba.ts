import type { DibujoWmf } from '../wmf';
import type { ResultadoEcuacion } from '.';
import type { GlifoEcuacion } from './escrito';
import { PIEZAS } from './tablas';

interface Letra {
  c: string;
  x: number;
  y: number;
  alto: number;
}

const PEQUENA = 0.85;
/** Of its height, so much a slanted letter may begin before the bar of its fraction. */
const MARGEN = 0.05;

/** Fonts draw one letter in two ways, and programs store either. */
const VARIANTES: Readonly<Record<string, string>> = { ϕ: 'φ', ϑ: 'θ', ϖ: 'π', ϵ: 'ε', ς: 'σ', ϱ: 'ρ', '⋯': '…' };

const iguales = (a: readonly { c: string }[], b: readonly { c: string }[]): boolean => {
  const saco = (letras: readonly { c: string }[]): string =>
    letras
      .map((l) => VARIANTES[l.c] ?? l.c)
      .sort()
      .join('');
  return saco(a) === saco(b);
};

/** Limits are small even where their size is not stored. */
const esChica = (g: GlifoEcuacion): boolean => g.nivel === 'indice' || g.nivel === 'indice2' || g.indice !== '';

/** The height of the normal letters: the sign of a sum or a product is taller. */
const altoNormal = (letras: readonly Letra[]): number => {
  const llanas = letras.filter((l) => /[\p{L}\p{N}]/u.test(l.c));
  return Math.max(...(llanas.length > 0 ? llanas : letras).map((l) => l.alto));
};

/** Letters of the drawing above and below the bars of its fractions. */
function porRayas(letras: readonly Letra[], { rayas }: DibujoWmf, max: number): Record<'num' | 'den', Letra[]> {
  const barras = rayas
    .map((puntos) => {
      const [xs, ys] = [puntos.map((p) => p[0]), puntos.map((p) => p[1])];
      return {
        izq: Math.min(...xs),
        der: Math.max(...xs),
        arr: Math.min(...ys),
        alto: Math.max(...ys) - Math.min(...ys),
      };
    })
    .filter((b) => b.der - b.izq > 3 * (b.alto + 1));
  const junto = (l: Letra, b: (typeof barras)[number]): boolean =>
    l.x >= b.izq - MARGEN * max && l.x <= b.der && Math.abs(l.y - b.arr) < 1.6 * max;
  // the roof of a root has nothing above it
  const quebrados = barras.filter((b) => letras.some((l) => l.y < b.arr && junto(l, b)));
  const partes: Record<'num' | 'den', Letra[]> = { num: [], den: [] };
  for (const l of letras) {
    const [barra] = quebrados.filter((b) => junto(l, b)).sort((p, q) => Math.abs(l.y - p.arr) - Math.abs(l.y - q.arr));
    if (barra) partes[l.y < barra.arr ? 'num' : 'den'].push(l);
  }
  return partes;
}

/** The height at which most of the large letters stand. */
function lineaBase(letras: readonly Letra[], max: number): number | undefined {
  const veces = new Map<number, number>();
  for (const { y, alto } of letras) if (alto >= PEQUENA * max) veces.set(y, (veces.get(y) ?? 0) + 1);
  const mas = Math.max(...veces.values());
  const mejores = [...veces].filter(([, n]) => n === mas).map(([y]) => y);
  const enteras = mejores.filter((y) => Number.isInteger(y) && y >= 0).sort((a, b) => a - b);
  return enteras[0] ?? mejores[0];
}

function fallo({ latex, glifos }: ResultadoEcuacion, dibujo: DibujoWmf): string {
  if (!latex) return 'no hay fórmula';
  if (dibujo.glifos.length === 0) return 'el dibujo no trae letras con que comprobarla';
  const adornada = glifos.some((g) => g.adornada);
  const cuenta = (c: string): boolean => !/\s/.test(c) && !PIEZAS.has(c) && (!adornada || /[\p{L}\p{N}]/u.test(c));
  const suyas = glifos.filter((g) => !g.valla && !g.grande && cuenta(g.c));
  const letras = dibujo.glifos.flatMap(({ c, x, y, alto }) =>
    [...c].filter(cuenta).map((l): Letra => ({ c: l, x, y, alto })),
  );
  if (!iguales(suyas, letras)) return 'no tiene las mismas letras que su dibujo';
  if (letras.length === 0) return '';

  const max = altoNormal(letras);
  const chicas = letras.filter((l) => l.alto < PEQUENA * max);
  if (!iguales(suyas.filter(esChica), chicas)) return 'los índices no son los que su dibujo pone pequeños';
  if (latex.includes('\\frac')) {
    const { num, den } = porRayas(letras, dibujo, max);
    const de = (rol: string): GlifoEcuacion[] => suyas.filter((g) => g.rol === rol);
    const bien = iguales(de('num'), num) && iguales(de('den'), den);
    return bien ? '' : 'el numerador o el denominador no están donde los dibujó MathType';
  }
  const base = latex.includes('\\begin{') ? undefined : lineaBase(letras, max);
  if (base === undefined) return '';
  const de = (indice: string): GlifoEcuacion[] => suyas.filter((g) => esChica(g) && g.indice === indice);
  const bien =
    iguales(
      de('arriba'),
      chicas.filter((l) => l.y < base),
    ) &&
    iguales(
      de('abajo'),
      chicas.filter((l) => l.y >= base),
    );
  return bien ? '' : 'un índice de arriba y uno de abajo están cambiados respecto a su dibujo';
}

/** Compares a formula with the drawing that its own program made of it, the one truth that does not come from here. */
export function verifica(resultado: ResultadoEcuacion, dibujo: DibujoWmf): { ok: boolean; motivo: string } {
  const motivo = fallo(resultado, dibujo);
  return { ok: motivo === '', motivo };
}
