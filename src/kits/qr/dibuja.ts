/** The modules by rows: 1 is dark. */
export type MatrizQR = readonly (readonly (0 | 1)[])[];

export interface OpcionesQR {
  /** Pixels of a module. */
  escala?: number;
  /** Modules of light ground on every side, which readers need. */
  margen?: number;
  claro?: string;
  oscuro?: string;
}

function medidas(m: MatrizQR, { escala, margen = 4, claro = '#FFFFFF', oscuro = '#000000' }: OpcionesQR) {
  const e = Math.max(1, Math.round(escala || 4));
  const orilla = Math.max(0, margen);
  const oscuras = m.flatMap((fila, i) => fila.flatMap((v, j) => (v ? [[(j + orilla) * e, (i + orilla) * e]] : [])));
  return { e, lado: (m.length + 2 * orilla) * e, oscuras: oscuras as [x: number, y: number][], claro, oscuro };
}

/** Draws on a canvas, which takes the size of the code. */
export function aCanvas<C extends HTMLCanvasElement>(canvas: C, m: MatrizQR, o: OpcionesQR = {}): C {
  const { e, lado, oscuras, claro, oscuro } = medidas(m, o);
  canvas.width = canvas.height = lado;
  const ctx = canvas.getContext('2d');
  if (!ctx) throw new Error('No hay dónde dibujar el código.');
  ctx.fillStyle = claro;
  ctx.fillRect(0, 0, lado, lado);
  ctx.fillStyle = oscuro;
  for (const [x, y] of oscuras) ctx.fillRect(x, y, e, e);
  return canvas;
}

export function aSVG(m: MatrizQR, o: OpcionesQR = {}): string {
  const { e, lado, oscuras, claro, oscuro } = medidas(m, o);
  const trazo = oscuras.map(([x, y]) => `M${x} ${y}h${e}v${e}h-${e}z`).join('');
  return `<svg xmlns="http://www.w3.org/2000/svg" width="${lado}" height="${lado}" viewBox="0 0 ${lado} ${lado}"><rect width="${lado}" height="${lado}" fill="${claro}"/><path fill="${oscuro}" d="${trazo}"/></svg>`;
}
