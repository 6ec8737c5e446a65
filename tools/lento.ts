// `VITE_LENTO=4 npx vitest run --project=navegador`: as on a machine four times as slow, which finds tests, and a program,
// that hang on speed.
import { beforeAll } from 'vitest';
import { cdp } from 'vitest/browser';

const rate = Number(import.meta.env.VITE_LENTO ?? 1);
if (rate > 1) beforeAll(() => cdp().send('Emulation.setCPUThrottlingRate', { rate }));
