#include "TeamInbox.h"

#include "cloud/inbox/IProfileInboxSynchronizer.h"
#include "economy/inbox/IInbox.h"
#include "social/teams/ITeamUserAccount.h"
#include "social/teams/operations/ITeamOperations.h"

namespace teams {
InboxEntry CollectLives(const ::IInbox& inbox) {
    InboxEntry lives;
    lives.Type = InboxItemTypes::LIVES;
    for (const auto& item : inbox.GetAll()) {
        if (item->ItemType() != "life") continue;
        if (lives.LifeIds.empty()) {
            lives.Sender.Name = item->Sender().Name;
            lives.Sender.Avatar = item->Sender().Avatar;
        }
        lives.LifeIds.push_back(item->Id());
    }
    return lives;
}

bool TeamInbox::HasLives() const { return !CollectLives(profileInbox_).LifeIds.empty(); }

// If invitations or requests can't be fetched, keeps those that are known. Must list everything
// that CountNewItems counts (service/subjects/Teams.cpp); otherwise, the inbox is marked as unread
// again and again.
Routine TeamInbox::Synchronize() {
    co_yield profileSynchronizer_.SynchronizeNow();
    const CloudAnswer<std::vector<Invite>> invites;
    const CloudAnswer<std::vector<JoinRequest>> requests;
    co_yield operations_.GetInvites(invites);
    const bool getsRequests = account_.IsTeamOwner() && account_.MyTeam().IsClosed();
    if (getsRequests) co_yield operations_.GetJoinRequests(requests);

    std::vector<InboxEntry> known = std::exchange(items_, {});
    const std::string receiver = account_.MyProfileId() + " " + account_.MyTeam().Id();
    if (std::exchange(receiver_, receiver) != receiver) known.clear();
    const auto keep = [&](InboxItemTypes type) {
        for (const InboxEntry& item : known)
            if (item.Type == type) items_.push_back(item);
    };
    if (InboxEntry lives = CollectLives(profileInbox_); !lives.LifeIds.empty())
        items_.push_back(std::move(lives));
    if (!invites.value.DidCompleteWithoutErrors()) keep(InboxItemTypes::INVITE);
    for (const Invite& invite : invites.value.value)
        items_.push_back({invite, invite.TeamData, {}});
    if (getsRequests && !requests.value.DidCompleteWithoutErrors())
        keep(InboxItemTypes::JOIN_REQUEST);
    for (const JoinRequest& request : requests.value.value) items_.push_back({request, {}, {}});
    ItemsUpdated.Raise();
}

InboxEntry TeamInbox::GetLatestReceivedItem() const {
    InboxEntry latest;
    for (const InboxEntry& item : items_)
        if (IsTimeALaterThanTimeB(item.CreatedAt, latest.CreatedAt)) latest = item;
    return latest;
}

// ---------------------------------------------------------------- unread items
Routine TeamInbox::UpdateUnreadItemsCount(std::string lastUpdateTimestamp) {
    const CloudAnswer<NewInboxItemCounts> news;
    co_yield operations_.GetNewItemsCount(std::move(lastUpdateTimestamp), news);
    if (!news.value.DidCompleteWithoutErrors()) co_return;
    SetUnread(int(HasLives()) + news.value.value.joinRequests + news.value.value.invites);
}

void TeamInbox::SetUnread(int count) {
    const bool wasUnread = HasUnreadItems();
    unread_ = count;
    if (HasUnreadItems() != wasUnread) StateChanged.Raise();
}
}  // namespace teams
