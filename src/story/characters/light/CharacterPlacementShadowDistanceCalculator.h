#pragma once
#include "IShadowDistanceCalculator.h"

struct ICharacterPlacementController;
struct ILocationCamera;

// For the shade that people throw on themselves, see CharacterShadowsRenderFeature.h.
struct CharacterShadows {
    static inline bool isOn = true;
    static inline float distance = 0;  // metres from the light
};

class CharacterPlacementShadowDistanceCalculator final : public IShadowDistanceCalculator {
public:
    static inline float CHARACTER_RADIUS = 0.5f;

    CharacterPlacementShadowDistanceCalculator(
        ICharacterPlacementController& characterPlacementController,
        ILocationCamera& locationCamera)
        : characterPlacementController_(characterPlacementController),
          locationCamera_(locationCamera) {}
    // As it is while nobody stands before the camera.
    void UpdateVellumShadowDistance(Node& light) override;

private:
    ICharacterPlacementController& characterPlacementController_;
    ILocationCamera& locationCamera_;
};
