import { startStandIn } from '../stand-in/server.ts';
import { build } from './build.ts';
import { serveFiles } from './files.ts';

const port = Number(process.env.PORT ?? 4200);
const began = performance.now();

try {
  await build((step) => console.log(`${((performance.now() - began) / 1000).toFixed(0).padStart(4)} s  ${step}`));
  const { address, users } = await startStandIn({ port, serveFiles });
  console.log(`\nThe members' area is open at ${address}\n\nLog in as`);
  for (const { email, password, about } of users) console.log(`  ${email.padEnd(28)} ${password.padEnd(14)} ${about}`);
} catch (error) {
  console.error(`\n${(error as Error).message}`);
  process.exitCode = 1;
}
