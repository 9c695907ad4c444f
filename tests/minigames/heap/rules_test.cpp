#include "engine/files/roots.h"
#include "engine/models/mesh_file.h"
#include "minigames/heap/HeapPlayer.h"

#include <gtest/gtest.h>

using namespace heap;

namespace {
constexpr float stepSeconds = TripleMatchGameBoard::stepSeconds;

struct HeapTest : testing::Test {
    HeapTest() { fileRoots.content = CONTENT_FOLDER; }

    static TripleMatchLevel Level(PieceCounts goals, PieceCounts others = {}, int seconds = 0) {
        TripleMatchLevel level;
        level.goals = std::move(goals);
        level.others = std::move(others);
        level.seconds = seconds;
        return level;
    }
};

// A shelf without a heap. Tests give it things one by one.
struct ShelfTest : HeapTest {
    // In these tests, "w" stands for "wool".
    static std::string Name(char letter) {
        for (const PieceKind& kind : AllPieceKinds())
            if (kind.id[0] == letter) return std::string(kind.id);
        return "";
    }
    bool Tap(char letter) {
        const PieceKind& kind = *FindPieceKind(Name(letter));
        auto& shape = shapes[kind.id];
        if (!shape) shape = std::make_unique<PieceShape>(kind);
        auto piece = std::make_unique<TripleMatchPiece>(*shape, world, shape->HullFor(1), Vector3(),
                                                        Quaternion());
        return shelf.TryAddPiece(piece);
    }
    void Run(float seconds) {
        for (float time = 0; time < seconds; time += stepSeconds) {
            shelf.Step();
            shelf.StepPieces(stepSeconds);
        }
    }
    void TapAll(std::string_view letters) {
        for (const char letter : letters) {
            EXPECT_TRUE(Tap(letter)) << letter;
            Run(0.4f);
        }
    }
    std::string Picture() const {
        std::string picture;
        for (int slot = 0; slot < CollectionArea::numSlots; ++slot) {
            const CollectedPiece* const piece = shelf.PieceIn(slot);
            picture += piece ? piece->PieceId()[0] : '-';
        }
        return picture;
    }

    std::map<std::string_view, std::unique_ptr<PieceShape>> shapes;
    solids::World world;
    CollectionArea shelf;
};
}  // namespace

// ---------------------------------------------------------------- the shelf
TEST_F(ShelfTest, EqualThingsStandSideBySide) {
    TapAll("wlw");
    EXPECT_EQ(Picture(), "wwl----");
    TapAll("tl");
    EXPECT_EQ(Picture(), "wwllt--");
}

TEST_F(ShelfTest, ThreeVanishAndTheOthersMoveUp) {
    TapAll("wltw");
    EXPECT_TRUE(Tap('w'));
    EXPECT_EQ(Picture(), "wwwlt--") << "a flying thing has its place already";
    Run(0.35f);
    EXPECT_EQ(shelf.FreeSlots(), 2) << "merging things keep their places";
    Run(0.5f);
    EXPECT_EQ(Picture(), "lt-----");
    EXPECT_EQ(shelf.FreeSlots(), 5);
}

TEST_F(ShelfTest, FlyingThingsAreNotMovedAside) {
    TapAll("w");
    EXPECT_TRUE(Tap('l'));
    EXPECT_FALSE(Tap('w')) << "the lemon would have to move";
    EXPECT_TRUE(Tap('t')) << "nothing has to move for this one";
    Run(0.4f);
    EXPECT_TRUE(Tap('w'));
    EXPECT_EQ(Picture(), "wwlt---");
}

TEST_F(ShelfTest, TellsWhenThereIsLittleRoom) {
    bool isLow = false;
    const Connection told = shelf.IsLowOnSpaceChanged.Connect([&](bool low) { isLow = low; });
    TapAll("wwlts");
    EXPECT_FALSE(isLow);
    TapAll("c");
    EXPECT_TRUE(isLow);
    EXPECT_TRUE(Tap('w'));
    EXPECT_TRUE(shelf.IsFull());
    Run(1);
    EXPECT_FALSE(isLow);
    EXPECT_EQ(Picture(), "ltsc---");
}

TEST_F(ShelfTest, IsFullWithSevenOfDifferentKinds) {
    TapAll("wltscb");
    EXPECT_TRUE(shelf.IsLowOnSpace());
    TapAll("p");
    EXPECT_TRUE(shelf.IsFull());
    EXPECT_FALSE(Tap('w'));
    EXPECT_EQ(Picture(), "wltscbp");
}

