import { nombreTecleado } from '../../../../core/escritura';
import { isQuantity } from '../../../../core/evaluador/valores';
import { textoLlano } from '../../a-texto';
import { DOS_IGUALES } from '../../definiciones/forma';
import { conAspa } from '../escrituras/aspa-y-molar';
import type { Fallo } from '../lecturas';
import { cargaElemental } from '../letras/carga-elemental';
import { indiceConFactores } from '../letras/con-indice';
import { botonDeConstante, conSuOtroNombre, constantesTapadas } from '../letras/constante-tapada';
import { deSustancias } from '../letras/de-que';
import { gravedadSinValor } from '../letras/falta-gravedad';
import { faltaFaraday } from '../letras/letra-en-ley';
import { escrito, letraDeOtraCosa } from '../letras/letra-sin-valor';
import { conSuLetra } from '../letras/prima';
import { conSusNombres, sinPalabra, sinSustancias } from '../letras/sustancia';
import { sinValor } from './sin-valor';

const r = String.raw;

/** What a name stands for: a constant, a variable, a substance or a plain word. */
export const letras = {
  gravedad: {
    lee: ({ e }) => gravedadSinValor(e),
    ejemplos: [
      [r`h\coloneq10\,m`, r`t=\sqrt{\frac{2h}{g}}=s`, '«g» no tiene valor más arriba'],
      [r`m\coloneq5\,kg`, 'F=mg=N', '«mg» se leyó como miligramos'],
      [r`m\coloneq5\,kg`, r`P\coloneq m\cdot g`, '«g» no tiene valor más arriba'],
    ],
  },
  tapada: {
    // E = h·f = J below a height h, f = c/λ = above a heat c
    lee({ e }, lee) {
      const tapadas = constantesTapadas(e);
      const latex = conSuOtroNombre(e, tapadas, lee);
      if (latex === null) return null;
      const { nombre, suya } = tapadas[0]!;
      const vale = isQuantity(suya) ? `es aquí tu variable, ${escrito(suya)}` : 'está definido más abajo';
      const pide = `«${nombre}» ${vale}`;
      return { pide, ...botonDeConstante(tapadas), latex };
    },
    ejemplos: [
      [r`h\coloneq20\,m`, r`f\coloneq6\cdot10^{14}\,Hz`, r`E=h\cdot f=J`, '«h» es aquí tu variable, 20 m'],
      [
        r`R\coloneq5\,\Omega`,
        r`n\coloneq2\,mol`,
        r`T\coloneq300\,K`,
        r`\frac{n\cdot R\cdot T}{3\,L}=atm`,
        '«R» es aquí tu variable',
      ],
    ],
  },
  sustancia: {
    // m(H₂O)/M(H₂O)
    lee({ latex, e, motivo }) {
      // what has its index was read so already
      const otra = /^[^_]+$/.test(sinValor(motivo) ?? '') ? conSusNombres(latex, e) : null;
      return (
        otra && {
          pide: 'el nombre de la sustancia va de subíndice',
          boton: 'Ponerlo',
          ayuda: `Escribe ${otra.nombre} donde dice ${otra.escrito}`,
          latex: otra.latex,
        }
      );
    },
    ejemplos: [[r`\frac{m\left(AB\right)}{M\left(AB\right)}=`, 'el nombre de la sustancia va de subíndice']],
  },
  prima: {
    lee({ latex, e }) {
      const otra = conSuLetra(latex, e);
      return (
        otra && {
          pide: `«${otra.letra}′» se leyó como la derivada de «${otra.letra}»`,
          boton: `Es otra letra: ${otra.otra}`,
          ayuda: `Escribe ${otra.otra} donde dice ${otra.letra}′`,
          latex: otra.latex,
        }
      );
    },
    ejemplos: [
      [r`s\coloneq30cm`, 's_2\\coloneq15cm', r`A\coloneq\frac{s^{\prime}}{s}`, 'se leyó como la derivada de «s»'],
      [r`s\coloneq30cm`, r`s^{\prime}=\frac{s\cdot f^{\prime}}{s+f^{\prime}}=`, 'se leyó como la derivada de'],
    ],
  },
  parametro: {
    // «A := [a, 1; 2, a]»: |A| = 0 below it asks for the a
    lee({ e: { _st: s }, motivo }) {
      const letra = sinValor(motivo) ?? '';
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
  deSustancia: {
    lee({ latex, motivo }) {
      const nombre = sinValor(motivo);
      const otra = nombre === null || deSustancias(latex) ? null : sinSustancias(latex, nombre);
      return (
        otra && {
          pide: `«${textoLlano(otra.nombre).replaceAll(' ', '')}» dice de qué es la cantidad`,
          boton: 'Quitar los nombres',
          ayuda: 'Deja en la fórmula solo los números y sus unidades',
          latex: otra.latex,
        }
      );
    },
    ejemplos: [[r`10\,g\,vinagre\cdot2=`, 'dice de qué es la cantidad']],
  },
  palabra: {
    // N = 25 alumnos
    lee({ latex, motivo }) {
      const nombre = sinValor(motivo);
      const otra = nombre === null ? null : sinPalabra(latex, nombre);
      return otra === null
        ? null
        : {
            pide: `«${nombre}» no es una unidad`,
            boton: 'Dejar el número',
            ayuda: 'Quita de la fórmula la palabra',
            latex: otra,
          };
    },
    ejemplos: [
      ['N=25alumnos', '«alumnos» no es una unidad'],
      [r`r\coloneq2{,}5\%anual`, '«anual» no es una unidad'],
    ],
  },
  subindice: {
    // «k_BT» in one index
    lee({ e, motivo }) {
      const nombre = sinValor(motivo);
      const otra = nombre === null ? null : indiceConFactores(nombre, e);
      return (
        otra && {
          pide: `«${nombre}» es aquí un solo nombre`,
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
    lee: ({ e, motivo }, lee) =>
      /^[nz]?F$/.test(sinValor(motivo) ?? '') || e.lastResult?.errorName === 'ErrorDimensional'
        ? faltaFaraday(e, lee)
        : null,
    ejemplos: [
      [r`n\coloneq2`, r`E\degree\coloneq1\,V`, r`-nFE\degree=`, '«F» no tiene valor'],
      [r`T\coloneq300\,K`, r`E=\frac{R\cdot T}{2F}=`, '«F» no tiene valor'],
      [r`T\coloneq298\,K`, r`1{,}1\,V-\frac{R\cdot T}{2\cdot F}=`, '«F» no tiene valor'],
    ],
  },
  deOtraCosa: {
    // P = I·V = W below a volume V
    lee: ({ e }) => letraDeOtraCosa(e),
    ejemplos: [
      [r`V\coloneq2L`, r`I\coloneq3A`, r`P=I\cdot V=W`, '«V» es aquí tu variable, 2 L'],
      [r`k_{e}\coloneq20\,m`, r`q\coloneq2\,C`, r`F=\frac{k_{e}\cdot q^2}{9\,m^2}=N`, 'y no la constante'],
      [r`f=\frac1T=Hz`, '«T» no tiene valor más arriba'],
    ],
  },
  carga: {
    // «F = k·e²/r² = N»: beside a name nothing else is said
    lee({ latex, e }) {
      const { otra } = (DOS_IGUALES.test(latex) && cargaElemental(e)?.[0]) || {};
      return otra ? { pide: '«e» se leyó como el número e', ...otra } : null;
    },
    ejemplos: [[r`V\coloneq5\,V`, 'E=e\\cdot V=J', '«e» se leyó como el número e']],
  },
  aspa: {
    lee({ latex, motivo }) {
      const producto = conAspa(latex, sinValor(motivo));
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
