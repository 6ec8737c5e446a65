import type { Documento, Tarjeta } from '../../core/documento';
import { nombreLibre } from '../../math/controles/libre';

/** A second slider hides neither the first nor a constant. */
const nuevo = (doc: Documento): { name: string } => ({
  name: nombreLibre(new Set(doc.graph.definitions().map((d) => d.name))),
});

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
