// Opens the sign-in page in the system's browser. If the game runs unattended, it requests the page
// and sends the form itself.
#pragma once
#include "foundation/events/event.h"

#include <memory>
#include <string>

// Exists while the game waits for the player to finish in the browser.
struct BrowserSignin {
    bool isCancelled = false;  // the player has cancelled
};

class SigninBrowser {
public:
    // Returns null if there is no browser.
    std::shared_ptr<const BrowserSignin> Open(const std::string& address);
    Event<std::weak_ptr<BrowserSignin>> Opened;  // for views that let the player cancel

    // The name that the game signs in with when it fills in the page itself. If it's empty, the
    // game answers that the player doesn't want to sign in.
    void SetUserName(std::string name) { name_ = std::move(name); }
    std::shared_ptr<const BrowserSignin> Play(const std::string& address) const;

private:
    std::string name_ = GetSystemUserName();
    static std::string GetSystemUserName();
};
