namespace Engine.Desktop;

/// <summary>Height profile of a part of a picture, for its shading.</summary>
enum Form
{
    /// <summary>A rounded edge, then a slight slope, as defined by the material.</summary>
    Solid,

    /// <summary>Convex, like a fruit.</summary>
    Round,

    /// <summary>Bevelled at every edge and flat on top, like a gem.</summary>
    Cut,

    /// <summary>Level with the part below it, like a pattern or the front of a box. It casts no shadow.</summary>
    Flat,
}

/// <summary>A part of a picture: its mask, its material, its height profile, and how much brighter it is than the material.</summary>
sealed record Layer(float[] Mask, PictureMaterial PictureMaterial, Form Form = Form.Solid, float Light = 0);
