// Turns touches on the heap into taps on things. The thing under the finger is lifted a little, and
// pushes the others away. It's taken when the finger is released.
#pragma once
#include "TripleMatchPiece.h"

namespace heap {
struct Ray {
    Vector3 from, to;
};

class PieceTapDetector {
public:
    explicit PieceTapDetector(solids::World& world) : world_(world) {}

    bool Enabled = false;                              // false until the tutorial allows taps
    const TripleMatchPiece* ExclusivePiece = nullptr;  // if set, only this can be tapped

    // Touch() and Release() can be called at any time, and take effect in the next step.
    void Touch(const Ray& ray);
    void Release() { isReleased_ = touch_.has_value(); }
    void CancelTouch();  // the touch was interrupted: nothing is taken

    // Returns the piece that was tapped, or null.
    TripleMatchPiece* Step(bool mayTap);
    TripleMatchPiece* FocusedPiece() const { return focusedPiece_; }
    // The first piece on this ray that can be tapped, or null.
    TripleMatchPiece* FindPiece(const Ray& ray, Vector3* at = nullptr) const;
    void RemovePiece(const TripleMatchPiece& piece);  // call this when it has left the heap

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
