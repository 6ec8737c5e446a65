import { registra } from '../../torv';
import { Graph } from './grafo';

export { Graph };

declare module '../../torv' {
  interface Modulos {
    Graph: typeof Graph;
  }
}
registra('Graph', Graph);
