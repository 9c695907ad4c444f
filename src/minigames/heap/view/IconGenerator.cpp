/*
 * Turns a kind of piece into a picture and keeps it for later requests. GenerateIcon() places a
 * copy of the piece's template before its own camera, draws it once into a temporary target, and
 * copies that through the outline shader into the icon. OnCreated() has to run first, because it
 * adds the shader.
 */
#include "IconGenerator.h"

#include "PieceView.h"
#include "engine/assets/asset_loader.h"
#include "engine/draw/cameras/camera.h"
#include "engine/draw/material.h"
#include "engine/draw/renderer.h"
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
    m("outlineWidth", outlineWidth_);
    m("outlineColour", outlineColour_);
}

// Adds a shader that draws an outline in a plain colour around the thing.
void IconGenerator::OnCreated() {
    // The camera draws only when GenerateIcon() asks for it, not in each frame.
    camera_->SetEnabled(false);
    // Looks at 16 points on a circle around each pixel and keeps the highest alpha. The factor (1
    // - c.a) lets the outline appear only where the piece itself doesn't cover the pixel.
    AddShader("HeapOutline", R"(
uniform vec4 outlineColour;
uniform float outlineWidth;
vec4 Shade(vec4 c) {
    float near = 0.;
    for (float angle = 0.; angle < 6.2; angle += .3927)
        near = max(near, texture(picture, uv + vec3(cos(angle), sin(angle), 0) * outlineWidth).a);
    return c + vec4(outlineColour.rgb, 1) * near * (1. - c.a);
}
)");
}

std::shared_ptr<const Texture> IconGenerator::GenerateIcon(std::string_view kind) {
    if (const auto known = icons_.find(kind); known != icons_.end()) return known->second;
    const PieceKind* const found = FindPieceKind(kind);
    // An unknown kind gives null and isn't remembered.
    if (!found) return nullptr;
    Node& piece = AddPiece(*found);
    const auto drawn = std::make_shared<Target>(iconSize_, iconSize_, TargetOptions{.depth = true});
    camera_->SetRootNode(*pieceLocation_);
    camera_->target = drawn;
    // Must happen before the piece is destroyed and while the target is set.
    camera_->DrawNow();
    camera_->target = nullptr;
    piece.Destroy();
    // Also has smaller copies, because the icon is shown smaller than it's drawn.
    const auto icon = std::make_shared<Target>(iconSize_, iconSize_, TargetOptions{.tiles = true});
    if (Renderer* const renderer = Renderer::Current()) {
        Material outline("HeapOutline");
        outline.Set("outlineColour", outlineColour_);
        outline.Set("outlineWidth", outlineWidth_);
        renderer->Copy(*drawn, *icon, &outline);
    }
    return icons_[std::string(kind)] = icon;
}

Node& IconGenerator::AddPiece(const PieceKind& kind) {
    auto& piece =
        TypeQuery::FindImplementationOfTypeOnPrefab<PieceView>(*piece_.Copy(*pieceLocation_));
    piece.SetKind(kind.id);
    Node& node = piece.Body();
    const BoundingBox box = PieceShape(kind).GetBounds(kind.CollectedOrientation());
    // A box of 3 x 1 x 2 and a size of 2.1 give a scale of 0.7. The position then moves the box's
    // middle to the node's origin, where the piece is centred for the camera.
    const float scale = pieceSize_ / std::max(box.Size().x, box.Size().z);
    node.rotation = kind.CollectedOrientation();
    node.position = box.Centre() * -scale;
    node.scale = Vector3{1, 1, 1} * scale;
    return piece.Owner();
}
}  // namespace heap
