import type { Energia, Estado, Modelo, Muestras } from './tipos';

/** What the states of some models tell besides; each has a column of its own. */
const EXTRAS = [
  'th',
  'w',
  'at',
  'ac',
  'alfa',
  'tension',
  'xlin',
  'th2',
  'w2',
  'x1',
  'y1',
  'xlin2',
  'E1',
  'E2',
  'Ek',
  'Fext',
  'xc',
];

type Desnudo<D> = Omit<Modelo<D>, 'muestras' | 'energiaEn'>;

export function energia<D>(mod: Desnudo<D>, e: Estado): Energia {
  if (mod.energiaDe) return mod.energiaDe(e);
  const { m, g } = mod.p;
  const masa = m > 0 && Number.isFinite(m) ? m : Number.NaN;
  const Ec = (masa * (e.vx * e.vx + e.vy * e.vy)) / 2;
  const Ep = mod.vertical ? masa * g * e.y : masa * 0;
  return { Ec, Ep, Em: Ec + Ep };
}

/** n + 1 equal instants and those of the events, so that a top is a point of its curve. */
function instantes<D>({ tf, eventos }: Desnudo<D>, n: number): number[] {
  const N = Math.max(2, Math.round(n) || 400);
  const todos = Array.from({ length: N + 1 }, (_, i) => (i === N ? tf : (i * tf) / N));
  todos.push(...eventos.map((e) => e.t).filter((t) => t > 0 && t < tf));
  todos.sort((a, b) => a - b);
  const lista: number[] = [];
  for (const t of todos) if (!lista.length || t - lista.at(-1)! >= tf * 1e-12) lista.push(t);
  return lista;
}

export function muestrea<D>(mod: Desnudo<D>, n = 400): Muestras {
  const columnas: Muestras = {};
  const anota = (clave: string, v: number) => {
    (columnas[clave] ??= []).push(v);
  };
  for (const t of instantes(mod, n)) {
    const e = mod.estado(t);
    for (const k of ['x', 'y', 'vx', 'vy', 'ax', 'ay'] as const) anota(k, e[k]);
    anota('t', t);
    anota('v', Math.hypot(e.vx, e.vy));
    anota('a', Math.hypot(e.ax, e.ay));
    for (const [k, v] of Object.entries(energia(mod, e))) anota(k, v);
    for (const k of EXTRAS) if (e[k] !== undefined) anota(k, e[k]);
  }
  return columnas;
}

/** A model with its samples and its energy. */
export const completa = <D>(mod: Desnudo<D>): Modelo<D> => ({
  ...mod,
  muestras: (n) => muestrea(mod, n),
  energiaEn: (t) => energia(mod, mod.estado(t)),
});

/** A state on a line. */
export const enRecta = (t: number, x: number, vx: number, ax: number): Estado => ({ t, x, y: 0, vx, vy: 0, ax, ay: 0 });
