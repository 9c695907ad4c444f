#pragma once
#include "ICharacterSpinnerController.h"
#include "SpinnerPivotControllerRegistry.h"
#include "story/customization/core/SharedCustomizable.h"

class CharacterSpinnerPivot;
enum class OpenedBy;
struct ICharacterPlacementController;
struct IChooseCustomizationFlowEvents;

class CharacterSpinnerController final : public ICharacterSpinnerController {
public:
    CharacterSpinnerController(SpinnerPivotControllerRegistry& registry,
                               const ICharacterPlacementController& placementController);
    ~CharacterSpinnerController() override;

    ISpinnerPivot* TryCreateSpinnerPivot(Node& character) override;
    ISpinnerPivot* TryCreateSpinnerPivot(const Character& character) override;
    void RemoveSpinnerPivot(const ISpinnerPivot* pivot) override;

private:
    SpinnerPivotControllerRegistry& registry_;
    const ICharacterPlacementController& placementController_;
    std::vector<std::unique_ptr<CharacterSpinnerPivot>> pivots_;
};

// While the story lets the player choose something for a person, the player can turn that person.
// If the player opened the screen for choosing, that screen decides instead.
class CutsceneCharacterSpinningController {
public:
    CutsceneCharacterSpinningController(const ICharacterPlacementController& placementController,
                                        IChooseCustomizationFlowEvents& flowEvents,
                                        SpinnerPivotControllerRegistry& registry);
    ~CutsceneCharacterSpinningController();

private:
    void Begin(const std::string& customizableId);
    void End();

    const ICharacterPlacementController& placementController_;
    SpinnerPivotControllerRegistry& registry_;
    std::unique_ptr<CharacterSpinnerPivot> spinnerPivot_;
    const Connection flowStarted_, flowEnded_;
};
