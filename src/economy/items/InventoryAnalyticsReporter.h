// Tells analytics of the changes that have a reason. Lives that come back have none.
#pragma once
#include "IInventoryService.h"

struct IAnalytics;
struct IExternalAnalytics;

// Who the player is and what they do, when two copies of their things come together.
struct AnalyticsUserData {
    std::string context, flowLocation;
    int userLives = 0, userProgression = 0;  // the index of the farthest level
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
    // The change is the time that was added, in seconds.
    void HandleUnlimitedItemAdded(const ItemChangeInfo& info, int previousTimeLeft);
    void HandleInventoryMergedFromCloud(int totalAmount, const ItemChangeInfo& info);

private:
    IAnalytics& analytics_;
    IExternalAnalytics& externalAnalytics_;
    const IAnalyticsDataProvider& userData_;
};
