import { escapaXml } from '../../../core/comun/texto';
import type { FlechaCorriente, Lazo, P2, TextoLibre } from '../comun/tipos';
import { cuerpoDe, type PiezaDibujada } from './cuerpos';
import { esLugar, geometria } from './marco';
import { ACENTO, G_CORR, G_LAZO, LETRA, LETRA_LAZO, MEDIDAS, PT, SEP, TINTA } from './medidas';
import { anclaDe } from './pieza';
import { linea, marca, type OpcionesDibujo, opcionesDe, type Pluma, puntos, type SitioTexto, textoEn } from './svg';
import { esUnidad, textoSvg } from './texto';

export type Tono = 'cian' | 'tinta';

/** Files may give any note a colour. */
type ConTono<T> = Partial<T> & { tono?: unknown };

export const tonoDe = (x: { tono?: unknown }, propio: Tono): Tono =>
  x.tono === 'cian' || x.tono === 'tinta' ? x.tono : propio;
export const colorDe = (tono: Tono): string => (tono === 'cian' ? ACENTO : TINTA);

/** The tip of an arrow whose line is so many points thick, in grid units. */
const puntaLatex = (grosorPt: number): { largo: number; medio: number } => ({
  largo: (3 + 3.2 * grosorPt) * PT,
  medio: (1.1 + 1.2 * grosorPt) * PT,
});

const mas = (p: P2, d: P2, k: number): P2 => [p[0] + k * d[0], p[1] + k * d[1]];

function punta(fin: P2, d: P2, grosorPt: number, largo: number, color: string, paso: number): string {
  const base = mas(fin, d, -largo);
  const traves: P2 = [d[1], -d[0]];
  const { medio } = puntaLatex(grosorPt);
  return marca('polygon', {
    points: puntos([fin, mas(base, traves, medio), mas(base, traves, -medio)], paso),
    fill: color,
    stroke: color,
    'stroke-width': 0.5 * grosorPt * PT * paso,
    'stroke-linejoin': 'miter',
  });
}

function flechaSvg(ini: P2, fin: P2, grosorPt: number, color: string, { paso, grosor }: Pluma): string {
  const L = Math.hypot(fin[0] - ini[0], fin[1] - ini[1]);
  const d: P2 = [(fin[0] - ini[0]) / L, (fin[1] - ini[1]) / L];
  const largo = Math.min(puntaLatex(grosorPt).largo, 0.9 * L);
  return (
    linea([ini, mas(fin, d, -largo)], color, grosorPt * PT * paso * grosor, paso) +
    punta(fin, d, grosorPt, largo, color, paso)
  );
}

const rotulo = (sitio: SitioTexto, texto: string, color: string, { paso, letra }: Pluma): string =>
  texto ? textoEn(sitio, textoSvg(texto, letra), letra, color, paso) : '';

export interface GeoFlecha {
  ini: P2;
  fin: P2;
  texto: SitioTexto;
  lado: 1 | -1;
  dist: number;
}

/** The arrow of a part's current, on the side without its label. */
export function geoFlecha(p: PiezaDibujada, { sentido }: { sentido?: number } = {}): GeoFlecha | null {
  const g = geometria(p);
  const cuerpo = cuerpoDe(p, g);
  if (!g || !cuerpo) return null;
  const lado = p.lado === -1 ? 1 : -1;
  const dist = (lado > 0 ? cuerpo.fuera[0] : cuerpo.fuera[1]) + 0.3;
  const media = Math.min(1.7, Math.max(0.8, 0.6 * g.rlen)) / 2;
  const [ini, fin] = [g.en(-media, lado * dist), g.en(media, lado * dist)];
  const [x, y] = g.en(0, lado * (dist + SEP));
  const [nx, ny] = [g.n[0] * lado, g.n[1] * lado];
  const derecho = Math.abs(ny) >= Math.abs(nx) ? anclaDe(0, Math.sign(ny)) : anclaDe(Math.sign(nx), 0);
  return {
    ini: sentido === -1 ? fin : ini,
    fin: sentido === -1 ? ini : fin,
    texto: { x, y, ...derecho },
    lado,
    dist,
  };
}

