#include "board/BoardFrom.h"
#include "board/PlaySomeMove.h"
#include "board/attacks/IAttackSystem.h"
#include "board/power/ActivePowerPiecesSystem.h"

#include <cstdlib>
#include <gtest/gtest.h>
#include <new>

// Not for sanitizers: they turn off recycling to find uses of freed memory, or have an operator new
// of their own.
#if !__has_feature(address_sanitizer) && !__has_feature(thread_sanitizer)

static thread_local int taken = 0;  // the number of allocations on this thread

void* operator new(std::size_t bytes) {
    ++taken;
    if (void* const place = std::malloc(bytes)) return place;
    throw std::bad_alloc();
}

void operator delete(void* place) noexcept { std::free(place); }
void operator delete(void* place, std::size_t) noexcept { std::free(place); }

namespace {
// Returns the ticks that allocated memory although no piece was added or collected, nothing was
// attacked, and no power piece went off. To see which code it was, stop in operator new with a
// debugger.
std::string FindAllocatingTicks(int seed) {
    const Board board = BoardFrom({"????h????", "??b???v??", "???##????", "?1??m?b?2", "????s????",
                                   "?v??s??b?", "h??m????v", "", "1 = chest", "2 = crate"},
                                  {.seed = seed,
                                   .spawners = {{"n"}, {"s", MatchColors::None, 0.1f}},
                                   .goals = {{"crate", 9}},
                                   .params = {.attemptSeed = seed}});
    bool isQuiet = true;
    const auto disturb = [&isQuiet](const auto&) { isQuiet = false; };
    const Connection listening[] = {board->Pieces().PieceAdded.Connect(disturb),
                                    board->Pieces().PieceCollectedForGoal.Connect(disturb),
                                    board->Attacking().CellAttacked.Connect(disturb),
                                    board->Attacking().PieceHit.Connect(disturb)};
    const auto& active = board->GetSystem<ActivePowerPiecesSystem>()->ActivePowerPieces();
    std::string greedy;
    for (int tick = 0; tick < 3000; ++tick) {
        if (tick % 50 == 0) PlaySomeMove(board);
        const auto activeBefore = active;
        const int before = taken;
        isQuiet = true;
        TickOnce(board);
        if (taken != before && isQuiet && active == activeBefore)
            greedy += std::to_string(tick) + " ";
    }
    return greedy;
}
}  // namespace

TEST(Ticks, QuietTicksAllocateNothing) {
    for (int seed = 1; seed <= 10; ++seed) {
        FindAllocatingTicks(seed);  // fills the recycled memory that the same game needs again
        EXPECT_EQ(FindAllocatingTicks(seed), "") << "in the game with the seed " << seed;
    }
}

#endif
