// The picture that a film is drawn into, which has the shape of the screen.
#pragma once
#include <memory>

class FilmPlayer;
class Target;
class TextureImage;

// Gives the film a new picture if the current one doesn't fit, because windows can be resized.
void FitToScreen(FilmPlayer& player, TextureImage& canvas, float scale);
void ReleaseTarget(FilmPlayer& player, TextureImage& canvas);
