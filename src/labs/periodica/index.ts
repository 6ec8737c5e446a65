/*
 * Defines the periodic table region and registers it on import. A tab's function computes a
 * result, the base class paints it, and _pintaSalida then makes the new table clickable. The
 * methods for cards hand over to the ficha modules, which keep their state in _focoZ and _ficha on
 * the region. Cards close before the body is rebuilt or the region unmounted.
 */
import { focoDentro, ponEstilo } from '../../kits/dom';
import { type CajasSalida, type DatosLab, LabRegion, type PestanaDe, type ResultadoLab } from '../../regions/lab';
import { colores } from '../comun';
import { buscar } from './buscar';
import { ponClave } from './clave';
import { comparar } from './comparar';
import { elemento } from './elemento';
import type { ResultadoTabla } from './escribe';
import estilo from './estilo.css?inline';
import { enlazaTabla } from './ficha/enlaza';
import { abreFicha, cierraFicha, type FichaAbierta, pasaFicha, pintaFicha } from './ficha/ficha';
import { meta } from './meta';
import { propiedades } from './propiedades';
import { tabla } from './tabla';

/**
 * The keys must match the tab ids of meta, since calcula picks the function by id.
 */
const PESTANAS = { tabla, elemento, propiedades, comparar, buscar };

export class PeriodicaLab extends LabRegion<DatosLab, typeof meta> {
  static override readonly META = meta;
  /** Explanations are hidden, in the cards of all of them. */
  static _sinNotas = false;

  /** The element whose cell stands in the order of Tab. */
  _focoZ: number | null = null;
  /**
   * Null while no card is open; abreFicha and cierraFicha are what set it.
   */
  _ficha: FichaAbierta | null = null;

  calcula({ id }: PestanaDe<typeof meta>): ResultadoTabla {
    return PESTANAS[id](this, colores());
  }

  override _pintaSalida(ui: CajasSalida, res: ResultadoLab): void {
    // Asked before the base class paints, because a replaced table takes the focus with it.
    const conFoco = focoDentro(ui.tabla);
    super._pintaSalida(ui, res);
    const { clics } = res as ResultadoTabla;
    if (!ui.tabla || !clics) return;
    // False means this very table was dressed before. Going on would append the colour key a
    // second time.
    if (!this.enlazaTabla(ui.tabla, clics)) return;
    const larga = this.pestana === 'tabla';
    // Toggled and not just added, as the same boxes serve the other tabs too.
    ui.tabla.classList.toggle('es-periodica', larga);
    ui.res?.classList.toggle('es-fina', larga);
    if (larga) {
      ui.tabla.dataset.escribe = this.val('escribe');
      ponClave(ui.tabla, this.val('color') || 'familia');
    }
    // each painting makes a new table
    if (conFoco) this.enfocaCelda();
  }

  override construyeCuerpo(): void {
    this.cierraFicha();
    super.construyeCuerpo();
  }

  protected override beforeUnmount(): void {
    // The card hangs on the body of the page and its keys on window, so neither would go away with
    // the region's own element.
    this.cierraFicha();
    super.beforeUnmount();
  }

  /** To the cell that one comes to with Tab. */
  enfocaCelda(): void {
    this.ui?.tabla.querySelector<HTMLElement>('.es-clic[tabindex="0"]')?.focus({ preventScroll: true });
  }

  /**
   * Inside the method the bare name is the imported function, so this does not call itself.
   */
  enlazaTabla(cont: HTMLElement, clics: NonNullable<ResultadoTabla['clics']>): boolean {
    return enlazaTabla(this, cont, clics);
  }

  abreFicha(z: number): void {
    abreFicha(this, z);
  }

  pasaFicha(paso: 1 | -1): void {
    pasaFicha(this, paso);
  }

  pintaFicha(): void {
    pintaFicha(this);
  }

  cierraFicha(): void {
    cierraFicha(this);
  }
}
// Both calls run once, when the module is first loaded, so importing it is enough to make the
// region available.
ponEstilo(estilo, 'laboratorios');
LabRegion.registra(PeriodicaLab);
