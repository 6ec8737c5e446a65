export { lecturaDudosa } from './alias';
export { REG } from './entradas';
export { isUnit, parseUnit, resolveSym } from './lee';
