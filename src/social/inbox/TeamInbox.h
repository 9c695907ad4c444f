// The inbox for everything about teams: lives that others have sent, invitations, and requests to
// join the player's own team.
#pragma once
#include "social/teams/ChatMessages.h"
#include "social/teams/cloud/TeamSynchronizer.h"

struct IInbox;
struct IProfileInboxSynchronizer;

namespace teams {
struct ITeamInboxOperations;
struct ITeamUserAccount;

// An item in the inbox. All lives share one entry, with the sender of the first.
struct InboxEntry : InboxItem {
    ::teams::TeamData TeamData;        // of an invitation: the team that invites
    std::vector<std::string> LifeIds;  // one for each life
    bool operator==(const InboxEntry& other) const { return Type == other.Type && Id == other.Id; }
};

struct ITeamInbox : SynchronizerBase {
    Event<> ItemsUpdated;
    Event<> StateChanged;  // HasUnreadItems has changed

    // As the service last sent them. If it can't be reached, they stay.
    virtual const std::vector<InboxEntry>& GetItems() const = 0;
    virtual void Remove(const InboxEntry& item) = 0;       // once it has been answered
    virtual InboxEntry GetLatestReceivedItem() const = 0;  // its id is empty if there is none
    // Asks the service how many items have arrived since this timestamp.
    virtual Routine UpdateUnreadItemsCount(std::string lastUpdateTimestamp) = 0;
    virtual bool HasUnreadItems() const = 0;
    virtual void SetItemsRead() = 0;  // lives stay unread until they are claimed
};

class TeamInbox final : public ITeamInbox {
public:
    TeamInbox(ITeamInboxOperations& operations, const ITeamUserAccount& account,
              const ::IInbox& profileInbox, IProfileInboxSynchronizer& profileSynchronizer)
        : operations_(operations),
          account_(account),
          profileInbox_(profileInbox),
          profileSynchronizer_(profileSynchronizer) {}

    const std::vector<InboxEntry>& GetItems() const override { return items_; }
    void Remove(const InboxEntry& item) override { std::erase(items_, item); }
    InboxEntry GetLatestReceivedItem() const override;
    Routine UpdateUnreadItemsCount(std::string lastUpdateTimestamp) override;
    bool HasUnreadItems() const override { return unread_ != 0; }
    void SetItemsRead() override { SetUnread(int(HasLives())); }

private:
    Routine Synchronize() override;
    bool HasLives() const;
    void SetUnread(int count);

    ITeamInboxOperations& operations_;
    const ITeamUserAccount& account_;
    const ::IInbox& profileInbox_;
    IProfileInboxSynchronizer& profileSynchronizer_;
    std::vector<InboxEntry> items_;
    std::string receiver_;  // the player and team that the items are for
    int unread_ = 0;
};

// Returns all unused lives as one entry. If there are none, it has no LifeIds.
InboxEntry CollectLives(const ::IInbox& inbox);
}  // namespace teams
