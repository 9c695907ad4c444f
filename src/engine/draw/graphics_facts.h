// What the graphics card says of itself. Empty without pixels.
#pragma once
#include <string>

struct GraphicsFacts {
    std::string device;
    bool drawsOnProcessor = false;  // each pixel counts there
    bool forgetsTargets = false;    // when the machine has slept
    int version = 0;                // of the shaders' language: 33 is 3.3
    int memory = 0;                 // MB; 0 where nobody tells
    int textureSize = 0, targets = 0;
    bool hasEtc2 = false, hasAstc = false, hasDxt5 = false;  // compressed textures

    static GraphicsFacts Ask();  // the card of the open window
};

inline GraphicsFacts graphicsFacts;
