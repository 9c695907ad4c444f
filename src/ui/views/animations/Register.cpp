/*
 * Adds the animation systems to the container. SceneObjectAnimationsSystem offers two of its
 * members as interfaces, and ClientAnimationsSystem takes one of them, the logic registry, in its
 * constructor to add its logic there.
 */
#include "ClientAnimationsSystem.h"
#include "boot/di/Container.h"
#include "engine/motion/scene_object_animations.h"

void RegisterViewAnimations(Container& c) {
    constexpr auto name = "SceneObjectAnimationsSystemBuilder";
    c.Add<SceneObjectAnimationsSystem>(name);
    c.Provides(name, &SceneObjectAnimationsSystem::logicRegistry)
        .As<ISceneObjectAnimationLogicRegistry>();
    c.Provides(name, &SceneObjectAnimationsSystem::playerFactory)
        .As<ISceneObjectAnimationPlayerFactory>();
    c.Add<ClientAnimationsSystem, ISceneObjectAnimationLogicRegistry>(
        "ClientAnimationsSystemBuilder");
}

void RegisterViewAnimationClasses() { ClientAnimationsSystem::RegisterClasses(); }
