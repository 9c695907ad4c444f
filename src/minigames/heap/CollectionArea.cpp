/*
 * Keeps collected pieces on a shelf of numbered slots, groups equal ones and merges them in
 * threes. The list of pieces is in no slot order: each piece knows its slot, and lookups search
 * for it. Adding a piece may shift others to make room beside its kind. Step then retires merged
 * pieces, starts new merges and closes gaps, while StepPieces advances the animations that Step
 * checks for completion. Only idle pieces are moved or merged.
 */
#include "CollectionArea.h"

#include <algorithm>

namespace heap {
// ---------------------------------------------------------------- a collected piece
void CollectedPiece::Move(int slot, const CollectionSlot& place) {
    // The slot changes at once although the piece still has to fly there, so its old slot counts
    // as empty straight away.
    slot_ = slot;
    state_ = CollectedPieceState::ChangingSlot;
    piece_->ChangeSlot(place);
}

void CollectedPiece::MergeAndRemove(Vector3 targetPos, bool isMergeTarget) {
    // The piece keeps its slot while it merges, so nothing else can take that place until it's
    // removed.
    state_ = CollectedPieceState::MergingThree;
    piece_->AnimateMerge(targetPos, isMergeTarget);
}

void CollectedPiece::StepAnimations() {
    if (piece_->IsAnimating()) return;
    // Only a finished merge leads to Dead. A dead piece must be removed before the next call,
    // which would turn it back to Idle.
    state_ = state_ == CollectedPieceState::MergingThree ? CollectedPieceState::Dead
                                                         : CollectedPieceState::Idle;
}

// ---------------------------------------------------------------- finding pieces
CollectedPiece* CollectionArea::FindPieceIn(int slot) const {
    const auto found = std::ranges::find_if(
        collectedPieces_, [slot](const auto& collected) { return collected->Slot() == slot; });
    return found != collectedPieces_.end() ? found->get() : nullptr;
}

const CollectedPiece* CollectionArea::PieceIn(int slot) const { return FindPieceIn(slot); }

bool CollectionArea::IsAnimating() const {
    // Goes by the state, which changes only in Step: a piece that has just landed still counts as
    // animating until then. An empty shelf isn't animating.
    return !std::ranges::all_of(collectedPieces_, &CollectedPiece::IsIdle);
}

// ---------------------------------------------------------------- adding a piece
// The compartment after the first pieces of this kind, or the first empty one if that comes
// earlier.
int CollectionArea::FindInsertionIndex(std::string_view id, bool& isBesideItsKind) const {
    isBesideItsKind = false;
    for (int slot = 0; slot < numSlots; ++slot) {
        const CollectedPiece* const there = FindPieceIn(slot);
        // With A A B and then an empty slot, another A gets slot 2 and needs B to move. A C gets
        // the empty slot 3.
        if (!there || (isBesideItsKind && there->PieceId() != id)) return slot;
        isBesideItsKind |= there->PieceId() == id;
    }
    // No slot is empty, and no group of this kind ends before the last slot.
    return numSlots;
}

bool CollectionArea::TryAddPiece(std::unique_ptr<TripleMatchPiece>& piece) {
    if (IsFull()) return false;
    bool isBesideItsKind = false;
    const int index = FindInsertionIndex(piece->ID(), isBesideItsKind);
    // Room is only needed beside the same kind, as the index is otherwise an empty slot. On
    // failure the caller still owns the piece, because it's moved from only below.
    if (index == numSlots || (isBesideItsKind && !TryMakeSpace(index))) return false;
    // Taken before the move, which leaves the caller's pointer empty. The event needs the piece
    // afterwards.
    TripleMatchPiece& added = *piece;
    collectedPieces_.push_back(
        std::make_unique<CollectedPiece>(std::move(piece), index, slots_[index]));
    PieceCollected.Raise(added);
    SpaceChanged();
    return true;
}

bool CollectionArea::CanMakeSpace(int desiredIndex) const {
    for (int slot = desiredIndex; slot < numSlots; ++slot) {
        const CollectedPiece* const there = FindPieceIn(slot);
        if (!there) return true;
        if (!there->IsIdle()) return false;
    }
    // Also reached if there is no gap at all. TryMakeSpace finds that out itself.
    return true;
}

// Moves the pieces between the index and the last gap one slot further.
bool CollectionArea::TryMakeSpace(int insertionIndex) {
    if (!CanMakeSpace(insertionIndex)) return false;
    if (!FindPieceIn(insertionIndex)) return true;
    // Searches from the end. With pieces in slots 0 to 2 of five and index 1, the gap is 4: the
    // pieces in 2 and 1 move to 3 and 2, and slot 1 is free.
    int gap = numSlots - 1;
    while (gap >= insertionIndex && FindPieceIn(gap)) --gap;
    if (gap < insertionIndex) return false;
    for (int slot = insertionIndex; slot < gap; ++slot)
        if (const CollectedPiece* const there = FindPieceIn(slot); there && !there->IsIdle())
            return false;
    // Goes from the back so that each piece moves into a slot that is already free. From the
    // front, two pieces would share a slot number and the search would find just one of them.
    for (int slot = gap; slot > insertionIndex; --slot)
        if (CollectedPiece* const there = FindPieceIn(slot - 1)) there->Move(slot, slots_[slot]);
    SpaceChanged();
    return true;
}

// ---------------------------------------------------------------- a step
// Three equal pieces start to merge as soon as the last one has landed, before the shelf can count
// as full.
void CollectionArea::Step() {
    RemoveDead();
    DetectThreesAndMerge();
    FillHoles();
}

void CollectionArea::StepPieces(float seconds) {
    for (const auto& collected : collectedPieces_) collected->Piece().Step(seconds);
}

void CollectionArea::RemoveDead() {
    // Goes backwards so that erasing a piece doesn't shift those still to be visited.
    for (int i = int(collectedPieces_.size()) - 1; i >= 0; --i) {
        CollectedPiece& collected = *collectedPieces_[std::size_t(i)];
        collected.StepAnimations();
        if (!collected.IsDead()) continue;
        // Raised before the erase, which destroys the piece, so listeners mustn't keep the
        // reference.
        PieceVanished.Raise(collected.Piece());
        collectedPieces_.erase(collectedPieces_.begin() + i);
        SpaceChanged();
    }
}

void CollectionArea::DetectThreesAndMerge() {
    for (int slot = 0; slot < numSlots; ++slot) {
        const CollectedPiece* const there = FindPieceIn(slot);
        if (!there) continue;
        const auto isReady = [id = there->PieceId()](const auto& other) {
            return other->IsIdle() && other->PieceId() == id;
        };
        // The pieces needn't be neighbours. Those already merging aren't idle and so don't count
        // again, which means a second merge of this kind needs three more.
        if (std::ranges::count_if(collectedPieces_, isReady) >= mergePieceCount)
            Merge(there->PieceId());
    }
}

// Merges the first three pieces of this kind into the middle one.
void CollectionArea::Merge(std::string_view id) {
    std::vector<CollectedPiece*> three;
    for (int slot = 0; slot < numSlots && int(three.size()) < mergePieceCount; ++slot)
        if (CollectedPiece* const there = FindPieceIn(slot);
            there && there->IsIdle() && there->PieceId() == id)
            three.push_back(there);
    // DetectThreesAndMerge has counted enough ready pieces, so three[1] exists. The position is
    // copied before any animation starts, and all three get the same target.
    const Vector3 target = three[1]->Piece().Pose().position;
    for (CollectedPiece* const one : three) one->MergeAndRemove(target, one == three[1]);
    SpaceChanged();
}

void CollectionArea::FillHoles() {
    // One pass from the front is enough: with A, two gaps, B and C, slot 1 takes B and slot 2 then
    // takes C.
    for (int slot = 0; slot + 1 < numSlots; ++slot)
        if (!FindPieceIn(slot)) FillHole(slot);
}

// A piece that is flying or merging blocks all pieces after it.
void CollectionArea::FillHole(int slotIndex) {
    for (int slot = slotIndex + 1; slot < numSlots; ++slot) {
        CollectedPiece* const next = FindPieceIn(slot);
        if (!next) continue;
        // Stops here instead of taking a later piece, which would overtake this one and change the
        // order on the shelf. A later Step tries again.
        if (!next->IsIdle()) return;
        next->Move(slotIndex, slots_[slotIndex]);
        return SpaceChanged();
    }
}
}  // namespace heap
