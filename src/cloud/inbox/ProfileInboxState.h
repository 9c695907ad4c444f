// Stores what others have sent to the profiles on this device. Items of players who sign out are
// kept until they return.
#pragma once
#include "cloud/accounts/Profile.h"
#include "persistence/store/KorvanePlayerPrefs.h"
#include "persistence/store/LocalStorageJSONObject.h"

#include <set>

namespace ProfileInbox {
struct InboxItemData {
    std::string ItemType;
    ::Avatar Avatar;  // of the sender
    std::string ItemId;
    bool IsConsumedLocally = false;  // used, but the service hasn't confirmed it yet
    std::string Name;
    std::string ProfileId;  // of the receiver; empty in older saves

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

    // False if nothing has changed. For the rest of this run, the item can't be added again,
    // because a list that was fetched earlier may still contain it.
    bool MarkItemForRemoval(const std::string& itemId);
    void RemoveItem(const std::string& itemId);
    // Makes this profile's items the same as on the service, but adds none that were used in this
    // run. Those that are stored already keep their IsConsumedLocally.
    void UpdateFromService(const InboxItemDatas& items, const std::string& profileId);

private:
    struct PersistableState {
        ProfileInbox::InboxItemDatas InboxItemDatas;
        void Members(MemberList& m) { m("InboxItemDatas", InboxItemDatas); }
    };
    void SaveIfChanged(bool hasChanged);

    PlayerPrefsSignedString slot_{"ProfileInbox", "PersistedState"};
    LocalStorageJSONObject<PersistableState> storage_{slot_};
    PersistableState state_ = storage_.Load();
    std::set<std::string> usedInThisRun_;
};
}  // namespace ProfileInbox
