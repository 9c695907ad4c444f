// Shows a person from the story in a view, as in "Widgets/Person". The person looks as the player
// has dressed them, and moves as the view asks.
#pragma once
#include "boot/lifecycle/LifecycleBroadcasting.h"
#include "foundation/events/event.h"
#include "foundation/values/vector.h"
#include "story/characters/animation/AnimationNames.h"
#include "story/locations/WeakObjectReference.h"

class TextureImage;

struct CharacterWidgetAnimationData {
    std::string BodyAnimation, FaceAnimation;  // an empty FaceAnimation changes nothing
    float CrossFadeDuration = 0;               // seconds
};

// An entry in lists that map a value, such as a distance, to animations.
struct CharacterAnimationValue {
    std::string bodyAnimation, faceAnimation;
    float value = 0;

    void Members(MemberList& m);
};

// Gives the camera's picture the proportions of these pixels, whatever shape the image has.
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
    Vector3 CameraPosition() const { return cameraPosition_; }  // relative to the person's feet
    Vector3 CameraRotation() const { return cameraRotation_; }  // degrees
    const ::AspectRatioSettings& AspectRatioSettings() const { return aspectRatioSettings_; }

    // Does nothing until the person has been loaded.
    void RequestAnimationChange(const CharacterWidgetAnimationData& data) {
        AnimationChangeRequested.Raise(data);
    }
    Event<const CharacterWidgetAnimationData&> AnimationChangeRequested;

    std::vector<ExposedCharacterAnimation> GetExposedAnimations() const override;

private:
    Ref<TextureImage> image_;
    WeakObjectReference character_;
    std::string bodyAnimation_, faceAnimation_;  // played first
    Vector3 cameraPosition_, cameraRotation_;
    ::AspectRatioSettings aspectRatioSettings_;
};
