#include "CommonPresents.h"

#include "InventoryService.h"
#include "economy/grants/IGameItemsDistributor.h"
#include "foundation/records/members.h"
#include "persistence/settings/IUserSettings.h"

#include <algorithm>

namespace Inventory {
void CommonPresent::Members(MemberList& m) {
    m("n", name);
    m("t", paidAt);
    m("it", items);
}

static bool Has(const CommonPresents& presents, const std::string& name) {
    return std::ranges::find(presents, name, &CommonPresent::name) != presents.end();
}

// By the latest one, not by a clock: so all machines forget the same.
static void ForgetOld(CommonPresents& presents) {
    constexpr double remembered = 30 * 86400;  // seconds
    if (presents.empty()) return;
    const DateTime latest = std::ranges::max(presents, {}, &CommonPresent::paidAt).paidAt;
    std::erase_if(presents, [latest](const CommonPresent& present) {
        return (latest - present.paidAt).TotalSeconds() > remembered;
    });
}

void NoteCommonPresent(IUserSettings& userSettings, std::string name, Amounts items) {
    const auto owned = userSettings.GetSettings<PersistableState>();
    if (!owned || items.empty() || Has(owned->commonPresents, name)) return;
    owned->commonPresents.push_back({std::move(name), DateTime::UtcNow(), std::move(items)});
    ForgetOld(owned->commonPresents);
    userSettings.SaveLocalSettings();
}

bool IsPresentKnown(IUserSettings& userSettings, const std::string& name) {
    const auto owned = userSettings.GetSettings<PersistableState>();
    return owned && Has(owned->commonPresents, name);
}

CommonPresents AllPresents(const CommonPresents& ours, const CommonPresents& theirs) {
    CommonPresents all = ours;
    for (const CommonPresent& present : theirs)
        if (!Has(ours, present.name)) all.push_back(present);
    ForgetOld(all);
    return all;
}

Amounts PaidTwice(const CommonPresents& ours, const CommonPresents& theirs,
                  const CommonPresents& last) {
    Amounts twice;
    for (const CommonPresent& present : AllPresents(ours, theirs))
        if (Has(ours, present.name) && Has(theirs, present.name) && !Has(last, present.name))
            for (const auto& [item, amount] : present.items) twice[item] += amount;
    return twice;
}

CommonPresentNotes::CommonPresentNotes(IGameItemsDistributor& distributor,
                                       IUserSettings& userSettings)
    : userSettings_(userSettings),
      begins_(distributor.CommonPresentBegins.Connect(
          [this] { before_ = userSettings_.GetSettings<PersistableState>()->items; })),
      given_(
          distributor.CommonPresentGiven.Connect([this](const std::string& name) { Note(name); })) {
}

void CommonPresentNotes::Note(const std::string& name) const {
    Amounts gained = userSettings_.GetSettings<PersistableState>()->items;
    for (const auto& [item, amount] : before_) gained[item] -= amount;
    std::erase_if(gained, [](const auto& one) { return one.second == 0; });
    NoteCommonPresent(userSettings_, name, std::move(gained));
}
}  // namespace Inventory
