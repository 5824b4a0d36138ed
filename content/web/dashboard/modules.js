/**
 * Folds each module's other values under its name, the summary text by which show() reopens
 * entries.
 */
function modulesCard(modules) {
  return card(`#vueComponentTemplate`, part => {
    for (const { name, ...values } of modules ?? []) {
      const details = element("details");
      details.append(element("summary", name), rows(values));
      part("list").append(details);
    }
  });
}
