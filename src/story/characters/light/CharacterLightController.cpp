/*
 * Puts a copy of the light rig below the location camera and picks one of its lights by theme,
 * which is the name of the light's node. AttachCameraLight fills the list that the other methods
 * search, so until it has run, themes have no effect.
 */
#include "CharacterLightController.h"

#include "CharacterLight.h"
#include "engine/draw/cameras/camera.h"
#include "engine/node/node.h"
#include "foundation/log/log.h"
#include "story/cameras/ILocationCamera.h"
#include "story/characters/model/LumoraCharactersSetup.h"

static constexpr LogCategory lightLog{"Lights"};

Routine CharacterLightController::AttachCameraLight(
    IShadowDistanceCalculator* characterPlacementShadowDistanceCalculator) {
    co_yield NextStep;
    Camera* const camera = locationCamera_.TryGetCamera();
    Node* const rig =
        camera ? LumoraCharactersSetup::Get().characterLightTemplate.Copy(camera->Owner())
               : nullptr;
    // Without a camera or a rig, the list stays empty.
    if (!rig) co_return;
    // Lights that aren't the default deactivate their nodes in OnCreated, so the search asks for
    // all.
    for (CharacterLight* const light : rig->FindAllBelow<CharacterLight>(Search::All)) {
        light->ShadowDistanceCalculator = characterPlacementShadowDistanceCalculator;
        if (light->isDefault) defaultLight_ = light->Owner();
        lightsByTheme_.emplace_back(light->Owner().name, light->Owner());
    }
}

void CharacterLightController::SetTheme(const std::string& themeId) {
    for (const auto& [theme, light] : lightsByTheme_)
        if (light) light->SetActive(theme == themeId);
    // An empty theme stands for the default light, which the loop may just have turned off.
    if (themeId.empty() && defaultLight_) defaultLight_->SetActive(true);
    if (!themeId.empty() && CurrentLight().empty())
        Log::Warning(lightLog, "There is no light \"{0}\", so people aren't lit", themeId);
}

std::string CharacterLightController::CurrentLight() const {
    for (const auto& [theme, light] : lightsByTheme_)
        if (light && light->ActiveSelf()) return theme;
    return "";
}
