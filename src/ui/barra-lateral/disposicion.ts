import type { DefinicionPanel, Disposicion, Muelle, RegistroVentana } from '../../core/paneles';

/** What the arrangement reads of a panel. */
type Panel = Pick<DefinicionPanel, 'id' | 'orden'>;

export const inicial = (): Disposicion => ({
  orden: [],
  cerrados: [],
  dock: {},
  activo: { a: null, b: null },
  dobleDock: false,
  flot: {},
  reparto: 0.5,
});

type Objeto = Record<string, unknown>;
const objeto = (v: unknown): Objeto => (typeof v === 'object' && v !== null && !Array.isArray(v) ? (v as Objeto) : {});
const textos = (v: unknown): string[] => (Array.isArray(v) ? v.filter((x) => typeof x === 'string') : []);
const id = (v: unknown): string | null => (typeof v === 'string' && v ? v : null);
const numero = (v: unknown, porOmision: number): number =>
  typeof v === 'number' && Number.isFinite(v) ? v : porOmision;

const geometria = (g: Objeto): { x: number; y: number; w: number; h: number } => ({
  x: numero(g.x, 40),
  y: numero(g.y, 80),
  w: numero(g.w, 360),
  h: numero(g.h, 440),
});

function ventana(v: unknown): RegistroVentana {
  const g = objeto(v);
  const antes = objeto(g.antes);
  return {
    ...geometria(g),
    ...(g.max === true && { max: true }),
    ...(antes.w ? { antes: geometria(antes) } : null),
  };
}

/** The arrangement as it was stored; what is missing or damaged takes its default. */
export function lee(crudo: unknown): Disposicion {
  const g = objeto(crudo);
  const activo = objeto(g.activo);
  const reparto = numero(g.reparto, 0.5);
  const abajo = Object.entries(objeto(g.dock)).filter(([, muelle]) => muelle === 'b');
  return {
    orden: textos(g.orden),
    cerrados: textos(g.cerrados),
    dock: Object.fromEntries(abajo.map(([panel]) => [panel, 'b'])),
    activo: { a: id(activo.a), b: id(activo.b) },
    dobleDock: Boolean(g.dobleDock),
    flot: Object.fromEntries(Object.entries(objeto(g.flot)).map(([panel, v]) => [panel, ventana(v)])),
    reparto: reparto > 0.1 && reparto < 0.9 ? reparto : 0.5,
  };
}

export const dockDe = (e: Disposicion, panel: string): Muelle =>
  Object.hasOwn(e.dock, panel) && e.dock[panel] === 'b' ? 'b' : 'a';
export const flota = (e: Disposicion, panel: string): boolean => Object.hasOwn(e.flot, panel);

/** The panels that a dock shows, in the order of their tabs. */
export function reparteEn<P extends Panel>(e: Disposicion, muelle: Muelle, registro: readonly P[]): P[] {
  const cerrados = new Set(e.cerrados);
  const lugar = new Map(e.orden.map((panel, i) => [panel, i]));
  return registro
    .filter((p) => !cerrados.has(p.id) && !flota(e, p.id) && dockDe(e, p.id) === muelle)
    .sort((a, b) => {
      const [i, j] = [lugar.get(a.id), lugar.get(b.id)];
      if (i !== undefined && j !== undefined) return i - j;
      if (i !== undefined || j !== undefined) return i === undefined ? 1 : -1;
      return (a.orden ?? 100) - (b.orden ?? 100);
    });
}

/** The whole order: the user's, then what it lacks in the order of the registry. */
export function ordenEntero(e: Disposicion, registro: readonly Panel[]): string[] {
  const suyo = new Set(e.orden);
  return [...e.orden, ...registro.map((p) => p.id).filter((panel) => !suyo.has(panel))];
}

/** The order with a panel put before the one that stands at a position. */
export function mueve(orden: readonly string[], panel: string, i: number): string[] {
  const antes = orden.indexOf(panel);
  const resto = orden.filter((otro) => otro !== panel);
  const destino = antes >= 0 && antes < i ? i - 1 : i;
  return resto.toSpliced(Math.max(0, Math.min(destino, resto.length)), 0, panel);
}

const MINIMO = 150;

/** The upper dock's share, so that each keeps a usable height in a container of `alto` pixels. */
export function acotaReparto(f: number, alto: number): number {
  const menor = alto > 0 ? Math.min(0.45, MINIMO / alto) : 0.15;
  return Math.max(menor, Math.min(Number.isFinite(f) && f !== 0 ? f : 0.5, 1 - menor));
}
