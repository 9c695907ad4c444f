// Reports changes of the inventory to analytics, except those without a tag.
#pragma once
#include "IInventoryService.h"

struct IAnalytics;
struct IExternalAnalytics;

// The player's data at the time when the inventory is merged with the cloud's.
struct AnalyticsUserData {
    std::string context, flowLocation;
    int userLives = 0, userProgression = 0;  // index of the farthest unlocked level
    std::optional<std::string> facebookId, appleId;
};

struct IAnalyticsDataProvider {
    virtual ~IAnalyticsDataProvider() = default;
    virtual AnalyticsUserData GetUserData() const = 0;
};

class InventoryAnalyticsReporter {
public:
    InventoryAnalyticsReporter(IAnalytics& analytics, IExternalAnalytics& externalAnalytics,
                               const IAnalyticsDataProvider& userData)
        : analytics_(analytics), externalAnalytics_(externalAnalytics), userData_(userData) {}

    void HandleInventoryChanged(int totalAmount, const ItemChangeInfo& info);
    // info.changeByAmount is the time that was added, in seconds.
    void HandleUnlimitedItemAdded(const ItemChangeInfo& info, int previousTimeLeft);
    void HandleInventoryMergedFromCloud(int totalAmount, const ItemChangeInfo& info);

private:
    IAnalytics& analytics_;
    IExternalAnalytics& externalAnalytics_;
    const IAnalyticsDataProvider& userData_;
};
