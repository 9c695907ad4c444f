// Manages customizables that are shown by components of people, such as hair colours. A
// customizable exists as long as the person has such a component. To add a kind, derive from this
// class, and override what differs.
#pragma once
#include "boot/lifecycle/ComponentLifecycleHandler.h"
#include "engine/node/node.h"
#include "story/characters/loading/ICharacterPlacementController.h"
#include "story/characters/model/CharacterCustomizationConfiguration.h"
#include "story/customizables/ItemKind.h"
#include "story/customization/core/ICustomizablesRegistry.h"
#include "story/customization/core/ICustomizationModel.h"
#include "story/locations/IStageGuest.h"

#include <algorithm>
#include <map>

struct ItemVisualizerServices {
    ICustomizablesRegistry& customizablesRegistry;
    ICustomizationModel& customizationModel;
    ICharacterPlacementController& characterPlacementController;
};

template <class Visualizer> class ItemVisualizers : ComponentLifecycleHandler<Visualizer> {
public:
    using Person = CharacterCustomizationConfiguration;

protected:
    explicit ItemVisualizers(const ItemVisualizerServices& services)
        : ComponentLifecycleHandler<Visualizer>(InitializationTiming::Creation),
          services_(services),
          variationChanged_(services.customizationModel.VariationChanged.Connect(
              [this](const std::string& id, const OptionalId& before, const OptionalId& now) {
                  for (Visualizer* const visualizer : VisualizersOf(id))
                      Change(*visualizer, before, now);
              })),
          placed_(services.characterPlacementController.InitializeCharacterInstance.Connect(
              [this](Node& character) {
                  for (auto* const one : character.FindAllBelow<Visualizer>(Search::All))
                      InitializeComponent(*one);
              })),
          removed_(services.characterPlacementController.CharacterWillBeRemoved.Connect(
              [this](const std::string&, Node& character) {
                  for (auto* const one : character.FindAllBelow<Visualizer>(Search::All))
                      Remove(*one);
              })) {}

    // ---------------------------------------------------------------- to override
    // The id of the customizable: "WrennaHairColor".
    virtual std::string IdFor(const Visualizer& visualizer, const Person& person) const {
        return person.characterGuid + visualizer.category;
    }
    virtual SharedCustomizable CreateCustomizable(std::string id, const Visualizer& visualizer,
                                                  const Person& person) = 0;
    // The customizable in whose second row this one is offered: "WrennaHair". Empty: this one is
    // offered by itself.
    virtual std::string MainIdFor(const Visualizer&, const Person&) const { return {}; }
    // Called if there already is a customizable with this id, of whatever kind.
    virtual void JoinExistingCustomizable(const SharedCustomizable&, const Visualizer&) {}
    // Called for each component, before the stored choice is shown. The id is the customizable's.
    virtual void Added(Visualizer&, const std::string&, const Person&) {}
    virtual void Removed(Visualizer&, const std::string&) {}
    virtual void OnAllRemoved() {}  // nobody has such a component any more
    // If the component has just been added, before is empty.
    virtual void Show(Visualizer& visualizer, const OptionalId& before, const OptionalId& now) = 0;
    // For people in the small scene of a view. They are dressed once, and not updated.
    virtual void ShowOnGuest(Visualizer& visualizer, const OptionalId& worn) {
        Show(visualizer, std::nullopt, worn);
    }

    // ---------------------------------------------------------------- for derived classes
    // Call this in CreateCustomizable. It creates a customizable without variations.
    template <class Item>
    static std::shared_ptr<ItemCustomizable<Item>> NewCustomizable(std::string id,
                                                                   const Visualizer& visualizer,
                                                                   const Person& person) {
        auto made = std::make_shared<ItemCustomizable<Item>>();
        made->id = std::move(id);
        made->name = person.characterName + " " + visualizer.category;
        made->category = visualizer.category;
        return made;
    }
    // In the order in which they were added.
    std::vector<Visualizer*> VisualizersOf(const std::string& customizableId) const {
        std::vector<Visualizer*> all;
        if (const auto found = customizables_.find(customizableId); found != customizables_.end())
            for (const Ref<Visualizer>& one : found->second.visualizers)
                if (one) all.push_back(one.Get());
        return all;
    }
    // Call this after loading something. False if the visualizer is gone, or shows something else
    // now.
    bool IsStillWanted(const Ref<Visualizer>& visualizer, const OptionalId& variationId) const {
        if (!visualizer) return false;
        if (StageOf(visualizer->Owner())) return true;
        const auto found = shown_.find(visualizer->Number());
        return found != shown_.end() && found->second.variationId == variationId;
    }
    void Change(Visualizer& visualizer, const OptionalId& before, const OptionalId& now) {
        const auto found = shown_.find(visualizer.Number());
        if (found == shown_.end()) return;
        found->second.variationId = now;
        Show(visualizer, before, now);
    }

    const ItemVisualizerServices services_;

private:
    struct Shown {
        Ref<Visualizer> visualizer;
        std::string customizableId;
        OptionalId variationId;
    };
    struct Customizable {
        SharedCustomizable itself;
        std::string mainId;
        std::vector<Ref<Visualizer>> visualizers;
    };

    void InitializeComponent(Visualizer& visualizer) override {
        if (const auto known = shown_.find(visualizer.Number()); known != shown_.end())
            return JoinRegisteredCustomizable(known->second.customizableId, visualizer);
        const auto* const person = visualizer.Owner().template FindAbove<Person>(Search::All);
        if (!person) return;
        const std::string id = IdFor(visualizer, *person);
        if (StageOf(person->Owner())) {
            if (const auto worn = services_.customizationModel.TryGetVariation(id))
                ShowOnGuest(visualizer, *worn);
            return;
        }
        Customizable& customizable = customizables_[id];
        SetCustomizable(customizable, id, visualizer, *person);
        customizable.visualizers.emplace_back(visualizer);
        shown_[visualizer.Number()] = {visualizer, id, {}};
        Added(visualizer, id, *person);
        if (const auto stored = services_.customizationModel.TryGetVariation(id))
            Change(visualizer, std::nullopt, *stored);
    }

    void SetCustomizable(Customizable& customizable, const std::string& id,
                         const Visualizer& visualizer, const Person& person) {
        ICustomizablesRegistry& registry = services_.customizablesRegistry;
        if (SharedCustomizable there = registry.TryGetCustomizableFromId(id)) {
            JoinExistingCustomizable(there, visualizer);
            customizable.itself = std::move(there);
            return;
        }
        customizable.itself = CreateCustomizable(id, visualizer, person);
        registry.RegisterCustomizable(customizable.itself);
        customizable.mainId = MainIdFor(visualizer, person);
        if (!customizable.mainId.empty()) registry.Secondaries().Register(customizable.mainId, id);
    }

    // People register their own customizables when they are enabled: after their components were
    // created, but before they are in place.
    void JoinRegisteredCustomizable(const std::string& id, const Visualizer& visualizer) {
        SharedCustomizable there = services_.customizablesRegistry.TryGetCustomizableFromId(id);
        SharedCustomizable& known = customizables_[id].itself;
        if (!there || there == known) return;
        JoinExistingCustomizable(there, visualizer);
        known = std::move(there);
    }

    // If a person is destroyed, components that were never active aren't notified, so they are also
    // removed here.
    void TeardownComponent(Visualizer& visualizer) override {
        std::vector<Visualizer*> gone{&visualizer};
        for (const auto& [number, shown] : shown_)
            if (!shown.visualizer && shown.visualizer.GetEvenIfDestroyed())
                gone.push_back(shown.visualizer.GetEvenIfDestroyed());
        for (Visualizer* const one : gone) Remove(*one);
    }

    // Does nothing if the visualizer has already been removed.
    void Remove(Visualizer& visualizer) {
        const auto found = shown_.find(visualizer.Number());
        if (found == shown_.end()) return;
        const std::string id = found->second.customizableId;
        shown_.erase(found);
        const auto customizable = customizables_.find(id);
        // Doesn't use Get(), which is null for all visualizers that are being destroyed. This call
        // must only remove one of them.
        std::erase_if(customizable->second.visualizers, [&](const Ref<Visualizer>& one) {
            return one.GetEvenIfDestroyed() == &visualizer;
        });
        Removed(visualizer, id);
        if (customizable->second.visualizers.empty()) {
            ICustomizablesRegistry& registry = services_.customizablesRegistry;
            registry.RemoveCustomizable(*customizable->second.itself);
            if (const std::string& mainId = customizable->second.mainId; !mainId.empty())
                registry.Secondaries().Remove(mainId, id);
            customizables_.erase(customizable);
        }
        if (shown_.empty()) OnAllRemoved();
    }

    std::map<std::uint64_t, Shown> shown_;  // by the visualizer's number, which is never reused
    std::map<std::string, Customizable> customizables_;
    const Connection variationChanged_, placed_, removed_;
};
