import { anuncia, el } from '../../dom';
import { numeroEje, numeroLog, pasoDeLectura } from '../numeros';
import type { P2 } from '../tipos';
import { mapasDe, type Vivo } from '../vivo';

const AYUDA = 'arrastra: mover · clic + rueda: zoom · regla o botones ↔ ↕: escala de un eje · dos dedos: pinza';
const CONSEJO = 'para acercar con la rueda, haz clic en el plano o mantén pulsada la tecla Ctrl';
/** How long a notice can be read. */
const DURACION = 2600;

export interface Pista {
  el: HTMLElement;
  /** The coordinates of a pixel of the canvas; without one, the help. */
  lee(en?: P2): void;
  /** Something the user has to know, for a while. */
  avisa(texto: string): void;
  aconseja(): void;
}

function lectura(p: Vivo, en: P2): string {
  const [x, y] = mapasDe(p).mundo(...en);
  const { x0, x1, y0, y1 } = p.v;
  const enX = p.op.logX ? numeroLog(x, 4) : numeroEje(x, pasoDeLectura(x1 - x0));
  return `x = ${enX}   y = ${numeroEje(y, pasoDeLectura(y1 - y0))}`;
}

export function hacePista(p: Vivo): Pista {
  const linea = el('div', { class: 'ggl-hint', 'aria-hidden': 'true' });
  let ultimo: P2 | undefined;
  let reloj: ReturnType<typeof setTimeout> | undefined;
  const pinta = (): void => {
    linea.textContent = ultimo ? lectura(p, ultimo) : p.cfg.pista === false ? '' : AYUDA;
    linea.classList.toggle('ggl-hint-ayuda', !ultimo);
  };
  const lee = (en?: P2): void => {
    ultimo = en;
    if (reloj === undefined) pinta();
  };
  const muestra = (texto: string): void => {
    clearTimeout(reloj);
    // Who watches for the class finds the new text, also when one notice follows another.
    linea.classList.remove('ggl-hint-aviso', 'ggl-hint-ayuda');
    linea.textContent = texto;
    linea.classList.add('ggl-hint-aviso');
    reloj = setTimeout(() => {
      reloj = undefined;
      linea.classList.remove('ggl-hint-aviso');
      pinta();
    }, DURACION);
  };
  p.vida.alAcabar(() => clearTimeout(reloj));
  pinta();
  return {
    el: linea,
    lee,
    avisa: (texto) => {
      muestra(texto);
      anuncia('plano-aviso', texto);
    },
    aconseja: () => muestra(CONSEJO),
  };
}
