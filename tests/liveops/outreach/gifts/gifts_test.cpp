#include "boot/lifecycle/fake_life_cycle.h"
#include "cloud/requests/Endpoints.h"
#include "cloud/requests/OutreachRecords.h"
#include "cloud/requests/faked_service.h"
#include "liveops/outreach/DeepLink.h"
#include "liveops/outreach/gifts/ClaimFlow.h"

#include <gtest/gtest.h>

namespace {
struct GiftsTest : testing::Test, IDeepLinkHandlersRegistry {
    void Add(IDeepLinkHandler& handler) override { links = &handler; }
    void Press(const std::string& link) {
        links->Handle(*DeepLink::Parse("harbour-tailor://engagement-reward" + link));
    }
    IEngagementRewards& Gifts() { return game->engagementRewards; }
    std::string Waiting() {
        std::string ids;
        for (const std::string& id : Gifts().GetRewardIdentifiers()) ids += id + " ";
        return ids;
    }
    EngagementReward LookUp(const std::string& id) {
        const EnumeratorResult<EngagementReward> result;
        RunToEnd(Gifts().GetReward(id, result));
        return result;
    }
    EngagementRewardConsumeResult Claim(const std::string& id) {
        const EnumeratorResult<EngagementRewardConsumeResult> result;
        RunToEnd(Gifts().ConsumeReward(id, result));
        return result;
    }

    // Kills the game after this frame, and starts it again.
    void EndAtOnceAfterThisFrame() {
        KorvanePlayerPrefs::OnFrameEnd();
        Workers::Finish();
        service.store.Reopen();
        game.emplace(service.requests, *this, lifeCycle);
    }

    FakedService service;
    FakeLifeCycle lifeCycle;
    IDeepLinkHandler* links = nullptr;
    std::optional<EngagementRewardsSystem> game{std::in_place, service.requests, *this, lifeCycle};
};
}  // namespace

TEST_F(GiftsTest, WaitUntilTheServiceHasAnswered) {
    KorvanePlayerPrefs::SetInt("anything", 1);
    KorvanePlayerPrefs::OnFrameEnd();  // so that the next automatic save is ten seconds away
    for (const char* const link : {"/summer/a", "/b", "/a", ""}) Press(link);
    EndAtOnceAfterThisFrame();
    EXPECT_EQ(Waiting(), "a b ");

    // An answer without its prizes counts as a failure.
    for (const int code : {-18, 0}) {
        service.Answer(Endpoints::EngagementRewardGet, {EngagementRewardDTO{.CanClaim = true}},
                       code);
        EXPECT_FALSE(LookUp("a").WasRequestSuccessful) << code;
        EXPECT_EQ(Waiting(), "a b ") << code;
    }
    EXPECT_EQ(Gifts().GetNextIdentifier(), "b")
        << "the first one waits until the player comes back";
    lifeCycle.ApplicationWillEnterForeground.Raise();
    EXPECT_EQ(Gifts().GetNextIdentifier(), "a");

    service.Answer(
        Endpoints::EngagementRewardGet,
        {EngagementRewardDTO{
            .CampaignId = "c", .Network = "n", .Prizes = {{{3, "", "Coin"}}}, .CanClaim = true}});
    const EngagementReward found = LookUp("a");
    EXPECT_TRUE(found.CanClaim && !found.ClaimedAlready);
    EXPECT_EQ(found.Rewards.at(0).Amount, 3);
    service.Answer(Endpoints::EngagementRewardClaim, {true}, -18);
    EXPECT_FALSE(Claim("a").Claimed);
    EXPECT_EQ(Waiting(), "a b ");
    service.Answer(Endpoints::EngagementRewardClaim, {true});
    EXPECT_TRUE(Claim("a").Claimed);
    EXPECT_EQ(Waiting(), "b ");

    service.Answer(Endpoints::EngagementRewardGet,
                   {EngagementRewardDTO{.ClaimedByDeviceId = "somebody"}});
    EXPECT_TRUE(LookUp("b").ClaimedAlready);
    EXPECT_EQ(Waiting(), "");
}

TEST_F(GiftsTest, ForgedLinksFillNothing) {
    for (const std::string& forged : {std::string(65, 'a'), std::string("a%20b"), std::string("ä")})
        Press("/" + forged);
    EXPECT_EQ(Waiting(), "");
    for (char id = 'a'; id <= 'z'; ++id) Press(std::string("/") + id);
    EXPECT_EQ(Waiting(), "a b c d e f g h i j ");
    service.Answer(Endpoints::EngagementRewardGet, {EngagementRewardDTO{}});
    LookUp("c");
    Press("/summer");
    EXPECT_EQ(Waiting(), "a b d e f g h i j summer ");
}

TEST_F(GiftsTest, AreNeverGrantedTwice) {
    Press("/a");
    service.Answer(
        Endpoints::EngagementRewardGet,
        {EngagementRewardDTO{.Prizes = std::vector<EngagementRewardPrizeDTO>(), .CanClaim = true}});
    EXPECT_TRUE(LookUp("a").WasRequestSuccessful) << "even if the present is empty";
    Gifts().MarkAsGranted("a");
    game.emplace(service.requests, *this, lifeCycle);
    LookUp("a");
    EXPECT_TRUE(Gifts().WasGranted("a"));
    EXPECT_EQ(Waiting(), "") << "the service would let this device claim it again";
}

TEST(Gifts, NameTheirItemsInSeveralWays) {
    const struct {
        GameItem item;
        const char* expected;
    } cases[] = {{{"", "Coin", 1}, "Inventory.Coin"},
                 {{"Fabrics", "plum", 1}, "Fabrics.plum"},
                 {{"Fabrics", "Inventory.Coin", 1}, "Inventory.Coin"},
                 {{"", "a.b.c", 1}, "none"}};
    for (const auto& c : cases) {
        const auto item = ClaimFlow::ConvertToGameItemAmount(c.item);
        EXPECT_EQ(item ? ToText(item->id) : "none", c.expected);
    }
}
