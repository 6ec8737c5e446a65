import { esTipoPieza, fichaDe } from '../../../datos/piezas-circuito';
import { BIBLIOTECA } from '../../../math/circuito/simbolos-ctikz/biblioteca';
import { box, linea, recorte, rr, trazo } from '../../kit/formas';
import { icono } from '../../kit/iconos';
import { A } from '../../kit/paletas';
import { type ArticuloMenu, menuApp } from '../../kit/piezas';
import { con } from '../../kit/pincel';
import { ancho, parrafo, txt } from '../../kit/texto';
import type { Caja, Lienzo, Zonas } from '../../tipos';
import { mini, type TipoMini, tierra } from './piezas';

type Familia = readonly [titulo: string, items: readonly (readonly [tipo: TipoMini, rotulo: string])[]];
/** What the palette offers: the program's own list, and what its drawings are marked with. */
const FAMILIAS: readonly Familia[] = [
  ...BIBLIOTECA.map(({ familia, piezas }): Familia => {
    return [familia, piezas.filter(esTipoPieza).map((tipo) => [tipo, fichaDe(tipo).corto])];
  }).filter(([, items]) => items.length),
  [
    'Referencias y anotaciones',
    [
      ['tierra', 'Tierra'],
      ['rotulo', 'Nodo'],
    ],
  ],
];

type Boton = readonly [clave: string, icono: string, rotulo?: string];
const HERRAMIENTAS: readonly Boton[] = [
  ['sel', 'fa-solid fa-arrow-pointer'],
  ['cable', ''],
  ['tierra', ''],
  ['borrar', 'fa-solid fa-eraser'],
];
const ORDENES: readonly Boton[] = [
  ['Plantillas', 'fa-solid fa-book-open'],
  ['Ecuaciones', 'fa-solid fa-superscript', 'Ecuaciones'],
  ['Resolver', 'fa-solid fa-square-root-variable', 'Resolver'],
];

export interface OpcionesCircuito {
  s?: number;
  a?: number;
  paleta?: boolean;
  /** The tool in the hand, and a button that is held; "modo" frames the choice of current. */
  herr?: string;
  marca?: string;
  modo?: 'CC' | 'CA';
  /** What stands in the box of the angular frequency, and whether somebody types there. */
  w?: string;
  wFoco?: boolean;
  pie?: readonly string[];
  sombra?: number;
  dibujo?: (c: Lienzo, r: Caja) => void;
}

/** The region of a circuit; answers its buttons and the palette's parts by their names, and its drawing as `lienzo`. */
export function circuito(c: Lienzo, [x, y, w, h]: Caja, o: OpcionesCircuito = {}): Zonas {
  const { s = 1, paleta = true } = o;
  const barra = 36 * s;
  const pie = o.pie ? 58 * s : 0;
  const lado = paleta ? 140 * s : 0;
  const lienzo: Caja = [x + lado, y + barra, w - lado, h - barra - pie];
  const z: Zonas = { lienzo, pie: [x, y + h - pie, w, pie], paleta: [x, y + barra, lado, lienzo[3]] };
  con(c, o.a, () => {
    const sombra = { sombra: o.sombra ?? 16, sombraColor: 'rgba(20,30,45,.3)' };
    box(c, x, y, w, h, { r: 3, fill: A.paper, ...sombra });
    c.save();
    rr(c, x, y, w, h, 3);
    c.clip();
    c.fillStyle = A.chassis;
    c.fillRect(x, y, w, barra);
    linea(c, x, y + barra, x + w, y + barra, { color: A.lineSoft, w: 1, cap: 'butt' });
    mandos(c, [x, y, w, barra], s, o, z);
    if (paleta) piezas(c, z.paleta!, s, z);

    const [lx, ly, lw, lh] = lienzo;
    recorte(c, lienzo, () => {
      c.globalAlpha *= 0.55;
      c.fillStyle = A.lineStrong;
      for (let px = 9 * s; px < lw; px += 17 * s) {
        for (let py = 9 * s; py < lh; py += 17 * s) c.fillRect(lx + px - 0.6, ly + py - 0.6, 1.2, 1.2);
      }
    });
    recorte(c, lienzo, () => o.dibujo?.(c, lienzo));
    if (o.pie) {
      const py = y + h - pie;
      c.fillStyle = A.chassis;
      c.fillRect(x, py, w, pie);
      linea(c, x, py, x + w, py, { color: A.lineSoft, w: 1, cap: 'butt' });
      let ry = py + 13 * s;
      for (const una of o.pie) {
        ry += parrafo(c, una, x + 9 * s, ry, w - 18 * s, { size: 12 * s, w: 500, lh: 16 * s, color: A.ink2 });
      }
    }
    c.restore();
    box(c, x, y, w, h, { r: 3, stroke: A.line, lw: 1 });
  });
  return z;
}

