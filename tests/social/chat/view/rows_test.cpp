#include "social/chat/view/ChatRow.h"
#include "social/teams/ChatMessages.h"
#include "ui/views/WrittenScreen.h"

void RegisterTeamChatClasses();

using namespace teams;

namespace {
struct ChatRowTest : WrittenScreen {
    static void SetUpTestSuite() { RegisterOnce({RegisterTeamChatClasses}); }
};
}  // namespace

TEST_F(ChatRowTest, CupsShowTheShareOfReceivedLives) {
    files["cup"] = "{ children: { Full: {} } }";
    const Node& cups = Show(R"({ ChatRow: { cups: "." }, children: {
        A: { like: "cup" }, B: { like: "cup" }, C: { like: "cup" }, D: { like: "cup" }, E: { like: "cup" } } })");
    const struct {
        int requested, received;
        const char* expected;
    } cases[] = {{3, 2, "110"},   {5, 0, "00000"}, {5, 5, "11111"}, {8, 1, "00000"},
                 {8, 5, "11100"}, {8, 7, "11110"}, {8, 8, "11111"}, {2, 4, "11"}};
    for (const auto& [requested, received, expected] : cases) {
        RequestChatMessage message;
        message.Type = ChatMessageType::LifeRequest;
        message.RequestedCount = requested;
        message.ContributorIds.resize(std::size_t(received));
        cups.Find<ChatRow>()->Show(message, "ada", {});
        std::string shown;
        for (const Node* const cup : cups.Children())
            if (cup->ActiveSelf()) shown += cup->Children()[0]->ActiveSelf() ? '1' : '0';
        EXPECT_EQ(shown, expected) << requested << ' ' << received;
    }
}

TEST_F(ChatRowTest, ThankYouNoteIsShownIfThanked) {
    const Node& row = Show(R"({ ChatRow: { thanks: "Thanks" }, children: { Thanks: {} } })");
    for (const bool isThanked : {false, true}) {
        row.Find<ChatRow>()->Show({}, "ada", {.HasReward = isThanked});
        EXPECT_EQ(row.Children()[0]->ActiveSelf(), isThanked);
    }
}
