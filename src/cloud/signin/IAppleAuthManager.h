// The platform's part of the second kind of account. Whoever owns it calls Update once a frame, and
// gets all answers out of that call.
#pragma once
#include <functional>
#include <optional>
#include <string>

struct AppleLoginOptions {
    bool IncludeFullName = false, IncludeEmail = false;
};

struct AppleFullName {
    std::string Long, Short;  // "Ada Grey", "Ada"
};

struct AppleIdData {
    std::string Email, IdentityToken;
    std::optional<AppleFullName> FullName;
};

struct AppleCredential {
    std::string UserId;
    std::optional<AppleIdData> AppleId;  // only some credentials know more
};

enum class AppleCredentialState : std::uint8_t { Revoked, Authorized, NotFound, Transferred };

struct IAppleAuthManager {
    using OnError = std::function<void(const std::string& localizedDescription)>;

    virtual ~IAppleAuthManager() = default;
    virtual void Update() = 0;
    // Exactly one of the two is called.
    virtual void LoginWithAppleId(AppleLoginOptions options,
                                  std::function<void(const AppleCredential&)> onSuccess,
                                  OnError onError) = 0;
    virtual void GetCredentialState(const std::string& userId,
                                    std::function<void(AppleCredentialState)> onSuccess,
                                    OnError onError) = 0;
    // None clears it.
    virtual void SetCredentialsRevokedCallback(
        std::function<void(const std::string& message)> callback) = 0;
};
