/*
 * Draws small standalone SVG pictures of parts and tools. For a part, miniatura takes the real
 * symbol from pieza, laid on a sample segment; for a tool it takes a drawing from a fixed table.
 * Either way it gets a frame in grid units with a function that draws inside it, then scales and
 * centres that frame in the image. icono is simpler: a fixed scale and a fixed viewBox.
 */
import { esTipoPieza } from '../../../datos/piezas-circuito';
import { corriente, etiquetaNodo, lazo, texto } from './anotaciones';
import type { ItemBiblioteca } from './biblioteca';
import { cable, tierra, union } from './conexiones';
import { cuerpoDe, type PiezaDibujada } from './cuerpos';
import { ACENTO, G_CUERPO, LETRA, MEDIDAS, RLEN, SIGNO_FUERA } from './medidas';
import { pieza } from './pieza';
import { cifra, marca, type Pluma, signoSvg, textoEn } from './svg';
import { textoSvg } from './texto';

/**
 * In grid units, with y growing downwards as on the screen. Nothing may be drawn far outside it,
 * since only this frame is fitted to the image.
 */
type Rect = readonly [x0: number, y0: number, x1: number, y1: number];
type Dibuja = (pluma: Pluma) => string;

const S = MEDIDAS.tierra.ancho * RLEN;

const deMuestra = (tipo: PiezaDibujada['tipo'], valor: string): PiezaDibujada => ({
  id: '',
  tipo,
  a: [0, 0],
  b: [RLEN, 0],
  lado: 1,
  valor,
  rotulo: '',
});

const HERRAMIENTAS: ReadonlyMap<string, readonly [Rect, Dibuja]> = new Map<string, readonly [Rect, Dibuja]>([
  [
    'cable',
    [
      [0, -0.6, RLEN, 0.6],
      (o) =>
        cable(
          {
            pts: [
              [0, 0.4],
              [RLEN / 2, 0.4],
              [RLEN / 2, -0.4],
              [RLEN, -0.4],
            ],
          },
          o,
        ) + union([RLEN / 2, 0.4], o),
    ],
  ],
  ['tierra', [[-0.8 * S, -0.1 * S, 0.8 * S, 1.7 * S], (o) => tierra({ p: [0, 0] }, o)]],
  ['rotulo', [[-1, -1.9, 1, 0.3], (o) => union([0, 0], o) + etiquetaNodo([0, 0], 'a', { ...o, letra: 1.5 * o.letra })]],
  ['corriente', [[0, -0.8, RLEN, 0.8], (o) => corriente({ a: [0.2, 0], b: [RLEN - 0.2, 0] }, o)]],
  ['lazo', [[-1.25, -1.25, 1.25, 1.25], (o) => lazo({ c: [0, 0], r: 1.1, texto: 'I' }, o)]],
  [
    'tension',
    [
      [-1.9, -0.6, 1.9, 0.6],
      (o) => {
        // signoSvg strokes at 0.6 of a cable's width, too faint at this size; 2.2 times that gives
        // 1.32 cable widths.
        const gruesa = { ...o, grosor: 2.2 * o.grosor };
        const letra = 1.5 * o.letra;
        return (
          signoSvg([-1.45, 0], 1.4 * SIGNO_FUERA, '+', ACENTO, gruesa) +
          signoSvg([1.45, 0], 1.4 * SIGNO_FUERA, '-', ACENTO, gruesa) +
          textoEn({ x: 0, y: 0, ancla: 'middle', vbase: 'medio' }, textoSvg('V', letra), letra, ACENTO, o.paso)
        );
      },
    ],
  ],
  ['texto', [[-1.2, -0.6, 1.2, 0.6], (o) => texto({ p: [0, 0], texto: 'Aa' }, o)]],
]);

function muestra(tipo: string): readonly [Rect, Dibuja] | undefined {
  if (!esTipoPieza(tipo)) return HERRAMIENTAS.get(tipo);
  const p = deMuestra(tipo, tipo === 'SW' ? 'abierto' : '');
  // The larger reach counts on both sides, so the axis stays in the middle. The floor of 0.5 keeps
  // the frame at least one unit tall, which limits the scale of a flat symbol.
  const v = Math.max(...cuerpoDe(p)!.fuera, 0.5);
  return [[0, -v, RLEN, v], (o) => pieza(p, { ...o, sinRotulo: true, sinToque: true }).svg];
}

/**
 * Missing, NaN and anything up to 8 fall back to the usual size. Above 8 there is always room left
 * between the margins, so the scale in miniatura stays positive.
 */
const medida = (x: number | undefined, usual: number): number => (typeof x === 'number' && x > 8 ? x : usual);

/** A small picture of a part type or a tool; empty for any other kind. */
export function miniatura(
  tipo: ItemBiblioteca['tipo'] | (string & {}),
  opc: { ancho?: number; alto?: number } = {},
): string {
  const [ancho, alto] = [medida(opc.ancho, 48), medida(opc.alto, 32)];
  const esta = muestra(tipo);
  if (!esta) return '';
  const [[x0, y0, x1, y1], dibuja] = esta;
  const margen = Math.max(2, 0.08 * Math.min(ancho, alto));
  // The tighter direction decides. For the 2.5 by 2.5 frame of «lazo» at 48 by 32, the margin is
  // 2.56 and the height wins: 26.88 / 2.5 = 10.752 pixels per unit.
  const paso = Math.min((ancho - 2 * margen) / (x1 - x0), (alto - 2 * margen) / (y1 - y0));
  // Body lines come out G_CUERPO * paso * grosor wide, so this keeps them at 1.4 pixels or more
  // however small the scale.
  const grosor = Math.max(1, 1.4 / (G_CUERPO * paso));
  const [dx, dy] = [ancho / 2 - ((x0 + x1) / 2) * paso, alto / 2 - ((y0 + y1) / 2) * paso];
  return marca(
    'svg',
    {
      xmlns: 'http://www.w3.org/2000/svg',
      class: 'torv-cir-mini',
      width: ancho,
      height: alto,
      viewBox: `0 0 ${ancho} ${alto}`,
    },
    marca('g', { transform: `translate(${cifra(dx)} ${cifra(dy)})` }, dibuja({ paso, grosor, letra: LETRA * paso })),
  );
}

/** The icon of a part in lists. */
export function icono(tipo: PiezaDibujada['tipo'], valor = ''): string {
  const { svg } = pieza(deMuestra(tipo, valor), { paso: 10, grosor: 1.6, sinRotulo: true, sinToque: true });
  // Two pixels are left free at each end, and the axis runs through the middle with 12 pixels
  // above and below. An unknown type gives an empty frame here, not an empty string.
  return marca(
    'svg',
    { xmlns: 'http://www.w3.org/2000/svg', width: 40, height: 24, viewBox: `-2 -12 ${RLEN * 10 + 4} 24` },
    svg,
  );
}
