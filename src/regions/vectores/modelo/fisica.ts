/*
 * Builds a new physics record field by field from whatever was saved, so keys it does not know are
 * left behind. The helpers answer undefined for what does not fit, and `conValor` then removes
 * those keys; the template and the view fall back on a default instead.
 */
import { uno } from '../../../core/hoja/copia';
import { PLANTILLAS_FISICA } from '../../../math/fisica/fuerzas/plantillas';
import type { Fisica } from '../../../math/fisica/fuerzas/tipos';
import { conValor, esObjeto, idOk, medida, punto2, TOPE } from './piezas';

const VISTAS = ['escena', 'dcl', 'poligono'] as const;
const INCLINACION = 75;

/**
 * Only a literal true is kept; false is saved as no key at all.
 */
const si = (v: unknown): true | undefined => (v === true ? true : undefined);

/**
 * Each coefficient stands alone: { s: 0.4, k: 20 } keeps just `s`, and with neither there is no
 * `mu`.
 */
function rozamiento(mu: unknown): Fisica['mu'] {
  if (!esObjeto(mu)) return undefined;
  const { s, k } = conValor({ s: medida(mu.s, 0, 10), k: medida(mu.k, 0, 10) });
  return s === undefined && k === undefined ? undefined : conValor({ s, k });
}

/** The physics record, clean and with its keys in one order. What does not fit is dropped, not clamped. */
export function saneaFisica(f: unknown, hay?: ReadonlySet<string>): Fisica | null {
  if (!esObjeto(f)) return null;
  // A null angle is level ground.
  const angulo = (v: unknown): number | undefined => medida(v === null ? 0 : v, 0, INCLINACION);
  const ids = (Array.isArray(f.incognitas) ? f.incognitas : []).filter((id) => idOk(id) && (!hay || hay.has(id)));
  // The cut to 12 comes before the repeated ids go, so repeats take up places.
  const incognitas = [...new Set<string>(ids.slice(0, 12))];
  const barra = punto2(f.barra);
  const unidadPos = typeof f.unidadPos === 'string' ? f.unidadPos.slice(0, 8).trim() : '';
  return conValor<Fisica>({
    plantilla: uno(f.plantilla, PLANTILLAS_FISICA, 'libre'),
    vista: uno(f.vista, VISTAS, 'escena'),
    verSuma: si(f.verSuma),
    verR: si(f.verR),
    iman: f.iman !== false,
    ejes: f.ejes === true || (typeof f.ejes === 'number' && f.ejes !== 0) || undefined,
    izquierda: si(f.izquierda),
    theta: angulo(f.theta),
    g: medida(f.g, 0, 100, true),
    ancho: medida(f.ancho, 0, TOPE, true),
    mu: rozamiento(f.mu),
    incognitas: incognitas.length ? incognitas : undefined,
    pivote: punto2(f.pivote),
    barra: barra && barra[1] > barra[0] ? barra : undefined,
    unidadPos: unidadPos || undefined,
    theta2: angulo(f.theta2),
    escalaF: medida(f.escalaF, 0, TOPE, true),
    ancla: punto2(f.ancla),
  });
}
