import { TORV } from '../../torv';
import type { Meta } from '../documento';
import { RE_NOMBRE } from '../documento/identidad';
import type { SitioHecho } from '../documento/tipos';
import { esObjeto, finito, type Objeto, sinClavesPeligrosas, uno } from './copia';

const TAMANOS = ['carta', 'oficio', 'a4', 'a3', 'a5', 'tabloide', 'personalizado', 'libre'] as const;
const TABULADORES = ['L', 'C', 'R', '.'] as const;
const ZOOMS = ['fijo', 'ajustar', 'ancho-pagina', 'ancho-contenido', 'pagina-completa'];
const MAX_TABULADORES = 60;
const MAX_SITIOS = 500;

/** A header and footer record survives a build without the module that draws it. */
function cabecera(hf: unknown): unknown {
  if (!esObjeto(hf)) return undefined;
  if (TORV.EncabezadoPie) return TORV.EncabezadoPie.sanea(hf);
  try {
    return sinClavesPeligrosas(hf);
  } catch {
    return undefined;
  }
}

function pagina(p: Objeto): Objeto {
  const margenes = esObjeto(p.margenes) ? p.margenes : {};
  const lado = (v: unknown, max: number): number | null =>
    v === null || v === undefined ? null : finito(v, 5, max, null);
  const hf = cabecera(p.hf);
  return {
    tamano: uno(p.tamano, TAMANOS, 'carta'),
    orientacion: p.orientacion === 'apaisada' ? 'apaisada' : 'vertical',
    anchoCm: lado(p.anchoCm, 100),
    altoCm: lado(p.altoCm, 200),
    margenes: Object.fromEntries(['arriba', 'abajo', 'izq', 'der'].map((l) => [l, finito(margenes[l], 0, 100, 25)])),
    numeracion: Boolean(p.numeracion),
    saltos: p.saltos !== false,
    ...(hf !== undefined && { hf }),
  };
}

function fondo(f: Objeto): Objeto {
  return {
    id: typeof f.id === 'string' && /^[a-z]{2,20}$/.test(f.id) ? f.id : 'cuadriculado',
    paso: finito(f.paso, 1, 200, 24),
    color: typeof f.color === 'string' && /^#[0-9a-f]{6}$/i.test(f.color) ? f.color : null,
    opacidad: finito(f.opacidad, 0, 1, 1),
  };
}

function regla(r: Objeto): Objeto {
  const tabs = (Array.isArray(r.tabs) ? r.tabs : [])
    .filter((t) => esObjeto(t) && finito(t.cm, 0, 60, null) !== null)
    .slice(0, MAX_TABULADORES)
    .map((t: Objeto) => ({ cm: finito(t.cm, 0, 60, 0), tipo: uno(t.tipo, TABULADORES, 'L') }));
  return {
    tabs,
    primera: finito(r.primera, -10, 20, 0),
    sangria: finito(r.sangria, 0, 20, 0),
    tipo: uno(r.tipo, TABULADORES, 'L'),
  };
}

/** Many sheets hold that room as a row of numbers, where heights and distances of later pages take turns. */
function conNombres([cuanto, desde, alto, ...resto]: unknown[]): Objeto {
  return { cuanto, desde, alto, tramos: resto.flatMap((y, i) => (i % 2 ? [] : { desde: y, cuanto: resto[i + 1] })) };
}

/** The room that regions have made below themselves. */
function sitio(s: Objeto): SitioHecho | null {
  const mide = (n: unknown): number | null => finito(n, 0, 1e6, null);
  const hecho = Object.entries(s).flatMap(([id, v]) => {
    const h = Array.isArray(v) ? conNombres(v) : esObjeto(v) ? v : {};
    const [cuanto, desde, alto] = [mide(h.cuanto), mide(h.desde), mide(h.alto)];
    if (!cuanto || !desde || !alto || !RE_NOMBRE.test(id)) return [];
    const tramos = (Array.isArray(h.tramos) ? h.tramos.slice(0, MAX_SITIOS) : []).flatMap((t) => {
      const suyo = esObjeto(t) ? { desde: mide(t.desde), cuanto: mide(t.cuanto) } : {};
      return suyo.desde && suyo.cuanto !== null ? { desde: suyo.desde, cuanto: suyo.cuanto } : [];
    });
    return [[id, { cuanto, desde, alto, ...(tramos.length > 0 && { tramos }) }] as const];
  });
  return hecho.length > 0 ? Object.fromEntries(hecho.slice(0, MAX_SITIOS)) : null;
}

/** The sheet's settings, rebuilt key by key. */
export function limpiaMeta(cruda: unknown): Meta {
  const m = esObjeto(cruda) ? cruda : {};
  const creada = m.created;
  const hecho = esObjeto(m.sitio) ? sitio(m.sitio) : null;
  return {
    grid: uno(m.grid, ['ninguna', 'cuadricula', 'puntos', 'milimetrada'], 'cuadricula'),
    page: uno(m.page, ['carta', 'a4', 'libre'], 'carta'),
    zoom: finito(finito(m.zoom, Number.NEGATIVE_INFINITY, Number.POSITIVE_INFINITY, 0) || 1, 0.25, 4, 1),
    snap: m.snap !== false,
    rulers: m.rulers !== false,
    // A short text only: anything deeper would fail at every later save.
    ...(typeof creada === 'string' && creada.length <= 40 && { created: creada }),
    ...(esObjeto(m.pagina) && { pagina: pagina(m.pagina) }),
    ...(esObjeto(m.fondo) && { fondo: fondo(m.fondo) }),
    ...(esObjeto(m.regla) && { regla: regla(m.regla) }),
    ...(ZOOMS.includes(m.zoomModo as string) && { zoomModo: m.zoomModo as string }),
    ...(hecho && { sitio: hecho }),
  };
}
