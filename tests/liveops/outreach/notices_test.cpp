#include "economy/lives/ILivesManager.h"
#include "foundation/fibers/fiber.h"
#include "level/next/IMainLevels.h"
#include "liveops/outreach/AskForNotifications.h"
#include "liveops/outreach/no_push.h"
#include "liveops/placements/no_views.h"
#include "persistence/store/opened_store.h"
#include "ui/views/canvas/canvas_views.h"

void RegisterAskForNotificationsClasses();

namespace {
template <class T> struct Given : IConfigGetter<T> {
    explicit Given(T config) : config(config) {}
    std::shared_ptr<const T> Get() const override { return std::make_shared<T>(config); }
    T config;
};

// A player's level, lives and answers.
struct NoticesTest : testing::Test, IMainLevels, IShowAskForNotificationFlowFactory, ILivesManager {
    struct Question : IShowAskForNotificationFlow {
        explicit Question(NoticesTest& player) : player(player) {}
        Routine Show(EnumeratorResult<bool> accepted) override {
            ++player.asked;
            if (player.saysYes) accepted.value = true;
            co_return;
        }
        NoticesTest& player;
    };
    std::unique_ptr<IShowAskForNotificationFlow> CreateFlow() override {
        return std::make_unique<Question>(*this);
    }

    int GetFarthestUnlockedLevelIndex() const override { return level - 1; }
    int GetHumanNumberFromLevelIndex(int index) const override { return index + 1; }
    int MaxAvailableLevel() const override { return 100; }

    int LifeRegenerationMaxCount() const override { return 5; }
    bool HasUnlimitedLives() const override { return false; }
    bool IsOutOfLives() const override { return isOutOfLives; }
    void UseLifeIfNotUnlimited(AnalyticsTag) override {}
    int GetTimeLeftForInfiniteLives() const override { return 0; }
    int GetRegenerationTimeLeft() const override { return 0; }

    bool Asks(IPlacementRunnableNoBreak& popUp, int inLevel) {
        level = inLevel;
        const int before = asked;
        questions.OnReturnStarted();
        NoViews views;
        Fiber run(popUp.Run(views), FiberBucket::Manual);
        run.StepUntilTerminated();
        return asked > before;
    }
    // The levels in which the player was asked, as "10 15 ".
    std::string LevelsThatAsk(IPlacementRunnableNoBreak& popUp, int first, int last) {
        std::string levels;
        for (int i = first; i <= last; ++i)
            for (int visit = 0; visit < 2; ++visit)
                if (Asks(popUp, i)) levels += std::to_string(i) + " ";
        return levels;
    }

    OpenedStore store;
    int level = 1, asked = 0;
    bool saysYes = false, isOutOfLives = true;
    struct : NoPushNotification {
        void RegisterForPush() override { ++registrations; }
        int registrations = 0;
    } push;
    struct : IPlacementRunnableRegistry {
        void Register(IPlacementRunnable& runnable) override { ids += runnable.ID() + " "; }
        IPlacementRunnable* Find(std::string_view) const override { return nullptr; }
        std::string ids;
    } registry;
    QuestionTurn questions;
    AskedForNotifications question{*this, push, *this, questions};
    Given<AskForNotificationConfig> steps{AskForNotificationConfig{10, 5}};
    Given<AskForNotificationNoLivesConfig> once{AskForNotificationNoLivesConfig{25}};
    AskForNotificationController inSteps{question, steps, registry};
    AskForNotificationNoLivesController withoutLives{question, once, *this, registry};
};
}  // namespace

TEST_F(NoticesTest, AreOfferedEveryFewLevelsUntilThePlayerAccepts) {
    EXPECT_EQ(registry.ids, "AskForNotificationsPopup AskForNotificationsNoLivesPopup ");
    EXPECT_EQ(LevelsThatAsk(inSteps, 1, 21), "10 15 20 ");
    steps.config.RepeatStep = 0;
    EXPECT_EQ(LevelsThatAsk(inSteps, 25, 30), "");
    steps.config.RepeatStep = 5;
    saysYes = true;
    EXPECT_EQ(LevelsThatAsk(inSteps, 31, 60), "35 ");
    EXPECT_EQ(push.registrations, 1);
    EXPECT_FALSE(Asks(withoutLives, 60)) << "the player has accepted elsewhere";
}

TEST_F(NoticesTest, AreOfferedOnceToPlayersWithoutLives) {
    questions.areAutomatic = false;
    EXPECT_FALSE(Asks(withoutLives, 30)) << "there is no player to answer";
    questions.areAutomatic = true;
    EXPECT_FALSE(Asks(withoutLives, 24));
    isOutOfLives = false;
    EXPECT_FALSE(Asks(withoutLives, 30));
    isOutOfLives = true;
    EXPECT_TRUE(Asks(withoutLives, 30)) << "the earlier visits didn't count";
    EXPECT_FALSE(Asks(withoutLives, 31));
    EXPECT_EQ(push.registrations, 0);
}

TEST_F(CanvasViewsTest, TheQuestionAboutNoticesTakesAnswersWhileItArrives) {
    RegisterAskForNotificationsClasses();
    files[AskForNotificationView::path] = "{ place: {}, Canvas: {}, AskForNotificationView: {} }";
    AskForNotificationViewSystem system(stack);
    for (const bool accepts : {true, false}) {
        const auto flow = system.CreateFlow();
        const EnumeratorResult<bool> accepted;
        const Fiber asking(flow->Show(accepted));
        auto& view = *tree.Root().FindBelow<AskForNotificationView>();
        (accepts ? view.Accepted : view.Closed).Raise();
        for (int i = 0; i < 6; ++i) Frame();
        EXPECT_TRUE(asking.IsTerminated());
        EXPECT_EQ(accepted.value, accepts);
        EXPECT_EQ(stack.Count(), 0);
    }
}
