import { isComplex, isMatrix, isQuantity } from '../../../../core/evaluador/valores';
import { freeNames, statementReads } from '../../../../core/lenguaje/nombres';
import { esCapital } from '../../../../math/algebra/sympy/formula/letra-i';
import { enLetras } from '../../../../math/algebra/sympy/tareas/en-letras';
import { textoLlano } from '../../a-texto';
import { conLetras } from '../../definiciones/letras';
import { ecuacion, resultadoAqui, valorAqui } from '../../definiciones/sitio';
import { unidadComoLetra } from '../../definiciones/unidad-como-letra';
import { mismaMedida } from '../a-la-vista';
import { comoUnidadesConSentido, expresion } from '../con-sentido';
import { escalarSinPunto, vectorEntrePuntos } from '../datos/entre-puntos';
import { letraTrasVector } from '../datos/tras-vector';
import { letraBuscadaAqui } from '../ecuaciones/letra-buscada';
import { datoSinLeer } from '../ecuaciones/sin-leer';
import { aspaAnteLetra, aspaEntreVectores, enMolesPorLitro } from '../escrituras/aspa-y-molar';
import { sinValor } from '../fallidas/sin-valor';
import { daNumero } from '../fronteras/juez';
import type { Dudosa } from '../lecturas';
import { cargaElemental, cargaPorTension } from '../letras/carga-elemental';
import { cientificaOLetra } from '../letras/cientifica-o-letra';
import { deSustancias } from '../letras/de-que';
import { gravedadComoUnidad, gravedadEnEcuacion } from '../letras/gravedad';
import { letraDeArriba } from '../letras/letra-de-arriba';
import { letraEnLey, oFaraday } from '../letras/letra-en-ley';
import { otraCosa } from '../letras/otra-cosa';
import { sinExponente } from '../letras/sin-exponente';
import { conSusNombres, sinSustancias, sustanciaComoLetra } from '../letras/sustancia';
import { dosLecturas } from '../unidades/medida';
import { avisoDeLetra, letrasComoUnidades } from '../unidades/sin-numero';

const r = String.raw;

