/*
 * Keeps furniture and static props in line with the customization model. For furniture,
 * InitializeComponent registers the component's prop and gives it a visualizer with the stored
 * choice; later choices arrive through VariationChanged and go to all places with that id.
 * PropVisualizerHandler forwards the component lifecycle and runs one fiber that steps all
 * furniture. Static props need no steps: their controller only enables or disables what is drawn.
 * A component must keep its id between setup and teardown, because both use it to find the entry.
 */
#include "PropVisualizerController.h"

#include "engine/draw/cameras/visible.h"
#include "story/customization/core/ICustomizablesRegistry.h"
#include "story/customization/core/ICustomizationModel.h"

#include <algorithm>

PropVisualizerController::PropVisualizerController(
    ICustomizationModel& customizationModel, ICustomizablesRegistry& registry,
    RuntimePropVariationInstantiator& instantiator,
    ISceneObjectAnimationPlayerFactory& playerFactory, IPropVariationVisualizerEvents& events)
    : customizationModel_(customizationModel),
      registry_(registry),
      instantiator_(instantiator),
      playerFactory_(playerFactory),
      events_(events),
      variationChanged_(customizationModel.VariationChanged.Connect(
          [this](const std::string& id, const OptionalId&, const OptionalId& now) {
              CustomizationModelOnVariationChanged(id, now);
          })) {}

// Without an id, returns the default variation, for example after the player has cancelled a first
// choice.
static SharedVariation VariationOf(const Prop& prop, const OptionalId& id) {
    return id ? prop.GetVariation(*id) : prop.DefaultVariation();
}

// ---------------------------------------------------------------- components
void PropVisualizerController::InitializeComponent(PropVisualizer& component) {
    const std::string& id = component.CustomizableId();
    // A component without an id is never registered, which is why teardown skips it too.
    if (id.empty()) return;
    const std::shared_ptr<const Prop> prop = component.Prop();
    registry_.RegisterCustomizable(prop);
    // An id that the model has nothing for and one whose choice is empty both end up as nullopt,
    // and so as the default variation.
    SharedVariation chosen =
        VariationOf(*prop, customizationModel_.TryGetVariation(id).value_or(std::nullopt));
    auto visualizer = std::make_unique<PropVariationVisualizer>(
        id, component.Pivot(), instantiator_, playerFactory_.CreatePlayer(), events_);
    visualizer->Initialize(std::move(chosen), *prop);
    PlacedProps& placed = visualizers_[id];
    // The first prop stays in use for this id even after its own component is gone, as long as
    // another place remains.
    if (!placed.prop) placed.prop = prop;
    placed.places.push_back({&component, std::move(visualizer)});
}

void PropVisualizerController::TeardownComponent(PropVisualizer& component) {
    const std::string& id = component.CustomizableId();
    if (id.empty()) return;
    registry_.RemoveCustomizable(*component.Prop());
    const auto found = visualizers_.find(id);
    if (found == visualizers_.end()) return;
    auto& places = found->second.places;
    const auto place = std::ranges::find(places, &component, &PropInstance::component);
    if (place == places.end()) return;
    // Removes the nodes from the place, so it must come before the visualizer is freed.
    place->visualizer->Destroy();
    places.erase(place);
    // Keeps the rule that places is never empty. The reference to places is invalid after this.
    if (places.empty()) visualizers_.erase(found);
}

bool PropVisualizerController::ContainsVisualizer(const PropVisualizer& component) const {
    const auto found = visualizers_.find(component.CustomizableId());
    return found != visualizers_.end() &&
           std::ranges::count(found->second.places, &component, &PropInstance::component) > 0;
}

// ---------------------------------------------------------------- all furniture
void PropVisualizerController::CustomizationModelOnVariationChanged(
    const std::string& propId, const OptionalId& newVariationId) {
    const auto found = visualizers_.find(propId);
    if (found == visualizers_.end()) return;
    // Looked up once and shared, so the same furniture in two places gets the same variation
    // object.
    const SharedVariation variation = VariationOf(*found->second.prop, newVariationId);
    for (IPropVariationVisualizer* const visualizer : IterateVariationVisualizers(propId))
        visualizer->ChangeVariation(variation);
}

