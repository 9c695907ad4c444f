// Covers the screen with what the second camera sees: the place as it was before a change.
#pragma once
#include "RevealOverlayAnimation.h"
#include "engine/node/object.h"
#include "foundation/fibers/routine.h"

class RevealOverlayView;
struct ISecondaryLocationCamera;
struct IViewStack;

class RevealOverlayController {
public:
    RevealOverlayController(IViewStack& viewStack,
                            ISecondaryLocationCamera& secondaryLocationCamera)
        : viewStack_(viewStack), secondaryLocationCamera_(secondaryLocationCamera) {}

    // The second camera must be on. Does nothing if the overlay is already there.
    Routine ShowRevealOverlay(RevealOverlayAnimation animation, float duration);
    Routine RemoveRevealOverlay(RevealOverlayAnimation animation, float duration,
                                RevealEdge edge = RevealEdge::Thread);
    void RemoveAtOnce();  // without an animation
    // People cast no shadows on each other, so there are none to remove.
    static constexpr bool IsCharacterDarkenOverlaySupported() { return false; }
    bool IsShown() const { return bool(revealOverlayView_); }

private:
    IViewStack& viewStack_;
    ISecondaryLocationCamera& secondaryLocationCamera_;
    Ref<RevealOverlayView> revealOverlayView_;
};
