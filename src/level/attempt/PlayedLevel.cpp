#include "PlayedLevel.h"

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

PlayedLevel::PlayedLevel(const PlayedLevelServices& services)
    : s_(services),
      panel_(Panels::Add(
          "Levels",
          [this] { Panels::Switch("Cheats in the next level", s_.runningAttempt.showsCheats); })),
      work_(RunningWork::Add("the board", [this] { return IsBoardBusy(); })) {
    FollowSessions();
    s_.commands.Add("Levels.Play",
                    "Starts the next level with the play button, and picks these boosters for it",
                    {{"boosters", [this] { return NamesOfBoosters(); }}},
                    [this](std::optional<RestOfLine> boosters) {
                        return Play(boosters ? std::move(boosters->text) : "");
                    });
    s_.commands.Add("Levels.Attempt",
                    "Prints the state of the current level, and the results of earlier ones",
                    [this] { PrintAttempt(); });
    s_.commands.Add("Levels.Win", "Wins the current level",
                    [this] { Decide(&LevelCheating::Complete); });
    s_.commands.Add("Levels.Lose", "Loses the current level",
                    [this] { Decide(&LevelCheating::Fail); });
}

// ---------------------------------------------------------------- waiting for the player's turn
// True if the view has a question for the player, such as whether to use a booster.
static bool AsksPlayer(IView* view) {
    return view &&
           std::ranges::any_of(view->Root().FindAllBelow<IAsksPlayer>(), &IAsksPlayer::AsksPlayer);
}

bool PlayedLevel::TakesMoves() const {
    const LevelAttemptFlow* const flow = s_.runningAttempt.flow;
    return flow && flow->Gameboard() && flow->Gameboard()->BoardInput().IsBoardInteractable();
}

bool PlayedLevel::AwaitsPlayer() const {
    const LevelAttemptFlow* const flow = s_.runningAttempt.flow;
    return flow && flow->Gameboard() &&
           (flow->Gameboard()->AwaitsPlayer() || AsksPlayer(s_.viewStack.ForemostView()));
}

// False while parts of a view are moving: a command would miss its buttons, or the board's cells.
bool PlayedLevel::HasArrived() const {
    return std::ranges::none_of(s_.viewStack.ViewsFromTop(), [](const Ref<IView>& view) {
        return view && std::ranges::any_of(view->Root().FindAllBelow<ElementsAnimator>(),
                                           &ElementsAnimator::IsMoving);
    });
}

// True while a level's view is on top but it isn't the player's turn.
bool PlayedLevel::IsBoardBusy() const {
    return dynamic_cast<const GameView*>(s_.viewStack.ForemostView()) &&
           s_.flowStack.IsFlowInStack<LevelFlow>() && !(AwaitsPlayer() && HasArrived());
}

// ---------------------------------------------------------------- playing
// Returns the name of the button that starts the level in the view before a level or a dream. Empty
// if neither view is open.
std::string PlayedLevel::FindStartButton() const {
    IView* const view = s_.viewStack.ForemostView();
    if (s_.runningAttempt.flow && view)
        for (const char* const name : {"Start", "Play"})
            if (!view->Root().FindNodes(name).empty()) return name;
    return {};
}

std::vector<std::string> PlayedLevel::NamesOfBoosters() const {
    std::vector<std::string> names;
    for (const IBoosterDefinition* const booster : PreGameBoosters(s_.boosters))
        names.push_back(booster->MetaData().id);
    return names;
}

