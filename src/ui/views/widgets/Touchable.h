// Takes touches on the area of its node, but is invisible.
#pragma once
#include "engine/canvas/graphic.h"

class Touchable : public Graphic {
    void DrawContent(DrawList&) override {}
};
