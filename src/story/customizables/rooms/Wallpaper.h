// What lies on a wall once it is painted: its picture tells where, and how light the wall is there.
// The paint is the value "paper" of its material, one metre wide and high; without one nothing is
// drawn.
#pragma once
#include "engine/draw/cameras/sprite.h"

class Wallpaper final : public Sprite {
public:
    static constexpr const char* shader = "Wallpaper";
    static void AddShaders();
    void Draw(DrawList& list) override;
};
