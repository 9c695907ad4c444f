#include "CommonPresents.h"

#include "InventoryService.h"
#include "economy/grants/IGameItemsDistributor.h"
#include "foundation/records/members.h"
#include "persistence/settings/IUserSettings.h"

#include <algorithm>
#include <tuple>

namespace Inventory {
void CommonPresent::Members(MemberList& m) {
    m("n", name);
    m("t", paidAt);
    m("it", items);
}

static const CommonPresent* Find(const CommonPresents& presents, const std::string& name) {
    const auto found = std::ranges::find(presents, name, &CommonPresent::name);
    return found == presents.end() ? nullptr : &*found;
}

// By what came after them, not by a clock: clocks are set, and all machines must forget the same.
static void ForgetOld(CommonPresents& presents) {
    constexpr std::size_t remembered = 400;
    std::ranges::sort(presents, {},
                      [](const CommonPresent& one) { return std::tie(one.paidAt, one.name); });
    if (presents.size() > remembered) presents.erase(presents.begin(), presents.end() - remembered);
}

// Behind all others, whatever the clock says. Documents hold whole seconds.
static DateTime NextMoment(const CommonPresents& presents) {
    DateTime moment = DateTime::UtcNow();
    for (const CommonPresent& present : presents)
        moment = std::max(moment, present.paidAt + TimeSpan::FromSeconds(1));
    return moment;
}

void NoteCommonPresent(IUserSettings& userSettings, std::string name, Amounts items) {
    const auto owned = userSettings.GetSettings<PersistableState>();
    if (!owned || items.empty() || Find(owned->commonPresents, name)) return;
    CommonPresents& all = owned->commonPresents;
    all.push_back({std::move(name), NextMoment(all), std::move(items)});
    ForgetOld(all);
    userSettings.SaveLocalSettings();
}

bool IsPresentKnown(IUserSettings& userSettings, const std::string& name) {
    const auto owned = userSettings.GetSettings<PersistableState>();
    return owned && Find(owned->commonPresents, name);
}

// Of two notes with one name the later one stays, on each machine.
CommonPresents AllPresents(const CommonPresents& ours, const CommonPresents& theirs) {
    std::map<std::string, CommonPresent> all;
    for (const CommonPresents* const side : {&ours, &theirs})
        for (const CommonPresent& present : *side) {
            CommonPresent& known = all.try_emplace(present.name, present).first->second;
            if (std::tie(known.paidAt, known.items) < std::tie(present.paidAt, present.items))
                known = present;
        }
    CommonPresents list;
    for (auto& [name, present] : all) list.push_back(std::move(present));
    ForgetOld(list);
    return list;
}

Amounts PaidTwice(const CommonPresents& ours, const CommonPresents& theirs,
                  const CommonPresents& last) {
    Amounts twice;
    for (const CommonPresent& present : ours)
        if (Find(theirs, present.name) && !Find(last, present.name))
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
