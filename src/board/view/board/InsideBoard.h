// On what lies on the board's cells: where a board scrolls, nothing of it is seen beyond the edge
// at which pieces come in. What flies does without.
#pragma once
#include "engine/draw/cameras/visible.h"
#include "engine/node/component.h"

class VisualBoard;

class InsideBoard : public Component, public IDrawScope {
public:
    void Hand(DrawScope& scope) override;

    // False on boards that don't scroll: there nothing is cut off.
    static bool ClipBelow(const Node& node, const VisualBoard& board, DrawScope& scope);
};
