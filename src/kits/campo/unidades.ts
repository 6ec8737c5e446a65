import { UNIDADES_DE_LETRA } from '../unidades-de-letra';
import { EN_LETRAS, olvidaEspacio, PALABRAS, trasBlanco, trasElBlanco } from './atajos';
import { ponAspa, trasAspa } from './escuela';
import { type Atomo, type Campo, type Nucleo, nucleo } from './nucleo';
import { esNombre, esUnidad, esVariable, tieneValor } from './sabidas';

/** Letters of the formula from a place on, to the left or to the right. */
function letrasDesde(modelo: Nucleo['model'], posicion: number, sentido: 1 | -1, hasta: number): string {
  let texto = '';
  for (let i = posicion; i !== hasta + sentido; i += sentido) {
    const { type, value = '' } = modelo.at(i);
    if (type !== 'mord' || !/^[a-zA-Z]$/.test(value)) return sentido < 0 ? texto : '';
    texto = sentido < 0 ? value + texto : texto + value;
  }
  return texto;
}

/** «n precio», below both: as one word it would be a name that nobody gave a value. */
const sonNombres = (antes: string, despues: string): boolean =>
  antes.length + despues.length > 2 && esNombre(antes) && esNombre(despues) && !esNombre(antes + despues);

/**
 * After «J/(kg K»: two units with a blank between them are a product, and not the name «kgK»; nor is «G m» the
 * gigametre, «p i» the number π or «P i» its capital.
 */
export function separaUnidades(mf: Campo): void {
  const modelo = nucleo(mf)?.model;
  const blanco = trasElBlanco(mf);
  if (!modelo || blanco === undefined || blanco >= mf.position) return;
  const [antes, despues] = [letrasDesde(modelo, blanco, -1, 0), letrasDesde(modelo, blanco + 1, 1, mf.position)];
  const juntas = antes + despues;
  if (!antes || !despues) return;
  const seguidas = esUnidad(antes) && esUnidad(despues);
  const esOtraCosa = EN_LETRAS.test(despues) || esUnidad(juntas) || juntas.toLowerCase() in PALABRAS;
  // «20 % de precio»
  if (!seguidas && !esOtraCosa && antes !== 'de' && !sonNombres(antes, despues)) return;
  olvidaEspacio(mf);
  const fin = mf.position;
  mf.position = blanco;
  mf.insert('\\,', { silenceNotifications: true, selectionMode: 'after' });
  mf.position = fin + 1;
}

/** A sign of a number; the decimal comma is a group. */
export const esDeNumero = (a: Atomo): boolean =>
  /^[\d.]$/.test(a.value ?? '') || (a.type === 'group' && a.branch('body')?.[1]?.value === ',');

/** Before a digit, after «2 h » or «n R »: what comes is another factor, and the name is not «h30min» nor «nR273K». */
export function separaNumero(mf: Campo): void {
  if (ponAspa(mf)) return;
  const atomo = nucleo(mf)?.model.at(mf.position);
  if (atomo?.type !== 'mord' || !/^[a-z]$/i.test(atomo.value ?? '') || !trasBlanco(mf)) return;
  mf.insert('\\,', { silenceNotifications: true, selectionMode: 'after' });
}

/** Whether a number stands before the caret, and not the digits of a name: «v0», «x_2». */
function trasNumero(mf: Campo, modelo: Nucleo['model']): boolean {
  const atomo = modelo.at(mf.position);
  const antes = atomo.siblings.slice(1, atomo.siblings.indexOf(atomo) + 1);
  const previo = antes.findLast((a) => !esDeNumero(a));
  return antes.at(-1) !== previo && !/^[a-z]$/i.test(previo?.value ?? '');
}

/**
 * Before the m of «h := 5 m» and «3 m + 2 m», below a variable m: who leaves a blank behind the number writes a measure,
 * and the blank stays to say so. «M := 2m» is twice the variable.
 */
export function separaMedida(mf: Campo, tecla: string): void {
  const modelo = nucleo(mf)?.model;
  if (!modelo || !UNIDADES_DE_LETRA.has(tecla) || !trasBlanco(mf) || !esVariable(tecla) || !trasNumero(mf, modelo))
    return;
  mf.insert('\\,', { silenceNotifications: true, selectionMode: 'after' });
}

/** Before a letter: «b x h» and «base x altura», below the value of the first. */
export function separaFactor(mf: Campo): void {
  const modelo = nucleo(mf)?.model;
  const fin = trasAspa(mf);
  const nombre = modelo && fin !== undefined ? letrasDesde(modelo, fin, -1, 0) : '';
  if (nombre && tieneValor(nombre) && (nombre.length > 2 || !tieneValor('x'))) ponAspa(mf);
}

/** Before a deletion: the 7 of «7 g» is a number alone again, without the thin space that came with the unit. */
export function borraHueco(mf: Campo, clase: string): void {
  const modelo = nucleo(mf)?.model;
  const atomo = modelo?.at(mf.position);
  const hueco = atomo?.leftSibling;
  const deUnidad = atomo?.style.variantStyle === 'up' && hueco?.command === '\\,' && esDeNumero(hueco.leftSibling!);
  if (clase !== 'deleteContentBackward' || !mf.selectionIsCollapsed || !deUnidad) return;
  // the unit is still there; whoever replaces it has written the next one by then
  queueMicrotask(() => {
    if (modelo!.at(mf.position) === hueco) mf.executeCommand('deleteBackward');
  });
}
