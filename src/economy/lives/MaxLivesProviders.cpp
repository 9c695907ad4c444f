#include "MaxLivesProviders.h"

#include "ILivesFiller.h"
#include "cloud/accounts/IAccount.h"
#include "persistence/store/LocalStorageJSONObject.h"

namespace {
struct LivesPersistable {
    bool hasConnectedPreviously = false;
    void Members(MemberList& m) { m("hcp", hasConnectedPreviously); }
};
}  // namespace

LoginMaxLivesProvider::LoginMaxLivesProvider(const IConfigGetter<LivesConfig>& config,
                                             IAccount& account, const MaxLives& maxLives,
                                             ILivesFiller& filler)
    : config_(config),
      account_(account),
      maxLives_(maxLives),
      filler_(filler),
      loggedIn_(account.LoggedIn.Connect([this] {
          MaxLivesChanged.Raise();
          TryRefillLives();
      })),
      loggedOut_(account.LoggedOut.Connect([this] { MaxLivesChanged.Raise(); })) {}

int LoginMaxLivesProvider::GetMaxLives() const {
    return account_.IsUserLoggedIn() ? config_.Get()->loggedInMaxlives : 0;
}

void LoginMaxLivesProvider::TryRefillLives() {
    LocalStorageJSONObject<LivesPersistable> storage(slot_);
    if (!account_.IsUserLoggedIn() || maxLives_.MaxLivesCount() == 0 ||
        storage.Load().hasConnectedPreviously)
        return;
    filler_.FillAllLives({});
    storage.Save({.hasConnectedPreviously = true});
}
