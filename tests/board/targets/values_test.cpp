#include "TargetsTest.h"
#include "board/power/AttackFormations.h"

#include <algorithm>

TEST(TargetValues, ComeFromTheEvaluators) {
    const struct {
        std::string_view evaluators, picture;
        std::vector<int> values;  // row by row from the top
    } cases[] = {
        {"{ GoalPieces: { baseValue: 7, perPiece: [{ piece: \"crate\", value: 9 }] } }",
         "RG1\n\n1 = crate",
         {7, 0, 9}},
        {"{ Blockers: { baseForNonGravityPieces: 4, perPiece: [{ piece: \"glass\", value: 6 }, { "
         "piece: \"slow\", value: 2 }] } }",
         "G12345\n\n1 = crate\n2 = glass\n3 = slow\n4 = floor\n5 = stone",
         {0, 4, 6, 4, 0, 0}},  // the floor is never a blocker, and power hits don't affect stones
        {"{ MegaBlockers: { baseValue: 5 } }",
         "11.3\n21..\n\n1 = (block)\n2 = block*1\n3 = crate*1",
         {5, 5, 0, 0, 5, 5, 0, 0}},
        {"{ HelpDropPieces: { baseValue: 100 } }",
         "1\nR\nR\nR\nR\n\n1 = cherry",
         {0, 100, 50, 33, 0}},
        {"{ HelpDropPieces: { baseValue: 100 } }", "1R\n#R\nRR\n\n1 = cherry", {0, 0, 0, 0, 0, 0}},
        {"{ RetractableBlockerBelowDropPieces: { baseValue: 8 } }",
         "1\nR\nR\nR\n2\n3\n\n1 = cherry\n2 = tape\n3 = tape RbState{\"d\":1}",
         {0, 0, 0, 0, 8, 8}},
        {"{ RetractableBlocker: {} }",
         "123\n\n1 = tape RbState{\"d\":4}\n2 = tape\n3 = tape RbState{\"d\":3}",
         {1, 0, 0}},  // only the first head is linked to the root
        {"{ Cherry: { weight: 6 } }",
         "123\n\n1 = pearl + hoop\n2 = pearl + honey\n3 = R + hoop",
         {6, 6, 0}},
        {"{ ConsecutiveBlocker: { valueIfItCanBeMovedInNextMove: 7 } }",
         "12\n\n1 = lamp*1\n2 = lamp",
         {7, 0}},
        {"{ AvoidPowers: { penalty: -5 } }", "Rbs", {0, -5, -5}},
    };
    for (const auto& [evaluators, picture, values] : cases) {
        const BoardAssets assets =
            AssetsThatValue(evaluators, "cherry: { DropCollectible: {}, GravityBlocker: {} }");
        const Board board = BoardFrom(
            {picture},
            {.goals = {{"n", 5, false, false, MatchColors::Red}, {"crate", 5}}, .assets = &assets});
        std::vector<int> found;
        for (int y = board->Cells().Rows(); y-- > 0;)
            for (int x = 0; x < board->Cells().Columns(); ++x)
                found.push_back(TargetsOf(board).GetTargetValue({x, y}));
        EXPECT_EQ(found, values) << evaluators << "\n" << picture;
    }
}

TEST(TargetValues, IncludeNeighboursThatAreHitToo) {
    const BoardAssets assets = AssetsThatValue(
        "{ GoalPieces: { perPiece: [{ piece: \"a\", value: 5 }, { piece: \"d\", value: -3 }, "
        "{ piece: \"c\", value: 2 }, { piece: \"crate\", value: 10 }] } }",
        "a: { layer: \"Bottom\", hits: \"Power\" }, d: { hits: \"Power\" },"
        "c: { layer: \"Top\", hits: \"Power\" }");
    const Board board =
        BoardFrom({".1#", "1.1", "2..", "", "1 = crate", "2 = a + d + c"},
                  {.goals = {{"crate", 9}, {"a", 9}, {"d", 9}, {"c", 9}}, .assets = &assets});
    TargetValueCalculator calculator(board);
    calculator.Init();
    TargetValues values;
    RecycledList<Coord> neighbours = NeighbourAttackFormation().GetFormation();
    std::erase(neighbours, Coord::Zero);
    calculator.Calculate(*board->GetSystem<IGoalClassifier>(), neighbours, nullptr, nullptr,
                         values);
    std::string text;
    for (const Coord at : {Coord{0, 2}, {1, 2}, {0, 1}, {1, 1}, {2, 1}, {0, 0}, {1, 0}, {2, 0}}) {
        const auto cell = std::ranges::find(
            values.cells, at, [](const TargetValue& value) { return value.target->coord; });
        text += std::to_string(cell->value) + " ";
        if (at == Coord::Zero)
            for (const TargetInfo& info : cell->pieces) text += info.piece->Definition().id;
    }
    EXPECT_EQ(text, "20 10 14 30 10 14 cad4 10 ");
}

TEST(TargetValues, ReportUnknownNames) {
    const PieceDefinitions& definitions = GameAssets().definitions;
    EXPECT_EQ(TargetEvaluators::Read("{ Blockers: { perPiece: [{ piece: \"yeti\" }] } }")
                  ->FindUndefinedPiece(definitions),
              "yeti");
    EXPECT_EQ(TargetEvaluators::Read("{\n  GoalPieces: {},\n  Gold: {},\n}").error(),
              "line 3: unknown name \"Gold\": no Register…() function adds it");
}
