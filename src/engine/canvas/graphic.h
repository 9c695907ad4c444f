// What draws itself on a canvas: pictures, texts and shapes of all kinds.
#pragma once
#include "engine/draw/cameras/visible.h"
#include "engine/node/component.h"
#include "foundation/values/colour.h"

// A component beside a graphic that bends, colours or repeats what it draws.
struct IMeshModifier {
    virtual ~IMeshModifier() = default;
    // In the coordinates of the node; four corners for each quad, from the lower left one, against
    // the clock. Their colours aren't multiplied by their alpha here.
    virtual void Modify(std::vector<Vertex>& corners) = 0;
    virtual bool ModifiesWhenOff() const { return false; }
};

class Graphic : public Component, public IVisible {
public:
    void Members(MemberList& m) override;
    void Draw(DrawList& list) final;

    Colour colour;
    bool touch = true;  // it keeps touches from what lies behind

protected:
    virtual void DrawPlain(DrawList& list) = 0;
    Rect Area() const;  // of its node, in its own coordinates
};