// ---------------------------------------------------------------- the heap
namespace {
struct PlayedBoard {
    explicit PlayedBoard(const TripleMatchLevel& level, int seed = 1) : board(level, seed) {
        board.TapDetector().Enabled = true;
        Run(3);
    }
    void Run(float seconds) {
        for (float time = 0; time < seconds; time += stepSeconds) board.Step();
    }
    // Taps the highest thing of this kind that a finger can reach.
    void Tap(std::string_view kind) {
        for (const auto& reachable : HeapPlayer(board).FindReachable())
            if (reachable.piece->ID() == kind) {
                board.TapDetector().Touch(HeapPlayer::FromAbove(reachable.floorPoint));
                board.TapDetector().Release();
                return Run(0.5f);
            }
        ADD_FAILURE() << kind;
    }
    std::vector<Vector3> Places() const {
        std::vector<Vector3> places;
        for (const auto& piece : board.AllPieces()) places.push_back(piece->Pose().position);
        return places;
    }
    TripleMatchGameBoard board;
};
}  // namespace

TEST_F(HeapTest, TheSameSeedAndTheSameTapsEndTheSameWay) {
    const TripleMatchLevel level = Level({{"wool", 2}, {"bell", 2}}, {{"cup", 3}});
    const auto play = [&](int seed) {
        PlayedBoard played(level, seed);
        for (const char* const kind : {"wool", "cup", "wool"}) played.Tap(kind);
        return played.Places();
    };
    EXPECT_EQ(play(5), play(5));
    EXPECT_NE(play(5), play(6));
}

TEST_F(HeapTest, EverythingStaysInTheTrunkAndComesToRest) {
    PlayedBoard played(Level({{"spool", 10}}, {{"lemon", 5}, {"buckle", 5}}));
    played.Run(9);
    const std::vector<Vector3> resting = played.Places();
    for (const Vector3& place : resting) {
        EXPECT_LT(std::abs(place.x), PlayArea::width / 2);
        EXPECT_LT(std::abs(place.z), PlayArea::depth / 2);
        EXPECT_GT(place.y, 0);
    }
    played.Run(1);
    EXPECT_EQ(played.Places(), resting) << "nothing trembles";
}

TEST_F(HeapTest, NeighboursMoveAwayFromATouchedThing) {
    PlayedBoard played(Level({{"spool", 2}, {"wool", 2}}, {{"cup", 3}, {"lemon", 2}, {"bell", 3}}));
    played.Run(5);
    const std::vector<Vector3> before = played.Places();
    PieceTapDetector& taps = played.board.TapDetector();
    taps.Touch(HeapPlayer::FromAbove(HeapPlayer(played.board).FindReachable().back().floorPoint));
    played.Run(0.5f);
    float farthest = 0;
    for (std::size_t i = 0; i < before.size(); ++i)
        if (played.board.AllPieces()[i].get() != taps.FocusedPiece())
            farthest = std::max(farthest, Length(played.Places()[i] - before[i]));
    EXPECT_GT(farthest, 0.3f);
}

// The first game runs out of time while its last piece is still flying, the second one when its
// shelf is full.
TEST_F(HeapTest, GoalsWinOverTheClockAndTheClockOverAFullShelf) {
    PlayedBoard won(Level({{"wool", 1}}, {}, 60));
    for (int i = 0; i < 2; ++i) won.Tap("wool");
    EXPECT_EQ(won.board.Goals().IterateGoals()[0].CountRemaining, 1);
    const auto last = HeapPlayer(won.board).FindReachable();
    ASSERT_FALSE(last.empty());
    won.board.TapDetector().Touch(HeapPlayer::FromAbove(last[0].floorPoint));
    won.board.TapDetector().Release();
    won.board.Step();
    EXPECT_TRUE(won.board.IsDecided()) << "decided by the tap";
    EXPECT_EQ(won.board.GetState(), GameState::Playing) << "reported once the shelf is still";
    won.board.DebugLose();
    won.Run(1.5f);
    EXPECT_EQ(won.board.GetState(), GameState::GoalsComplete);

    PlayedBoard full(Level({{"spool", 1}, {"button", 1}, {"thimble", 1}, {"wool", 1}},
                           {{"pincushion", 1}, {"cup", 1}, {"lemon", 1}}, 60));
    for (const char* const kind :
         {"spool", "button", "thimble", "wool", "pincushion", "cup", "lemon"})
        full.Tap(kind);
    EXPECT_EQ(full.board.GetState(), GameState::OutOfCollectionSlots);
    full.board.DebugLose();
    EXPECT_EQ(full.board.GetState(), GameState::OutOfTime);
}

TEST_F(HeapTest, ClockStopsDuringPausesAndTutorials) {
    PlayedBoard played(Level({{"wool", 2}}, {}, 60));
    const float left = played.board.TimeLeft();
    EXPECT_NEAR(left, 57, 0.1);
    for (bool* const reason : {&played.board.Paused, &played.board.PauseTimer}) {
        *reason = true;
        played.Run(2);
        EXPECT_EQ(played.board.TimeLeft(), left);
        *reason = false;
    }
    PlayedBoard endless(Level({{"wool", 2}}));
    endless.Run(5);
    EXPECT_EQ(endless.board.GetState(), GameState::Playing);
}

