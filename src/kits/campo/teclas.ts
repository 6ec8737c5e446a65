import { abreEnBarras, abreTrasDecimal, ponCondicion } from './abre';
import { escribe, recibeMuerta, separaTecla } from './acentos';
import { anotaPequena, anotaPotencia, bajaALinea, comoAspa, comoIndice, comoPotencia, comoRaiz } from './altas';
import {
  anotaEspacio,
  argumentoDeLog,
  deshaceSimbolo,
  escribeResto,
  olvidaEspacio,
  SIGNOS,
  sacaFuncion,
  separaFuncion,
  subindiceDeGriega,
  trasBlanco,
  trasEntero,
} from './atajos';
import { dejaHueco, olvidaExponente, quitaExponente, suprimeBase } from './borra';
import { juntaMixto, juntaValores, separaCifras, separaPotencia } from './cifras';
import { sacaFactores, sacaPotencias } from './coeficiente';
import {
  cierraConPuntoYComa,
  cierraDecimal,
  cierraDecimalDudoso,
  cierraDecimalTrasLetra,
  ponComa,
  separaCoordenada,
  separaValor,
} from './comas';
import {
  antesDeFlecha,
  bajaMedida,
  dejaFraccion,
  esperaUnidad,
  olvidaFraccion,
  parteProducto,
  sacaNombre,
  subeNumero,
} from './denominador';
import { alzaUnidad } from './en-linea';
import { anotaAspa, anotaDato, ponPunto, separaDato, separaRotulo } from './escuela';
import { type Atomo, type Campo, type Nucleo, nucleo, sumidero } from './nucleo';
import {
  antesDeFuncion,
  bajaFuncion,
  inicioConFuncion,
  inicioDeMedida,
  inicioTrasOperador,
  inicioTrasOrden,
  subeFuncion,
  subeSobreSi,
} from './numerador';
import { saltaOciosos } from './ociosos';
import { empiezaIntegrando, enLimiteVacio, escribeOperador, saleDelLimite, trasLimiteCerrado } from './operadores';
import { inicioDeSuma, sigueTrasBlanco } from './paso';
import { escribePulgadas } from './pulgadas';
import { abrePunto, elevaPunto } from './puntos';
import { abreIndice, acabaConFlecha, anotaRaiz, cierraIndice, vuelveARaiz } from './raiz';
import { ajustaRaiz, juntaCuadrados, separaRaices, vuelveBajoRaiz } from './raiz-suelta';
import {
  cierraBarra,
  cierraPares,
  ponFlecha,
  sacaComa,
  sacaDelPar,
  sacaDelPaso,
  sacaFactorial,
  sacaPunto,
  sacaRepetida,
  saleConEspacio,
  saleDelGrupo,
  separaNombre,
  vuelveAExponente,
} from './salida';
import { escribeSemivida } from './semivida';
import { revisaIndice } from './subindices';
import { alzaCarga, separaSustancia } from './sustancia';
import {
  acabaTexto,
  borraComillas,
  cierraTexto,
  escapaTextos,
  escribeArgumento,
  escribeDolar,
  saleDeComillas,
} from './textos';
import { separaFactor, separaMedida, separaNumero, separaUnidades } from './unidades';

/**
 * Types a text as a person would, one key after the other, with all the rules of typing. Works without the focus.
 */
export function teclea(mf: Campo, texto: string): void {
  const destino = sumidero(mf);
  if (!destino) return;
  for (const key of texto) {
    const datos = { key, bubbles: true, composed: true, cancelable: true };
    if (destino.dispatchEvent(new KeyboardEvent('keydown', datos))) {
      destino.textContent = key;
      const entrada = { data: key, inputType: 'insertText', bubbles: true, composed: true };
      destino.dispatchEvent(new InputEvent('input', entrada));
    }
    destino.dispatchEvent(new KeyboardEvent('keyup', datos));
  }
}

/** Two keys in a row that belong to one word: a letter, then letters and digits. */
const PALABRA = /^(\p{L}[\p{L}\p{N}]|\p{N}\p{N})$/u;

/** The field looks for words to replace in all that was typed since the last flush: keep it to the word at hand. */
function acotaPalabra(mf: Campo, tecla: string): void {
  const n = nucleo(mf)!;
  const ultima = n.inlineShortcutBuffer.at(-1)?.keystrokes.at(-1);
  if (ultima === undefined) return;
  const par = ultima + tecla;
  if (!PALABRA.test(par) && !(par in SIGNOS)) n.flushInlineShortcutBuffer();
}

