namespace Engine.Desktop;

enum BodyKind { Person, Guard, Orc, Lizard, Skeleton, Wolf, Spider, Elemental }
