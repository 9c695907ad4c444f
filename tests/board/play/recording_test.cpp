/*
 * Plays games without a screen, turns their recordings into text and back, and checks that a
 * replay reaches the same states. A recording is used twice: StartRecorded takes the level and
 * settings from it, and then Replay or a LevelRecordingPlayer performs its steps, so the game has
 * to be started before the recording is moved away. The tests compare hashes of the board and the
 * steps as JSON. Others cover when recording stops and resumes, which texts are refused, and how
 * the difficulty and the time step are carried over.
 */
#include "board/AuthoredDifficulty.h"
#include "board/GameFrom.h"
#include "board/PlaySomeMove.h"
#include "board/attacks/Health.h"
#include "board/game/StateHash.h"
#include "board/hints/PlayHints.h"
#include "board/level/LevelGoals.h"
#include "board/level/Traits.h"
#include "board/play/LevelRecordingPlayer.h"
#include "board/play/RecordedDifficulty.h"
#include "board/puzzles/PhysicsPuzzleSystem.h"
#include "foundation/files/gzip.h"
#include "foundation/records/json_serializer.h"
#include "foundation/text/base64.h"
#include "foundation/time/clock.h"

#include <climits>
#include <cmath>
#include <gtest/gtest.h>

namespace {
// The spawner refills the board, and the goal of 1000 pieces is far more than the few moves of
// these tests can reach, so games end by running out of moves. A picture that can't be read makes
// value() throw.
std::shared_ptr<LevelData> LevelOf(std::string_view picture, int moves) {
    std::shared_ptr<LevelData> level = LevelFromPicture(picture).value();
    level->Edit<LevelBasicData>().moves = moves;
    level->Edit<SpawningConfiguration>().spawners.emplace_back().pieceId = "n";
    level->Edit<LevelGoals>().goals.push_back({.pieceId = "n", .pieceGoal = 1000});
    return level;
}

constexpr std::string_view fullBoard =
    "???????\n???????\n???1???\n???????\n??###??\n???????\n???????\n"
    "\n1 = crate\n";

// Plays a hint, or any valid move if there is none, for example because pieces are still falling.
bool PlayOn(GameBoard& board) {
    return HintsOf(board).empty() ? PlaySomeMove(board) : PlayFirstHint(board);
}

struct Story {
    // The handler captures this, so a Story must not be moved. As each settled state adds a line,
    // a missing or additional state makes the texts differ too.
    explicit Story(HeadlessGame& game)
        : settled(game.SettledAfterMove.Connect(
              [this, &game] { hashes += StateHash(game.Board()) + "\n"; })) {}
    std::string hashes;
    Connection settled;
};

// As text, the steps can be compared together with the action data they point to.
std::string StepsOf(const GameboardFacade& facade) {
    return JsonSerializer::Encode(facade.Recorder().Recording().steps);
}

struct Recordings : testing::Test, TestGames {};
}  // namespace

TEST_F(Recordings, LeadToTheSameStates) {
    for (int seed = 1; seed <= 8; ++seed) {
        SCOPED_TRACE(seed);
        HeadlessGame game(access.Start({.level = LevelOf(fullBoard, 6),
                                        .levelName = "Some",
                                        .seed = seed,
                                        .movesAdjustment = 2}));
        const Story story(game);
        GameboardFacade& facade = game.Facade();
        // Puts a closed input into the recording. The 30 ticks give the steps around it different
        // times, and the refused move must not change the replay.
        facade.BoardInput().DisableInput();
        for (int i = 0; i < 30; ++i) game.Tick();
        EXPECT_FALSE(PlaySomeMove(game.Board()));
        facade.BoardInput().EnableInput();
        // The level has 6 moves, the adjustment adds 2 and AddMoves another 2. These 10 are fewer
        // than the 12 rounds, so the loop ends when PlayOn finds no move to make.
        for (int move = 0; move < 12 && PlayOn(game.Board()); ++move) {
            if (move == 4) facade.AddMoves(2);
            if (move % 3 == 0)
                for (int i = 0; i < 7; ++i) game.Tick();  // the next move is made while pieces fall
            else
                game.Settle();
        }
        // The last round may have run for only 7 ticks.
        game.Settle();
        EXPECT_EQ(facade.GetState(), BoardState::OutOfMoves);

        const auto recording = Read(facade.Recorder().RecordingText());
        ASSERT_TRUE(recording) << recording.error();
        // The number of ticks in a frame must not influence the result.
        for (const int ticksPerFrame : {1, 7}) {
            HeadlessGame again(access.StartRecorded(*recording), ticksPerFrame);
            const Story sameStory(again);
            // Replay gets a freshly read recording of its own, so that the one above stays whole
            // for the next game.
            EXPECT_TRUE(
                again.Replay(*Read(facade.Recorder().RecordingText()), HeadlessGame::Pauses::Keep));
            EXPECT_EQ(sameStory.hashes, story.hashes);
            // The replaying game records itself, and its steps have to match in their ticks as
            // well.
            EXPECT_EQ(StepsOf(again.Facade()), StepsOf(facade));
        }
        HeadlessGame fast(access.StartRecorded(*recording));
        EXPECT_TRUE(
            fast.Replay(*Read(facade.Recorder().RecordingText()), HeadlessGame::Pauses::Skip));
        // With the pauses skipped, only the final board and the moves left are compared, not the
        // states on the way.
        EXPECT_EQ(PictureOf(fast.Board()), PictureOf(game.Board()));
        EXPECT_EQ(fast.Facade().GetMovesLeft(), facade.GetMovesLeft());
    }
}

