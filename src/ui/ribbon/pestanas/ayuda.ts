import { conModulo } from '../../../core/modulos';
import { alcanzable } from '../../../torv';
import { type CintaPropia, type OpcionesBoton, registraGrupo } from '../tipos';
import { bajo, coloca } from './comun';

type Monta = (cinta: CintaPropia) => OpcionesBoton[];

const manual: Monta = ({ app }) => [
  {
    svg: 'manual',
    label: alcanzable('Manual') ? 'Manual' : 'Cómo se escribe',
    title: alcanzable('Manual')
      ? 'Todo lo que hace el programa, explicado con ejemplos'
      : 'Cómo se escriben las fórmulas',
    key: 'F1',
    alias: 'ayuda instrucciones guía',
    cls: 'is-big is-destacado',
    run: () => app.command('ayuda'),
  },
  ...(alcanzable('VideoTutorial')
    ? [
        {
          svg: 'video',
          label: 'Video tutorial',
          title: 'El programa en movimiento, capítulo a capítulo',
          key: 'Mayús+F1',
          cls: 'is-big',
          run: () => app.command('video-tutorial'),
        },
      ]
    : []),
  {
    svg: 'teclado',
    label: 'Atajos',
    title: 'Teclas que ahorran tiempo',
    alias: 'teclado combinaciones',
    cls: 'is-big',
    run: () => app.showHelp?.('atajos'),
  },
];

const sinRed: Monta = ({ app }) => [
  {
    svg: 'sin-red',
    label: 'Preparar para clase sin conexión',
    title: 'Guarda en este equipo lo que hace falta para trabajar sin internet',
    alias: 'offline descargar internet wifi',
    cls: 'is-big es-ancho',
    run: () => app.command('sin-red'),
  },
];

const ejemplos: Monta = ({ app }) => [
  ...(alcanzable('Recetario')
    ? [
        {
          svg: 'recetario',
          label: 'Recetario',
          title: 'Ejemplos cortos por áreas, para poner en la hoja o en Python',
          alias: 'recetas ejemplos',
          cls: 'is-big',
          run: () => conModulo('Recetario', (r) => r.abre(app)),
        },
      ]
    : []),
  ...(alcanzable('Manual')
    ? [
        {
          svg: 'ejemplos',
          label: 'Ejemplos',
          title: 'Hojas completas, listas para abrir y cambiar',
          alias: 'plantillas muestras',
          cls: 'is-big is-destacado',
          run: (boton: HTMLElement) => conModulo('Manual', (m) => m.ejemplos?.(...bajo(boton))),
        },
      ]
    : []),
];

const demo: Monta = ({ app }) => [
  {
    svg: 'demo',
    label: 'Demostración',
    title: 'Abre una hoja que enseña lo principal en un vistazo',
    alias: 'demo ejemplo muestra empezar',
    cls: 'is-big',
    run: () => void app.loadDemo?.(),
  },
];

const acerca: Monta = ({ app }) => [
  {
    svg: 'acerca',
    label: 'Torvaly',
    title: 'Versión y licencias del programa',
    alias: 'acerca de versión licencia',
    cls: 'is-big',
    run: () => app.showHelp?.('acerca'),
  },
];

const GRUPOS: [titulo: string, hay: () => boolean, monta: Monta][] = [
  ['Manual', () => true, manual],
  ['Sin conexión', () => alcanzable('SinRedUI'), sinRed],
  ['Ejemplos', () => alcanzable('Recetario') || alcanzable('Manual'), ejemplos],
  ['Hoja de ejemplo', () => true, demo],
  ['Acerca de', () => true, acerca],
];

GRUPOS.forEach(([titulo, hay, monta], i) => {
  registraGrupo({
    tab: 'ayuda',
    titulo,
    orden: (i + 1) * 10,
    hay,
    monta: (cinta: CintaPropia, grupo) => coloca(cinta, grupo, monta(cinta)),
  });
});
