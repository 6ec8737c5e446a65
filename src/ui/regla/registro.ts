import type { AjustesRegla, Tabulador, TipoTabulador } from '../../core/ajenos';
import type { Meta } from '../../core/documento/tipos';
import { PX_CM } from '../../core/medidas';

/** In the order in which the button of the corner goes through them. */
export const TIPOS: Record<TipoTabulador, string> = {
  L: 'izquierda',
  C: 'centrado',
  R: 'derecha',
  '.': 'decimal',
};
const ORDEN = Object.keys(TIPOS) as TipoTabulador[];

export const siguienteTipo = (t: TipoTabulador): TipoTabulador => ORDEN[(ORDEN.indexOf(t) + 1) % ORDEN.length]!;
const esTipo = (t: unknown): t is TipoTabulador => ORDEN.includes(t as TipoTabulador);

export const MAX_TAB = 60;
export const MAX_SANGRIA = 20;
export const MIN_PRIMERA = -10;

type Crudo = Record<string, unknown>;
const objeto = (v: unknown): Crudo => (typeof v === 'object' && v !== null ? (v as Crudo) : {});

function entre(v: unknown, min: number, max: number): number {
  const n = typeof v === 'number' && Number.isFinite(v) ? v : 0;
  return Number(Math.min(max, Math.max(min, n)).toFixed(3));
}

const limpiaTab = (crudo: unknown): Tabulador => {
  const { cm, tipo } = objeto(crudo);
  return { cm: entre(cm, 0, MAX_TAB), tipo: esTipo(tipo) ? tipo : 'L' };
};

/** The ruler's own settings of a sheet, in shape. */
export function limpia(crudo: unknown): AjustesRegla {
  const r = objeto(crudo);
  const tabs = Array.isArray(r.tabs) ? r.tabs.map(limpiaTab) : [];
  return {
    tabs: tabs.sort((a, b) => a.cm - b.cm),
    primera: entre(r.primera, MIN_PRIMERA, MAX_SANGRIA),
    sangria: entre(r.sangria, 0, MAX_SANGRIA),
    tipo: esTipo(r.tipo) ? r.tipo : 'L',
  };
}

export function normaliza(meta: Meta): AjustesRegla {
  const ajustes = limpia(meta.regla);
  meta.regla = ajustes;
  return ajustes;
}

/** A list of stops from any module: records in cm, or positions in paper pixels. What is no position is dropped. */
export function leeTabs(lista: unknown[]): Tabulador[] {
  return lista.flatMap((t) => {
    const { cm, x, tipo } = typeof t === 'number' ? { cm: undefined, x: t, tipo: 'L' } : objeto(t);
    const donde = typeof cm === 'number' ? cm : typeof x === 'number' ? x / PX_CM : Number.NaN;
    return donde >= 0 && Number.isFinite(donde) ? [limpiaTab({ cm: donde, tipo })] : [];
  });
}

/** To half a millimetre, as positions are chosen with the pointer. */
export const aMedioMilimetro = (cm: number): number => Number((Math.round(cm * 20) / 20).toFixed(2));
