// The shelf has seven compartments. Equal things are usually placed next to each other, and
// disappear when there are three. The details matter, because they decide whether a level is lost:
// a merging thing keeps its place until it's gone, and a flying one can't make room.
#pragma once
#include "TripleMatchLevel.h"
#include "TripleMatchPiece.h"

#include <memory>
#include <vector>

namespace heap {
enum class CollectedPieceState { FlyToCollectionArea, ChangingSlot, MergingThree, Dead, Idle };

class CollectedPiece {
public:
    CollectedPiece(std::unique_ptr<TripleMatchPiece> piece, int slot, const CollectionSlot& place)
        : piece_(std::move(piece)), slot_(slot) {
        piece_->Collect(place);
    }

    std::string_view PieceId() const { return piece_->ID(); }
    TripleMatchPiece& Piece() const { return *piece_; }
    int Slot() const { return slot_; }
    bool IsIdle() const { return state_ == CollectedPieceState::Idle; }
    bool IsDead() const { return state_ == CollectedPieceState::Dead; }

    void Move(int slot, const CollectionSlot& place);
    void MergeAndRemove(Vector3 targetPos, bool isMergeTarget);
    void StepAnimations();

private:
    const std::unique_ptr<TripleMatchPiece> piece_;
    int slot_;
    CollectedPieceState state_ = CollectedPieceState::FlyToCollectionArea;
};

class CollectionArea {
public:
    // drawer.svg has this many compartments, slotSpacing apart (see TripleMatchScene).
    static constexpr int numSlots = 7, mergePieceCount = TripleMatchLevel::pieceMultiplier;

    // Sets the position of a compartment, which changes with the window.
    void SetSlot(int slot, const CollectionSlot& place) { slots_[slot] = place; }
    const CollectionSlot& GetSlot(int slot) const { return slots_[slot]; }

    // Takes the piece and returns true, or returns false if there is no room for it now.
    bool TryAddPiece(std::unique_ptr<TripleMatchPiece>& piece);
    void Step();  // merges pieces and fills gaps
    void StepPieces(float seconds);

    int FreeSlots() const { return numSlots - int(collectedPieces_.size()); }
    bool IsFull() const { return FreeSlots() < 1; }
    bool IsLowOnSpace() const { return FreeSlots() < 2; }
    bool IsAnimating() const;
    const CollectedPiece* PieceIn(int slot) const;  // or null
    const std::vector<std::unique_ptr<CollectedPiece>>& CollectedPieces() const {
        return collectedPieces_;
    }

    Event<const TripleMatchPiece&> PieceCollected;  // raised when it starts to fly to the shelf
    Event<bool> IsLowOnSpaceChanged;                // after any change, even with the same value
    Event<const TripleMatchPiece&> PieceVanished;

private:
    CollectedPiece* FindPieceIn(int slot) const;
    int FindInsertionIndex(std::string_view id, bool& isBesideItsKind) const;
    bool CanMakeSpace(int desiredIndex) const;
    bool TryMakeSpace(int insertionIndex);
    void RemoveDead();
    void DetectThreesAndMerge();
    void Merge(std::string_view id);
    void FillHoles();
    void FillHole(int slotIndex);
    void SpaceChanged() const { IsLowOnSpaceChanged.Raise(IsLowOnSpace()); }

    CollectionSlot slots_[numSlots];
    std::vector<std::unique_ptr<CollectedPiece>> collectedPieces_;  // in the order of arrival
};
}  // namespace heap
