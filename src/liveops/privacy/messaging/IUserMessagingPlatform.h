// Asks players whether ads may be personalised, if a service says that they must be asked, and
// returns what they have answered.
#pragma once
#include "UserConsent.h"
#include "foundation/events/event.h"
#include "foundation/fibers/enumerator_result.h"
#include "foundation/fibers/routine.h"

struct IUserMessagingPlatform {
    virtual ~IUserMessagingPlatform() = default;
    Event<const UserConsent&> OnUserConsent;  // a form was shown, and perhaps just closed
    Event<const UserConsentError&> OnUserConsentFailed;  // the form couldn't be shown
    Event<> ConsentStored;  // the result of GetUserConsent may have changed, for any reason

    virtual void Initialize() = 0;  // asks the service whether this player must be asked
    virtual Routine ShowConsentForm(EnumeratorResult<UserConsentResult> result) = 0;
    virtual UserConsent GetUserConsent() const = 0;  // as it's stored now
    virtual bool IsUserConsentRequired() const = 0;  // also true while that's unknown
    virtual bool HasUserConsentBefore() const = 0;   // there is an answer, yes or no
};
