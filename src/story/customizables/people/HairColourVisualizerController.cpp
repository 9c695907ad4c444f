/*
 * Offers hair colours for each person and puts the chosen one on the hair. The base class calls
 * Added, Show and Removed as components come and go. While a flow opened by the story runs, the
 * controller also listens for new styles and selects the colour that goes with them. That stops
 * when the flow ends, when a choice is made, or at a change that applies no colour.
 */
#include "HairColourVisualizerController.h"

#include "story/customization/choosing/IChooseCustomizationFlowEvents.h"

HairColourVisualizerController::HairColourVisualizerController(
    const ItemVisualizerServices& services, const IHairColourDatabase& database,
    IChooseCustomizationFlowEvents& events)
    : ItemVisualizers(services),
      database_(database),
      flowStarted_(events.FlowStarted.Connect([this](const SharedCustomizable&, OpenedBy openedBy) {
          // Flows opened in other ways don't start this, so a new style leaves the chosen colour
          // as it is there.
          if (openedBy == OpenedBy::Story) FollowStyleChanges();
      })),
      flowEnded_(events.FlowEnded.Connect(
          [this](const SharedCustomizable&, OpenedBy) { styleChanged_ = {}; })),
      chosen_(events.CustomizationChosen.Connect(
          [this](const ChosenCustomization&) { styleChanged_ = {}; })) {}

// ---------------------------------------------------------------- what can be chosen
// The default is the style's own colour, if it has one, and otherwise the first in the list.
SharedCustomizable HairColourVisualizerController::CreateCustomizable(
    std::string id, const HairColourVisualizer& visualizer, const Person& person) {
    auto made = NewCustomizable<HairColour>(std::move(id), visualizer, person);
    AddVariations(made->variationsList, database_, [](const auto&) { return true; });
    // With defaultHairColorId "hair-copper", that variation becomes the default. If the id is
    // empty or isn't offered, the first variation does, and with an empty list there is no
    // default. This runs only when the customizable is created, so later hairstyles that join it
    // don't change its default.
    made->defaultVariation = made->GetVariation(visualizer.defaultHairColorId);
    if (!made->defaultVariation && !made->variationsList.empty())
        made->defaultVariation = made->variationsList.front();
    return made;
}

std::string HairColourVisualizerController::MainIdFor(const HairColourVisualizer&,
                                                      const Person& person) const {
    return person.characterGuid + "Hair";
}

void HairColourVisualizerController::Added(HairColourVisualizer& visualizer, const std::string& id,
                                           const Person& person) {
    // Remembers which of the person's styles this hair came with. UpdateDefaults later compares
    // that id with the newly chosen style. The first style that has the element counts.
    if (const std::string element = visualizer.HairElementId(); !element.empty())
        for (const CharacterCustomization& style : person.customizations)
            if (style.HasElement(element)) {
                visualizer.hairVariationId = style.id;
                break;
            }
    if (const std::string& own = visualizer.defaultHairColorId; !own.empty())
        services_.customizablesRegistry.AddPreferredVariationIds(id, {own});
}

void HairColourVisualizerController::Removed(HairColourVisualizer& visualizer,
                                             const std::string& id) {
    // Takes back what Added registered, so defaultHairColorId must not change in between.
    if (const std::string& own = visualizer.defaultHairColorId; !own.empty())
        services_.customizablesRegistry.RemovePreferredVariationIds(id, {own});
}

// ---------------------------------------------------------------- what is shown
void HairColourVisualizerController::Show(HairColourVisualizer& visualizer, const OptionalId&,
                                          const OptionalId& now) {
    // Without a choice, SetHairColor gets null and the model's own colours return.
    visualizer.SetHairColor(now ? database_.TryGetItem(*now) : nullptr);
}

// Applies the colours of new styles, until something without such a colour is chosen.
void HairColourVisualizerController::FollowStyleChanges() {
    styleChanged_ = services_.customizationModel.VariationChanged.Connect(
        [this](const std::string& id, const OptionalId&, const OptionalId& now) {
            if (!isApplyingColour_ && !UpdateDefaults(id, now)) styleChanged_ = {};
        });
}

bool HairColourVisualizerController::UpdateDefaults(const std::string& customizableId,
                                                    const OptionalId& variationId) {
    const auto* const registered =
        services_.customizablesRegistry.Secondaries().TryGet(customizableId);
    // Nothing is offered in the second row of this customizable, so it has no colour to update.
    if (!registered) return false;
    bool hasApplied = false;
    // Loops over a copy, because SetVariation notifies others and the registered list could change
    // meanwhile.
    for (const std::string& secondary : std::vector(*registered))
        for (const HairColourVisualizer* const visualizer : VisualizersOf(secondary)) {
            const std::string& own = visualizer->defaultHairColorId;
            // Skips hair of other styles, for example the old one if it is still there. The new
            // style's hair must already have been added, or its colour isn't found. If the style
            // was cleared, variationId is empty and matches nothing.
            if (own.empty() || visualizer->hairVariationId != variationId) continue;
            // SetVariation changes a variation too. Without this flag, the handler in
            // FollowStyleChanges would take the new colour for a new style, find no colour for it,
            // and stop listening.
            isApplyingColour_ = true;
            services_.customizationModel.SetVariation(secondary, own);
            isApplyingColour_ = false;
            hasApplied = true;
        }
    return hasApplied;
}
