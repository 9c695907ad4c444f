#include "SynchronisedChildScaler.h"

#include "engine/node/node.h"
#include "engine/node/rectangle.h"
#include "foundation/records/members.h"

#include <algorithm>

void SynchronisedChildScaler::Members(MemberList& m) {
    m("container", container_, "Its height is the limit for the list");
}

void SynchronisedChildScaler::OnEndOfFrame() {
    std::vector<const Node*> items;
    for (const auto& child : Owner().RawChildren())
        if (!child->IsDestroyed()) items.push_back(child.get());
    if (items == items_) return;
    items_ = std::move(items);
    ContentsChanged.Raise();
}

float SynchronisedChildScaler::CalculateScale() const {
    float height = 0;
    for (const Node* const item : Owner().Children())
        if (const Rectangle* const rectangle = item->FindRectangle()) height += rectangle->Size().y;
    if (height <= 0) return 1;
    return std::clamp(container_->GetRectangle().Size().y / height, 0.0f, 1.0f);
}

void SynchronisedChildScaler::SetChildScale(float uniformScale) const {
    for (Node* const child : container_->Children())
        child->scale = {uniformScale, uniformScale, child->scale.z};
}

void SynchronisedChildScalerController::RegisterComponent(SynchronisedChildScaler& scaler) {
    components_.push_back({&scaler, scaler.ContentsChanged.Connect([this] { ScaleAll(); })});
}

void SynchronisedChildScalerController::UnregisterComponent(SynchronisedChildScaler& scaler) {
    std::erase_if(components_, [&](const Registered& one) { return one.scaler == &scaler; });
}

void SynchronisedChildScalerController::ScaleAll() const {
    float scale = 1;
    for (const Registered& one : components_) scale = std::min(scale, one.scaler->CalculateScale());
    for (const Registered& one : components_) one.scaler->SetChildScale(scale);
}
