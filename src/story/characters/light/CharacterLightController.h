/*
 * Declares the controller that attaches lights to the location camera and switches them by theme.
 */
#pragma once
#include "ICharacterLightController.h"
#include "engine/node/component.h"

#include <utility>
#include <vector>

struct ILocationCamera;

class CharacterLightController final : public ICharacterLightController {
public:
    explicit CharacterLightController(ILocationCamera& locationCamera)
        : locationCamera_(locationCamera) {}

    Routine AttachCameraLight(
        IShadowDistanceCalculator* characterPlacementShadowDistanceCalculator) override;
    void SetTheme(const std::string& themeId) override;
    std::string CurrentLight() const override;

private:
    ILocationCamera& locationCamera_;
    /* Node names with their lights. A light can go away before the controller does, so check the
       Ref before use. */
    std::vector<std::pair<std::string, Ref<Node>>> lightsByTheme_;
    Ref<Node> defaultLight_;
};
