// Takes the place of what people and places are drawn with, and shows how large its pixels are on
// the screen, or which of its copies is drawn.
#pragma once
#include "engine/draw/material.h"

#include <map>

class Node;

class DebugTexture {
public:
    enum class Shows { Pixels, Levels };
    static void AddShaders();

    // On all that is active from this node on: fabrics, make-up, paint and pictures. What they
    // showed before is gone. Says how many there were.
    int ApplyDebugTexture(Node& node, Shows shows);

    // One for each size.
    const SharedTexture& Get(int width, int height, Shows shows);

private:
    std::map<std::tuple<int, int, Shows>, SharedTexture> textures_;
};
