// One of the lights below a camera. It shines only on people, and only while this camera draws or
// the one that shows copies of people.
#pragma once
#include "engine/node/component.h"
#include "foundation/events/event.h"
#include "foundation/values/colour.h"

class Camera;
class Light;
struct IShadowDistanceCalculator;

// In the content, all lights are active. Those that aren't the default turn themselves off.
class CharacterLight : public Component {
public:
    Colour ambientColour = Colour::FromHex(0xD6DDFC);
    float ambientIntensity = 0.25f;  // how much it brightens the shade
    bool isDefault = false;
    IShadowDistanceCalculator* ShadowDistanceCalculator = nullptr;

    void Members(MemberList& m) override;
    void OnCreated() override;

private:
    bool ShinesFor(const Camera& camera) const;
    void SetLightOn(bool isOn);

    Light* light_ = nullptr;  // on the same node
    Connection aboutToDraw_, drawn_;
};
