#include "SharedViewControllers.h"
#include "ToolkitViewCommands.h"
#include "UIView.h"
#include "UIViewAnimator.h"
#include "ViewAnalytics.h"
#include "ViewAnimationAtStackChange.h"
#include "ZenthraUISystem.h"
#include "analytics/events/EventClasses.h"
#include "boot/di/Container.h"
#include "engine/node/component_classes.h"
#include "ui/languages/L.h"
#include "ui/views/stack/IViewStackEvents.h"

namespace {
// The game's settings for the toolkit.
struct ZenthraUiData : ZenthraUiInitializationData {
    ZenthraUiData() {
        localizationFunction = [](std::string_view text) { return L::Get(text); };
    }
};
}  // namespace

void RegisterToolkitViews(Container& c) {
    c.AddClass<ZenthraUiData>("ZenthraUiInitializationData").As<ZenthraUiInitializationData>();
    c.AddClass<ZenthraUi::ZenthraUIAppEvents>("ZenthraUIAppEvents")
        .As<ZenthraUi::IAppFocusChangeEvents>();
    constexpr auto name = "ZenthraUISystemBuilder";
    c.Add<ZenthraUISystem, IViewStack, IAnalytics, ZenthraUiInitializationData,
          ZenthraUi::IAppFocusChangeEvents, IViewLayerFactory>(name);
    c.Provides(name, &ZenthraUISystem::viewManager).As<IUIViewManager, IViewPresenter>();
    c.AddClass<ViewAnalytics, IViewStackEvents, IViewStack, IAnalytics>("ViewAnalytics");
    c.AddClass<ToolkitViewCommands, Commands, IUIViewManager>("ToolkitViewCommands");
    c.AddClass<ZenthraUi::BasicDialogViewControllerTemp>("BasicDialogViewControllerTemp")
        .As<ZenthraUi::IBasicDialogViewController>();
}

void RegisterToolkitViewClasses() {
    RegisterComponent<UIView>("UIView");
    RegisterComponent<UICurveAnimator>("UICurveAnimator");
    RegisterComponent<UIViewLayerAnimation>("UIViewLayerAnimation");
    RegisterComponent<ViewLayerScaleAnimation>("ViewLayerScaleAnimation");
    RegisterComponent<ViewLayerSlideInAnimation>("ViewLayerSlideInAnimation");
    RegisterComponent<ViewStackAnimationTrigger>("ViewStackAnimationTrigger");
    RegisterComponent<ViewStackDelayNextAnimateIn>("ViewStackDelayNextAnimateIn");
    AddToolkitViewEvents(EventClasses::All());
}
