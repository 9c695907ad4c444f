#include "board/ElementTest.h"
#include "board/elements/Mirror.h"

TEST(Elements, ErrorsNameMissingParts) {
    GameAssets();
    const struct {
        std::string_view definitions, fault;
    } cases[] = {
        {"{ roll: { CarpetSpawner: { carpetPieceDefinition: \"q\" } } }",
         "piece \"roll\" lacks the piece \"q\" for its CarpetSpawner"},
        {"{ pane: { Mirror: {} } }", "piece \"pane\" lacks the piece \"\" for its Mirror"},
        {"{ candle: { ConsecutiveBlocker: {} } }",
         "piece \"candle\" lacks a Health for its ConsecutiveBlocker"},
    };
    for (const auto& [definitions, fault] : cases)
        EXPECT_EQ(PieceDefinitions::Read(definitions).error(), fault);
    const auto settings =
        GameBoardSettings::Read("{ Spreader: { spreadingPieceDefinition: \"ink\" } }");
    EXPECT_EQ(settings->FindUndefinedPiece(GameAssets().definitions), "ink");
}

TEST(Pearls, AreCollectedAsSoonAsNothingCoversThem) {
    const BoardAssets assets = AssetsWith(
        "veil: { layer: \"Top\", hits: \"Power\", Health: {}, DelayedDeath: { deathDelay: 0.5 } }");
    const Board board = Quiet(
        {"1234", "", "1 = pearl", "2 = pearl + hoop", "3 = pearl + cover", "4 = pearl + veil"},
        {.goals = {{"pearl", 4}}, .assets = &assets});
    EXPECT_EQ(Settled(board), ".123\n\n1 = pearl + hoop\n2 = pearl + cover\n3 = pearl + veil");
    EXPECT_EQ(AfterAttack(board, {1, 0}), "..12\n\n1 = pearl + cover\n2 = pearl + veil");
    EXPECT_EQ(AfterAttack(board, {3, 0}), "..1.\n\n1 = pearl + cover");  // once the veil has broken
    EXPECT_EQ(AfterAttack(board, {2, 0}), "....");
    EXPECT_TRUE(board->GetSystem<IGoalsTracker>()->CompletedAllGoals());
}

TEST(Pincushions, LoseOneItemOfTheColourThatStrikes) {
    const auto neighbor = [](MatchColors colour) {
        return [colour](const Board& board) { Attack(board, {0, 0}, HitType::Neighbor, colour); };
    };
    const struct {
        std::string_view items;
        std::function<void(const Board&)> deed;
        std::string_view left;
    } cases[] = {
        {"[2,16,2]", neighbor(MatchColors::Green), "[16,2]"},
        {"[2,16,2]", neighbor(MatchColors::Pink), "[2,2]"},
        {"[2,16,2]", neighbor(MatchColors::Red), "[2,16,2]"},
        {"[2,16]", neighbor(MatchColors::Green | MatchColors::Pink), "[2,16]"},
        {"[2,16]", neighbor(MatchColors::None), "[16]"},
        {"[2,16]", [](const Board& board) { Attack(board, {0, 0}); }, "[16]"},
        {"[2]", neighbor(MatchColors::Green), ""},
        {"[]", neighbor(MatchColors::Red), ""},
    };
    for (const auto& [items, deed, left] : cases) {
        const auto picture = [](std::string_view items) {
            return "1\n\n1 = pincushion ColoredItemsState{\"it\":" + std::string(items) + "}";
        };
        const Board board = Quiet({picture(items)});
        deed(board);
        EXPECT_EQ(Settled(board), left.empty() ? "." : picture(left)) << items;
    }
    const Board board = Quiet({"1", "", "1 = pincushion"}, {.goals = {{"pincushion", 1}}});
    const IGoalData& goal = *board->GetSystem<IGoalsTracker>()->CollectGoals().front();
    for (int left = 8; left > 0; --left) {
        EXPECT_EQ(goal.GoalAmountLeft(), left);
        AfterAttack(board, {0, 0});
    }
    EXPECT_TRUE(goal.IsGoalComplete());
}

TEST(Jelly, IsNotHarmedBySwaps) {
    const Board board = Quiet({"R1B", "", "1 = jelly"});
    EXPECT_EQ(PlayMove(board->Input(), {{1, 0}, {1, 0}}, MoveSource::Player), MoveResult::Refused);
    EXPECT_TRUE(board->Input().HandleInput({{1, 0}, {2, 0}}, true));
    EXPECT_EQ(Settled(board), "RB1\n\n1 = jelly");
    EXPECT_EQ(AfterAttack(board, {2, 0}, HitType::Neighbor), "RB.");
}

TEST(Honey, ShieldsWhatLiesBelow) {
    const Board board = Quiet({"RR1", "...", "", "1 = R + honey"});
    const std::string stuck = "..1\nRR.\n\n1 = R + honey";
    EXPECT_EQ(Settled(board), stuck);
    EXPECT_EQ(AfterAttack(board, {2, 1}, HitType::Click), stuck);
    EXPECT_EQ(AfterAttack(board, {2, 1}, HitType::Neighbor), "...\n...");  // freed, it matches
}

TEST(Mirrors, TakeTheColourOfTheMatchThatBreaksThem) {
    const struct {
        std::string_view what, before;
        void (*deed)(const Board&);
        std::string_view after, told;
    } cases[] = {
        {"a match", "GGG\nR1B\n\n1 = mirror", [](const Board&) {}, "...\nRGB", "2"},
        {"a merge", "GGGG\nR1BY\n\n1 = mirror", [](const Board&) {}, "v...\nRGBY", "2"},
        {"the first of two hits", "GGG\nR1B\n\n1 = mirror*2", [](const Board&) {},
         "...\nR1B\n\n1 = mirror", "0"},
        {"power", "R1B\n\n1 = mirror", [](const Board& board) { Attack(board, {1, 0}); }, "R.B",
         "0"},
        {"damage without a colour", "R1B\n\n1 = mirror",
         [](const Board& board) { Attack(board, {1, 0}, HitType::Neighbor); }, "R.B", "0"},
    };
    for (const auto& [what, before, deed, after, told] : cases) {
        const Board board = Quiet({before});
        std::string story;
        const Connection told_ = board.At(1, 0).GetState<MirrorState>()->StateChanged.Connect(
            [&story](MirrorState::State state) { story += std::to_string(state); });
        deed(board);
        EXPECT_EQ(Settled(board), after) << what;
        EXPECT_EQ(story, told) << what;
    }
}

TEST(SeaChests, OpenTheirLockWithTheFirstBlow) {
    const Board board = Quiet({"1", "", "1 = floor*9 + strongbox"});
    const auto strikeThreeTimes = [&board] {
        const AttackScope blow = board->Attacking().CreateAttackScope();
        for (int i = 0; i < 3; ++i) blow.AttackCell({0, 0}, HitType::Power);
        return Settled(board);
    };
    EXPECT_EQ(strikeThreeTimes(), "1\n\n1 = floor*8 + strongbox*2");
    EXPECT_EQ(strikeThreeTimes(), "1\n\n1 = floor*7");
}
