/*
 * Keeps the fabric controllers by customizable id and feeds them from the customization model.
 */
#pragma once
#include "FabricPropVisualizerController.h"
#include "boot/lifecycle/ComponentLifecycleHandler.h"

#include <map>

struct ICustomizationModel;

// Creates one controller for each id, for the first visualizer that has it.
class FabricPropVisualizerHandler final : ComponentLifecycleHandler<FabricPropVisualizer> {
public:
    FabricPropVisualizerHandler(ICustomizationModel& customizationModel,
                                const FabricPropServices& services);

private:
    void InitializeComponent(FabricPropVisualizer& visualizer) override;
    void TeardownComponent(FabricPropVisualizer& visualizer) override;

    ICustomizationModel& customizationModel_;
    // A copy, because the controllers keep a reference to it. It is declared before them so that
    // it is destroyed after them.
    const FabricPropServices services_;
    std::map<std::string, std::unique_ptr<IFabricPropVisualizerController>> controllers_;
    // Declared last, so it goes first and no change can reach a map that is already destroyed.
    Connection variationChanged_;
};
