// From light to what a screen shows.
vec3 toScreen(vec3 colour)
{
    colour *= 1.15;
    colour = clamp(colour * (2.5 * colour + 0.05) / (colour * (2.4 * colour + 0.6) + 0.15), 0.0, 1.0);
    vec3 root = sqrt(colour);
    return mix(root, sqrt(root), 0.14);   // very near to pow(colour, 1.0 / 2.2), and faster
}
