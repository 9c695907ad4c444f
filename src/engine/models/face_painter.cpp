#include "face_painter.h"

#include "engine/draw/picture.h"
#include "model_shape.h"

#include <algorithm>
#include <cmath>

namespace {
constexpr std::string_view skin = "skin";
constexpr int rows = FacePatch::rows;
constexpr float middleOfEye = 0.62f;  // where the lids meet, as a share of its height from the top

// Interpolates between the positions of a patch, and continues a little beyond them.
Vector3 InterpolatePosition(const std::vector<Vector3>& places, Vector2 share) {
    const auto split = [](float along) {
        const int cell = std::clamp(int(along * (rows - 1)), 0, rows - 2);
        return std::pair(cell, along * (rows - 1) - float(cell));
    };
    const auto [x, right] = split(share.x);
    const auto [y, down] = split(share.y);
    const Vector3* const corner = &places[std::size_t(y * rows + x)];
    return LerpNoClamp(LerpNoClamp(corner[0], corner[1], right),
                       LerpNoClamp(corner[rows], corner[rows + 1], right), down);
}

bool IsShownAt(const FacePatch& patch, Vector2 share) {
    const auto nearest = [](float along) {
        return std::clamp(int(along * (rows - 1) + 0.5f), 0, rows - 1);
    };
    return patch.shown[std::size_t(nearest(share.y) * rows + nearest(share.x))];
}

// Faces are painted a little above the skin, so they fade towards the edge of the head, where they
// would stick out in front of it. Mouths fade late, or the side view wouldn't show who is speaking.
float FadeAtEdge(float facing, bool isMouth) {
    const float from = isMouth ? 0.06f : 0.1f, to = isMouth ? 0.14f : 0.25f;
    return std::clamp((facing - from) / (to - from), 0.0f, 1.0f);
}

// Seen almost from the side, an eye would only be a few ragged pixels, so it fades as a whole.
float FadeAsWhole(float facing) { return std::clamp((facing - 0.12f) / 0.04f, 0.0f, 1.0f); }

Vector3 ForwardDirection(const Node* bone) {
    return bone ? bone->rotation({0, 0, 1}) : Vector3{0, 0, 1};
}
}  // namespace

void FacePainter::Add(const FacePatch& patch, int bone, const std::vector<float>& blendWeights,
                      const ModelPart* wornAs) {
    std::erase_if(pieces_, [&](const Piece& piece) {
        return piece.patch->name == patch.name && piece.patch->flipped == patch.flipped;
    });
    Piece piece{&patch, bone, wornAs, patch.positions};
    for (std::size_t i = 0; i < blendWeights.size(); ++i)
        for (std::size_t k = 0; k < patch.blendShapeOffsets[i].size(); ++k)
            piece.positions[k] += patch.blendShapeOffsets[i][k] * (blendWeights[i] / 100);
    pieces_.push_back(std::move(piece));
}

// How squarely a cell faces the camera: 1 from ahead, 0 from the side, below 0 from behind.
float FacePainter::Facing(const Piece& piece, int x, int y) const {
    const int cell = std::min(y, rows - 2) * rows + std::min(x, rows - 2);
    const Vector3* const place = &piece.positions[std::size_t(cell)];
    const Vector3 corner = (*bone_)(place[0]), toCamera = camera_ - corner;
    const Vector3 outwards = Cross((*bone_)(place[1]) - corner, (*bone_)(place[rows]) - corner);
    const float lengths = Length(outwards) * Length(toCamera);
    return lengths > 0 ? Dot(outwards, toCamera) / lengths : 0;
}

void FacePainter::AddPicture(const Piece& piece, const std::string& name, Colour tint,
                             FaceShift shift) {
    if (name.empty()) return;
    const Picture& picture = GetPicture(name);
    if (!picture.pieces.empty())
        AddSurface(piece, picture.pieces[0].part, picture.Page(), tint, shift);
}

void FacePainter::AddSurface(const Piece& piece, const Rect& part, float page, Colour tint,
                             FaceShift shift) {
    constexpr int cells = rows - 1;
    const bool isMouth = piece.patch->name == "mouth";
    const float visible =
        isMouth || piece.patch->name == skin ? 1 : FadeAsWhole(Facing(piece, rows / 2, rows / 2));
    const auto first = std::uint32_t(vertices_.size());
    const auto number = [&](int x, int y) { return first + std::uint32_t(y * (cells + 1) + x); };
    const float top = std::clamp(
        middleOfEye + (shift.lid - shift.offset.y - middleOfEye) / shift.open, 0.0f, 1.0f);
    for (int y = 0; y <= cells; ++y)
        for (int x = 0; x <= cells; ++x) {
            const Vector2 share{float(x) / cells, LerpNoClamp(top, 1, float(y) / cells)};
            const Vector2 on{share.x + shift.offset.x,
                             middleOfEye + (share.y - middleOfEye) * shift.open + shift.offset.y};
            const Vector3 place = (*bone_)(InterpolatePosition(piece.positions, on));
            const float across = piece.patch->flipped ? 1 - share.x : share.x;
            const float facing = Facing(piece, x, y);
            const float fade = visible * FadeAtEdge(facing, isMouth);
            const float alpha = IsShownAt(*piece.patch, on) ? tint.a * fade : 0;
            vertices_.push_back({place.x, place.y, place.z, part.x + part.width * across,
                                 part.y + part.height * share.y, page,
                                 Premultiplied(tint.WithAlpha(alpha))});
            if (x == cells || y == cells || facing <= 0) continue;
            const std::uint32_t corners[] = {number(x, y),         number(x + 1, y),
                                             number(x, y + 1),     number(x + 1, y),
                                             number(x + 1, y + 1), number(x, y + 1)};
            triangles_.insert(triangles_.end(), std::begin(corners), std::end(corners));
        }
}

