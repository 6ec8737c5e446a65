import { acota } from '../kits/comun';
import { ALTO, ANCHO, ESCENARIO, RITMO } from './kit/escenario';
import { cursor, recorte, resalta, rr } from './kit/formas';
import { icono } from './kit/iconos';
import { C } from './kit/paletas';
import { ancho, etiqueta, titulo } from './kit/texto';
import { lerp, lin, ruta, seg, segundos } from './kit/tiempo';
import type { OpcionesVentana, Ventana } from './kit/tipos';
import { enHoja, ventana } from './kit/ventana';
import { claveDeVoz } from './linea';
import { centro, mezcla } from './pintores/momentos';
import type { Caja, Dibuja, EscenaLinea, Lienzo, Punto, Reloj, Zonas } from './tipos';

/**
 * A moment: a sentence, counted from 0, and where in it: a fraction, or a word that it says, so that the picture still
 * follows when somebody writes the sentence anew. The third is the fraction at which something that goes on has ended.
 */
export type Cuando = readonly [beat: number, en?: number | string, fin?: number | string];

/** The time of a frame, with what the lists of a chapter ask of it. */
export interface Momento {
  u: number;
  lt: number;
  k: Reloj;
  /** When something happens. */
  en(q: Cuando): number;
  /** How far it has come in: a short fade, or as long as it says. */
  entra(q: Cuando): number;
  /**
   * How much is seen of what comes at one moment and is gone at another. What the next sentence takes away comes early
   * enough to be read, also when it is said with the last word.
   */
  ve(de: Cuando, hasta?: Cuando): number;
  /** How much is typed of so many pieces, at the pace of somebody who types. */
  teclea(q: Cuando, piezas: number): number;
}

/** Seconds that somebody takes to type a piece of a formula. */
const POR_PIEZA = 0.22;
/** Seconds that something stands still before the next sentence takes it away. */
const LEE = 1.5;

function momento({ beats }: Pick<EscenaLinea, 'beats'>, u: number, k: Reloj, lt: number): Momento {
  const punto = (beat: number, en: number | string): number => {
    if (typeof en === 'number') return k.b(beat, en);
    const voz = claveDeVoz(beats[acota(beat, 0, beats.length - 1)]!);
    const i = voz.toLowerCase().indexOf(en.toLowerCase());
    if (i < 0) throw new Error(`La frase ${beat} no dice «${en}»: ${voz}`);
    return k.b(beat, i / voz.length);
  };
  const en = ([beat, donde = 0]: Cuando): number => punto(beat, donde);
  const fin = (q: Cuando, s: number): number => (q[2] === undefined ? en(q) + segundos(k, s) : punto(q[0], q[2]));
  return {
    u,
    k,
    lt,
    en,
    entra: (q) => seg(u, en(q), fin(q, RITMO.aparece)),
    ve: (de, hasta) => {
      const llega = en(de);
      if (!hasta) return seg(u, llega, fin(de, RITMO.aparece));
      const sale = en(hasta);
      const conFrase = typeof de[1] === 'string' && hasta[0] > de[0] && !hasta[1];
      const tarde = conFrase ? llega - Math.max(en([de[0]]), sale - segundos(k, LEE + 2 * RITMO.aparece)) : 0;
      const entra = seg(u + Math.max(0, tarde), llega, fin(de, RITMO.aparece));
      return Math.min(entra, 1 - seg(u, sale - segundos(k, RITMO.aparece), sale));
    },
    teclea: (q, piezas) => lin(u, en(q), fin(q, piezas * POR_PIEZA)),
  };
}

export type Foco = readonly [zona: string, de: Cuando, hasta?: Cuando, color?: string];
export type Rotulo = readonly [
  texto: string,
  zona: string,
  de: Cuando,
  hasta?: Cuando,
  o?: { icono?: string; color?: string; lado?: 'izq' | 'der'; y?: number },
];
/** `arrastra`: it holds what the stop before is at, all the way to this one. */
export type Parada = readonly [llega: Cuando, a: string | Punto, hace?: boolean | 'arrastra', sale?: Cuando];

