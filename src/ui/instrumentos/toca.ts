import type { ClaveInstrumento } from '../../core/ajenos';
import { acota } from '../../kits/comun';
import type { P2 } from '../../kits/plano/tipos';
import { dSeg } from '../../math/dibujo/trazos';
import {
  asaRotEsc,
  asaRotTransp,
  CIERRA,
  type Compas,
  chipsTransp,
  compasPts,
  type Escuadra,
  enTri,
  GRADO,
  iLocal,
  iMundo,
  REGLA_ALTO,
  type Regla,
  type Sobre,
  type Transportador,
  vertsEsc,
} from './medidas';

export type Zona =
  'move' | 'rot' | 'len' | 'rsz' | 'brazo' | 'unidad' | 'modo' | 'emitir' | 'circulo' | 'close' | 'trazar' | 'abrir';

export interface Hit {
  o: ClaveInstrumento;
  k: Zona;
}

const cerca = ([x, y]: P2, a: number, b: number, r: number): boolean => Math.hypot(x - a, y - b) <= r;
const en = (v: number, min: number, max: number): boolean => v >= min && v <= max;

/** The two buttons of the compass: beyond its hinge, where no leg is, and inside the paper. */
export function chipsCompas(o: Compas, W: number, H: number): P2 {
  const { N, P, B } = compasPts(o);
  const [dx, dy] = [B[0] - (N[0] + P[0]) / 2, B[1] - (N[1] + P[1]) / 2];
  const largo = Math.hypot(dx, dy) || 1;
  const [x, y] = [B[0] + (46 * dx) / largo - 24, B[1] + (32 * dy) / largo - 9];
  return [acota(x, 4, Math.max(4, W - 52)), acota(y, 3, Math.max(3, H - 21))];
}

export function tocaCompas(o: Compas, p: P2, W: number, H: number): Zona | null {
  const { N, P, B } = compasPts(o);
  const [x0, y0] = chipsCompas(o, W, H);
  if (en(p[1], y0, y0 + 18)) {
    if (en(p[0], x0, x0 + 22)) return 'circulo';
    if (en(p[0], x0 + 26, x0 + 48)) return 'close';
  }
  if (cerca(p, ...P, 17)) return 'trazar';
  if (cerca(p, 2 * N[0] - P[0], 2 * N[1] - P[1], 15)) return 'abrir';
  return cerca(p, ...B, 17) || cerca(p, ...N, 17) || dSeg(p, B, N) <= 9 || dSeg(p, B, P) <= 9 ? 'move' : null;
}

/** The middle of the protractor is no part of its body: angles are drawn from there. */
const OJO = 34;

function tocaTransp(o: Transportador, [x, y]: P2): Zona | null {
  const { r, modo, brazoDeg } = o;
  const a = -brazoDeg * GRADO;
  if (cerca([x, y], (r + 6) * Math.cos(a), (r + 6) * Math.sin(a), 17)) return 'brazo';
  if (cerca([x, y], asaRotTransp(o), 0, 14)) return 'rot';
  const fila = chipsTransp(o);
  if (en(y, fila.y - 2, fila.y + 20)) {
    if (en(x, fila.x, fila.x + 46)) return 'modo';
    if (en(x, fila.x + 52, fila.x + 74)) return 'emitir';
    if (en(x, fila.x + 80, fila.x + 102)) return 'close';
  }
  if (cerca([x, y], 24 - r, 0, 15)) return 'rsz';
  return en(Math.hypot(x, y), OJO, r) && (modo === 360 || y <= 0) ? 'move' : null;
}

function tocaEsc(o: Escuadra, [x, y]: P2): Zona | null {
  const v = vertsEsc(o);
  const abajo = v[0][1];
  if (cerca([x, y], ...asaRotEsc(o), 13)) return 'rot';
  const c = -0.1 * o.tam;
  if (en(x, c - 11, c + 11) && en(y, abajo - CIERRA, abajo - CIERRA + 18)) return 'close';
  return enTri([x, y], v) ? 'move' : null;
}

