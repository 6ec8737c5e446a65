import { dudosas } from '../dudosas';
import { general } from '../dudosas/alcance';
import type { Dudosa, Fallo } from '../lecturas';
import { datos } from './datos';
import { funciones } from './funciones';
import { letras } from './letras';
import { sucesiones } from './sucesiones';
import { unidades } from './unidades';
import { valores } from './valores';

/** A row of `dudosas` that knows the formula beside an error too. */
const enFallo = ({ lee }: Dudosa): Fallo => ({
  lee({ e, mensaje }, leeOtra) {
    const [{ aviso = '', pide, otra, define } = {}] = [lee(e, leeOtra) ?? []].flat();
    const dice = pide === true ? aviso.replace(/\.$/, '') : pide;
    if (!dice) return null;
    if (otra) return { pide: dice, ...otra };
    return { explica: `${dice[0]!.toUpperCase()}${dice.slice(1)}. ${mensaje}`, ...(define && { define }) };
  },
  ejemplos: [],
});

/** The first row that knows the formula speaks. Each stands, with its examples, in the table of what it is about. */
export const FALLIDAS: readonly Fallo[] = [
  valores.sinLeer,
  valores.deSistema,
  enFallo(dudosas.letras.gravedad),
  enFallo(dudosas.unidades.sinSignoDeGrado),
  unidades.numeros,
  funciones.deOtroLibro,
  enFallo(dudosas.funciones.sinParentesis),
  enFallo(dudosas.funciones.versores),
  enFallo(dudosas.unidades.comoFuerza),
  enFallo(dudosas.unidades.enMayusculas),
  enFallo(dudosas.letras.conSustancia),
  enFallo(dudosas.funciones.prima),
  enFallo(dudosas.funciones.escrita),
  funciones.deFuera,
  enFallo(dudosas.unidades.unidadPedida),
  funciones.conLetras,
  letras.parametro,
  datos.sobre,
  enFallo(dudosas.letras.sustancia),
  letras.palabra,
  enFallo(dudosas.datos.recorrido),
  funciones.deOtroPrograma,
  datos.lista,
  datos.llaves,
  enFallo(dudosas.datos.pares),
  datos.concentraciones,
  datos.grupos,
  datos.comaDecimal,
  enFallo(dudosas.datos.porcentaje),
  letras.subindice,
  enFallo(dudosas.letras.potencia),
  enFallo(dudosas.unidades.aMano),
  enFallo(dudosas.letras.conSentido),
  // where another end explains a line, no unit is missing
  enFallo(general.alcance),
  letras.faraday,
  letras.comoUnidad,
  enFallo(dudosas.letras.otraCosa),
  enFallo(dudosas.unidades.interes),
  unidades.regla,
  enFallo(dudosas.letras.carga),
  enFallo(dudosas.unidades.sinUnidad),
  funciones.inversa,
  funciones.elevada,
  funciones.inversaDentro,
  datos.subindices,
  datos.probabilidad,
  letras.aspa,
  enFallo(dudosas.letras.aspa),
  sucesiones.subindice,
  sucesiones.recurrencia,
  sucesiones.sinFin,
  sucesiones.general,
  sucesiones.termino,
  unidades.molar,
  valores.deCuadrado,
  valores.deFuncion,
  valores.deLey,
  valores.sinCifras,
  valores.sinDatos,
];
