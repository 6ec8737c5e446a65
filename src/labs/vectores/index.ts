/*
 * Registers the vector lab and hands each calculation to the function of the open tab, which gets
 * the lab itself, to read its fields, and a fresh palette. Importing this module is enough to
 * register it.
 */
import type { OpcionMenu } from '../../core/documento/tipos';
import { type DatosLab, LabRegion, type PestanaDe, type ResultadoLab } from '../../regions/lab';
import { colores } from './colores';
import { meta } from './meta';
import { lista } from './pestanas/lista';
import { mixto } from './pestanas/mixto';
import { proy3 } from './pestanas/proy3';
import { punto } from './pestanas/punto';
import { suma } from './pestanas/suma';
import { tres } from './pestanas/tres';
import { uno } from './pestanas/uno';
import { uno3 } from './pestanas/uno3';

/**
 * The keys must be the tab ids of `meta`, since `calcula` looks the function up by id.
 */
const PESTANAS = { lista, uno, suma, punto, uno3, proy3, mixto, tres };

export class VectoresLab extends LabRegion<DatosLab, typeof meta> {
  static override readonly META = meta;
  static override readonly RESPUESTAS = {
    lista: 'resultado tresultado',
    uno: 'u',
    suma: 'R tR para lado',
    punto: 'P perp rec',
  };

  calcula({ id }: PestanaDe<typeof meta>): ResultadoLab {
    return PESTANAS[id](this, colores());
  }

  override contextActions(): OpcionMenu[] {
    // Without a 3D scene the two view entries are left out and just the inherited menu remains.
    const escena = this.espacio;
    const suyas: OpcionMenu[] = [
      { icon: 'fa-solid fa-cube', label: 'Vista isométrica', run: () => escena?.preset('iso') },
      { icon: 'fa-solid fa-crosshairs', label: 'Encuadrar la escena', run: () => escena?.encuadrar() },
    ];
    return [...(escena ? suyas : []), ...super.contextActions()];
  }
}
LabRegion.registra(VectoresLab);
