namespace Engine.Desktop;

sealed record Layer(float[] Mask, Paint Paint);
