#include "BoardHighlightSystem.h"

#include "engine/node/node.h"

#include <algorithm>

void BoardHighlightSystem::Initialize(GameBoard&, VisualBoard& visualBoard) {
    visualBoard_ = &visualBoard;
    Hide();
}

void BoardHighlightSystem::OnDestroyed() {
    if (highlightCamera_) highlightCamera_->Owner().Destroy();
}

void BoardHighlightSystem::Show(std::vector<Coord> points) {
    SetTileMesh(std::move(points));
    tileMesh_->Owner().SetActive(true);
    SeeHighlights();
}

void BoardHighlightSystem::Show(ActivePoints activePoints) {
    activePoints_ = std::move(activePoints);
    Show(activePoints_());
}

void BoardHighlightSystem::Hide() {
    tileMesh_->Owner().SetActive(false);
    if (highlightCamera_) highlightCamera_->Owner().SetActive(false);
}

// With a camera that stands where the board's does and draws right after it. Both may change while
// views come and go, and so may what lies below the mesh.
void BoardHighlightSystem::SeeHighlights() {
    tileMesh_->Owner().SetLayerBelow(tutorialHighlightsLayer);
    const Camera* const boardCamera = visualBoard_->BoardCamera();
    if (!boardCamera) return;
    if (!highlightCamera_)
        highlightCamera_ = boardCamera->Owner().AddChild("BoardHighlights").Add<Camera>();
    Camera& camera = *highlightCamera_;
    camera.Owner().SetActive(true);
    camera.layers = 1u << tutorialHighlightsLayer;
    camera.clear = Clear::Nothing;
    camera.order = boardCamera->order;
    camera.placeAmongEquals = boardCamera->placeAmongEquals + 1;
    camera.height = boardCamera->height;
    camera.near = boardCamera->near;
    camera.far = boardCamera->far;
}

void BoardHighlightSystem::SetTileMesh(std::vector<Coord> points) {
    tileMesh_->Build(points);
    currentPoints_ = std::move(points);
}

// It never shrinks while it is seen. What was added below it meanwhile follows its layer.
void BoardHighlightSystem::OnUpdate() {
    if (!visualBoard_ || !tileMesh_->Owner().ActiveSelf()) return;
    if (activePoints_) {
        std::vector<Coord> points = activePoints_();
        const auto isKnown = [this](Coord at) {
            return std::ranges::find(currentPoints_, at) != currentPoints_.end();
        };
        if (!std::ranges::all_of(points, isKnown)) SetTileMesh(std::move(points));
    }
    SeeHighlights();
}
