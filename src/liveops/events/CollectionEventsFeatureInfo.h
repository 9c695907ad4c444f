// Checks whether there can be events now, and finds them in the configuration.
#pragma once
#include "CollectionEventsConfig.h"
#include "boot/configuration/IConfigGetter.h"

struct IMainProgressionModel;

// Lets the feature stay off until its assets are there, without knowing how they are loaded.
struct ICollectionEventsAssetAvailability {
    virtual ~ICollectionEventsAssetAvailability() = default;
    virtual bool AreAssetsAvailable() const = 0;
};

class CollectionEventsFeatureInfo {
public:
    CollectionEventsFeatureInfo(const IConfigGetter<CollectionEventsConfig>& config,
                                const IMainProgressionModel& mainProgression,
                                const ICollectionEventsAssetAvailability& assets)
        : config_(config), mainProgression_(mainProgression), assets_(assets) {}

    // Worked out anew on each call, so it can turn false in the middle of an event.
    // CollectionEvents then reports that none is running.
    bool IsFeatureActive() const;
    // Keep the returned pointer while using references into the configuration, as StartNext does.
    std::shared_ptr<const CollectionEventsConfig> Config() const { return config_.Get(); }
    std::shared_ptr<const CollectEvent> GetEventWithId(std::string_view id) const;  // or null

private:
    const IConfigGetter<CollectionEventsConfig>& config_;
    const IMainProgressionModel& mainProgression_;
    const ICollectionEventsAssetAvailability& assets_;
};
