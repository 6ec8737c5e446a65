import { conMotivo, type Motivo, motivoDeError } from '../../../core/comun/errores';
import { esDeLibro } from '../../../core/evaluador/funciones/llama';
import type { Posicion } from '../../../core/grafo/tipos';
import { AST } from '../../../core/lenguaje';
import { type Duda, latexToPlain } from '../../../core/lenguaje/latex';
import type { Medida, Sentencia, SentenciaDefine } from '../../../core/lenguaje/tipos';
import { isUnit } from '../../../core/unidades/lee';
import { motivoDe } from '../../../kits/comun';
import { ecuacion, esFuncionAqui, type Sitio } from '../definiciones/sitio';
import { conCientificas } from './escrituras/cientifica';
import { conOrden } from './escrituras/orden';
import { conSubindices, esReaccion } from './escrituras/reaccion';
import { conTextos, ponTextos, sacaTextos } from './escrituras/textos';
import { ILEGIBLES, type Lee } from './lecturas';
import { daDisuelto } from './letras/concentracion';
import { deSustancias } from './letras/de-que';
import { conLetrasDichas } from './letras/letras-dichas';
import { conNombresDeLibro, type EsMedida, type HojaLeida } from './letras/nombres-de-libro';
import { conNombresEnteros } from './letras/nombres-enteros';
import { fixPlain, prepareLatex, tieneContenido } from './limpieza';
import { comoConversion, conDecimalesEnLista, conLlaves, sinCorchetesDeUnidad } from './otra-lectura';

const RE_DIRECCION = /^\s*(?:https?:\/\/|www\.)\S+\s*$/i;
const DIRECCION =
  'Esto es una dirección de internet, no una fórmula: para ver el vídeo o la página usa una región Web, y para dejarla escrita, una región de texto.';
const ILEGIBLE =
  'No sé leer esta fórmula: lo escrito no se traduce a nada que la hoja pueda calcular. Bórrala y escríbela de nuevo con el teclado, o usa el panel de símbolos.';

/** «P(2, 3)» alone is a point; who wants to count asks with «=». */
const esPunto = (s: Sentencia): boolean => s.type === 'eval' && !!s.bare && s.expr.type === 'call' && esDeLibro(s.expr);
const PUNTO = 'Un punto se escribe con corchetes, P := [2, 3]. Para contar grupos, termina en «=»: C(5, 2) =.';

/** ΣF = 0, ΣM_A = 0: a condition that is written to be read. */
const EN_EQUILIBRIO = /^\\(?:Sigma|sum)\s*(?:\\vec\{\w\}|\\tau|\w)(?:_(?:\w|\{\w+\}))?=(?:0|\\vec\{0\})$/;

