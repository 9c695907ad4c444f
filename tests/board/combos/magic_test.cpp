#include "board/PowerTest.h"
#include "board/magic/MagicSystem.h"
#include "board/model/Pieces.h"
#include "board/power/PowerPieceStates.h"
#include "board/spawning/ISpawnerSystem.h"

namespace {
// The power pieces that replace the green pieces, the magic and its partner, with the ticks in
// which they appear and go off. In double mode, the red pieces turn into power pieces, too.
std::string StoryOf(std::string_view pair, bool isDouble = false) {
    const Board board = BoardFrom({"RBYGR", "Y" + std::string(pair) + "YG", "BGRBG"});
    board->GetSystem<MagicSystem>()->doubleMagicEnabled = isDouble;
    std::string story;
    std::vector<Connection> kept;
    const auto tell = [&](const Piece& piece) {
        story += piece.Definition().id + piece.Cell()->coord.ToString() + " " +
                 std::to_string(board->FrameCount()) + ", ";
    };
    kept.push_back(board->Pieces().PieceAdded.Connect([&](Piece& piece) {
        tell(piece);
        kept.push_back(piece.DeathSequenceStarted.Connect([&] {
            story += "off " + std::to_string(piece.GetState<DetonatedByMagicState>()->index) + " ";
            tell(piece);
        }));
    }));
    Play(board, {1, 1}, {2, 1});
    return story;
}
}  // namespace

TEST(MagicCombos, TurnAColourIntoPowerPiecesThatGoOff) {
    EXPECT_EQ(StoryOf("mb"),
              "b[4,0] 20, b[4,1] 24, b[1,0] 28, b[3,2] 33, b[2,1] 61, off 0 b[4,0] 77, "
              "off 1 b[4,1] 77, off 2 b[1,0] 77, off 3 b[3,2] 77, off 4 b[2,1] 77, ");
    // Rockets are of both kinds. They appear and go off from top to bottom, and the one in the
    // swapped cell comes last.
    for (const std::string_view rocket : {"hm", "vm", "mh", "mv"})
        EXPECT_EQ(StoryOf(rocket),
                  "v[3,2] 20, h[4,1] 24, h[4,0] 28, v[1,0] 33, h[2,1] 61, off 0 v[3,2] 77, "
                  "off 1 h[4,1] 80, off 2 h[4,0] 83, off 3 v[1,0] 86, off 4 h[2,1] 89, ");
    EXPECT_EQ(StoryOf("ms"),
              "s[4,0] 20, s[4,1] 24, s[1,0] 28, s[3,2] 33, s[2,1] 61, off 0 s[4,0] 77, "
              "off 1 s[4,1] 80, off 2 s[1,0] 83, off 3 s[3,2] 86, off 4 s[2,1] 89, ");
    EXPECT_EQ(StoryOf("bm", true),
              "b[1,0] 20, b[4,0] 24, b[3,2] 28, b[4,1] 33, b[2,0] 37, b[4,2] 41, b[0,2] 45, "
              "b[2,1] 61, off 0 b[1,0] 77, off 1 b[4,0] 77, off 2 b[3,2] 77, off 3 b[4,1] 77, "
              "off 4 b[2,0] 77, off 5 b[4,2] 77, off 6 b[0,2] 77, off 7 b[2,1] 77, ");
}

TEST(MagicCombos, BreakCagesBeforeTheirPieces) {
    const BoardAssets assets =
        AssetsWith("cage: { layer: \"Attachments\", hits: \"Power\", Health: {} },");
    const Board board = BoardFrom({"1...", "Y.mb", "", "1 = R + cage"}, {.assets = &assets});
    EXPECT_EQ(Play(board, {2, 0}, {3, 0}).picture, "....\nYR..");
}

TEST(MagicCombos, OfTwoMagicsStrikeTwiceInTheDoubleMode) {
    const Board board = BoardFrom({"...", "mm."});
    board->GetSystem<MagicSystem>()->doubleMagicEnabled = true;
    const Strike strike = Play(board, {0, 0}, {1, 0});
    EXPECT_EQ(strike.counts, "222\n222");
    EXPECT_EQ(strike.ticks, (std::vector{51, 54}));
}

TEST(MagicCombos, SecondStrikeAlsoHitsNewPieces) {
    const std::string_view row = "...";
    const Board board =
        BoardFrom({row, row, row, row, row, row, row, "mm."}, {.spawners = {{"n"}}});
    board->GetSystem<MagicSystem>()->doubleMagicEnabled = true;
    int hits = 0;
    const Connection counted =
        board->Attacking().PieceHit.Connect([&hits](const HitInfo&) { ++hits; });
    Play(board, {0, 0}, {1, 0});
    EXPECT_GT(hits, 36) << "the second strike must also hit the new pieces";
}

// If spawning was already disabled before the combo, it stays so.
TEST(MagicCombos, DisableSpawningUntilTheLastComboEnds) {
    for (const bool wasDisabled : {false, true}) {
        const Board board = BoardFrom({"mm.mm"}, {.spawners = {{"n"}}});
        auto& spawning = *board->GetSystem<ISpawnerSystem>();
        spawning.SetSpawningDisabled(wasDisabled);
        board->Input().HandleCombo({{0, 0}, {1, 0}});
        for (int i = 0; i < 5; ++i) TickOnce(board);
        board->Input().HandleCombo({{3, 0}, {4, 0}});
        int disabledFor = 0;
        for (int i = 0; i < 150; ++i) {
            TickOnce(board);
            disabledFor += spawning.SpawningDisabled();
        }
        EXPECT_EQ(disabledFor, wasDisabled ? 150 : 31);
        ExpectToSettle(board);
    }
}
