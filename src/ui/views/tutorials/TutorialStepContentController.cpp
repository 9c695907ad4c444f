#include "TutorialStepContentController.h"

#include "ITutorialViewQuery.h"
#include "TutorialDefinition.h"
#include "TutorialLog.h"
#include "TutorialOverlayView.h"
#include "TutorialRegistries.h"
#include "TutorialStepContent.h"
#include "TutorialStepContentOverlay.h"
#include "engine/canvas/button.h"
#include "foundation/fibers/fiber_helper.h"

using ViewTutorials::TutorialStep;

namespace {
// Returns the original of the template. If there is none, logs the reason and returns null.
const Node* FindContent(const TutorialStep& step) {
    std::string fault = "there is no such template, or it has no TutorialStepContent";
    try {
        const Node* const original =
            Templates::Current().FindOriginal(step.tutorialStepContentName);
        if (original && original->Find<TutorialStepContent>()) return original;
    } catch (const TemplateError& error) {
        fault = error.what();
    }
    Log::Warning(tutorialLog,
                 "Skipping the step \"{0}\", because its content \"{1}\" can't be used: {2}",
                 step.stepName, step.tutorialStepContentName, fault);
    return nullptr;
}

// Turns off all buttons of the view and returns them. The condition that ends the step turns the
// buttons that it needs back on.
std::vector<Ref<Button>> TakeButtons(IView& view) {
    std::vector<Ref<Button>> taken;
    for (Button* const button : view.Root().FindAllBelow<Button>()) {
        if (!button->Enabled()) continue;
        button->SetEnabled(false);
        taken.emplace_back(button);
    }
    return taken;
}

void EnableButtons(const std::vector<Ref<Button>>& taken) {
    for (const Ref<Button>& button : taken)
        if (button) button->SetEnabled(true);
}

// If the view is on top already, it may close before the step can begin: that ends the tutorial,
// which would otherwise hold up all others until the view opens again.
std::function<bool()> UntilItCloses(const ITutorialViewQuery& views, const std::string& name) {
    if (!views.IsViewNameOnTop(name)) return [] { return true; };
    return [view = Ref<IView>(*views.TopView())] { return bool(view); };
}

// True as long as both exist, and once more after the view has closed: the button that ends the
// step may also close the view, and the step must still notice the press.
std::function<bool()> WhileBothAreThere(const Ref<TutorialStepContent>& content,
                                        const Ref<IView>& view) {
    return [content, view, isLastStep = false]() mutable {
        return content && (view || !std::exchange(isLastStep, true));
    };
}
}  // namespace

Routine TutorialStepContentController::Run(const TutorialStep* step, EnumeratorResult<bool> done) {
    done.value = true;
    const Node* const original = FindContent(*step);
    if (!original) co_return;
    EnumeratorResult<Ref<IView>> view;
    co_yield FiberHelper::RunWhile(viewQuery_.WaitForStepViewToShowOnTop(step->viewName, view),
                                   UntilItCloses(viewQuery_, step->viewName));
    if (!view.value) {
        done.value = false;
        co_return;
    }
    co_yield OnExit([taken = TakeButtons(*view.value)] { EnableButtons(taken); });
    const Ref<TutorialStepContent> content = Load(*step, *original, *view.value);
    SetUp(*content, *view.value);
    const Routine completion = content->WaitForStepCompletion(viewQuery_);
    co_yield FiberHelper::RunWhile(completion, WhileBothAreThere(content, view.value));
    done.value = completion->Done();
    if (content)
        for (auto* const element : content->GetTutorialElements<ITutorialTeardownElement>())
            element->Teardown();
    co_yield overlay_.DestroyOverlay();
}

TutorialStepContent& TutorialStepContentController::Load(const TutorialStep& step,
                                                         const Node& original, IView& stepView) {
    Node* copy = nullptr;
    const TutorialOverlayView& overlayView = overlay_.CreateOverlay(
        stepView, [&](Node& overlay) { copy = &overlay.Add(original.Copy()); });
    if (!step.hasDarkOverlay) overlayView.DisableDarkOverlay();
    return *copy->Find<TutorialStepContent>();
}

void TutorialStepContentController::SetUp(const TutorialStepContent& content,
                                          IView& stepView) const {
    for (auto* const element : content.GetTutorialElements<ITutorialDataProviderElement>())
        if (ITutorialDataProvider* const provider = dataProviders_.Find(element->GetID()))
            provider->InitializeElement(*element);
    for (auto* const element : content.GetTutorialElements<ITutorialSetupElement>())
        element->SetupElement(stepView);
}
