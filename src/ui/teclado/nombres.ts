import { coma, volado } from '../../core/comun/texto';
import { CONSTANTES } from '../../core/evaluador/constantes';
import { equivale } from '../../core/unidades/busca';
import { dimIsZero, dimName } from '../../core/unidades/dimension';
import { magnitudDe } from '../../core/unidades/familias';
import { cifras } from '../../core/unidades/numero';
import { parseUnit, resolveSym } from '../../core/unidades/registro';
import { bonito } from '../../core/unidades/rotulo';
import { LETRAS, TABLA, type Tecla } from '../../datos/teclado';
import { CatalogoComandos } from '../../math/formulas/catalogo-comandos';
import { familiaDeSym } from '../selector-unidades/catalogo';

/** What a key is called and what it means. */
export interface NombreTecla {
  n: string;
  d: string;
}

const CIFRAS_CONSTANTE = 8;

/** Powers written with "^" as raised digits: 10^-34 reads at a glance as 10⁻³⁴. */
const conVolados = (texto: string): string =>
  texto.replace(/\^([-+]?\d+)/g, (_, exponente: string) => volado(exponente));

/** «1 m³ = 1 m³» tells nothing. */
const TAUTOLOGIA = /^1 (.+) = 1 \1$/;

/** A unit with what it measures and its equivalence: what a kilometre is in metres. A temperature scale has none. */
function deUnidad(simbolo: string): NombreTecla {
  const unidad = parseUnit(simbolo);
  const rotulo = bonito(simbolo).replaceAll('*', '·');
  const equivalencia = unidad.offset ? '' : coma(bonito(equivale(simbolo))).replaceAll('*', '·');
  const familia = familiaDeSym(simbolo) || magnitudDe(unidad.dim) || dimName(unidad.dim);
  // the field B keeps its letter
  const magnitud = familia.charAt(0).toLowerCase() + familia.slice(1);
  const delSistema = unidad.factor === 1 && !unidad.offset;
  const sistema = dimIsZero(unidad.dim) ? 'Unidad ' : delSistema ? 'Unidad del SI · ' : 'Unidad de ';
  return {
    n: resolveSym(simbolo)?.nombre ?? `Unidad ${rotulo}`,
    d: !equivalencia || TAUTOLOGIA.test(equivalencia) ? sistema + magnitud : `Magnitud: ${magnitud}\n${equivalencia}`,
  };
}

/** A constant with the name that is typed, its value and its unit. */
function deConstante(nombre: string): NombreTecla | null {
  const fila = CONSTANTES[nombre];
  if (!fila) return null;
  const unidad = fila.unidad && ` ${bonito(fila.unidad).replaceAll('*', '·')}`;
  return { n: fila.desc, d: `${nombre} = ${coma(conVolados(cifras(fila.valor, CIFRAS_CONSTANTE)))}${unidad}` };
}

/** The name of a key that the catalogue does not know; null when nothing is to be said. */
export function nombreDe({ l, o }: Tecla): NombreTecla | null {
  if (o.constante) return deConstante(o.constante);
  if (o.unidad) return deUnidad(o.unidad);
  const fila = Object.hasOwn(TABLA, l) ? TABLA[l] : undefined;
  if (fila) return { n: fila[0], d: fila[1] };
  const ficha = o.fn ? CatalogoComandos.porNombre(l) : null;
  if (ficha) return { n: ficha.rot, d: ficha.desc };
  if (/^\p{L}$/u.test(l)) return { n: `Letra ${l}`, d: LETRAS[l] ?? '' };
  return /^\d$/.test(l) ? { n: `Cifra ${l}`, d: 'Los decimales van con punto: 3.14' } : null;
}
