#include "board/GameFrom.h"
#include "board/boosters/IBoosterSystem.h"
#include "board/game/ITutorialVisuals.h"
#include "board/game/StateHash.h"
#include "board/game/SwapTutorialSystem.h"
#include "board/hints/IHintSystem.h"
#include "board/hints/PlayHints.h"
#include "board/level/TutorialDefinition.h"
#include "board/matching/PlayMove.h"
#include "board/play/LevelRecordingPlayer.h"
#include "board/play/TutorialFollowing.h"
#include "board/regions/LevelRegionSystem.h"
#include "foundation/log/recorded_log.h"
#include "foundation/time/clock.h"

#include <algorithm>
#include <filesystem>
#include <gtest/gtest.h>

namespace {
// Records in a few words what the player sees.
struct LoggingVisuals final : ITutorialVisuals {
    void Initialize(const TutorialStepData&) override { AddToLog("new"); }
    void Clear() override { AddToLog("clear"); }
    void ShowInputAnimation(const std::vector<Coord>& cells, TutorialInputAnimation) override {
        AddToLog(Format("hand{0}", cells.size()));
    }
    void HideInputAnimation() override { AddToLog("no-hand"); }
    Routine ShowDialog(std::string text, DialogPosition) override { return Later(text); }
    Routine HideDialog() override { return Later("silence"); }
    Routine ShowHighlightOverlay(std::vector<Coord> cells,
                                 std::vector<std::string> elements) override {
        std::string veil = Format("veil{0}", cells.size());
        for (const std::string& element : elements) veil += "+" + element;
        return Later(veil);
    }
    Routine HideHighlightOverlay() override { return Later("no-veil"); }
    void ShowArrow(Coord, ArrowDirection) override {}
    void ShowArrow(const std::string& element, ArrowDirection) override {
        AddToLog("arrow>" + element);
    }
    void HideArrow() override { AddToLog("no-arrow"); }

    void AddToLog(const std::string& what) { story += what + " "; }
    Routine Later(std::string what) { return Show(this, std::move(what)); }
    static Routine Show(LoggingVisuals* self, std::string what) {
        for (int ticks = 0; ticks < 3; ++ticks) co_yield NextStep;
        self->AddToLog(what);
    }

    std::string story;
};

template <class Step>
std::unique_ptr<TutorialStepData> StepOf(std::vector<Coord> cells, std::string text = "text") {
    auto step = std::make_unique<Step>();
    step->focusedCells = step->inputMask = std::move(cells);
    step->text = std::move(text);
    return step;
}

// Highlights a cell that the player can't touch, such as a curtain.
std::unique_ptr<TutorialStepData> MakeDialogStep(Coord cell, std::string text) {
    auto step = std::make_unique<TutorialStepDialog>();
    step->focusedCells = {cell};
    step->text = std::move(text);
    return step;
}

std::unique_ptr<TutorialStepData> BoosterStep(std::string id, bool requiresPlacement) {
    auto step = std::make_unique<TutorialStepBooster>();
    step->boosterId = std::move(id);
    step->requireBoosterPlacement = requiresPlacement;
    step->focusedCells = {{1, 0}, {2, 0}};
    step->text = "text";
    return step;
}

// A board with a tutorial. By default, swapping the last two cells of the bottom row gives a match.
struct TaughtBoard {
    explicit TaughtBoard(std::unique_ptr<TutorialStepData> step,
                         std::initializer_list<std::string_view> lines = {
                             "GBGB", "RRGR", "", "regions = 0 0 3 1, 0 0 3 0"}) {
        definition.steps.push_back(std::move(step));
        Begin(lines);
    }

    void Begin(std::initializer_list<std::string_view> lines) {
        board.emplace(BoardFrom(lines, {.spawners = {{"n"}},
                                        .goals = {{.pieceId = "n", .pieceGoal = 100},
                                                  {.pieceId = "crate", .pieceGoal = 1}}}));
        boosters = (*board)->GetSystem<IBoosterSystem>();
        (*board)->GetSystem<LevelRegionSystem>()->RegisterProgressionLogic(region);
        Host().SetTutorial(&definition, visuals);
    }

