import { queToma } from '../../../../core/evaluador/funciones/toma';
import { contiene } from '../../../../core/lenguaje/arbol';
import { nodosDe } from '../../../../core/lenguaje/nombres';
import type { Nodo } from '../../../../core/lenguaje/tipos';
import { tomaDatos } from '../../../../kits/coma-decimal';
import { mismosDatos } from '../../../../kits/comun';
import {
  avisoDeColumnas,
  avisoDeMiles,
  botonDeMiles,
  milesDudosos,
  sinSignoDeMiles,
} from '../../../../math/formulas/lectura-llana';
import { vectorQueAgrupa } from '../datos/corchetes';
import { centesimas, listaConComas, mediosPuntos, paresComoDecimales } from '../datos/pares';
import { datosRepetidos } from '../datos/repetidos';
import { separaValores } from '../datos/separa-valores';
import { convencionDeDatos, rangoDeDatos } from '../escrituras/convencion';
import { enPedazos } from '../escrituras/millones';
import { conPartes, parteDeLoAnterior } from '../escrituras/porcentajes';
import { esMedidaConComa, noLlegaAMiles, signosDecimales } from '../escrituras/signo-decimal';
import type { Dudosa } from '../lecturas';

const r = String.raw;

const esVector = (n: Nodo): boolean => n.type === 'matrix' && n.rows.flat().length > 1;

