/*
 * Draws the veil as one quad with the mask as its texture. If no mask was set, the silhouettes are
 * drawn into a texture first, just before the veil's own camera draws.
 */
#include "MaskedVeil.h"

#include "engine/canvas/canvas.h"
#include "engine/draw/cameras/camera.h"
#include "engine/draw/draw_list.h"
#include "engine/draw/picture.h"
#include "engine/node/node.h"

void MaskedVeil::OnEnabled() {
    aboutToDraw_ = Camera::AboutToDraw.Connect([this](Camera& camera) {
        const Canvas* const canvas = FindTopCanvas(Owner());
        if (!mask && canvas && canvas->GetCamera() == &camera) highlights_.Draw(camera);
    });
}

void MaskedVeil::OnDisabled() { aboutToDraw_ = {}; }

// Returns which part of the camera's view an area covers, measured from the upper left corner.
static Rect PartOfView(const Camera& camera, const Matrix& place, const Rect& area) {
    // The viewport's y goes up, but the result's goes down. An area from y = 0.2 to 0.7 starts at
    // 1 - 0.7 = 0.3 and is 0.5 high.
    const Vector3 low = camera.WorldToViewport(place(area.Low()));
    const Vector3 high = camera.WorldToViewport(place(area.High()));
    return {low.x, 1 - high.y, high.x - low.x, high.y - low.y};
}

void MaskedVeil::DrawContent(DrawList& list) {
    const Colour veil = colour.WithAlpha(colour.a * strength);
    const Canvas* const canvas = FindTopCanvas(Owner());
    const Camera* const camera = canvas ? canvas->GetCamera() : nullptr;
    const Texture* const holes = mask ? mask.get() : highlights_.HighlightsTexture();
    // With no holes to cut, or no camera to place them by, the whole area is dimmed evenly.
    if (!holes || !camera) return DrawFill(list, Area(), veil);
    material_->Set("_openness", holeStrength);
    list.SetMaterial(material_.get());
    list.Quad(Area(), *holes, veil, PartOfView(*camera, Owner().WorldMatrix(), Area()));
    // Otherwise, whatever is drawn into this list next would use the veil's shader.
    list.SetMaterial(nullptr);
}
