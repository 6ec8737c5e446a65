import { CONJUNTOS } from '../../datos/conjuntos-regresion';
import type { OrigenCambio } from '../../regions/base';
import {
  type DatosLab,
  LabRegion,
  type ObjetoPlano,
  type PestanaDe,
  type ResultadoLab,
  type Ventana,
} from '../../regions/lab';
import type { ClaveLab } from '../../regions/lab/tipos';
import { leePares } from '../comun';
import { ajuste } from './ajuste';
import { anova } from './anova';
import { comparar } from './comparar';
import { cabeBien, paleta, vistaDe } from './comun';
import { correlacion } from './correlacion';
import { juego } from './juego';
import { linealizar } from './linealizar';
import { anade, arrastra, quita } from './mano';
import { meta } from './meta';

const PESTANAS = { ajuste, comparar, anova, linealizar, correlacion, juego };

export class RegresionLab extends LabRegion<DatosLab, typeof meta> {
  static override readonly META = meta;
  static override readonly RESPUESTAS = {
    ajuste: 'curva conf pred palos residuos',
    comparar: 'm*',
    anova: 's res qq h palos cook',
    linealizar: 'rec',
    juego: 'opt',
    correlacion: 'mx my yx xy cen tc',
  };

  /** The line of the field that each drawn point was read from. */
  _mapa: number[] = [];
  /** The steps in which a hand writes x and y. */
  _rango: [rx: number, ry: number] = [1, 1];
  /** The last fit, from which that of a moved point is found at once. */
  _ultimo: { modelo: string; coef: readonly number[] } | null = null;
  /** Counts the data that came whole: typed, pasted, chosen. A hand that moves points leaves the window alone. */
  _verDatos = 0;

  get claveDatos(): string {
    return `datos${this._verDatos}`;
  }

  calcula({ id }: PestanaDe<typeof meta>): ResultadoLab {
    return PESTANAS[id](this, paleta());
  }

  override alCambiarCampo(k: ClaveLab<typeof meta>, antes: string): void {
    if (k === 'pares') {
      this._verDatos++;
      // typed and taken back, or pasted from a published table, they are those of a set
      const i = CONJUNTOS.findIndex(({ d }) => d.replaceAll(',', ', ') === this.val('pares').trim());
      const suyo = i < 0 ? '' : String(i);
      if (this.val('ejemplo') !== suyo) this.pon('ejemplo', suyo);
    } else if (k === 'ejemplo') this.carga(this.val('ejemplo'));
    else super.alCambiarCampo(k, antes);
  }

  private carga(elegido: string): void {
    const conjunto = elegido === '' ? undefined : CONJUNTOS[Number(elegido)];
    if (!conjunto) return;
    const { d, m, g } = conjunto;
    this._verDatos++;
    this.pon('pares', d.replaceAll(',', ', '));
    this.pon('modelo', m);
    if (g !== undefined || m === 'polinomica') this.pon('grado', g ?? 2);
    if (this.pestana === 'linealizar') this.pon('tpapel', 'auto');
  }

  /** Whether a step taken back or made again left data that the window of the others does not show well. */
  private otraEscala(antes = ''): boolean {
    if (antes === this.data.campos.pares) return false;
    try {
      const [vieja, nueva] = [antes, this.data.campos.pares ?? ''].map((texto) => {
        const { x, y } = leePares(this, texto);
        return vistaDe(x, y);
      }) as [Ventana, Ventana];
      return !cabeBien(nueva, vieja);
    } catch {
      return true;
    }
  }

  protected override alCambiar(claves: ReadonlySet<string>, antes: Readonly<DatosLab>, origen: OrigenCambio): boolean {
    if (origen !== 'propio' && claves.has('campos') && this.otraEscala(antes.campos.pares)) this._verDatos++;
    return super.alCambiar(claves, antes, origen);
  }

  override alArrastrar(id: string, k: number, x: number, y = 0): void {
    arrastra(this, id, k, x, y);
  }

  override alTocar(x: number, y: number, _objeto: ObjetoPlano | null): string | null {
    return anade(this, x, y);
  }

  override alTocarPunto(id: string, k: number): string | null {
    return quita(this, id, k);
  }
}
LabRegion.registra(RegresionLab);
