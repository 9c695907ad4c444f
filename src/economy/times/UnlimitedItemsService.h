#pragma once
#include "IUnlimitedItemsService.h"

#include <memory>

class InventoryAnalyticsReporter;
struct ITimeTracker;
struct ITimer;

class UnlimitedItemsService : public IUnlimitedItemsService {
public:
    UnlimitedItemsService(const IInventoryService& inventory, ITimeTracker& timers,
                          InventoryAnalyticsReporter& analytics);

    void Add(const std::string& item, TimeSpan time, AnalyticsTag analyticsTag,
             std::string_view purchaseSessionId, std::string_view purchaseTransactionId) override;
    bool Exists(const std::string& item) const override { return GetTimeLeft(item).ticks > 0; }
    void Remove(const std::string& item) override;
    TimeSpan GetTimeLeft(const std::string& item) const override;

private:
    std::shared_ptr<ITimer> Countdown(const std::string& item) const;
    void OnTimerExpired(const ITimer& timer);

    const IInventoryService& inventory_;
    ITimeTracker& timers_;
    InventoryAnalyticsReporter& analytics_;
    Connection expired_;
};
