// What one camera draws: triangles in drawing order, in as few runs as possible. A new run starts
// for another texture, material, mask or light, and for each mesh.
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
    float u, v, page;      // in the texture: 0 is the left edge, the upper edge, the first page
    std::uint32_t colour;  // premultiplied
};

std::uint32_t Premultiplied(Colour colour);

// How a node and everything below it are drawn.
struct DrawState {
    float alpha = 1;
    int clip = 0;  // from AddClip
    int mask = 0;
    bool isOrnament = false;
};

// Over covers what is behind, Add brightens it.
NAMED_ENUM(Blend, Over, Add)

class DrawList {
public:
    // Clears the list but keeps its memory.
    void Start(const View& view);
    // Clears the list and copies the view, clips and masks of another one.
    void StartFrom(const DrawList& other);
    const View& GetView() const { return view_; }
    void SetView(const View& view) { view_ = view; }  // also applies to existing contents
    // Applies to the whole list. Anything that is drawn into a texture first has no fog of its own:
    // the texture gets it as a whole.
    void SetFog(const Fog& fog) { fog_ = fog; }
    const Fog& GetFog() const { return fog_; }

    // Starts an element in these coordinates. Resets the material, the blend and the light.
    void StartElement(const Matrix& place, const DrawState& state = {});
    // Changes the coordinates of what follows, relative to the current ones.
    void Move(const Matrix& inside);
    void SetMaterial(const Material* material) { material_ = material; }  // may be null
    void SetBlend(Blend blend) { blend_ = blend; }
    // Lights what follows in this element, except meshes, with a texture that covers the area:
    // middle grey changes nothing, white doubles the brightness.
    void LightBy(const Texture& lightmap, const Rect& area);
    void IgnoreGroups() { state_.alpha = 1; }  // full alpha, unless a group fades as one picture

    // True if any part of the area may be visible. Check this first to avoid making triangles for
    // nothing.
    bool Sees(const Rect& area) const { return Sees(area.Low(), area.High()); }
    bool Sees(Vector3 low, Vector3 high) const;  // the corners of a box
    // Makes pictures smooth that are drawn at less than half their size. See Pages::UseMipmaps.
    void UseMipmaps() { usesMipmaps_ = true; }
    bool UsesMipmaps() const { return usesMipmaps_ || view_.IsFarView(); }
    // How the element's coordinates map to pixels. Text needs this to align its letters.
    PixelGrid Grid() const { return view_.GridOf(transform_); }

    // Draws a part of an atlas page. The part goes from 0 to 1, from the upper left corner of the
    // page.
    void Quad(const Rect& area, const Rect& part, float page, Colour tint = {});
    void Quad(const Rect& area, const Texture& texture, Colour tint = {},
              const Rect& part = {0, 0, 1, 1});
    // Four vertices for each quad, in order around it. Without a texture, they use the atlas.
    void Quads(std::span<const Vertex> corners, const Texture* texture = nullptr);
    void Triangles(std::span<const Vertex> vertices, std::span<const std::uint32_t> indices,
                   const Texture* texture = nullptr);
    // Clips don't cut meshes. With a solid material, a mesh is drawn before everything that blends.
    void Draw(const Mesh& mesh, const Texture* texture = nullptr, Colour tint = {});

    // After StartCapture, quads are kept in the element's coordinates instead of being drawn.
    // TakeCaptured returns them, four vertices each, so that the caller can change them and then
    // draw them.
    struct CapturedQuads {
        std::vector<Vertex> corners;
        const Texture* texture;
    };
    void StartCapture() { isCapturing_ = true; }
    std::vector<CapturedQuads> TakeCaptured();

    // Adds a clip inside another one. Elements with this clip are cut at the edges of the area.
    int AddClip(int outer, const Matrix& place, const Rect& area);
    // Adds a mask. Elements with this mask are only visible under the opaque pixels of the texture,
    // which covers the area.
    int AddMask(const Texture& shape, const Matrix& place, const Rect& area);
    bool IsInside(int clip, Vector3 place) const;
    void SetSolidMaterials(const Material& material);  // for the solid meshes already in the list

    // For the code that draws the list. Anything in here that changes the picture must also be in
    // DescribeRun (appearance.cpp); otherwise the window isn't redrawn if nothing else changes.
    struct Run {
        const Texture* texture;
        const Material* material;
        int mask;
        std::uint32_t first = 0, count = 0;  // indices

        const Mesh* mesh = nullptr;  // instead of indices
        Matrix transform{};          // of the mesh
        Colour tint{};
        bool isOrnament = false;
        int light = 0;  // index in the list of masks
    };
    struct Mask {
        const Texture* texture;
        Matrix fromWorld;  // to 0 … 1 on the texture
    };
    const std::vector<Vertex>& Vertices() const { return vertices_; }
    const std::vector<std::uint32_t>& Indices() const { return indices_; }
    const std::vector<Run>& Runs() const { return runs_; }
    const std::vector<Run>& SolidMeshes() const { return solids_; }
    // The positions in Indices() where ornaments begin and end, alternately.
    const std::vector<std::uint32_t>& OrnamentEdges() const { return ornamentEdges_; }
    Rect PixelBounds() const;  // of everything in the list
    Rect PixelBounds(std::size_t firstIndex, std::size_t endIndex) const;
    const Mask& MaskOf(const Run& run) const { return masks_[std::size_t(run.mask)]; }
    const Mask& LightOf(const Run& run) const { return masks_[std::size_t(run.light)]; }

private:
    // Points with a depth of 0 or more are inside.
    struct Plane {
        Vector3 normal;
        float distance = 0;
        bool cuts = true;  // false for the screen's edges, which only skip what is outside
        float DepthOf(Vector3 p) const { return Dot(normal, p) + distance; }
    };
    struct Clip {
        std::size_t first, count;  // planes
    };

    void Clear();
    void SetTransform(const Matrix& place);
    void AddPlane(std::size_t first, Plane plane);
    void AddPolygon(std::span<const Vertex> corners);
    std::size_t ClipPolygon(Vertex* corners, std::size_t count) const;
    void StartRun(const Texture* texture);
    std::uint32_t Tinted(std::uint32_t colour) const;

    View view_;
    Fog fog_;
    Matrix transform_;
    DrawState state_;
    const Material* material_ = nullptr;
    Blend blend_ = Blend::Over;
    int light_ = 0;

    bool usesMipmaps_ = false;
    bool isCapturing_ = false;
    std::vector<CapturedQuads> captured_;

    std::vector<Vertex> vertices_;
    std::vector<std::uint32_t> indices_;
    std::vector<std::uint32_t> ornamentEdges_;
    std::vector<Run> runs_, solids_;
    std::vector<Plane> planes_;
    std::vector<Plane> localPlanes_;  // the element's clip in its own coordinates
    std::vector<Clip> clips_;
    std::vector<Mask> masks_;
};
