// Gives a scene the logics for records that follow a level. Scenes in views have their own people
// and things, so each needs its own logics.
#pragma once
#include <memory>

struct IActionLogicRegistry;
struct ICharacterAnimationController;
struct ICharacterPlacementController;
struct IMoveableController;

struct LevelCutsceneStage {
    ICharacterPlacementController& placement;
    IMoveableController& moveables;
    ICharacterAnimationController& animations;
};

struct IRegisterLevelCutsceneLogic {
    virtual ~IRegisterLevelCutsceneLogic() = default;
    // The returned object owns the logics, so keep it as long as the scene.
    virtual std::shared_ptr<void> RegisterLogic(IActionLogicRegistry& actionLogicRegistry,
                                                const LevelCutsceneStage& stage) = 0;
};