    SwapTutorialSystem& Host() const { return *(*board)->GetSystem<SwapTutorialSystem>(); }
    IHintSystem& Hints() const { return *(*board)->GetSystem<IHintSystem>(); }
    void Ticks(int count) const {
        for (; count > 0; --count) TickOnce(*board);
    }
    bool TickUntil(TutorialAction deed) const {
        for (int ticks = 0; ticks < 500; ++ticks) {
            TickOnce(*board);
            if (Host().Progress().expectedAction == deed) return true;
        }
        return false;
    }
    bool TickToEnd() const {
        for (int ticks = 0; ticks < 2000 && Host().HasActiveTutorial(); ++ticks) TickOnce(*board);
        return !Host().HasActiveTutorial();
    }
    bool IsFree() const {  // the rules close the input when no moves are left
        const bool hasMoves = (*board)->MovesTracker().CurrentMoves() > 0;
        return (*board)->Input().IsBoardInteractable() == hasMoves &&
               !(*board)->Input().HasInputMaskActive() && Hints().AreHintsEnabled() &&
               !Hints().areHidden;
    }

    struct : IRegionProgressionLogic {
        bool CanAdvanceRegion(const LevelRegion&) const override { return isDone; }
        bool isDone = false;
    } region;
    TutorialDefinition definition;
    LoggingVisuals visuals;
    IBoosterSystem* boosters = nullptr;
    std::optional<Board> board;
};

void Touch() { ++frameClock.pointerPresses; }
}  // namespace

TEST(TutorialSteps, ShowWhatTheyTeachAndEndWhenItIsDone) {
    const auto swap = [](TaughtBoard& taught) {
        const SwapInputInfo other{{0, 0}, {0, 1}, true}, wanted{{3, 0}, {2, 0}, true};
        EXPECT_EQ(PlayMove((*taught.board)->Input(), other, MoveSource::Player),
                  MoveResult::Refused);
        EXPECT_EQ(PlayMove((*taught.board)->Input(), wanted, MoveSource::Player),
                  MoveResult::Swapped);
    };
    const auto touch = [](TaughtBoard&) { Touch(); };
    const auto choose = [](const char* id) {
        return [id](TaughtBoard& taught) {
            taught.boosters->BoosterFlowStarted.Raise();
            taught.boosters->OnBoosterPlacementFlowStarted.Raise(
                taught.boosters->TryGetBooster(id));
        };
    };
    const auto place = [](TaughtBoard& taught) {
        taught.boosters->TriggerBooster("BoosterClearSingle", {1, 0});
    };
    using Deeds = std::vector<std::pair<TutorialAction, std::function<void(TaughtBoard&)>>>;
    using enum TutorialAction;
    // After either of these, there's no point in doing what the tutorial asks for.
    const auto useUpMoves = [](TaughtBoard& taught) {
        (*taught.board)->MovesTracker().AddMoves(-100);
    };
    const auto reachGoals = [](TaughtBoard& taught) {
        Pieces& pieces = (*taught.board)->Pieces();
        for (const auto& goal : (*taught.board)->GetSystem<IGoalsTracker>()->CollectGoals())
            while (!goal->IsGoalComplete())
                pieces.CollectForGoal(pieces.InstantiatePiece(goal->PieceId()));
    };
    struct {
        std::unique_ptr<TutorialStepData> step;
        Deeds deeds;
        const char* story;
    } cases[] = {
        {StepOf<TutorialStepSwap>({{3, 0}, {2, 0}}),
         {{Move, swap}},
         "new hand2 veil2 text no-hand silence no-veil "},
        {MakeDialogStep({0, 7}, "hello"),
         {{TutorialAction::Touch, touch}},
         "new no-hand veil1 hello silence no-veil "},
        {StepOf<TutorialStepGoals>({}),
         {{TutorialAction::Touch, touch}},
         "new veil0+Goaln+Goalcrate+GoalsArea text silence no-veil "},
        {BoosterStep("BoosterClearSingle", true),
         {{ChooseBooster, choose("BoosterClearSingle")}, {PlaceBooster, place}},
         "new veil0+BoosterClearSingle text arrow>BoosterClearSingle silence no-arrow "
         "veil2+BoosterClearSingle no-veil "},
        {BoosterStep("BoosterClearSingle", false),
         {{ChooseBooster, choose("BoosterClearSingle")}},
         "new veil0+BoosterClearSingle text arrow>BoosterClearSingle silence no-arrow "},
        {BoosterStep("BoosterShuffle", true),
         {{ChooseBooster, choose("BoosterShuffle")}},
         "new veil0+BoosterShuffle text arrow>BoosterShuffle silence no-arrow silence no-arrow "},
        {std::make_unique<TutorialStepCompleteRegion>(),
         {{Move, [](TaughtBoard& taught) { taught.region.isDone = true; }}},
         "new "},
        {std::make_unique<TutorialStepCompleteRegion>(), {{Move, reachGoals}}, "new "},
        {StepOf<TutorialStepSwap>({{3, 0}, {2, 0}}),
         {{Move, useUpMoves}},
         "new hand2 veil2 text no-hand silence no-veil "},
    };
    for (auto& [step, deeds, story] : cases) {
        SCOPED_TRACE(story);
        const auto* const booster = dynamic_cast<TutorialStepBooster*>(step.get());
        const std::string givenBooster = booster ? booster->boosterId : "";
        // A step for a whole region needs a board that can shuffle itself.
        const bool looksForMoves = dynamic_cast<const TutorialStepCompleteRegion*>(step.get());
        TaughtBoard taught(std::move(step));
        for (const auto& [deed, act] : deeds) {
            ASSERT_TRUE(taught.TickUntil(deed));
            taught.Ticks(20);
            EXPECT_EQ(taught.Host().Progress().expectedAction, deed);
            EXPECT_TRUE(taught.Hints().areHidden);
            EXPECT_EQ(taught.Hints().AreHintsEnabled(), looksForMoves);
            act(taught);
        }
        EXPECT_TRUE(taught.TickToEnd());
        EXPECT_EQ(taught.visuals.story, story);
        EXPECT_TRUE(taught.IsFree());
        EXPECT_TRUE(taught.boosters->IsBoosterAllowed("BoosterBomb"));
        if (givenBooster.empty()) continue;
        EXPECT_EQ(taught.boosters->IsBoosterFree(givenBooster),
                  deeds.back().first != PlaceBooster);  // it stays free until it has been placed
    }
}

