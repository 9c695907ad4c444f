/*
 * Creates one logic for each kind of scene record that has behaviour, registers them, and returns
 * a handle that owns them all. The caller must hold the handle for as long as the registry may use
 * the logics.
 */
#include "RegisterLevelCutsceneLogic.h"

#include "LevelCutsceneActions.h"
#include "LevelCutsceneAnimations.h"
#include "LevelCutsceneMoveables.h"

std::shared_ptr<void> RegisterLevelCutsceneLogic::RegisterLogic(
    IActionLogicRegistry& actionLogicRegistry, const LevelCutsceneStage& stage) {
    const auto logics = std::make_shared<std::vector<std::unique_ptr<IActionLogic>>>();
    const auto add = [&](auto logic) {
        // Each logic lives on the heap, so the registered reference stays valid when the vector
        // grows.
        actionLogicRegistry.Register(*logics->emplace_back(std::move(logic)));
    };
    // Each moveable logic copies this struct, but the controller and moveables it refers to must
    // outlive them.
    const LevelCutsceneMoveableServices moving{controller_, stage.moveables};
    add(std::make_unique<LevelCutscenePauseLogic>(controller_));
    add(std::make_unique<LevelCutsceneFocalPointLogic>(controller_));
    add(std::make_unique<LevelCutsceneTimedMoveableLogic>(moving));
    add(std::make_unique<LevelCutsceneMoveableLogic>(moving));
    add(std::make_unique<LevelCutsceneEndStateMoveableLogic>(moving));
    add(std::make_unique<LevelCutsceneEndStateAnimationLogic>(controller_, stage.animations));
    add(std::make_unique<LevelCutsceneMovesBasedAnimationLogic>(controller_, stage.animations));
    add(std::make_unique<LevelCutsceneDisableObjectLogic>(stage.moveables));
    add(std::make_unique<LevelCharacterLoadoutLogic>(stage.placement));
    return logics;
}
