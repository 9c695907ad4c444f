#include "MinigameStartButton.h"

#include "ILumoraMinigamesFlowsFactory.h"
#include "MinigamesVisit.h"
#include "minigames/frame/IMinigamesRegistry.h"
#include "minigames/frame/MinigamePreloader.h"

#include <algorithm>

MinigameStartButtonController::MinigameStartButtonController(
    const IMinigamesRegistry& registry, IMinigamePreloader& preloader,
    ILumoraMinigamesFlowsFactory& flowsFactory, const MinigamesVisitServices& visitServices)
    : ComponentLifecycleHandler(InitializationTiming::Creation),
      registry_(registry),
      preloader_(preloader),
      flowsFactory_(flowsFactory),
      visitServices_(visitServices),
      preloaded_(preloader.PreloadStateChanged.Connect([this] { ShowButtons(); })),
      screenChanged_(visitServices.fullScreenManager.PostChange.Register(
          [this](const ChangeInfo&) { return OnScreenChanged(); })) {}

void MinigameStartButtonController::InitializeComponent(MinigameStartButton& button) {
    clicked_[&button] = button.Clicked.Connect([this] { ButtonClicked(); });
    FetchMissing();
    ShowButtons();
}

void MinigameStartButtonController::FetchMissing() {
    for (IMinigame* const minigame : registry_.IterateMinigames())
        preloader_.PreloadMinigame(*minigame, -1);
}

// Tries again, because there may be newer content now, or the network may be back.
Routine MinigameStartButtonController::OnScreenChanged() {
    FetchMissing();
    co_return;
}

// Minigames that are still loading count, because they may be ready in a moment.
bool MinigameStartButtonController::IsAnyOffered() const {
    return std::ranges::any_of(registry_.IterateMinigames(), [this](const IMinigame* minigame) {
        return minigame->AssetsReady() || preloader_.IsPreloading(*minigame);
    });
}

void MinigameStartButtonController::ShowButtons() {
    const bool isOffered = IsAnyOffered();
    for (const auto& [button, connection] : clicked_) button->Show(isOffered);
}

void MinigameStartButtonController::ButtonClicked() {
    const auto& all = registry_.IterateMinigames();
    MinigamesVisit::Begin(visitServices_,
                          all.size() == 1 ? flowsFactory_.CreateLevelSelectAndPlayFlow(*all[0], {})
                                          : flowsFactory_.CreateMainFlow());
}
