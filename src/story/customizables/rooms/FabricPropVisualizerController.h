// Offers fabrics for one thing in a place, and covers it with the chosen one.
#pragma once
#include "FabricPropVisualizer.h"
#include "foundation/fibers/fiber.h"
#include "foundation/values/optional_id.h"
#include "story/customizables/fabrics/IFabricDatabase.h"

struct FabricType;
struct IBundledShaderMaterialPatcher;
struct IFabricTypeDatabase;
struct IFabricVariationsGetter;
struct IPropVariationVisualizerEvents;
struct ITextureLoader;

// Has no data of its own. It is the tag that makes the two templates below into separate types and
// gives them their names.
struct FabricProp {
    static constexpr ItemKindNames kind{"Fabrics", "FabricProps", "", ""};
};
using FabricPropVariation = ItemVariation<FabricProp>;
using FabricPropCustomizable = ItemCustomizable<FabricProp>;

// Holds references only, so a copy is cheap, but each service has to outlive every copy.
struct FabricPropServices {
    const IFabricDatabase& fabricDatabase;
    const IFabricTypeDatabase& fabricTypeDatabase;
    const IFabricVariationsGetter& fabricVariationsGetter;
    ICustomizablesRegistry& customizablesRegistry;
    ITextureLoader& textureLoader;
    IPropVariationVisualizerEvents& propVariationVisualizerEvents;
    IBundledShaderMaterialPatcher& shaderMaterialPatcher;
};

struct IFabricPropVisualizerController {
    virtual ~IFabricPropVisualizerController() = default;  // also removes the customizable
    // An empty or unknown id brings back the visualizer's default texture, type and tiling.
    virtual void ChangeFabric(OptionalId newVariationId) = 0;
};

class FabricPropVisualizerController final : public IFabricPropVisualizerController {
public:
    FabricPropVisualizerController(FabricPropVisualizer& visualizer,
                                   const FabricPropServices& services);
    ~FabricPropVisualizerController() override;
    void ChangeFabric(OptionalId newVariationId) override;

private:
    std::shared_ptr<FabricPropCustomizable> CreateCustomizable() const;
    void RegisterCustomizable();
    void RemoveCustomizable();
    std::vector<std::string> GetPreferred() const;

    // Static with an explicit pointer, which has to stay valid until the routine ends or is
    // terminated.
    static Routine Change(const FabricPropVisualizerController* self, OptionalId variationId);
    void SetTexture(const SharedTexture& texture, const FabricType* type,
                    const FabricPropTiling& tiling, Vector2 textureScale) const;

    FabricPropVisualizer& visualizer_;
    // Refers to the struct of whoever creates the controller, which therefore has to outlive it.
    const FabricPropServices& services_;
    const std::string propId_, parentId_;  // as they were on creation; may be empty
    // Built by CreateCustomizable during initialization, so visualizer_ and services_ have to be
    // declared above it.
    const std::shared_ptr<FabricPropCustomizable> customizable_;
    // The last id asked for, kept even if it isn't in the database.
    OptionalId currentVariationId_;
    Connection variationInstantiated_;
    // Runs at most the Change started by ChangeFabric; the destructor ends it first.
    Fiber fiber_;
};