const ORDEN = 'fa-solid fa-angle-right';
const MENUS = {
  Ecuaciones: [
    'Escribir en la hoja, debajo del circuito',
    [ORDEN, 'Nodos: Y_n·V_n = I_n (fasores)'],
    [ORDEN, 'Mallas: Z_m·I_m = E_m (fasores)'],
    'Con el balance de potencia',
    [ORDEN, 'Nodos y balance de potencia'],
    [ORDEN, 'Mallas y balance de potencia'],
    'Opciones',
    ['fa-regular fa-square', 'Juntar las piezas en serie (nodos)'],
  ],
  Resolver: [
    'Todo junto',
    [ORDEN, 'El circuito resuelto, como en el libro'],
    'Una cosa sola',
    [ORDEN, 'Tabla de impedancias'],
    [ORDEN, 'Impedancia equivalente vista desde la fuente'],
    [ORDEN, 'Tensiones, corrientes y potencias de cada pieza'],
    [ORDEN, 'Diagrama fasorial'],
    [ORDEN, 'Gráficas v(t) e i(t)'],
    [ORDEN, 'Comprobar Kirchhoff (LCK y LTK)'],
    'Elegir',
    [ORDEN, 'Elegir qué escribir…'],
  ],
} as const satisfies Record<string, readonly ArticuloMenu[]>;

/** The menu under a button of the region, with its first order marked; answers that one's place. */
export function menuCircuito(
  c: Lienzo,
  cual: keyof typeof MENUS,
  [x, y, , h]: Caja,
  fin: number,
  a: number,
): Caja | undefined {
  const w = 290;
  return menuApp(c, Math.min(x, fin - w), y + h + 3, MENUS[cual], { a, w, marca: 1 })[1];
}

