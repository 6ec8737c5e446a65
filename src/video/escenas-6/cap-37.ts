import { coma } from '../../core/comun/texto';
import { escena } from '../escena';
import { angulo, cota } from '../kit/ejes';
import { F } from '../kit/escenario';
import { box, circulo, cursor, linea, recorte, resalta, trazo } from '../kit/formas';
import { icono } from '../kit/iconos';
import { A, C } from '../kit/paletas';
import { aviso, menuApp } from '../kit/piezas';
import { con } from '../kit/pincel';
import { txt } from '../kit/texto';
import { lerp, ruta } from '../kit/tiempo';
import { estado } from '../pintores/estado';
import { centro, clics, mezcla, ver } from '../pintores/momentos';
import { poli } from '../pintores/poli';
import { rotulo } from '../pintores/rotulo';
import type { Caja, Lienzo, Punto, Zonas } from '../tipos';
import { type Momento, toma } from '../toma';
import { PARTE } from './parte';
import {
  barraDibujo,
  compas,
  escuadra,
  iconoDe,
  papelGrande,
  pose,
  regla,
  transportador,
} from './pintores/instrumentos';
import { PIEZAS, piezaFisica } from './pintores/piezas';

/** The drawing on the sheet, and the paper that it grows to. */
const R: Caja = [333, 261, 610, 300];
const GRANDE: Caja = [60, 132, 1160, 456];
const [RX, RY] = R;
const RAD = Math.PI / 180;

const puntos = (n: number, f: (t: number) => Punto): Punto[] => Array.from({ length: n + 1 }, (_, i) => f(i / n));
const lapiz = (t: number): Punto => [RX + 60 + 230 * t, RY + 128 + 22 * Math.sin(6 * Math.PI * t) - 24 * t];
const pluma = (t: number): Punto => [RX + 60 + 250 * t, RY + 215 - 40 * Math.sin(Math.PI * t)];
const TRAZO = puntos(80, lapiz);
const ARCO = puntos(60, pluma);

/** Fractions of the first sentence at which something is pressed. */
const PULSA = {
  dibujo: 0.14,
  lapiz: 0.21,
  pluma: 0.39,
  borrador: 0.53,
  figuras: 0.68,
  estrella: 0.79,
  emojis: 0.84,
  lupa: 0.94,
} as const;
/** So much longer a menu is there, for its press to be seen. */
const CIERRA = 0.02;

const ELEGIDA = [
  [PULSA.lapiz, 'Puntero'],
  [PULSA.pluma, 'Lápiz'],
  [PULSA.borrador, 'Pluma'],
  [PULSA.figuras, 'Borrador'],
  [PULSA.emojis, 'Figuras'],
] as const;

const EMOJI = '"Noto Color Emoji", "Apple Color Emoji", "Segoe UI Emoji", sans-serif';
const EMOJIS = ['🔬', '🧪', '🧲', '🔭', '⚗️'];
/** What stands for an emoji where the system has none. */
const EN_VEZ = ['microscope', 'vial', 'magnet', 'binoculars', 'flask'];
let hay: boolean | undefined;

/** Whether the system draws emojis: they bring colours of their own. */
function hayEmojis(): boolean {
  if (hay === undefined) {
    const lienzo = document.createElement('canvas');
    lienzo.width = 24;
    lienzo.height = 24;
    const c = lienzo.getContext('2d', { willReadFrequently: true })!;
    c.font = `20px ${EMOJI}`;
    c.fillText('🔬', 0, 20);
    const { data } = c.getImageData(0, 0, 24, 24);
    hay = data.some((v, i) => i % 4 === 0 && Math.abs(v - data[i + 2]!) > 20);
  }
  return hay;
}

function emoji(c: Lienzo, i: number, x: number, y: number, s: number, a = 1): void {
  if (hayEmojis()) txt(c, EMOJIS[i]!, x, y, { size: s, w: 400, font: EMOJI, color: A.ink, align: 'center', a });
  else icono(c, `fa-solid fa-${EN_VEZ[i]}`, x, y, s, A.accent, { a });
}