void PropVisualizerController::Step() {
    // Walks the live lists, so nothing that runs inside a step may add or remove a place of the
    // furniture being stepped.
    for (const auto& [id, placed] : visualizers_)
        for (const PropInstance& one : placed.places) one.visualizer->Step();
}

bool PropVisualizerController::AnyAnimating() const {
    return std::ranges::any_of(visualizers_, [](const auto& props) {
        return std::ranges::any_of(props.second.places, [](const PropInstance& one) {
            return one.visualizer->IsAnimating();
        });
    });
}

void PropVisualizerController::PlayBuildAnimation(const std::string& propId) {
    for (IPropVariationVisualizer* const visualizer : IterateVariationVisualizers(propId))
        visualizer->StartBuildAnimation();
}

std::vector<IPropVariationVisualizer*> PropVisualizerController::IterateVariationVisualizers(
    const std::string& propId) {
    // The pointers are copied out, so the caller's loop doesn't depend on the list of places. They
    // are valid until their component is torn down.
    std::vector<IPropVariationVisualizer*> all;
    if (const auto found = visualizers_.find(propId); found != visualizers_.end())
        for (const PropInstance& one : found->second.places) all.push_back(one.visualizer.get());
    return all;
}

// ---------------------------------------------------------------- stepping
void PropVisualizerHandler::InitializeComponent(PropVisualizer& component) {
    controller_.InitializeComponent(component);
    // Components without an id are counted too, so that setup and teardown stay balanced. The
    // first one starts the fiber.
    if (counter_++ == 0) fiber_.Start(Loop());
}

void PropVisualizerHandler::TeardownComponent(PropVisualizer& component) {
    controller_.TeardownComponent(component);
    if (--counter_ == 0) fiber_.Terminate();
}

Routine PropVisualizerHandler::Loop() {
    for (;; co_yield NextStep) controller_.Step();
}

// ---------------------------------------------------------------- static props
StaticPropVisualizerController::StaticPropVisualizerController(
    ICustomizationModel& customizationModel, ICustomizablesRegistry& registry)
    : ComponentLifecycleHandler(InitializationTiming::Creation),
      customizationModel_(customizationModel),
      registry_(registry),
      variationChanged_(customizationModel.VariationChanged.Connect(
          [this](const std::string& id, const OptionalId&, const OptionalId&) {
              // The new id is ignored and read from the model again, so the model must already
              // hold it when it raises the event.
              if (const auto found = visualizers_.find(id); found != visualizers_.end())
                  UpdateVisualizer(*found->second);
          })) {}

void StaticPropVisualizerController::InitializeComponent(StaticPropVisualizer& visualizer) {
    visualizer.RegisterCustomizables(registry_);
    // If two components have the same id, the later one takes the entry.
    visualizers_[visualizer.Id()] = &visualizer;
    UpdateVisualizer(visualizer);
}

void StaticPropVisualizerController::TeardownComponent(StaticPropVisualizer& visualizer) {
    const auto found = visualizers_.find(visualizer.Id());
    // An earlier component whose entry was taken over must not remove the later one's.
    if (found == visualizers_.end() || found->second != &visualizer) return;
    registry_.RemoveCustomizable(*visualizer.StaticProp());
    visualizers_.erase(found);
}

void StaticPropVisualizerController::UpdateVisualizer(StaticPropVisualizer& visualizer) {
    const OptionalId stored =
        customizationModel_.TryGetVariation(visualizer.Id()).value_or(std::nullopt);
    // Without a stored choice the comparison is false, so the object is hidden.
    const bool isShown = stored == visualizer.StaticProp()->OnVariation()->Id();
    // The nodes stay active; only their visible components are switched.
    if (const Node* const object = visualizer.StaticMeshObject())
        for (IVisible* const one : object->FindAllBelow<IVisible>(Search::All))
            if (auto* const component = dynamic_cast<Component*>(one))
                component->SetEnabled(isShown);
}
