import type { CintaAbierta, EntradaIndice } from '../../core/cinta';
import { Document } from '../../core/documento';
import type { ServiciosApp } from '../../core/servicios';
import { alcanzable, type Modulos, pide, TORV } from '../../torv';
import { dibujaLinea, formulaNueva } from '../escribe-formula';
import { indiceDeCatalogos } from './catalogos';
import { documento } from './documento';
import { paraEstaHoja, plantillas, programas } from './extra';
import {
  indiceDeComandos,
  indiceDeEmojis,
  indiceDeFiguras,
  indiceDeGraficas,
  indiceDeLaboratorios,
  indiceDelManual,
  indiceDeOperaciones,
  indiceDePaneles,
  indiceDePiezas,
  indiceDeSalidas,
  junta,
} from './fuentes';
import { indiceDeAcciones } from './ordenes';

const info = (app: ServiciosApp, texto: string, ms = 2600): void => void app.toast(texto, { tipo: 'info', ms });

const paneles = (app: ServiciosApp): EntradaIndice[] =>
  indiceDePaneles(app.palettes ? (TORV.Palettes?.paneles() ?? []) : [], (id) => () => app.palettes?.mostrar(id));

const operaciones = (app: ServiciosApp): EntradaIndice[] =>
  indiceDeOperaciones(TORV.Operaciones, (o) => () => {
    if (app.palettes) app.palettes.abreOperacion(o.id);
    else app.toast(`No se pudo abrir «${o.nombre}».`, { tipo: 'warn' });
  });

/** What is drawn on the paper: pieces, labels, figures and emojis. */
function dibujo(app: ServiciosApp): EntradaIndice[] {
  const { Instrumentos, DibujoRegion, FigurasFisica, Figuras, Emojis } = TORV;
  const capa = () => Instrumentos?.para(app) ?? null;
  const piezas = indiceDePiezas(FigurasFisica?.PIEZAS, (p) => () => {
    if (capa()?.ponePieza(p.id)) info(app, `${p.nombre}: arrástrala para moverla; las asas la escalan y la giran.`);
  });
  const figuras = indiceDeFiguras(Figuras?.FIGURAS, (f) => () => {
    capa()?.setFigura(f.id);
    info(app, `${f.nombre}: arrastra sobre la hoja.`);
  });
  const etiqueta: EntradaIndice = {
    q: 'texto etiqueta rotulo nombre letra griega simbolo dibujo papel escribir',
    rot: 'texto en el dibujo',
    ali: 'etiqueta rotulo letrero',
    rotulo: 'Texto en el dibujo (etiqueta)',
    area: 'Dibujo',
    abrir() {
      capa()?.setModo('texto');
      info(app, 'Texto: pulsa donde va la etiqueta y escríbela; el botón αΩ trae las griegas y los símbolos.', 3200);
    },
  };
  const selector: EntradaIndice = {
    q: 'emojis emoji emoticono emoticonos pegatina pegatinas sticker carita caritas dibujo',
    rot: 'emojis',
    ali: 'emoji emoticono pegatina sticker carita',
    rotulo: 'Emojis para el papel',
    area: 'Dibujo',
    abrir: () => DibujoRegion?.abreSelectorEmojis(),
  };
  const emojis = DibujoRegion
    ? [selector, ...indiceDeEmojis(Emojis?.TODOS, (ch) => () => void DibujoRegion.ponEmoji(capa(), ch))]
    : [];
  return [...piezas, ...(Instrumentos ? [etiqueta] : []), ...figuras, ...(Emojis ? emojis : [])];
}

/** What does not change while the program runs. */
function fijas(app: ServiciosApp): EntradaIndice[] {
  const { CatalogoComandos } = TORV;
  const sinMotor = !alcanzable('SymPy');
  const escribibles = CatalogoComandos?.escribibles().filter((f) => !(sinMotor && f.tipo === 'comando'));
  return [
    ...indiceDeComandos(escribibles, (latex, { tipo }) => () => {
      if (tipo === 'comando' && app.activeMathField()?.value.trim()) formulaNueva(app, latex);
      else void app.insertLatex(latex, { source: 'buscador' });
    }),
    ...indiceDeGraficas(CatalogoComandos?.LISTA, (linea) => () => void dibujaLinea(app, linea)),
  ];
}

const guardadas = new Map<string, EntradaIndice[]>();

/** Built at the first search and kept: nothing in it changes while the program runs. */
function una(clave: string, hace: () => EntradaIndice[]): EntradaIndice[] {
  let entradas = guardadas.get(clave);
  if (!entradas) {
    entradas = contenida(clave, hace);
    guardadas.set(clave, entradas);
  }
  return entradas;
}

let llegados = 0;

/** How many catalogues came after they were asked for: an index that was read before them lacks what they hold. */
export const catalogosLlegados = (): number => llegados;

function trae(cual: keyof Modulos): void {
  if (!alcanzable(cual)) return;
  pide(cual).then(
    () => void llegados++,
    (error) => console.warn('Buscador', cual, error),
  );
}

/** Figures, pieces and emojis come with the first search, and are found from the next letter on. */
function figuras(app: ServiciosApp): EntradaIndice[] {
  if (TORV.Instrumentos) return una('dibujo', () => dibujo(app));
  trae('Instrumentos');
  return [];
}

/** The names of the laboratories are there; those of their tabs and fields come in the same way. */
function laboratorios(app: ServiciosApp): EntradaIndice[] {
  const hace = (): EntradaIndice[] =>
    indiceDeLaboratorios(
      Document.laboratorios(),
      (lab, pestana) => () => void app.insertRegion(lab.type, pestana ? { pestana } : {}),
    );
  if (TORV.TarjetasLabs) return una('laboratorios', hace);
  trae('TarjetasLabs');
  return contenida('laboratorios', hace);
}

