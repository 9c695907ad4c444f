// Cuts off what is drawn on the cells of a scrolling board, at the edges where pieces come and go.
// Effects that fly don't have this component.
#pragma once
#include "engine/draw/cameras/visible.h"
#include "engine/node/component.h"

class VisualBoard;

class InsideBoard : public Component, public IDrawScope {
public:
    void ApplyTo(DrawScope& scope) override;

    // Returns false, and clips nothing, if the board doesn't scroll.
    static bool ClipBelow(const Node& node, const VisualBoard& board, DrawScope& scope);
};