/** Time within a chapter, at a fraction of a sentence, and a ramp between two. */
const ayuda = (m: Momento) => ({
  b: (i: number, f = 0): number => m.en([i, f]),
  r: (i: number, de: number, a: number): number => m.entra([i, de, a]),
});

/** The drawing on the sheet, while it is made. */
function dibuja(c: Lienzo, m: Momento): void {
  const { b, r } = ayuda(m);
  const entra = r(0, 0.15, 0.19);
  const f = (m.u - b(0)) / (b(1) - b(0));
  const activo = ELEGIDA.find(([hasta]) => f < hasta)?.[1] ?? 'Emojis';
  con(c, entra, () => {
    box(c, ...R, { r: 3, stroke: A.accent, lw: 1, dash: [4, 3] });
    const barra = barraDibujo(c, RX + 8, RY + 6, activo, 1);
    const borde = lerp(RX + 180, RX + 300, r(0, 0.55, 0.65));
    c.save();
    c.beginPath();
    c.rect(...R);
    c.rect(RX + 180, RY + 60, borde - RX - 180, 120);
    c.clip('evenodd');
    trazo(c, TRAZO, r(0, 0.24, 0.37), { color: A.ink, w: 2.4 });
    c.restore();
    trazo(c, ARCO, r(0, 0.41, 0.51), { color: A.accent, w: 4 });
    const goma = ver(m.u, [[b(0, PULSA.borrador), b(0, PULSA.figuras)]]);
    circulo(c, borde, RY + 120, 12, { fill: A.surface, stroke: A.ink3, lw: 1.5, a: 0.8 * goma });

    const crece = r(0, PULSA.estrella, 0.84);
    const pico = (i: number): Punto => {
      const [t, lejos] = [(i * Math.PI) / 5, (i % 2 ? 0.45 : 1) * 48 * crece];
      return [RX + 440 + lejos * Math.sin(t), RY + 130 - lejos * Math.cos(t)];
    };
    const estrella = Array.from({ length: 10 }, (_, i) => pico(i));
    if (crece > 0) poli(c, estrella, { fill: A.copperSoft, stroke: A.copper, lw: 2.5 });
    const lupa = r(0, PULSA.lupa, 0.98);
    if (lupa > 0) emoji(c, 0, RX + 520, RY + 230, 46 * lupa);

    const [fx, fy] = barra.Figuras!;
    const figuras = [
      ['fa-solid fa-star', 'Estrella'],
      ['fa-solid fa-arrow-right', 'Flecha'],
      ['fa-solid fa-heart', 'Corazón'],
      ['fa-solid fa-cloud', 'Nube'],
    ] as const;
    menuApp(c, fx, fy + 28, figuras, { w: 140, marca: 0, a: m.ve([0, PULSA.figuras], [0, PULSA.estrella + CIERRA]) });
    const [ex, ey] = barra.Emojis!;
    con(c, m.ve([0, PULSA.emojis], [0, PULSA.lupa + CIERRA]), () => {
      box(c, ex, ey + 28, 150, 70, { r: 6, fill: A.surface, stroke: A.line, lw: 1, sombra: 14 });
      txt(c, 'Ciencia y laboratorio', ex + 10, ey + 42, { size: 9, w: 600, color: A.ink3 });
      for (const i of EMOJIS.keys()) emoji(c, i, ex + 19 + 28 * i, ey + 70, 20);
    });
  });
}

const nombre = (c: Lienzo, s: string, x: number, y: number, a: number): void =>
  txt(c, s, x, y, { size: 14, w: 600, color: A.ink2, align: 'center', a });

