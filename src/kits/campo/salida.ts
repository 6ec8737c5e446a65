import { esCondicion } from './abre';
import { funcionEntera, GRIEGA, palabraEscrita, trasBlanco } from './atajos';
import { esCifra, esDeNumero, esMasOMenos } from './atomos';
import { finalDe } from './cantidad';
import { denominadorDecimal, esComaDecimal, tieneDecimal } from './decimal';
import { unidadConBarra } from './denominador';
import { type Atomo, type Campo, type Nucleo, nucleo } from './nucleo';
import { empiezaFuncion, esUnidadDelPaso, signoDelPaso, sigueElPaso } from './paso';
import { anotaSalida, esRaizEscrita } from './raiz';
import { acabaRaiz, ajustaRaiz } from './raiz-suelta';
import { acabaIndice, dejaIndice } from './subindices';
import { latexDe, reemplaza } from './trozos';

const RELACION = /[=<>:≤≥≠≈→]/;
const CIERRE = /[)\]},;|]/;
const OPERADOR = /[+−\-*·×÷±/]/;
const NUMERO = /^[−-]?\d+([.,]\d*)?$/;
/** An operator that still wants something, and the "e" of «2e-3». */
const PENDIENTE = /[+−\-⋅×±]$|(^|[^\p{L}\d])\d+(\.\d*)?e$/u;

type Grupo = 'fraccion' | 'raiz' | 'superscript' | 'subscript';

/**
 * The kind of group that the caret leaves by itself from this atom. Never a numerator or an index, nor the limits
 * of a sum, where «k=1» belongs.
 */
function grupo({ parent: p, parentBranch: rama }: Atomo): Grupo | null {
  if (!p || rama === 'above') return null;
  if (p.type === 'genfrac') return 'fraccion';
  if (p.type === 'surd') return 'raiz';
  const deFuncion = p.subsupPlacement === 'adjacent' && p.type !== 'extensible-symbol';
  return (rama === 'superscript' || rama === 'subscript') && (p.type === 'subsup' || deFuncion) ? rama : null;
}

/** Whether the key closes, or separates inside, a delimiter pair that stands around the atom. */
function cierraAlrededor(atomo: Atomo, tecla: string): boolean {
  for (let p = atomo.parent; p; p = p.parent) {
    if (p.type === 'leftright') return tecla !== '|' || p.leftDelim === '|' || esCondicion(atomo, p);
  }
  return false;
}

/** What is raised: the sign before the power, or the function that has it as its own, as that of «2sen^2x». */
const baseDe = ({ parent: p }: Atomo): Atomo | undefined => (p?.type === 'subsup' ? p.leftSibling : p);
const esDeE = (atomo: Atomo): boolean => baseDe(atomo)?.value === 'e';
/** «3^2x», «2^2n»: nobody leaves 3² beside a letter. But 10³ counts what follows. */
const multiplicaExponente = (atomo: Atomo, letra: string): boolean =>
  esDeE(atomo) || (/[xyznt]/.test(letra) && /^[1-9]$/.test(baseDe(atomo)?.value ?? ''));

