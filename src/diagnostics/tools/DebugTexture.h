// Textures that show how large the pixels of a mesh are on the screen, or which of its texture's
// levels is drawn.
#pragma once
#include "engine/draw/material.h"

#include <map>

class Node;

class DebugTexture {
public:
    enum class Shows { Pixels, Levels };

    // On all active meshes from this node on. What they showed before is gone.
    void ApplyDebugTexture(Node& node, Shows shows);

    // One for each size.
    const SharedTexture& Get(int width, int height, Shows shows);

private:
    std::map<std::tuple<int, int, Shows>, SharedTexture> textures_;
};
