#include "RegenerationItemService.h"

#include "economy/items/IInventoryService.h"
#include "persistence/store/ITimeTracker.h"

#include <algorithm>
#include <stdexcept>

RegenerationItemService::RegenerationItemService(ITimeTracker& timers, IInventoryService& inventory)
    : timers_(timers),
      inventory_(inventory),
      expired_(timers.TimerExpired.Connect([this](const ITimer& timer) {
          for (const auto& one : items_)
              if (one->timerKey == timer.GetIdentifier()) return Evaluate(*one);
      })) {}

void RegenerationItemService::Register(const std::string& item, int maxItems,
                                       TimeSpan generationTime) {
    if (!inventory_.DoesItemExist(item))
        throw std::invalid_argument("The item " + item +
                                    " doesn't exist in the inventory definitions database");
    if (generationTime.Seconds() < 1)
        throw std::invalid_argument("The generation time should always be positive!");
    if (maxItems < 1) throw std::invalid_argument("The max items should always be positive!");
    if (Find(item)) throw std::invalid_argument("Item already registered!");
    items_.push_back(std::make_unique<RegenerationItem>(item, maxItems, generationTime.Seconds(),
                                                        "RegeneratingItemService_" + item));
    Evaluate(item);
}

void RegenerationItemService::SetMaxItems(const std::string& item, int amount) {
    Get(item).maxItems = amount;
    Evaluate(item);
}

void RegenerationItemService::SetGenerationTime(const std::string& item, TimeSpan generationTime) {
    Get(item).period = generationTime.Seconds();
    if (GetTimeLeft(item) > generationTime) OverrideDuration(item, int(generationTime.Seconds()));
}

// ---------------------------------------------------------------- countdowns
void RegenerationItemService::Evaluate(const std::string& item) {
    if (const RegenerationItem* const one = Find(item)) Evaluate(*one);
}

void RegenerationItemService::EvaluateAll() {
    for (std::size_t i = 0; i < items_.size(); ++i) Evaluate(*items_[i]);
}

void RegenerationItemService::Evaluate(const RegenerationItem& one) {
    const auto countdown = timers_.GetTimer(one.timerKey);
    if (countdown && countdown->HasExpired()) return Regenerate(one, *countdown);
    const bool isFull = inventory_.GetAmount(one.item) >= one.maxItems;
    if (isFull && countdown) timers_.RemoveTimer(*countdown);
    if (!isFull && !countdown) timers_.AddTimer(one.timerKey, one.period);
}

// Starts the next countdown before adding the items, because listeners ask for the time left, and
// must not find the old countdown.
void RegenerationItemService::Regenerate(const RegenerationItem& one, const ITimer& countdown) {
    const std::int64_t late = countdown.GetTimePassedInSeconds() - countdown.GetDuration();
    const std::int64_t missing = std::int64_t(one.maxItems) - inventory_.GetAmount(one.item);
    const std::int64_t ready = std::min(late / one.period + 1, missing);
    if (ready < missing)
        timers_.AddTimer(one.timerKey, one.period - late % one.period);
    else
        timers_.RemoveTimer(countdown);
    if (ready > 0) inventory_.Add(one.item, int(ready), {});
    RegenerationCompleted.Raise(one.item);
}

TimeSpan RegenerationItemService::GetTimeLeft(const std::string& item) const {
    const RegenerationItem* const one = Find(item);
    const auto countdown = one ? timers_.GetTimer(one->timerKey) : nullptr;
    return TimeSpan::FromSeconds(countdown ? double(countdown->GetTimeLeftInSeconds()) : 0);
}

void RegenerationItemService::OverrideDuration(const std::string& item, int newDuration) {
    const RegenerationItem& one = Get(item);
    if (timers_.HasTimer(one.timerKey)) timers_.AddTimer(one.timerKey, newDuration);
}

// ---------------------------------------------------------------- items
RegenerationItem* RegenerationItemService::Find(const std::string& item) const {
    for (const auto& one : items_)
        if (one->item == item) return one.get();
    return nullptr;
}

RegenerationItem& RegenerationItemService::Get(const std::string& item) const {
    if (RegenerationItem* const one = Find(item)) return *one;
    throw std::invalid_argument("no generation for the item " + item + " found !");
}
