import { legible } from '../bloques/lee/limpia';
import type { AristaFlujo, Color, Forma, Lienzo, Pieza, Punto } from './tipos';

export const HUECO = 20;
export const ENTRE_COLUMNAS = 28;
const LETRA = 6.6;
const MAX_LETRAS = 30;

const RESUMEN: readonly [RegExp, string][] = [
  [/:=/g, ' ← '],
  [/>=/g, '≥'],
  [/<=/g, '≤'],
  [/!=/g, '≠'],
  [/\s*\*\*\s*/g, '^'],
  [/\s*\*\s*/g, '·'],
  [/sqrt\(/g, '√('],
  [/&&/g, '∧'],
  [/\|\|/g, '∨'],
  [/\s+/g, ' '],
];

/** A text short enough for a figure. */
export function resumen(t: string | null | undefined): string {
  const corto = RESUMEN.reduce((s, [re, por]) => s.replace(re, por), legible((t ?? '').trim()));
  return corto.length > MAX_LETRAS ? `${corto.slice(0, MAX_LETRAS - 1)}…` : corto;
}

const OTRA = { mas: 24, minimo: 80, alto: 30 };
const MEDIDAS: Partial<Record<Forma, typeof OTRA>> = {
  rombo: { mas: 56, minimo: 110, alto: 46 },
  hexagono: { mas: 40, minimo: 100, alto: 32 },
  ovalo: { mas: 34, minimo: 70, alto: 30 },
};

export interface Figura {
  w: number;
  h: number;
  pinta(lienzo: Lienzo, cx: number, y: number): void;
}

export function figura(id: string, forma: Forma, escrito: string, color: Color): Figura {
  const texto = resumen(escrito);
  const { mas, minimo, alto: h } = MEDIDAS[forma] ?? OTRA;
  const w = Math.round(Math.max(minimo, texto.length * LETRA + mas));
  return { w, h, pinta: ({ nodos }, cx, y) => nodos.push({ id, forma, x: cx - w / 2, y, w, h, texto, color }) };
}

/** A figure alone on its axis. */
export const pieza = ({ w, h, pinta }: Figura, { termina = false, mas = 0 } = {}): Pieza => ({
  izq: w / 2 + mas,
  der: w / 2 + mas,
  alto: h,
  termina,
  pinta,
});

const arista =
  (flecha: boolean) =>
  ({ aristas }: { aristas: AristaFlujo[] }, puntos: Punto[], rotulo = ''): void =>
    void aristas.push({ puntos, rotulo, flecha });

export const flecha = arista(true);
export const linea = arista(false);
