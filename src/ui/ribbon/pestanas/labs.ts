import type { EntradaLab } from '../../../core/ajenos';
import { TORV } from '../../../torv';
import { type CintaPropia, type GrupoCinta, type OpcionesBoton, registraGrupo } from '../tipos';
import { coloca } from './comun';

function boton(cinta: CintaPropia, lab: EntradaLab): OpcionesBoton {
  const nombre = lab.largo ?? lab.titulo;
  return {
    icon: lab.icono ?? 'fa-solid fa-flask',
    label: lab.titulo,
    title: lab.desc ? `${nombre}: ${lab.desc}` : nombre,
    cls: 'is-row',
    // The command search lists laboratories by itself, with their tabs.
    sinIndice: true,
    run: () => void cinta.app.insertRegion(lab.type),
  };
}

/** The laboratories that this page knows, group by group, in the order of their catalogue. */
function grupos(): GrupoCinta[] {
  const labs = TORV.LabRegion?.CATALOGO ?? [];
  return [...new Set(labs.map((l) => l.grupo))].map((titulo, i) => ({
    tab: 'labs',
    titulo,
    orden: (i + 1) * 10,
    hay: () => true,
    monta: (cinta: CintaPropia, grupo) =>
      coloca(
        cinta,
        grupo,
        labs.filter((l) => l.grupo === titulo).map((l) => boton(cinta, l)),
      ),
  }));
}

registraGrupo(grupos);
