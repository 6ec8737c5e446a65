import type { Modulos } from '../src/torv';
import { expect, pulsaPapel, segundos, test } from './programa';

declare const TORV: Modulos;

// Random lines with decimals, typed as people mix them, against the same sums done here. Whoever changes how formulas are
// typed or read lets it try others, each seed its own: SEED=7 N=2000 npx playwright test cuentas
const CUANTAS = Number(process.env.N ?? 150);
/** A sheet holds so many. */
const TANDA = 25;

let semilla = Number(process.env.SEED ?? 1);
const azar = (): number => (semilla = (semilla * 48271) % 2147483647) / 2147483647;
const uno = <T>(de: readonly T[]): T => de[Math.floor(azar() * de.length)]!;

/** What is typed, with a point in its decimals and «§» between the values of a function, and what it comes to. */
type Cuenta = readonly [teclas: string, vale: number];

/** They stand above the lines. */
const LETRAS: readonly Cuenta[] = [
  ['a', 2.5],
  ['b', 4],
  ['r', 1.2],
  ['k', 7],
];

const FUNCIONES: readonly [string, (x: number) => number][] = [
  ['sqrt', Math.sqrt],
  ['ln', Math.log],
  ['exp', Math.exp],
  ['cos', Math.cos],
  ['sen', Math.sin],
  ['abs', Math.abs],
];

const total = (xs: readonly number[]): number => xs.reduce((s, x) => s + x, 0);
const DE_VARIOS: readonly [string, (xs: readonly number[]) => number][] = [
  ['max', (xs) => Math.max(...xs)],
  ['min', (xs) => Math.min(...xs)],
  ['suma', total],
  ['media', (xs) => total(xs) / xs.length],
];

const MEDIDAS: readonly (readonly Cuenta[])[] = [
  [
    ['m', 1],
    ['km', 1000],
    ['cm', 0.01],
  ],
  [
    ['s', 1],
    ['min', 60],
    ['h', 3600],
  ],
  [
    ['kg', 1],
    ['mg', 1e-6],
  ],
];

/** Whole numbers, tenths and hundredths. */
function numero(): Cuenta {
  const cifras = uno([0, 1, 1, 2]);
  const teclas = (0.5 + azar() * (cifras === 2 ? 3 : 12)).toFixed(cifras);
  return [teclas, Number(teclas)];
}

/** The blank around the signs of a line. */
let aire = '';

const entre = ([teclas, vale]: Cuenta): Cuenta => [`(${teclas})`, vale];

function deUno(hondura: number): Cuenta {
  const [nombre, f] = uno(FUNCIONES);
  const [teclas, x] = suma(hondura - 1);
  return [`${nombre}(${teclas})`, f(x)];
}

function deVarios(hondura: number): Cuenta {
  const [nombre, f] = uno(DE_VARIOS);
  const valores = Array.from({ length: uno([2, 2, 3]) }, () => suma(hondura - 1));
  return [`${nombre}(${valores.map(([t]) => t).join('§')})`, f(valores.map(([, x]) => x))];
}

const enParentesis = (hondura: number): Cuenta => entre(suma(hondura - 1));
const letra = (): Cuenta => uno(LETRAS);

function potencia(hondura: number): Cuenta {
  const clases = hondura > 0 ? [numero, letra, enParentesis, enParentesis, deUno, deVarios] : [numero, numero, letra];
  const [teclas, x] = uno(clases)(hondura);
  if (azar() > 0.2) return [teclas, x];
  const [alto, n] = uno<Cuenta>([
    ['2', 2],
    ['3', 3],
    ['0.5', 0.5],
    ['(1/2)', 1 / 2],
    ['(-1)', -1],
  ]);
  return [`${teclas}^${alto}`, x ** n];
}

/** «2,5a», «1,2(3 + a)»: beside a number the sign may be missing. */
function factor(hondura: number): Cuenta {
  if (azar() > 0.2) return potencia(hondura);
  const [n, x] = numero();
  const [teclas, y] = hondura > 0 ? uno([letra, enParentesis, deUno])(hondura) : letra();
  return [`${n}${teclas}`, x * y];
}

function producto(hondura: number): Cuenta {
  let [teclas, x] = factor(hondura);
  for (let i = Math.floor(azar() * 2.6); i > 0; i--) {
    // what is glued to a number goes below the stroke with it
    const divide = azar() < 0.3;
    const [otro, y] = (divide ? potencia : factor)(hondura);
    teclas += aire + (divide ? '/' : uno(['*', '·'])) + aire + otro;
    x = divide ? x / y : x * y;
  }
  return [teclas, x];
}

