import { nombrePendiente } from './registro';

/** What each region type is called inside a sentence. */
const NOMBRES: Record<string, string> = {
  math: 'fórmula',
  text: 'texto',
  plot: 'gráfica',
  plot3d: 'gráfica 3D',
  matrix: 'matriz',
  table: 'tabla',
  solve: 'resolver',
  code: 'código',
  programa: 'programa',
  hojacalc: 'hoja de cálculo',
  grafico: 'gráfico',
  geogebra: 'GeoGebra',
  image: 'imagen',
  dibujo: 'dibujo',
  web: 'página web',
  slider: 'deslizador',
  controles: 'controles',
};

/** The name that the user reads: "math" → "fórmula"; a type without one goes by its own. */
export const nombreTipo = (tipo: string): string =>
  Object.hasOwn(NOMBRES, tipo) ? NOMBRES[tipo]! : (nombrePendiente(tipo) ?? tipo);

/** The same at the head of a list: "math" → "Fórmula". */
export function tituloTipo(tipo: string): string {
  const nombre = nombreTipo(tipo);
  return Object.hasOwn(NOMBRES, tipo) ? nombre.charAt(0).toUpperCase() + nombre.slice(1) : nombre;
}
