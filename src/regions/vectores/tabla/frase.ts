import { dimCero } from '../../../math/vectores/base/dimension';
import type { Datos, ResultadoBueno } from '../../../math/vectores/resultados/tipos';
import { VectoresTabla } from '../../../math/vectores/tabla';
import { marcado } from './nombres';

const { fmtGrados } = VectoresTabla;
const num = (x: number): string => VectoresTabla.fmt(x, 5);
const conU = (texto: string, unidad: string): string => (unidad ? `${texto} ${unidad}` : texto);
const vec = (comps: readonly number[], unidad = ''): string => conU(`(${comps.map(num).join('; ')})`, unidad);

/** «= (3; 4) N · |R| = 5 N». */
const yModulo = (R: string, { comps, modulo }: Pick<Datos['resta'], 'comps' | 'modulo'>, u: string): string =>
  `${vec(comps, u)} · |${R}| = ${conU(num(modulo), u)}`;

const yAngulo = ({ direccion: d }: Pick<Datos['resta'], 'direccion'>): string =>
  d?.ok ? ` · θ = ${fmtGrados(d.angulo)}` : '';

/** The result of an operation in one sentence, its names marked. */
export function frase(res: ResultadoBueno): string {
  const nombres = res.vectores.map((v) => marcado(v.nombre));
  const [A, B, C] = nombres;
  const R = marcado(res.nombre);
  const u = res.unidad;
  switch (res.tipo) {
    case 'suma':
      return `${R} = ${nombres.join(' + ')} = ${yModulo(R, res.datos, u)}${yAngulo(res.datos)}`;
    case 'equilibrante':
      return `${R} = −(${nombres.join(' + ')}) = ${yModulo(R, res.datos, u)}${yAngulo(res.datos)}`;
    case 'resta':
      return `${R} = ${A} − ${B} = ${yModulo(R, res.datos, u)}`;
    case 'escalar':
      return `${R} = ${res.datos.escalar.texto}·${A} = ${yModulo(R, res.datos, u)}`;
    case 'componentes':
      return `${A} = ${yModulo(A!, res.datos, u)}${yAngulo(res.datos)}`;
    case 'punto':
    case 'proyeccion': {
      const { escalar, angulo, proy, compEscalar, unidadA } = res.datos;
      const theta = angulo === null ? '— (uno es nulo: no hay ángulo)' : fmtGrados(angulo);
      const producto = `${A} · ${B} = ${conU(num(escalar), u)} · el ángulo entre ${A} y ${B}: θ = ${theta}`;
      return res.tipo === 'punto'
        ? producto
        : `${producto} · proyección de ${A} sobre ${B} = ${vec(proy, unidadA)} (escalar: ${conU(num(compEscalar), unidadA)})`;
    }
    case 'angulo': {
      const { escalar, angulo, moduloA, moduloB, perpendiculares } = res.datos;
      const division = `${num(escalar)} / (${num(moduloA)} · ${num(moduloB)})`;
      return `el ángulo entre ${A} y ${B}: θ = ${fmtGrados(angulo)} · cos θ = ${A} · ${B} / (|${A}| |${B}|) = ${division}${perpendiculares ? ' · son perpendiculares' : ''}`;
    }
    case 'cruz': {
      const { comps, area, angulo, sentido } = res.datos;
      const [a, b] = res.vectores;
      const momento = !dimCero(a!.dim) && !dimCero(b!.dim) && a!.unidad !== b!.unidad;
      const que = momento ? ' (el módulo del momento)' : ' = el área del paralelogramo';
      const theta = angulo === null ? '' : ` · θ = ${fmtGrados(angulo)}`;
      return `${A} × ${B} = ${vec(comps, u)} · |${A} × ${B}| = ${conU(num(area), u)}${que}${theta}${sentido ? ` · sentido ${sentido}` : ''}`;
    }
    case 'mixto': {
      const { escalar, volumen, coplanares } = res.datos;
      const que = coplanares ? 'son coplanares' : `volumen = ${conU(num(volumen), u)}`;
      return `${A} · (${B} × ${C}) = ${conU(num(escalar), u)} · ${que}`;
    }
    case 'unitario':
      return `${R} = ${A}/|${A}| = ${vec(res.datos.comps)} · |${R}| = 1`;
    case 'ecuacion':
      return `${R} = ${yModulo(R, res.datos, u)}`;
    case 'independencia': {
      const { independientes, rango } = res.datos;
      return `${nombres.join(', ')}: ${independientes ? 'son linealmente independientes' : 'son linealmente dependientes'} · rango = ${rango}`;
    }
    case 'cambioBase':
      return `coordenadas de ${A} en la base de ${nombres.slice(1).join(', ')}: ${vec(res.datos.comps)}`;
    case 'recta':
      return `recta: r(t) = ${vec(res.datos.punto)} + t·${A}`;
    case 'plano':
      return `plano: ${res.datos.ecuacion}`;
    case 'interseccion':
      return `${R} = ${vec(res.datos.comps)} · t = ${num(res.datos.t)}`;
    case 'distancia':
      return `distancia del punto ${vec(res.datos.punto)} al plano: ${num(res.datos.distancia)}`;
  }
}
