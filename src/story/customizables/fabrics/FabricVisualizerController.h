/*
 * Connects the cloth on people to fabric customizables by filling in the hooks of ItemVisualizers.
 * The base class finds the components, creates or joins a customizable for their id, and calls
 * Show when a stored choice is applied or a choice changes. Load is a routine for the fibers in
 * loadingFibers_, which are terminated once the last visualizer is removed.
 */
#pragma once
#include "FabricVisualizer.h"
#include "IFabricDatabase.h"
#include "foundation/fibers/fiber_runner.h"
#include "story/customizables/people/ItemVisualizers.h"

struct IFabricTypeDatabase;
struct IFabricVariationsGetter;
struct ITextureLoader;

struct IFabricVisualizerRegistry {
    virtual ~IFabricVisualizerRegistry() = default;
    // Finds the clothes that belong to a look, or null. Takes ids such as "WrennaTorso_material"
    // and "wrenna-smock".
    virtual FabricVisualizer* TryGetVisualizerFromCustomizableId(
        const std::string& customizableId, const std::string& variationId) const = 0;
};

// Holds references, so a copy of this struct shares the databases and the loader. They must
// outlive the controller.
struct FabricServices {
    const IFabricDatabase& fabricDatabase;
    const IFabricTypeDatabase& fabricTypeDatabase;
    const IFabricVariationsGetter& fabricVariationsGetter;
    ITextureLoader& textureLoader;
};

// Offers fabrics in the second row while the player chooses clothes.
class FabricVisualizerController final : public ItemVisualizers<FabricVisualizer>,
                                         public IFabricVisualizerRegistry {
public:
    static constexpr const char* suffix = "_material";

    FabricVisualizerController(const ItemVisualizerServices& services,
                               const FabricServices& fabrics)
        : ItemVisualizers(services), fabrics_(fabrics) {}

    FabricVisualizer* TryGetVisualizerFromCustomizableId(
        const std::string& customizableId, const std::string& variationId) const override;

private:
    std::string IdFor(const FabricVisualizer& visualizer, const Person& person) const override;
    std::string MainIdFor(const FabricVisualizer& visualizer, const Person& person) const override;
    SharedCustomizable CreateCustomizable(std::string id, const FabricVisualizer& visualizer,
                                          const Person& person) override;
    void Added(FabricVisualizer& visualizer, const std::string& id, const Person& person) override;
    // Runs when the visualizer is already off the base's lists, but before an unused customizable
    // leaves the registry.
    void Removed(FabricVisualizer& visualizer, const std::string& id) override;
    void OnAllRemoved() override { loadingFibers_.Terminate(); }
    void Show(FabricVisualizer& visualizer, const OptionalId& before,
              const OptionalId& now) override;
    // Takes a Ref and its own copy of the id: the pair that IsStillWanted compares after a wait.
    static Routine Load(const FabricVisualizerController* self, Ref<FabricVisualizer> visualizer,
                        OptionalId fabricId);

    const FabricServices fabrics_;
    // Declared after fabrics_, so it is destroyed first, while the services that self leads to
    // still exist.
    FiberRunner loadingFibers_;
};
