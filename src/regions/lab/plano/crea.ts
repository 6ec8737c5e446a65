import type { ConfPlano, Plano } from '../../../kits/plano/tipos';
import type { LabRegion } from '../region';
import { aManoEn } from '../sanea';
import type { VentanaGrande } from '../tipos';
import { sinPedidas } from './opciones';
import { tomaUltima } from './sigue';

type Avisos = Required<Pick<ConfPlano, 'onView' | 'onCasa' | 'onOpts' | 'onMode' | 'onStyle'>>;

/** What the user does to a plane goes into the record: of the card's tab, or of the one that the big window shows. */
function avisos(lab: LabRegion, dame: () => Plano | null, grande: VentanaGrande | null): Avisos {
  const id = (): string => grande?.pestana ?? lab.pestana;
  const opciones = () => ({ opciones: sinPedidas(dame()?.getOpts() ?? {}, lab._res) });
  return {
    onView(vista, quien) {
      const aMano = quien === 'mano';
      if (lab.dibujo.aplicando) return;
      const etiqueta = aMano ? 'Vista del dibujo' : 'Encuadrar el dibujo';
      lab.dibujo.anota({ vista, tocada: aMano, ...opciones() }, etiqueta, id());
    },
    onCasa() {
      const [plano, de] = [dame(), grande ?? lab];
      if (plano) de.tomada = tomaUltima(plano, lab._res ?? {}, de.tomada);
    },
    onOpts(tocado) {
      const tocados = aManoEn(tocado);
      const aMano = tocados && { aMano: { ...lab.dibujo.de(id()).aMano, ...tocados } };
      const soloEjes = tocado.ejes !== undefined && tocado.rejilla === undefined && tocado.menor === undefined;
      lab.dibujo.anota({ ...opciones(), ...aMano }, soloEjes ? 'Ejes del dibujo' : 'Cuadrícula del dibujo', id());
    },
    onMode: (modo) => lab.dibujo.anota({ modo }, 'Herramienta del plano', id()),
    onStyle(_, estilo) {
      const estilos = dame()?.getStyles() ?? {};
      lab.dibujo.anota({ estilos }, estilo ? 'Estilo del dibujo' : 'Devolver el estilo original', id());
    },
  };
}

/** A plane of a laboratory, whose points and clicks reach its hooks. Null where planes are missing. */
export function creaPlano(
  lab: LabRegion,
  host: HTMLElement,
  conf: ConfPlano,
  grande: VentanaGrande | null = null,
): Plano | null {
  const hace = globalThis.VOZEV;
  if (!hace) return null;
  const plano: Plano = hace(host, {
    dyArriba: true,
    conAngulos: true,
    ...avisos(lab, () => plano, grande),
    ...conGestos(lab),
    ...conf,
  });
  return plano;
}

/** Dragged points and clicks, the same on every plane. */
export const conGestos = (lab: LabRegion): ConfPlano => ({
  onDrag: (id, k, x, y) => lab.mano.arrastra(id, k, x, y ?? undefined),
  onDragEnd: () => lab.mano.suelta(),
  onClick: (x, y, objeto) => lab._toca(x, y, objeto),
  onPuntoClic: (id, k) => lab._tocaPunto(id, k),
});
