/*
 * Keeps the covered cells of the open board in the saved run and works out from them which things
 * are found. The factory picks a layout, by the saved hash or by a seeded draw, and passes it to
 * the controller, which copies it and then keeps the saved cells or covers them all. A sweep goes
 * from the board through the controller into the run, and the positional id of a newly found thing
 * comes back and becomes an event. Create must come before the first sweep: until then the layout
 * has size 0 and no cell counts as covered.
 */
#include "FindHiddenItemsGameboard.h"

#include "cloud/accounts/IAccount.h"
#include "cloud/accounts/Profile.h"
#include "foundation/files/hash.h"
#include "foundation/text/format.h"

std::vector<FindHiddenItemsRewardTier> FindHiddenItemsPersistedState::RewardTiers() const {
    // Without metadata the list is empty, so the tier count is 0 and progression reports the
    // maximum tier as reached.
    const auto metaData = features_.GetFeatureInstanceMetaData(handler_);
    return metaData ? metaData->RewardTiers : std::vector<FindHiddenItemsRewardTier>();
}

// ---------------------------------------------------------------- covered cells
void FindHiddenItemsGameboardStateController::Initialize(
    const FindHiddenItemsGameboardLayout& layout) {
    // Copied before the early return, because a continued board needs its layout too.
    layout_ = layout;
    if (CanContinueWith(layout)) return;
    state_.Set([&](auto& run) {
        run.GameboardState = {.Obstacles = std::deque<bool>(std::size_t(layout.CellCount()), true),
                              .Hash = layout.Hash};
    });
}

// The saved board may be unusable, for example because another version of the game has other
// layouts.
bool FindHiddenItemsGameboardStateController::CanContinueWith(
    const FindHiddenItemsGameboardLayout& layout) const {
    const auto run = state_.Get();
    const auto& board = run->GameboardState;
    // The size must match as well, because IsCovered takes a cell beyond the list for a swept one,
    // and a short list could make things look found.
    return board && !board->IsDone && board->Hash == layout.Hash &&
           int(board->Obstacles.size()) == layout.CellCount() && !AreAllFoundOn(layout);
}

int FindHiddenItemsGameboardStateController::CountObstaclesOn(
    const FindHiddenItemsGameboardLayout& layout) const {
    // A board that can't continue will start fully covered, so a 6 × 6 layout counts 36.
    return CanContinueWith(layout) ? int(std::ranges::count(Obstacles(), true))
                                   : layout.CellCount();
}

bool FindHiddenItemsGameboardStateController::IsCovered(int cell) const {
    const auto run = state_.Get();
    // A negative cell turns into a huge index here and fails the range check.
    const auto index = std::size_t(cell);
    return run->GameboardState && index < run->GameboardState->Obstacles.size() &&
           run->GameboardState->Obstacles[index];
}

bool FindHiddenItemsGameboardStateController::IsFoundOn(
    const FindHiddenItemsGameboardLayout& layout, const HiddenItemData& item) const {
    // Starts from whether a board exists: without one IsCovered is false for each cell, and the
    // thing would look found.
    bool isFound = state_.Get()->GameboardState.has_value();
    // On a board of size 5, a thing at 3, 2 that is 2 wide and 1 high has cells 17 and 22.
    layout.EachCell(item, [&](int cell) { isFound &= !IsCovered(cell); });
    return isFound;
}

bool FindHiddenItemsGameboardStateController::AreAllFoundOn(
    const FindHiddenItemsGameboardLayout& layout) const {
    return std::ranges::all_of(layout.HiddenItems,
                               [&](const auto& item) { return IsFoundOn(layout, item); });
}

bool FindHiddenItemsGameboardStateController::IsObstacleAt(int boardX, int boardY) const {
    const int size = layout_.BoardSize;
    // Both coordinates are checked before they become a cell number: with size 5, (0, 7) would
    // give 7, which is cell (1, 2).
    return boardX >= 0 && boardY >= 0 && boardX < size && boardY < size &&
           IsCovered(layout_.CellIndex(boardX, boardY));
}

