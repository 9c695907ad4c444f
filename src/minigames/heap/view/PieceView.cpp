/*
 * Copies the state of a piece to nodes of the scene. Show() chooses the piece and its model, and
 * after that each update calls Pose(). The position goes to the owner, but the turn and the scale
 * go to the body, so the shadow can be placed relative to the owner without them. SetKind() also
 * works without a piece, as the icons need.
 */
#include "PieceView.h"

#include "engine/draw/cameras/sprite.h"
#include "engine/models/model.h"
#include "foundation/time/clock.h"
#include "minigames/heap/PlayArea.h"

#include <algorithm>

namespace heap {
void PieceView::Members(MemberList& m) {
    m("body", body_);
    m("model", model_);
    m("spot", shadow_);
}

void PieceView::SetKind(std::string_view kind, std::optional<Colour> colour) {
    const std::string shape = "heap/" + std::string(kind);
    if (model_->shapes == std::vector{shape}) return;
    model_->shapes = {shape};
    model_->colours.clear();
    const SharedMeshFile file = colour ? FindMeshFile(shape) : nullptr;
    if (!file) return;
    // Replaces each of the file's colours by the same one. Without a colour, the cleared map
    // leaves the model as it is in its file.
    for (const MeshPart& part : file->parts) model_->colours[part.colour] = *colour;
}

void PieceView::Show(const TripleMatchPiece& piece) {
    piece_ = &piece;
    Owner().name = piece.ID();
    SetKind(piece.ID());
    Pose();
}

void PieceView::Pose() {
    constexpr float below = 0.45f;  // as a fraction of the piece's size
    const PiecePose &from = piece_->LastPose(), &to = piece_->Pose();
    const float t = frameClock.stepFraction;
    Owner().position = LerpNoClamp(from.position, to.position, t);
    body_->rotation =
        from.rotation == to.rotation ? to.rotation : Slerp(from.rotation, to.rotation, t);
    body_->scale = Vector3{1, 1, 1} * LerpNoClamp(from.scale, to.scale, t);
    if (!shadow_) return;
    shadow_->SetEnabled(piece_->IsClickable());
    // Keeps the whole shadow inside the trunk, even if the piece leans on a wall.
    const Vector3 middle = Owner().position;
    // With a width of 10 and a shadow of 4, x is 3. A piece at 4 then gets an offset of -1. The
    // shadow mustn't be larger than the area, because clamp needs its limits in order.
    const float x = (PlayArea::width - shadow_->size.x) / 2,
                z = (PlayArea::depth - shadow_->size.y) / 2;
    shadow_->Owner().position = {std::clamp(middle.x, -x, x) - middle.x,
                                 -below * TripleMatchPiece::PieceSpawnSize,
                                 std::clamp(middle.z, -z, z) - middle.z};
}
}  // namespace heap
