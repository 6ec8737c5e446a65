import { abrevia } from '../../../../core/comun/texto';
import { comoSeTecleo, nameToLatex, nombreTecleado } from '../../../../core/escritura';
import { Evaluator } from '../../../../core/evaluador';
import { valueLatex } from '../../../../core/evaluador/muestra';
import { isFn, isMatrix, isQuantity, type Valor } from '../../../../core/evaluador/valores';
import { conLocales } from '../../../../core/grafo/ambito';
import type { Hallado } from '../../../../core/grafo/tipos';
import { freeNames } from '../../../../core/lenguaje/nombres';
import type { Nodo } from '../../../../core/lenguaje/tipos';
import { dimEq, dimIsZero } from '../../../../core/unidades/dimension';
import { formaDe } from '../../../../math/algebra/sympy/formula/forma';
import { comaEnTex, valorDicho } from '../../../../math/formulas/texfmt/coma';
import { dondeSeEligio, preguntada } from '../../definiciones/de-quien';
import { enCorto } from '../../definiciones/forma';
import { hallazgoDe } from '../../definiciones/hallazgo';
import { conLetras, hayQueOperar } from '../../definiciones/letras';
import {
  ambitoAqui,
  antes,
  deQueCuelga,
  ecuacion,
  formulaDe,
  nombrePedido,
  resultadoAqui,
  type Sitio,
  ultimoAntes,
  unaVez,
  valorCon,
} from '../../definiciones/sitio';
import { nodos } from '../../graficas/ecuacion-diferencial';
import { type EstadoFormula, notasDe, type Vista } from '../../vista';
import { nombreDe } from '../con-sentido';
import { resueltaConDatosViejos } from '../datos/ley-sin-contar';
import { conSusListas } from '../datos/listas-juntas';
import { ecuacionesJuntas } from '../ecuaciones/juntas';
import { dondeSeBusca } from '../ecuaciones/sistema';
import { lecturaEn } from '../lectura';
import type { Duda, Otra } from '../lecturas';
import { loMide } from './letras-de-libro';

/** A value that a press writes keeps the figures that others are calculated with. */
const CIFRAS = 12;

const dicho = (nombre: string, valor: Valor): string => nombreTecleado(`${nombre} = ${valorDicho(valor)}`);

const definicion = (nombre: string, valor: Valor): string =>
  `${nameToLatex(nombre)}\\coloneq ${comaEnTex(valueLatex(valor, { sig: CIFRAS }))}`;

/**
 * A button that gives names a value right above the formula: the newest one counts. Above a function that reads them, since
 * it takes no value from below.
 */
export function conValores(
  valores: readonly Hallado[],
  { doc, latex = '' }: Pick<Sitio, 'doc'> & { latex?: string },
  elegida?: true,
) {
  const todos = valores.map((h) => dicho(h.nombre, h.valor)).join(', ');
  const leen = valores.flatMap(({ lee = '' }) => doc.graph.nodes.get(lee) ?? []);
  const sobre = leen.reduce((a, b) => (antes(b.order, a.order) ? b : a), leen[0]!)?.id;
  return {
    boton: `Con ${abrevia(todos, 40)}`,
    latex,
    ayuda: 'Escribe ese valor encima',
    encima: valores.map((h) => definicion(h.nombre, h.valor)),
    ...(elegida && { elegida }),
    ...(sobre !== undefined && { sobre }),
    dice: `${todos} queda escrito encima como un valor: si cambian sus datos, cámbialo ahí.`,
  };
}

const deDonde = ({ de }: Hallado, e: EstadoFormula): string => {
  const escrita = formulaDe(de, e);
  return escrita ? `, de «${enCorto(escrita)}»` : '';
};

/** 2ⁿ = 64 looks for the n anew. */
const buscadasDeNuevo = (e: EstadoFormula): readonly string[] =>
  (e.lastResult?.needsSymbolic && hallazgoDe(e)?.nombres) || [];

/** Whether other values give the formula an answer as well: of a triangle's sides none is the speed of light. */
function tieneSentido(valores: readonly Hallado[], e: EstadoFormula): boolean {
  const { _st, lastResult } = e;
  if (!_st) return true;
  const ambito = conLocales(ambitoAqui(e), Object.fromEntries(valores.map((h) => [h.nombre, h.valor])));
  const { left, right } = ecuacion(_st) ?? {};
  const [a, b] = [left, right].map((lado) => lado && valorCon(lado, ambito));
  // nor is the height of v² = 2·g·h Planck's constant
  if (isQuantity(a) && isQuantity(b) && !dimEq(a.dim, b.dim)) return false;
  if (!lastResult?.display) return true;
  const { value, error } = Evaluator.runStatement(_st, ambito);
  return !error && !(isQuantity(value) && loMide(nombreDe(e), value) === false);
}

