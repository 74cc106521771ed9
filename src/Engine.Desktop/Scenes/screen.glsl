// Tone mapping: bright light keeps most of its colour, and dark corners stay visible. Each channel has its own curve, so that shadows are
// slightly blue and highlights slightly golden. The fractions are close approximations of these curves that need no root.
vec3 toScreen(vec3 colour)
{
    const vec3 A = vec3(1.00493, 1.00539, 1.00627), B = vec3(0.169735, 0.198988, 0.2939), C = vec3(0.000752917, 0.000970877, 0.00170872);
    const vec3 D = vec3(0.192139, 0.224946, 0.327299), E = vec3(0.0308997, 0.0347086, 0.0480848), F = vec3(8.83441e-06, 1.07403e-05, 1.57608e-05);
    return ((A * colour + B) * colour + C) * colour / (((colour + D) * colour + E) * colour + F);
}
