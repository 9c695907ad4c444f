#include "ScreenTarget.h"

#include "engine/canvas/image.h"
#include "engine/draw/cameras/camera.h"
#include "engine/draw/texture.h"
#include "engine/video/film_player.h"

#include <algorithm>

void FitToScreen(FilmPlayer& player, TextureImage& canvas, float scale) {
    const int width = std::max(int(screenSize.x * scale), 1),
              height = std::max(int(screenSize.y * scale), 1);
    if (canvas.texture && canvas.texture->Width() == width && canvas.texture->Height() == height)
        return;
    const auto target = std::make_shared<Target>(width, height);
    player.SetTarget(target);
    canvas.texture = target;
}

void ReleaseTarget(FilmPlayer& player, TextureImage& canvas) {
    player.SetTarget(nullptr);
    canvas.texture = nullptr;
}