TEST(TutorialSteps, NoticeABoosterChosenAsTheyStart) {
    TaughtBoard taught(BoosterStep("BoosterClearSingle", true));
    while (taught.visuals.story.empty()) taught.Ticks(1);
    taught.boosters->BoosterFlowStarted.Raise();
    taught.boosters->OnBoosterPlacementFlowStarted.Raise(nullptr);
    ASSERT_TRUE(taught.TickUntil(TutorialAction::PlaceBooster));
    taught.boosters->TriggerBooster("BoosterClearSingle", {1, 0});
    EXPECT_TRUE(taught.TickToEnd());
}

TEST(TutorialSteps, ImpossibleStepsAreSkippedUnseen) {
    for (const bool isThere : {true, false}) {
        const Coord other = isThere ? Coord{0, 1} : Coord{0, 7};
        std::unique_ptr<TutorialStepData> steps[] = {
            StepOf<TutorialStepSwap>({{0, 0}, other}), StepOf<TutorialStepTapPiece>({other}),
            isThere ? BoosterStep("Unknown", true) : StepOf<TutorialStepDialog>({other})};
        for (auto& step : steps) {
            RecordedLog log;
            TaughtBoard taught(std::move(step));
            EXPECT_TRUE(taught.TickToEnd());
            EXPECT_EQ(taught.visuals.story, "");
            EXPECT_NE(log.Take().find("step 1 of the tutorial"), std::string::npos);
            EXPECT_TRUE(taught.IsFree());
        }
    }
}

// Frames and ticks aren't in step, so there may be several touches before a tick.
TEST(TutorialSteps, UseEachTouchOnce) {
    TaughtBoard taught(StepOf<TutorialStepDialog>({}));
    taught.definition.steps.push_back(StepOf<TutorialStepDialog>({}));
    ASSERT_TRUE(taught.TickUntil(TutorialAction::Touch));
    Touch();
    Touch();
    ASSERT_TRUE(taught.TickUntil(TutorialAction::Touch));
    taught.Ticks(100);
    EXPECT_EQ(taught.Host().Progress().number, 2);

    (*taught.board)->Input().DisableInput();  // as the pause view does
    Touch();
    taught.Ticks(3);
    (*taught.board)->Input().EnableInput();
    taught.Ticks(100);
    EXPECT_EQ(taught.Host().Progress().number, 2);
    Touch();
    EXPECT_TRUE(taught.TickToEnd());
}

// If the text asks players to tap a pin, they do so at once.
TEST(TutorialSteps, TouchThatClosesTheTextAlsoReachesTheBoard) {
    const TaughtBoard taught(StepOf<TutorialStepDialog>({}));
    ASSERT_TRUE(taught.TickUntil(TutorialAction::Touch));
    Touch();
    taught.Ticks(2);
    EXPECT_NE(taught.Host().Progress().expectedAction, TutorialAction::Touch);
    EXPECT_TRUE((*taught.board)->Input().IsBoardInteractable());
    EXPECT_TRUE(taught.TickToEnd());
}

