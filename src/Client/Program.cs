using Engine.Desktop;

DesktopProgram.Run("Tarsk", 1280, 720, static _ => Startup.Begin());
