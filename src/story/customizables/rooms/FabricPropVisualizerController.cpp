/*
 * Makes one fabric-covered thing choosable and puts the chosen fabric on its renderers.
 * Construction works out the ids of the prop on the same node and of the customizable above it,
 * builds the list of variations and enters them in the registry; destruction takes them out again.
 * ChangeFabric stores the wanted id and starts Change in fiber_, which looks up the fabric, waits
 * for its texture and hands the result to SetTexture. The stored id also lets the same look be
 * applied again when the prop gets a new variation.
 */
#include "FabricPropVisualizerController.h"

#include "story/customizables/fabrics/IFabricTypeDatabase.h"
#include "story/customizables/fabrics/IFabricVariationsGetter.h"
#include "story/customization/core/ICustomizablesRegistry.h"
#include "story/props/IPropVariationVisualizer.h"
#include "story/props/PropVisualizer.h"
#include "story/rendering/IBundledShaderMaterialPatcher.h"
#include "story/rendering/textures/ITextureLoader.h"

#include <cmath>
#include <numbers>

static std::string IdOfSiblingProp(const FabricPropVisualizer& visualizer) {
    const auto* const prop = visualizer.Owner().Find<PropVisualizer>();
    return prop ? prop->CustomizableId() : "";
}

// The search starts at the parent node, so neither this visualizer nor another one on the same
// node can be taken for the parent. Without a parent node or a match the id is empty, and no
// connection is registered.
static std::string FindParentCustomizableId(const FabricPropVisualizer& visualizer) {
    const Node* const parent = visualizer.Owner().Parent();
    const auto* const above =
        parent ? parent->FindAbove<ICustomizableVisualizer>(Search::All) : nullptr;
    return above ? above->CustomizableId() : "";
}

FabricPropVisualizerController::FabricPropVisualizerController(FabricPropVisualizer& visualizer,
                                                               const FabricPropServices& services)
    : visualizer_(visualizer),
      services_(services),
      propId_(IdOfSiblingProp(visualizer)),
      parentId_(FindParentCustomizableId(visualizer)),
      customizable_(CreateCustomizable()) {
    RegisterCustomizable();
    if (propId_.empty()) return;
    // Runs the current choice again when the event carries the sibling prop's id, since SetTexture
    // asks for the renderers anew each time. Before the first ChangeFabric the stored id is empty,
    // which gives the default look.
    variationInstantiated_ = services_.propVariationVisualizerEvents.VariationInstantiated.Connect(
        [this](const std::string& id, const std::string&, Node*) {
            if (id == propId_) ChangeFabric(currentVariationId_);
        });
}

FabricPropVisualizerController::~FabricPropVisualizerController() {
    // Change holds a plain pointer to this controller and may still be waiting for a texture, so
    // it has to end before the members go.
    fiber_.Terminate();
    RemoveCustomizable();
}

// ---------------------------------------------------------------- what is offered
std::vector<std::string> FabricPropVisualizerController::GetPreferred() const {
    std::vector<std::string> ids;
    for (const auto& [fabricId] : visualizer_.preferredFabricVariations) ids.push_back(fabricId);
    return ids;
}

// Preferred fabrics come first and are named by their position, so two of them become "v1" and
// "v2". The getter's variations follow under their own names, without those whose id is already
// among the preferred ones.
std::shared_ptr<FabricPropCustomizable> FabricPropVisualizerController::CreateCustomizable() const {
    auto customizable = std::make_shared<FabricPropCustomizable>();
    customizable->id = visualizer_.CustomizableId();
    customizable->name = visualizer_.Owner().name;
    auto& all = customizable->variationsList;
    const std::vector<std::string> preferred = GetPreferred();
    for (const std::string& id : preferred) {
        auto variation = std::make_shared<FabricPropVariation>(id, Format("v{0}", all.size() + 1));
        variation->label = variation->name;
        all.push_back(std::move(variation));
    }
    for (SharedVariation& fabric :
         services_.fabricVariationsGetter.GetVariations(false, visualizer_.tags))
        if (!std::ranges::count(preferred, fabric->Id())) all.push_back(std::move(fabric));
    // With a default texture, the default is the first variation after the preferred ones: with
    // two preferred it is all[2]. Without one it is all[0]. If that index is past the end, as with
    // two preferred and nothing else, defaultVariation isn't set.
    const std::size_t usual = visualizer_.defaultTexture.Texture() ? preferred.size() : 0;
    if (usual < all.size()) customizable->defaultVariation = all[usual];
    return customizable;
}

// RemoveCustomizable has to undo each step with the same ids. That is why propId_ and parentId_
// are kept from construction and not searched for again.
void FabricPropVisualizerController::RegisterCustomizable() {
    ICustomizablesRegistry& registry = services_.customizablesRegistry;
    const std::string& id = customizable_->id;
    registry.RegisterCustomizable(customizable_);
    if (!propId_.empty()) registry.Secondaries().Register(propId_, id);
    if (!parentId_.empty()) {
        // The link is entered in both directions, and listeners are told once, after both are
        // there.
        registry.Connections().Register(parentId_, id);
        registry.Connections().Register(id, parentId_);
        registry.InvokeConnectionChanged();
    }
    if (const auto preferred = GetPreferred(); !preferred.empty())
        registry.AddPreferredVariationIds(id, preferred);
}

