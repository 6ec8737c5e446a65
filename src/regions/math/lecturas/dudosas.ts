import { punto } from '../../../core/comun/texto';
import { queToma } from '../../../core/evaluador/funciones/toma';
import { isMatrix, isQuantity } from '../../../core/evaluador/valores';
import { freeNames } from '../../../core/lenguaje/nombres';
import { tomaDatos } from '../../../kits/coma-decimal';
import { mismosDatos } from '../../../kits/comun';
import { enLetras } from '../../../math/algebra/sympy/tareas/en-letras';
import { avisoDeMiles, botonDeMiles, sinPuntoDeMiles } from '../../../math/formulas/lectura-llana';
import { textoLlano } from '../a-texto';
import { esperaSusDatos, porSuLey, valorAqui } from '../definiciones/asigna';
import { conLetras, unidadComoLetra } from '../definiciones/letras';
import type { EstadoFormula } from '../vista';
import { conCientificas } from './cientifica';
import { comoArgumento, comoCociente, comoCoeficiente, comoDivisor, comoExponente } from './cociente';
import { calculadaConValor, comprobada, resueltaConValor } from './comprobada';
import { comoUnidadesConSentido } from './con-sentido';
import { convencionDeDatos } from './convencion';
import { enOtraUnidad, radianesEnGrados } from './cuenta-de-clase';
import { ceroSinEscala } from './dato-sin-unidad';
import { funcionComoUnidad } from './funcion-como-unidad';
import { funcionConOtraRegla } from './funcion-de-nuevo';
import { sinGrados } from './grados';
import { gradosPedidos } from './grados-pedidos';
import { incrementos } from './incremento';
import type { Duda, Fila, Otra } from './lecturas';
import { letraBuscadaAqui } from './letra-buscada';
import { letraDeArriba } from './letra-de-arriba';
import { cientificaOLetra } from './letra-e';
import { dosLecturas } from './medida';
import { conComaAlta, minutosSinUnidad } from './minutos';
import { enMolesPorLitro, listaConComas } from './otra-lectura';
import { parteDeLoAnterior } from './porcentajes';
import { otraConPrima } from './prima';
import { raizCorta, raizLarga } from './raiz-corta';
import { raicesTecleadas } from './raiz-tecleada';
import { leeRotulo } from './rotulo';
import { separaValores } from './separa-valores';
import { derivadaSinLetra } from './sin-letra';
import { avisoDeLetra, letrasComoUnidades } from './sin-numero';
import { sinSuUnidad } from './sin-su-unidad';
import { conSusNombres, sustanciaComoLetra } from './sustancia';
import { conVersores } from './versores';
import { vueltasComoGiro } from './vueltas';

const r = String.raw;

const todas = (avisos: readonly string[]): Duda[] | null =>
  avisos.length > 0 ? avisos.map((aviso) => ({ aviso })) : null;

