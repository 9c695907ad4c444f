/*
 * Carries out the changes that make up a look: nodes are shown, shapes blended, materials swapped,
 * and nodes scaled or moved. Each element works through Apply and Remove, but they differ in what
 * Remove goes back to: some set a fixed state, while the material override and the scale put back
 * a value stored earlier. Elements that point to other nodes can copy their settings from an older
 * model by finding nodes of the same name.
 */
#include "VisualCharacterElements.h"

#include "CharacterSearchUtils.h"
#include "EndOfFrameSteps.h"
#include "engine/models/model.h"

// ---------------------------------------------------------------- showing and hiding
void VisibilityToggleVisualCharacterElement::Apply() { Owner().SetActive(true); }
// Hides the node whether or not it was shown before Apply.
void VisibilityToggleVisualCharacterElement::Remove() { Owner().SetActive(false); }

void EnableToggleVisualCharacterElement::Members(MemberList& m) {
    VisualCharacterElement::Members(m);
    m("targets", targets);
}

void EnableToggleVisualCharacterElement::Apply() {
    for (const Ref<Node>& target : targets)
        if (target) target->SetActive(true);
}

void EnableToggleVisualCharacterElement::Remove() {
    for (const Ref<Node>& target : targets)
        if (target) target->SetActive(false);
}

// Replaces the targets with nodes of the same names, searched for from this element's own node.
// Targets without a twin are dropped.
void EnableToggleVisualCharacterElement::CopyValuesFrom(Node&, Component& other) {
    const auto* const older = dynamic_cast<const EnableToggleVisualCharacterElement*>(&other);
    if (!older) return;
    targets.clear();
    for (const Ref<Node>& target : older->targets)
        if (Node* const twin =
                target ? CharacterSearchUtils::FindObject(target->name, Owner()) : nullptr)
            targets.emplace_back(twin);
}

// ---------------------------------------------------------------- blend shapes
void BlendWeightVisualCharacterElement::BlendWeight::Members(MemberList& m) {
    m("blendShapeIndex", blendShapeIndex);
    // Both weights are limited to the same range, as either one can end up on the model.
    m("blendWeight", blendWeight, Between(0, 100));
    m("blendWeightRemoved", blendWeightRemoved, Between(0, 100));
}

void BlendWeightVisualCharacterElement::Members(MemberList& m) {
    VisualCharacterElement::Members(m);
    m("blendWeights", blendWeights);
}

void BlendWeightVisualCharacterElement::Apply() {
    if (auto* const part = Owner().Find<ModelPart>())
        for (const BlendWeight& entry : blendWeights)
            part->SetBlendWeight(entry.blendShapeIndex, entry.blendWeight);
}

// Doesn't bring back the weight from before Apply. An entry with 80 and 10 sets 80 when applied
// and 10 when removed.
void BlendWeightVisualCharacterElement::Remove() {
    if (auto* const part = Owner().Find<ModelPart>())
        for (const BlendWeight& entry : blendWeights)
            part->SetBlendWeight(entry.blendShapeIndex, entry.blendWeightRemoved);
}

// ---------------------------------------------------------------- materials
void SetMaterialsVisualCharacterElement::MaterialMapping::Members(MemberList& m) {
    m("renderer", renderer);
    m("material", material);
}

void SetMaterialsVisualCharacterElement::Members(MemberList& m) {
    VisualCharacterElement::Members(m);
    m("materialMappings", materialMappings);
    m("ignoredByLayeredTexture", ignoredByLayeredTexture);
}

void SetMaterialsVisualCharacterElement::Apply() {
    // A mapping without a material leaves the renderer with the one it has.
    for (const auto& [renderer, material] : materialMappings)
        if (renderer && material) renderer->UsedMaterial() = material;
}

// Has one entry for each mapping, so a material used twice is there twice, and a mapping without
// one gives an empty entry.
std::vector<SharedMaterial> SetMaterialsVisualCharacterElement::GetMaterials() const {
    std::vector<SharedMaterial> all;
    for (const MaterialMapping& mapping : materialMappings) all.push_back(mapping.material);
    return all;
}

void SetMaterialsVisualCharacterElement::SetMaterial(const SharedMaterial& oldMaterial,
                                                     SharedMaterial newMaterial) {
    // Only the mappings change here. The renderers get the new material with the next Apply.
    for (MaterialMapping& mapping : materialMappings)
        if (mapping.material == oldMaterial) mapping.material = newMaterial;
}

void SetMaterialsVisualCharacterElement::CopyValuesFrom(Node&, Component& other) {
    const auto* const older = dynamic_cast<const SetMaterialsVisualCharacterElement*>(&other);
    if (!older) return;
    materialMappings.clear();
    for (const auto& [renderer, material] : older->materialMappings) {
        // The reference is to an interface that has no node, so the node is reached through the
        // component behind it. With no renderer, the cast gives null too.
        const auto* const part = dynamic_cast<const Component*>(renderer.Get());
        Node* const twin =
            part ? CharacterSearchUtils::FindObject(part->Owner().name, Owner()) : nullptr;
        // The mapping is kept even without a twin. Apply then skips it, but GetMaterials still
        // returns its material.
        materialMappings.push_back({twin ? twin->Find<IDrawsWithMaterial>() : nullptr, material});
    }
}

