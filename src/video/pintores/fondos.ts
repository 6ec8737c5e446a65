import { isometrica } from '../../ui/pagina/trama';
import { cuadricula, rejilla } from '../kit/fondo';
import { linea, recorte } from '../kit/formas';
import { A, type Paleta } from '../kit/paletas';
import { con } from '../kit/pincel';
import type { Caja, Lienzo } from '../tipos';

type Pinta = (c: Lienzo, r: Caja, P: Paleta) => void;

/** Lines at even distances on both axes. */
function rayas(c: Lienzo, [x, y, w, h]: Caja, paso: number, de: number, o: { color: string; w?: number }): void {
  const lado = { w: 1, cap: 'butt', ...o } as const;
  for (let i = de; i * paso <= w; i++) linea(c, x + i * paso, y, x + i * paso, y + h, lado);
  for (let i = de; i * paso <= h; i++) linea(c, x, y + i * paso, x + w, y + i * paso, lado);
}

const rombos = new Map<string, Path2D>();

const rayado: Pinta = (c, [x, y, w, h], P) => {
  for (let d = 26; d < h; d += 20) linea(c, x, y + d, x + w, y + d, { color: P.gridMajor, w: 1, cap: 'butt' });
};

const puntos: Pinta = (c, [x, y, w, h], P) => {
  c.fillStyle = P.gridMajor;
  for (let i = 13; i < w; i += 13) for (let j = 13; j < h; j += 13) c.fillRect(x + i - 1, y + j - 1, 2.4, 2.4);
};

const isometrico: Pinta = (c, [x, y, w, h], P) => {
  const clave = `${w} ${h}`;
  if (!rombos.has(clave)) rombos.set(clave, new Path2D(isometrica(w, h, 15)));
  c.save();
  c.translate(x, y);
  c.strokeStyle = P.grid;
  c.lineWidth = 1;
  c.stroke(rombos.get(clave)!);
  c.restore();
};

const milimetrado: Pinta = (c, r, P) => {
  rejilla(c, r, 2.6, 'rgba(58,96,150,.06)', (i) => i % 5 !== 0);
  rejilla(c, r, 2.6, P.grid, (i) => i % 10 === 5);
  rejilla(c, r, 2.6, P.gridMajor, (i) => i % 10 === 0, 1.4);
};

const polar: Pinta = (c, [x, y, w, h], P) => {
  const [cx, cy] = [x + w / 2, y + h / 2];
  c.lineWidth = 1;
  for (let r = 26; r < Math.max(w, h); r += 26) {
    c.strokeStyle = r % 130 ? P.grid : P.gridMajor;
    c.beginPath();
    c.arc(cx, cy, r, 0, 2 * Math.PI);
    c.stroke();
  }
  for (let g = 0; g < 360; g += 15) {
    const t = (g * Math.PI) / 180;
    linea(c, cx, cy, cx + w * Math.cos(t), cy + w * Math.sin(t), { color: g % 90 ? P.grid : P.gridMajor, w: 1 });
  }
};

/** The papers of the ribbon's quick backgrounds, in its order. */
export const FONDOS: readonly (readonly [nombre: string, pinta: Pinta])[] = [
  ['Liso', () => {}],
  ['Cuadriculado', (c, r, P) => cuadricula(c, r, P, 13)],
  ['Rayado', rayado],
  ['Puntos', puntos],
  ['Isométrico', isometrico],
  ['Milimetrado', milimetrado],
  [
    'Ingeniería',
    (c, r, P) => {
      cuadricula(c, r, P, 13);
      rayas(c, r, 65, 0, { color: P.gridMajor, w: 1.8 });
    },
  ],
  ['Polar', polar],
];

/** A paper background inside a rectangle. */
export function fondoPapel(c: Lienzo, r: Caja, tipo: number, P: Paleta = A, a = 1): void {
  con(c, a, () =>
    recorte(c, r, () => {
      c.fillStyle = P.paper;
      c.fillRect(...r);
      FONDOS[tipo]?.[1](c, r, P);
    }),
  );
}