void FabricPropVisualizerController::RemoveCustomizable() {
    ICustomizablesRegistry& registry = services_.customizablesRegistry;
    // This reference stays valid after the registry has let go of the customizable, because
    // customizable_ still owns it.
    const std::string& id = customizable_->id;
    registry.RemoveCustomizable(*customizable_);
    if (!propId_.empty()) registry.Secondaries().Remove(propId_, id);
    if (!parentId_.empty()) {
        registry.Connections().Remove(parentId_, id);
        registry.Connections().Remove(id, parentId_);
        registry.InvokeConnectionChanged();
    }
    if (const auto preferred = GetPreferred(); !preferred.empty())
        registry.RemovePreferredVariationIds(id, preferred);
}

// ---------------------------------------------------------------- what is shown
void FabricPropVisualizerController::ChangeFabric(OptionalId newVariationId) {
    // The parameter is a copy, so the event handler can pass currentVariationId_ itself and it can
    // still be moved from here.
    currentVariationId_ = std::move(newVariationId);
    fiber_.Start(Change(this, currentVariationId_));
}

// The id is taken by value and lives in the coroutine, so a later ChangeFabric can overwrite
// currentVariationId_ while this one waits.
Routine FabricPropVisualizerController::Change(const FabricPropVisualizerController* self,
                                               OptionalId variationId) {
    const FabricPropServices& s = self->services_;
    const FabricPropVisualizer& visualizer = self->visualizer_;
    // An empty id and an id that the database doesn't know end the same way, in the default look.
    const Fabric* const fabric = variationId ? s.fabricDatabase.TryGetItem(*variationId) : nullptr;
    if (!fabric) {
        // A fabric scale of 1 leaves the default tiling as it is.
        self->SetTexture(visualizer.defaultTexture.Texture(),
                         s.fabricTypeDatabase.TryFindFabricType(visualizer.defaultFabricType),
                         visualizer.defaultTiling, {1, 1});
        co_return;
    }
    EnumeratorResult<SharedTexture> texture;
    // The fabric is read again after this wait, so the database has to keep the item in place
    // until then. If the value is null afterwards, SetTexture removes the picture and doesn't fall
    // back to the default texture.
    co_yield s.textureLoader.LoadTexture(fabric->id, texture);
    self->SetTexture(texture.value, s.fabricTypeDatabase.TryFindFabricType(fabric->typeId),
                     visualizer.tiling, fabric->scale);
}

// Sets how much the cloth reflects the lights of the room. New values must also be listed in
// Cloth::Paint (engine/models/cloth.cpp), otherwise they don't reach the shader.
static void SetReflection(Material& material, const FabricType* type) {
    // No type counts as not reflective. In that case only the flag is written, and the other two
    // values stay as they were.
    const bool isReflective = type && type->reflectionEnabled;
    material.Set("reflective", float(isReflective));
    if (!isReflective) return;
    material.Set("reflectionPower", type->reflectionPower);
    material.Set("luminanceInOut", type->reflectionLuminanceCurve);
}

void FabricPropVisualizerController::SetTexture(const SharedTexture& texture,
                                                const FabricType* type,
                                                const FabricPropTiling& tiling,
                                                Vector2 textureScale) const {
    // Degrees become radians: a rotation of 90 gives pi / 2, so "turn" is about (1, 0), the sine
    // first.
    const float angle = tiling.rotation * std::numbers::pi_v<float> / 180;
    const SharedTexture shine = type ? type->lutTexture.Texture() : nullptr;
    for (IDrawsWithMaterial* const renderer : visualizer_.RenderersToApplyTo()) {
        // A renderer that already has a material goes on even without texture and type, because a
        // picture from an earlier fabric may have to be removed.
        if (!texture && !type && !renderer->UsedMaterial()) continue;  // nothing to change
        // Only a renderer that is also a component has an owner node to patch. This comes before
        // OwnMaterial, so the values below are set after the patching.
        if (auto* const component = dynamic_cast<Component*>(renderer))
            services_.shaderMaterialPatcher.PatchMaterials(&component->Owner());
        Material& material = renderer->OwnMaterial();
        // Null removes the value; merely skipping it would leave the last fabric's texture in the
        // material.
        const auto setOrRemove = [&](const char* name, const SharedTexture& value) {
            if (value)
                material.Set(name, value);
            else
                material.Remove(name);
        };
        setOrRemove("picture", texture);
        setOrRemove("shine", shine);
        // The two scales are multiplied, but the offset is taken as it is: a tiling scale of (2,
        // 3) and a texture scale of (0.5, 0.5) give (1, 1.5).
        material.Set("tiling",
                     ShaderValue{tiling.scale.x * textureScale.x, tiling.scale.y * textureScale.y,
                                 tiling.offset.x, tiling.offset.y});
        material.Set("turn", ShaderValue{std::sin(angle), std::cos(angle)});
        SetReflection(material, type);
    }
}
