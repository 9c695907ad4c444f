#include "AppleAccount.h"

#include "diagnostics/log/KorvaneLogger.h"
#include "foundation/text/numbers.h"

namespace {
constexpr const char* appleSynchronization = "AppleSynchronization";

template <class Message> void LogAppleSynchronization(const Message& text) {
    KorvaneLogger::Log::Info(appleSynchronization, [&] { return std::string(text); });
}
}  // namespace

std::optional<ExternalUser> AppleAccount::GetUser() const {
    const std::optional<AppleUser>& user = signin_.GetAppleUser();
    if (!user) return {};
    return ExternalUser{.DisplayName = user->DisplayName,
                        .FirstName = user->FirstName,
                        .Id = user->UserId,
                        .Email = user->Email,
                        .AccessToken = user->IdToken,
                        .AccountType = AccountType()};
}

std::vector<ExternalUser> AppleAccount::GetFriendsUsers() const {
    KorvaneLogger::Log::Warning(appleSynchronization, [] {
        return std::string("This external platform does not support friends");
    });
    return {};
}

Routine AppleAccount::DoLogin(EnumeratorResult<bool> result) {
    LogAppleSynchronization("Executing login command");
    LogAppleSynchronization("Running native Signin With Apple");
    const EnumeratorResult<IAppleSignin::LoginResult> login;
    co_yield signin_.Login(login);
    const std::optional<std::string>& error = login.value.error;
    result.value = !error && login.value.appleUser;
    if (!error) co_return LogAppleSynchronization("Native login success");
    KorvaneLogger::Log::Error(appleSynchronization,
                              [&] { return "Native login failed: " + *error; });
}

Routine AppleAccount::DoLogout(LogoutOptions options, EnumeratorResult<bool> result) {
    if (options.LogoutEverywhere)
        KorvaneLogger::Log::Warning(appleSynchronization, [] {
            return std::string(
                "Apple does not support \"Logout Everywhere\", logging out from this device only");
        });
    return signin_.Logout(result);
}

bool AppleSigninSupport::IsVersionSupported(std::string_view version) {
    const auto major = ReadNumber<int>(version.substr(0, version.find('.')));
    return major && *major >= MIN_SUPPORTED_MAJOR_VERSION;
}
