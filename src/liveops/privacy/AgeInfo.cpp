#include "AgeInfo.h"

#include "analytics/events/EventClasses.h"
#include "analytics/events/IAnalytics.h"
#include "boot/lifecycle/IApplicationLifeCycleEvents.h"
#include "foundation/console/commands.h"
#include "foundation/flows/run_flow.h"
#include "foundation/text/format.h"
#include "persistence/device/ISystemInfo.h"
#include "persistence/store/KorvanePlayerPrefs.h"

#include <algorithm>

namespace {
constexpr auto consentedKey = "age_info_collected";

struct UserConsentEvent : BasicEvent {
    UserConsentEvent() = default;
    explicit UserConsentEvent(std::string viewName) : ViewName(std::move(viewName)) {}

    RequiredParam<std::string> ViewName;
    EventInfo Info() const override { return {.name = "userConsent", .category = "AgeInfo"}; }
    void Members(MemberList& m) override {
        m("ViewName", ViewName);
        BasicEvent::Members(m);
    }
};
}  // namespace

void AddAgeInfoEvents(EventClasses& events) { events.Add<UserConsentEvent>(); }

const CountryConsentRequirement* AgeInfoConfig::Find(std::string_view countryCode) const {
    if (!CountryFilter) return nullptr;
    const auto& all = CountryFilter->CountryConsentRequirements;
    const auto found = std::ranges::find(all, countryCode, &CountryConsentRequirement::CountryCode);
    return found == all.end() ? nullptr : &*found;
}

std::optional<CountryConsentRequirement> AgeInfoManager::Requirement() const {
    const auto config = provider_.Config();
    const auto* const found = config->Find(systemInfo_.GetLocaleCountryCode());
    return found ? std::optional(*found) : std::nullopt;
}

bool AgeInfoManager::DoesCountryRequireAgeInput() const {
    const auto requirement = Requirement();
    return requirement && requirement->RequireAge;
}

int AgeInfoManager::GetAgeThreshold() const {
    const auto requirement = Requirement();
    return requirement && requirement->RequireAge ? requirement->AgeThreshold : 0;
}

bool AgeInfoManager::UserHasConsented() const { return KorvanePlayerPrefs::GetBool(consentedKey); }

void AgeInfoManager::SetUserHasConsented() {
    KorvanePlayerPrefs::SetBool(consentedKey, true);
    KorvanePlayerPrefs::WriteAtFrameEnd();
}

bool AgeInfoManager::ShouldShowPopup() const {
    return provider_.Config()->IsActive && !UserHasConsented() && DoesCountryRequireConsent();
}

Routine AgeInfoManager::TryShowPopup() {
    if (!ShouldShowPopup()) co_return;
    const bool requireAgeInput = DoesCountryRequireAgeInput();
    const EnumeratorResult<bool> accepted;
    co_yield lifeCycle_.WaitForPlayer(
        RunFlow(requireAgeInput ? flowFactory_.CreateAgeFlow(GetAgeThreshold(), accepted)
                                : flowFactory_.CreateConsentFlow(accepted)));
    if (!accepted) co_return;
    SetUserHasConsented();
    analytics_.LogEvent(UserConsentEvent(requireAgeInput ? "AgeInfoView" : "UserConsentView"));
    OnConsentViewClosed.Raise();
}

ConsentCommands::ConsentCommands(Commands& commands, const AgeInfoManager& manager,
                                 const ISystemInfo& systemInfo) {
    commands.Add("Consent.Print",
                 "Prints the player's country, and whether the terms have been accepted",
                 [&manager, &systemInfo] {
                     const char* const state = manager.UserHasConsented()  ? "given"
                                               : manager.ShouldShowPopup() ? "open"
                                                                           : "none";
                     PrintLine(Format("{0} {1}", systemInfo.GetLocaleCountryCode(), state));
                 });
}
