#include "RedirectListener.h"

#include "SigninPage.h"
#include "engine/files/roots.h"

// Returns the pages that answer the browser, in the game's current language.
static std::map<std::string, std::string> MakeAnswerPages() {
    const SigninPage silent("answered.html", BrowserPage::GameLanguage());
    std::map<std::string, std::string> pages;
    for (const char* const said : {"heard", "heardBefore", "tooLate", "notHeard"}) {
        SigninPage page = silent;
        page.ShowText(said);
        pages[said] = page.Html();
    }
    return pages;
}

RedirectListener::RedirectListener(std::string path)
    : path_(std::move(path)),
      pagesFolder_(fileRoots.content + "/Pages"),
      server_([this](const ServiceRequest& request) { return HandleRequest(request); }),
      address_(server_.Start()) {
    if (!address_.empty()) address_ += path_;
}

void RedirectListener::Expect(std::string state) {
    std::map<std::string, std::string> pages = MakeAnswerPages();
    const std::lock_guard lock(mutex_);
    answerPages_ = std::move(pages);
    state_ = std::move(state);
    if (!state_.empty()) answersByState_[state_];
    openPages_.clear();
}

std::optional<RedirectListener::Answer> RedirectListener::GetAnswer() const {
    const std::lock_guard lock(mutex_);
    const auto asked = answersByState_.find(state_);
    return asked == answersByState_.end() ? std::nullopt : asked->second;
}

bool RedirectListener::HasOpenPage() const {
    const std::lock_guard lock(mutex_);
    return !openPages_.empty();
}

// Also serves the files that the pages need.
ServiceAnswer RedirectListener::HandleRequest(const ServiceRequest& request) {
    if (request.path != path_) return ServeFile(pagesFolder_, request.path);
    const std::lock_guard lock(mutex_);
    if (!request.Field("page").empty()) return TrackPage(request), ServiceAnswer{204};
    const std::string said =
        AcceptAnswer(request.Field("state"), {request.Field("code"), request.Field("error")});
    return {said == "heard" ? 200 : 400, answerPages_.at(said), "text/html; charset=utf-8"};
}

// Returns the key of the text that the player gets. It must be in MakeAnswerPages, and in
// content/Login/PageTexts.json.
const char* RedirectListener::AcceptAnswer(const std::string& state, const Answer& answer) {
    const auto asked = answersByState_.find(state);
    if (asked == answersByState_.end() || answer.code.empty() == answer.error.empty())
        return "notHeard";
    std::optional<Answer>& heard = asked->second;
    if (!heard && state == state_) heard = answer;
    if (heard == answer) return "heard";
    return heard && heard->error.empty() ? "heardBefore" : "tooLate";
}

// Each page has an id of its own, because a reloaded page may open before the old one closes.
// content/Pages/signin.js sends an error when a page closes, and none when it opens.
void RedirectListener::TrackPage(const ServiceRequest& request) {
    if (request.Field("state") != state_) return;
    const std::string page = request.Field("page");
    request.Field("error").empty() ? void(openPages_.insert(page)) : void(openPages_.erase(page));
}
