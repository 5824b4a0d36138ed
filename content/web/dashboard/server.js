/**
 * Puts the three client counts into the template's marked places and everything else into a table,
 * where rows() leaves out the Error line when its value is empty or null.
 */
function serverCard(info) {
  return card(`#vueComponentTemplate`, part => {
    part("active").textContent = info.activeClients;
    part("highest").textContent = info.highestClients;
    part("total").textContent = info.totalClients;
    part("rows").append(rows({
      "Address": `${info.localIp}:${info.port}`,
      "Modules": `${info.initializedModules} running, ${info.unitializedModules} not`,
      "Refused": info.peersRejected,
      "Received": megabytes(info.incomingTraffic),
      "Sent": megabytes(info.outgoingTraffic),
      "TLS": info.useSecure ? "on" : "off",
      "Error": info.error
    }));
  });
}
