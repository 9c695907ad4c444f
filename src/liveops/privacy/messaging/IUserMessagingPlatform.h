// Asks players whether ads may be chosen for them, where a service says that they must be asked,
// and knows what they have answered.
#pragma once
#include "UserConsent.h"
#include "foundation/events/event.h"
#include "foundation/fibers/enumerator_result.h"
#include "foundation/fibers/routine.h"

struct IUserMessagingPlatform {
    virtual ~IUserMessagingPlatform() = default;
    Event<const UserConsent&> OnUserConsent;  // a form was shown; perhaps it was closed as it stood
    Event<const UserConsentError&> OnUserConsentFailed;  // … or couldn't be
    Event<> ConsentStored;  // GetUserConsent may answer something else now, however that came

    virtual void Initialize() = 0;  // asks the service who must be asked
    virtual Routine ShowConsentForm(EnumeratorResult<UserConsentResult> result) = 0;
    virtual UserConsent GetUserConsent() const = 0;  // as it is stored at this moment
    virtual bool IsUserConsentRequired() const = 0;  // also while nobody knows that yet
    virtual bool HasUserConsentBefore() const = 0;   // yes or no: there is an answer
};
