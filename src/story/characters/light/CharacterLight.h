// One of the lights below a camera. It shines on people only, and only while that camera draws.
#pragma once
#include "engine/node/component.h"
#include "foundation/events/event.h"
#include "foundation/values/colour.h"

class Camera;
class Light;
struct IShadowDistanceCalculator;

// Content leaves all of them switched on: the one that isn't default switches itself off.
class CharacterLight : public Component {
public:
    Colour ambientColour = Colour::FromHex(0xD6DDFC);
    float ambientIntensity = 0.25f;  // how much of it the shade takes on
    bool isDefault = false;
    IShadowDistanceCalculator* ShadowDistanceCalculator = nullptr;

    void Members(MemberList& m) override;
    void OnCreated() override;

private:
    bool IsMeant(const Camera& camera) const;
    void Shine(bool isOn);

    Light* light_ = nullptr;  // beside it
    Connection aboutToDraw_, drawn_;
};
