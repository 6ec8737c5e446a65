import { el } from '../../../kits/dom';
import { TORV } from '../../../torv';
import { type CintaPropia, type OpcionesBoton, registraGrupo } from '../tipos';
import { coloca, hayTipo, lista } from './comun';
import { figuras, instrumentos, vectores } from './dibujo';
import { abreDocumento } from './importa';

/** Text sizes of a region, in pixels. */
const TAMANOS = [10, 12, 14, 16, 17, 18, 20, 24, 28, 32, 40, 48, 64];

/** A region that a button inserts. The small ones go in pairs, one above the other. */
type Fila = [tipo: string, svg: string, label: string, title: string, alias: string, pequeno?: 1];

const INSERTAR: Fila[] = [
  [
    'math',
    'matematica',
    'Fórmula',
    'Una fórmula que se calcula sola. También basta con pulsar en la hoja y escribir',
    'matemática ecuación expresión cálculo',
  ],
  ['text', 'texto', 'Texto', 'Texto con formato, listas, tablas y valores vivos', 'párrafo título nota'],
  ['plot', 'grafica', 'Gráfica', 'Funciones, puntos y datos en el plano', 'curva función plot 2d'],
  ['table', 'tabla', 'Tabla', 'Datos en columnas, con unidades, que las fórmulas pueden usar', 'datos columnas'],
  ['controles', 'controles', 'Controles', 'Botones, casillas y listas que cambian los valores', 'panel interactivo', 1],
  ['slider', 'deslizador', 'Deslizador', 'Mueve un valor y mira qué cambia en la hoja', 'slider parámetro', 1],
  ['plot3d', 'grafica3d', 'Gráfica 3D', 'Superficies y curvas en el espacio', 'plot3d superficie', 1],
  ['code', 'codigo', 'Código', 'Una celda de Python que lee los valores de la hoja', 'python programar script', 1],
  ['programa', 'programa', 'Programa', 'Condiciones, bucles y funciones armados con bloques', 'algoritmo diagrama', 1],
];

const DIBUJO: Fila[] = [
  ['dibujo', 'dibujo', 'Dibujo', 'Un papel para dibujar a mano, con figuras y piezas', 'pintar trazos lápiz'],
  ['circuito', 'circuito', 'Circuito', 'Un circuito eléctrico que se calcula solo', 'resistencias pila eléctrico'],
];

const MEDIOS: Fila[] = [
  ['image', 'imagen', 'Imagen', 'Una imagen guardada en un archivo', 'foto fotografía', 1],
  ['web', 'web', 'Web', 'Una página, un vídeo o una simulación dentro de la hoja', 'vídeo youtube enlace', 1],
  ['geogebra', 'geometria', 'GeoGebra', 'Una construcción de GeoGebra', 'geometría', 1],
  ['hojacalc', 'hoja-calculo', 'Hoja de cálculo', 'Celdas con fórmulas; también abre archivos de Excel', 'excel', 1],
];

const deTipos = (cinta: CintaPropia, filas: Fila[]): OpcionesBoton[] =>
  filas
    .filter(([tipo]) => hayTipo(tipo))
    .map(([tipo, svg, label, title, alias, pequeno]) => ({
      svg,
      label,
      title,
      alias,
      cls: pequeno ? 'is-row' : 'is-big',
      run: () => void cinta.app.insertRegion(tipo),
    }));

const si = (hay: unknown, ...botones: OpcionesBoton[]): OpcionesBoton[] => (hay ? botones : []);

/** Writes a style on every chosen region as one step. */
function estilo(cinta: CintaPropia, label: string, parche: Record<string, unknown>): void {
  cinta.app.sheet.ponAspecto(parche, label);
  cinta.syncSeleccion();
}

function alterna(cinta: CintaPropia, clave: 'negrita' | 'cursiva', label: string): void {
  const on = !cinta.doc.selected()[0]?.style[clave];
  estilo(cinta, label, { [clave]: on });
}

function montaPuntero(cinta: CintaPropia, grupo: HTMLElement): void {
  cinta.ctl.puntero = cinta._btn({
    svg: 'puntero',
    label: 'Puntero',
    title: 'Suelta la herramienta de dibujo y vuelve a elegir y mover regiones',
    key: 'Esc',
    cls: 'is-big',
    run: () => cinta.modoPuntero(),
  });
  grupo.append(cinta.ctl.puntero);
}

