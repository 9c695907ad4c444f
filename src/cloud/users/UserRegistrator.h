// Creates the player's account on the service, and updates it whenever something about the sign-in
// has changed.
#pragma once
#include "IExternalAccount.h"
#include "IUserCache.h"
#include "IUserRegistrator.h"
#include "StoredUser.h"
#include "cloud/requests/IAuthenticationProviderRepository.h"
#include "cloud/requests/IRequestDecorators.h"
#include "cloud/requests/UserRecords.h"
#include "cloud/sync/ICloudSynchronizer.h"

struct IExternalAccountRepository;
struct IRequestFactory;

namespace UserSynchronization {
struct SynchronizationResult {
    CreateOrUpdateUserResult UserData;
    std::string UserHash;
    UserSynchronization::ResultState ResultState = ResultState::Failed;
};

class UserRegistrator : public CloudSynchronizable<SynchronizationResult>,
                        public IUserRegistrator,
                        public IUserEvents {
public:
    UserRegistrator(ICloudSynchronizer& cloudSynchronizer, IRequestFactory& requestFactory,
                    const IExternalAccountRepository& externalAccounts,
                    PersistedStateHandler& state);

    AuthenticationMode GetAuthenticationMode() const override { return AuthenticationMode::Device; }
    // Only sends the data if the service doesn't have it yet.
    Routine Synchronize(EnumeratorResult<std::optional<SynchronizationResult>> result) override;
    void OnNewData(const SynchronizationResult& result) override;

    Routine CreateOrUpdateUser(CreateOrUpdateUserOptions options,
                               EnumeratorResult<ResultState> result) override;

    // Not set if nobody is signed in externally. If the type is empty, takes the current account.
    std::optional<UserInformationDTO> BuildUserInfo(const std::string& accountType = {}) const;
    static std::string BuildHash(const UserInformationDTO& user);

private:
    std::optional<ExternalUser> SignedInUser(const std::string& accountType) const;
    Routine RunRequest(CreateOrUpdateUserOptions options,
                       EnumeratorResult<SynchronizationResult> result);
    void AddPreviousExternalId(UserInformationDTO& user);
    bool IsForSignedInUser(const SynchronizationResult& result) const;

    ICloudSynchronizer& cloudSynchronizer_;
    IRequestFactory& requestFactory_;
    const IExternalAccountRepository& externalAccounts_;
    PersistedStateHandler& state_;
};

// Provides the secret that signs the requests of the player's account.
class UserAuthenticationProvider : public IAuthenticationProvider {
public:
    explicit UserAuthenticationProvider(const IUserCache& users) : users_(users) {}
    AuthenticationMode GetAuthorizationMode() const override { return AuthenticationMode::User; }
    bool IsAvailable() const override { return users_.HasValidUser(); }
    std::string GetSecretPart() const override {
        return IsAvailable() ? users_.GetUser()->AuthSecret : "";
    }

private:
    const IUserCache& users_;
};

// Adds the id of the signed-in user to each request.
class ContextUserIdDecorator : public IContextDecorationProvider {
public:
    explicit ContextUserIdDecorator(const IUserCache& users) : users_(users) {}
    std::string GetKey() const override { return users_.HasValidUser() ? "userId" : ""; }
    std::string GetValue() const override {
        return users_.HasValidUser() ? users_.GetUser()->CloudId : "";
    }

private:
    const IUserCache& users_;
};
}  // namespace UserSynchronization
