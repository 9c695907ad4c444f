// What moves at this node and below it is there for the eye only: leaves, smoke, somebody's breath.
// As long as nothing else moves on the screen it's drawn 20 times a second (5 where the
// processor draws), and only where it is.
#pragma once
#include "engine/draw/graphics_facts.h"
#include "engine/node/component.h"
#include "visible.h"

class Ornament : public Component, public IDrawScope {
public:
    // Many small things all over the screen: they aren't there where the processor draws.
    bool costly = false;

    void Members(MemberList& m) override { m("costly", costly); }
    void Hand(DrawScope& scope) override {
        scope.ornament = true;
        if (costly && graphicsFacts.drawsOnProcessor) scope.alpha = 0;
    }
};
