#include "cloud/accounts/IProfileAccess.h"
#include "cloud/inbox/ProfileInbox.h"
#include "cloud/requests/Endpoints.h"
#include "cloud/requests/ProfileRecords.h"
#include "cloud/requests/SharedRecords.h"
#include "cloud/requests/faked_service.h"
#include "cloud/sync/NoSynchronizer.h"
#include "economy/inbox/Inbox.h"
#include "foundation/fibers/fiber_ctrl.h"
#include "foundation/threads/workers.h"

#include <algorithm>
#include <gtest/gtest.h>

namespace {
struct OwnProfile : IProfileAccess {
    const Profile& GetLocalProfile() const override { return profile; }
    void ClearCachedCloudProfile() override {}
    void ClearCache() override { Become(""); }
    void Become(const std::string& id) {
        profile.Id = id;
        ProfileCleared.Raise();
    }
    Routine EnsureProfileExists(EnumeratorResult<Profile>) override { co_return; }
    Routine Synchronize(EnumeratorResult<Profile>) override { co_return; }
    Routine SetProfileInformation(std::string, std::optional<Avatar>,
                                  EnumeratorResult<bool>) override {
        co_return;
    }
    Profile profile{.Id = "p1"};
};

struct ProfileInboxTest : testing::Test {
    ProfileInboxTest() {
        FiberCtrl::Begin();
        Start();
    }
    ~ProfileInboxTest() override { FiberCtrl::AbandonAll(); }

    // Starts the game again, with everything that was stored.
    void Start() {
        game.reset();
        game = std::make_unique<Game>(*this);
    }

    void Offer(const std::string& ids) {
        std::vector<InboxGetResultProfileInbox> all;
        for (const char id : ids)
            all.push_back(
                {std::string(1, id), "life",
                 InboxGetResultSender{AvatarDTO{.Type = "game", .Value = "baker"}, "Ada"}});
        if (ids.ends_with('?')) all.back().Sender.reset();
        service.Answer(Endpoints::GetProfileInbox, {all});
    }
    std::optional<ProfileInbox::InboxItemDatas> Fetch() {
        const EnumeratorResult<std::optional<ProfileInbox::InboxItemDatas>> fetched;
        RunToEnd(game->system.synchronizer.Synchronize(fetched));
        PassFrames();
        return fetched.value;
    }
    std::string AfterSynchronizing() {
        if (const auto items = Fetch()) game->system.synchronizer.OnNewData(*items);
        return Waiting();
    }
    std::string Waiting() const {
        std::string ids;
        for (const auto& item : game->inbox.inbox.GetAll()) ids += item->Id();
        return ids;
    }
    void Use() const {
        const int told = CountRequests("/useItem");
        game->inbox.inbox.GetAll()[0]->Consume();
        EXPECT_EQ(CountRequests("/useItem"), told) << "the contents aren't on the disk yet";
        PassFrames();
    }
    static void PassFrames() {
        for (int i = 0; i < 5; ++i) {
            KorvanePlayerPrefs::OnFrameEnd();
            Workers::Finish();
            FiberCtrl::Step();
        }
    }
    int CountRequests(std::string_view path) const {
        return int(std::ranges::count_if(
            service.web.sent, [&](const WebCall& call) { return call.url.ends_with(path); }));
    }

    struct Game {
        explicit Game(ProfileInboxTest& test)
            : system(test.service.requests, test.runs, test.player, inbox.inboxItemSynchronizer) {}
        InboxSystem inbox;
        ProfileInbox::ProfileInboxSystem system;
    };

    FakedService service;
    NoSynchronizer runs;
    OwnProfile player;
    std::unique_ptr<Game> game;
};
constexpr auto unreachable = ReturnCode::ClientConnectionError;
}  // namespace

TEST_F(ProfileInboxTest, IsWhatTheServiceHasForTheProfile) {
    Offer("ab?");
    player.profile.Id.clear();
    EXPECT_EQ(AfterSynchronizing(), "");
    EXPECT_EQ(CountRequests("/inbox/get"), 0) << "players without a profile get nothing";
    player.profile.Id = "p1";
    EXPECT_EQ(AfterSynchronizing(), "ab?");
    const InboxItems all = game->inbox.inbox.GetAll();
    EXPECT_EQ(all[0]->Sender().Name + " " + all[0]->Sender().Avatar.Id, "Ada baker");
    EXPECT_EQ(all[2]->Sender().Name + all[2]->Sender().Avatar.Id, "");

    for (const int code : {unreachable, 0}) {
        service.Answer(Endpoints::GetProfileInbox, {}, code);
        EXPECT_EQ(AfterSynchronizing(), "ab?")
            << "without a list, the items must stay; code " << code;
    }
    Start();
    EXPECT_EQ(Waiting(), "ab?") << "even without the service";
    Offer("bc");
    EXPECT_EQ(AfterSynchronizing(), "bc");
}

// A used item never comes back, whatever happens to the connection.
TEST_F(ProfileInboxTest, EachItemIsUsedOnce) {
    for (const int code : {0, ReturnCode::NotAllowedOperation, unreachable, -9}) {
        Offer("ab");
        ASSERT_EQ(AfterSynchronizing(), "ab") << code;
        const auto fetchedBefore = Fetch();
        service.Answer(Endpoints::UseProfileInboxItem, NullResult(), code);
        Use();
        EXPECT_EQ(Waiting(), "b") << code;
        EXPECT_EQ(service.LastRequest(Endpoints::UseProfileInboxItem).InboxItemId, "a");
        game->system.synchronizer.OnNewData(fetchedBefore.value());
        EXPECT_EQ(Waiting(), "b") << "an old list brings nothing back " << code;

        // The request is repeated until it succeeds, or the service doesn't allow it.
        const int told = CountRequests("/useItem");
        const bool hasHeard = code == 0 || code == ReturnCode::NotAllowedOperation;
        Start();
        EXPECT_EQ(Waiting(), "b") << code;
        Offer(hasHeard ? "b" : "ab");
        EXPECT_EQ(AfterSynchronizing(), "b") << code;
        EXPECT_EQ(CountRequests("/useItem"), told + !hasHeard) << code;
        service.Answer(Endpoints::UseProfileInboxItem, NullResult());
        Offer("");
        EXPECT_EQ(AfterSynchronizing(), "");
        Start();
    }
}

// Several players may share a device.
TEST_F(ProfileInboxTest, UsedItemsBelongToTheirProfile) {
    Offer("ab");
    ASSERT_EQ(AfterSynchronizing(), "ab");
    service.Answer(Endpoints::UseProfileInboxItem, NullResult(), unreachable);
    Use();
    const int told = CountRequests("/useItem");
    player.ClearCache();
    EXPECT_EQ(Waiting(), "");
    player.Become("p2");
    EXPECT_EQ(Waiting(), "");
    Offer("c");
    EXPECT_EQ(AfterSynchronizing(), "c");
    EXPECT_EQ(CountRequests("/useItem"), told) << "the service has no such item for this profile";

    player.Become("p1");
    Start();
    EXPECT_EQ(Waiting(), "b");
    Offer("ab");
    EXPECT_EQ(AfterSynchronizing(), "b");
    EXPECT_EQ(CountRequests("/useItem"), told + 1);
}
