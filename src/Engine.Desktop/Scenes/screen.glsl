// From light to what a screen shows: bright light loses little of its colour, and dark corners can still be seen. This fraction comes as near
// to that curve and a gamma of 2.2 as a screen can tell, and needs no root.
vec3 toScreen(vec3 colour)
{
    return (((1.0164 * colour + 0.5048) * colour + 0.00404) * colour + 1.25e-7) / (((colour + 0.5739) * colour + 0.08279) * colour + 3.11e-5);
}
