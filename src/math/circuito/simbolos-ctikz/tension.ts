/*
 * Places the + and − of a voltage and its name beside a part, and draws them. geoTension starts
 * from the usual distance to the axis and passes it through two checks, first against the symbol
 * and then against the part's label; each can only push the marks outwards. All of this is in grid
 * units, and tension turns the result into pixels. A part without a frame or symbol gives null,
 * and then an empty string.
 */
import type { MarcaTension, P2 } from '../comun/tipos';
import { colorDe, tonoDe } from './anotaciones';
import { type CuerpoPieza, cuerpoDe, type PiezaDibujada } from './cuerpos';
import { geometria, type MarcoPieza } from './marco';
import { LETRA, MEDIDAS, SIGNO_FUERA } from './medidas';
import { anclaDe, cajaDe, type OpcionesTexto, posRotulo, textoDe } from './pieza';
import { marca, type OpcionesDibujo, opcionesDe, type SitioTexto, signoSvg, textoEn } from './svg';
import { anchoTexto, textoSvg } from './texto';

export interface GeoTension {
  mas: P2;
  menos: P2;
  /** Half of a sign. */
  s: number;
  texto: SitioTexto;
  nombre: string;
  lado: 1 | -1;
  /** From the axis, as long as nothing is in the way. */
  v0: number;
  /** From the middle to a sign. */
  du: number;
  horizontal: boolean;
}

type Opciones = OpcionesTexto;

const S = SIGNO_FUERA;

/** Far enough for the signs that the symbol itself carries, and for a symbol that reaches them. */
function trasElCuerpo({ prims, ancho, fuera }: CuerpoPieza, lado: 1 | -1, du: number, h: number): number {
  // Signs on the axis or on the other side don't count. One on this side does when it overlaps
  // ours along the part, with 0.1 to spare; both of ours stand at du from the middle, hence the
  // absolute values.
  const signos = prims.flatMap((pr) =>
    pr.t === 'sg' && pr.v * lado > 0 && Math.abs(Math.abs(pr.u) - du) < pr.s + S + 0.1
      ? [Math.abs(pr.v) + pr.s + S + 0.1]
      : [],
  );
  const cuerpo = ancho / 2 > du - S - 0.05 ? [fuera[lado > 0 ? 0 : 1] + S + 0.1] : [];
  return Math.max(h, ...signos, ...cuerpo);
}

/** Beyond the label of the part when that lies in the way. */
function trasElRotulo(
  p: PiezaDibujada,
  g: MarcoPieza,
  m: Pick<GeoTension, 'lado' | 'du'> & { hondo: number },
  h: number,
  opc: Opciones,
): number {
  const rotulo = textoDe(p, opc.valorTexto, opc);
  const sitio = rotulo ? posRotulo(p) : null;
  if (!sitio) return h;
  // The label in one line, measured with LETRA itself, so the pixel size of the letters doesn't
  // move the marks.
  const caja = cajaDe(sitio.x, sitio.y, sitio.ancla, sitio.vbase, anchoTexto(rotulo) * LETRA, 1.15 * LETRA);
  const esquinas = [0, 1].flatMap((i) =>
    [0, 1].map((j): P2 => [caja.x + i * caja.w - g.c[0], caja.y + j * caja.h - g.c[1]]),
  );
  // Seen along the part and outwards on the side of the marks, so the same test serves a part at
  // any angle.
  const us = esquinas.map(([x, y]) => x * g.d[0] + y * g.d[1]);
  const ws = esquinas.map(([x, y]) => (x * g.n[0] + y * g.n[1]) * m.lado);
  const alto = Math.max(...ws);
  const pisa =
    Math.min(...us) < m.du + S && Math.max(...us) > -m.du - S && Math.min(...ws) < h + m.hondo && alto > h - S;
  // A label wholly on the other side has no positive reach and changes nothing. With S 0.1, h 0.8
  // and a label reaching 1.1, the marks move to 1.35.
  return pisa && alto > 0 ? alto + S + 0.15 : h;
}

/** Where the + and − of a voltage and its name go, beside the part that has it. */
export function geoTension(u: Partial<MarcaTension>, p: PiezaDibujada, opc: Opciones = {}): GeoTension | null {
  const g = geometria(p);
  const cuerpo = cuerpoDe(p, g);
  if (!g || !cuerpo) return null;
  const nombre = (u.texto ?? '').trim();
  const lado = u.lado === -1 ? -1 : 1;
  const horizontal = Math.abs(g.d[0]) >= Math.abs(g.d[1]);
  const wT = anchoTexto(nombre) * LETRA;
  const { largo, fuera } = MEDIDAS.tension;
  // Beside a horizontal part the name sits between the signs, so a long one spreads them: half the
  // name, half a sign and a gap of 0.2.
  const du = Math.max(largo * g.rlen, horizontal && nombre ? wT / 2 + S + 0.2 : 0);
  const v0 = fuera * g.rlen;
  // How far the marks reach beyond h. Beside an upright part the name starts at h − S and runs
  // outwards, so it ends at h + wT − S.
  const hondo = horizontal ? Math.max(S, 0.6 * LETRA) : Math.max(S, wT - S);
  const h = trasElRotulo(p, g, { lado, du, hondo }, trasElCuerpo(cuerpo, lado, du, v0), opc);
  const [a, b] = [g.en(-du, lado * h), g.en(du, lado * h)];
  const [x, y] = g.en(0, lado * (horizontal ? h : h - S));
  const ancla = horizontal ? 'middle' : anclaDe(g.n[0] * lado, g.n[1] * lado).ancla;
  // The plus stands towards the part's first terminal unless the voltage is inverted.
  return {
    mas: u.invertida ? b : a,
    menos: u.invertida ? a : b,
    s: S,
    texto: { x, y, ancla, vbase: 'medio' },
    nombre,
    lado,
    v0,
    du,
    horizontal,
  };
}

export function tension(
  u: Partial<MarcaTension> & { tono?: unknown },
  p: PiezaDibujada,
  opc: OpcionesDibujo & Opciones = {},
): string {
  const geo = geoTension(u, p, opc);
  if (!geo) return '';
  const pluma = opcionesDe(opc);
  const color = colorDe(tonoDe(u, 'cian'));
  return marca(
    'g',
    { class: 'torv-cir-tension', 'data-tension': u.id, 'data-pieza': p.id },
    signoSvg(geo.mas, geo.s, '+', color, pluma) +
      signoSvg(geo.menos, geo.s, '-', color, pluma) +
      (geo.nombre ? textoEn(geo.texto, textoSvg(geo.nombre, pluma.letra), pluma.letra, color, pluma.paso) : ''),
  );
}
