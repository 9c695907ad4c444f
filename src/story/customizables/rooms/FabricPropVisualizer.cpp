/*
 * Offers the preferred fabrics of a prop as variations and finds the renderers that a fabric is
 * applied to. Registering needs just the fabric ids; the database only adds names.
 */
#include "FabricPropVisualizer.h"

#include "CustomizableMaterial.h"
#include "engine/draw/picture.h"
#include "engine/models/model.h"
#include "engine/node/templates.h"
#include "story/customizables/fabrics/IFabricDatabase.h"
#include "story/customization/core/ICustomizablesRegistry.h"

void FabricPropTiling::Members(MemberList& m) {
    m("offset", offset);
    m("scale", scale);
    m("rotation", rotation);
}

void PreferredFabricVariation::Members(MemberList& m) { m("fabricId", fabricId); }

void FabricPropVisualizer::Members(MemberList& m) {
    m("customizableId", customizableId_);
    m("customizableType", customizableType_);
    m("defaultTiling", defaultTiling);
    m("tiling", tiling);
    m("preferredFabricVariations", preferredFabricVariations);
    m("renderersToApplyTo", renderersToApplyTo_);
    m("defaultTexture", defaultTexture.picture);
    m("defaultFabricType", defaultFabricType);
    m("tags", tags);
}

void FabricPropVisualizer::RegisterCustomizables(ICustomizablesRegistry& registry) {
    const auto* const fabrics =
        Templates::Current().FindData<FabricDatabase>(Fabric::kind.databasePath);
    auto customizable = std::make_shared<FabricCustomizable>();
    customizable->id = customizableId_;
    customizable->name = Owner().name;
    auto& variations = customizable->variationsList;
    for (const auto& [fabricId] : preferredFabricVariations) {
        // A missing database or an unknown fabric isn't an error: the variation is still offered
        // under its id. Its name is then its position, as the size is read before the entry is
        // added: if the first and third are unknown, they become "v0" and "v2".
        const Fabric* const fabric = fabrics ? fabrics->TryGetItem(fabricId) : nullptr;
        variations.push_back(std::make_shared<MaterialVariation>(
            fabricId, fabric ? fabric->name : Format("v{0}", variations.size())));
    }
    registry.RegisterCustomizable(std::move(customizable));
}

std::vector<IDrawsWithMaterial*> FabricPropVisualizer::RenderersToApplyTo() const {
    std::vector<IDrawsWithMaterial*> renderers;
    for (const auto& renderer : renderersToApplyTo_)
        if (renderer) renderers.push_back(renderer.Get());
    // Tests the list as it was set up, not the result, so a list of nothing but null renderers
    // gives no renderers instead of all models.
    if (renderersToApplyTo_.empty())
        for (Model* const model : Owner().FindAllBelow<Model>(Search::All))
            if (model->Owner().FindAbove<FabricPropVisualizer>(Search::All) == this)
                renderers.push_back(model);
    return renderers;
}
