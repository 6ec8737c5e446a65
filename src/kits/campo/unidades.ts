import { esSustancia } from '../sustancias';
import { UNIDADES_DE_DATOS, UNIDADES_DE_LETRA } from '../unidades-de-letra';
import { EN_LETRAS, olvidaEspacio, PALABRAS, trasBlanco, trasElBlanco } from './atajos';
import { esDeNumero, esHueco, esLetra } from './atomos';
import { ponAspa, trasAspa } from './escuela';
import { type Atomo, type Campo, type Nucleo, nucleo } from './nucleo';
import { esNombre, esUnidad, tieneValor } from './sabidas';

/** Letters of the formula from a place on, to the left or to the right. */
function letrasDesde(modelo: Nucleo['model'], posicion: number, sentido: 1 | -1, hasta: number): string {
  let texto = '';
  for (let i = posicion; i !== hasta + sentido; i += sentido) {
    const { type, value = '' } = modelo.at(i);
    const esLetra = type === 'mord' && (/^[a-zA-Záéíóúñ]$/.test(value) || (sentido > 0 && value === 'Ω'));
    if (!esLetra) return sentido < 0 ? texto : '';
    texto = sentido < 0 ? value + texto : texto + value;
  }
  return texto;
}

/** «n precio», below both: as one word it would be a name that nobody gave a value. */
const sonNombres = (antes: string, despues: string): boolean =>
  antes.length + despues.length > 2 && esNombre(antes) && esNombre(despues) && !esNombre(antes + despues);

/** What stands before the blank that the field keeps between a number and its unit. */
const trasHueco = (a: Atomo): Atomo => (esHueco(a) ? a.leftSibling! : a);

/**
 * After «J/(kg K»: two units with a blank between them are a product, and not the name «kgK»; nor is «G m» the
 * gigametre, «p i» the number π or «P i» its capital.
 */
export function separaUnidades(mf: Campo, tecla = ''): void {
  const modelo = nucleo(mf)?.model;
  const blanco = trasElBlanco(mf);
  if (!modelo || blanco === undefined || blanco >= mf.position) return;
  const [antes, despues] = [letrasDesde(modelo, blanco, -1, 0), letrasDesde(modelo, blanco + 1, 1, mf.position)];
  const juntas = antes + despues;
  if (!despues) return;
  const esDeMedida = !antes && esUnidad(despues) && despues.length > 1 && acabaCifra(modelo.at(blanco));
  if (!antes && !esDeMedida) return;
  const seguidas = esUnidad(antes) && esUnidad(despues);
  // «b·h m²», «2b cm»
  const esLongitud = /^[cdkm]?m$/.test(despues);
  const esOtraCosa = esLongitud || EN_LETRAS.test(despues) || esUnidad(juntas) || juntas.toLowerCase() in PALABRAS;
  // «0,5 kg c_2», «3 s v_0»: the blank ends a measure
  const trasMedida =
    esUnidad(antes) &&
    (antes.length > 1 || tecla === '_' || despues === 'de' || esSustancia(despues)) &&
    acabaNumero(trasHueco(modelo.at(blanco - antes.length)));
  // «20 % de precio»
  if (!trasMedida && !esDeMedida && !seguidas && !esOtraCosa && antes !== 'de' && !sonNombres(antes, despues)) return;
  olvidaEspacio(mf);
  const fin = mf.position;
  mf.position = blanco;
  mf.insert('\\,', { silenceNotifications: true, selectionMode: 'after' });
  mf.position = fin + 1;
}

/** «m», «L», the ohm, and the prefix μ: other letters may begin a unit too, which shows when their word ends. */
export const ABRE_UNIDAD = new RegExp(`^[${[...UNIDADES_DE_LETRA].join('')}Ωμµ]$`);

