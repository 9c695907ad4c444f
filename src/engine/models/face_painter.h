// The painted face of a model: eyes, brows, cheeks and mouth lie on it like stickers. Their
// pictures share one atlas, so all are drawn at once.
#pragma once
#include "engine/draw/draw_list.h"
#include "model.h"

struct Picture;
class ModelPart;
class ModelShape;

// How to move a picture on its patch of the face, in fractions of the patch's size.
struct FaceShift {
    Vector2 offset;
    float open = 1;  // below 1: squashed towards the middle of the eye
    float lid = 0;   // hides everything above this height, from 0 (top) to 1
};

class FacePainter {
public:
    void Clear() { pieces_.clear(); }
    // Replaces an earlier patch with the same name and side.
    void Add(const FacePatch& patch, int bone, const std::vector<float>& blendWeights,
             const ModelPart* wornAs);
    void Draw(DrawList& list, const Model& model, const ModelShape& shape,
              const std::vector<Matrix>& bones);

private:
    struct Piece {
        const FacePatch* patch;
        int bone;  // index in the model's bones
        const ModelPart* modelPart;
        std::vector<Vector3> positions;
    };
    const Piece* FindSkin() const;
    float Facing(const Piece& piece, int x, int y) const;
    void DrawEye(const Piece& piece, const Model& model, const ModelShape& shape);
    void DrawSkin(DrawList& list, const std::vector<Matrix>& bones);
    void AddSurface(const Piece& piece, const Rect& part, float page, Colour tint,
                    FaceShift shift = {});
    void AddPicture(const Piece& piece, const std::string& name, Colour tint, FaceShift shift = {});

    std::vector<Piece> pieces_;
    const Matrix* bone_ = nullptr;
    Vector3 camera_;  // in the model's coordinates
    std::vector<Vertex> vertices_;
    std::vector<std::uint32_t> triangles_;
};
