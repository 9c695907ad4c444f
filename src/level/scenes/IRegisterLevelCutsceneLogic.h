// Lets a scene know the records that follow a level. Scenes in views have people and things of
// their own, so each gets logics of its own for them.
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
    // They last as long as what is returned.
    virtual std::shared_ptr<void> RegisterLogic(IActionLogicRegistry& actionLogicRegistry,
                                                const LevelCutsceneStage& stage) = 0;
};
