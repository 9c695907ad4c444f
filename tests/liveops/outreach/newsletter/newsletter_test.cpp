#include "cloud/requests/Endpoints.h"
#include "cloud/requests/OutreachRecords.h"
#include "cloud/requests/SharedRecords.h"
#include "cloud/requests/faked_service.h"
#include "level/next/IMainProgressionModel.h"
#include "liveops/outreach/newsletter/EmailSubscription.h"
#include "persistence/settings/IUserSettingsCloudSynchronizer.h"
#include "persistence/settings/SettingsSections.h"
#include "persistence/settings/UserSettingsManager.h"
#include "story/episodes/IEndOfStory.h"

#include <gtest/gtest.h>

namespace {
using State = EmailSubscriptionPersistableState;

// A player who may want the newsletter.
struct NewsletterTest : testing::Test,
                        IConfigGetter<EmailSubscriptionConfig>,
                        IMainProgressionModel,
                        IEndOfStoryContentReader,
                        IConstantsProvider {
    std::shared_ptr<const EmailSubscriptionConfig> Get() const override {
        return std::make_shared<EmailSubscriptionConfig>(config);
    }
    int GetProgress() const override { return progress; }
    bool IsAtEndOfStoryContent() const override { return isAtEnd; }
    const std::optional<std::string>& GetConstantValue(std::string_view) const override {
        return gameId;
    }
    std::optional<std::string> FindConstantValue(std::string_view) const override { return gameId; }

    // How many levels the player has won each time the question appears, as "20 40 ". Closes each
    // question.
    std::string AskedAt(int first, int last) {
        std::string levels;
        for (progress = first; progress <= last; ++progress) {
            if (!model.ShouldPromptUser()) continue;
            levels += std::to_string(progress) + " ";
            model.SetLastLevelPrompted(progress);
        }
        return levels;
    }
    EmailSubscriptionResult Subscribe(const char* address) {
        const EnumeratorResult<EmailSubscriptionResult> result;
        RunToEnd(model.TrySubscribeUser(address, result));
        return result;
    }
    static SettingsSections Sections() {
        SettingsSections sections;
        sections.Add<State>("EmailSubscription", Table::Public);
        return sections;
    }

    EmailSubscriptionConfig config{.ListName = "General", .SubscriptionReward = GameItemsPackage{}};
    int progress = 0;
    bool isAtEnd = false;
    const std::optional<std::string> gameId = "Demo";
    FakedService service;
    SynchronizerSlot synchronizer;
    const SettingsSections sections = Sections();
    UserSettingsManager document{0, synchronizer, {}, nullptr, sections};
    EmailSubscriptionModel model{{document, *this, *this, *this, service.requests, *this}};
};
}  // namespace

TEST_F(NewsletterTest, IsOfferedEveryFewLevelsUntilThePlayerHasAnswered) {
    EXPECT_EQ(AskedAt(0, 65), "20 40 60 ");
    config.RequireEOCBeforePrompt = true;
    EXPECT_EQ(AskedAt(66, 90), "");
    isAtEnd = true;
    EXPECT_EQ(AskedAt(90, 100), "90 ");
    config.RepeatPromptEveryNLevels = 0;
    EXPECT_EQ(AskedAt(100, 200), "");
    config.RepeatPromptEveryNLevels = 20;
    model.SetUserChosenDontAskAgain(true);
    EXPECT_EQ(AskedAt(200, 300), "");
}

TEST_F(NewsletterTest, PaysForTheFirstSubscriptionThatArrives) {
    EXPECT_FALSE(Subscribe("ada@quay").Success);
    EXPECT_TRUE(service.web.sent.empty()) << "an invalid address isn't sent";
    service.Answer(Endpoints::EmailSubscriptionsSubscribe, NullResult(), -18);
    EXPECT_FALSE(Subscribe("ada@quay.example").Success);
    EXPECT_TRUE(!model.HasUserSubscribed() && model.GetNextReward())
        << "the view still promises the reward";
    service.Answer(Endpoints::EmailSubscriptionsSubscribe, NullResult());
    EXPECT_TRUE(Subscribe("ada@quay.example").Reward);
    const EmailSubscriptionResult again = Subscribe(" bo@quay.example　");
    EXPECT_TRUE(again.Success && !again.Reward && !model.GetNextReward());
    const auto asked = service.LastRequest(Endpoints::EmailSubscriptionsSubscribe);
    EXPECT_EQ(asked.ContactEmail, "bo@quay.example");
    EXPECT_TRUE(asked.ListName->starts_with("demo_general_")) << *asked.ListName;
}

TEST(Newsletter, AcceptsPlausibleAddresses) {
    for (const char* const good : {"a@b.c", "ab@.c", "a.b@c", "a@b@c.d"})
        EXPECT_TRUE(EmailValidator::IsValid(good)) << good;
    for (const char* const bad : {"", "a@.b", "@ab.c", "ada@quay", "ada.quay", "é@b."})
        EXPECT_FALSE(EmailValidator::IsValid(bad)) << bad;
}

TEST(Newsletter, MergeKeepsAnswersFromAllDevices) {
    State state{false, false, 40};
    const State newest{true, false, 20}, last{false, true, 60};
    state.MergeFromOther(newest, nullptr);
    EXPECT_TRUE(state.HasSubscribed && !state.UserChosenDontAskAgain);
    EXPECT_EQ(state.LastLevelUserPrompted, 40);
    state.MergeFromOther(newest, &last);
    EXPECT_TRUE(state.HasSubscribed && state.UserChosenDontAskAgain);
    EXPECT_EQ(state.LastLevelUserPrompted, 60);
}
