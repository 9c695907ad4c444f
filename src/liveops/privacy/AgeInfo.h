// In some countries, players must agree to the terms before they play, and the configuration can
// also require an age. The game asks at each start until the player has agreed once.
#pragma once
#include "IAgeInfoManager.h"
#include "IPlayerConsent.h"
#include "foundation/fibers/enumerator_result.h"
#include "foundation/flows/flow.h"
#include "foundation/records/members.h"

#include <optional>
#include <vector>

class Commands;
class EventClasses;
struct IAnalytics;
struct IApplicationLifeCycleEvents;
struct ISystemInfo;

struct CountryConsentRequirement {
    std::string CountryCode;  // case-sensitive
    bool RequireAge = false;
    int AgeThreshold = 0;  // only used with RequireAge

    void Members(MemberList& m) {
        m("CountryCode", CountryCode);
        m("RequireAge", RequireAge);
        m("AgeThreshold", AgeThreshold);
    }
};

struct AgeInfoConfig {
    struct CountryCodeContainer {
        std::vector<CountryConsentRequirement> CountryConsentRequirements;  // the first one wins

        void Members(MemberList& m) { m("CountryConsentRequirements", CountryConsentRequirements); }
    };

    bool IsActive = false;
    std::optional<CountryCodeContainer> CountryFilter;
    std::string TermsOfServiceURL, PrivacyPolicyURL;  // empty for the game's own pages

    void Members(MemberList& m) {
        m("isActive", IsActive);
        m("countryFilter", CountryFilter);
        m("termsOfServiceURL", TermsOfServiceURL);
        m("privacyPolicyURL", PrivacyPolicyURL);
    }
    const CountryConsentRequirement* Find(std::string_view countryCode) const;  // or null
};

// Both flows set the result to true if the player agrees.
struct IAgeInfoFlowFactory {
    virtual ~IAgeInfoFlowFactory() = default;
    virtual std::shared_ptr<IFlow> CreateAgeFlow(int requiredAge,
                                                 EnumeratorResult<bool> acceptedResult) = 0;
    virtual std::shared_ptr<IFlow> CreateConsentFlow(EnumeratorResult<bool> acceptedResult) = 0;
};

class AgeInfoManager : public IAgeInfoManager {
public:
    struct IDataProvider {
        virtual ~IDataProvider() = default;
        virtual std::shared_ptr<const AgeInfoConfig> Config() const = 0;
        virtual void ShowInvalidAgeView(int ageThreshold) = 0;
    };

    AgeInfoManager(IAgeInfoFlowFactory& flowFactory, IAnalytics& analytics, IDataProvider& provider,
                   const ISystemInfo& systemInfo, IApplicationLifeCycleEvents& lifeCycle)
        : flowFactory_(flowFactory),
          analytics_(analytics),
          provider_(provider),
          systemInfo_(systemInfo),
          lifeCycle_(lifeCycle) {}

    bool UserHasConsented() const;
    bool DoesCountryRequireConsent() const { return Requirement().has_value(); }
    bool DoesCountryRequireAgeInput() const;
    int GetAgeThreshold() const;  // 0: any age will do
    bool ShouldShowPopup() const;
    Routine TryShowPopup();

private:
    std::optional<CountryConsentRequirement> Requirement() const;  // of the player's country
    void SetUserHasConsented();

    IAgeInfoFlowFactory& flowFactory_;
    IAnalytics& analytics_;
    IDataProvider& provider_;
    const ISystemInfo& systemInfo_;
    IApplicationLifeCycleEvents& lifeCycle_;
};

class AgeInfoPlayerConsent : public IPlayerConsent {
public:
    explicit AgeInfoPlayerConsent(AgeInfoManager& manager) : manager_(manager) {}
    int GetPriority() const override { return 1; }
    bool ShouldShow() const override { return true; }
    Routine Show() override { return manager_.TryShowPopup(); }

private:
    AgeInfoManager& manager_;
};

class AgeInfoManagerSystem {
public:
    AgeInfoManagerSystem(IAnalytics& analytics, AgeInfoManager::IDataProvider& dataProvider,
                         IPlayerConsentRegistry& playerConsentRegistry,
                         IAgeInfoFlowFactory& flowFactory, const ISystemInfo& systemInfo,
                         IApplicationLifeCycleEvents& lifeCycle)
        : ageInfoManager(flowFactory, analytics, dataProvider, systemInfo, lifeCycle) {
        playerConsentRegistry.AddConsent(consent_);
    }
    AgeInfoManager ageInfoManager;

private:
    AgeInfoPlayerConsent consent_{ageInfoManager};
};

struct ConsentCommands {
    ConsentCommands(Commands& commands, const AgeInfoManager& manager,
                    const ISystemInfo& systemInfo);
};

void AddAgeInfoEvents(EventClasses& events);
