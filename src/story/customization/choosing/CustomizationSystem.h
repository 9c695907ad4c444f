// Everything that choices need, including the registries with which other rooms can extend them.
#pragma once
#include "CharacterCustomizablesFinder.h"
#include "ChoosableCustomizable.h"
#include "ChooseCustomizationCameraAnimator.h"
#include "ChooseCustomizationFlow.h"
#include "CustomizableSelectionAnimatorController.h"
#include "CustomizationRegistries.h"
#include "CustomizationSnapshot.h"
#include "CustomizationTransitionController.h"
#include "DefaultCustomizableVariationButtonFactory.h"
#include "engine/motion/scene_object_animations.h"

struct ISystemContentLoader;

// The parts hold references and pointers to one another, so a copied or moved system would still
// refer to the parts of the first one. Keep it in one place for as long as anyone uses its
// members.
class CustomizationSystem {
public:
    CustomizationSystem(ICustomizationModel& customizationModel, IViewStack& viewStack,
                        ISceneObjectAnimationPlayerFactory& animationPlayerFactory,
                        ICustomizablesRegistry& customizablesRegistry,
                        IPropVisualizerController& propVisualizerController,
                        ICachedPropVariationLoader& cachedPropVariationLoader,
                        IViewFocusAnimatorController& viewFocusAnimatorController,
                        ISystemContentLoader& systemContentLoader,
                        ICustomizationCameraAnimatorFactory& customizationCameraAnimatorFactory,
                        IEpisodeCharacterCustomizablesFactory& episodeCharacterCustomizablesFactory,
                        const IOutfitsCustomizationModel& outfitsCustomizationModel,
                        ICustomizableButtonPool& customizableButtonPool);

private:
    // The visibility registry keeps a pointer to this. Being declared earlier, it is destroyed
    // after the registry.
    const CustomizationModelCustomizableButtonVisibilityChecker visibilityChecker_;
    DefaultCustomizableVariationButtonFactory defaultButtonFactory_;
    // Belongs to animatorController, which gets it in its constructor and is declared further down
    // for that reason.
    AutonomousAnimationPlayer selectionPlayer_;

public:
    // The flow factory, the selection animations and the camera factory all get this same object,
    // so an event raised by one can reach the others.
    IChooseCustomizationFlowEvents chooseCustomizationFlowEvents;
    CustomizableButtonPoolRegistry customizableButtonPoolRegistry;
    CustomizableButtonVisibilityRegistry customizableButtonVisibilityRegistry;
    // The transition controller asks this again for each transition, so animator factories can
    // still be registered after construction.
    CustomizationTransitionAnimatorFactoryController
        customizationTransitionAnimatorFactoryController;
    CustomizationTransitionController customizationTransitionController;
    CustomizationSnapshotFactory customizationSnapshotFactory;
    // The constructor's list leaves this member out, so this initializer is the one that sets the
    // default factory.
    CustomizableVariationButtonFactoryRegistry customizableVariationButtonFactoryRegistry{
        defaultButtonFactory_};
    ChosenCustomizationValidatorRegistry chosenCustomizationValidatorRegistry;
    CustomizationPrizeHandlerRegistry customizationPrizeHandlerRegistry;
    VariationSorterRegistry variationSorterRegistry;
    CharacterCustomizablesFinder characterCustomizablesFinder;
    ChoosableCustomizableFactory choosableCustomizableFactory;
    // Takes most of the members above, so it has to stay below them.
    ChooseCustomizationFlowFactory customizationFlowFactory;
    CustomizableSelectionAnimatorController animatorController;
    CustomizationAvailabilityProviderRegistry customizationAvailabilityProviderRegistry;
    ChooseCustomizationCameraAnimatorFactory chooseCustomizationCameraAnimatorFactory;
};
