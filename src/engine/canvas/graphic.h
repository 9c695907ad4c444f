// Base class for what is drawn on a canvas, such as pictures, texts and shapes.
#pragma once
#include "engine/draw/cameras/visible.h"
#include "engine/node/component.h"
#include "foundation/values/colour.h"

// Bends, colours or repeats what a graphic on the same node draws.
struct IMeshModifier {
    virtual ~IMeshModifier() = default;
    // The vertices are in the node's coordinates, four for each quad. Those of rectangles run
    // counter-clockwise from the lower left. The colours aren't premultiplied here.
    virtual void Modify(std::vector<Vertex>& corners) = 0;
    virtual bool ModifiesWhenDisabled() const { return false; }
};

class Graphic : public Component, public IVisible {
public:
    void Members(MemberList& m) override;
    void Draw(DrawList& list) final;

    Colour colour;
    bool touch = true;  // can be touched, and blocks touches behind it

protected:
    virtual void DrawContent(DrawList& list) = 0;
    Rect Area() const;  // the node's rectangle in its own coordinates
};
