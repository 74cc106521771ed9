using Varnholt;

return CommandLine.Run(args);
