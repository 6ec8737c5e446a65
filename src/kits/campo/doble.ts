import { esCifra, esDeNumero, esHueco } from './atomos';
import { tomaHasta } from './funcion';
import { type Atomo, type Campo, type Nucleo, nucleo } from './nucleo';
import { esNombre, esUnidad } from './sabidas';

/** What a double press chooses: the number or the name that stands there, whichever of its pixels it falls on. */

interface Pulsada {
  x: number;
  y: number;
  hora: number;
  veces: number;
}

const pulsadas = new WeakMap<Campo, Pulsada>();
/** As the field counts them: so soon after each other, in milliseconds. */
const SEGUIDAS = 500;

/** The first of two presses, after the second. The browser tells only of instant ones. */
function primeraDeDos(mf: Campo, { clientX: x, clientY: y, pointerType }: PointerEvent, hora: number): Pulsada | null {
  const antes = pulsadas.get(mf);
  const cerca = pointerType === 'touch' ? 20 : 5;
  const sigue = antes && hora - antes.hora < SEGUIDAS && Math.hypot(x - antes.x, y - antes.y) < cerca;
  const veces = sigue ? antes.veces + 1 : 1;
  pulsadas.set(mf, { x, y, hora, veces });
  return sigue && veces === 2 ? antes : null;
}

/** «cos» is one sign, and so is «sen» with its letters. */
const esFuncion = (a: Atomo): boolean => a.command === '\\operatorname' || /^[a-z]{2}/i.test(a.value ?? '');
const esLetra = (a?: Atomo): boolean =>
  a?.type === 'mord' && a.mode === 'math' && a.command !== '\\Delta' && /^\p{L}$/u.test(a.value ?? '');
const esPalabra = (a: Atomo): boolean =>
  a.mode === 'math' && (esDeNumero(a) || esLetra(a) || a.command === '\\Delta' || esFuncion(a));

/** These are where their parts are; parentheses and roots have a sign of their own beside them. */
const CON_PARTES = /^(?:first|genfrac|subsup|array)$/;
const CON_SIGNO = /^(?:leftright|surd)$/;
/** Air beside a number or a name that counts as part of it, of its height. */
const AIRE = 0.28;

/** The sign at a point of the window. */
function signoEn(mf: Campo, modelo: Nucleo['model'], x: number, y: number): Atomo | undefined {
  const caja = (a: Atomo): DOMRect | undefined => mf.getElementInfo(modelo.offsetOf(a))?.bounds;
  // the field leaves out the last pixel of each box
  const trasCaja = (derecha: number): number => x - derecha - 1;
  let signo: Atomo | undefined;
  let cerca = Number.POSITIVE_INFINITY;
  for (let i = 1; i <= mf.lastOffset; i++) {
    const a = modelo.at(i);
    const suya = caja(a);
    // the exponent of «cos²» stands in it
    const esParte = a.parentBranch === 'body' && a.parent?.command === '\\operatorname';
    if (!suya || esParte || CON_PARTES.test(a.type) || (signo?.parent === a && cerca < 0.1)) continue;
    const { left, right, top, bottom, height } = suya;
    const aLoAncho = Math.max(left - x, 0, trasCaja(right));
    if (aLoAncho > (esPalabra(a) ? AIRE * height : 0)) continue;
    if (CON_SIGNO.test(a.type)) {
      const dentro = a.branch('body')!;
      if (x >= (caja(dentro[0]!)?.left ?? x) && trasCaja(caja(dentro.at(-1)!)?.right ?? x) <= 0) continue;
    }
    // where two boxes overlap, as an index and an exponent do, the press is for the nearer one
    const distancia = Math.hypot(aLoAncho, Math.max(top - y, 0, y - bottom)) + Math.abs(top + bottom - 2 * y) / 1000;
    if (distancia < cerca) [signo, cerca] = [a, distancia];
  }
  return signo;
}

/**
 * Whether letters side by side are one name, and no product: «largo», «max», the km of «5 km»; but not the mg of «F = mg» below
 * a value of m.
 */
function esUnNombre(letras: string, ultima: Atomo, antes: Atomo): boolean {
  if (/^.\d*$/u.test(letras) || /^[a-zÀ-ÿ]{4}/i.test(letras) || esNombre(letras) || tomaHasta(ultima)) return true;
  return esUnidad(letras) && (esHueco(antes) || esDeNumero(antes) || ![...letras].some(esNombre));
}

/** The name to which a letter belongs: its first and its last sign. */
function nombreDe(letra: Atomo): [Atomo, Atomo] {
  const sigue = (a?: Atomo): boolean => esLetra(a) || esCifra(a);
  let [primera, ultima] = [letra, letra];
  while (sigue(primera.leftSibling)) primera = primera.leftSibling!;
  // 2x
  while (!esLetra(primera)) primera = primera.rightSibling!;
  while (sigue(ultima.rightSibling)) ultima = ultima.rightSibling!;
  const { siblings } = letra;
  const letras = siblings.slice(siblings.indexOf(primera), siblings.indexOf(ultima) + 1).map((a) => a.value);
  if (!esUnNombre(letras.join(''), ultima, primera.leftSibling!)) [primera, ultima] = [letra, letra];
  if (primera.leftSibling!.command === '\\Delta') primera = primera.leftSibling!;
  const indice = ultima.rightSibling;
  return [primera, indice?.type === 'subsup' && !indice.branch('superscript') ? indice : ultima];
}

/** The whole number or name of which the atom is a sign. The 1 of x1 is a number, as that of x₁. */
function palabraDe(signo: Atomo): [Atomo, Atomo] {
  if (signo.command === '\\Delta' && esLetra(signo.rightSibling)) return nombreDe(signo.rightSibling!);
  if (esLetra(signo)) return nombreDe(signo);
  if (!esDeNumero(signo)) return [signo, signo];
  let [primera, ultima] = [signo, signo];
  while (esDeNumero(primera.leftSibling!)) primera = primera.leftSibling!;
  while (ultima.rightSibling && esDeNumero(ultima.rightSibling)) ultima = ultima.rightSibling;
  return [primera, ultima];
}

/** After a press. Beside numbers and names it takes the rest of the one that the field has chosen a part of. */
export function eligePalabra(mf: Campo, ev: PointerEvent, hora: number): void {
  const modelo = nucleo(mf)?.model;
  const antes = primeraDeDos(mf, ev, hora);
  if (!antes || !modelo) return;
  const [[desde, hasta] = [0, 0]] = mf.selection.ranges;
  const pulsado = signoEn(mf, modelo, ev.clientX, ev.clientY);
  const encima = !!pulsado && esPalabra(pulsado);
  const signo = encima ? pulsado : modelo.at(hasta);
  if (!esPalabra(signo)) return;
  const [primera, ultima] = palabraDe(signo);
  // fingers tap wide of their first place: on the 5 and then on the kg of «5 kg» are two taps
  const otro = ev.pointerType === 'touch' ? signoEn(mf, modelo, antes.x, antes.y) : undefined;
  if (otro && esPalabra(otro) && palabraDe(otro)[0] !== primera) return;
  const inicio = modelo.offsetOf(primera.leftSibling!);
  if (encima || (desde < hasta && inicio <= desde)) mf.selection = { ranges: [[inicio, modelo.offsetOf(ultima)]] };
}
