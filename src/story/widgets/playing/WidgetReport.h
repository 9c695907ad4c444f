// What Widgets.Print prints about a widget.
#pragma once
#include "foundation/values/vector.h"

#include <string>

class TextureImage;

struct WidgetReport {
    const char* kind;  // "scene" or "person"
    std::string node;
    int layer = 0;
    Vector3 position;
    Vector2 pictureSize;  // 0 by 0 if there is no picture
    bool isShown = false;
};
WidgetReport ReportOf(const char* kind, const TextureImage& image, int layer, Vector3 place);