/** All rows that know the formula speak here, in this order. */
export const DUDOSAS: readonly Fila<EstadoFormula, Duda[]>[] = [
  {
    // «a» is the year too
    lee(e, lee) {
      const latex = e.lastResult?.error ? null : enOtraUnidad(e, lee);
      return latex === null
        ? null
        : [
            {
              aviso: '«a» se leyó como una letra más, no como «en». Para cambiar de unidad se escribe «=».',
              otra: { boton: 'Cambiar de unidad', latex, ayuda: 'Pone «=» delante de la unidad que se pide' },
            },
          ];
    },
    ejemplos: [[r`90\,km\,a\,m=`, 'Para cambiar de unidad']],
  },
  {
    lee: letraBuscadaAqui,
    ejemplos: [
      [r`h\coloneq20\,m`, 'h=5t^2', '«h» contó como 20, el número de 20 m'],
      [r`P\coloneq20`, 'P=4W', '«W» se buscó como letra'],
    ],
  },
  {
    lee: funcionConOtraRegla,
    ejemplos: [[r`f\left(x\right)\coloneq x^2`, r`f\left(x\right)=3x-2`, '«f» sigue siendo']],
  },
  {
    lee: funcionComoUnidad,
    ejemplos: [[r`N\left(t\right)\coloneq3t`, r`2\cdot N=`, 'no como tu función N(t)']],
  },
  {
    lee: gradosPedidos,
    ejemplos: [[r`\alpha\coloneq30`, r`\alpha=\degree`, 'vale 30 sin unidad']],
  },
  {
    lee: parteDeLoAnterior,
    ejemplos: [
      [r`80-15\%=`, 'eso es lo que se restó'],
      [r`200-25\%-10\%=`, 'eso es lo que se restó'],
      [r`x+21\%=145{,}20`, 'se contó como un número'],
    ],
  },
  {
    lee(e) {
      const otra = e.lastResult?.needsSymbolic ? conSusNombres(e.latex, e) : null;
      if (!otra) return null;
      const ayuda = `Escribe ${otra.nombre} donde dice ${otra.escrito}`;
      const aviso = `«${otra.escrito}» se leyó como un producto de letras.`;
      return [{ aviso, aLaVista: true, otra: { boton: `Es ${otra.nombre}`, latex: otra.latex, ayuda } }];
    },
    ejemplos: [[r`m\left(H_2O\right)=36\,g`, 'se leyó como un producto de letras']],
  },
  {
    lee: letraDeArriba,
    ejemplos: [
      [r`i\coloneq5\%`, r`\left(2+3i\right)\left(1-i\right)=`, 'no la unidad imaginaria'],
      [r`e\coloneq0{,}6`, r`\ln e^2=`, '«e» es aquí tu variable, 0,6, y no el número e'],
      [r`t\coloneq3`, r`A\coloneq\left\lbrack1,2;3,4\right\rbrack`, 'A^t=', 'no la matriz traspuesta'],
      [r`R\coloneq5\Omega`, r`n\coloneq2mol`, r`T\coloneq300K`, 'nRT=', '«R» es aquí tu variable'],
      [r`c\coloneq12cm`, r`m\coloneq2g`, r`E\coloneq mc^2`, '«c» es aquí tu variable'],
      [
        r`c\coloneq12cm`,
        r`Q\coloneq500cal`,
        r`m\coloneq250g`,
        r`Q=m\cdot c\cdot\Delta T`,
        '«c» es aquí tu variable, 12 cm',
      ],
      [r`V\coloneq5L`, r`P\coloneq100W`, r`I\coloneq\frac{P}{V}`, '«V» es aquí tu variable, 5 L'],
    ],
  },
  {
    lee: cientificaOLetra,
    ejemplos: [
      [r`E\coloneq6`, '3E+1=', 'no con tu variable «E»'],
      [r`e\coloneq6`, r`y\coloneq\frac{3e+1}{2}`, 'no con tu variable «e»'],
    ],
  },
  {
    lee: derivadaSinLetra,
    ejemplos: [
      [r`\left(x^2y\right)^{\prime}=`, 'Se derivó respecto de x'],
      [r`integral\left(p\cdot q\right)=`, 'Se integró respecto de p'],
    ],
  },
  {
    // what it says hangs on the engine's answer
    lee: resueltaConValor,
    ejemplos: [],
  },
  {
    lee: calculadaConValor,
    ejemplos: [],
  },
  {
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
  {
    // 12 g C / 1 mol C among coulombs
    lee(e) {
      const otra = sustanciaComoLetra(e);
      return (
        otra && [
          {
            aviso: `«${otra.nombre}» se multiplicó como una letra o una unidad más.`,
            aLaVista: true,
            otra: {
              boton: 'Solo dice de qué es',
              latex: otra.latex,
              ayuda: 'Deja en la fórmula solo los números y sus unidades',
            },
          },
        ]
      );
    },
    ejemplos: [[r`5\,mol\,C\cdot\frac{\left(12\,g\,C\right)}{\left(1\,mol\,C\right)}=`, '«C» se multiplicó como']],
  },
  {
    lee: comprobada,
    ejemplos: [
      [r`x\coloneq5`, '2x-1>7', 'Se comprobó con x = 5'],
      [r`x\coloneq5`, 'x>2,x<10', 'Se comprobó con x = 5'],
    ],
  },
  {
    lee: raizCorta,
    ejemplos: [
      [r`g\coloneq10`, r`h\coloneq2`, r`\sqrt2\,g\,h=`, 'La raíz acabó en el blanco'],
      [r`v\coloneq\frac{\sqrt{2\cdot9{,}8}\,m}{s^2}\cdot5\,m`, 'La raíz acabó en el blanco'],
    ],
  },
  {
    // as long as its field knows how the root was typed
    lee: ({ latex, lastResult, conRaizSuelta }) =>
      conRaizSuelta && !lastResult?.error ? raicesTecleadas(latex) : null,
    ejemplos: [],
  },
  {
    lee: raizLarga,
    ejemplos: [
      [r`\sqrt{\frac32}=`, '«√3/2» se leyó como la raíz de 3/2'],
      [r`x\coloneq3`, r`\sqrt{\frac{x}{x}}=`, '«√x/x» se leyó como la raíz de x/x'],
    ],
  },
  {
    lee: sinGrados,
    ejemplos: [
      [r`\alpha\coloneq72\degree`, r`\frac{360}{\alpha}=`, '«360» se contó como 360 radianes'],
      [r`\alpha\coloneq\arctan\left(0{,}75\right)`, r`90-\alpha=`, '«90» se contó como 90 radianes'],
      [r`\cos60=`, 'se calculó con 60 radianes'],
      [r`\alpha\coloneq30`, r`\sin\alpha=`, 'se calculó con 30 radianes'],
      [r`\alpha\coloneq30\degree`, r`\beta\coloneq180-\alpha`, '«180» se contó como 180 radianes'],
    ],
  },
  {
    lee: radianesEnGrados,
    ejemplos: [
      [r`\theta\coloneq\arcsin\left(0{,}5\right)`, 'El ángulo sale en radianes'],
      [r`\theta\coloneq\arcsin\left(0{,}5\right)`, r`\theta=`, 'El ángulo sale en radianes'],
    ],
  },
  {
    lee: dosLecturas,
    ejemplos: [
      [r`m\coloneq5kg`, r`h\coloneq2\,m`, '«m» se leyó como el metro'],
      [r`m\coloneq5kg`, r`A\coloneq2\,m^2`, '«m» se leyó como el metro'],
      [r`N\coloneq3`, r`20\,N+5\,N=`, '«N» se leyó como el newton'],
      [r`C\coloneq2`, r`96500\,\frac{C}{mol}=`, '«C» se leyó como el culombio'],
      [r`m\coloneq2kg`, r`y\left(x\right)\coloneq x-\frac{x^2}{\left(40\,m\right)}`, '«m» se leyó como el metro'],
      [r`m\coloneq5kg`, r`W\coloneq50N\cdot3\,m\cdot\cos\left(30\degree\right)`, '«m» se leyó como el metro'],
      [r`m\coloneq5kg`, r`h\coloneq2m`, '«m» se leyó como tu variable'],
    ],
  },
  {
    lee({ latex, lastResult }) {
      const otra = comoCociente(latex, lastResult?.errorName === 'ErrorDimensional');
      if (!otra) return null;
      const boton = { boton: `Es ${otra.unidad}`, latex: otra.latex, ayuda: otra.ayuda! };
      return [{ aviso: otra.aviso, otra: boton, ...(otra.aLaVista && { aLaVista: true }) }];
    },
    ejemplos: [
      [r`\ln\frac25=`, 'se leyó como ln(2/5)'],
      [
        r`a\coloneq7`,
        r`b\coloneq9`,
        r`C\coloneq50\degree`,
        r`a\cdot b\cdot\operatorname{sen}\frac{C}{2}=`,
        '«sen C/2» se leyó como sen(C/2)',
      ],
    ],
  },
  {
    lee({ latex, lastResult }) {
      const otra = lastResult?.error ? null : comoDivisor(latex);
      return (
        otra && [{ aviso: otra.aviso, otra: { boton: `Es ${otra.unidad}`, latex: otra.latex, ayuda: otra.ayuda! } }]
      );
    },
    ejemplos: [[r`\frac{1}{20}\,cm-\frac{1}{30}\,cm=`, '«1/20 cm» se leyó como (1/20) cm']],
  },
  {
    // «1/2bh», «f(x) = 2/3x + 1»: magnitudes tell by their unit which one makes sense
    lee(e, lee) {
      const { latex, lastResult } = e;
      const otra = lastResult?.error ? null : comoCoeficiente(latex);
      if (!otra) return null;
      // «1/2(B+b)h», «5/9(F−32)»: hardly anybody means all of that below the stroke
      const seguro = /^\(/.test(otra.letras);
      const valor = lastResult?.value;
      const conUnidad = isQuantity(valor) && !valor.isDimensionless();
      if (conUnidad && (!seguro || comoUnidadesConSentido(e, lee))) return null;
      return [
        {
          aviso: otra.aviso,
          otra: { boton: `Es ${otra.unidad}`, latex: otra.latex, ayuda: otra.ayuda! },
        },
      ];
    },
    ejemplos: [
      [r`b\coloneq5`, r`h\coloneq3`, r`A\coloneq\frac{1}{2bh}=`, '«1/2bh» se leyó como 1/(2bh)'],
      [r`F\coloneq100`, r`\frac{5}{9\left(F-32\right)}=`, '«5/9(F-32)» se leyó como 5/(9(F-32))'],
      [
        r`B\coloneq5cm`,
        r`b\coloneq3cm`,
        r`h\coloneq2cm`,
        r`A\coloneq\frac{1}{2\left(B+b\right)h}`,
        '«1/2(B+b)h» se leyó como 1/(2(B+b)h)',
      ],
      [r`f\left(x\right)\coloneq\frac{2}{3x}+1`, '«2/3x» se leyó como 2/(3x)'],
    ],
  },
  {
    // «ln 2,5·10^-3»
    lee({ latex, lastResult }) {
      const otra = lastResult?.error ? null : comoArgumento(conCientificas(latex));
      return (
        otra && [
          {
            aviso: otra.aviso,
            otra: { boton: `Es ${otra.unidad}`, latex: otra.latex, ayuda: otra.ayuda! },
          },
        ]
      );
    },
    ejemplos: [[r`-\ln2{,}5\cdot10^{-3}=`, 'La función tomó solo el 2,5']],
  },
  {
    // «8^1/3»
    lee({ latex, lastResult }) {
      const otra = lastResult?.error ? null : comoExponente(latex);
      const valor = lastResult?.value;
      if (!otra || (!otra.seguro && isQuantity(valor) && !valor.isDimensionless())) return null;
      return [
        {
          aviso: otra.aviso,
          otra: { boton: `Es ${otra.unidad}`, latex: otra.latex, ayuda: otra.ayuda! },
        },
      ];
    },
    ejemplos: [[r`\frac{8^1}{3}=`, 'Para elevar a la fracción escribe 8^(1/3)']],
  },
  {
    // who meant 8.2 by «log(8,2)», or x + 8.2 by «log(x+8,2)», is told that it has a base
    lee({ latex }) {
      const dudas = [...latex.matchAll(/\\log\\left\((?:[^()]*[^()\d{},])?(\d+),(\d+)(?=[^()\d,;]*\\right\))/g)];
      return dudas.map(({ 0: escrito, 1: n, 2: base, index }) => {
        const fin = index + escrito.length;
        const otro = `${latex.slice(0, fin - base!.length - 1)}{,}${base}${latex.slice(fin)}`;
        const ayuda = 'La coma se leyó como la que separa el número de su base: pulsa si es un decimal';
        return {
          aviso: `Logaritmo de ${n} en base ${base}, no como decimal. Si querías el de ${n},${base}, escríbelo con punto: log(${n}.${base}).`,
          otra: { boton: `Es ${n},${base}`, latex: otro, ayuda },
        };
      });
    },
    ejemplos: [[r`\log\left(8,2\right)=`, 'Logaritmo de 8 en base 2']],
  },
  {
    // textbooks divide by n as often
    lee: convencionDeDatos,
    ejemplos: [
      [r`desviacion\left(\left\lbrack2;4;9\right\rbrack\right)=`, '«desviacion» divide entre n − 1'],
      [r`var\left(2;4;9\right)=`, 'escribe varp(…)'],
      [
        r`covarianza\left(\left\lbrack1;2;4\right\rbrack;\left\lbrack2;4;9\right\rbrack\right)=`,
        'se multiplica por (n − 1)/n',
      ],
      [r`cuartil\left(2;4;9;10;1\right)=`, 'como CUARTIL en una hoja de cálculo'],
    ],
  },
  {
    // a list without any blank, «max(0,5)»: beside «, » the field has made the decimals clear
    lee: ({ latex }) =>
      [...latex.matchAll(/(?<!\p{L})(\p{L}+)\\left\((?:[^();]*[^\d.;])?0,(\d+)(?![^()]*;)/gu)]
        .filter(([, nombre]) => tomaDatos(queToma(nombre!)))
        .map(({ 0: escrito, 2: n = '', index }) => {
          const fin = index + escrito.length;
          return {
            aviso: `«0,${n}» son aquí dos números, 0 y ${n}. Si es un decimal, escríbelo con punto: 0.${n}.`,
            otra: {
              boton: `Es 0,${n}`,
              latex: `${latex.slice(0, fin - n.length - 1)}{,}${n}${latex.slice(fin)}`,
              ayuda: 'Lee la coma como decimal',
            },
          };
        }),
    ejemplos: [[r`max\left(4,0,5\right)=`, '«0,5» son aquí dos números']],
  },
  {
    // «max(3 m 4 m)», «[1 -2]»
    lee({ latex, lastResult, _st }, lee) {
      const otro = lastResult?.error ? null : separaValores(latex);
      // numbers alone are parted as it is
      if (!otro || mismosDatos(lee(otro), _st)) return null;
      const aviso = 'Lo que separa un blanco se leyó como un solo valor. Los valores se separan con punto y coma.';
      const ayuda = 'Pone un punto y coma entre los valores';
      return [{ aviso, otra: { boton: 'Separarlos', latex: otro, ayuda } }];
    },
    ejemplos: [
      [r`max\left(3m\,4m\right)=`, 'se leyó como un solo valor'],
      [r`\left\lbrack1\,-2\right\rbrack=`, 'se leyó como un solo valor'],
    ],
  },
  {
    // «[3,5; 4,1; 5,5]» may be measurements
    lee({ latex }) {
      const lista = listaConComas(latex);
      if (!lista) return null;
      const { primero, pares } = lista;
      return [
        {
          aviso: `Matriz de dos columnas: «${primero}» son dos números. Si son decimales, escríbelos con punto: ${punto(primero)}.`,
          aLaVista: !pares,
          otra: { boton: 'Son decimales', latex: lista.latex, ayuda: 'Lee la lista como una columna de decimales' },
        },
      ];
    },
    ejemplos: [[r`d\coloneq\left\lbrack3,5;4,1;5,5\right\rbrack`, '«3,5» son dos números']],
  },
  {
    // who wrote one thousand two hundred and fifty as «1.250» is told that the point is the decimal one
    lee({ latex }) {
      const aviso = avisoDeMiles(latex);
      if (!aviso) return null;
      const ayuda = 'El punto se leyó como la coma decimal: pulsa si separaba los miles';
      return [{ aviso, otra: { boton: botonDeMiles(latex), latex: sinPuntoDeMiles(latex), ayuda } }];
    },
    ejemplos: [
      [r`15\%de\,3.400=`, '«3.400» se leyó como 3,4, no como 3400'],
      ['12.500+3=', '«12.500» se leyó como 12,5, no como 12500'],
      [r`m\coloneq1.250kg`, '«1.250» se leyó como 1,25, no como 1250'],
    ],
  },
  {
    // «5'30 min» is 5,3 min for some, and 5 min 30 s for others
    lee: (e) => (e.conComaAlta ? conComaAlta(e.latex) : null),
    ejemplos: [],
  },
  {
    lee: (e) => (e.lastResult?.error ? null : minutosSinUnidad(e.latex, (u) => valorAqui(u, e) !== undefined)),
    ejemplos: [
      [r`1h\,30=`, '«1 h 30» se leyó como un producto'],
      [r`72\degree30=`, '«72° 30» se leyó como un producto, no como 72° 30′'],
      [r`5km\,300=`, 'no como 5 km 300 m'],
      [r`t\coloneq1:30h`, '«1:30 h» se leyó como una división'],
    ],
  },
  {
    // ΔT := 60 °C counts as 333 K in m·c·ΔT
    lee: (e) => incrementos(e),
    ejemplos: [
      [r`m\coloneq2kg`, r`\Delta T\coloneq60\degree C`, r`m\cdot\Delta T=`, 'se tomó como temperatura absoluta'],
      [r`2\,kg\cdot\frac{4180J}{\left(kg\cdot K\right)}\cdot30\degree C=`, 'se tomó como temperatura absoluta'],
    ],
  },
  {
    lee: ceroSinEscala,
    ejemplos: [[r`T\coloneq300K`, r`T_0\coloneq0`, 'T-T_0=', 'se leyó como 0 K']],
  },
  {
    lee: vueltasComoGiro,
    ejemplos: [
      [r`f\coloneq33rpm`, 'se leyó como velocidad angular'],
      [r`\omega\coloneq33rpm`, r`T\coloneq\frac{1}{\omega}`, 'el periodo es 2π entre «ω»'],
      [r`n\coloneq33rpm`, r`\frac{2\,m}{s}=\pi\cdot d\cdot n`, 'aquí se cuenta dos veces'],
      [r`n\coloneq33rpm`, r`0{,}2\,mm\cdot n=`, 'se contó en vueltas por segundo'],
      [r`n\coloneq30rpm`, r`N\coloneq n\cdot10\,s`, '«N» sale como un ángulo'],
    ],
  },
  {
    // «x(t) = x₀ + v·t» is an equation in the product x·t; who writes it wants the function, but not with «= 0» behind
    lee({ latex, lastResult, _st }) {
      const [, f, x] = /^([a-zA-Z](?:_\w|_\{\w+\})?)\\left\(([a-zA-Z])\\right\)=[^=]+$/.exec(latex) ?? [];
      const conFuncion = _st?.type === 'equation' && _st.left.type === 'call';
      return f && lastResult?.needsSymbolic && !conFuncion
        ? todas([
            `«${f}(${x})» se leyó como ${f} por ${x}, no como una función. Para definirla escribe «:=» en vez de «=».`,
          ])
        : null;
    },
    ejemplos: [[r`x\left(t\right)=3`, '«x(t)» se leyó como x por t']],
  },
  {
    // «v = 3i + 4j», «r(t) := 3t i + 4j»
    lee(e) {
      const { latex, lastResult, _st: s } = e;
      const espera = lastResult?.needsSymbolic ? s?.type === 'equation' : s?.type === 'define' && s.params !== null;
      const otro = espera ? conVersores(latex, e) : null;
      return (
        otro && [
          {
            aviso: '«i» y «j» se leyeron como letras, no como las componentes de un vector.',
            aLaVista: true,
            otra: { boton: `Es ${otro.vector}`, latex: otro.latex, ayuda: 'Escribe las componentes entre corchetes' },
          },
        ]
      );
    },
    ejemplos: [
      ['v=3i+4j', 'no como las componentes de un vector'],
      [r`r\left(t\right)\coloneq3ti+4j`, 'no como las componentes de un vector'],
    ],
  },
  {
    lee: otraConPrima,
    ejemplos: [
      [r`f^{\prime}=20\,cm`, 'se leyó como la derivada de «f»'],
      [r`s\coloneq30cm`, r`s^{\prime}=\frac{1}{\frac{1}{f}-\frac{1}{s}}`, 'se leyó como la derivada de «s»'],
      [r`\frac{1}{s^{\prime}}=\frac{1}{f}-\frac{1}{s}`, 'se leyó como la derivada de «s»'],
      [r`v_1\coloneq\frac{4\,m}{s}`, r`3v_1=3v_1^{\prime}+2v_2^{\prime}`, 'se leyó como la derivada de «v_1»'],
      [r`m\coloneq2\,kg`, r`v_1\coloneq\frac{4\,m}{s}`, r`m\cdot v_1=5v^{\prime}`, 'se leyó como la derivada de «v»'],
    ],
  },
  {
    // «T (K) =»
    lee({ latex, _st }) {
      const rotulo = leeRotulo(latex);
      // det(A), f(A)
      const esFuncion = _st?.type === 'eval' && _st.expr.type === 'call';
      if (!rotulo || rotulo.numero || esFuncion) return null;
      const [nombre, unidad] = [rotulo.nombre, rotulo.unidad].map(textoLlano);
      const otra = { latex: `${rotulo.nombre}=${rotulo.unidad}`, ayuda: 'Muestra el valor en esa unidad' };
      return [
        {
          aviso: `«(${unidad})» se leyó como un factor, no como la unidad en que se pide «${nombre}».`,
          otra: { boton: `${nombre} en ${unidad}`, ...otra },
        },
      ];
    },
    ejemplos: [[r`T\coloneq300K`, r`T\left(K\right)=`, 'no como la unidad en que se pide «T»']],
  },
  {
    // «0,5 M» below a molar mass M
    lee({ latex, lastResult }) {
      const molar = lastResult?.error ? null : enMolesPorLitro(latex);
      return molar === null
        ? null
        : [
            {
              aviso: '«M» se leyó como tu variable, no como mol/L.',
              otra: { boton: 'Son mol/L', latex: molar, ayuda: 'Pulsa si es una concentración' },
            },
          ];
    },
    ejemplos: [[r`M\coloneq\frac{40g}{mol}`, r`C\coloneq0{,}5M`, 'no como mol/L']],
  },
  {
    // «F =» below F = m·a, where F alone is the farad
    lee(e) {
      const { _st, lastResult } = e;
      const nombre = _st?.type === 'eval' && _st.expr.type === 'id' && !_st.expr.unitHint ? _st.expr.name : null;
      if (nombre === null || !lastResult?.display || valorAqui(nombre, e) !== undefined) return null;
      const dada = porSuLey(nombre, e);
      if (!dada && !esperaSusDatos(nombre, e)) return null;
      const ayuda = 'Con «=» la fórmula de arriba no da valor a la letra: pulsa para dárselo';
      const otra: Otra = dada
        ? { boton: `Usar ${dada.ley}`, ayuda, ...dada }
        : { boton: 'Dar valor a los datos', ayuda, latex: e.latex, todas: true };
      return [{ aviso: `«${nombre}» no tiene valor más arriba.`, otra }];
    },
    ejemplos: [['m=5', 'F=m', 'F=', '«F» no tiene valor más arriba']],
  },
  {
    // «½·F·m» without an m is so many newton metres
    lee(e) {
      const { _st, lastResult } = e;
      const expr = _st && 'expr' in _st && !lastResult?.error && !lastResult?.needsSymbolic ? _st.expr : null;
      const letras = expr ? letrasComoUnidades(expr, e, lastResult?.unidades ?? []) : [];
      if (letras.length > 0) return letras.map((l) => ({ aviso: avisoDeLetra(l) }));
      return lastResult?.lecturas?.some((l) => l.suelta || l.supuesta) ? [{ aLaVista: true }] : null;
    },
    ejemplos: [
      [r`r\coloneq3\%`, r`C\left(1+r\right)^5=`, '«C» no es una variable de la hoja'],
      [r`F\coloneq12N`, r`W\coloneq\frac12F\cdot m=`, '«m» no tiene valor más arriba'],
      [r`C\coloneq\frac{0{,}01mol}{L}`, r`pH\coloneq-\log\left(C\right)=`, 'se leyó como log(C/(1 mol/L))'],
    ],
  },
  {
    // «A := 2m²» in square kilograms
    lee: comoUnidadesConSentido,
    ejemplos: [
      [r`m\coloneq5kg`, r`A\coloneq2m^2`, '«m» se leyó como tu variable'],
      [r`m\coloneq5kg`, r`S\coloneq4\pi\,m^2`, '«m» se leyó como tu variable, no como la unidad'],
      [r`s\coloneq3m`, r`v\coloneq\frac{s}{2}s=`, '«s» se leyó como tu variable'],
      [
        r`v\coloneq\frac{20m}{s}`,
        r`g\coloneq\frac{9{,}8m}{s^2}`,
        r`h\coloneq\frac{v^2}{2}g=`,
        '«g» se leyó fuera de la fracción',
      ],
      [r`m\coloneq5kg`, r`x\coloneq3\,m`, r`\frac{x^2}{4}m=`, '«m» se leyó como tu variable'],
      [
        r`m\coloneq70kg`,
        r`v\coloneq\frac{10m}{s}`,
        r`E\coloneq\frac{1}{2mv^2}=`,
        '«mv^2» se leyó debajo de la fracción',
      ],
      [
        r`P\coloneq1atm`,
        r`V\coloneq5L`,
        r`T\coloneq273K`,
        r`R\coloneq\frac{8{,}3J}{mol\,K}`,
        r`n\coloneq P\,\frac{V}{R}T=`,
        '«T» se leyó fuera de la fracción',
      ],
    ],
  },
  {
    lee: unidadComoLetra,
    ejemplos: [
      ['3a+2a=', '«a» no es una variable de la hoja'],
      ['4a:2=', '«a» no es una variable de la hoja'],
      ['2m+3m=', '«m» se leyó como el metro'],
    ],
  },
  {
    lee: sinSuUnidad,
    ejemplos: [
      [r`v\coloneq\frac{20m}{s}`, r`h\coloneq\frac{v^2}{2g}=`, '«g» no tiene valor más arriba'],
      [r`W\coloneq70kg\cdot g=`, '«g» no tiene valor más arriba'],
      [r`r\coloneq5cm`, r`V\coloneq\frac{4}{3\pi r^3}=`, 'se leyó debajo de la fracción'],
      [r`m\coloneq5kg`, r`g\coloneq9{,}8`, r`P\coloneq m\cdot g`, '«g» no lleva unidad'],
      [r`m\coloneq5kg`, r`h\coloneq2cm`, r`W\coloneq m\cdot9{,}8\cdot h`, 'A la gravedad le falta su unidad'],
      [r`M\coloneq2kg`, r`r\coloneq3m`, r`G\coloneq2`, r`T\coloneq\sqrt{\frac{r^3}{G\cdot M}}`, '«G» no lleva unidad'],
    ],
  },
];
