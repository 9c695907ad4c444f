/*
 * Connects the customization model with the controllers. A new visualizer gets a controller and at
 * once the variation that the model holds for its id; after that, VariationChanged passes each new
 * choice to the controller with the same id.
 */
#include "FabricPropVisualizerHandler.h"

#include "story/customization/core/ICustomizationModel.h"

FabricPropVisualizerHandler::FabricPropVisualizerHandler(ICustomizationModel& customizationModel,
                                                         const FabricPropServices& services)
    : ComponentLifecycleHandler(InitializationTiming::Creation),
      customizationModel_(customizationModel),
      services_(services),
      variationChanged_(customizationModel.VariationChanged.Connect(
          [this](const std::string& id, const OptionalId&, const OptionalId& now) {
              // The model reports changes for other customizables too, so an id without a
              // controller is ignored.
              if (const auto found = controllers_.find(id); found != controllers_.end())
                  found->second->ChangeFabric(now);
          })) {}

void FabricPropVisualizerHandler::InitializeComponent(FabricPropVisualizer& visualizer) {
    const std::string& id = visualizer.CustomizableId();
    // For a new id this adds a null pointer, so a pointer that is set means that the id is taken.
    auto& controller = controllers_[id];
    if (controller) return;
    controller = std::make_unique<FabricPropVisualizerController>(visualizer, services_);
    // The model may have no entry for the id, or an entry that is empty. Both become an empty id
    // here, and so the default look.
    controller->ChangeFabric(customizationModel_.TryGetVariation(id).value_or(std::nullopt));
}

void FabricPropVisualizerHandler::TeardownComponent(FabricPropVisualizer& visualizer) {
    controllers_.erase(visualizer.CustomizableId());
}