export function flechaCorriente(
  p: PiezaDibujada,
  opc: OpcionesDibujo & { sentido?: number; texto?: string } = {},
): string {
  const geo = geoFlecha(p, opc);
  if (!geo) return '';
  const pluma = opcionesDe(opc);
  return marca(
    'g',
    { class: 'torv-cir-corriente', 'data-pieza': p.id },
    flechaSvg(geo.ini, geo.fin, G_CORR / PT, ACENTO, pluma) + rotulo(geo.texto, opc.texto ?? '', ACENTO, pluma),
  );
}

export type DirNodo = 'arriba' | 'abajo' | 'izquierda' | 'derecha';

const HACIA: Readonly<Record<DirNodo, P2>> = { arriba: [0, -1], abajo: [0, 1], izquierda: [-1, 0], derecha: [1, 0] };

/** The place of a node's name beside its point. */
export function geoNodo(q: P2, dir?: unknown): SitioTexto | null {
  if (!esLugar(q)) return null;
  const hacia = (typeof dir === 'string' && Object.hasOwn(HACIA, dir) && HACIA[dir as DirNodo]) || HACIA.arriba;
  const [x, y] = mas(q, hacia, SEP);
  return { x, y, ...anclaDe(...hacia) };
}

export function etiquetaNodo(q: P2, texto: string, opc: OpcionesDibujo & { dir?: unknown } = {}): string {
  const sitio = geoNodo(q, opc.dir);
  if (!sitio || !texto) return '';
  return marca('g', { class: 'torv-cir-nodo' }, rotulo(sitio, texto, ACENTO, opcionesDe(opc)));
}

export interface GeoCorriente {
  ini: P2;
  fin: P2;
  L: number;
  d: P2;
  n: P2;
  lado: 1 | -1;
  medio: P2;
  texto: SitioTexto;
}

export function geoCorriente({ a, b, lado: suyo }: Partial<FlechaCorriente>): GeoCorriente | null {
  const g = esLugar(a) && esLugar(b) ? geometria({ a, b }) : null;
  if (!g) return null;
  const lado = suyo === -1 ? -1 : 1;
  const fuera: P2 = [g.n[0] * lado, g.n[1] * lado];
  const [x, y] = mas(g.c, fuera, SEP);
  return { ini: a!, fin: b!, L: g.L, d: g.d, n: g.n, lado, medio: g.c, texto: { x, y, ...anclaDe(...fuera) } };
}

export function corriente(c: ConTono<FlechaCorriente>, opc?: OpcionesDibujo): string {
  const geo = geoCorriente(c);
  if (!geo) return '';
  const [pluma, color] = [opcionesDe(opc), colorDe(tonoDe(c, 'cian'))];
  return marca(
    'g',
    { class: 'torv-cir-corr', 'data-corriente': c.id },
    flechaSvg(geo.ini, geo.fin, 1, color, pluma) + rotulo(geo.texto, c.texto ?? '', color, pluma),
  );
}

export interface GeoLazo {
  c: P2;
  r: number;
  sentido: 'horario' | 'antihorario';
  /** Angles in degrees, as on paper. */
  desde: number;
  hasta: number;
  ini: P2;
  /** The tip. */
  punto: P2;
  /** Where it points. */
  dir: P2;
}

const RAD = Math.PI / 180;

export function geoLazo({ c, r, sentido: suyo }: Partial<Lazo>): GeoLazo | null {
  if (!esLugar(c)) return null;
  const radio = typeof r === 'number' && r > 0 ? Math.min(20, Math.max(0.3, r)) : MEDIDAS.lazo.radio;
  const sentido = suyo === 'antihorario' ? suyo : 'horario';
  const [desde, hasta] = MEDIDAS.lazo[sentido];
  const en = (grados: number): P2 => [c[0] + radio * Math.cos(grados * RAD), c[1] - radio * Math.sin(grados * RAD)];
  const s = sentido === 'horario' ? 1 : -1;
  const dir: P2 = [s * Math.sin(hasta * RAD), s * Math.cos(hasta * RAD)];
  return { c, r: radio, sentido, desde, hasta, ini: en(desde), punto: en(hasta), dir };
}

