import { numeroEscrito } from '../../core/comun/bloque';
import { type EscalaInventada, Termometria } from '../../math/fisica/termometria';
import { type DatosLab, LabRegion, type PestanaDe, type ResultadoLab } from '../../regions/lab';
import { LabAnimado } from '../../regions/lab-animado';
import { arrastraEscalas, arrastraInventada } from './arrastra';
import { escalas } from './escalas';
import { gases } from './gases';
import { arrastraGas } from './gases/arrastra';
import { tomaDato } from './gases/datos';
import type { GeoGas } from './gases/escena';
import type { EstadoTab } from './gases/estado';
import type { MapaGrafica } from './gases/grafica';
import { CajaGas } from './gases/mueve';
import { cambiaUnidad } from './gases/unidades';
import { inventada } from './inventada';
import { escalaDe, leeTemp } from './lee';
import { meta } from './meta';
import { PROBLEMAS } from './problemas';

const { ESCALAS, REFERENCIAS, aCelsius, deCelsius } = Termometria;
const { cifCampo } = LabRegion;

const PESTANAS = { escalas, inventada, gases };

interface Mapa {
  lo: number;
  hi: number;
  y0: number;
  y1: number;
}

const PLANO = /^\s*[-+−]?\d[\d\s]*(?:[.,]\d+)?(?:e[-+]?\d+)?\s*$/i;

export class TermoLab extends LabAnimado<DatosLab, typeof meta> {
  static override readonly META = meta;
  static override readonly RESPUESTAS = {
    escalas: 'Crt Frt Krt Rrt Rert',
  };

  /** What the last calculation drew where: hands are understood by it. */
  _mapa: Mapa | null = null;
  _desl: { xa: number; xb: number } | null = null;
  _mapa2: (Mapa & { E: EscalaInventada }) | null = null;
  _arrId = '';
  _estadoGas: EstadoTab | null = null;
  _geoGas: GeoGas | null = null;
  _gmap: MapaGrafica | null = null;
  readonly _gas = new CajaGas();

  calcula({ id }: PestanaDe<typeof meta>): ResultadoLab {
    return PESTANAS[id](this);
  }

  override construyeCuerpo(): void {
    super.construyeCuerpo();
    // only the gas moves by itself
    this.el?.classList.toggle('es-quieta', this.pestana !== 'gases');
  }

  /** Something of the tab is being dragged, and what it shows must not change its scale meanwhile. */
  quieto(pestana: string): boolean {
    return this.mano.mueve && this.pestana === pestana && this._arrId !== 'desl';
  }

  override alArrastrar(id: string, _k: number, x: number, y = 0): void {
    this._arrId = id;
    if (this.pestana === 'gases') arrastraGas(this, id, x, y);
    else if (this.pestana === 'inventada') arrastraInventada(this, id, x, y);
    else arrastraEscalas(this, id, x, y);
  }

  override alFotograma(dt: number): void {
    if (this.pestana === 'gases') this._gas.avanza(dt);
  }

  override alCambiarCampo(k: Parameters<LabRegion<DatosLab, typeof meta>['alCambiarCampo']>[0], antes: string): void {
    if (k === 'esc') this.cambiaEscala(antes);
    else if (k === 'uP' || k === 'uV' || k === 'uT') cambiaUnidad(this, k, antes);
  }

  /** The temperature stays; only how it is written changes. */
  private cambiaEscala(antes: string): void {
    const texto = this.val('val');
    if (!Object.hasOwn(ESCALAS, antes) || !PLANO.test(texto)) return;
    try {
      const c = aCelsius(numeroEscrito(texto.replace('−', '-').replace(/\s/g, '')), antes);
      this.pon('val', cifCampo(Number(deCelsius(c, this.val('esc')).toPrecision(13))));
    } catch {
      // the calculation will tell
    }
  }

  override alPulsarBoton(k: string, valor: string): string | null {
    if (k === 'dato') return tomaDato(this, valor);
    if (k === 'prob') return this.ponProblema(valor);
    const r = REFERENCIAS.find(({ id }) => id === valor);
    if (!r) return null;
    this.pon('val', cifCampo(Number(deCelsius(r.c, escalaDe(this.val('esc')).id).toPrecision(13))));
    return `Llevar a: ${r.nombre}`;
  }

  private ponProblema(clave: string): string | null {
    const p = PROBLEMAS[clave];
    if (!p) return null;
    for (const k of ['nom', 'p1', 'x1', 'p2', 'x2'] as const) this.pon(k, p[k]);
    this.pon('val2', p.val);
    this.pon('esc2', p.esc);
    return `Problema: ${p.rot}`;
  }

  /** The known temperature that is written now. */
  referencia(): string | null {
    try {
      const { c } = leeTemp(this, 'val', 'esc');
      return REFERENCIAS.find((r) => Math.abs(r.c - c) < 1e-6)?.id ?? null;
    } catch {
      return null;
    }
  }
}
LabRegion.registra(TermoLab);
