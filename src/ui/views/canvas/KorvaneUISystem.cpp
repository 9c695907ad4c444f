#include "KorvaneUISystem.h"

#include "CameraFade.h"
#include "CanvasViewLayer.h"
#include "boot/di/Container.h"
#include "cloud/content/ISystemContentLoader.h"
#include "engine/node/component_classes.h"
#include "ui/toolkit/languages/ILanguageFormatter.h"
#include "ui/views/effects/GlyphkitFallbacks.h"
#include "ui/views/stack/IViewStack.h"
#include "ui/views/stack/IViewStackEvents.h"

namespace {
// Texts from some tables end their lines with two characters; one of them would be drawn.
struct CarriageReturnFormatter : ILanguageFormatter {
    bool DoesApplyToLanguage(LanguageCode) const override { return true; }
    std::string ApplyFormatting(std::string_view value) const override {
        std::string text(value);
        std::erase(text, '\r');
        return text;
    }
};
}  // namespace

KorvaneUISystem::KorvaneUISystem(IViewStack& viewStack, IViewPresentationEvents& viewStackEvents,
                                 IViewLayerFactory& viewLayerFactory,
                                 ISceneObjectAnimationPlayerFactory& animationPlayerFactory,
                                 ILanguageFormatterPicker& languageFormatterPicker,
                                 ISystemContentLoader& contentLoader)
    : canvasViewAnimation_(animationPlayerFactory),
      eventTriggerPlayer_(animationPlayerFactory.CreatePlayer()),
      viewFocusPlayer_(animationPlayerFactory.CreatePlayer()),
      viewFocusAnimatorController(viewStack, viewStackEvents, viewFocusPlayer_) {
    viewLayerFactory.RegisterCreator(
        std::make_unique<CanvasViewLayerCreator>(canvasViewAnimation_, inputController));
    languageFormatterPicker.AddFormatter(std::make_shared<CarriageReturnFormatter>());
    contentLoader.RegisterInitializer("GlyphkitFallbacks", GlyphkitFallbacks::Init());
}

void RegisterCanvasViews(Container& c) {
    constexpr auto name = "KorvaneUISystemBuilder";
    c.Add<KorvaneUISystem, IViewStack, IViewPresentationEvents, IViewLayerFactory,
          ISceneObjectAnimationPlayerFactory, ILanguageFormatterPicker, ISystemContentLoader>(name);
    c.Gives(name, &KorvaneUISystem::inputController).As<IInputController>();
    c.Gives(name, &KorvaneUISystem::viewFocusAnimatorController).As<IViewFocusAnimatorController>();
    c.Gives(name, &KorvaneUISystem::viewAnimationQuerying).As<IViewAnimationQuerying>();
    c.AddClass<CameraFade, IInputController>("CameraFade").As<ICameraFade>();
}

void RegisterCanvasViewClasses() {
    RegisterComponent<SuppressViewFocusAnimations>("SuppressViewFocusAnimations");
    RegisterComponent<TouchAnimator>("TouchAnimator");
    RegisterComponent<EventTriggerAnimator>("EventTriggerAnimator");
    RegisterComponent<ViewAnimator>("ViewAnimator");
    RegisterComponent<ViewFocusAnimationsOnlyWhenTopView>("ViewFocusAnimationsOnlyWhenTopView");
    RegisterComponent<ViewFocusAnimator>("ViewFocusAnimator");
}
