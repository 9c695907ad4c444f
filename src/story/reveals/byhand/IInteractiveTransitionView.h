// Hides a change until the player has tapped, swept or peeled the old look away.
#pragma once
#include "foundation/fibers/routine.h"
#include "foundation/records/members.h"

#include <memory>
#include <string>

class Camera;
class Texture;
struct Bitmap;

NAMED_ENUM(InteractiveCustomizationTransitionType, Paint, Peel, TapToPlace, TapToRemove)

// Both pictures are square, framed as the screen is. At first there is only the one before; later
// each holds no more than what the change takes away or brings.
struct InteractiveCustomizationTransitionAnimationData {
    std::shared_ptr<const Texture> BeforeTexture, AfterTexture;  // either may be none
    std::shared_ptr<const Bitmap> BeforePixels, AfterPixels;     // of differences
    bool DifferencesGenerated = false;
};

// Implemented by views (GenericView).
struct IInteractiveTransitionView {
    virtual ~IInteractiveTransitionView() = default;
    virtual void Init(InteractiveCustomizationTransitionType interaction,
                      const std::string& tutorialText) = 0;
    virtual void SetViewCamera(Camera& camera) = 0;  // of its layer
    // Twice: with the place as it was, then with the differences.
    virtual void SetTextures(const InteractiveCustomizationTransitionAnimationData& textures) = 0;
    virtual Routine RemoveFlow() = 0;  // ends when all is revealed
    virtual bool RequireAfterTexture() const = 0;
    virtual bool BeforeTextureShouldBeDifferences() const = 0;
};
