import type { OpcionMenu } from '../../../../core/documento/tipos';
import { esMontaje, tipoDe } from '../../../../math/fisica/fuerzas/plantillas';
import type { Fisica } from '../../../../math/fisica/fuerzas/tipos';
import { avisa } from '../../avisa';
import { despliega } from '../../ordenes/menu';
import type { VectoresRegion } from '../../region';
import { PLANTILLAS } from '../plantillas';
import { cambia, datosDe } from './datos';
import { asegura } from './enfoca';
import { equilibra } from './equilibra';
import { escribe } from './escribe';
import { aplicaPlantilla } from './plantilla';

const cabecera = (label: string): OpcionMenu => ({ label, cabecera: true });

const plantillas = (r: VectoresRegion): OpcionMenu[] =>
  PLANTILLAS.map(({ plantilla: id, nombre, icono, titulo }) => ({
    label: nombre,
    icon: `fa-solid fa-${icono}`,
    title: titulo,
    run: () => void aplicaPlantilla(r, id),
  }));

const marca = (si: boolean): string => (si ? 'fa-solid fa-check' : 'fa-regular fa-square');

function incognita(r: VectoresRegion, f: Fisica): OpcionMenu {
  const v = r.selId ? r._vector(r.selId) : null;
  const antes = f.incognitas ?? [];
  const es = !!v && antes.includes(v.id);
  return {
    label: `${es ? 'Quitar la marca de incógnita' : 'Marcar incógnita'}${v ? ` (${v.nombre})` : ''}`,
    icon: 'fa-solid fa-question',
    title: 'Su módulo se busca con «Equilibrar»; su dirección la da el dibujo',
    run() {
      if (!v) {
        avisa('Elija antes la fuerza cuyo módulo no conoce (un clic sobre ella).', 'info');
        return;
      }
      const incognitas = es ? antes.filter((id) => id !== v.id) : [...antes, v.id];
      cambia(r, { incognitas }, `${v.nombre} ${es ? 'ya no es' : 'es'} una incógnita`);
    },
  };
}

const VISTAS: readonly [Fisica['vista'], string, string][] = [
  ['escena', 'Escena', 'El dibujo del problema, como en los libros'],
  ['dcl', 'DCL', 'Diagrama de cuerpo libre: el cuerpo solo, con sus fuerzas'],
  ['poligono', 'Polígono', 'Cada fuerza desde la punta de la anterior: si se cierra, hay equilibrio'],
];

function vistas(r: VectoresRegion, f: Fisica): OpcionMenu[] {
  const tipo = tipoDe(f);
  return VISTAS.filter(([id]) => id !== 'poligono' || (tipo !== 'momento' && tipo !== 'cadena')).map(
    ([vista, label, title]) => ({
      ...{ label, title },
      icon: f.vista === vista ? 'fa-solid fa-circle-dot' : 'fa-regular fa-circle',
      run() {
        cambia(r, { vista }, `Vista: ${label}`);
        asegura(r);
      },
    }),
  );
}

type Interruptor = 'ejes' | 'izquierda' | 'verR' | 'verSuma';

function interruptor(r: VectoresRegion, f: Fisica, clave: Interruptor, label: string, title: string): OpcionMenu {
  return {
    ...{ label, title, icon: marca(!!f[clave]) },
    run: () => cambia(r, { [clave]: f[clave] ? undefined : true }, label),
  };
}

function interruptores(r: VectoresRegion, f: Fisica): OpcionMenu[] {
  const tipo = tipoDe(f);
  if (tipo === 'rozamiento') {
    return [
      interruptor(
        r,
        f,
        'ejes',
        'Ejes del plano',
        'x′ a lo largo de la superficie, y′ perpendicular, y el peso en ellos',
      ),
      interruptor(
        r,
        f,
        'verR',
        'Cono de rozamiento',
        'La reacción R = N + f: mientras cabe en el cono, el cuerpo se queda',
      ),
      ...(f.plantilla === 'plano'
        ? [interruptor(r, f, 'izquierda', 'La rampa sube hacia la izquierda', 'El dibujo, en espejo')]
        : []),
    ];
  }
  if (tipo !== 'equilibrio') return [];
  return [
    {
      label: 'Imán de equilibrio',
      title: 'La punta que se arrastra se pega donde las fuerzas se anulan',
      icon: marca(f.iman !== false),
      run: () => cambia(r, { iman: f.iman === false }, 'Imán de equilibrio'),
    },
    interruptor(r, f, 'verSuma', 'Ver la resultante R = ΣF', 'Lo que falta, o sobra, para el equilibrio'),
  ];
}

/** All that can be done with the physics of a region. */
export function abreMenu(r: VectoresRegion, boton: HTMLElement): void {
  const { fisica: f } = r.modelo;
  if (!f) {
    despliega(boton, [cabecera('Plantillas de física'), ...plantillas(r)]);
    return;
  }
  const tipo = tipoDe(f);
  const datos = datosDe(r, f);
  despliega(boton, [
    ...(tipo === 'equilibrio' || tipo === 'momento'
      ? [
          {
            label: 'Equilibrar',
            icon: 'fa-solid fa-scale-balanced',
            title:
              tipo === 'momento'
                ? 'Cambia el módulo de la fuerza elegida hasta que no gire'
                : 'Halla los módulos de las incógnitas para que ΣF = 0',
            run: () => void equilibra(r),
          },
        ]
      : []),
    ...(tipo === 'equilibrio' ? [incognita(r, f)] : []),
    {
      label: 'Resolver en la hoja',
      icon: 'fa-solid fa-list-ol',
      title: 'La solución en cinco pasos, con fórmulas que calculan, debajo de la región',
      run: () => void escribe(r),
    },
    cabecera('Ver'),
    ...vistas(r, f),
    ...interruptores(r, f),
    ...(datos.length ? [cabecera(esMontaje(f) ? 'Datos del montaje' : 'Datos'), ...datos] : []),
    { sep: true },
    { label: 'Plantillas', icon: 'fa-solid fa-book-open', sub: plantillas(r) },
  ]);
}
