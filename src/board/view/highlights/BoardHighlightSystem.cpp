#include "BoardHighlightSystem.h"

#include "engine/node/node.h"
#include "foundation/collections/contains.h"
#include "ui/views/masks/TutorialHighlightElement.h"

#include <algorithm>

void BoardHighlightSystem::Initialize(GameBoard&, VisualBoard& visualBoard) {
    visualBoard_ = &visualBoard;
    Hide();
}

void BoardHighlightSystem::Show(std::vector<Coord> points) {
    SetTileMesh(std::move(points));
    tileMesh_->Owner().SetActive(true);
    TutorialHighlightUtils::SetHighlightLayer(tileMesh_->Owner());
}

void BoardHighlightSystem::Show(ActivePoints activePoints) {
    activePoints_ = std::move(activePoints);
    Show(activePoints_());
}

void BoardHighlightSystem::Hide() { tileMesh_->Owner().SetActive(false); }

void BoardHighlightSystem::SetTileMesh(std::vector<Coord> points) {
    tileMesh_->Build(points);
    currentPoints_ = std::move(points);
}

// The highlight only changes if there are new points, not if some are gone. Its layer is set in
// each frame, because views that open or close may change it.
void BoardHighlightSystem::OnUpdate() {
    if (!tileMesh_) return;
    Vector3& place = tileMesh_->Owner().position;
    place = {visualBoard_->NormalPieceOffset(), place.z};
    if (!tileMesh_->Owner().ActiveSelf()) return;
    if (activePoints_) {
        std::vector<Coord> points = activePoints_();
        const auto isKnown = [this](Coord at) { return Contains(currentPoints_, at); };
        if (!std::ranges::all_of(points, isKnown)) SetTileMesh(std::move(points));
    }
    TutorialHighlightUtils::SetHighlightLayer(tileMesh_->Owner());
}
