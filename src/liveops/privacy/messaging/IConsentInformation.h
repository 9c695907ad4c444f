// The external service that decides which players must be asked about ads, and provides the form
// for it. Each callback is called at most once, on the main thread.
#pragma once
#include <functional>
#include <memory>
#include <optional>
#include <string>

struct FormError {
    int ErrorCode = 0;
    std::string Message;
};
using FormCallback = std::function<void(const std::optional<FormError>& error)>;

struct IConsentForm {
    virtual ~IConsentForm() = default;  // closes the form
    virtual void Show(FormCallback onDismissed) = 0;
};

struct IConsentInformation {
    enum class Status { Unknown, NotRequired, Required, Obtained };

    virtual ~IConsentInformation() = default;
    virtual void Update(bool tagForUnderAgeOfConsent, FormCallback callback) = 0;
    virtual Status ConsentStatus() const = 0;
    virtual void Load(std::function<void(std::unique_ptr<IConsentForm> form,
                                         const std::optional<FormError>& error)>
                          callback) = 0;
};
