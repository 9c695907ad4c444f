// What the graphics driver reports. Empty in the back end without pixels.
#pragma once
#include <string>

struct GraphicsFacts {
    std::string device;
    bool usesSoftwareRendering = false;  // if true, every pixel costs time
    bool losesTargets = false;           // after the machine has slept
    int version = 0;                     // of the shading language: 33 is 3.3
    int memory = 0;                      // MB; 0 if it's unknown
    int textureSize = 0, targets = 0;
    bool hasEtc2 = false, hasAstc = false, hasDxt5 = false;  // supported texture compression

    static GraphicsFacts Query();  // needs an open window
};

inline GraphicsFacts graphicsFacts;
