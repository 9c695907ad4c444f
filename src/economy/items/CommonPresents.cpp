#include "CommonPresents.h"

#include "InventoryService.h"
#include "economy/grants/IGameItemsDistributor.h"
#include "foundation/records/members.h"
#include "persistence/settings/IUserSettings.h"

#include <algorithm>
#include <functional>
#include <ranges>
#include <tuple>

namespace Inventory {
void CommonPresent::Members(MemberList& m) {
    m("n", name);
    m("t", grantedAt);
    m("it", items);
    m("l", left, Mark::LeaveOut);
}

static const CommonPresent* Find(const CommonPresents& presents, const std::string& name) {
    const auto found = std::ranges::find(presents, name, &CommonPresent::name);
    return found == presents.end() ? nullptr : &*found;
}

static constexpr std::string_view paymentPrefix = "payment ";

std::string NameOfPayment(const std::string& transactionId) {
    return std::string(paymentPrefix) + transactionId;
}

static bool IsPayment(const CommonPresent& present) { return present.left.has_value(); }

// Keeps a fixed number of notes, whatever their age: clocks may be changed, and all machines must
// forget the same ones. Payments stay: two machines may first synchronise years later.
static void RemoveOldest(CommonPresents& presents) {
    constexpr std::ptrdiff_t remembered = 400;
    std::ranges::sort(presents, {},
                      [](const CommonPresent& one) { return std::tie(one.grantedAt, one.name); });
    auto tooMany = std::ranges::count_if(presents, std::not_fn(IsPayment)) - remembered;
    std::erase_if(presents,
                  [&](const CommonPresent& one) { return !IsPayment(one) && tooMany-- > 0; });
}

// Returns a time later than that of every other note, even if the clock was set back. Adds a whole
// second, because documents store no fractions.
static DateTime NextTimestamp(const CommonPresents& presents) {
    DateTime moment = DateTime::UtcNow();
    for (const CommonPresent& present : presents)
        moment = std::max(moment, present.grantedAt + TimeSpan::FromSeconds(1));
    return moment;
}

void NoteCommonPresent(IUserSettings& userSettings, std::string name, Amounts items) {
    const auto owned = userSettings.GetSettings<PersistableState>();
    if (!owned || Find(owned->commonPresents, name)) return;
    CommonPresents& all = owned->commonPresents;
    all.push_back({std::move(name), NextTimestamp(all), std::move(items)});
    if (all.back().name.starts_with(paymentPrefix)) all.back().left = all.back().items;
    RemoveOldest(all);
    userSettings.SaveLocalSettings();
}

bool IsPresentKnown(IUserSettings& userSettings, const std::string& name) {
    const auto owned = userSettings.GetSettings<PersistableState>();
    return owned && Find(owned->commonPresents, name);
}

// The lower amount of each item, because what one side has spent is gone. Older versions of the
// game don't store this, so a side may have none.
static std::optional<Amounts> MergeLeftAmounts(std::optional<Amounts> ours,
                                               const std::optional<Amounts>& theirs) {
    if (!ours || !theirs) return ours ? ours : theirs;
    for (const auto& [item, amount] : *theirs)
        if (const auto same = ours->find(item); same != ours->end())
            same->second = std::min(same->second, amount);
    return ours;
}

// If both sides have a note with the same name, the later one wins, on every machine.
CommonPresents MergePresents(const CommonPresents& ours, const CommonPresents& theirs) {
    std::map<std::string, CommonPresent> all;
    for (const CommonPresents* const side : {&ours, &theirs})
        for (const CommonPresent& present : *side) {
            CommonPresent& known = all.try_emplace(present.name, present).first->second;
            auto left = MergeLeftAmounts(known.left, present.left);
            if (std::tie(known.grantedAt, known.items) < std::tie(present.grantedAt, present.items))
                known = present;
            known.left = std::move(left);
        }
    CommonPresents list;
    for (auto& [name, present] : all) list.push_back(std::move(present));
    RemoveOldest(list);
    return list;
}

Amounts FindDuplicateGrants(const CommonPresents& ours, const CommonPresents& theirs,
                            const CommonPresents& last) {
    Amounts twice;
    for (const CommonPresent& present : ours) {
        const CommonPresent* const same = Find(theirs, present.name);
        if (same && !same->items.empty() && !Find(last, present.name))
            for (const auto& [item, amount] : present.items) twice[item] += amount;
    }
    return twice;
}

Amounts SumUnsharedPayments(const CommonPresents& ours, const CommonPresents& theirs) {
    Amounts paid;
    for (const CommonPresent& present : ours)
        if (IsPayment(present) && !Find(theirs, present.name))
            for (const auto& [item, amount] : *present.left) paid[item] += amount;
    return paid;
}

// Counts the oldest payments as spent first, because an older save that replaces this one still
// contains them.
void LimitPayments(CommonPresents& presents, const std::string& item, int amount) {
    for (CommonPresent& present : presents | std::views::reverse) {
        if (!IsPayment(present)) continue;
        const auto left = present.left->find(item);
        if (left == present.left->end()) continue;
        left->second = std::min(left->second, amount);
        amount -= left->second;
    }
}

CommonPresentNotes::CommonPresentNotes(IGameItemsDistributor& distributor,
                                       IUserSettings& userSettings)
    : userSettings_(userSettings),
      begins_(distributor.CommonPresentBegins.Connect(
          [this] { amountsBefore_ = userSettings_.GetSettings<PersistableState>()->items; })),
      given_(distributor.CommonPresentGiven.Connect(
          [this](const std::string& name) { StorePresent(name); })) {}

void CommonPresentNotes::StorePresent(const std::string& name) const {
    Amounts gained = userSettings_.GetSettings<PersistableState>()->items;
    for (const auto& [item, amount] : amountsBefore_) gained[item] -= amount;
    std::erase_if(gained, [](const auto& one) { return one.second == 0; });
    NoteCommonPresent(userSettings_, name, std::move(gained));
}
}  // namespace Inventory
