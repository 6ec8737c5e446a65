import type { P2 } from '../../../kits/plano/tipos';
import type { ObjetoPlano } from '../../../regions/lab';
import { type ColoresCircuito, flecha, letrero, linea, ptsCirculo, puntos } from '../../comun';

/** An alternating magnitude as an arrow that turns: how high it stands is its value. */
export interface Fasor {
  id: string;
  /** Written at its head. */
  letra: string;
  nombre: string;
  color: string;
  /** As long as it is drawn, in units of the plane. */
  largo: number;
  /** Ahead of the source, in rad. */
  fase: number;
  /** Begins where the one before ends. */
  cadena?: boolean;
  grosor?: number;
}

const AIRE = 0.55;

/** Lengths for magnitudes of one kind so that neither an arrow nor a sum of them leaves the circle. */
export function escalaDe(
  radio: number,
  cadena: boolean,
  partes: readonly Pick<Fasor, 'largo' | 'fase'>[],
  total: number,
): number {
  let [x, y] = [0, 0];
  const lejos = partes.map(({ largo, fase }) => {
    if (!cadena) return largo;
    x += largo * Math.cos(fase);
    y += largo * Math.sin(fase);
    return Math.hypot(x, y);
  });
  return radio / (Math.max(total, ...lejos) || 1);
}

/** The circle and the vertical on which the values are read. */
export const fondoFasores = ([x, y]: P2, r: number, { suave, cable }: ColoresCircuito): ObjetoPlano[] => {
  const o = { seleccionable: false, leyenda: false } as const;
  return [
    linea('fcir', ptsCirculo([x, y], r), cable, { ...o, grosor: 0.8, trazo: [2, 4] }),
    linea(
      'feje',
      [
        [x, y - r],
        [x, y + r],
      ],
      suave,
      { ...o, grosor: 1 },
    ),
    linea(
      'fhor',
      [
        [x - r, y],
        [x + r, y],
      ],
      suave,
      { ...o, grosor: 0.6 },
    ),
  ];
};

/** The arrows when the source has turned by `giro`, and the height of the first one on the vertical. */
export function fasoresEn(lista: readonly Fasor[], centro: P2, giro: number, T: ColoresCircuito): ObjetoPlano[] {
  let cola = centro;
  const objs = lista.flatMap(({ id, letra, nombre, color, largo, fase, cadena, grosor = 2.6 }) => {
    const [dx, dy] = [Math.cos(giro + fase), Math.sin(giro + fase)];
    const de = cadena ? cola : centro;
    const a: P2 = [de[0] + largo * dx, de[1] + largo * dy];
    if (cadena) cola = a;
    if (largo < 0.05) return [];
    // of a chain the next one begins at the head: its names stand beside the arrows
    const en: P2 = cadena
      ? [(de[0] + a[0]) / 2 + AIRE * dy, (de[1] + a[1]) / 2 - AIRE * dx]
      : [a[0] + AIRE * dx, a[1] + AIRE * dy];
    return [
      flecha(id, de, a, color, { nombre, grosor, leyenda: false, encuadrar: false }),
      { ...letrero(`${id}r`, en, letra, color), encuadrar: false },
    ];
  });
  const alto = lista[0] ? lista[0].largo * Math.sin(giro + lista[0].fase) : 0;
  const punta: P2 = [centro[0] + (lista[0]?.largo ?? 0) * Math.cos(giro + (lista[0]?.fase ?? 0)), centro[1] + alto];
  return [
    linea('fproy', [punta, [centro[0], centro[1] + alto]], T.suave, {
      grosor: 1.1,
      trazo: [3, 3],
      seleccionable: false,
      leyenda: false,
      encuadrar: false,
    }),
    ...objs,
    puntos('fval', [[centro[0], centro[1] + alto]], lista[0]?.color ?? T.V, {
      radio: 5,
      nombre: 'valor de la fuente en ese instante',
      leyenda: false,
      encuadrar: false,
    }),
  ];
}
