/** The builders of all mechanics tabs: arrows, springs, trails, graphs over time. */
export { aGrados, aRad, deVuelta, plegado } from './angulos';
export { energias, enTiempo, foto, grafica, nivel, type Serie, serie } from './graficas';
export {
  cuerpo,
  empaqueta,
  escalaDe,
  hito,
  magnitud,
  maxAbs,
  resorte,
  SIN_EJES,
  solido,
  suelo,
  sueltos,
  tinta,
  uds,
  udsTex,
} from './piezas';
export { antesDe, estela, estelaReciente, muestrasPor, type Toma, toma } from './tomas';
