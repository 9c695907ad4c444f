// The platform's SDK for accounts of the type "apple". The owner must call Update in every frame:
// all callbacks run inside it.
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
    std::optional<AppleIdData> AppleId;  // only some credentials have it
};

enum class AppleCredentialState : std::uint8_t { Revoked, Authorized, NotFound, Transferred };

struct IAppleAuthManager {
    using OnError = std::function<void(const std::string& localizedDescription)>;

    virtual ~IAppleAuthManager() = default;
    virtual void Update() = 0;
    // Exactly one of the two callbacks is called.
    virtual void LoginWithAppleId(AppleLoginOptions options,
                                  std::function<void(const AppleCredential&)> onSuccess,
                                  OnError onError) = 0;
    virtual void GetCredentialState(const std::string& userId,
                                    std::function<void(AppleCredentialState)> onSuccess,
                                    OnError onError) = 0;
    // An empty function removes the callback.
    virtual void SetCredentialsRevokedCallback(
        std::function<void(const std::string& message)> callback) = 0;
};
