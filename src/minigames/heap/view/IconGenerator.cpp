#include "IconGenerator.h"

#include "PieceView.h"
#include "engine/draw/camera.h"
#include "engine/draw/texture.h"
#include "minigames/heap/PieceKinds.h"

#include <algorithm>

namespace heap {
void IconGenerator::Members(MemberList& m) {
    m("camera", camera_);
    m("pieceLocation", pieceLocation_);
    m("piece", piece_);
    m("iconSize", iconSize_);
    m("pieceSize", pieceSize_);
}

void IconGenerator::OnCreated() { camera_->SetEnabled(false); }

std::shared_ptr<const Texture> IconGenerator::GenerateIcon(std::string_view kind) {
    if (const auto known = icons_.find(kind); known != icons_.end()) return known->second;
    const PieceKind* const found = FindPieceKind(kind);
    if (!found) return nullptr;
    const auto icon = std::make_shared<Target>(iconSize_, iconSize_, TargetOptions{.depth = true});
    auto& piece =
        TypeQuery::FindImplementationOfTypeOnPrefab<PieceView>(*piece_.Copy(*pieceLocation_));
    piece.Wear(kind);
    Node& node = piece.Body();
    const PieceShape shape(*found);
    const BoxAround box = shape.Around(found->CollectedOrientation());
    const float scale = pieceSize_ / std::max(box.Size().x, box.Size().z);
    node.turn = found->CollectedOrientation();
    node.position = box.Centre() * -scale;
    node.scale = Vector3{1, 1, 1} * scale;
    camera_->SeeOnlyBelow(*pieceLocation_);
    camera_->target = icon;
    camera_->DrawNow();
    camera_->target = nullptr;
    piece.Owner().Destroy();
    return icons_[std::string(kind)] = icon;
}
}  // namespace heap
