import type {
  CampoOperacion,
  CatalogoOperaciones,
  DatosOperacion,
  DudaDeCampo,
  TipoCampo,
} from '../../../../core/ajenos';
import { avisoDeEscritura } from '../../../formulas/lectura-llana';
import { AREAS } from '../areas';
import { complejos } from './complejos';
import { conjuntos } from './conjuntos';
import { conteo } from './conteo';
import { cuentas } from './cuentas';
import { despejes } from './despejes';
import { diferenciales } from './diferenciales';
import { estadistica } from './estadistica';
import { llano } from './lee';
import { lineal } from './lineal';
import { listas } from './listas';
import { exacta } from './motor';
import { numericos } from './numericos';
import { optimos } from './optimos';
import { bien, type Ejecuta, mal } from './respuesta';
import { series } from './series';
import { sistemas } from './sistemas';
import { triangulos } from './triangulos';
import { trozos } from './trozos';
import { unidades } from './unidades';
import { vectores } from './vectores';

/** The operations that do more than hand their form to the algebra engine. */
const PROPIAS: Readonly<Record<string, Ejecuta>> = {
  ...cuentas,
  ...despejes,
  ...sistemas,
  ...triangulos,
  ...lineal,
  ...vectores,
  ...optimos,
  ...conteo,
  ...listas,
  ...trozos,
  ...series,
  ...diferenciales,
  ...numericos,
  ...conjuntos,
  ...complejos,
  ...estadistica,
  ...unidades,
};

/** The others that the engine knows by another name. */
const EN_EL_MOTOR: Readonly<Record<string, string>> = {
  despejar_formulario: 'despejar_todas',
};

const EJECUTA = new Map<string, Ejecuta>(
  AREAS.flatMap((a) => a.fichas.map((f) => [f.id, PROPIAS[f.id] ?? exacta(f, EN_EL_MOTOR[f.id])])),
);

const FORMULAS = new Set<TipoCampo>(['expresion', 'multilinea', 'vector', 'matriz']);

/** Equations with primes are texts for the engine. */
const esFormula = ({ nombre, tipo }: CampoOperacion): boolean => FORMULAS.has(tipo) || nombre === 'expresion';

/** How a formula was read that people also write for something else: in «log(x+6,8)» the 8 is the base. */
const avisoDeLectura = (id: string, datos: DatosOperacion): string | undefined =>
  AREAS.flatMap((a) => a.fichas.find((f) => f.id === id)?.campos ?? [])
    .flatMap((c) => (esFormula(c) ? (avisoDeEscritura(llano(datos[c.nombre])) ?? []) : []))
    .at(0);

/** Runs an operation. Whatever happens comes back as a result. */
export const ejecuta: CatalogoOperaciones['ejecutar'] = async (id, datos = {}, ctx = {}) => {
  const operacion = EJECUTA.get(id);
  if (!operacion) return mal(`No conozco la operación «${id}».`);
  const dudas: DudaDeCampo[] = [];
  try {
    const r = await operacion(datos, { ...ctx, dudas });
    const nota = [r.nota, avisoDeLectura(id, datos)].filter(Boolean).join(' ');
    return { ...bien({ ...r, nota }), dudas };
  } catch (error) {
    return { ...mal(error), dudas };
  }
};
