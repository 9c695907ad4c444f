/*
 * Reads the player's stored consent and runs the consent form. The form itself reports only an
 * error or none, so after it closes ShowConsentForm takes the answer from the repository, by the
 * same path as other queries. Whoever waits for the routine finds the outcome in result, while
 * listeners get it through one of two events.
 */
#include "UserMessagingPlatform.h"

#include "foundation/log/log.h"
#include "foundation/records/json_serializer.h"

static constexpr LogCategory messagingLog{"UserMessagingPlatform"};

// If the stored text is missing or can't be read, nothing is allowed.
UserConsent NativeUserConsentRepository::GetUserConsent() const {
    const std::string stored = bridge_.GetUserConsent();
    if (stored.empty()) return {};
    const auto read = JsonSerializer::Decode<ConsentDTO>(stored, JsonSerializer::Strict);
    return read ? read->ToUserConsent() : UserConsent();
}

void UserMessagingPlatform::Initialize() {
    information_.Update(false, [](const std::optional<FormError>& error) {
        if (error)
            Log::Error(messagingLog, "Initialize: Error updating user consent: {0}: {1}",
                       error->ErrorCode, error->Message);
        else
            Log::Info(messagingLog, "User consent updated");
    });
}

Routine UserMessagingPlatform::ShowConsentForm(EnumeratorResult<UserConsentResult> result) {
    // Show fills this in while the routine waits. No value afterwards means that the form ended
    // without an error.
    const EnumeratorResult<std::optional<FormError>> failure;
    co_yield consentFormService_.Show(failure);
    if (const std::optional<FormError>& error = failure.value) {
        result.value = UserConsentResult::Failed({error->ErrorCode, error->Message});
        OnUserConsentFailed.Raise(result.value.Error);
    } else {
        result.value = UserConsentResult::Succeed(GetUserConsent());
        OnUserConsent.Raise(result.value.Consent);
    }
    Log::Info(messagingLog, "{0}", ToText(result.value));
}
