// Turns the finger on the heap into things that are tapped: what lies under it is lifted out a
// little and the others make way; what it leaves while it is lifted is taken.
#pragma once
#include "TripleMatchPiece.h"

namespace heap {
struct Ray {
    Vector3 from, to;
};

class PieceTapDetector {
public:
    explicit PieceTapDetector(solids::World& world) : world_(world) {}

    bool Enabled = false;  // the lesson's say: it allows tapping at its end
    const TripleMatchPiece* ExclusivePiece = nullptr;  // else all

    // From outside, at any time. The next step hears of it.
    void Touch(const Ray& ray);
    void Release() { isReleased_ = touch_.has_value(); }
    void Lose();  // nobody has let go on purpose: nothing is taken

    // Gives the piece that is taken, or none.
    TripleMatchPiece* Step(bool mayTap);
    TripleMatchPiece* FocusedPiece() const { return focusedPiece_; }
    // Under this ray, whoever may be tapped: the first one that can be.
    TripleMatchPiece* FindPiece(const Ray& ray, Vector3* at = nullptr) const;
    void Forget(const TripleMatchPiece& piece);  // it has gone

    Event<const TripleMatchPiece&> PieceFocused, PieceUnFocused, PieceSelected;

private:
    void Focus(TripleMatchPiece* piece);
    void PushAway(const TripleMatchPiece& from, Vector3 hit);

    solids::World& world_;
    std::optional<Ray> touch_;
    bool isReleased_ = false;
    TripleMatchPiece* focusedPiece_ = nullptr;
};
}  // namespace heap
