import { nombreTecleado } from '../../../../core/escritura';
import { nombresSueltos } from '../../../../core/lenguaje/medidas';
import { UNIDADES_DE_LETRA } from '../../../../kits/unidades-de-letra';
import { valorAqui } from '../../definiciones/sitio';
import { conAspa } from '../escrituras/aspa-y-molar';
import type { Fallo } from '../lecturas';
import { indiceConFactores } from '../letras/con-indice';
import { faltaFaraday } from '../letras/letra-en-ley';
import { sinPalabra } from '../letras/sustancia';
import { avisoDeLetra } from '../unidades/sin-numero';

const r = String.raw;

/** What a name stands for: a constant, a variable, a substance or a plain word. */
export const letras = {
  parametro: {
    // «A := [a, 1; 2, a]»: |A| = 0 below it asks for the a
    lee({ e: { _st: s }, falta }) {
      const letra = falta ?? '';
      const deMatriz = s?.type === 'define' && !s.params && s.expr?.type === 'matrix';
      if (!deMatriz || !/^(?:[a-z]|alpha|beta|lambda|mu)$/.test(letra)) return null;
      const nombre = nombreTecleado(letra);
      return {
        explica: `Queda con la letra «${nombre}» mientras «${nombre}» no tenga valor más arriba.`,
        sola: true,
        pista: true,
      };
    },
    ejemplos: [
      [r`C\coloneq\left\lbrack a,1;2,a-1\right\rbrack`, 'Queda con la letra «a»'],
      [r`w\coloneq\left\lbrack2,k,-1\right\rbrack`, 'Queda con la letra «k»'],
    ],
  },
  palabra: {
    // N = 25 alumnos
    lee({ latex, falta }) {
      const otra = falta ? sinPalabra(latex, falta) : null;
      const boton = { boton: 'Dejar el número', ayuda: 'Quita de la fórmula la palabra' };
      return otra === null ? null : { pide: `«${falta}» no es una unidad`, ...boton, latex: otra };
    },
    ejemplos: [
      ['N=25alumnos', '«alumnos» no es una unidad'],
      [r`r\coloneq2{,}5\%anual`, '«anual» no es una unidad'],
    ],
  },
  subindice: {
    // «k_BT» in one index
    lee({ e, falta }) {
      const otra = falta ? indiceConFactores(falta, e) : null;
      return (
        otra && {
          pide: `«${falta}» es aquí un solo nombre`,
          boton: `Es ${otra.producto}`,
          ayuda: 'Saca del subíndice lo que multiplica',
          latex: otra.latex,
        }
      );
    },
    ejemplos: [[r`k_{B}\coloneq2`, r`T\coloneq3`, r`2k_{BT}=`, '«k_BT» es aquí un solo nombre']],
  },
  faraday: {
    // «−n·F·E° =» without an F
    lee: ({ e, falta }, lee) =>
      /^[nz]?F$/.test(falta ?? '') || e.lastResult?.errorName === 'ErrorDimensional' ? faltaFaraday(e, lee) : null,
    ejemplos: [
      [r`n\coloneq2`, r`E\degree\coloneq1\,V`, r`-nFE\degree=`, '«F» no tiene valor'],
      [r`T\coloneq300\,K`, r`E=\frac{R\cdot T}{2F}=`, '«F» no tiene valor'],
      [r`I\coloneq2\,A`, r`t\coloneq10\,min`, r`n=I\cdot\frac{t}{F}=`, '«F» no tiene valor'],
      [
        r`M\coloneq\frac{64\,g}{mol}`,
        r`I_{1}\coloneq2\,A`,
        r`t\coloneq1\,h`,
        r`m=\frac{M\cdot I_{1}\cdot t}{F}=`,
        '«F» no tiene valor',
      ],
      [r`T\coloneq298\,K`, r`1{,}1\,V-\frac{R\cdot T}{2\cdot F}=`, '«F» no tiene valor'],
    ],
  },
  comoUnidad: {
    // the T of «f = 1/T = Hz», which nobody means as the tesla
    lee({ e: { _st: s, lastResult }, e }) {
      if (lastResult?.errorName !== 'ErrorDimensional' || !s || !('unit' in s) || !s.unit) return null;
      const sinValor = nombresSueltos({ type: 'eval', expr: s.expr!, unit: null }).find(
        ({ name }) => UNIDADES_DE_LETRA.has(name) && valorAqui(name, e) === undefined,
      );
      const letra = sinValor?.name;
      return letra ? { explica: avisoDeLetra(letra), define: letra } : null;
    },
    ejemplos: [[r`f=\frac1T=Hz`, '«T» no tiene valor más arriba']],
  },
  aspa: {
    lee({ latex, falta }) {
      const producto = conAspa(latex, falta);
      return producto === null
        ? null
        : {
            pide: 'para multiplicar se escribe «*»',
            ayuda: 'Cambia «x» por «×» en esta fórmula',
            latex: producto,
          };
    },
    ejemplos: [['2x3+4x5=', 'para multiplicar se escribe «*»']],
  },
} satisfies Record<string, Fallo>;
