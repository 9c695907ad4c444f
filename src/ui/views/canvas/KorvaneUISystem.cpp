/*
 * Builds the parts that canvas views share and makes them known to the rest of the program: a
 * creator for their layers, a formatter for texts and the initializer of GlyphkitFallbacks. The
 * layer creator holds references to members of the system, so the system must live as long as
 * layers are made or used.
 */
#include "KorvaneUISystem.h"

#include "CanvasViewLayer.h"
#include "cloud/content/ISystemContentLoader.h"
#include "ui/languages/ILanguageFormatter.h"
#include "ui/views/effects/GlyphkitFallbacks.h"
#include "ui/views/stack/IViewStack.h"
#include "ui/views/stack/IViewStackEvents.h"

namespace {
// Removes the marks for possible line ends that the Chinese and Japanese formatters add, because
// they would be drawn.
struct CarriageReturnFormatter : ILanguageFormatter {
    bool DoesApplyToLanguage(LanguageCode) const override { return true; }
    std::string ApplyFormatting(std::string_view value) const override {
        std::string text(value);
        // A text without such marks comes back unchanged, and "ab\rcd" becomes "abcd".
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
      widgetStackFactory_(viewStack, canvasViewAnimation_),
      viewFocusAnimatorController(viewStack, viewStackEvents, viewFocusPlayer_) {
    viewLayerFactory.RegisterCreator(
        std::make_unique<CanvasViewLayerCreator>(canvasViewAnimation_, inputController));
    languageFormatterPicker.AddFormatter(std::make_shared<CarriageReturnFormatter>());
    contentLoader.RegisterInitializer("GlyphkitFallbacks", GlyphkitFallbacks::Init());
}
