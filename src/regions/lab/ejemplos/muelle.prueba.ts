import { LabAnimado } from '../../lab-animado';
import { type DatosLab, LabRegion, type ResultadoLab } from '..';
import { meta } from './muelle-meta.prueba';

const { cif, cifCampo, cifTex, tok } = LabRegion;

export class LabMuelle extends LabAnimado<DatosLab, typeof meta> {
  static override readonly META = meta;

  calcula(): ResultadoLab {
    const [A, k, m] = [this.numeroEn('A', 'm'), this.numeroEn('k', 'N/m'), this.numeroEn('m', 'kg')];
    const omega = Math.sqrt(k / m);
    if (!(omega > 0)) throw new Error('La masa y la constante del muelle tienen que ser positivas.');
    const T = (2 * Math.PI) / omega;
    const x = (t: number): number => A * Math.cos(omega * t);
    const ts = Array.from({ length: 201 }, (_, i) => (i * 4 * T) / 200);
    const [azul, cobre] = [tok('--accent'), tok('--copper')];
    return {
      resultados: [
        { rot: 'Periodo', tex: `T = 2\\pi\\sqrt{\\frac{m}{k}} = ${cifTex(T, 4)}\\ \\text{s}` },
        { rot: 'Energía', txt: `${cif((k * A ** 2) / 2, 4)} J` },
      ],
      vista: { x0: -1.5 * A, x1: 1.5 * A, y0: -A / 2, y1: A / 2 },
      anim: {
        tf: Number.POSITIVE_INFINITY,
        estaticos: [
          {
            id: 'guia',
            tipo: 'linea',
            pts: [
              [-A, 0],
              [A, 0],
            ],
            estilo: 'dot',
          },
        ],
        moviles: (t) => [{ id: 'masa', tipo: 'puntos', pts: [[x(t), 0]], radio: 12, drag: true, color: azul }],
        lectura: (t) => `t = ${cif(t, 3)} s`,
      },
      grafica: {
        alineada: false,
        xlab: 't',
        vista: { x0: 0, x1: 4 * T, y0: -1.2 * A, y1: 1.2 * A },
        objetos: [{ id: 'x', tipo: 'linea', pts: ts.map((t) => [t, x(t)]), color: cobre }],
        cursor: (t) => [{ id: 'cursor', tipo: 'puntos', pts: [[t % (4 * T), x(t)]], radio: 5 }],
      },
    };
  }

  override alArrastrar(_id: string, _k: number, x: number): void {
    this._tAnim = 0;
    this.pon('A', cifCampo(Math.abs(x), 3));
  }
}
LabRegion.registra(LabMuelle);
