import type { CapaInstrumentos, Figura } from '../../../core/ajenos';
import type { OpcionMenu } from '../../../core/documento/tipos';
import { repliega } from '../../../kits/dom';
import { HERRAMIENTAS, INSTRUMENTOS } from '../../../math/dibujo/trazos/utiles';
import { TORV } from '../../../torv';
import type { CintaPropia } from '../tipos';
import { menuBajo } from './comun';

function herramienta(cinta: CintaPropia, capa: CapaInstrumentos, fila: (typeof HERRAMIENTAS)[number]): OpcionMenu {
  const [modo, label, icon, pista] = fila;
  const enUso = capa.modo === modo;
  const hint = modo === 'puntero' && capa.hayAlguno() ? 'mueve, gira y traza junto al borde' : pista;
  return {
    label,
    icon: enUso ? 'fa-solid fa-check' : icon,
    hint: enUso ? 'en uso' : hint,
    run: () => {
      if (modo === 'puntero') cinta.modoPuntero();
      // Chosen again, the tool is put down.
      else capa.setModo(enUso ? 'puntero' : modo);
      cinta.sync();
    },
  };
}

/** Takes drawing instruments and pencils out, and puts them away. */
export function instrumentos(cinta: CintaPropia, boton: HTMLElement): void {
  const capa = TORV.Instrumentos?.para(cinta.app);
  if (!capa) {
    cinta.app.toast('Los instrumentos no están cargados.', { tipo: 'warn' });
    return;
  }
  const y = (fn: () => void) => (): void => {
    fn();
    cinta.sync();
  };
  const cuantos = capa.abiertos().length;
  menuBajo(cinta, boton, [
    ...INSTRUMENTOS.map(([clave, label, icon]): OpcionMenu => {
      const fuera = capa.hay(clave);
      return {
        label,
        icon: fuera ? 'fa-solid fa-check' : icon,
        hint: fuera ? 'sobre la hoja' : undefined,
        run: y(() => capa.alterna(clave)),
      };
    }),
    { sep: true },
    ...HERRAMIENTAS.map((fila) => herramienta(cinta, capa, fila)),
    ...(cuantos > 0
      ? [
          {
            label: 'Guardar todos los instrumentos',
            icon: 'fa-solid fa-xmark',
            hint: `${cuantos} sobre la hoja`,
            run: y(() => capa.cierraTodo()),
          },
        ]
      : []),
  ]);
}

const ICONO_FIGURA: Record<string, string> = {
  poligono: 'fa-solid fa-draw-polygon',
  estrella: 'fa-solid fa-star',
  redondeado: 'fa-regular fa-square',
  corazon: 'fa-solid fa-heart',
  nube: 'fa-solid fa-cloud',
  rayo: 'fa-solid fa-bolt',
  luna: 'fa-solid fa-moon',
  gota: 'fa-solid fa-droplet',
  globo: 'fa-solid fa-comment',
  cruz: 'fa-solid fa-plus',
  visto: 'fa-solid fa-check',
  equis: 'fa-solid fa-xmark',
  flechacurva: 'fa-solid fa-rotate-right',
  engranaje: 'fa-solid fa-gear',
  flecha: 'fa-solid fa-arrow-right',
};

function deFigura(cinta: CintaPropia, capa: CapaInstrumentos, f: Figura): OpcionMenu {
  const cambia = f.param ? `; ↑ ↓ cambian los ${f.param} sin soltar` : '';
  return {
    label: f.nombre,
    icon: ICONO_FIGURA[f.id] ?? 'fa-solid fa-shapes',
    hint: f.param && `↑↓ ${f.param}`,
    run: () => {
      capa.setFigura(f.id);
      cinta.app.toast(`${f.nombre}: arrastra sobre la hoja. Con Mayús sale regular${cambia}.`, {
        tipo: 'info',
        ms: 3000,
      });
      cinta.sync();
    },
  };
}

function piezas(cinta: CintaPropia, capa: CapaInstrumentos): OpcionMenu[] {
  const sub = TORV.FigurasFisica?.PIEZAS.map(
    (p): OpcionMenu => ({
      label: p.nombre,
      icon: 'fa-solid fa-atom',
      hint: p.grupo,
      run: () => {
        if (!capa.ponePieza(p.id)) return;
        const texto = `${p.nombre}: arrástrala para moverla; las asas la escalan y la giran.`;
        cinta.app.toast(texto, { tipo: 'info', ms: 2600 });
      },
    }),
  );
  return sub?.length ? [{ label: 'Física', icon: 'fa-solid fa-atom', hint: 'resorte, plano, circuitos…', sub }] : [];
}

const etiqueta = (cinta: CintaPropia, capa: CapaInstrumentos): OpcionMenu => ({
  label: 'Texto (etiqueta)',
  icon: 'fa-solid fa-font',
  hint: 'F, θ = 30°, α β ω…',
  run: () => {
    capa.setModo('texto');
    cinta.app.toast(
      'Texto: pulsa donde va la etiqueta y escríbela. El botón αΩ trae las letras griegas y los símbolos; Enter la pone.',
      { tipo: 'info', ms: 3600 },
    );
    cinta.sync();
  },
});

/** Figures, physics pieces, labels and emojis to draw on the sheet. */
export function figuras(cinta: CintaPropia, boton: HTMLElement): void {
  if (repliega(boton)) return;
  const capa = TORV.Instrumentos?.para(cinta.app);
  if (!capa) {
    cinta.app.toast('Las figuras necesitan la hoja y los instrumentos cargados.', { tipo: 'warn' });
    return;
  }
  const { Figuras, DibujoRegion } = TORV;
  const primeras = ['poligono', 'estrella', 'flecha'].map((id) => Figuras?.figura(id));
  const declase = Figuras?.FIGURAS.filter((f) => f.grupo === 'Formas para clase' && !primeras.includes(f)) ?? [];
  const formas = [...primeras, ...declase].filter((f) => !!f);
  const panel = cinta.app.palettes;
  menuBajo(cinta, boton, [
    ...(DibujoRegion
      ? [
          {
            label: 'Emojis…',
            icon: 'fa-regular fa-face-smile',
            hint: 'átomo, imán, Tierra…',
            run: () => DibujoRegion.abreSelectorEmojis(boton),
          },
        ]
      : []),
    ...piezas(cinta, capa),
    etiqueta(cinta, capa),
    { sep: true },
    ...formas.map((f) => deFigura(cinta, capa, f)),
    ...(panel
      ? [
          { sep: true as const },
          {
            label: 'Todas las figuras y sólidos…',
            icon: 'fa-solid fa-ruler-combined',
            hint: 'panel Instrumentos',
            run: () => void panel.mostrar('instrumentos'),
          },
        ]
      : []),
  ]);
}
