import type { RespuestaSimbolica } from '../../core/ajenos';
import type { Motivo } from '../../core/comun/errores';
import { abrevia } from '../../core/comun/texto';
import { comoSeTecleo, nameToLatex, nombreTecleado } from '../../core/escritura';
import { type Aviso, esAviso } from '../../core/evaluador/contexto';
import { cientificaVolada } from '../../core/evaluador/frase';
import { svgDibujo, valueText } from '../../core/evaluador/muestra';
import { isDibujo, isFn, isQuantity, type Valor } from '../../core/evaluador/valores';
import { sinCumplir } from '../../core/grafo/hallados';
import type { Resultado } from '../../core/grafo/tipos';
import type { Sentencia } from '../../core/lenguaje/tipos';
import { Units } from '../../core/unidades';
import { type Formato, I_ANG } from '../../core/unidades/tipos';
import { comaEnTex, comaEnTexto, valorEscrito } from '../../math/formulas/texfmt/coma';
import { TORV } from '../../torv';
import { respuestaLlana, textoLlano } from './a-texto';
import { cierraSistema, nombreAsignado, nombreCalculable, nombreConTodoDado } from './definiciones/asigna';
import { comoDefinicion } from './definiciones/como-definicion';
import { contestaSuSistema, estaEnSistema } from './definiciones/en-sistema';
import { ASIGNA, DOS_IGUALES, enFrase, FUNCION, enCorto as formulaEnCorto, paraLetra } from './definiciones/forma';
import { DE_ALGEBRA } from './definiciones/incognitas';
import { hayQueOperar } from './definiciones/letras';
import { esLeyConValores, esLeyDeConjuntos, faltaAqui } from './definiciones/ley';
import { textoMatriz } from './definiciones/matriz-definida';
import { abreviaMatrices } from './definiciones/matriz-larga';
import { buscaConFisica, esFalsaPorVieja, letraPedida, letrasMasViejas } from './definiciones/pregunta';
import { reglaDe } from './definiciones/reglas';
import type { SinContar } from './definiciones/sin-contar';
import { esFuncionAqui, formulaDe, nombrePedido, resultadoAqui, type Sitio, valorAqui } from './definiciones/sitio';
import { listaRedonda } from './lecturas/datos/punto';
import { acabaEnCuenta } from './lecturas/ecuaciones/pasos';
import { lecturaEn } from './lecturas/lectura';
import type { Cambio, Duda, Fila, Lee, Otra } from './lecturas/lecturas';
import { comoEcuacionDeE } from './lecturas/letras/letra-e';
import type { Tomada } from './lecturas/probable';

/** What the result pill shows, as data. */
export interface Vista {
  /** The classes of its state; none for a plain value. */
  clase?: string;
  /** Its tooltip. */
  titulo: string;
  icono?: string;
  texto?: string;
  latex?: string;
  /** Our own drawing: every name in it was escaped by its writer. */
  svg?: string;
  /** An error is also shown whole in a bubble. */
  error?: true;
  /** A name without value, which a button defines: on a line of its own or, in «m = 5 kg», where it stands. */
  define?: string;
  enSuSitio?: true;
  /** A button calculates with the letters as they are: (x + 2)² is x² + 4x + 4. */
  opera?: true;
  /** Other formulas of the sheet ask for the same change. */
  hayOtras?: boolean;
  /** None of them stands above it: the button that changes them all is in sight here. */
  esPrimera?: boolean;
  /** A button starts the algebra engine again. */
  reintenta?: true;
  /** What the button changes, where that is not «=» into «:=». */
  cambia?: { boton?: string; ayuda: string; cambia: Cambio | 'todas' };
  /** A button for each of the other readings, such as the other letters that may be asked for. */
  letras?: NonNullable<Vista['cambia']>[];
  /** A button makes a text of the words. */
  esTexto?: true;
}

/** What the region knows of its formula. */
export interface EstadoFormula extends Sitio {
  latex: string;
  editing: boolean;
  parseError: string | null;
  /** What that error is about. */
  parseMotivo?: Motivo | undefined;
  lastResult: Resultado | null;
  formato: Formato | null;
  _symbolic: RespuestaSimbolica | null;
  _st?: Sentencia | null;
  /** How a press took the value that it wrote. */
  tomada?: Tomada | null;
  /** A decimal comma was typed as «'» in this session. */
  conComaAlta?: boolean;
  /** An «x» was typed between two blanks in this session. */
  conAspa?: boolean;
  /** A root was typed without a parenthesis in this session. */
  conRaizSuelta?: boolean;
  /** The words, when a sentence was typed. */
  frase?: string | null;
}

