#include "instantiator.h"

void InstantiatorBase::Members(MemberList& m) {
    m("values", values_);
    m("references", references_);
}

void Instantiator::Members(MemberList& m) {
    InstantiatorBase::Members(m);
    m("prefab", Prefab);
}

void InstantiatorBase::OnCreated() {
    if (!instance_) CreateInstance();
}

void InstantiatorBase::CreateInstance() {
    if (Owner().FindAbove<EmbeddedPrefabs>(Search::All)) return;
    DestroyInstance();
    instance_ = GetPrefab().Copy(Owner());
    if (!instance_) return;
    instance_->name += "_instance";
    instance_->position = {};  // exactly where the instantiator is
    instance_->rotation = {};
    instance_->scale = {1, 1, 1};
    instance_->SetLayerRecursively(Owner().layer);
    if (InstantiatorTraits* const traits = InstanceTraits()) traits->Instantiator = *this;
    ApplyParameters(values_);
}

void InstantiatorBase::DestroyInstance() {
    if (instance_) instance_->Destroy();
    instance_ = nullptr;
}

Node* InstantiatorBase::GetReference(std::string_view name) const {
    const auto found = references_.find(std::string(name));
    return found == references_.end() ? nullptr : found->second.Get();
}

void InstantiatorBase::ApplyParameters(const Json& values) {
    PropertyList list(
        values, [this](std::string_view name) { return GetReference(name); }, localize_,
        instance_->Path());
    std::vector<IHasProperties*> all;
    for (const auto& component : instance_->Components())
        if (auto* const one = As<IHasProperties>(*component)) all.push_back(one);
    for (IHasProperties* const one : all) one->Properties(list);
    for (IHasProperties* const one : all) one->OnPropertiesSet();
}
