#include "UnlimitedItemsService.h"

#include "economy/items/InventoryAnalyticsReporter.h"
#include "foundation/text/format.h"
#include "persistence/store/ITimeTracker.h"

#include <algorithm>
#include <limits>
#include <stdexcept>

namespace {
constexpr std::string_view SUFFIX = "_TimeStamp";  // saved: if it changes, players lose their time
constexpr std::int64_t maxSeconds = std::numeric_limits<int>::max();  // analytics can't report more
}  // namespace

UnlimitedItemsService::UnlimitedItemsService(const IInventoryService& inventory,
                                             ITimeTracker& timers,
                                             InventoryAnalyticsReporter& analytics)
    : inventory_(inventory),
      timers_(timers),
      analytics_(analytics),
      expired_(
          timers.TimerExpired.Connect([this](const ITimer& timer) { OnTimerExpired(timer); })) {}

void UnlimitedItemsService::Add(const std::string& item, TimeSpan time, AnalyticsTag analyticsTag,
                                std::string_view purchaseSessionId,
                                std::string_view purchaseTransactionId) {
    if (time.ticks < 0)
        throw std::invalid_argument(
            Format("Should not Add Negative time : {0}", time.TotalSeconds()));
    if (!inventory_.DoesItemExist(item))
        throw std::invalid_argument("The item " + item +
                                    " doesn't exist in the inventory definitions database");
    const std::int64_t previous = GetTimeLeft(item).Seconds();
    const std::int64_t added = std::min(time.Seconds(), maxSeconds - previous);
    timers_.AddTimer(item + std::string(SUFFIX), previous + added);
    analytics_.HandleUnlimitedItemAdded(
        {item, int(added), std::optional<std::string>(analyticsTag), std::string(purchaseSessionId),
         std::string(purchaseTransactionId)},
        int(previous));
    UnlimitedItemAdded.Raise(item);
}

void UnlimitedItemsService::Remove(const std::string& item) {
    if (Exists(item)) timers_.RemoveTimer(*Countdown(item));
}

TimeSpan UnlimitedItemsService::GetTimeLeft(const std::string& item) const {
    const auto countdown = Countdown(item);
    return TimeSpan::FromSeconds(countdown ? double(countdown->GetTimeLeftInSeconds()) : 0);
}

std::shared_ptr<ITimer> UnlimitedItemsService::Countdown(const std::string& item) const {
    return timers_.GetTimer(item + std::string(SUFFIX));
}

void UnlimitedItemsService::OnTimerExpired(const ITimer& timer) {
    std::string item = timer.GetIdentifier();
    if (!item.ends_with(SUFFIX)) return;
    item.resize(item.size() - SUFFIX.size());
    timers_.RemoveTimer(timer);
    UnlimitedItemExpired.Raise(item);
}
