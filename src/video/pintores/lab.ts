import { F } from '../kit/escenario';
import { box, linea, recorte, rr } from '../kit/formas';
import { anchoFormula, formula } from '../kit/formula';
import { icono } from '../kit/iconos';
import { A, type Paleta } from '../kit/paletas';
import { anchoChip, chipRes } from '../kit/piezas';
import { con } from '../kit/pincel';
import { ancho, txt } from '../kit/texto';
import type { Pieza } from '../kit/tipos';
import type { Caja, Lienzo, Zonas } from '../tipos';

export interface OpcionesLab {
  P?: Paleta;
  a?: number;
  icono?: string;
  titulo?: string;
  pestanas?: readonly string[];
  activa?: string;
  info?: string;
  campos?: readonly (readonly [rotulo: string, valor: string | number, marcado?: boolean])[];
  /** Which result is framed. */
  marcaRes?: number;
  resultados?: readonly (readonly [rotulo: string, valor: string | readonly Pieza[], marcado?: boolean, a?: number])[];
  pasos?: readonly { pz: readonly Pieza[]; nota?: string; a?: number }[];
  pasosH?: number;
  dibujo?: (c: Lienzo, r: Caja, P: Paleta, z: ZonasLab) => void;
  /** False leaves out the buttons on the drawing. */
  deco?: boolean;
  /** What stands under the drawing; false gives its room to the drawing. */
  pista?: string | false;
}

export interface ZonasLab {
  cabecera?: Caja;
  tabs?: Caja;
  info?: Caja;
  plano?: Caja;
  ampliar?: Caja;
  encuadrar?: Caja;
  pasos?: Caja;
  pestana: Zonas;
  campo: Caja[];
  resultado: Caja[];
  paso: Caja[];
}

const PISTA = 'arrastra: mover · clic + rueda: zoom · regla o botones: escala de un eje · dos dedos: …';

/** Things from left to right; one that does not fit begins a new row. Answers each one's place, and the last row's. */
function enRenglones(
  anchos: readonly number[],
  x: number,
  y: number,
  fin: number,
  entre: number,
  alto: number,
): [[number, number][], number] {
  let [cx, cy] = [x, y];
  const sitios = anchos.map((w): [number, number] => {
    if (cx > x && cx + w > fin) {
      cx = x;
      cy += alto;
    }
    const sitio: [number, number] = [cx, cy];
    cx += w + entre;
    return sitio;
  });
  return [sitios, cy];
}

