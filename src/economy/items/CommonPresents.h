// Notes about grants that each of a player's machines can make on its own, such as the prize of a
// tournament or a task. If two machines make the same grant before they synchronise, a merge counts
// it once, by its common name (GameItemsDistributionPackage::commonName). Purchases from the store
// are noted in the same way, so that a merge can tell what only one machine has gained.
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
    DateTime grantedAt;  // later than all notes before it, even if the clock was ahead then
    Amounts items;       // below 0: what it cost
    std::optional<Amounts> left = {};  // payments only: what isn't spent yet; it is spent last

    void Members(MemberList& m);
};
using CommonPresents = std::vector<CommonPresent>;

// Call this in the same frame in which the amounts change.
void NoteCommonPresent(IUserSettings& userSettings, std::string name, Amounts items);
bool IsPresentKnown(IUserSettings& userSettings, const std::string& name);  // noted here or merged
std::string NameOfPayment(const std::string& transactionId);

// For merges: the notes of both sides. If there are too many, the oldest ones are left out.
CommonPresents MergePresents(const CommonPresents& ours, const CommonPresents& theirs);
// The items that both sides have given for the same presents since they last synchronised.
Amounts FindDuplicateGrants(const CommonPresents& ours, const CommonPresents& theirs,
                            const CommonPresents& last);
// The items that are left of payments that the other side has no note of.
Amounts SumUnsharedPayments(const CommonPresents& ours, const CommonPresents& theirs);
// Call this with the amount of an item that the player has: no more than that can be left of
// payments.
void LimitPayments(CommonPresents& presents, const std::string& item, int amount);

// Notes what a grant has really changed in the inventory, including the contents of boxes.
class CommonPresentNotes {
public:
    CommonPresentNotes(IGameItemsDistributor& distributor, IUserSettings& userSettings);

private:
    void StorePresent(const std::string& name) const;

    IUserSettings& userSettings_;
    Amounts amountsBefore_;
    const Connection begins_, given_;
};
}  // namespace Inventory
