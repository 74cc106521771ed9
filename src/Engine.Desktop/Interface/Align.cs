namespace Engine.Desktop;

enum Align { Left, Centre, Right }
