/*
 * Puts a button at each projected point that belongs to one of an area's customizables. The area
 * only holds data: its setters store a value and raise an event, and the controller answers by
 * rebuilding the buttons or refreshing the selection. Positions come from the projection
 * controller, whose PointMoved event moves the button of that point. A click goes the other way,
 * from the button through the controller to the area's CustomizableClicked. The handler makes a
 * controller for an area if the area's projection has one too.
 */
#include "CustomizableConnectionButtons.h"

#include "CustomizationAssets.h"
#include "engine/assets/asset_loader.h"
#include "foundation/records/members.h"
#include "story/customization/core/ICustomizable.h"
#include "story/customization/core/ICustomizableVisualizer.h"
#include "story/locations/core/SpatialPoints.h"

void CustomizableConnectionButton::Members(MemberList& m) { m("selectedPivot", selectedPivot_); }

void CustomizableConnectionButton::Actions(ActionList& a) {
    a("InvokeClicked", [this] { Clicked.Raise(); });
}

// ---------------------------------------------------------------- the area
void CustomizableConnectionButtonArea::Members(MemberList& m) {
    m("projectionArea", projectionArea_);
}

const SpatialPointProjectionArea& CustomizableConnectionButtonArea::ProjectionArea() const {
    return *projectionArea_;
}

void CustomizableConnectionButtonArea::SetCustomizables(
    std::vector<SharedCustomizable> customizables) {
    // Stored before the event is raised, because the controller reads the list back from the area
    // while it handles the event.
    customizables_ = std::move(customizables);
    CustomizablesChanged.Raise();
}

void CustomizableConnectionButtonArea::SetSelected(SharedCustomizable selected) {
    selected_ = std::move(selected);
    SelectedChanged.Raise();
}

// ---------------------------------------------------------------- its buttons
CustomizableConnectionButtonAreaController::CustomizableConnectionButtonAreaController(
    CustomizableConnectionButtonArea& connectionButtonArea,
    ISpatialPointProjectionAreaController& projectionAreaController)
    : area_(connectionButtonArea),
      projection_(projectionAreaController),
      pointMoved_(projection_.PointMoved.Connect([this](const SpatialPoint& point, Vector3 place) {
          // Points without a button are reported too and are skipped. The depth is set to 0, so
          // only x and y follow the point.
          if (const auto found = buttons_.find(&point); found != buttons_.end())
              found->second.button->Owner().position = {place.x, place.y, 0};
      })),
      customizablesChanged_(area_.CustomizablesChanged.Connect([this] { Rebuild(); })),
      selectedChanged_(area_.SelectedChanged.Connect([this] { RefreshSelection(); })) {}

// A single thing needs no button.
void CustomizableConnectionButtonAreaController::Rebuild() {
    for (const auto& [point, one] : buttons_) one.button->Owner().Destroy();
    buttons_.clear();
    // The old buttons are gone by now, so with no point or one point the area stays empty.
    if (projection_.Points().size() < 2) return;
    for (const SpatialPoint* const point : projection_.Points())
        if (const SharedCustomizable customizable = FindCustomizable(*point))
            AddButton(*point, customizable);
    RefreshSelection();
    // Comes last, because the PointMoved handler can only place buttons that are already in
    // buttons_.
    projection_.RefreshAll();
}

SharedCustomizable CustomizableConnectionButtonAreaController::FindCustomizable(
    const SpatialPoint& point) const {
    // Looks for the visualizer above the point's node and compares IDs. Null means that the point
    // gets no button, either because there is no visualizer or because its customizable isn't in
    // the area's list.
    if (const auto* const visualizer = point.Owner().FindAbove<ICustomizableVisualizer>())
        for (const SharedCustomizable& one : area_.Customizables())
            if (one->Id() == visualizer->CustomizableId()) return one;
    return nullptr;
}

void CustomizableConnectionButtonAreaController::AddButton(const SpatialPoint& point,
                                                           const SharedCustomizable& customizable) {
    std::unique_ptr<Node> made = CustomizationAssets::CreateCustomizableConnectionButton();
    // The new node takes the layer of the area, along with everything below it.
    made->SetLayerRecursively(area_.Owner().layer);
    Node& root = area_.Owner().Add(std::move(made));
    auto& button = TypeQuery::FindImplementationOfTypeOnPrefab<CustomizableConnectionButton>(root);
    // The handler holds its own copy of the customizable, so it doesn't depend on the area's list,
    // which may be replaced while the button exists.
    buttons_[&point] = {button, customizable, button.Clicked.Connect([this, customizable] {
                            area_.CustomizableClicked.Raise(customizable);
                        })};
}

void CustomizableConnectionButtonAreaController::RefreshSelection() const {
    // Goes through all buttons, so the previous one is deselected in the same pass. If nothing in
    // the list is selected, every button is deselected.
    for (const auto& [point, one] : buttons_)
        one.button->SelectedPivot().SetActive(one.customizable == area_.Selected());
}

void CustomizableConnectionButtonAreaHandler::InitializeComponent(
    CustomizableConnectionButtonArea& area) {
    // An area whose projection has no controller gets no buttons. For an area that is already in
    // the map, try_emplace changes nothing.
    if (auto* const projection =
            spatialPointProjectionAreaHandler_.GetController(area.ProjectionArea()))
        controllers_.try_emplace(&area, area, *projection);
}
