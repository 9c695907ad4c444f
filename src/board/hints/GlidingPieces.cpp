/*
 * Moves shuffled pieces along by giving each a ShuffleBusyState, which Tick advances and clears on
 * arrival.
 */
#include "GlidingPieces.h"

#include "ShuffleSettings.h"
#include "board/model/Cell.h"
#include "board/systems/BoardTime.h"

#include <algorithm>

void GlidingPieces::Add(Piece& piece) {
    const auto glide = piece.Busyness().Set<ShuffleBusyState>();
    glide->comingFrom = glide->destination = piece.Cell()->coord;
    pieces_.push_back(&piece);
}

// Returns true when the glide is over, also for a piece without a cell. The destination is read
// again each time, because Add only knows the old cell. At speed 5 and 0.1 seconds per tick,
// rawInterp goes from 0 to 0.5 to 1.
bool GlidingPieces::UpdateGlide(const Piece& piece, ShuffleBusyState& glide) const {
    if (!piece.Cell()) return true;
    const float speed = settings_.shuffleMoveSpeed;
    glide.destination = piece.Cell()->coord;
    glide.rawInterp =
        speed > 0 ? std::min(glide.rawInterp + speed * BoardTime::DeltaTime(), 1.0f) : 1;
    const bool hasArrived = glide.rawInterp >= 1;
    glide.animatedPos = hasArrived ? 1 : settings_.shuffleMoveCurve(glide.rawInterp);
    return hasArrived;
}

void GlidingPieces::Tick() {
    std::erase_if(pieces_, [this](Piece* piece) {
        auto* const glide = piece->Busyness().Get<ShuffleBusyState>();
        if (glide && !UpdateGlide(*piece, *glide)) return false;
        if (glide) piece->Busyness().Clear<ShuffleBusyState>();
        return true;
    });
}