/** A chapter as lists. What is drawn answers where it stands, by names that the lists then use. */
export interface Toma {
  /** The program's window; without it the chapter has the whole stage, also from the moment at which it answers none. */
  ventana?(m: Momento): OpcionesVentana | undefined;
  hoja?(c: Lienzo, m: Momento, z: Ventana): Zonas;
  /** A dialog or a menu of the window: the picture comes near to it too. */
  dialogo?(c: Lienzo, m: Momento, z: Ventana, zonas: Zonas): Zonas | undefined;
  /** What stands over the window: cards, the large formula. */
  encima?(c: Lienzo, m: Momento, z: Ventana | undefined, zonas: Zonas): Zonas | undefined;
  focos?: readonly Foco[];
  rotulos?: readonly Rotulo[];
  raton?: readonly Parada[];
  /**
   * What the picture comes near to, and when: a place of the sheet, or the whole window again. Window and sheet grow;
   * what stands over them, labels, frames and pointer keep their size and find their places there.
   */
  cerca?: readonly (readonly [zona: string | Caja | undefined, cuando: Cuando])[];
}

const conPrefijo = (prefijo: string, zonas: Zonas): Zonas =>
  Object.fromEntries(Object.entries(zonas).map(([nombre, caja]) => [`${prefijo}:${nombre}`, caja]));

const deVentana = (z: Ventana): Zonas => ({
  hoja: z.hoja,
  papel: z.papelRect,
  ...(z.lateral && { lateral: z.lateral }),
  ...conPrefijo('pestana', z.pestana),
  ...conPrefijo('cinta', z.cintaBoton),
  ...conPrefijo('grupo', z.grupo),
  ...conPrefijo('boton', z.boton),
});

/** Draws what lies in a part of the window as large as the window. */
function enVista(c: Lienzo, [x, y, w]: Caja, pinta: () => void): void {
  const [vx, vy, vw, vh] = ESCENARIO.ventana;
  if (w >= vw) {
    pinta();
    return;
  }
  c.save();
  try {
    rr(c, vx, vy, vw, vh, 10);
    c.clip();
    c.translate(vx, vy);
    c.scale(vw / w, vw / w);
    c.translate(-x, -y);
    pinta();
  } finally {
    c.restore();
  }
}

/** Seconds that the picture takes to come near. */
const ACERCA = 0.9;
/** At most so much larger is a place shown. */
const AUMENTO = 2.3;

/** The part of the window, in its shape, that has a place in its middle. */
function vistaDe([x, y, w, h]: Caja): Caja {
  const [vx, vy, vw, vh] = ESCENARIO.ventana;
  const ancho = Math.min(vw, Math.max(w + 50, ((h + 30) * vw) / vh, vw / AUMENTO));
  const alto = (ancho * vh) / vw;
  return [
    acota(x + w / 2 - ancho / 2, vx, vx + vw - ancho),
    acota(y + h / 2 - alto / 2, vy, vy + vh - alto),
    ancho,
    alto,
  ];
}

type Lugar = (caja: Caja) => Caja;

/** Where a place of the window is seen while the picture is near. */
const enGrande =
  ([x, y, w]: Caja): Lugar =>
  ([bx, by, bw, bh]) => {
    const [vx, vy, vw] = ESCENARIO.ventana;
    const k = vw / w;
    return [vx + (bx - x) * k, vy + (by - y) * k, bw * k, bh * k];
  };

/** Draws window, sheet and what stands over them; answers every place by its name, as it is seen on the frame. */
function pinta(c: Lienzo, t: Toma, m: Momento, vista: Caja = [...ESCENARIO.ventana]): Zonas {
  const marco = t.ventana?.(m);
  const zonas: Zonas = {};
  let z: Ventana | undefined;
  enVista(c, vista, () => {
    z = marco && ventana(c, { a: seg(m.u, 0, segundos(m.k, 2 * RITMO.aparece)), ...marco });
    if (!z) return;
    Object.assign(zonas, deVentana(z));
    if (t.hoja) enHoja(c, z, () => Object.assign(zonas, t.hoja!(c, m, z!)));
    Object.assign(zonas, t.dialogo?.(c, m, z, zonas));
  });
  if (marco && !z) return {};
  const grande = enGrande(vista);
  for (const [nombre, caja] of Object.entries(zonas)) zonas[nombre] = grande(caja);
  return Object.assign(zonas, t.encima?.(c, m, z, zonas));
}

