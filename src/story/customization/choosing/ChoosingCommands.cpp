#include "ChoosingCommands.h"

#include "ChooseCustomizationFlow.h"
#include "IChooseCustomizationCameraAnimator.h"
#include "IChooseCustomizationView.h"
#include "ICustomizableVariationButtonFactory.h"
#include "ICustomizationPrizeHandler.h"
#include "foundation/console/commands.h"
#include "foundation/text/format.h"
#include "story/customization/core/ICustomizable.h"
#include "story/customization/core/ICustomizablesRegistry.h"
#include "ui/views/stack/IViewStack.h"

#include <algorithm>

ChoosingCommands::ChoosingCommands(Commands& commands, const ICustomizablesRegistry& customizables,
                                   IChooseCustomizationFlowFactory& flows,
                                   IChooseCustomizationFlowEvents& events,
                                   IChooseCustomizationCameraAnimatorFactory& cameras,
                                   const ICustomizationPrizeHandlerRegistry& prizes,
                                   IFlowStack& flowStack, const IViewStack& viewStack)
    : commands_(commands),
      customizables_(customizables),
      flows_(flows),
      events_(events),
      cameras_(cameras),
      prizes_(prizes),
      flowStack_(flowStack),
      viewStack_(viewStack) {
    const auto known = [this] {
        std::vector<std::string> ids;
        for (const SharedCustomizable& one : customizables_.IterateAllCustomizables())
            ids.push_back(one->Id());
        return ids;
    };
    const auto offered = [this] {
        std::vector<std::string> ids;
        if (const IChooseCustomizationView* const view = View())
            for (const auto& choice : view->Choices()) ids.push_back(choice.variation->Id());
        return ids;
    };
    commands.Add("Customization.Choose", "Opens the screen for choosing how something looks",
                 {{"id", known}}, [this](std::string id) { return Choose(std::move(id)); });
    commands.Add("Customization.Pick", "Presses the button of a variation, in either row",
                 {{"variation", offered}}, [this](std::string id) { return Pick(std::move(id)); });
    commands.Add("Customization.Prize", "Grants the present for a choice, in the open view",
                 {{"id", known}}, [this](std::string id) { return ShowPrizes(std::move(id)); });
    commands.Add("Customization.Log", "Turns the log of a choice's events on or off", {{"switch"}},
                 [this](ChoosingLog wanted) { SetLog(wanted); });
}

// The choice needn't be the top view: during scenes, the skip button is above it.
IChooseCustomizationView* ChoosingCommands::View() const {
    for (IView& view : viewStack_.Views())
        if (auto* const found = dynamic_cast<IChooseCustomizationView*>(&view)) return found;
    return nullptr;
}

bool ChoosingCommands::IsOpen(const std::shared_ptr<IFlow>& flow) const {
    return std::ranges::count(flowStack_.TraverseStack(), flow) > 0;
}

Routine ChoosingCommands::Choose(std::string id) {
    SharedCustomizable customizable = customizables_.TryGetCustomizableFromId(id);
    if (!customizable || View() || flowStack_.IsFlowInStack<ChooseCustomizationFlow>()) {
        commands_.Fail(customizable ? "Another choice is still open"
                                    : Format("There is no customizable \"{0}\" here", id));
        co_return;
    }
    const auto flow =
        flows_.CreateFlow(std::move(customizable), {.CanCancel = true, .UserInitiated = true});
    camera_.Start(MoveCameraDuring(flow));
    while (IsOpen(flow) && !View()) co_yield NextStep;
    if (!View()) commands_.Fail("The screen for choosing didn't open. The log may say why");
}

Routine ChoosingCommands::MoveCameraDuring(std::shared_ptr<IFlow> flow) {
    const auto camera = cameras_.Create(SnapToFirst::No);
    const std::shared_ptr shift = cameras_.CreateShiftAnimator(ShiftCameraAnimatorMode::Smooth);
    co_yield OnExit([camera, shift] {
        camera->Release();
        shift->Release();
    });
    flowStack_.Push(flow);
    while (IsOpen(flow)) co_yield NextStep;
    co_yield camera->ReturnToStartingPosition();
    co_yield shift->AnimatedRelease();
}

