/*
 * Runs the oscilloscope tab: reads the two signals, works out how their frequencies relate, and
 * hands both to the drawing, the text and the animation. The screen size is kept in the lab, and
 * drags rebuild the geometry from it, so the knob is looked for where it was drawn.
 */
import { Lissajous, type ParLissajous } from '../../../math/fisica/lissajous';
import { LabRegion, type ResultadoLab } from '../../../regions/lab';
import { colores } from '../../comun';
import type { OndasLab } from '..';
import { reduceGrados } from '../campos/lissajous';
import { quietosLis } from './dibujo';
import { fichas, nota, pasos } from './escrito';
import { geomLis, pantallaPara } from './geometria';
import { type Figura, mueveLis, tiempos } from './mueve';

const { cif, cifCampo } = LabRegion;

function lee(lab: OndasLab): ParLissajous {
  const par = {
    Ax: lab.numeroEn('lAx', 'cm'),
    Ay: lab.numeroEn('lAy', 'cm'),
    fx: lab.numeroEn('lfx', 'Hz'),
    fy: lab.numeroEn('lfy', 'Hz'),
    delta: (lab.numeroEn('ldel', '°') * Math.PI) / 180,
  };
  // Negative values stop the calculation with a message; zero is allowed and means a signal at
  // rest.
  if (par.Ax < 0 || par.Ay < 0)
    throw new Error('Las amplitudes no pueden ser negativas: para dar la vuelta a la figura, cambia el desfase.');
  if (par.fx < 0 || par.fy < 0) throw new Error('Las frecuencias no pueden ser negativas.');
  return par;
}

export function lissajous(lab: OndasLab): ResultadoLab {
  const par = lee(lab);
  // a signal without height stands still, whatever its frequency
  const R = Lissajous.relacion(par.Ax && par.fx, par.Ay && par.fy);
  // under the hand the screen keeps its size
  if (!lab.mano.mueve) lab._pantallaLis = pantallaPara(Math.max(par.Ax, par.Ay));
  const G = geomLis(lab._pantallaLis);
  const f: Figura = { par, R, G, T: colores(), conSenales: lab.val('lsen') === '1' };
  const { lenta } = tiempos(par, R);
  return {
    anim: {
      tf: Number.POSITIVE_INFINITY,
      estaticos: quietosLis(f, {
        figura: lab.val('lfig') === '1',
        toques: lab.val('ltang') === '1',
        medidas: lab.val('lmed') === '1',
      }),
      moviles: mueveLis(f),
      // Animation time is scaled by lenta here just as for the moving point, so the numbers belong
      // to the point on the screen.
      lectura: (t) => {
        const [x, y] = Lissajous.punto(par, t * lenta);
        return `x = ${cif(x, 3)} cm · y = ${cif(y, 3)} cm`;
      },
    },
    vista: G.vista,
    opcionesPlano: { ejes: false, rejilla: false, menor: false },
    resultados: fichas(par, R),
    pasos: pasos(par, R),
    nota: nota(par, R),
  };
}

/** The knob is drawn to multiples of this, from so near. */
const [CUARTO, IMAN] = [45, 4];

export function arrastraLis(lab: OndasLab, id: string, x: number, y: number): void {
  const { S, C } = geomLis(lab._pantallaLis);
  // Amplitudes move in steps of a power of ten: for S = 7.5 the step is 0.1, and a hand at 3.27
  // writes 3.3.
  const paso = 10 ** Math.floor(Math.log10(S / 50));
  const amplitud = (v: number, tope: number): string =>
    cifCampo(Math.min(tope * S, paso * Math.round(Math.abs(v) / paso)), 6);
  if (id === 'hAx') lab.pon('lAx', amplitud(x, 1.4));
  if (id === 'hAy') lab.pon('lAy', amplitud(y, 1.25));
  // At the very centre of the knob a hand has no angle, so δ is left as it was.
  if (id !== 'hdel' || Math.hypot(x - C[0], y - C[1]) <= 1e-9) return;
  const g = reduceGrados(Math.round((Math.atan2(y - C[1], x - C[0]) * 180) / Math.PI));
  // At 87° the nearest multiple is 90, 3 away, and the knob snaps to it; at 50° the nearest is 45,
  // 5 away, and 50 stays. A snap to 360 is written as 0.
  const cerca = CUARTO * Math.round(g / CUARTO);
  lab.pon('ldel', Math.abs(g - cerca) <= IMAN ? cerca % 360 : g);
}