function escribeFraccion(mf: Campo, n: Nucleo): void {
  escapaTextos(mf);
  juntaMixto(mf);
  const atomo = n.model.at(mf.position);
  // the field takes no fraction as the numerator of the next one: «m/s/s», «ln N/N₀/k»
  const sobreFraccion = atomo.type === 'genfrac' ? n.model.offsetOf(antesDeFuncion(atomo)) : undefined;
  const desde = mf.selectionIsCollapsed
    ? (sobreFraccion ??
      trasEntero(mf) ??
      inicioDeSuma(mf) ??
      inicioTrasOrden(mf) ??
      inicioConFuncion(mf) ??
      inicioDeMedida(mf) ??
      inicioTrasOperador(mf))
    : undefined;
  if (desde !== undefined) mf.selection = { ranges: [[desde, mf.position]] };
  mf.executeCommand(['insert', desde === undefined ? '\\frac{#@}{#?}' : '\\frac{#0}{#?}']);
}

/** «^» over a selection raises all of it, in parentheses when it is more than one sign. */
function elevaSeleccion(mf: Campo): void {
  const n = nucleo(mf)!;
  if (mf.selectionIsCollapsed || n.model.at(mf.position).type === 'placeholder') return;
  const [desde = 0, hasta = 0] = mf.selection.ranges[0]!;
  const par = n.model.at(hasta).parent;
  if (par?.type === 'leftright' && n.model.at(desde).type === 'first' && n.model.at(hasta).isLastSibling) {
    mf.position = n.model.offsetOf(par);
  } else if (n.model.at(hasta).leftSibling === n.model.at(desde)) mf.position = hasta;
  else mf.insert('\\left(#0\\right)', { insertionMode: 'replaceSelection', selectionMode: 'after' });
}

/** «v'²» is the square of v′: the field has one place for both signs, and the power would take the other's. */
function encierraPrima(mf: Campo): void {
  const { model } = nucleo(mf)!;
  const alto = model.at(mf.position);
  let letra: Atomo | undefined = alto;
  while (letra?.type === 'subsup') letra = letra.leftSibling;
  const esPrima = letra !== alto && /prime$/.test(alto.branch('superscript')?.at(-1)?.command ?? '');
  if (!esPrima || letra?.type !== 'mord' || /\d/.test(letra.value ?? '') || !mf.selectionIsCollapsed) return;
  // Δt′ is one letter
  const desde = letra.leftSibling?.command === '\\Delta' ? letra.leftSibling : letra;
  mf.selection = { ranges: [[model.offsetOf(desde.leftSibling!), mf.position]] };
}

/** Keys that the sheet answers itself. By their sign, since its place changes from one keyboard to another. */
const PROPIAS: Record<string, (mf: Campo, n: Nucleo) => void> = {
  ' ': (mf, n) => {
    if (escribeResto(mf)) return;
    sacaComa(mf);
    n.flushInlineShortcutBuffer();
    const { command, parent } = n.model.at(mf.position);
    // «Delta T» is one name, as ΔT is; under a root stands the discriminant
    if (command === '\\Delta' && parent?.type !== 'surd') return;
    revisaIndice(mf);
    separaFuncion(mf, ' ');
    sacaPotencias(mf);
    separaUnidades(mf);
    bajaMedida(mf, ' ');
    if (!saleDelLimite(mf) && !esperaUnidad(mf) && !sigueTrasBlanco(mf) && saleConEspacio(mf)) dejaFraccion(mf);
    ponPunto(mf);
    separaRotulo(mf);
    anotaAspa(mf);
    anotaDato(mf);
    anotaEspacio(mf);
  },
  '/': escribeFraccion,
  '\\': (mf) => mf.executeCommand(['switchMode', 'latex', '', '\\']),
};

/** Keys that change nothing by themselves. On a phone none has a name: what it writes comes behind it. */
const MUDAS = /^(Shift|CapsLock|AltGraph|Dead|Process|Unidentified|Control|Alt|Meta)$/;

/** A command being written in LaTeX, as «\alpha», takes the key that ends it. */
const FIN_DE_LATEX: Record<string, string> = { Enter: 'accept-all', Escape: 'reject' };

/** «A\B» is a difference of sets: no command that a formula needs is one capital alone. */
function cierraDiferencia(mf: Campo, n: Nucleo, tecla: string): void {
  const orden = n.model
    .at(mf.position)
    .siblings.map((a) => (a.type === 'latex' ? a.value : ''))
    .join('');
  if (!/^\\[A-Z]$/.test(orden) || !/^(?:[^\p{L}]|Enter)$/u.test(tecla)) return;
  mf.executeCommand(['complete', 'reject']);
  mf.insert(`\\setminus ${orden[1]}`, { silenceNotifications: true, selectionMode: 'after' });
}

/**
 * What a key does before it is written: for which keys, what, and behind which rules of its list. All others may run in any
 * order, and `orden.browser.test.ts` runs them in others.
 */