TEST(TutorialSteps, AnyMoveStepShufflesIfThereIsNoMove) {
    std::unique_ptr<TutorialStepData> steps[] = {StepOf<TutorialStepSwap>({}),
                                                 std::make_unique<TutorialStepCompleteRegion>()};
    for (auto& step : steps) {
        TaughtBoard taught(std::move(step),
                           {"RGRG", "BYBY", "RGRG", "BYBY", "", "regions = 0 0 3 3, 0 0 3 0"});
        ASSERT_TRUE(taught.TickUntil(TutorialAction::Move));
        for (int ticks = 0; ticks < 500 && HintsOf(*taught.board).empty(); ++ticks) taught.Ticks(1);
        EXPECT_TRUE(taught.Hints().areHidden);
        EXPECT_TRUE(PlayFirstHint(*taught.board));
        taught.region.isDone = true;
        EXPECT_TRUE(taught.TickToEnd());
    }
}

TEST(TutorialSteps, LeaveTheBoardFreeWhenTheyAreCutShort) {
    for (int kind = 0; kind < 5; ++kind) {
        SCOPED_TRACE(kind);
        std::unique_ptr<TutorialStepData> steps[] = {
            StepOf<TutorialStepSwap>({{3, 0}, {2, 0}}), StepOf<TutorialStepDialog>({{0, 0}}),
            StepOf<TutorialStepGoals>({}), BoosterStep("BoosterClearSingle", true),
            std::make_unique<TutorialStepCompleteRegion>()};
        for (const int ticks : {0, 1, 30, 100}) {
            TaughtBoard taught(std::move(steps[kind]));
            taught.Ticks(ticks);
            taught.Host().EndTutorial();
            EXPECT_TRUE(taught.IsFree());
            steps[kind] = std::move(taught.definition.steps.front());
        }
    }
}

// ---------------------------------------------------------------- the game's tutorials
namespace {
struct MainTutorials : testing::Test, TestGames {
    struct Hashes {
        explicit Hashes(GameBoard& board)
            : ticked(board.TickEnds.Connect([this, &board] { all.push_back(StateHash(board)); })) {}
        std::vector<std::string> all;
        Connection ticked;
    };

    void FollowAndReplay(const std::shared_ptr<const LevelData>& level, int seed) {
        const auto* const definition = level->GetData<TutorialDefinition>();
        LoggingVisuals seen;
        HeadlessGame game(access.Start({.level = level, .seed = seed}));
        const Hashes first(game.Board());
        game.Facade().GetSystem<SwapTutorialSystem>()->SetTutorial(definition, seen);
        int followed = 0;
        EnumeratorResult<std::string> problem;
        Fiber(game.RunOnBoard(TutorialFollowing::DoAllSteps(
                  game, [&followed](std::string_view) { ++followed; }, problem)),
              FiberBucket::Manual)
            .StepUntilTerminated();
        EXPECT_EQ(problem.value, "");
        int deeds = 0;
        for (const auto& step : definition->steps) {
            const auto* const booster = dynamic_cast<const TutorialStepBooster*>(step.get());
            deeds += booster && booster->requireBoosterPlacement ? 2 : 1;
        }
        EXPECT_EQ(followed, deeds);
        for (int moves = 0; moves < 2 && game.Settle(); ++moves) PlayFirstHint(game.Board());
        game.Settle();

        const std::string text = game.Facade().Recorder().RecordingText();
        HeadlessGame again(access.StartRecorded(*Read(text)));
        const Hashes second(again.Board());
        LevelRecordingPlayer player(again.Board(), *Read(text));
        Fiber playing(player.Run(), FiberBucket::Manual);
        while (second.all.size() < first.all.size()) {
            playing.Step();
            again.Tick();
        }
        EXPECT_EQ(std::ranges::mismatch(first.all, second.all).in1 - first.all.begin(),
                  std::ptrdiff_t(first.all.size()))
            << "the replay differs after this tick";
    }
};
}  // namespace

TEST_F(MainTutorials, CanBeFollowedAndReplayed) {
    int taught = 0;
    for (const auto& file :
         std::filesystem::directory_iterator(SOURCE_FOLDER "/content/levels/main")) {
        const std::shared_ptr<const LevelData> level =
            LevelData::Read(FileSystem::ReadAllText(file.path().string()).value()).value();
        if (!level->GetData<TutorialDefinition>()) continue;
        SCOPED_TRACE(file.path().stem().string());
        FollowAndReplay(level, level->seed);
        ++taught;
    }
    EXPECT_GE(taught, 5);
}
