import { rolldown } from 'rolldown';
import type { Recording } from '../recording';

/** The store's benchmarks as one script, which leaves them in the global `benchmarks`. */
export const bundleBenchmarks = async () => {
  const build = await rolldown({
    input: 'bench/engines/benchmarks.ts',
    tsconfig: 'tsconfig.json',
    resolve: { extensions: ['.web.ts', '.ts', '.js'] },
    transform: { define: { 'process.env.NODE_ENV': '"production"' } },
  });
  const { output } = await build.generate({ format: 'iife', name: 'benchmarks' });
  return output[0].code;
};

export const callBenchmarks = (recording: Recording, names: readonly string[]) =>
  `benchmarks.run(JSON.parse(${JSON.stringify(JSON.stringify(recording))}), ${JSON.stringify(names)})`;
