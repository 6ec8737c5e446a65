import { type DatosLab, LabRegion, type PestanaDe, type ResultadoLab } from '..';
import { meta } from './recta-meta.prueba';

const { cif, cifCampo, cifTex, tok } = LabRegion;

export class LabRecta extends LabRegion<DatosLab, typeof meta> {
  static override readonly META = meta;

  calcula(p: PestanaDe<typeof meta>): ResultadoLab {
    return p.id === 'curva' ? this.tangente() : this.porPuntos();
  }

  private porPuntos(): ResultadoLab {
    const [ax, ay] = [this.numero('ax'), this.numero('ay')];
    const [bx, by] = [this.numero('bx'), this.numero('by')];
    const [dx, dy] = [bx - ax, by - ay];
    if (dx === 0 && dy === 0) throw new Error('Hacen falta dos puntos distintos.');
    const m = dy / dx;
    const n = ay - m * ax;
    const [cx, cy, lejos] = [(ax + bx) / 2, (ay + by) / 2, Math.max(Math.abs(dx), Math.abs(dy))];
    const puntos = { id: 'p', tipo: 'puntos', drag: true, radio: 6, color: tok('--accent'), nombre: 'A y B' } as const;
    const ecuacion =
      dx === 0
        ? `x = ${cifTex(ax)}`
        : this.val('forma') === 'general'
          ? `${cifTex(dy)}x - ${cifTex(dx)}y = ${cifTex(dy * ax - dx * ay)}`
          : `y = ${cifTex(m)}x + ${cifTex(n)}`;
    return {
      aviso: dx === 0 ? 'Una recta vertical no tiene pendiente.' : undefined,
      resultados: [
        { rot: 'Ecuación', tex: ecuacion, clase: 'ok' },
        { rot: 'Pendiente', txt: dx === 0 ? '—' : cif(m, 4) },
        { rot: 'Distancia', tex: `\\sqrt{${cifTex(dx)}^2 + ${cifTex(dy)}^2} = ${cifTex(Math.hypot(dx, dy), 5)}` },
      ],
      pasos: dx === 0 ? [] : [{ txt: 'La pendiente.', tex: `m = \\frac{${cifTex(dy)}}{${cifTex(dx)}} = ${cifTex(m)}` }],
      tabla: {
        cab: ['', 'x', 'y'],
        filas: [
          ['A', cif(ax), cif(ay)],
          ['B', cif(bx), cif(by)],
        ],
      },
      vista: { x0: cx - lejos, x1: cx + lejos, y0: cy - lejos, y1: cy + lejos },
      objetos: [
        {
          id: 'r',
          tipo: 'linea',
          pts: [
            [ax - 20 * dx, ay - 20 * dy],
            [ax + 20 * dx, ay + 20 * dy],
          ],
          color: tok('--copper'),
          encuadrar: false,
        },
        {
          ...puntos,
          pts: [
            [ax, ay],
            [bx, by],
          ],
        },
      ],
    };
  }

  private tangente(): ResultadoLab {
    const f = this.funcion('f');
    const x0 = this.numero('x0');
    const m = (f(x0 + 1e-5) - f(x0 - 1e-5)) / 2e-5;
    const xs = Array.from({ length: 201 }, (_, i) => x0 - 10 + i / 10);
    const alto = Math.max(6, 3 * Math.abs(m));
    return {
      resultados: [{ rot: 'Pendiente', txt: cif(m, 4) }],
      vista: { x0: x0 - 4, x1: x0 + 4, y0: f(x0) - alto, y1: f(x0) + alto },
      objetos: [
        {
          id: 'f',
          tipo: 'linea',
          pts: LabRegion.cortaPolos(
            f,
            xs.map((x) => [x, f(x)]),
          ),
          color: tok('--accent'),
        },
        {
          id: 't',
          tipo: 'linea',
          pts: [x0 - 10, x0 + 10].map((x) => [x, f(x0) + m * (x - x0)]),
          color: tok('--copper'),
          encuadrar: false,
        },
        { id: 'p', tipo: 'puntos', pts: [[x0, f(x0)]], drag: true, sobreCurva: true, radio: 6 },
      ],
    };
  }

  override alArrastrar(_id: string, k: number, x: number, y?: number): void {
    if (y === undefined) this.pon('x0', cifCampo(x, 4));
    else {
      this.pon(k === 0 ? 'ax' : 'bx', cifCampo(x, 4));
      this.pon(k === 0 ? 'ay' : 'by', cifCampo(y, 4));
    }
  }

  override alTocar(x: number, y: number): string | null {
    if (this.pestana !== 'puntos') return null;
    this.alArrastrar('p', 1, x, y);
    return 'Llevar B';
  }
}
LabRegion.registra(LabRecta);
