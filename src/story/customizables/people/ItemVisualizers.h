// The life of what can be chosen for a person and is shown by components of hers, such as the
// colour of her hair: it is there from the first of them until the last one goes. Each kind derives
// from this and says what differs.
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
          s_(services),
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

    // ---------------------------------------------------------------- what differs
    // Its id is "WrennaHairColor".
    virtual std::string IdFor(const Visualizer& visualizer, const Person& person) const {
        return person.characterGuid + visualizer.category;
    }
    virtual SharedCustomizable Make(std::string id, const Visualizer& visualizer,
                                    const Person& person) = 0;
    // In whose second row it is offered: "WrennaHair". Empty: it has a choice of its own.
    virtual std::string MainIdFor(const Visualizer&, const Person&) const { return {}; }
    // There was one with this id already, of whatever kind.
    virtual void Join(const SharedCustomizable&, const Visualizer&) {}
    // Of every single one; what is stored is shown afterwards. The id is the customizable's.
    virtual void Added(Visualizer&, const std::string&, const Person&) {}
    virtual void Removed(Visualizer&, const std::string&) {}
    virtual void AllRemoved() {}  // none is left on anybody
    // Without one before, when somebody comes who wears it already.
    virtual void Show(Visualizer& visualizer, const OptionalId& before, const OptionalId& now) = 0;
    // Somebody who plays in a view stays as he has come.
    virtual void ShowOnGuest(Visualizer& visualizer, const OptionalId& worn) {
        Show(visualizer, std::nullopt, worn);
    }

    // ---------------------------------------------------------------- for those who derive
    // What Make() begins with.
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
    // In the order in which they came.
    std::vector<Visualizer*> VisualizersOf(const std::string& customizableId) const {
        std::vector<Visualizer*> all;
        if (const auto found = customizables_.find(customizableId); found != customizables_.end())
            for (const Ref<Visualizer>& one : found->second.visualizers)
                if (one) all.push_back(one.Get());
        return all;
    }
    // For what had to be loaded: false once the visualizer has gone or shows something else.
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

    const ItemVisualizerServices s_;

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
            return JoinLate(known->second.customizableId, visualizer);
        const auto* const person = visualizer.Owner().template FindAbove<Person>(Search::All);
        if (!person) return;
        const std::string id = IdFor(visualizer, *person);
        if (StageOf(person->Owner())) {
            if (const auto worn = s_.customizationModel.TryGetVariation(id))
                ShowOnGuest(visualizer, *worn);
            return;
        }
        Customizable& customizable = customizables_[id];
        Offer(customizable, id, visualizer, *person);
        customizable.visualizers.emplace_back(visualizer);
        shown_[visualizer.Number()] = {visualizer, id, {}};
        Added(visualizer, id, *person);
        if (const auto stored = s_.customizationModel.TryGetVariation(id))
            Change(visualizer, std::nullopt, *stored);
    }

    void Offer(Customizable& customizable, const std::string& id, const Visualizer& visualizer,
               const Person& person) {
        ICustomizablesRegistry& registry = s_.customizablesRegistry;
        if (SharedCustomizable there = registry.TryGetCustomizableFromId(id)) {
            Join(there, visualizer);
            customizable.itself = std::move(there);
            return;
        }
        customizable.itself = Make(id, visualizer, person);
        registry.RegisterCustomizable(customizable.itself);
        customizable.mainId = MainIdFor(visualizer, person);
        if (!customizable.mainId.empty()) registry.Secondaries().Register(customizable.mainId, id);
    }

    // People register what is their own when they are switched on: after their parts were made,
    // but before they have their place.
    void JoinLate(const std::string& id, const Visualizer& visualizer) {
        SharedCustomizable there = s_.customizablesRegistry.TryGetCustomizableFromId(id);
        SharedCustomizable& known = customizables_[id].itself;
        if (!there || there == known) return;
        Join(there, visualizer);
        known = std::move(there);
    }

    // With a person who is destroyed go all her parts, but those that were never seen don't hear
    // of it.
    void TeardownComponent(Visualizer& visualizer) override {
        std::vector<Visualizer*> gone{&visualizer};
        for (const auto& [number, shown] : shown_)
            if (!shown.visualizer && shown.visualizer.Remains())
                gone.push_back(shown.visualizer.Remains());
        for (Visualizer* const one : gone) Remove(*one);
    }

    // Once for each, however often it is called.
    void Remove(Visualizer& visualizer) {
        const auto found = shown_.find(visualizer.Number());
        if (found == shown_.end()) return;
        const std::string id = found->second.customizableId;
        shown_.erase(found);
        const auto customizable = customizables_.find(id);
        // Others that are destroyed with it test as none already, but have their own turn.
        std::erase_if(customizable->second.visualizers,
                      [&](const Ref<Visualizer>& one) { return one.Remains() == &visualizer; });
        Removed(visualizer, id);
        if (customizable->second.visualizers.empty()) {
            ICustomizablesRegistry& registry = s_.customizablesRegistry;
            registry.RemoveCustomizable(*customizable->second.itself);
            if (const std::string& mainId = customizable->second.mainId; !mainId.empty())
                registry.Secondaries().Remove(mainId, id);
            customizables_.erase(customizable);
        }
        if (shown_.empty()) AllRemoved();
    }

    std::map<std::uint64_t, Shown> shown_;  // by their numbers, which never come again
    std::map<std::string, Customizable> customizables_;
    const Connection variationChanged_, placed_, removed_;
};