/** 0,1 M·20 mL: so much of a solution. */
const DE_DISOLUCION = /\d(?:\\,|\s)*M\s*\\cdot\s*\d[\d{},]*(?:\\,|\s)*(?:\\mathrm\{)?[cdm]?L(?![a-zA-Z])/;

/** What a letter was taken for: a variable, a unit, a constant, the name of a substance or what is looked for. */
export const letras = {
  sinLeer: { lee: datoSinLeer, ejemplos: [] },
  buscada: {
    lee: letraBuscadaAqui,
    ejemplos: [
      [r`h\coloneq20\,m`, 'h=5t^2', '«h» contó como 20, el número de 20 m'],
      [r`P\coloneq20`, 'P=4W', '«W» se buscó como letra'],
    ],
  },
  potencia: {
    lee: sinExponente,
    ejemplos: [
      ['x2-4=0', '«x2» se leyó como el nombre de una letra'],
      [r`m\coloneq2\,kg`, r`v\coloneq3\frac ms`, r`E=\frac12mv2=`, '«v2» se leyó como el nombre de una letra'],
      [r`a\coloneq3`, r`b\coloneq4`, r`c=\sqrt{a2+b2}=`, '«a2» se leyó como el nombre de una letra'],
    ],
  },
  // before a number only as long as its field knows that there were blanks
  aspa: {
    lee: (e, lee) => aspaEntreVectores(e, lee) ?? aspaAnteLetra(e),
    ejemplos: [
      [
        r`u\coloneq\left\lbrack1,2,3\right\rbrack`,
        r`v\coloneq\left\lbrack2,0,1\right\rbrack`,
        r`x\coloneq3`,
        'uxv=',
        'La «x» se leyó como una letra',
      ],
    ],
  },
  conSustancia: {
    // m(AB)/M(AB); what has its index was read so already
    lee(e) {
      const { needsSymbolic, motivo } = e.lastResult ?? {};
      const otra = needsSymbolic || /^[^_]+$/.test(sinValor(motivo) ?? '') ? conSusNombres(e.latex, e) : null;
      // c(HCl) is that name already
      if (!otra || statementReads(e._st).vars.has(otra.nombre)) return null;
      return {
        aviso: `«${otra.escrito}» se leyó como un producto de letras.`,
        pide: 'el nombre de la sustancia va de subíndice',
        aLaVista: true,
        otra: {
          boton: `Es ${otra.nombre}`,
          latex: otra.latex,
          ayuda: `Escribe ${otra.nombre} donde dice ${otra.escrito}`,
        },
      };
    },
    ejemplos: [[r`\frac{m\left(AB\right)}{M\left(AB\right)}=`, 'el nombre de la sustancia va de subíndice']],
  },
  deArriba: {
    lee: letraDeArriba,
    ejemplos: [
      [r`i\coloneq5\%`, r`\left(2+3i\right)\left(1-i\right)=`, 'no la unidad imaginaria'],
      [r`i\coloneq5\%`, r`z\coloneq3+4\imaginaryI`, r`z\left(1-i\right)=`, 'no la unidad imaginaria'],
      [r`e\coloneq1{,}2`, r`\int_1^e\frac1xdx=`, '«e» es aquí tu variable, 1,2, y no el número e'],
      [r`e\coloneq0{,}6`, r`\ln e^2=`, '«e» es aquí tu variable, 0,6, y no el número e'],
      [r`e\coloneq0{,}6`, 'e^2=', '«e» es aquí tu variable, 0,6, y no el número e'],
      [r`e\coloneq0{,}6`, r`\ln x=e`, '«e» es aquí tu variable, 0,6, y no el número e'],
      [r`t\coloneq3`, r`A\coloneq\left\lbrack1,2;3,4\right\rbrack`, 'A^t=', 'no la matriz traspuesta'],
    ],
  },
  otraCosa: {
    lee: (e) => otraCosa(e),
    ejemplos: [
      [r`R\coloneq5\Omega`, r`n\coloneq2mol`, r`T\coloneq300K`, 'nRT=', '«R» es aquí tu variable'],
      [r`c\coloneq12cm`, r`m\coloneq2g`, r`E\coloneq mc^2`, '«c» es aquí tu variable'],
      [r`h\coloneq20\,m`, r`f\coloneq6\cdot10^{14}\,Hz`, r`E=h\cdot f=`, '«h» es aquí tu variable, 20 m'],
      [
        r`c\coloneq12cm`,
        r`Q\coloneq500cal`,
        r`m\coloneq250g`,
        r`Q=m\cdot c\cdot\Delta T`,
        '«c» es aquí tu variable, 12 cm',
      ],
      [r`V\coloneq5L`, r`P\coloneq100W`, r`I\coloneq\frac{P}{V}`, '«V» es aquí tu variable, 5 L'],
      [r`h\coloneq20\,m`, r`f\coloneq6\cdot10^{14}\,Hz`, r`E=h\cdot f=J`, '«h» es aquí tu variable, 20 m'],
      [
        r`R\coloneq5\,\Omega`,
        r`n\coloneq2\,mol`,
        r`T\coloneq300\,K`,
        r`\frac{n\cdot R\cdot T}{3\,L}=atm`,
        '«R» es aquí tu variable',
      ],
      [r`V\coloneq2L`, r`I\coloneq3A`, r`P=I\cdot V=W`, '«V» es aquí tu variable, 2 L'],
      [r`k_{e}\coloneq20\,m`, r`q\coloneq2\,C`, r`F=\frac{k_{e}\cdot q^2}{9\,m^2}=N`, 'y no la constante'],
      [r`F\coloneq5\,N`, r`E\coloneq0{,}2\,V`, r`\Delta G\coloneq-2F\cdot E`, '«F» es aquí tu variable, 5 N, y no'],
    ],
  },
  tasa: {
    lee({ _st, lastResult }) {
      const expr = isComplex(lastResult?.value) ? expresion(_st) : null;
      const esNumero = _st?.type === 'define' && /^[zwZ]/.test(_st.name);
      return expr && !esNumero && esCapital(expr)
        ? [{ aviso: '«i» no tiene valor más arriba: contó como la unidad imaginaria.', aLaVista: true }]
        : null;
    },
    ejemplos: [
      [r`C\coloneq1000`, r`C\left(1+i\right)^5=`, 'contó como la unidad imaginaria'],
      [r`C\coloneq1000\left(1+i\right)^5`, 'contó como la unidad imaginaria'],
    ],
  },
  cientifica: {
    lee: cientificaOLetra,
    ejemplos: [
      [r`E\coloneq6`, '3E+1=', 'no con tu variable «E»'],
      [r`e\coloneq6`, r`y\coloneq\frac{3e+1}{2}`, 'no con tu variable «e»'],
    ],
  },
  carga: {
    lee: cargaElemental,
    ejemplos: [
      [r`q\coloneq5e`, '«e» se leyó como el número e'],
      [r`n\coloneq5`, r`q=n\cdot e=`, '«e» se leyó como el número e'],
      [r`N_{A}\cdot e=`, '«e» se leyó como el número e'],
      [r`V\coloneq100\,V`, r`E\coloneq e\cdot V`, '«e» se leyó como el número e'],
      [r`r\coloneq2\,nm`, r`F\coloneq9\cdot10^9\frac{N\,m^2}{C^2}\cdot\frac{e^2}{r^2}`, '«e» se leyó como'],
      [r`q\coloneq3{,}2\cdot10^{-19}\,C`, r`\frac{q}{e}=`, '«e» se leyó como el número e'],
      [r`V\coloneq100\,V`, r`e\cdot V=\frac12m_{e}\cdot v^2`, '«e» se leyó como el número e'],
      [r`F=e\cdot E`, '«e» se leyó como el número e'],
      [r`V\coloneq5\,V`, 'E=e\\cdot V=J', '«e» se leyó como el número e'],
      [r`r=\frac{m\cdot v}{e\cdot B}`, '«e» se leyó como el número e'],
    ],
  },
  cargaPorTension: {
    lee: cargaPorTension,
    ejemplos: [
      [
        r`m\coloneq9{,}1\cdot10^{-31}\,kg`,
        r`V\coloneq100\,V`,
        r`v=\sqrt{\frac{2eV}{m}}=`,
        '«eV» se leyó como el electronvoltio',
      ],
      [r`V\coloneq100\,V`, r`E\coloneq eV`, '«eV» se leyó como el electronvoltio'],
    ],
  },
  deMatriz: {
    // the rank of [m, 1; 4, m] with metres in it
    lee(e) {
      const { latex, lastResult, _st } = e;
      const expr = _st?.type === 'eval' && _st.expr.type !== 'id' && !_st.unit && lastResult?.display ? _st.expr : null;
      const nombre = expr && [...freeNames(expr).vars].find((n) => isMatrix(valorAqui(n, e)) && enLetras(n, e));
      return nombre
        ? [
            {
              aviso: `Las letras de «${nombre}» no tienen valor y se leyeron como unidades.`,
              aLaVista: true,
              otra: {
                boton: 'Operar con letras',
                latex: conLetras(latex),
                ayuda: 'Calcula con las letras tal como están',
              },
            },
          ]
        : null;
    },
    ejemplos: [
      [r`M\coloneq\left\lbrack m,1;4,m\right\rbrack`, r`rango\left(M\right)=`, 'Las letras de «M» no tienen valor'],
    ],
  },
  entrePuntos: {
    lee: vectorEntrePuntos,
    ejemplos: [
      [
        r`A\coloneq\left\lbrack1;2\right\rbrack`,
        r`B\coloneq\left\lbrack4;6\right\rbrack`,
        'AB=',
        'como el producto A·B',
      ],
    ],
  },
  escalar: {
    lee: escalarSinPunto,
    ejemplos: [
      [
        r`u\coloneq\left\lbrack1;2\right\rbrack`,
        r`v\coloneq\left\lbrack3;4\right\rbrack`,
        'uv=',
        'como el producto escalar u·v',
      ],
    ],
  },
  sustancia: {
    // 12 g C / 1 mol below a value of C, and 10 g vinagre
    lee(e) {
      const falta = sinValor(e.lastResult?.motivo);
      const sinNombres = (): ReturnType<typeof sustanciaComoLetra> =>
        falta === null || deSustancias(e.latex) ? null : sinSustancias(e.latex, falta);
      const otra = e.lastResult?.error ? sinNombres() : sustanciaComoLetra(e);
      return (
        otra && {
          aviso: `«${otra.nombre}» se multiplicó como una letra o una unidad más.`,
          pide: `«${textoLlano(otra.nombre).replaceAll(' ', '')}» dice de qué es la cantidad`,
          aLaVista: true,
          otra: {
            boton: 'Solo dice de qué es',
            latex: otra.latex,
            ayuda: 'Deja en la fórmula solo los números y sus unidades',
          },
        }
      );
    },
    ejemplos: [
      [r`C\coloneq5`, r`5\,mol\,C\cdot\frac{12\,g\,C}{1\,mol}=`, '«C» se multiplicó como'],
      [r`10\,g\,vinagre\cdot2=`, 'dice de qué es la cantidad'],
    ],
  },
  trasNumero: {
    lee: dosLecturas,
    ejemplos: [
      [r`m\coloneq5kg`, r`h\coloneq2\,m`, '«m» se leyó como el metro'],
      [r`m\coloneq5kg`, r`A\coloneq2\,m^2`, '«m» se leyó como el metro'],
      [r`m\coloneq5kg`, r`v\coloneq\frac{20m}{s}`, '«m» se leyó como el metro'],
      [r`N\coloneq3`, r`20\,N+5\,N=`, '«N» se leyó como el newton'],
      [r`C\coloneq2`, r`96500\,\frac{C}{mol}=`, '«C» se leyó como el culombio'],
      [r`m\coloneq2kg`, r`y\left(x\right)\coloneq x-\frac{x^2}{\left(40\,m\right)}`, '«m» se leyó como el metro'],
      [r`m\coloneq5kg`, r`W\coloneq50N\cdot3\,m\cdot\cos\left(30\degree\right)`, '«m» se leyó como el metro'],
      [r`m\coloneq5kg`, r`h\coloneq2m`, '«m» se leyó como tu variable'],
      [r`h\coloneq6\,cm`, r`a\coloneq3\,cm`, r`A=\frac12ha=`, '«ha» se leyó como h·a, no como la hectárea'],
    ],
  },
  trasVector: {
    lee: letraTrasVector,
    ejemplos: [
      [r`m\coloneq3`, r`b\coloneq6`, r`h\coloneq4`, r`A=b\cdot h\,m^2=`, '«m» se leyó como tu variable'],
      [
        r`m\coloneq5kg`,
        r`x\coloneq3`,
        r`\left\lbrack x;4\right\rbrack m=`,
        '«m» se leyó como tu variable, no como el metro',
      ],
    ],
  },
  molar: {
    // «0,5 M» below a molar mass M
    lee(e, lee) {
      const { latex, lastResult } = e;
      // no letter is looked for in c·25 mL = 0,1 M·20 mL
      const sinM = valorAqui('M', e) === undefined;
      if (lastResult?.error || (sinM && !(ecuacion(e._st) && DE_DISOLUCION.test(latex)))) return null;
      const molar = enMolesPorLitro(latex);
      if (molar === null) return null;
      if (sinM) {
        const otra = { boton: 'Son mol/L', latex: molar, ayuda: 'Pulsa si es una concentración' };
        return [{ aviso: '«M» se leyó como una letra sin valor, no como mol/L.', aLaVista: true, otra }];
      }
      const valor = lastResult?.value;
      const otro = e._st && lee(molar);
      const comoMolar = otro ? resultadoAqui(otro, e).value : undefined;
      if (isQuantity(valor) && isQuantity(comoMolar) && mismaMedida(valor, comoMolar))
        return [{ aviso: '«M» se leyó como mol/L, no como tu variable.', aLaVista: false }];
      const ayuda = 'Pulsa si es una concentración';
      return [
        { aviso: '«M» se leyó como tu variable, no como mol/L.', otra: { boton: 'Son mol/L', latex: molar, ayuda } },
      ];
    },
    ejemplos: [
      [r`M\coloneq\frac{40g}{mol}`, r`C\coloneq0{,}5M`, '«M» se leyó como mol/L'],
      [r`M\coloneq40g`, r`x\coloneq0{,}5M`, 'no como mol/L'],
      [r`V_1\coloneq25\,mL`, r`c_1\cdot V_1=0{,}1M\cdot20\,mL`, '«M» se leyó como una letra sin valor'],
    ],
  },
  gravedad: {
    lee: (e) => gravedadEnEcuacion(e) ?? gravedadComoUnidad(e),
    ejemplos: [
      [r`m\coloneq5kg`, 'P=mg=', '«mg» se leyó como miligramos'],
      [r`h\coloneq10\,m`, r`t=\sqrt{\frac{2h}{g}}=s`, '«g» no tiene valor más arriba'],
      [r`m\coloneq5\,kg`, 'F=mg=N', '«mg» se leyó como miligramos'],
      [r`m\coloneq5\,kg`, r`P\coloneq m\cdot g`, '«g» no tiene valor más arriba'],
    ],
  },
  suelta: {
    // «½·F·m» without an m is so many newton metres
    lee(e, lee) {
      const { _st, lastResult } = e;
      const expr = _st && 'expr' in _st && !lastResult?.error && !lastResult?.needsSymbolic ? _st.expr : null;
      const valor = lastResult?.value;
      const aMedias = isQuantity(valor) && !valor.dim.every(Number.isInteger);
      const letras = expr ? letrasComoUnidades(expr, e, lastResult?.unidades ?? [], aMedias) : [];
      // a missing gravity has its own row
      const sinG = gravedadComoUnidad(e) !== null;
      const otras = letras.filter((l) => l !== 'g' || !sinG);
      if (sinG || otras.length > 0) return otras.map((l) => ({ aviso: avisoDeLetra(l), ...oFaraday(l, e, lee) }));
      const enLey = letraEnLey(e, lee);
      if (enLey || !lastResult?.avisos?.some(({ lectura: l }) => l?.suelta || l?.supuesta)) return enLey;
      return [{ aLaVista: true, ...oFaraday(lastResult.unidades?.includes('F') ? 'F' : '', e, lee) }];
    },
    ejemplos: [
      [r`r\coloneq3\%`, r`C\left(1+r\right)^5=`, '«C» no es una variable de la hoja'],
      [r`F\coloneq12N`, r`W\coloneq\frac12F\cdot m=`, '«m» no tiene valor más arriba'],
      [r`a\coloneq\frac{2\,m}{s^2}`, r`t=\sqrt{2\cdot\frac{s}{a}}=`, '«s» no tiene valor más arriba'],
      [r`\frac12kA^2=`, '«k» no tiene valor más arriba, y «kA»'],
      [r`t\coloneq3s`, 'v=at=', '«a» no tiene valor más arriba, y «at»'],
      [
        r`I\coloneq2\,A`,
        r`t\coloneq1\,h`,
        r`M\coloneq\frac{64\,g}{mol}`,
        r`m=I\cdot t\cdot\frac{M}{\left(2\cdot F\right)}=`,
        '«F» no tiene valor más arriba',
      ],
      [r`V\coloneq12\,V`, r`E=\frac12CV^2=`, '«C» no tiene valor más arriba'],
      [r`k\coloneq\frac{200N}{m}`, r`E=\frac12kA^2=`, '«kA» se leyó como el kiloamperio'],
      [r`F\coloneq20\,N`, r`P=\frac{F}{2A}=`, '«A» no tiene valor más arriba'],
      [r`C\coloneq\frac{0{,}01mol}{L}`, r`pH\coloneq-\log\left(C\right)=`, 'se leyó como log(C/(1 mol/L))'],
    ],
  },
  conSentido: {
    // «A := 2m²» in square kilograms; but of two masses M/2 m is a number, and no mass by metre
    lee: (e, lee) => (daNumero(e, lee) ? null : comoUnidadesConSentido(e, lee)),
    ejemplos: [
      [r`m\coloneq5kg`, r`A\coloneq2m^2`, '«m» se leyó como tu variable'],
      [r`m\coloneq5kg`, r`S\coloneq4\pi\,m^2`, '«m» se leyó como tu variable, no como la unidad'],
      [r`s\coloneq3m`, r`v\coloneq\frac{s}{2}s=`, '«s» se leyó como tu variable'],
      [r`m\coloneq5kg`, r`x\coloneq3\,m`, r`\frac{x^2}{4}m=`, '«m» se leyó como tu variable'],
      [r`m\coloneq5kg`, r`1{,}80m+5cm=`, '«m» se leyó como tu variable'],
      [
        r`m\coloneq5\,kg`,
        r`F\coloneq20\,N`,
        r`A\coloneq3\,m^2`,
        r`F\cdot\frac{A}{2}m^2=N`,
        'se leyó fuera de la fracción',
      ],
    ],
  },
  deAlgebra: {
    lee: unidadComoLetra,
    ejemplos: [
      ['3a+2a=', '«a» no es una variable de la hoja'],
      ['4a:2=', '«a» no es una variable de la hoja'],
      ['2m+3m=', '«m» se leyó como el metro'],
    ],
  },
} satisfies Record<string, Dudosa>;
