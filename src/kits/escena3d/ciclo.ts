import { enClaro, type Leido, temaAlDia } from '../dibujo/tema';
import { pincelDe, ponTamano } from '../dom';
import { enmarca } from './acciones';
import { haceCuadro, pintaCuadro } from './cuadro';
import { type Colores, leeColores } from './tema';
import type { Vivo3D } from './vivo';

/** Smaller than this there is nothing to see. */
const MINIMO = 40;
/** The picture of a scene that was never on the screen. */
const SIN_MEDIR = { W: 600, H: 400 };

/** The colours of the moment. */
export const temaDe = (s: Vivo3D): Leido<Colores> => (s.tema = temaAlDia(s.el, s.enPapel, s.tema, leeColores));

const enGrados = (v: number): number => Math.round(v) % 360;

/** Where the camera stands, in words. */
function vistaEnPalabras(s: Vivo3D): string {
  const { azimut, elevacion, tipo } = s.cam.vista();
  const partes = [`az ${enGrados(azimut)}°`, `el ${Math.round(elevacion)}°`];
  return [...partes, tipo === 'ortografica' ? 'paralela' : 'perspectiva'].join('  ·  ');
}

function anota(s: Vivo3D, ms: number, rapido: boolean): void {
  s.coste[rapido ? 'rapido' : 'completo'] = ms;
  try {
    s.cfg.onCoste?.(ms, rapido ? 'rapido' : 'completo');
  } catch {
    // the frame stands
  }
  const coste = s.op.diagnostico ? `  ·  ${ms.toFixed(1)} ms` : '';
  s.dice(s.op.ayuda ? `${vistaEnPalabras(s)}${coste}` : '');
}

/** Paints the screen now. */
export function pintaYa(s: Vivo3D): void {
  const ctx = pincelDe(s.canvas);
  if (!ctx || s.vida.signal.aborted || s.W < MINIMO || s.H < MINIMO) return;
  const inicio = performance.now();
  const rapido = s.prisas.size > 0;
  ctx.setTransform(s.canvas.width / s.W, 0, 0, s.canvas.height / s.H, 0, 0);
  pintaCuadro(s, haceCuadro(s, ctx, temaDe(s), { rapido, exportando: false }));
  anota(s, performance.now() - inicio, rapido);
  s.alPintar();
}

/** Takes in a new size of the scene's element. */
export function mide(s: Vivo3D, W: number, H: number, ratio: number): void {
  if (W < MINIMO || H < MINIMO) return;
  Object.assign(s, { W, H });
  ponTamano(s.canvas, W, H, ratio);
  s.cam.mide(W, H);
  // Framed before there was a canvas, it was framed for another.
  if (s.porEncuadrar) enmarca(s);
  pintaYa(s);
}

/** The scene as a picture, `escala` times as large as on the screen. */
export function aPNG(s: Vivo3D, escala = 2, claro = false): string {
  if (!s.W) mide(s, SIN_MEDIR.W, SIN_MEDIR.H, 1);
  const inicio = performance.now();
  const canvas = document.createElement('canvas');
  const f = escala || 2;
  Object.assign(canvas, { width: Math.round(s.W * f), height: Math.round(s.H * f) });
  const ctx = canvas.getContext('2d');
  if (!ctx) return canvas.toDataURL('image/png');
  ctx.scale(f, f);
  const con = (colores: Colores): void =>
    pintaCuadro(s, haceCuadro(s, ctx, colores, { rapido: false, exportando: true }));
  if (claro) enClaro(s.el, (lugar) => con(leeColores(lugar, false)));
  else con(temaDe(s));
  anota(s, performance.now() - inicio, false);
  return canvas.toDataURL('image/png');
}
