#include "MainProgressionMinigamePlayButton.h"

#include "engine/canvas/image.h"
#include "level/next/IMainProgressionModel.h"
#include "level/session/ILevelFlowStarter.h"
#include "mainflow/IMainFlowPlacementsInvoker.h"
#include "minigames/frame/IMinigame.h"
#include "minigames/frame/IMinigameMainProgressionModel.h"
#include "minigames/frame/MinigamePreloader.h"
#include "minigames/slots/LastCompletedIndexModel.h"

void MainProgressionMinigamePlayButton::Members(MemberList& m) {
    m("mainButton", mainButton_);
    m("pivot", pivot_);
    m("icon", icon_);
}

void MainProgressionMinigamePlayButton::Show(const IMinigame* minigame) {
    if (minigame) {
        icon_->picture = minigame->Icon();
        icon_->SetEnabled(minigame->Icon());
    }
    SetActive(minigame);
}

void MainProgressionMinigamePlayButton::SetActive(bool active) {
    mainButton_->SetActive(!active);
    pivot_->SetActive(active);
    if (!std::exchange(isActive_, active) && active) Shown.Raise();
}

MainProgressionMinigamePlayButtonController::MainProgressionMinigamePlayButtonController(
    IMainProgressionModel& mainProgression, IMinigameMainProgressionModel& minigames,
    ILastCompletedIndexModel& lastCompleted, IExternalLevelFlowStarter& starter,
    IMinigamePreloader& preloader, IMainFlowPlacementsInvoker& placementsInvoker)
    : ComponentLifecycleHandler(InitializationTiming::Creation),
      mainProgression_(mainProgression),
      minigames_(minigames),
      starter_(starter),
      placementsInvoker_(placementsInvoker) {
    for (Event<>* const change :
         {&preloader.PreloadStateChanged, &mainProgression.ProgressChanged, &minigames.SlotsChanged,
          &lastCompleted.LastCompletedIndexChanged, &lastCompleted.LastCompletedCounterChanged})
        changes_.push_back(change->Connect([this] { UpdateAllButtons(); }));
}

void MainProgressionMinigamePlayButtonController::InitializeComponent(
    MainProgressionMinigamePlayButton& button) {
    buttons_[&button] = button.Clicked.Connect([this] { PlayButtonOnClicked(); });
    UpdateAllButtons();
}

void MainProgressionMinigamePlayButtonController::UpdateAllButtons() {
    const IMinigame* const minigame =
        buttons_.empty() ? nullptr
                         : minigames_.TryGetInjectedMinigame(mainProgression_.GetProgress());
    for (const auto& [button, clicked] : buttons_) button->Show(minigame);
}

// Pop-ups that wait for the main screen come first, as with the ordinary button.
void MainProgressionMinigamePlayButtonController::PlayButtonOnClicked() {
    placementsInvoker_.RunAfterPopUps([this] {
        if (!starter_.TryStartNextLevel()) UpdateAllButtons();
    });
}
