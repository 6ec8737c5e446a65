import type { Documento, Tarjeta } from '../../core/documento';

/** A second function does not take the place of the sheet's f. */
function nueva({ graph }: Documento): { name: string } {
  const usados = graph.definitions().map((d) => d.name);
  let name = 'f';
  for (let k = 1; usados.includes(name); k++) name = `f_${k}`;
  return { name };
}

export const tarjeta: Tarjeta = {
  nombre: 'función a trozos',
  icono: 'fa-solid fa-stairs',
  cinta: [
    {
      grupo: 'Bloques',
      orden: 20,
      svg: 'trozos',
      label: 'A trozos',
      title: 'Una función que cambia de fórmula según el tramo',
      alias: 'definida por partes casos',
      nace: nueva,
    },
  ],
  detalle: ({ data }) => `${data.name}(${data.variable})`,
};
