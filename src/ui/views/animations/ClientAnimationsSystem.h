// Registers the animations that templates can use, with their logic.
#pragma once

struct ISceneObjectAnimationLogicRegistry;

struct ClientAnimationsSystem {
    explicit ClientAnimationsSystem(ISceneObjectAnimationLogicRegistry& logics);
    static void RegisterClasses();  // so that templates can use them
};
