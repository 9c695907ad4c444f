/*
 * Links blocks into chains by their directions, and keeps a list of the pieces in each chain.
 * LoadLevelData runs the builder and then collects one group for each root. From then on,
 * OnPieceRemoved takes blocks that leave the board out of their links and groups, and sets a flag
 * that makes the next Tick destroy roots left alone. The queries read the groups, not the links.
 */
#include "RetractableBlockerGroups.h"

#include "RetractableBlocker.h"
#include "board/level/LevelData.h"
#include "board/model/PerCell.h"
#include "foundation/log/log.h"

#include <algorithm>

// ---------------------------------------------------------------- links
namespace {
constexpr LogCategory chainsLog{"Levels"};

// Link uses this to refuse a loop, and without loops this walk is sure to end. If A points at B, B
// at C and C at A, the first two get linked. For the third, the walk from A reaches C, so C stays
// without a child.
bool LeadsTo(const RetractableBlockerState& from, const RetractableBlockerState& wanted) {
    for (const auto* block = &from; block; block = block->child)
        if (block == &wanted) return true;
    return false;
}

bool AllowsDirectionChange(const RetractableBlockerState& block) {
    return block.Owner()->Definition().GetComponent<RetractableBlocker>()->allowDirectionChange;
}

// Right followed by Right or End fits. Right followed by Up is a bend, and both blocks have to
// allow it.
bool FitsDirection(const RetractableBlockerState& block, const RetractableBlockerState& child) {
    return child.direction == RetractableBlockerDirection::End ||
           child.direction == block.direction ||
           (AllowsDirectionChange(block) && AllowsDirectionChange(child));
}

// If several blocks point at the same one, only the first is linked to it.
void Link(RetractableBlockerState& block, RetractableBlockerState& child,
          const std::string& level) {
    const Piece &piece = *block.Owner(), &target = *child.Owner();
    const auto warn = [&](std::string_view fault) {
        Log::Warning(chainsLog, "Level \"{0}\": the \"{1}\" at {2} {3}, so the chain ends there",
                     level, piece.Definition().id, piece.Cell()->coord.ToString(), fault);
    };
    // SetChild would overwrite the parent, and the earlier block would keep a child that no longer
    // points back to it.
    if (child.parent) return;
    if (&target.Definition() != &piece.Definition())
        warn("points at a \"" + target.Definition().id + "\"");
    else if (LeadsTo(child, block))
        warn("points back into its own chain");
    else if (FitsDirection(block, child))
        block.SetChild(child);
}
}  // namespace

void RetractableBlockerLinkedListBuilder::BuildLinkedList(const Pieces& pieces,
                                                          const std::string& level) {
    PerCell<RetractableBlockerState*> blocks(pieces.Cells());
    // Keeps the order in which the cells were found, which decides who gets a block that two
    // others point at. Linking needs a second pass, because a block may point at a cell that the
    // first one hasn't reached yet.
    RecycledList<Coord> coords;
    for (const Piece& piece : pieces.IteratePieces(CellsFilter::AllCells)) {
        if (!piece.Has<RetractableBlocker>() || !piece.Cell()) continue;
        const Coord at = piece.Cell()->coord;
        // If several blocks share a cell, the cell is listed once and the last block found there
        // counts.
        if (!blocks.Get(at)) coords.push_back(at);
        blocks.Set(at, piece.GetState<RetractableBlockerState>());
    }
    for (const Coord at : coords) {
        RetractableBlockerState& block = *blocks.Get(at);
        if (block.direction == RetractableBlockerDirection::End) continue;
        if (auto* const child = blocks.Get(at + block.DirectionCoord())) Link(block, *child, level);
    }
}

// ---------------------------------------------------------------- groups
RetractableBlockerSystem::RetractableBlockerSystem(Pieces& pieces)
    : pieces_(pieces),
      blocks_(pieces, [](const Piece& piece) { return piece.Has<RetractableBlocker>(); }),
      removed_(blocks_.Removed.Connect([this](Piece& piece) { OnPieceRemoved(piece); })) {}

void RetractableBlockerSystem::LoadLevelData(const LevelData& levelData) {
    if (blocks_.Count() == 0) return;
    RetractableBlockerLinkedListBuilder::BuildLinkedList(pieces_, levelData.name);
    for (const Piece* const root : blocks_) {
        auto* block = root->GetState<RetractableBlockerState>();
        if (!block->IsRootBlock()) continue;
        // A block whose link was refused has no child either, so it's a root too, and its
        // direction may still point at a neighbour.
        block->direction = RetractableBlockerDirection::End;
        Group& group = groups_.emplace_back();
        // Walks from the root to the head, so an index in the group is the distance from the root.
        // A single block also forms a group, which Start then destroys.
        for (; block; block = block->parent) group.push_back(block->Owner());
        OnGroupAdded.Raise(*group.front());
    }
}

// Releases the removed block's lock, and with it the whole chain, before unlinking it. After that,
// the owner of the lock couldn't reach the other blocks.
void RetractableBlockerSystem::OnPieceRemoved(Piece& piece) {
    shouldCheckSoloBlockers_ = true;
    if (const ILockOwner* const owner = piece.Busyness().LockOwner())
        piece.Busyness().TryReleaseLock(*owner);
    piece.GetState<RetractableBlockerState>()->Unlink();
    for (Group& group : groups_) std::erase(group, &piece);
    // A root destroyed by DestroySinglePieceGroups has lost its group by now, so the event isn't
    // raised a second time for it.
    if (std::erase_if(groups_, [](const Group& group) { return group.empty(); }))
        OnGroupRemoved.Raise(piece);
}

void RetractableBlockerSystem::Tick() {
    // The flag is cleared before the call, so a removal during it can set the flag again for the
    // next Tick.
    if (std::exchange(shouldCheckSoloBlockers_, false)) DestroySinglePieceGroups();
}

// Destroys roots that have no other blocks left.
void RetractableBlockerSystem::DestroySinglePieceGroups() {
    // The roots are collected first, because a death can lead to OnPieceRemoved, which changes
    // groups_ and would upset a loop over it.
    RecycledList<Piece*> roots;
    for (const Group& group : groups_)
        if (group.size() == 1) roots.push_back(group.front());
    for (Piece* const root : roots) {
        // front() needs a group that isn't empty, which holds because OnPieceRemoved erases empty
        // groups at once.
        std::erase_if(groups_, [root](const Group& group) { return group.front() == root; });
        root->Die();
        OnGroupRemoved.Raise(*root);
    }
}

// ---------------------------------------------------------------- queries
int RetractableBlockerSystem::GetTotalHealthLeft() const {
    int health = 0;
    // The root takes no hit of its own, since it's destroyed once it's alone. Chains of 4 and 3
    // blocks need 3 + 2 = 5 hits.
    for (const Group& group : groups_) health += int(group.size()) - 1;
    return health;
}

int RetractableBlockerSystem::GetPositionOnGroup(const Piece& piece) const {
    const Cell* const cell = piece.Cell();
    const Piece* const main = cell ? cell->GetPiece() : nullptr;
    if (!main || !main->Has<RetractableBlocker>()) return 0;
    for (const Group& group : groups_)
        if (const auto found = std::ranges::find(group, main); found != group.end())
            return int(found - group.begin());
    return 0;
}
