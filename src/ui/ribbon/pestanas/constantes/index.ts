import { conModulo } from '../../../../core/modulos';
import { A_MANO, CAMPOS } from '../../../../datos/constantes-clase';
import { alcanzable } from '../../../../torv';
import { type CintaPropia, type Ficha, type FichaGaleria, registraGrupo } from '../../tipos';
import { coloca } from '../comun';
import { fichaConst } from './ficha';

const fichas = (cinta: CintaPropia, nombres: string[]): Ficha[] =>
  nombres.map((n) => fichaConst(cinta, n)).filter((f) => f !== null);

const todas = (cinta: CintaPropia): FichaGaleria[] =>
  CAMPOS.flatMap(([seccion, nombres]) => [{ seccion }, ...fichas(cinta, nombres)]);

function montaCampos(cinta: CintaPropia, grupo: HTMLElement): void {
  for (const [label, nombres] of CAMPOS) {
    cinta._desplegable(grupo, {
      label,
      title: `Constantes · ${label}`,
      cls: 'is-row',
      cols: 4,
      items: () => fichas(cinta, nombres),
    });
  }
}

registraGrupo({
  tab: 'constantes',
  titulo: 'Catálogo',
  orden: 10,
  hay: () => true,
  monta: (cinta: CintaPropia, grupo) => {
    cinta._desplegable(grupo, {
      svg: 'lupa',
      label: 'Buscar constante',
      cls: 'is-big es-ancho',
      title: 'Todas las constantes, por nombre o por símbolo',
      titulo: 'Constantes físicas',
      placeholder: 'planck, masa del electrón, g_0…',
      cols: 4,
      items: () => todas(cinta),
    });
  },
});
registraGrupo({
  tab: 'constantes',
  titulo: 'A mano',
  orden: 20,
  hay: () => true,
  monta: (cinta: CintaPropia, grupo) => {
    // On a chip there is only the letter: its text is for the tooltip and the search.
    const items = fichas(cinta, A_MANO).map((f) => ({ ...f, label: undefined }));
    cinta._galeria(grupo, { label: 'A mano', items, visibles: items.length });
  },
});
registraGrupo({ tab: 'constantes', titulo: 'Por campos', orden: 30, hay: () => true, monta: montaCampos });
registraGrupo({
  tab: 'constantes',
  titulo: 'Símbolos',
  orden: 40,
  hay: () => alcanzable('TablaUnicode'),
  monta: (cinta: CintaPropia, grupo) =>
    coloca(cinta, grupo, [
      {
        svg: 'griego',
        label: 'Símbolos Unicode',
        title: 'Todos los símbolos, por nombre o por código',
        cls: 'is-big es-ancho',
        run: () => conModulo('TablaUnicode', (t) => t.abre(cinta.app)),
      },
    ]),
});
