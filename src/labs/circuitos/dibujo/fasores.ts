import { distSegmento } from '../../../kits/plano/geometria';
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

/** An arrow where it stands now, with its direction. */
type Puesto = Fasor & { de: P2; a: P2; u: P2 };

/** How far a name should be from the next arrow, and from the next name. */
const [DE_FLECHA, DE_NOMBRE] = [0.45, 1];

/** Names stand at the head or beside the arrow, where there is room: the first place that is free, or the freest. */
function nombra(flechas: readonly Puesto[]): P2[] {
  const puestos: P2[] = [];
  for (const f of flechas) {
    const [dx, dy] = f.u;
    const medio: P2 = [(f.de[0] + f.a[0]) / 2, (f.de[1] + f.a[1]) / 2];
    const lados: P2[] = [1, -1].map((s) => [medio[0] + s * AIRE * dy, medio[1] - s * AIRE * dx]);
    const sitios: P2[] = f.cadena ? lados : [[f.a[0] + AIRE * dx, f.a[1] + AIRE * dy], ...lados];
    const libre = sitios.map((p) =>
      Math.min(
        1,
        ...flechas.flatMap((o) => (o === f ? [] : distSegmento(p, o.de, o.a) / DE_FLECHA)),
        ...puestos.map((q) => Math.hypot(p[0] - q[0], p[1] - q[1]) / DE_NOMBRE),
      ),
    );
    // rounding must not move a name from one turn to the next
    puestos.push(sitios[libre.findIndex((x) => x > Math.max(...libre) - 1e-6)]!);
  }
  return puestos;
}

/** The arrows when the source has turned by `giro`, and the height of the first one on the vertical. */
export function fasoresEn(lista: readonly Fasor[], centro: P2, giro: number, T: ColoresCircuito): ObjetoPlano[] {
  let cola = centro;
  const flechas = lista.flatMap((f): Puesto[] => {
    const u: P2 = [Math.cos(giro + f.fase), Math.sin(giro + f.fase)];
    const de = f.cadena ? cola : centro;
    const a: P2 = [de[0] + f.largo * u[0], de[1] + f.largo * u[1]];
    if (f.cadena) cola = a;
    return f.largo < 0.05 ? [] : [{ ...f, de, a, u }];
  });
  const nombres = nombra(flechas);
  const objs = flechas.flatMap(({ id, letra, nombre, color, de, a, grosor = 2.6 }, k) => [
    flecha(id, de, a, color, { nombre, grosor, leyenda: false, encuadrar: false }),
    { ...letrero(`${id}r`, nombres[k]!, letra, color), encuadrar: false },
  ]);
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
