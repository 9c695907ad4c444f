// On things that are drawn on the cells. If the board scrolls, they are cut off at the edge where
// new pieces come in. Flying things don't have this.
#pragma once
#include "engine/draw/cameras/visible.h"
#include "engine/node/component.h"

class VisualBoard;

class InsideBoard : public Component, public IDrawScope {
public:
    void Hand(DrawScope& scope) override;

    // Returns false, and clips nothing, if the board doesn't scroll.
    static bool ClipBelow(const Node& node, const VisualBoard& board, DrawScope& scope);
};
