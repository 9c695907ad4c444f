// Shows the chosen make-up. Pictures are loaded when somebody first wears them.
#pragma once
#include "ItemVisualizers.h"
#include "Makeup.h"
#include "cloud/assets/IPrefabLoader.h"
#include "foundation/fibers/fiber_runner.h"

class MakeupVisualizerController final : public ItemVisualizers<MakeupVisualizer> {
public:
    MakeupVisualizerController(const ItemVisualizerServices& services,
                               const IMakeupDatabase& database,
                               IPrefabLoaderFactory& prefabLoaderFactory);

private:
    SharedCustomizable CreateCustomizable(std::string id, const MakeupVisualizer& visualizer,
                                          const Person& person) override;
    // Appends to a customizable that others hold too, so it must add nothing when it is called
    // again for the same one.
    void JoinExistingCustomizable(const SharedCustomizable& customizable,
                                  const MakeupVisualizer& visualizer) override;
    void Show(MakeupVisualizer& visualizer, const OptionalId& before,
              const OptionalId& now) override;
    // With no visualizer left, loads that are still running have nothing to paint.
    void OnAllRemoved() override { loadingFibers_.Terminate(); }
    // Takes both arguments by value, because the fiber can go on after Show has returned and
    // references to its arguments would dangle.
    Routine LoadVariation(Ref<MakeupVisualizer> visualizer, OptionalId variationId);

    const IMakeupDatabase& database_;
    const std::unique_ptr<IPrefabLoader<MakeupTexture>> loader_;
    // Declared after loader_ and so destroyed before it, since a suspended load still uses the
    // loader.
    FiberRunner loadingFibers_;
};

class MakeupsSystem {
public:
    MakeupsSystem(const ItemKindServices& items, const ItemVisualizerServices& visualizers,
                  IPrefabLoaderFactory& prefabLoaderFactory)
        : kind_(items), visualizerController_(visualizers, kind_.database, prefabLoaderFactory) {}

private:
    // Must stay above the controller, which takes a reference to its database on construction and
    // keeps it.
    ItemKind<Makeup> kind_;
    const MakeupVisualizerController visualizerController_;

public:
    // Points into kind_, so it is valid for as long as this system lives.
    IMakeupDatabase* const makeupDatabase = &kind_.database;
};
