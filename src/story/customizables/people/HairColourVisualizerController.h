// Shows the chosen hair colours. In scenes, a new style also selects the colour that goes with it.
#pragma once
#include "HairColourVisualizer.h"
#include "ItemVisualizers.h"

struct IChooseCustomizationFlowEvents;

class HairColourVisualizerController final : public ItemVisualizers<HairColourVisualizer> {
public:
    HairColourVisualizerController(const ItemVisualizerServices& services,
                                   const IHairColourDatabase& database,
                                   IChooseCustomizationFlowEvents& events);

private:
    // Called only if the registry has no customizable with this id yet.
    SharedCustomizable CreateCustomizable(std::string id, const HairColourVisualizer& visualizer,
                                          const Person& person) override;
    std::string MainIdFor(const HairColourVisualizer&, const Person& person) const override;
    void Added(HairColourVisualizer& visualizer, const std::string& id,
               const Person& person) override;
    void Removed(HairColourVisualizer& visualizer, const std::string& id) override;
    void Show(HairColourVisualizer& visualizer, const OptionalId& before,
              const OptionalId& now) override;

    // Replaces an earlier connection, so there is at most one.
    void FollowStyleChanges();
    // True if at least one colour was selected. False tells the handler to stop listening.
    bool UpdateDefaults(const std::string& customizableId, const OptionalId& variationId);

    const IHairColourDatabase& database_;
    // True only while UpdateDefaults sets a colour, so that the handler ignores that change.
    bool isApplyingColour_ = false;
    Connection styleChanged_;  // only connected while a scene changes looks or asks for a choice
    // Declared after styleChanged_, so they are destroyed before it. Their handlers assign to it.
    const Connection flowStarted_, flowEnded_, chosen_;
};

// Owns the list of hair colours and the controller that shows them. The controller keeps a
// reference to the database in kind_, so kind_ must stay declared first: it is then built earlier
// and destroyed later.
class HairColourSystem {
public:
    HairColourSystem(const ItemKindServices& items, const ItemVisualizerServices& visualizers,
                     IChooseCustomizationFlowEvents& events)
        : kind_(items), visualizerController_(visualizers, kind_.database, events) {}

private:
    ItemKind<HairColour> kind_;
    const HairColourVisualizerController visualizerController_;

public:
    // Points into kind_, so it is valid only as long as this system.
    IHairColourDatabase* const database = &kind_.database;
};