/** They are looked for once what is said beside results is there. */
const sinContarDe = (e: EstadoFormula): SinContar | null => TORV.Remedios?.datosSinContar(e) ?? null;

/** What else goes on in the page. */
export interface Entorno {
  /** A list of units stands open: what is written is still half a unit. */
  eligiendoUnidad: boolean;
  hayMotor: boolean;
}

/** The sign of the degree follows its number at once, as in «30°». */
const GRADO_SUELTO = /\\,(\\mathrm\{\^\{\\circ\}\})$/;
const comoSeDibuja = (latex: string): string =>
  abreviaMatrices(latex).replace(GRADO_SUELTO, '$1').replaceAll('\\mathrm{percent}', '\\%');

const MAX_SUAVE = 70;
/** Of a long matrix the bubble has the beginning: nobody hears five hundred numbers to the end. */
const MAX_GLOBO = 400;

/** While the user types, what is not finished yet never flashes red. */
function suave(motivo: string, conTexto: boolean): Vista {
  const texto = abrevia(motivo.replace(/\s+/g, ' '), MAX_SUAVE);
  return { clase: 'is-soft', titulo: motivo, texto: conTexto ? `… ${texto}` : '…' };
}

const pendiente = (texto: string, titulo: string): Vista => ({
  clase: 'is-pendiente',
  titulo,
  icono: 'fa-pen',
  texto,
});

/** The first sentence, when it says something by itself, without the dimensions of its values: the bubble has the rest. */
export function enCorto(motivo: string): string {
  const primera = /^.{16,}?(?=[.:;] )/s.exec(motivo)?.[0] ?? motivo.replace(/\.$/, '');
  return primera.replace(/ \[\p{Ll}[^\]]*\]/gu, '');
}

/** Nothing is wrong, and only who looks at the formula reads it. */
const pista = (titulo: string, texto = enCorto(titulo)): Vista => ({ clase: 'is-soft es-pista', titulo, texto });

function error(motivo: string, heredado = false, sinValor?: string): Vista {
  const comun = { titulo: motivo, texto: enCorto(motivo), error: true as const };
  if (heredado) return { ...comun, clase: 'is-heredado', icono: 'fa-arrow-up' };
  return { ...comun, clase: 'is-error', icono: 'fa-triangle-exclamation', define: sinValor };
}

/** A formula that asks for something: a value, a form, a definition. */
const PIDE = /=\s*$|\\(?:to|rightarrow|coloneq)/;

function errorDeLectura(e: EstadoFormula, motivo: string): Vista {
  const { latex, editing, parseMotivo: de } = e;
  if (editing || latex.trim() === '') return suave(motivo, false);
  if (de?.clase === 'huecos') return pendiente('faltan huecos por llenar', motivo);
  // «x ∈ ℝ» is written to be read
  if (de?.clase === 'solo-escritura' && !PIDE.test(latex)) return pista(motivo);
  for (const { texto, escribe, boton: b, tambien, ...resto } of TORV.Remedios?.ESCRITURAS ?? []) {
    const otro = escribe(latex, e);
    if (otro === null) continue;
    const encima = [otro].flat();
    const suya = encima.pop()!;
    const boton = typeof b === 'string' ? b : b(suya);
    const cambia = { boton, ayuda: motivo, ...resto, cambia: { latex: suya, ...(encima.length > 0 && { encima }) } };
    const alterna = tambien?.escribe(latex);
    return {
      ...pendiente(texto, motivo),
      define: texto,
      enSuSitio: true,
      cambia,
      ...(tambien && alterna && { letras: [{ ...tambien, cambia: { latex: alterna } }] }),
    };
  }
  return error(motivo);
}