std::string FindHiddenItemsGameboardStateController::RemoveObstacle(int boardX, int boardY) {
    // This also ensures that there is a saved board, which the change below dereferences, and that
    // a thing is reported once: when found, it has no heap left to sweep.
    if (!IsObstacleAt(boardX, boardY)) return {};
    const auto cell = std::size_t(layout_.CellIndex(boardX, boardY));
    state_.Set([&](auto& run) { run.GameboardState->Obstacles[cell] = false; });
    // An empty slot matches nothing, since a positional id starts with its coordinates.
    const auto found = std::ranges::find(layout_.HiddenItems, layout_.Slots[cell],
                                         &HiddenItemData::GetPositionalID);
    if (found == layout_.HiddenItems.end() || !IsFound(*found)) return {};
    if (AreAllItemsFound())
        state_.Set([](auto& run) {
            // A done board counts as the previous tier's in a merge, and without a hash the
            // factory draws a layout for the next tier. The cells stay, so AreAllItemsFound is
            // still true when the board asks afterwards.
            run.GameboardState->IsDone = true;
            run.GameboardState->Hash.clear();
        });
    return found->GetPositionalID();
}

int FindHiddenItemsGameboardStateController::GetRemainingObstacleCount() const {
    const auto run = state_.Get();
    // A run may have a saved board before Initialize was called; the size of the layout tells the
    // difference.
    if (!run->GameboardState || layout_.BoardSize < 1) return -1;
    return int(std::ranges::count(run->GameboardState->Obstacles, true));
}

std::deque<bool> FindHiddenItemsGameboardStateController::Obstacles() const {
    const auto run = state_.Get();
    return run->GameboardState ? run->GameboardState->Obstacles : std::deque<bool>();
}

// ---------------------------------------------------------------- a board
void FindHiddenItemsGameboard::RemoveObstacle(int boardX, int boardY) {
    const std::string found = state_.RemoveObstacle(boardX, boardY);
    if (found.empty()) return;
    OnHiddenItemRevealed.Raise(found);
    // Asked only after a find, so sweeping leftover heaps on a finished board doesn't raise this
    // again.
    if (AreAllItemsFound()) events_.GameboardCleared.Raise();
}

// The first four bytes of the digest, the least significant one first.
int HiddenItemsFeatureInstanceHasher::GetHash() const {
    const std::string digest =
        ComputeHash(HashKind::Md5, activator_.FeatureInstanceId() + userAccount_.GetProfile().Id);
    std::uint32_t seed = 0;
    // Bytes 01 02 03 04 become 0x04030201 on any processor. The cast keeps bytes above 127 from
    // being extended with their sign where char is signed.
    for (int i = 3; i >= 0; --i) seed = seed << 8 | std::uint8_t(digest[std::size_t(i)]);
    return int(seed);
}

const FindHiddenItemsGameboardLayout& FindHiddenItemsGameboardFactory::ChooseLayout(
    const FindHiddenItemsGameboardAsset& board) const {
    const auto run = state_.Get();
    // An unfinished board keeps its layout. The result refers into the board asset, so it must not
    // outlive it.
    if (run->GameboardState && !run->GameboardState->Hash.empty())
        return board.GetLayoutByHash(run->GameboardState->Hash);
    // The generator is new on each call, so counting the heaps of an unopened board and opening it
    // later give the same layout.
    SeededRandom random(hasher_.GetHash());
    return board.layouts[std::size_t(random.Range(0, int(board.layouts.size())))];
}

void FindHiddenItemsGameboardFactory::Create(const FindHiddenItemsGameboardAsset& board) const {
    // Checked first, because choosing from an empty list would read past its end.
    if (board.layouts.empty())
        throw std::logic_error(
            Format("GameboardAsset {0} does not have any layouts defined!", board.name));
    gameboardState_.Initialize(ChooseLayout(board));
}
