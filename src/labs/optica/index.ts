import { type DatosLab, LabRegion, type PestanaDe, type ResultadoLab } from '../../regions/lab';
import { aberturas } from './aberturas';
import { arrastra } from './arrastra';
import { banco } from './banco';
import { BANCO, type PlantillaBanco } from './banco/plantillas';
import { coloresOptica } from './comun/colores';
import { lugarDe } from './comun/imagen';
import { focalDeCaras } from './comun/lente';
import { difraccion } from './difraccion';
import { dioptrio } from './dioptrio';
import { espectros } from './espectros';
import { espejo } from './espejo';
import { lamina } from './lamina';
import { lente } from './lente';
import { meta } from './meta';
import { planos } from './planos';
import { prisma } from './prisma';
import { refraccion } from './refraccion';

const PESTANAS = {
  espejo,
  lente,
  dioptrio,
  refraccion,
  lamina,
  prisma,
  planos,
  banco,
  aberturas,
  difraccion,
  espectros,
};

/** Where the buttons put the object, in focal lengths. */
const CASOS = { lejos: '3', doble: '2', entre: '1.5', foco: '1', cerca: '0.5' } as const;

export class OpticaLab extends LabRegion<DatosLab, typeof meta> {
  static override readonly META = meta;
  static override readonly RESPUESTAS = {
    espejo: 'F Ft rbi img imgt rar rac rbr rbc rcr rcc rdr rdc',
    lente: 'rbi img imgt rar rac rbr rbc rdr rdc',
    dioptrio: 'F Ft Fi Fit rbi img imgt rar rac rbr rbc rcr rcc rdr rdc',
    planos: 'im ti',
    banco: 'br brv bimg bimgt',
    refraccion: 'rr rt a2 a2t',
    prisma: 'ca cb cc rayb rayc nor2 a4 a4t tr tv',
    lamina: 'no2 d dt a2 a2t a3 a3t',
    espectros: 'r',
  };

  calcula({ id }: PestanaDe<typeof meta>): ResultadoLab {
    return PESTANAS[id](this, coloresOptica());
  }

  override alCambiarCampo(k: Parameters<LabRegion<DatosLab, typeof meta>['alCambiarCampo']>[0]): void {
    // a bench that was typed is no template any more, which can then be chosen again
    if (k === 'bmont') this.pon('bplant', 'libre');
    const elegida = this.val('bplant');
    if (k !== 'bplant' || !Object.hasOwn(BANCO, elegida)) return;
    const p: PlantillaBanco = BANCO[elegida as keyof typeof BANCO];
    this.pon('bmont', p.montaje);
    this.pon('bobj', p.obj);
    if (p.obj === 'infinito') this.pon('bang', p.ang);
    else {
      this.pon('bx', p.x);
      this.pon('bh', p.h);
    }
  }

  override alArrastrar(id: string, _k: number, x: number, y = 0): void {
    arrastra(this, id, x, y);
  }

  /** The number of a field that may be empty or half typed; `unidad` for those that count in one. */
  numeroDe(k: Parameters<this['numero']>[0], unidad?: string): number | null {
    try {
      return unidad ? this.numeroEn(k, unidad, true) : this.numero(k, true);
    } catch {
      return null;
    }
  }

  /** The focal length of the lens tab: by its faces where one is written, else as typed. */
  focalDeLente(): number | null {
    const [r1, r2] = [this.numeroDe('lr1', 'cm'), this.numeroDe('lr2', 'cm')];
    if (r1 !== null || r2 !== null) return focalDeCaras(r1, r2, this.numeroDe('lnv') ?? 1.5);
    const f = this.numeroDe('f', 'cm');
    return f !== null && Math.abs(f) >= 1e-9 ? f : null;
  }

  /** The focal length by which a row of buttons places the object, and the field that it writes. */
  private referencia(k: string): { f: number | null; campo: 'p' | 'lp' } {
    if (k === 'lcaso') return { f: this.focalDeLente(), campo: 'lp' };
    const R = this.numeroDe('R', 'cm');
    return { f: R && R / 2, campo: 'p' };
  }

  override alPulsarBoton(k: string, valor: string): string | null {
    const { f, campo } = this.referencia(k);
    if (!f) return null;
    this.pon(campo, LabRegion.cifCampo(Number(valor) * Math.abs(f), 10));
    return 'Poner el objeto en su sitio';
  }

  /** The button of the place where the object stands. */
  casoDe(k: string): string | null {
    const { f, campo } = this.referencia(k);
    const p = this.numeroDe(campo, 'cm');
    return f && p ? CASOS[lugarDe(p, Math.abs(f))] : null;
  }
}
LabRegion.registra(OpticaLab);
