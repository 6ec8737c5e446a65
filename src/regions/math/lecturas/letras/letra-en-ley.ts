import { capa } from '../../../../core/evaluador/contexto';
import {
  DE_DOS_LETRAS,
  esCompuestaCorriente,
  esCorriente,
  esNumeroConUnidad,
} from '../../../../core/evaluador/corrientes';
import { conArticulo } from '../../../../core/evaluador/unidad';
import { textoDe } from '../../../../core/evaluador/unidad-de-libro';
import { isQuantity } from '../../../../core/evaluador/valores';
import { soloAbajo } from '../../../../core/evaluador/variables';
import { conHijos } from '../../../../core/lenguaje/arbol';
import { medidasDe } from '../../../../core/lenguaje/medidas';
import type { Nodo } from '../../../../core/lenguaje/tipos';
import { letraDeLey } from '../../../../core/unidades/de-ley';
import { quantity } from '../../../../core/unidades/magnitud';
import { UNIDADES_DE_LETRA } from '../../../../kits/unidades-de-letra';
import { ambitoAqui, resultadoAqui, valorAqui, valorCon } from '../../definiciones/sitio';
import type { EstadoFormula } from '../../vista';
import { expresion, nombreDe } from '../con-sentido';
import type { Duda, Lee, Remedio } from '../lecturas';
import { esPorUnidad } from '../unidades/llanos';
import { avisoDeLetra } from '../unidades/sin-numero';
import { loMide, unidadesDeLibro } from './letras-de-libro';

/**
 * «F/(2·A)», «½·C·V²», «M·I·t/(2·F)»: behind the number of a law a letter without a value looks like its unit. The law tells
 * that it is none, where only with what the letter stands for it comes to something.
 */

const PRUEBA = 'x_0';

/** nFE°, n·F and 2·F, the charge of so many moles of electrons. */
const CARGA_DE_MOLES = /(?<![a-zA-Z\\\d]|\{?,\}?|[_^]\{?)([nz]|\d)((?:\\cdot)?\s*)F(?:(?=E)|(?![a-zA-Z_]))/g;

/** «n = I·t/F» and «m = M·I·t/F»: divided by a force that would measure nothing. */
function entreFaraday(e: EstadoFormula, lee: Lee): string | null {
  const otra = e.latex.replace(/\}\{F(?=\}|\\cdot)/, '}{F_{c}');
  const { value } = otra === e.latex ? {} : resultadoAqui(lee(otra), e);
  return isQuantity(value) && loMide(nombreDe(e), value) !== false ? otra : null;
}

/** The formula with Faraday's constant in it; null where it has none, or where it comes to nothing so. */
function conFaraday(e: EstadoFormula, lee: Lee): string | null {
  if (valorAqui('F', e) !== undefined) return null;
  const noSePuede = e.lastResult?.errorName === 'ErrorDimensional';
  // «= nF» asks for nanofarads
  let seDuda = noSePuede;
  const otra = e.latex.replace(CARGA_DE_MOLES, (todo, n: string, _signo: string, en: number) => {
    seDuda ||= /\d/.test(n);
    return `${n}\\cdot F_{c}${e.latex[en + todo.length] === 'E' ? '\\cdot ' : ''}`;
  });
  if (otra === e.latex) return entreFaraday(e, lee);
  if (!seDuda) return otra;
  const s = lee(otra);
  const { value } = s ? resultadoAqui(s, e) : {};
  // what could not be added, and now can, leaves no doubt
  return isQuantity(value) && (noSePuede || loMide(e.lastResult?.error ? undefined : nombreDe(e), value) !== false)
    ? otra
    : null;
}

const BOTON = {
  boton: 'Es la constante de Faraday',
  ayuda: 'Cambia «F» por «F_c», que vale 96485 C/mol',
};

/** Beside a formula that needs an F, or that came to nothing with so many farads. */
export function faltaFaraday(e: EstadoFormula, lee: Lee): Remedio | null {
  const latex = conFaraday(e, lee);
  return latex === null ? null : { pide: '«F» no tiene valor', ...BOTON, latex };
}

