#include "scene.frag"
