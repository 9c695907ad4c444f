#include "cloud/inbox/IProfileInboxSynchronizer.h"
#include "economy/inbox/IInbox.h"
#include "foundation/fibers/fiber_ctrl.h"
#include "social/inbox/TeamInbox.h"
#include "social/teams/ITeamUserAccount.h"
#include "social/teams/operations/ITeamOperations.h"

#include <gtest/gtest.h>

using namespace teams;

namespace {
constexpr int works = ReturnCode::NoError, fails = ReturnCode::ClientConnectionError;

struct FakeOperations : ITeamInboxOperations {
    Routine GetNewItemsCount(std::string, CloudAnswer<NewInboxItemCounts>) override { co_return; }
    Routine GetInvites(CloudAnswer<std::vector<Invite>> result) override {
        Answer(result, invites, InboxItemTypes::INVITE);
        co_return;
    }
    Routine GetJoinRequests(CloudAnswer<std::vector<JoinRequest>> result) override {
        Answer(result, requests, InboxItemTypes::JOIN_REQUEST);
        co_return;
    }

    struct Reply {
        int returnCode;
        std::string ids;  // one letter each
    };
    template <class T> static void Answer(CloudAnswer<std::vector<T>> result, const Reply& reply,
                                          InboxItemTypes type) {
        result.value.returnCode = reply.returnCode;
        for (const char id : reply.ids) {
            T& item = result.value.value.emplace_back();
            item.Id = id;
            item.Type = type;
        }
    }
    Reply invites, requests;
};

struct Owner : ITeamUserAccount {
    const std::string& MyProfileId() const override { return id; }
    const std::string& MyCountry() const override { return id; }
    TeamUser MyTeamUser() const override { return TeamUser({}); }
    Team MyTeam() const override {
        return Team({.Id = "owls", .Type = TeamTypes::CLOSED, .OwnerId = id});
    }
    bool IsTeamKnown() const override { return true; }
    void UpdateMyTeamSettingsLocally(const TeamSettings&) override {}
    std::string id = "ada";
};

struct NoLives : ::IInbox, IProfileInboxSynchronizer {
    const InboxItems& GetAll() const override { return none; }
    Routine SynchronizeNow() override { co_return; }
    const InboxItems none;
};
}  // namespace

TEST(TeamInbox, KeepsWhatCantBeFetched) {
    FakeOperations service;
    Owner player;
    NoLives lives;
    TeamInbox inbox(service, player, lives, lives);
    const auto after = [&](FakeOperations::Reply invites, FakeOperations::Reply requests) {
        service.invites = std::move(invites);
        service.requests = std::move(requests);
        inbox.StartSynchronizing();
        FiberCtrl::Step();
        std::string ids;
        for (const InboxEntry& item : inbox.GetItems()) ids += item.Id;
        return ids;
    };
    EXPECT_EQ(after({works, "ab"}, {works, "xy"}), "abxy");
    EXPECT_EQ(after({fails, ""}, {works, "z"}), "abz");
    EXPECT_EQ(after({works, "c"}, {fails, ""}), "cz");
    EXPECT_EQ(after({works, ""}, {fails, ""}), "z");
    inbox.Remove(inbox.GetItems()[0]);
    EXPECT_EQ(after({works, "d"}, {fails, ""}), "d") << "the request has been answered";
    player.id = "ben";
    EXPECT_EQ(after({fails, ""}, {fails, ""}), "") << "the invitation was for somebody else";
}
