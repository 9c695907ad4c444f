#include "SigninBrowser.h"

#include "engine/host/host.h"
#include "engine/web/web_form.h"
#include "foundation/fibers/enumerator_result.h"
#include "foundation/fibers/fiber_ctrl.h"
#include "foundation/text/links.h"

#include <algorithm>
#include <pwd.h>
#include <unistd.h>

namespace {
// ---------------------------------------------------------------- reading the page
std::string DecodeHtmlEntities(std::string text) {
    constexpr std::pair<std::string_view, char> marks[] = {
        {"&lt;", '<'}, {"&gt;", '>'}, {"&quot;", '"'}, {"&amp;", '&'}};
    for (std::size_t at = 0; (at = text.find('&', at)) != text.npos; ++at)
        for (const auto& [mark, letter] : marks)
            if (std::string_view(text).substr(at).starts_with(mark)) {
                text.replace(at, mark.size(), 1, letter);
                break;
            }
    return text;
}

std::string GetAttribute(std::string_view tag, std::string_view name) {
    const std::string start = " " + std::string(name) + "=\"";
    const std::size_t at = tag.find(start);
    if (at == tag.npos) return "";
    tag.remove_prefix(at + start.size());
    return DecodeHtmlEntities(std::string(tag.substr(0, tag.find('"'))));
}

// All tags of one kind, such as "input".
std::vector<std::string_view> FindTags(std::string_view page, std::string_view kind) {
    const std::string start = "<" + std::string(kind) + " ";
    std::vector<std::string_view> tags;
    for (std::size_t at = 0; (at = page.find(start, at)) != page.npos; ++at)
        tags.push_back(page.substr(at, page.find('>', at) - at));
    return tags;
}

// Fills in the form for a new name, which must be the last one in content/Pages/signin.html. If the
// name exists already, that account is signed in.
WebCall FillInForm(std::string_view page, const std::string& name) {
    const std::size_t at = page.rfind("<form ");
    const std::string_view form = at == page.npos ? std::string_view() : page.substr(at);
    WebForm filled;
    for (const std::string_view input : FindTags(form, "input"))
        filled.AddField(GetAttribute(input, "name"), GetAttribute(input, "type") == "hidden"
                                                         ? GetAttribute(input, "value")
                                                         : name);
    const auto forms = FindTags(form, "form");
    return filled.To("service:" + (forms.empty() ? "" : GetAttribute(forms[0], "action")));
}

// The address where the game waits, with the answer that the player doesn't want to sign in.
std::string MakeRefusalUrl(const std::string& address) {
    const auto asked = ParseQueryParams(address);
    const auto field = [&](const char* name) {
        const auto found = asked.find(name);
        return found == asked.end() ? "" : found->second;
    };
    return field("redirect_uri") + "?error=access_denied&state=" + UrlEncode(field("state"));
}

std::string HeaderOf(const WebAnswer& answer, std::string_view name) {
    const auto found = std::ranges::find(answer.headers, name, &WebHeaders::value_type::first);
    return found == answer.headers.end() ? "" : found->second;
}

Routine FetchPage(WebCall call, EnumeratorResult<WebAnswer> answer) {
    const WebRequest request(std::move(call));
    while (!request.IsDone()) co_yield NextStep;
    answer.value = request.Answer();
}

// If the name is empty or the page doesn't work, answers that the player doesn't want to sign in.
Routine AnswerPage(std::string address, std::string name) {
    const EnumeratorResult<WebAnswer> page, chosen, back;
    std::string way;
    co_yield FetchPage({.url = address}, page);
    if (!name.empty() && page.value.IsSuccess()) {
        co_yield FetchPage(FillInForm(page.value.body, name), chosen);
        way = HeaderOf(chosen, "location");
    }
    co_yield FetchPage({.url = way.empty() ? MakeRefusalUrl(address) : way, .isLocal = true}, back);
}
}  // namespace

std::shared_ptr<const BrowserSignin> SigninBrowser::Open(const std::string& address) {
    if (Host::Current().IsUnattended()) return Play(address);
    if (!Host::Current().OpenAddress(address)) return {};
    const auto visit = std::make_shared<BrowserSignin>();
    Opened.Raise(visit);
    return visit;
}

std::shared_ptr<const BrowserSignin> SigninBrowser::Play(const std::string& address) const {
    FiberCtrl::Pool().Run(AnswerPage(address, name_));
    return std::make_shared<BrowserSignin>();
}

// The user's full name, or else the name of their system account.
std::string SigninBrowser::GetSystemUserName() {
    const passwd* const user = getpwuid(getuid());
    if (!user) return "Player";
    const std::string_view known = user->pw_gecos ? user->pw_gecos : "";
    const std::string_view name = known.substr(0, known.find(','));
    return std::string(name.empty() ? user->pw_name : name);
}
