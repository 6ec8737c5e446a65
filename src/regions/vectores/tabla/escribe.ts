import { VectoresTabla as T } from '../../../math/vectores/tabla';
import { TarjetaVector } from '../../../math/vectores/tarjeta';
import { anguloEscrito } from '../../../math/vectores/tarjeta/forma';
import { avisa } from '../avisa';
import { esFuncion } from '../lecturas';
import { escribeValor } from '../ordenes/cambia';
import { unidadDeNuevos } from '../plano/escala';
import type { VectoresRegion } from '../region';
import type { Campo } from './columnas';

const unidadDe = (texto: string): { ok: true; unidad: string } | { ok: false; error: string } => {
  const r = TarjetaVector.unidadValida(texto);
  return r.ok ? r : { ok: false, error: `${r.error} Escriba, por ejemplo, N, m, km/h o déjela vacía.` };
};

/**
 * The text of a vector of the plane that is 0 before or after a modulus or an angle is typed: its angle stays written, so
 * that it has a direction again with the next modulus. Null for any other.
 */
function conSuAngulo(texto: string, comps: readonly number[], unidad: string, campo: Campo, escrito: string) {
  const hacia = TarjetaVector.polar(comps).angulo ?? anguloEscrito(texto);
  if (campo === 'mod' && hacia !== undefined) {
    const r = T.leeNumero(escrito);
    const cambia = r.ok && r.valor >= 0 && (r.valor === 0 || !comps.some(Boolean));
    return cambia ? TarjetaVector.textoPolar(r.valor, hacia, unidad) : null;
  }
  if (campo !== 'theta' || comps.some(Boolean)) return null;
  const r = T.leeAngulo(escrito);
  return r.ok ? TarjetaVector.textoPolar(0, r.grados, unidad) : null;
}

/** «de F_1», or of one that has no name. */
export const deQuien = (v: { nombre: string }): string => (v.nombre ? `de ${v.nombre}` : 'del vector');

/** Writes a cell of a vector as one step; answers why not, or null. */
export function escribeCelda(r: VectoresRegion, id: string, campo: Campo, texto: string): string | null {
  const v = r._vector(id);
  if (!v) return 'ese vector ya no está.';
  const suyo = deQuien(v);
  if (campo === 'nombre') {
    const cambio = r.cambiaVector(id, { nombre: texto }, `Cambiar el nombre ${suyo} a ${texto.trim()}`);
    return cambio.ok ? null : cambio.error;
  }
  const leido = r._lect[id];
  if (v.deHoja) return 'lo define la hoja: cámbielo allí.';
  if (!leido?.ok) {
    return `este vector no se entiende («${v.valor}»): corríjalo con doble clic sobre él, en «Como texto».`;
  }
  if (leido.deHoja) return 'usa variables de la hoja: cámbielas allí.';
  const guarda = (comps: readonly number[], unidad: string, etiqueta: string): null => {
    escribeValor(r, id, TarjetaVector.reescribe(v.valor, comps, unidad), `${etiqueta} ${suyo}`);
    return null;
  };
  if (campo === 'unidad') {
    const u = unidadDe(texto);
    return u.ok ? guarda(leido.comps, u.unidad, 'Cambiar la unidad') : u.error;
  }
  const enEspacio = r.modelo.modo === '3d';
  const polar = enEspacio ? null : conSuAngulo(v.valor, leido.comps, leido.unidad, campo, texto);
  if (polar !== null) {
    escribeValor(r, id, polar, `Escribir ${campo === 'mod' ? 'el módulo' : 'el ángulo θ'} ${suyo}`);
    return null;
  }
  const celda = T.aplicaCelda(leido.comps, campo, texto, enEspacio ? 3 : 2);
  if (!celda.ok) return celda.error;
  if (celda.aviso) avisa(celda.aviso, 'info', 5000);
  return guarda(celda.comps, leido.unidad, `Escribir ${celda.que}`);
}

export type CampoNuevo = 'nombre' | 'x' | 'y' | 'z' | 'unidad';

/** Makes a vector of what was typed; answers what is wrong with each cell, or null. */
export function creaVector(
  r: VectoresRegion,
  textos: Partial<Record<CampoNuevo, string>>,
): Partial<Record<CampoNuevo, string>> | null {
  const errores: Partial<Record<CampoNuevo, string>> = {};
  const ejes = r.modelo.modo === '3d' ? (['x', 'y', 'z'] as const) : (['x', 'y'] as const);
  const comps = ejes.map((eje) => {
    const leido = T.leeNumero(textos[eje] ?? '');
    if (!leido.ok) errores[eje] = leido.error;
    return leido.ok ? leido.valor : 0;
  });
  // an empty cell shows the unit of the drawing
  const unidad = unidadDe(textos.unidad?.trim() || unidadDeNuevos(r));
  if (!unidad.ok) errores.unidad = unidad.error;
  const nombre = TarjetaVector.nombreValido(textos.nombre?.trim() || r.nombreNuevo(), {
    usados: r._usados(),
    esFuncion,
  });
  if (!nombre.ok) errores.nombre = nombre.error;
  if (!unidad.ok || !nombre.ok || Object.keys(errores).length) return errores;
  r.agregaVector({ nombre: nombre.nombre, valor: TarjetaVector.textoCart(comps, unidad.unidad) });
  return null;
}
