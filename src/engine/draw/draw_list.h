// What one camera draws: triangles in their order, in as few runs as possible. A run ends only with
// another texture, material or mask.
#pragma once
#include "fog.h"
#include "foundation/records/members.h"
#include "foundation/values/colour.h"
#include "view.h"

#include <cstdint>
#include <span>
#include <vector>

class Material;
class Mesh;
class Texture;

struct Vertex {
    float x, y, z;
    float u, v, page;      // in the texture: 0 is its left, its upper edge, its first page
    std::uint32_t colour;  // multiplied by its alpha
};

std::uint32_t Premultiplied(Colour colour);

// How a node and all below it are drawn.
struct DrawState {
    float alpha = 1;
    int clip = 0;  // of the list
    int mask = 0;
    bool ornament = false;
};

// Cover what is behind, or light it up.
NAMED_ENUM(Blend, Over, Add)

class DrawList {
public:
    // Forgets all and keeps its memory.
    void Start(const View& view);
    // With the same view, clips and masks as another list.
    void StartLike(const DrawList& other);
    const View& SeenFrom() const { return view_; }
    void SetView(const View& view) { view_ = view; }  // of what is there already
    // Around all of it. What is drawn aside first has none, but lies in it as a whole.
    void SetFog(const Fog& fog) { fog_ = fog; }
    const Fog& FogAround() const { return fog_; }

    // What comes next is drawn in these coordinates, plainly.
    void StartElement(const Matrix& place, const DrawState& state = {});
    void Move(const Matrix& inside);  // what follows lies inside the present coordinates
    void SetMaterial(const Material* material) { material_ = material; }  // none draws plainly
    void SetBlend(Blend blend) { blend_ = blend; }
    // What follows in this element is only as light as this texture: half of white changes nothing,
    // white is twice as light. It lies on the area.
    void LightBy(const Texture& lightmap, const Rect& area);
    void IgnoreGroups() { state_.alpha = 1; }  // those above it that fade

    // Whether any of it may be seen. Asking saves the work of making triangles for nothing.
    bool Sees(const Rect& area) const { return Sees(area.Low(), area.High()); }
    bool Sees(Vector3 low, Vector3 high) const;  // the corners of a box
    // Of the element's coordinates. Text needs the size of pixels, and stands on whole ones.
    PixelGrid Grid() const { return view_.GridOf(place_); }

    // A part of a page of the atlas, from 0 to 1, counted from its upper left corner.
    void Quad(const Rect& area, const Rect& part, float page, Colour tint = {});
    void Quad(const Rect& area, const Texture& texture, Colour tint = {},
              const Rect& part = {0, 0, 1, 1});
    // Four corners each, one after the other around it. Without a texture they are of the atlas.
    void Quads(std::span<const Vertex> corners, const Texture* texture = nullptr);
    void Triangles(std::span<const Vertex> vertices, std::span<const std::uint32_t> indices,
                   const Texture* texture = nullptr);
    // Clips don't cut it. With a solid shader it comes before all that blends.
    void Draw(const Mesh& mesh, const Texture* texture = nullptr, Colour tint = {});

    // What comes after the first is kept aside, in the element's own coordinates, for those who
    // change it and add it then: four corners for each quad.
    struct Aside {
        std::vector<Vertex> corners;
        const Texture* texture;
    };
    void StartAside() { keepsAside_ = true; }
    std::vector<Aside> TakeAside();

    // A clip inside another one; elements under it are cut at the edges of the area.
    int AddClip(int outer, const Matrix& place, const Rect& area);
    // Only what lies under the texture's opaque pixels is seen; the area is where it lies.
    int AddMask(const Texture& shape, const Matrix& place, const Rect& area);
    bool IsInside(int clip, Vector3 place) const;
    void DrawSolidsIn(const Material& material);  // those that are there already

    // For whoever draws the list.
    struct Run {
        const Texture* texture;
        const Material* material;
        int mask;
        std::uint32_t first = 0, count = 0;  // indices

        const Mesh* mesh = nullptr;  // in place of indices
        Matrix place{};              // of the mesh
        Colour tint{};
        bool ornament = false;
        int light = 0;  // kept like a mask
    };
    struct Mask {
        const Texture* texture;
        Matrix fromWorld;  // to 0 … 1 on the texture
    };
    const std::vector<Vertex>& Vertices() const { return vertices_; }
    const std::vector<std::uint32_t>& Indices() const { return indices_; }
    const std::vector<Run>& Runs() const { return runs_; }
    const std::vector<Run>& SolidMeshes() const { return solids_; }
    // Where ornaments begin and end by turns, among the indices.
    const std::vector<std::uint32_t>& OrnamentEdges() const { return ornamentEdges_; }
    Rect PixelBounds() const;  // of all that has been drawn
    Rect PixelBounds(std::size_t firstIndex, std::size_t endIndex) const;
    const Mask& MaskOf(const Run& run) const { return masks_[std::size_t(run.mask)]; }
    const Mask& LightOf(const Run& run) const { return masks_[std::size_t(run.light)]; }

private:
    // Its inside is where the depth isn't negative.
    struct Plane {
        Vector3 normal;
        float distance = 0;
        bool cuts = true;  // the edges of the screen only leave things out
        float DepthOf(Vector3 p) const { return Dot(normal, p) + distance; }
    };
    struct Clip {
        std::size_t first, count;  // planes
    };

    void Clear();
    void SetPlace(const Matrix& place);
    void AddPlane(std::size_t first, Plane plane);
    void AddPolygon(std::span<const Vertex> corners);
    std::size_t Cut(Vertex* corners, std::size_t count) const;
    void StartRun(const Texture* texture);
    std::uint32_t Tinted(std::uint32_t colour) const;

    View view_;
    Fog fog_;
    Matrix place_;
    DrawState state_;
    const Material* material_ = nullptr;
    Blend blend_ = Blend::Over;
    int light_ = 0;

    bool keepsAside_ = false;
    std::vector<Aside> asides_;

    std::vector<Vertex> vertices_;
    std::vector<std::uint32_t> indices_;
    std::vector<std::uint32_t> ornamentEdges_;
    std::vector<Run> runs_, solids_;
    std::vector<Plane> planes_;
    std::vector<Plane> localPlanes_;  // the element's clip in its own coordinates
    std::vector<Clip> clips_;
    std::vector<Mask> masks_;
};