// Presses the button in every frame until the flow reacts, because it doesn't while the view opens.
Routine ChoosingCommands::Pick(std::string variationId) {
    bool isHeard = false;
    const Connection heard =
        events_.CustomizationSelectionChanged.Connect([&isHeard](const auto&) { isHeard = true; });
    for (;; co_yield NextStep) {
        const IChooseCustomizationView* const view = View();
        const auto choices =
            view ? view->Choices() : std::vector<IChooseCustomizationView::Choice>();
        const auto wanted = std::ranges::find(
            choices, variationId, [](const auto& choice) { return choice.variation->Id(); });
        if (wanted == choices.end()) {
            commands_.Fail(view ? Format("\"{0}\" isn't offered", variationId)
                                : "No choice is open");
            co_return;
        }
        wanted->button->ButtonClicked.Raise();
        if (isHeard) co_return;
    }
}

// Ends when the present's view opens, so that the next command can use it.
Routine ChoosingCommands::ShowPrizes(std::string id) {
    const SharedCustomizable customizable = customizables_.TryGetCustomizableFromId(id);
    const Ref<IChooseCustomizationView> view = View();
    if (!customizable || !view) {
        commands_.Fail(view ? Format("There is no customizable \"{0}\" here", id)
                            : "No choice is open");
        co_return;
    }
    const IView* const below = viewStack_.TopView();
    prize_.Start(RunPrizes(customizable, view));
    while (!prize_.IsTerminated() && viewStack_.TopView() == below) co_yield NextStep;
}

Routine ChoosingCommands::RunPrizes(SharedCustomizable customizable,
                                    Ref<IChooseCustomizationView> view) {
    const std::vector<ICustomizationPrizeHandler*> handlers = prizes_.Handlers();
    for (std::size_t i = 0; i < handlers.size() && view; ++i)
        co_yield handlers[i]->ShowPrize({customizable, view, {}, [view] {
                                             if (view) view->ShowSecondary();
                                         }});
}

// ---------------------------------------------------------------- the log
static void PrintCustomizable(const char* event, const SharedCustomizable& customizable) {
    PrintLine(Format("{0} {1}", event, customizable->Id()));
}

static void PrintChoice(const char* event, const ChosenCustomization& chosen) {
    const std::string variation = chosen.variationId.value_or("");
    PrintLine(Format("{0} {1} {2}", event, chosen.customizable->Id(),
                     variation.empty() ? "-" : variation));
}

static Routine PrintSelected(SharedCustomizable customizable) {
    PrintCustomizable("CustomizableSelectedFlow", customizable);
    co_return;
}

void ChoosingCommands::SetLog(ChoosingLog wanted) {
    log_.clear();
    if (wanted == ChoosingLog::off) return;
    const auto tell = [this](const char* name, auto& event) {
        log_.push_back(event.Connect([name](const SharedCustomizable& one, const auto&...) {
            PrintCustomizable(name, one);
        }));
    };
    const auto tellChoice = [this](const char* name, auto& event) {
        log_.push_back(event.Connect(
            [name](const ChosenCustomization& chosen) { PrintChoice(name, chosen); }));
    };
    tell("FlowStarted", events_.FlowStarted);
    tell("FlowEnded", events_.FlowEnded);
    tellChoice("CustomizationSelectionChanged", events_.CustomizationSelectionChanged);
    tell("StartApplyingSelection", events_.StartApplyingSelection);
    tellChoice("CustomizationChosen", events_.CustomizationChosen);
    tell("VariationsSeen", events_.VariationsSeen);
    tell("SelectionAccepted", events_.SelectionAccepted);
    log_.push_back(events_.CustomizableSelectedFlow.Register(PrintSelected));
    tell("CustomizableChanged", events_.CustomizableChanged);
}
