namespace Engine.Desktop;

enum Weapon { None, Axe, Staff }