function suma(hondura: number): Cuenta {
  let [teclas, x] = producto(hondura);
  for (let i = Math.floor(azar() * 2.4); i > 0; i--) {
    const signo = uno([1, 1, -1]);
    const [otro, y] = producto(hondura);
    teclas += aire + (signo > 0 ? '+' : '-') + aire + otro;
    x += signo * y;
  }
  return [teclas, x];
}

function medida(de = uno(MEDIDAS)): Cuenta {
  const [n, x] = numero();
  const [unidad, vale] = uno(de);
  return [`${n} ${unidad}`, x * vale];
}

function conMedidas(): Cuenta {
  const de = uno(MEDIDAS);
  const [[t, x], [u, y], [v, z]] = [medida(de), medida(de), medida()];
  return uno<Cuenta>([
    [`${t}${aire}+${aire}${u}`, x + y],
    [`${t}${aire}*${aire}${v}`, x * z],
    [`${t}${aire}/${aire}${v}`, x / z],
    [`(${t}${aire}-${aire}${u})${aire}/${aire}${v}`, (x - y) / z],
  ]);
}

function conTantos(): Cuenta {
  const [[p, tanto], [n, x], veces] = [numero(), numero(), uno([2, 6, 12])];
  return uno<Cuenta>([
    [`${p} % de ${n}`, (tanto / 100) * x],
    [`${n}${aire}*${aire}(1${aire}-${aire}${p} %)`, x * (1 - tanto / 100)],
    [`${n}${aire}*${aire}(1${aire}+${aire}${p}/100)^${veces}`, x * (1 + tanto / 100) ** veces],
    [`${n}${aire}*${aire}10^-${veces}${aire}*${aire}${p}`, x * 10 ** -veces * tanto],
  ]);
}

/** A line as somebody types it who writes decimals with a comma, or with a point. */
function linea(): Cuenta {
  for (;;) {
    aire = uno(['', '', ' ']);
    const [teclas, vale] = uno([suma, suma, suma, suma, conMedidas, conTantos])(2);
    const conComa = azar() < 0.7;
    const escrita = (conComa ? teclas.replaceAll('.', ',') : teclas).replaceAll('§', conComa ? uno([';', '; ']) : ',');
    if (escrita.length > 6 && escrita.length < 45 && Math.abs(vale) < 1e12) return [`${escrita}${aire}=`, vale];
  }
}

/** What the lines came to from top to bottom, in SI, each with what is drawn; nothing while one is still calculated. */
function respuestas(): { si: number | undefined; latex: string }[] | null {
  const escritas = [...TORV.App!.doc!.regions.values()]
    .map((r) => r as typeof r & { latex: string; parseError?: string; lastResult?: { value?: { si?: number } } })
    .filter((r) => r.x < 400 && r.latex);
  if (escritas.some((r) => r.aunCalcula || !(r.lastResult || r.parseError))) return null;
  return escritas.sort((a, b) => a.y - b.y).map(({ latex, lastResult }) => ({ latex, si: lastResult?.value?.si }));
}

test('lines with decimals come to what they say', async ({ hoja: page }) => {
  test.setTimeout(segundos(60 + CUANTAS * 2));
  for (let hechas = 0; hechas < CUANTAS; hechas += TANDA) {
    const lineas = Array.from({ length: TANDA }, linea);
    const regions = LETRAS.map(([l, v], i) => ({
      id: l,
      type: 'math',
      x: 400 + 90 * i,
      y: 10,
      latex: `${l}\\coloneq${v}`,
    }));
    await page.evaluate(
      (r) => TORV.App!.cambiaHoja({ formato: 'torv-1', title: 'Cuentas', meta: {}, regions: r }),
      regions,
    );
    await pulsaPapel(page, 120, 60);
    for (const [teclas] of lineas) {
      await page.keyboard.type(teclas);
      await page.keyboard.press('Enter');
    }
    const malas = async (): Promise<string[]> => {
      const dadas = (await page.evaluate(respuestas)) ?? [];
      return lineas.flatMap(([teclas, vale], i) => {
        const { si = Number.NaN, latex } = dadas[i] ?? {};
        const bien = Math.abs(si - vale) <= 1e-6 * Math.abs(vale) + 1e-12;
        return bien ? [] : [`${teclas} ${vale}, not ${si}: ${latex}`];
      });
    };
    await expect.poll(malas).toEqual([]);
  }
});
