// Runs the named checks and ends with an error if one failed. Quick ones run side by side; each prints when it ends.
import { spawn } from "node:child_process";

const checks = {
  types: ["tsc -p tsconfig.json", "tsc -p tsconfig.worker.json", "tsc -p tsconfig.node.json"],
  lint: ["biome check --error-on-warnings", "tsx scripts/checkImports.ts"],
  unit: ["vitest run --reporter=dot"],
};

/** The lines by which Playwright tells of each test. Hundreds of them would hide the one that failed. */
const passing = /^(\[\d+\/\d+\]) .*\n/gm;
/** On a terminal a line can be written again: there their number shows that the tests go on. */
const { isTTY } = process.stdout;

function run(command) {
  const started = Date.now();
  return new Promise((resolve) => {
    const child = spawn("npx", ["--no-install", ...command.split(" ")], { stdio: ["ignore", "pipe", "pipe"] });
    let output = "";
    for (const stream of [child.stdout, child.stderr]) {
      stream.on("data", (data) => {
        output += data;
        if (isTTY) for (const [, number] of String(data).matchAll(passing)) process.stdout.write(`\r${number}`);
      });
    }
    child.on("close", (code) => {
      if (isTTY) process.stdout.write("\r");
      const seconds = ((Date.now() - started) / 1000).toFixed(1);
      console.log(`${code ? "FAILED" : "ok"}  ${command}  (${seconds} s)`);
      const isFlaky = /^ +\d+ flaky$/m.test(output);
      if (code || isFlaky) console.log(output.replace(passing, ""));
      if (isFlaky)
        console.log("A test has failed and then passed. What is told above is its fault or the app's: mend it.");
      resolve(code === 0);
    });
  });
}

const wanted = process.argv.slice(2);
const quick = wanted.flatMap((name) => checks[name] ?? []);
const results = await Promise.all(quick.map(run));
if (results.includes(false)) process.exit(1);
if (wanted.includes("browser") && !(await run("playwright test"))) process.exit(1);
