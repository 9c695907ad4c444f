#pragma once
#include "IShadowDistanceCalculator.h"

struct ICharacterPlacementController;
struct ILocationCamera;

// Settings of the soft shadows on people, see CharacterShadowsRenderFeature.h.
struct CharacterShadows {
    static inline bool isOn = true;
    static inline float distance = 0;  // metres from the light to the farthest person
};

class CharacterPlacementShadowDistanceCalculator final : public IShadowDistanceCalculator {
public:
    static inline float CHARACTER_RADIUS = 0.5f;

    CharacterPlacementShadowDistanceCalculator(
        ICharacterPlacementController& characterPlacementController,
        ILocationCamera& locationCamera)
        : characterPlacementController_(characterPlacementController),
          locationCamera_(locationCamera) {}
    // Changes nothing while nobody is in front of the camera.
    void UpdateVellumShadowDistance(Node& light) override;

private:
    ICharacterPlacementController& characterPlacementController_;
    ILocationCamera& locationCamera_;
};
