/*
 * Runs the consent form as a routine and answers whether it has been or should be shown, from the
 * system's tracking status and the messaging platform's state.
 */
#include "PersonalizedAdsFormController.h"

#include "MedvaneLog.h"
#include "liveops/outreach/ITrackingStatus.h"
#include "liveops/privacy/messaging/IUserMessagingPlatform.h"

bool PersonalizedAdsFormController::HasShownFormBefore() const {
    return userMessagingPlatform_.HasUserConsentBefore();
}

// Only asks players who have allowed tracking, and those whose system doesn't ask about it.
bool PersonalizedAdsFormController::ShouldShowForm() const {
    using enum TrackingAuthorizationStatus;
    const TrackingAuthorizationStatus status = trackingStatus_.GetTrackingAuthorizationStatus();
    // Both conditions must hold: an Authorized player who needs no consent isn't asked, and with a
    // status other than these two the platform isn't even queried.
    return (status == Authorized || status == NotSupported) &&
           userMessagingPlatform_.IsUserConsentRequired();
}

Routine PersonalizedAdsFormController::ShowForm() {
    loadingView_.ShowLoadingView();
    analyticsReporter_.ReportConsentFormShown();
    // Set up before the form opens, so that the closing report and the removal of the loading view
    // also happen if the routine ends early.
    co_yield OnExit([this] {
        analyticsReporter_.ReportConsentFormClosed();
        loadingView_.CloseLoadingView();
    });
    const EnumeratorResult<UserConsentResult> result;
    co_yield userMessagingPlatform_.ShowConsentForm(result);
    if (!result.value.Succeeded)
        Log::Error(medvaneLog, "ErrorConsent: {0}: {1}", result.value.Error.Message,
                   result.value.Error.Code);
}
