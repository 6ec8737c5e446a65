// What the film shows can be done in the program, by the names that it shows.
import type { Page } from '@playwright/test';
import { abre, expect, pulsaPapel, test } from './programa';

/**
 * A step: a name to press, `✎` and what is typed, `⌨` and a key, `¿` and what has to be read then, `⌖` and what is pressed
 * on the sheet, `◎` and a place of the drawing that is pressed, `◉` one that is pressed twice, `+` and how one gets there.
 * Every other name stands in the chapter, drawn or said.
 */
const PASOS: Readonly<Record<number, readonly string[]>> = {
  1: ['✎v := 72 km/h', '✎d := v*2 s', '¿40 m'],
  2: ['+Ayuda', '+Preparar para clase sin conexión', '¿Python'],
  3: ['Diseño', 'Matemáticas', 'Inicio', '✎r := 3 cm', '✎pi*r^2 =', '¿28,2743', '¿autoguardado'],
  4: ['✎m := 5 kg', '✎a := 9.8 m/s^2', '✎F := m*a', '¿49 N'],
  5: ['✎m := 10 kg', '✎a := 9.8 m/s^2', '✎F := m*a', '¿98 N', '✎W := F*30 cm', '¿29,4 J'],
  6: ['✎72 km/h = m/s', '¿20 m/s', '✎3 m + 5 s =', '¿No se puede sumar', 'Unidades', 'Buscar unidad'],
  7: ['✎h =', '¿6,62607', 'Constantes', 'Buscar constante'],
  8: ['✎f(x) := x^2 - 3x + 2', '+Inicio', 'Gráfica', '✎f(x)'],
  9: ['+Inicio', 'Deslizador', 'Controles'],
  10: ['Matemáticas', 'Resolver', '✎x^2 - 5x + 6 = 0', '⌖Resolver', '¿2 soluciones', 'Ver los pasos', '¿Discriminante'],
  11: ['✎factor(x^2 - 5x + 6) ->', '✎integral(x^2, x) ->', '¿Pasos'],
  12: ['Matemáticas', 'Resolver', 'Operaciones', 'Ecuaciones y sistemas', 'Despejar paso a paso', 'Calcular', '¿Pasos'],
  13: ['Matemáticas', 'A trozos', 'Añadir tramo', 'Laplace'],
  14: ['Matemáticas', 'Matriz editable', '✎5', '¿celdas vacías'],
  15: ['+Inicio', 'Tabla', '¿Desde', 'Hoja de cálculo', 'gráfico'],
  16: ['+Inicio', 'Gráfica 3D', '¿Ajustes'],
  17: ['+Inicio', 'Código', 'Ejecutar', 'Programa', '¿función'],
  18: ['⌨Control+k', '✎grafica', '¿Editar'],
  19: ['Laboratorios', 'Cálculo', 'Newton', '¿iteraciones'],
  20: ['+Laboratorios', 'Aritmética', 'MCD y MCM', 'Fracciones'],
  21: ['+Laboratorios', 'Triángulos', 'Puntos notables'],
  22: ['+Laboratorios', 'Cálculo', 'Taylor', 'Análisis', '¿secante hasta x ='],
  23: ['+Laboratorios', 'Sólidos de revolución', 'Discos'],
  24: ['+Laboratorios', 'Ecuaciones diferenciales', 'Sistemas'],
  25: ['+Laboratorios', 'Gauss-Jordan', 'Hazlo tú', '¿operación'],
  26: ['+Laboratorios', 'Estadística'],
  27: ['+Laboratorios', 'Regresión', 'Correlación'],
  28: ['+Laboratorios', 'Incertidumbre', 'Propagación'],
  29: ['+Laboratorios', 'Mecánica y ondas', 'Tiro parabólico'],
  30: ['+Laboratorios', 'Mecánica y ondas', 'Masa-resorte'],
  31: ['+Laboratorios', 'Mecánica y ondas', 'Péndulos', 'Doppler'],
  32: ['+Laboratorios', 'Óptica', 'Lentes', 'Prisma'],
  33: ['+Laboratorios', 'Electricidad y magnetismo', 'Potencial y equipotenciales'],
  34: ['+Laboratorios', 'Circuitos', 'Filtros', 'Colores'],
  35: ['+Laboratorios', 'Sistema solar', 'Kepler', 'Tu peso'],
  36: ['+Inicio', 'Texto', '✎La fuerza', 'Valor vivo'],
  37: ['+Inicio', 'Dibujo', 'Lápiz', 'Borrador', 'Instrumentos', 'Transportador'],
  38: ['+Inicio', 'GeoGebra', '¿Calculadora gráfica', 'Web', '¿PhET'],
  39: ['✎m := 5 kg', '+Ver', '+Modo clase', 'Salir'],
  40: ['✎m := 5 kg', 'Exportar', '¿Taller para repartir', '¿PDF fiel'],
  41: ['Diseño', 'Diseño', 'Oficio'],
  42: ["✎y'' - 3y' + 2y = e^(3x), y(0) = 1, y'(0) = 0", 'Pasos (9)', '¿¿Cumple la ecuación?'],
  43: ['✎f(x) := x^3 - 3x', '✎deriv(f(x), x, 2) =', '¿9'],
  44: ['✎2e-2 =', '¿0,02'],
  45: ['Ayuda', 'Ejemplos', 'Ejemplos comentados: cálculo', '¿factorizar y simplificar'],
  46: ['Ayuda', 'Preparar para clase sin conexión', '¿Descargar y comprobar'],
  47: ['+Inicio', '+Circuito', 'Resistencia', 'Cable'],
  48: ['+Inicio', '+Circuito', '+Resistencia', '◎0.6 0.4', '⌨Escape', '◉0.6 0.4', 'Hacer deslizador', '+Crear'],
  49: ['+Inicio', '+Circuito', '+CA', '¿ω'],
  50: ['+Inicio', '+Circuito', 'Resolver', '¿El circuito resuelto'],
  51: ['+Inicio', '+Circuito', 'Ecuaciones', '¿Nodos'],
  52: ['✎Z := 10000i Ω', '¿90°', '✎B := [2+3i,4+6i;1,2.000000001]', '✎det(B) =', '¿56,3099'],
  53: ['+Inicio', '+Vectores', '+En el plano', 'Vector', '✎|v_1| =', 'De la hoja'],
  54: ['+Inicio', '+Vectores', '+En el plano', 'Vector', '◉0.578 0.294', '¿Polares', '¿Rumbo'],
  55: ['+Inicio', '+Vectores', '+En el plano', 'Vector', 'Vector', '¿Tabla de vectores'],
  56: ['+Inicio', '+Vectores', '+En el plano', '3D', 'Eje z', 'Plano'],
  57: ['+Inicio', '+Vectores', '+En el plano', 'Física', 'Semáforo colgado de dos cables', '¿Tabla de vectores'],
  58: ['+Inicio', 'Cuadro', 'Ejemplo'],
  59: ['Diseño', 'Encabezado', 'Escribir en el encabezado', '✎Guía 7'],
  60: ['+Inicio', 'Texto', '✎a + b = g', 'Letra', '✎symbol'],
  61: ['✎m := 5 kg', 'Exportar', 'Taller para repartir'],
  62: ['+Inicio', '+Circuito', 'TikZ'],
  63: ['Ayuda', 'Manual', '✎unidades', '¿Unidades'],
};