// After a pause in the middle of a tutorial, taps still aren't allowed.
TEST_F(HeapTest, PauseAndTutorialBlockTapsIndependently) {
    PlayedBoard played(Level({{"wool", 1}}));
    const auto tap = [&] {
        const auto reachable = HeapPlayer(played.board).FindReachable();
        played.board.TapDetector().Touch(HeapPlayer::FromAbove(reachable.at(0).floorPoint));
        played.board.TapDetector().Release();
        played.Run(0.5f);
        return played.board.AllPieces().size();
    };
    played.board.TapDetector().Enabled = false;
    played.board.Paused = true;
    EXPECT_EQ(tap(), 3u);
    played.board.Paused = false;
    EXPECT_EQ(tap(), 3u);
    played.board.TapDetector().Enabled = true;
    played.board.TapDetector().ExclusivePiece = played.board.AllPieces()[2].get();
    played.board.AllPieces()[2]->HoldInFront(6);
    played.Run(0.1f);
    EXPECT_EQ(tap(), 2u);
}

TEST_F(HeapTest, AFingerThatLeavesAllThingsTakesNone) {
    PlayedBoard played(Level({{"wool", 1}}));
    PieceTapDetector& taps = played.board.TapDetector();
    const auto there = HeapPlayer(played.board).FindReachable().at(0);
    taps.Touch(HeapPlayer::FromAbove(there.floorPoint));
    played.board.Step();
    EXPECT_EQ(taps.FocusedPiece(), there.piece);
    EXPECT_TRUE(there.piece->IsHighlighted());
    taps.Touch({{100, 100, 0}, {100, 0, 0}});
    taps.Release();
    played.board.Step();
    EXPECT_FALSE(there.piece->IsHighlighted());
    taps.Touch(HeapPlayer::FromAbove(there.floorPoint));
    played.board.Step();
    taps.CancelTouch();
    played.board.Step();
    EXPECT_FALSE(there.piece->IsHighlighted());
    EXPECT_EQ(played.board.AllPieces().size(), 3u);
}

TEST_F(HeapTest, TheFirstNineLieInRows) {
    TripleMatchLevel level = Level({{"spool", 1}}, {{"lemon", 1}});
    level.layout = PieceLayout::GroupedGrid;
    PlayedBoard played(level);
    const char* const kinds[] = {"spool", "lemon"};
    for (std::size_t i = 0; i < 6; ++i) {
        const TripleMatchPiece& piece = *played.board.AllPieces()[i];
        EXPECT_EQ(piece.ID(), kinds[i / 3]);
        EXPECT_NEAR(piece.Pose().position.x, float(i % 3) * 6 - 6, 1.5);
        EXPECT_NEAR(piece.Pose().position.z, i < 3 ? -8.5f : -2.5f, 1.5);
    }
}

// ---------------------------------------------------------------- levels and things
TEST_F(HeapTest, CountsAreTriplesAndGoalsComeFirst) {
    const TripleMatchLevel level = Level({{"wool", 2}, {"bell", 1}}, {{"cup", 4}});
    EXPECT_EQ(level.IteratePiecesToSpawn(), (PieceCounts{{"wool", 6}, {"bell", 3}, {"cup", 12}}));
    GoalsTracker goals(Level({{"wool", 1}, {"wool", 2}}));
    ASSERT_EQ(goals.IterateGoals().size(), 1u);
    EXPECT_EQ(goals.IterateGoals()[0].CountTotal, 9);
}

TEST_F(HeapTest, LevelFaultsAreReported) {
    const std::pair<TripleMatchLevel, std::string> cases[] = {
        {Level({{"spoon", 1}}), "there is no thing \"spoon\""},
        {Level({{"wool", 0}}), "\"wool\": 1 to 40 triples expected"},
        {Level({{"wool", 30}}, {{"cup", 30}}), "there are more than 40 triples"},
    };
    for (const auto& [level, fault] : cases) EXPECT_EQ(level.FindErrors(), std::vector{fault});
    EXPECT_TRUE(Level({{"wool", 1}}).FindErrors().empty());
}

TEST_F(HeapTest, ThingsAreEquallyLargeAndNotTooFine) {
    for (const PieceKind& kind : AllPieceKinds()) {
        const PieceShape shape(kind);
        const float scale = TripleMatchPiece::CalucateStartSize(shape, 6);
        const Vector3 size = shape.GetBounds(kind.CollectedOrientation()).Size() * scale;
        EXPECT_NEAR(size.x + size.y + size.z, 18, 0.01) << kind.id;
        std::size_t corners = 0;
        const SharedMeshFile file = FindMeshFile("heap/" + std::string(kind.id));
        ASSERT_TRUE(file) << kind.id;
        for (const MeshPart& part : file->parts) corners += part.triangles.size();
        EXPECT_LE(corners / 3, 6000u) << kind.id;
    }
}