/** The instruments side by side, at their real size. */
function instrumentos(c: Lienzo, m: Momento): void {
  const { r } = ayuda(m);
  const sale = 1 - r(2, 0, 0.08);
  const pon = (f: number, s: string, x: number, y: number, pinta: (a: number) => void): void => {
    const a = Math.min(r(1, f, f + 0.06), sale);
    pinta(a);
    nombre(c, s, x, y, a);
  };
  pon(0.08, 'Regla', 322, 528, (a) => regla(c, 110, 462, 10, 40, a));
  pon(0.17, 'Transportador', 330, 244, (a) => transportador(c, 330, 410, 150, a));
  pon(0.26, 'Escuadra', 690, 562, (a) => escuadra(c, 600, 540, 170, a));
  pon(0.34, 'Cartabón', 930, 562, (a) => escuadra(c, 820, 540, 200, a, true));
  nombre(c, 'Compás', 1110, 562, m.ve([1, 0.42], [2]));
  const cm = m.ve([1, 0.58], [2]);
  resalta(c, 122, 462, 40, 48, cm, C.cobre, m.lt);
  cota(c, 122, 512, 162, 512, '1 cm', { color: A.copper, sep: 14, tam: 16, a: cm });
  rotulo(c, '1 cm de la regla = 1 cm de la página', cm, { icono: 'fa-solid fa-ruler-horizontal' });
}

const V: Punto = [560, 500];
const EJE: Punto = [560, 390];

/** The compass opens to three centimetres and draws its circle. */
function circunferencia(c: Lienzo, m: Momento): void {
  const { b, r } = ayuda(m);
  const viaja = r(2, 0, 0.1);
  const abre = r(2, 0.12, 0.38);
  const apertura = abre > 0 ? lerp(24, 120, abre) : lerp(46, 24, viaja);
  const gira = 2 * Math.PI * r(2, 0.46, 0.8);
  const [cx, cy] = [lerp(1100, EJE[0], viaja), lerp(470, EJE[1], viaja)];
  con(c, Math.min(r(1, 0.42, 0.48), 1 - r(3, 0, 0.08)), () => {
    if (gira > 0) {
      c.beginPath();
      c.arc(...EJE, 120, 0, -gira, true);
      c.strokeStyle = A.ink;
      c.lineWidth = 2.5;
      c.stroke();
    }
    const { ap } = compas(c, cx, cy, apertura, gira, 1, apertura / 8);
    const aChip = m.u < b(2, 0.1) ? 0 : m.ve([2, 0.1, 0.14], [3]);
    const [tx, ty] = [ap[0] + 22, ap[1] - 26];
    con(c, aChip, () => {
      box(c, tx, ty, 96, 24, { r: 12, fill: A.surface, stroke: A.copper, lw: 1.5 });
      const s = `r = ${coma((apertura / 40).toFixed(1))} cm`;
      txt(c, s, tx + 48, ty + 12.5, { size: 12, w: 600, font: F.mono, color: A.copper, align: 'center' });
      con(c, 1 - r(2, 0.82, 0.9), () => {
        const fill = m.u > b(2, 0.42) ? A.accentSoft : A.surface;
        circulo(c, ap[0] + 36, ap[1] + 16, 12, { fill, stroke: A.accent, lw: 1.5 });
        circulo(c, ap[0] + 36, ap[1] + 16, 5, { stroke: A.accent, lw: 1.8 });
      });
    });
  });
  const medida = Math.min(r(2, 0.84, 0.9), 1 - r(3, 0.02, 0.08));
  con(c, medida, () => {
    const [x, y] = EJE;
    linea(c, x - 6, y, x + 6, y, { color: A.ink, w: 1.5 });
    linea(c, x, y - 6, x, y + 6, { color: A.ink, w: 1.5 });
    cota(c, x, y, x + 120, y, '3 cm', { color: A.copper, sep: 16, tam: 16 });
  });
  aviso(c, 'Circunferencia de radio 3 cm.', 1196, 150, m.ve([2, 0.82], [3]), 'ok');
  const ok = { icono: 'fa-solid fa-circle-check', color: C.ok };
  rotulo(c, 'Circunferencia de radio 3 cm.', m.ve([2, 0.84], [3]), ok);
}

