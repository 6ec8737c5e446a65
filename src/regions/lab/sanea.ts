import type { RegionRecord } from '../../core/documento/tipos';
import { esObjeto, type Objeto } from '../../core/hoja';
import type { ModoPlano } from '../../kits/plano/tipos';
import type { AMano, CampoLab, DatosLab, DibujoPestana, MetaLab, Ventana } from './tipos';

const MODOS: readonly unknown[] = ['pan', 'select', 'zoom', 'escx', 'escy'] satisfies ModoPlano[];
const A_MANO = ['rejilla', 'menor', 'ejes'] as const;

/** What each field starts with. One that stands in several tabs takes what the last of them says. */
export const defectos = ({ pestanas }: MetaLab): Record<string, string> =>
  Object.fromEntries(
    pestanas.flatMap((p) => p.campos).flatMap((c) => (c.def === undefined ? [] : [[c.k, String(c.def)]])),
  );

/** What the selectors offer whose options never change. */
function ofrecido({ pestanas }: MetaLab): Map<string, Set<string>> {
  const todo = new Map<string, Set<string>>();
  const campos = pestanas.flatMap((p) => p.campos);
  const fijo = (c: CampoLab): boolean => c.tipo === 'sel' && !c.opcionesDin && !c.gruposDin;
  const libres = new Set(campos.filter((c) => !fijo(c)).map((c) => c.k));
  for (const { k, opciones = [], grupos = [] } of campos) {
    if (libres.has(k)) continue;
    const suyas = [...opciones, ...grupos.flatMap((g) => g.opciones)].map(([valor]) => valor);
    todo.set(k, new Set([...(todo.get(k) ?? []), ...suyas]));
  }
  return todo;
}

/** The fields of a record. A selector holds one of its options, so that who calculates need not ask. */
function campos(r: RegionRecord, meta: MetaLab): Record<string, string> {
  const propios = defectos(meta);
  const todos = { ...propios, ...textos(r.campos) };
  for (const [k, valores] of ofrecido(meta)) {
    if (valores.size && !valores.has(todos[k] ?? ''))
      todos[k] = valores.has(propios[k] ?? '') ? (propios[k] ?? '') : [...valores][0]!;
  }
  return todos;
}

/** Texts by key. Numbers and ticks of older records become texts; the rest goes. */
function textos(v: unknown): Record<string, string> {
  if (!esObjeto(v)) return {};
  const escritos = Object.entries(v).flatMap(([k, valor]): [string, string][] => {
    if (typeof valor === 'boolean') return [[k, valor ? '1' : '0']];
    return typeof valor === 'string' || typeof valor === 'number' ? [[k, String(valor)]] : [];
  });
  return Object.fromEntries(escritos);
}

const esVentana = (v: unknown): v is Ventana =>
  esObjeto(v) && ['x0', 'x1', 'y0', 'y1'].every((lado) => Number.isFinite(v[lado]));

/** The booleans among the plane's own switches; null when there is none. */
export function aManoEn(v: unknown): AMano | null {
  if (!esObjeto(v)) return null;
  const tocados = A_MANO.filter((k) => typeof v[k] === 'boolean');
  return tocados.length ? Object.fromEntries(tocados.map((k) => [k, v[k]])) : null;
}

function saneaDibujo(v: Objeto): DibujoPestana {
  const { vista, tocada, opciones, modo, estilos } = v;
  const aMano = aManoEn(v.aMano);
  return {
    ...(esVentana(vista) && { vista }),
    ...(typeof tocada === 'boolean' && { tocada }),
    ...(esObjeto(opciones) && { opciones }),
    ...(aMano && { aMano }),
    ...(MODOS.includes(modo) && { modo: modo as ModoPlano }),
    ...(esObjeto(estilos) && { estilos: estilos as DibujoPestana['estilos'] }),
  };
}

function saneaPlano(v: unknown): DatosLab['plano'] {
  if (!esObjeto(v) || !esObjeto(v.porPestana)) return undefined;
  const suyos = Object.entries(v.porPestana).flatMap(([id, d]) => (esObjeto(d) ? [[id, saneaDibujo(d)]] : []));
  return suyos.length ? { porPestana: Object.fromEntries(suyos) } : undefined;
}

/** The record of a laboratory, complete. Keys that it does not know are kept: a subclass may. */
export function sanea(r: RegionRecord, meta: MetaLab): DatosLab {
  const { plano: guardado, ...resto } = r;
  const plano = saneaPlano(guardado);
  return {
    ...resto,
    pestana: (meta.pestanas.find((p) => p.id === r.pestana) ?? meta.pestanas[0]!).id,
    campos: campos(r, meta),
    ...(plano && { plano }),
  };
}
