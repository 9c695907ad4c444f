// What a model shows: all visible parts joined, bent by its bones.
#pragma once
#include "cloth.h"
#include "engine/draw/mesh.h"
#include "engine/draw/texture.h"
#include "face_painter.h"
#include "model.h"

#include <cstdint>
#include <optional>

class ModelShape {
public:
    explicit ModelShape(const Model& model) : model_(model) {}

    void Update();  // joins anew if something else is visible
    void Draw(DrawList& list);

    int Triangles() const;
    float Arms() const;
    Model::Box Bounds() const;
    const std::vector<std::string>& VisibleParts() const { return visibleParts_; }
    // Of the painted face: "iris", "mouth", …; empty when it has none.
    std::string PictureOf(const std::string& feature) const;
    Colour ColourOf(const std::string& name, Colour usual) const;
    // Of a file that need not be visible.
    Colour ColourIn(const MeshFile& file, const ModelPart* part, const std::string& name) const;

private:
    // A shape file that is worn; a part of the model with its own colours.
    struct Worn {
        std::string name;
        const ModelPart* part;  // none: the model's own
        SharedMeshFile file;
        std::vector<float> blendWeights;
        Cloth cloth;
        bool operator==(const Worn&) const = default;
    };
    // A part's column in the picture of colours.
    struct Column {
        const MeshPart* part;
        const ModelPart* wornAs;
        bool hasPicture;
    };
    // A mesh that may still be drawn in this frame isn't written again: cameras may see two poses.
    struct Copy {
        std::shared_ptr<Mesh> mesh;
        std::shared_ptr<const Material> paint = nullptr;  // of cloth with a picture
        std::int64_t drawnIn = -1;
        bool isFar = false;  // drawn with few triangles
    };
    struct Surface {
        const Material* paint;
        Cloth cloth;
        std::vector<BentPoint> points = {};  // their bones are the model's
        std::vector<MeshVertex> bent = {};
        std::vector<std::uint32_t> triangles = {}, fewTriangles = {};
        std::vector<Copy> copies = {};
        std::size_t current = 0;
    };

    std::vector<Worn> FindWorn() const;
    void Join();
    void JoinPart(const Worn& worn, const MeshPart& part, const std::vector<int>& bones);
    Surface& SurfaceFor(const MeshPart& part, const Cloth& cloth);
    std::vector<int> BonesOf(const Worn& worn) const;
    bool IsHidden(const Worn& worn, const std::string& part) const;

    Colour ColourOf(const ModelPart* part, const std::string& name, Colour usual) const;
    ShaderValue HighlightOf(const ModelPart* part) const;
    Colour Highlighted(const ModelPart* part, Colour colour) const;
    void ApplyColours();
    bool MoveBones();  // whether any has moved, or hair
    Vector3 WhereHairFlies(const BentPoint& point) const;
    void Bend(Surface& surface) const;
    void Show(Surface& surface, bool hasMoved, bool isFar);

    const Model& model_;
    std::vector<Worn> worn_;
    std::vector<std::string> visibleParts_;
    Vector3 low_, high_;  // corners of what never bends
    std::vector<Column> columns_;
    std::vector<Surface> surfaces_;  // each is drawn at once
    FacePainter face_;
    std::vector<Copy> old_;
    std::vector<Matrix> bones_;  // from where shape files have a point to where it is now
    float hairFlies_ = 0;        // metres, at its tips
    std::vector<std::uint32_t> colours_;
    std::unique_ptr<Texture> picture_;
};
