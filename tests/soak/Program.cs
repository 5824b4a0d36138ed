/*
 * Returns 2 for options it can't read, otherwise the run's result.
 */
using Touchline.Soak;

var options = Options.Read(args);
if (options == null) return 2;
return options.Processes > 1 ? new ManyProcesses(options).Run() : new SoakRun(options).Run();