/** A laboratory's card with all that the sheet shows of it. */
export function lab(c: Lienzo, x: number, y: number, w: number, h: number, o: OpcionesLab = {}): ZonasLab {
  const z: ZonasLab = { pestana: {}, campo: [], resultado: [], paso: [] };
  const P = o.P ?? A;
  con(c, o.a, () => {
    box(c, x, y, w, h, { r: 8, fill: P.surface, sombra: 8, sombraColor: 'rgba(20,30,45,.14)' });
    c.save();
    rr(c, x, y, w, h, 8);
    c.clip();
    const titulo = o.titulo ?? 'Laboratorio';
    box(c, x + 10, y + 9, 20, 20, { r: 5, fill: P.accentSoft });
    icono(c, o.icono ?? 'fa-solid fa-flask', x + 20, y + 19, 11, P.accent);
    txt(c, titulo, x + 38, y + 19.5, { size: 12.5, w: 600, color: P.ink, max: w - 50 });
    z.cabecera = [x + 6, y + 6, Math.min(w - 12, ancho(c, titulo, 12.5, 600) + 40), 26];

    let cy = pestanas(c, x, y, w, o, P, z);
    if (o.info) {
      z.info = [x + 10, cy - 2, w - 20, 16];
      icono(c, 'fa-solid fa-circle-info', x + 18, cy + 6, 9, P.accent);
      txt(c, o.info, x + 28, cy + 6.5, { size: 9.5, w: 400, color: P.ink2, max: w - 40 });
      cy += 19;
    }
    if (o.campos?.length) cy = campos(c, x, cy, w, o.campos, P, z) + 36;
    if (o.resultados?.length) {
      const anchos = o.resultados.map(([etq, val]) => anchoChip(c, etq, val));
      const [sitios, ultima] = enRenglones(anchos, x + 12, cy, x + w - 8, 6, 31);
      for (const [i, [etq, val, marca, a]] of o.resultados.entries()) {
        z.resultado.push(chipRes(c, etq, val, ...sitios[i]!, { P, marca: marca ?? i === o.marcaRes, a }));
      }
      cy = ultima + 34;
    }
    const alPie = o.pasos ? (o.pasosH ?? 84) : 0;
    const plano: Caja = [x + 10, cy, w - 20, y + h - cy - (o.pista === false ? 9 : 25) - alPie];
    if (plano[3] > 24) {
      dibujo(c, plano, o, P, z);
      const pie = plano[1] + plano[3];
      if (o.pista !== false)
        txt(c, o.pista ?? PISTA, x + 14, pie + 9, { size: 7.5, w: 400, font: F.mono, color: P.ink3, max: w - 28 });
      if (o.pasos) pasos(c, [x + 10, y + h - alPie - 6, w - 20, alPie - 4], o.pasos, P, z);
    }
    c.restore();
    box(c, x, y, w, h, { r: 8, stroke: P.line, lw: 1 });
  });
  return z;
}

function pestanas(c: Lienzo, x: number, y: number, w: number, o: OpcionesLab, P: Paleta, z: ZonasLab): number {
  const nombres = o.pestanas ?? [];
  const anchos = nombres.map((nombre) => ancho(c, nombre, 10.5, 500) + 14);
  const [sitios, ultima] = enRenglones(anchos, x + 14, y + 40, x + w - 10, 2, 21);
  for (const [i, nombre] of nombres.entries()) {
    const [tx, ty] = sitios[i]!;
    const activa = nombre === o.activa;
    z.pestana[nombre] = [tx, ty, anchos[i]!, 20];
    txt(c, nombre, tx + 7, ty + 9, { size: 10.5, w: activa ? 600 : 500, color: activa ? P.accent : P.ink2 });
    if (activa) box(c, tx + 3, ty + 18, anchos[i]! - 6, 2, { r: 1, fill: P.accent });
  }
  z.tabs = [x + 10, y + 38, w - 20, ultima + 22 - (y + 38)];
  linea(c, x + 10, ultima + 21, x + w - 10, ultima + 21, { color: P.lineSoft, w: 1, cap: 'butt' });
  return ultima + 29;
}

function campos(
  c: Lienzo,
  x: number,
  y: number,
  w: number,
  lista: NonNullable<OpcionesLab['campos']>,
  P: Paleta,
  z: ZonasLab,
): number {
  const mono = { size: 10, w: 400, font: F.mono };
  const cajas = lista.map(([, valor]) => Math.max(44, ancho(c, valor, 10, 400, F.mono) + 16));
  const anchos = lista.map(([rot], i) => Math.max(cajas[i]!, ancho(c, rot, 8.5, 500)));
  const [sitios, ultima] = enRenglones(anchos, x + 12, y, x + w - 10, 10, 33);
  for (const [i, [rot, valor, marcado]] of lista.entries()) {
    const [cx, cy] = sitios[i]!;
    txt(c, rot, cx, cy + 4, { size: 8.5, w: 500, color: P.ink2 });
    box(c, cx, cy + 10, cajas[i]!, 19, {
      r: 4,
      fill: P.surface,
      stroke: marcado ? P.accent : P.line,
      lw: marcado ? 1.6 : 1,
    });
    txt(c, valor, cx + 7, cy + 20, { ...mono, color: P.ink, max: cajas[i]! - 10 });
    z.campo.push([cx - 2, cy - 4, anchos[i]! + 4, 35]);
  }
  return ultima;
}

