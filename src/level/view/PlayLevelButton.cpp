/*
 * Ties the button to the player's progress and to the start of a level. The controller writes the
 * number when it is created and again whenever progress changes. A click travels from the button's
 * action through Clicked to the controller, which hands the start to the placements invoker.
 */
#include "PlayLevelButton.h"

#include "engine/canvas/text.h"
#include "foundation/records/marks.h"
#include "foundation/text/format.h"
#include "level/next/IMainProgressionModel.h"
#include "level/session/ILevelFlowStarter.h"
#include "mainflow/IMainFlowPlacementsInvoker.h"
#include "ui/languages/L.h"

void PlayLevelButton::Members(MemberList& m) {
    m("numberLabel", numberLabel_);
    m("text", text_, Mark::SourceText);
}

void PlayLevelButton::Actions(ActionList& a) {
    a("InvokeButtonClicked", [this] { Clicked.Raise(); });
}

void PlayLevelButton::SetNumber(int number) { numberLabel_->Set(Format(L::Get(text_), number)); }

PlayLevelButtonController::PlayLevelButtonController(
    PlayLevelButton& playLevelButton, ILevelFlowStarter& levelFlowStarter,
    IMainProgressionModel& mainProgressionModel,
    IMainFlowPlacementsInvoker& mainFlowPlacementsInvoker) {
    const auto update = [&playLevelButton, &mainProgressionModel] {
        // With a progress of 4, the button shows 5.
        playLevelButton.SetNumber(mainProgressionModel.GetProgress() + 1);
    };
    // The event only tells of later changes, so the first number must be set here.
    update();
    progressChanged_ = mainProgressionModel.ProgressChanged.Connect(update);
    clicked_ = playLevelButton.Clicked.Connect([&levelFlowStarter, &mainFlowPlacementsInvoker] {
        mainFlowPlacementsInvoker.RunAfterPopUps(
            [&levelFlowStarter] { levelFlowStarter.StartNextLevel(); });
    });
}

void PlayLevelButtonLifecycleHandler::InitializeComponent(PlayLevelButton& button) {
    // If the button already has a controller, try_emplace keeps it, so one click can't start two
    // levels.
    controllers_.try_emplace(&button, button, levelFlowStarter_, mainProgressionModel_,
                             mainFlowPlacementsInvoker_);
}