export type Regla = [teclas: RegExp, hace: Hace, tras?: readonly Hace[]];
type Hace = (mf: Campo, tecla: string) => void;

/** What it changes of the signs before it, once the caret stands where the key goes. */
export const REVISA: Regla[] = [
  [/\P{L}/u, separaUnidades],
  // a power goes on with the unit
  [/[^\p{L}\d^_.']/u, bajaMedida],
  [/[\p{L}\d(]/u, alzaUnidad],
  [/\d/, sacaPunto],
  [/\d/, separaNumero],
  [/\d/, separaCifras],
  [/\^/, separaPotencia],
  [/\p{L}/u, sacaNombre],
  [/\p{L}/u, sacaFactores],
  [/\p{L}/u, separaFactor],
  [/^[a-zA-ZΩμµ]$/, separaMedida],
  [/^[A-Z]$/, separaSustancia],
  [/[^a-z\P{L}\p{Script=Greek}µ]/iu, deshaceSimbolo],
  [/[^\s),]/, juntaValores],
  // «suma(12 500, 1,5)»: thousands are joined while the comma still tells the values apart
  [/[^\s),;]/, separaValor, [juntaValores]],
  [/;/, cierraConPuntoYComa],
  [/\d/, cierraDecimal],
  [/[\p{L}\d+\-−*·×/^(]/u, cierraDecimalDudoso],
  [/[\p{L}\d+\-−(]/u, cierraDecimalTrasLetra],
  [/[-−]/, separaCoordenada],
  [/\d/, subindiceDeGriega],
  [/[(\d\p{Script=Greek}µ]/u, separaFuncion],
  [/\)/, abrePunto],
  [/[\^*·×+\-−/:]/, elevaPunto],
  [/[)\]}|]/, cierraPares],
  [/[)\]}]/, cierraBarra],
  [/[)\]}]/, sacaDelPar],
  [/_/, separaNombre],
  [/[=:]/, separaDato],
];

/** A template's own «= □» is not written twice: the key goes to the hole behind it. */
function pasaIgual(mf: Campo, n: Nucleo): boolean {
  const igual = mf.selectionIsCollapsed ? n.model.at(mf.position).rightSibling : undefined;
  const hueco = igual?.rightSibling;
  if (igual?.value !== '=' || hueco?.type !== 'placeholder') return false;
  mf.selection = { ranges: [[n.model.offsetOf(igual), n.model.offsetOf(hueco)]] };
  return true;
}

function acabaLimite(mf: Campo, tecla: string): void {
  const integra = empiezaIntegrando(mf, tecla);
  if (tecla === '^' || integra || trasLimiteCerrado(mf, tecla)) saleDelLimite(mf, tecla);
  // «πsen» is no word
  if (integra) nucleo(mf)!.flushInlineShortcutBuffer();
}

/** «e^-t/10 min=» */
function bajaEnExponente(mf: Campo, tecla: string): void {
  if (nucleo(mf)!.model.at(mf.position).parentBranch === 'superscript') bajaMedida(mf, tecla);
}

/** «200 km/(2+½) h»: behind these a unit may go on. */
function acabaGrupo(mf: Campo, tecla: string): void {
  const puedeSeguir = /[·*×]/.test(tecla) || (trasBlanco(mf) && /\p{L}/u.test(tecla));
  if (saleDelGrupo(mf, tecla) && puedeSeguir) dejaFraccion(mf);
}

const TODAS = /./su;
/** No sign stands before these. */
const TRAS_CARGA = /[*·×/=)]/;

