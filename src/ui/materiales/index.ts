import type { ApiPanel } from '../../core/paneles';
import { TORV } from '../../torv';

type Pinta = typeof import('./panel')['pintaMateriales'];

let pinta: Pinta | null = null;

/** The table of substances comes with the first look at it. */
function trae(host: HTMLElement, api: ApiPanel): void {
  import('./panel').then(
    (panel) => {
      pinta = panel.pintaMateriales;
      if (host.childElementCount === 0) pinta(host, api);
    },
    () => api.aviso('No se pudieron traer los materiales. Comprueba la conexión.', { tipo: 'warn' }),
  );
}

TORV.Palettes?.registrar({
  id: 'materiales',
  titulo: 'Materiales',
  icono: 'fa-solid fa-cubes',
  orden: 55,
  buscar: true,
  ayuda: 'Propiedades de un centenar de sustancias: se comparan, se ordenan y pasan a la hoja con su unidad.',
  render: (host, api) => (pinta ?? trae)(host, api),
});
