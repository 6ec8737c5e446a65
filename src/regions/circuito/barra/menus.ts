import type { OpcionMenu } from '../../../core/documento/tipos';
import { modeloDe, PLANTILLAS } from '../../../math/circuito/plantillas';
import { TORV } from '../../../torv';
import { avisa } from '../avisa';
import { escribeEcuaciones } from '../hoja/ecuaciones';
import { eligeResultados, escribeResultados, piezasElegidas } from '../hoja/resultados';
import type { CircuitoRegion } from '../region';

interface Item {
  grupo?: string;
  nombre: string;
  titulo: string;
  icono?: string;
  fn(): unknown;
}

/** Opens a menu below a button, with a heading where a group begins. */
function abreMenu(boton: HTMLElement, items: readonly Item[]): void {
  const opciones = items.flatMap(
    ({ grupo, nombre, titulo, icono = 'fa-solid fa-angle-right', fn }, i): OpcionMenu[] => {
      const entrada: OpcionMenu = { label: nombre, title: titulo, icon: icono, run: () => void fn() };
      return grupo && grupo !== items[i - 1]?.grupo ? [{ label: grupo, cabecera: true }, entrada] : [entrada];
    },
  );
  const { left, bottom } = boton.getBoundingClientRect();
  TORV.App?.menu(opciones, left, bottom + 4);
}

/** Puts a ready-made circuit in the place of what was drawn, as one step. */
function abrePlantilla(r: CircuitoRegion, id: string): void {
  const modelo = modeloDe(id);
  const plantilla = PLANTILLAS.find((p) => p.id === id);
  if (!modelo || !plantilla) return;
  const habia = r.modelo.piezas.length > 0;
  r.elige([]);
  r.deFuera();
  r._guarda(modelo, `Abrir la plantilla «${plantilla.nombre}»`);
  const vuelta = habia ? ' (Ctrl+Z vuelve al circuito de antes.)' : '';
  avisa(`Plantilla «${plantilla.nombre}»: ${plantilla.descripcion}${vuelta}`, 'ok', 5200);
}

export const menuPlantillas = (r: CircuitoRegion, boton: HTMLElement): void =>
  abreMenu(
    boton,
    PLANTILLAS.map(({ id, nombre, descripcion, analisis }) => ({
      grupo: analisis?.modo === 'ca' ? 'En alterna' : 'En continua',
      nombre,
      titulo: descripcion,
      fn: () => abrePlantilla(r, id),
    })).sort((a, b) => Number(a.grupo === 'En alterna') - Number(b.grupo === 'En alterna')),
  );

const SERIE =
  'Como en la guía 9: dos impedancias en serie forman una sola rama, con 1/(Z₄ + Z₅), y el nodo que hay entre ellas deja de ser una incógnita. Ningún resultado cambia. Las mallas no lo necesitan: una malla ya suma Z₄ + Z₅.';

export function menuEcuaciones(r: CircuitoRegion, boton: HTMLElement): void {
  const { modo, serie } = r.modelo.analisis;
  const fasores = modo === 'ca' ? ' (fasores)' : '';
  const solas = 'Escribir en la hoja, debajo del circuito';
  const balance = 'Con el balance de potencia';
  const yBalance = 'y, al final, lo que entrega cada fuente y lo que consume cada resistencia';
  abreMenu(boton, [
    {
      grupo: solas,
      nombre: `Nodos: Y_n·V_n = I_n${fasores}`,
      titulo:
        'La LCK de cada nodo (todas las corrientes salen), la matriz de admitancias, V_n = Y_n⁻¹·I_n y cada voltaje de nodo',
      fn: () => escribeEcuaciones(r, 'nodos', false),
    },
    {
      grupo: solas,
      nombre: `Mallas: Z_m·I_m = E_m${fasores}`,
      titulo: 'La LTK de cada malla, la matriz de impedancias, I_m = Z_m⁻¹·E_m y cada corriente de malla',
      fn: () => escribeEcuaciones(r, 'mallas', false),
    },
    {
      grupo: balance,
      nombre: 'Nodos y balance de potencia',
      titulo: `Lo mismo por nodos ${yBalance}`,
      fn: () => escribeEcuaciones(r, 'nodos', true),
    },
    {
      grupo: balance,
      nombre: 'Mallas y balance de potencia',
      titulo: `Lo mismo por mallas ${yBalance}`,
      fn: () => escribeEcuaciones(r, 'mallas', true),
    },
    {
      grupo: 'Opciones',
      nombre: 'Juntar las piezas en serie (nodos)',
      icono: serie ? 'fa-regular fa-square-check' : 'fa-regular fa-square',
      titulo: SERIE,
      fn() {
        r.cambiaAnalisis({ serie: serie ? undefined : true });
        const texto = serie
          ? 'Las ecuaciones de nodos tendrán un nodo entre cada dos piezas en serie.'
          : 'Las ecuaciones de nodos juntarán las piezas en serie, como la guía 9.';
        avisa(texto, 'ok', 3500);
      },
    },
  ]);
}

export function menuResolver(r: CircuitoRegion, boton: HTMLElement): void {
  const n = piezasElegidas(r).length;
  const de =
    n > 0
      ? ` (de las ${n} piezas elegidas en el dibujo y las fuentes)`
      : ' (de las fuentes y las piezas pasivas; elija antes en el dibujo las que quiera ver)';
  const una = (nombre: string, titulo: string, parte: string): Item => ({
    grupo: 'Una cosa sola',
    nombre,
    titulo,
    fn: () => escribeResultados(r, { [parte]: true }),
  });
  const soloCa = r.modelo.analisis.modo === 'cc' ? ' (solo en alterna)' : '';
  abreMenu(boton, [
    {
      grupo: 'Todo junto',
      nombre: 'El circuito resuelto, como en el libro',
      titulo:
        'Las impedancias, la impedancia equivalente, las ecuaciones de nodos, la tensión, la corriente y la potencia de cada pieza, el balance, el diagrama fasorial, las gráficas en el tiempo y la comprobación de Kirchhoff: todo debajo del circuito, en un solo Ctrl+Z',
      fn: () => escribeResultados(r, null),
    },
    una(
      'Tabla de impedancias',
      'Cada pieza con su Z en binómica y en polar; X_L = ωL y X_C = 1/(ωC) con la cuenta',
      'impedancias',
    ),
    una(
      'Impedancia equivalente vista desde la fuente',
      'Por serie y paralelo, paso a paso; si el circuito no se deja (un puente, una dependiente), Z = E/I con el porqué',
      'zeq',
    ),
    una(
      'Tensiones, corrientes y potencias de cada pieza',
      'V, I, S, P, Q y el factor de potencia de cada pieza, con las ecuaciones de las que salen y el balance',
      'resultados',
    ),
    una(`Diagrama fasorial${soloCa}`, `Los fasores de tensión y de corriente como flechas${de}`, 'fasores'),
    una(
      'Gráficas v(t) e i(t)',
      `v(t) = |V|·cos(ωt + θ) e i(t), superpuestas para ver el desfase; en continua, constantes${de}`,
      'tiempo',
    ),
    una(
      'Comprobar Kirchhoff (LCK y LTK)',
      'La suma de las corrientes de cada nodo y la de las tensiones de cada malla, con los números: dan ≈ 0',
      'verificacion',
    ),
    {
      grupo: 'Elegir',
      nombre: 'Elegir qué escribir…',
      titulo: 'Una ventana para marcar las partes y las piezas de las gráficas',
      fn: () => eligeResultados(r),
    },
  ]);
}
