// The animations that screens are made of, each with its logic.
#pragma once

struct ISceneObjectAnimationLogicRegistry;

struct ClientAnimationsSystem {
    explicit ClientAnimationsSystem(ISceneObjectAnimationLogicRegistry& logics);
    static void RegisterClasses();  // for templates
};