/** The protractor finds fifty degrees, and the arc stays. */
function mide(c: Lienzo, m: Momento): void {
  const { b, r } = ayuda(m);
  const [vx, vy] = V;
  con(c, Math.min(r(3, 0.05, 0.12), 1 - r(4, 0, 0.06)), () => {
    linea(c, vx, vy, 980, vy, { color: A.ink, w: 2.2 });
    linea(c, vx, vy, vx + 360 * Math.cos(50 * RAD), vy - 360 * Math.sin(50 * RAD), { color: A.ink, w: 2.2 });
    const a = Math.min(r(3, 0.1, 0.18), 1 - r(3, 0.68, 0.78));
    const marca = Math.round(50 * r(3, 0.2, 0.44));
    transportador(c, vx, vy, 180, a, m.u > b(3, 0.2) ? marca : undefined);
    circulo(c, vx + 176 * Math.cos(50 * RAD), vy - 176 * Math.sin(50 * RAD), 5, {
      fill: A.copper,
      a: r(3, 0.5, 0.52),
    });
    con(c, a * r(3, 0.52, 0.56), () => {
      const fill = m.u > b(3, 0.64) ? A.accentSoft : A.surface;
      circulo(c, vx + 212, vy - 22, 14, { fill, stroke: A.accent, lw: 1.5 });
      icono(c, 'fa-solid fa-pencil', vx + 212, vy - 22, 12, A.accent);
    });
    const arco = { color: A.ink, w: 2.4, sep: 34, tam: 22, p: r(3, 0.66, 0.76) };
    angulo(c, vx, vy, 0, 50 * RAD, 72, [{ n: '50°' }], arco);
    rotulo(c, `ángulo: ${marca}°`, m.ve([3, 0.2], [4]), { icono: 'fa-solid fa-compass-drafting' });
  });
}

const NOMBRADAS: readonly (readonly [f: number, ...piezas: number[]])[] = [
  [0.3, 0],
  [0.37, 1],
  [0.44, 2],
  [0.51, 3],
  [0.58, 8],
  [0.66, 14, 15],
  [0.76, 16, 17],
];

function biblioteca(c: Lienzo, m: Momento): void {
  const { r } = ayuda(m);
  const sitio = (i: number): Punto => [60 + (1160 / 6) * ((i % 6) + 0.5), 152 + 142 * Math.floor(i / 6)];
  for (const [i, [rot]] of PIEZAS.entries()) {
    const a = r(4, 0.04 + 0.012 * i, 0.09 + 0.012 * i);
    const [x, y] = sitio(i);
    piezaFisica(c, i, x, y + 52, a);
    txt(c, rot, x, y + 114, { size: 13.5, w: 600, color: A.ink2, align: 'center', a });
  }
  for (const [f, ...suyas] of NOMBRADAS) {
    const a = Math.min(r(4, f, f + 0.01), 1 - r(4, f + 0.09, f + 0.11));
    for (const i of suyas) {
      const [x, y] = sitio(i);
      resalta(c, x - 86, y + 2, 172, 128, a, C.cobre, m.lt);
    }
  }
  rotulo(c, 'la biblioteca Física: 18 piezas', m.ve([4, 0.06]), { icono: 'fa-solid fa-atom' });
}

