/*
 * Turns a formula the sheet could not work out into a hint for its writer, most often with a
 * rewritten formula behind a button. The table is a list of rows, and a row's `lee` gets the
 * formula's LaTeX, its region `e`, the reason for the failure and the message, with a second
 * reader argument that some rows hand on. It answers null when the row does not apply; otherwise
 * it gives either `pide` with the change in `cambia`, or a plain `explica`. Helpers from the
 * sibling modules do most of the recognising and rewriting, while the rows hold the guards and the
 * wording. The `ejemplos` of a row are small sheets: formulas from top to bottom, then a piece of
 * the hint expected for them.
 */
import type { Motivo } from '../../../core/comun/errores';
import { isQuantity } from '../../../core/evaluador/valores';
import { letrasDe } from '../../../core/lenguaje/letras';
import { freeNames } from '../../../core/lenguaje/nombres';
import { enLetras } from '../../../math/algebra/sympy/tareas/en-letras';
import { textoLlano } from '../a-texto';
import { ASIGNA, DOS_IGUALES } from '../definiciones/forma';
import { conLetras } from '../definiciones/letras';
import { esperaSusDatos, porSuLey } from '../definiciones/por-su-ley';
import { esFuncionAqui, valorAqui } from '../definiciones/sitio';
import { cambioAMano } from './a-mano';
import { anguloSolo } from './angulo-solo';
import { conAspa, enMolesPorLitro } from './aspa-y-molar';
import { cargaElemental } from './carga-elemental';
import { comoCoeficiente, comoExponente } from './cociente';
import { indiceConFactores } from './con-indice';
import { unidadDebajo } from './con-sentido';
import { botonDeConstante, conSuOtroNombre, constantesTapadas } from './constante-tapada';
import { conRecorrido, ES_DE_DATOS } from './convencion';
import { enOtraUnidad } from './cuenta-de-clase';
import { datoSinUnidad, numeroSinUnidad } from './dato-sin-unidad';
import { comoAqui } from './de-otro-libro';
import { deSustancias } from './de-que';
import { deSuCuadrado } from './de-su-cuadrado';
import { exponenteCorto } from './exponente-corto';
import { gravedadSinValor } from './falta-gravedad';
import { interesPorPlazo } from './interes';
import type { Fallida, Fila, Remedio } from './lecturas';
import { faltaFaraday } from './letra-en-ley';
import { escrito, letraDeOtraCosa } from './letra-sin-valor';
import { leyDeNumeros } from './ley-de-numeros';
import { conListaDentro } from './lista-dentro';
import { constanteSinUnidad } from './numero-de-ley';
import { numerosConUnidad } from './numeros-con-unidad';
import { comoEnClase } from './otra-lectura';
import { comoFuerza, conMinusculas, enDioptrias } from './otra-unidad';
import { conGrupos, cuentaGrupos, paresComoDecimales } from './pares';
import { conPartes } from './porcentajes';
import { conSuLetra } from './prima';
import { deRecurrencia } from './recurrencia';
import { reglaSinUnidades } from './regla-sin-unidades';
import { AYUDA_GRAVEDAD, conGravedad } from './sin-su-unidad';
import { nombreDeSucesion, terminoDeFuncion } from './sucesion';
import { conSusNombres, sinPalabra, sinSustancias } from './sustancia';
import { conVersores } from './versores';

/**
 * Keeps backslashes as typed, so the examples read like the LaTeX of the editor. Examples in
 * ordinary quotes have to double them, as in 'm\\coloneq5'.
 */
const r = String.raw;

/**
 * Gives the name that lacks a value, and null both for other kinds of reason and for no reason at
 * all. Rows that test the name with a pattern add `?? ''`: their patterns need at least one
 * character, so a null cannot match by accident.
 */
const sinValor = (motivo: Motivo | undefined): string | null => (motivo?.clase === 'sin-valor' ? motivo.nombre : null);

