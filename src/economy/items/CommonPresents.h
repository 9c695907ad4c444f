// What each machine of a player can do by itself, such as paying the prize of a tournament or a
// task. Both may do it before one hears of the other: then a merge counts it once, by the name that
// all machines give it. Grants say theirs: GameItemsDistributionPackage::commonName. What the store
// was paid for is noted in the same way: where nothing else tells what one machine has gained,
// these notes do.
#pragma once
#include "foundation/events/event.h"
#include "foundation/time/date.h"

#include <map>
#include <optional>
#include <string>
#include <vector>

class MemberList;
struct IGameItemsDistributor;
struct IUserSettings;

namespace Inventory {
using Amounts = std::map<std::string, int>;

struct CommonPresent {
    std::string name;
    DateTime paidAt;  // behind all that were noted before it, also by a clock that was ahead
    Amounts items;    // below 0: what it has cost
    std::optional<Amounts> left = {};  // of a payment: what is still there. It is spent last

    void Members(MemberList& m);
};
using CommonPresents = std::vector<CommonPresent>;

// In the call that changes the amounts.
void NoteCommonPresent(IUserSettings& userSettings, std::string name, Amounts items);
bool IsPresentKnown(IUserSettings& userSettings, const std::string& name);  // here or by a merge
std::string NameOfPayment(const std::string& transactionId);

// For merges: those of both sides, without the old ones, and what came twice since they last met.
CommonPresents AllPresents(const CommonPresents& ours, const CommonPresents& theirs);
Amounts PaidTwice(const CommonPresents& ours, const CommonPresents& theirs,
                  const CommonPresents& last);
// What is left of payments that aren't known on the other side.
Amounts PaidOnlyHere(const CommonPresents& ours, const CommonPresents& theirs);
// The player has so many now: payments can't have more of them left.
void LimitPayments(CommonPresents& presents, const std::string& item, int amount);

// Notes what has really arrived with a grant, also out of boxes.
class CommonPresentNotes {
public:
    CommonPresentNotes(IGameItemsDistributor& distributor, IUserSettings& userSettings);

private:
    void Note(const std::string& name) const;

    IUserSettings& userSettings_;
    Amounts before_;
    const Connection begins_, given_;
};
}  // namespace Inventory
