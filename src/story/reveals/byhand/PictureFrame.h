// Keeps a picture of a place exactly over that place, even if the window gets another shape and the
// camera shows more or less. Positions in the picture go from 0 to 1, from its lower left corner.
#pragma once
#include "engine/node/component.h"
#include "foundation/values/rect.h"

struct ILocationCamera;

class PictureFrame : public Component {
public:
    // Call this when the picture is taken. From then on, the camera must not move.
    void OnPictureTaken(ILocationCamera& camera);
    void OnUpdate() override;

    Rect Seen() const;                              // the part of it that is still on the screen
    Vector2 Size() const;                           // in units of the canvas
    Vector2 ScreenToPicture(Vector2 screen) const;  // converts from a position on the screen
    Vector2 PictureToScreen(Vector2 part) const;    // the other way round
    Vector2 ScreenToLocal(Vector2 screen) const;    // from its middle, in units of the canvas

private:
    ILocationCamera* camera_ = nullptr;
    Vector3 lowCorner_, highCorner_;  // its corners, in world space
    Vector2 lastScreenSize_;
};
