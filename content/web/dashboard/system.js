/**
 * Turns whatever fields the system report holds into table rows.
 */
function systemCard(info) {
  return card(`#vueComponentTemplate`, part => part("rows").append(rows(info)));
}
