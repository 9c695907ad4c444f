#include "CustomizableButtonArea.h"

#include "CustomizableButton.h"
#include "foundation/records/members.h"
#include "story/customization/choosing/ICustomizableButtonPool.h"
#include "story/customization/choosing/ICustomizableButtonVisibility.h"
#include "story/customization/view/CustomizableAttentionWidget.h"
#include "story/customization/view/CustomizableIcon.h"
#include "story/locations/core/SpatialPoints.h"

void CustomizableButtonArea::Members(MemberList& m) {
    m("customizableType", CustomizableType);
    m("stationary", Stationary);
}

void CustomizableButtonArea::Actions(ActionList& a) {
    a("InvokeRefreshAllButtons", [this] { RefreshAllButtonsInvoked.Raise(); });
}

// ---------------------------------------------------------------- its buttons
CustomizableButtonAreaController::CustomizableButtonAreaController(
    CustomizableButtonArea& area, ISpatialPointProjectionAreaController& projection,
    ICustomizableButtonPool& buttonPool, const ICustomizableButtonVisibilityHandler& visibility)
    : area_(area),
      projection_(projection),
      buttonPool_(buttonPool),
      visibility_(visibility),
      pointAdded_(
          projection.PointAdded.Connect([this](const SpatialPoint&) { AddMissingButtons(); })),
      pointRemoved_(
          projection.PointRemoved.Connect([this](const SpatialPoint& point) { Remove(point); })),
      pointMoved_(projection.PointMoved.Connect(
          [this](const SpatialPoint& point, Vector3 place) { Move(point, place); })),
      refreshed_(area.RefreshAllButtonsInvoked.Connect([this] { AddMissingButtons(); })) {
    AddMissingButtons();
}

// Refreshes all points, because PointMoved isn't raised for a new button whose point doesn't move.
void CustomizableButtonAreaController::AddMissingButtons() {
    const std::size_t before = buttons_.size();
    for (const SpatialPoint* const point : projection_.Points())
        if (!buttons_.contains(point)) Add(*point);
    if (buttons_.size() != before) projection_.RefreshAll();
}

void CustomizableButtonAreaController::Add(const SpatialPoint& point) {
    ICustomizableVisualizer* const visualizer = FindVisualizer(point);
    CustomizableButton* const button = visualizer ? buttonPool_.Create(*visualizer) : nullptr;
    if (!button) return;
    const std::string& id = visualizer->CustomizableId();
    Node& root = button->Owner();
    root.name = id;
    root.SetParent(area_.Owner());
    root.SetLayerRecursively(area_.Owner().layer);
    button->CustomizableId = id;
    button->CustomizableType = area_.CustomizableType;
    button->RotationPivot().rotation = Quaternion::FromAngles({0, 0, point.Rotation});
    button->Icon().Owner().SetWorldRotation({});
    button->Icon().SetCustomizableId(id);
    if (auto* const attention = button->AttentionWidget()) attention->SetCustomizableId(id);
    button->SetActive(false);  // until its position is known
    buttons_.emplace(&point, PlacedButton{*button});
}

// If one thing is part of another, only the outer one has a button.
ICustomizableVisualizer* CustomizableButtonAreaController::FindVisualizer(
    const SpatialPoint& point) const {
    auto* const visualizer = point.Owner().FindAbove<ICustomizableVisualizer>();
    if (!visualizer || visualizer->Type() != area_.CustomizableType) return nullptr;
    const Node* const above = dynamic_cast<Component&>(*visualizer).Owner().Parent();
    const bool isWithinAnother = above && above->FindAbove<ICustomizableVisualizer>();
    const bool isShown =
        !isWithinAnother && visibility_.IsVisible(visualizer->CustomizableId(), visualizer->Type());
    return isShown ? visualizer : nullptr;
}

void CustomizableButtonAreaController::Move(const SpatialPoint& point, Vector3 place) {
    const auto found = buttons_.find(&point);
    if (found == buttons_.end()) return;
    PlacedButton& placed = found->second;
    if (area_.Stationary && placed.isPositioned) return;
    placed.isPositioned = true;
    placed.button.SetActive(place.z >= 0);
    placed.button.Owner().position = {place.x, place.y, 0};
}

void CustomizableButtonAreaController::Remove(const SpatialPoint& point) {
    const auto found = buttons_.find(&point);
    if (found == buttons_.end()) return;
    buttonPool_.Destroy(found->second.button);
    buttons_.erase(found);
}

void CustomizableButtonAreaController::ReturnAllButtons() {
    for (const auto& [point, placed] : buttons_) buttonPool_.Destroy(placed.button);
    buttons_.clear();
}

// ---------------------------------------------------------------- all areas
void CustomizableButtonAreaHandler::InitializeComponent(CustomizableButtonArea& area) {
    const auto* const projectionArea = area.Owner().Find<SpatialPointProjectionArea>();
    if (auto* const projection =
            projectionArea ? projectionAreaHandler_.GetController(*projectionArea) : nullptr)
        controllers_.try_emplace(&area, area, *projection, buttonPool_, visibility_);
}

void CustomizableButtonAreaHandler::TeardownComponent(CustomizableButtonArea& area) {
    const auto found = controllers_.find(&area);
    if (found == controllers_.end()) return;
    found->second.ReturnAllButtons();
    controllers_.erase(found);
}
