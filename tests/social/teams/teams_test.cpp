#include "analytics/events/IAnalytics.h"
#include "boot/lifecycle/fake_life_cycle.h"
#include "cloud/requests/ICloudResponseEvents.h"
#include "cloud/requests/TeamRecords.h"
#include "foundation/time/clock.h"
#include "foundation/time/date_helper.h"
#include "persistence/store/KorvanePlayerPrefs.h"
#include "persistence/store/opened_store.h"
#include "social/teams/ChatMessages.h"
#include "social/teams/Cooldown.h"
#include "social/teams/TeamEvents.h"

#include <gtest/gtest.h>

using namespace teams;

namespace {
template <class T> T Read(const char* text) { return JsonSerializer::Decode<T>(text).value(); }
}  // namespace

TEST(Teams, AreReadFromTheServicesAnswer) {
    const Team team(TeamData::From(Read<TeamDTO>(R"({
        "_id": "t1", "type": 1, "owner": "a", "requiredLevel": 56, "membersCount": 12,
        "members": [{"_id": "b", "score": 5}, {"_id": "a", "score": 9, "helps": 2}]})")));
    EXPECT_TRUE(team.IsClosed());
    EXPECT_EQ(team.RequiredLevelHumanNumber(), 57);
    const std::vector<TeamUser> members = SortByScore(team.GetMembers());
    ASSERT_EQ(members.size(), 2u);
    EXPECT_TRUE(members[0].IsTeamOwner() && members[0].Id() == "a" && members[0].HasTeam());
    EXPECT_FALSE(members[1].IsTeamOwner());
    EXPECT_TRUE(Team(TeamData::From(Read<TeamDTO>(R"({"type": "closed"})"))).IsClosed());
    EXPECT_FALSE(Team().GetMembers().size() || Team().Exists());

    Team edited = team;
    edited.ApplyTeamSettings({.Name = "Owls", .Type = "open"});
    EXPECT_EQ(team.Name(), "Owls") << "all copies share their data";
}

TEST(TeamChat, ReadsMessagesAndHelpRequests) {
    const ChatMessages chat = ChatMessages::From(Read<GetTeamChatResult>(R"({
        "messages": [
            {"_id": "1", "type": "system", "meta": {"trigger": "profile-added"},
             "sender": {"userName": "Ada"}},
            {"_id": "2", "type": "text", "text": "Ahoy", "sender": {"_id": "b"}},
            {"text": "without an id"}],
        "levelHelpRequests": [
            {"_id": "5", "attempts": 2, "helpers": [{"passedLevel": false}]},
            {"_id": "6", "attempts": 2, "helpers": [{"passedLevel": false}, {"passedLevel": false}]},
            {"_id": "7", "attempts": 9, "helpers": [{"profile": {"_id": "x"}, "passedLevel": true}]},
            {"_id": "8", "claimed": true}],
        "tierHelpRequests": [
            {"_id": "4", "type": "A,,B", "receivedItems": [{"sender": "x"}, {"sender": "y"}],
             "tiers": [{"helps": 2, "reward": 2}, {"helps": 6, "reward": 5}]}],
        "lifeRequests": [{"_id": "3", "amount": 5}]})"));
    ASSERT_EQ(chat.TextMessages.size(), 2u);
    EXPECT_EQ(chat.TextMessages[0].MessageText(), "Ada joined the team.");
    EXPECT_FALSE(chat.TextMessages[0].Sender);
    EXPECT_EQ(chat.TextMessages[1].MessageText(), "Ahoy");

    const std::vector<RequestChatMessage>& asked = chat.RequestMessages;
    ASSERT_EQ(asked.size(), 6u);
    std::string ids, claimable;
    for (const RequestChatMessage& one : asked) {
        ids += one.Id;
        if (one.Type == ChatMessageType::LevelHelpRequest && one.CanBeClaimed())
            claimable += one.Id;
    }
    EXPECT_EQ(ids, "345678") << "lives, boosters, levels";
    EXPECT_EQ(claimable, "67");
    EXPECT_TRUE(asked[3].HasAllAttemptsFailed());
    EXPECT_EQ(asked[4].GetFirstSuccessfulAttempt()->profile.Id, "x");
    EXPECT_EQ(asked[1].Boosters, (std::vector<std::string>{"A", "B"}));
    EXPECT_EQ(asked[1].AmountRequested(), 6);
    EXPECT_TRUE(asked[1].HasReceivedMinimumHelps() && asked[1].HasProfileContributed("y"));
    EXPECT_EQ(asked[0].AmountRequested(), 5);
}

// The time comes from the service, in case the machine's clock is wrong or the player changes it.
TEST(TeamClock, UsesTheServicesTimeAndReportsWhenToAskAgain) {
    const OpenedStore store;
    FakeLifeCycle lifeCycle;
    struct : ICloudResponseEvents {
    } responses;
    TeamEvents events;
    Time time(responses, lifeCycle);
    const auto secondsAhead = [&] {
        return (DateTime::UtcNow() - time.GetCurrentTime()).Seconds();
    };
    const auto tell = [&](std::int64_t behind) {
        responses.ServerTimeUpdated.Raise(int(DateHelper::UnixNow() - behind));
    };
    tell(100);
    EXPECT_NEAR(double(secondsAhead()), 100, 1);
    lifeCycle.ApplicationWillEnterForeground.Raise();
    EXPECT_EQ(time.GetCurrentTime().ticks, time.GetCurrentTime().ticks) << "the clock has stopped";

    tell(0);
    PlayerPrefsSignedString slot("Team", "LifeRequestCooldown");
    double duration = 14400;
    Cooldown cooldown([&] { return duration; }, slot, time, events);
    EXPECT_FALSE(cooldown.IsActive());
    cooldown.Begin();
    EXPECT_NEAR(cooldown.GetRemainingSeconds(), 14400, 2);
    Cooldown next([&] { return duration; }, slot, time, events);
    duration = 60;
    events.TeamsInitialized.Raise();
    EXPECT_NEAR(next.GetRemainingSeconds(), 60, 2) << "never longer than the configured duration";
    next.Clear();
    EXPECT_FALSE(next.IsActive());
}