/** The examples of block programs come in the same way. */
function ejemplos(app: ServiciosApp): EntradaIndice[] {
  if (!Document.hay('programa')) return [];
  if (TORV.ProgramaEjemplos) return una('programas', () => programas(app));
  trae('ProgramaEjemplos');
  return [];
}

/** The files that the sheet can become come in the same way. */
function salidas(): EntradaIndice[] {
  if (TORV.Salidas) return una('salidas', () => indiceDeSalidas(TORV.Salidas?.todas()));
  if (alcanzable('Salidas')) trae('Salidas');
  return [];
}

/** The manual's texts come in the same way. */
function manual(): EntradaIndice[] {
  if (!alcanzable('ManualSecciones')) return [];
  const { ManualSecciones } = TORV;
  if (ManualSecciones) {
    return una('manual', () => indiceDelManual(ManualSecciones, (id) => () => TORV.Manual?.abrir(id)));
  }
  trae('ManualSecciones');
  return [];
}

/** The example sheets come in the same way. */
function hojasDeEjemplo(): EntradaIndice[] {
  if (!alcanzable('Manual')) return [];
  if (TORV.Manual) return una('plantillas', plantillas);
  trae('Manual');
  return [];
}

/** A source that fails leaves the others. */
function contenida(nombre: string, hace: () => EntradaIndice[]): EntradaIndice[] {
  try {
    return hace();
  } catch (error) {
    console.error(`Buscador, «${nombre}»`, error);
    return [];
  }
}

/** The tabs themselves, which the simple ribbon may hide. */
const pestanas = (cinta: CintaAbierta): EntradaIndice[] =>
  [...cinta.tabs].map(([id, boton]) => {
    const nombre = boton.textContent ?? id;
    return {
      q: junta('pestaña cinta', nombre),
      rot: junta(nombre),
      ali: 'pestaña',
      rotulo: `Pestaña «${nombre}»`,
      area: 'Cinta',
      abrir() {
        cinta.showTab(id);
        if (cinta.colapsada) cinta._abreFlotante(true);
      },
    };
  });

const DESTELLO = 950;

/** Opens the ribbon where a control is, and shows which. */
function ensena(cinta: CintaAbierta, tab: string, control: HTMLElement): void {
  cinta.showTab(tab);
  if (cinta.colapsada) cinta._abreFlotante(true);
  control.scrollIntoView({ block: 'nearest', inline: 'center' });
  control.classList.add('is-flash');
  setTimeout(() => control.classList.remove('is-flash'), DESTELLO);
}

/** Lists, fields and boxes of the ribbon: choosing one goes to it, a box is also ticked. */
const controles = (cinta: CintaAbierta): EntradaIndice[] =>
  [...cinta.tabs].flatMap(([id, pestana]) => {
    const panel = document.getElementById(`torv-rpan-${id}`);
    const suyos = panel?.querySelectorAll<HTMLSelectElement | HTMLInputElement>('select, input') ?? [];
    return [...suyos].map((control): EntradaIndice => {
      const caja = control.type === 'checkbox';
      const nombre = control.ariaLabel ?? control.closest('label')?.textContent?.trim() ?? '';
      const opciones = control instanceof HTMLSelectElement ? [...control.options].map((o) => o.text) : [];
      return {
        q: junta(nombre, control.closest<HTMLElement>('[data-tip]')?.dataset.tip, control.dataset.alias, ...opciones),
        rot: junta(nombre),
        ali: junta(control.dataset.alias),
        rotulo: nombre,
        area: pestana.textContent ?? id,
        abrir() {
          ensena(cinta, id, control);
          if (caja) control.click();
          else control.focus();
        },
      };
    });
  });

/** Without those that something before them already names. */
function sinRepetir(entradas: EntradaIndice[], ...antes: readonly EntradaIndice[][]): EntradaIndice[] {
  // a constant's button carries its value behind its name
  const nombrados = new Set(antes.flat().map((e) => e.rot.split(' · ')[0]));
  return entradas.filter((e) => !nombrados.has(e.rot));
}

/** Everything that a search can find, in the order that decides between equally good answers. */
export function indiceCompleto(cinta: CintaAbierta): EntradaIndice[] {
  const { app, _indice: botones } = cinta;
  const propias = [
    ...una('operaciones', () => operaciones(app)),
    ...laboratorios(app),
    ...una('fijas', () => fijas(app)),
    ...figuras(app),
  ];
  const extras = una('extras', () => sinRepetir(paraEstaHoja(app), botones));
  return [
    ...botones,
    ...una('pestañas', () => [...pestanas(cinta), ...sinRepetir(controles(cinta), botones)]),
    ...una('programa', () =>
      sinRepetir(
        indiceDeAcciones((orden) => () => app.command(orden)),
        botones,
      ),
    ),
    ...salidas(),
    ...contenida('paneles', () => paneles(app)),
    ...propias,
    ...extras,
    ...manual(),
    ...ejemplos(app),
    ...una('catálogos', () => sinRepetir(indiceDeCatalogos(app), botones, propias, extras)),
    ...contenida('documento', () => documento(app)),
    // they replace the sheet: what makes something on it comes before them
    ...hojasDeEjemplo(),
  ];
}

/** Does what choosing an entry means: its own action, or a press on its ribbon button, which is shown and lit. */
export function activaResultado(cinta: CintaAbierta, e: EntradaIndice | null | undefined): void {
  if (e?.abrir) {
    e.abrir();
    return;
  }
  if (!e?.b) return;
  ensena(cinta, e.tab ?? cinta.tab ?? '', e.b);
  e.b.click();
}