function mandos(c: Lienzo, [x, y, w, alto]: Caja, s: number, o: OpcionesCircuito, z: Zonas): void {
  const medio = y + alto / 2;
  const letra = { size: 12 * s, w: 600 };
  const anchoDe = ([, , rot]: Boton): number => 28 * s + (rot ? ancho(c, rot, letra.size, 600) + 4 * s : 0);
  const boton = (uno: Boton, bx: number, puesto: boolean): number => {
    const [clave, ic, rot] = uno;
    const caja: Caja = [bx, medio - 14 * s, anchoDe(uno), 28 * s];
    const color = puesto ? A.accent : A.ink2;
    if (puesto) box(c, ...caja, { r: 5 * s, fill: A.accentSoft, stroke: A.accent, lw: 1 });
    const [ix, traza] = [bx + 14 * s, { color, w: 1.5 * s }];
    if (clave === 'tierra') tierra(c, ix, medio - 8 * s, 0.8 * s, 1, color);
    else if (clave === 'cable') {
      const quiebro = [
        [ix - 10 * s, medio + 4 * s],
        [ix, medio + 4 * s],
        [ix, medio - 4 * s],
        [ix + 10 * s, medio - 4 * s],
      ] as const;
      trazo(c, quiebro, 1, traza);
    } else icono(c, ic, ix, medio, 13.5 * s, color);
    if (rot) txt(c, rot, bx + 27 * s, medio + 0.5, { ...letra, color });
    z[clave] = caja;
    return bx + caja[2];
  };
  icono(c, 'fa-solid fa-bolt', x + 14 * s, medio, 14 * s, A.accent);
  let bx = x + 28 * s;
  for (const una of HERRAMIENTAS) bx = boton(una, bx, una[0] === (o.herr ?? 'sel')) + 3 * s;
  bx = boton(['Piezas', 'fa-solid fa-shapes', 'Piezas'], bx, o.paleta !== false);

  const OJO: Boton = ['ojo', 'fa-solid fa-eye'];
  const TIKZ: Boton = ['TikZ', 'fa-solid fa-copy', 'TikZ'];
  const omega = ancho(c, 'ω =', letra.size, 500);
  const total =
    [...ORDENES, OJO, TIKZ].reduce((suma, una) => suma + anchoDe(una) + 4 * s, 0) + (46 + 92 + 12) * s + omega;
  bx = Math.max(bx + 8 * s, x + w - 8 * s - total);
  for (const una of ORDENES) bx = boton(una, bx, una[0] === o.marca) + 4 * s;
  z.modo = [bx, medio - 13 * s, 46 * s, 26 * s];
  const enModo = o.marca === 'modo';
  box(c, ...z.modo, { r: 4 * s, fill: A.paper, stroke: enModo ? A.accent : A.line, lw: enModo ? 1.5 : 1 });
  txt(c, o.modo ?? 'CC', bx + 8 * s, medio + 0.5, { size: 12 * s + 0.5, w: 500, color: A.ink });
  icono(c, 'fa-solid fa-chevron-down', bx + 37 * s, medio, 7 * s, A.ink3);
  bx += 50 * s;
  txt(c, 'ω =', bx, medio + 0.5, { size: letra.size, w: 500, color: A.ink3 });
  bx += omega + 4 * s;
  z.omega = [bx, medio - 13 * s, 92 * s, 26 * s];
  box(c, ...z.omega, { r: 4 * s, fill: A.paper, stroke: o.wFoco ? A.accent : A.line, lw: o.wFoco ? 1.5 : 1 });
  const dice = { size: 12 * s + 0.5, w: 500, max: 82 * s };
  txt(c, o.w || 'ω', bx + 6 * s, medio + 0.5, { ...dice, color: o.w ? A.ink : A.ink4 });
  if (o.wFoco) {
    const fin = bx + 7 * s + (o.w ? Math.min(dice.max, ancho(c, o.w, dice.size, 500)) : 0);
    linea(c, fin, medio - 8 * s, fin, medio + 8 * s, { color: A.accent, w: 1.4 });
  }
  bx = boton(OJO, bx + 96 * s, o.marca === 'ojo') + 4 * s;
  boton(TIKZ, bx, o.marca === 'TikZ');
}

function piezas(c: Lienzo, r: Caja, s: number, z: Zonas): void {
  const [x, y, w, h] = r;
  recorte(c, r, () => {
    c.fillStyle = A.surface;
    c.fillRect(...r);
    box(c, x + 6 * s, y + 6 * s, w - 12 * s, 24 * s, { r: 5 * s, fill: A.surface, stroke: A.line, lw: 1 });
    txt(c, 'Buscar…', x + 14 * s, y + 18.5 * s, { size: 11 * s, w: 400, color: A.ink3 });
    let py = y + 36 * s;
    const lado = (w - 12 * s) / 2;
    for (const [titulo, items] of FAMILIAS) {
      txt(c, titulo, x + 8 * s, py + 9 * s, { size: 10.5 * s, w: 700, color: A.ink2 });
      py += 18 * s;
      for (const [i, [tipo, rot]] of items.entries()) {
        const [px, fy] = [x + 6 * s + (i % 2) * lado, py + 44 * s * Math.floor(i / 2)];
        z[rot] = [px, fy, lado, 40 * s];
        mini(c, tipo, px + lado / 2, fy + 13 * s, s);
        const letra = { size: 9 * s, w: 500, color: A.ink3, align: 'center' } as const;
        txt(c, rot, px + lado / 2, fy + 32 * s, letra);
      }
      py += 44 * s * Math.ceil(items.length / 2) + 4 * s;
    }
    linea(c, x + w, y, x + w, y + h, { color: A.lineSoft, w: 1, cap: 'butt' });
  });
}