/** What of a place lies in the window. */
function enVentana([x, y, w, h]: Caja): Caja {
  const [vx, vy, vw, vh] = ESCENARIO.ventana;
  const [x0, y0] = [Math.max(x, vx), Math.max(y, vy)];
  return [x0, y0, Math.min(x + w, vx + vw) - x0, Math.min(y + h, vy + vh) - y0];
}

const estaCerca = ([, , w]: Caja): boolean => w < ESCENARIO.ventana[2];

/** What is seen of a place; nothing when the picture, being near to something else, has left it aside. */
function loVisto(caja: Caja | undefined, vista: Caja): Caja | undefined {
  if (!caja || !estaCerca(vista)) return caja;
  const dentro = enVentana(caja);
  return dentro[2] > 0 && dentro[3] > 0 ? dentro : undefined;
}

/** The part of the window that is seen: the whole of it, or what the picture has come near to. */
function vistaEn(t: Toma, m: Momento, cercanas: readonly Caja[]): Caja {
  return cercanas.reduce<Caja>((v, otra, i) => {
    const en = m.en(t.cerca![i]![1]);
    return mezcla(v, otra, seg(m.u, en, en + segundos(m.k, ACERCA)));
  }, ESCENARIO.ventana);
}

interface Sitio {
  x: number;
  y: number;
  right: boolean;
}

const ALTO_ROTULO = 33;
const chocan = ([x, y, w, h]: Caja, [x1, y1, w1, h1]: Caja): boolean =>
  x < x1 + w1 && x1 < x + w && y < y1 + h1 && y1 < y + h;

const contiene = ([x1, y1, w1, h1]: Caja, [x, y, w, h]: Caja): boolean =>
  x >= x1 - 1 && y >= y1 - 1 && x + w <= x1 + w1 + 1 && y + h <= y1 + h1 + 1;

/** Where a label's line ends: beside what it speaks of, or over or under its middle. */
function ancla([x, y, w, h]: Caja, px: number, py: number): Punto {
  if (py > y && py < y + h) return [px < x ? x - 4 : x + w + 4, py];
  return [x + w / 2, py < y ? y - 4 : y + h + 4];
}

/** Whether a label's line would run over something. */
const cruza = ([x0, y0]: Punto, [x1, y1]: Punto, caja: Caja): boolean =>
  Array.from({ length: 13 }, (_, i) => i / 12).some((t) => chocan([lerp(x0, x1, t), lerp(y0, y1, t), 0.1, 0.1], caja));

/** Free room for a label, as near as can be to what it speaks of, beside the paper rather than on what it says. */
function sitio(
  largo: number,
  meta: Caja,
  estorbos: readonly Caja[],
  alrededor: readonly Caja[],
  campo: Caja,
  o: NonNullable<Rotulo[4]>,
): Sitio {
  const [cx, cy] = centro(meta);
  const [fx, fy, fw, fh] = campo;
  let mejor: (Sitio & { precio: number }) | undefined;
  for (const lado of ['izq', 'der'] as const) {
    if (o.lado && o.lado !== lado) continue;
    const der = lado === 'der';
    const borde = der ? fx + fw - largo - 8 : fx + 8;
    const junto = der ? meta[0] + meta[2] + 34 : meta[0] - 34 - largo;
    for (const x of [borde, junto, (borde + junto) / 2]) {
      for (let paso = 0; paso < 16; paso++) {
        const y = o.y ?? cy + (paso % 2 ? -1 : 1) * Math.ceil(paso / 2) * 18;
        const caja: Caja = [x, y - ALTO_ROTULO / 2, largo, ALTO_ROTULO];
        const fuera = x < fx + 4 || x + largo > fx + fw - 4 || caja[1] < fy + 6 || caja[1] + ALTO_ROTULO > fy + fh - 6;
        const cabo: Punto = [der ? x : x + largo, y];
        const choques = estorbos.filter((otra) => chocan(caja, otra)).length + (chocan(caja, meta) ? 3 : 0);
        const cruces = estorbos.filter((otra) => cruza(cabo, ancla(meta, ...cabo), otra)).length;
        const lejos = Math.abs(x + largo / 2 - cx) + 1.5 * Math.abs(y - cy);
        const dentro = alrededor.filter((otra) => chocan(caja, otra)).length;
        const precio = lejos + 1500 * choques + 400 * cruces + 350 * dentro + (fuera ? 5000 : 0);
        if (!mejor || precio < mejor.precio) mejor = { x: cabo[0], y, right: !der, precio };
      }
    }
  }
  return mejor!;
}

