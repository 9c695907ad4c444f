// Finds out whether a player must be asked about personalised ads, asks, and returns the answer.
#pragma once
#include "UserConsent.h"
#include "foundation/events/event.h"
#include "foundation/fibers/enumerator_result.h"
#include "foundation/fibers/routine.h"

struct IUserMessagingPlatform {
    virtual ~IUserMessagingPlatform() = default;
    Event<const UserConsent&> OnUserConsent;  // the form was closed, with or without an answer
    Event<const UserConsentError&> OnUserConsentFailed;  // the form couldn't be loaded or shown
    Event<> ConsentStored;  // the result of GetUserConsent may have changed, for any reason

    virtual void Initialize() = 0;  // finds out whether this player must be asked
    virtual Routine ShowConsentForm(EnumeratorResult<UserConsentResult> result) = 0;
    virtual UserConsent GetUserConsent() const = 0;  // as it's stored now
    virtual bool IsUserConsentRequired() const = 0;  // also true while that's unknown
    virtual bool HasUserConsentBefore() const = 0;   // there is an answer, yes or no
};
