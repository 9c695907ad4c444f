#include "CommonPresents.h"

#include "InventoryService.h"
#include "economy/grants/GameItemId.h"
#include "persistence/settings/IUserSettings.h"

#include <algorithm>

namespace Inventory {
void CommonPresent::Members(MemberList& m) {
    m("n", name);
    m("t", paidAt);
    m("it", items, AtLeast(0));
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

void NoteCommonPresent(IUserSettings& userSettings, std::string name,
                       const std::vector<GameItemAmount>& items) {
    const auto owned = userSettings.GetSettings<PersistableState>();
    if (!owned || Has(owned->commonPresents, name)) return;
    CommonPresent present{std::move(name), DateTime::UtcNow(), {}};
    for (const GameItemAmount& item : items)
        if (item.id.domain == "Inventory") present.items[item.id.item] += item.amount;
    owned->commonPresents.push_back(std::move(present));
    ForgetOld(owned->commonPresents);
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
}  // namespace Inventory
