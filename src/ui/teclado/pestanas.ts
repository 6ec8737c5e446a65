import { nameToLatex, unidadEnFormula } from '../../core/escritura';
import { bonito } from '../../core/unidades/rotulo';
import {
  CONSTANTES_TECLADO,
  type DefinicionPestana,
  type FilaTeclado,
  PESTANAS_TECLADO,
  type Tecla,
  UNIDADES_TECLADO,
} from '../../datos/teclado';

type Seccion = readonly [titulo: string, simbolos: readonly string[]];

const unidad = (unidad: string): Tecla => ({
  l: bonito(unidad).replaceAll('*', '·'),
  i: unidadEnFormula(unidad),
  o: { unidad, txt: true },
});

function constante(constante: string): Tecla {
  const latex = nameToLatex(constante);
  return { l: latex, i: latex, o: { constante } };
}

const filas = (secciones: readonly Seccion[], g: number, tecla: (simbolo: string) => Tecla): FilaTeclado[] =>
  secciones.flatMap(([titulo, simbolos]) => [titulo, { g, k: simbolos.map(tecla) }]);

const { basico, griego, funciones, calculo, numeros } = PESTANAS_TECLADO;

/** The tabs of the keyboard in their order. */
export const KBD: Readonly<Record<string, DefinicionPestana>> = {
  basico,
  griego,
  funciones,
  calculo,
  numeros,
  unidades: { t: 'Unidades', c: 'kg', rows: filas(UNIDADES_TECLADO, 6, unidad) },
  constantes: { t: 'Constantes físicas', c: 'ħ', rows: filas(CONSTANTES_TECLADO, 5, constante) },
  variables: { t: 'Variables de la hoja', c: 'm=', vivo: true, rows: [] },
};
