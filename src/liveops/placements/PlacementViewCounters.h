// Counts the views that pop-ups have shown since the placement began, by category.
#pragma once
#include "PlacementsConfig.h"

#include <map>

struct IPlacementViewCounter {
    virtual ~IPlacementViewCounter() = default;
    virtual int GetViewShownCount() const = 0;
    virtual void ResetViewShownCount() = 0;
    virtual void IncrementViewShownCount() = 0;
};

class PlacementViewCounter : public IPlacementViewCounter {
public:
    int GetViewShownCount() const override { return viewShownCount_; }
    void ResetViewShownCount() override { viewShownCount_ = 0; }
    void IncrementViewShownCount() override { ++viewShownCount_; }

private:
    int viewShownCount_ = 0;
};

class PlacementViewCounterRepository {
public:
    IPlacementViewCounter& GetCategoryPlacementViewCounter(PlacementCategory category) {
        return counters_[category];
    }
    int GetTotalViewShownCount() const {
        int total = 0;
        for (const auto& [category, counter] : counters_) total += counter.GetViewShownCount();
        return total;
    }
    void ResetViewShownCount() {
        for (auto& [category, counter] : counters_) counter.ResetViewShownCount();
    }

private:
    std::map<PlacementCategory, PlacementViewCounter> counters_;
};
