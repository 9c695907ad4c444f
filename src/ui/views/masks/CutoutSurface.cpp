/*
 * Redraws a square mask at the start of each frame, with one white shape on grey for each cutout.
 * The constructor connects Draw to the start of frames, and Teardown ends this.
 */
#include "CutoutSurface.h"

#include "MaskOverlayResources.h"
#include "engine/draw/renderer.h"

#include <array>

namespace {
constexpr int sideOfMask = 256;
constexpr float rim = 0.005f;  // soft edge on each side, relative to the hole's size

// Both kinds of hole are drawn from −0.5 to 0.5 in each direction.
void AddBlob(DrawList& list, const Texture& blob) { list.Quad({-0.5f, -0.5f, 1, 1}, blob); }

// Uses the middle of the blob's texture, which is white.
void AddRectangle(DrawList& list, const Texture& blob) {
    constexpr float outer = 0.5f, inner = outer - rim;
    constexpr std::uint32_t white = 0xFFFFFFFF, nothing = 0;
    const auto ring = [](float side, std::uint32_t colour) {
        const auto corner = [&](float x, float y) {
            return Vertex{x, y, 0, 0.5f, 0.5f, 0, colour};
        };
        return std::array{corner(-side, -side), corner(side, -side), corner(side, side),
                          corner(-side, side)};
    };
    // The colour fades to transparent between 0.495 and 0.5. On a hole 200 pixels wide, the rim is
    // 1 pixel.
    const auto in = ring(inner, white), out = ring(outer, nothing);
    list.Quads(in, &blob);
    for (std::size_t i = 0; i < 4; ++i) {
        // Wraps around, so the last side joins corner 3 to corner 0.
        const std::size_t next = (i + 1) % 4;
        list.Quads(std::array{out[i], out[next], in[next], in[i]}, &blob);
    }
}
}  // namespace

// The set is kept by reference and must exist as long as frames are drawn. The connection is the
// last member, so it is made when everything that Draw needs is there.
CutoutSurface::CutoutSurface(const ICutoutSet& cutoutSet)
    : cutoutSet_(cutoutSet),
      renderTexture_(std::make_shared<Target>(sideOfMask, sideOfMask)),
      blobMaterial_(MaskOverlayResources::LoadBlobMaterial()),
      blob_(MaskOverlayResources::LoadBlobTexture_verySmooth()),
      frameStarts_(Camera::FrameStarts.Connect([this] { Draw(); })) {}

void CutoutSurface::Teardown() {
    // Disconnects first, because Draw uses the blob without a check.
    frameStarts_ = {};
    renderTexture_ = nullptr;
    blobMaterial_ = nullptr;
    blob_ = nullptr;
}

void CutoutSurface::Draw() {
    Renderer* const renderer = Renderer::Current();
    if (!renderer) return;
    // The veil's shader (MaskOverlayResources.cpp) takes everything lighter than this for a hole.
    constexpr Colour ground{0.5f, 0.5f, 0.5f, 1};
    // The view is 1 wide and high around 0.5, so viewport positions from 0 to 1 fill the mask.
    list_.Start({Matrix::From({0.5f, 0.5f, -1}),
                 Projection::Orthographic(1, 1, 0, 2),
                 {0, 0, sideOfMask, sideOfMask}});
    for (const SharedCutout& cutout : cutoutSet_.EnumerateCutouts()) {
        const Vector2 size = cutout->ViewportSize();
        // Stretches the unit shape and moves it into place: a width of 0.2 at 0.5 covers 0.4 to
        // 0.6.
        list_.StartElement({{size.x, 0, 0}, {0, size.y, 0}, {0, 0, 1}, cutout->ViewportPosition()});
        list_.SetMaterial(blobMaterial_.get());
        (cutout->Oval() ? AddBlob : AddRectangle)(list_, *blob_);
    }
    renderer->Draw(list_, renderTexture_.get(), Clear::Colour, ground);
    isDirty_ = false;
}