/** Something to ask sizes of while nothing is shown. */
let borrador: Lienzo | undefined;
const enBorrador = (): Lienzo => {
  borrador ??= document.createElement('canvas').getContext('2d')!;
  return borrador;
};

/**
 * Where each label of a chapter stands. It is found once, in the picture of the moment at which the label has come, so
 * that it stands still while things around it are typed and moved.
 */
function sitios(t: Toma, escena: EscenaLinea, cercanas: readonly Caja[]): Sitio[] {
  const { k } = escena;
  const puestos: { sitio: Sitio; caja: Caja; de: number; hasta: number }[] = [];
  for (const [texto, zona, de, hasta, o = {}] of t.rotulos ?? []) {
    const en = momento(escena, 0, k, 0).en;
    const [desde, fin] = [en(de), hasta ? en(hasta) : 1];
    const u = Math.min(1, lerp(desde, fin, 0.5));
    const c = enBorrador();
    const m = momento(escena, u, k, u * k.dur);
    const vista = vistaEn(t, m, cercanas);
    const zonas = pinta(c, t, m, vista);
    const meta = loVisto(zonas[zona], vista) ?? ESCENARIO.ventana;
    const largo = ancho(c, texto, 17, 600) + 26 + (o.icono ? 23 : 0);
    const campo = zonas.hoja ? enVentana(zonas.hoja) : ([40, 128, 1200, 462] as const);
    const deLaHoja = Object.entries(zonas).filter(
      ([nombre, caja]) => !nombre.includes(':') && !['hoja', 'papel', 'lateral', zona].includes(nombre) && caja[2] > 0,
    );
    // a line of text around what is meant is in the way, a card or a plot is not
    const cajas = deLaHoja.map(([, caja]) => caja);
    const alrededor = cajas.filter((caja) => caja[3] >= 48 && contiene(caja, meta));
    const estorbos = [
      ...cajas.filter((caja) => !alrededor.includes(caja)),
      ...puestos.filter((otro) => otro.de < fin && otro.hasta > desde).map(({ caja }) => caja),
    ];
    const uno = sitio(largo, meta, estorbos, alrededor, campo, o);
    const x = uno.right ? uno.x - largo : uno.x;
    puestos.push({ sitio: uno, caja: [x, uno.y - ALTO_ROTULO / 2, largo, ALTO_ROTULO], de: desde, hasta: fin });
  }
  return puestos.map((uno) => uno.sitio);
}

/** What the picture comes near to, one after the other: found once, where each stands when it is in the middle. */
function vistas(t: Toma, escena: EscenaLinea): Caja[] {
  const { k } = escena;
  const { en } = momento(escena, 0, k, 0);
  return (t.cerca ?? []).map(([zona, cuando], i, todas) => {
    if (typeof zona !== 'string') return zona ? vistaDe(zona) : [...ESCENARIO.ventana];
    const siguiente = todas[i + 1];
    const u = lerp(en(cuando), siguiente ? en(siguiente[1]) : 1, 0.7);
    const caja = pinta(enBorrador(), t, momento(escena, u, k, u * k.dur))[zona];
    return vistaDe(caja ?? ESCENARIO.ventana);
  });
}

/** Where the pointer finds the place of its stop `i`, which may be gone once it was pressed. */
function alLlegar(t: Toma, escena: EscenaLinea, cerca: readonly Caja[], i: number): Caja | undefined {
  const { k } = escena;
  const [llega, a] = t.raton![i]!;
  const u = momento(escena, 0, k, 0).en(llega) - segundos(k, 0.1);
  const m = momento(escena, u, k, u * k.dur);
  return pinta(enBorrador(), t, m, vistaEn(t, m, cerca))[a as string];
}

