import { hacePista } from '../../dibujo/pista';
import { anuncia } from '../../dom';
import { numeroEje, numeroLog, pasoDeLectura } from '../numeros';
import type { P2 } from '../tipos';
import { mapasDe, type Vivo } from '../vivo';

const AYUDA = 'arrastra: mover · clic + rueda: zoom · regla o botones ↔ ↕: escala de un eje · dos dedos: pinza';
const CONSEJO = 'para acercar con la rueda, haz clic en el plano o mantén pulsada la tecla Ctrl';
/** How long a notice can be read. */
const DURACION = 2600;

interface PistaPlano {
  el: HTMLElement;
  /** The coordinates of a pixel of the canvas; without one, the help. */
  lee(en?: P2): void;
  /** Something the user has to know, for a while. */
  avisa(texto: string): void;
  aconseja(): void;
}

function lectura(p: Vivo, en: P2): string {
  // a board or a diagram has no coordinates that anybody would look for
  if (p.op.ejes === false && !p.op.rejilla) return '';
  const [x, y] = mapasDe(p).mundo(...en);
  const { x0, x1, y0, y1 } = p.v;
  const lee = (v: number, tramo: number, log?: boolean): string =>
    log ? numeroLog(v, 4) : numeroEje(v, pasoDeLectura(tramo));
  return `x = ${lee(x, x1 - x0, p.op.logX)}   y = ${lee(y, y1 - y0, p.op.logY)}`;
}

export function conPista(p: Vivo): PistaPlano {
  const { el, dice, avisa } = hacePista('ggl-hint', p.vida, DURACION);
  const ayuda = p.cfg.pista === false ? '' : AYUDA;
  const lee = (en?: P2): void => {
    dice(en ? lectura(p, en) : ayuda);
    el.classList.toggle('ggl-hint-ayuda', !en);
  };
  lee();
  const ensena = (texto: string): void => {
    avisa(texto);
    p.cfg.onAviso?.(texto);
  };
  return {
    el,
    lee,
    avisa: (texto) => {
      ensena(texto);
      anuncia('plano-aviso', texto);
    },
    aconseja: () => ensena(CONSEJO),
  };
}