/** «c =» below c² = a² + b² asks for that side, and for no speed of light: nothing on the sheet gave c another value. */
const pideSoloEse = ({ nombre }: Hallado, e: EstadoFormula): boolean =>
  nombrePedido(e._st) === nombre && !ultimoAntes(e, ({ writes }) => [writes].flat().includes(nombre));

/** h = ½·g·t² → t: who asks for the letter means what it finds, and no older datum. */
const seLaPidio = ({ de }: Hallado, e: EstadoFormula): boolean => /\\to(?![a-z])\s*\S/.test(formulaDe(de, e) ?? '');

/** What is said of a value that was found above and did not count. */
function porQueNo(h: Hallado, e: EstadoFormula): Duda {
  const hallado = `${dicho(h.nombre, h.valor)}${deDonde(h, e)}`;
  // no press: with a plain c no energy comes of m·c²
  if (h.esConstante) return { aviso: `«${h.nombre}» es aquí la constante, y no ${hallado}.`, aLaVista: true };
  const cuenta = h.antes ? 'aquí cuenta el valor que se mueve arriba' : 'con ese valor queda una sola letra';
  return { aviso: `${hallado}: ${cuenta}.`, aLaVista: false, otra: conValores([h], e) };
}

/** The found values that a formula counted with, and one press for the older ones that gave way. */
export function contadaConHallados(e: EstadoFormula): Duda[] {
  const { hallados = [], ofrecidos = [], needsSymbolic } = e.lastResult ?? {};
  const buscadas = buscadasDeNuevo(e);
  const conOtro = hallados
    .filter((h) => !buscadas.includes(h.nombre))
    // an equation could have looked for the letter itself
    .filter((h) => (h.antes ? h.porque || dicho('', h.antes) !== dicho('', h.valor) : h.porque || needsSymbolic));
  const conAntes = conOtro.flatMap((h) =>
    h.antes && !pideSoloEse(h, e) && !seLaPidio(h, e) ? { ...h, valor: h.antes } : [],
  );
  const viejos = tieneSentido(conAntes, e) ? conAntes : [];
  const contados = conOtro.map((h) => {
    // what is in sight ends at the first colon
    const porque = h.porque ? ` (${h.porque.replace(':', ',')})` : '';
    return `${dicho(h.nombre, h.valor)}${deDonde(h, e)}${porque}`;
  });
  const otraVez = conOtro.flatMap((h) => (h.porque ? (resueltaConDatosViejos(h.nombre, e) ?? []) : []))[0];
  if (otraVez)
    return [{ aviso: `Calculado con ${contados.join('; ')}: ${otraVez.dice}.`, aLaVista: true, otra: otraVez.otra }];
  return [
    ...(contados.length > 0
      ? [
          {
            aviso: `Calculado con ${contados.join('; ')}.`,
            aLaVista: conOtro.some((h) => h.porque),
            ...(viejos.length > 0 && { otra: conValores(viejos, e) }),
          },
        ]
      : []),
    ...ofrecidos.map((h) => porQueNo(h, e)),
  ];
}

const soloConLetras = (latex: string) => ({
  boton: 'Operar con letras',
  latex: conLetras(latex),
  ayuda: 'Desarrolla y simplifica la expresión sin dar valor a sus letras',
});

/** (x + 3)(x − 3) = below 2x = 8 may be the next exercise, whose x has nothing to do with the one above. */
export function oConSusLetras(e: EstadoFormula): Duda | null {
  const { _st, latex, lastResult } = e;
  const { hallados = [], value } = lastResult ?? {};
  if (_st?.type !== 'eval' || _st.nombre || !hayQueOperar(_st) || !isQuantity(value) || !dimIsZero(value.dim))
    return null;
  const con = [...freeNames(_st.expr).vars].map((n) => hallados.find((h) => h.nombre === n));
  // an older value or the choice among several answers is told already
  if (!con.every((h) => h && !h.antes && !h.porque)) return null;
  const contados = con.map((h) => `${dicho(h!.nombre, h!.valor)}${deDonde(h!, e)}`).join('; ');
  return { aviso: `Calculado con ${contados}.`, aLaVista: false, otra: { ...soloConLetras(latex), alMirar: true } };
}

/** The found values that a formula counted with, be it through what is defined above it. */
const contados = (e: EstadoFormula): Hallado[] =>
  deQueCuelga(e).flatMap((id) => (id === e.id ? e : e.doc.regions?.get(id))?.lastResult?.hallados ?? []);

/** «m =» shows what its definition above has come to. */
function definido(e: EstadoFormula): Hallado[] {
  const { id, s } = preguntada(e);
  const valor = e.lastResult?.value;
  return id !== e.id && s?.type === 'define' && valor ? [{ nombre: s.name, valor, de: id }] : [];
}

