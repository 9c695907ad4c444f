/*
 * Connects furniture nodes with the customization model. PropVisualizerHandler receives components
 * as they're created and torn down, passes them to PropVisualizerController and steps it; the
 * controller owns a visualizer for each place, grouped by furniture id.
 * StaticPropVisualizerController does the whole job for static props, without a visualizer or a
 * fiber.
 */
#pragma once
#include "IPropVisualizerController.h"
#include "PropVariationVisualizer.h"
#include "PropVisualizer.h"
#include "boot/lifecycle/ComponentLifecycleHandler.h"
#include "foundation/flows/running_work.h"
#include "foundation/values/optional_id.h"

struct ICustomizationModel;

// Makes all furniture show what is chosen for it.
class PropVisualizerController final : public IPropVisualizerController {
public:
    PropVisualizerController(ICustomizationModel& customizationModel,
                             ICustomizablesRegistry& registry,
                             RuntimePropVariationInstantiator& instantiator,
                             ISceneObjectAnimationPlayerFactory& playerFactory,
                             IPropVariationVisualizerEvents& events);

    void InitializeComponent(PropVisualizer& component) override;
    void TeardownComponent(PropVisualizer& component) override;
    void Step() override;
    bool AnyAnimating() const override;
    void PlayBuildAnimation(const std::string& propId) override;
    // Returns an empty list for an id that has no furniture.
    std::vector<IPropVariationVisualizer*> IterateVariationVisualizers(
        const std::string& propId) override;
    bool ContainsVisualizer(const PropVisualizer& component) const;

    struct PropInstance {
        // Identifies the place and must stay valid until TeardownComponent has removed the entry.
        const PropVisualizer* component;
        std::unique_ptr<IPropVariationVisualizer> visualizer;
    };
    struct PlacedProps {
        // The first component's prop. When the choice changes, all places show this prop's
        // variation.
        std::shared_ptr<const Prop> prop;
        std::vector<PropInstance> places;  // never empty
    };
    const std::map<std::string, PlacedProps>& All() const { return visualizers_; }  // by id

private:
    void CustomizationModelOnVariationChanged(const std::string& propId,
                                              const OptionalId& newVariationId);

    ICustomizationModel& customizationModel_;
    ICustomizablesRegistry& registry_;
    RuntimePropVariationInstantiator& instantiator_;
    ISceneObjectAnimationPlayerFactory& playerFactory_;
    IPropVariationVisualizerEvents& events_;
    std::map<std::string, PlacedProps> visualizers_;
    // Declared after visualizers_ and so destroyed before it, because its callback searches that
    // map.
    Connection variationChanged_;
    // Reports furniture as running work as long as a visualizer is changing or animating.
    const std::shared_ptr<void> work_ =
        RunningWork::Add("furniture", [this] { return AnyAnimating(); });
};

// One fiber steps all furniture, as long as there is any.
class PropVisualizerHandler final : ComponentLifecycleHandler<PropVisualizer> {
public:
    explicit PropVisualizerHandler(IPropVisualizerController& controller)
        : ComponentLifecycleHandler(InitializationTiming::Creation), controller_(controller) {}

private:
    void InitializeComponent(PropVisualizer& component) override;
    void TeardownComponent(PropVisualizer& component) override;
    Routine Loop();

    IPropVisualizerController& controller_;
    // The number of components between setup and teardown; the fiber is started when it goes from
    // 0 to 1 and ended when it goes from 1 to 0.
    int counter_ = 0;
    Fiber fiber_;
};

// Shows a static prop only while its on variation is the stored choice, and updates it when that
// choice changes.
class StaticPropVisualizerController final : ComponentLifecycleHandler<StaticPropVisualizer> {
public:
    StaticPropVisualizerController(ICustomizationModel& customizationModel,
                                   ICustomizablesRegistry& registry);

private:
    void InitializeComponent(StaticPropVisualizer& visualizer) override;
    void TeardownComponent(StaticPropVisualizer& visualizer) override;
    void UpdateVisualizer(StaticPropVisualizer& visualizer);

    ICustomizationModel& customizationModel_;
    ICustomizablesRegistry& registry_;
    // Not owned, and just one component per id, unlike the furniture, which can stand in several
    // places.
    std::map<std::string, StaticPropVisualizer*> visualizers_;
    Connection variationChanged_;
};
