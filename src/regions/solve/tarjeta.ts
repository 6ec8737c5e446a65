import { llano } from '../../core/comun/llano';
import type { Tarjeta } from '../../core/documento';
import { TORV } from '../../torv';

const operacion = (id: unknown): string => (typeof id === 'string' && TORV.Operaciones?.get(id)?.nombre) || '';

export const tarjeta: Tarjeta = {
  nombre: 'resolver',
  icono: 'fa-solid fa-equals',
  cinta: [
    {
      grupo: 'Bloques',
      orden: 10,
      svg: 'resolver',
      label: 'Resolver',
      title: 'Ecuaciones, derivadas, integrales y más, con sus pasos',
      alias: 'solve ecuación despejar operación',
    },
  ],
  detalle: ({ data }) => (data.modo === 'operacion' ? operacion(data.op) : `busca ${data.find}`),
  dice: ({ modo, op, given, name }) => {
    const que = modo === 'operacion' ? operacion(op) : (Array.isArray(given) ? given : []).map(llano).join(', ');
    return [que || 'Resolver', `${que} ${name ?? ''}`];
  },
};
