import { conSusSignos } from '../../../core/escritura';
import { valueText } from '../../../core/evaluador/muestra';
import { isBool, isQuantity, type Valor } from '../../../core/evaluador/valores';
import { mideComo } from '../../../core/unidades/de-ley';
import { isUnit, parseUnit } from '../../../core/unidades/lee';
import { TORV } from '../../../torv';
import { textoLlano } from '../a-texto';
import { listaRedonda } from '../lecturas/datos/punto';
import { sinPasos, ultimosNumeros } from '../lecturas/ecuaciones/pasos';
import { leeRotulo } from '../lecturas/escrituras/rotulo';
import { sinComparaciones, sinSucesos } from '../lecturas/escrituras/suceso';
import { hojaAqui, lecturaEn } from '../lecturas/lectura';
import { conNombresDeLibro, rotuloDeEjercicio } from '../lecturas/letras/nombres-de-libro';
import { nombreAsignado } from './asigna';
import { ASIGNA, DOS_IGUALES, FUNCION } from './forma';
import { deSucesion } from './reglas';
import { formulaDe, resultadoAqui, type Sitio, ultimoAntes, valorAqui } from './sitio';
import { conLetras, SEGUNDOS_2 } from './valor-escrito';

/** «h = 12m», a number and one letter. */
const CON_UNA_LETRA = /^(\s*-?(?:\d|\{,\}|\.)+)([a-zA-Z])(\^\{?\d\}?)?\s*$/;

const NUMERO = /^\s*-?\d+(?:\{,\}\d+)?\s*$/;

/** «α = 45» below α = 30° has degrees too; 0,5 may be one of radians. */
function sonGrados(nombre: string, valor: string, sitio: Sitio): boolean {
  const vale = NUMERO.test(valor) ? valorAqui(nombre, sitio) : undefined;
  if (!vale || !isQuantity(vale) || vale.unit?.texto !== 'deg') return false;
  return !valor.includes('{,}') || Math.abs(Number(valor.replace('{,}', '.'))) > 2 * Math.PI;
}

/** Metres stay metres when a mass m gets its value by the same press; «b = 2a» below a = 3 is a product. */
function conSuUnidad(nombre: string, valor: string, sitio: Sitio): string {
  if (sonGrados(nombre, valor, sitio)) return `${valor.trim()}\\degree`;
  const [, numero, letra, potencia = ''] = CON_UNA_LETRA.exec(valor) ?? [];
  if (SEGUNDOS_2.test(valor) && valorAqui('s2', sitio) === undefined) return valor.replace(SEGUNDOS_2, '$1^2}');
  if (!letra || !isUnit(letra)) return valor;
  // V = 12V below V := 30 has volts: of itself only 0 is twelve times as much
  if (letra === nombre) return `${numero}\\,${letra}${potencia}`;
  // four litres are no perimeter: in P = 4l below l := 3 cm the letter is the side
  if (!potencia && mideComo(nombre, parseUnit(letra).dim) === false) return valor;
  const da = (l: string | null): RegExpExecArray | null => {
    const asigna = l === null ? null : ASIGNA.exec(l);
    return asigna && textoLlano(asigna[1]!) === letra ? asigna : null;
  };
  const dado = ultimoAntes(sitio, (n) => da(formulaDe(n.id, sitio)) !== null);
  const escrito = dado && formulaDe(dado.id, sitio);
  const vale = valorAqui(letra, sitio);
  const conUnidad = escrito
    ? conLetras(escrito.slice(da(escrito)![0].length))
    : isQuantity(vale) && !vale.isDimensionless();
  return conUnidad ? `${numero}\\,${letra}${potencia}` : valor;
}

/** The value that «d = 0,5·(2,5 + 1,5) =» has beside it. «falso» is none. */
export function valorMostrado(latex: string, { lastResult }: Sitio): Valor | undefined {
  const valor = DOS_IGUALES.test(latex) ? lastResult?.value : undefined;
  return valor && isBool(valor) ? undefined : valor;
}

/** Whether a definition is worth what the formula has shown already. */
function valeLoMismo(latex: string, mostrado: Valor, sitio: Sitio): boolean {
  const { value } = resultadoAqui(lecturaEn(sitio)(latex), sitio);
  return value !== undefined && valueText(value) === valueText(mostrado);
}

