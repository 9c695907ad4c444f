/*
 * Creates the browser sign-in with its storage and bridge right away, adds the direct one on
 * demand, and lets Use switch used_ between them and none_.
 */
#include "SigninWays.h"

#include "SigninBrowser.h"

SigninWays::SigninWays(BrowserBridge::OpenPage openPage, const SigninBrowser& browser,
                       GoogleSigninSetupData data, const std::string& secret)
    : systemBrowser_(browser),
      data_(std::move(data)),
      slot_("OAuthSignin", "AuthenticationStorage", secret),
      bridge_(std::move(openPage)),
      browser_(data_, service_) {}

void SigninWays::Use(SigninWay way) {
    // Must come before the choice below, which dereferences direct_. An existing object is reused,
    // so switching back and forth keeps it.
    if (way == SigninWay::direct && !direct_)
        direct_ = std::make_unique<Direct>(systemBrowser_, data_);
    used_ = way == SigninWay::browser  ? static_cast<IGoogleSignin*>(&browser_)
            : way == SigninWay::direct ? &direct_->signin
                                       : static_cast<IGoogleSignin*>(&none_);
}
