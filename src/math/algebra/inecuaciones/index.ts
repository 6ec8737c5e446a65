/*
 * Gathers the solver's entry points and a few helpers for sets and numbers in one object, and
 * registers it as a side effect of being imported.
 */
import { registra } from '../../../torv';
import { evalNodo, nodoTxt } from './arbol';
import { dentro, esTodo } from './intervalos';
import { conGriegas } from './lee';
import { txtIntervalos } from './notacion';
import { rNum } from './rac';
import { region } from './region';
import { resuelve } from './resuelve';
import { resuelveSistema } from './sistema';

export type { Region, Restriccion, Vertice } from './region';
export type {
  Caso,
  Escrito,
  FilaSignos,
  Intervalo,
  Marca,
  Nodo,
  Opciones,
  Paso,
  Punto,
  Recta,
  Rel,
  Resultado,
  TablaSignos,
  Tipo,
} from './tipos';

export const Inecuaciones = {
  resuelve,
  resuelveSistema,
  region,
  evalNodo,
  nodoTxt,
  conGriegas,
  Rac: { num: rNum },
  I: { dentro, esTodo, txt: txtIntervalos },
};

/**
 * Declaration merging adds the key to Modulos for the type checker alone; the call below does the
 * registering at run time.
 */
declare module '../../../torv' {
  interface Modulos {
    Inecuaciones: typeof Inecuaciones;
  }
}
registra('Inecuaciones', Inecuaciones);
