// Holds a picture of the place over that place, on a canvas, also when the window gets another
// shape and the camera shows more or less. Parts of the picture go from 0 to 1, from its lower left
// corner.
#pragma once
#include "engine/node/component.h"
#include "foundation/values/rect.h"

struct ILocationCamera;

class PictureFrame : public Component {
public:
    // What the camera shows right now is what the picture holds. It has to stand still from now on.
    void TakenBy(ILocationCamera& camera);
    void OnUpdate() override;

    Rect Seen() const;                      // the part of it that is still on the screen
    Vector2 Size() const;                   // in units of the canvas
    Vector2 PartAt(Vector2 screen) const;   // under a place on the screen
    Vector2 ScreenAt(Vector2 part) const;   // and back
    Vector2 PlaceAt(Vector2 screen) const;  // from its middle, in units of the canvas

private:
    ILocationCamera* camera_ = nullptr;
    Vector3 low_, high_;  // its corners in the world
    Vector2 screen_;
};
