export { cierraModal, confirm, modal, modalOpen, prompt } from './dialogo';
export { closeMenus, menu, menus } from './menu';
export { duracionAviso, toast } from './toast';
