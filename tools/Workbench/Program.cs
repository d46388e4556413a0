using Hexbanner.Workbench;

return Commands.Run(args);
