/*
 * Runs cutscene records against a level attempt whose moves, timer and board state the tests set
 * by hand. A test turns records into a scene with Begin, raises the session events through Start
 * and End, and advances scene and world together with Frames. The cutscene system listens to those
 * events and reads the attempt through the reader stored in the session. The tests then check the
 * controller's answers, node positions and activity, the shown animation or the log.
 */
#include "analytics/events/RecordingAnalytics.h"
#include "board/BoardFrom.h"
#include "board/goals/LevelAttemptData.h"
#include "foundation/log/recorded_log.h"
#include "level/scenes/RegisterLevelCutsceneLogic.h"
#include "level/session/EndedAs.h"
#include "level/session/ILevelSessionEvents.h"
#include "level/session/LevelSessionData.h"
#include "story/characters/animation/CharacterAnimationSystem.h"
#include "story/characters/animation/person.h"
#include "story/characters/loading/ICharacterPlacementController.h"
#include "story/cutscenes/PauseController.h"
#include "story/cutscenes/stage.h"
#include "story/locations/GameObjectId.h"
#include "story/stage/MoveableController.h"

void RegisterLevelSceneClasses();

namespace {
struct FollowedAttempt final : ILevelAttempt {
    // The budget of 20 is the base for the heights below: spending 5 moves is a quarter of the
    // way.
    FollowedAttempt() { moves.SetupLevelMoves(20); }
    bool SupportsContinue() const override { return false; }
    bool RequiresPreGameSpawnMask() const override { return false; }
    BoardState State() const override { return state; }
    Routine RunAttempt(EnumeratorResult<BoardState>) override { co_return; }
    // Compares exact types, so a request for a base class or for other data gets null. Exactly one
    // of the two readers is handed out per call.
    ILevelAttemptData* FindData(const std::type_info& type) const override {
        if (type == typeid(LevelAttemptMovesReader)) return &reader;
        return type == typeid(LevelAttemptTimer) ? &timer : nullptr;
    }

    // The order of these members matters: moves refers into the board and reader is built from
    // moves, so the board has to be constructed first and destroyed last.
    const Board board = BoardFrom({".."});
    MovesTracker& moves = *board->GetSystem<MovesTracker>();
    // Mutable because FindData is const but hands out a pointer through which the data can be
    // changed.
    mutable LevelAttemptMovesReader reader{moves};
    mutable LevelAttemptTimer timer{60};
    BoardState state = BoardState::Running;
};

// Supplies the attempt that the base class refuses to give. The Failed passed here is just a start
// value, since End overwrites it.
struct Reader final : EndedAs {
    explicit Reader(FollowedAttempt& attempt) : EndedAs(LevelState::Failed), attempt(attempt) {}
    ILevelAttempt& Attempt() const override { return attempt; }
    FollowedAttempt& attempt;
};

struct NoClips : ICharacterAnimationClipLoader {
    Routine LoadAnimationClip(std::string, std::string, EnumeratorResult<SharedClip>) override {
        co_return;
    }
    SharedClip TryFetchPreloadedAnimationClip(const std::string&, const std::string&) override {
        return nullptr;
    }
};

struct NobodyPlaced : ICharacterPlacementController {
    Routine PlaceCharacter(std::string, CharacterPlacement) override { co_return; }
    void RemoveCharacter(const std::string&) override {}
    void RemoveAllCharacters() override {}
    void DestroyAll() override {}
    Node* GetPlacedCharacter(const std::string&) const override { return nullptr; }
    std::vector<Node*> IterateCharacters() const override { return {}; }
    std::vector<PlacedCharacter> IteratePlacedCharacters() const override { return {}; }
    void InitialiseExternallyPlacedCharacter(Node&) override {}
    void RemoveExternallyPlacedCharacter(Node&) override {}
};

struct LevelScenes : PersonTest {
    LevelScenes() {
        // The fixture is constructed anew for each test, but a function-local static is
        // initialised once per process, so the classes are registered a single time.
        static const bool registered = (RegisterLevelSceneClasses(), true);
        EXPECT_TRUE(registered);
        // Ten frames make one unit of time, which is what the frame counts in the tests are
        // measured against.
        frameClock.step = 0.1f;
        // The session shares this reader, so later changes to its state are seen without adding it
        // again. Adding a second value of the same type would throw.
        session.AddCustomData<ILevelPlayStateReader>(reader);
        // The id has to equal the mid and cid values in the records, or they would not find this
        // node.
        thing.Add<GameObjectId>().SetId("Balloon");
        thing.Add<Moveable>();
        tree.Update();
    }

