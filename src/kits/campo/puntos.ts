import { esCifra, esDecimal, esHueco, esMenos } from './atomos';
import { antesDeCifras, esParentesisSimple } from './decimal';
import { type Atomo, type Campo, type Nucleo, nucleo } from './nucleo';
import { cambia, latexDe, reemplaza } from './trozos';

/** Points and vectors in parentheses, «P := (1,2)», whose commas looked like decimal ones while they were typed. */

type Modelo = Nucleo['model'];

/** «u=(2,3,-1)»: where one comma parts values, the others do, unless each of them has its own, as in «(2,5, -1,5)». */
function separaTodas(mf: Campo, modelo: Modelo, par: Atomo): void {
  const dentro = (): Atomo[] => par.branch('body') ?? [];
  const separan = dentro().filter((a) => a.value === ',' || a.value === ';');
  if (separan.length === 0 || separan.some((a) => a.value === ';' || esHueco(a.rightSibling))) return;
  if (dentro().filter(esDecimal).length > separan.length) return;
  for (let a = dentro().find(esDecimal); a; a = dentro().find(esDecimal)) cambia(mf, modelo, a, ',');
}

/** «v=(√2,1)»: the comma went below the root. */
function sacaDeRaiz(mf: Campo, modelo: Modelo, raiz: Atomo): void {
  const dentro = (raiz.branch('body') ?? []).slice(1);
  const coma = dentro.findIndex(esDecimal);
  if (coma < 1 || !dentro.every((a, i) => i === coma || esCifra(a))) return;
  const [x, y] = [dentro.slice(0, coma), dentro.slice(coma + 1)].map((as) => as.map((a) => a.value).join(''));
  cambia(mf, modelo, raiz, `\\sqrt{${x}},${y}`);
}

/** Before a parenthesis is closed: alone behind «:=» or «u =» it holds a point, no number. */
export function abrePunto(mf: Campo): void {
  const modelo = nucleo(mf)?.model;
  let ultimo = modelo?.at(mf.position);
  // the caret may still stand below the root
  if (ultimo?.parent?.type === 'surd' && ultimo.isLastSibling) ultimo = ultimo.parent;
  const par = ultimo?.parent;
  if (!modelo || !ultimo || par?.type !== 'leftright' || par.parent?.type !== 'root') return;
  if (!/^(first|mrel|macro)$/.test(par.leftSibling?.type ?? 'first')) return;
  // «(2,5)²»: put around a number that goes on
  if (/^(?:subsup|mbin)$/.test((ultimo.rightSibling ?? par.rightSibling)?.type ?? '')) return;
  separaTodas(mf, modelo, par);
  const primero = ultimo.type === 'surd' ? ultimo.leftSibling : undefined;
  if ((esMenos(primero) ? primero!.leftSibling : primero)?.type === 'first') {
    sacaDeRaiz(mf, modelo, ultimo);
    return;
  }
  const coma = antesDeCifras(modelo.at(mf.position));
  const antes = esDecimal(coma) ? antesDeCifras(coma!.leftSibling) : undefined;
  // «(−2,5)+(−1,5)» adds numbers: a point with a sign stands behind its name
  const conSigno =
    esMenos(antes) && antes!.leftSibling?.type === 'first' && /^(mrel|macro)$/.test(par.leftSibling?.type ?? '');
  if (antes?.type === 'first' || conSigno) cambia(mf, modelo, coma!, ',');
}

/** «x = (50/3,6)·2»: the comma had ended the stroke. */
function bajaDecimal(mf: Campo, modelo: Modelo, [raya, coma, ...cifras]: readonly Atomo[]): void {
  const abajo = raya?.type === 'genfrac' ? raya.branch('below')!.slice(1) : [];
  const ultima = cifras.at(-1);
  if (coma?.value !== ',' || !ultima || !abajo[0] || ![...abajo, ...cifras].every(esCifra)) return;
  const [arriba, entero, decimales] = [raya!.branch('above')!.slice(1), abajo, cifras].map((as) => latexDe(modelo, as));
  const hastaElFinal = mf.lastOffset - mf.position;
  const fraccion = `\\frac{${arriba}}{${entero}{,}${decimales}}`;
  reemplaza(mf, modelo.offsetOf(raya!.leftSibling!), modelo.offsetOf(ultima), fraccion);
  mf.position = mf.lastOffset - hastaElFinal;
}

/** Before an operator: «(1,524)^(3/2)», «x := (−1,5)+2» are no points after all; «mcd(12,8)*2» has a list. */
export function elevaPunto(mf: Campo): void {
  const modelo = nucleo(mf)?.model;
  const par = modelo?.at(mf.position);
  if (!modelo || par?.type !== 'leftright' || !esParentesisSimple(par)) return;
  const [, ...dentro] = par.branch('body') ?? [];
  bajaDecimal(mf, modelo, dentro);
  const coma = dentro.find((a) => a.value === ',');
  if (coma && /^[-−]?\d+,\d+$/.test(dentro.map((a) => a.value ?? '?').join(''))) cambia(mf, modelo, coma, '{,}');
}
