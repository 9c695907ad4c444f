// Somebody of the story in a picture of a view, as in "Widgets/Person". She looks as the player has
// dressed her, and moves as the view asks her to.
#pragma once
#include "boot/lifecycle/LifecycleBroadcasting.h"
#include "foundation/events/event.h"
#include "foundation/values/vector.h"
#include "story/characters/animation/AnimationNames.h"
#include "story/locations/WeakObjectReference.h"

class TextureImage;

struct CharacterWidgetAnimationData {
    std::string BodyAnimation, FaceAnimation;  // an empty face goes on as it is
    float CrossFadeDuration = 0;               // seconds
};

// For lists that say how somebody moves at which value.
struct CharacterAnimationValue {
    std::string bodyAnimation, faceAnimation;
    float value = 0;

    void Members(MemberList& m);
};

// What is seen has the shape of these pixels, however the picture is shaped.
struct AspectRatioSettings {
    bool overrideAspectRatio = false;
    float xPixels = 0, yPixels = 0;

    void Members(MemberList& m);
};

class CharacterWidget final : public ComponentLifecycleBroadcaster,
                              public ICharacterAnimationExposer {
public:
    void Members(MemberList& m) override;

    TextureImage& Image() const;
    const WeakObjectReference& Character() const { return character_; }
    const std::string& BodyAnimation() const { return bodyAnimation_; }
    const std::string& FaceAnimation() const { return faceAnimation_; }
    Vector3 CameraPosition() const { return cameraPosition_; }  // seen from her feet
    Vector3 CameraRotation() const { return cameraRotation_; }  // degrees
    const ::AspectRatioSettings& AspectRatioSettings() const { return aspectRatioSettings_; }

    // Nobody hears it before she is there.
    void RequestAnimationChange(const CharacterWidgetAnimationData& data) {
        AnimationChangeRequested.Raise(data);
    }
    Event<const CharacterWidgetAnimationData&> AnimationChangeRequested;

    std::vector<ExposedCharacterAnimation> GetExposedAnimations() const override;

private:
    Ref<TextureImage> image_;
    WeakObjectReference character_;
    std::string bodyAnimation_, faceAnimation_;  // when she is first seen
    Vector3 cameraPosition_, cameraRotation_;
    ::AspectRatioSettings aspectRatioSettings_;
};
