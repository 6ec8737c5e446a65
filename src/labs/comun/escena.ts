import type { ResultadoLab } from '../../regions/lab';
import { INICIAL } from '../../regions/plot3d/camara';
import { construyeDisposicion, llano, temaDe } from '../../regions/plot3d/traduce';

type P3 = readonly [x: number, y: number, z: number];

export interface OpcionesEscena {
  /** The names of the axes; false hides them. */
  ejes?: readonly [x: string, y: string, z: string] | false;
  /** How far each axis reaches to both sides of 0; without it, as far as what is drawn. */
  alcance?: P3;
  /** Equal lengths on all axes, instead of a cube. */
  iguales?: boolean;
  /** Where the viewer stands at first. */
  ojo?: P3;
  /** Texts that nothing in the scene covers, each above its point. */
  rotulos?: readonly { en: P3; texto: string; color: string }[];
}

/** A result's `escena3d`: traces of the charting package, over transparent paper and in the colours of the card. */
export function escena(
  trazas: Record<string, unknown>[],
  { ejes = ['x', 'y', 'z'], alcance, iguales = false, ojo, rotulos = [] }: OpcionesEscena = {},
): NonNullable<ResultadoLab['escena3d']> {
  const [xlab, ylab, zlab] = ejes || ['', '', ''];
  const opciones = { xlab, ylab, zlab, ejes: ejes !== false, aspecto: iguales ? 'data' : 'cube' } as const;
  const fijas = { titulo: '', proyeccion: 'perspective', leyenda: false, barra: false, mismaEscala: false } as const;
  const camara = ojo ? { ...INICIAL, eye: { x: ojo[0], y: ojo[1], z: ojo[2] } } : null;
  return (host, paquete) => {
    const tema = temaDe(host);
    const disposicion = construyeDisposicion({ ...fijas, ...opciones }, camara, tema);
    const marco = disposicion.scene as Record<string, object>;
    for (const [i, lado] of (alcance ?? []).entries())
      Object.assign(marco[`${'xyz'[i]}axis`]!, { range: [-lado, lado] });
    Object.assign(marco, {
      annotations: rotulos.map(({ en: [x, y, z], texto, color }) => ({
        ...{ x, y, z, text: llano(texto), showarrow: false, yshift: 20, bgcolor: tema.superficie, borderpad: 2 },
        font: { color, size: 13 },
      })),
    });
    void paquete.react(host, trazas, disposicion, { displayModeBar: false });
  };
}
