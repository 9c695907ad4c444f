#include "InventoryService.h"

#include "InventoryAnalyticsReporter.h"
#include "InventoryItem.h"
#include "foundation/collections/contains.h"
#include "foundation/records/members.h"
#include "persistence/settings/IUserSettings.h"

#include <algorithm>
#include <limits>
#include <stdexcept>

namespace {
constexpr std::int64_t maxItems = std::numeric_limits<int>::max();

int ClampAmount(std::int64_t amount) { return int(std::clamp<std::int64_t>(amount, 0, maxItems)); }

struct OwnedAmount {
    std::int64_t amount, paid;  // paid is a part of amount
};
int MergeFirstTime(OwnedAmount ours, OwnedAmount theirs) {
    const std::int64_t won = std::max(ours.amount - ours.paid, theirs.amount - theirs.paid);
    return ClampAmount(won + ours.paid + theirs.paid);
}
}  // namespace

// ---------------------------------------------------------------- saved state
void Inventory::PersistableState::Members(MemberList& m) {
    m("it", items, AtLeast(0));
    m("cp", commonPresents);
}

int Inventory::PersistableState::Get(const std::string& item) const {
    const auto found = items.find(item);
    return found == items.end() ? 0 : found->second;
}

void Inventory::PersistableState::MergeFromOther(const PersistableState& newest,
                                                 const PersistableState* last) {
    Amounts twice =
        last ? FindDuplicateGrants(commonPresents, newest.commonPresents, last->commonPresents)
             : Amounts();
    Amounts ourPayments = SumUnsharedPayments(commonPresents, newest.commonPresents),
            theirPayments = SumUnsharedPayments(newest.commonPresents, commonPresents);
    commonPresents = MergePresents(commonPresents, newest.commonPresents);
    for (const auto& [item, amount] : newest.items) {
        const int current = Get(item);
        items[item] =
            item == InventoryItem::Life ? std::max({amount, current, 0})
            : last ? ClampAmount(std::int64_t(amount) + current - last->Get(item) - twice[item])
                   : MergeFirstTime({current, ourPayments[item]}, {amount, theirPayments[item]});
        LimitPayments(commonPresents, item, items[item]);
        merged[item] += items[item] - current;
    }
}

// Merges the payments as if they came from a machine that has nothing else.
void Inventory::PersistableState::KeepPaymentsOf(const PersistableState& replaced) {
    PersistableState paid{.commonPresents = replaced.commonPresents};
    std::erase_if(paid.commonPresents, [this](const CommonPresent& one) {
        return !one.left || Contains(commonPresents, one.name, &CommonPresent::name);
    });
    paid.items = SumUnsharedPayments(paid.commonPresents, {});
    MergeFromOther(paid, nullptr);
}

// ---------------------------------------------------------------- changes
InventoryService::InventoryService(IUserSettings& userSettings,
                                   IUserSettingsGetter<Inventory::PersistableState>& state,
                                   InventoryAnalyticsReporter& analytics,
                                   const InventoryItemsDefinitions& definitions)
    : userSettings_(userSettings),
      state_(state),
      analytics_(analytics),
      definitions_(definitions),
      reportedAmounts_(state.Get()->items),
      synced_(userSettings.SettingsSynced.Connect([this] { RaiseMergedChanges(); })) {}

void InventoryService::Add(const std::string& item, int amount, AnalyticsTag analyticsTag,
                           std::string_view purchaseSessionId,
                           std::string_view purchaseTransactionId) {
    if (amount < 0)
        throw std::invalid_argument("Should not Add Negative amount(" + item + ":" +
                                    std::to_string(amount) + ")");
    if (item.contains('.'))
        throw std::invalid_argument("Inventory keys cannot contain '.' (" + item + ")");
    if (!DoesItemExist(item)) return;
    Change(ClampAmount(std::int64_t(GetAmount(item)) + amount),
           {item, amount, std::optional<std::string>(analyticsTag), std::string(purchaseSessionId),
            std::string(purchaseTransactionId)});
}

void InventoryService::Consume(const std::string& item, int amount, AnalyticsTag analyticsTag) {
    if (amount < 0 || GetAmount(item) < amount) return;
    Change(GetAmount(item) - amount, {item, -amount, std::optional<std::string>(analyticsTag)});
}

void InventoryService::Set(const std::string& item, int amount, AnalyticsTag analyticsTag) {
    if (amount >= 0) Change(amount, {item, amount, std::optional<std::string>(analyticsTag)});
}

void InventoryService::Change(int newAmount, const ItemChangeInfo& info) {
    const auto state = state_.Get();
    state->items[info.item] = newAmount;
    LimitPayments(state->commonPresents, info.item, newAmount);
    reportedAmounts_[info.item] = newAmount;
    analytics_.HandleInventoryChanged(newAmount, info);
    InventoryChanged.Raise(info);
    userSettings_.SaveLocalSettings();
}

void InventoryService::RaiseMergedChanges() {
    for (const auto& [item, change] : std::exchange(state_.Get()->merged, {}))
        analytics_.HandleInventoryMergedFromCloud(GetAmount(item), {item, change, "merge"});
    const auto before = std::exchange(reportedAmounts_, state_.Get()->items);
    for (const auto& [item, amount] : std::map(reportedAmounts_)) {
        const auto old = before.find(item);
        if (old == before.end() || old->second != amount)
            InventoryChanged.Raise({item, amount, "merge"});
    }
}