/** What ends a group by what is already written in it. */
const TERMINA: Record<Grupo, (escrito: string, tecla: string, atomo: Atomo, modelo: Nucleo['model']) => boolean> = {
  // «1/2·a», «a/b+c» and «m/s/s» mean what they mean on one line; «d/dx(» derives what follows, and «log_1/2(» has its base
  fraccion: (escrito, tecla, { parent }, modelo) =>
    (tecla === '(' && parent!.parentBranch === 'subscript') ||
    (OPERADOR.test(tecla) && !PENDIENTE.test(escrito) && !(tecla === '/' && unidadConBarra(modelo, parent!))) ||
    (tecla === '(' && /^[d∂]\p{L}\??$/u.test(escrito) && /^[d∂]\??$/.test(texto(parent!.branch('above')!))),
  raiz: () => false,
  // «x^2+1»: an exponent that is a number ends with its digits; «x^n/n!»: a lone letter is no numerator
  superscript: (escrito, tecla, atomo) =>
    (NUMERO.test(escrito) &&
      // «e^-0,5t»: nobody multiplies t by a power of e so
      !(/\p{L}/u.test(tecla) && multiplicaExponente(atomo, tecla)) &&
      !/[\d.^]/.test(tecla) &&
      !(tecla === ',' && esComaDecimal(atomo))) ||
    (tecla === '/' && /^\p{L}$/u.test(escrito)) ||
    // «Na^+·», «H^++OH^-»: the charge of an ion
    (/^\d?[+−-]$/.test(escrito) && /[*·×/+]/.test(tecla)) ||
    // «(1+i)^n−1», «e^(−λt)·cos ωt»: as on one line; but «e^-λ·t»
    (/[+−\-*·×]/.test(tecla) &&
      !PENDIENTE.test(escrito) &&
      // and «e^-ln2·t/T»: e^(−ln 2) alone is a half
      !(/[*·×]/.test(tecla) && esDeE(atomo) && /^[-−]?(?:(?!x$)\p{L}|ln[\d?])$/u.test(escrito))),
  // «v_0·t», «f_1(x)»: a name ends where its letters and digits do, and «v_0t», «H_2O» before
  subscript: (escrito, tecla, { parent }, modelo) =>
    GRIEGA.test(tecla) || /\p{L}/u.test(tecla)
      ? acabaIndice(modelo, parent!, escrito, tecla)
      : !/[\p{N}_]/u.test(tecla) && !sigueIndice(parent!, escrito, tecla),
};

/** «log_1/2», «log_0,5» and «z_α/2»: no base is 1, and nobody halves a critical value. */
const sigueIndice = ({ command, leftSibling }: Atomo, escrito: string, tecla: string): boolean =>
  command === '\\log'
    ? (tecla === '/' && escrito === '1') || (/[,.]/.test(tecla) && /^\d+$/.test(escrito))
    : tecla === '/' && escrito === 'α' && /^[zt]$/i.test(leftSibling?.value ?? '');

const texto = (atomos: Atomo[]): string =>
  atomos.map((a) => (a.type === 'first' ? '' : a.type === 'group' ? ',' : (a.value ?? '?'))).join('');

/** «sqrt(1/9,8)», «(50/3,6)²», «r=(1,05/1,02»: but «(1/2,3)» behind «:=» is a point. */
function decimalEnParentesis(atomo: Atomo): boolean {
  const valor = atomo.parent;
  const p = valor?.parent;
  const suelto =
    valor?.type === 'genfrac' &&
    valor.siblings.length === 2 &&
    !denominadorDecimal(valor) &&
    p?.type === 'leftright' &&
    p.parent?.type === 'root' &&
    /^(?:mrel|macro)$/.test(p.leftSibling?.type ?? '');
  return !suelto && esCifra(atomo) && !tieneDecimal(atomo) && esComaDecimal(atomo);
}

/** Whether an integral sign to the left still has no dx: «∫1/sqrt(x) d» ends the fraction. */
function esperaDiferencial(atomo: Atomo): boolean {
  // the whole formula has no neighbours, and the field fails when it is asked for them
  for (let nivel: Atomo = atomo; nivel.parent; nivel = nivel.parent) {
    for (let a: Atomo | undefined = nivel; a; a = a.leftSibling) {
      if (a.value === 'd' && a.rightSibling?.type === 'mord') break;
      if (/^\\i{1,3}nt$/.test(a.command ?? '')) return true;
    }
  }
  return false;
}

/** Functions that the field has no command for. */
const NOMBRE_EN_ESPANOL = /^,?(?:(?:arc)?(?:sen|tg|ctg|cotg|cosec)h?|lg)$/;

/**
 * «cos(60°» in the parentheses that a key has written whole: no cosine holds a relation. Those of a name may, as in
 * «resuelve(x² = 4)».
 */
