/** A vector from the origin, with its name and value beside it. */
export const vector = (id: string, nombre: string, valor: string, color: string) => ({
  id,
  nombre,
  valor,
  desde: [0, 0],
  color,
  ver: { rotulo: true, valor: true, componentes: false },
});

/** What a vectors region shows of its plane. */
export const ventana = (xmin: number, xmax: number, ymin: number, ymax: number, unidadEje = '') => ({
  xmin,
  xmax,
  ymin,
  ymax,
  unidadEje,
  rejilla: true,
  ejes: true,
  iguales: true,
});
