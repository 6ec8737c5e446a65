import type { Documento, Tarjeta } from '../../core/documento';
import { CONST_FIS } from '../../core/evaluador/constantes';
import { nombreLibre } from '../../math/controles/nombres';

const LETRAS = [...'xabdnpqrstuvwyz'];

/** A second slider hides neither the first nor a constant. */
const nuevo = (doc: Documento): { name: string } => {
  const definidos = doc.graph.definitions().map((d) => d.name);
  return { name: nombreLibre(LETRAS, new Set([...definidos, ...CONST_FIS.map(([nombre]) => nombre)])) };
};

export const tarjeta: Tarjeta = {
  nombre: 'deslizador',
  icono: 'fa-solid fa-sliders',
  cinta: [
    {
      grupo: 'Insertar',
      orden: 60,
      svg: 'deslizador',
      label: 'Deslizador',
      title: 'Mueve un valor y mira qué cambia en la hoja',
      alias: 'slider parámetro',
      pequeno: true,
      nace: nuevo,
    },
  ],
  dice: ({ name, value, unit }) => `${name || 'x'} := ${value ?? 0} ${unit ?? ''}`.trim(),
};
