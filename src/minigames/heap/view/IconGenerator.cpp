#include "IconGenerator.h"

#include "PieceView.h"
#include "engine/draw/cameras/camera.h"
#include "engine/draw/quality.h"
#include "engine/draw/texture.h"
#include "minigames/heap/PieceKinds.h"

#include <algorithm>
#include <cmath>
#include <numbers>

namespace heap {
void IconGenerator::Members(MemberList& m) {
    m("camera", camera_);
    m("pieceLocation", pieceLocation_);
    m("piece", piece_);
    m("iconSize", iconSize_);
    m("pieceSize", pieceSize_);
    m("outlineWidth", outlineWidth_);
    m("outlineColour", outlineColour_);
}

void IconGenerator::OnCreated() { camera_->SetEnabled(false); }

std::shared_ptr<const Texture> IconGenerator::GenerateIcon(std::string_view kind) {
    if (const auto known = icons_.find(kind); known != icons_.end()) return known->second;
    const PieceKind* const found = FindPieceKind(kind);
    if (!found) return nullptr;
    const auto icon = std::make_shared<Target>(
        iconSize_, iconSize_, TargetOptions{.depth = true, .samples = drawQuality.Samples()});
    std::vector<Node*> shown{&AddPiece(*found)};
    AddOutline(*found, shown);
    camera_->SeeOnlyBelow(*pieceLocation_);
    camera_->target = icon;
    camera_->DrawNow();
    camera_->target = nullptr;
    for (Node* const node : shown) node->Destroy();
    return icons_[std::string(kind)] = icon;
}

Node& IconGenerator::AddPiece(const PieceKind& kind, std::optional<Colour> colour) {
    auto& piece =
        TypeQuery::FindImplementationOfTypeOnPrefab<PieceView>(*piece_.Copy(*pieceLocation_));
    piece.Wear(kind.id, colour);
    Node& node = piece.Body();
    const BoxAround box = PieceShape(kind).Around(kind.CollectedOrientation());
    const float scale = pieceSize_ / std::max(box.Size().x, box.Size().z);
    node.turn = kind.CollectedOrientation();
    node.position = box.Centre() * -scale;
    node.scale = Vector3{1, 1, 1} * scale;
    return piece.Owner();
}

// The same in one colour, far below and a little to each side.
void IconGenerator::AddOutline(const PieceKind& kind, std::vector<Node*>& shown) {
    constexpr int sides = 8;
    constexpr float below = 4;
    for (int i = 0; i < sides; ++i) {
        const float angle = float(i) * 2 * std::numbers::pi_v<float> / sides;
        shown.push_back(&AddPiece(kind, outlineColour_));
        shown.back()->position = {std::cos(angle) * outlineWidth_, -below,
                                  std::sin(angle) * outlineWidth_};
    }
}
}  // namespace heap
