#include "AccountEvents.h"

#include "analytics/events/EventClasses.h"
#include "foundation/records/members.h"

static constexpr const char* accountTypeDescription =
    "The account type that is being deleted. Example: facebook or apple";

EventInfo DeleteAccountFailedAnalyticEvent::Info() const {
    return {.name = "deleteAccountFailed",
            .description =
                "The event is sent after the user clicks the delete account button and "
                "there was an error in the process"};
}

void DeleteAccountFailedAnalyticEvent::Members(MemberList& m) {
    m("FailReason", FailReason, "The reason why the delete account request failed");
    m("AccountType", AccountType, accountTypeDescription);
}

EventInfo DeleteAccountSucceedAnalyticEvent::Info() const {
    return {.name = "deleteAccountSucceed",
            .description =
                "The event is sent after the user clicks the delete account button and "
                "the backend successfully registered the deletion request"};
}

void DeleteAccountSucceedAnalyticEvent::Members(MemberList& m) {
    m("AccountType", AccountType, accountTypeDescription);
}

void AddAccountEvents(EventClasses& events) {
    events.Add<DeleteAccountFailedAnalyticEvent>();
    events.Add<DeleteAccountSucceedAnalyticEvent>();
}
