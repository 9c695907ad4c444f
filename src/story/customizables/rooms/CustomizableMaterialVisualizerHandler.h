// Offers paints for parts of places, and applies the chosen ones.
#pragma once
#include "CustomizableMaterialVisualizer.h"
#include "boot/lifecycle/ComponentLifecycleHandler.h"
#include "foundation/fibers/fiber.h"
#include "foundation/values/optional_id.h"

#include <map>

struct ICustomizablesRegistry;
struct ICustomizationModel;
struct ITextureDatabaseIdProvider;
struct ITextureLoader;

// The base is private, so users of the handler can query and refresh it but can't call the
// lifecycle functions.
class CustomizableMaterialVisualizerHandler
    : ComponentLifecycleHandler<CustomizableMaterialVisualizer> {
public:
    CustomizableMaterialVisualizerHandler(
        ITextureLoader& textureLoader, const ITextureDatabaseIdProvider& textureDatabaseIdProvider,
        ICustomizationModel& customizationModel, ICustomizablesRegistry& customizablesRegistry);

    // The pointers aren't owned and are good only while their visualizers exist, so don't store
    // them.
    std::vector<CustomizableMaterialVisualizer*> GetVisualizers(const std::string& id) const;
    // 0 if there is no such variation.
    std::size_t GetTextureIndexFromCustomizableId(const std::string& customizableId,
                                                  const std::string& variationId) const;
    // Applies the current choices again, which is needed after stored textures or default
    // materials were replaced, as that doesn't repaint.
    void RefreshAll();

private:
    using Visualizer = CustomizableMaterialVisualizer;
    void InitializeComponent(Visualizer& visualizer) override;
    void TeardownComponent(Visualizer& visualizer) override;
    void RegisterMaterialCustomizable(const Visualizer& visualizer);
    void Show(Visualizer& visualizer, const OptionalId& variationId);
    void StartTextureLoad(Visualizer& visualizer, const std::string& variationId);
    // Static, with the handler passed as a pointer, so that what the suspended routine holds on to
    // is plain to see.
    static Routine LoadTexture(const CustomizableMaterialVisualizerHandler* self,
                               Ref<Visualizer> visualizer, std::string variationId);

    ITextureLoader& textureLoader_;
    const ITextureDatabaseIdProvider& textureDatabaseIdProvider_;
    ICustomizationModel& customizationModel_;
    ICustomizablesRegistry& customizablesRegistry_;
    // By customizable id, not owned. An id keeps its entry, with an empty list, after its last
    // visualizer is gone.
    std::map<std::string, std::vector<Visualizer*>> visualizers_;
    // Its callback captures this, so the handler must stay at the same address.
    Connection variationChanged_;
    // The last member, so it is destroyed first, while the members that the loads reach through
    // self still exist.
    std::map<const Visualizer*, Fiber> loaders_;
};
