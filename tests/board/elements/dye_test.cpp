#include "board/ElementTest.h"
#include "board/goals/SpreaderGoalLogic.h"
#include "foundation/log/recorded_log.h"

TEST(Dye, Spreads) {
    const struct {
        std::string_view what, before;
        std::vector<SwapInputInfo> moves;
        std::string_view after;
    } cases[] = {
        {"with a match", "1RR.\n\n1 = dye + R", {}, "111.\n\n1 = dye"},
        {"not without a match", "RRR1\n\n1 = dye", {}, "...1\n\n1 = dye"},
        {"not where there is a carpet",
         "1R2\n\n1 = dye + R\n2 = carpet*3 + R",
         {},
         "112\n\n1 = dye\n2 = carpet*2"},
        {"along with a rocket",
         "GR1.GR2\n\n1 = dye + h\n2 = crate",
         {{{2, 0}, {2, 0}}},
         "1111112\n\n1 = dye\n2 = crate*1"},
        {"along with a bomb", "G.1.G\n\n1 = dye + b", {{{2, 0}, {2, 0}}}, "11111\n\n1 = dye"},
        {"with two bombs", "1b.G\n\n1 = dye + b", {{{0, 0}, {1, 0}}}, "1111\n\n1 = dye"},
        {"with two rockets", "h1.G\n\n1 = dye + v", {{{0, 0}, {1, 0}}}, "1111\n\n1 = dye"},
        {"into a merged piece", "1RRR.G\n\n1 = dye + R", {}, "1222.G\n\n1 = dye + v\n2 = dye"},
        {"and with that piece when it goes off",
         "1GB\nRBG\nRGB\nRBG\n\n1 = dye + R",
         {{{0, 0}, {0, 0}}},
         "1..\n1.B\n1GG\n232\n\n1 = dye\n2 = dye + B\n3 = dye + G"},
    };
    for (const auto& [what, before, moves, after] : cases) {
        const Board board = Quiet({before});
        ExpectToSettle(board);
        for (const SwapInputInfo& move : moves) Play(board, move.from, move.to);
        EXPECT_EQ(PictureOf(board), after) << what;
    }
}

TEST(Dye, SeekersTargetCellsWithoutDye) {
    for (const auto& [seeker, after] :
         {std::pair("1 = dye + s", "11.1..2\n\n1 = dye\n2 = dye + crate*1"),
          std::pair("1 = s", "...R..1\n\n1 = dye")}) {
        const Board board =
            Quiet({"1..R..2", "", seeker, "2 = dye + crate*1"}, {.goals = {{"dye"}}});
        EXPECT_EQ(Tap(board, {0, 0}).picture, after) << seeker;
    }
}

TEST(Dye, DoesNotSpreadWithoutSpreaderSettings) {
    BoardAssets assets = AssetsWith("");
    auto text = FileSystem::ReadAllText(SOURCE_FOLDER "/content/EngineSettings.json").value();
    text.erase(text.find("  Spreader:"),
               text.find('\n', text.find("  Spreader:")) - text.find("  Spreader:"));
    assets.settings = GameBoardSettings::Read(text).value();
    const Board board = Quiet({"1RR", "", "1 = dye + R"}, {.assets = &assets});
    EXPECT_EQ(Settled(board), "1..\n\n1 = dye");
}

TEST(Dye, GoalIsInvalidIfACellCannotBeDyed) {
    const struct {
        std::string_view picture;
        std::optional<Coord> bare;
    } cases[] = {
        {"R1.\n\n1 = crate\ngoals = dye", {}},
        {"R1.\n\n1 = stone\ngoals = dye", Coord{1, 0}},
        {"R1.\n\n1 = dye + stone\ngoals = dye", {}},
        {"R1.\n\n1 = stone\ngoals = crate", {}},
        {"R1.\n\n1 = pearl + shield\ngoals = dye", Coord{1, 0}},
        {"R1.\n\n1 = G + tap\ngoals = dye", {}},
    };
    for (const auto& [picture, bare] : cases)
        EXPECT_EQ(FindUnreachableCell(**LevelFromPicture(picture), GameAssets().definitions), bare)
            << picture;
    RecordedLog log;
    Quiet({"R1.", "", "1 = stone", "goals = dye"});
    EXPECT_EQ(log.Take(),
              "warning Goals: Level \"\" can't be won: its goal is to cover the whole board, but "
              "[1,0] can't be covered\n");
}

TEST(Dye, IsToCoverTheWholeBoard) {
    const Board board = Quiet({"111", "11R", "", "1 = dye"}, {.goals = {{"dye"}}});
    const IGoalData& goal = *board->GetSystem<IGoalsTracker>()->CollectGoals().front();
    EXPECT_EQ(goal.GoalAmountLeft(), 1);
    EXPECT_FALSE(goal.IsGoalComplete());
    EXPECT_TRUE(goal.CellContributesTowardsActiveGoal(*board->Cells().GetAll({2, 0})));
    EXPECT_FALSE(goal.CellContributesTowardsActiveGoal(*board->Cells().GetAll({0, 0})));
    board->Pieces().CreatePieceAt("dye", {2, 0});
    EXPECT_TRUE(goal.IsGoalComplete());
}
