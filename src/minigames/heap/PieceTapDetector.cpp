#include "PieceTapDetector.h"

#include <algorithm>

namespace heap {
void PieceTapDetector::Touch(const Ray& ray) {
    touch_ = ray;
    isReleased_ = false;
}

TripleMatchPiece* PieceTapDetector::FindPiece(const Ray& ray, Vector3* at) const {
    for (const solids::RayHit& hit : world_.Cast(ray.from, ray.to)) {
        auto* const piece = static_cast<TripleMatchPiece*>(hit.body.GetOwner());
        if (!piece || !piece->IsClickable()) continue;
        if (ExclusivePiece && piece != ExclusivePiece) return nullptr;
        if (at) *at = hit.at;
        return piece;
    }
    return nullptr;
}

void PieceTapDetector::Focus(TripleMatchPiece* piece) {
    if (piece == focusedPiece_) return;
    if (focusedPiece_) {
        focusedPiece_->SetHighlighted(false);
        PieceUnFocused.Raise(*focusedPiece_);
    }
    focusedPiece_ = piece;
    if (!piece) return;
    piece->SetHighlighted(true);
    PieceFocused.Raise(*piece);
}

void PieceTapDetector::PushAway(const TripleMatchPiece& from, Vector3 hit) {
    constexpr float radius = 5, mostForce = 500;
    for (solids::Body body : world_.FindInSphere(hit, radius)) {
        const solids::Owner* const owner = body.GetOwner();
        if (!owner || owner == &from) continue;
        const Vector3 way = body.Position() - hit;
        const float distance = Length(way);
        if (distance <= 1e-5f) continue;
        body.AddForce(way / distance * (std::clamp(1 - distance / radius, 0.0f, 1.0f) * mostForce));
    }
}

TripleMatchPiece* PieceTapDetector::Step(bool mayTap) {
    if (!mayTap || !Enabled) CancelTouch();
    if (!touch_) return nullptr;
    Vector3 at;
    TripleMatchPiece* const under = FindPiece(*touch_, &at);
    const bool isNew = under && under != focusedPiece_;
    Focus(under);
    if (isNew) PushAway(*under, at);
    if (!std::exchange(isReleased_, false)) return nullptr;
    touch_.reset();
    TripleMatchPiece* const taken = focusedPiece_;
    if (taken) PieceSelected.Raise(*taken);
    Focus(nullptr);
    return taken;
}

void PieceTapDetector::CancelTouch() {
    touch_.reset();
    isReleased_ = false;
    Focus(nullptr);
}

void PieceTapDetector::RemovePiece(const TripleMatchPiece& piece) {
    if (focusedPiece_ == &piece) focusedPiece_ = nullptr;
    if (ExclusivePiece == &piece) ExclusivePiece = nullptr;
}
}  // namespace heap
