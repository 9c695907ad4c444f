/*
 * Turns a light on just before a fitting camera draws and off again afterwards, so that it doesn't
 * shine for the other cameras. Two camera events drive this, and ShinesFor decides for both.
 * Whether the light takes part at all depends on its node being active, which at first follows
 * isDefault.
 */
#include "CharacterLight.h"

#include "IShadowDistanceCalculator.h"
#include "engine/draw/cameras/camera.h"
#include "engine/draw/cameras/light.h"
#include "engine/node/node.h"
#include "story/cameras/RenderLayers.h"
#include "story/cameras/SecondaryLocationCamera.h"

void CharacterLight::Members(MemberList& m) {
    m("ambientColour", ambientColour);
    m("ambientIntensity", ambientIntensity);
    m("isDefault", isDefault);
}

void CharacterLight::OnCreated() {
    light_ = Owner().Find<Light>();
    if (!light_) light_ = &Owner().Add<Light>();
    light_->layers = RenderLayers::peopleMask;
    SetLightOn(false);
    aboutToDraw_ = Camera::AboutToDraw.Connect([this](Camera& camera) {
        if (!ShinesFor(camera)) return;
        SetLightOn(true);
        // The distance belongs to the light in use, so it is updated only when this one is about
        // to shine.
        if (ShadowDistanceCalculator) ShadowDistanceCalculator->UpdateVellumShadowDistance(Owner());
    });
    drawn_ = Camera::Drawn.Connect([this](Camera& camera) {
        if (ShinesFor(camera)) SetLightOn(false);
    });
    Owner().SetActive(isDefault);
}

// An active light shines for the camera above it, and for the one that shows copies of people,
// because copies must look the same.
bool CharacterLight::ShinesFor(const Camera& camera) const {
    const bool seesCopies = camera.layers == SecondaryLocationCamera::visibleLayers;
    return Owner().Active() && (seesCopies || Owner().FindAbove<Camera>() == &camera);
}

void CharacterLight::SetLightOn(bool isOn) {
    // Set at each switch, so changed fields show in the next draw. An intensity of 0.25 goes a
    // quarter of the way to ambientColour.
    light_->ambient = LerpNoClamp({}, ambientColour, ambientIntensity);
    light_->SetEnabled(isOn);
    SetEnabled(isOn);
}