TEST_F(Recordings, ReplayRestoresTheProgramsTimeStep) {
    // The time step belongs to the whole program, so a replay that left its own behind would
    // change later tests.
    const float before = frameClock.fixedStep;
    LevelRecording recording;
    recording.fixedTimeStep = 0.01f;
    recording.levelData = LevelOf("RR.\n..R", 5);
    recording.levelData->Edit<SpawningConfiguration>().spawners.clear();
    for (int i = 0; i < 2; ++i) {  // both in one tick
        auto moves = std::make_unique<AddMovesActionData>();
        moves->moves = 1;
        recording.steps.push_back({3, std::move(moves)});
    }
    HeadlessGame game(access.StartRecorded(recording));
    LevelRecordingPlayer player(game.Board(), std::move(recording));
    Fiber playing(player.Run(), FiberBucket::Manual);
    // The steps are due in tick 3. The first three rounds leave 5 moves, and the fourth call of
    // Step performs both grants, which gives 5 + 1 + 1 = 7. Step returns true even then, so the
    // player is still running when it is terminated below.
    for (int tick = 0; tick < 4; ++tick) {
        EXPECT_EQ(game.Facade().GetMovesLeft(), 5);
        EXPECT_TRUE(playing.Step());
        EXPECT_EQ(frameClock.fixedStep, 0.01f);
        if (tick < 3) game.Tick();
    }
    EXPECT_EQ(game.Facade().GetMovesLeft(), 7);
    // Ending the fiber early has to restore the time step as well.
    playing.Terminate();
    EXPECT_EQ(frameClock.fixedStep, before);
}

TEST_F(Recordings, StopWithTheGameAndResumeWithMoreMoves) {
    const auto play = [this](std::string name) {
        return HeadlessGame(access.Start({.level = LevelOf(fullBoard, 1), .levelName = name}));
    };
    std::string first;
    {
        HeadlessGame game = play("First");
        game.Settle();
        EXPECT_TRUE(game.Facade().Recorder().IsRecording());
        EXPECT_TRUE(PlaySomeMove(game.Board()));
        game.Settle();
        EXPECT_EQ(game.Outcome(), BoardState::OutOfMoves);
        EXPECT_FALSE(game.Facade().Recorder().IsRecording());
        first = recordings.GetLastRecording(false);
        EXPECT_EQ(Read(first)->steps.size(), 1u);

        // The grant revives a game that was over, and the same recording goes on: it then holds
        // the first move, the grant and the second move.
        game.Facade().AddMoves(1);
        EXPECT_FALSE(game.Outcome());
        EXPECT_TRUE(PlaySomeMove(game.Board()));
        EXPECT_EQ(recordings.GetCurrentLevel(), "First");
        first = recordings.GetCurrentRecording();
        EXPECT_EQ(Read(first)->steps.size(), 3u);
    }
    // The recording has to survive the end of its game.
    EXPECT_EQ(recordings.GetCurrentRecording(), first);
    {
        HeadlessGame idle = play("Second");
        // Closing the input isn't a move, so GetLastRecording(true) passes over this game and
        // returns the one before.
        idle.Facade().BoardInput().DisableInput();
        idle.Settle();
    }
    EXPECT_EQ(recordings.GetLastRecording(true), first) << "no move was made in the second game";
}

