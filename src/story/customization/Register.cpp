#include "ChooseCustomizationCameraAnimator.h"
#include "IChooseCustomizationFlowEvents.h"
#include "NoCustomizables.h"
#include "RarityIcon.h"
#include "boot/di/Container.h"
#include "engine/node/component_classes.h"

void RegisterCustomization(Container& c) {
    c.AddClass<NoCustomizables>("NoCustomizables")
        .As<ICustomizableButtonVisibilityRegistry, ICharacterCustomizablesFinder>();
    c.AddClass<NoChoosing>("NoChoosing").As<IChooseCustomizationFlowFactory>();
    c.AddClass<ChooseCustomizationCameraAnimatorFactory, ICustomizationCameraAnimatorFactory>(
         "ChooseCustomizationCameraAnimatorFactory")
        .As<IChooseCustomizationCameraAnimatorFactory>();
    c.AddClass<IChooseCustomizationFlowEvents>("ChooseCustomizationFlowEvents")
        .As<IChooseCustomizationFlowEvents>();
}

void RegisterRarityClasses() { RegisterComponent<RarityIcon>("RarityIcon"); }
