import { type BotonCompartido, registraBoton } from '../../../core/cinta';
import { conModulo } from '../../../core/modulos';
import { el } from '../../../kits/dom';
import { alcanzable, pide } from '../../../torv';
import { type CintaPropia, registraGrupo } from '../tipos';
import { compartido, lista } from './comun';
import { figuras, instrumentos } from './dibujo';
import { abreDocumento } from './importa';

/** Text sizes of a region, in pixels. */
const TAMANOS = [10, 12, 14, 16, 17, 18, 20, 24, 28, 32, 40, 48, 64];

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

/** The instruments come with their first use; without them the menu says that they are missing. */
async function conInstrumentos(abre: () => void): Promise<void> {
  await pide('Instrumentos').catch((error) => console.error('Instrumentos', error));
  abre();
}

/** Buttons of modules that are no region types. */
const OTROS: BotonCompartido[] = [
  {
    grupo: 'Insertar',
    orden: 100,
    hay: () => alcanzable('CuadrosGaleria'),
    boton: ({ app }) => ({
      svg: 'cuadro',
      label: 'Cuadro',
      title: 'Un cuadro de color para una definición, un aviso o un ejemplo',
      alias: 'caja recuadro teorema',
      cls: 'is-row',
      run: (boton) => conModulo('CuadrosGaleria', (g) => g.desdeCinta(app, boton)),
    }),
  },
  {
    grupo: 'Dibujo y medios',
    orden: 80,
    hay: () => alcanzable('ImportarPdf'),
    boton: (cinta) => abreDocumento(cinta, 'PDF'),
  },
  {
    grupo: 'Dibujo y medios',
    orden: 90,
    hay: () => alcanzable('ImportarDocx'),
    boton: (cinta) => abreDocumento(cinta, 'Word'),
  },
  {
    grupo: 'Dibujo y medios',
    orden: 100,
    hay: () => alcanzable('Instrumentos'),
    boton: (cinta) => ({
      svg: 'instrumentos',
      label: 'Instrumentos',
      title: 'Regla, transportador, escuadras y compás sobre la hoja, y lápiz para trazar con ellos',
      alias: 'regla compás transportador escuadra cartabón lápiz borrador',
      cls: 'is-row',
      run: (boton) => void conInstrumentos(() => instrumentos(cinta as CintaPropia, boton)),
    }),
  },
  {
    grupo: 'Dibujo y medios',
    orden: 110,
    hay: () => alcanzable('Instrumentos'),
    boton: (cinta) => ({
      svg: 'figuras',
      label: 'Figuras y emojis',
      title: 'Polígonos, flechas, piezas de física y emojis para poner sobre la hoja',
      alias: 'formas estrella flecha polígono',
      cls: 'is-row',
      run: (boton) => void conInstrumentos(() => figuras(cinta as CintaPropia, boton)),
    }),
  },
  {
    grupo: 'Dibujo y medios',
    orden: 120,
    hay: () => alcanzable('PunteroClase'),
    boton: () => ({
      svg: 'laser',
      label: 'Láser',
      title: 'Señala en clase con una estela roja que se apaga sola',
      alias: 'puntero señalar',
      cls: 'is-row',
      run: () => conModulo('PunteroClase', (p) => p.activa('laser')),
    }),
  },
  {
    grupo: 'Dibujo y medios',
    orden: 130,
    hay: () => alcanzable('PunteroClase'),
    boton: () => ({
      svg: 'resaltador',
      label: 'Resaltador',
      title: 'Subraya en clase con trazos que se borran solos',
      alias: 'marcador subrayar',
      cls: 'is-row',
      run: () => conModulo('PunteroClase', (p) => p.activa('resaltador')),
    }),
  },
];
OTROS.forEach(registraBoton);

registraGrupo({
  tab: 'inicio',
  titulo: 'Selección',
  orden: 10,
  hay: () => alcanzable('Instrumentos'),
  monta: montaPuntero,
});
registraGrupo({ tab: 'inicio', orden: 20, ...compartido('Insertar') });
registraGrupo({ tab: 'inicio', orden: 30, ...compartido('Dibujo y medios') });
registraGrupo({ tab: 'inicio', titulo: 'Región elegida', orden: 40, hay: () => true, monta: montaRegion });
