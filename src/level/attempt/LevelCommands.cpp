#include "LevelCommands.h"

#include "board/goals/LevelAttemptData.h"
#include "board/play/IGameboardFacade.h"
#include "engine/canvas/button.h"
#include "engine/panels/panels.h"
#include "foundation/console/commands.h"
#include "foundation/flows/flow_stack.h"
#include "foundation/records/type_name.h"
#include "foundation/text/format.h"
#include "level/flow/LevelFlow.h"
#include "level/metrics/LevelMetrics.h"
#include "level/next/ILevelInfoFetcher.h"
#include "level/session/ILevelAttemptViewController.h"
#include "level/session/ILevelSessionData.h"
#include "level/session/ILevelSessionEvents.h"
#include "level/start/PreGameBoosters.h"
#include "level/view/GameView.h"
#include "level/view/PlayLevelButton.h"
#include "mainflow/IMainViewController.h"
#include "mainflow/MainView.h"
#include "story/tasks/view/ChooseTaskView.h"
#include "ui/views/elements/ElementsAnimator.h"
#include "ui/views/stack/IViewStack.h"
#include "ui/views/tutorials/TutorialOverlayView.h"

#include <algorithm>
#include <sstream>

LevelCommands::LevelCommands(const PlayedLevelServices& services)
    : services_(services),
      panel_(Panels::Add("Levels",
                         [this] {
                             Panels::Switch("Cheats in the next level",
                                            services_.runningAttempt.showsCheats);
                         })),
      work_(RunningWork::Add("the board", [this] { return IsBoardBusy(); })) {
    ConnectSessionEvents();
    services_.commands.Add(
        "Levels.Play",
        "Starts the next level with the play button, and picks these boosters for it",
        {{"boosters", [this] { return NamesOfBoosters(); }}},
        [this](std::optional<RestOfLine> boosters) {
            return Play(boosters ? std::move(boosters->text) : "");
        });
    services_.commands.Add("Levels.Attempt",
                           "Prints the state of the current level, and the results of earlier ones",
                           [this] { PrintAttempt(); });
    services_.commands.Add("Levels.Win", "Wins the current level",
                           [this] { EndByCheat(&LevelCheating::Complete); });
    services_.commands.Add("Levels.Lose", "Loses the current level",
                           [this] { EndByCheat(&LevelCheating::Fail); });
}

// ---------------------------------------------------------------- waiting for the player's turn
// True if the view has a question for the player, such as whether to use a booster.
static bool HasOpenPrompt(IView* view) {
    return view && std::ranges::any_of(view->Root().FindAllBelow<IPlayerPrompt>(),
                                       &IPlayerPrompt::IsPromptOpen);
}

bool LevelCommands::AcceptsMoves() const {
    const LevelAttemptFlow* const flow = services_.runningAttempt.flow;
    return flow && flow->Gameboard() && flow->Gameboard()->BoardInput().IsBoardInteractable();
}

bool LevelCommands::AwaitsPlayer() const {
    const LevelAttemptFlow* const flow = services_.runningAttempt.flow;
    return flow && flow->Gameboard() &&
           (flow->Gameboard()->AwaitsPlayer() || HasOpenPrompt(services_.viewStack.ForemostView()));
}

// False while parts of a view are moving: a command would miss its buttons, or the board's cells.
bool LevelCommands::AreViewsAtRest() const {
    return std::ranges::none_of(services_.viewStack.ViewsFromTop(), [](const Ref<IView>& view) {
        return view && std::ranges::any_of(view->Root().FindAllBelow<ElementsAnimator>(),
                                           &ElementsAnimator::IsMoving);
    });
}

// True while a level's view is on top, but it isn't the player's turn or something is still moving.
bool LevelCommands::IsBoardBusy() const {
    return dynamic_cast<const GameView*>(services_.viewStack.ForemostView()) &&
           services_.flowStack.IsFlowInStack<LevelFlow>() && !(AwaitsPlayer() && AreViewsAtRest());
}

// ---------------------------------------------------------------- playing
// Returns the name of the button that starts the level in the view before a level or a dream. Empty
// if neither view is open.
std::string LevelCommands::FindStartButton() const {
    IView* const view = services_.viewStack.ForemostView();
    if (services_.runningAttempt.flow && view)
        for (const char* const name : {"Start", "Play"})
            if (!view->Root().FindNodes(name).empty()) return name;
    return {};
}

std::vector<std::string> LevelCommands::NamesOfBoosters() const {
    std::vector<std::string> names;
    for (const IBoosterDefinition* const booster : PreGameBoosters(services_.boosters))
        names.push_back(booster->MetaData().id);
    return names;
}

// Returns the boosters whose buttons have to be pressed. Free ones are already picked.
std::expected<std::vector<std::string>, std::string> LevelCommands::ReadBoosters(
    const std::string& names) const {
    const auto level = services_.levelInfoFetcher.GetInfoForCurrentAvailableLevel();
    const std::vector<std::string> offered = NamesOfBoosters();
    std::vector<std::string> picked;
    std::istringstream words(names);
    for (std::string name; words >> name;) {
        if (std::ranges::find(offered, name) == offered.end())
            return std::unexpected(
                Format("\"{0}\" isn't a booster that can be picked before a level", name));
        const IBoosterDefinition& booster = *services_.boosters.GetBoosterDefinition(name);
        if (level && IsLockedAt(booster, level->LumoraLevel().LevelNumber()))
            return std::unexpected(Format("{0} is unlocked in level {1}", name,
                                          booster.MetaData().unlockAtLevelIndex + 1));
        if (booster.HasUnlimited() || booster.HasFreeToken()) continue;
        if (booster.GetAmountInInventory() < 1)
            return std::unexpected(Format("The player has no {0}", name));
        if (std::ranges::find(picked, name) == picked.end()) picked.push_back(name);
    }
    return picked;
}

