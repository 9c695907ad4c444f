#pragma once
#include "IRegenerationItemService.h"

#include <cstdint>
#include <memory>
#include <vector>

struct IInventoryService;
struct ITimeTracker;
struct ITimer;

struct RegenerationItem {
    std::string item;
    int maxItems = 0;
    std::int64_t period = 0;  // seconds
    std::string timerKey;     // of its countdown, which runs while there are fewer than maxItems
};

class RegenerationItemService : public IRegenerationItemService {
public:
    RegenerationItemService(ITimeTracker& timers, IInventoryService& inventory);

    void Register(const std::string& item, int maxItems, TimeSpan generationTime) override;
    TimeSpan GetTimeLeft(const std::string& item) const override;
    void SetMaxItems(const std::string& item, int amount) override;
    int GetMaxItems(const std::string& item) const override { return Get(item).maxItems; }
    void SetGenerationTime(const std::string& item, TimeSpan generationTime) override;
    void OverrideDuration(const std::string& item, int newDuration) override;

    // Call this when the amount may have changed: starts or stops the countdown.
    void Evaluate(const std::string& item);
    void EvaluateAll();

private:
    RegenerationItem* Find(const std::string& item) const;
    RegenerationItem& Get(const std::string& item) const;
    void Evaluate(const RegenerationItem& one);
    void Regenerate(const RegenerationItem& one, const ITimer& countdown);

    ITimeTracker& timers_;
    IInventoryService& inventory_;
    std::vector<std::unique_ptr<RegenerationItem>> items_;
    Connection expired_;
};
