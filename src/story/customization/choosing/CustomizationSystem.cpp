/*
 * Builds the objects behind choices and connects them to each other and to the services passed in.
 * One events object links the flow to the selection animations and the camera, and the registries
 * are passed on while they are still nearly empty, to be filled by others later. The constructor's
 * body then adds what needs finished members: the basic visibility rule and the loading of the
 * button pools.
 */
#include "CustomizationSystem.h"

#include "cloud/content/ISystemContentLoader.h"

// Members are constructed in the order of their declaration in the header, whatever the order of
// this list. Keep the two the same, and declare a member before those that it is passed to.
CustomizationSystem::CustomizationSystem(
    ICustomizationModel& customizationModel, IViewStack& viewStack,
    ISceneObjectAnimationPlayerFactory& animationPlayerFactory,
    ICustomizablesRegistry& customizablesRegistry,
    IPropVisualizerController& propVisualizerController,
    ICachedPropVariationLoader& cachedPropVariationLoader,
    IViewFocusAnimatorController& viewFocusAnimatorController,
    ISystemContentLoader& systemContentLoader,
    ICustomizationCameraAnimatorFactory& customizationCameraAnimatorFactory,
    IEpisodeCharacterCustomizablesFactory& episodeCharacterCustomizablesFactory,
    const IOutfitsCustomizationModel& outfitsCustomizationModel,
    ICustomizableButtonPool& customizableButtonPool)
    : visibilityChecker_(customizationModel),
      defaultButtonFactory_(outfitsCustomizationModel),
      selectionPlayer_(animationPlayerFactory.CreatePlayer()),
      customizableButtonPoolRegistry(customizableButtonPool),
      customizationTransitionController(customizationModel,
                                        customizationTransitionAnimatorFactoryController),
      customizationSnapshotFactory(customizationModel),
      characterCustomizablesFinder(episodeCharacterCustomizablesFactory, customizablesRegistry,
                                   customizableButtonVisibilityRegistry),
      choosableCustomizableFactory(customizablesRegistry, variationSorterRegistry,
                                   characterCustomizablesFinder, outfitsCustomizationModel),
      customizationFlowFactory(
          {.events = chooseCustomizationFlowEvents,
           .viewStack = viewStack,
           .customizationModel = customizationModel,
           .propVisualizerController = propVisualizerController,
           .cachedPropVariationLoader = cachedPropVariationLoader,
           .transitionController = customizationTransitionController,
           .viewFocusAnimatorController = viewFocusAnimatorController,
           .snapshotFactory = customizationSnapshotFactory,
           .customizableVariationButtonFactory = customizableVariationButtonFactoryRegistry,
           .chosenCustomizationValidator = chosenCustomizationValidatorRegistry,
           .choosableCustomizableFactory = choosableCustomizableFactory,
           .outfitsModel = outfitsCustomizationModel}),
      animatorController(selectionPlayer_, chooseCustomizationFlowEvents),
      chooseCustomizationCameraAnimatorFactory(chooseCustomizationFlowEvents,
                                               customizationCameraAnimatorFactory) {
    // Without this handler the registry would start out with every button hidden.
    customizableButtonVisibilityRegistry.Register(visibilityChecker_);
    // The registry has no added pools yet at this point. The routine checks the list as it goes,
    // so it also loads those registered before it ends. It works on the registry member, so this
    // object must outlive the loading.
    systemContentLoader.RegisterInitializer("CustomizableButtonPool",
                                            customizableButtonPoolRegistry.LoadPool());
}