/** What parts numbers and data, and by which convention they are counted. */
export const datos = {
  porcentaje: {
    lee: parteDeLoAnterior,
    ejemplos: [
      [r`80-15\%=`, 'eso es lo que se restó'],
      [r`D\coloneq15\%`, r`B\coloneq350`, 'B-D=', 'eso es lo que se restó'],
      [r`200-25\%-10\%=`, 'eso es lo que se restó'],
      [r`x+21\%=145{,}20`, 'se contó como un número'],
      [r`50kg-10\%=`, 'un tanto por ciento es un número'],
    ],
  },
  baseDeLogaritmo: {
    // who meant 8.2 by «log(8,2)», or x + 8.2 by «log(x+8,2)», is told that it has a base
    lee({ latex }) {
      const [pegada, suya, numero] = /\\log\s*(\d)\\left\((\d+)\\right\)/.exec(latex) ?? [];
      if (pegada) {
        const otro = latex.replace(pegada, `\\log_{${suya}}\\left(${numero}\\right)`);
        const otra = { boton: `Es en base ${suya}`, latex: otro, ayuda: `Pone el ${suya} como base del logaritmo` };
        return {
          aviso: `«log ${suya}(${numero})» se leyó como el logaritmo de ${suya}·${numero}.`,
          aLaVista: true,
          otra,
        };
      }
      // «log(10^-3,5)» in a text that was kept or pasted: the decimal is the exponent's
      const [potencia, corta, larga, decimal] =
        /\^(?:(\d)|\{(-?\d+)\}),(\d+)(?=[^()\d,;]*\\right\))/.exec(
          /log\\left\([^()]*\\right\)/.exec(latex)?.[0] ?? '',
        ) ?? [];
      if (potencia) {
        const n = corta ?? larga;
        const otra = {
          boton: `Es el exponente ${n},${decimal}`,
          latex: latex.replace(potencia, `^{${n}{,}${decimal}}`),
          ayuda: 'Pone los decimales en el exponente',
        };
        return { aviso: `El ${decimal} se leyó como la base del logaritmo, no como decimales de ${n}.`, otra };
      }
      const dudas = [
        ...latex.matchAll(/(?<![a-z])log\\left\((?:[^()]*[^()\d{},])?(\d+),(\d+)(?=[^()\d,;]*\\right\))/g),
      ];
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
    ejemplos: [
      [r`\log\left(8,2\right)=`, 'Logaritmo de 8 en base 2'],
      [r`log\left(4,5\right)=`, 'Logaritmo de 4 en base 5'],
      [r`\log\left(10^{-3},5\right)=`, 'El 5 se leyó como la base'],
      [r`\log5\left(125\right)=`, 'se leyó como el logaritmo de 5·125'],
    ],
  },
  repetidos: {
    lee: datosRepetidos,
    ejemplos: [
      [r`media\left(\left\lbrace5;5;8\right\rbrace\right)=`, 'los datos repetidos cuentan una sola vez'],
      [
        r`x\coloneq\left\lbrace2,3,3\right\rbrace`,
        r`1+suma\left(x\right)=`,
        'los datos repetidos cuentan una sola vez',
      ],
    ],
  },
  convencion: {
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
  recorrido: {
    // statistics calls the greatest value less the least one so too
    lee: rangoDeDatos,
    ejemplos: [
      [r`d\coloneq\left\lbrack4;5;9\right\rbrack`, r`rango\left(d\right)=`, 'Es el rango de una matriz'],
      [r`rango\left(2,5,9\right)=`, '«rango» es aquí el de una matriz'],
    ],
  },
  comaEnLista: {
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
  decimalesPegados: {
    // marks and heights typed without any blank: «media(7,5,6,5)»; that max(7,5,6,5) is 7 shows how they were read
    lee({ latex }) {
      const [, nombre, escritos = ''] =
        /(?:(?<!\p{L})(?!m(?:[aá]x|[ií]n|od))(\p{L}+)\\left\(|\\left\\lbrack)([\d{},]+)\\right/iu.exec(latex) ?? [];
      const toma = nombre === undefined ? undefined : queToma(nombre);
      if (nombre !== undefined && (!tomaDatos(toma) || toma!.minimo > 1 || toma!.enteros)) return null;
      const valores = (nombre === undefined ? null : mediosPuntos(escritos)) ?? centesimas(escritos);
      // the vector [2,10,2,12] shows its components
      if (!valores || (nombre === undefined && valores.length < 3)) return null;
      const [n, decimales] = valores[0]!.split(',');
      return {
        aviso: `«${n},${decimales}» son aquí dos números, ${n} y ${decimales}. Los decimales se separan con punto y coma: ${valores.join('; ')}.`,
        otra: {
          boton: 'Son decimales',
          latex: latex.replace(escritos, valores.join(';').replaceAll(',', '{,}')),
          ayuda: `Lee ${valores.join('; ')}`,
        },
      };
    },
    ejemplos: [
      [r`media\left(7,5,6,5\right)=`, '«7,5» son aquí dos números'],
      [r`media\left(7,25,6,5\right)=`, '7,25; 6,5'],
      [r`media\left(1,72,1,65,1,80\right)=`, '1,72; 1,65; 1,80'],
      [r`suma\left(2,50,3,75,1{,}05\right)=`, '2,50; 3,75; 1,05'],
      [r`x\coloneq\left\lbrack1,72,1,65,1,80\right\rbrack`, '«1,72» son aquí dos números'],
    ],
  },
  corchetes: {
    lee({ latex, _st }) {
      const suma = vectorQueAgrupa(latex);
      // «[(1,5+2)/2,5−1]·3» can be read only with decimals
      if (!suma || !_st || !nodosDe(_st).some((n) => contiene(n, esVector))) return null;
      const [entero, decimales] = suma.numero.split(',');
      return {
        aviso: `«${suma.numero}» son aquí dos números, ${entero} y ${decimales}: los corchetes se leyeron como un vector.`,
        aLaVista: true,
        otra: { boton: 'Son decimales', latex: suma.latex, ayuda: 'Lee las comas de los corchetes como decimales' },
      };
    },
    ejemplos: [
      [r`\left\lbrack2,5+3,2\right\rbrack\cdot2=`, '«2,5» son aquí dos números'],
      [r`\left\lbrack1,5+2\right\rbrack\cdot\left\lbrack2,5-1\right\rbrack=`, '«1,5» son aquí dos números'],
      [r`\left\lbrack mcd\left(12,8\right)+1,5\right\rbrack\cdot2=`, '«1,5» son aquí dos números'],
      [r`\left\lbrack2,5+1,5\right\rbrack=`, '«2,5» son aquí dos números'],
      [r`2·\left\lbrack3 − 1,5\right\rbrack=`, '«1,5» son aquí dos números'],
    ],
  },
  pares: {
    lee: paresComoDecimales,
    ejemplos: [
      [r`\left(2{,}3\right)\cdot\left(4{,}5\right)=`, '«(2,3)» se leyó como el número 2,3'],
      [r`\left|\left(-3{,}4\right)\right|=`, '«(-3,4)» se leyó como el número -3,4'],
      [r`u\coloneq\left\lbrack1,2\right\rbrack`, r`u\cdot\left(1{,}3\right)=`, '«(1,3)» se leyó como el número 1,3'],
      ['A\\coloneq5', r`A\left(1{,}2\right)`, '«A(1,2)» se leyó como A por 1,2'],
      [r`P\left(5\right)=`, '«P(5)» se leyó como P por 5'],
      ['C\\coloneq1500', r`C\left(5{,}2\right)=`, '«C(5,2)» se leyó como C por 5,2'],
      [r`u\coloneq\left\lbrack1,2\right\rbrack`, r`u+\left(1{,}3\right)=`, 'un vector va entre corchetes'],
    ],
  },
  sinSeparar: {
    // «max(3 m 4 m)», «[1 -2]»
    lee({ latex, lastResult, _st }, lee) {
      const otro = lastResult?.error ? null : separaValores(latex);
      // numbers alone are parted as it is
      if (!otro || mismosDatos(lee(otro), _st)) return null;
      const aviso = 'Lo que separa un blanco se leyó como un solo valor. Los valores se separan con punto y coma.';
      const ayuda = 'Pone un punto y coma entre los valores';
      return { aviso, otra: { boton: 'Separarlos', latex: otro, ayuda } };
    },
    ejemplos: [
      [r`max\left(3m\,4m\right)=`, 'se leyó como un solo valor'],
      [r`\left\lbrack1\,-2\right\rbrack=`, 'se leyó como un solo valor'],
    ],
  },
  matrizODecimales: {
    // «[3,5; 4,1; 5,5]» may be measurements
    lee({ latex }) {
      const lista = listaConComas(latex);
      if (!lista) return null;
      const { primero, pares } = lista;
      return {
        aviso: avisoDeColumnas(primero),
        aLaVista: !pares,
        otra: { boton: 'Son decimales', latex: lista.latex, ayuda: 'Lee la lista como una columna de decimales' },
      };
    },
    ejemplos: [
      [r`d\coloneq\left\lbrack3,5;4,1;5,5\right\rbrack`, '«3,5» son dos números'],
      [r`2\cdot\left\lbrack0,5;1,5\right\rbrack=`, '«0,5» son dos números'],
      [r`media\left(\left\lbrack4,08;15,1\right\rbrack\right)=`, '«4,08» son dos números'],
      [r`max\left(\left\lbrack4,58;15,1\right\rbrack\right)=`, '«4,58» son dos números'],
    ],
  },
  miles: {
    // who wrote one thousand two hundred and fifty as «1.250», or as «1,250», is told that the sign is the decimal one
    lee(e, lee) {
      const { latex } = e;
      const millones = enPedazos(latex);
      if (millones) return millones;
      const hay = signosDecimales(e);
      const miles = milesDudosos(latex, hay);
      // «1'500» has a notice of its own
      if (miles.length === 0 || e.conComaAlta || noLlegaAMiles(latex)) return null;
      const signo = miles[0]!.includes(',') ? ',' : '.';
      const ayuda = 'Se leyó como el signo de los decimales: pulsa si separaba los miles';
      const sola = { boton: botonDeMiles(miles), latex: sinSignoDeMiles(latex, miles), ayuda };
      // «250.000 − 15 %» is a price
      const otra = { ...(conPartes({ ...e, id: e.id, latex: sola.latex }, lee) ?? sola), miles: signo } as const;
      // «1,500 kg» is how a measurement is written
      const aLaVista = signo === ',' && { aLaVista: hay.punto || !esMedidaConComa(latex) };
      return { aviso: avisoDeMiles(miles)!, otra, ...aLaVista };
    },
    ejemplos: [
      [r`15\%de\,3.400=`, '«3.400» se leyó como 3,4, no como 3400'],
      ['12.500+3=', '«12.500» se leyó como 12,5, no como 12500'],
      [r`m\coloneq1.250kg`, '«1.250» se leyó como 1,25, no como 1250'],
      [r`\rho_{\mathrm{agua}}\coloneq1.025\,\mathrm{kg/m^3}`, '«1.025» se leyó como 1,025, no como 1025'],
      [r`\frac{12{,}000}{4}=`, '«12,000» se leyó como 12, no como 12000'],
      [r`1{,}250\cdot0.16=`, '«1,250» se leyó como 1,25, no como 1250'],
      [r`media\left(1,200,000,\,950{,}000\right)=`, '«1,200,000» se leyó como 3 números'],
    ],
  },
} satisfies Record<string, Dudosa>;