/** «m = 5 kg» below m := 5 kg changes nothing. */
export function yaVale(nombre: string, latex: string, sitio: Sitio): boolean {
  const vale = valorAqui(nombre, sitio);
  return vale !== undefined && valeLoMismo(comoDefinicion(latex, sitio, true), vale, sitio);
}

/** «P = V·I = 230·5 = 1150 W» */
const CON_RESULTADO = /=\s*-?(?:\d|\{,\}|\.)+(?:(?:\\,|\\degree)(?:(?!\\(?:cdot|times|div|sqrt))[^=+-])*)?=?\s*$/;

/** «d = v·t = 20·3» keeps its law on the paper when it becomes a definition, where that is worth the same. */
function conSusPasos(latex: string, definida: string, sitio: Sitio): string {
  const alPie = latex.replace(ASIGNA, '$1\\coloneq ');
  const entera = [alPie, `${alPie}=`].find((l) => sinPasos(l) !== null);
  // the result that somebody has written himself needs no other one beside it
  if (!entera || definida === latex || CON_RESULTADO.test(latex)) return definida;
  const { value } = resultadoAqui(lecturaEn(sitio)(definida), sitio);
  return value !== undefined && valeLoMismo(entera, value, sitio) ? entera : definida;
}

/** The same formula as a definition, with the value that it has shown; `pedida` when a message already asks for it. */
export function comoDefinicion(latex: string, sitio: Sitio, pedida = false): string {
  // the end of «P(B) := 1 − P(A) =» begins no other one
  if (latex.includes('\\coloneq')) return latex;
  const rotulo = rotuloDeEjercicio(latex);
  if (rotulo) return rotulo + comoDefinicion(latex.slice(rotulo.length), sitio, pedida);
  const conNombres = sinComparaciones(latex);
  if (conNombres !== latex) return sinSucesos(comoDefinicion(conNombres, sitio, pedida));
  const definida = conSusPasos(latex, traduce(latex, sitio, pedida), sitio);
  const mostrado = definida === latex ? undefined : valorMostrado(latex, sitio);
  if (mostrado === undefined) return definida;
  const alPie = latex.replace(ASIGNA, '$1\\coloneq ');
  return alPie === definida || valeLoMismo(definida, mostrado, sitio) ? definida : alPie;
}

function traduce(latex: string, sitio: Sitio, pedida: boolean): string {
  if (!pedida && nombreAsignado(latex, sitio) === null) return latex;
  const ultimo = sinPasos(latex);
  if (ultimo) return traduce(ultimo, sitio, pedida);
  const sucesion = deSucesion(latex, sitio);
  if (sucesion !== latex) return traduce(sucesion, sitio, pedida);
  const conNombres = conNombresDeLibro(latex, hojaAqui(sitio));
  if (conNombres !== latex) {
    const definida = conSusSignos(sinSucesos(traduce(conNombres, sitio, pedida)), '\\degree ');
    // «E_p(A) = 5 J» goes on as it was written
    const medida = /^([^=]*\\right\))\s*=/.exec(latex)?.[1];
    return medida ? definida.replace(/^.*?(?=\\coloneq)/, () => medida) : definida;
  }
  const rotulo = leeRotulo(latex);
  if (rotulo?.numero) return `${rotulo.nombre}\\coloneq ${rotulo.numero}${rotulo.unidad}`;
  if (FUNCION.test(latex)) {
    const definida = TORV.Remedios?.porPiezas(latex) ?? latex.replace(FUNCION, '$1\\coloneq ');
    return TORV.Remedios?.conLoQueCambia(definida, sitio) ?? definida;
  }
  const [escrito, nombre] = ASIGNA.exec(latex) ?? [];
  const lista = escrito ? listaRedonda(latex) : null;
  if (lista) return lista;
  const numeros = escrito ? ultimosNumeros(latex) : null;
  if (numeros) return TORV.Remedios?.conSuCuenta(latex, sitio) ?? `${nombre}\\coloneq ${numeros}`;
  return escrito ? `${nombre}\\coloneq ${conSuUnidad(textoLlano(nombre!), latex.slice(escrito.length), sitio)}` : latex;
}
