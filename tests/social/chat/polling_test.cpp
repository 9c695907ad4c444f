#include "foundation/fibers/fiber_ctrl.h"
#include "foundation/time/clock.h"
#include "social/chat/Chat.h"
#include "social/chat/PeriodicChatSynchronizer.h"
#include "social/chat/ViewChatState.h"
#include "social/teams/ITeamUserAccount.h"
#include "social/teams/views/ITeamViewState.h"

#include <gtest/gtest.h>

using namespace teams;

namespace {
struct QuietChat : IChat {
    void SendMessage(std::string) override {}
    std::string TakeUnsentText() override { return {}; }
    void AddUnsentText(const std::string&) override {}
    std::vector<Message> GetAllMessages() const override { return {}; }
    std::vector<Message> GetUnreportedMessages() const override { return {}; }
    ChatMessage GetLatestMessage() const override { return {}; }
    int GetOnlineMembersCount() const override { return 0; }
    void ReportMessage(const Message&) override {}
    void RegisterFilter(Filter) override {}
    Routine Synchronize() override { co_return; }
};

struct Window : ITeamViewState {
    bool IsOpen() const override { return isOpen; }
    bool isOpen = false;
};

struct FakeUserAccount : ITeamUserAccount {
    const std::string& MyProfileId() const override { return id; }
    const std::string& MyCountry() const override { return id; }
    TeamUser MyTeamUser() const override { return TeamUser({}); }
    Team MyTeam() const override { return Team({.Id = id}); }
    bool IsTeamKnown() const override { return true; }
    void UpdateMyTeamSettingsLocally(const TeamSettings&) override {}
    std::string id = "owls";
};
}  // namespace

TEST(PeriodicChatSynchronizer, FetchesMoreOftenWhileTheChatIsRead) {
    QuietChat chat;
    ViewChatState reading;
    FakeUserAccount ada;
    Window window;
    const PeriodicChatSynchronizer polling(chat, reading, ada, window);
    int fetches = 0;
    const Connection fetched = chat.SynchronizationStarted.Connect([&] { ++fetches; });
    const auto inTenMinutes = [&] {
        fetches = 0;
        for (int second = 0; second < 600; ++second) {
            frameClock.unscaledTime += 1;
            FiberCtrl::Step();
        }
        return fetches;
    };
    EXPECT_EQ(inTenMinutes(), 0);
    window.isOpen = true;
    window.StateChanged.Raise();
    EXPECT_NEAR(inTenMinutes(), 10, 1);
    reading.SetIsBeingViewed(true);
    EXPECT_NEAR(inTenMinutes(), 100, 5);
    window.isOpen = false;
    window.StateChanged.Raise();
    EXPECT_EQ(inTenMinutes(), 0);
}
