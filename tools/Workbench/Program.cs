/*
 * Sets the development flag before the command runs, and returns its exit code.
 */
using Hexbanner.Workbench;

Hexbanner.PlatformUtilities.isDevelopmentBuild = true;
return Commands.Run(args);