// Turning the eye's bone slides the iris, turning the lid's bone by 60 degrees closes the eye.
void FacePainter::DrawEye(const Piece& piece, const Model& model, const ModelShape& shape) {
    const char* const side = piece.patch->flipped ? "R" : "L";
    const Vector3 look = ForwardDirection(model.FindBone(std::string("eye") + side));
    const Vector3 lid = ForwardDirection(model.FindBone(std::string("lid") + side));
    const float open = std::clamp(1 + asinf(std::clamp(lid.y, -1.0f, 1.0f)) / 1.047f, 0.0f, 1.0f);
    if (open < 0.3f) return AddPicture(piece, shape.PictureOf("lid"), {});
    const float lowered = (1 - open) * 0.34f, edgeOfLid = model.heavyLids + lowered;
    AddPicture(piece, shape.PictureOf("white"), {}, {{}, open, edgeOfLid});
    const Vector2 slide{std::clamp(look.x * -0.16f, -0.08f, 0.08f),
                        std::clamp(look.y * -0.16f, -0.07f, 0.07f)};
    AddPicture(piece, shape.PictureOf("iris"), {}, {{slide.x, slide.y * open}, open, edgeOfLid});
    AddPicture(piece, shape.PictureOf("lash"), {}, {{0, lowered}});
}

const FacePainter::Piece* FacePainter::FindSkin() const {
    const auto found =
        std::ranges::find_if(pieces_, [](const Piece& piece) { return piece.patch->name == skin; });
    return found == pieces_.end() ? nullptr : &*found;
}

// Draws make-up and freckles, a texture in the material of the part with the face.
void FacePainter::DrawSkin(DrawList& list, const std::vector<Matrix>& bones) {
    const Piece* const face = FindSkin();
    if (!face || !face->modelPart || !face->modelPart->material) return;
    const SharedTexture texture = face->modelPart->material->MainTexture();
    if (!texture) return;
    bone_ = &bones[std::size_t(face->bone)];
    AddSurface(*face, {0, 0, 1, 1}, 0, {});
    list.Triangles(vertices_, triangles_, texture.get());
    vertices_.clear();
    triangles_.clear();
}

void FacePainter::Draw(DrawList& list, const Model& model, const ModelShape& shape,
                       const std::vector<Matrix>& bones) {
    if (pieces_.empty()) return;
    vertices_.clear();
    triangles_.clear();
    list.SetMaterial(nullptr);
    camera_ = model.Owner().WorldMatrix().Inverse()(list.GetView().Eye());
    DrawSkin(list, bones);
    // The default brow is for people without hair. It must match FromHair in model_shape.cpp, or
    // their brows have another shade than everybody else's.
    const Colour hair = shape.ColourOf("hair", {0.4f, 0.25f, 0.2f});
    const Colour brow = shape.ColourOf("brow", {hair.r * 0.8f, hair.g * 0.8f, hair.b * 0.8f});
    const Colour cheek = shape.ColourOf("cheek", Colour::FromHex(0xF2705D, 0.42f));
    const Piece* const face = FindSkin();
    const Colour lips = shape.ColourOf(face ? face->modelPart : nullptr, "lips", {0, 0, 0, 0});
    for (const Piece& piece : pieces_) {
        bone_ = &bones[std::size_t(piece.bone)];
        const std::string& name = piece.patch->name;
        if (name == skin || Facing(piece, rows / 2, rows / 2) <= 0) continue;
        // Each mouth has lips of its own, because lipstick has to follow its shape.
        if (name == "mouth" && lips.a > 0) AddPicture(piece, shape.PictureOf(name) + "-lips", lips);
        if (name == "eye")
            DrawEye(piece, model, shape);
        else
            AddPicture(piece, shape.PictureOf(name),
                       name == "brow"    ? brow
                       : name == "cheek" ? cheek
                                         : Colour());
    }
    list.Triangles(vertices_, triangles_);
}
