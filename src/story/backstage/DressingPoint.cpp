#include "DressingPoint.h"

#include "engine/node/node.h"
#include "story/cameras/ICameraPoint.h"
#include "story/characters/model/CharacterCustomizationConfiguration.h"
#include "story/customization/core/ICustomizableVisualizer.h"

void DressingPoint::OnCreated() {
    offset_ = Owner().position;
    ComponentLifecycleBroadcaster::OnCreated();
}

ICameraPoint* DressingPoint::MoveInFrontOf(const Node& person) {
    Owner().SetWorldPosition(person.WorldPosition() + offset_);
    return Owner().Find<ICameraPoint>();
}

ICameraPoint* DressingPointProvider::TryGetCameraPoint(ICustomizableVisualizer& visualizer) {
    const auto& spot = dynamic_cast<const Component&>(visualizer);
    const auto* const person =
        spot.Owner().FindAbove<CharacterCustomizationConfiguration>(Search::All);
    return point_ && person ? point_->MoveInFrontOf(person->Owner()) : nullptr;
}
