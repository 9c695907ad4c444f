// Loads a minigame's files: flow assets, levels, views, its scene.
#pragma once
#include "engine/node/templates.h"
#include "foundation/events/event.h"
#include "foundation/fibers/enumerator_result.h"
#include "foundation/fibers/routine.h"

struct IMinigameAssetsLoader {
    virtual ~IMinigameAssetsLoader() = default;

    // Loads a record or a component. A component is on the original of its template, so copy its
    // node. Null if it can't be loaded.
    template <class T> Routine LoadMinigameAsset(std::string minigameId, std::string assetName,
                                                 EnumeratorResult<const T*> asset) {
        asset.value = nullptr;
        return FindAsset(
            std::move(minigameId), std::move(assetName), [asset](const std::string& path) mutable {
                if constexpr (std::is_base_of_v<Component, T>) {
                    const Node* const original = Templates::Current().FindOriginal(path);
                    if (original) asset.value = original->Find<T>();
                } else
                    asset.value = Templates::Current().FindData<T>(path);
            });
    }
    virtual Routine PrepareAssets(std::string minigameId) = 0;
    virtual bool AssetsReady(const std::string& minigameId) const = 0;  // nothing left to prepare
    // Raised if there is newer content, before all assets are unloaded. Drop all pointers to them.
    Event<> Outdated;

protected:
    using Found = std::function<void(const std::string& path)>;

private:
    virtual Routine FindAsset(std::string minigameId, std::string assetName, Found found) = 0;
};
