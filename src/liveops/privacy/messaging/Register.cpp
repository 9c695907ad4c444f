#include "AdConsentView.h"
#include "GameConsentInformation.h"
#include "boot/di/Container.h"
#include "boot/lifecycle/IApplicationLifeCycleEvents.h"
#include "engine/node/component_classes.h"
#include "engine/web/game_service.h"
#include "foundation/console/commands.h"
#include "foundation/text/format.h"

namespace {
NAMED_ENUM(ConsentAnswer, no, yes)

// Doesn't ask the service before the game has booted.
class UserMessagingPlatformSystem {
public:
    UserMessagingPlatformSystem(IWebRequestFactory& web, ISystemInfo& systemInfo,
                                IViewPresentation& viewPresentation,
                                IApplicationLifeCycleEvents& lifeCycle, Commands& commands)
        : information_(stored_, web, systemInfo, viewPresentation),
          bootCompleted_(lifeCycle.BootCompleted.Connect([this] {
              if (!gameService.address.empty()) userMessagingPlatform.Initialize();
          })),
          changed_(
              stored_.Changed.Connect([this] { userMessagingPlatform.ConsentStored.Raise(); })) {
        commands.Add("Ads.Consent",
                     "Prints whether the player must be asked about ads, and how many purposes are "
                     "allowed. With an answer, gives that first",
                     {{"answer"}}, [this](std::optional<ConsentAnswer> answer) {
                         return AnswerAndPrint(answer);
                     });
    }

private:
    Routine AnswerAndPrint(std::optional<ConsentAnswer> answer) {
        while (information_.IsAsking()) co_yield NextStep;
        if (answer)
            information_.StoreAnswer(*answer == ConsentAnswer::yes ? PurposesConsent::AcceptAll()
                                                                   : PurposesConsent::DenyAll());
        const char* const state = userMessagingPlatform.HasUserConsentBefore()    ? "given"
                                  : userMessagingPlatform.IsUserConsentRequired() ? "needed"
                                                                                  : "not-needed";
        PrintLine(Format("consent {0} {1}", state,
                         userMessagingPlatform.GetUserConsent().PurposesConsent.CountGranted()));
    }

    StoredConsent stored_;
    GameConsentInformation information_;
    GoogleUserConsentForm form_{information_};
    NativeUserConsentRepository repository_{stored_};

public:
    UserMessagingPlatform userMessagingPlatform{information_, form_, repository_};

private:
    const Connection bootCompleted_, changed_;
};
}  // namespace

void RegisterUserMessagingPlatform(Container& c) {
    constexpr auto platform = "UserMessagingPlatformSystemComposer";
    c.Add<UserMessagingPlatformSystem, IWebRequestFactory, ISystemInfo, IViewPresentation,
          IApplicationLifeCycleEvents, Commands>(platform);
    c.Provides(platform, &UserMessagingPlatformSystem::userMessagingPlatform)
        .As<IUserMessagingPlatform>();
}

void RegisterUserMessagingPlatformClasses() { RegisterComponent<AdConsentView>("AdConsentView"); }
