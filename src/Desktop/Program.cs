using Hexbanner;
using Hexbanner.Engine;

Startup.Register();
using var host = new WindowHost();
Scenes.Load("Sample");
host.Run();
