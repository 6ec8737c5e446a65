/*
 * Describes the program region for the insert ribbon, and turns a saved record into a pair of
 * texts.
 */
import type { Tarjeta } from '../../core/documento';
import type { RegionRecord } from '../../core/documento/tipos';

type Registro = Record<string, unknown>;

const texto = (valor: unknown): string => (typeof valor === 'string' ? valor : '');

/**
 * Saved data is read as unknown: what is not a string becomes empty. Name area, params b and h and
 * doc Base give "area(b, h)" and "area Base".
 */
function dice(datos: RegionRecord): [string, string] {
  const prog = (datos.prog ?? {}) as Registro;
  const params = (Array.isArray(prog.params) ? prog.params : []).map(texto);
  const nombre = texto(prog.nombre) || 'programa';
  return [params.length > 0 ? `${nombre}(${params.join(', ')})` : nombre, `${nombre} ${texto(prog.doc)}`];
}

export const tarjeta: Tarjeta = {
  nombre: 'programa',
  icono: 'fa-solid fa-puzzle-piece',
  cinta: [
    {
      grupo: 'Insertar',
      orden: 90,
      svg: 'programa',
      label: 'Programa',
      title: 'Condiciones, bucles y funciones armados con bloques',
      alias: 'algoritmo diagrama bloques programar',
      pequeno: true,
    },
  ],
  dice,
};
