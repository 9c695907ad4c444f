/*
 * Stores what a view wants to show of a person: who it is, the first animations, and the camera's
 * place and shape. It loads and draws nothing itself.
 */
#include "CharacterWidget.h"

#include "engine/canvas/image.h"

void CharacterAnimationValue::Members(MemberList& m) {
    m("bodyAnimation", bodyAnimation);
    m("faceAnimation", faceAnimation);
    m("value", value);
}

void AspectRatioSettings::Members(MemberList& m) {
    m("overrideAspectRatio", overrideAspectRatio);
    m("xPixels", xPixels);
    m("yPixels", yPixels);
}

void CharacterWidget::Members(MemberList& m) {
    m("image", image_);
    m("character", character_);
    m("bodyAnimation", bodyAnimation_);
    m("faceAnimation", faceAnimation_);
    m("cameraPosition", cameraPosition_);
    m("cameraRotation", cameraRotation_);
    m("aspectRatioSettings", aspectRatioSettings_);
}

// The image must be set in the view, as it isn't checked here.
TextureImage& CharacterWidget::Image() const { return *image_; }

// Body and face are two separate entries for the same person.
std::vector<ExposedCharacterAnimation> CharacterWidget::GetExposedAnimations() const {
    return {{character_.guid, bodyAnimation_}, {character_.guid, faceAnimation_}};
}
