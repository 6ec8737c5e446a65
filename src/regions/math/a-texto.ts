import { volado } from '../../core/comun/texto';
import { nombreTecleado } from '../../core/escritura';
import { isBool } from '../../core/evaluador/valores';
import { latexToPlain } from '../../core/lenguaje/latex';
import { recuerda } from '../../core/unidades/memo';
import { cierraParentesis, parteNivel0 } from '../../math/curvas/plot-comando/niveles';
import { comaEnTexto, valorEscrito } from '../../math/formulas/texfmt/coma';
import { conTextos, sacaTextos } from './lecturas/escrituras/textos';
import { sinSobrantes } from './lecturas/fronteras/parentesis';
import { fixPlain, prepareLatex } from './lecturas/limpieza';
import { latexSinMiles } from './lecturas/otra-lectura';
import type { MathRegion } from './region';

/** The formula as plain text for people: 2·v^2, with a □ for what is still missing. What cannot be read stays as LaTeX. */
export const textoLlano = recuerda((latex: string): string => {
  const { latex: sinTextos, textos } = sacaTextos(latex);
  if (textos.length > 0) return conTextos(textoLlano(sinTextos), textos);
  try {
    return (
      fixPlain(latexToPlain(prepareLatex(latex)))
        // 4·h would be four times a constant
        .replace(/(?<=[\d)])\*unidad_(?!percent|deg)/g, ' ')
        .replaceAll('unidad_', '')
        // x̄ alone is a name
        .replace(/^overline\((\w+)\)$/, '$1_bar')
        .replaceAll('**', '^')
        .replaceAll('*', '·')
    );
  } catch {
    const llena = latex.replace(/(?:\\placeholder)?\{\}/g, '{□}');
    return llena === latex ? latex : textoLlano(llena);
  }
});

/** The last touches of a formula in words: omega^2 is ω², and √(2) is √2. */
export const comoAMano = (texto: string): string =>
  nombreTecleado(texto)
    .replaceAll('(□)', '□')
    .replace(/([√∛])\((\d+|\p{L})\)/gu, '$1$2')
    .replace(/\^(\d)(?!\d)/g, (_, n: string) => volado(n));

