import { sinGrupo } from '../../../../core/evaluador/corrientes';
import { isQuantity } from '../../../../core/evaluador/valores';
import { recorre } from '../../../../core/lenguaje/arbol';
import type { Nodo } from '../../../../core/lenguaje/tipos';
import { D, dimEq, dimIsZero } from '../../../../core/unidades/dimension';
import { sumandos } from '../../../../math/formulas/dato-llano';
import { seCuenta } from './cuenta';
import { fuentesDe, hallado, MAXIMO, type SinGrado } from './hallado';
import { type Lugar, valorEn } from './lugar';
import { cociente, DE_ANGULO } from './partes';

/** What only degrees are beside an angle: 90 − α, 180 − α, 360/α. */
const VUELTAS_EN_GRADOS = new Set([90, 180, 270, 360]);

const esDeGrados = (n: Nodo): boolean => {
  const s = sinGrupo(n);
  return s.type === 'num' && VUELTAS_EN_GRADOS.has(s.value);
};

function esAngulo(n: Nodo, lugar: Lugar): boolean {
  const v = valorEn(n, lugar);
  return isQuantity(v) && !dimIsZero(v.dim) && dimEq(v.dim, D.angulo);
}

/** The sides of 20 < α < 40. */
const comparados = (n: Nodo): Nodo[] => (n.type === 'cmp' ? [n.left, n.right].flatMap(comparados) : [n]);

/** 180 − α below an angle in degrees is no angle: the number counts as radians. */
export function* enSumas(lados: readonly Nodo[], lugar: Lugar): Generator<SinGrado> {
  const sumas: Nodo[][] = lados.length > 1 ? [lados.flatMap(sumandos)] : [];
  for (const lado of lados)
    recorre(lado, (n) => {
      // its own sum is told where it stands
      if (n.type === 'call' && DE_ANGULO.test(n.name)) return [];
      // α > 20
      if (n.type === 'cmp') {
        const suyos = comparados(n).flatMap(sumandos);
        sumas.push(suyos);
        return suyos;
      }
      if (n.type !== 'bin' || (n.op !== '+' && n.op !== '-')) return undefined;
      const suyos = sumandos(n);
      if (lados.length === 1 || n !== sinGrupo(lado)) sumas.push(suyos);
      return suyos;
    });
  for (const suma of sumas) {
    const conVuelta = suma.some(esDeGrados);
    const enGrados = suma.some((t) => (conVuelta || seCuenta(t, lugar) === 'grados') && esAngulo(t, lugar));
    const suyos = enGrados
      ? suma.flatMap((termino) => {
          const v = seCuenta(termino, lugar) === null ? valorEn(termino, lugar) : undefined;
          const cabe = isQuantity(v) && dimIsZero(v.dim) && Math.abs(v.si) >= 5 && Math.abs(v.si) <= MAXIMO;
          return cabe && fuentesDe(termino, lugar).length > 0 ? [{ termino, valor: v.si }] : [];
        })
      : [];
    if (suyos.length > 0) yield hallado('', { suyos, conGrados: true }, lugar);
  }
}

/** α/360 and 360/α below an angle: the number counts as radians there too. */
export function* enCocientes(lados: readonly Nodo[], lugar: Lugar): Generator<SinGrado> {
  const productos: Nodo[] = [];
  for (const lado of lados)
    recorre(lado, (n) => {
      if (n.type !== 'bin' || (n.op !== '*' && n.op !== '/')) return undefined;
      productos.push(n);
      return cociente(n).map((f) => f.termino);
    });
  for (const producto of productos) {
    const suyos = cociente(producto);
    // nearly no product has such a number, and what its factors measure takes a calculation each
    if (!suyos.some((f) => esDeGrados(f.termino))) continue;
    const angulos = suyos.filter((f) => esAngulo(f.termino, lugar));
    const [angulo] = angulos;
    const vuelta = suyos.find((f) => f.abajo !== angulo?.abajo && esDeGrados(f.termino));
    if (angulos.length === 1 && vuelta?.termino.type === 'num') {
      const { termino } = vuelta;
      yield hallado('', { suyos: [{ termino, valor: termino.value }], conGrados: true }, lugar);
    }
  }
}
