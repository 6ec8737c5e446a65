import { Mecanica } from '../../../math/fisica/mecanica';
import { LabRegion } from '../../../regions/lab';
import type { FisicaLab } from '..';
import { empaqueta, SIN_EJES, toma } from '../dibujo';
import type { Pestana } from '../tipos';
import { escena } from './escenas';
import { fichas, nota, pasos } from './escrito';
import { graficaOscilador } from './grafica';
import type { Montaje } from './tipos';

const { cif } = LabRegion;

/** What a set-up does not show is not there: what was typed before stays in its field. */
function leeMontaje(lab: FisicaLab): Montaje {
  const cuadro = lab.val('oCuadro');
  const conFuerza = cuadro === 'colg' || cuadro === 'amor';
  const [m, k] = [lab.numeroEn('oM', 'kg'), lab.numeroEn('oK', 'N/m')];
  const b = conFuerza ? lab.numeroEn('oB', 'kg/s') : 0;
  const F0 = conFuerza ? lab.numeroEn('oF0', 'N') : 0;
  const wf = F0 ? lab.numeroEn('oWf', 'rad/s') : 0;
  const g = cuadro === 'colg' ? lab.numeroEn('oG', 'm/s^2') : 0;
  if (wf < 0) throw new Error('La frecuencia de la fuerza no puede ser negativa.');
  if (g < 0) throw new Error('La gravedad g no puede ser negativa.');
  return { cuadro, m, k, b, F0, wf, g, dl: (m * g) / k };
}

export const oscilador: Pestana = (lab, T) => {
  const montaje = leeMontaje(lab);
  const { m, k, b, F0, wf, cuadro } = montaje;
  const [x0, v0, tf] = [lab.numeroEn('oX0', 'm'), lab.numeroEn('oV0', 'm/s'), lab.numeroEn('oTf', 's')];
  const mod = Mecanica.oscilador({ m, k, b, x0, v0, F0, wf, tf });
  const tomada = toma(mod, (2 * Math.PI) / Math.max(mod.datos.w0, wf));
  const graf = lab.val('oGraf');
  const n = cuadro === 'colg' ? 'y' : 'x';
  return empaqueta({
    mod,
    ...escena(tomada, T, montaje),
    opcionesPlano: SIN_EJES,
    graf: graficaOscilador(graf, tomada, T, montaje),
    lectura: (t) => {
      const { x, vx } = mod.estado(t);
      return `t = ${cif(t, 4)} s · ${n} = ${cif(x, 4)} m · v = ${cif(vx, 4)} m/s`;
    },
    aviso:
      graf === 'res' &&
      F0 === 0 &&
      'La curva de resonancia dice cuánto responde a una fuerza: elige «con amortiguador» y pon una fuerza F₀.',
    resultados: fichas(mod, montaje),
    pasos: pasos(mod, montaje),
    nota: nota(montaje),
  });
};
