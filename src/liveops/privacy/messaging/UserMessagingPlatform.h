/*
 * Connects the game's consent interface to the consent form, the consent information and the
 * answer kept on the device. The native bridge supplies text, the repository turns it into a
 * UserConsent, and the platform class combines that with the form. Neither class keeps a copy of
 * the answer, so GetUserConsent asks for it again at each call.
 */
#pragma once
#include "GoogleUserConsentForm.h"
#include "IUserMessagingPlatform.h"

// Returns what the device has stored, as JSON. Empty if there is nothing.
struct IUserConsentNativeBridge {
    virtual ~IUserConsentNativeBridge() = default;
    virtual std::string GetUserConsent() const = 0;
};

struct IUserConsentRepository {
    virtual ~IUserConsentRepository() = default;
    virtual UserConsent GetUserConsent() const = 0;
};

class NativeUserConsentRepository : public IUserConsentRepository {
public:
    explicit NativeUserConsentRepository(const IUserConsentNativeBridge& bridge)
        : bridge_(bridge) {}
    UserConsent GetUserConsent() const override;

private:
    // Held by reference: the bridge must outlive the repository.
    const IUserConsentNativeBridge& bridge_;
};

class UserMessagingPlatform : public IUserMessagingPlatform {
public:
    UserMessagingPlatform(IConsentInformation& information, IUserConsentForm& form,
                          const IUserConsentRepository& repository)
        : information_(information), consentFormService_(form), consentRepository_(repository) {}

    void Initialize() override;
    Routine ShowConsentForm(EnumeratorResult<UserConsentResult> result) override;
    UserConsent GetUserConsent() const override { return consentRepository_.GetUserConsent(); }
    bool IsUserConsentRequired() const override { return consentFormService_.IsFormRequired(); }
    // Looks only at the status, not at the purposes, so true doesn't mean that the player granted
    // anything.
    bool HasUserConsentBefore() const override {
        return information_.ConsentStatus() == IConsentInformation::Status::Obtained;
    }

private:
    IConsentInformation& information_;
    IUserConsentForm& consentFormService_;
    const IUserConsentRepository& consentRepository_;
};
