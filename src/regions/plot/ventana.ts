import type { VistaGrafica } from '../../core/ajenos';
import type { Ventana } from '../../kits/plano/tipos';
import { ejemploDe } from './ejemplos';

/** What of a window a person can choose. */
export type Mando = NonNullable<VistaGrafica['aMano']>[number];
type Borde = keyof Ventana;
type Rango = readonly [number, number];

const [EN_X, EN_Y] = [['x0', 'x1'] as const, ['y0', 'y1'] as const];
const BORDES: readonly Borde[] = [...EN_X, ...EN_Y];
export const MANDOS: readonly Mando[] = [...BORDES, 'iguales'];

/** What happens to a plot and may change its window. */
export type Suceso =
  /** Somebody types an edge in the card, or presses one of its marks. `alto`: the least that the heights take. */
  | { que: 'ajusta'; cambios: Partial<VistaGrafica>; alto: number }
  /** Somebody moves the plane, `a` another window; or lets it go back to where the one of `casa` was. */
  | {
      que: 'mueve';
      a: Ventana;
      iguales: boolean | undefined;
      casa: Pick<VistaGrafica, 'auto' | 'crece' | 'aMano'> | null;
    }
  /**
   * Somebody writes another formula, or other data, which alone would be seen in `suya`. `alturas`: those of a function in
   * another range than its own; `seVe`: whether a window shows any of it.
   */
  | {
      que: 'escribe';
      suya(): VistaGrafica | null;
      alturas: ((v: VistaGrafica) => Rango | null) | null;
      seVe(v: VistaGrafica): boolean;
    };

type De<Q extends Suceso['que']> = Suceso & { que: Q };

const bordesDe = (v: VistaGrafica): Borde[] => BORDES.filter((k) => v.aMano?.includes(k));

/** The window with other edges, where a person chose none. */
export const conBordes = (v: VistaGrafica, otros: Partial<Ventana>): VistaGrafica => ({
  ...v,
  ...otros,
  ...Object.fromEntries(bordesDe(v).map((k) => [k, v[k]])),
});

/** Records of before do not say who chose their window: one with the edges of an example is the program's. */
function deEjemplo(v: VistaGrafica, tipo: string, bordes: readonly Borde[]): readonly Mando[] | null {
  const suyo = ['fx', tipo].map(ejemploDe).find((e) => e && bordes.every((k) => e.vista[BORDES.indexOf(k)] === v[k]));
  return suyo ? (v.iguales === (suyo.iguales === true) ? [] : ['iguales']) : null;
}

const queCuentan = (v: VistaGrafica): readonly Borde[] => (v.auto || v.crece ? EN_X : BORDES);

function ajustada(v: VistaGrafica, tipo: string, { cambios, alto }: De<'ajusta'>): VistaGrafica {
  const n = { ...v, ...cambios };
  const antes = v.aMano ?? deEjemplo(v, tipo, queCuentan(v)) ?? queCuentan(v);
  const dichos: readonly string[] = [...antes, ...Object.keys(cambios), ...(cambios.auto === false ? EN_Y : [])];
  const enY = EN_Y.some((k) => k in cambios);
  if (enY) n.auto = false;
  if (cambios.logx && !(n.x0 > -8 && n.x1 < 8 && n.x1 > n.x0)) [n.x0, n.x1] = [-1, 2];
  if (cambios.logy) n.auto = true;
  n.aMano = MANDOS.filter((k) => dichos.includes(k) && !(n.auto && (k === 'y0' || k === 'y1')));
  // the other height stays the program's
  const crece = enY && (v.auto || v.crece) && !EN_Y.every((k) => dichos.includes(k));
  if (crece) n.crece = true;
  else if (enY || 'auto' in cambios) delete n.crece;
  if (!(n.x1 > n.x0)) n.x1 = n.x0 + 1;
  if (!(n.y1 > n.y0)) n.y1 = n.y0 + alto;
  return n;
}

const movida = (v: VistaGrafica, { a, iguales = v.iguales, casa }: De<'mueve'>): VistaGrafica => ({
  ...v,
  ...a,
  iguales,
  auto: casa?.auto ?? false,
  crece: casa?.crece,
  aMano: casa ? casa.aMano : BORDES,
});

/** An axis with the ends that a person chose. The other one keeps its distance where they would leave no room. */
function eje(v: VistaGrafica, n: VistaGrafica, [a, b]: readonly [Borde, Borde]): Partial<Ventana> {
  const [de, hasta] = [a, b].map((k) => (v.aMano?.includes(k) ? v : n)[k]) as [number, number];
  if (hasta > de) return { [a]: de, [b]: hasta };
  const largo = n[b] - n[a];
  return v.aMano?.includes(a) ? { [a]: de, [b]: de + largo } : { [a]: hasta - largo, [b]: hasta };
}

function escrita(v: VistaGrafica, tipo: string, s: De<'escribe'>): VistaGrafica {
  const deAntes = (): readonly Mando[] | null =>
    deEjemplo(v, tipo, queCuentan(v)) ?? (s.seVe(v) ? null : deEjemplo(v, tipo, EN_X));
  const aMano = v.aMano ?? deAntes();
  // an axis of powers was chosen for good
  if (!aMano || v.logx || v.logy || BORDES.every((k) => aMano.includes(k))) return v;
  const suya = s.suya();
  if (!suya) return v;
  const antes = { ...v, aMano };
  const n: VistaGrafica = { ...suya, aMano, iguales: aMano.includes('iguales') ? v.iguales : suya.iguales };
  if (!bordesDe(n).length) return n;
  Object.assign(n, eje(antes, n, EN_X));
  const enY = EN_Y.filter((k) => aMano.includes(k));
  const alturas = n.iguales || enY.length === 2 ? null : s.alturas?.(n);
  if (alturas) Object.assign(n, { y0: alturas[0], y1: alturas[1], auto: true });
  if (!enY.length) return n;
  Object.assign(n, eje(antes, n, EN_Y), { auto: false, crece: enY.length === 1 || undefined });
  // heights that somebody chose give way to a function that they would not show
  return s.seVe(n) ? n : escrita({ ...antes, aMano: aMano.filter((k) => k !== 'y0' && k !== 'y1') }, tipo, s);
}

/** The window of a plot, whose first curve is of this kind, after something happened. The same one: it stays. */
export function ventanaTras(v: VistaGrafica, tipo: string, s: Suceso): VistaGrafica {
  if (s.que === 'ajusta') return ajustada(v, tipo, s);
  return s.que === 'mueve' ? movida(v, s) : escrita(v, tipo, s);
}
