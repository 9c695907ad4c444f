#include "CharacterSpinnerController.h"

#include "SpinnerPivot.h"
#include "story/characters/loading/ICharacterPlacementController.h"
#include "story/characters/model/Character.h"
#include "story/customization/choosing/IChooseCustomizationFlowEvents.h"
#include "story/customization/core/ICustomizable.h"

#include <algorithm>

// ---------------------------------------------------------------- on request
CharacterSpinnerController::CharacterSpinnerController(
    SpinnerPivotControllerRegistry& registry,
    const ICharacterPlacementController& placementController)
    : registry_(registry), placementController_(placementController) {}

CharacterSpinnerController::~CharacterSpinnerController() {
    for (const auto& pivot : pivots_) registry_.Remove(*pivot);
}

ISpinnerPivot* CharacterSpinnerController::TryCreateSpinnerPivot(const Character& character) {
    Node* const placed = placementController_.GetPlacedCharacter(character.CharacterId());
    return placed ? TryCreateSpinnerPivot(*placed) : nullptr;
}

ISpinnerPivot* CharacterSpinnerController::TryCreateSpinnerPivot(Node& character) {
    Node* const rig =
        character.Find<SpinnerPivot>() ? nullptr : CharacterSpinnerPivot::FindRig(character);
    if (!rig) return nullptr;
    const auto& pivot = pivots_.emplace_back(std::make_unique<CharacterSpinnerPivot>(*rig));
    registry_.Add(*pivot);
    return pivot.get();
}

void CharacterSpinnerController::RemoveSpinnerPivot(const ISpinnerPivot* pivot) {
    if (!pivot) return;
    registry_.Remove(*pivot);
    std::erase_if(pivots_, [pivot](const auto& one) { return one.get() == pivot; });
}

// ---------------------------------------------------------------- during choices of the story
CutsceneCharacterSpinningController::CutsceneCharacterSpinningController(
    const ICharacterPlacementController& placementController,
    IChooseCustomizationFlowEvents& flowEvents, SpinnerPivotControllerRegistry& registry)
    : placementController_(placementController),
      registry_(registry),
      flowStarted_(flowEvents.FlowStarted.Connect(
          [this](const SharedCustomizable& customizable, OpenedBy openedBy) {
              if (openedBy == OpenedBy::Story) Begin(customizable->Id());
          })),
      flowEnded_(flowEvents.FlowEnded.Connect([this](const auto&, OpenedBy) { End(); })) {}

CutsceneCharacterSpinningController::~CutsceneCharacterSpinningController() { End(); }

// Finds the person by the customizable's id: "WrennaHair" belongs to Wrenna.
void CutsceneCharacterSpinningController::Begin(const std::string& customizableId) {
    End();
    const auto placed = placementController_.IteratePlacedCharacters();
    const auto owner = std::ranges::find_if(placed, [&](const PlacedCharacter& one) {
        return one.character && !one.id.empty() && customizableId.contains(one.id);
    });
    if (owner == placed.end() || registry_.IsWithinPivot(*owner->character)) return;
    Node* const rig = CharacterSpinnerPivot::FindRig(*owner->character);
    if (!rig) return;
    spinnerPivot_ = std::make_unique<CharacterSpinnerPivot>(*rig);
    registry_.Add(*spinnerPivot_);
}

void CutsceneCharacterSpinningController::End() {
    if (spinnerPivot_) registry_.Remove(*spinnerPivot_);
    spinnerPivot_ = nullptr;
}