/** N(170; 8), B(10; 0,3), X ~ N(0, 1): a distribution is written to be read. N(2, 3) may be a point. */
const DISTRIBUCION =
  /^(?:[A-Z]\s*\\(?:~|sim|to)\s*[NB]|N(?=\\left\((?:\d\d|0[,;]1\\|\\mu))|B(?=.*[,;]\s*0(?:\{,\}|,)\d))\\left\([^()]+(?<!\{)[,;][^()]+\\right\)$/;

const VACIA: Sentencia = { type: 'empty' };

export type Leida = { sentencia: Sentencia; error: null } | { sentencia: null; error: string; motivo?: Motivo };

function fallaConDudas(dudas: Duda[]): Error {
  const mensaje = [...new Set(dudas.map((d) => d.mensaje.replaceAll('\\euro', '€')))].slice(0, 3).join(' ');
  return dudas.some((d) => d.soloEscritura) ? conMotivo(mensaje, { clase: 'solo-escritura' }) : new Error(mensaje);
}

function sentenciaDe(latex: string, isFunction: (nombre: string) => boolean): Sentencia {
  if (RE_DIRECCION.test(latex)) throw new Error(DIRECCION);
  const limpio = prepareLatex(latex);
  if (EN_EQUILIBRIO.test(limpio) || DISTRIBUCION.test(limpio) || esReaccion(limpio) || conSubindices(limpio))
    return VACIA;
  const dudas: Duda[] = [];
  // n!=120 is a factorial: ≠ has a sign of its own
  const plano = fixPlain(latexToPlain(limpio.replaceAll('!=', '! ='), { dudas, huecos: true }));
  if (dudas.length > 0) throw fallaConDudas(dudas);
  if (plano === '') {
    if (tieneContenido(limpio)) throw new Error(ILEGIBLE);
    return VACIA;
  }
  const sentencia = AST.parse(plano, { isFunction, isUnit });
  if (esPunto(sentencia)) throw new Error(PUNTO);
  return comoConversion(sentencia);
}

function sentenciaLibre(latex: string, isFunction: (nombre: string) => boolean): Sentencia {
  try {
    return sentenciaDe(conDecimalesEnLista(conLlaves(latex)), isFunction);
  } catch (error) {
    const lee = (otro: string): Sentencia | null => leeFormula(otro, isFunction).sentencia;
    const ilegible = { latex, motivo: motivoDeError(error) };
    for (const fila of ILEGIBLES) {
      const otra = fila.lee(ilegible, lee);
      if (!otra) continue;
      if ('error' in otra) throw new Error(otra.error);
      return 'sentencia' in otra ? otra.sentencia : sentenciaDe(otra.latex, isFunction);
    }
    throw error;
  }
}

/** «10 g CaCO₃·1 mol CaCO₃/100 g CaCO₃», as chemistry converts. */
function sinSustancias(latex: string, isFunction: (nombre: string) => boolean): Sentencia {
  const otra = deSustancias(latex);
  if (!otra) return sentenciaLibre(latex, isFunction);
  const leida = sentenciaLibre(otra.latex, isFunction);
  if (otra.nombres.length === 0) return leida;
  try {
    const escrita = sentenciaLibre(latex, isFunction);
    return { ...escrita, sustancias: { nombres: otra.nombres, leida } } as Sentencia;
  } catch {
    return leida;
  }
}

/** «p·V = cte», as books state a law: a word, unless the sheet has something called so. */
const CONSTANTE = /=(?:\s|\\,)*(?:\\mathrm\{)?(ctt?e|const(?:ante)?)\}?(\.?)\s*$/;

function conConstante(latex: string, isFunction: (nombre: string) => boolean): Sentencia {
  const [, palabra, punto] = CONSTANTE.exec(latex) ?? [];
  if (!palabra) return sinSustancias(latex, isFunction);
  try {
    const escrita = sinSustancias(punto ? latex.replace(/\.\s*$/, '') : latex, isFunction);
    return { ...escrita, sustancias: { nombres: [palabra], leida: VACIA } } as Sentencia;
  } catch {
    // p₁/T₁ = p₂/T₂ = cte
    sinSustancias(latex.replace(CONSTANTE, ''), isFunction);
    return VACIA;
  }
}

/** «2/3 ≈» asks for the value as «=» does; π ≈ 3,14 is written to be read. */
const PIDE_APROXIMADO = /\\(?:thick)?approx\s*$/;

/** What was read last, and what it was asked of the sheet: notices and presses try the same few formulas with every key. */
const leidas = new Map<string, { preguntas: readonly Pregunta[]; sentencia: Sentencia | null }>();
interface Pregunta {
  da(hoja: HojaLeida): boolean;
  es: boolean;
}
const RECUERDA = 4000;

/** What a formula asks of the sheet above the place where it stands. */
export const hojaEn = (graph: Sitio['doc']['graph'], desde?: Posicion): HojaLeida => ({
  isFunction: (nombre) => graph.isFunction(nombre),
  esMedida: (medida) => graph.esMedida(medida, desde),
  seDice: (letra) => graph.seDice(letra, desde),
});

/** The same where a formula stands: a function further up that a value has taken the place of is none there. */
export const hojaAqui = (sitio: Sitio): HojaLeida => ({
  ...hojaEn(sitio.doc.graph, sitio.doc.graph.nodes.get(sitio.id)?.order),
  isFunction: (nombre) => esFuncionAqui(nombre, sitio),
});

/** Reads other formulas as if they stood at a place of the sheet. */
export function lecturaEn({ id, doc: { graph } }: Pick<Sitio, 'id' | 'doc'>): Lee {
  const hoja = hojaEn(graph, graph.nodes.get(id)?.order);
  return (latex) => {
    const sabida = leidas.get(latex);
    if (sabida?.preguntas.every(({ da, es }) => da(hoja) === es)) return sabida.sentencia;
    const preguntas: Pregunta[] = [];
    const pregunta = (da: Pregunta['da']): boolean => {
      const es = da(hoja);
      preguntas.push({ da, es });
      return es;
    };
    const { sentencia } = leeFormula(
      latex,
      (n) => pregunta(({ isFunction }) => isFunction(n)),
      (m) => pregunta(({ esMedida }) => esMedida(m)),
      (l) => pregunta(({ seDice }) => seDice(l)),
    );
    if (leidas.size >= RECUERDA) leidas.clear();
    leidas.set(latex, { preguntas, sentencia });
    return sentencia;
  };
}

/** «h(A) := 15 m», «h(A) = 15 m» and «h(A) = 3·5 m =», which became a name. */
function daMedida(latex: string, s: Sentencia): boolean {
  if (!/^(?:(?!\\coloneq)[^=])*\\right\)\s*(?:\\coloneq|=)/.test(latex)) return false;
  if (s.type === 'eval' && s.nombre !== undefined) return true;
  return s.type === 'define' ? !s.params : ecuacion(s)?.left.type === 'id';
}

/** Reads a formula. What cannot be read comes back as a sentence for the user, never as an exception. */
export function leeFormula(
  escrita: string,
  isFunction: (nombre: string) => boolean,
  esMedida?: EsMedida,
  seDice: (letra: string) => boolean = () => false,
): Leida {
  const { latex: sinTextos, textos } = sacaTextos(escrita);
  const latex = sinCorchetesDeUnidad(sinTextos.replace(PIDE_APROXIMADO, '='));
  const hayMedidas: Medida[] = [];
  const mide: EsMedida = (medida) => {
    hayMedidas.push(medida);
    return esMedida!(medida);
  };
  try {
    const conNombres = conNombresDeLibro(conOrden(conCientificas(latex)), {
      isFunction,
      ...(esMedida && { esMedida: mide }),
    });
    const leida = ponTextos(
      conNombresEnteros(conLetrasDichas(conConstante(conNombres, isFunction), seDice), seDice),
      textos,
      isFunction,
    );
    const sentencia = {
      ...leida,
      ...((daMedida(latex, leida) || daDisuelto(latex, leida)) && { medida: true }),
      ...(hayMedidas.length > 0 && { hayMedidas }),
    };
    return { sentencia: sentencia as Sentencia, error: null };
  } catch (error) {
    const motivo = motivoDeError(error);
    return { sentencia: null, error: conTextos(motivoDe(error), textos), ...(motivo && { motivo }) };
  }
}

const HASTA_SU_SIGNO = /^[^=]*?\\coloneqq?(?![a-zA-Z])/;

/** «c := 3 €» still says that c is a name of the sheet, and no speed of light below it. */
export function definicionIlegible(latex: string, ilegible: string): SentenciaDefine | null {
  const [cabeza] = HASTA_SU_SIGNO.exec(latex) ?? [];
  const s = cabeza ? leeFormula(cabeza, () => false).sentencia : null;
  return s?.type === 'define' && s.incomplete ? { ...s, ilegible } : null;
}