function trasArgumento({ parent: par, parentBranch: rama, type }: Atomo): boolean {
  if (par?.type !== 'leftright' || par.rightDelim === '?' || rama !== 'body' || type === 'first') return false;
  const antes: (Atomo & { isFunction?: boolean }) | undefined =
    par.leftSibling?.type === 'subsup' ? par.leftSibling.leftSibling : par.leftSibling;
  if (antes?.command === '\\operatorname') return NOMBRE_EN_ESPANOL.test(texto(antes.branch('body') ?? []));
  return antes?.isFunction === true;
}

/** The sign of degrees, as a key of the computer and as one of the screen write it. */
const esGrado = (a: Atomo): boolean =>
  /^\\(?:degree|circ)$/.test(a.command ?? '') ||
  /^[°º∘]$/.test(a.value ?? '') ||
  !!a.branch('superscript')?.some(esGrado);

/** «√(x₂−x₁)²+(y₂−y₁)²»: nobody squares the root of a sum, so the power belongs below it, and what follows too. */
const encierraSuma = (par: Atomo): boolean => (par.branch('body') ?? []).some(esMasOMenos);

/** «(a+b)^n» alone. */
const esPotenciaDe = ([par, potencia, otro]: Atomo[]): boolean =>
  par?.type === 'leftright' && potencia?.type === 'subsup' && !otro;

