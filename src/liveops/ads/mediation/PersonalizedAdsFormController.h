// Asks players for their consent to personalised ads, and decides who is asked. Shows the form of
// IUserMessagingPlatform, with a loading view behind it.
#pragma once
#include "foundation/fibers/routine.h"

struct IAnalytics;
struct ITrackingStatus;
struct IUserMessagingPlatform;

// ShowForm opens the view before anything else and closes it on exit, so the two calls come in
// pairs.
struct ILoadingView {
    virtual ~ILoadingView() = default;
    virtual void ShowLoadingView() = 0;
    virtual void CloseLoadingView() = 0;
};

// The first report is sent before the platform is asked for the form, so it also counts forms that
// then end in an error.
struct IPersonalizedAdsConsentAnalyticsReporter {
    virtual ~IPersonalizedAdsConsentAnalyticsReporter() = default;
    virtual void ReportConsentFormShown() = 0;
    virtual void ReportConsentFormClosed() = 0;
};

struct IPersonalizedAdsFormController {
    virtual ~IPersonalizedAdsFormController() = default;
    virtual Routine ShowForm() = 0;  // even if the player has already answered
    virtual bool HasShownFormBefore() const = 0;
    // ShowForm doesn't check this itself. The button in the settings doesn't either, because there
    // the player has chosen to open the form.
    virtual bool ShouldShowForm() const = 0;
};

class PersonalizedAdsFormController : public IPersonalizedAdsFormController {
public:
    PersonalizedAdsFormController(IUserMessagingPlatform& userMessagingPlatform,
                                  ILoadingView& loadingView, const ITrackingStatus& trackingStatus,
                                  IPersonalizedAdsConsentAnalyticsReporter& analyticsReporter)
        : userMessagingPlatform_(userMessagingPlatform),
          loadingView_(loadingView),
          trackingStatus_(trackingStatus),
          analyticsReporter_(analyticsReporter) {}

    Routine ShowForm() override;
    bool HasShownFormBefore() const override;
    bool ShouldShowForm() const override;

private:
    // Only references are kept, so these four objects must outlive the controller and any form
    // routine that is still running.
    IUserMessagingPlatform& userMessagingPlatform_;
    ILoadingView& loadingView_;
    const ITrackingStatus& trackingStatus_;
    IPersonalizedAdsConsentAnalyticsReporter& analyticsReporter_;
};