TEST_F(Recordings, InvalidRecordingsAreRejected) {
    LevelRecording recording;
    recording.fixedTimeStep = 0.02f;
    recording.levelData = LevelOf("RG", 5);
    const std::string good = LevelRecordingParser::ToText(recording);
    // Besides the packed text, Read accepts the same text in quotes with a line break after it,
    // and plain JSON.
    EXPECT_TRUE(Read(good));
    EXPECT_TRUE(Read('"' + good + "\"\n"));
    EXPECT_TRUE(Read(JsonSerializer::Encode(recording)));

    // Builds a new recording each time, so that a case differs from the good one only by its own
    // change.
    const auto changed = [&](const auto& change) {
        LevelRecording other;
        other.fixedTimeStep = 0.02f;
        other.levelData = LevelOf("RG", 5);
        change(other);
        return LevelRecordingParser::ToText(other);
    };
    const auto placing = [&](const std::string& id) {
        return changed([&](auto& r) {
            auto placed = std::make_unique<PlacePowerPieceActionData>();
            placed->pieceId = id;
            r.steps.push_back({1, std::move(placed)});
        });
    };
    // The limits apply to a single grant and to the sum. INT_MAX is refused at its own field,
    // while two grants of -900000 are refused together, as 1800000 moves, so negative grants count
    // by their size.
    const auto granting = [&](int moves, int times) {
        return changed([&](auto& r) {
            for (; times > 0; --times) {
                auto granted = std::make_unique<AddMovesActionData>();
                granted->moves = moves;
                r.steps.push_back({1, std::move(granted)});
            }
        });
    };
    // Each text goes with a part of the message it must cause. Dividing by 4 and multiplying again
    // cuts the first text at a multiple of four characters, for example 48 of 103, so that the
    // Base64 stays valid and only the packed data ends too soon. The second text loses one
    // character and fails as Base64 already. The 20 << 20 spaces, about 21 million, pack into
    // little text but exceed the limit when unpacked.
    const struct {
        std::string text, problem;
    } cases[] = {
        {good.substr(0, good.size() / 2 / 4 * 4), "is cut off"},
        {good.substr(0, good.size() - 1), "Base64"},
        {"CLR:" + ToBase64("no gzip at all"), "gzip"},
        {"CLR:" + ToBase64(Compress(std::string(20 << 20, ' '))), "unpacks to more than"},
        {changed([](auto& r) { r.fixedTimeStep = 0; }), "steps of 0 seconds"},
        {changed([](auto& r) { r.levelData = nullptr; }), "no level"},
        {changed([](auto& r) { r.levelData->boardData.pieces->at(0).id = "yeti"; }), "\"yeti\""},
        {placing("gnome"), "\"gnome\""},
        {placing("cover"), "\"cover\", which isn't a power piece"},
        {changed(
             [](auto& r) { r.steps.push_back({INT_MAX, std::make_unique<AddMovesActionData>()}); }),
         "tick 2147483647"},
        {changed([](auto& r) { r.steps.push_back({-1, std::make_unique<AddMovesActionData>()}); }),
         "tick -1"},
        {changed([](LevelRecording& r) {
             r.levelData->Edit<SpawningConfiguration>().preDeterminedPieces.emplace().push_back(
                 PieceData{{0, 5}, "ghost", {}});
         }),
         "\"ghost\""},
        {changed([](LevelRecording& r) {
             // Piece ids have to be checked in the traits of cells too, not only in the level's
             // own spawners.
             auto spawners = std::make_unique<CellTraitSpawningOverrides>();
             spawners->additionalSpawners.emplace_back().pieceId = "troll";
             r.levelData->boardData.cells->at(0).traits.push_back(std::move(spawners));
         }),
         "\"troll\""},
        {granting(INT_MAX, 1), "at ts[0].ad.n"},
        {granting(-900'000, 2), "grants 1800000 moves"},
        {changed([](auto& r) { r.movesAdjustment = INT_MIN; }), "at ma"},
        {changed([](auto& r) { r.movesAdjustment = -6; }), "takes 6 moves from a level that has 5"},
        {changed([](LevelRecording& r) {
             // The path in the message counts from 0. It ends in sd[1] because the piece already
             // has a state, after which this one is added.
             auto health = std::make_unique<HealthState>();
             health->SetHitPoints(INT_MAX);
             r.levelData->boardData.pieces->at(1).states.push_back(std::move(health));
         }),
         "at ld.bd.pcs[1].sd[1].hp"},
        {changed([](LevelRecording& r) {
             auto move = std::make_unique<MakeMoveActionData>();
             move->swapInput = {{0, 0}, {INT_MIN, 0}, true};
             r.steps.push_back({1, std::move(move)});
         }),
         "at ts[0].ad.sw.to.x"},
    };
    for (const auto& [text, problem] : cases) {
        const auto read = Read(text);
        // Ends the test if a text is accepted, because there is no error to look at then.
        ASSERT_FALSE(read) << problem;
        EXPECT_NE(read.error().find(problem), std::string::npos) << read.error();
    }
    // A name must not lead out of the given folder.
    EXPECT_FALSE(LevelRecordings::SaveFileAtDirectory(good, "/tmp", "../escaped"));
}

TEST_F(Recordings, HoldTheDifficultyOfTheirAttempt) {
    const AttemptsSpawnData data = AuthoredDifficulty::ByAttempts(3, 8, 0.5f);
    LevelRecording earlier;
    auto step = std::make_unique<DDAActionData>();
    // The recording keeps the attempts and the data as a step in tick 0, from which
    // MakeRecordedDifficulty builds the difficulty again.
    step->levelAttempts = 4;
    step->attemptsDataJson = data.ConvertToJson();
    earlier.steps.push_back({0, std::move(step)});

    const auto difficulty = MakeRecordedDifficulty(earlier);
    EXPECT_EQ(difficulty->LevelAttempts(), 4);
    const auto& used = difficulty->GetDataRetriever();
    const auto byAttempts = used.GetAttemptsSpawnData(LevelDifficulty::Hard);
    EXPECT_EQ(byAttempts->Id(), "gentle");
    EXPECT_FLOAT_EQ(byAttempts->GetWeightMultiplierAddition(0.5f), 0.25f);
    // The step has no data for the goal distance. The result is then a disabled object rather than
    // null.
    EXPECT_FALSE(used.GetGoalDistanceSpawnData(LevelDifficulty::Hard)->Enabled());

    // A game with the restored difficulty has to record the same step again, so that a replay's
    // recording equals the first one.
    const auto facade = access.Start({.level = LevelOf("RG", 5), .difficulty = difficulty});
    EXPECT_EQ(StepsOf(*facade), JsonSerializer::Encode(earlier.steps));
}

// On a visible board, moves from a file also move the finger as a tick begins.
TEST_F(Recordings, RecordFingerMovesMadeAsATickBegins) {
    HeadlessGame game(
        access.Start({.level = LevelOf("ccc?\nccc?\n1cc?\n....\n\n1 = drum\nc = (drum)\n", 6)}));
    auto& finger = game.Facade().GetSystem<PhysicsPuzzleSystem>()->finger;
    float angle = 0;
    // The handler runs inside Tick, whereas the player below sets the finger before Tick. Both
    // have to give the same state. The finger circles (1, 2) with a radius of 1, and 60 ticks of
    // 0.1 make 6 radians, almost a full turn.
    const Connection led = game.Board().TickBegins.Connect([&] {
        angle += 0.1f;
        finger.Set(Vector2{1 + cosf(angle), 2 + sinf(angle)});
    });
    for (int i = 0; i < 60; ++i) game.Tick();
    auto recording = *Read(game.Facade().Recorder().RecordingText());
    HeadlessGame again(access.StartRecorded(recording));
    LevelRecordingPlayer player(again.Board(), std::move(recording));
    Fiber playing(player.Run(), FiberBucket::Manual);
    // Runs as many ticks as the recorded game, since the hashes are compared only at the end.
    for (int i = 0; i < 60; ++i) {
        playing.Step();
        again.Tick();
    }
    EXPECT_EQ(StateHash(again.Board()), StateHash(game.Board()));
}
