// The visible mesh of a model: all visible parts joined, and bent by its bones.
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

    void Update();  // joins the parts again if any have changed
    void Draw(DrawList& list);

    int TriangleCount() const;
    float ArmAngle() const;
    Model::Box Bounds() const;
    const std::vector<std::string>& VisibleParts() const { return visibleParts_; }
    // The picture for a feature of the painted face: "iris", "mouth", …; empty if it is hidden.
    std::string PictureOf(const std::string& feature) const;
    Colour ColourOf(const std::string& name, Colour usual) const;
    Colour ColourOf(const ModelPart* part, const std::string& name, Colour usual) const;
    // Also works for files that aren't shown at present.
    Colour ColourIn(const MeshFile& file, const ModelPart* part, const std::string& name) const;

private:
    // A shape file that the model shows at present.
    struct ShownFile {
        std::string name;
        const ModelPart* part;  // null: the model's own shapes
        SharedMeshFile file;
        std::vector<float> blendWeights;
        Cloth cloth;
        bool operator==(const ShownFile&) const = default;
    };
    // A part's column in the picture of colours.
    struct Column {
        const MeshPart* part;
        const ModelPart* modelPart;
        bool hasPicture;
    };
    // A mesh that was drawn in this frame isn't overwritten, since another camera may see another
    // pose.
    struct Copy {
        std::shared_ptr<Mesh> mesh;
        std::shared_ptr<const Material> material = nullptr;  // for cloth with a picture
        std::int64_t lastDrawnFrame = -1;
        bool isFar = false;  // drawn with few triangles
    };
    struct Surface {
        const Material* material;
        Cloth cloth;
        std::vector<SkinnedVertex> points = {};  // with indices of the model's bones
        std::vector<MeshVertex> bent = {};
        std::vector<std::uint32_t> triangles = {}, lowDetailTriangles = {};
        std::vector<Copy> copies = {};
        std::size_t current = 0;
    };

    std::vector<ShownFile> FindShownFiles() const;
    void BuildSurfaces();
    void JoinPart(const ShownFile& worn, const MeshPart& part, const std::vector<int>& bones);
    Surface& SurfaceFor(const MeshPart& part, const Cloth& cloth);
    std::vector<int> BonesOf(const ShownFile& worn) const;
    bool IsHidden(const ShownFile& worn, const std::string& part) const;

    ShaderValue HighlightOf(const ModelPart* part) const;
    Colour Highlighted(const ModelPart* part, Colour colour) const;
    void ApplyColours();
    bool MoveBones();  // returns whether any bones or hair have moved
    Vector3 FlyingHairOffset(const SkinnedVertex& point) const;
    void ApplyBones(Surface& surface) const;
    void Show(Surface& surface, bool hasMoved, bool isFar);

    const Model& model_;
    std::vector<ShownFile> shownFiles_;
    std::vector<std::string> visibleParts_;
    Vector3 low_, high_;  // bounds, for models without bones
    std::vector<Column> columns_;
    std::vector<Surface> surfaces_;  // one draw call each
    FacePainter face_;
    std::vector<Copy> oldCopies_;
    std::vector<Matrix> bones_;  // move points from the shape file's pose to the present one
    float hairOffset_ = 0;       // metres, at the tips
    std::vector<std::uint32_t> colours_;
    std::unique_ptr<Texture> picture_;
};