/** Functions of other programs, and what they are called here. */
const DE_FUERA = [
  [/(?<![a-zA-Z])int(?=\\left\()/, 'integral', 'int(…) es la parte entera: una integral se escribe integral(…)'],
  [/\\?(?<![a-zA-Z])lim(?=\\left\()/, 'limite', 'un límite se escribe limite(…)'],
] as const;

/**
 * A new row needs guards narrow enough to return null on formulas that are not its own, because
 * several rows look at the same reason. «Sin valor», for instance, is read by rows about vectors,
 * dioptres, substances, sequences and molarity, and what tells them apart is the name or the shape
 * of the LaTeX.
 */
export const FALLIDAS: readonly Fila<Fallida, Remedio>[] = [
  {
    // The helper builds the whole hint, so both wordings expected below come from it: the «g»
    // without a value, and the «mg» that was taken for milligrams.
    lee: ({ e }) => gravedadSinValor(e),
    ejemplos: [
      [r`h\coloneq10\,m`, r`t=\sqrt{\frac{2h}{g}}=s`, '«g» no tiene valor más arriba'],
      [r`m\coloneq5\,kg`, 'F=mg=N', '«mg» se leyó como miligramos'],
      [r`m\coloneq5\,kg`, r`P\coloneq m\cdot g`, '«g» no tiene valor más arriba'],
    ],
  },
  {
    // E = h·f = J below a height h, f = c/λ = above a heat c
    lee({ e }, lee) {
      // The same list serves three steps: it is what the rewriting works on, its first entry
      // supplies the wording, and all of it goes to the button.
      const tapadas = constantesTapadas(e);
      const latex = conSuOtroNombre(e, tapadas, lee);
      if (latex === null) return null;
      // The `!` counts on `conSuOtroNombre` having answered null for an empty list. If it ever
      // returned a formula with no covered constant, this destructuring would throw.
      const { nombre, suya } = tapadas[0]!;
      // A quantity can be shown with its value, as in «h» es aquí tu variable, 20 m. Anything else
      // in `suya` has no value to print, and the text says that the name is defined further down.
      const vale = isQuantity(suya) ? `es aquí tu variable, ${escrito(suya)}` : 'está definido más abajo';
      const pide = `«${nombre}» ${vale}`;
      return { pide, ...botonDeConstante(tapadas), cambia: { latex } };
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
  {
    lee: ({ e }) => numerosConUnidad(e),
    ejemplos: [
      ['F=5\\cdot9{,}8=N', 'a los números les falta su unidad'],
      ['m\\coloneq5', 'a\\coloneq2', 'F\\coloneq m\\cdot a=N', 'a los números les falta su unidad'],
      [r`v=\frac{100}{9{,}58}=\frac{10{,}44\,m}{s}`, 'a los números les falta su unidad'],
    ],
  },
  {
    lee({ latex, e }) {
      // The `?? {}` lets the destructuring run when there is no other writing. The next line asks
      // for both the formula and the text, and its `boton!` relies on the helper giving a button
      // along with them.
      const { latex: otra, pide, boton } = comoAqui(latex, e) ?? {};
      return otra && pide ? { pide, boton: boton!, ayuda: 'Cambia solo esta fórmula', cambia: { latex: otra } } : null;
    },
    ejemplos: [
      [
        r`u\coloneq\left\lbrack1;2;3\right\rbrack`,
        r`\left\lbrack u,u,u\right\rbrack=`,
        'el producto mixto se escribe u·(u×u)',
      ],
      [r`f\left(x\right)\coloneq x^5`, r`\frac{df}{dx}=`, 'la derivada se escribe f′(x)'],
      [r`f\left(x\right)\coloneq x^5`, r`f^{\left(4\right)}\left(x\right)=`, 'la derivada se escribe f′′′′(x)'],
    ],
  },
  {
    // «v := 3i + 4j»
    lee({ latex, e, motivo }) {
      // The row starts from a missing j or k, not from a missing i. In v := 3i + 4j it is the j
      // without a value that leads to the rewriting with components in brackets.
      const otro = /^[jk]$/.test(sinValor(motivo) ?? '') ? conVersores(latex, e) : null;
      // With `otro &&` a null from the helper becomes the row's own null. Many rows below use the
      // same form.
      return (
        otro && {
          pide: 'un vector se escribe con sus componentes',
          boton: `Es ${otro.vector}`,
          ayuda: 'Escribe las componentes entre corchetes',
          cambia: { latex: otro.latex },
        }
      );
    },
    ejemplos: [
      [r`v\coloneq3i+4j`, 'un vector se escribe con sus componentes'],
      [r`\left(3i-2j\right)\cdot\left(i+j\right)=`, 'un vector se escribe con sus componentes'],
    ],
  },
  {
    // «P = kg/cm²» below a pressure
    lee({ latex, e, motivo }) {
      // M = 20 kg·m measures nothing that an M may be worth
      const dato = ASIGNA.exec(latex)?.[1];
      // True when the formula sets out to give a value to the very letter reported as missing, as
      // in M = 20 kg·m. `textoLlano` turns the LaTeX of the left side into plain text, so that the
      // two names can be compared.
      const sinDar = dato !== undefined && sinValor(motivo) === textoLlano(dato);
      // There are two ways in: the letter being given has no value yet, or the units of the
      // formula clash, as with P = kg/cm² below a pressure in bar. In other cases kg·m may be just
      // what was meant, and the row stays silent.
      const otra = sinDar || e.lastResult?.errorName === 'ErrorDimensional' ? comoFuerza(latex) : null;
      if (!otra) return null;
      const { escrita, leida, boton } = otra;
      return {
        pide: `«${escrita}» es ${leida}`,
        boton,
        ayuda: 'Escribe la unidad de fuerza',
        cambia: { latex: sinDar ? otra.latex.replace(ASIGNA, '$1\\coloneq ') : otra.latex },
      };
    },
    ejemplos: [
      [r`P\coloneq2\,bar`, r`P=\frac{kg}{cm^2}`, '«kg/cm²» es masa por superficie'],
      [r`M\coloneq20\,lb-ft`, '«lb·ft» es masa por distancia'],
      [r`M=20\,kg\cdot m`, '«kg·m» es masa por distancia'],
    ],
  },
  {
    lee({ latex, e }) {
      const otra = conMinusculas(latex);
      // If the sheet gives «MM» a value, it is a variable and not a badly written millimetre, and
      // it must be left alone.
      if (!otra || valorAqui(otra.escrita, e) !== undefined) return null;
      return {
        pide: `«${otra.escrita}» no tiene valor`,
        boton: `Son ${otra.unidad}`,
        ayuda: 'Escribe la unidad con sus minúsculas',
        cambia: { latex: otra.latex },
      };
    },
    ejemplos: [
      [r`l\coloneq20\,MM`, '«MM» no tiene valor'],
      [r`5\,LT+3\,L=`, '«LT» no tiene valor'],
    ],
  },
  {
    // a lens of 5 D
    lee({ latex, motivo }) {
      // The name has to be exactly D or dp. A longer name that merely contains a D, such as D_1,
      // does not count as dioptres.
      const otra = /^(?:D|dp)$/.test(sinValor(motivo) ?? '') ? enDioptrias(latex) : null;
      if (!otra) return null;
      return {
        pide: `«${sinValor(motivo)}» no tiene valor`,
        boton: 'Son dioptrías',
        ayuda: 'Escribe la unidad, dpt',
        cambia: { latex: otra },
      };
    },
    ejemplos: [
      [r`P\coloneq-2{,}5D`, '«D» no tiene valor'],
      [r`2\,dp=`, '«dp» no tiene valor'],
    ],
  },
  {
    // m(H₂O)/M(H₂O)
    lee({ latex, e, motivo }) {
      // what has its index was read so already
      const otra = /^[^_]+$/.test(sinValor(motivo) ?? '') ? conSusNombres(latex, e) : null;
      return (
        otra && {
          pide: 'el nombre de la sustancia va de subíndice',
          boton: 'Ponerlo',
          ayuda: `Escribe ${otra.nombre} donde dice ${otra.escrito}`,
          cambia: { latex: otra.latex },
        }
      );
    },
    ejemplos: [[r`\frac{m\left(AB\right)}{M\left(AB\right)}=`, 'el nombre de la sustancia va de subíndice']],
  },
  {
    lee({ latex, e }) {
      // No reason is tested here, so `conSuLetra` alone decides when s′ is another letter and not
      // a derivative. `otra.letra` is the letter that carried the prime, and `otra.otra` is the
      // one written in its place.
      const otra = conSuLetra(latex, e);
      return (
        otra && {
          pide: `«${otra.letra}′» se leyó como la derivada de «${otra.letra}»`,
          boton: `Es otra letra: ${otra.otra}`,
          ayuda: `Escribe ${otra.otra} donde dice ${otra.letra}′`,
          cambia: { latex: otra.latex },
        }
      );
    },
    ejemplos: [
      [r`s\coloneq30cm`, 's_2\\coloneq15cm', r`A\coloneq\frac{s^{\prime}}{s}`, 'se leyó como la derivada de «s»'],
      [r`s\coloneq30cm`, r`s^{\prime}=\frac{s\cdot f^{\prime}}{s+f^{\prime}}=`, 'se leyó como la derivada de'],
    ],
  },
  {
    lee({ latex }) {
      // A lone word between two commas is the mark of an integration or limit variable: `,x,` in
      // int(x^2,x,0,3). Without that test a plain int(7/2), which is the integer part here, would
      // be offered as an integral.
      const fuera = /,\s*\\?[a-z]+\s*,/.test(latex) ? DE_FUERA.find(([f]) => f.test(latex)) : undefined;
      if (!fuera) return null;
      // The patterns match the name and merely look ahead at the parenthesis, so the arguments
      // stay as they were. They have no global flag, so one press changes the first match. For
      // limits the pattern also takes an optional backslash, which would otherwise be left in
      // front of «limite».
      const [de, a, pide] = fuera;
      return { pide, ayuda: `Escribe «${a}» en esta fórmula`, cambia: { latex: latex.replace(de, a) } };
    },
    ejemplos: [
      [r`int\left(x^2,x,0,3\right)=`, 'una integral se escribe integral(…)'],
      [r`lim\left(\frac{1}{x},x,2\right)=`, 'un límite se escribe limite(…)'],
    ],
  },
  {
    lee({ e }, lee) {
      // The little word may reach this point glued to its unit, as in 2{,}5henmin for 2,5 h en
      // min, and the examples keep that form on purpose.
      const latex = enOtraUnidad(e, lee);
      return latex === null
        ? null
        : {
            pide: 'para cambiar de unidad se escribe «=»',
            ayuda: 'Pone «=» delante de la unidad que se pide',
            cambia: { latex },
          };
    },
    ejemplos: [
      [r`\frac{90km}{h}\frac{enm}{s}=`, 'para cambiar de unidad'],
      [r`\frac{90km}{h}a\,\frac{m}{s}=`, 'para cambiar de unidad'],
      ['2{,}5henmin=', 'para cambiar de unidad'],
    ],
  },
  {
    // det(A) below A := [1, a; 2, 3], f(2) below f(x) := ax + b
    lee({ latex, e, motivo }) {
      // Names are collected just for a formula that is evaluated and ends in «=». In any other
      // case the empty object gives two empty lists, no name is found below and the row returns
      // null.
      const { vars = [], funcs = [] } = e._st?.type === 'eval' && /=\s*$/.test(latex) ? freeNames(e._st.expr) : {};
      const falta = sinValor(motivo);
      // The missing letter comes from a function's rule when the formula itself does not contain
      // it, neither as a name nor as one of the letters a joined name splits into. For f(2) below
      // f(x) := ax² + bx + 2 the missing «a» is nowhere in the formula, so f is to blame. In f(a)
      // it is the argument that lacks a value, and f must not be named.
      const deRegla = falta !== null && ![...vars].some((n) => n === falta || letrasDe(n)?.includes(falta));
      // A variable whose value has letters in it goes first, like the matrix A in det(A).
      // Functions are looked at afterwards, and then just those defined on this sheet.
      const nombre =
        [...vars].find((n) => enLetras(n, e)) ?? (deRegla ? [...funcs].find((f) => esFuncionAqui(f, e)) : undefined);
      return nombre === undefined
        ? null
        : {
            pide: `«${nombre}» tiene letras sin valor`,
            boton: 'Operar con letras',
            ayuda: 'Calcula con las letras tal como están',
            cambia: { latex: conLetras(latex) },
          };
    },
    ejemplos: [
      [r`A\coloneq\left\lbrack1,a;2,3\right\rbrack`, r`\det\left(A\right)=`, '«A» tiene letras sin valor'],
      [r`f\left(x\right)\coloneq ax^2+bx+2`, r`f\left(2\right)=`, '«f» tiene letras sin valor'],
    ],
  },
  {
    lee({ latex, motivo }) {
      const nombre = sinValor(motivo);
      // When `deSustancias` recognises the formula, the names of the substances are left in it.
      // Otherwise they may be taken out, which for 10 g vinagre·2 leaves 10 g·2, that is 20 g.
      const otra = nombre === null || deSustancias(latex) ? null : sinSustancias(latex, nombre);
      return (
        otra && {
          pide: `«${textoLlano(otra.nombre).replaceAll(' ', '')}» dice de qué es la cantidad`,
          boton: 'Quitar los nombres',
          ayuda: 'Deja en la fórmula solo los números y sus unidades',
          cambia: { latex: otra.latex },
        }
      );
    },
    ejemplos: [[r`10\,g\,vinagre\cdot2=`, 'dice de qué es la cantidad']],
  },
  {
    // N = 25 alumnos
    lee({ latex, motivo }) {
      const nombre = sinValor(motivo);
      // The word goes and the number stays: N = 25 alumnos keeps the 25, and 2,5 % anual keeps its
      // per cent sign.
      const otra = nombre === null ? null : sinPalabra(latex, nombre);
      return otra === null
        ? null
        : {
            pide: `«${nombre}» no es una unidad`,
            boton: 'Dejar el número',
            ayuda: 'Quita de la fórmula la palabra',
            cambia: { latex: otra },
          };
    },
    ejemplos: [
      ['N=25alumnos', '«alumnos» no es una unidad'],
      [r`r\coloneq2{,}5\%anual`, '«anual» no es una unidad'],
    ],
  },
  {
    // the range of some data
    lee({ latex, motivo }) {
      // `conRecorrido` hands back the same text when it has nothing to change, so equality means
      // «no hint». The other reasons get `latex` itself in order to end in that same null.
      const otro = motivo?.clase === 'argumentos' ? conRecorrido(latex) : latex;
      return otro === latex
        ? null
        : { pide: '«rango» es aquí el de una matriz', ...ES_DE_DATOS, cambia: { latex: otro } };
    },
    ejemplos: [[r`rango\left(2,5,9\right)=`, '«rango» es aquí el de una matriz']],
  },
  {
    // «norma(3, 4)»
    lee({ latex, motivo }) {
      const otro = motivo?.clase === 'argumentos' ? conListaDentro(latex) : null;
      return (
        otro && {
          pide: 'un vector va entre corchetes',
          boton: `Es ${otro.vector}`,
          ayuda: 'Escribe los corchetes en esta fórmula',
          cambia: { latex: otro.latex },
        }
      );
    },
    ejemplos: [[r`norma\left(3,4\right)=`, 'un vector va entre corchetes']],
  },
  {
    // u + (1,3)
    lee({ e }) {
      // Only the first pair is used, and of it the proposed rewriting. In u + (1{,}3) the comma
      // was read as a decimal one, which makes a number where a vector is needed.
      const otra = paresComoDecimales(e)?.[0]?.otra;
      return otra ? { pide: 'un vector va entre corchetes', ...otra, cambia: { latex: otra.latex } } : null;
    },
    ejemplos: [[r`u\coloneq\left\lbrack1,2\right\rbrack`, r`u+\left(1{,}3\right)=`, 'un vector va entre corchetes']],
  },
  {
    // C(n, 2) below a value of C
    lee({ latex, motivo }) {
      // This check also narrows the type: `letra` exists on this kind of reason, and both the
      // rewriting and the text need it.
      if (motivo?.clase !== 'letra-de-libro') return null;
      // A form such as C_5,2 is first brought to its usual classroom writing, if it has one, and
      // otherwise the formula goes on unchanged. What the result holds besides the LaTeX is spread
      // into the hint as the fields of its button.
      const { latex: otro, ...boton } = cuentaGrupos(comoEnClase(latex) ?? latex, motivo.letra);
      return { pide: `«${motivo.letra}» es aquí tu variable`, ...boton, cambia: { latex: otro } };
    },
    ejemplos: [
      ['C\\coloneq3', r`C\left(5,2\right)=`, '«C» es aquí tu variable'],
      ['C\\coloneq3', 'C_5,2=', '«C» es aquí tu variable'],
    ],
  },
  {
    // «mod(7,5,2)» has three numbers for two
    lee({ latex, motivo }) {
      // Matches a formula with a single call and exactly three whole numbers in it. The parts
      // before and after may not contain parentheses, so in a nested call the commas are not
      // assigned to the wrong function.
      const [, antes = '', a, b, c] = /^([^()]*[a-z]\\left\()(\d+),(\d+),(\d+)(?=\\right\)[^()]*$)/i.exec(latex) ?? [];
      // Three numbers where two fit means that one comma was a decimal one. The test `!a` catches
      // the formula that did not match; a written 0 gets through, because «0» is a non-empty
      // string.
      if (motivo?.clase !== 'argumentos' || motivo.caben !== 2 || motivo.hay !== 3 || !a) return null;
      return {
        pide: `«${a},${b}» son aquí dos números`,
        boton: `Son ${a},${b} y ${c}`,
        ayuda: 'Escribe la primera coma como decimal en esta fórmula',
        cambia: { latex: `${antes}${a}{,}${b},${c}${latex.slice(`${antes}${a},${b},${c}`.length)}` },
      };
    },
    ejemplos: [[r`mod\left(7,5,2\right)=`, '«7,5» son aquí dos números']],
  },
  {
    // «f(0,5)» has two numbers; «int(f(x), x, 2, 3)» has two too many
    lee({ latex, mensaje, motivo }) {
      // Takes the first pair of digits joined by a bare comma. It is the one quoted in the text,
      // even when the formula has more of them.
      const [, entero, decimal] = /(\d+),(\d+)/.exec(latex) ?? [];
      if (motivo?.clase !== 'argumentos' || !entero) return null;
      // The lookahead leaves the second digit unread, so it can start the next match: 1,2,3 counts
      // two commas, not one.
      const comas = (latex.match(/\d,(?=\d)/g) ?? []).length;
      // Reading a comma as a decimal one removes one argument. If there are more arguments left
      // over than such commas, decimals cannot explain the failure. In y(0,5) there are two for
      // one place and one comma, so the count fits exactly and the button can be offered.
      if (motivo.hay > motivo.caben + comas) return null;
      // there is no other way to read them
      if (motivo.hay === motivo.caben + comas && !/[a-z]\\left\(.*[a-z]\\left\(/i.test(latex))
        return {
          pide: `«${entero},${decimal}» son aquí dos números`,
          boton: `Es ${entero},${decimal}`,
          ayuda: 'Escribe la coma como decimal en esta fórmula',
          cambia: { latex: latex.replace(/(\d),(?=\d)/g, '$1{,}') },
        };
      // Here several readings remain. redondea(3,14159,2) has three numbers, room for two and two
      // commas between digits, so either comma could be the decimal one. The text suggests the
      // point, 3.14159, and the original message follows it.
      const dos = `«${entero},${decimal}» son aquí dos números: si es un decimal, escríbelo con punto, ${entero}.${decimal}.`;
      return { explica: `${dos} ${mensaje}` };
    },
    ejemplos: [
      [r`redondea\left(3,14159,2\right)=`, '«3,14159» son aquí dos números'],
      [r`y\left(x\right)\coloneq2x`, r`y\left(0,5\right)=`, '«0,5» son aquí dos números'],
    ],
  },
  {
    // «50 kg − 10 %»
    lee({ e, motivo }, lee) {
      // A formula that already has a specific reason is not looked at here; percentages are tried
      // when no reason was given.
      const otra = motivo ? null : conPartes(e, lee);
      return (
        otra && {
          pide: 'un tanto por ciento es un número',
          boton: otra.boton,
          ayuda: otra.ayuda,
          cambia: { latex: otra.latex },
        }
      );
    },
    ejemplos: [[r`50kg-10\%=`, 'un tanto por ciento es un número']],
  },
  {
    // «h_0 + v_0 t − 1/2gt²»
    lee({ latex, e }) {
      // The clash of units is what gives the misreading away. With b = 5 m and h = 3 m, 1/(2bh) is
      // one over an area and cannot be added to 4 m². With the 2 alone below, it is ½·5·3 = 7,5
      // m², and the sum is 11,5 m².
      const otra = e.lastResult?.errorName === 'ErrorDimensional' ? comoCoeficiente(latex) : null;
      return (
        otra && {
          pide: `«${otra.letras}» se leyó debajo de la fracción`,
          boton: `Es ${otra.unidad}`,
          ayuda: 'Deja debajo de la fracción solo el número',
          cambia: { latex: otra.latex },
        }
      );
    },
    ejemplos: [[r`b\coloneq5m`, r`h\coloneq3m`, r`\frac{1}{2bh}+4m^2=`, '«bh» se leyó debajo de la fracción']],
  },
  {
    // «x = v_0 cos α t»
    lee({ e }, lee) {
      // In v cos αt the cosine took α·t, an angle times a time. With the angle alone in
      // parentheses the example gives 20 m/s · cos 60° · 2 s = 20 m.
      const latex = anguloSolo(e, lee);
      return latex === null
        ? null
        : {
            pide: 'la función tomó también lo que sigue al ángulo',
            boton: 'Solo el ángulo',
            ayuda: 'Pone el ángulo entre paréntesis, y lo demás lo multiplica',
            cambia: { latex },
          };
    },
    ejemplos: [
      [
        r`v\coloneq\frac{20m}{s}`,
        r`t\coloneq2s`,
        r`\alpha\coloneq60\degree`,
        r`v\cos\alpha t=`,
        'la función tomó también lo que sigue al ángulo',
      ],
    ],
  },
  {
    // «k_BT» in one index
    lee({ e, motivo }) {
      const nombre = sinValor(motivo);
      // The values on the sheet matter, which is why `e` goes along with the name. With k_B = 2
      // and T = 3, the 2k_BT of the example becomes 2·2·3 = 12.
      const otra = nombre === null ? null : indiceConFactores(nombre, e);
      return (
        otra && {
          pide: `«${nombre}» es aquí un solo nombre`,
          boton: `Es ${otra.producto}`,
          ayuda: 'Saca del subíndice lo que multiplica',
          cambia: { latex: otra.latex },
        }
      );
    },
    ejemplos: [[r`k_{B}\coloneq2`, r`T\coloneq3`, r`2k_{BT}=`, '«k_BT» es aquí un solo nombre']],
  },
  {
    // 273 beside a temperature
    lee: ({ e }) => cambioAMano(e),
    ejemplos: [
      [r`t\coloneq25\,ºC`, 'T=t+273=K', '«t» lleva su unidad y la cambia sola'],
      [r`T_C\coloneq25\,ºC`, r`1{,}8\cdot T_C+32=`, '«T_C» lleva su unidad y la cambia sola'],
    ],
  },
  {
    // P = m·9,8 = N
    lee({ e }, lee) {
      // A bare 9,8 is questioned only when the units clash. 5 kg · 9,8 is still a mass and cannot
      // be shown in N, while with m/s² it gives 49 N.
      const latex = e.lastResult?.errorName === 'ErrorDimensional' ? conGravedad(e, lee) : null;
      return latex === null
        ? null
        : { pide: 'a la gravedad le falta su unidad', boton: 'Son m/s²', ayuda: AYUDA_GRAVEDAD, cambia: { latex } };
    },
    ejemplos: [
      [r`m\coloneq5\,kg`, r`P=m\cdot9{,}8=N`, 'a la gravedad le falta su unidad'],
      [r`h\coloneq20\,m`, r`t=\sqrt{\frac{2h}{9{,}8}}=s`, 'a la gravedad le falta su unidad'],
    ],
  },
  {
    // In F·(A/2)m² the unit was left multiplying the fraction. Below the bar, next to the 2, it
    // cancels the area: 20 N · 3 m² / (2 m²) = 30 N.
    lee: ({ e }, lee) => unidadDebajo(e, lee),
    ejemplos: [
      [
        r`m\coloneq5\,kg`,
        r`F\coloneq20\,N`,
        r`A\coloneq3\,m^2`,
        r`F\cdot\frac{A}{2}m^2=N`,
        'se leyó fuera de la fracción',
      ],
    ],
  },
  {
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
  {
    // P = I·V = W below a volume V
    lee: ({ e }) => letraDeOtraCosa(e),
    ejemplos: [
      [r`V\coloneq2L`, r`I\coloneq3A`, r`P=I\cdot V=W`, '«V» es aquí tu variable, 2 L'],
      [r`k_{e}\coloneq20\,m`, r`q\coloneq2\,C`, r`F=\frac{k_{e}\cdot q^2}{9\,m^2}=N`, 'y no la constante'],
      [r`f=\frac1T=Hz`, '«T» no tiene valor más arriba'],
    ],
  },
  {
    // M = C·(1 + i)^t below t := 5 years
    lee({ e }) {
      // Any error is enough here, not just a clash of units. An exponent cannot carry years, so
      // the term has to count as the plain number 5: 1000 · 1,04^5 ≈ 1216,65.
      const otra = e.lastResult?.errorName ? interesPorPlazo(e) : null;
      if (!otra) return null;
      const { latex, boton, ayuda } = otra;
      return { pide: 'el plazo cuenta los años', boton, ayuda, cambia: { latex } };
    },
    ejemplos: [
      [
        'C\\coloneq1000',
        r`i\coloneq4\%`,
        r`t\coloneq5\,años`,
        r`C\cdot\left(1+i\right)^t=`,
        'el plazo cuenta los años',
      ],
    ],
  },
  {
    // With t in seconds, 500 − 30t takes 180 s away from a bare number. If the numbers are a
    // position and a speed, 500 m − 30 m/s · 6 s gives 320 m. The helper also picks the wording,
    // since the last example names the «500» and the others speak of the numbers in general.
    lee: ({ e }, lee) => leyDeNumeros(e, lee),
    ejemplos: [
      [r`t\coloneq6\,s`, r`x\coloneq500-30t`, 'a los números les falta su unidad'],
      [r`t\coloneq6\,s`, r`h=12t-4{,}9t^2=`, 'a los números les falta su unidad'],
      [r`t\coloneq6\,s`, r`x\coloneq t^2+3t`, 'a los números les falta su unidad'],
      [r`t\coloneq6\,s`, r`500-30t=`, 'a «500» le falta su unidad'],
    ],
  },
  {
    // 340·t = m
    lee: ({ e, motivo }, lee) => (sinValor(motivo) ? null : constanteSinUnidad(e, lee)),
    ejemplos: [
      [r`m\coloneq5\,kg`, r`t\coloneq3\,s`, r`340\cdot t=m`, 'a «340» le falta su unidad'],
      [r`h\coloneq3\,m`, r`1000\cdot9{,}8\cdot h=Pa`, 'a «1000» le falta su unidad'],
      [r`V\coloneq5L`, r`n\coloneq2mol`, r`T\coloneq300`, r`P=\frac{n\cdot R\cdot T}{V}=atm`, '«T» le falta su unidad'],
    ],
  },
  {
    // h(t) below h(t) := 20t − 5t² and t := 2 s
    lee: ({ e }, lee) => reglaSinUnidades(e, lee),
    ejemplos: [
      [
        r`t\coloneq2\,s`,
        r`h\left(t\right)\coloneq20t-5t^2`,
        r`h\left(t\right)=`,
        'la fórmula de «h» no lleva unidades',
      ],
      [
        r`s\left(t\right)\coloneq5t^2+2t`,
        r`v\coloneq s^{\prime}\left(3\,s\right)`,
        'la fórmula de «s» no lleva unidades',
      ],
    ],
  },
  {
    // The fault lies in a formula higher up, not in the one that failed. A v_0 := 2 is accepted
    // where it is written, and the trouble shows when 2 · 5 s is added to 3 m.
    lee: ({ e }) => datoSinUnidad(e),
    ejemplos: [
      [r`v_0\coloneq2`, r`t\coloneq5s`, r`v_0\cdot t+3m=`, '«v_0» le falta su unidad'],
      [
        r`T\coloneq80\degree C`,
        r`T_0\coloneq20`,
        r`2\left(T-T_0\right)=`,
        '«T_0» le falta su unidad: aquí tendría que valer 20 °C',
      ],
    ],
  },
  {
    // «T_1·(V_1/V_2)^γ−1», «(1/2)^t/T» below t := 3 h
    lee({ latex, e }) {
      // `comoExponente` is tried only if `exponenteCorto` finds nothing. In the first example the
      // −1 belonged to the exponent, γ − 1 = 0,4, and outside it a bare 1 is taken from a
      // temperature. In the second, t/T = 3 h / 2 h = 1,5 has no unit, but t alone does.
      const otra = e.lastResult?.errorName ? (exponenteCorto(latex) ?? comoExponente(latex)) : null;
      return (
        otra && {
          pide: 'el exponente acabó antes',
          boton: `Es ${otra.unidad}`,
          ayuda: otra.ayuda!,
          cambia: { latex: otra.latex },
        }
      );
    },
    ejemplos: [
      [
        r`T_1\coloneq300\,K`,
        r`\gamma\coloneq1{,}4`,
        r`T\coloneq T_1\cdot\left(\frac23\right)^{\gamma}-1`,
        'el exponente acabó antes',
      ],
      [r`t\coloneq3\,h`, r`T\coloneq2\,h`, r`\frac{2^{t}}{T}=`, 'el exponente acabó antes'],
    ],
  },
  {
    // «F = k·e²/r² = N»: beside a name nothing else is said
    lee({ latex, e }) {
      // When the pattern fails or no reading is found, the left side is false or undefined, and
      // `|| {}` leaves `otra` undefined instead of throwing. In the example e·V is 2,718… times 5
      // V, still a voltage, which cannot be given in J.
      const { otra } = (DOS_IGUALES.test(latex) && cargaElemental(e)?.[0]) || {};
      return otra
        ? { pide: '«e» se leyó como el número e', boton: otra.boton, ayuda: otra.ayuda, cambia: { latex: otra.latex } }
        : null;
    },
    ejemplos: [[r`V\coloneq5\,V`, 'E=e\\cdot V=J', '«e» se leyó como el número e']],
  },
  {
    // v·t − 4,9·t²
    lee: ({ e, motivo }) => (sinValor(motivo) ? null : numeroSinUnidad(e)),
    ejemplos: [
      [r`v\coloneq20\,m/s`, r`t\coloneq3s`, r`v\cdot t-4{,}9\cdot t^2=`, 'a «4,9» le falta su unidad'],
      [r`v\coloneq20\,m/s`, r`t\coloneq3s`, r`v-9{,}8t=`, 'a «9,8» le falta su unidad'],
    ],
  },
  {
    // «f⁻¹(3)» has no value among numbers: the algebra engine solves f(y) = 3
    lee({ latex, motivo }) {
      // The inverse must be the entire formula, with at most «y =» before it and nothing after the
      // last «=». Inside a longer expression there is no single equation to solve, and a later row
      // just explains it. The exponent is accepted both as -1 and as (-1).
      const [sola, f] =
        /^(?:y\s*=\s*)?([a-zA-Z])\^\{(?:-1|\\left\(-1\\right\))\}\\left\([^()]*\\right\)\s*=\s*$/.exec(latex) ?? [];
      return sola && motivo?.clase === 'funcion-elevada'
        ? {
            pide: `la inversa de «${f}» se halla despejando`,
            boton: 'Hallarla',
            ayuda: 'Pone «→» en lugar de «=»',
            cambia: { latex: conLetras(latex) },
          }
        : null;
    },
    ejemplos: [
      [r`f\left(x\right)\coloneq2x`, r`f^{-1}\left(x\right)=`, 'se halla despejando'],
      [r`f\left(x\right)\coloneq2x`, r`f^{\left(-1\right)}\left(x\right)=`, 'se halla despejando'],
    ],
  },
  {
    // «f²(3)»
    lee({ latex, motivo }) {
      // The lookbehind keeps out the last letter of a longer name or of a command such as \sin.
      // The exponent is made of digits alone, so an inverse with its -1 does not match.
      const [todo, f, n, x] = /(?<![a-zA-Z\\])([a-zA-Z])\^(\d|\{\d+\})(\\left\([^()]*\\right\))/.exec(latex) ?? [];
      return todo && motivo?.clase === 'funcion-elevada'
        ? {
            pide: `el exponente de «${f}» va detrás del paréntesis`,
            boton: 'Ponerlo',
            ayuda: `Eleva el valor de ${f}`,
            cambia: { latex: latex.replace(todo, `${f}${x}^${n}`) },
          }
        : null;
    },
    ejemplos: [[r`f\left(x\right)\coloneq2x`, r`f^2\left(3\right)=`, 'va detrás del paréntesis']],
  },
  {
    // «f(f⁻¹(3))»: the inverse's value is the solution of f(x) = 3
    lee({ latex, mensaje, motivo }) {
      // This pattern is not anchored, so it also matches the lone f⁻¹(x) of the row further up. It
      // has no new formula to offer, only advice, so it should stay below that one.
      const [, f, y] = /([a-zA-Z])\^\{(?:-1|\\left\(-1\\right\))\}\\left\(([^()]*)\\right\)/.exec(latex) ?? [];
      if (!f || motivo?.clase !== 'funcion-elevada') return null;
      // A plain number is put into the advice as it is, so f⁻¹(3) gives «f(x) = 3». Anything else,
      // an empty argument included, is shown as y.
      const valor = /^-?[\d{},.]+$/.test(y!) ? textoLlano(y!) : 'y';
      return { explica: `La inversa de «${f}» se halla despejando: escribe ${f}(x) = ${valor}. ${mensaje}` };
    },
    ejemplos: [[r`f\left(x\right)\coloneq2x`, r`1+f^{-1}\left(3\right)=`, 'escribe f(x) = 3']],
  },
  {
    // «C₅²», «V_{5,2}» and «P₅» are names and powers here: the same count has another writing
    lee({ latex, motivo, e }) {
      // It does not matter which name is missing, only that one is. The callback tells `conGrupos`
      // which letters have a value on this sheet, so that it can tell the user's own variables
      // from the signs for counting.
      const otro = sinValor(motivo) === null ? null : conGrupos(latex, (letra) => valorAqui(letra, e) !== undefined);
      return otro === null
        ? null
        : {
            pide: `para contar grupos se escribe ${otro.dicho}`,
            ayuda: 'Lo escribe así en esta fórmula',
            cambia: { latex: otro.latex },
          };
    },
    ejemplos: [
      ['C_5^2=', 'para contar grupos se escribe C(5, 2)'],
      [r`VR_{\left(5,2\right)}=`, 'se escribe VR(5, 2)'],
      ['P_5=', 'se escribe 5!'],
    ],
  },
  {
    // «P(X < 115)», «p(Z ≤ 1,96)»: no formula tells which distribution
    lee({ latex, mensaje, motivo }) {
      // Looks for P or p as a name of its own, then X, Y or Z next to a comparison sign. The final
      // lookahead is there for `\left`, which begins with `\le` and would otherwise be taken for
      // «less than or equal».
      const deVariable = /(?<![a-zA-Z])[Pp]\\left\(.*?[XYZ]\s*(?:[=<>]|\\[lg]eq?(?![a-z]))/.test(latex);
      // If the X has a value on the sheet it is not the missing name, and the formula is not
      // treated as a probability.
      return deVariable && /^[XYZ]$/.test(sinValor(motivo) ?? '')
        ? {
            explica: `Esa probabilidad la calcula el laboratorio de Estadística, en «Probabilidad»: elige ahí la distribución y sus parámetros. ${mensaje}`,
            sola: true,
          }
        : null;
    },
    ejemplos: [[r`P\left(X<115\right)=`, 'laboratorio de Estadística']],
  },
  {
    lee({ latex, motivo }) {
      // The missing name goes along, because an x with a value is a variable and not a
      // multiplication sign. Rewritten, 2x3+4x5 is 2·3 + 4·5 = 26.
      const producto = conAspa(latex, sinValor(motivo));
      return producto === null
        ? null
        : {
            pide: 'para multiplicar se escribe «*»',
            ayuda: 'Cambia «x» por «×» en esta fórmula',
            cambia: { latex: producto },
          };
    },
    ejemplos: [['2x3+4x5=', 'para multiplicar se escribe «*»']],
  },
  {
    lee({ latex, motivo }) {
      const sucesion = nombreDeSucesion(latex, sinValor(motivo));
      return sucesion === null
        ? null
        : {
            pide: `los términos de una sucesión se escriben ${sucesion.sucesion}(${sucesion.indice})`,
            ayuda: 'Escribe los subíndices entre paréntesis en todas las fórmulas que la usan',
            cambia: sucesion,
          };
    },
    ejemplos: [
      [r`a_n\coloneq2n+1`, 'se escriben a(n)'],
      [r`b_{k}\coloneq3^k`, 'se escriben b(k)'],
    ],
  },
  {
    // «a₂₀» below aₙ = aₙ₋₁ + 3
    lee({ e, mensaje, motivo }) {
      const nombre = sinValor(motivo);
      // Only the first character of the name is checked as a function, the a of a_20. If a(n)
      // already exists, there is nothing left to define, and the term needs another writing, which
      // the next row handles.
      return nombre !== null && !esFuncionAqui(nombre[0]!, e) && deRecurrencia(nombre, e)
        ? { explica: `Falta definir la sucesión: pulsa «Definirla» en su fórmula. ${mensaje}`, sola: true }
        : null;
    },
    ejemplos: [],
  },
  {
    // «a₁₀» and Σ aₙ below a(n) := 3n − 1
    lee({ latex, mensaje, e, motivo }) {
      const termino = terminoDeFuncion(latex, sinValor(motivo), e);
      if (!termino) return null;
      const { sucesion: a, indice, cual, latex: otro } = termino;
      // Null here means that the term was recognised but this formula cannot simply be rewritten.
      // The advice then points at the a_n = … of the sheet, which has to become a(n) := ….
      if (otro === null)
        return {
          explica: `Para calcular sus términos, escribe ${a}(${indice}) := … donde dice ${a}_${indice} = …. ${mensaje}`,
        };
      // `cual` is the index as it was written, a number or a letter. Below a(n) := 3n − 1, a_10
      // becomes a(10) = 29, and the sum of a_n from 1 to 10 becomes the sum of a(n), which is 155.
      return {
        pide: `el término ${cual} se escribe ${a}(${cual})`,
        ayuda: 'Escribe los subíndices entre paréntesis en esta fórmula',
        cambia: { latex: otro },
      };
    },
    ejemplos: [
      [r`a\left(n\right)\coloneq3n-1`, 'a_{10}=', 'el término 10 se escribe a(10)'],
      [r`a\left(n\right)\coloneq3n-1`, r`\sum_{n=1}^{10}a_n=`, 'el término n se escribe a(n)'],
      [r`a\left(n\right)\coloneq3n-1`, r`a_n=5+3\left(n-1\right)`, 'a_{10}=', 'escribe a(n) := … donde dice a_n'],
    ],
  },
  {
    // «0,5 M» without an M
    lee({ latex, motivo }) {
      // The name must be M and nothing more, and it must lack a value. On a sheet where M is a
      // molar mass or a moment the row does not apply, and 3M goes on meaning 3 times M.
      const molar = sinValor(motivo) === 'M' ? enMolesPorLitro(latex) : null;
      return molar === null
        ? null
        : {
            pide: 'la concentración se escribe en mol/L',
            ayuda: 'Cambia «M» por «mol/L» en esta fórmula',
            cambia: { latex: molar },
          };
    },
    ejemplos: [['3M=', 'se escribe en mol/L']],
  },
  {
    // «σ = √σ² =» below σ² = 24/6 =
    lee({ e, motivo }, lee) {
      const nombre = sinValor(motivo);
      const dado = nombre === null ? null : deSuCuadrado(e, lee);
      // `deSuCuadrado` is not told which name is missing, so the match is checked here. Otherwise
      // the square of one letter could be offered as the remedy for another. With σ² = 24/6 = 4,
      // the root gives σ = 2.
      if (!dado || dado.nombre !== nombre) return null;
      const { boton, ayuda, latex } = dado.otra;
      return { pide: `«${nombre}» no tiene valor`, boton, ayuda, cambia: { latex } };
    },
    ejemplos: [],
  },
  {
    // «E_c =» below E_c = ½ m v²
    lee({ e, motivo }) {
      const nombre = sinValor(motivo);
      // Looks for a formula on the sheet that states the letter with «=», such as E_c = ½ m v².
      // The result serves both as the text of the button, through `ley`, and as the change itself.
      const dada = nombre === null ? null : porSuLey(nombre, e);
      return (
        dada && {
          pide: `«${nombre}» no tiene valor`,
          boton: `Usar ${dada.ley}`,
          ayuda: 'Con «=» la fórmula de arriba no da valor a la letra: pulsa para dárselo',
          cambia: dada,
        }
      );
    },
    ejemplos: [],
  },
  {
    // «E_p =» below E_p = m·g·h, with its data in the same way
    lee({ e, motivo }) {
      const nombre = sinValor(motivo);
      // Differs from the row above in that the data were written with «=» too, so changing one
      // formula would not be enough. In m = 5 kg, p = m·2 both need a value before p can give 10
      // kg.
      return nombre !== null && esperaSusDatos(nombre, e)
        ? {
            pide: `«${nombre}» no tiene valor`,
            boton: 'Dar valor a los datos',
            ayuda: 'Cambia «=» por «:=» en todas las fórmulas de la hoja que dan un valor',
            cambia: 'todas',
          }
        : null;
    },
    ejemplos: [
      ['m=5kg', r`p=m\cdot2`, 'p=', '«p» no tiene valor'],
      [r`\frac1f=\frac1p+\frac1q`, 'f=10cm', 'p=15cm', 'q=', '«q» no tiene valor'],
      ['PV=nRT', 'P=2atm', 'V=10L', 'T=300K', 'n=', '«n» no tiene valor'],
    ],
  },
];