/** «sqrt(2+7)^2·3» has the root of 9 and no other factor; a sum of squares goes on below the line. */
const sigueTrasCuadrado = (potencia: Atomo, tecla: string): boolean =>
  /[\^_!']/.test(tecla) || (/[+−-]/.test(tecla) && texto(potencia.branch('superscript') ?? []) === '2');

function termina(mf: Campo, modelo: Nucleo['model'], atomo: Atomo, tecla: string): boolean {
  if (atomo.isLastSibling && trasArgumento(atomo)) {
    // «sen(30°)·cos 60°», «sen(30°)/sen 45°»: an angle that has its sign is whole
    if (RELACION.test(tecla) || (/[*·×⋅/]/.test(tecla) && esGrado(atomo))) return true;
  }
  const clase = grupo(atomo);
  if (!clase || !atomo.isLastSibling) return false;
  const sigue = sigueElPaso(modelo, atomo, tecla);
  if (sigue !== undefined) return !sigue;
  if (esUnidadDelPaso(mf, tecla)) return false;
  if (clase === 'raiz' && acabaRaiz(mf, modelo, atomo, tecla)) return true;
  // «x/2 = y/3; x + y = 10»
  if (RELACION.test(tecla) || tecla === ';') return true;
  if (CIERRE.test(tecla) && cierraAlrededor(atomo, tecla)) return tecla !== ',' || !decimalEnParentesis(atomo);
  const hijos = atomo.siblings.filter((a) => a.type !== 'first');
  // «sqrt(2)·», «e^(−t)(», «1/(2a)·»: a closed parenthesis alone is all that the group wanted
  if (hijos.length === 1 && atomo.type === 'leftright') {
    // «1/(2a)(b+c)», like «1/2x», has a product below the line
    const sigueDentro = clase === 'fraccion' ? /[\^_!'(]/ : /[\^_!']/;
    return !sigueDentro.test(tecla) || (esRaizEscrita(mf, modelo, atomo) && !(tecla === '^' && encierraSuma(atomo)));
  }
  if (clase === 'raiz' && esPotenciaDe(hijos) && esRaizEscrita(mf, modelo, atomo))
    return !sigueTrasCuadrado(atomo, tecla);
  if (tecla === 'd' && hijos.length > 0 && !PENDIENTE.test(texto(hijos)) && esperaDiferencial(atomo.parent!))
    return true;
  return hijos.length > 0 && TERMINA[clase](texto(hijos), tecla, atomo, modelo);
}

/**
 * Takes the caret out of the fractions, roots and scripts that the key about to be typed ends, as a pencil
 * goes back to the line by itself. Whether it did.
 */
export function saleDelGrupo(mf: Campo, tecla: string): boolean {
  const modelo = nucleo(mf)?.model;
  if (!modelo || !mf.selectionIsCollapsed) return false;
  const antes = mf.position;
  let atomo = modelo.at(mf.position);
  const dePotencia = /[*·×]/.test(tecla) && grupo(atomo) === 'superscript' && esDeE(atomo);
  if (dePotencia) trasPotencia.add(mf);
  else if (!/\p{L}/u.test(tecla)) trasPotencia.delete(mf);
  // after «x^(1/2)» the field leaves the caret in a branch that its value never shows
  if (atomo.parent?.type === 'leftright' && atomo.parentBranch !== 'body') {
    mf.position = modelo.offsetOf(atomo.parent);
    atomo = modelo.at(mf.position);
  }
  for (let nivel = 0; nivel < 20 && termina(mf, modelo, atomo, tecla); nivel++) {
    mf.position = modelo.offsetOf(atomo.parent!);
    atomo = modelo.at(mf.position);
  }
  if (/\p{L}/u.test(tecla) && mf.position !== antes) dejaIndice(mf);
  return mf.position !== antes;
}

/**
 * Before a delimiter is closed. The field would give what stands before the caret to the last pair that nothing closed,
 * and lose it when that pair stands in an exponent or a fraction: «e^(x», two arrows, «+y)».
 */
export function cierraPares(mf: Campo): void {
  const modelo = nucleo(mf)?.model;
  if (!modelo) return;
  const { parent, firstSibling } = modelo.at(mf.position);
  for (let i = mf.position; i > modelo.offsetOf(firstSibling); i--) {
    const par = modelo.at(i);
    if (par.type !== 'leftright' || par.rightDelim !== '?' || par.parent === parent) continue;
    par.rightDelim = par.matchingRightDelim?.() ?? ')';
    par.isDirty = true;
  }
}

/**
 * Before the end of «(1,5·2+3)·4», which was deleted, is typed behind the 2: what follows there comes right behind the pair.
 * The field would put it at the end of the formula.
 */
export function sacaDelPar(mf: Campo): void {
  const modelo = nucleo(mf)?.model;
  const ultimo = modelo?.at(mf.position);
  const par = ultimo?.parent;
  if (!modelo || !ultimo || par?.type !== 'leftright' || !/^[?.]$/.test(par.rightDelim ?? '')) return;
  if (ultimo.isLastSibling || par.isLastSibling) return;
  const donde = ultimo.siblings.indexOf(ultimo) + 1;
  const [dentro, tras] = [ultimo.siblings.slice(0, donde), ultimo.siblings.slice(donde)].map((a) => latexDe(modelo, a));
  const antes = par.leftSibling!;
  reemplaza(mf, modelo.offsetOf(antes), modelo.offsetOf(par), `\\left${par.leftDelim} ${dentro}\\right?${tras}`);
  mf.position = modelo.offsetOf(antes.rightSibling!) - 1;
}

/**
 * Before the «)» of «(f(x|y)+1)·2»: a bar that nothing has closed ends with the parentheses in which it stands. The field
 * would leave both open and close those further out.
 */
export function cierraBarra(mf: Campo): void {
  const modelo = nucleo(mf)?.model;
  const ultimo = modelo?.at(mf.position);
  const barra = ultimo?.parent;
  if (!modelo || barra?.type !== 'leftright' || barra.leftDelim !== '|' || !/^[?.]$/.test(barra.rightDelim ?? ''))
    return;
  if (!ultimo!.isLastSibling || !barra.isLastSibling || barra.parent?.type !== 'leftright') return;
  // the «)» of «(|(8-3)·5|+1)» ends what was opened between the bars
  const cuantos = (tipo: string): number => ultimo!.siblings.filter((a) => a.type === tipo).length;
  if (cuantos('mopen') > cuantos('mclose')) return;
  // as the field leaves it, so that who deletes the first bar is rid of both
  barra.rightDelim = '?';
  barra.isDirty = true;
  mf.position = modelo.offsetOf(barra);
}

/** Before "_": the last letter of «x_1y_» and «m_ac_» begins a name of its own. */
export function separaNombre(mf: Campo): void {
  const modelo = nucleo(mf)?.model;
  const atomo = modelo?.at(mf.position);
  if (!modelo || !atomo?.isLastSibling || grupo(atomo) !== 'subscript') return;
  const letra = /^[\p{L}\d]+(\p{L})$/u.exec(texto(atomo.siblings))?.[1];
  if (!letra) return;
  const fuera = atomo.parent!;
  mf.executeCommand('deleteBackward');
  mf.position = modelo.offsetOf(fuera);
  mf.insert(letra, { silenceNotifications: true, selectionMode: 'after' });
}

/** Takes a sign that was typed at the end of exponents, roots or fractions out of them, as `latex`. */
function saca(mf: Campo, modelo: Nucleo['model'], latex: string): void {
  mf.executeCommand('deleteBackward');
  if (latex === ',') ajustaRaiz(mf);
  for (let a = modelo.at(mf.position); grupo(a); a = modelo.at(mf.position)) mf.position = modelo.offsetOf(a.parent!);
  mf.insert(latex, { silenceNotifications: true, selectionMode: 'after' });
}

const acabaEn = (mf: Campo, signo: RegExp): Nucleo['model'] | null => {
  const modelo = nucleo(mf)?.model;
  const atomo = modelo?.at(mf.position);
  const es = atomo?.isLastSibling && mf.selectionIsCollapsed && grupo(atomo) && signo.test(atomo.value ?? '');
  return es ? modelo! : null;
};

/** Before the ">" of «y' = e^x->»: the arrow is asked of the whole formula. Answers whether it was written. */
export function ponFlecha(mf: Campo): boolean {
  const modelo = acabaEn(mf, /^[-−]$/);
  if (!modelo) return false;
  saca(mf, modelo, '\\to');
  nucleo(mf)?.flushInlineShortcutBuffer();
  return true;
}

/** Before anything but a digit: the comma of «y' = x^2, y(0) = 1» was no decimal one. */
export function sacaComa(mf: Campo): void {
  const modelo = acabaEn(mf, /^,$/);
  if (modelo) saca(mf, modelo, ',');
}

/** Before a digit: the sign of «J/mol·», whose unit was deleted, multiplies the fraction after all. */
export function sacaPunto(mf: Campo): void {
  const modelo = acabaEn(mf, /^[⋅×]$/);
  const signo = modelo?.at(mf.position);
  if (!modelo || !signo || grupo(signo) !== 'fraccion' || signoDelPaso(modelo, signo)) return;
  const [primero, ultimo] = [signo.firstSibling, signo.leftSibling!].map((a) => modelo.offsetOf(a));
  const abajo = modelo.getValue([primero, ultimo], 'latex');
  if (finalDe(abajo).unidades.length > 0) saca(mf, modelo, signo.command!);
}

/** Before the second λ of «e^-λ·λ^k/k!»: nobody multiplies a letter by itself, so the power of e had ended. */
export function sacaRepetida(mf: Campo, letra: string): void {
  const modelo = acabaEn(mf, /^[⋅×]$/);
  const signo = modelo?.at(mf.position);
  if (!modelo || !signo || grupo(signo) !== 'superscript' || !esDeE(signo)) return;
  if (signo.leftSibling?.value === letra && /^[-−]?.[⋅×]$/u.test(texto(signo.siblings)))
    saca(mf, modelo, signo.command!);
}

/** Before the m of «E = p²/2m = 1/2·m·v²»: among letters a sign ends the fraction, though the step before goes on below. */
export function sacaDelPaso(mf: Campo, letra: string): void {
  const modelo = acabaEn(mf, /^[⋅×]$/);
  const signo = modelo?.at(mf.position);
  if (!modelo || !signo || /[pπ]/.test(letra) || trasBlanco(mf) || !esDeNumero(signo.leftSibling!)) return;
  if (signoDelPaso(modelo, signo) && !empiezaFuncion(modelo, signo, letra)) saca(mf, modelo, signo.command!);
}

/** Fields in which the last sign of a product has ended a power of e. */
const trasPotencia = new WeakSet<Campo>();

/** Before the letter of «e^-0,5·t»: it belongs to the exponent. But «e^-2·2^3/3!», and e²·x as it stands. */
export function vuelveAExponente(mf: Campo, letra: string): void {
  const modelo = nucleo(mf)?.model;
  const signo = modelo?.at(mf.position);
  const potencia = signo?.leftSibling;
  if (!modelo || !signo || !trasPotencia.has(mf) || !mf.selectionIsCollapsed) return;
  if (!/^[⋅×]$/.test(signo.value ?? '') || potencia?.type !== 'subsup' || potencia.leftSibling?.value !== 'e') return;
  const exponente = (potencia.branch('superscript') ?? []).slice(1);
  const escrito = latexDe(modelo, exponente);
  const sigue = /^-?\d*(?:\{,\}|\.)\d+$/.test(escrito) ? /[tx]/ : /^-\d+$/.test(escrito) ? /t/ : null;
  if (!sigue?.test(letra)) return;
  const desde = modelo.offsetOf(potencia.leftSibling!.leftSibling!);
  reemplaza(mf, desde, mf.position, `e^{${escrito}${signo.command}}`);
  mf.position = modelo.offsetOf(modelo.at(mf.position).branch('superscript')!.at(-1)!);
}

/** Before the sign of «λ^k·e^-λ/k!»: no exponent is divided by a factorial, so the stroke stands below the power. */
export function sacaFactorial(mf: Campo): void {
  const modelo = nucleo(mf)?.model;
  const { parent: fraccion, parentBranch, isLastSibling } = modelo?.at(mf.position) ?? {};
  if (!modelo || fraccion?.type !== 'genfrac' || parentBranch !== 'below' || !isLastSibling) return;
  if (grupo(fraccion) !== 'superscript' || !esDeE(fraccion) || !fraccion.isLastSibling) return;
  const [arriba, abajo] = ['above', 'below'].map((rama) => latexDe(modelo, fraccion.branch(rama)!.slice(1)));
  const antes = latexDe(modelo, fraccion.siblings.slice(1, -1));
  const potencia = fraccion.parent!;
  const desde = modelo.offsetOf(potencia.leftSibling!.leftSibling!);
  reemplaza(mf, desde, modelo.offsetOf(potencia), `\\frac{e^{${antes}${arriba}}}{${abajo}}`);
  mf.position = modelo.offsetOf(modelo.at(mf.position).branch('below')!.at(-1)!);
}

/** What a blank does: it ends the innermost fraction, root or script, once there is something in it. Whether it did. */
export function saleConEspacio(mf: Campo): boolean {
  const modelo = nucleo(mf)?.model;
  const atomo: (Atomo & { isFunction?: boolean }) | undefined = modelo?.at(mf.position);
  anotaSalida(mf, false);
  if (!modelo || !atomo || !mf.selectionIsCollapsed || !grupo(atomo)) return false;
  // the x of 1/cos x is still to come
  if (atomo.isFunction || funcionEntera(palabraEscrita(mf)) || /^(first|mbin|mrel|mpunct|mopen)$/.test(atomo.type))
    return false;
  // an exponent that is a number has ended with its digits: the blank of «9,8 m/s² sen α» and «a/b² c» ends the fraction
  const cifras = atomo.parentBranch === 'superscript' && NUMERO.test(texto(atomo.siblings));
  const potencia = atomo.parent!;
  const fuera = potencia.isLastSibling && grupo(potencia);
  const acabaFuera = fuera === 'subscript' || (cifras && fuera && !signoDelPaso(modelo, potencia));
  const grupoQueAcaba = acabaFuera ? potencia.parent! : potencia;
  mf.position = modelo.offsetOf(grupoQueAcaba);
  anotaSalida(mf, grupoQueAcaba.type === 'surd');
  return true;
}