Routine LevelCommands::Play(std::string boosters) {
    if (services_.runningAttempt.flow) {
        services_.commands.Fail("A level is already being played");
        co_return;
    }
    co_yield ChooseTaskView::CloseIfOnTop(services_.viewStack);
    co_yield RunningWork::WaitUntilIdle();
    MainView* const mainView = services_.mainViewController.GetMainView();
    auto* const way = mainView ? mainView->Root().FindBelow<PlayLevelButton>() : nullptr;
    Button* const button = way ? way->Owner().Find<Button>() : nullptr;
    if (!button || services_.viewStack.ForemostView() != mainView) {
        services_.commands.Fail("There is no play button, or another view is in front of it");
        co_return;
    }
    if (!button->Enabled()) {
        const bool isLesson =
            dynamic_cast<const TutorialOverlayView*>(services_.viewStack.TopView());
        services_.commands.Fail(isLesson
                                    ? TutorialOverlayView::tutorialRunningError
                                    : "A minigame must be played before the next level. Start it "
                                      "with \"Input.Press MinigamePlay\"");
        co_return;
    }
    const auto picked = ReadBoosters(boosters);
    if (!picked) {
        services_.commands.Fail(picked.error());
        co_return;
    }
    button->Press();
    co_yield RunningWork::WaitUntilIdle();
    if (dynamic_cast<ChooseTaskView*>(
            services_.viewStack.ForemostView())) {  // opened instead of a level
        co_yield ChooseTaskView::CloseIfOnTop(services_.viewStack);
        co_yield RunningWork::WaitUntilIdle();
        button->Press();
        co_yield RunningWork::WaitUntilIdle();
    }
    if (const std::string starts = FindStartButton(); !starts.empty()) {
        for (const std::string& booster : *picked)
            co_yield services_.commands.Run("Input.Press PreGameBoosterButton" + booster);
        co_yield services_.commands.Run("Input.Press " + starts);
        co_yield RunningWork::WaitUntilIdle();
    }
    if (!services_.runningAttempt.flow && services_.viewStack.ForemostView() == mainView)
        services_.commands.Fail("No level was started. The log says why");
}

void LevelCommands::EndByCheat(void (LevelCheating::*how)()) {
    LevelAttemptFlow* const flow = services_.runningAttempt.flow;
    if (LevelCheating* const cheating = flow ? flow->Cheating() : nullptr)
        (cheating->*how)();
    else
        services_.commands.Fail("No level is being played. Start one with Levels.Play");
}

// ---------------------------------------------------------------- the state of the level
void LevelCommands::ConnectSessionEvents() {
    ILevelSessionEvents& events = services_.sessionEvents;
    sessionEvents_.push_back(events.SessionStarted.Connect([this](const ILevelSessionData&) {
        if (isOpen_) StoreResult(LevelSessionResult::LeftPreAttempt);
        isOpen_ = true;
    }));
    sessionEvents_.push_back(events.AbandonedPreAttempt.Connect(
        [this](const ILevelSessionData&) { StoreResult(LevelSessionResult::LeftPreAttempt); }));
    sessionEvents_.push_back(events.FinalResult.Connect(
        [this](const ILevelSessionData& data) { StoreResult(ResultOf(data)); }));
}

void LevelCommands::StoreResult(LevelSessionResult result) {
    results_.push_back(result);
    isOpen_ = false;
}

// No event reports a result if the player has no life and leaves, so an open session without an
// attempt counts as left.
void LevelCommands::PrintAttempt() const {
    const LevelAttemptFlow* const flow = services_.runningAttempt.flow;
    const auto next = flow ? nullptr : services_.levelInfoFetcher.GetInfoForCurrentAvailableLevel();
    if (const ILevelInfo* const info = flow ? flow->LevelInfo() : next.get()) {
        PrintLine(Format("number {0}", info->LumoraLevel().LevelNumber()));
        if (!FlowContextMatching::IsMainFlow(info->Context()))
            PrintLine("context " + info->Context().GetFullContextKey());
    }
    PrintLine(AcceptsMoves() ? "board on" : "board off");
    if (IGameboardFacade* const board = flow ? flow->Gameboard() : nullptr) {
        PrintLine(Format("moves {0}", board->GetMovesLeft()));
        if (const auto* const timer = board->LevelAttempt().Get<LevelAttemptTimer>())
            PrintLine(Format("time {0}", timer->TimeLeft()));
        PrintLine(Format("paid {0}", flow->Metrics()->Continues()));
    }
    std::string results = "ended";
    for (const LevelSessionResult result : results_)
        results += " " + std::string(NameOfChoice(result));
    if (isOpen_ && !flow)
        results += " " + std::string(NameOfChoice(LevelSessionResult::LeftPreAttempt));
    PrintLine(results);
}