function dibujo(c: Lienzo, plano: Caja, o: OpcionesLab, P: Paleta, z: ZonasLab): void {
  const [x, y, w] = plano;
  z.plano = plano;
  box(c, ...plano, { r: 5, fill: P.paper, stroke: P.lineSoft, lw: 1 });
  recorte(c, plano, () => o.dibujo?.(c, plano, P, z));
  if (o.deco === false) return;
  const pieza = { r: 3.5, fill: P.surface, stroke: P.line, lw: 0.8 };
  z.ampliar = [x + 5, y + 5, 17, 17];
  z.encuadrar = [x + 25, y + 5, 17, 17];
  box(c, ...z.ampliar, pieza);
  icono(c, 'fa-solid fa-expand', x + 13.5, y + 13.5, 8.5, P.ink2);
  box(c, ...z.encuadrar, pieza);
  icono(c, 'fa-solid fa-crosshairs', x + 33.5, y + 13.5, 8.5, P.ink2);
  const vx = x + w - 61;
  box(c, vx, y + 5, 56, 17, pieza);
  icono(c, 'fa-solid fa-grip-vertical', vx + 8, y + 13.5, 7, P.ink3);
  txt(c, 'VISTA', vx + 15, y + 14, { size: 7.5, w: 600, color: P.ink2 });
  icono(c, 'fa-solid fa-chevron-down', vx + 47, y + 13.5, 7, P.ink3);
}

function pasos(c: Lienzo, r: Caja, lista: NonNullable<OpcionesLab['pasos']>, P: Paleta, z: ZonasLab): void {
  const [x, y, w] = r;
  z.pasos = r;
  box(c, ...r, { r: 5, fill: P.chassis, stroke: P.lineSoft, lw: 1 });
  txt(c, 'PASO A PASO', x + 10, y + 10, { size: 8, w: 600, color: P.ink3 });
  for (const [i, { pz, nota, a }] of lista.entries()) {
    const base = y + 31 + 21 * i;
    z.paso.push([x + 4, base - 15, w - 8, 20]);
    con(c, a, () => {
      box(c, x + 8, base - 11, 14, 14, { r: 7, fill: P.accentSoft });
      txt(c, i + 1, x + 15, base - 3.5, { size: 8, w: 600, color: P.accent, align: 'center' });
      formula(c, pz, x + 28, base, { tam: 11, color: P.ink });
      if (!nota) return;
      const largo = anchoFormula(c, pz, 11);
      const letra = { size: 8.5, w: 400, style: 'italic', color: P.ink3 };
      txt(c, nota, x + 38 + largo, base - 3.5, { ...letra, max: Math.max(20, w - 50 - largo) });
    });
  }
}

/** The same card at another scale: its places are answered as they stand on the frame. */
export function card(
  c: Lienzo,
  x: number,
  y: number,
  s: number,
  w: number,
  h: number,
  o: OpcionesLab = {},
): ZonasLab & { m(r?: Caja): Caja } {
  const m = (r?: Caja): Caja => (r ? [x + r[0] * s, y + r[1] * s, r[2] * s, r[3] * s] : [x, y, 0, 0]);
  c.save();
  c.translate(x, y);
  c.scale(s, s);
  const z = lab(c, 0, 0, w, h, o);
  c.restore();
  return {
    m,
    cabecera: m(z.cabecera),
    tabs: m(z.tabs),
    info: m(z.info),
    plano: m(z.plano),
    ampliar: m(z.ampliar),
    encuadrar: m(z.encuadrar),
    pasos: m(z.pasos),
    pestana: Object.fromEntries(Object.entries(z.pestana).map(([nombre, r]) => [nombre, m(r)])),
    campo: z.campo.map(m),
    resultado: z.resultado.map(m),
    paso: z.paso.map(m),
  };
}
