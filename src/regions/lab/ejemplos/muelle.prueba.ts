import { LabAnimado } from '../../lab-animado';
import { LabRegion, type ObjetoPlano, type PestanaLab, type ResultadoLab } from '..';
import { meta } from './muelle-meta.prueba';

const { cif, cifTex, tok } = LabRegion;

export class LabMuelle extends LabAnimado {
  static override readonly META = meta;
  private amplitud = 0;
  private omega = 0;
  private readonly masa: ObjetoPlano = { id: 'masa', tipo: 'puntos', pts: [[0, 0]], radio: 12, drag: true };
  private readonly cursor: ObjetoPlano = { id: 'cursor', tipo: 'puntos', pts: [[0, 0]], radio: 5 };

  calcula(_p: PestanaLab): ResultadoLab {
    this.amplitud = this.numeroEn('A', 'm');
    this.omega = Math.sqrt(this.numeroEn('k', 'N/m') / this.numeroEn('m', 'kg'));
    if (!(this.omega > 0)) throw new Error('La masa y la constante del muelle tienen que ser positivas.');
    const T = (2 * Math.PI) / this.omega;
    this.masa.color = tok('--accent');
    this.coloca();
    const ts = Array.from({ length: 201 }, (_, i) => (i * 4 * T) / 200);
    return {
      vivo: true,
      resultados: [
        { rot: 'Periodo', tex: `T = 2\\pi\\sqrt{\\frac{m}{k}} = ${cifTex(T, 4)}\\ \\text{s}` },
        { rot: 'Energía', txt: `${cif((this.numeroEn('k', 'N/m') * this.amplitud ** 2) / 2, 4)} J` },
      ],
      objetos: [
        {
          id: 'guia',
          tipo: 'linea',
          pts: [
            [-this.amplitud, 0],
            [this.amplitud, 0],
          ],
          estilo: 'dot',
        },
        this.masa,
      ],
      grafica: {
        alineada: false,
        xlab: 't',
        vista: { x0: 0, x1: 4 * T, y0: -1.2 * this.amplitud, y1: 1.2 * this.amplitud },
        objetos: [
          { id: 'x', tipo: 'linea', pts: ts.map((t) => [t, this.lugar(t)]), color: tok('--copper') },
          this.cursor,
        ],
      },
    };
  }

  private lugar(t: number): number {
    return this.amplitud * Math.cos(this.omega * t);
  }

  private coloca(): void {
    const t = this._tAnim % ((8 * Math.PI) / this.omega);
    Object.assign(this.masa, { pts: [[this.lugar(t), 0]] });
    Object.assign(this.cursor, { pts: [[t, this.lugar(t)]] });
  }

  override alFotograma(): void {
    this.coloca();
  }

  override alReiniciar(): void {
    this.coloca();
  }

  override lecturaBarra(): string {
    return `t = ${cif(this._tAnim, 3)} s`;
  }

  override alArrastrar(_id: string, _k: number, x: number): void {
    this._tAnim = 0;
    this.pon('A', LabRegion.cifCampo(Math.abs(x), 3));
  }
}
LabRegion.registra(LabMuelle);
