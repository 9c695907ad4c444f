#include "RedirectListener.h"

#include "SigninPage.h"
#include "engine/files/roots.h"

// Returns the pages that answer the browser, in the game's current language.
static std::map<std::string, std::string> AllPages() {
    const SigninPage silent("answered.html", BrowserPage::OfGame());
    std::map<std::string, std::string> pages;
    for (const char* const said : {"heard", "heardBefore", "tooLate", "notHeard"}) {
        SigninPage page = silent;
        page.Say(said);
        pages[said] = page.Html();
    }
    return pages;
}

RedirectListener::RedirectListener(std::string path)
    : path_(std::move(path)),
      pages_(fileRoots.content + "/Pages"),
      server_([this](const ServiceRequest& request) { return Take(request); }),
      address_(server_.Start()) {
    if (!address_.empty()) address_ += path_;
}

void RedirectListener::Expect(std::string state) {
    std::map<std::string, std::string> pages = AllPages();
    const std::lock_guard lock(mutex_);
    saying_ = std::move(pages);
    state_ = std::move(state);
    if (!state_.empty()) asked_[state_];
    openPages_.clear();
}

std::optional<RedirectListener::Answer> RedirectListener::Heard() const {
    const std::lock_guard lock(mutex_);
    const auto asked = asked_.find(state_);
    return asked == asked_.end() ? std::nullopt : asked->second;
}

bool RedirectListener::HasPage() const {
    const std::lock_guard lock(mutex_);
    return !openPages_.empty();
}

// Also serves the files that the pages need.
ServiceAnswer RedirectListener::Take(const ServiceRequest& request) {
    if (request.path != path_) return FileBelow(pages_, request.path);
    const std::lock_guard lock(mutex_);
    if (!request.Field("page").empty()) return NotePage(request), ServiceAnswer{204};
    const std::string said =
        Hear(request.Field("state"), {request.Field("code"), request.Field("error")});
    return {said == "heard" ? 200 : 400, saying_.at(said), "text/html; charset=utf-8"};
}

// Returns the key of the text that the player gets.
const char* RedirectListener::Hear(const std::string& state, const Answer& answer) {
    const auto asked = asked_.find(state);
    if (asked == asked_.end() || answer.code.empty() == answer.error.empty()) return "notHeard";
    std::optional<Answer>& heard = asked->second;
    if (!heard && state == state_) heard = answer;
    if (heard == answer) return "heard";
    return heard && heard->error.empty() ? "heardBefore" : "tooLate";
}

// Each page has an id of its own, because a reloaded page may open before the old one closes.
void RedirectListener::NotePage(const ServiceRequest& request) {
    if (request.Field("state") != state_) return;
    const std::string page = request.Field("page");
    request.Field("error").empty() ? void(openPages_.insert(page)) : void(openPages_.erase(page));
}
