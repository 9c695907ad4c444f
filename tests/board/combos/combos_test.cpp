/*
 * Checks what happens when two power pieces are combined: which cells are hit, in which order and
 * how often, and which events and statistics follow. Most of this goes through Play, which makes
 * the move and lets the board settle. The event test calls the input directly instead, so that
 * several combos overlap.
 */
#include "board/PowerTest.h"
#include "board/attacks/IPowerComboSystem.h"
#include "board/combos/IComboLogic.h"
#include "board/systems/IStatsTrackingSystem.h"

namespace {
// The left piece of the pair is moved onto the right one.
Strike Combine(std::string_view pair) {
    // The crates in the two rows below hold the pair up at y = 2. The cells around it are empty,
    // so the hit map shows the bare shape of the blast.
    const Board board =
        BoardFrom({".......", ".......", ".......", "..." + std::string(pair) + "..", "...11..",
                   "...11..", "", "1 = crate"});
    return Play(board, {3, 2}, {4, 2});
}

Board FullBoard(std::string_view pair) {
    return BoardFrom({"RGBYRGBYR", "GBYRGBYRG", "RGBYRGBYR", "GBYRGBYRG",
                      "RGB" + std::string(pair) + "RGBY", "GBYRGBYRG", "RGBYRGBYR", "GBYRGBYRG",
                      "RGBYRGBYR"});
}
}  // namespace

TEST(Combos, BlastsAreCentredOnTheSwappedCell) {
    // The pairs of a case must give the same result whichever piece is moved. The blast is centred
    // on [4,2], where the move ends: bomb and rocket clear rows 1 to 3 and columns 3 to 5, and
    // magic with bomb covers two cells to each side.
    const struct {
        std::vector<std::string_view> pairs;
        std::string_view order, counts;
    } cases[] = {
        {{"hh", "hv", "vh", "vv"},
         "....d..\n....c..\n....b..\nedcbabc\n....b..\n....c..",
         "....1..\n....1..\n....1..\n1111411\n....1..\n....1.."},
        {{"bh", "hb", "bv", "vb"},
         "...ddd.\n...ccc.\nedcbabc\nedcaaac\nedcbabc\n...ccc.",
         "...111.\n...111.\n1112321\n1113431\n1112321\n...111."},
        {{"bb"},
         "kigfffg\njgedcde\nifdbabd\nhfcaaac\nifdbabd\njgedcde",
         "1111111\n1111111\n1111111\n1111111\n1111111\n1111111"},
        {{"mb", "bm"},
         ".......\n..edcde\n..dbabd\n..caaac\n..dbabd\n..edcde",
         ".......\n..11111\n..11111\n..11111\n..11111\n..11111"},
        {{"mm"},
         "edddddd\nedccccc\nedcbbbc\nedcbabc\nedcbbbc\nedccccc",
         "1111111\n1111111\n1111111\n1111111\n1111111\n1111111"},
    };
    for (const auto& [pairs, order, counts] : cases)
        for (const std::string_view pair : pairs) {
            const Strike strike = Combine(pair);
            EXPECT_EQ(strike.order, order) << pair;
            EXPECT_EQ(strike.counts, counts) << pair;
        }
}

TEST(Combos, TwoBombsClearAFullBoard) {
    // The temporary board lasts until the end of this statement, and the strike holds its own copy
    // of the picture. Without spawners nothing refills the board, so a single letter left over
    // means a missed piece.
    const Strike strike = Play(FullBoard("bb"), {3, 4}, {4, 4});
    EXPECT_EQ(strike.picture.find_first_not_of(".\n"), std::string::npos) << strike.picture;
}

TEST(Combos, RaiseEventsAtTheirStartAndEnd) {
    const Board board = BoardFrom({"vh.bb"});
    auto& combos = *board->GetSystem<IPowerComboSystem>();
    std::string story;
    const auto tell = [&](std::string what) {
        // The label is captured by value because the parameter is gone when tell returns. The
        // story and the board are captured by reference and outlive the connections.
        return [&, what](const ComboEventInfo& info) {
            story += what + " " + info.input.pieceA->Definition().id +
                     info.input.pieceB->Definition().id + " " + PictureOf(board) + ", ";
        };
    };
    const Connection started = combos.ComboStarted.Connect(tell("start"));
    const Connection finished = combos.ComboFinished.Connect(tell("end"));
    board->Input().HandleCombo({{4, 0}, {3, 0}});
    board->Input().HandleCombo({{1, 0}, {0, 0}});
    board->Input().HandleCombo({{1, 0}, {0, 0}});  // ignored: it has already begun
    EXPECT_TRUE(combos.HasLogicRunning());
    ExpectToSettle(board);
    // The pictures are taken as the events are raised. The moved bomb has already left x = 4 when
    // its combo starts, while both rockets are still there when theirs does. The ends come after
    // the board is empty.
    EXPECT_EQ(story, "start bb vh.b., start hv vh.b., end bb ....., end hv ....., ");
    const auto& stats = *board->GetSystem<IStatsTrackingSystem>();
    // The key doesn't follow the move: h was moved onto v, yet it is counted as v_h. The ignored
    // repeat adds nothing.
    EXPECT_EQ(stats.GetStat(StatsCategory::Combos, "v_h"), 1);
    EXPECT_EQ(stats.GetStat(StatsCategory::Combos, "b_b"), 1);
}
