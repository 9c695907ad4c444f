// The paint on a wall. Its picture shows where the paint is, and how light the wall is there. The
// paint itself is the value "paper" of the material. Unless it is scaled, it repeats every metre.
// Nothing is drawn without it.
#pragma once
#include "engine/draw/cameras/sprite.h"

class Wallpaper final : public Sprite {
public:
    static constexpr const char* shader = "Wallpaper";
    static void AddShaders();
    void Draw(DrawList& list) override;
};
