import { registra } from '../../torv';
import { Sheet } from './sheet';

export { Sheet } from './sheet';

declare module '../../torv' {
  interface Modulos {
    Sheet: typeof Sheet;
  }
}
registra('Sheet', Sheet);