void OverrideMaterialVisualCharacterElement::Members(MemberList& m) {
    VisualCharacterElement::Members(m);
    m("materialToOverride", materialToOverride);
}

void OverrideMaterialVisualCharacterElement::StoreMaterial(const IDrawsWithMaterial& renderer) {
    // UsedMaterial isn't const because its result can be assigned to. Here it's only read.
    const SharedMaterial& used = const_cast<IDrawsWithMaterial&>(renderer).UsedMaterial();
    // A stored material is kept until Remove. Otherwise, if SetMaterial had changed the override
    // in the meantime, the next Apply would store the former override as the one to restore.
    if (!materialToRestore_ && used != materialToOverride) materialToRestore_ = used;
}

void OverrideMaterialVisualCharacterElement::OnCreated() {
    // Remembers the material from the start, so Remove has something to restore even before the
    // first Apply.
    if (const auto* const renderer = Owner().Find<IDrawsWithMaterial>()) StoreMaterial(*renderer);
}

void OverrideMaterialVisualCharacterElement::Apply() {
    auto* const renderer = Owner().Find<IDrawsWithMaterial>();
    if (!renderer || renderer->UsedMaterial() == materialToOverride) return;
    // Has to come before the assignment below, which overwrites the material.
    StoreMaterial(*renderer);
    isActive_ = true;
    renderer->UsedMaterial() = materialToOverride;
}

void OverrideMaterialVisualCharacterElement::Remove() {
    // Cleared before the listeners are called, so ShouldBeIgnoredByLayeredTexture already returns
    // false for them.
    isActive_ = false;
    auto* const renderer = Owner().Find<IDrawsWithMaterial>();
    if (!renderer || !materialToRestore_) return;
    // Emptying the store lets the next Apply remember whatever material is used by then. An
    // optional that holds null still counts as stored, so having no material is restored as well.
    renderer->UsedMaterial() = *std::exchange(materialToRestore_, std::nullopt);
    for (const auto& beside : Owner().Components())
        if (auto* const dresser = dynamic_cast<IMaterialRestoredListener*>(beside.get()))
            dresser->OnMaterialRestored();
}

void OverrideMaterialVisualCharacterElement::SetMaterial(const SharedMaterial& oldMaterial,
                                                         SharedMaterial newMaterial) {
    if (materialToOverride == oldMaterial) materialToOverride = std::move(newMaterial);
}

// ---------------------------------------------------------------- sizes and places
void ScaleVisualCharacterElement::Members(MemberList& m) {
    VisualCharacterElement::Members(m);
    m("scale", scale);
}

void ScaleVisualCharacterElement::OnEnabled() {
    // Clips can change the scale after OnUpdate, so it's set again at this step. Without
    // EndOfFrameSteps above the node, OnUpdate alone has to do.
    if (auto* const steps = Owner().FindAbove<EndOfFrameSteps>(Search::All))
        scaled_ = steps->EventOf(EndOfFrameSteps::Scaled).Connect([this] { ApplyScale(); });
}

void ScaleVisualCharacterElement::ApplyScale() {
    // Starts from the stored scale and not the current one, so repeated calls don't add up: 2 with
    // a factor of 1.5 stays at 3 in each frame.
    if (isActive_ && defaultScale_) Owner().scale = *defaultScale_ * scale;
}

void ScaleVisualCharacterElement::Apply() {
    // Stored only once. A second Apply without Remove would otherwise take the enlarged size for
    // the default.
    if (!defaultScale_) defaultScale_ = Owner().scale;
    isActive_ = true;
    ApplyScale();
}

void ScaleVisualCharacterElement::Remove() {
    // Without this, the next OnUpdate would scale the node again.
    isActive_ = false;
    if (defaultScale_) Owner().scale = *defaultScale_;
}

void OffsetPositionVisualCharacterElement::Members(MemberList& m) {
    VisualCharacterElement::Members(m);
    m("offset", offset);
}

// Records the state even while offsets are disabled, but moves the node only if they are enabled.
// After Disable, an Apply with a height of 0.1 leaves the node in place, and Enable then moves it
// to 0.1.
void OffsetPositionVisualCharacterElement::ChangeApplied(bool applied, Vector3 newOffset) {
    if (!Enabled()) return;
    isApplied_ = applied;
    currentOffset_ = newOffset;
    if (isOffsetEnabled_) Owner().position = newOffset;
}

void OffsetPositionVisualCharacterElement::ChangeEnabled(bool enabled, Vector3 newOffset) {
    // The node is moved only while the element is applied, so nodes of elements that aren't part
    // of the look keep their position. currentOffset_ isn't touched, as Enable needs it.
    isOffsetEnabled_ = enabled;
    if (isApplied_) Owner().position = newOffset;
}
