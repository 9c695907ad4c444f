// Presents that each machine of a player can pay by itself, such as the prize of a tournament.
// Whoever pays one notes it in the same call, under a name that all machines give it. Then a merge
// counts it once.
#pragma once
#include "foundation/time/date.h"

#include <map>
#include <string>
#include <vector>

class MemberList;
struct GameItemAmount;
struct IUserSettings;

namespace Inventory {
using Amounts = std::map<std::string, int>;

struct CommonPresent {
    std::string name;
    DateTime paidAt;
    Amounts items;

    void Members(MemberList& m);
};
using CommonPresents = std::vector<CommonPresent>;

void NoteCommonPresent(IUserSettings& userSettings, std::string name,
                       const std::vector<GameItemAmount>& items);

// For merges: those of both sides, without the old ones, and what came twice since they last met.
CommonPresents AllPresents(const CommonPresents& ours, const CommonPresents& theirs);
Amounts PaidTwice(const CommonPresents& ours, const CommonPresents& theirs,
                  const CommonPresents& last);
}  // namespace Inventory
