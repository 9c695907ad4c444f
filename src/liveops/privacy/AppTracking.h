// On some systems, apps must ask players before they track them. There, the game asks after its own
// questions, until it has an answer. With NoAppTrackingAuthorization, nobody is asked, and the
// status is NotSupported.
#pragma once
#include "IPlayerConsent.h"
#include "boot/configuration/IConfigGetter.h"
#include "liveops/outreach/ITrackingStatus.h"
#include "persistence/store/KorvanePlayerPrefs.h"
#include "persistence/store/LocalStorageJSONObject.h"

#include <functional>

class EventClasses;
struct IAnalytics;

struct AppTrackingConfig {
    std::string EnableFromIOSVersion;  // "14.5.0"; if it's empty, the game never asks

    void Members(MemberList& m) { m("EnableFromIOSVersion", EnableFromIOSVersion); }
};

// The system's own question.
struct IAppTrackingAuthorization {
    virtual ~IAppTrackingAuthorization() = default;
    virtual void RequestAppTrackingAuthorization(std::function<void()> authorizationCompleted) = 0;
    virtual TrackingAuthorizationStatus GetAppTrackingAuthorizationStatus() const = 0;
};

struct NoAppTrackingAuthorization : IAppTrackingAuthorization {
    void RequestAppTrackingAuthorization(std::function<void()>) override {}
    TrackingAuthorizationStatus GetAppTrackingAuthorizationStatus() const override {
        return TrackingAuthorizationStatus::NotSupported;
    }
};

// Whether the game may still ask on this device.
class TrackingRequestState {
public:
    bool IsRequestAllowed() const { return state_.isRequestAllowed; }
    void DoNotAllowMoreRequests() {
        state_.isRequestAllowed = false;
        storage_.Save(state_);
    }

private:
    struct PersistableState {
        bool isRequestAllowed = true;
        void Members(MemberList& m) { m("isRequestAllowed", isRequestAllowed); }
    };
    PlayerPrefsSignedString slot_{"KorvaneModules.AppTracking.AdvertisementIdAccess",
                                  "IsMoreRequestsAllowed"};
    LocalStorageJSONObject<PersistableState> storage_{slot_};
    PersistableState state_ = storage_.Load();
};

class TrackingStatus : public ITrackingStatus {
public:
    TrackingStatus(IAppTrackingAuthorization& authorization, TrackingRequestState& state,
                   IAnalytics& analytics)
        : authorization_(authorization), state_(state), analytics_(analytics) {}

    TrackingAuthorizationStatus GetTrackingAuthorizationStatus() const override {
        return authorization_.GetAppTrackingAuthorizationStatus();
    }
    void Request();  // the answer arrives later

private:
    void OnAnswer();

    IAppTrackingAuthorization& authorization_;
    TrackingRequestState& state_;
    IAnalytics& analytics_;
};

class AppTrackingPlayerConsent : public IPlayerConsent {
public:
    AppTrackingPlayerConsent(TrackingStatus& status, const TrackingRequestState& state,
                             const ISystemInfo& systemInfo,
                             IConfigGetter<AppTrackingConfig>& config)
        : status_(status), state_(state), systemInfo_(systemInfo), config_(config) {}

    int GetPriority() const override { return 0; }
    bool ShouldShow() const override { return IsEnabled() && state_.IsRequestAllowed(); }
    Routine Show() override;

private:
    bool IsEnabled() const;

    TrackingStatus& status_;
    const TrackingRequestState& state_;
    const ISystemInfo& systemInfo_;
    IConfigGetter<AppTrackingConfig>& config_;
};

class AppTrackingSystem {
public:
    AppTrackingSystem(IAnalytics& analytics, const ISystemInfo& systemInfo,
                      IConfigGetter<AppTrackingConfig>& config,
                      IPlayerConsentRegistry& playerConsentRegistry,
                      IAppTrackingAuthorization& authorization)
        : trackingStatus(authorization, state_, analytics),
          consent_(trackingStatus, state_, systemInfo, config) {
        playerConsentRegistry.AddConsent(consent_);
    }

private:
    TrackingRequestState state_;

public:
    TrackingStatus trackingStatus;

private:
    AppTrackingPlayerConsent consent_;
};

void AddAppTrackingEvents(EventClasses& events);
