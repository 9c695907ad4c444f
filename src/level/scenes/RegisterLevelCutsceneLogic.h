/*
 * Ties the scene logics to one shared controller. RegisterLogic can be called for different
 * stages, and each call makes its own set of logics, which lives as long as the returned handle.
 */
#pragma once
#include "IRegisterLevelCutsceneLogic.h"
#include "LevelCutscenesController.h"

class RegisterLevelCutsceneLogic final : public IRegisterLevelCutsceneLogic {
public:
    explicit RegisterLevelCutsceneLogic(LevelCutscenesController& controller)
        : controller_(controller) {}
    std::shared_ptr<void> RegisterLogic(IActionLogicRegistry& actionLogicRegistry,
                                        const LevelCutsceneStage& stage) override;

private:
    LevelCutscenesController& controller_;
};

// Creates the controller, and adds these logics to the scenes that play in the story's places.
struct LevelCutsceneSystem {
    LevelCutsceneSystem(ICharacterPlacementController& placement,
                        IActionLogicRegistry& actionLogicRegistry, IMoveableController& moveables,
                        ICharacterAnimationController& animations, ILevelSessionEvents& events)
        : levelCutscenesController(events),
          locationRegistration_(registerLevelCutsceneLogic.RegisterLogic(
              actionLogicRegistry, {placement, moveables, animations})) {}

    // The order of these members matters: the controller comes first because the registrar refers
    // to it, and the registration comes last because it uses both. Destruction runs backwards, so
    // the system drops its handle to the logics before the controller goes.
    LevelCutscenesController levelCutscenesController;
    RegisterLevelCutsceneLogic registerLevelCutsceneLogic{levelCutscenesController};

private:
    const std::shared_ptr<void> locationRegistration_;
};
