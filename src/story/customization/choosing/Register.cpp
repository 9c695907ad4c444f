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
    c.Provides(name, &System::customizationFlowFactory).As<IChooseCustomizationFlowFactory>();
    c.Provides(name, &System::chooseCustomizationFlowEvents);
    c.Provides(name, &System::customizationTransitionController)
        .As<ICustomizationTransitionController>();
    c.Provides(name, &System::animatorController).As<ICustomizableSelectionAnimatorController>();
    c.Provides(name, &System::customizableVariationButtonFactoryRegistry)
        .As<ICustomizableVariationButtonFactoryRegistry>();
    c.Provides(name, &System::chosenCustomizationValidatorRegistry)
        .As<IChosenCustomizationValidatorRegistry>();
    c.Provides(name, &System::customizationPrizeHandlerRegistry)
        .As<ICustomizationPrizeHandlerRegistry>();
    c.Provides(name, &System::customizationTransitionAnimatorFactoryController)
        .As<ICustomizationTransitionAnimatorFactoryController>();
    c.Provides(name, &System::customizableButtonPoolRegistry).As<ICustomizableButtonPoolRegistry>();
    c.Provides(name, &System::customizableButtonVisibilityRegistry)
        .As<ICustomizableButtonVisibilityRegistry>();
    c.Provides(name, &System::variationSorterRegistry).As<IVariationSorterRegistry>();
    c.Provides(name, &System::customizationAvailabilityProviderRegistry)
        .As<ICustomizationAvailabilityProviderRegistry>();
    c.Provides(name, &System::characterCustomizablesFinder).As<ICharacterCustomizablesFinder>();
    c.Provides(name, &System::chooseCustomizationCameraAnimatorFactory)
        .As<IChooseCustomizationCameraAnimatorFactory>();
    c.Provides(name, &System::choosableCustomizableFactory).As<IChoosableCustomizableFactory>();
    c.Provides(name, &System::customizationSnapshotFactory).As<ICustomizationSnapshotFactory>();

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