/** Where the caret goes, and what that takes along. */
export const LUGAR: Regla[] = [
  [TODAS, acotaPalabra],
  [TRAS_CARGA, alzaCarga],
  [TODAS, revisaIndice],
  [/[+\-−·*×:=<>≤≥≈,;)]/, sacaPotencias],
  [/[+\-−:=<>≤≥≈,;)]/, ajustaRaiz],
  [/\p{L}/u, vuelveARaiz],
  [/\p{L}/u, vuelveBajoRaiz],
  [/\p{L}/u, vuelveAExponente],
  [/\p{L}/u, sacaRepetida],
  [/\p{L}/u, sacaDelPaso],
  [/!/, sacaFactorial],
  [/[^\p{L}\d(.,_[]/u, argumentoDeLog],
  [/[\p{L}\d(]/u, sacaFuncion],
  [TODAS, bajaFuncion],
  [TODAS, subeFuncion],
  // what the key before had raised is taken back, or stays
  [TODAS, subeSobreSi, [bajaFuncion]],
  [/\d/, subeNumero],
  [TODAS, separaRaices],
  [TODAS, anotaRaiz],
  [TODAS, escribeOperador],
  [TODAS, acabaLimite],
  [/[=≈+\-−)]/, bajaEnExponente],
  [/\//, parteProducto],
  [/\D/, sacaComa],
  // these look at the end of the index, root, exponent or fraction that the caret leaves here
  [
    TODAS,
    acabaGrupo,
    [revisaIndice, sacaPotencias, ajustaRaiz, argumentoDeLog, bajaEnExponente, parteProducto, sacaComa],
  ],
  [/\^/, juntaCuadrados, [acabaGrupo]],
  [/\^/, encierraPrima, [acabaGrupo]],
  [/\^/, elevaSeleccion, [encierraPrima]],
  [/[^\d.,]/, escribeSemivida],
];

const aplica = (reglas: readonly Regla[], mf: Campo, tecla: string): void => {
  for (const [teclas, hace] of reglas) if (teclas.test(tecla)) hace(mf, tecla);
};

function preparaFormula(mf: Campo, tecla: string): void {
  aplica(LUGAR, mf, tecla);
  if (mf.selectionIsCollapsed) aplica(REVISA, mf, tecla);
}

/** Keys that sometimes are not written: the answer is whether that was all. */
const NO_SE_ESCRIBE: Record<string, (mf: Campo, n: Nucleo) => boolean> = {
  '"': (mf) => escribePulgadas(mf) || escribeArgumento(mf),
  '“': escribeArgumento,
  '«': escribeArgumento,
  '(': abreTrasDecimal,
  '=': pasaIgual,
  '^': enLimiteVacio,
  '[': (mf) => abreIndice(mf) || abreEnBarras(mf),
  ']': cierraIndice,
  ',': ponComa,
  '|': ponCondicion,
};

/** The rules of typing, before the field sees the key. */
export function antesDeTecla(mf: Campo, ev: KeyboardEvent): void {
  const n = nucleo(mf);
  if (recibeMuerta(mf, ev) || !n || ev.defaultPrevented || ev.isComposing || !mf.isSelectionEditable) return;
  // the field tells of the key before only after a moment
  olvidaExponente(mf);
  const responde = (hace: () => void): void => {
    ev.preventDefault();
    ev.stopImmediatePropagation();
    hace();
  };
  if (!escribe(ev) && !MUDAS.test(ev.key)) {
    if (/^(?:Enter|Tab)$/.test(ev.key)) {
      quitaExponente(mf);
      argumentoDeLog(mf);
      sacaPotencias(mf);
      ajustaRaiz(mf);
      escribeSemivida(mf, ev.key);
    }
    separaUnidades(mf);
    if (!/^(?:Backspace|Delete)$/.test(ev.key)) {
      revisaIndice(mf);
      if (ev.key === 'ArrowRight') {
        antesDeFlecha(mf);
        acabaConFlecha(mf);
      } else {
        bajaMedida(mf);
        olvidaFraccion(mf);
      }
    }
    olvidaEspacio(mf);
  }
  if (mf.mode === 'latex') cierraDiferencia(mf, n, ev.key);
  const fin = mf.mode === 'latex' && FIN_DE_LATEX[ev.key];
  if (fin) responde(() => mf.executeCommand(['complete', fin]));
  if (mf.mode === 'text' && ev.key === '$') responde(() => escribeDolar(mf));
  if (acabaTexto(mf, ev.key)) responde(() => cierraTexto(mf));
  if (mf.mode === 'text' && ev.key === 'Backspace' && borraComillas(mf)) responde(() => {});
  if (mf.mode === 'text' && escribe(ev)) saleDeComillas(mf);
  if (mf.mode !== 'math') return;
  const aspa = comoAspa(mf, ev.key);
  if (aspa) {
    responde(() => teclea(mf, aspa));
    return;
  }
  saltaOciosos(mf, ev);
  if (/^(?:Backspace|Delete)$/.test(ev.key) && (dejaHueco(mf) || (ev.key === 'Delete' && suprimeBase(mf))))
    responde(() => {});
  if (!escribe(ev)) return;
  const indice = comoIndice(mf, ev.key);
  if (indice) {
    responde(() => teclea(mf, indice));
    anotaPequena(mf, ev.key);
    return;
  }
  bajaALinea(mf, ev.key);
  const separada = separaTecla(ev.key) ?? comoRaiz(mf, ev.key) ?? comoPotencia(mf, ev.key);
  if (separada) {
    responde(() => teclea(mf, separada));
    if (ev.key === '*') anotaPotencia(mf);
    return;
  }
  // while the arrow's first half still stands where it was typed
  if (ev.key === '>' && ponFlecha(mf)) {
    responde(() => {});
    return;
  }
  if (ev.key !== ' ') preparaFormula(mf, ev.key);
  if (NO_SE_ESCRIBE[ev.key]?.(mf, n)) {
    responde(() => {});
    return;
  }
  const propia = PROPIAS[ev.key];
  if (propia) responde(() => propia(mf, n));
}
