import { TORV } from '../../torv';
import { pintaMateriales } from './panel';

TORV.Palettes?.registrar({
  id: 'materiales',
  titulo: 'Materiales',
  icono: 'fa-solid fa-cubes',
  orden: 55,
  buscar: true,
  ayuda: 'Propiedades de un centenar de sustancias: se comparan, se ordenan y pasan a la hoja con su unidad.',
  render: pintaMateriales,
});
