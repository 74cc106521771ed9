namespace Engine.Desktop;

enum Hat { None, Brim, Hood }