/** «h = 0» below h(t) := 20 − 5t² may ask when it comes to the ground. */
function comoEcuacionDeFuncion(latex: string, valor: Valor | undefined): Otra | null {
  const [param, otro] = valor && isFn(valor) ? valor.params : [];
  const [cabeza, nombre] = ASIGNA.exec(latex) ?? [];
  if (!param || otro || !cabeza || !/^\s*-?\d+(?:\{,\}\d+)?\s*$/.test(latex.slice(cabeza.length))) return null;
  const ecuacion = `${nombre}\\left(${nameToLatex(param)}\\right)=${latex.slice(cabeza.length)}`;
  return {
    boton: `Es ${textoLlano(ecuacion).replace('=', ' = ')}`,
    ayuda: 'Busca dónde tiene la función ese valor',
    latex: ecuacion,
  };
}

/** «xy = 6» is an equation in every book, though a name may have two letters. */
function comoProducto(nombre: string, latex: string): Otra | null {
  if (!/^(?!.*(.).*\1)[abcdkmnpqxyz]{2,3}$/.test(nombre) || !latex.startsWith(nombre)) return null;
  const [letras, resto] = [[...nombre], latex.slice(nombre.length)];
  return {
    boton: `Es ${letras.join('·')}`,
    ayuda: 'Lee las letras como un producto y despeja',
    latex: letras.join('\\cdot ') + resto,
  };
}

const TRAS_FLECHA = /\\(?:to|rightarrow)\s*$/;

/** Another reading as a button beside the result. */
const comoBoton = ({ latex, ...dicho }: Otra): NonNullable<Vista['cambia']> => ({ ...dicho, cambia: { latex } });

/** V = πr²h below V := 100 may ask for the h, whatever another exercise called so. A curve y = 2x + 1 asks for nothing. */
const comoPregunta = (nombre: string, e: EstadoFormula): Otra[] =>
  (DE_ALGEBRA.test(nombre) ? [] : letrasMasViejas(nombre, e)).map((letra) => paraLetra(e.latex, letra));