export function lazo(m: ConTono<Lazo>, opc?: OpcionesDibujo): string {
  const geo = geoLazo(m);
  if (!geo) return '';
  const pluma = opcionesDe(opc);
  const { paso, grosor, letra } = pluma;
  const color = colorDe(tonoDe(m, 'cian'));
  const { largo } = puntaLatex(G_LAZO / PT);
  const giro = largo / geo.r / RAD;
  const horario = geo.sentido === 'horario';
  const fin = (geo.hasta + (horario ? giro : -giro)) * RAD;
  const base: P2 = [geo.c[0] + geo.r * Math.cos(fin), geo.c[1] - geo.r * Math.sin(fin)];
  const r = (geo.r * paso).toFixed(2);
  const grande = Math.abs(geo.hasta - geo.desde) - giro > 180 ? 1 : 0;
  const nombre = { x: geo.c[0], y: geo.c[1], ancla: 'middle', vbase: 'medio' } as const;
  const tam = (LETRA_LAZO / LETRA) * letra;
  return marca(
    'g',
    { class: 'torv-cir-lazo', 'data-lazo': m.id },
    marca('path', {
      d: `M${puntos([geo.ini], paso)}A${r},${r} 0 ${grande} ${horario ? 1 : 0} ${puntos([base], paso)}`,
      fill: 'none',
      stroke: color,
      'stroke-width': G_LAZO * paso * grosor,
    }) +
      punta(geo.punto, geo.dir, G_LAZO / PT, largo, color, paso) +
      (m.texto
        ? textoEn(nombre, textoSvg(m.texto, tam, { recta: true }), tam, color, paso, { 'font-weight': 'bold' })
        : ''),
  );
}

export const geoTexto = ({ p, texto: t }: Partial<TextoLibre>): SitioTexto | null =>
  esLugar(p) && t?.trim() ? { x: p[0], y: p[1], ancla: 'middle', vbase: 'medio' } : null;

/** Ordinary words stay as they are; what looks like a name or a value is written as in a label. */
const esPalabra = (trozo: string): boolean =>
  /\p{L}{2}/u.test(trozo) ? !/[_^=∠Ω\d]/.test(trozo) && !esUnidad(trozo) : /^[aeouy,;:.!?¿¡%&]$/i.test(trozo);

export interface TrozoLibre {
  texto: string;
  rotulo: boolean;
}

/** A text in words and in labels, which go on over their blanks: «con R_1 = 2 kΩ» has one label. */
export function trozosLibres(texto: string): TrozoLibre[] {
  const partes = texto.split(/(\s+)/);
  const rotulos = partes.map((p) => !!p.trim() && !esPalabra(p));
  const trozos: TrozoLibre[] = [];
  for (const [k, parte] of partes.entries()) {
    const rotulo = rotulos[k]! || (rotulos[k - 1] === true && rotulos[k + 1] === true);
    const ultimo = trozos.at(-1);
    if (ultimo?.rotulo === rotulo) ultimo.texto += parte;
    else trozos.push({ texto: parte, rotulo });
  }
  return trozos;
}

const textoLibreSvg = (texto: string, letra: number): string =>
  trozosLibres(texto)
    .map((t) => (t.rotulo ? textoSvg(t.texto, letra) : escapaXml(t.texto)))
    .join('');

export function texto(t: ConTono<TextoLibre>, opc?: OpcionesDibujo): string {
  const sitio = geoTexto(t);
  if (!sitio) return '';
  const { paso, letra } = opcionesDe(opc);
  const contenido = textoLibreSvg(t.texto!.trim(), letra);
  return marca(
    'g',
    { class: 'torv-cir-texto', 'data-texto': t.id },
    textoEn(sitio, contenido, letra, colorDe(tonoDe(t, 'tinta')), paso),
  );
}
