import type { AlgunTrazo } from '../../../core/ajenos';
import { conDedo, svg } from '../../../kits/dom';
import type { P2 } from '../../../kits/plano/tipos';
import { type Asa, conocido, esquinas, posAsas } from '../../../math/dibujo/trazos';
import { deVarios, esGrupo } from '../ediciones';
import { n2 } from '../pinta/camino';
import type { DibujoRegion } from '../region';
import { zoom } from '../tipos';
import * as i from './iconos';

type Boton = 'mover' | 'espejo-h' | 'espejo-v' | 'agrupar' | 'desagrupar';
export type NombreAsa = Asa | 'girar' | Boton;

/** Sizes in screen pixels; `k` makes paper units of them. */
interface Talla {
  k: number;
  zona: number;
  lado: number;
  paso: number;
}

const talla = (): Talla => ({
  k: 1 / Math.max(0.2, zoom()),
  ...(conDedo() ? { zona: 20, lado: 11, paso: 44 } : { zona: 11, lado: 9, paso: 30 }),
});

const poligono = (pts: P2[], clase: string, ancho: number, raya: string): SVGElement =>
  svg('polygon', {
    class: clase,
    points: pts.map(([x, y]) => `${n2(x)},${n2(y)}`).join(' '),
    'stroke-width': ancho,
    'stroke-dasharray': raya,
  });

function asa(
  nombre: NombreAsa,
  clase: string,
  titulo: string,
  [x, y]: P2,
  t: Talla,
  ...dibujo: SVGElement[]
): SVGElement {
  const zona = svg('circle', { class: 'torv-dib-asa-zona', cx: x, cy: y, r: t.zona * t.k });
  return svg(
    'g',
    { class: `torv-dib-asa ${clase}`, dataset: { asa: nombre } },
    svg('title', null, titulo),
    zona,
    dibujo,
  );
}

const icono = (d: string, ancho: number, resto: Record<string, string> = {}): SVGElement =>
  svg('path', { class: 'torv-dib-asa-icono', d, 'stroke-width': ancho, ...resto });

const ESCALAN: readonly Asa[] = ['nw', 'ne', 'se', 'sw', 'n', 'e', 's', 'w'];

function deEscala(nombre: Asa, p: P2, t: Talla): SVGElement {
  const lado = t.lado * t.k;
  const titulo = nombre.length === 2 ? 'Escalar (Mayús: sin deformar)' : 'Estirar';
  const cuadro = { x: p[0] - lado / 2, y: p[1] - lado / 2, width: lado, height: lado, rx: 2 * t.k };
  const forma = svg('rect', { class: 'torv-dib-asa-cuadro', ...cuadro, 'stroke-width': 1.5 * t.k });
  return asa(nombre, `is-escala is-${nombre}`, titulo, p, t, forma);
}

/** Outside the side that is seen on top; on the right where the bar of the region would cover it. */
function deGiro(pos: Record<Asa | 'c', P2>, t: Talla): SVGElement[] {
  const fuera = (lado: P2): P2 => {
    const [dx, dy] = [lado[0] - pos.c[0], lado[1] - pos.c[1]];
    const largo = Math.hypot(dx, dy) || 1;
    return [lado[0] + (dx / largo) * 28 * t.k, lado[1] + (dy / largo) * 28 * t.k];
  };
  let lado = pos.n[1] <= pos.s[1] ? pos.n : pos.s;
  if (fuera(lado)[1] < 0) lado = pos.e[0] >= pos.w[0] ? pos.e : pos.w;
  const p = fuera(lado);
  const tallo = { x1: lado[0], y1: lado[1], x2: p[0], y2: p[1], 'stroke-width': 1.2 * t.k };
  const r = t.lado * t.k;
  return [
    svg('line', { class: 'torv-dib-asa-tallo', ...tallo }),
    asa(
      'girar',
      'is-girar',
      'Girar (Mayús: de 15° en 15°)',
      p,
      t,
      svg('circle', { class: 'torv-dib-asa-giro', cx: p[0], cy: p[1], r: 0.75 * r, 'stroke-width': 1.5 * t.k }),
      icono(i.iconoGiro(...p, 0.42 * r), 1.3 * t.k),
    ),
  ];
}

const BOTONES: readonly [nombre: Boton, titulo: string, icono: i.Icono][] = [
  ['mover', 'Mover (o arrastra la figura)', i.iconoMover],
  ['espejo-h', 'Reflejar ↔ (tecla H)', i.iconoEspejoH],
  ['espejo-v', 'Reflejar ↕ (tecla V)', i.iconoEspejoV],
  ['agrupar', 'Agrupar (Ctrl+G)', i.iconoAgrupar],
  ['desagrupar', 'Desagrupar (Ctrl+Mayús+G)', i.iconoDesagrupar],
];

