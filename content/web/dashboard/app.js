// Asks for the reports every two seconds and shows a section for each server.
const pollSeconds = 2;

// Backslashes in the server's texts are plain characters, unlike in strict JSON.
const read = async path => JSON.parse((await (await fetch(`${location.origin}/${path}`)).text()).replace(/\\(?!["bfnrt])/g, "\\\\")) ?? {};

const element = (name, text = "") => Object.assign(document.createElement(name), { textContent: text });

// Values only ever become text: they come from other machines.
function rows(values) {
  const table = element("table");
  for (const [name, value] of Object.entries(values ?? {})) {
    if (value === "" || value === null) continue;
    const row = table.insertRow();
    row.insertCell().textContent = name;
    row.insertCell().textContent = typeof value === "object" ? JSON.stringify(value) : value;
  }
  return table;
}

function card(template, fill) {
  const holder = element("div");
  holder.innerHTML = template;
  fill(name => holder.querySelector(`[data-${name}]`));
  return holder;
}

const megabytes = bytes => (bytes / 1048576).toFixed(1) + " MB";

#serverCard
#systemCard
#modulesCard

async function show() {
  const [servers, systems, modules] = await Promise.all(["get-server-info", "get-system-info", "get-modules-info"].map(read));
  const sections = Object.keys(servers).sort().map(id => {
    const section = element("section");
    section.className = "source";
    const cards = element("div");
    cards.className = "cards";
    cards.append(serverCard(servers[id]), systemCard(systems[id]), modulesCard(modules[id]));
    section.append(element("h2", id), cards);
    return section;
  });
  const opened = new Set([...document.querySelectorAll("details[open] summary")].map(summary => summary.textContent));
  document.getElementById("sources").replaceChildren(...(sections.length ? sections : [element("p", "No server has reported yet.")]));
  document.querySelectorAll("details").forEach(details => details.open = opened.has(details.firstChild.textContent));
}

async function keepShowing() {
  try { await show(); } catch (failure) { console.warn(failure); }
  setTimeout(keepShowing, pollSeconds * 1000);
}
keepShowing();
