// What the film shows can be done in the program, by the names that it shows.
import type { Page } from '@playwright/test';
import { abre, expect, pulsaPapel, segundos, test } from './programa';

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

/** The names of each chapter that it neither shows nor says. */
const faltanEnVideo = (page: Page, nombres: Readonly<Record<number, readonly string[]>>): Promise<string[]> =>
  page.evaluate(async (porCapitulo) => {
    type Beat = { t: string; s: number; d: number };
    interface Video {
      partes: object;
      guion: object[];
      construir(o: object): { escenas: { inicio: number; beats: Beat[] }[] };
      dibujar?(c: CanvasRenderingContext2D, t: number, w: number, h: number): void;
      cerrar(): void;
    }
    const T = (globalThis as never as { TORV: { App: { command(que: string): void }; VideoTutorial?: Video } }).TORV;
    T.App.command('video-tutorial');
    const abierto = (): boolean => !!document.querySelector('.vt-raiz')?.checkVisibility();
    while (!abierto()) await new Promise((sigue) => setTimeout(sigue, 50));
    const V = T.VideoTutorial!;
    V.cerrar();
    // only its texts are looked at: the picture may be as small as can be
    const c = Object.assign(document.createElement('canvas'), { width: 1, height: 1 }).getContext('2d')!;
    let faltan = new Set<string>();
    const lee = (texto: string): void => {
      for (const nombre of faltan) if (texto.includes(nombre)) faltan.delete(nombre);
    };
    c.fillText = lee;
    const nada = (): void => {};
    const { escenas } = V.construir({ partes: V.partes, guion: V.guion, pendiente: nada, borrador: nada });
    return Object.entries(porCapitulo).flatMap(([n, suyos]) => {
      const { inicio, beats } = escenas[Number(n) - 1]!;
      faltan = new Set(suyos);
      for (const { t } of beats) lee(t);
      for (const { s, d } of beats) {
        for (const f of [0.1, 0.25, 0.4, 0.55, 0.7, 0.85, 0.98]) {
          if (faltan.size) V.dibujar!(c, inicio + s + f * d, 1280, 720);
        }
      }
      return [...faltan].map((nombre) => `${n}. ${nombre}`);
    });
  }, nombres);

const literal = (s: string): string => s.replace(/[.*+?^${}()|[\]\\]/g, '\\$&');

const MANDOS = 'button, [role=menuitem], [role=option], a, summary, label';
/** Where a name is looked for: in what lies over the page, the sheet, a tab of the ribbon not open yet, or anywhere. */
const SITIOS = [
  `:is(.torv-menu, .torv-popover, .torv-flotante, [role=dialog]) :is(${MANDOS})`,
  `.torv-region :is(${MANDOS}, [role=tab])`,
  '.torv-rtab:not([aria-selected=true])',
  `.torv-rpan :is(${MANDOS})`,
  MANDOS,
];

/** Presses what is called so, once it is there. */
async function pulsa(page: Page, nombre: string): Promise<void> {
  const es = new RegExp(`^\\s*${literal(nombre)}(?!\\p{Ll})`, 'u');
  // the page itself looks, as the test tool takes ten times as long for each look
  const hallado = await page.waitForFunction(
    ([sitios, fuente]) => {
      const es = new RegExp(fuente, 'u');
      const seVe = (n: Element): boolean => {
        const { width, height } = n.getBoundingClientRect();
        return width > 0 && height > 0 && n.checkVisibility({ visibilityProperty: true });
      };
      const hay = (selector: string, dice: (n: HTMLElement) => string | null, caja = (n: Element) => n): boolean =>
        [...document.querySelectorAll<HTMLElement>(selector)].some((n) => es.test(dice(n) ?? '') && seVe(caja(n)));
      const donde = sitios.findIndex((selector) => hay(selector, (n) => n.textContent));
      if (donde >= 0) return { donde };
      // a button with a picture alone
      if (hay('button, [role=button]', (n) => n.ariaLabel || n.title)) return { donde: 'dibujo' };
      const opcion = hay(
        'select option',
        (n) => n.textContent,
        (n) => n.closest('select')!,
      );
      return opcion && { donde: 'opcion' };
    },
    [SITIOS, es.source] as const,
    { polling: 100, timeout: segundos(45) },
  );
  const { donde } = (await hallado.jsonValue()) as { donde: number | 'dibujo' | 'opcion' };
  if (donde === 'opcion') {
    const una = page.locator('select:visible option').filter({ hasText: es }).first();
    await una.locator('..').selectOption({ label: (await una.textContent())! });
    return;
  }
  const todos =
    donde === 'dibujo' ? page.getByRole('button', { name: es }) : page.locator(SITIOS[donde]!).filter({ hasText: es });
  await todos.filter({ visible: true }).first().click();
}

async function hace(page: Page, paso: string): Promise<void> {
  const [que, resto] = [paso[0]!, paso.slice(1)];
  if (que === '✎') {
    await page.keyboard.type(resto);
    await page.keyboard.press('Enter');
  } else if (que === '⌨') await page.keyboard.press(resto);
  else if (que === '¿')
    await expect(page.getByText(resto).filter({ visible: true }).first()).toBeVisible({ timeout: segundos(30) });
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
    const nombres = suyos.map((n) => [n, PASOS[n]!.filter((p) => !/^[✎⌨¿◎◉+]/.test(p)).map((p) => p.replace('⌖', ''))]);
    expect.soft(await faltanEnVideo(page, Object.fromEntries(nombres)), 'en el video').toEqual([]);
    for (const n of suyos) {
      await otraHoja(page);
      for (const paso of PASOS[n]!) {
        const fallo = await hace(page, paso).then(
          () => '',
          (error: Error) => error.message,
        );
        expect.soft(fallo, `${n}. ${paso}`).toBe('');
        if (!fallo) continue;
        await abre(page, casas.servidor);
        break;
      }
    }
  });
}
