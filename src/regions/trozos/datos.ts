import type { RegionRecord } from '../../core/documento/tipos';
import { comoTexto, esObjeto } from '../../core/hoja';
import type { Ventana } from '../../kits/plano/tipos';
import { nombreGuardado } from '../../math/formulas/lectura-llana';
import type { DatosTrozos, Rama } from './tipos';

/** Branches, and characters of an expression and of a limit. */
export const TOPES = { tramos: 200, expr: 20_000, limite: 2000 } as const;

const ejemplo = (v: string): Rama[] => [
  { expr: `${v} + 1`, desde: '', hasta: '1' },
  { expr: '4', desde: '1', hasta: '5' },
  { expr: `${v} - 1`, desde: '5', hasta: '' },
];

function ventana(v: unknown): Ventana | null {
  const { x0, x1, y0, y1 } = (v ?? {}) as Record<string, unknown>;
  const bordes = [x0, x1, y0, y1].map((n) => (typeof n === 'number' ? n : Number.NaN)) as [
    number,
    number,
    number,
    number,
  ];
  if (!bordes.every(Number.isFinite) || bordes[0] >= bordes[1] || bordes[2] >= bordes[3]) return null;
  return { x0: bordes[0], x1: bordes[1], y0: bordes[2], y1: bordes[3] };
}

/** A piecewise function's own keys, complete and clean, from any record; `avisa` takes what was cut. */
export function normaliza(r: Readonly<RegionRecord>, avisa: (texto: string) => void = () => undefined): DatosTrozos {
  const name = nombreGuardado(r.name, 'f');
  const variable = nombreGuardado(r.variable, 't');
  const corta = (v: unknown, tope: number, que: string): string => {
    const escrito = comoTexto(v);
    if (escrito.length <= tope) return escrito;
    avisa(`${que} de la función a trozos «${name}» tenía ${escrito.length} caracteres y se admiten ${tope}`);
    return escrito.slice(0, tope);
  };
  const lista = (Array.isArray(r.ramas) ? r.ramas : []).filter(esObjeto);
  if (lista.length > TOPES.tramos) {
    avisa(`la función a trozos «${name}» tenía ${lista.length} tramos y se admiten ${TOPES.tramos}`);
  }
  const ramas = lista.slice(0, TOPES.tramos).map((x) => ({
    expr: corta(x.expr, TOPES.expr, 'una expresión'),
    desde: corta(x.desde, TOPES.limite, 'un límite'),
    hasta: corta(x.hasta, TOPES.limite, 'un límite'),
  }));
  return {
    name,
    variable,
    ramas: ramas.length > 0 ? ramas : ejemplo(variable),
    modo: r.modo === 'tramos' ? 'tramos' : 'escalones',
    dibujo: r.dibujo !== false,
    vista: ventana(r.vista),
  };
}
