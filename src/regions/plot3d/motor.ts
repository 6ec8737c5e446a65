import { traeArchivo } from '../base/carga';

type Pieza = Record<string, unknown>;

/** The drawing package, as far as it is used here. */
export interface Motor3D {
  react(host: HTMLElement, trazas: Pieza[], disposicion: Pieza, config?: Pieza): Promise<unknown>;
  relayout(host: HTMLElement, cambios: Pieza): Promise<unknown>;
  purge(host: HTMLElement): void;
  toImage(
    que: HTMLElement | Pieza,
    o: { format: 'png' | 'svg'; width: number; height: number; scale?: number },
  ): Promise<string>;
}

/** A chart's element once the package has drawn in it. */
export type HostMotor = HTMLElement & {
  on?(ev: 'plotly_relayout' | 'plotly_afterplot', fn: (cambios: Record<string, unknown>) => void): void;
};

const importa = async (): Promise<Motor3D> => {
  const { default: motor } = await import('plotly.js-gl3d-dist-min');
  return motor as unknown as Motor3D;
};

/** Brings the package, once for everybody who asks; a failure is told in a sentence, and the next call tries again. */
export async function cargaMotor3D(): Promise<Motor3D> {
  await traeArchivo('motor-3d', importa);
  return importa();
}

/**
 * Runs what makes a chart's canvas. Its picture stays there after it was shown, for the paper and for whoever copies the
 * page: the package has no setting for it.
 */
export function conMemoria<T>(hace: () => T): T {
  const proto = HTMLCanvasElement.prototype;
  const suyo = proto.getContext;
  proto.getContext = function (this: HTMLCanvasElement, tipo: string, o?: object) {
    return suyo.call(this, tipo as '2d', /webgl/.test(tipo) ? { ...o, preserveDrawingBuffer: true } : o);
  } as typeof suyo;
  try {
    return hace();
  } finally {
    proto.getContext = suyo;
  }
}