function raton(
  c: Lienzo,
  paradas: readonly Parada[],
  m: Momento,
  zonaDe: (nombre: string, i: number) => Caja | undefined,
  grande: Lugar,
): void {
  const viaje = segundos(m.k, RITMO.raton);
  const clic = segundos(m.k, RITMO.clic);
  const claves: [number, number, number][] = [];
  let donde: Punto = [1120, 520];
  let a = 0;
  let pulsa = -1;
  let gira = 0;
  for (const [i, [llega, a1, hace, sale]] of paradas.entries()) {
    const en = m.en(llega);
    const antes = claves.at(-1)?.[0] ?? 0;
    const parte = hace === 'arrastra' ? antes : Math.max(en - viaje, antes);
    const zona = typeof a1 === 'string' ? zonaDe(a1, i) : undefined;
    const meta: Punto = typeof a1 === 'string' ? (zona ? centro(zona) : donde) : centro(grande([...a1, 0, 0]));
    claves.push([parte, ...donde], [en, ...meta]);
    donde = meta;
    if (hace === 'arrastra') gira = m.u > parte && m.u < en ? 1 : gira;
    else if (hace && m.u >= en && m.u <= en + clic) pulsa = (m.u - en) / clic;
    const siguiente = paradas[i + 1];
    // it waits where it is for the next thing to do, when that comes soon
    const fin = sale ? m.en(sale) : en + segundos(m.k, 1.6);
    const sigue = !sale && siguiente && (siguiente[2] === 'arrastra' || m.en(siguiente[0]) - viaje < fin + viaje);
    const fundido = segundos(m.k, RITMO.aparece);
    const entra = seg(m.u, parte - fundido, parte);
    a = Math.max(
      a,
      Math.min(
        entra,
        sigue ? 1 - seg(m.u, m.en(siguiente[0]), m.en(siguiente[0]) + 1e-9) : 1 - seg(m.u, fin, fin + fundido),
      ),
    );
  }
  const [x, y] = ruta(m.u, claves);
  cursor(c, x, y, pulsa, a);
  icono(c, 'fa-solid fa-arrows-rotate', x + 26, y + 34, 16, C.cobre, { a: a * gira });
}

/** Draws a chapter of a part from its lists: always head, window, sheet, cards, frames, labels and pointer. */
export function toma(parte: string, t: Toma): Dibuja {
  const puestos = new WeakMap<EscenaLinea, Sitio[]>();
  const cercanas = new WeakMap<EscenaLinea, Caja[]>();
  const idos = new WeakMap<EscenaLinea, Map<number, Caja | undefined>>();
  return function dibuja(c, u, k, lt) {
    const m = momento(this, u, k, lt);
    titulo(c, parte, this.ch, u, { icono: this.icono });
    if (t.cerca && !cercanas.has(this)) cercanas.set(this, vistas(t, this));
    const cerca = cercanas.get(this) ?? [];
    const vista = vistaEn(t, m, cerca);
    const zonas = pinta(c, t, m, vista);
    for (const [nombre, de, hasta, color] of t.focos ?? []) {
      const caja = loVisto(zonas[nombre], vista);
      // a frame comes with the word, and not before what it frames
      if (caja) resalta(c, ...caja, Math.min(m.entra(de), m.ve(de, hasta)), color, lt);
    }
    if (t.rotulos?.length && !puestos.has(this)) puestos.set(this, sitios(t, this, cerca));
    for (const [i, [texto, nombre, de, hasta, o = {}]] of (t.rotulos ?? []).entries()) {
      const a = m.ve(de, hasta);
      const caja = loVisto(zonas[nombre], vista);
      if (!(a > 0) || !caja) continue;
      const { x, y, right } = puestos.get(this)![i]!;
      const [ax, ay] = ancla(caja, x, y);
      etiqueta(c, texto, x, y, ax, ay, a, o.color ?? C.acento, { right, icono: o.icono });
    }
    if (!t.raton?.length) return;
    if (!idos.has(this)) idos.set(this, new Map());
    const suyos = idos.get(this)!;
    const zonaDe = (nombre: string, i: number): Caja | undefined => {
      if (zonas[nombre]) return zonas[nombre];
      if (!suyos.has(i)) suyos.set(i, alLlegar(t, this, cerca, i));
      return suyos.get(i);
    };
    // it comes from the edge when it was at something that is out of sight now
    const campo = estaCerca(vista) ? ESCENARIO.ventana : ([0, 0, ANCHO, ALTO] as const);
    recorte(c, campo, () => raton(c, t.raton!, m, zonaDe, enGrande(vista)));
  };
}
