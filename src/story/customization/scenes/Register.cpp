#include "CustomizationActions.h"
#include "StoryChoiceButtonFactory.h"
#include "StoryChoiceController.h"
#include "boot/di/Container.h"
#include "story/actions/ActionRegistration.h"

void RegisterCustomizationScenes(Container& c) {
    using Changes = ChangeCustomizationActionLogic::Services;
    c.AddClass<Changes, IChooseCustomizationFlowEvents, IPropVisualizerController,
               ICustomizableSelectionAnimatorController, ICustomizationTransitionController,
               ICustomizationSnapshotFactory>("ChangeCustomizationServices");
    c.AddClass<CustomizationsActionsRegisterLogic, Changes>("CustomizationActionsSystemBuilder")
        .As<ICustomizationsActionsRegisterLogic>();
    c.AddClass<StoryChoiceController, IEpisodeModel, ICustomizablesRegistry>(
        "StoryChoicesSystemBuilder");
    c.AddClass<StoryChoiceButtonFactory, ICustomizableVariationButtonFactoryRegistry>(
        "StoryChoiceButtonFactory");
}

void RegisterCustomizationSceneClasses() {
    AddSceneAction<ChooseCustomizationActionLogic, IFlowStack, IChooseCustomizationFlowFactory,
                   ICustomizablesRegistry, ICustomizationModel, IChooseCustomizationFlowEvents>(
        "ChooseCustomization");
    AddSceneAction<ChangeCustomizationActionLogic, ICustomizablesRegistry, ICustomizationModel,
                   ChangeCustomizationActionLogic::Services>("ChangeCustomization");
    AddSceneCondition<CustomizableConditionLogic, ICustomizationModel>("CustomizableConditionData");
}
