/*
 * Holds the wizard's recipes: each is a form described as data, plus a crea that writes program
 * text out of the answers. The helpers throw when a required answer is empty or a name is not
 * valid, and the order of those calls decides which problem is told first. Conditions and formulas
 * go into the text without being parsed here. The indentation that crea writes is what puts a line
 * inside a block.
 */
import { conPunto } from '../bloques/lee/comillas';
import { leeFirma } from '../bloques/lee/firma';
import type { CampoReceta, Receta, ValoresReceta } from './tipos';
import { casosDe, hace, libre, nombreValido, opcional, parametrosDe, pruebaDe, sangra } from './valores';

/**
 * Used as it stands by decision and casos, while funcion copies it with another example. The
 * answer becomes the trial value of the program's first parameter.
 */
const PRUEBA: CampoReceta = {
  k: 'prueba',
  etiqueta: 'Pruébalo con',
  ejemplo: '7',
  ayuda: 'Un valor para ver ya el resultado; luego lo cambias cuando quieras.',
};

/**
 * The keys of these three fields are the ones ciclo reads back, so they must change together; each
 * recipe supplies just its own example.
 */
const variable = (ejemplo: string): CampoReceta => ({ k: 'var', etiqueta: 'La variable que cuenta', ejemplo });
const desde = (ejemplo: string): CampoReceta => ({ k: 'desde', etiqueta: 'Desde', ejemplo });
const hasta = (ejemplo: string): CampoReceta => ({ k: 'hasta', etiqueta: 'Hasta', ejemplo });

/**
 * Writes the head of a counting loop, such as «para k desde 1 hasta 10», and gives back the
 * checked name so that callers can choose a second variable that differs from it.
 */
function ciclo(v: ValoresReceta, paso = ''): { nombre: string; para: string } {
  const nombre = nombreValido(hace(v, 'var', 'la variable'), 'variable');
  // An empty paso stays '' through the &&, so nothing is appended; 0.25 appends " paso 0.25".
  const conPaso = paso && ` paso ${paso}`;
  return {
    nombre,
    para: `para ${nombre} desde ${hace(v, 'desde', 'desde')} hasta ${hace(v, 'hasta', 'hasta')}${conPaso}`,
  };
}

