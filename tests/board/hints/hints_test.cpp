#include "PlayHints.h"

#include <algorithm>
#include <gtest/gtest.h>

namespace {
// Such as "20>21 5": from, to, and the number of cells in the formation. Sorted as text.
std::string HintsAsText(GameBoard& board) {
    std::vector<std::string> lines;
    std::vector<std::size_t> sizes;
    for (const Hint& hint : HintsOf(board)) {
        const auto [from, to, isSwipe] = MoveOf(hint);
        lines.push_back(std::to_string(from.x) + std::to_string(from.y) + ">" +
                        std::to_string(to.x) + std::to_string(to.y) + " " +
                        std::to_string(hint.formation.size()));
        sizes.push_back(hint.formation.size());
    }
    EXPECT_TRUE(std::ranges::is_sorted(sizes, std::greater()));
    std::ranges::sort(lines);
    std::string text;
    for (const std::string& line : lines) text += (text.empty() ? "" : ", ") + line;
    return text;
}
}  // namespace

TEST(Hints, AreTheBestMovesOfTheBoard) {
    const struct {
        std::string_view rule, board, hints;
    } cases[] = {
        {"a swap that matches", "RGR\nGRB", "10>11 3"},
        {"only large formations, if there are any", "RRGRR\nBYRBY\nPPGPB", "21>22 5"},
        {"power pieces that touch, both ways", "hbRG", "00>10 2, 10>00 2"},
        {"power pieces come after formations", "RRGR\nhbYB", "00>10 2, 10>00 2, 31>21 3"},
        {"a power piece to tap, if there is nothing else", "hRGB", "00>00 0"},
        {"but no power piece that can't be tapped", "1GhB\n\n1 = b + cover", "20>20 0"},
    };
    for (const auto& [rule, picture, hints] : cases) {
        const Board board = BoardFrom({picture}, {.goals = openGoal});
        EXPECT_TRUE(WaitForHints(board, 200)) << rule;
        EXPECT_EQ(HintsAsText(board), hints) << rule;
    }
}

TEST(Hints, AreThereOnlyWhileThePlayerCanAct) {
    const auto hasHints = [](LevelType type, const std::vector<LevelGoal>& goals,
                             const std::function<void(GameBoard&)>& change) {
        const Board board = BoardFrom({"RRGR"}, {.goals = goals, .edit = [&](LevelData& level) {
                                                     level.Edit<LevelBasicData>().type = type;
                                                 }});
        WaitForHints(board, 100);
        if (change) change(board);
        TickOnce(board);
        return !HintsOf(board).empty();
    };
    using enum LevelType;
    EXPECT_TRUE(hasHints(Normal, openGoal, nullptr));
    EXPECT_FALSE(hasHints(Normal, {}, nullptr));  // won
    EXPECT_TRUE(hasHints(Bonus, {}, nullptr));
    EXPECT_FALSE(hasHints(TimedBonus, {}, nullptr));
    for (const auto& change : std::initializer_list<std::function<void(GameBoard&)>>{
             [](GameBoard& board) { board.Input().DisableInput(); },
             [](GameBoard& board) { board.MovesTracker().AddMoves(-100); },
             [](GameBoard& board) { board.GetSystem<IHintSystem>()->SetEnabledStatus(false); },
             [](GameBoard& board) { board.Pieces().CreatePieceAt("cover", {0, 0}); }})
        EXPECT_FALSE(hasHints(Normal, openGoal, change));
}

TEST(Hints, OnlyUseCellsThatTheTutorialAllows) {
    const Board board = BoardFrom({"RRGR", "GGRG"}, {.goals = openGoal});
    WaitForHints(board);
    board->Input().SetInputWhiteList({{2, 0}, {3, 0}});
    EXPECT_TRUE(HintsOf(board).empty());
    WaitForHints(board, 10);
    EXPECT_EQ(HintsAsText(board), "30>20 3");
    board->Input().SetInputWhiteList({{0, 0}, {1, 0}});
    const std::string before = PictureOf(board);
    EXPECT_FALSE(WaitForHints(board, 200));
    EXPECT_EQ(PictureOf(board), before);  // a tutorial's board isn't shuffled
}