    // Records are written with single quotes to avoid escapes and become the actions of one group.
    // The scene is started but no frames are run. A test that calls this twice lets the first
    // scene end before, because the old cutscene is released here.
    void Begin(std::string records) {
        std::ranges::replace(records, '\'', '"');
        played = stage.Scene("{ groups: [{ actions: [" + records + "] }] }");
        playing.Start(played->Run());
    }
    void Start() {
        events.SessionStarted.Raise(session);
        events.AttemptStarted.Raise(session);
    }
    void End(LevelState state, BoardState board) {
        // Both states are set before the event is raised, so that listeners already read the final
        // values while they are being called.
        reader->state = state;
        attempt.state = board;
        events.FinalResult.Raise(session);
    }
    // Returns false once the scene is over.
    bool Frames(int count) {
        bool goesOn = true;
        // Stops early when the scene ends, though the world still gets a frame after that last
        // step. A count of zero reports that the scene goes on.
        for (; count > 0 && goesOn; --count) {
            goesOn = playing.Step();
            Frame();
        }
        return goesOn;
    }

    ILevelSessionEvents events;
    FollowedAttempt attempt;
    const std::shared_ptr<Reader> reader = std::make_shared<Reader>(attempt);
    LevelSessionIdContainer id;
    LevelSessionData session{id};

    PauseController pause;
    NoClips clips;
    RecordingAnalytics analytics;
    CharacterAnimationSystem people{pause, clips, analytics};
    NobodyPlaced placement;
    MoveableController moveables;
    SceneStage stage;
    LevelCutsceneSystem system{placement, stage.system.logicRegistry, moveables,
                               people.characterAnimationController, events};
    LevelCutscenesController& controller = system.levelCutscenesController;
    Node& thing = scene.AddChild("Balloon");
    std::shared_ptr<Cutscene> played;
    // Declared last and so destroyed first, while the cutscene and the system its routine uses
    // still exist.
    Fiber playing{FiberBucket::Manual};
};

// The two points lie 10 apart in height, so a height divided by 10 is the share of the way
// covered. The trailing comma lets a test append its own record directly.
const std::string points =
    "{ _type_: 'LevelCutsceneFocalPointData', id: 'low', pos: {} },"
    "{ _type_: 'LevelCutsceneFocalPointData', id: 'high', pos: { y: 10 } },";
}  // namespace

TEST_F(LevelScenes, PauseUntilTheyAreContinued) {
    Begin(
        "{ _type_: 'LevelCutscenePauseData', pai: 'Here' },"
        "{ _type_: 'LevelCutscenePauseData', pai: 'There', iwa: true }");
    Frames(3);
    EXPECT_FALSE(controller.CutscenePausedAt()) << "no level is played yet";
    Start();
    Frames(2);
    EXPECT_EQ(controller.CutscenePausedAt(), "Here");
    // The pause outlasts the end of the level: the scene moves on to the second one because of the
    // continue call that follows.
    End(LevelState::Completed, BoardState::CompletedGoals);
    controller.TriggerContinueCutscene();
    Frames(2);
    EXPECT_EQ(controller.CutscenePausedAt(), "There");
    controller.TriggerContinueCutscene();
    EXPECT_FALSE(Frames(3));
}

TEST_F(LevelScenes, KnowHowALevelHasEndedUntilTheNextOneBegins) {
    using enum BoardState;
    const struct {
        // The pair state and board is what the attempt reports at its end, and told is what the
        // controller should answer. A completed level overrides a board that is still running,
        // while an abandoned one leaves Running as it is.
        LevelState state;
        BoardState board, told;
    } cases[] = {{LevelState::Completed, CompletedGoals, CompletedGoals},
                 {LevelState::Failed, OutOfMoves, OutOfMoves},
                 {LevelState::Completed, Running, CompletedGoals},  // won with a cheat
                 {LevelState::Abandoned, Running, Running}};
    for (const auto& [state, board, told] : cases) {
        Start();
        EXPECT_EQ(controller.State(), Running);
        EXPECT_TRUE(controller.IsReady());
        End(state, board);
        EXPECT_EQ(controller.State(), told);
        EXPECT_FALSE(controller.IsReady());
        // The cases share one attempt, so the board must run again before the next Start is
        // checked.
        attempt.state = Running;
    }
}

