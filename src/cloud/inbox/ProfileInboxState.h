// What others have sent to the profiles of this device, as it remembers it. Who signs out leaves
// theirs behind, until they are back.
#pragma once
#include "cloud/accounts/Profile.h"
#include "persistence/store/KorvanePlayerPrefs.h"
#include "persistence/store/LocalStorageJSONObject.h"

#include <set>

namespace ProfileInbox {
struct InboxItemData {
    std::string ItemType;
    ::Avatar Avatar;  // of who has sent it
    std::string ItemId;
    bool IsConsumedLocally = false;  // and the service hasn't said yet that it knows
    std::string Name;
    std::string ProfileId;  // of whom it was sent to; older saves don't say

    bool IsFor(const std::string& profile) const {
        return !profile.empty() && (ProfileId.empty() || ProfileId == profile);
    }
    void Members(MemberList& m) {
        m("ItemType", ItemType);
        m("Avatar", Avatar);
        m("ItemId", ItemId);
        m("IsConsumedLocally", IsConsumedLocally);
        m("Name", Name);
        m("ProfileId", ProfileId);
    }
};
using InboxItemDatas = std::vector<InboxItemData>;

class PersistableStateHandler {
public:
    const InboxItemDatas& GetItems() const { return state_.InboxItemDatas; }

    // False if nothing has changed by it. Its id is passed over from now on: a list that was
    // fetched before would bring it back, and it would pay again.
    bool MarkItemForRemoval(const std::string& itemId);
    void RemoveItem(const std::string& itemId);
    // As the service has them now for this profile. What is stored keeps its mark.
    void TakeOver(const InboxItemDatas& items, const std::string& profileId);

private:
    struct PersistableState {
        ProfileInbox::InboxItemDatas InboxItemDatas;
        void Members(MemberList& m) { m("InboxItemDatas", InboxItemDatas); }
    };
    void SaveIf(bool hasChanged);

    PlayerPrefsSignedString slot_{"ProfileInbox", "PersistedState"};
    LocalStorageJSONObject<PersistableState> storage_{slot_};
    PersistableState state_ = storage_.Load();
    std::set<std::string> usedInThisRun_;
};
}  // namespace ProfileInbox
