#include "RedirectListener.h"

#include "SigninPage.h"
#include "engine/files/roots.h"

static std::string PageThatSays(const char* text) {
    SigninPage page("answered.html", BrowserPage::OfGame());
    page.Say(text);
    return page.Html();
}

RedirectListener::RedirectListener(std::string path)
    : path_(std::move(path)),
      pages_(fileRoots.content + "/Pages"),
      heardPage_(PageThatSays("heard")),
      notHeardPage_(PageThatSays("notHeard")),
      server_([this](const ServiceRequest& request) { return Take(request); }),
      address_(server_.Start()) {
    if (!address_.empty()) address_ += path_;
}

void RedirectListener::Expect(std::string state) {
    const std::lock_guard lock(mutex_);
    state_ = std::move(state);
    heard_.reset();
}

std::optional<RedirectListener::Answer> RedirectListener::Heard() const {
    const std::lock_guard lock(mutex_);
    return heard_;
}

// Also what the pages need.
ServiceAnswer RedirectListener::Take(const ServiceRequest& request) {
    if (request.path != path_) return FileBelow(pages_, request.path);
    const bool isHeard = Hear(request);
    return {isHeard ? 200 : 400, isHeard ? heardPage_ : notHeardPage_, "text/html; charset=utf-8"};
}

bool RedirectListener::Hear(const ServiceRequest& request) {
    const std::lock_guard lock(mutex_);
    const std::string code = request.Field("code"), error = request.Field("error");
    if (heard_ || state_.empty() || request.Field("state") != state_ ||
        code.empty() == error.empty())
        return false;
    heard_ = Answer{code, error};
    return true;
}
