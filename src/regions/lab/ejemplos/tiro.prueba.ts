import { type DatosInstante, LabInstante } from '../../lab-animado';
import { LabRegion, type PestanaDe, type ResultadoLab } from '..';
import { meta } from './tiro-meta.prueba';

const { cif, tok } = LabRegion;
const G = 9.8;

export class LabTiro extends LabInstante<DatosInstante, typeof meta> {
  static override readonly META = meta;
  static override readonly BARRA = { ...LabInstante.BARRA, clase: 'fis' } as const;

  calcula({ id }: PestanaDe<typeof meta>): ResultadoLab {
    const v = this.numeroEn('v', 'm/s');
    const angulo = ((id === 'oblicuo' ? this.numero('angulo') : 90) * Math.PI) / 180;
    const [vx, vy] = [v * Math.cos(angulo), v * Math.sin(angulo)];
    if (!(vy > 0)) throw new Error('La piedra no sube.');
    const tf = (2 * vy) / G;
    const alto = vy ** 2 / (2 * G);
    const ancho = Math.max(vx * tf, alto);
    const color = tok('--accent');
    return {
      resultados: [{ rot: 'Altura', txt: `${cif(alto, 4)} m` }],
      vista: { x0: -0.1 * ancho, x1: 1.1 * ancho, y0: -0.1 * alto, y1: 1.2 * alto },
      anim: {
        tf,
        moviles: (t) => [{ id: 'piedra', tipo: 'puntos', pts: [[vx * t, vy * t - (G / 2) * t ** 2]], radio: 7, color }],
        lectura: (t) => `t = ${cif(t, 3)} s`,
      },
    };
  }
}
LabRegion.registra(LabTiro);
