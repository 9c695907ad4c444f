#include "CanvasElementsSystem.h"
#include "FeatureButtonAnimators.h"
#include "FeatureSideButtonAnimations.h"
#include "SideButtonSamples.h"
#include "TooltipListener.h"
#include "VisualReminders.h"
#include "analytics/events/EventClasses.h"
#include "analytics/events/IAnalytics.h"
#include "boot/configuration/ConfigurationSections.h"
#include "engine/node/component_classes.h"
#include "liveops/features/IFeatureEvents.h"
#include "ui/views/stack/IViewStackEvents.h"

static void RegisterSideButtons(Container& c) {
    AddSection<FeatureSideButtonsPriorityConfig>(c, "FeatureSideButtonsPriority");
    constexpr auto buttons = "FeatureSideButtonsSystem";
    c.Add<FeatureSideButtonsSystem, IFeatureEvents, IViewPresentationEvents,
          IConfigGetter<FeatureSideButtonsPriorityConfig>>(buttons);
    c.Provides(buttons, &FeatureSideButtonsSystem::registry).As<IFeatureSideButtonsRegistry>();
    c.Provides(buttons, &FeatureSideButtonsSystem::refresher).As<IFeatureSideButtonsRefresher>();

    AddSection<FeatureSideButtonAnimationsConfig>(c, "FeatureSideButtonAnimationsConfig");
    c.AddClass<IFeatureSideButtonAnimatorEvents>("ClientFeatureSideButtonSystemComposer")
        .As<IFeatureSideButtonAnimatorEvents>();
    constexpr auto animations = "FeatureSideButtonAnimationsSystemComposer";
    c.Add<FeatureSideButtonAnimationsSystem, IFeatureSideButtonAnimatorEvents,
          IConfigGetter<FeatureSideButtonAnimationsConfig>>(animations);
    c.Provides(animations, &FeatureSideButtonAnimationsSystem::animatorRegistry)
        .As<IFeatureSideButtonAnimatorRegistry>();
    c.Provides(animations, &FeatureSideButtonAnimationsSystem::animationsInvoker)
        .As<IFeatureSideButtonAnimationsInvoker>();

    c.AddClass<SideButtonCommands, Commands, IConfigGetter<FeatureSideButtonsPriorityConfig>,
               IFeatureSideButtonsRegistry, FeatureSideButtonController,
               IFeatureSideButtonAnimatorRegistry, IFeatureTimerRegistry>("SideButtonCommands");
}

void RegisterEntryPoints(Container& c) {
    RegisterSideButtons(c);
    constexpr auto elements = "CanvasElementsSystem";
    c.Add<CanvasElementsSystem, IRewardIconFactory>(elements);
    c.Provides(elements, &CanvasElementsSystem::featureTimerRegistry).As<IFeatureTimerRegistry>();
    c.AddClass<TooltipListener, IAnalytics>("TooltipsSystemBuilder").As<ITooltipListener>();
    c.AddClass<VisualReminders>("VisualRemindersSystem").As<IVisualReminders>();
}

void RegisterEntryPointClasses() {
    RegisterComponent<FeatureSideButtonContainer>("FeatureSideButtonContainer");
    RegisterComponent<FeatureTimer>("FeatureTimer");
    RegisterComponent<FeatureButtonBounceAnimator>("FeatureButtonBounceAnimator");
    RegisterComponent<FeatureButtonTokenVisualAnimator>("FeatureButtonTokenVisualAnimator");
    RegisterComponent<FeatureButtonTokenLabelAnimator>("FeatureButtonTokenLabelAnimator");
    RegisterComponent<FeatureButtonFlyingTokensAnimator>("FeatureButtonFlyingTokensAnimator");
    RegisterComponent<SampleSideButton>("SampleSideButton");
    EventClasses::All().Add<TooltipEvent>();
}