/** Everything that can be read in each chapter, and what is said of it. */
const leePelicula = (page: Page, cuales: readonly number[]): Promise<Record<string, string[]>> =>
  page.evaluate(async (suyos) => {
    type Beat = { t: string; s: number; d: number };
    interface Video {
      partes: object;
      guion: object[];
      construir(o: object): { escenas: { inicio: number; beats: Beat[] }[] };
      dibujar?(c: CanvasRenderingContext2D, t: number, w: number, h: number): void;
    }
    const T = (globalThis as never as { TORV: { App: { command(que: string): void }; VideoTutorial?: Video } }).TORV;
    T.App.command('video-tutorial');
    while (!T.VideoTutorial?.dibujar) await new Promise((sigue) => setTimeout(sigue, 100));
    const V = T.VideoTutorial;
    const c = Object.assign(document.createElement('canvas'), { width: 1280, height: 720 }).getContext('2d')!;
    let vistos = new Set<string>();
    const pinta = c.fillText.bind(c);
    c.fillText = (s, x, y) => {
      vistos.add(s);
      pinta(s, x, y);
    };
    const nada = (): void => {};
    const { escenas } = V.construir({ partes: V.partes, guion: V.guion, pendiente: nada, borrador: nada });
    return Object.fromEntries(
      suyos.map((n) => {
        const { inicio, beats } = escenas[n - 1]!;
        vistos = new Set(beats.map(({ t }) => t));
        for (const { s, d } of beats) {
          for (const f of [0.1, 0.25, 0.4, 0.55, 0.7, 0.85, 0.98]) V.dibujar!(c, inicio + s + f * d, 1280, 720);
        }
        return [n, [...vistos]];
      }),
    );
  }, cuales);

const literal = (s: string): string => s.replace(/[.*+?^${}()|[\]\\]/g, '\\$&');

