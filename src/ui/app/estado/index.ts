export { dondeAutoguardadas, enlazaBarra, updateSaved, updateStatus } from './barra';
export { enlazaMotores } from './motores';
export { enlazaTema, setTheme, toggleTheme } from './tema';
