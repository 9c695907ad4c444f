#include "TargetsTest.h"
#include "board/model/Pieces.h"

namespace {
Piece& NewSeeker(const Board& board) { return board->Pieces().InstantiatePiece("s"); }

// Starts some seekers in the same tick. Returns how many aim at each piece, row by row from the
// top.
std::string Aims(const Board& board, int seekers) {
    for (; seekers > 0; --seekers) TargetsOf(board).GetBestTarget(NewSeeker(board), nullptr);
    std::string aims;
    for (int y = board->Cells().Rows(); y-- > 0;)
        for (int x = 0; x < board->Cells().Columns(); ++x) {
            const Cell& cell = *board->Cells().GetAll({x, y});
            int count = 0;
            for (const auto& [piece, number] : TargetsOf(board).TargetedPiecesTracker().Get())
                if (piece->Cell() == &cell) count += number;
            aims += count ? char('0' + count) : '.';
        }
    return aims;
}
}  // namespace

TEST(SeekerTargets, AreDistributedAmongSeekers) {
    const struct {
        std::string_view picture;
        int seekers;
        std::string_view aims;
    } cases[] = {
        {"R1R1\n\n1 = crate", 2, ".1.1"},
        {"R1R1\n\n1 = crate", 4, ".2.2"},
        {"RR1R\n\n1 = crate*3", 3, "..3."},
        {"1RR1\n\n1 = glass", 2, "1..1"},
    };
    for (const auto& [picture, seekers, aims] : cases)
        for (int seed = 1; seed < 5; ++seed)
            EXPECT_EQ(Aims(BoardFrom({picture}, {.seed = seed}), seekers), aims) << picture;
}

// Once two red pieces have a seeker, the third is worth no more than a plain piece.
TEST(SeekerTargets, IgnoreGoalsThatOtherSeekersWillComplete) {
    const LevelGoal twoRed{"n", 2, false, false, MatchColors::Red};
    for (int seed = 1; seed < 5; ++seed) {
        const Board board =
            BoardFrom({"RGRGR1", "", "1 = crate"}, {.seed = seed, .goals = {twoRed}});
        Aims(board, 2);
        TickOnce(board);
        EXPECT_EQ(Aims(board, 1).back(), '1');
    }
}

TEST(SeekerTargets, StayAssignedUntilTheyAreRemoved) {
    const Board board = BoardFrom({"1RR1", "", "1 = crate"});
    auto& targets = TargetsOf(board);
    Piece &first = NewSeeker(board), &second = NewSeeker(board), &third = NewSeeker(board);
    Piece& crate = *targets.GetBestTarget(first, nullptr).target;
    Piece& other = *targets.GetBestTarget(second, nullptr).target;
    targets.GetBestTarget(third, nullptr);
    TickOnce(board);
    EXPECT_EQ(targets.GetBestTarget(first, nullptr).target, &crate);

    board->Pieces().Remove(crate);  // no longer a target at all, even if two seekers aimed at it
    EXPECT_FALSE(targets.TargetedPiecesTracker().IsTarget(crate));
    const int aimedAt = targets.TargetedPiecesTracker().Get().front().seekers;
    EXPECT_EQ(targets.GetBestTarget(first, nullptr).target, &other);  // the next one in its ranking
    EXPECT_EQ(targets.TargetedPiecesTracker().Get().front().seekers, aimedAt);

    board->Pieces().Remove(second);
    EXPECT_TRUE(targets.TargetedPiecesTracker().Get().empty());
}

TEST(SeekerTargets, FallBackToAnEmptyCell) {
    const Board board = BoardFrom({"#.", "#."});
    const SeekerTarget target = TargetsOf(board).GetBestTarget(NewSeeker(board), nullptr);
    EXPECT_EQ(target, (SeekerTarget{nullptr, {1, 0}}));
}