TEST_F(LevelScenes, ObjectsMoveWithTheUsedMovesOrTime) {
    Begin(points +
          "{ _type_: 'LevelCutsceneMoveableData', mid: 'Balloon', fspi: 'low', fdpi: 'high' }");
    Start();
    // With 15 of 20 moves left, a quarter is used: 0.25 * 10 gives the height 2.5.
    attempt.moves.AddMoves(-5);
    Frames(30);
    EXPECT_NEAR(thing.position.y, 2.5f, 0.1f);
    attempt.moves.AddMoves(5);
    Frames(30);
    EXPECT_NEAR(thing.position.y, 0, 0.1f) << "more moves bring it back";
    End(LevelState::Completed, BoardState::CompletedGoals);
    EXPECT_FALSE(Frames(5)) << "the board may already be destroyed";

    // End left the board at CompletedGoals, which must not carry over into the second scene.
    attempt.state = BoardState::Running;
    Begin(points +
          "{ _type_: 'LevelCutsceneTimedMoveableData', mid: 'Balloon', fspi: 'low', "
          "fdpi: 'high', mptg: 0.5 }");
    Start();
    attempt.timer.SubtractTime(15);
    Frames(4);
    EXPECT_NEAR(thing.position.y, 2.5f, 0.01f);
    // Now 45 of 60 are used up, a share of 0.75. That is beyond the mptg of 0.5, so the balloon
    // stops at 0.5 * 10 = 5 and the scene ends without a call to End.
    attempt.timer.SubtractTime(30);
    EXPECT_FALSE(Frames(4)) << "it should only go half of the way";
    EXPECT_NEAR(thing.position.y, 5, 0.01f);
}

TEST_F(LevelScenes, ObjectsMoveToThePlaceForAWinOrALoss) {
    for (const auto& [seconds, state, height] :
         {std::tuple("1", BoardState::CompletedGoals, 10), {"0", BoardState::OutOfMoves, 0}}) {
        Begin(points +
              "{ _type_: 'LevelCutsceneEndStateMoveableData', mid: 'Balloon', pwi: 'high', "
              "pli: 'low', ant: " +
              seconds + " }");
        Start();
        EXPECT_TRUE(Frames(5));
        // The level state is Failed in both rounds, so the height can only follow from the board
        // state.
        End(LevelState::Failed, state);
        EXPECT_FALSE(Frames(20));
        // One frame is a tenth of the duration in the first round, about 1 unit of height, and the
        // tolerance lets the balloon be that much short. The second round starts near 10, where
        // the first left it, so reaching 0 shows a real move.
        EXPECT_NEAR(thing.position.y, float(height), 1.1f);
        attempt.state = BoardState::Running;
    }
}

TEST_F(LevelScenes, HideObjectPartsUntilTheSceneEnds) {
    const Node& sandbag = thing.AddChild("Basket").AddChild("Sandbag");
    // The balloon has no part called Flag. That record must neither stop the scene nor keep the
    // sandbag from being hidden and shown again.
    Begin(
        "{ _type_: 'LevelCutsceneDisableObjectData', cid: 'Balloon', on: 'Basket/Sandbag' },"
        "{ _type_: 'LevelCutsceneDisableObjectData', cid: 'Balloon', on: 'Flag' },"
        "{ _type_: 'LevelCutscenePauseData', pai: 'Here', iwa: true }");
    Frames(2);
    EXPECT_FALSE(sandbag.Active());
    controller.TriggerContinueCutscene();
    EXPECT_FALSE(Frames(3));
    EXPECT_TRUE(sandbag.Active());
}

TEST_F(LevelScenes, ContinueIfAFocalPointIsMissing) {
    RecordedLog log;
    // The shared points are left out, so neither id exists. Start is not called either: the scene
    // has to end by itself instead of waiting for a level.
    Begin("{ _type_: 'LevelCutsceneMoveableData', mid: 'Balloon', fspi: 'nowhere', fdpi: 'high' }");
    EXPECT_FALSE(Frames(3));
    EXPECT_NE(log.Take().find("Cannot find level focal point with id: nowhere"), std::string::npos);
}

TEST_F(LevelScenes, PeopleShowHowFewMovesAreLeft) {
    const Node& wrenna = AddPerson();
    const CharacterAnimator& animator = *wrenna.Find<CharacterAnimator>();
    const auto shown = [&] {
        return animator.GetCurrentAnimation(CharacterAnimationLayer::Primary);
    };
    Begin(
        "{ _type_: 'LevelCutsceneMoveBasedAnimationData', characterId: 'Wrenna', animationId: "
        "'sit', ruml: 5 },"
        "{ _type_: 'LevelCutsceneTimedAnimationData', characterId: 'Wrenna', animationId: 'wave' "
        "}");
    Start();
    Frames(5);
    EXPECT_EQ(shown(), "sit");
    // This leaves 5 moves, the value of ruml, and the first animation is still the one shown.
    attempt.moves.AddMoves(-15);
    Frames(5);
    EXPECT_EQ(shown(), "sit") << "the other animation waits for the end";
    End(LevelState::Completed, BoardState::CompletedGoals);
    Frames(3);
    EXPECT_EQ(shown(), "wave");
}
