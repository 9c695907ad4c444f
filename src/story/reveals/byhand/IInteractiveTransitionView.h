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

// Both pictures are square, but show exactly what the screen shows. At first there is only
// BeforeTexture, with the whole old place. Then views get the differences that they ask for:
// BeforeTexture shows what the change removes, and AfterTexture what it adds.
struct InteractiveCustomizationTransitionAnimationData {
    std::shared_ptr<const Texture> BeforeTexture, AfterTexture;  // may be null
    // The pixels that differ; the rest is transparent.
    std::shared_ptr<const Bitmap> BeforePixels, AfterPixels;
    bool DifferencesGenerated = false;
};

// Implemented by views (GenericView).
struct IInteractiveTransitionView {
    virtual ~IInteractiveTransitionView() = default;
    virtual void Init(InteractiveCustomizationTransitionType interaction,
                      const std::string& tutorialText) = 0;
    virtual void SetViewCamera(Camera& camera) = 0;  // the camera of its layer
    // Called twice: with a picture of the old place, then with the differences.
    virtual void SetTextures(const InteractiveCustomizationTransitionAnimationData& textures) = 0;
    virtual Routine RemoveFlow() = 0;  // ends when everything is revealed
    virtual bool RequireAfterTexture() const = 0;
    virtual bool BeforeTextureShouldBeDifferences() const = 0;
};