// Returns the boosters whose buttons have to be pressed. Free ones are already picked.
std::expected<std::vector<std::string>, std::string> PlayedLevel::ReadBoosters(
    const std::string& names) const {
    const auto level = s_.levelInfoFetcher.GetInfoForCurrentAvailableLevel();
    const std::vector<std::string> offered = NamesOfBoosters();
    std::vector<std::string> picked;
    std::istringstream words(names);
    for (std::string name; words >> name;) {
        if (std::ranges::find(offered, name) == offered.end())
            return std::unexpected(
                Format("\"{0}\" isn't a booster that can be picked before a level", name));
        const IBoosterDefinition& booster = *s_.boosters.GetBoosterDefinition(name);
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

Routine PlayedLevel::Play(std::string boosters) {
    if (s_.runningAttempt.flow) {
        s_.commands.Fail("A level is already being played");
        co_return;
    }
    co_yield ChooseTaskView::CloseIfOnTop(s_.viewStack);
    co_yield RunningWork::WaitForRest();
    MainView* const mainView = s_.mainViewController.GetMainView();
    auto* const way = mainView ? mainView->Root().FindBelow<PlayLevelButton>() : nullptr;
    Button* const button = way ? way->Owner().Find<Button>() : nullptr;
    if (!button || s_.viewStack.ForemostView() != mainView) {
        s_.commands.Fail("There is no play button, or another view is in front of it");
        co_return;
    }
    if (!button->Enabled()) {
        const bool isLesson = dynamic_cast<const TutorialOverlayView*>(s_.viewStack.TopView());
        s_.commands.Fail(isLesson ? TutorialOverlayView::comesFirst
                                  : "A minigame must be played before the next level. Start it "
                                    "with \"Input.Press MinigamePlay\"");
        co_return;
    }
    const auto picked = ReadBoosters(boosters);
    if (!picked) {
        s_.commands.Fail(picked.error());
        co_return;
    }
    button->Press();
    co_yield RunningWork::WaitForRest();
    if (dynamic_cast<ChooseTaskView*>(s_.viewStack.ForemostView())) {  // opened instead of a level
        co_yield ChooseTaskView::CloseIfOnTop(s_.viewStack);
        co_yield RunningWork::WaitForRest();
        button->Press();
        co_yield RunningWork::WaitForRest();
    }
    if (const std::string starts = FindStartButton(); !starts.empty()) {
        for (const std::string& booster : *picked)
            co_yield s_.commands.Run("Input.Press PreGameBoosterButton" + booster);
        co_yield s_.commands.Run("Input.Press " + starts);
        co_yield RunningWork::WaitForRest();
    }
    if (!s_.runningAttempt.flow && s_.viewStack.ForemostView() == mainView)
        s_.commands.Fail("No level was started. The log says why");
}

void PlayedLevel::Decide(void (LevelCheating::*how)()) {
    LevelAttemptFlow* const flow = s_.runningAttempt.flow;
    if (LevelCheating* const cheating = flow ? flow->Cheating() : nullptr)
        (cheating->*how)();
    else
        s_.commands.Fail("No level is being played. Start one with Levels.Play");
}

// ---------------------------------------------------------------- the state of the level
void PlayedLevel::FollowSessions() {
    ILevelSessionEvents& events = s_.sessionEvents;
    sessions_.push_back(events.SessionStarted.Connect([this](const ILevelSessionData&) {
        if (isOpen_) NoteEnd(LevelSessionResult::LeftPreAttempt);
        isOpen_ = true;
    }));
    sessions_.push_back(events.AbandonedPreAttempt.Connect(
        [this](const ILevelSessionData&) { NoteEnd(LevelSessionResult::LeftPreAttempt); }));
    sessions_.push_back(events.FinalResult.Connect(
        [this](const ILevelSessionData& data) { NoteEnd(ResultOf(data)); }));
}

void PlayedLevel::NoteEnd(LevelSessionResult result) {
    ended_.push_back(result);
    isOpen_ = false;
}

// No event is raised if the player has no life and leaves, so an open session without an attempt
// counts as left.
void PlayedLevel::PrintAttempt() const {
    const LevelAttemptFlow* const flow = s_.runningAttempt.flow;
    const auto next = flow ? nullptr : s_.levelInfoFetcher.GetInfoForCurrentAvailableLevel();
    if (const ILevelInfo* const info = flow ? flow->LevelInfo() : next.get()) {
        PrintLine(Format("number {0}", info->LumoraLevel().LevelNumber()));
        if (!FlowContextMatching::IsMainFlow(info->Context()))
            PrintLine("context " + info->Context().GetFullContextKey());
    }
    PrintLine(TakesMoves() ? "board on" : "board off");
    if (IGameboardFacade* const board = flow ? flow->Gameboard() : nullptr) {
        PrintLine(Format("moves {0}", board->GetMovesLeft()));
        if (const auto* const timer = board->LevelAttempt().Get<LevelAttemptTimer>())
            PrintLine(Format("time {0}", timer->TimeLeft()));
        PrintLine(Format("paid {0}", flow->Metrics()->Continues()));
    }
    std::string results = "ended";
    for (const LevelSessionResult result : ended_)
        results += " " + std::string(NameOfChoice(result));
    if (isOpen_ && !flow)
        results += " " + std::string(NameOfChoice(LevelSessionResult::LeftPreAttempt));
    PrintLine(results);
}
