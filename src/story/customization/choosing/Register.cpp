#include "ChooseCustomizationCameraAnimator.h"
#include "IChooseCustomizationFlowEvents.h"
#include "NoCustomizables.h"
#include "boot/di/Container.h"

void RegisterCustomizationChoosing(Container& c) {
    c.AddClass<NoCustomizables>("NoCustomizables")
        .As<ICustomizableButtonVisibilityRegistry, ICharacterCustomizablesFinder>();
    c.AddClass<NoChoosing>("NoChoosing").As<IChooseCustomizationFlowFactory>();
    c.AddClass<ChooseCustomizationCameraAnimatorFactory, ICustomizationCameraAnimatorFactory>(
         "ChooseCustomizationCameraAnimatorFactory")
        .As<IChooseCustomizationCameraAnimatorFactory>();
    c.AddClass<IChooseCustomizationFlowEvents>("ChooseCustomizationFlowEvents")
        .As<IChooseCustomizationFlowEvents>();
}