/** A row of round buttons, upright below whatever is chosen. */
function botones(r: DibujoRegion, marco: P2[], t: Talla): SVGElement[] {
  const hay = BOTONES.filter(([nombre]) => {
    if (nombre === 'agrupar') return r.multi.length > 0;
    return nombre !== 'desagrupar' || esGrupo(r.trazos[r.sel]);
  });
  const xs = marco.map((p) => p[0]);
  const medio = (Math.min(...xs) + Math.max(...xs)) / 2;
  const y = Math.max(...marco.map((p) => p[1])) + 26 * t.k;
  const radio = t.lado * t.k;
  return hay.map(([nombre, titulo, dibuja], n) => {
    const p: P2 = [medio + (n - (hay.length - 1) / 2) * t.paso * t.k, y];
    const anillo = nombre === 'agrupar';
    return asa(
      nombre,
      `is-boton is-${nombre}`,
      titulo,
      p,
      t,
      svg('circle', { class: 'torv-dib-asa-boton', cx: p[0], cy: p[1], r: 1.1 * radio, 'stroke-width': 1.3 * t.k }),
      icono(dibuja(...p, 0.62 * radio), (anillo ? 0.6 : 1.3) * t.k, anillo ? { 'fill-rule': 'evenodd' } : {}),
    );
  });
}

/** What the handles hold: the chosen stroke, or the chosen ones as one. */
function enMano(r: DibujoRegion): AlgunTrazo | null {
  const elegidos = r.elegidos();
  return elegidos.length > 1 ? deVarios(r, elegidos) : (r.trazos[r.sel] ?? null);
}

const entre = (a: P2, b: P2): number => Math.hypot(a[0] - b[0], a[1] - b[1]);

/** A straight line along its frame cannot be stretched across: it would only move. */
const PLANA = 1.5;

/**
 * A side has a handle of its own where that stands on it, with room between the corners' handles, `en`. Beside a low shape,
 * which is made higher there, it may stand a little further out.
 */
function cabe(o: AlgunTrazo, en: Record<Asa, P2>, lado: Asa, t: Talla): boolean {
  const pos = posAsas(o)!;
  const [a, b]: [Asa, Asa] = lado === 'n' || lado === 's' ? ['ne', 'sw'] : ['sw', 'ne'];
  const fuera = entre(en[lado], pos[lado]);
  const { nw, [a]: otra } = fuera < 1 ? en : pos;
  const cerca = fuera < ('relleno' in o ? (LIBRE / 2) * t.k : 1);
  return cerca && entre(nw, otra) >= 3.5 * t.lado * t.k && entre(pos.nw, pos[b]) >= PLANA;
}

/** Between the press zones of a small figure's handles. */
const LIBRE = 12;

/**
 * Where the handles of a figure stand: on its frame, or further out round one that their press zones would cover, such as a
 * label of one letter. Else nobody could take hold of it to move it.
 */
export function sitios(t: AlgunTrazo | null): Record<Asa | 'c', P2> | null {
  const pos = conocido(t) ? posAsas(t) : null;
  if (!pos) return null;
  const { k, zona } = talla();
  const medio = ((2 * zona + LIBRE) * k) / 2;
  const [ex, ey] = [pos.e[0] - pos.c[0], pos.e[1] - pos.c[1]];
  const [sx, sy] = [pos.s[0] - pos.c[0], pos.s[1] - pos.c[1]];
  const [ancho, alto] = [Math.hypot(ex, ey), Math.hypot(sx, sy)];
  if (Math.min(ancho, alto) >= medio || ancho + alto === 0) return pos;
  // a flat one has one direction, and the other across it
  const [ux, uy] = ancho > 0 ? [ex / ancho, ey / ancho] : [sy / alto, -sx / alto];
  const [vx, vy] = alto > 0 ? [sx / alto, sy / alto] : [-uy, ux];
  const fuera = (asa: Asa): P2 => {
    const i = Math.max(0, medio - ancho) * (Number(asa.includes('e')) - Number(asa.includes('w')));
    const j = Math.max(0, medio - alto) * (Number(asa.includes('s')) - Number(asa.includes('n')));
    return [pos[asa][0] + i * ux + j * vx, pos[asa][1] + i * uy + j * vy];
  };
  return { ...pos, ...(Object.fromEntries(ESCALAN.map((asa) => [asa, fuera(asa)])) as Record<Asa, P2>) };
}

/** How far outside its corner or side a handle stands. */
export function separa(t: AlgunTrazo, asa: Asa): P2 {
  const [en, de] = [sitios(t)?.[asa], posAsas(t)?.[asa]];
  return en && de ? [en[0] - de[0], en[1] - de[1]] : [0, 0];
}

/** Draws the handles of what is chosen. Stretched to one side, those of several that are turned would be sheared. False when there are none. */
export function pintaAsas(r: DibujoRegion): boolean {
  const objeto = r.selected && !r.locked ? enMano(r) : null;
  const pos = sitios(objeto);
  if (!pos) {
    r.svgAsas.replaceChildren();
    return false;
  }
  const t = talla();
  const varias = r.multi.length > 0;
  const marco = [pos.nw, pos.ne, pos.se, pos.sw];
  const miembros = r.multi.flatMap((k) => {
    const suyas = esquinas(r.trazos[k]!);
    return suyas ? [poligono(suyas, 'torv-dib-asa-marco is-miembro', t.k, `${2 * t.k} ${2 * t.k}`)] : [];
  });
  r.svgAsas.replaceChildren(
    ...miembros,
    poligono(marco, 'torv-dib-asa-marco', 1.2 * t.k, `${5 * t.k} ${3 * t.k}`),
    ...botones(r, marco, t),
    ...deGiro(pos, t),
    ...ESCALAN.filter((a) => a.length === 2 || (!varias && cabe(objeto!, pos, a, t))).map((a) =>
      deEscala(a, pos[a], t),
    ),
  );
  return true;
}
