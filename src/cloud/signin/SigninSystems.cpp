/*
 * Assembles the objects for both kinds of account from the constants, the browser and encrypted
 * slots, and registers the accounts. The sign-in systems come first, because the synchronization
 * systems take their sign-in objects by reference. Both kinds use the same secret and issuer, but
 * different slots and client ids.
 */
#include "SigninSystems.h"

#include "boot/constants/IConstantsProvider.h"
#include "engine/node/templates.h"

namespace {
std::string StoredAccountsSecret(const IConstantsProvider& constants) {
    return constants.FindConstantValue("STORED_ACCOUNTS_SECRET").value_or("");
}

// The returned function refers to the browser, which must outlive everything that opens pages
// through it.
BrowserBridge::OpenPage MakePageOpener(SigninBrowser& browser) {
    return [&browser](const std::string& address) { return browser.Open(address); };
}

// Each kind of account is a separate client of the same issuer.
GoogleSigninSetupData MakeSetupData(const IConstantsProvider& constants, const char* suffix = "") {
    const auto* const client = Templates::Current().FindData<WebClientId>(WebClientId::path);
    // The suffix is what separates the clients: an id of "game" stays "game" for the first kind
    // and becomes "game.second" for the other.
    return {.WebClientId = (client ? client->id : "") + suffix,
            .Scopes = GoogleSigninSystem::SCOPES,
            .OpenIdUrl = constants.FindConstantValue("GOOGLE_OPENID").value_or("")};
}
}  // namespace

GoogleSigninSystem::GoogleSigninSystem(SigninBrowser& browser, const IConstantsProvider& constants)
    : googleSignin(MakePageOpener(browser), browser, MakeSetupData(constants),
                   StoredAccountsSecret(constants)) {}

GoogleSynchronizationSystem::GoogleSynchronizationSystem(IExternalAccountRegistry& registry,
                                                         IGoogleSignin& signin,
                                                         ICloudSynchronizer& synchronizer,
                                                         IApplicationLifeCycleEvents& lifeCycle,
                                                         const IConstantsProvider& constants)
    : slot_("GoogleSynchronization", "GoogleUserPersistence", StoredAccountsSecret(constants)),
      account_(signin, storage_, lifeCycle) {
    // Registration waits for the constructor's body, when account_ and refresh_, which works on
    // account_, are both complete.
    synchronizer.RegisterCloudSynchronizable(refresh_, GoogleRefreshCloudSynchronizable::priority);
    registry.RegisterExternalAccount(account_);
}

// The order of the members in the class carries the dependencies: appleEvents and appleSignin
// share manager_ and storage_, and appleSignin also takes appleEvents, so it has to come last.
AppleSigninSystem::AppleSigninSystem(IApplicationLifeCycleEvents& lifeCycle, SigninBrowser& browser,
                                     const IConstantsProvider& constants)
    : slot_("AppleSynchronization", "Persistence", StoredAccountsSecret(constants)),
      manager_(MakePageOpener(browser), MakeSetupData(constants, ".second"),
               StoredAccountsSecret(constants)),
      appleEvents(manager_, storage_, lifeCycle),
      appleSignin(manager_, storage_, appleEvents) {
    appleEvents.StartMonitoring();
}

AppleSynchronizationSystem::AppleSynchronizationSystem(IExternalAccountRegistry& registry,
                                                       IAppleSignin& signin, IAppleEvents& events)
    : registry_(registry), signin_(signin), events_(events) {
    // As isSupported is false, construction registers nothing, and the account appears only when
    // something calls RegisterAccount, as "Account.Offer" does.
    if (isSupported) RegisterAccount();
}

void AppleSynchronizationSystem::RegisterAccount() {
    // The account is created and registered once; later calls leave it as it is.
    if (account_) return;
    account_ = std::make_unique<AppleAccount>(signin_, events_);
    registry_.RegisterExternalAccount(*account_);
}
