import { registra, TORV } from '../../torv';
import { pintaAlinear } from './alinear';
import { pintaCapas } from './capas';
import { estado } from './estado';
import { rotulo } from './rotulo';

export const AlinearCapas = { pintaAlinear, pintaCapas, rotulo, estado };

declare module '../../torv' {
  interface Modulos {
    AlinearCapas: typeof AlinearCapas;
  }
}
registra('AlinearCapas', AlinearCapas);

TORV.Palettes?.registrar({
  id: 'alinear',
  titulo: 'Alinear',
  icono: 'fa-solid fa-object-group',
  orden: 45,
  render: pintaAlinear,
  refrescar: pintaAlinear,
});
TORV.Palettes?.registrar({
  id: 'capas',
  titulo: 'Capas',
  icono: 'fa-solid fa-layer-group',
  orden: 46,
  render: pintaCapas,
  refrescar: pintaCapas,
});
