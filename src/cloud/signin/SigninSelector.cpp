/*
 * Builds the browser way together with the object, builds the direct way when it is first chosen,
 * and points selected_ at the one that later calls go to.
 */
#include "SigninSelector.h"

#include "SigninBrowser.h"

SigninSelector::SigninSelector(BrowserBridge::OpenPage openPage, const SigninBrowser& browser,
                               GoogleSigninSetupData data, const std::string& secret)
    : systemBrowser_(browser),
      data_(std::move(data)),
      slot_("OAuthSignin", "AuthenticationStorage", secret),
      bridge_(std::move(openPage)),
      browserSignin_(data_, service_) {}

void SigninSelector::Use(SigninMethod way) {
    if (way == SigninMethod::direct && !directSignin_)
        directSignin_ = std::make_unique<DirectSignin>(systemBrowser_, data_);
    // The casts give the branches a common pointer type. directSignin_ can't be null in its
    // branch, since the step above has created it.
    selected_ = way == SigninMethod::browser  ? static_cast<IGoogleSignin*>(&browserSignin_)
                : way == SigninMethod::direct ? &directSignin_->signin
                                              : static_cast<IGoogleSignin*>(&noSignin_);
}
