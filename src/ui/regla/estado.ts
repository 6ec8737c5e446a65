import type { AjustesRegla, EstadoRegla, Margenes, MargenesRegla } from '../../core/ajenos';
import type { VistaHoja } from '../../core/servicios';
import { mismosDatos } from '../../kits/comun';
import { TORV } from '../../torv';
import { limpia, normaliza } from './registro';

/** An inch, in millimetres and in paper pixels: the margins without page design. */
const MM = 25.4;
const PX = 96;

interface Estado {
  hoja: VistaHoja | null;
  /** A handle is being dragged: what follows the ruler waits until it is let go. */
  arrastrando: boolean;
  /** Paints at once, for what must not wait for the next frame. */
  repinta: (() => void) | null;
}
export const regla: Estado = { hoja: null, arrastrando: false, repinta: null };

type Oyente = (estado: EstadoRegla) => void;
const oyentes = new Set<Oyente>();

export function on(_: 'cambio', fn: Oyente): () => void {
  oyentes.add(fn);
  return () => void oyentes.delete(fn);
}

export const ajustes = (): AjustesRegla => normaliza(regla.hoja?.doc.meta ?? {});

export function margenes(): MargenesRegla {
  const pagina = TORV.Pagina?.doc ? TORV.Pagina : null;
  const mm: Margenes = pagina?.get().margenes ?? { arriba: MM, abajo: MM, izq: MM, der: MM };
  const px: Margenes = pagina?.margenesPx() ?? { arriba: PX, abajo: PX, izq: PX, der: PX };
  return {
    izq: mm.izq / 10,
    der: mm.der / 10,
    arriba: mm.arriba / 10,
    abajo: mm.abajo / 10,
    izqPx: px.izq,
    derPx: px.der,
    arribaPx: px.arriba,
    abajoPx: px.abajo,
  };
}

export const estado = (): EstadoRegla => ({ ...structuredClone(ajustes()), margenes: margenes() });

let anunciado = '';
const firma = (): string => JSON.stringify([regla.hoja?.doc.meta.regla, TORV.Pagina?.margenesPx()]);

export function anuncia(): void {
  anunciado = firma();
  const ahora = estado();
  for (const fn of oyentes) {
    try {
      fn(ahora);
    } catch (error) {
      console.error('Regla', error);
    }
  }
}

/** Margins also change elsewhere: in the dialog, or when they are undone. */
export function anunciaSiCambio(): void {
  if (!regla.arrastrando && anunciado !== firma()) anuncia();
}

/** Changes the ruler's settings, as one undo step unless it is silent. What changes nothing leaves no trace. */
export function cambia(parche: Partial<AjustesRegla>, label = 'Regla', silencioso = false): void {
  const { hoja } = regla;
  if (!hoja) return;
  const { doc } = hoja;
  const antes = structuredClone(ajustes());
  const despues = limpia(structuredClone({ ...antes, ...parche }));
  const pon = (registro: AjustesRegla): void => {
    doc.meta.regla = structuredClone(registro);
    TORV.Regla?.dibujar();
    anuncia();
  };
  if (silencioso) {
    pon(despues);
    return;
  }
  if (mismosDatos(antes, despues)) return;
  const conAviso = (registro: AjustesRegla) => (): void => {
    pon(registro);
    doc.emit('update', null);
  };
  doc.history.push({ label, do: conAviso(despues), undo: conAviso(antes) });
}
