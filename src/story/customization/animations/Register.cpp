#include "CustomizableAnimations.h"
#include "boot/di/Container.h"
#include "engine/node/component_classes.h"

namespace {
struct CustomizationAnimationsSystem {
    explicit CustomizationAnimationsSystem(ISceneObjectAnimationLogicRegistry& logics) {
        logics.RegisterLogic(std::make_unique<CustomizableBuildAnimationLogic>());
        logics.RegisterLogic(std::make_unique<CustomizableSelectAnimationLogic>());
        logics.RegisterLogic(std::make_unique<ScaleChildTransformAnimationLogic>());
    }
};
}  // namespace

void RegisterCustomizationAnimations(Container& c) {
    c.AddClass<CustomizationAnimationsSystem, ISceneObjectAnimationLogicRegistry>(
        "CustomizationAnimationsSystemBuilder");
}

void RegisterCustomizationAnimationClasses() {
    RegisterComponent<CustomizableBuildAnimation>("CustomizableBuildAnimation");
    RegisterComponent<CustomizableSelectAnimation>("CustomizableSelectAnimation");
    RegisterComponent<ScaleChildTransformAnimation>("ScaleChildTransformAnimation");
}