function tocaRegla({ len }: Regla, [x, y]: P2): Zona | null {
  const [L, A] = [len / 2, REGLA_ALTO / 2];
  if (cerca([x, y], 0, -A - 40, 13)) return 'rot';
  if (Math.abs(Math.abs(x) - L) <= 8 && Math.abs(y) <= 12) return 'len';
  if (Math.abs(x) > L || Math.abs(y) > A) return null;
  if (en(y, A - 23, A - 5)) {
    if (en(x, -L + 8, -L + 48)) return 'unidad';
    if (en(x, L - 30, L - 8)) return 'close';
  }
  return 'move';
}

/** Where the small handles and buttons of the instruments are, on the paper. */
function asas(s: Sobre, W: number, H: number): (Hit & { p: P2 })[] {
  const de = (o: ClaveInstrumento, partes: readonly (readonly [Zona, P2])[]) =>
    s[o] ? partes.map(([k, p]) => ({ o, k, p: o === 'compas' ? p : iMundo(s[o]!, p) })) : [];
  const { regla, transportador: t, compas } = s;
  const escuadras = (['escuadra', 'cartabon'] as const).flatMap((o) => {
    const e = s[o];
    if (!e) return [];
    const cierra: P2 = [-0.1 * e.tam, vertsEsc(e)[0][1] - CIERRA + 9];
    return de(o, [
      ['rot', asaRotEsc(e)],
      ['close', cierra],
    ]);
  });
  const [L, A] = [(regla?.len ?? 0) / 2, REGLA_ALTO / 2];
  const deRegla = de('regla', [
    ['rot', [0, -A - 40]],
    ['len', [-L, 0]],
    ['len', [L, 0]],
    ['unidad', [-L + 28, A - 14]],
    ['close', [L - 19, A - 14]],
  ]);
  const lista = [...escuadras, ...deRegla];
  if (t) {
    const { x, y } = chipsTransp(t);
    const a = -t.brazoDeg * GRADO;
    lista.push(
      ...de('transportador', [
        ['brazo', [(t.r + 6) * Math.cos(a), (t.r + 6) * Math.sin(a)]],
        ['rot', [asaRotTransp(t), 0]],
        ['modo', [x + 23, y + 9]],
        ['emitir', [x + 63, y + 9]],
        ['close', [x + 91, y + 9]],
        ['rsz', [24 - t.r, 0]],
      ]),
    );
  }
  if (compas) {
    const { N, P } = compasPts(compas);
    const [x, y] = chipsCompas(compas, W, H);
    lista.push(
      ...de('compas', [
        ['circulo', [x + 11, y + 9]],
        ['close', [x + 37, y + 9]],
        ['trazar', P],
        ['abrir', [2 * N[0] - P[0], 2 * N[1] - P[1]]],
      ]),
    );
  }
  return lista;
}

/** A finger is wider than the handles of a sheet that is seen small: the nearest one within its reach is meant. */
export function hitDedo(s: Sobre, [x, y]: P2, W: number, H: number, alcance: number): Hit | null {
  const justa = hit(s, [x, y], W, H);
  if (justa && justa.k !== 'move') return justa;
  const lejos = ({ p }: { p: P2 }): number => Math.hypot(p[0] - x, p[1] - y);
  const [cerca] = asas(s, W, H)
    .filter((a) => lejos(a) <= alcance)
    .sort((a, b) => lejos(a) - lejos(b));
  return cerca ? { o: cerca.o, k: cerca.k } : justa;
}

/** The part of an instrument that a point of the paper is on. */
export function hit(s: Sobre, p: P2, W: number, H: number): Hit | null {
  const prueba: [ClaveInstrumento, Zona | null | undefined][] = [
    ['compas', s.compas && tocaCompas(s.compas, p, W, H)],
    ['transportador', s.transportador && tocaTransp(s.transportador, iLocal(s.transportador, p))],
    ['cartabon', s.cartabon && tocaEsc(s.cartabon, iLocal(s.cartabon, p))],
    ['escuadra', s.escuadra && tocaEsc(s.escuadra, iLocal(s.escuadra, p))],
    ['regla', s.regla && tocaRegla(s.regla, iLocal(s.regla, p))],
  ];
  const [o, k] = prueba.find(([, zona]) => zona) ?? [];
  return o && k ? { o, k } : null;
}
