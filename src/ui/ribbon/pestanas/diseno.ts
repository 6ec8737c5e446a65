import { TORV } from '../../../torv';
import { muestra } from '../../pagina/miniatura';
import { type CintaPropia, type OpcionesBoton, registraGrupo } from '../tipos';
import { bajo, coloca } from './comun';
import { ponReglas } from './hoja';

function orientacion(cinta: CintaPropia, valor: 'vertical' | 'apaisada', o: OpcionesBoton): HTMLButtonElement {
  const boton = cinta._btn({
    ...o,
    cls: 'is-row',
    run: () => {
      TORV.Pagina?.set({ orientacion: valor }, { label: 'Orientación' });
      cinta._syncPagina();
    },
  });
  boton.dataset.orient = valor;
  return boton;
}

function montaPagina(cinta: CintaPropia, grupo: HTMLElement): void {
  coloca(cinta, grupo, [
    {
      svg: 'hoja',
      label: 'Diseño',
      title: 'Tamaño, orientación y márgenes de la hoja',
      alias: 'página papel márgenes carta a4',
      cls: 'is-big',
      run: () => void TORV.Pagina?.abrirModal(),
    },
    {
      svg: 'fondo',
      label: 'Fondo',
      title: 'Cuadriculado, rayado, isométrico, milimetrado, polar…',
      alias: 'papel cuadrícula',
      cls: 'is-big',
      run: (boton) => void TORV.Pagina?.menuFondos(...bajo(boton)),
    },
  ]);
  cinta.ctl.orientBtns = [
    orientacion(cinta, 'vertical', { svg: 'hoja', label: 'Vertical', title: 'Orientación vertical' }),
    orientacion(cinta, 'apaisada', {
      svg: 'apaisada',
      label: 'Horizontal',
      title: 'Orientación horizontal (apaisada)',
    }),
  ];
  cinta._pila(grupo, ...cinta.ctl.orientBtns);
}

function montaEncabezado(cinta: CintaPropia, grupo: HTMLElement): void {
  const { Encabezados } = TORV;
  coloca(cinta, grupo, [
    {
      svg: 'encabezado',
      label: 'Encabezado',
      title:
        'Encabezado de página: escribir directamente en él, o diseños, logo y opciones (también: doble clic sobre él)',
      cls: 'is-row',
      run: (boton) => Encabezados?.menuZona('enc', ...bajo(boton)),
    },
    {
      svg: 'pie',
      label: 'Pie de página',
      title: 'Pie de página: escribir directamente en él, o diseños y opciones (también: doble clic sobre él)',
      cls: 'is-row',
      run: (boton) => Encabezados?.menuZona('pie', ...bajo(boton)),
    },
    {
      svg: 'encajar',
      label: 'Encajar',
      title:
        'Encajar en las páginas: corre el contenido fuera del encabezado, del pie y de los saltos de página, sin encimar nada (Ctrl+Z lo deshace)',
      cls: 'is-row',
      run: () => void Encabezados?.encajar(cinta.doc),
    },
    {
      svg: 'numeros',
      label: 'Numerar',
      title:
        'Número de página: arriba o abajo, a la izquierda, al centro, a la derecha o por fuera; formato 1, i, I, a…',
      cls: 'is-row',
      run: (boton) => Encabezados?.menuNumero(...bajo(boton)),
    },
  ]);
}

function montaFondos(cinta: CintaPropia, grupo: HTMLElement): void {
  cinta.ctl.fondoBtns = (TORV.Pagina?.FONDOS ?? []).map(({ id, nombre }) => {
    const boton = cinta._btn({
      title: nombre,
      alias: 'fondo papel',
      cls: 'is-fondo',
      run: () => {
        TORV.Pagina?.setFondo(id);
        cinta._syncPagina();
      },
    });
    boton.dataset.fondo = id;
    boton.append(muestra(id));
    return boton;
  });
  grupo.append(...cinta.ctl.fondoBtns);
}

function montaRegla(cinta: CintaPropia, grupo: HTMLElement): void {
  cinta.ctl.reglaBtn = cinta._btn({
    svg: 'regla',
    label: 'Reglas',
    title: 'Mostrar las reglas con tabuladores y sangrías',
    alias: 'márgenes tabulador sangría',
    cls: 'is-big',
    run: () => ponReglas(cinta, !cinta.sheet.rulers),
  });
  grupo.append(cinta.ctl.reglaBtn);
}

const hayPagina = (): boolean => !!TORV.Pagina;

registraGrupo({ tab: 'diseno', titulo: 'Página', orden: 10, hay: hayPagina, monta: montaPagina });
registraGrupo({
  tab: 'diseno',
  titulo: 'Encabezado y pie',
  orden: 20,
  hay: () => hayPagina() && !!TORV.Encabezados,
  monta: montaEncabezado,
});
registraGrupo({ tab: 'diseno', titulo: 'Fondos rápidos', orden: 30, hay: hayPagina, monta: montaFondos });
registraGrupo({ tab: 'diseno', titulo: 'Regla', orden: 40, hay: () => true, monta: montaRegla });