/** Before a digit, after «2 h » or «n R »: what comes is another factor, and the name is not «h30min» nor «nR273K». */
export function separaNumero(mf: Campo): void {
  if (ponAspa(mf)) return;
  const atomo = nucleo(mf)?.model.at(mf.position);
  if (atomo?.type !== 'mord' || !esLetra(atomo) || !trasBlanco(mf)) return;
  mf.insert('\\,', { silenceNotifications: true, selectionMode: 'after' });
}

/** What a component has besides numbers: [10·cos(30°); 5]. */
const DE_COMPONENTE = /^(?:[,;°π]|\\(?:[,;]|degree|pi|sin|cos|tan|operatorname))$/;

/** Whether all of it counts: «3 + 2», «10^-7», «1/2»; no name, and a function only in the list of a vector. */
const soloNumeros = (atomos: readonly Atomo[], enLista = false): boolean =>
  atomos.every(
    (a) =>
      a.type === 'first' ||
      a.type === 'mbin' ||
      /^[½¼¾⅓⅔]$/.test(a.value ?? '') ||
      (enLista && DE_COMPONENTE.test(a.command ?? a.value ?? '')) ||
      esCantidadPura(a, enLista),
  );

function esCantidadPura(a: Atomo, enLista: boolean): boolean {
  const ramas = { subsup: 'superscript', surd: 'body', leftright: 'body' }[a.type];
  if (a.type === 'array') return a.rows!.flat(2).every((x) => soloNumeros([x], true));
  if (a.type === 'genfrac') return ['above', 'below'].every((rama) => soloNumeros(a.branch(rama) ?? [], enLista));
  if (!ramas) return esDeNumero(a);
  const dentro = a.branch(ramas) ?? [];
  const esLista = enLista || (a.type === 'leftright' && dentro.some((x) => /^[,;]$/.test(x.value ?? '')));
  return !a.branch('subscript') && soloNumeros(dentro, esLista);
}

/** Whether a number ends at the atom, whatever it looks like, and not the digits of a name: «v0», «f(2)». */
export function acabaNumero(atomo?: Atomo): boolean {
  if (!atomo || atomo.type === 'first' || atomo.type === 'mbin' || !soloNumeros([atomo])) return false;
  let previo = atomo;
  while (previo.leftSibling && esDeNumero(previo)) previo = previo.leftSibling;
  if (atomo.type === 'subsup') return acabaNumero(atomo.leftSibling);
  if (atomo.type === 'leftright' || atomo.type === 'array')
    return /^(?:first|mbin|mrel|mopen|macro|group)$/.test(atomo.leftSibling!.type) || acabaNumero(atomo.leftSibling);
  return !esLetra(previo);
}

/** The same, or a multiple of π: «4π rad/s», «25π m²». */
const acabaCifra = (a?: Atomo): boolean =>
  acabaNumero(a) || (/^(?:π|\\pi)$/.test(a?.command ?? a?.value ?? '') && acabaNumero(a!.leftSibling));

/**
 * Before the m of «h := 5 m» and «6,4·10^6 m»: who leaves a blank behind the number writes a measure, and the blank stays
 * to say so, since the sheet may have an m by now or get one later. «M := 2m» is twice the variable.
 */
export function separaMedida(mf: Campo, tecla: string): void {
  const modelo = nucleo(mf)?.model;
  // 12 t without a t on the sheet are tonnes anyway, and in «2 t + 3 = 7» nobody thinks of them
  const abre = ABRE_UNIDAD.test(tecla) || (UNIDADES_DE_DATOS.has(tecla) && tieneValor(tecla));
  if (!modelo || !abre || !trasBlanco(mf) || !acabaCifra(modelo.at(mf.position))) return;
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
  const deUnidad = atomo?.style.variantStyle === 'up' && esHueco(hueco) && esDeNumero(hueco!.leftSibling!);
  if (clase !== 'deleteContentBackward' || !mf.selectionIsCollapsed || !deUnidad) return;
  // the unit is still there; whoever replaces it has written the next one by then
  queueMicrotask(() => {
    if (modelo!.at(mf.position) === hueco) mf.executeCommand('deleteBackward');
  });
}
