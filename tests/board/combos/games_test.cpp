/*
 * Plays long random games with power pieces, containers and spawners, and checks that the same
 * seed gives the same game. The seed feeds the board, the attempt and a separate random player,
 * and a hash of the board's state is noted after each round. Along the way, settling also checks
 * that no piece is left held in place.
 */
#include "board/PowerTest.h"
#include "board/game/StateHash.h"
#include "board/level/LevelGoals.h"
#include "board/magic/MagicSystem.h"
#include "board/model/ShuffleUtility.h"
#include "board/seekers/SeekerSystem.h"
#include "board/spawning/ISpawnerSystem.h"

#include <algorithm>

namespace {
// Plays any valid move, preferably one with two power pieces.
void PlaySomeMove(GameBoard& board, IRandom& random) {
    // Lists a tap and the swaps with the four neighbours for each enabled cell. Moves that lead
    // off the board or match nothing needn't be filtered out, as they are refused below and the
    // next one is tried.
    std::vector<SwapInputInfo> moves;
    for (const Coord at : board.Cells().IterateLocations(CellsFilter::OnlyEnabledCells))
        for (const Coord side : {Coord::Zero, Coord::Right, Coord::Up, Coord::Left, Coord::Down})
            moves.push_back({at, at + side});
    ShuffleUtility::Shuffle(moves, random);
    // The partition is stable, so combos come first but both groups keep their shuffled order.
    std::ranges::stable_partition(moves, [&](const SwapInputInfo& move) {
        return ClassifyMove(board.Cells(), move) == SwapType::Combo;
    });
    for (const SwapInputInfo& move : moves) {
        const MoveResult end = PlayMove(board.Input(), move, MoveSource::Player);
        if (end != MoveResult::Refused && end != MoveResult::NoMatch) return;
    }
}

std::string PlayGame(int seed) {
    const Board board = BoardFrom(
        {"????h?m??", "??b?s?v??", "???##????", "?1?mmb??2", "????3????", "?v??s??b?", "h??m????v",
         "", "1 = chest", "2 = stone", "3 = chest PowerPieceContainerState{\"ppts\":300}"},
        {.seed = seed,
         .spawners = {{"n"},
                      {"b", MatchColors::None, 0.1f},
                      {"h", MatchColors::None, 0.1f},
                      {"v", MatchColors::None, 0.1f},
                      {"s", MatchColors::None, 0.2f},
                      {"m", MatchColors::None, 0.1f},
                      {"chest", MatchColors::None, 0.05f}},
         .edit =
             [](LevelData& level) {
                 level.Edit<LevelGoals>().goals = {
                     {.pieceId = "stone", .pieceGoal = 1}};  // never reached
             },
         .params = {.attemptSeed = seed}});
    // The seeds cover the double modes in different mixes: seed 2 has double seekers, seed 3
    // double magic, seed 6 both and seed 1 neither.
    board->GetSystem<SeekerSystem>()->doubleSeekersEnabled = seed % 2 == 0;
    board->GetSystem<MagicSystem>()->doubleMagicEnabled = seed % 3 == 0;
    SeededRandom player(seed);
    std::string story;
    for (int moves = 0; moves < 25; ++moves) {
        PlaySomeMove(board, player);
        // Of every five moves, the first three are followed by settling. After the other two the
        // board gets just the nine ticks below, so the next move can meet pieces in motion.
        if (moves % 5 < 3) {
            ExpectToSettle(board);
            EXPECT_FALSE(board->GetSystem<ISpawnerSystem>()->SpawningDisabled());
        }
        // Only a few ticks, so that some moves are made while pieces are still moving.
        for (int ticks = 0; ticks < 9; ++ticks) TickOnce(board);
        story += StateHash(board) + " ";
    }
    PlaySomeMove(board, player);
    for (int ticks = 0; ticks < 5; ++ticks) TickOnce(board);
    return story;  // the board is destroyed in the middle of a move
}
}  // namespace

TEST(GamesWithPowerPieces, AreRepeatableAndLeaveNothingLocked) {
    // Each call builds its own board and player, so a difference between the two stories means
    // that something besides the seed affects the game.
    for (int seed = 1; seed <= 20; ++seed) EXPECT_EQ(PlayGame(seed), PlayGame(seed)) << seed;
}