/** «m = 5 kg», as everybody writes it the first time. */
function asignacion(nombre: string, e: EstadoFormula, motivo = ''): Vista {
  const valor = valorAqui(nombre, e);
  const vale = valor && !isFn(valor) ? comaEnTexto(textoDeValor(valor, null)) : '';
  if (vale && TORV.Remedios?.yaVale(nombre, e.latex, e)) {
    const texto = `«${nombre}» vale ${vale}`;
    return pista(texto, texto);
  }
  const [, f] = /^(\w+)\(/.exec(nombre) ?? [];
  const regla = f && esFuncionAqui(f, e) ? reglaDe(f, e) || 'la de antes' : '';
  const texto = regla
    ? `«${f}» sigue siendo ${regla}: para cambiarla se escribe «:=»`
    : vale
      ? `«${nombre}» sigue valiendo ${vale}: para cambiarlo se escribe «:=»`
      : `para dar valor a «${nombre}» se escribe «:=»`;
  const queda = regla || vale ? 'conserva su valor' : 'queda sin valor';
  const titulo = motivo || `Con «=» es una ecuación, y «${nombre}» ${queda} para el resto de la hoja.`;
  const otra =
    comoEcuacionDeFuncion(e.latex, valor) ?? (vale ? comoEcuacionDeE(e.latex) : comoProducto(nombre, e.latex));
  const otras = otra ? [otra] : vale || buscaConFisica(nombre, e) ? comoPregunta(nombre, e) : [];
  const letras = otras.map(comoBoton);
  return { ...pendiente(texto, titulo), define: nombre, enSuSitio: true, ...(letras.length > 0 && { letras }) };
}

/** What the first row says that knows the formula. */
function primera<De, A>(filas: readonly Fila<De, A>[], de: De, lee: Lee): A | null {
  for (const fila of filas) {
    const dice = fila.lee(de, lee);
    if (dice !== null) return dice;
  }
  return null;
}

function errorDeCuenta(e: EstadoFormula, mensaje: string, heredado: boolean): Vista {
  const { latex, lastResult, _st } = e;
  const motivo = lastResult?.motivo;
  if (motivo?.clase === 'incompleta') return pendiente('escribe aquí el valor', mensaje);
  const falta = motivo?.clase === 'sin-valor' ? motivo.nombre : null;
  const remedio = primera(TORV.Remedios?.FALLIDAS ?? [], { latex, e, mensaje, motivo, falta }, lecturaEn(e));
  const explicado = remedio && 'explica' in remedio ? remedio.explica : mensaje;
  const { sola, define, pista: callada } = remedio && 'explica' in remedio ? remedio : {};
  const vista = error(explicado, heredado, define ?? (sola ? undefined : (falta ?? undefined)));
  if (remedio && 'pide' in remedio) {
    const { pide, boton, ayuda, ademas, ...como } = remedio;
    const cambia = { ...(boton && { boton }), ayuda, cambia: 'todas' in como ? ('todas' as const) : como };
    const letras = ademas && [comoBoton(ademas)];
    return {
      ...pendiente(pide, mensaje),
      define: vista.define ?? pide,
      enSuSitio: true,
      cambia,
      ...(letras && { letras }),
    };
  }
  // «x² − 5x + 6» is written to be read: nobody asked for its value
  const pregunta = /=|\\(?:coloneq|to|rightarrow)/.test(latex);
  return callada || (vista.define && (!pregunta || esLeyDeConjuntos(latex))) || esLeyConValores(latex, motivo)
    ? { ...vista, clase: 'is-soft es-pista', icono: '', error: undefined }
    : vista.define && hayQueOperar(_st)
      ? {
          ...pendiente(`«${vista.define}» no tiene valor`, mensaje),
          clase: 'is-pendiente con-letras',
          define: vista.define,
          opera: true,
        }
      : vista;
}

const enLista = (nombres: readonly string[]): string =>
  nombres
    .map((n) => `«${n}»`)
    .join(', ')
    .replace(/, («[^»]*»)$/, ' y $1');

/**
 * A law such as v = v₀ + a·t, written down without values, is no fault: nobody asked for any of its letters. What can be
 * done with it is told to who looks at it.
 */
function sinRespuesta(e: EstadoFormula, motivo: string, de?: Motivo, conOtros = false): Vista {
  const { latex } = e;
  if (de?.clase === 'muy-larga') {
    const conLetras = `${latex}\\to ${nameToLatex(de.letra)}`;
    const cambia = comoBoton({ boton: 'Verla con letras', ayuda: motivo, latex: conLetras });
    const texto = `para una solución corta, da valor a ${enLista(de.faltan)}`;
    return { ...pendiente(texto, motivo), define: de.letra, enSuSitio: true, cambia };
  }
  const conValor = de?.clase === 'que-letra' ? de.conValor : undefined;
  const letra = de?.clase === 'que-letra' ? ((conValor && letraPedida(e, conValor)) ?? de.letra) : undefined;
  const flecha = letra && `\\rightarrow ${nameToLatex(letra)}`;
  const conFlecha = TRAS_FLECHA.test(latex);
  const todas = letra && conValor;
  if (conFlecha && !todas)
    return flecha ? { ...pendiente('escribe qué despejar:', motivo), latex: flecha } : error(motivo);
  if (!conFlecha && PIDE.test(latex)) return error(motivo);
  // with the data of another exercise any of them would come out wrong
  if (todas && conOtros) return pista(motivo);
  if (todas) {
    const [cambia, ...letras] = [...new Set([letra, ...todas])].map((l, i) =>
      comoBoton(paraLetra(latex, l, i ? 'Para' : 'Resolver para')),
    );
    const vista = pendiente('todas las letras tienen ya un valor', motivo);
    return { ...vista, define: letra, enSuSitio: true, cambia, letras };
  }
  return flecha ? { ...pista(motivo, 'para despejar:'), latex: flecha } : pista(motivo);
}

type Exacta = Extract<RespuestaSimbolica, { ok: true }>;

/** What the engine answered, as it stands behind the formula. A formula that ends asking has the question written already. */
export const respuestaTras = (latex: string, { latex: entera, latex_corto: corta }: Exacta): string =>
  ((TRAS_FLECHA.test(latex) || /=\s*$/.test(latex)) && corta) || entera;

const CALCULANDO: Vista = {
  clase: 'is-symbolic is-working',
  titulo: '',
  icono: 'fa-spinner fa-spin',
  texto: 'calculando…',
};

function simbolico(e: EstadoFormula, hayMotor: boolean, conOtros: boolean): Vista {
  const { latex, editing, _symbolic: s } = e;
  if (s && !s.pending && (!s.ok || !s.latex)) {
    const motivo = ('error' in s && s.error) || 'El motor simbólico no pudo resolverlo.';
    const calculable = cierraSistema(e) ? null : nombreCalculable(s);
    const de = 'motivo' in s ? s.motivo : undefined;
    if (editing) return suave(motivo, false);
    if (de?.clase === 'comprobada') return { titulo: motivo, latex: `\\text{${motivo}}` };
    if (de?.clase === 'sin-motor') return { ...error(motivo), reintenta: true };
    return calculable ? asignacion(calculable, e) : sinRespuesta(e, motivo, de, conOtros);
  }
  if (s && !s.pending) {
    const conFlecha = TRAS_FLECHA.test(latex);
    const respuesta = respuestaTras(latex, s);
    // b = a + 2 below a number a
    const dado = editing ? null : nombreConTodoDado(e);
    return {
      clase: dado ? 'is-symbolic-ok con-nombre' : 'is-symbolic-ok',
      ...(dado && { define: dado.nombre, enSuSitio: true }),
      titulo: respuestaLlana(s.dicho ?? s.texto),
      latex: conFlecha ? respuesta : `\\rightarrow\\;${respuesta}`,
    };
  }
  if (s) {
    return s.msg ? { ...CALCULANDO, texto: s.msg } : CALCULANDO;
  }
  const vara = { clase: 'is-symbolic', icono: 'fa-wand-magic-sparkles' };
  if (hayMotor) return { ...vara, titulo: '', texto: '→ simbólico' };
  const titulo = 'Esta expresión necesita SymPy (despejar, integrar, resolver…). El módulo simbólico no está cargado.';
  return { ...vara, titulo, texto: 'motor simbólico no disponible' };
}

function textoDeValor(v: Valor, formato: Formato | null): string {
  try {
    return cientificaVolada(valueText(v, { sig: 6, ...formato }));
  } catch {
    return '';
  }
}

function magnitud(v: Valor): string {
  if (!isQuantity(v) || v.isDimensionless()) return '';
  // ω·r and ω²·r, with the turns of 1200 rpm, are a speed and an acceleration
  const sinGiro = v.dim.with(I_ANG, 0);
  const nombre = Units.magnitudDe(v.dim, v.unit?.texto) || Units.magnitudDe(sinGiro) || Units.dimName(v.dim);
  return nombre && nombre !== 'sin dimensión' ? ` · ${nombre}` : '';
}

const NUMERO = /^-?\d+(?:\.\d+)?/;
/** A number and, at most, its unit. */
const DATO = /^-?\d+(?:\.\d+)?(?:[a-zA-Z°%ΩΩµμ/]|\^-?\d)*$/;

/** A list, a set or a matrix of numbers with their units. */
const LISTA =
  /^(?:\\left)?(?:\\lbrack|\[|\\lbrace|\\\{|\\begin\{[bp]?matrix\})[-\d.,;&\\\sa-zA-ZΩ°%µμ{}/]*(?:\\right)?(?:\\rbrack|\]|\\rbrace|\\\}|\\end\{[bp]?matrix\})$/;
const numerosDe = (t: string): string => (t.match(/-?\d+(?:\.\d+)?/g) ?? []).join(' ');

/** «m := 25 g ✓ 25 g» is a confirmation for who writes; on paper it would say the same twice. */
function repiteDato(latex: string, texto: string, v: Valor): boolean {
  if (isFn(v)) return true;
  const escrito = (latex.split(/\\coloneqq?(?![a-z])|:=/)[1] ?? '').replaceAll('{,}', '.').trim();
  if (LISTA.test(escrito)) return numerosDe(escrito) === numerosDe(texto);
  const dato = escrito
    .replace(/\^(?=\{?\\circ)|\\(?:frac|mathrm|mu|Omega|left|right|cdot|circ|degree|[,;: ])|[{}()\s]/g, '')
    .replace(/(?:\\angle|∠)0$/, '');
  return DATO.test(dato) && NUMERO.exec(dato)?.[0] === NUMERO.exec(texto)?.[0];
}

function definicion(v: Valor, writes: string | string[], { formato, latex, _st }: EstadoFormula): Vista | null {
  const nombre = [writes].flat().join(', ');
  const abajo = 'para todo lo que está más abajo en la hoja';
  const base = { clase: 'is-define', icono: 'fa-check' };
  const matriz = textoMatriz(v, formato);
  if (matriz?.corto) {
    const titulo = `«${nombre}» queda definida ${abajo}: ${abrevia(matriz.texto, MAX_GLOBO)}${matriz.nota}`;
    // on paper its size alone tells nothing
    return { ...base, clase: `${base.clase} es-resumen`, titulo, texto: matriz.corto };
  }
  const texto = matriz?.texto ?? textoDeValor(v, formato);
  if (!texto) return null;
  const titulo = `«${nombre}» queda definido con este valor ${abajo}.${matriz?.nota ?? ''}`;
  const clase = repiteDato(latex, texto, v) ? `${base.clase} torv-no-imprime` : base.clase;
  // cos φ := 0,8 has given φ its value
  const deQue = _st?.type === 'define' && _st.deFuncion ? `${nombreTecleado(nombre)} = ` : '';
  return { ...base, clase, titulo, texto: isFn(v) ? nombreTecleado(texto) : deQue + texto + magnitud(v) };
}

/** What the pill shows, or null when there is nothing to show. */
export function vistaDe(e: EstadoFormula, entorno: Entorno): Vista | null {
  const vista = enCrudo(e, entorno);
  if (!vista) return null;
  const texto = vista.texto === undefined ? {} : { texto: comoSeTecleo(vista.texto) };
  const v = { ...vista, titulo: comoSeTecleo(vista.titulo), ...texto };
  // what quotes the formula keeps its mark
  const s = e._symbolic;
  if (sinValor(e) && !(s && !s.pending && s.ok)) return v;
  return {
    ...v,
    titulo: valorEscrito(v.titulo),
    ...(v.texto !== undefined && { texto: comaEnTexto(v.texto) }),
    ...(v.latex !== undefined && { latex: comaEnTex(v.latex) }),
  };
}

const sinValor = ({ parseError, lastResult: r }: EstadoFormula): boolean =>
  Boolean(parseError || r?.error || r?.needsSymbolic);

/** «a = 3, b = 5»: one press gives each its value. `pegados`: each has its «:=» already. */
function separados(definiciones: readonly string[], pegados: boolean): Vista {
  const encima = [...definiciones];
  const latex = encima.pop()!;
  const nombres = definiciones.map((d) => textoLlano(d.split('\\coloneq')[0]!));
  const boton = encima.length > 0 ? SEPARARLOS : formulaEnCorto(latex);
  const cambia = { boton, ayuda: APARTE, cambia: { latex, encima } };
  const texto = pegados
    ? `¿son ${enLista(definiciones.map(enFrase))}?`
    : `para dar valor a ${enLista(nombres)} se escribe «:=»`;
  return { ...pendiente(texto, APARTE), define: nombres[0]!, enSuSitio: true, cambia };
}

/** The first case that applies decides. */
function enCrudo(e: EstadoFormula, { eligiendoUnidad, hayMotor }: Entorno): Vista | null {
  const r = e.lastResult;
  const asignado = nombreAsignado(e.latex, e);
  if (e.frase && sinValor(e)) {
    const titulo = `En una fórmula las palabras se juntan. Como texto se lee: ${e.frase}`;
    return { ...pendiente('¿es un texto?', titulo), esTexto: true };
  }
  const enLinea = e.editing ? null : TORV.Remedios?.datosEnLinea(e.latex, e);
  if (enLinea) return separados(enLinea, !e.latex.includes('='));
  if (e.parseError) {
    // «r = corr(x, y) =» has no value until its function has the name that it has here
    const leFalta = e.parseMotivo?.clase === 'sin-funcion' && !FUNCION.test(e.latex);
    const conIgual = asignado && !e.editing && !leFalta && !listaRedonda(e.latex);
    return conIgual ? asignacion(asignado, e) : errorDeLectura(e, e.parseError);
  }
  // p = 3h is answered in the system that it is one of
  if (!r || (r.error && estaEnSistema(e.latex, e)) || contestaSuSistema(e)) return null;
  if (r.espera) return CALCULANDO;
  const sinContar = sinContarDe(e);
  // x = [2, 4, 7] below x² − 5x + 6 = 0 has answered which x is meant
  const seDice = r.varias?.flat().some(({ nombre }) => sinContar?.sinValor.includes(nombre));
  const cual = r.varias && !seDice && !e.editing ? TORV.Remedios?.cualDeVarias(e) : null;
  if (cual) return cual;
  if (sinContar && sinContar.sinValor.length > 0) {
    const { sinValor: faltan } = sinContar;
    const queda = faltan.length > 1 ? 'todavía no tienen valor' : 'todavía no tiene valor';
    const titulo = 'Con «=» una fórmula de más arriba es una ecuación y no da valor a su letra: eso lo hace «:=».';
    const cambia = { boton: 'Cambiar todas', ayuda: CAMBIA_TODAS, cambia: 'todas' as const };
    return { ...pendiente(`${enLista(faltan)} ${queda}`, titulo), define: faltan[0]!, enSuSitio: true, cambia };
  }
  // «A =» below A = b·h: one ampere is no area
  const pedido = r.display && nombrePedido(e._st);
  if (pedido && valorAqui(pedido, e) === undefined && notasDe(e).enSuLugar) return null;
  if (asignado && r.display && DOS_IGUALES.test(e.latex)) {
    const { latex, texto } = r.display;
    const definible = !e.editing && { clase: 'con-nombre', define: asignado, enSuSitio: true as const };
    return { titulo: abrevia(texto, MAX_GLOBO), latex: comoSeDibuja(latex), ...definible };
  }
  // F = 5·9,8 = N, f = c/λ = above a value of c, v = √(2·a·L) = below a negative a: as a definition it fails as well.
  // F = m·a = 5 kg·2 m/s² below other values of m and a does not, and v = 100/9,58 = 10,44 m/s lacks its units first
  const falla =
    !!r.error &&
    DOS_IGUALES.test(e.latex) &&
    !e.editing &&
    ((r.errorName === 'ErrorDimensional' && !acabaEnCuenta(e.latex)) ||
      !!resultadoAqui(lecturaEn(e)(comoDefinicion(e.latex, e, true)), e).error);
  if (asignado && !falla) return e.editing ? suave('', false) : asignacion(asignado, e, r.error ?? '');
  if (r.error && e.editing) return suave(r.error, !eligiendoUnidad);
  // x = 15 m/s·t is false with an older x, or no length at all, and the x is still to be found
  if (sinCumplir(r) && cierraSistema(e)) return null;
  if (esFalsaPorVieja(e)) return null;
  if (r.error) return errorDeCuenta(e, r.error, Boolean(r.dependencyError));
  const falta = r.needsSymbolic ? faltaAqui(e) : null;
  if (falta) return pista(falta, falta);
  if (r.needsSymbolic) return simbolico(e, hayMotor, sinContar !== null || cierraSistema(e));
  if (r.display) {
    const { texto, latex } = r.display;
    if (!r.value || !isDibujo(r.value)) return { titulo: abrevia(texto, MAX_GLOBO), latex: comoSeDibuja(latex) };
    return { clase: 'es-dibujo', titulo: texto, svg: svgDibujo(r.value, { sig: 6 }) };
  }
  return r.writes && r.value ? definicion(r.value, r.writes, e) : null;
}

/** What is said of how a formula was read. */
export interface Notas {
  avisos: string[];
  /** Who wrote the formula may have meant something else: the note stays in words also when nobody looks at it. */
  aLaVista: boolean;
  /** What a button writes instead. */
  otra: Duda['otra'] | null;
  /** They stand in the place of the value. */
  enSuLugar?: true;
}

export const CAMBIA_TODAS = 'Cambia «=» por «:=» en todas las fórmulas de la hoja que dan un valor';

const SEPARARLOS = 'Separarlos';
const APARTE = 'Cada dato se define en una fórmula suya.';

const CAMBIA_REGLA = 'Cambia «=» por «:=» donde está la función nueva';

const SIN_NOTAS: Notas = { avisos: [], aLaVista: false, otra: null };

/** A name with what it is worth above a formula. */
export function conSuValor(n: string, e: Sitio): string {
  const v = valorAqui(n, e);
  if (v && isFn(v)) return nombreTecleado(`${valueText(v)} = ${comaEnTexto(reglaDe(n, e))}`);
  return nombreTecleado(v ? `${n} = ${comaEnTexto(textoDeValor(v, null))}` : n);
}

/** «b = 4» below b := 5: the answer still counts with 5. */
function conValorDeAntes({ nombres, regla }: SinContar, e: EstadoFormula): Duda {
  const valores = nombres.map((n) => conSuValor(n, e));
  const nueva = regla === undefined ? null : formulaDe(regla, e);
  const datos = nueva && TORV.Remedios?.datosEnLinea(nueva, { id: regla!, doc: e.doc });
  const s = e._symbolic;
  const cuenta = s && !s.pending && !s.ok ? 'Cuenta con' : 'Calculado con';
  return {
    aviso: `${cuenta} ${valores.join(', ')}: lo escrito después con «=» no cambia el valor, eso lo hace «:=».`,
    aLaVista: true,
    otra: datos
      ? {
          boton: SEPARARLOS,
          latex: datos.at(-1)!,
          encima: datos.slice(0, -1),
          ayuda: APARTE,
          en: regla!,
          sobre: regla!,
        }
      : nueva
        ? { boton: 'Cambiar', latex: comoDefinicion(nueva, e, true), ayuda: CAMBIA_REGLA, en: regla! }
        : { boton: 'Cambiar todas', latex: e.latex, ayuda: CAMBIA_TODAS, todas: true },
  };
}

/**
 * What the engine adds and an answer says nothing without. x² + x + 1 = 0: for who knows only real numbers it has no
 * solution, and the answer is full of i. The rank of [1, a; 2, 3] is 2, but for one a.
 */
const sinLoQueMiente = (s: RespuestaSimbolica | null): Duda[] =>
  s && 'nota' in s && s.nota && s.matiza ? [{ aviso: s.nota, aLaVista: true }] : [];

/** The notices about how the formula was read, the algebra engine's included. */
export function notasDe(e: EstadoFormula, datos = sinContarDe): Notas {
  const { latex, parseError, lastResult, _symbolic: s } = e;
  if (
    parseError ||
    (e.frase && sinValor(e)) ||
    contestaSuSistema(e) ||
    (!e.editing && TORV.Remedios?.datosEnLinea(latex, e)) ||
    (nombreAsignado(latex, e) && !(lastResult?.display && DOS_IGUALES.test(latex))) ||
    (lastResult?.error && esLeyDeConjuntos(latex))
  )
    return SIN_NOTAS;
  const delMotor = s && !s.pending && s.ok && lastResult?.needsSymbolic ? (s.avisos ?? []) : null;
  const sinContar = datos(e);
  if (sinContar && sinContar.sinValor.length > 0) return SIN_NOTAS;
  const todas = [
    ...(e.tomada?.latex === latex ? [e.tomada] : []),
    ...(sinContar ? [conValorDeAntes(sinContar, e)] : []),
    ...(delMotor === null ? [] : sinLoQueMiente(s)),
    ...(TORV.Remedios?.DUDOSAS ?? []).flatMap((f) => f.lee(e, lecturaEn(e)) ?? []),
  ];
  const { dudas, aLaVista } = TORV.Remedios?.pesaDudas(todas, e, lecturaEn(e)) ?? {
    dudas: todas,
    aLaVista: todas.some((d) => d.aLaVista),
  };
  // for the algebra engine the h of mgh + ½mv² = 100 J stayed a letter
  const letras = delMotor && s && 'texto' in s ? (s.dicho ?? s.texto).split(/[^\p{L}\d_]+/u) : [];
  const esLetra = ({ clave }: Aviso): boolean => letras.some((l) => clave === `constante:${l}`);
  const deCuenta = (lastResult?.avisos ?? []).filter(
    (a) => !esLetra(a) && !dudas.some((d) => d.calla?.some((de) => esAviso(a, de))),
  );
  const avisos = [...dudas.flatMap((d) => d.aviso ?? []), ...deCuenta.map((a) => a.texto), ...(delMotor ?? [])];
  // a variable taken for the unit, or the other way round, may be why it failed
  const porLetra = Boolean(lastResult?.error && lastResult.avisos?.some((a) => a.lectura && !a.lectura.absoluta));
  return {
    avisos: avisos.map(comoSeTecleo),
    aLaVista: avisos.length > 0 && (porLetra || aLaVista),
    otra: dudas.find(({ otra }) => otra && !(otra.todas && TORV.Remedios?.cambianTodas(e) === false))?.otra ?? null,
    ...(dudas.some((d) => d.enSuLugar) && { enSuLugar: true }),
  };
}
