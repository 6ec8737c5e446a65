import { Document, type EntradaLab } from '../../../core/documento';
import { el } from '../../../kits/dom';
import { Iconos } from '../../../kits/iconos';
import { type CintaPropia, type GrupoCinta, registraGrupo } from '../tipos';
import { sinDoblePulsacion } from './comun';

/** The line drawing of each laboratory's card, by its region type, unless its card names another; the rest show their glyph. */
const LAB_ILUSTRA: Readonly<Record<string, string>> = {
  'lab-fisica': 'mecanica',
  'lab-ondas': 'ondas',
  'lab-optica': 'optica',
  'lab-termo': 'temperatura',
  'lab-electro': 'iman',
  'lab-circuitos': 'circuito',
  'lab-electronica': 'electro',
  'lab-solar': 'astronomia',
  'lab-periodica': 'particulas',
  'lab-vectores': 'vectores',
  'lab-triangulos': 'angulo',
  'lab-conicas': 'geometria',
  'lab-revolucion': 'volumen',
  'lab-calculo': 'integral',
  'lab-edo': 'diferencial',
  'lab-algebra': 'superindice',
  'lab-aritmetica': 'fraccion',
  'lab-gauss': 'matriz',
  'lab-conjuntos': 'conjuntos',
  'lab-combinatoria': 'binomio',
  'lab-estadistica': 'estadistica',
  'lab-regresion': 'grafica',
  'lab-complejos': 'figuras',
  'lab-especiales': 'funcion',
};

function ilustracion({ type, icono, dibujo }: EntradaLab): Element {
  const nombre = dibujo ?? LAB_ILUSTRA[type];
  if (nombre && Iconos.tiene(nombre)) return Iconos.svg(nombre, { tam: 34, trazo: 1.2 });
  return el('i', { class: icono ?? 'fa-solid fa-flask', 'aria-hidden': 'true' });
}

/** A card that puts a laboratory on the sheet. */
function carta(cinta: CintaPropia, lab: EntradaLab): HTMLButtonElement {
  const nombre = lab.largo ?? lab.titulo;
  const boton = cinta._btn({
    title: lab.desc ? `${nombre}: ${lab.desc}` : nombre,
    aria: nombre,
    cls: 'is-card',
    // The command search lists laboratories by itself, with their tabs.
    sinIndice: true,
    run: sinDoblePulsacion(() => void cinta.app.insertRegion(lab.type)),
  });
  boton.append(ilustracion(lab), el('span', null, el('b', null, nombre), el('small', null, lab.desc ?? '')));
  return boton;
}

/** The laboratories that this page knows, group by group, in the order of their cards. */
function grupos(): GrupoCinta[] {
  const labs = Document.laboratorios();
  return [...new Set(labs.map((l) => l.grupo))].map((titulo, i) => ({
    tab: 'labs',
    titulo,
    orden: (i + 1) * 10,
    hay: () => true,
    monta: (cinta: CintaPropia, grupo) =>
      grupo.append(...labs.filter((l) => l.grupo === titulo).map((l) => carta(cinta, l))),
  }));
}

registraGrupo(grupos);