/** The recipes of the wizard, in the order in which it offers them. */
export const RECETAS: readonly Receta[] = [
  {
    id: 'decision',
    titulo: 'Decidir',
    icono: 'fa-solid fa-code-branch',
    color: 'violeta',
    pregunta: 'Si se cumple algo, da una cosa; si no, otra.',
    campos: [
      { k: 'nombre', etiqueta: 'Cómo se llama', ejemplo: 'resultado' },
      { k: 'dato', etiqueta: 'El dato que mira', ejemplo: 'nota' },
      { k: 'cond', etiqueta: 'La condición', ejemplo: 'nota >= 5', ayuda: 'Compara con <, >, <=, >=, = o !=.' },
      { k: 'si', etiqueta: 'Si se cumple, da', ejemplo: '"Aprobado"', ayuda: 'Los textos van entre comillas.' },
      { k: 'no', etiqueta: 'Si no, da', ejemplo: '"Suspenso"' },
      PRUEBA,
    ],
    // The answer dato becomes the one parameter, so the condition has to use that same name to
    // depend on the value passed in, as nota >= 5 does with nota.
    crea(v) {
      const dato = nombreValido(hace(v, 'dato', 'el dato'), 'dato');
      const nombre = nombreValido(hace(v, 'nombre', 'el nombre'), 'nombre');
      const cond = hace(v, 'cond', 'la condición');
      const si = hace(v, 'si', 'qué dar si se cumple');
      const no = hace(v, 'no', 'qué dar si no');
      const codigo = [`si ${cond}`, `  devolver ${si}`, 'si no', `  devolver ${no}`].join('\n');
      return { nombre, params: [dato], codigo, prueba: pruebaDe(dato, opcional(v, 'prueba')) };
    },
  },
  {
    id: 'casos',
    titulo: 'Elegir entre varios casos',
    icono: 'fa-solid fa-list-check',
    color: 'cobre',
    pregunta: 'Según lo que valga un dato, da un resultado u otro.',
    campos: [
      { k: 'nombre', etiqueta: 'Cómo se llama', ejemplo: 'calificacion' },
      { k: 'dato', etiqueta: 'El dato que mira', ejemplo: 'nota' },
      {
        k: 'casos',
        etiqueta: 'Los casos, uno en cada renglón',
        lineas: true,
        ejemplo: '>= 9 → "Sobresaliente"\n>= 7 → "Notable"\n>= 5 → "Aprobado"',
        ayuda: 'valor → resultado. El valor puede ser 3, varios (1, 2, 3), un rango (1..5) o una condición (> 90).',
      },
      { k: 'otro', etiqueta: 'En otro caso', ejemplo: '"Suspenso"', ayuda: 'Puede quedar vacío.' },
      PRUEBA,
    ],
    // Each case gives two lines under «según»: >= 7 → "Notable" becomes «caso >= 7» and, indented
    // further, «devolver "Notable"». With otro empty, the «en otro caso» part is left out.
    crea(v) {
      const dato = nombreValido(hace(v, 'dato', 'lo que se mira'), 'dato');
      const casos = casosDe(v.casos ?? '').flatMap(([valor, da]) => [`  caso ${valor}`, `    devolver ${da}`]);
      // opcional just trims, unlike hace, so conPunto has to be applied here.
      const otro = conPunto(opcional(v, 'otro'));
      const nombre = nombreValido(hace(v, 'nombre', 'el nombre'), 'nombre');
      const final = otro ? ['  en otro caso', `    devolver ${otro}`] : [];
      const codigo = [`según ${dato}`, ...casos, ...final].join('\n');
      return { nombre, params: [dato], codigo, prueba: pruebaDe(dato, opcional(v, 'prueba')) };
    },
  },
  {
    id: 'contar',
    titulo: 'Repetir contando',
    icono: 'fa-solid fa-rotate-right',
    color: 'cobalto',
    pregunta: 'Hace lo mismo una vez para cada número.',
    campos: [
      variable('k'),
      desde('1'),
      hasta('10'),
      { k: 'paso', etiqueta: 'De cuánto en cuánto', ejemplo: '1', ayuda: 'Para contar hacia atrás, −1.' },
      {
        k: 'cada',
        etiqueta: 'En cada vuelta',
        lineas: true,
        ejemplo: 'cuadrado := k^2\nmostrar "{k} al cuadrado es {cuadrado}"',
        ayuda: 'Un paso en cada renglón. Para guardar un valor se escribe «:=».',
      },
      { k: 'fin', etiqueta: 'Al final, da', ejemplo: 'cuadrado' },
    ],
    crea(v) {
      // The typographic minus is replaced with the plain one, so −1 is written into the loop as
      // -1.
      const paso = conPunto(opcional(v, 'paso')).replace('−', '-');
      // A step of 1 is what the loop does anyway, so it is left out, and an empty answer gives the
      // same line.
      const { para } = ciclo(v, paso === '1' ? '' : paso);
      // sangra puts two spaces before each line and drops blank ones. The user's own deeper
      // indentation is kept, so a nested «para cada» still holds its body.
      const cada = sangra(hace(v, 'cada', 'qué hacer'));
      return {
        nombre: 'cuenta',
        params: [],
        codigo: `${para}\n${cada}\ndevolver ${hace(v, 'fin', 'qué dar al final')}`,
      };
    },
  },
  {
    id: 'suma',
    titulo: 'Sumar términos',
    icono: 'fa-solid fa-plus',
    color: 'cobalto',
    pregunta: 'Suma una fórmula para cada número: 1 + 1/4 + 1/9 + …',
    campos: [
      variable('k'),
      desde('1'),
      hasta('100'),
      { k: 'termino', etiqueta: 'El término que se suma', ejemplo: '1/k^2' },
    ],
    // The total starts at 0 before the loop and is given back after it. The examples yield S := 0,
    // then S := S + 1/k^2 for k from 1 to 100, then devolver S.
    crea(v) {
      const { nombre, para } = ciclo(v);
      // If the user counts with S, the total is called T; sharing the letter would let the loop
      // overwrite the total.
      const S = libre('STU', nombre);
      const termino = hace(v, 'termino', 'el término');
      return { nombre: 'serie', params: [], codigo: `${S} := 0\n${para}\n  ${S} := ${S} + ${termino}\ndevolver ${S}` };
    },
  },
  {
    id: 'producto',
    titulo: 'Multiplicar términos',
    icono: 'fa-solid fa-xmark',
    color: 'cobalto',
    pregunta: 'Multiplica una fórmula para cada número: 1·2·3·…',
    campos: [
      variable('k'),
      desde('1'),
      hasta('5'),
      { k: 'termino', etiqueta: 'El término que se multiplica', ejemplo: 'k' },
    ],
    // The term goes in parentheses so that the whole of it multiplies: k + 1 gives P·(k + 1), not
    // P·k + 1. The start is 1, because from 0 the product would stay 0.
    crea(v) {
      const { nombre, para } = ciclo(v);
      const P = libre('PQR', nombre);
      const termino = hace(v, 'termino', 'el término');
      return {
        nombre: 'producto',
        params: [],
        codigo: `${P} := 1\n${para}\n  ${P} := ${P}·(${termino})\ndevolver ${P}`,
      };
    },
  },
  {
    id: 'tabla',
    titulo: 'Hacer una tabla de valores',
    icono: 'fa-solid fa-table',
    color: 'gris',
    pregunta: 'Calcula una fórmula para varios valores y los muestra.',
    campos: [
      variable('x'),
      desde('0'),
      hasta('2'),
      { k: 'paso', etiqueta: 'De cuánto en cuánto', ejemplo: '0.25' },
      { k: 'formula', etiqueta: 'La fórmula', ejemplo: 'x^2' },
    ],
    // Unlike in contar, the step is required here. The program shows every pair but gives back the
    // last y: with x from 0 to 2 and x^2, that is 4.
    crea(v) {
      const { nombre: x, para } = ciclo(v, hace(v, 'paso', 'el paso').replace('−', '-'));
      const y = libre('yzw', x);
      const formula = hace(v, 'formula', 'la fórmula');
      // The braces left after the template is filled belong to the program's text: for x and y it
      // reads "x = {x}   y = {y}", and the values are put in when mostrar runs.
      const muestra = `"${x} = {${x}}   ${y} = {${y}}"`;
      return {
        nombre: 'tabla',
        params: [],
        codigo: `${para}\n  ${y} := ${formula}\n  mostrar ${muestra}\ndevolver ${y}`,
      };
    },
  },
  {
    id: 'funcion',
    titulo: 'Una función con su fórmula',
    icono: 'fa-solid fa-cube',
    color: 'funcion',
    pregunta: 'Da nombre a una fórmula para usarla en toda la hoja.',
    campos: [
      { k: 'nombre', etiqueta: 'Cómo se llama', ejemplo: 'area' },
      {
        k: 'params',
        etiqueta: 'Lo que necesita',
        ejemplo: 'base, altura',
        ayuda: 'Separado por comas. Con n = 2 tiene un valor por defecto.',
      },
      { k: 'formula', etiqueta: 'La fórmula', ejemplo: 'base*altura/2' },
      { ...PRUEBA, ejemplo: '6' },
    ],
    // A parameter may carry a default, as n = 2 does, but the trial value needs the bare name as
    // its key, which is why the signature is read again. With no parameters primero is undefined
    // and prueba stays empty; funcion: true is then what still marks the program as a function.
    crea(v) {
      const params = parametrosDe(v.params ?? '');
      const nombre = nombreValido(hace(v, 'nombre', 'el nombre'), 'nombre');
      const codigo = `devolver ${hace(v, 'formula', 'la fórmula')}`;
      const [primero] = leeFirma(params).nombres;
      return { nombre, params, codigo, funcion: true, prueba: primero ? pruebaDe(primero, opcional(v, 'prueba')) : {} };
    },
  },
];
