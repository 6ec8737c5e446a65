import type { Page } from 'playwright';
import type { PestanaLab, ResultadoLab } from '../src/regions/lab';
import type { TORV as Modulos } from '../src/torv';
import { abre as abrePrograma, type MedidaDePagina, type Tiempo } from './medida';

declare const TORV: typeof Modulos;

/** A frame of an ordinary screen, with what its clock wanders. */
const FOTOGRAMA = 18;

/** A laboratory with a point that moves 30 typeset results: ten values and twenty steps. False where there is none yet. */
const abre = (page: Page): Promise<boolean> =>
  page.evaluate(async () => {
    const [uno] = TORV.Document!.laboratorios();
    if (!uno) return false;
    await TORV.Document!.asegura(uno.type);
    const Base = TORV.LabRegion!;
    class Medido extends Base {
      static override readonly META = {
        id: 'medido',
        titulo: 'Medido',
        desc: '',
        icono: '',
        pestanas: [
          {
            id: 'a',
            nombre: 'A',
            dibujo: 'plano',
            campos: [
              { k: 'x', def: 1 },
              { k: 'y', def: 1 },
            ],
          },
        ] as PestanaLab[],
      };
      calcula(): ResultadoLab {
        const [x, y] = [this.numero('x'), this.numero('y')];
        const tex = (i: number): string =>
          `F_{${i}} = \\frac{1}{4\\pi\\varepsilon_0}\\frac{${Base.cifTex(x * i, 5)}\\cdot ${Base.cifTex(y + i, 5)}}{\\sqrt{${Base.cifTex(x)}^2 + ${Base.cifTex(y)}^2}}`;
        return {
          resultados: Array.from({ length: 10 }, (_, i) => ({ rot: `Valor ${i}`, tex: tex(i + 1) })),
          pasos: Array.from({ length: 20 }, (_, i) => ({ tex: tex(i + 11), txt: `Paso ${i}` })),
          objetos: [{ id: 'p', tipo: 'puntos', pts: [[x, y]], drag: true, radio: 8 }],
        };
      }
      override alArrastrar(_: string, __: number, x: number, y = 0): void {
        this.pon('x', Base.cifCampo(x, 4));
        this.pon('y', Base.cifCampo(y, 4));
      }
    }
    Base.registra(Medido);
    const regions = [{ type: 'lab-medido', id: 'medido', x: 20, y: 20 }];
    TORV.App!.cambiaHoja({ formato: 'torv-1', title: 'Medida', meta: {}, regions });
    return true;
  });

/** The times between frames while the point goes round, sorted. */
const arrastra = (page: Page): Promise<number[]> =>
  page.evaluate(async () => {
    const lienzo = document.querySelector<HTMLCanvasElement>('.torv-lab-medido .ggl canvas')!;
    const caja = lienzo.getBoundingClientRect();
    const en = (x: number, y: number): object => ({
      clientX: caja.left + (caja.width * (x + 6)) / 12,
      clientY: caja.top + caja.height / 2 - (y * caja.width) / 12,
      pointerId: 1,
      pointerType: 'mouse',
      button: 0,
      buttons: 1,
      bubbles: true,
      isPrimary: true,
    });
    const di = (tipo: string, x: number, y: number): boolean => lienzo.dispatchEvent(new PointerEvent(tipo, en(x, y)));
    di('pointermove', 1, 1);
    di('pointerdown', 1, 1);
    const tiempos: number[] = [];
    let antes = await new Promise<number>(requestAnimationFrame);
    for (let i = 0; i < 240; i++) {
      di('pointermove', 2 + Math.cos(i / 15), 1 + Math.sin(i / 15));
      const ahora = await new Promise<number>(requestAnimationFrame);
      tiempos.push(ahora - antes);
      antes = ahora;
    }
    di('pointerup', 2, 1);
    return tiempos.sort((a, b) => a - b);
  });

const laboratorio: MedidaDePagina = async (page, { servidor }) => {
  await page.setViewportSize({ width: 1440, height: 900 });
  await abrePrograma(page, servidor);
  if (!(await abre(page))) return [];
  await page.locator('.torv-lab-medido .ggl canvas').waitFor();
  await page.waitForTimeout(1000);
  const tiempos = await arrastra(page);
  const en = (parte: number): number => tiempos[Math.floor(tiempos.length * parte)]!;
  const que = 'un fotograma al arrastrar un punto con 30 resultados en fórmulas';
  const medidas: Tiempo[] = [
    { nombre: que, ms: en(0.5), limite: FOTOGRAMA },
    { nombre: `${que} (uno de cada veinte tarda más)`, ms: en(0.95) },
  ];
  return medidas;
};

export default laboratorio;
