/*
 * Keeps camera locations by id, and fills this registry from components in places. The two
 * component handlers at the end look for a CameraPoint and an id, and pass them to
 * ComponentCameraLocations. That wraps the point in a CameraLocationInfoDynamic, which reads the
 * point on each call, so a location follows its node. It also remembers which component added
 * what, so that a component can take back only its own entry.
 */
#include "CameraLocationRegistry.h"

#include "CustomizableSelectionAnimator.h"
#include "engine/node/node.h"
#include "foundation/log/log.h"
#include "story/locations/GameObjectId.h"

static constexpr LogCategory cameraLog{"Cameras"};

bool CameraLocationRegistry::AddLocation(const std::string& id,
                                         std::shared_ptr<const CameraLocationInfo> cameraLocation,
                                         std::string_view name) {
    // If the id is taken, try_emplace changes nothing: the first location stays, and the caller
    // learns from false that its own wasn't added.
    const bool isNew = locations_.try_emplace(id, std::move(cameraLocation)).second;
    if (!isNew) Log::Error(cameraLog, "Camera location '{0}' with id {1} already added", name, id);
    return isNew;
}

std::shared_ptr<const CameraLocationInfo> CameraLocationRegistry::TryGetLocation(
    const std::string& id) const {
    const auto found = locations_.find(id);
    // The caller shares ownership, so the info stays valid even if the location is removed later.
    return found == locations_.end() ? nullptr : found->second;
}

// ---------------------------------------------------------------- locations that move
CameraLocationInfoDynamic::CameraLocationInfoDynamic(CameraPoint& point)
    : CameraLocationInfo(point.Owner().WorldPosition(), point.Owner().WorldRotation(),
                         point.Lens().fieldOfView, "", point.Lens().fovAxis, point.Lens().shift),
      cameraPoint_(point) {}

// While the point exists, this and the getters below read it directly. After that they return what
// the constructor copied into the base class, which are the values from the time of creation, not
// the last ones.
Vector3 CameraLocationInfoDynamic::Position() const {
    return cameraPoint_ ? cameraPoint_->Owner().WorldPosition() : CameraLocationInfo::Position();
}
Quaternion CameraLocationInfoDynamic::Rotation() const {
    return cameraPoint_ ? cameraPoint_->Owner().WorldRotation() : CameraLocationInfo::Rotation();
}
float CameraLocationInfoDynamic::FieldOfView() const {
    return cameraPoint_ ? cameraPoint_->Lens().fieldOfView : CameraLocationInfo::FieldOfView();
}
CameraFOVAxis CameraLocationInfoDynamic::FOVAxis() const {
    return cameraPoint_ ? cameraPoint_->Lens().fovAxis : CameraLocationInfo::FOVAxis();
}
float CameraLocationInfoDynamic::Shift() const {
    return cameraPoint_ ? cameraPoint_->Lens().shift : CameraLocationInfo::Shift();
}

// ---------------------------------------------------------------- locations in places
void ComponentCameraLocations::Add(const Component& owner, const std::string& id,
                                   CameraPoint& point, std::string_view name) {
    const auto info = std::make_shared<const CameraLocationInfoDynamic>(point);
    // Only an accepted location is recorded. If two components use the same id, the second is
    // refused and has no record, so removing it leaves the first one's location in place.
    if (registry_.AddLocation(id, info, name)) locations_[&owner] = {id, info};
}

void ComponentCameraLocations::Remove(const Component& owner) {
    // The handle is empty if this component added nothing or was removed before, and then nothing
    // happens.
    const auto own = locations_.extract(&owner);
    // The info goes along with the id, to tell this component's entry from another one under the
    // same id.
    if (own) registry_.RemoveLocationIfSame(own.mapped().id, *own.mapped().info);
}

void CameraLocationHandler::InitializeComponent(CameraLocation& mark) {
    const Node& node = mark.Owner();
    // Both must be on the mark's own node. Nodes below it aren't searched.
    const auto* const id = node.Find<GameObjectId>();
    auto* const point = node.Find<CameraPoint>();
    if (id && point)
        locations_.Add(mark, id->Id(), *point, node.name);
    else
        Log::Error(cameraLog, "The camera location '{0}' lacks a CameraPoint or a GameObjectId",
                   node.Path());
}

void CameraLocationDynamicCreator::InitializeComponent(CustomizableSelectionAnimator& animator) {
    auto* const point = animator.Owner().FindBelow<CameraPoint>();
    // Without a point or a prop there is simply no location, and unlike above, nothing is logged.
    if (point && animator.prop)
        locations_.Add(animator, animator.prop->CustomizableId(), *point, "");
}

void CameraLocationDynamicCreator::TeardownComponent(CustomizableSelectionAnimator& animator) {
    // Needs no check of the point or the prop, because Remove ignores components without a record.
    locations_.Remove(animator);
}