/** The look and the lock of the chosen regions. */
function montaRegion(cinta: CintaPropia, grupo: HTMLElement): void {
  const { ctl, doc } = cinta;
  const icono = (svg: string, title: string, run: () => void): HTMLButtonElement =>
    cinta._btn({ svg, title, run, cls: 'is-ico needs-sel' });
  ctl.negrita = icono('negrita', 'Negrita en toda la región', () => alterna(cinta, 'negrita', 'Negrita'));
  ctl.cursiva = icono('cursiva', 'Cursiva en toda la región', () => alterna(cinta, 'cursiva', 'Cursiva'));
  const bloquear = 'Bloquear la región para que no se mueva sin querer';
  ctl.bloquear = icono('bloquear', bloquear, () => {
    const ids = doc.selected().map((r) => r.id);
    doc.setLocked(ids, !doc.selected()[0]?.locked);
    cinta.syncSeleccion();
  });
  ctl.bloquear.setAttribute('aria-keyshortcuts', 'Control+L');
  const tamanos = TAMANOS.map((t): [string, string] => [String(t), `${t} px`]);
  ctl.tamSel = lista('Tamaño del texto de la región', [['', 'Tamaño'], ...tamanos], (valor) =>
    estilo(cinta, 'Tamaño', { tam: valor ? Number(valor) : undefined }),
  );
  ctl.tamSel.classList.add('needs-sel');
  ctl.tamSel.dataset.alias = 'letra fuente más grande más pequeña agrandar';
  const fila = el('div', { class: 'torv-rlinea' }, ctl.negrita, ctl.cursiva, ctl.bloquear);
  cinta._pila(grupo, ctl.tamSel, fila);
}

const cuadro = (cinta: CintaPropia): OpcionesBoton => ({
  svg: 'cuadro',
  label: 'Cuadro',
  title: 'Un cuadro de color para una definición, un aviso o un ejemplo',
  alias: 'caja recuadro teorema',
  cls: 'is-row',
  run: (boton) => TORV.CuadrosGaleria?.desdeCinta(cinta.app, boton),
});

const trazo = (cinta: CintaPropia): OpcionesBoton[] => [
  {
    svg: 'instrumentos',
    label: 'Instrumentos',
    title: 'Regla, transportador, escuadras y compás sobre la hoja, y lápiz para trazar con ellos',
    alias: 'regla compás transportador escuadra cartabón lápiz borrador',
    cls: 'is-row',
    run: (boton) => instrumentos(cinta, boton),
  },
  {
    svg: 'figuras',
    label: 'Figuras y emojis',
    title: 'Polígonos, flechas, piezas de física y emojis para poner sobre la hoja',
    alias: 'formas estrella flecha polígono',
    cls: 'is-row',
    run: (boton) => figuras(cinta, boton),
  },
];

const senala: OpcionesBoton[] = [
  {
    svg: 'laser',
    label: 'Láser',
    title: 'Señala en clase con una estela roja que se apaga sola',
    alias: 'puntero señalar',
    cls: 'is-row',
    run: () => TORV.PunteroClase?.activa('laser'),
  },
  {
    svg: 'resaltador',
    label: 'Resaltador',
    title: 'Subraya en clase con trazos que se borran solos',
    alias: 'marcador subrayar',
    cls: 'is-row',
    run: () => TORV.PunteroClase?.activa('resaltador'),
  },
];

function montaDibujo(cinta: CintaPropia, grupo: HTMLElement): void {
  coloca(cinta, grupo, [
    ...deTipos(cinta, DIBUJO),
    ...si(hayTipo('vectores'), {
      svg: 'vectores',
      label: 'Vectores 2D y 3D',
      title: 'Súmalos, descomponlos y muévelos',
      alias: 'flechas plano espacio',
      cls: 'is-big',
      run: (boton) => vectores(cinta, boton),
    }),
    ...deTipos(cinta, MEDIOS),
    ...si(TORV.ImportarPdf, abreDocumento(cinta, 'PDF')),
    ...si(TORV.ImportarDocx, abreDocumento(cinta, 'Word')),
    ...si(TORV.Instrumentos, ...trazo(cinta)),
    ...si(TORV.PunteroClase, ...senala),
  ]);
}

registraGrupo({
  tab: 'inicio',
  titulo: 'Selección',
  orden: 10,
  hay: () => !!TORV.Instrumentos,
  monta: montaPuntero,
});
registraGrupo({
  tab: 'inicio',
  titulo: 'Insertar',
  orden: 20,
  hay: () => INSERTAR.some(([tipo]) => hayTipo(tipo)),
  monta: (cinta: CintaPropia, grupo) =>
    coloca(cinta, grupo, [...deTipos(cinta, INSERTAR), ...si(TORV.CuadrosGaleria, cuadro(cinta))]),
});
registraGrupo({
  tab: 'inicio',
  titulo: 'Dibujo y medios',
  orden: 30,
  hay: () =>
    [...DIBUJO, ...MEDIOS].some(([tipo]) => hayTipo(tipo)) ||
    !!(TORV.Instrumentos ?? TORV.PunteroClase ?? TORV.ImportarPdf),
  monta: montaDibujo,
});
registraGrupo({ tab: 'inicio', titulo: 'Región elegida', orden: 40, hay: () => true, monta: montaRegion });
