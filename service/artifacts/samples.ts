/** One artifact of each kind. Their colour stands behind "--accent". */

const inHtml = (text: string) => text.replace(/[<>&"]/g, " ");

/**
 * Angle brackets, ampersands and double quotes in the title become spaces, so it can't open a tag.
 * The page needs storage, a button and a form to work, which a frame without an origin doesn't
 * offer by itself. With nothing stored, Number(null) is 0, so the first click says "Hello, 1!".
 */
export const webPage = (title: string) => `<!doctype html>
<html lang="en">
<head>
<meta charset="utf-8">
<title>${inHtml(title)}</title>
<style>
  :root { --accent: darkorange; }
  body { margin: 0; font: 16px/1.5 system-ui, sans-serif; color: #222; background: #fff; }
  header { padding: 48px 24px; color: #fff; background: var(--accent); }
  h1 { margin: 0; line-height: 1.2; }
  main { display: grid; grid-template-columns: minmax(0, 1fr); gap: 16px; max-width: 600px; margin: auto; padding: 24px; }
  button { padding: 12px 24px; border: 0; border-radius: 24px; font: inherit; color: #fff; background: var(--accent); }
  form { display: flex; gap: 8px; }
  input { flex: 1; min-width: 0; padding: 12px 16px; border: 1px solid #ccc; border-radius: 24px; font: inherit; }
</style>
</head>
<body>
<header><h1>${inHtml(title)}</h1><p>All that one needs to know, on one page.</p></header>
<main>
  <p>People who came here first looked around, then asked, and stayed.</p>
  <button id="count">Say hello</button>
  <form><input name="wish" placeholder="Your wish" aria-label="Your wish" required><button>Keep</button></form>
  <ul id="wishes"></ul>
</main>
<script>
  const button = document.querySelector("#count");
  let visits = Number(localStorage.getItem("visits"));
  button.onclick = () => {
    visits += 1;
    localStorage.setItem("visits", visits);
    button.textContent = "Hello, " + visits + "!";
  };
  document.querySelector("form").addEventListener("submit", (event) => {
    event.preventDefault();
    const wish = document.createElement("li");
    wish.textContent = new FormData(event.target).get("wish");
    document.querySelector("#wishes").append(wish);
    event.target.reset();
  });
</script>
</body>
</html>`;

/**
 * The title stands in a quoted label, which a double quote would end, so quotes and line breaks
 * become spaces. The arrow from D back to B makes a cycle.
 */
export const chart = (title: string) => `flowchart TD
  A["${title.replace(/["\n]/g, " ")}"] --> B{Is it clear?}
  B -->|Yes| C[Begin with the smallest part]
  B -->|Not yet| D[Ask one person]
  D --> B
  C --> E[Look at it after a week]`;

/**
 * The namespace lets the drawing stand alone as an image. Such an image is read as XML, where a
 * bare ampersand or angle bracket in the title would spoil all of it, hence the replacement.
 */
export const drawing = (
  title: string,
) => `<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 320 200" style="--accent: teal">
  <title>${inHtml(title)}</title>
  <rect width="320" height="200" rx="16" fill="#eef3f6"/>
  <circle cx="240" cy="60" r="28" fill="gold"/>
  <path d="M0 160 L90 70 L150 130 L200 90 L320 170 V200 H0 Z" style="fill: var(--accent)"/>
</svg>`;

/**
 * The title is put in unchanged, so it should be a single line: a line break would end the
 * heading. The colons in the table's second row align the first two columns left and the last one
 * right.
 */
export const letter = (title: string) => `# ${title}

Dear reader,

this page says **what**, **why** and **until when**.

| Part | Who | Until |
|:--|:--|--:|
| Plan | Mira | Monday |
| Draft | Noor | Friday |

1. Read it once.
2. Cross out what nobody would miss.
3. Send it.`;

/**
 * Quotes could end the docstring early and a backslash could escape its closing quotes, so both
 * become spaces. Line breaks may stay. Run, it prints {3: ['tea', 'egg'], 4: ['rice', 'salt']}.
 */
export const code = (title: string) => `"""${title.replace(/["\\]/g, " ")}"""


def grouped(words):
    groups = {}
    for word in words:
        groups.setdefault(len(word), []).append(word)
    return groups


print(grouped(["tea", "rice", "egg", "salt"]))`;
