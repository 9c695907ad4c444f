#include "board/BoardFrom.h"
#include "board/model/ColorableState.h"
#include "foundation/text/format.h"

#include <gtest/gtest.h>

TEST(Picture, ReadsWhatItWrites) {
    const std::string_view pictures[] = {
        "RGBYP\n?hvbm\n.#.#s",
        "R12\n334\n\n1 = floor + R\n2 = crate*1 [CTBG]\n3 = m:G\n4 = [CTBS, CTPTL{\"t\":1,\"id\":2,"
        "\"allowDiag\":true}]",
        "11.\n21R\n\n1 = (block)\n2 = block*3",
        "1\n\n1 = floor + glass*2 HitByColourState{\"c\":4} + cover",
    };
    for (const auto picture : pictures) {  // not started, because that would choose the colours
        const std::shared_ptr<LevelData> level = LevelFromPicture(picture).value();
        const auto board = RuntimeGameBoardFactory::CreateEngine(GameAssets(), 1, {});
        board->LoadBoard(level);
        EXPECT_EQ(PictureOf(*board), picture);
    }
}

TEST(Picture, TopRowComesFirst) {
    const Board board = BoardFrom({"R.", ".G"});
    EXPECT_EQ(ColorableState::TryGetColour(&board.At(0, 1)), MatchColors::Red);
    EXPECT_EQ(ColorableState::TryGetColour(&board.At(1, 0)), MatchColors::Green);
}

TEST(Picture, MayNameGoals) {
    const auto level = LevelFromPicture("R1\n\n1 = crate\ngoals = crate*3 + G*10 + n").value();
    std::string goals;
    for (const LevelGoal& goal : level->GetData<LevelGoals>()->goals)
        goals += Format("{0}:{1}*{2} ", goal.pieceId, int(goal.colors), goal.pieceGoal);
    EXPECT_EQ(goals, "crate:0*3 n:2*10 n:0*1 ");
    EXPECT_FALSE(LevelFromPicture("R").value()->GetData<LevelGoals>());
}

TEST(Picture, ReportsErrorsInPictures) {
    const struct {
        std::string_view picture, problem;
    } cases[] = {
        {"R.\n.", "row \".\" is not as long as the first one"},
        {"1", "there is no line for '1', such as \"1 = crate\""},
        {"1\n\n1 = crate*x", "expected hit points before \"x\""},
        {"1\n\n1 = n:RX", "unknown colour 'X', only R, G, B, Y and P exist"},
        {"1\n\n1 = crate [CTXX]", "unknown name \"CTXX\""},
        {"1\n\n1 = crate [CTBG", "expected \"]\" before \"\""},
        {"1\n\n1 = crate HealthState{\"hp\":", "expected a closing brace before \"{\"hp\":\""},
    };
    for (const auto& [picture, problem] : cases) {
        const auto level = LevelFromPicture(picture);
        ASSERT_FALSE(level) << picture;
        EXPECT_EQ(level.error(), "This picture can't be read: " + std::string(problem));
    }
}
