/*
 * Makes highlights on people pulse. ShowHighlight marks a category on one visualizer and starts a
 * fiber, which writes the current colour to a global shader value in each step. All highlighted
 * people share this value, so they pulse together. The methods that hide highlights also stop the
 * fiber once no visualizer is listed.
 */
#include "CharacterHighlightController.h"

#include "engine/draw/material.h"
#include "engine/models/highlight.h"
#include "engine/node/templates.h"
#include "foundation/collections/contains.h"
#include "foundation/time/clock.h"
#include "story/characters/loading/ICharacterPlacementController.h"
#include "story/characters/model/CharacterVisualizer.h"

#include <algorithm>

void CharacterHighlightSettings::Members(MemberList& m) {
    m("colour1", colour1);
    m("colour2", colour2);
    m("animation", animation);
}

const CharacterHighlightSettings& LumoraCharacterLightingAssets::GetCharacterHighlightSettings()
    const {
    // Static, because the controller keeps a reference to the returned settings.
    static const CharacterHighlightSettings none;
    const auto* const written =
        Templates::Current().FindData<CharacterHighlightSettings>(CharacterHighlightSettings::path);
    return written ? *written : none;
}

CharacterHighlightController::CharacterHighlightController(
    ICharacterPlacementController& characterPlacementController,
    const ILumoraCharacterLightingAssets& assets)
    : characterPlacementController_(characterPlacementController),
      settings_(assets.GetCharacterHighlightSettings()) {
    globalShaderValues.Set(Highlight::isOn, 0.0f);
}

// Returns null if the character isn't placed or has no visualizer. Showing and hiding then leave
// the highlights as they are.
CharacterVisualizer* CharacterHighlightController::FindVisualizer(
    const std::string& characterId) const {
    const Node* const character = characterPlacementController_.GetPlacedCharacter(characterId);
    return character ? character->Find<CharacterVisualizer>() : nullptr;
}

void CharacterHighlightController::ShowHighlight(const std::string& characterId,
                                                 const std::string& category, bool clearOthers) {
    CharacterVisualizer* const visualizer = FindVisualizer(characterId);
    if (!visualizer) return;
    using Others = CharacterVisualizer::Others;
    visualizer->SetHighlights(category, clearOthers ? Others::Clear : Others::Keep);
    // A visualizer is listed once, however many categories are highlighted on it.
    if (!Contains(modifiedVisualisers_, visualizer, &Ref<CharacterVisualizer>::Get))
        modifiedVisualisers_.emplace_back(visualizer);
    // A running fiber goes on, so another highlight neither restarts the pulse nor fades in again.
    if (highlightUpdateFiber_.IsTerminated()) highlightUpdateFiber_.Start(UpdateColour());
}

void CharacterHighlightController::HideHighlights(const std::string& characterId) {
    if (CharacterVisualizer* const visualizer = FindVisualizer(characterId)) {
        visualizer->ClearHighlights();
        std::erase_if(modifiedVisualisers_,
                      [&](const auto& modified) { return modified.Get() == visualizer; });
    }
    if (modifiedVisualisers_.empty()) highlightUpdateFiber_.Terminate();
}

void CharacterHighlightController::HideAllHighlights() {
    for (const Ref<CharacterVisualizer>& visualizer : modifiedVisualisers_)
        if (visualizer) visualizer->ClearHighlights();
    modifiedVisualisers_.clear();
    highlightUpdateFiber_.Terminate();
}

Routine CharacterHighlightController::UpdateColour() {
    const float duration = settings_.AnimationDuration();
    float timer = 0, featherIn = 0;
    while (true) {
        timer += frameClock.step;
        // Keeps the rest of the step, so the rhythm stays even: with a duration of 2, a timer of
        // 2.1 becomes 0.1.
        if (timer > duration) timer -= duration;
        // The curve may leave the range from 0 to 1, and LerpNoClamp would then go beyond the two
        // colours.
        const float part = std::clamp(settings_.animation(timer), 0.0f, 1.0f);
        Colour colour = LerpNoClamp(settings_.colour1, settings_.colour2, part);
        // Fades the highlight in when the fiber starts: with steps of 0.1, alpha is multiplied by
        // 0.3, then 0.6, then 0.9.
        if (featherIn < 1) {
            featherIn += 3 * frameClock.step;
            colour.a *= featherIn;
        }
        globalShaderValues.Set(Highlight::colour, colour);
        co_yield NextStep;
    }
}
