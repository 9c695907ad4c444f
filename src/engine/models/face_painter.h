// The painted face of a model: eyes, brows, cheeks and mouth lie on it like stickers. They are
// pictures of one atlas, so that all are drawn at once.
#pragma once
#include "engine/draw/draw_list.h"
#include "model.h"

struct Picture;
class ModelPart;
class ModelShape;

// How a picture is moved on its piece of the face, in shares of it.
struct FaceShift {
    Vector2 way;
    float open = 1;  // squashed towards the middle of the eye
};

class FacePainter {
public:
    void Clear() { pieces_.clear(); }
    // A later piece of the same name takes the place of the one before.
    void Add(const FacePatch& patch, int bone, const std::vector<float>& blendWeights,
             const ModelPart* wornAs);
    void Draw(DrawList& list, const Model& model, const ModelShape& shape,
              const std::vector<Matrix>& bones);

private:
    struct Piece {
        const FacePatch* patch;
        int bone;  // of the model
        const ModelPart* wornAs;
        std::vector<Vector3> places;
    };
    bool IsSeen(const Piece& piece, int x, int y) const;  // this cell of it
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
