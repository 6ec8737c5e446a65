import type { EspecGrafo } from '../grafo/tipos';
import type { ClaseRegion, Region, RegionRecord } from './tipos';

/** As it was last known, with what is being typed. */
function loSabido(r: Region): RegionRecord {
  const { id, type, x, y, w, h, z, locked, style } = r;
  return { ...(r.ahora ?? r.data), id, type, x, y, w, h, z, locked, style };
}

/** What was changed is kept, also by who can't show it. */
function guardaCambio({ data }: Region, parche: Record<string, unknown>): void {
  for (const [clave, valor] of Object.entries(parche)) {
    if (valor === undefined) delete data[clave];
    else data[clave] = valor;
  }
}

/** Its names stay its own: the formulas below say what is missing, and count with no older value. */
const sinCuenta = ({ id, doc }: Region): EspecGrafo => ({
  writes: doc.graph.nodes.get(id)?.writes ?? null,
  evalFn: () => ({ error: 'Esta región no se pudo calcular' }),
});

const nada = (): void => {};
const nadie = (): never[] => [];

/** What the program asks of a region among others, and what it takes for the answer of one that throws. */
const SI_FALLA: { readonly [gancho in keyof Region]?: (r: Region, dado: never) => unknown } = {
  // on the paper
  _paint: nada,
  applyGeometry: nada,
  applyStyle: nada,
  bounds: ({ x, y, w, h, el }) => ({ x, y, w: w ?? el?.offsetWidth ?? 0, h: h ?? el?.offsetHeight ?? 0 }),
  ocupa: nada,
  order: ({ x, y }) => [y, x],
  ponNombre: nada,
  unmount: (r) => r.el?.remove(),
  // in somebody's hand
  altoPara: nada,
  barraRegion: nada,
  contextActions: nadie,
  focus: nada,
  minSize: nada,
  onResizeEnd: nada,
  onResizeStart: nada,
  resizable: () => false,
  setSelected: nada,
  // what it holds
  _commitNow: nada,
  _patchStyle: nada,
  applyPatch: guardaCambio,
  conBorrador: nada,
  escribiendo: nada,
  serialize: loSabido,
  // what it calculates
  aunCalcula: nada,
  graphSpec: sinCuenta,
  onResult: nada,
  onSymbolic: nada,
  // what others get of it
  contenido: () => [{ es: 'figura' }],
  enClaro: nada,
  exportHTML: nada,
  exportLatex: nada,
  exportMarkdown: nada,
  muestraPapel: nada,
  preparaPapel: async () => {},
  quedaFuera: nadie,
};

/** After these a region shows what it holds. One that fails there may show what is no longer so, and has to say it. */
const SE_VEN: ReadonlySet<string> = new Set(['_paint', 'applyPatch', 'onResult']);

/** What each region has failed in: it is told once, though some are asked with every frame. */
const fallos = new WeakMap<Region, Map<string, string>>();

function anota(r: Region, gancho: string, error: unknown): void {
  const suyos = fallos.get(r) ?? new Map<string, string>();
  fallos.set(r, suyos);
  if (suyos.get(gancho) !== String(error)) console.error('Falló la región', r.id, gancho, error);
  suyos.set(gancho, String(error));
  if (SE_VEN.has(gancho)) r.el?.classList.add('torv-fallida');
}

function olvida(r: Region, gancho: string): void {
  const suyos = fallos.get(r);
  if (suyos?.delete(gancho) && ![...suyos.keys()].some((g) => SE_VEN.has(g))) r.el?.classList.remove('torv-fallida');
}

function descriptor(de: object | null, clave: string): PropertyDescriptor | undefined {
  return de ? (Object.getOwnPropertyDescriptor(de, clave) ?? descriptor(Object.getPrototypeOf(de), clave)) : undefined;
}

/**
 * A region type as sheets use it: one that throws costs only itself its picture or its answer. The others are painted,
 * moved, calculated, saved and printed all the same.
 */
export function aSalvo(Clase: ClaseRegion): ClaseRegion {
  const Guardada = class extends Clase {};
  for (const [gancho, siFalla] of Object.entries(SI_FALLA)) {
    const suyo = descriptor(Clase.prototype, gancho);
    if (!suyo) continue;
    const intenta = (r: Region, dados?: unknown[]): unknown => {
      try {
        // asked each time, as any class asks the one above it
        const suya = Reflect.get(Clase.prototype, gancho, r);
        const responde = dados ? Reflect.apply(suya, r, dados) : suya;
        olvida(r, gancho);
        return responde;
      } catch (error) {
        anota(r, gancho, error);
        return siFalla(r, dados?.[0] as never);
      }
    };
    const guardado = suyo.get
      ? {
          get: function (this: Region) {
            return intenta(this);
          },
        }
      : {
          writable: true,
          value: function (this: Region, ...dados: unknown[]) {
            return intenta(this, dados);
          },
        };
    Object.defineProperty(Guardada.prototype, gancho, { configurable: true, ...guardado });
  }
  return Guardada;
}
