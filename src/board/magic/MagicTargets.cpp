#include "MagicTargets.h"

#include "ListSort.h"
#include "board/gravity/Gravity.h"
#include "board/model/Cell.h"
#include "board/model/ColorableState.h"
#include "board/model/ShuffleUtility.h"

MagicTargets::MagicTargets(IGameBoard& gameBoard, std::string idToTarget,
                           std::vector<MatchColors> targetColors, HitOrder hitOrder,
                           IRandom& shuffleRandom)
    : targetSelector_(gameBoard),
      idToTarget_(std::move(idToTarget)),
      targetColors_(std::move(targetColors)),
      hitOrder_(hitOrder),
      shuffleRandom_(shuffleRandom) {}

RecycledList<Piece*> MagicTargets::FindTargets() const {
    auto found = targetSelector_.FindTargets(idToTarget_, targetColors_);
    std::erase_if(found, [this](Piece* piece) {
        return std::ranges::count(foundTargets_, piece) > 0 || WillStop(*piece);
    });
    return found;
}

// ---------------------------------------------------------------- falling pieces
bool MagicTargets::StoppingPiece::IsStillFalling() const {
    return !piece->IsRemoved() && piece->Busyness().Get() == fall;
}

bool MagicTargets::WillStop(const Piece& piece) const {
    return std::ranges::any_of(gravityTargets_, [&](const StoppingPiece& stopping) {
        return stopping.piece == &piece && stopping.IsStillFalling();
    });
}

void MagicTargets::PreFindNewGravityTargets() {
    if (!allowSearchingForNewTargets) return;
    for (Piece* const piece : FindTargets())
        if (piece->Busyness().Get<GravityBusyState>() &&
            std::ranges::count(preFoundGravityTargets_, piece) == 0)
            preFoundGravityTargets_.push_back(piece);
}

void MagicTargets::StopAtNextCell(Piece& piece) {
    auto& fall = *piece.Busyness().Get<GravityBusyState>();
    fall.forceStopAtNextCoord = true;
    gravityTargets_.push_back({&piece, piece.Busyness().Get(),
                               fall.WasForceStopped.Connect([this, &piece](GravityBusyState&) {
                                   GravityPieceWasForceStopped(piece);
                               })});
}

void MagicTargets::GravityPieceWasForceStopped(Piece& piece) {
    gravityLocks_.LockPiece(&piece);
    gravityReadyTargets_.push_back(&piece);
    std::erase_if(gravityTargets_,
                  [&](const StoppingPiece& stopping) { return stopping.piece == &piece; });
}

// Discards pieces that left the board during their fall, because they'll never stop.
bool MagicTargets::IsWaitingForTargets() {
    std::erase_if(gravityTargets_, [](const auto& stopping) { return !stopping.IsStillFalling(); });
    return !gravityTargets_.empty() || !gravityReadyTargets_.empty() ||
           !preFoundGravityTargets_.empty();
}

// ---------------------------------------------------------------- handing out targets
void MagicTargets::AddTarget(Piece& piece, RecycledList<Piece*>& targets) {
    foundTargets_.push_back(&piece);
    targets.push_back(&piece);
}

void MagicTargets::TakeStoppedPieces(RecycledList<Piece*>& targets) {
    for (Piece* const piece : std::exchange(gravityReadyTargets_, {}))
        if (piece->Cell()) AddTarget(*piece, targets);
    gravityLocks_.ReleaseAllLockedPieces();
}

RecycledList<Piece*> MagicTargets::FindNewTargets() {
    RecycledList<Piece*> targets;
    TakeStoppedPieces(targets);
    const auto seen = allowSearchingForNewTargets ? FindTargets() : preFoundGravityTargets_;
    preFoundGravityTargets_.clear();
    for (Piece* const piece : seen) {
        if (piece->Busyness().Get<GravityBusyState>())
            StopAtNextCell(*piece);
        else if (piece->Cell() && !piece->IsBusy())
            AddTarget(*piece, targets);
    }
    if (!allowSearchingForNewTargets) return targets;
    ShuffleUtility::Shuffle(targets, shuffleRandom_);
    SortHits(targets);
    return targets;
}

void MagicTargets::SortHits(RecycledList<Piece*>& pieces) const {
    if (hitOrder_ == HitOrder::TopToBottom)
        ListSort(pieces, [](const Piece* a, const Piece* b) {
            return b->Cell()->coord.y - a->Cell()->coord.y;
        });
    if (targetColors_.size() < 2) return;
    const auto place = [this](const Piece* piece) {
        return std::ranges::find(targetColors_, ColorableState::TryGetColour(piece)) -
               targetColors_.begin();
    };
    ListSort(pieces, [&](const Piece* a, const Piece* b) { return place(a) - place(b); });
}