/** The data that a formula counts with: h := 9000 kg, or the list [2,1; 3,9] that was taken for a matrix. */
const dadosDe = (e: EstadoFormula): Hallado[] =>
  deQueCuelga(e).flatMap((de) => {
    const { writes, value } = (de !== e.id && e.doc.regions?.get(de)?.lastResult) || {};
    return typeof writes === 'string' && value && !isFn(value) ? [{ nombre: writes, valor: value, de }] : [];
  });

/** What is said of the line that found a value, or gives it: mostly it has just been painted. */
export const loQueDuda = unaVez((e: EstadoFormula) => notasDe(e));

/** α in degrees and α in radians are one angle: who counts with it needs no word. */
function soloSeMuestraAsi({ valor, de }: Hallado, { latex, encima }: Otra, { doc }: EstadoFormula): boolean {
  if (encima) return false;
  const { value } = resultadoAqui(lecturaEn({ id: de, doc })(latex), { id: de, doc });
  return isQuantity(value) && isQuantity(valor) && dimEq(value.dim, valor.dim) && value.si === valor.si;
}

/** Whether a press gives a formula another number: with S := 2 cm·a in place of S := 2a, «S =» is 6 cm² and no more 6 cm. */
function cambiaSuNumero(otra: Otra, de: string, { id, doc, lastResult }: EstadoFormula): boolean {
  const distintos = (a: number, b: number): boolean => a.toPrecision(9) !== b.toPrecision(9);
  // correlacion(x; y) has another number only with the decimals of both lists
  return [...new Set([otra, conSusListas(otra, { id: de, doc })])].some(({ latex, en = de, encima = [] }) => {
    const escritas = [...encima, latex].flatMap((l) => lecturaEn({ id: en, doc })(l) ?? []);
    const [supuesto] = doc.graph.supone(en, escritas, (n) => n.id === id);
    const [antes, ahora] = [lastResult?.value, supuesto?.ahora.value];
    return (
      isQuantity(antes) && isQuantity(ahora) && distintos(antes.si, ahora.si) && distintos(antes.value(), ahora.value())
    );
  });
}

/**
 * P := m·g below m·g·h = ½·m·v², whose g came out as 0,9 m/s² and is in doubt there: whoever reads the weight has to see it
 * too, and the same press mends both. So with «P =» and the doubt of its own definition, where that is about its number.
 */
export function conHalladoEnDuda(e: EstadoFormula): Duda[] {
  const dudas = new Map<string, Duda>();
  const buscadas = buscadasDeNuevo(e);
  const definidos = definido(e);
  const dados = [...dadosDe(e).filter(({ de }) => definidos.every((d) => d.de !== de)), ...definidos];
  for (const h of [...contados(e), ...dados]) {
    const suya = e.doc.regions?.get(h.de) as unknown as (EstadoFormula & { type: string }) | undefined;
    if (suya?.type !== 'math' || buscadas.includes(h.nombre)) continue;
    const { avisos, aLaVista, otra } = loQueDuda(suya);
    if (!aLaVista || !otra || otra.alMirar) continue;
    if (soloSeMuestraAsi(h, otra, e)) continue;
    const esDefinido = definidos.includes(h);
    // how a press took a datum is told where it stands
    if (dados.includes(h) && (otra.latex === suya.tomada?.otra?.latex || !cambiaSuNumero(otra, h.de, e))) continue;
    const { ademas: _, ...sola } = otra;
    // what it has been told of a line above it is told here in the same words
    const propia = otra.en === undefined && !otra.todas;
    // a list is said once, as it was written
    const cual = isMatrix(h.valor) ? deDonde(h, e).replace(', de ', '') : `${dicho(h.nombre, h.valor)}${deDonde(h, e)}`;
    const con = propia && !esDefinido ? `Calculado con ${cual}: ` : '';
    const aviso = con + avisos[0];
    const donde = propia && { en: h.de, ...(otra.encima && { sobre: otra.sobre ?? h.de }) };
    dudas.set(`${otra.boton} ${otra.en ?? h.de}`, { aviso, aLaVista, otra: { ...sola, ...donde } });
  }
  return [...dudas.values()];
}

/**
 * r := 25,4° was chosen among the answers of an equation above, which has others since its data have changed: who counts with
 * it has to see it too.
 */
