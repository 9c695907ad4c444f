// Asks players whether they want notifications: every few levels, and once when they have run out
// of lives. After a "yes", the game doesn't ask again.
#pragma once
#include "AskForNotificationView.h"
#include "IPushNotification.h"
#include "boot/configuration/IConfigGetter.h"
#include "foundation/records/members.h"
#include "liveops/placements/IPlacementRunnable.h"
#include "liveops/placements/QuestionTurn.h"

struct ILivesManager;
struct IMainLevels;

// The "AskForNotifications" section of the configuration. The game asks at LevelRequired, then
// every RepeatStep levels. If RepeatStep is 0, it only asks players who have run out of lives.
struct AskForNotificationConfig {
    int LevelRequired = 0, RepeatStep = 0;
    void Members(MemberList& m) {
        m("LevelRequired", LevelRequired);
        m("RepeatStep", RepeatStep);
    }
};

// The "AskForNotificationsNoLives" section of the configuration.
struct AskForNotificationNoLivesConfig {
    int LevelRequired = 0;
    void Members(MemberList& m) { m("LevelRequired", LevelRequired); }
};

// Asks the question, and remembers a "yes".
class AskedForNotifications {
public:
    static constexpr auto ACCEPTED_NOTIFICATION_KEY =
        "AskForNotificationManager|AcceptedNotification";

    AskedForNotifications(IMainLevels& mainLevels, IPushNotification& pushNotification,
                          IShowAskForNotificationFlowFactory& flows, QuestionTurn& questions)
        : mainLevels_(mainLevels),
          pushNotification_(pushNotification),
          flows_(flows),
          questionTurn_(questions) {}

    int Level() const;  // the player's level, counted from 1
    bool HasAccepted() const;
    bool CanAskNow() const { return questionTurn_.IsFree(); }
    Routine AskPlayer() const;
    // Called when the player has answered "yes", or has turned on notifications in the settings.
    void Accept() const;

private:
    const IMainLevels& mainLevels_;
    IPushNotification& pushNotification_;
    IShowAskForNotificationFlowFactory& flows_;
    QuestionTurn& questionTurn_;
};

class AskForNotificationController : public IPlacementRunnableNoBreak {
public:
    static constexpr auto LAST_LEVEL_KEY = "AskForNotifications|LastLevelUsedForNotification";

    AskForNotificationController(AskedForNotifications& asked,
                                 IConfigGetter<AskForNotificationConfig>& config,
                                 IPlacementRunnableRegistry& registry)
        : asked_(asked), config_(config) {
        registry.Register(*this);
    }
    std::string ID() const override { return "AskForNotificationsPopup"; }
    Routine Run(IPlacementViewMediator&) override;

private:
    bool ShouldShow() const;

    const AskedForNotifications& asked_;
    IConfigGetter<AskForNotificationConfig>& config_;
};

class AskForNotificationNoLivesController : public IPlacementRunnableNoBreak {
public:
    static constexpr auto ASK_FOR_NOTIFICATION_SHOWN_KEY =
        "AskForNotificationNoLivesManager|AlreadyShown";

    AskForNotificationNoLivesController(AskedForNotifications& asked,
                                        IConfigGetter<AskForNotificationNoLivesConfig>& config,
                                        ILivesManager& livesManager,
                                        IPlacementRunnableRegistry& registry)
        : asked_(asked), config_(config), livesManager_(livesManager) {
        registry.Register(*this);
    }
    std::string ID() const override { return "AskForNotificationsNoLivesPopup"; }
    Routine Run(IPlacementViewMediator&) override;

private:
    bool ShouldShow() const;

    const AskedForNotifications& asked_;
    IConfigGetter<AskForNotificationNoLivesConfig>& config_;
    const ILivesManager& livesManager_;
};
