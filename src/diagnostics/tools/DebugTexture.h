// Replaces the textures of people and places, to show how large their pixels are on the screen, or
// which mipmap level is drawn.
#pragma once
#include "engine/draw/material.h"

#include <map>

class Node;

class DebugTexture {
public:
    enum class Mode { Pixels, Levels };
    static void AddShaders();

    // Replaces the textures of all active nodes from this one down: fabrics, make-up, paint and
    // pictures. The old ones are lost. Returns how many were replaced.
    int ApplyDebugTexture(Node& node, Mode shows);

    // There is one texture for each size and mode.
    const SharedTexture& Get(int width, int height, Mode shows);

private:
    std::map<std::tuple<int, int, Mode>, SharedTexture> textures_;
};
