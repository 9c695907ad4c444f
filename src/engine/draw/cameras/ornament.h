// Marks a node and everything below it as moving only for decoration: leaves, smoke, someone's
// breath. While nothing else moves on the screen, ornaments are usually drawn only 20 times a
// second. With software rendering, it's usually 5 times, and only the parts that change.
#pragma once
#include "engine/draw/graphics_facts.h"
#include "engine/node/component.h"
#include "visible.h"

class Ornament : public Component, public IDrawScope {
public:
    // For many small things all over the screen: hides them with software rendering.
    bool costly = false;

    void Members(MemberList& m) override { m("costly", costly); }
    void ApplyTo(DrawScope& scope) override {
        scope.isOrnament = true;
        if (costly && graphicsFacts.usesSoftwareRendering) scope.alpha = 0;
    }
};
