#include "ChoosingCommands.h"
#include "CustomizationSystem.h"
#include "LinkedCustomizable.h"
#include "boot/di/Container.h"
#include "engine/node/component_classes.h"

void RegisterCustomizationChoosing(Container& c) {
    using System = CustomizationSystem;
    constexpr auto name = "CustomizationSystemBuilder";
    c.Add<System, ICustomizationModel, IViewStack, ISceneObjectAnimationPlayerFactory,
          ICustomizablesRegistry, IPropVisualizerController, ICachedPropVariationLoader,
          IViewFocusAnimatorController, ISystemContentLoader, ICustomizationCameraAnimatorFactory,
          IEpisodeCharacterCustomizablesFactory, IOutfitsCustomizationModel,
          ICustomizableButtonPool>(name);
    c.Gives(name, &System::customizationFlowFactory).As<IChooseCustomizationFlowFactory>();
    c.Gives(name, &System::chooseCustomizationFlowEvents);
    c.Gives(name, &System::customizationTransitionController)
        .As<ICustomizationTransitionController>();
    c.Gives(name, &System::animatorController).As<ICustomizableSelectionAnimatorController>();
    c.Gives(name, &System::customizableVariationButtonFactoryRegistry)
        .As<ICustomizableVariationButtonFactoryRegistry>();
    c.Gives(name, &System::chosenCustomizationValidatorRegistry)
        .As<IChosenCustomizationValidatorRegistry>();
    c.Gives(name, &System::customizationPrizeHandlerRegistry)
        .As<ICustomizationPrizeHandlerRegistry>();
    c.Gives(name, &System::customizationTransitionAnimatorFactoryController)
        .As<ICustomizationTransitionAnimatorFactoryController>();
    c.Gives(name, &System::customizableButtonPoolRegistry).As<ICustomizableButtonPoolRegistry>();
    c.Gives(name, &System::customizableButtonVisibilityRegistry)
        .As<ICustomizableButtonVisibilityRegistry>();
    c.Gives(name, &System::variationSorterRegistry).As<IVariationSorterRegistry>();
    c.Gives(name, &System::customizationAvailabilityProviderRegistry)
        .As<ICustomizationAvailabilityProviderRegistry>();
    c.Gives(name, &System::characterCustomizablesFinder).As<ICharacterCustomizablesFinder>();
    c.Gives(name, &System::chooseCustomizationCameraAnimatorFactory)
        .As<IChooseCustomizationCameraAnimatorFactory>();
    c.Gives(name, &System::choosableCustomizableFactory).As<IChoosableCustomizableFactory>();
    c.Gives(name, &System::customizationSnapshotFactory).As<ICustomizationSnapshotFactory>();

    c.AddClass<LinkedCustomizableController, ICustomizationModel>(
        "LinkedCustomizableSystemBuilder");
    c.AddClass<ChoosingCommands, Commands, ICustomizablesRegistry, IChooseCustomizationFlowFactory,
               IChooseCustomizationFlowEvents, IChooseCustomizationCameraAnimatorFactory,
               ICustomizationPrizeHandlerRegistry, IFlowStack, IViewStack>("ChoosingCommands");
}

void RegisterCustomizationChoosingClasses() {
    RegisterComponent<CustomizableSelectionAnimator>("CustomizableSelectionAnimator");
    RegisterComponent<LinkedCustomizable>("LinkedCustomizable");
}