/** An exact answer as people write it: Eq(y(x), x**2) is y(x) = x². */
export function respuestaLlana(texto: string): string {
  const k = texto.search(/\bEq\(/);
  const fin = k < 0 ? -1 : cierraParentesis(texto, k + 2);
  // the engine calls a current i_(t)
  if (fin < 0) return comoAMano(comoSeDice(texto.replaceAll('**', '^').replaceAll('*', '·').replaceAll('_(', '(')));
  const lados = parteNivel0(texto.slice(k + 3, fin), ',');
  return respuestaLlana(`${texto.slice(0, k)}${lados.join(' = ')}${texto.slice(fin + 1)}`);
}

/** What the core calls otherwise than people here. */
const COMO_SE_DICE: readonly [RegExp, string][] = [
  [/·?deg([CFK])(?![\p{L}\d])/gu, ' °$1'],
  [/·?(?<!\p{L})deg(?![\p{L}\d])/gu, '°'],
  [/(?<=\p{L}) °(?=[_(])/gu, '°'],
  // 5(m/s) is 5 m/s
  [/(?<=\d)\((\p{L}+\/\p{L}+(?:\^\d)?)\)(?!\^)/gu, ' $1'],
  [/·?percent·de(?!\p{L})/gu, ' % de'],
  [/·?percent(?!\p{L})/gu, ' %'],
  [/(?<!\p{L})sin(h?)(?=\()/gu, 'sen$1'],
  [/(?<!\p{L})a(sin|cos|tan)(?=\()/gu, 'arc$1'],
  [/(?<!\p{L})arcsin(?=\()/gu, 'arcsen'],
  [/(?<!\p{L})sqrt(?=\()/gu, '√'],
  [/(?<!\p{L})cbrt(?=\()/gu, '∛'],
  [/(?<!\p{L})Max(?=\()/gu, 'max'],
  [/(?<!\p{L})Min(?=\()/gu, 'min'],
  [/(?<!\p{L})Abs\(([^()]*)\)/gu, '|$1|'],
];

const comoSeDice = (texto: string): string => COMO_SE_DICE.reduce((t, [que, como]) => t.replace(que, como), texto);

/** A function by pieces as it is read: 2·x si x ≥ 1. */
function conPiezas(texto: string): string {
  const k = texto.search(/(?<!\p{L})trozos\(/u);
  const fin = k < 0 ? -1 : cierraParentesis(texto, k + 6);
  if (fin < 0) return texto;
  const partes = parteNivel0(texto.slice(k + 7, fin), ',').map((t) => t.trim());
  const piezas = partes.flatMap((t, i) => {
    if (i % 2 === 1) return [`${conPiezas(t)} si ${partes[i - 1]!.replace('<=', '≤').replace('>=', '≥')}`];
    return i === partes.length - 1 ? [`${conPiezas(t)} en otro caso`] : [];
  });
  return `${texto.slice(0, k)}{${piezas.join('; ')}}${texto.slice(fin + 1)}`;
}

/** Equations under one brace: {x+y=5; x-y=1}. */
function conSistema(texto: string, latex: string): string {
  const k = latex.includes('\\begin{cases}') ? texto.indexOf('solve(') : -1;
  const fin = k < 0 ? -1 : cierraParentesis(texto, k + 5);
  if (fin < 0) return texto;
  const ecuaciones = parteNivel0(texto.slice(k + 6, fin), ',').map((t) => t.trim());
  return `${texto.slice(0, k)}{${ecuaciones.join('; ')}}${texto.slice(fin + 1)}`;
}

/** A limit, an integral and a derivative as they are read: lím x→∞ (1+1/x)^x, ∫ x^2 dx de 0 a 3, d/dx x^2. */
function conLimites(texto: string): string {
  const [llamada, cual = ''] = /(?<!\p{L})(Limit|Integral|Derivative)\(/u.exec(texto) ?? [];
  const k = llamada ? texto.indexOf(llamada) : -1;
  const fin = k < 0 ? -1 : cierraParentesis(texto, k + cual.length);
  if (fin < 0) return texto;
  const [de = '', letra = '', a = '', b = ''] = parteNivel0(texto.slice(k + llamada!.length, fin), ',').map((t) =>
    t.trim(),
  );
  const [antes, resto] = [texto.slice(0, k), texto.slice(fin + 1)];
  const punto = a.replace(/\binf\b/, '∞');
  if (cual === 'Limit') return `${antes}lím ${letra}→${punto}${b.replace(/["']/g, '')} ${conLimites(de + resto)}`;
  if (cual === 'Derivative') {
    const orden = a && `^${a}`;
    const esSuma = ['+', '-'].some((signo) => parteNivel0(de.slice(1), signo).length > 1);
    const derivada = `d${orden}/d${nombreTecleado(letra)}${orden} ${conLimites(esSuma ? `(${de})` : de)}`;
    // d/dx x²·x is the derivative of x³
    const esFactor = /^\s*[·*/^(]/.test(resto);
    return `${antes}${esFactor ? `(${derivada})` : derivada}${conLimites(resto)}`;
  }
  const entre = a && ` de ${punto} a ${b.replace(/\binf\b/, '∞')}`;
  return `${antes}∫ ${conLimites(de)} d${letra}${entre}${conLimites(resto)}`;
}

/** Between semicolons a comma is the decimal one, as the reader takes it: max(2,5;3,5). Else it parts two numbers. */
const conPunto = (texto: string): string =>
  texto.replace(/\([^()[\]]*\)/g, (lista) => lista.replace(/(\d),(?=\d)/g, lista.includes(';') ? '$1.' : '$1;'));

/** «12:(2·3)» and «(2+4):2»: a stroke keeps the parentheses, which the colon of a label or a set needs nowhere. */
const DIVIDE = /(?<=\\right\)):(?!=|\\;)|(?<=[\da-zA-Z})½²³]):(?=\\left\(|\\frac|[(½])/g;

/** 98,708.23, the other way round. */
const MILES_CON_COMA = /(?<![\d.}])\d{1,3}(?:\{?,\}?\d{3})+(?=\.\d)/g;

/** The formula as people read it. */
export function comoSeEscribe(escrita: string): string {
  const { latex, textos } = sacaTextos(escrita);
  const llano = conSistema(
    sinSobrantes(
      textoLlano(latexSinMiles(latex.replace(DIVIDE, '\\div ')).replace(MILES_CON_COMA, (n) => n.replace(/\D/g, ''))),
    ),
    latex,
  );
  return conTextos(comaEnTexto(comoSeDice(conPunto(conLimites(conPiezas(llano))))), textos);
}

/** The formula as people read it, with its result and its decimal commas: v·2,5 s = 50 m. `conValor`: the sheet shows it. */
export function conResultado(
  { frase, latex, lastResult, _symbolic: s, _st: leida }: MathRegion,
  conValor = true,
): string {
  if (frase) return frase;
  const texto = comoSeEscribe(latex)
    .replace(/\s*->\s*/g, ' → ')
    .trim();
  if (!conValor) return texto;
  const resultado = valorEscrito(lastResult?.display?.texto ?? '');
  // the unit that was asked for stands in the result; who compares has asked for none
  const conUnidad = leida && 'unit' in leida && leida.unit && !isBool(lastResult?.value);
  const pedido = conUnidad ? /\s*=[^=]*$/ : /\s*=\s*$/;
  if (resultado) return `${texto.replace(pedido, '')} = ${resultado}`;
  const exacta =
    lastResult?.needsSymbolic && s && !s.pending && s.ok ? comaEnTexto(respuestaLlana(s.dicho ?? s.texto)) : '';
  return exacta ? `${texto.replace(/\s*→?$/, '')} → ${exacta}` : texto;
}