/** Where the pointer is: it draws, rubs out and chooses. */
function mano(c: Lienzo, m: Momento, zonas: Zonas): void {
  const { b } = ayuda(m);
  const [dx, dy] = centro(zonas['cinta:Dibujo'] ?? [580, 180, 40, 33]);
  const barra = barraDibujo(c, RX + 8, RY + 6, '', 0);
  const en = (s: string, x = 0, y = 0): Punto => {
    const [px, py] = centro(barra[s]!);
    return [px + x, py + y];
  };
  const clave = (i: number, f: number, p: Punto): [number, number, number] => [b(i, f), ...p];
  const borra: Punto = [RX + 300, RY + 120];
  const abierto = pose(...EJE, 24, 0).rueda;
  const hecho = pose(...EJE, 120, 0);
  const claves = [
    clave(0, 0, [1000, 520]),
    clave(0, 0.1, [dx, dy]),
    clave(0, PULSA.dibujo, [dx, dy]),
    clave(0, PULSA.lapiz, en('Lápiz')),
    ...TRAZO.map((p, i) => clave(0, 0.24 + (0.13 * i) / 80, p)),
    clave(0, PULSA.pluma, en('Pluma')),
    ...ARCO.map((p, i) => clave(0, 0.41 + i / 600, p)),
    clave(0, PULSA.borrador, en('Borrador')),
    clave(0, 0.55, [RX + 180, RY + 120]),
    clave(0, 0.65, borra),
    clave(0, PULSA.figuras, en('Figuras')),
    clave(0, 0.74, en('Figuras', 70, 34)),
    clave(0, PULSA.estrella, en('Figuras', 70, 34)),
    clave(0, PULSA.emojis, en('Emojis')),
    clave(0, 0.9, en('Emojis', 6, 64)),
    clave(0, PULSA.lupa, en('Emojis', 6, 64)),
    clave(0, 0.99, [RX + 560, RY + 260]),
    clave(2, 0.06, [900, 300]),
    clave(2, 0.12, [abierto[0] + 3, abierto[1]]),
    clave(2, 0.38, [hecho.rueda[0] + 3, hecho.rueda[1]]),
    clave(2, 0.42, [hecho.ap[0] + 36, hecho.ap[1] + 16]),
    clave(2, 0.6, [hecho.ap[0] + 120, hecho.ap[1] + 60]),
    clave(3, 0.4, [900, 380]),
    clave(3, 0.5, [V[0] + 176 * Math.cos(50 * RAD), V[1] - 176 * Math.sin(50 * RAD)]),
    clave(3, 0.6, [800, 470]),
    clave(3, 0.64, [772, 478]),
    clave(3, 0.75, [900, 430]),
  ];
  const visible = ver(m.u, [
    [b(0, 0.05), b(1, 0.02)],
    [b(2, 0.08), b(2, 0.62)],
    [b(3, 0.42), b(3, 0.76)],
  ]);
  const pulsa = clics(m.u, [...Object.values(PULSA).map((f) => b(0, f)), b(2, 0.42), b(3, 0.5), b(3, 0.64)]);
  cursor(c, ...ruta(m.u, claves), pulsa, visible);
}

export const cap37 = escena(37, {
  draw: toma(PARTE, {
    ventana: (m) => {
      if (m.u >= m.en([1, 0.1])) return undefined;
      const hecho = m.u > m.en([0, PULSA.dibujo]);
      return {
        a: Math.min(m.entra([0, 0.01, 0.1]), 1 - m.entra([1, 0, 0.1])),
        marcar: hecho && m.u < m.en([0, 0.24]) ? 'Dibujo' : undefined,
        estado: hecho ? estado(1).replace('—   ', '—   1 seleccionada   ') : estado(0),
      };
    },
    hoja: (c, m) => {
      dibuja(c, m);
      return {};
    },
    encima: (c, m, _, zonas) => {
      const f = (m.u - m.en([0])) / (m.en([1]) - m.en([0]));
      const activo = ELEGIDA.find(([hasta]) => f < hasta)?.[1] ?? 'Emojis';
      if (f > PULSA.lapiz) rotulo(c, activo, m.ve([0, PULSA.lapiz], [1]), { icono: iconoDe(activo) });
      const G = m.entra([1, 0, 0.1]);
      if (G > 0) {
        const r = mezcla(R, GRANDE, G);
        papelGrande(c, r, G);
        // captions stand above the paper
        recorte(c, [0, 0, 1280, r[1] + r[3]], () => {
          instrumentos(c, m);
          circunferencia(c, m);
          mide(c, m);
          biblioteca(c, m);
        });
      }
      mano(c, m, zonas);
      return undefined;
    },
  }),
});
