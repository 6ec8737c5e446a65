/** The ribbon's contracts stand in `core/cinta`, where regions and laboratories can reach them too. */
export type {
  BuscadorCinta,
  CintaAbierta,
  EntradaIndice,
  Ficha,
  FichaGaleria,
  FuenteBusqueda,
  GrupoCinta,
  OpcionesBoton,
  OpcionesChips,
  OpcionesDesplegable,
  OpcionesGaleria,
  OpcionesPopover,
  PestanaCinta,
} from '../../core/cinta';
export { fuentesBusqueda, registraFuente, registraGrupo } from '../../core/cinta';
