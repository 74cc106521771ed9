namespace Engine.Desktop;

/// <summary>How a part of a picture stands out from its ground.</summary>
enum Form
{
    /// <summary>A round edge, then a gentle ridge, as its material has it.</summary>
    Solid,

    /// <summary>Swollen all over, like a fruit.</summary>
    Round,

    /// <summary>Slanted at every straight edge and flat on top, like a gem.</summary>
    Cut,

    /// <summary>Flush with what lies below it, like a pattern or the face of a box. It casts no shadow.</summary>
    Flat,
}

/// <summary>A part of a picture: where it lies, what it is made of, how it bulges, and how much brighter it is than its material.</summary>
sealed record Layer(float[] Mask, Paint Paint, Form Form = Form.Solid, float Light = 0);