function otrasRespuestas(elegida: EstadoFormula, e: EstadoFormula): Duda[] {
  const { id, _st, lastResult } = elegida;
  const nombre = _st?.type === 'define' && !_st.params ? _st.name : null;
  const valor = lastResult?.value;
  if (nombre === null || !isQuantity(valor)) return [];
  const de = dondeSeEligio(nombre, elegida);
  const ahora = (de?.hallazgo?.soluciones ?? []).flatMap((s) => s[nombre] ?? []);
  const esEsa = (v: Valor): boolean => isQuantity(v) && Math.abs(v.si - valor.si) <= 1e-9 * Math.abs(valor.si);
  if (!de || ahora.length === 0 || ahora.some(esEsa)) return [];
  const [dichos, esSuya] = [ahora.map((v) => dicho(nombre, v)), id === e.id];
  const otra = ahora.reduceRight<Otra | undefined>((ademas, v, i) => {
    const como = { boton: `Con ${dichos[i]}`, latex: definicion(nombre, v), ayuda: 'Escribe ese valor' };
    return { ...como, elegida: true, ...(!esSuya && { en: id }), ...(ademas && { ademas }) };
  }, undefined);
  const cuenta = esSuya ? '' : `Calculado con ${dicho(nombre, valor)}: `;
  const aviso = `${cuenta}«${enCorto(formulaDe(de.id, e) ?? '')}» da ahora ${dichos.join(' o ')}.`;
  return [{ aviso, aLaVista: true, otra: otra! }];
}

export const elegidaAntes = (e: EstadoFormula): Duda[] =>
  deQueCuelga(e).flatMap((id) => {
    const de = id === e.id ? e : (e.doc.regions?.get(id) as unknown as EstadoFormula | undefined);
    return de ? otrasRespuestas(de, e) : [];
  });

const faltaSistema = (nombres: string): string => `${nombres}: falta resolver el sistema`;

/** Asks for one of several answers, or for that of a system. */
export function queLetra(varias: readonly (readonly Hallado[])[]): string {
  const todas = varias.flat();
  const nombres = [...new Set(todas.map((h) => `«${nombreTecleado(h.nombre)}»`))].join(', ');
  return todas.some((h) => h.enSistema) ? faltaSistema(nombres) : `¿con qué valor de ${nombres}?`;
}

/** What the last equation of a system offers, from further down. */
function resuelveAlli(id: string, { doc }: EstadoFormula): Otra[] {
  const suya = doc.regions?.get(id) as unknown as EstadoFormula | undefined;
  return (suya && ecuacionesJuntas(suya, true))?.flatMap(({ otra }) => (otra ? { ...otra, en: id } : [])) ?? [];
}

/** «x =» below 3x + 2y = 16 and 5x − y = 5, which nobody has solved together. */
export function deSistema(letra: string, e: EstadoFormula): { dice: string; otra: Otra } | null {
  const ultima = dondeSeBusca(letra, e);
  const [otra] = ultima === null ? [] : resuelveAlli(ultima, e);
  const enLetras = hayQueOperar(e._st) && { ademas: soloConLetras(e.latex) };
  return otra ? { dice: faltaSistema(`«${nombreTecleado(letra)}»`), otra: { ...otra, ...enLetras } } : null;
}

/** f′(x) = and f(x + 1) = may ask for the formula, whatever x was above. */
function deFuncion({ _st, latex, doc }: EstadoFormula): Otra[] {
  const expr = _st?.type === 'eval' && !_st.unit && !_st.bare ? _st.expr : null;
  const nombra = (n: Nodo): boolean => (n.type === 'prime' || n.type === 'call') && freeNames(n).vars.size > 0;
  if (!expr || ![...nodos(expr)].some(nombra) || ![...freeNames(expr).funcs].some((f) => doc.graph.isFunction(f)))
    return [];
  return [{ ...soloConLetras(latex), latex: `${conLetras(latex)}${formaDe(expr)}` }];
}

/** An equation above has several answers, and any of them may be meant: a button for each. */
export function cualDeVarias(e: EstadoFormula): Vista | null {
  const { varias, error } = e.lastResult ?? {};
  if (!varias || !error) return null;
  const sistema = varias.flat().find((h) => h.enSistema)?.de;
  const deSistema = sistema === undefined ? [] : resuelveAlli(sistema, e);
  const enLetras = hayQueOperar(e._st) ? [soloConLetras(e.latex)] : deFuncion(e);
  const { nombre } = varias[0]![0]!;
  const otraVez = sistema === undefined ? resueltaConDatosViejos(nombre, e) : null;
  const respuestas = otraVez ? [otraVez.otra] : varias.map((una) => conValores(una, e, true));
  const [cambia, ...letras] = [...deSistema, ...respuestas, ...enLetras].map(({ boton, ayuda, ...cambia }) => ({
    boton,
    ayuda,
    cambia,
  }));
  return {
    clase: 'is-pendiente',
    icono: 'fa-pen',
    titulo: comoSeTecleo(error),
    texto: otraVez?.dice ?? queLetra(varias),
    define: nombre,
    enSuSitio: true,
    cambia: cambia!,
    letras,
  };
}