/** The button beside a notice about that letter. */
export function oFaraday(letra: string, e: EstadoFormula, lee: Lee): Pick<Duda, 'otra'> {
  const latex = letra === 'F' ? conFaraday(e, lee) : null;
  return latex === null ? {} : { otra: { ...BOTON, latex } };
}

/** The «CV» of ½CV², the «fL» of 2πfL below a frequency: letters of a law that together are a unit. */
function letrasJuntas(
  leidas: readonly string[],
  e: EstadoFormula,
  conSentido: boolean,
  esMedida: boolean,
): string | undefined {
  const conValor = (l: string): boolean => valorAqui(l, e) !== undefined;
  const faltan = (n: string): boolean => !esMedida && DE_DOS_LETRAS.has(n) && !conValor(n[0]!) && !conValor(n[1]!);
  return leidas.find(
    (n) =>
      /^[a-zA-Z]{2}$/.test(n) && (conValor(n[0]!) !== conValor(n[1]!) || faltan(n)) && !(conSentido && esCorriente(n)),
  );
}

export function letraEnLey(e: EstadoFormula, lee: Lee): Duda[] | null {
  const { _st: s, lastResult, latex } = e;
  const valor = lastResult?.value;
  const nombre = nombreDe(e);
  if (!isQuantity(valor)) return null;
  const leidas = lastResult?.unidades ?? [];
  const conSentido = loMide(nombre, valor) !== false;
  const escrita = expresion(s);
  if (!escrita) return null;
  const ambito = ambitoAqui(e);
  // x := 5mg is a datum as well, but no force is F := 2mg. C := 2L is one unless the sheet has an L further down
  const pegada = escrita.type === 'bin' && escrita.right.type === 'id' ? escrita.right.name : '';
  const medida = s && medidasDe(s)[0];
  // and whatever is called q in 3 L/s, nobody writes a law so
  const enCorrientes = !!medida?.entera && esCompuestaCorriente(textoDe(medida.simbolos));
  const esDato =
    nombre === 'x' || enCorrientes || !!medida?.aparte || (pegada.length === 1 && !soloAbajo(pegada, ambito));
  const esMedida = conSentido || (esDato && esNumeroConUnidad(escrita) && loMide(undefined, valor) !== false);
  const juntas = letrasJuntas(leidas, e, conSentido, esMedida);
  if (esMedida && (!juntas || nombre === undefined || loMide(nombre, valor))) return null;
  const expr = expresion(
    juntas ? lee(latex.replace(new RegExp(`${juntas}(?![a-zA-Z])`, 'g'), [...juntas].join('\\cdot '))) : s,
  );
  // «potencia := 5 CV»
  if (!expr || esPorUnidad(expr, e, valor) || (conSentido && !letraDeLey(nombre!) && esNumeroConUnidad(escrita)))
    return null;
  // an E in volts is no energy, and still something
  const llamada = loMide(undefined, valor) !== false ? nombre : undefined;
  const deLey = [...new Set(leidas.flatMap((n) => (n === juntas ? [...n] : n)))].find((l) => {
    if (!UNIDADES_DE_LETRA.has(l) || valorAqui(l, e) !== undefined) return false;
    const va = (n: Nodo): Nodo =>
      n.type === 'id' && n.name === l && !n.unitHint ? { type: 'id', name: PRUEBA } : conHijos(n, va);
    const ley = va(expr);
    return unidadesDeLibro(l).some((unidad) => {
      const con = capa(ambito, PRUEBA, quantity(1, unidad));
      const value = valorCon(ley, con);
      return isQuantity(value) && (loMide(nombre, value) !== false || loMide(llamada, value) !== false);
    });
  });
  // what comes to nothing has no other reading
  const falta = !esMedida && juntas && DE_DOS_LETRAS.has(juntas) ? juntas : '';
  const letra = deLey ?? [...falta].find((l) => valorAqui(l, e) === undefined);
  if (!letra) return null;
  const aviso = juntas?.includes(letra)
    ? `«${letra}» no tiene valor más arriba, y «${juntas}» se leyó como ${conArticulo(juntas)}.`
    : avisoDeLetra(letra);
  // the core's own notice says the same with more words
  return [
    {
      aviso,
      aLaVista: true,
      calla: [`suelta:${letra}`, `suelta:${juntas}`],
      ...oFaraday(letra, e, lee),
    },
  ];
}
