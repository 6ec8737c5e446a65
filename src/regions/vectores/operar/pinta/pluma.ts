import { rgbaDe } from '../../../../kits/color';
import type { P2 } from '../../../../kits/plano/tipos';
import { contraste, enTema, esOscuro } from '../../../../math/vectores/pulido/color';
import { letra } from '../../rotulos/mide';

export interface Estilo {
  color?: string;
  grosor?: number;
  alfa?: number;
  trazos?: readonly number[];
}

/** Draws in pixels on a paper, whose colour decides that of the ink. */
export interface Pluma {
  linea(pts: readonly P2[], e: Estilo): void;
  rellena(pts: readonly P2[], e: Estilo): void;
  disco(c: P2, radio: number, e: Estilo): void;
  texto(p: P2, texto: string, tam: number, e: Estilo): void;
}

const NEGRO = '#16202b';

/** A faint stroke fades into dark paper: there its faintness goes into the colour, which stays readable. */
export function tintaDeTrazo(color: string, alfa: number, papel: string): { color: string; alfa: number } {
  const rgba = alfa < 1 && esOscuro(papel) ? rgbaDe(color) : null;
  if (!rgba) return { color: enTema(color, papel), alfa };
  const [r, g, b, a] = rgba;
  const tenue = `rgba(${r}, ${g}, ${b}, ${a * alfa})`;
  return { color: enTema(tenue, papel, Math.min(3, contraste(tenue, '#ffffff'))), alfa: 1 };
}

export function pluma(ctx: CanvasRenderingContext2D, papel: string): Pluma {
  const camino = (pts: readonly P2[]): void => {
    ctx.beginPath();
    for (const [x, y] of pts) ctx.lineTo(x, y);
  };
  const aparte = (alfa: number, haz: () => void): void => {
    ctx.save();
    ctx.globalAlpha = alfa;
    ctx.lineCap = 'round';
    ctx.lineJoin = 'round';
    haz();
    ctx.restore();
  };
  return {
    linea(pts, { color = NEGRO, grosor = 1.5, alfa = 1, trazos = [] }) {
      const tinta = tintaDeTrazo(color, alfa, papel);
      aparte(tinta.alfa, () => {
        ctx.strokeStyle = tinta.color;
        ctx.lineWidth = grosor;
        ctx.setLineDash([...trazos]);
        camino(pts);
        ctx.stroke();
      });
    },
    rellena(pts, { color = NEGRO, alfa = 1 }) {
      aparte(alfa, () => {
        ctx.fillStyle = enTema(color, papel);
        camino(pts);
        ctx.closePath();
        ctx.fill();
      });
    },
    disco([x, y], radio, { color = NEGRO, alfa = 1 }) {
      aparte(alfa, () => {
        ctx.fillStyle = enTema(color, papel);
        ctx.beginPath();
        ctx.arc(x, y, radio, 0, 2 * Math.PI);
        ctx.fill();
      });
    },
    texto([x, y], texto, tam, { color = NEGRO, alfa = 1 }) {
      aparte(alfa, () => {
        ctx.font = letra(tam, true);
        ctx.textAlign = 'center';
        ctx.textBaseline = 'middle';
        ctx.strokeStyle = papel;
        ctx.lineWidth = 3.5;
        ctx.strokeText(texto, x, y);
        ctx.fillStyle = enTema(color, papel);
        ctx.fillText(texto, x, y);
      });
    },
  };
}
