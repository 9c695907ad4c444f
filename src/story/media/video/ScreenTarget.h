// What films are drawn into: a picture with the shape of the screen.
#pragma once
#include <memory>

class FilmPlayer;
class Target;
class TextureImage;

// The film is drawn into a new one unless the present one fits: windows change their size.
void FitToScreen(FilmPlayer& player, TextureImage& canvas, float scale);
void LetGoOfTarget(FilmPlayer& player, TextureImage& canvas);
