#include "TargetedPiecesTracker.h"

#include "board/attacks/Health.h"
#include "board/model/Cell.h"

#include <algorithm>

auto TargetedPiecesTracker::Find(const Piece& piece) const -> Pieces::const_iterator {
    return std::ranges::find(pieces_, &piece, &TargetedPiece::piece);
}

void TargetedPiecesTracker::IncreaseCounter(const Piece& target) {
    if (const auto found = Find(target); found != pieces_.end())
        ++pieces_[std::size_t(found - pieces_.begin())].seekers;
    else
        pieces_.push_back({&target, 1});
    OnCounterUpdated.Raise();
}

void TargetedPiecesTracker::DecreaseCounter(const Piece& target) {
    const auto found = Find(target);
    if (found == pieces_.end()) return;
    if (found->seekers > 1)
        --pieces_[std::size_t(found - pieces_.begin())].seekers;
    else
        pieces_.erase(found);
    OnCounterUpdated.Raise();
}

bool TargetedPiecesTracker::Remove(const Piece& piece) {
    return std::erase_if(pieces_, [&](const TargetedPiece& one) { return one.piece == &piece; });
}

bool TargetedPiecesTracker::IsTarget(const Cell& cell) const {
    if (pieces_.empty()) return false;
    for (const Piece& piece : cell.IteratePieces())
        if (IsTarget(piece)) return true;
    return false;
}

bool TargetedPiecesTracker::IsHittingTargetOverkill(const Piece& piece) const {
    const auto found = Find(piece);
    if (found == pieces_.end()) return false;
    const auto* const health = piece.States().GetStateImplementing<IHealthState>();
    return health && found->seekers >= health->HitPoints();
}

void TargetedPiecesTracker::TargetedPiece::Members(MemberList& m) {
    int number = piece->Number();
    m("piece", number);
    m("seekers", seekers);
}

void TargetedPiecesTracker::Members(MemberList& m) { m("targets", pieces_); }
