import type { OpcionMenu } from '../../../../core/documento/tipos';
import type { P2 } from '../../../../kits/plano/tipos';
import { coma } from '../../../../math/fisica/fuerzas/numeros';
import { esMontaje, tipoDe } from '../../../../math/fisica/fuerzas/plantillas';
import type { Fisica } from '../../../../math/fisica/fuerzas/tipos';
import { avisa } from '../../avisa';
import type { VectoresRegion } from '../../region';
import { asegura } from './enfoca';
import { enCampo, pideNumero } from './pide';

/** Changes some data of the set-up, as one step; what is undefined goes. */
export function cambia(r: VectoresRegion, cambio: Partial<Fisica>, etiqueta: string): void {
  const { fisica } = r.modelo;
  if (fisica) r.cambiaModelo({ fisica: { ...fisica, ...cambio } }, etiqueta);
}

const pon = (nombre: string, x: number | null): string => `${nombre} = ${x ?? '—'}`;

const COEFICIENTES = {
  s: { nombre: 'μs', titulo: 'Coeficiente de rozamiento estático', etiqueta: 'μs (vacío si no se sabe):' },
  k: { nombre: 'μk', titulo: 'Coeficiente de rozamiento cinético', etiqueta: 'μk:' },
};

function coeficiente(r: VectoresRegion, f: Fisica, cual: 's' | 'k'): OpcionMenu {
  const { nombre, titulo, etiqueta } = COEFICIENTES[cual];
  const enDos = f.plantilla === 'cadena';
  const valor = f.mu?.[cual];
  return {
    label: `${nombre} = ${valor === undefined ? '—' : coma(valor, 6)}…`,
    icon: 'fa-solid fa-grip-lines',
    title: titulo,
    run: () =>
      void pideNumero(titulo, enDos ? `${nombre} (el mismo en los dos planos):` : etiqueta, enCampo(valor), (x) => {
        if (x !== null && x < 0) {
          avisa(esMontaje(f) ? 'Un coeficiente no puede ser negativo.' : `${nombre} no puede ser negativo.`);
          return;
        }
        if (x !== null && x > 10) {
          avisa(`${nombre} no llega a tanto: escriba un número de 0 a 10.`);
          return;
        }
        cambia(r, { mu: { ...r.modelo.fisica?.mu, [cual]: x ?? undefined } }, pon(nombre, x));
      }),
  };
}

function angulo(r: VectoresRegion, f: Fisica, clave: 'theta' | 'theta2', nombre: string): OpcionMenu {
  const valor = f[clave] ?? 0;
  return {
    label: `${nombre} (${coma(valor, 6)}°)…`,
    icon: 'fa-solid fa-angle-up',
    title: 'De 0° a 75°',
    run: () =>
      void pideNumero(
        nombre,
        'En grados (de 0 a 75):',
        enCampo(valor),
        (x) => {
          if (x === null || x < 0 || x > 75) avisa('El ángulo va de 0° a 75°.');
          else {
            cambia(r, { [clave]: x }, `${nombre}: ${x}°`);
            asegura(r);
          }
        },
        '°',
      ),
  };
}

function pivote(r: VectoresRegion, f: Fisica): OpcionMenu {
  const [x, y] = (f.pivote ?? [0, 0]) as P2;
  const u = f.unidadPos ?? 'm';
  return {
    label: `Pivote en x = ${coma(x, 6)} ${u}…`,
    icon: 'fa-solid fa-caret-up',
    title: 'También se arrastra en el dibujo',
    run: () =>
      void pideNumero(
        'Pivote',
        `Su x, en ${u}:`,
        enCampo(x),
        (nuevo) => {
          if (nuevo === null) avisa('El pivote necesita un lugar: escriba su x.');
          else cambia(r, { pivote: [nuevo, y] }, 'Mover el pivote');
        },
        u,
      ),
  };
}

function escala(r: VectoresRegion, f: Fisica): OpcionMenu {
  const { unidadF = 'N', unidadPos = 'u', velocidades = f.plantilla === 'bote' } = r.escalaFuerzas() ?? {};
  const que = velocidades ? 'Escala de las velocidades' : 'Escala de las fuerzas';
  return {
    label: `${que}…`,
    icon: 'fa-solid fa-up-right-and-down-left-from-center',
    title: 'Cuán largas se dibujan las flechas; no cambia ningún número',
    run: () =>
      void pideNumero(
        que,
        `¿Cuántos ${unidadF} por cada ${unidadPos} del dibujo? (vacío = automática)`,
        enCampo(f.escalaF),
        (x) => {
          if (x === null) cambia(r, { escalaF: undefined }, `${que}: automática`);
          else if (x > 0) cambia(r, { escalaF: x }, `${que}: 1 ${unidadPos} ↔ ${x} ${unidadF}`);
          else avisa(`La escala tiene que ser positiva (por ejemplo, 10: 1 ${unidadPos} ↔ 10 ${unidadF}).`);
        },
      ),
  };
}

/** The numbers of a set-up, each with its value. */
export function datosDe(r: VectoresRegion, f: Fisica): OpcionMenu[] {
  const tipo = tipoDe(f);
  const angulos = {
    plano: [angulo(r, f, 'theta', 'Ángulo del plano')],
    polea: [angulo(r, f, 'theta', 'Ángulo del plano')],
    cadena: [angulo(r, f, 'theta', 'Ángulo del plano izquierdo'), angulo(r, f, 'theta2', 'Ángulo del plano derecho')],
  }[f.plantilla as string];
  const roza = tipo === 'rozamiento' || tipo === 'cadena';
  return [
    ...(angulos ?? []),
    ...(roza ? [coeficiente(r, f, 's'), coeficiente(r, f, 'k')] : []),
    ...(tipo === 'momento' ? [pivote(r, f)] : []),
    ...(f.plantilla === 'libre' ? [] : [escala(r, f)]),
  ];
}