/** Presses what is called so: in what lies over the page, a tab of the ribbon that is not open yet, or anywhere. */
async function pulsa(page: Page, nombre: string): Promise<void> {
  const es = new RegExp(`^\\s*${literal(nombre)}(?!\\p{Ll})`, 'u');
  const mandos = 'button, [role=menuitem], [role=option], a, summary, label';
  const encima = page.locator('.torv-menu, .torv-popover, .torv-flotante, [role=dialog]').locator(mandos);
  const region = page.locator('.torv-region').locator(`${mandos}, [role=tab]`);
  const pestana = page.locator('.torv-rtab:not([aria-selected=true])');
  const cinta = page.locator('.torv-rpan').locator(mandos);
  const sitios = [encima, region, pestana, cinta, page.locator(mandos)].map((todos) =>
    todos.filter({ hasText: es }).filter({ visible: true }),
  );
  // a button with a picture alone
  sitios.push(page.getByRole('button', { name: es }).filter({ visible: true }));
  const opcion = page.locator('select:visible option').filter({ hasText: es });
  const hay = async (): Promise<number> => {
    for (const [i, todos] of [...sitios, opcion].entries()) if (await todos.count()) return i;
    return -1;
  };
  await expect.poll(hay, { message: nombre, timeout: 45_000 }).not.toBe(-1);
  const donde = await hay();
  if (donde < sitios.length) return sitios[donde]!.first().click();
  const una = opcion.first();
  await una.locator('..').selectOption({ label: (await una.textContent())! });
}

async function hace(page: Page, paso: string): Promise<void> {
  const [que, resto] = [paso[0]!, paso.slice(1)];
  if (que === '✎') {
    await page.keyboard.type(resto);
    await page.keyboard.press('Enter');
  } else if (que === '⌨') await page.keyboard.press(resto);
  else if (que === '¿')
    await expect(page.getByText(resto).filter({ visible: true }).first()).toBeVisible({ timeout: 30_000 });
  else if (que === '⌖') await page.locator('#torv-paper').getByRole('button', { name: resto }).first().click();
  else if ('◎◉'.includes(que)) {
    const [x, y] = resto.split(' ').map(Number) as [number, number];
    const caja = await page
      .locator('.torv-region')
      .locator('canvas, svg')
      .evaluateAll((todos) =>
        todos
          .map((uno) => uno.getBoundingClientRect().toJSON() as DOMRect)
          .reduce((una, otra) => (otra.width * otra.height > una.width * una.height ? otra : una)),
      );
    await page.mouse.click(caja.x + x * caja.width, caja.y + y * caja.height, { clickCount: que === '◉' ? 2 : 1 });
  } else await pulsa(page, paso.replace(/^\+/, ''));
}

/** A sheet of its own for the next chapter, on the same page: the program and its engines are there. */
async function otraHoja(page: Page): Promise<void> {
  await page.evaluate(() => {
    type Cosa = Record<string, (que?: unknown) => unknown>;
    const { App, ModoClase } = (globalThis as never as { TORV: Record<string, Cosa> }).TORV;
    if (ModoClase?.encendido?.()) ModoClase.salir!();
    if (App!.modalOpen!()) App!._cierraModal!(null);
    App!.cambiaHoja!({ formato: 'torv-1', title: 'Hoja de trabajo', meta: {}, regions: [] });
  });
  await page.keyboard.press('Escape');
  await page.getByRole('tab', { name: 'Inicio', exact: true }).click();
  await pulsaPapel(page, 120, 60);
}

const GRUPOS = 4;
for (let g = 0; g < GRUPOS; g++) {
  test(`chapters can be followed in the program by the names that they show, ${g + 1} of ${GRUPOS}`, async ({
    page,
    casas,
  }) => {
    const suyos = Object.keys(PASOS)
      .map(Number)
      .filter((_, i) => i % GRUPOS === g);
    await abre(page, casas.servidor);
    const dice = await leePelicula(page, suyos);
    await abre(page, casas.servidor);
    for (const n of suyos) {
      await otraHoja(page);
      for (const paso of PASOS[n]!) {
        const donde = `${n}. ${paso}`;
        const nombre = /^[✎⌨¿◎◉+]/.test(paso) ? '' : paso.replace('⌖', '');
        expect
          .soft(
            dice[n]!.some((t) => t.includes(nombre)),
            `${donde}: en el video`,
          )
          .toBe(true);
        const fallo = await hace(page, paso).then(
          () => '',
          (error: Error) => error.message,
        );
        expect.soft(fallo, donde).toBe('');
        if (!fallo) continue;
        await abre(page, casas.servidor);
        break;
      }
    }
  });
}
